/*
 * Lists the materials of a part that pass the filters for name, category and type, and writes what
 * is known about one material as lines of text. Small tables join each text offered to the user
 * with the value a material must have, and each property name with its place in the material's
 * entries. Nothing is kept between calls, so a listing reads the part anew each time.
 */
#include "pmi/attribute/PMIUI_UICompMaterialSpecUtils.h"

#include <algorithm>
#include <span>

#include "host/part/expressions.h"
#include "host/part/materials.h"
#include "host/part/parts.h"
#include "host/system/errors.h"
#include "host/system/numbers.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* any = "Any";

// What a filter offers, and what the materials that pass it have.
template <class Value> using FilterOption = std::pair<const char*, Value>;

// A filter "Metals" lets a material with the category "METAL" pass, or "metal", since the
// comparison ignores case.
constexpr FilterOption<const char*> categories[] { { "Metals", "METAL" }, { "Plastics", "PLASTIC" },
    { "Others", "OTHER" } };

// A material of a type without an option here, such as a fluid, passes only while the type filter
// is empty or "Any".
constexpr FilterOption<PHYS_MAT_type_t> types[] { { "Isotropic", PHYS_MAT_isotropic },
    { "Orthotropic", PHYS_MAT_orthotropic }, { "Anisotropic", PHYS_MAT_anisotropic } };

struct ShownProperty {
    const char* name;
    // Index into the entries of the material. It is independent of the row, which decides where
    // the line appears: Young's modulus is entry 0 but comes fourth among the isotropic
    // properties.
    int entry;
};

constexpr ShownProperty isotropicProperties[] {
    { "Mass Density", 3 },
    { "Reference Temperature", 5 },
    { "Plastic Strain Ratio", 6 },
    { "Young`s Modulus", 0 },
    { "Poisson`s Ratio", 1 },
    { "Shear Modulus", 2 },
    { "Thermal Expansion Coefficient", 4 },
    { "Thermal Conductivity", 7 },
    { "Specific Heat", 8 },
    { "Latent Heat", 9 },
    { "Phase Change Temperature", 10 },
    { "Phase Change Temperature Range", 11 },
    { "Specific Heat above Phase Change", 12 },
    { "IR Scattering Coefficient", 13 },
    { "Solar Scattering Coefficient", 14 },
    { "IR Extinction Coefficient", 15 },
    { "Solar Extinction Coefficient", 16 },
    { "Electrical Resistivity", 17 },
    { "Max Allowable Stress in Tension", 18 },
    { "Max Allowable Stress in Compression", 19 },
    { "Max Allowable in plane Shear Stress", 20 },
    { "Max Allowable Strain in Tension", 21 },
    { "Max Allowable Strain in Compression", 22 },
    { "Max Allowable in plane Shear Strain", 23 },
    { "Tsai-Wu Interaction Coefficient (F12)", 24 },
};

// The index has a meaning only together with the type: entry 0 is the mass density of a fluid, but
// Young's modulus of an isotropic material. The two tables must not be mixed.
constexpr ShownProperty fluidProperties[] {
    { "Mass Density", 0 },
    { "Thermal Conductivity", 1 },
    { "Thermal Expansion Coefficient", 2 },
    { "Dynamic Viscosity", 3 },
    { "Specific Heat Constant Pressure", 4 },
    { "Gas Constant", 5 },
    { "Bulk Modulus", 6 },
    { "Speed of Sound", 7 },
    { "Damping Coefficient", 8 },
    { "Molar Mass", 9 },
};

std::span<const ShownProperty> AskShownProperties(PHYS_MAT_type_t type)
{
    switch (type) {
    case PHYS_MAT_isotropic: return isotropicProperties;
    case PHYS_MAT_fluid: return fluidProperties;
    // Other types, orthotropic and anisotropic ones included, get no property lines, so Describe
    // shows just their name, category and type.
    default: return {};
    }
}

std::vector<UString> ListOptions(const auto& options)
{
    // "Any" must stay at index 0, which the dialog selects for a new note.
    std::vector<UString> names { any };
    for (const auto& option : options)
        names.emplace_back(option.first);
    return names;
}

bool Passes(const UString& filter, const auto& options, const auto& materialHas)
{
    // A filter text that is neither empty, "Any" nor one of the options lets nothing pass.
    return filter.empty() || filter == any || std::ranges::any_of(options, [&](const auto& option) {
        return filter == option.first && materialHas(option.second);
    });
}

// Empty for a property without a value.
UString AskValueText(const PHYS_MAT_props_s::Entry& entry)
{
    const auto* expression = OM::TagToTypedPointer<EXP_expression>(entry.expression);
    if (!entry.isDefined || !expression)
        return {};
    const UString text = STR_write_number(expression->value);
    // The mark of an unset value is compared as text, after the number has been written, so it
    // depends on the format that STR_write_number yields.
    return text == PHYS_MAT_unset_value ? UString() : text;
}

UString Line(const char* name, const UString& value) { return STR_format("%s: %s", name, value.utf8_str()); }

TEXT_lines_s Describe(const PHYS_MAT_props_s& material)
{
    TEXT_lines_s lines { Line("Name", material.name), Line("Category", material.category),
        Line("Type", Part::PhysMat::Utils::GetTypeText(material.type)) };
    for (const auto& [name, entry] : AskShownProperties(material.type))
        if (const UString value = AskValueText(material.entries[entry]); !value.empty())
            lines.push_back(Line(name, value));
    return lines;
}

Tag AskPartOf(Tag objectInPart)
{
    // The null tag names no object, so there is no part to ask for.
    if (objectInPart == NULL_TAG)
        ERROR_assertion_failed("Always condition false: objectInPart != NULL_TAG");
    return PART_ask_part_of_object(objectInPart);
}

}

std::vector<UString> ListMaterialCategories() { return ListOptions(categories); }

std::vector<UString> ListMaterialTypes() { return ListOptions(types); }

std::vector<UString> ListFilteredMaterials(
    Tag objectInPart, const UString& category, const UString& type, const UString& namePattern)
{
    std::vector<UString> names;
    for (const Tag tag : PHYS_MAT_list_materials(AskPartOf(objectInPart))) {
        const PHYS_MAT_props_s& material = PHYS_MAT_ask_material_props(tag);
        // A material is listed only if it passes all three tests. The pattern goes before the name
        // in the comparison.
        if (STR_compare_wildcard('@', '*', '.', namePattern.utf8_str(), material.name.utf8_str())
            && Passes(category, categories, [&](const char* wanted) { return material.category.equal_i(wanted); })
            && Passes(type, types, [&](PHYS_MAT_type_t wanted) { return material.type == wanted; }))
            names.push_back(material.name);
    }
    return names;
}

void UpdateMaterialProperties(Tag objectInPart, UICOMP_multiline_string& block, const UString& materialName)
{
    const Tag material = PHYS_MAT_locate_material(materialName, AskPartOf(objectInPart));
    // A name the part does not know empties the block, so the lines of the material shown before
    // do not remain.
    block.SetValue(material ? Describe(PHYS_MAT_ask_material_props(material)) : TEXT_lines_s());
}

}
