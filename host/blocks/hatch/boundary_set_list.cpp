/*
 * Implements two dialog controls: one remembers a picked place in a view, the other edits a list
 * of sections with one curve set for each row. New rows come from MakeSet, either through the
 * callback that init installs or through OfferNewItem, and a row without a given section gets a
 * fresh one in the work part. The lookups for the empty, last and changed set start from GetSets,
 * so they see the rows in their present order. When a set is emptied, update removes the other
 * empty ones.
 */
#include "host/blocks/hatch/boundary_set_list.h"

#include "host/interfaces/hatches_and_sheets.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"

namespace Quor {

OM_SCHEMA(UICOMP_modl_tolerance, OM::Component);

}

namespace Quor::UI::Comp {

OM_SCHEMA(CursorLocation, OM::Component, OM_ATTRIBUTE(0, m_location));
OM_SCHEMA(SectionList, OM::Component, OM_ATTRIBUTE(0, m_isApparent));

bool CursorLocation::take_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE)
{
    // Only the view and the point are taken over, so the place keeps no link to the object under
    // the cursor.
    m_location = SEL_selected_object_s { .viewSequence = pick.viewSequence, .view = pick.view, .point = pick.point };
    changed(this, UIFW_EVENT_changed);
    return true;
}

void SectionList::init(OM::MethodicObject* sections)
{
    SetStepStatus(UIFW_STEP_required);
    set_create_callback([this](OM::MethodicObject* section, TEXT_lines_s&) {
        // A given section gets its row even if it is empty; a request without a section is refused
        // while an empty set exists.
        return section || !FindEmptyNew() ? MakeSet(section) : nullptr;
    });
    Base::init(sections);
}

void SectionList::dialog_post_constructor(DLG_cb_data_s*)
{
    if (GetSets().empty())
        CreateNewItem();
    set_default_action();
}

void SectionList::OnMouseActivate()
{
    CreateNewItem();
    changed(this, UIFW_EVENT_changed);
}

UICOMP_section* SectionList::MakeSet(OM::MethodicObject* section) const
{
    auto* set = OM::NewObject<UICOMP_section>();
    set->init(section
            ? section
            : Journalled<JA::SectionCollection>().CreateSection(CONTEXT_ask_work_part(), EQ_ask_length_tolerance()));
    set->SetApparentMode(m_isApparent);
    return set;
}

std::vector<UICOMP_section*> SectionList::GetSets() const
{
    std::vector<UICOMP_section*> sets;
    for (UICOMP* row : ask_comps())
        if (auto* set = OM::Cast<UICOMP_section>(row))
            sets.push_back(set);
    return sets;
}

UICOMP_section* SectionList::GetLastSet() const
{
    const std::vector<UICOMP_section*> sets = GetSets();
    return sets.empty() ? nullptr : sets.back();
}

UICOMP_section* SectionList::FindEmptyNew() const
{
    const std::vector<UICOMP_section*> sets = GetSets();
    const auto empty = std::ranges::find_if(sets, &UICOMP_section::is_empty);
    return empty == sets.end() ? nullptr : *empty;
}

UICOMP_section* SectionList::GetChangedSet() const
{
    const std::vector<UICOMP_section*> sets = GetSets();
    const auto found = std::ranges::find_if(sets, &UICOMP_section::HasChanged);
    return found == sets.end() ? nullptr : *found;
}

// With no rows, all_of is true and the answer is false.
bool SectionList::HasDefinedSets() const { return !std::ranges::all_of(GetSets(), &UICOMP_section::is_empty); }

UICOMP_section* SectionList::CreateNewItem()
{
    UICOMP_section* set = OfferNewItem();
    set_selected_comp(set, false);
    return set;
}

UICOMP_section* SectionList::OfferNewItem()
{
    UICOMP_section* set = FindEmptyNew();
    if (!set)
        append(set = MakeSet(nullptr), {}, true);
    return set;
}

void SectionList::SetApparentMode(bool on)
{
    // Stored as well, because MakeSet gives the mode to sets made later.
    m_isApparent = on;
    for (UICOMP_section* set : GetSets())
        set->SetApparentMode(on);
}

void SectionList::SetScopeOnEachExistingSection(bool on)
{
    for (UICOMP_section* set : GetSets())
        if (set->ask_section()->IsInterPart())
            set->set_interpart_scope(on);
}

// A set that the user has emptied becomes the new one.
OM::UpdateResult SectionList::update()
{
    if (const UICOMP_section* emptied = GetChangedSet(); emptied && emptied->is_empty())
        for (UICOMP_section* set : GetSets())
            if (set != emptied && set->is_empty()) {
                // The index is looked up for each set, since a deletion moves the rows after it;
                // the loop itself runs over a copy of the list.
                SetItemDeletable(set, true);
                delete_index(find_index(set));
            }
    return OM::UpdateResult::tellOwner;
}

void SectionList::focus_notify(OM::Object* object, bool gained)
{
    if (auto* set = OM::Cast<UICOMP_section>(object); set && gained)
        set_selected_comp(set, false);
    Base::focus_notify(object, gained);
}

}
