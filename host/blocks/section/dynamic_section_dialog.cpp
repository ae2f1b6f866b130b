/*
 * Runs a dialog that sections a view by one plane, two parallel planes or a box. The fields are
 * bound to a section builder that the derived dialog creates, and the builder holds the geometry.
 * On each update TakeMove passes the user's change to the builder, OnPlaneModified tells the
 * derived dialog, and UpdateDialog recomputes the curves and puts fields and handles back in step.
 * Changes of appearance skip the move and only renew the curves and the visible settings. The box
 * has its own component, which places one handle for each side.
 */
#include "host/blocks/section/dynamic_section_dialog.h"

#include "host/annotation/core/plane_builder.h"
#include "host/dialog/dialog_items.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/preview_block.h"
#include "host/object_model/schema.h"

namespace Quor::DisplayUI {

using namespace Math;
using Builder = Display::DynamicSectionBuilder;

OM_SCHEMA(UICompSectionBox, OM::Component, OM_ATTRIBUTE(0, m_lowX), OM_ATTRIBUTE(1, m_highX), OM_ATTRIBUTE(2, m_lowY),
    OM_ATTRIBUTE(3, m_highY), OM_ATTRIBUTE(4, m_lowZ), OM_ATTRIBUTE(5, m_highZ));
OM_SCHEMA(UICompDynamicSection, OM::AbstractComponent, OM_ATTRIBUTE(0, m_nameGroup), OM_ATTRIBUTE(1, m_sectionName),
    OM_ATTRIBUTE(2, m_planeGroup), OM_ATTRIBUTE(3, m_reference), OM_ATTRIBUTE(4, m_followsReference),
    OM_ATTRIBUTE(5, m_normalGroup), OM_ATTRIBUTE(6, m_normalX), OM_ATTRIBUTE(7, m_normalY), OM_ATTRIBUTE(8, m_normalZ),
    OM_ATTRIBUTE(9, m_reverse), OM_ATTRIBUTE(10, m_offset), OM_ATTRIBUTE(11, m_multiPlaneGroup),
    OM_ATTRIBUTE(12, m_thickness), OM_ATTRIBUTE(13, m_box), OM_ATTRIBUTE(14, m_resetBox),
    OM_ATTRIBUTE(15, m_displayGroup), OM_ATTRIBUTE(16, m_displayMethod), OM_ATTRIBUTE(17, m_capColor),
    OM_ATTRIBUTE(18, m_showInterference), OM_ATTRIBUTE(19, m_interferenceColor), OM_ATTRIBUTE(20, m_curveGroup),
    OM_ATTRIBUTE(21, m_showSectionCurves), OM_ATTRIBUTE(22, m_curveColoring), OM_ATTRIBUTE(23, m_curveColor),
    OM_ATTRIBUTE(24, m_curveFont), OM_ATTRIBUTE(25, m_curveLayer));

namespace {

// One dialog type for each name; ask_num_types and ask_types both go by this list, so they can't
// disagree.
constexpr const char* typeNames[] { "One Plane", "Two Parallel Planes", "Box" };

// Titles the members and puts them into the group in the order given, which lets each group be
// laid out as a single table.
void ConfigureGroup(UICOMP_group& group, const char* title, std::initializer_list<std::pair<UICOMP*, const char*>> rows)
{
    std::vector<UICOMP*> members;
    for (const auto& [member, memberTitle] : rows) {
        member->set_title(memberTitle);
        members.push_back(member);
    }
    group.set_title(title);
    group.set_members(members);
}

// The section lies in the work part; the user may see that inside its assembly, where it can have other units.
void PlaceHandle(UICOMP_linear_dim& length, const Point3& start, const Vector3& unit)
{
    const Math::Displacement toAssembly = Annot::ToAssembly();
    length.CreateHandle(toAssembly(start), toAssembly(unit));
    // The handle is drawn in assembly units, and the inverse scale brings its length back to those
    // of the part. For a part in inches inside an assembly in millimetres the scale is 25.4, so a
    // handle length of 50.8 stands for 2.
    length.SetScaleFactor(1 / toAssembly.GetScale());
}

}

// The box

void UICompSectionBox::init(OM::MethodicObject* box)
{
    Base::init(box);
    create_tree(box, false);
}

std::array<UICOMP_linear_dim*, 6> UICompSectionBox::GetSides() const
{
    return { m_lowX, m_highX, m_lowY, m_highY, m_lowZ, m_highZ };
}

void UICompSectionBox::set_default_configuration()
{
    constexpr const char* titles[] { "From X", "To X", "From Y", "To Y", "From Z", "To Z" };
    // Titles and sides are walked in parallel, so both must keep the order low X, high X, low Y
    // and so on.
    for (auto title = std::begin(titles); UICOMP_linear_dim * side : GetSides())
        side->set_title(*title++);
}

void UICompSectionBox::set_handle_visibility(bool flag, bool show)
{
    for (UICOMP_linear_dim* side : GetSides())
        side->set_handle_visibility(flag, show);
}

void UICompSectionBox::PlaceHandles()
{
    const BOX3_box box = OM::Cast<Display::SectionBoxBuilder>(ask_component())->Get();
    const Point3 centre = BOX3_centre(box);
    for (int i = 0; UICOMP_linear_dim * side : GetSides()) {
        // Sides 0 and 1 get the X axis, 2 and 3 get Y, 4 and 5 get Z.
        const Vector3 axis = Row({}, i++ / 2);
        // Taking the centre's share along the axis away starts the handle at coordinate zero, so
        // its length is the side's coordinate. With the centre at (4, 6, 8) both X handles start
        // at (0, 6, 8), and a low side at X = 1 has its handle end at (1, 6, 8), the middle of
        // that side.
        PlaceHandle(*side, centre - axis * Dot(ToVector(centre), axis), axis);
    }
}

// Start

void UICompDynamicSection::init(OM::MethodicObject* input)
{
    Base::init(input);
    bool edit = false;
    // The builder must be there before the tree, which is bound to it. CreateBuilder may set edit,
    // and the tree needs its final value.
    SetBuilder(CreateBuilder(input, edit));
    create_tree(ask_builder(), edit);
    ask_preview_block()->SetDynamicPreviewAllowed(true);
}

// The cast relies on init having set a builder from CreateBuilder, so this must not be called
// earlier.
Builder& UICompDynamicSection::GetSectionBuilder() const { return static_cast<Builder&>(*ask_builder()); }

bool UICompDynamicSection::IsPlaneOnly() const { return m_displayMethod->ask_value() == Builder::planeOnly; }

void UICompDynamicSection::set_default_configuration()
{
    ConfigureGroup(*m_nameGroup, "Name", { { m_sectionName, "Name" } });
    ConfigurePlanes();
    ConfigureAppearance();
}

void UICompDynamicSection::ConfigurePlanes()
{
    ConfigureGroup(*m_normalGroup, "Normal", { { m_normalX, "X" }, { m_normalY, "Y" }, { m_normalZ, "Z" } });
    ConfigureGroup(*m_planeGroup, "Section Plane",
        { { m_reference, "Specify Plane" }, { m_followsReference, "Associative" }, { m_normalGroup, "Normal" },
            { m_reverse, "Reverse Direction" }, { m_offset, "Offset" } });
    ConfigureGroup(
        *m_multiPlaneGroup, "Extent", { { m_thickness, "Thickness" }, { m_box, "Box" }, { m_resetBox, "Reset Box" } });
    m_reference->set_scope(SEL_scope_work_part_only);
    m_reference->set_cue("Select a planar face or a datum plane");
    SEL_enable_filter_triples(
        m_reference->ask_filter(), { { RM_solid, RM_face, RM_planar_face }, { RM_datum_plane, RM_any, 0 } }, true);
    m_thickness->set_lower_limit(0);
    // The limit itself is excluded: a thickness of 0 is refused, so the two planes can't fall
    // together.
    m_thickness->set_min_inclusive(false);

    // A box belongs to the objects that it was laid around.
    UI::FW::SetLogicalProperty(m_box, "RetainValue", false);
}

void UICompDynamicSection::ConfigureAppearance()
{
    constexpr int lastLayer = 256;
    ConfigureGroup(*m_displayGroup, "Display Settings",
        { { m_displayMethod, "Type" }, { m_capColor, "Cap Color" }, { m_showInterference, "Show Interference" },
            { m_interferenceColor, "Interference Color" } });
    ConfigureGroup(*m_curveGroup, "Section Curve Settings",
        { { m_showSectionCurves, "Show Section Curves" }, { m_curveColoring, "Color Option" },
            { m_curveColor, "Curve Color" }, { m_curveFont, "Curve Font" }, { m_curveLayer, "Layer" } });
    // The order of the titles matters, as IsPlaneOnly and ShowCurveSettings compare the chosen
    // values with constants of the builder.
    m_displayMethod->set_titles({ "Section", "Slice" });
    m_curveColoring->set_titles({ "Body Color", "Specify Color" });
    m_curveLayer->set_lower_limit(1);
    m_curveLayer->set_upper_limit(lastLayer);
}

void UICompDynamicSection::dialog_post_constructor(DLG_cb_data_s*)
{
    // A box is laid out only when the builder has none yet, so one that came with the builder is
    // kept.
    if (GetSectionBuilder().IsBox() && !GetSectionBuilder().HasShape())
        GetSectionBuilder().ResetBox();
    // Called directly because the empty context given to UpdateDialog below makes it skip the
    // curves.
    GetSectionBuilder().UpdateCurves();
    m_isPreviewShown = true;
    ShowCurveSettings();
    UpdateDialog({});
}

int UICompDynamicSection::ask_num_types() { return std::ssize(typeNames); }

int UICompDynamicSection::ask_types(
    int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons)
{
    for (const char* name : typeNames) {
        // One component serves all types, so it is entered once for each name. The blank icons
        // keep the three lists equally long.
        components.push_back(this);
        names.emplace_back(name);
        icons.emplace_back();
    }
    // The answer is the next free place: from a start of 2 it is 5.
    return start + ask_num_types();
}

// Both the count and the items of the dialog come from this list, so they always agree. The normal
// group is missing because it is a member of the plane group.
std::vector<UICOMP*> UICompDynamicSection::GetGroups() const
{
    return { m_nameGroup, m_planeGroup, m_multiPlaneGroup, m_displayGroup, m_curveGroup };
}

int UICompDynamicSection::ask_num_dialog_items() { return static_cast<int>(GetGroups().size()); }

void UICompDynamicSection::ask_dialog_items(MT_item_s* items) { WriteDialogItems(GetGroups(), items); }

// Reactions

OM::UpdateResult UICompDynamicSection::update()
{
    if (const UIFW_EVENT_t move = TakeMove()) {
        // Any event other than dragging counts as the end of a move.
        OnPlaneModified(move == UIFW_EVENT_dragging ? dragging : released);
        UpdateDialog({ UpdateContext::planeChanged });
    } else if (m_displayMethod->HasChanged() || m_showSectionCurves->HasChanged() || m_curveColoring->HasChanged()) {
        ShowSectionCurvePreview(m_showSectionCurves->ask_value());
        // The curves were renewed just above, so the empty context avoids computing them twice.
        UpdateDialog({});
    }
    return OM::UpdateResult::tellOwner;
}

// An offset is kept to the reference; another normal or another side of the box is the user's own.
UIFW_EVENT_t UICompDynamicSection::TakeMove()
{
    // The first match wins. Offset and thickness need no call to the builder here, so only their
    // events are asked, and the greater one tells whether either has moved.
    if (m_reference->HasChanged() || (m_followsReference->HasChanged() && m_followsReference->ask_value()))
        GetSectionBuilder().TakeReference();
    else if (m_reverse->HasChanged())
        GetSectionBuilder().Reverse();
    else if (m_normalX->HasChanged() || m_normalY->HasChanged() || m_normalZ->HasChanged() || m_box->HasChanged())
        Detach();
    else
        return std::max(m_offset->ask_event(), m_thickness->ask_event());
    // Of the fields handled above only the box can be in the middle of a drag; the others count as
    // a finished change.
    return m_box->ask_event() == UIFW_EVENT_dragging ? UIFW_EVENT_dragging : UIFW_EVENT_changed;
}

void UICompDynamicSection::Detach()
{
    // Read before the builder detaches, since the message is due only when an existing link is
    // lost. With no link and no picked reference there is nothing to refresh.
    const bool wasAssociative = GetSectionBuilder().IsAssociative();
    GetSectionBuilder().Detach();
    if (!wasAssociative && m_reference->flatten().empty())
        return;
    refresh_dialog();
    if (wasAssociative)
        PopUpNonAssociativityInfoDialog();
}

void UICompDynamicSection::type_changed(int type)
{
    Base::type_changed(type);
    // Going back to a box that was already laid out keeps its size; only a missing one is made.
    if (type == Builder::box && !GetSectionBuilder().HasShape())
        GetSectionBuilder().ResetBox();
}

void UICompDynamicSection::reactivate()
{
    Base::reactivate();
    // Comes after the base, so that the visibility for the current type has the last word.
    ShowFieldsOfType();
}

void UICompDynamicSection::SetDefaults()
{
    if (GetSectionBuilder().IsBox())
        GetSectionBuilder().ResetBox();
    else
        GetSectionBuilder().ResetPlane();
}

void UICompDynamicSection::PopUpNonAssociativityInfoDialog()
{
    ask_framework()->information("The section no longer follows the objects from which it was defined.");
}

// What is shown

void UICompDynamicSection::UpdateDialog(const UpdateContext& context)
{
    // Any nonzero change renews the curves, and this comes before the fields and handles are
    // brought up to date.
    if (context.change)
        GetSectionBuilder().UpdateCurves();
    ShowPlacement();
    ShowFieldsOfType();
}

void UICompDynamicSection::ShowPlacement()
{
    for (UICOMP* field : std::initializer_list<UICOMP*> { m_normalX, m_normalY, m_normalZ, m_offset, m_box })
        field->refresh_dialog();
    const Vector3 normal = Row(GetSectionBuilder().GetAxes(), 2);
    // The offset is measured from the part's origin along the normal: with normal (0, 0, 1) and
    // offset 5 the handle ends at (0, 0, 5).
    PlaceHandle(*m_offset, {}, normal);
    // The thickness runs against the normal from the section's origin: from (0, 0, 5) a thickness
    // of 2 ends at (0, 0, 3).
    PlaceHandle(*m_thickness, GetSectionBuilder().GetOrigin(), -normal);
    m_box->PlaceHandles();
}

// The handles of a box are for the dialogs that want them.
void UICompDynamicSection::ShowFieldsOfType()
{
    const int type = GetSectionBuilder().GetType();
    m_offset->set_visibility(true);
    // A box keeps the offset field but not its handle.
    m_offset->set_handle_visibility(true, type != Builder::box);
    m_multiPlaneGroup->set_visibility(type != Builder::onePlane);
    m_thickness->set_visibility(type == Builder::twoPlanes);
    m_thickness->set_handle_visibility(true, type == Builder::twoPlanes);
    m_box->set_visibility(type == Builder::box);
    m_box->set_handle_visibility(true, false);
    m_resetBox->set_visibility(type == Builder::box);
}

void UICompDynamicSection::ManageUIComponentVisibilityForAssociativeSettings()
{
    // Without a picked reference there is nothing to follow, so the toggle is greyed out.
    m_followsReference->set_sensitivity(!m_reference->flatten().empty());
}

void UICompDynamicSection::ShowSectionCurvePreview(bool show)
{
    m_showSectionCurves->set_value(show);
    GetSectionBuilder().UpdateCurves();
    ShowCurveSettings();
}

// A slice is nothing but its curves.
void UICompDynamicSection::ShowCurveSettings()
{
    const bool showsCurves = m_showSectionCurves->ask_value();
    m_showSectionCurves->set_sensitivity(!IsPlaneOnly());
    m_curveColoring->set_visibility(showsCurves);
    // The color field needs both: curves that are shown and a color of their own instead of the
    // body's.
    m_curveColor->set_visibility(showsCurves && m_curveColoring->ask_value() == Builder::specifiedColor);
    m_curveFont->set_visibility(showsCurves);
    m_curveLayer->set_visibility(showsCurves);
}

// Switching the preview off only hides the curves here; the builder is left as it is.
std::vector<Headless::Shape> UICompDynamicSection::AskPreview() const
{
    return m_isPreviewShown ? GetSectionBuilder().GetCurves() : std::vector<Headless::Shape>();
}

}
