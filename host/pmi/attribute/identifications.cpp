// What a body is, who makes it and how: part and enterprise identification, process specification.

#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"
#include "host/pmi/attribute/topics.h"

namespace Quor {

class SMSP_ATT_part_spec : public SMSP_ATT {
    OM_CLASS(SMSP_ATT_part_spec, SMSP_ATT)
};
class SMSP_ATT_enterprise : public SMSP_ATT {
    OM_CLASS(SMSP_ATT_enterprise, SMSP_ATT)
};
class SMSP_ATT_process_spec : public SMSP_ATT {
    OM_CLASS(SMSP_ATT_process_spec, SMSP_ATT)
};

OM_SCHEMA(SMSP_ATT_part_spec, OM::ModelClass);
OM_SCHEMA(SMSP_ATT_enterprise, OM::ModelClass);
OM_SCHEMA(SMSP_ATT_process_spec, OM::ModelClass);

}

namespace Quor::SMSP {

namespace {

const std::vector<Topic> s_processes {
    { "Anodize", { "ANODIZE, CLEAR", "SEAL IN HOT WATER" } },
    { "Harden", { "HARDEN AND TEMPER" } },
    { "Paint", { "PRIME AND PAINT" } },
};

void FollowProcess(AttributeFields& fields, FieldType)
{
    fields.Fill(
        PMI_PMIATTR_process_nomenclature, ChosenOf(s_processes, fields, PMI_PMIATTR_process_identifier).text, true);
}

AttributeField Offering(FieldType type, std::vector<UString> options)
{
    return { .type = type, .options = std::move(options), .takesOtherTexts = true };
}

const AttributeClassRegistrant s_classes[] {
    AttributeClass { .name = kz_part_identification_attribute,
        .objectClass = &SMSP_ATT_part_spec::ThisClassId,
        .code = SMSP_ATT_CODE_part_identification,
        .type = PMI_TYPE_part_identification,
        .ownerMask = SMSP_ATT_owner_body,
        .fields = AttributeFields({
            { PMI_PMIATTR_title, "Part Identification" },
            { PMI_PMIATTR_part_identifier },
            { PMI_PMIATTR_part_revision },
            Offering(PMI_PMIATTR_item_name, { "BRACKET", "COVER", "HOUSING", "SHAFT" }),
            Offering(PMI_PMIATTR_item_name_modifier, { "MOUNTING", "SUPPORT", "DRIVE" }),
            Offering(PMI_PMIATTR_descriptive_modifier, { "LEFT", "RIGHT", "UPPER", "LOWER" }),
        }) },
    AttributeClass { .name = kz_enterprise_identification_attribute,
        .objectClass = &SMSP_ATT_enterprise::ThisClassId,
        .code = SMSP_ATT_CODE_enterprise_identification,
        .type = PMI_TYPE_enterprise_identification,
        .ownerMask = SMSP_ATT_owner_body,
        .fields = AttributeFields({
            { PMI_PMIATTR_title, "Enterprise Identification" },
            { PMI_PMIATTR_company_name },
            { PMI_PMIATTR_division },
            { PMI_PMIATTR_company_address, TEXT_lines_s() },
            { PMI_PMIATTR_cage_code },
        }) },
    AttributeClass { .name = kz_process_specification_attribute,
        .objectClass = &SMSP_ATT_process_spec::ThisClassId,
        .code = SMSP_ATT_CODE_process_specification,
        .type = PMI_TYPE_process_specification,
        .ownerMask = SMSP_ATT_owner_body,
        .fields = AttributeFields(
            {
                { PMI_PMIATTR_title, "Process Specification" },
                { .type = PMI_PMIATTR_process_identifier, .options = NamesOf(s_processes) },
                { PMI_PMIATTR_process_revision },
                { PMI_PMIATTR_process_nomenclature, TEXT_lines_s() },
                { PMI_PMIATTR_process_open_field, TEXT_lines_s() },
            },
            FollowProcess) },
};

}

}

namespace Quor::PMI {

class PartIdentificationBuilder : public PmiAttributeBuilder {
    OM_CLASS(PartIdentificationBuilder, PmiAttributeBuilder)
public:
    PartIdentificationBuilder()
    {
        DeclareField<PMI_PMIATTR_title>("Title");
        DeclareField<PMI_PMIATTR_part_identifier>("PartIdentifier");
        DeclareField<PMI_PMIATTR_part_revision>("Revision");
        DeclareField<PMI_PMIATTR_item_name>("ItemName");
        DeclareField<PMI_PMIATTR_item_name_modifier>("ItemNameModifier");
        DeclareField<PMI_PMIATTR_descriptive_modifier>("DescriptiveModifier");
    }

private:
    const char* AskSystemClass() const override { return kz_part_identification_attribute; }
};

class EnterpriseIdentificationBuilder : public PmiAttributeBuilder {
    OM_CLASS(EnterpriseIdentificationBuilder, PmiAttributeBuilder)
public:
    EnterpriseIdentificationBuilder()
    {
        DeclareField<PMI_PMIATTR_title>("Title");
        DeclareField<PMI_PMIATTR_company_name>("CompanyName");
        DeclareField<PMI_PMIATTR_division>("Division");
        DeclareField<PMI_PMIATTR_company_address, TEXT_lines_s>("CompanyAddress");
        DeclareField<PMI_PMIATTR_cage_code>("CageCode");
    }

private:
    const char* AskSystemClass() const override { return kz_enterprise_identification_attribute; }
};

class ProcessSpecificationBuilder : public PmiAttributeBuilder {
    OM_CLASS(ProcessSpecificationBuilder, PmiAttributeBuilder)
public:
    ProcessSpecificationBuilder()
    {
        DeclareField<PMI_PMIATTR_title>("Title");
        DeclareField<PMI_PMIATTR_process_identifier>("Identifier");
        DeclareField<PMI_PMIATTR_process_revision>("Revision");
        DeclareField<PMI_PMIATTR_process_nomenclature, TEXT_lines_s>("Nomenclature");
        DeclareField<PMI_PMIATTR_process_open_field, TEXT_lines_s>("OpenField");
    }

private:
    const char* AskSystemClass() const override { return kz_process_specification_attribute; }
};

OM_SCHEMA(PartIdentificationBuilder, OM::ModelClass);
OM_SCHEMA(EnterpriseIdentificationBuilder, OM::ModelClass);
OM_SCHEMA(ProcessSpecificationBuilder, OM::ModelClass);

namespace {

constexpr const char* collection = JA::PmiAttributeCollection::interfaceName;

const JAM::CreatorRegistrant s_creators[] {
    { collection, "CreatePartIdentificationBuilder", &CreateAttributeBuilder<PartIdentificationBuilder> },
    { collection, "CreateEnterpriseIdentificationBuilder", &CreateAttributeBuilder<EnterpriseIdentificationBuilder> },
    { collection, "CreateProcessSpecificationBuilder", &CreateAttributeBuilder<ProcessSpecificationBuilder> },
};

}

}
