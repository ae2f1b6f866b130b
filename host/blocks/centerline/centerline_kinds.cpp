/*
 * Adapts the common centerline dialog to circles and bolt circles, to center marks, and to the
 * axes of cylindrical faces. The update methods handle a change of the selection first and look at
 * the other controls only when there was none. In a circle with a center point the first record is
 * the center, and the checks for a lost or deselected center rest on that position.
 */
#include "host/blocks/centerline/centerline_kinds.h"

#include "host/dialog/framework.h"
#include "host/geometry/shapes.h"
#include "host/interfaces/centerlines.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompCircleCenterline, OM::AbstractComponent);
OM_SCHEMA(UICompBaseBoltCircleCenterline, OM::AbstractComponent, OM_ATTRIBUTE(0, m_fullCircle));
OM_SCHEMA(UICompBaseCenterMark, OM::AbstractComponent, OM_ATTRIBUTE(0, m_multipleCenterMarks));
OM_SCHEMA(UICompBaseCenterline3d, OM::AbstractComponent, OM_ATTRIBUTE(0, m_keepCurrentHandle));

namespace {

// Holds what the last change of the selection added and took away; one call fills both lists.
struct LastStep {
    explicit LastStep(const UICOMP_selection& selection) { selection.ask_last_selected(selected, deselected); }

    std::vector<Tag> selected, deselected;
};

}

// Circles

void UICompCircleCenterline::set_default_configuration()
{
    Base::set_default_configuration();
    TakeCirclesAndIntersections();
}

// Offers the same component under two types, which is why it is listed twice. The three lists run
// in parallel and must grow by the same number.
int UICompCircleCenterline::ask_types(
    int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons)
{
    components.insert(components.end(), { this, this });
    names.insert(names.end(), { "Through 3 or More Points", "Centerpoint" });
    icons.insert(icons.end(), { "centerline_through_points", "centerline_center_point" });
    return start + ask_num_types();
}

Annot::CircleCenterlineBuilder* UICompCircleCenterline::GetCircleBuilder() const
{
    return OM::Cast<Annot::CircleCenterlineBuilder>(ask_builder());
}

void UICompCircleCenterline::RemoveObject(const ANN_ASSOC_object_s& record)
{
    m_objects->remove(record.object);
    if (record.IsLost())
        GetCircleBuilder()->GetObjects()->RemoveObjects({ record.object });
}

bool UICompCircleCenterline::IsValidAssociativityHandleToRemove() const
{
    // While editing, a living object may go only if enough handles remain: of three points none
    // can be removed, of four one can. While creating, or for a lost object, this limit does not
    // apply.
    const int fewest = GetCircleBuilder()->HasCenterPoint() ? 1 : 3;
    const AssociativityHandle* current = GetCurrentHandle();
    return current && (!GetEditedCenterline() || current->IsRetained() || GetAssociativityHandleCount() > fewest);
}

int UICompCircleCenterline::RemoveLastObjectIfCenterlineIsRetained(UICOMP_selection* selection)
{
    const Records living = Annot::WithoutLost(GetCircleBuilder()->GetAssocObjectsList());
    const std::vector<std::size_t> coincident = Annot::FindCoincident(living);
    // Reacts only when the last living object is among the coincident ones: with five living
    // objects, the last index found must be 4. That object is then deselected, and the code tells
    // the caller why.
    if (coincident.empty() || coincident.back() != living.size() - 1)
        return 0;
    selection->remove(living.back().object);
    return Annot::objectIsIndispensable;
}

bool UICompCircleCenterline::IsCenterLost() const
{
    const Records records = GetCircleBuilder()->GetAssocObjectsList();
    return GetCircleBuilder()->HasCenterPoint() && !records.empty() && records.front().IsLost();
}

void UICompCircleCenterline::RemoveMissingParents()
{
    // Lost objects are kept only while the center is one of them and nothing is picked.
    if (!IsCenterLost() || m_objects->ask_picks().empty())
        m_objects->RemoveMissingParents();
}

Tag UICompCircleCenterline::AskObjectWithoutHandle() const
{
    // Answers from the last selected objects and not from the builder, so that WasCenterDeselected
    // can still recognise a center that has just left the selection.
    const bool hasCenter = GetCircleBuilder()->HasCenterPoint() && !GetLastSelectedObjects().empty();
    return hasCenter ? GetLastSelectedObjects().front().object : NULL_TAG;
}

void UICompBaseBoltCircleCenterline::set_default_configuration()
{
    Base::set_default_configuration();
    m_fullCircle->set_title("Full Circle");
}

OM::UpdateResult UICompBaseBoltCircleCenterline::update()
{
    if (m_objects->HasChanged()) {
        TakeSelection();
    } else if (UpdateUICompEvents() || m_fullCircle->HasChanged()) {
        // Individual distances may just have been switched on or off, so the entries are matched
        // before the preview is made from them.
        MatchIndividualExtensions();
        DoPreview();
    }
    return OM::UpdateResult::tellOwner;
}

