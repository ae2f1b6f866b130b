// Notes with a title and one string, integer, number or URL, and those whose values a customer defines.

#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"

namespace Quor::SMSP {

namespace {

// Registers notes that hold a title and one typed value, and user defined notes whose values are
// listed per class. TypedNote and UserDefined build the class descriptions, which the registrants
// in s_classes take up. These classes need no behaviour of their own, so they use SMSP_ATT itself
// as the object class and have no callback between fields. On the builder side TitledNoteBuilder
// declares the title, and the derived builders add the value under its public name, in the type
// that the class description starts it with.
AttributeClass TypedNote(
    const char* name, SMSP_ATT_code_t code, PMI_type_t type, const char* title, const AttributeField& value)
{
    return { .name = name,
        .objectClass = &SMSP_ATT::ThisClassId,
        .code = code,
        .type = type,
        .fields = AttributeFields({ { PMI_PMIATTR_title, title }, value }) };
}

// Two names are set here: name is particular to the class, while systemName is the same for every
// class made by this function. A user defined note therefore has the title as its one field, and
// what a customer adds goes into values, which are taken over by moving.
AttributeClass UserDefined(const char* name, const char* title, std::vector<AttributeValue> values)
{
    return { .name = name,
        .systemName = kz_user_defined_product_attribute,
        .objectClass = &SMSP_ATT::ThisClassId,
        .code = SMSP_ATT_CODE_user_defined,
        .type = PMI_TYPE_user_defined,
        .ownerMask = SMSP_ATT_owner_face,
        .fields = AttributeFields({ { PMI_PMIATTR_title, title } }),
        .values = std::move(values) };
}

// The initial value has to fit the type that the builder declares: the integer note starts with 0
// and is declared as int, the number note with 0.0 and is declared as double. "coating_attribute"
// shows a class with its own name and six values, from a list of finishes to remarks of several
// strings, while the plain user defined class starts with none.
const AttributeClassRegistrant s_classes[] {
    TypedNote(
        kz_string_product_attribute, SMSP_ATT_CODE_string, PMI_TYPE_string, "String Note", { PMI_PMIATTR_string }),
    TypedNote(kz_integer_product_attribute, SMSP_ATT_CODE_integer, PMI_TYPE_integer, "Integer Note",
        { PMI_PMIATTR_integer, 0 }),
    TypedNote(
        kz_number_product_attribute, SMSP_ATT_CODE_number, PMI_TYPE_number, "Number Note", { PMI_PMIATTR_number, 0.0 }),
    TypedNote(kz_url_product_attribute, SMSP_ATT_CODE_url, PMI_TYPE_url, "URL Note", { PMI_PMIATTR_url }),
    UserDefined(kz_user_defined_product_attribute, "User Defined", {}),
    UserDefined("coating_attribute", "Coating",
        {
            { { .kind = SMSP_VAL_KIND_string, .title = "Colour" } },
            { { .kind = SMSP_VAL_KIND_list, .title = "Finish", .integer = 1 }, { "Matt", "Satin", "Gloss" } },
            { { .kind = SMSP_VAL_KIND_integer, .title = "Coats", .integer = 1 } },
            { { .kind = SMSP_VAL_KIND_number, .title = "Thickness", .real = 0.1 } },
            { { .kind = SMSP_VAL_KIND_url, .title = "Data Sheet" } },
            { { .kind = SMSP_VAL_KIND_multiple_string, .title = "Remarks" } },
        }),
};

}

}

namespace Quor::PMI {

// Has no system class of its own, so it is registered as abstract and gets no creator. As a base
// it is constructed first, which puts the title ahead of the value in the derived builders.
class TitledNoteBuilder : public PmiAttributeBuilder {
    OM_CLASS(TitledNoteBuilder, PmiAttributeBuilder)
public:
    TitledNoteBuilder() { DeclareField<PMI_PMIATTR_title>("Title"); }
};

class StringAttributeBuilder : public TitledNoteBuilder {
    OM_CLASS(StringAttributeBuilder, TitledNoteBuilder)
    const char* AskSystemClass() const override { return kz_string_product_attribute; }

public:
    StringAttributeBuilder() { DeclareField<PMI_PMIATTR_string>("StringValue"); }
};

// The int is spelled out because the string and URL builders rely on the default type of
// DeclareField, which would not suit a number.
class IntegerAttributeBuilder : public TitledNoteBuilder {
    OM_CLASS(IntegerAttributeBuilder, TitledNoteBuilder)
    const char* AskSystemClass() const override { return kz_integer_product_attribute; }

public:
    IntegerAttributeBuilder() { DeclareField<PMI_PMIATTR_integer, int>("IntegerValue"); }
};

class NumberAttributeBuilder : public TitledNoteBuilder {
    OM_CLASS(NumberAttributeBuilder, TitledNoteBuilder)
    const char* AskSystemClass() const override { return kz_number_product_attribute; }

public:
    NumberAttributeBuilder() { DeclareField<PMI_PMIATTR_number, double>("NumberValue"); }
};

class UrlAttributeBuilder : public TitledNoteBuilder {
    OM_CLASS(UrlAttributeBuilder, TitledNoteBuilder)
    const char* AskSystemClass() const override { return kz_url_product_attribute; }

public:
    UrlAttributeBuilder() { DeclareField<PMI_PMIATTR_url>("UrlValue"); }
};

// Declares no field beyond the title, because the values differ from class to class and cannot be
// named here. The system class it returns is the one that UserDefined gives to "coating_attribute"
// as well.
class UserDefinedAttributeBuilder : public TitledNoteBuilder {
    OM_CLASS(UserDefinedAttributeBuilder, TitledNoteBuilder)
    const char* AskSystemClass() const override { return kz_user_defined_product_attribute; }
};

OM_SCHEMA(TitledNoteBuilder, OM::AbstractModelClass);
OM_SCHEMA(StringAttributeBuilder, OM::ModelClass);
OM_SCHEMA(IntegerAttributeBuilder, OM::ModelClass);
OM_SCHEMA(NumberAttributeBuilder, OM::ModelClass);
OM_SCHEMA(UrlAttributeBuilder, OM::ModelClass);
OM_SCHEMA(UserDefinedAttributeBuilder, OM::ModelClass);

namespace {

constexpr const char* collection = JA::PmiAttributeCollection::interfaceName;

// The creators are found by these strings, so renaming a builder class must leave the strings as
// they are for callers that use them.
const JAM::CreatorRegistrant s_creators[] {
    { collection, "CreateStringAttributeBuilder", &CreateAttributeBuilder<StringAttributeBuilder> },
    { collection, "CreateIntegerAttributeBuilder", &CreateAttributeBuilder<IntegerAttributeBuilder> },
    { collection, "CreateNumberAttributeBuilder", &CreateAttributeBuilder<NumberAttributeBuilder> },
    { collection, "CreateUrlAttributeBuilder", &CreateAttributeBuilder<UrlAttributeBuilder> },
    { collection, "CreateUserDefinedAttributeBuilder", &CreateAttributeBuilder<UserDefinedAttributeBuilder> },
};

}

}
