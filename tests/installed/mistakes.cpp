// Mistakes that are easily made in a dialog. Each must be told by its name.

#include "common/builder_start.h"
#include "host/controls/text_field.h"
#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"

namespace Mistakes {

using namespace Quor;

struct Collection : JAM::Interface {
    static constexpr const char* interfaceName = "Mistakes.Collection";

    CREATOR(CreateWithoutLicence);
    CREATOR(CreateMisspelt);
    CREATOR(CreateWithoutSchema);
    CREATOR(CreateWithForgottenAttribute);
    CREATOR(CreateWithForgottenAnnotation);
    CREATOR(CreateWithNumber);
};

struct ForgottenCollection : JAM::Interface {
    static constexpr const char* interfaceName = "Mistakes.ForgottenCollection";

    CREATOR(Create);
};

class BuilderWithoutSchema : public JAX_BASE_BUILDER {
    OM_CLASS(BuilderWithoutSchema, JAX_BASE_BUILDER)
};

class ForgottenAttribute : public SMSP_ATT {
    OM_CLASS(ForgottenAttribute, SMSP_ATT)
};

const SMSP::AttributeClassRegistrant s_forgottenAttribute { { .name = "forgotten_attribute",
    .objectClass = &ForgottenAttribute::ThisClassId,
    .code = SMSP_ATT_code_t { 1003 },
    .type = PMI_TYPE_note } };

class AttributeBuilder : public PMI::PmiAttributeBuilder {
    OM_CLASS(AttributeBuilder, PMI::PmiAttributeBuilder)
    const char* AskSystemClass() const override { return "forgotten_attribute"; }
};
OM_SCHEMA(AttributeBuilder, OM::ModelClass);

class ForgottenAnnotation : public SMSP_INST {
    OM_CLASS(ForgottenAnnotation, SMSP_INST)
};

class AnnotationBuilder : public PMI::PmiAttributeBuilder {
    OM_CLASS(AnnotationBuilder, PMI::PmiAttributeBuilder)
    const char* AskSystemClass() const override { return kz_general_note_attribute; }
    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData&) const override
    {
        return { ForgottenAnnotation::ThisClassId, RM_annotation, RM_note };
    }
};
OM_SCHEMA(AnnotationBuilder, OM::ModelClass);

class BuilderWithNumber : public JAX_BASE_BUILDER {
    OM_CLASS(BuilderWithNumber, JAX_BASE_BUILDER)
public:
    VALUE(int, Heading);
};
OM_SCHEMA(BuilderWithNumber, OM::ModelClass);

int RefuseLicence(Tag, Tag, JAX_BASE_BUILDER**) { throw std::runtime_error("no licence"); }

int CreateAndPreview(Tag part, Tag edited, JAX_BASE_BUILDER** builder)
{
    PMI::CreateAttributeBuilder<AnnotationBuilder>(part, edited, builder);
    auto* created = static_cast<AnnotationBuilder*>(*builder);
    created->CreateObject(created->GetGlueBuilderData());
    return 0;
}

const JAM::InterfaceRegistrant<Collection> s_collection;
const JAM::CreatorRegistrant s_creators[] {
    { Collection::interfaceName, "CreateWithoutLicence", &RefuseLicence },
    { Collection::interfaceName, "CreateMispelt", &RefuseLicence },
    { Collection::interfaceName, "CreateWithoutSchema", &CreateInPart<BuilderWithoutSchema> },
    { Collection::interfaceName, "CreateWithForgottenAttribute", &PMI::CreateAttributeBuilder<AttributeBuilder> },
    { Collection::interfaceName, "CreateWithForgottenAnnotation", &CreateAndPreview },
    { Collection::interfaceName, "CreateWithNumber", &CreateInPart<BuilderWithNumber> },
};

class MemberWithoutAttribute : public UICOMP {
    OM_CLASS(MemberWithoutAttribute, UICOMP)
private:
    OM_CHILD(UICOMP_string, m_forgotten);
};
OM_SCHEMA(MemberWithoutAttribute, OM::Dialog);

class FieldWithoutSchema : public UICOMP_string {
    OM_CLASS(FieldWithoutSchema, UICOMP_string)
};

class ChildWithoutSchema : public UICOMP {
    OM_CLASS(ChildWithoutSchema, UICOMP)
private:
    OM_CHILD(FieldWithoutSchema, m_field);
};
OM_SCHEMA(ChildWithoutSchema, OM::Dialog, OM_ATTRIBUTE(0, m_field));

class TextForNumber : public UICOMP {
    OM_CLASS(TextForNumber, UICOMP)
public:
    void init(OM::MethodicObject*) override
    {
        create_tree(StartBuilder(&Collection::CreateWithNumber, NULL_TAG, "No builder"), false);
    }

private:
    OM_CHILD(UICOMP_string, m_heading);
};
OM_SCHEMA(TextForNumber, OM::Dialog, OM_ATTRIBUTE(0, m_heading));

#define DIALOG(Name, creator)                                                                                          \
    class Name : public UICOMP {                                                                                       \
        OM_CLASS(Name, UICOMP)                                                                                         \
    public:                                                                                                            \
        void init(OM::MethodicObject*) override { StartBuilder(creator, NULL_TAG, "No builder"); }                     \
    };                                                                                                                 \
    OM_SCHEMA(Name, OM::Dialog)

DIALOG(WithoutLicence, &Collection::CreateWithoutLicence);
DIALOG(MisspeltCreator, &Collection::CreateMisspelt);
DIALOG(ForgottenRegistrant, &ForgottenCollection::Create);
DIALOG(ClassWithoutSchema, &Collection::CreateWithoutSchema);
DIALOG(AttributeWithoutSchema, &Collection::CreateWithForgottenAttribute);
DIALOG(AnnotationWithoutSchema, &Collection::CreateWithForgottenAnnotation);

}
