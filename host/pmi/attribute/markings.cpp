// Security markings: the identifier stands for a text that nobody may change.

#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"
#include "host/pmi/attribute/attribute_catalogue.h"
#include "host/pmi/attribute/topics.h"

namespace Quor {

// Registers three kinds of security marking, which differ in their table of identifiers and texts
// but share one object class. When a field changes, FollowIdentifier looks up the chosen
// identifier in the table of its kind and fills in the text, locked against editing. The builders
// share their fields through MarkingBuilder and differ in the system class they name. Because the
// object class is shared, SMSP_ATT_ask_emarking_attributes finds the markings of a part with one
// search.
class SMSP_ATT_emarking : public SMSP_ATT {
    OM_CLASS(SMSP_ATT_emarking, SMSP_ATT)
};

OM_SCHEMA(SMSP_ATT_emarking, OM::ModelClass);

}

namespace Quor::SMSP {

namespace {

// The order matters in these tables: ChosenOf falls back to the first entry when the identifier
// matches none. For the same reason a table must not be empty. Each string of a text is a line of
// its own.
const std::vector<Topic> s_proprietary {
    { "Internal", { "FOR USE WITHIN THE COMPANY ONLY" } },
    { "Proprietary", { "THIS MODEL IS THE PROPERTY OF THE COMPANY", "DO NOT COPY OR PASS ON" } },
};
const std::vector<Topic> s_government {
    { "Unclassified", { "UNCLASSIFIED" } },
    { "Restricted", { "RESTRICTED", "FOR OFFICIAL USE ONLY" } },
    { "Confidential", { "CONFIDENTIAL", "FOR CLEARED PERSONS ONLY" } },
};
const std::vector<Topic> s_export {
    { "Not Controlled", { "NO EXPORT RESTRICTIONS APPLY" } },
    { "Controlled", { "EXPORT CONTROLLED", "A LICENCE IS REQUIRED" } },
};

// The table is a template argument, so each kind gets a plain function of its own without any
// captured state. That works because the tables are objects with static storage.
template <const std::vector<Topic>& topics> void FollowIdentifier(AttributeFields& fields, FieldType)
{
    // The changed field is not looked at, so each call writes the text again. "Restricted" gives
    // the two lines "RESTRICTED" and "FOR OFFICIAL USE ONLY"; the true locks them.
    fields.Fill(PMI_PMIATTR_text, ChosenOf(topics, fields, PMI_PMIATTR_identifier).text, true);
}

// The same table supplies the options of the identifier and the texts of the callback, so the two
// cannot drift apart.
template <const std::vector<Topic>& topics>
AttributeClass Marking(const char* name, SMSP_ATT_code_t code, PMI_type_t type, const char* title)
{
    return { .name = name,
        .objectClass = &SMSP_ATT_emarking::ThisClassId,
        .code = code,
        .type = type,
        .fields = AttributeFields(
            {
                { PMI_PMIATTR_title, title },
                { .type = PMI_PMIATTR_identifier, .options = NamesOf(topics) },
                { PMI_PMIATTR_text, TEXT_lines_s() },
            },
            FollowIdentifier<topics>) };
}

// Must stay below the three tables: objects of one source file are initialised from top to bottom,
// and Marking reads the names out of the tables while this array is being built.
const AttributeClassRegistrant s_classes[] {
    Marking<s_proprietary>(kz_product_proprietary_info, SMSP_ATT_CODE_proprietary_information,
        PMI_TYPE_proprietary_information, "Company Proprietary Information"),
    Marking<s_government>(kz_product_government_security_info, SMSP_ATT_CODE_government_security,
        PMI_TYPE_government_security, "Government Security Information"),
    Marking<s_export>(
        kz_product_export_control, SMSP_ATT_CODE_export_control, PMI_TYPE_export_control, "Export Control"),
};

}

}

namespace Quor::PMI {

// Holds what the three kinds have in common. It names no system class itself, which is why its
// schema below is abstract and no creator is registered for it.
class MarkingBuilder : public PmiAttributeBuilder {
    OM_CLASS(MarkingBuilder, PmiAttributeBuilder)
public:
    MarkingBuilder()
    {
        DeclareField<PMI_PMIATTR_title>("Title");
        DeclareField<PMI_PMIATTR_identifier>("Identifier");
        DeclareField<PMI_PMIATTR_text, TEXT_lines_s>("StringText");
    }
};

class ProprietaryInformationBuilder : public MarkingBuilder {
    OM_CLASS(ProprietaryInformationBuilder, MarkingBuilder)
    const char* AskSystemClass() const override { return kz_product_proprietary_info; }
};

class GovernmentSecurityBuilder : public MarkingBuilder {
    OM_CLASS(GovernmentSecurityBuilder, MarkingBuilder)
    const char* AskSystemClass() const override { return kz_product_government_security_info; }
};

class ExportControlBuilder : public MarkingBuilder {
    OM_CLASS(ExportControlBuilder, MarkingBuilder)
    const char* AskSystemClass() const override { return kz_product_export_control; }
};

OM_SCHEMA(MarkingBuilder, OM::AbstractModelClass);
OM_SCHEMA(ProprietaryInformationBuilder, OM::ModelClass);
OM_SCHEMA(GovernmentSecurityBuilder, OM::ModelClass);
OM_SCHEMA(ExportControlBuilder, OM::ModelClass);

namespace {

constexpr const char* collection = JA::PmiAttributeCollection::interfaceName;

const JAM::CreatorRegistrant s_creators[] {
    { collection, "CreateProprietaryInformationBuilder", &CreateAttributeBuilder<ProprietaryInformationBuilder> },
    { collection, "CreateGovernmentSecurityBuilder", &CreateAttributeBuilder<GovernmentSecurityBuilder> },
    { collection, "CreateExportControlBuilder", &CreateAttributeBuilder<ExportControlBuilder> },
};

}

}

// The result holds tags, not pointers, and mixes the three kinds. A part without markings gives an
// empty vector.
std::vector<Quor::Tag> Quor::SMSP_ATT_ask_emarking_attributes(Tag part)
{
    std::vector<Tag> markings;
    for (const SMSP_ATT_emarking* marking : OM::AskObjectsOfPart<SMSP_ATT_emarking>(part))
        markings.push_back(marking->GetTag());
    return markings;
}
