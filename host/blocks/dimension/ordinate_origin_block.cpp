/*
 * Takes either an existing ordinate origin or a place for a new one, and keeps a hotspot and
 * highlighting in step with the current origin. A pick passes filter(), then take_pick(), which
 * turns an origin seen in the assembly into that of the work part, and gesture(), which has the
 * builder place the origin if something else was picked. Points that the user constructs take the
 * same path through InsertPoint() and are remembered until DeletePoints(). SetStyleComp() has to
 * run before the hotspot is moved or shown, because it creates it.
 */
#include "host/blocks/dimension/ordinate_origin_block.h"

#include "host/annotation/core/seen_places.h"
#include "host/blocks/placement/edit_wrench.h"
#include "host/blocks/style/dimension_settings_blocks.h"
#include "host/blocks/style/style_block.h"
#include "host/display/highlighting.h"
#include "host/interfaces/ordinate_dimensions.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"

namespace Quor::AnnotUI {

using Annot::OrdinateOriginDimension;

OM_SCHEMA(UICompOrdinateOrigin, OM::Component, OM_ATTRIBUTE(0, m_hotspot), OM_ATTRIBUTE(1, m_style),
    OM_ATTRIBUTE(2, m_currentOrigin), OM_ATTRIBUTE(3, m_highlighted), OM_ATTRIBUTE(4, m_takesOrigins), OM_ATTRIBUTE(5, m_points));

namespace {

// Also as the assembly shows it; none for another object.
const OrdinateOriginDimension* FindOriginOfWorkPart(Tag object)
{
    // The tag is both input and output, so the lookup below sees the object of the work part.
    PMI::IPMIDesignInContextManager::MapObjectToWorkPart(object, object);
    return OM::TagToTypedPointer<OrdinateOriginDimension>(object);
}

}

ANNOT_associativity_s DescribeOrdinateCandidate(const UICOMP_selection& selection, Tag object)
{
    // View and point come from the selection that is being filtered, so this is meant to be called
    // from within a filter, when there is such a candidate.
    const SEL_selected_object_s* candidate = SEL_ask_filter_sel_obj(selection.ask_git()->ask_context());
    const SELECT_OBJECT_pick_s pick = PMI::IPMIDesignInContextManager::MapPickToWorkPart(
        { .object = object, .view = candidate->view, .point = candidate->point });
    return { .assoc_object_1 = pick.object,
        .view = pick.view,
        .partOccurrence = OCC_ask_parent_part_occ(pick.object),
        .point = pick.point };
}

Annot::BaseOrdinateDimensionBuilder* UICompOrdinateOrigin::GetOrdinateBuilder() const
{
    return OM::Cast<Annot::BaseOrdinateDimensionBuilder>(ask_builder());
}

void UICompOrdinateOrigin::set_default_configuration()
{
    SetStepStatus(UIFW_STEP_required);
    set_label_string("Select Origin");
    allow_point_snaping(true);
    set_snap_mask(~SnapToCursor);
    allow_full_journal(true);
    JournalSnapType(true);
}

void UICompOrdinateOrigin::SetStyleComp(UICompStyle* style)
{
    m_style = style;
    // The hotspot is made once; a further call only changes the style that UpdateSceneDialog()
    // refreshes.
    if (m_hotspot)
        return;
    std::vector<UICOMP*> controls { style->GetOrdinateSettings()->GetOriginSymbolField() };
    // The wrench is offered only if the parent dialog has one and no existing object is being
    // edited.
    if (const auto* dialog = dynamic_cast<IEditWrenchUtil*>(ask_parent()); dialog && !ask_edit_object())
        controls.push_back(dialog->GetEditWrenchButton());
    m_hotspot = UI::FW::HotspotFactory::Create("Origin", CreateSceneDialog(controls), {}, {});
    SetHotspotVisibility(false);
}

void UICompOrdinateOrigin::SetCurrentOrdinateOriginDimension(Tag origin)
{
    m_currentOrigin = origin;
    UpdateHotspotLocation();
}

void UICompOrdinateOrigin::SetDimension(Tag origin)
{
    SetOnly(origin);
    SetCurrentOrdinateOriginDimension(origin);
}

Tag UICompOrdinateOrigin::GetPickedOrigin() const
{
    return OM_ask_object_tag(OM::TagToTypedPointer<OrdinateOriginDimension>(AskOnly()));
}

bool UICompOrdinateOrigin::IsActiveForPick(bool horizontal) const
{
    // Each margin is projected to whether it is horizontal, and those equal to the argument are
    // counted. With one horizontal and two vertical margins, true gives 1 and false gives 2; with
    // vertical ones alone, true gives 0 and so false.
    return std::ranges::count(
        DIM_OORIG_ask_defined_margins_of_origin(GetPickedOrigin()), horizontal, Annot::IsHorizontalOrdinate);
}

void UICompOrdinateOrigin::UpdateHotspotLocation()
{
    // Without an origin the hotspot stays where it was.
    if (const auto* origin = OM::TagToTypedPointer<OrdinateOriginDimension>(m_currentOrigin))
        m_hotspot->SetLocation(Annot::ToWorkView(*origin, origin->GetOrigin()));
}

void UICompOrdinateOrigin::UpdateSceneDialog() { m_style->refresh_dialog(); }

void UICompOrdinateOrigin::ProcessOrdinateOriginHighlight(const ANNOT_associativity_s* record, bool on)
{
    // The old objects are released before the list is replaced, as it is the only record of what
    // was highlighted. With a null record, or with on false, the new list is empty and this only
    // clears.
    std::ranges::for_each(m_highlighted.Get(), DSS_HILT_unhighlight_object);
    m_highlighted = record && on ? std::vector { record->assoc_object_1, record->assoc_object_2 } : std::vector<Tag>();
    std::ranges::for_each(m_highlighted.Get(), DSS_HILT_highlight_object);
}

// The origin that is being made isn't one of the existing ones yet.
void UICompOrdinateOrigin::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // The base decides first; the conditions below can only refuse more, never accept what it has
    // refused.
    Base::filter(client, object, accept);
    const Annot::BaseOrdinateDimensionBuilder* builder = GetOrdinateBuilder();
    // An existing origin must match the builder: both with an annotation plane or both without, in
    // the same part, and not retained. After DisableObjectSelection() none is taken. Any other
    // object is judged as a place.
    if (const OrdinateOriginDimension* origin = FindOriginOfWorkPart(object))
        *accept &= m_takesOrigins && origin->IsMadeForPmi() == builder->HasAnnotationPlane() && !origin->IsRetained()
            && origin->GetOwningPart() == builder->ask_owning_part()
            && origin->GetTag() != builder->GetOrdinateOrigin()->GetNewOrdinateOriginDimension();
    else
        *accept &= builder->IsPlaceForOrigin(DescribeOrdinateCandidate(*this, object));
}