void UICompBaseBoltCircleCenterline::TakeSelection()
{
    MapPicksToWorkPart();
    if (WasCenterDeselected() || (IsCenterLost() && !LastStep(*m_objects).selected.empty()))
        UpdateCenterPointObjectDeselection();
    UpdateSelectionEvent();
    MatchIndividualExtensions();
    // Missing input only means that the selection is unfinished, so it raises no alert.
    if (const int code = ValidateInputSelections(); code && code != Annot::inputIsMissing)
        ask_framework()->alert(ERROR_decode(code));
}

bool UICompBaseBoltCircleCenterline::WasCenterDeselected() const
{
    return std::ranges::count(LastStep(*m_objects).deselected, AskObjectWithoutHandle()) > 0;
}

void UICompBaseBoltCircleCenterline::UpdateCenterPointObjectDeselection()
{
    const Records& last = GetLastSelectedObjects();
    const Records now = GetCircleBuilder()->GetAssocObjectsList();
    // Once the center is gone, the next record would move to the front and pass for it, so the
    // whole selection is cleared. A center that was already lost does not count as leaving. The
    // last selected objects must still be those from before the change.
    const bool hasLeft = !last.empty() && !last.front().IsLost()
        && std::ranges::count(now, last.front().object, &ANN_ASSOC_object_s::object) == 0;
    if (hasLeft)
        m_objects->remove_all();
}

// Center marks

void UICompBaseCenterMark::set_default_configuration()
{
    Base::set_default_configuration();
    TakeCirclesAndIntersections();
    m_objects->set_cue("Select circles, ellipses or intersections");
    m_multipleCenterMarks->set_title("Create Multiple Center Marks");
    m_settings->SetShowCenterPointVisibility(true);
    m_settings->SetAngleGroupVisibility(true);
}

OM::UpdateResult UICompBaseCenterMark::update()
{
    if (m_objects->HasChanged()) {
        MapPicksToWorkPart();
        // Deselected objects go first, so that the search for coincident ones no longer meets
        // them.
        for (const Tag object : LastStep(*m_objects).deselected)
            RemoveAssociatedObject(object);
        RemoveCoincidentObjects();
        UpdateCenterline();
    } else if (UpdateUICompEvents() && !m_settings->HasChanged()) {
        DoPreview();
    }
    return OM::UpdateResult::tellOwner;
}

void UICompBaseCenterMark::ValidateAssociativeAngleSelection()
{
    UICOMP_selection* line = m_settings->GetAngleLine();
    if (!line->HasChanged())
        return;
    Drawing::AssociativeAngleBuilder* angle = GetCenterlineBuilder()->GetSettings()->GetAssociativeAngle();
    angle->SetEvaluated(false);
    const Headless::Shape shape = Headless::ShownShapeOf(angle->GetLine()->GetPick().object);
    // A line along the normal has no direction within the plane and so gives no angle. With normal
    // (0, 0, 1), a line along (0, 0, 5) has a cross product of length 0 and is removed, while (3,
    // 0, 5) gives 3 and stays.
    if (Length(Cross(shape.end - shape.start, GetCenterlineBuilder()->AskNormal())) <= EQ_ask_length_tolerance())
        line->remove_all();
}

// Axes

void UICompBaseCenterline3d::set_default_configuration()
{
    Base::set_default_configuration();
    m_objectGroup->set_title("Face");
    m_objectGroup->set_members({ m_objects, m_keepCurrentHandle });
    m_objects->set_cue("Select cylindrical faces");
    // Everything is disabled first and the cylindrical faces are enabled after it; the other way
    // round, nothing could be picked.
    SEL_disable_all_types(m_objects->ask_filter());
    SEL_enable_filter_triples(m_objects->ask_filter(), { { RM_solid, RM_face, RM_cylindrical_face } }, true);
    m_keepCurrentHandle->set_title("Keep Current Centerline");
}

Annot::BaseCenterline3dBuilder* UICompBaseCenterline3d::GetAxisBuilder() const
{
    return OM::Cast<Annot::BaseCenterline3dBuilder>(ask_builder());
}

bool UICompBaseCenterline3d::UpdateUICompEvents()
{
    // Lost faces are dropped only once something new is picked, so a mere deselection leaves them
    // in place.
    if (m_objects->HasChanged() && !LastStep(*m_objects).selected.empty()) {
        MapPicksToWorkPart();
        m_objects->RemoveMissingParents();
    }
    return Base::UpdateUICompEvents();
}

// One handle for each end, and one beside the start that is easier to reach when the cylinder is seen end-on.
std::vector<UICompCenterline::Exit> UICompBaseCenterline3d::AskExits(const ANN_ASSOC_object_s&)
{
    const Headless::Shape& axis = Headless::ShapeOf(GetAxisBuilder()->GetOnPathCurve());
    Math::Vector3 along = axis.end - axis.start;
    // An axis without length has no direction, so no handle is shown.
    if (VEC3_unitize(along) == 0)
        return {};
    const Math::Vector3 aside = Row(Math::UprightOrientation(along), 0) * GetAxisBuilder()->GetSettings()->GetSize();
    // For an axis from (0, 0, 0) to (0, 0, 10) the handles point down at the start and up at the
    // end. The third lies off the axis by the size, and points the same way as the first, so
    // dragging either measures the same distance.
    return { { axis.start, -along }, { axis.end, along }, { axis.start + aside, -along } };
}

}
