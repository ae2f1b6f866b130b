#include "host/blocks/section/dynamic_section_dialog.h"

#include <algorithm>
#include <cmath>

#include "host/object_model/schema.h"

namespace Quor::Display {

OM_SCHEMA(DynamicSectionBuilder, OM::ModelClass);

static Math::Vector3 AskNormal(const DynamicSectionBuilder& builder)
{
    return { builder.GetNormalX(), builder.GetNormalY(), builder.GetNormalZ() };
}

static Math::Vector3 ToUnit(const Math::Vector3& vector) { return vector * (1 / std::sqrt(Dot(vector, vector))); }

DynamicSectionBuilder::DynamicSectionBuilder()
{
    m_NormalZ = 1.0;
    m_Thickness = 10.0;
    ResetBox();
}

void DynamicSectionBuilder::SetBox(const Math::Point3& low, const Math::Point3& high)
{
    m_BoxLowX = low.x;
    m_BoxLowY = low.y;
    m_BoxLowZ = low.z;
    m_BoxHighX = high.x;
    m_BoxHighY = high.y;
    m_BoxHighZ = high.z;
}

void DynamicSectionBuilder::ResetBox() { SetBox({ -50, -50, -50 }, { 50, 50, 50 }); }

bool DynamicSectionBuilder::HasShape() const
{
    if (IsBox())
        return GetBoxLowX() < GetBoxHighX() && GetBoxLowY() < GetBoxHighY() && GetBoxLowZ() < GetBoxHighZ();
    return std::isnormal(Dot(AskNormal(*this), AskNormal(*this)));
}

Math::Matrix3 DynamicSectionBuilder::GetAxes() const
{
    if (IsBox() || !HasShape())
        return {};
    const Math::Vector3 normal = ToUnit(AskNormal(*this));
    const Math::Vector3 up = std::abs(normal.y) < 0.9 ? Math::Vector3 { 0, 1, 0 } : Math::Vector3 { 0, 0, 1 };
    const Math::Vector3 x = ToUnit(Cross(up, normal));
    return Math::FromRows(x, Cross(normal, x), normal);
}

}

namespace Quor::DisplayUI {

OM_SCHEMA(UICompDynamicSection, OM::Component, OM_ATTRIBUTE(0, m_nameGroup), OM_ATTRIBUTE(1, m_planeGroup), OM_ATTRIBUTE(2, m_normalX), OM_ATTRIBUTE(3, m_normalY), OM_ATTRIBUTE(4, m_normalZ), OM_ATTRIBUTE(5, m_offset), OM_ATTRIBUTE(6, m_thickness), OM_ATTRIBUTE(7, m_boxGroup), OM_ATTRIBUTE(8, m_boxLowX), OM_ATTRIBUTE(9, m_boxLowY), OM_ATTRIBUTE(10, m_boxLowZ), OM_ATTRIBUTE(11, m_boxHighX), OM_ATTRIBUTE(12, m_boxHighY), OM_ATTRIBUTE(13, m_boxHighZ), OM_ATTRIBUTE(14, m_displayGroup), OM_ATTRIBUTE(15, m_displayMethod), OM_ATTRIBUTE(16, m_capColor), OM_ATTRIBUTE(17, m_curveGroup), OM_ATTRIBUTE(18, m_showSectionCurves), OM_ATTRIBUTE(19, m_curveColor));

using Builder = Display::DynamicSectionBuilder;

constexpr const char* typeNames[] { "One Plane", "Two Parallel Planes", "Box" };

static void ConfigureGroup(UICOMP_group& group, const char* title, const std::vector<UICOMP*>& fields,
    std::initializer_list<const char*> titles)
{
    group.set_title(title);
    group.set_members(fields);
    for (auto field = fields.begin(); const char* name : titles)
        (*field++)->set_title(name);
}

void UICompDynamicSection::init(OM::MethodicObject* input)
{
    Base::init(input);
    bool edit = false;
    SetBuilder(CreateBuilder(input, edit));
    create_tree(ask_builder(), edit);
}

JAX_BASE_BUILDER* UICompDynamicSection::CreateBuilder(OM::MethodicObject*, bool&) { return OM::NewObject<Builder>(); }

std::vector<UICOMP*> UICompDynamicSection::GetPlaneFields() const
{
    return { m_normalX, m_normalY, m_normalZ, m_offset, m_thickness };
}

std::vector<UICOMP*> UICompDynamicSection::GetBoxFields() const
{
    return { m_boxLowX, m_boxLowY, m_boxLowZ, m_boxHighX, m_boxHighY, m_boxHighZ };
}

void UICompDynamicSection::set_default_configuration()
{
    m_nameGroup->set_title("Name");
    ConfigureGroup(*m_planeGroup, "Section Plane", GetPlaneFields(),
        { "Normal X", "Normal Y", "Normal Z", "Offset", "Thickness" });
    ConfigureGroup(*m_boxGroup, "Box", GetBoxFields(), { "From X", "From Y", "From Z", "To X", "To Y", "To Z" });
    ConfigureGroup(*m_displayGroup, "Display Settings", { m_displayMethod, m_capColor }, { "Type", "Cap Color" });
    ConfigureGroup(*m_curveGroup, "Section Curve Settings", { m_showSectionCurves, m_curveColor },
        { "Show Section Curves", "Curve Color" });
    m_displayMethod->set_titles({ "Section", "Slice" });
}

void UICompDynamicSection::dialog_post_constructor(DLG_cb_data_s*) { ShowFieldsOfType(); }

int UICompDynamicSection::ask_num_types() { return std::ssize(typeNames); }

int UICompDynamicSection::ask_types(
    int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons)
{
    for (const char* name : typeNames) {
        components.push_back(this);
        names.emplace_back(name);
        icons.emplace_back();
    }
    return start + ask_num_types();
}

OM::UpdateResult UICompDynamicSection::update()
{
    if (std::ranges::any_of(GetPlaneFields(), HasChanged) || std::ranges::any_of(GetBoxFields(), HasChanged)) {
        OnPlaneModified(released);
        UpdateDialog({ UpdateContext::planeChanged });
    }
    return OM::UpdateResult::tellOwner;
}

void UICompDynamicSection::UpdateDialog(const UpdateContext&) { ShowFieldsOfType(); }

void UICompDynamicSection::ShowFieldsOfType()
{
    const auto& builder = static_cast<const Builder&>(*ask_builder());
    m_planeGroup->set_visibility(!builder.IsBox());
    m_thickness->set_visibility(builder.GetType() == Builder::twoPlanes);
    m_boxGroup->set_visibility(builder.IsBox());
}

}