bool UICompOrdinateOrigin::take_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture)
{
    SEL_selected_object_s taken = pick;
    // Stored as the origin of the work part, so that GetPickedOrigin() and the builder get that
    // one. Other picks are passed on unchanged.
    if (const OrdinateOriginDimension* origin = FindOriginOfWorkPart(pick.object))
        taken.object = origin->GetTag();
    return Base::take_pick(taken, gesture);
}

void UICompOrdinateOrigin::InsertPoint(Tag point)
{
    // Recorded before the gesture, since that already moves the origin to the point.
    std::vector<Tag> points = m_points.Get();
    points.push_back(point);
    m_points = points;
    Base::InsertPoint(point);
    gesture(point, KZUI_pick);
}

void UICompOrdinateOrigin::DeletePoints()
{
    std::vector<Tag> unused = m_points.Get();
    // The point on which the origin in use sits is spared. Without such an origin all recorded
    // points go.
    if (const OrdinateOriginDimension* origin = GetOrdinateBuilder()->GetBaseline()->GetOriginInUse())
        std::erase(unused, origin->GetAssociativity(1).assoc_object_1);
    // Emptied before the deletion, so a second call finds nothing to delete.
    m_points = std::vector<Tag>();
    UPDATE_delete_objects_immediately(unused);
}

void UICompOrdinateOrigin::gesture(Tag object, KZUI_SELECTION_GESTURE gesture)
{
    const bool isPick = gesture == KZUI_pick || gesture == KZUI_snap_pick || gesture == KZUI_snap_pick_again;
    // Only a pick of a place moves the origin; an existing origin is used as it is. The selection
    // must already hold the pick here. The base follows, so whatever it triggers finds the origin
    // already placed.
    if (isPick && AskOnly() && !GetPickedOrigin())
        Journalled<JA::BaseOrdinateDimensionBuilder>().PlaceOrigin(GetOrdinateBuilder());
    Base::gesture(object, gesture);
}

}
