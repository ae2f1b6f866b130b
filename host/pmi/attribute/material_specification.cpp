/*
 * Registers the material specification, an attribute owned by a body, and implements its builder.
 * Three of the fields are filters for the search, while the others hold the chosen material, its
 * revision and two free texts; ShowMaterial displays the latter group alone. CheckStep tells
 * whether the builder's input is complete by looking up the chosen material in the attribute's
 * part and asking for associated objects.
 */
#include "host/pmi/attribute/material_specification.h"

#include "host/annotation/core/associated_objects_builder.h"
#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"
#include "host/part/materials.h"

namespace Quor {

OM_SCHEMA(SMSP_ATT_material_spec, OM::ModelClass);

}

namespace Quor::SMSP {

namespace {

// Without the filters.
TEXT_lines_s ShowMaterial(const AttributeFields& fields)
{
    // The heading is a fixed text because this class has no title field to take it from.
    TEXT_lines_s lines { "Material Specification" };
    // The order of this list is the order of display. A value may bring several lines: a
    // nomenclature of two lines adds two.
    for (const FieldType type : { PMI_PMIATTR_material_list, PMI_PMIATTR_material_revision,
             PMI_PMIATTR_material_nomenclature, PMI_PMIATTR_material_open_field })
        std::ranges::move(AskLinesOf(fields[type].value), std::back_inserter(lines));
    return lines;
}

const AttributeClassRegistrant s_class({ .name = kz_material_specification_attribute,
    .objectClass = &SMSP_ATT_material_spec::ThisClassId,
    .code = SMSP_ATT_CODE_material_specification,
    .type = PMI_TYPE_material_specification,
    .ownerMask = SMSP_ATT_owner_body,
    .fields = AttributeFields({
        { PMI_PMIATTR_material_name },
        { PMI_PMIATTR_material_type },
        { PMI_PMIATTR_material_category },
        { PMI_PMIATTR_material_list },
        { PMI_PMIATTR_material_revision },
        { PMI_PMIATTR_material_nomenclature, TEXT_lines_s() },
        { PMI_PMIATTR_material_open_field, TEXT_lines_s() },
    }),
    .show = ShowMaterial });

}

}

namespace Quor::PMI {

OM_SCHEMA(MaterialSpecificationBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(JA::PmiAttributeCollection::interfaceName, "CreateMaterialSpecificationBuilder",
    &CreateAttributeBuilder<MaterialSpecificationBuilder>);

}

MaterialSpecificationBuilder::MaterialSpecificationBuilder()
{
    // "Title" gives access to the name filter, while the material that was chosen goes by
    // "Material" below.
    DeclareField<PMI_PMIATTR_material_name>("Title");
    DeclareField<PMI_PMIATTR_material_type>("MaterialType");
    DeclareField<PMI_PMIATTR_material_category>("Category");
    DeclareField<PMI_PMIATTR_material_list>("Material");
    DeclareField<PMI_PMIATTR_material_revision>("Revision");
    DeclareField<PMI_PMIATTR_material_nomenclature, TEXT_lines_s>("Nomenclature");
    DeclareField<PMI_PMIATTR_material_open_field, TEXT_lines_s>("OpenField");
}

bool MaterialSpecificationBuilder::CheckStep() const
{
    // The cast relies on AskSystemClass, which names the class registered above with
    // SMSP_ATT_material_spec as its object class.
    const auto& attribute = static_cast<const SMSP_ATT_material_spec&>(*AskAttribute());
    // An inherited attribute passes at once, without a lookup in this part. Otherwise both
    // conditions must hold: a material that is found but has no associated object still gives
    // false.
    return attribute.inherited
        || (PHYS_MAT_locate_material(attribute.AskChosenMaterial(), attribute.GetOwningPart())
            && !GetAssociatedObjects()->AskObjects().empty());
}

}
