/*
 * Turns a click inside a region into a boundary set, with the text that lies in it. A pick is
 * first checked for its kind of view, the selected set, the boundary's view and the region to
 * search. SearchBoundary then looks for closed loops, on the sheet too if the user agrees, and
 * FillSet makes a section from them and records curve directions and text. The imprint and its
 * direction map are held by the hatch functions between these steps, so the steps have to keep
 * their order.
 */
#include <unordered_set>

#include "annotation/hatch/AnnotUI_UICompBoundary.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/drawing/broken_views.h"
#include "host/interfaces/hatches_and_sheets.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"
#include "host/system/message_log.h"
#include "host/system/trace.h"

namespace Quor::AnnotUI {

namespace HatchUtils = Annot::HatchUtils;
using Drawing::BrokenView::MapToSheet;

namespace {

struct EditRefusal {
    const char *dialog, *key, *text, *comment;
};
// Looked up by the class name that the parent dialog answers, so the first column has to be
// spelled exactly as in its ask_user_class_name().
constexpr EditRefusal editRefusals[] = {
    { "Quor::AnnotUI::UICompCrosshatch", "HatchPointInRegionEditError",
        "A point in region boundary cannot be modified. Remove the boundary and select a new location to edit the "
        "crosshatch.",
        "Drafting: CrossHatch: Point-in-region Boundary: Edit" },
    { "Quor::AnnotUI::UICompAreafill", "AreafillPointInRegionEditError",
        "A point in region boundary cannot be modified. Remove the boundary and select a new location to edit the area "
        "fill.",
        "Drafting: AreaFill: Point-in-region Boundary: Edit" },
};

// While a pick is processed.
struct AutoBoundaryOff {
    // Being tied to the scope, the setting comes back on when the pick ends early as well. The
    // destructor switches it on whatever it was before, so these objects shouldn't be nested.
    AutoBoundaryOff() { ann_drf_XhatchSetAutoBoundary(false); }
    AutoBoundaryOff(const AutoBoundaryOff&) = delete;
    ~AutoBoundaryOff() { ann_drf_XhatchSetAutoBoundary(true); }
};

void TellUser(int code) { UIFW_ask_uifw()->message(ERROR_decode(code)); }

void TellDeveloper(const char* note)
{
    // Silent unless the debug flag is set to 1.
    if (RDEBUG_ask_flag("HATCH_FACES_LOOPS") == 1)
        devlog(std::string("AnnotUI_UICompBoundary : ProcessCursorPickEvent() : ") + note);
}

// Compares on the sheet, where the corners are given, so the pick is mapped first. Corner 1 has to
// be the lower left one. A pick on the border counts as outside: between 0 and 10, x = 5 passes
// but x = 0 and x = 10 don't.
bool IsPointInsideRegion(const Math::Point3& pick, Tag view, const HatchSearchRegion& region)
{
    constexpr double edge = Math::roundingError;
    const Math::Point3 place = MapToSheet(view, pick);
    return place.x - edge > region.corner1.x && region.corner2.x - edge > place.x && place.y - edge > region.corner1.y
        && region.corner2.y - edge > place.y;
}

int AskNoClosedBoundaryQuestion()
{
    constexpr int boxType = 1;
    return MT_user_controlled_message("BoundarySearchWarning", boxType, nat110("Crosshatch/Area Fill"),
        nat110("No closed boundary was found in the selected view.\nDo you want to continue to search for a closed "
               "boundary on the sheet?"),
        true, MT_buttons::yesAndNo);
}

// Takes the islands out of the section, then drops from the list those inter-part curves that the
// section no longer has. Otherwise FillSet would go on treating removed curves as part of the
// boundary.
void RemoveInnerLoopsFromSection(SC_section& section, const HatchImprint& imprint, std::vector<Tag>& interPartCurves)
{
    const std::vector<Tag> inner = imprint.GetIslandCurves();
    if (inner.empty())
        return;
    Journalled<JA::Section>().RemoveCurves(&section, inner);
    const std::vector<Tag> kept = section.AskInputCurves();
    const std::unordered_set<Tag> outer(kept.begin(), kept.end());
    std::erase_if(interPartCurves, [&](Tag curve) { return !outer.contains(curve); });
}

// An island isn't filled, so text inside it needs no gap in the hatch. Islands that FillSet has
// already dropped from the section aren't found here, and their text stays in the list.
void RemoveTextInsideInnerLoops(Tag view, const SC_section& section, std::vector<Tag>& text)
{
    std::vector<Tag> inner;
    for (const SC_region& region : section.ClassifyLoops())
        for (const SC_loop& island : region.enclosed)
            inner.insert(inner.end(), island.curves.begin(), island.curves.end());
    const std::vector<Tag> found = dui_Crosshatch_FindTextInsideRectangle(view, section.tolerance, inner);
    const std::unordered_set<Tag> inIslands(found.begin(), found.end());
    std::erase_if(text, [&](Tag annotation) { return inIslands.contains(annotation); });
}

}

void UICompBoundary::ProcessCursorPickEvent()
{
    const SEL_selected_object_s pick = m_cursorLocation->GetSelectionPoint().value();
    if (!CanPickIn(pick.view))
        return;
    const Tag view = Drawing::BrokenView::AskMaster(pick.view);
    DSS_TEMP_erase_temp_display(NULL_TAG);
    // A set made by a click can't be changed by another one; the user has to remove it first.
    if (const UICOMP_section* set = m_curveBoundaries->GetSelectedSet(); set && set->is_point_in_region())
        return RefuseToEditRegion();

    // The old gaps belong to the previous click and go even if this one is refused below.
    ForgetGaps();
    if (!RefusesView(view)) {
        const AutoBoundaryOff searching;
        ann_drf_XhatchDeleteImprintCurves();
        // Starts the gap data anew with the view alone, before the search, so that Identify Gaps
        // is on offer even when no closed boundary is found.
        EditXhGap() = { .view = view };
        ConfigureGapsGroupOnDialog();
        const std::optional<HatchSearchRegion> region = GetRegionToSearch();
        // Leaves before the corners are cleared, so the same region still holds for the next
        // click.
        if (region && !IsPointInsideRegion(pick.point, view, *region))
            return TellUser(Annot::outsideSearchRegion);
        SearchBoundary(pick.point, view, region);
    }
    ClearCorners();
    UIFW_ask_uifw()->SetFocus(m_cursorLocation);
}

// Point picks need a view that is neither in perspective nor a facet view. The user is told which
// of the two stood in the way.
bool UICompBoundary::CanPickIn(Tag view)
{
    if (VIEW_ask_perspective(view))
        mtWarningDialog("", { nat110("Crosshatch and Area fill cannot be supported in the perspective view ") });
    else if (VIEW_ask_facet_view(view))
        UIFW_ask_uifw()->message(nat110("Point in Region selection is not supported for Legacy Lightweight views. Use "
                                        "Boundary Curve selection to define the crosshatch or area fill."));
    else
        return true;
    return false;
}

void UICompBoundary::RefuseToEditRegion()
{
    const std::string dialog = ask_parent() ? ask_parent()->ask_user_class_name() : "";
    const auto* refusal = std::ranges::find(editRefusals, dialog, &EditRefusal::dialog);
    if (ERROR_check(refusal != std::end(editRefusals), "The dialog is that of a hatch or an area fill"))
        UIFW_ask_uifw()->message(
            System::L10N::Localize("AnnotUI_UICompBoundary", refusal->key, refusal->text, refusal->comment));
}

// Unless the boundary lies in it, or the hatch that is being edited. Tells the user.
bool UICompBoundary::RefusesView(Tag view)
{
    using Drawing::BrokenView::AskPrimaryView;
    // Before the builder has a view, the one of the edited hatch decides. With neither, the first
    // click is free to choose.
    const Tag own = GetView() ? GetView() : HatchUtils::GetHatchView(OM_ask_object_tag(GetEditedHatch()));
    // Primary views are compared, so two different tags pass if they share one. A lost view is
    // reported ahead of a differing one.
    const bool isOther = own && view && AskPrimaryView(own) != AskPrimaryView(view);
    const int code = GetBoundaryBuilder()->HasLostView() ? Annot::boundaryViewIsGone
        : isOther                                        ? Annot::boundaryInOtherView
                                                         : 0;
    if (code)
        UIFW_ask_uifw()->error(this, code, ERROR_decode(code));
    return code;
}

// Makes a set from the closed loops around the pick, or tells the user why there is none. No set
// is created until the loops have passed the checks, so a failed search leaves the list as it was.
void UICompBoundary::SearchBoundary(const Math::Point3& pick, Tag view, const std::optional<HatchSearchRegion>& region)
{
    double tolerance = AskTolerance(view);
    HatchImprint imprint = dui_Crosshatch_DetermineAutoBoundary(pick, view, tolerance, region);
    // The sheet is offered just while there are no sets, because the boundaries of one hatch have
    // to share a view.
    if (const Tag sheet = DSS_VIEW_ask_work_view(); imprint.loops.empty() && sheet != view
        && !m_curveBoundaries->HasDefinedSets() && AskNoClosedBoundaryQuestion() == UIFW_RESULT_okay) {
        // The tolerance is worked out again for the sheet's scale: 0.02 on the sheet is 0.01 in a
        // view drawn at 2, but stays 0.02 at 1. The pick has to be mapped while view still names
        // the old view.
        tolerance = AskTolerance(sheet);
        imprint = dui_Crosshatch_DetermineAutoBoundary(MapToSheet(view, pick), sheet, tolerance, region);
        view = sheet;
    }
    if (imprint.loops.empty())
        return TellUser(Annot::noClosedBoundary);
    if (Annot::ImprintUtils::AreLoopsSelfIntersecting(imprint.GetCurves(), tolerance)) {
        TellDeveloper("There are one or more self-intersecting loops in the selected face");
        return TellUser(Annot::boundaryCrossesItself);
    }
    ann_drf_XhatchSetCurrentImprintData(dui_Crosshatch_AskCurrentImprintData());
    FillSet(*m_curveBoundaries->CreateNewItem(), imprint, view);
}

// Expects the view in which the loops were found, which is the sheet if the search moved there, as
// tolerance, visibility and text search depend on it.
void UICompBoundary::FillSet(UICOMP_section& set, const HatchImprint& imprint, Tag view)
{
    SC_section& section = *set.ask_section();
    std::vector<Tag> interPartCurves =
        HatchUtils::CreateSectionFromCurves(section, imprint.GetCurves(), AskTolerance(view));
    if (!interPartCurves.empty())
        WarnOfInterPartCurves(set);
    if (m_ignoreHolesIslands->ask_value())
        RemoveInnerLoopsFromSection(section, imprint, interPartCurves);

    // Marks the set as made by a click. From now on Accepts refuses curves for it, and a click
    // with it selected is refused too.
    set.set_point_in_region(true);
    set.show_section();
    set.set_inactive_visibility(true);
    set.set_secondary_visibility(true);
    if (ES_VDE_is_showvw(view))
        for (const Tag curve : section.AskOutputCurves())
            ES_VDE_show_in_view(curve, view);
    Journalled<JA::BoundaryBuilder>().SetView(GetBoundaryBuilder(), view);

    // Has to be read while the map still belongs to the search that made this imprint. Inter-part
    // curves are taken out before the section data gets it.
    CurveDirectionMap directions = dui_Crosshatch_AskCurveDirectionMap();
    HatchUtils::RemoveInterPartCurvesFromDirnMap(interPartCurves, directions);
    ANN_HATCH_SectionData& data = FindOrAddSectionData(section.GetTag());
    data.SetCurveToDirectionMap(std::move(directions));
    // The text is kept with its section as well as in the common list, so that it can be told
    // later which text a removed section had.
    data.textInside = FindTextInside(section, view);
    std::vector<Tag> text = m_annotations.Get();
    text.insert(text.end(), data.textInside->begin(), data.textInside->end());
    m_annotations = text;
    changed_after_update(&set);
}

std::vector<Tag> UICompBoundary::FindTextInside(const SC_section& section, Tag view)
{
    std::vector<Tag> text = dui_Crosshatch_FindTextInsideRectangle(view, section.tolerance, section.AskOutputCurves());
    if (!text.empty())
        RemoveTextInsideInnerLoops(view, section, text);
    return text;
}

// Replaces the common list instead of adding to it, so a repeated call doesn't pile up text. Text
// that lies in two regions is listed twice.
void UICompBoundary::RecordTextInside()
{
    std::vector<Tag> text;
    for (ANN_HATCH_SectionData* data : m_sectionData.GetRange()) {
        data->textInside = FindTextInside(*OM::TagToTypedPointer<SC_section>(data->section), GetView());
        text.insert(text.end(), data->textInside->begin(), data->textInside->end());
    }
    m_annotations = text;
}

void UICompBoundary::WarnOfInterPartCurves(const UICOMP_section& set)
{
    const std::vector<UICOMP_section*> sets = m_curveBoundaries->GetSets();
    // Counts the filled sets up to and including this one: with one filled, one empty and then
    // this one, the message says Boundary2. The set has to be in the list and filled already,
    // since the range ends just past the place where it is found.
    const auto number = std::count_if(
        sets.begin(), std::ranges::find(sets, &set) + 1, [](const UICOMP_section* each) { return !each->is_empty(); });
    TellDeveloper("Inter-part curves are found in one or more loops");
    const UString text = UString::format(nat110("Boundary%d contains inter part curves and may yield unexpected "
                                                "results.\nUse extracted edges in the view for better results."),
        UStringFormatter().Add(static_cast<int>(number)));
    UIFW_ask_uifw()->error(this, 0, text.utf8_str());
}

}
