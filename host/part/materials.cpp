#include "host/part/materials.h"

#include "host/automation/description.h"
#include "host/object_model/schema.h"
#include "host/part/expressions.h"

namespace Quor {

namespace {

class Material : public OM::TaggedObject {
    OM_CLASS(Material, OM::TaggedObject)
public:
    OM::Field<PHYS_MAT_props_s> properties { this };
};

OM_SCHEMA(Material, OM::ModelClass);

const Headless::Describer<Material> s_describer([](const Material& material, Headless::Description& text) {
    text.Add("name", material.properties->name);
    text.Add("category", material.properties->category);
    text.Add("type", material.properties->type);
});

}

std::vector<Tag> PHYS_MAT_list_materials(Tag part)
{
    std::vector<Tag> materials;
    for (const Material* material : OM::AskObjectsOfPart<Material>(part))
        materials.push_back(material->GetTag());
    return materials;
}

Tag PHYS_MAT_locate_material(const UString& name, Tag part)
{
    for (const Material* material : OM::AskObjectsOfPart<Material>(part))
        if (material->properties->name == name)
            return material->GetTag();
    return NULL_TAG;
}

const PHYS_MAT_props_s& PHYS_MAT_ask_material_props(Tag material)
{
    static const PHYS_MAT_props_s none;
    const auto* found = OM::TagToTypedPointer<Material>(material);
    return found ? found->properties.Get() : none;
}

UString Part::PhysMat::Utils::GetTypeText(PHYS_MAT_type_t type)
{
    switch (type) {
    case PHYS_MAT_isotropic: return "Isotropic";
    case PHYS_MAT_orthotropic: return "Orthotropic";
    case PHYS_MAT_anisotropic: return "Anisotropic";
    case PHYS_MAT_fluid: return "Fluid";
    }
    return "Other";
}

Tag Headless::CreateMaterial(Tag part, const UString& name, const UString& category, PHYS_MAT_type_t type,
    const std::vector<std::pair<int, double>>& values)
{
    PHYS_MAT_props_s properties { name, category, type };
    for (const auto& [entry, value] : values) {
        const auto* expression = EXP_expression::Create(part, name + "_" + std::to_string(entry), value);
        properties.entries.at(entry) = { true, expression->GetTag() };
    }
    auto* material = OM::NewObject<Material>();
    material->SetOwningPart(part);
    material->properties = properties;
    return material->GetTag();
}

}
