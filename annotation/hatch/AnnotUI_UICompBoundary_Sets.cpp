/*
 * Keeps the list of boundary sets, the selection mode and the rest of the dialog in step as the
 * user picks curves or points in regions. A change enters through ProcessBoundaryEvent, which
 * refuses or takes the last pick, drops the records of emptied sections, frees their excluded text
 * and then refreshes cues, names, handles and sensitivities. The mode is shared state: it decides
 * whether an empty set must wait for the next pick and which component gets the focus. Section
 * records link a section to the text inside it and to its curve directions, and are pruned before
 * the text is released.
 */
#include "annotation/hatch/AnnotUI_UICompBoundary.h"
#include "host/dialog/framework.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/drawing_maps.h"
#include "host/interfaces/hatches_and_sheets.h"
#include "host/interfaces/session.h"
#include "host/part/part_context.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"

namespace Quor::AnnotUI {

namespace BrokenView = Drawing::BrokenView;

namespace {

const char* NameOfMode(bool picksRegions)
{
    return picksRegions ? nat110("Point in Region") : nat110("Boundary Curves");
}

// 0 when the set's last step was no pick or deselection.
Tag GetViewOfLastPick(const UICOMP_section& set)
{
    const KZUI_selection_s& selection = *set.ask_git()->ask_context();
    // Sets made by a point in a region also give no view here, so callers must be ready for a null
    // tag after a valid pick.
    const bool isPick = std::ranges::count(
        std::array { SEL_single, SEL_deselect, SEL_rectangle, SEL_rectangle_deselect }, SEL_ask_gesture(&selection));
    return isPick && !set.is_point_in_region() ? BrokenView::AskMaster(selection.view) : NULL_TAG;
}

void ShowOpenLoopEnds(Tag view, const std::vector<SC_loop>& loops)
{
    // Old marks go first, so a call with no loops, or with closed ones alone, just clears the
    // display. For the same reason the loops of several sets must be passed in one call.
    DSS_TEMP_erase_temp_display(NULL_TAG);
    for (const SC_loop& loop : loops)
        if (!loop.closed)
            MarkOpening(view, loop.start, loop.end);
}

}

// Layout

void UICompBoundary::ConfigureDialog(bool focus)
{
    constexpr int setSelectionMask = 175;
    UI::Comp::SectionList& list = *m_curveBoundaries.Get();
    m_cursorLocation->set_visibility(PicksRegions());
    m_ignoreHolesIslands->set_visibility(PicksRegions());
    UpdateHandleLocation(GetView());
    // Region mode needs an empty set ready for the next click, while curve mode is content with
    // any set. This comes first because the steps below read the list and its selection.
    if (PicksRegions() ? !list.FindEmptyNew() : !list.GetLastSet())
        list.OfferNewItem();
    if (PicksRegions() && !list.GetSelectedSet())
        list.set_selected_comp(list.GetLastSet(), false);

    ConfigureAdditionalItemsOnDialog();
    ConfigureDialogForSelectionTypes();
    for (UICOMP_section* set : list.GetSets()) {
        set->set_dialog_switch(!PicksRegions());
        set->set_selection_mask(setSelectionMask);
    }
    if (focus) {
        // Gives the list a selected set if nothing is selected or in focus, so that curve mode has
        // a set to focus in the next line.
        SetFocusOnLastBoundary();
        UIFW_ask_uifw()->SetFocus(PicksRegions() ? static_cast<UICOMP*>(m_cursorLocation) : list.GetSelectedSet());
    }
    SetCues();
    RenameItems();
}

// What decides a boundary can be changed only for the last set.
void UICompBoundary::ConfigureAdditionalItemsOnDialog()
{
    const UICOMP_section* selected = m_curveBoundaries->GetSelectedSet();
    // No selection counts as being at the last set, so the settings stay open before the first
    // pick.
    const bool isAtLastSet = !selected || selected == m_curveBoundaries->GetLastSet();
    m_selRegionGroup->set_visibility(OffersRegionToSearch());
    m_gapsGroup->set_visibility(OffersRegionToSearch());
    if (OffersRegionToSearch()) {
        m_boundaryPoint1->SetStepStatus(UIFW_STEP_optional);
        m_boundaryPoint2->SetStepStatus(UIFW_STEP_optional);
        // Marks of open loop ends belong to curve mode and would otherwise stay on the screen.
        DSS_TEMP_erase_temp_display(NULL_TAG);
    } else {
        // Corners and terminators are dropped along with their hidden groups, so that no region
        // the user can't see remains set.
        ClearCorners();
        DeleteAllExistingTerminatorGwifs();
    }
    m_ignoreHolesIslands->set_sensitivity(isAtLastSet);
    m_distanceTolerance->set_sensitivity(isAtLastSet);
    m_selRegionGroup->set_sensitivity(isAtLastSet);
    ConfigureGapsGroupOnDialog();
}

void UICompBoundary::ConfigureDialogForSelectionTypes()
{
    UI::Comp::SectionList& list = *m_curveBoundaries.Get();
    UICOMP_section* selected = list.GetSelectedSet();
    // Curve mode adds sets on request, one empty set at a time. In region mode the next set is
    // added after a pick, so the button stays off.
    list.set_add_button_sensitivity(!PicksRegions() && !list.FindEmptyNew());
    if (PicksRegions() && step_status(m_cursorLocation) == UIFW_STEP_satisfied)
        m_cursorLocation->SetLocation({});
    else if (PicksRegions())
        m_cursorLocation->ResetCursorLocation();
    else if (selected)
        SEL::FilterManager::EnableInFilter("Orvo_FE_SECTION_SEGMENT", selected->ask_filter());
    // The empty set waits for the next pick and can't be deleted by the user.
    for (UICOMP_section* set : list.GetSets())
        list.SetItemDeletable(set, !set->is_empty());
    if (!list.HasDefinedSets())
        DSS_TEMP_erase_temp_display(NULL_TAG);
}

// The other mode starts with the empty set.
void UICompBoundary::ConfigureSelectionMode()
{
    if (UICOMP_section* empty = m_curveBoundaries->FindEmptyNew())
        FocusSet(empty);
}

void UICompBoundary::FocusSet(UICOMP_section* set)
{
    m_curveBoundaries->set_selected_comp(set, false);
    UIFW_ask_uifw()->SetFocus(set);
}

bool UICompBoundary::AddNewSet()
{
    // Keeps the list to one empty set. False tells the caller that one was already there and that
    // the focus was not moved.
    if (m_curveBoundaries->FindEmptyNew())
        return false;
    UICOMP_section* set = m_curveBoundaries->CreateNewItem();
    set->set_dialog_switch(!PicksRegions());
    FocusSet(set);
    return true;
}

bool UICompBoundary::SetFocusOnLastBoundary()
{
    UI::Comp::SectionList& list = *m_curveBoundaries.Get();
    // An existing focus or selection wins; the last set is taken only when there is neither.
    if (list.GetItemInFocus() || list.GetSelectedSet() || !list.GetLastSet())
        return false;
    FocusSet(list.GetLastSet());
    return true;
}

// The mode becomes that in which the set was made.
void UICompBoundary::FollowSelectedSet(UICOMP_section& set)
{
    if (PicksRegions())
        UI_SC_section_show(set.ask_section_tag());
    if (set.is_point_in_region() != PicksRegions()) {
        using Builder = Annot::BoundaryBuilder;
        m_selectionType->set_value(set.is_point_in_region() ? Builder::pointInRegion : Builder::boundaryCurves);
        // The parent must learn of the mode change, as its own layout may depend on it, before
        // this component is laid out again.
        if (UICOMP* dialog = ask_parent())
            dialog->focus_notify(this, true);
    }
    // Passing false leaves the focus alone, so the test below still sees whether the user was in a
    // corner field.
    ConfigureDialog(false);
    // A user halfway through giving the corners keeps the focus there; once the region is complete
    // the focus returns to the cursor location.
    const bool waitsForCorner =
        (m_boundaryPoint1->ask_focus() || m_boundaryPoint2->ask_focus()) && !GetRegionToSearch();
    if (PicksRegions() && !waitsForCorner)
        UIFW_ask_uifw()->SetFocus(m_cursorLocation);
}

void UICompBoundary::SetCues()
{
    UICOMP_section* set = m_curveBoundaries->GetSelectedSet();
    if (!set)
        return;
    if (PicksRegions())
        m_cursorLocation->set_cue(set->is_empty()
                ? "Select inside a closed loop to define boundary "
                : "Select inside another closed loop, or use MB2 to complete boundary ");
    else
        set->set_cue(set->is_empty() ? "Select curves to define boundary "
                                     : "Select curves/edges to add to boundary, or use MB2 to complete boundary ");
}

void UICompBoundary::RenameItems()
{
    int number = 0;
    for (UICOMP_section* set : m_curveBoundaries->GetSets()) {
        // Only filled sets use up a number: filled, empty, filled gives Boundary 1, New, Boundary
        // 2. Numbers follow the list order, so they close up after a removal.
        const UString name = set->is_empty()
            ? nat110("##07New")
            : UString::format("%s %d", UStringFormatter().Add(nat110("Boundary")).Add(++number));
        m_curveBoundaries->set_column(set, 0, name);
        // An empty set shows the current mode, since that is what its first pick will use; a
        // filled one shows the mode it was made in.
        m_curveBoundaries->set_column(set, 1, NameOfMode(set->is_empty() ? PicksRegions() : set->is_point_in_region()));
    }
}

void UICompBoundary::UpdateHandleLocation(Tag view)
{
    const Tag primary = BrokenView::AskPrimaryView(view);
    const bool isOnSheet = !Drafting::ContextUtils::IsInViewExpandState(Part::Context::GetCoreRootPartTag());
    for (const UICOMP_section* set : m_curveBoundaries->GetSets()) {
        const Math::Point3 anchor = set->ask_anchor_point();
        // In a broken view the handle belongs to the piece that holds the anchor point. If no
        // piece holds it, the tag is null and the handle is hidden.
        const Tag shownIn =
            BrokenView::IsBroken(primary) ? BreakData::FindBoundaryContainingPoint(primary, anchor) : primary;
        set->ask_handle()->set_visibility(shownIn && !set->is_empty());
        // On the sheet the origin must be in drawing coordinates; in an expanded view the model
        // point is used as it is.
        set->ask_handle()->set_origin(isOnSheet ? MAP_model_point_to_drawing_view(shownIn, anchor) : anchor);
    }
}

// A set has changed

OM::UpdateResult UICompBoundary::ProcessBoundaryEvent()
{
    GetBoundaryBuilder()->SetOwnBoundary(true);
    UICOMP_section* set = m_curveBoundaries->GetChangedSet();
    // A refused pick is discarded from the set and not taken over, but the refresh below still
    // runs for it.
    if (set && !RefusesLastPick(*set))
        TakeChangedSet(*set);

    // The prune returns the text that no remaining section holds, and that text is then released
    // from the selection.
    ReleaseText(UpdateSectionsInSectionVsCurveDirectionMap());
    if (!m_curveBoundaries->HasDefinedSets())
        ForgetGaps();
    if (!set) {
        SetFocusOnLastBoundary();  // What is left decides the mode
        // AddNewSet returns false when an empty set already exists, and then that one gets the
        // focus instead.
        if (PicksRegions() && !AddNewSet())
            ConfigureSelectionMode();
        ConfigureDialog(true);
        return OM::UpdateResult::tellOwner;
    }
    SetCues();
    RenameItems();
    UpdateHandleLocation(GetView());
    ConfigureGapsGroupOnDialog();
    ConfigureDialogForSelectionTypes();
    return OM::UpdateResult::tellOwner;
}

bool UICompBoundary::RefusesLastPick(UICOMP_section& set)
{
    const int gesture = SEL_ask_gesture(set.ask_git()->ask_context());
    // Deselections give no view to check, because taking something away must not be refused on
    // account of its view.
    const Tag view = gesture == SEL_single || gesture == SEL_rectangle ? GetViewOfLastPick(set) : NULL_TAG;
    if (!RefusesView(view)) {
        if (!VIEW_ask_perspective(view))
            return false;
        mtWarningDialog(nat110("Crosshatch/Area Fill"),
            { nat110("Crosshatch and Area Fill is not supported in a perspective view.") });
    }
    // Reached for a refused view as well as for a perspective one; the message above is shown for
    // perspective alone.
    set.discard_last_selection();
    return true;
}

void UICompBoundary::TakeChangedSet(UICOMP_section& set)
{
    SC_section& section = *set.ask_section();
    const Tag view = GetViewOfLastPick(set);
    // Set before the loops are asked, because the tolerance decides which gaps count as closed. On
    // the first pick the builder has no view yet, so the view of the pick stands in.
    section.tolerance = AskTolerance(GetView() ? GetView() : view);
    const std::vector<SC_loop> loops = section.AskLoops();
    if (loops.size() > 1)
        mtStatusArea(nat110("The boundary contains multiple loops"));
    // The first pick fixes the view of the boundary; later picks leave it alone. This precedes the
    // view dependent curves below, which need that view.
    if (view && !set.is_empty() && !GetView())
        Journalled<JA::BoundaryBuilder>().SetView(GetBoundaryBuilder(), view);
    if (Annot::HatchRetain::IsRuleFaceEdges(section))
        section.MakeAllOutputCurvesViewDependent(GetView());

    if (!PicksRegions())
        return ShowOpenLoopEnds(GetView(), loops);
    EditXhGap().section = section.GetTag();
    // AddNewSet moves the focus to the new set, so it has to be moved back for the next click in a
    // region.
    if (AddNewSet())
        UIFW_ask_uifw()->SetFocus(m_cursorLocation);
}

// Of the next boundary, and of the picked ones that are there.
void UICompBoundary::TakeTolerance()
{
    std::vector<SC_loop> loops;
    for (const UICOMP_section* set : m_curveBoundaries->GetSets())
        if (!set->is_empty() && !set->is_point_in_region()) {
            set->ask_section()->tolerance = AskTolerance(GetView());
            // The loops are gathered over all these sets and shown once, since each call to
            // ShowOpenLoopEnds erases the marks of the one before.
            std::ranges::move(set->ask_section()->AskLoops(), std::back_inserter(loops));
        }
    ShowOpenLoopEnds(GetView(), loops);
}

// What is known of the sections

ANN_HATCH_SectionData& UICompBoundary::FindOrAddSectionData(Tag section)
{
    // At most one record per section is added here. The returned reference refers to the stored
    // record and must not be kept past a prune, which deletes records of empty sections.
    const std::vector<ANN_HATCH_SectionData*> records = m_sectionData.GetRange();
    if (const auto known = std::ranges::find(records, section, [](const auto* data) { return data->section.Get(); });
        known != records.end())
        return **known;
    m_sectionData.Append(ANN_HATCH_SectionDataFactory::Create(section));
    return *m_sectionData.GetNth(m_sectionData.GetCount() - 1);
}

std::set<Tag> UICompBoundary::UpdateSectionsInSectionVsCurveDirectionMap()
{
    std::set<Tag> text;
    // Runs backwards because Remove shifts the later records down. The text is copied out before
    // its record is deleted.
    for (int i = m_sectionData.GetCount() - 1; i >= 0; i--) {
        ANN_HATCH_SectionData* data = m_sectionData.GetNth(i);
        const auto* section = OM::TagToTypedPointer<SC_section>(data->section);
        if (section && !section->IsEmpty())
            continue;
        text.insert(data->textInside->begin(), data->textInside->end());
        m_sectionData.Remove(i, 1);
        OM_delete_object(data);
    }
    // Text shared with a surviving region stays excluded: if the removed region held A and B and
    // another still holds B, just A is returned.
    for (const ANN_HATCH_SectionData* data : m_sectionData.GetRange())
        for (const Tag inside : data->textInside.Get())
            text.erase(inside);
    return text;
}

// A removed region takes along what the edited hatch excludes within it.
void UICompBoundary::RecordExcludedText()
{
    const std::vector<Tag> excluded = GetHatchBuilder()->GetAnnotationToExclude()->GetObjects();
    for (const SC_section* section : GetBoundaryBuilder()->GetSections())
        if (section->isPointInRegion) {
            std::vector<Tag> text = FindTextInside(*section, GetView());
            // Keeps the text that is both inside and excluded: with A, B inside and B, C excluded,
            // the record holds B. Text that the hatch does not exclude is thus not released later.
            std::erase_if(text, [&](Tag inside) { return std::ranges::count(excluded, inside) == 0; });
            FindOrAddSectionData(section->GetTag()).textInside = text;
        }
}

// A selection that the user sees is his own.
void UICompBoundary::ReleaseText(const std::set<Tag>& text)
{
    if (text.empty())
        return;
    std::vector<Tag> kept = m_annotations.Get();
    std::erase_if(kept, [&](Tag found) { return text.contains(found); });
    m_annotations = kept;
    // The exclusion list of the builder is touched only in region mode with automatic exclusion
    // on; otherwise its entries stay as they are.
    if (PicksRegions() && GetHatchBuilder() && GetHatchBuilder()->GetAutomaticallyExcludeText())
        Journalled<JA::SelectObjectList>().RemoveObjects(
            GetHatchBuilder()->GetAnnotationToExclude(), { text.begin(), text.end() });
}

void UICompBoundary::JournalCurveDirectionMaps()
{
    const auto& addDirections = Journalled<JA::HatchBuilder>().AddSectionCurveDirections;
    for (const ANN_HATCH_SectionData* data : m_sectionData.GetRange()) {
        // Sections the builder already records are passed over, so a repeated call does not add
        // their directions twice.
        if (!data->section || GetHatchBuilder()->RecordsSection(data->section))
            continue;
        // A section of picked curves gets an entry without a curve first, so it is recorded even
        // if its direction map is empty.
        if (!data->IsPointInRegionSection())
            addDirections(GetHatchBuilder(), data->section, NULL_TAG, {});
        std::map<Tag, std::vector<int>> waysByCurve;
        // Gathers the directions of a curve into one call, in map order: (A, 1), (B, 0), (A, 0)
        // becomes A with 1, 0 and B with 0.
        for (const auto& [curve, way] : data->GetCurveToDirectionMap())
            waysByCurve[curve].push_back(way);
        for (const auto& [curve, ways] : waysByCurve)
            addDirections(GetHatchBuilder(), data->section, curve, ways);
    }
}

}
