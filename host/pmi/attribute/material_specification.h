#pragma once

#include "host/pmi/attribute/attribute_builder.h"

namespace Quor {

// Names the material of a body, and remembers the filters by which it was found among those of the part.
class SMSP_ATT_material_spec : public SMSP_ATT {
    OM_CLASS(SMSP_ATT_material_spec, SMSP_ATT)
public:
    // The filters, empty in a new attribute; that of the name is a pattern.
    UString GetMaterialName() const { return GetFields().Get(PMI_PMIATTR_material_name); }
    UString GetMaterialCategory() const { return GetFields().Get(PMI_PMIATTR_material_category); }
    UString GetMaterialType() const { return GetFields().Get(PMI_PMIATTR_material_type); }

    UString AskChosenMaterial() const { return GetFields().Get(PMI_PMIATTR_material_list); }
};

}

namespace Quor::PMI {

class MaterialSpecificationBuilder : public PmiAttributeBuilder {
    OM_CLASS(MaterialSpecificationBuilder, PmiAttributeBuilder)
public:
    MaterialSpecificationBuilder();

    // There are a material that the part holds and a body to associate. An attribute from another part has both there.
    bool CheckStep() const;

private:
    const char* AskSystemClass() const override { return kz_material_specification_attribute; }
};

}
