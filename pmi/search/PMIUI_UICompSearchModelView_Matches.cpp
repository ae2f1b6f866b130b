/*
 * Lists the PMI that a search has found and highlights the selected ones. SetResultList fills the
 * list and keeps the same tags in m_listedMatches, so that a selected row leads back to its match.
 * ShowSelectedMatches passes the selection to HighlightWhatCanBeSeen, which highlights what it can
 * and returns four groups of matches for the text window. m_highLightPmiList remembers what is
 * highlighted; HighlightPmis(false) has to run before it is replaced, or the old instances would
 * keep their highlight and colours.
 */
#include "host/annotation/core/annotation_services.h"
#include "host/display/highlighting.h"
#include "host/display/views.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/pmi_root.h"
#include "host/pmi/pmi_views.h"
#include "host/selection/selection_records.h"
#include "host/system/main_window.h"
#include "pmi/search/PMIUI_UICompSearchModelView.h"

namespace Quor::PMIUI {

namespace {

bool IsRootPartTheWorkPart() { return CONTEXT_ask_work_part() == Part::Context::GetCoreRootPartTag(); }

// An occurrence is turned down even if it stands in the work part; the object itself has to be in
// that part.
bool BelongsToWorkPart(Tag object)
{
    return !OCC_is_occurrence(object) && PART_ask_part_of_object(object) == CONTEXT_ask_work_part();
}

// An occurrence of a PMI means the geometry that its own component shows, a linked copy that of another part.
std::vector<Tag> AskWhereShown(Tag geometry, Tag pmi)
{
    const Tag component = OCC_ask_parent_part_occ(pmi);
    if (const Tag inComponent = OCC_ask_occ_of_proto_in_part_occ(geometry, component))
        return { inComponent };
    // The geometry has no occurrence in that component, so its occurrences elsewhere are taken, or
    // else the geometry itself. The result thus holds at least one tag.
    const std::vector<Tag> occurrences = OCC_ask_occurrences_of_entity(geometry);
    return occurrences.empty() ? std::vector { geometry } : occurrences;
}

}

std::vector<Tag> UICompSearchModelView::AskMatchesToList() const
{
    std::vector<Tag> matches = AskBuilder()->GetPmiTags();
    // Without the services the matches are listed unfiltered.
    if (Annot::PMIServices* services = Annot::PMIServices::AskPMIServices())
        std::erase_if(
            matches, [=](Tag pmi) { return !services->IsOperationAllowed(pmi, Annot::PMIServices::listingAsMatch); });
    return matches;
}

void UICompSearchModelView::SetResultList()
{
    const std::vector<Tag> matches = AskMatchesToList();
    // Must be the same tags in the same order as those that give the names below, because
    // AskSelectedMatches uses a row number as an index into them.
    m_listedMatches = matches;
    m_matchingPMI->set_items(AskBuilder()->GetNameOfMatchingPMI(matches));
    HighlightPmis(false);
    // Saving needs the root part as work part, and at least one match that is the work part's own
    // and not an occurrence.
    m_saveAsModelView->set_sensitivity(IsRootPartTheWorkPart() && std::ranges::any_of(matches, BelongsToWorkPart));
}

void UICompSearchModelView::EmptyResultList()
{
    // m_listedMatches keeps its tags, but ShowSelectedMatches returns on the empty builder list
    // before it reads them.
    AskBuilder()->SetPmiTagsLength(0);
    m_matchingPMI->clear();
    HighlightPmis(false);
    m_saveAsModelView->set_sensitivity(false);
}

std::vector<Tag> UICompSearchModelView::AskSelectedMatches() const
{
    std::vector<Tag> selected;
    // A row beyond the listed matches makes at() throw, and a tag that PMI_is_pmi turns down is
    // passed over.
    for (const int row : GetSelectedPmisIndex())
        if (const Tag match = m_listedMatches->at(row); PMI_is_pmi(match))
            selected.push_back(match);
    return selected;
}

void UICompSearchModelView::ShowSelectedMatches()
{
    if (AskBuilder()->GetPmiTags().empty())
        return;
    const bool withComponents = AskBuilder()->GetSearchScope() != PMI::SearchPmiBuilder::workPart;
    HighlightPmisAndDisplayPmisInforInTextWindow(AskSelectedMatches(), GetAllCriteria(), { 0, withComponents });
}

void UICompSearchModelView::HighlightPmisAndDisplayPmisInforInTextWindow(
    const std::vector<Tag>& selected, const std::vector<Tag>& criteria, PMI_SearchControl_s control)
{
    // The names bind by position, so their order has to follow that of the members of Unseen.
    const auto [undisplayed, invisible, outside, ofComponent] = HighlightWhatCanBeSeen(selected);
    if (!undisplayed.empty() || !invisible.empty() || !outside.empty() || !ofComponent.empty())
        AskBuilder()->DisplayPmiInforInTextWindow(undisplayed, invisible, outside, ofComponent, criteria, control);
}

auto UICompSearchModelView::HighlightWhatCanBeSeen(const std::vector<Tag>& matches) -> Unseen
{
    HighlightPmis(false);
    Unseen unseen;
    std::vector<Tag> displayed, highlighted;
    SeparatePmiResultsIntoGroups(matches, displayed, unseen.undisplayed, unseen.ofComponent);
    for (const Tag pmi : displayed)
        SortInstances(pmi, highlighted, unseen);
    // With nothing to highlight, m_highLightPmiList keeps the previous instances, which have just
    // been switched off.
    if (!highlighted.empty()) {
        m_highLightPmiList = highlighted;
        HighlightPmis(true);
    }
    return unseen;
}

void UICompSearchModelView::SeparatePmiResultsIntoGroups(const std::vector<Tag>& pmi, std::vector<Tag>& displayed,
    std::vector<Tag>& undisplayed, std::vector<Tag>& ofComponent)
{
    displayed.clear();
    undisplayed.clear();
    // While the root part is not the work part, the matches are not examined one by one: they go
    // to ofComponent as a whole and nothing is highlighted.
    if (!IsRootPartTheWorkPart()) {
        ofComponent = pmi;
        return;
    }
    std::vector<Tag> instances;
    for (const Tag one : pmi)
        (PMI_ask_display_instances(one, instances) > 0 ? displayed : undisplayed).push_back(one);
}

// One visible instance is enough.
void UICompSearchModelView::SortInstances(Tag pmi, std::vector<Tag>& highlighted, Unseen& unseen)
{
    std::vector<Tag> instances;
    PMI_ask_display_instances(pmi, instances);
    // Both flags carry over from one instance to the next. If the first instance is hidden in the
    // work part, a second one outside it is not highlighted and the PMI ends in invisible. If the
    // instances all lie outside, they are highlighted and the PMI is still reported in outside.
    bool isInWorkPart = false, isVisible = false;
    for (const Tag instance : instances) {
        if (IsPmiInWorkPart(instance)) {
            isInWorkPart = true;
            if (!IsPmiInWorkView(instance) || PMI::IsPmiHidden(instance))
                continue;
            isVisible = true;
        }
        if (!isInWorkPart || isVisible)
            highlighted.push_back(instance);
    }
    if (!isVisible)
        (isInWorkPart ? unseen.invisible : unseen.outside).push_back(pmi);
}

std::vector<Tag> UICompSearchModelView::GetOccurrencesOfPmi(Tag instance)
{
    return OCC_ask_occs_of_entity_in_part(instance, CONTEXT_ask_work_part());
}

// True for an instance defined in the work part as well as for one that has an occurrence there.
bool UICompSearchModelView::IsPmiInWorkPart(Tag instance)
{
    return PART_ask_part_of_object(instance) == CONTEXT_ask_work_part() || !GetOccurrencesOfPmi(instance).empty();
}

bool UICompSearchModelView::IsPmiInWorkView(Tag instance)
{
    std::vector<Tag> views;
    PMI_ask_views_of_pmi(instance, CONTEXT_ask_work_part(), views);
    return std::ranges::count(views, DSS_VIEW_ask_work_view()) > 0;
}

void UICompSearchModelView::HighlightPmis(bool on)
{
    MT_set_working_indicator(true);
    HighlightInstances(m_highLightPmiList, on);
}

Tag UICompSearchModelView::GetNthHighLightPmi(int index) const
{
    const std::vector<Tag>& instances = m_highLightPmiList;
    // Valid are 0 to length - 1, so with an empty list any index throws.
    if (index < 0 || index >= std::ssize(instances))
        OM::ThrowIndexOutOfRange(index, 0, GetHighLightPmiListLength() - 1);
    return instances[index];
}

void UICompSearchModelView::SetHighLightPmiListLength(int length)
{
    std::vector<Tag> instances = m_highLightPmiList;
    // Growing adds value-initialised tags at the end, and shrinking drops tags from there.
    instances.resize(length);
    m_highLightPmiList = instances;
}

// An index equal to the length appends.
void UICompSearchModelView::SetNthHighLightPmi(int index, Tag instance)
{
    std::vector<Tag> instances = m_highLightPmiList;
    // With three instances, 0 to 2 replace, 3 appends and 4 throws. After an append the assignment
    // below writes the same tag once more.
    if (index < 0 || index > std::ssize(instances))
        OM::ThrowIndexOutOfRange(index, 0, GetHighLightPmiListLength());
    if (index == std::ssize(instances))
        instances.push_back(instance);
    instances[index] = instance;
    m_highLightPmiList = instances;
}

void UICompSearchModelView::HighlightInstances(const std::vector<Tag>& instances, bool on)
{
    for (const Tag instance : instances) {
        // Occurrences in the work part stand in for the instance, which is highlighted itself just
        // when there are none.
        const std::vector<Tag> occurrences = GetOccurrencesOfPmi(instance);
        if (occurrences.empty())
            HighlightObject(instance, on);
        for (const Tag occurrence : occurrences)
            HighlightObject(occurrence, on);
    }
}

void UICompSearchModelView::HighlightObject(Tag object, bool on)
{
    SEL_selected_object_s pick;
    SEL_initialize_selected_object_full(&pick, object);
    on ? SEL_highlight_single(&pick) : SEL_unhighlight_single(&pick);

    constexpr int ownColour = 0;
    // Switching off sets ownColour where switching on set the colour for associated objects. Both
    // take the same way through AskWhereShown, so the geometry coloured before is found again as
    // long as its associations and occurrences have not changed.
    const int colour = on ? PMI_ask_module_root()->associatedObjectColor.Get() : ownColour;
    PMI_associated_objects_s associated;
    PMI_ask_associated_objects(object, associated);
    for (const Tag geometry : associated.objects)
        for (const Tag shown : AskWhereShown(geometry, object))
            DSS_OCL_set_override_color(shown, colour);
}

}
