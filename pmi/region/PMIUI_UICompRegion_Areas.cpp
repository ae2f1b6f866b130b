// The list of areas of an arbitrary region.

#include "host/dialog/framework.h"
#include "host/system/message_boxes.h"
#include "host/system/message_log.h"
#include "pmi/region/PMIUI_UICompRegion.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* nameOfNewArea = "##65New";

// For callers that need only yes or no: the code is dropped, and a null area counts as not valid.
bool IsValid(const UICompArbitraryAreaSeed* area)
{
    int code = 0;
    return area && area->ContainsValidData(code);
}

}

void UICompRegion::ConfigureAreaList()
{
    m_arbitraryAreaList->set_columns({ "Settings" });
    m_arbitraryAreaList->SetHasColumnTitles(true);
    m_arbitraryAreaList->set_app_id("RegionBuilder::arbitraryAreaList");
    // The seed is created as such, so it gets no builder and does not become the new area.
    m_arbitraryAreaList->set_seed(UICompArbitraryAreaSeedFactory::Create(true, nullptr));
    m_arbitraryAreaList->set_create_callback(std::bind_front(&UICompRegion::CreateListItemCb, this));
    m_arbitraryAreaList->set_delete_callback(std::bind_front(&UICompRegion::DeleteListItemCb, this));
    m_arbitraryAreaList->set_group_expanded_state(true);
    m_arbitraryAreaList->set_with_group(true);
}

// The areas of an edited region have their rows by now.
void UICompRegion::StartAreaList()
{
    TEXT_lines_s name;
    // Called directly and not through the list, so the row has to be appended by hand. Passing no
    // area makes it the new area.
    UICOMP* row = CreateListItemCb(nullptr, name);
    m_arbitraryAreaList->append(row, name);
    NameAreas();
    // The row just appended ensures that there is a first one. For an edited region this is its
    // first area, for a new region the empty last row.
    m_arbitraryAreaList->set_selected_comp(GetAreas().front(), false);
    SetAddAvailability();
    SetDeleteAvailability();
    if (EditingRegion() && GetType() == PMI::RegionBuilder::arbitrary)
        ask_framework()->SetFocus(GetCurrentEntry());
}

UICOMP* UICompRegion::CreateListItemCb(OM::MethodicObject* area, TEXT_lines_s& columnTexts)
{
    UICompArbitraryAreaSeed* row =
        UICompArbitraryAreaSeedFactory::Create(false, OM::Cast<PMI::ArbitraryAreaSeedBuilder>(area));
    columnTexts = { nameOfNewArea };
    // Replaces the former last row, which from then on is an ordinary area: NameAreas numbers it
    // and DeleteListItemCb lets it go.
    if (!area)
        SetNewArea(row);
    return row;
}

bool UICompRegion::DeleteListItemCb(UICOMP* row, int)
{
    if (row == GetNewArea())
        return false;
    OM_delete_object(row);
    // Numbers follow the place in the list, so the later rows move up. A name such as Set2 is no
    // lasting identity of an area.
    NameAreas();
    return true;
}

std::vector<UICompArbitraryAreaSeed*> UICompRegion::GetAreas() const
{
    std::vector<UICompArbitraryAreaSeed*> areas;
    for (UICOMP* row : m_arbitraryAreaList->ask_comps())
        if (auto* area = OM::Cast<UICompArbitraryAreaSeed>(row))
            areas.push_back(area);
    return areas;
}

UICompArbitraryAreaSeed* UICompRegion::GetCurrentEntry() const
{
    return OM::Cast<UICompArbitraryAreaSeed>(m_arbitraryAreaList->ask_selected_comp());
}

bool UICompRegion::AreAreasComplete() const
{
    std::vector<UICompArbitraryAreaSeed*> areas = GetAreas();
    // Empty rows don't count, else the last row, which waits for input, would keep the step from
    // being complete.
    std::erase_if(areas, [](const UICompArbitraryAreaSeed* area) { return area->Empty(); });
    // With no area left, a lost object still lets the step pass. The user can then apply and is
    // asked in SettleLostObjects what to do.
    return (!areas.empty() || GetRegionBuilder().LacksObject()) && std::ranges::all_of(areas, IsValid);
}

// By their names in the list.
UString UICompRegion::ListIncompleteAreas() const
{
    UString names;
    // Rows without a builder are passed over. If the first and third areas lack an object, the
    // result is "Set1, Set3"; it is empty when the loss lies outside the areas.
    for (const UICompArbitraryAreaSeed* row : GetAreas())
        if (const auto* area = OM::Cast<PMI::ArbitraryAreaSeedBuilder>(row->ask_component());
            area && GetRegionBuilder().LacksObject(*area))
            names = names + (names.empty() ? "" : ", ") + m_arbitraryAreaList->GetItemText(row).at(0);
    return names;
}

// The user decides whether the region goes on without what was deleted. Else it keeps its outline, and takes what has
// changed besides; false when nothing has.
bool UICompRegion::SettleLostObjects()
{
    if (!GetRegionBuilder().LacksObject())
        return true;
    constexpr int boxType = 1;
    const UString areas = ListIncompleteAreas(), subject = areas.empty() ? UString("The region") : areas;
    // Any answer but okay counts as no, and the builder then keeps its lost objects.
    if (MT_user_controlled_message("RegionLacksObject", boxType, "PMI Region",
            subject + ": an object was deleted.\nDo you want to go on without it?", true, MT_buttons::yesAndNo)
        != UIFW_RESULT_okay)
        return m_isTouched;
    GetRegionBuilder().GoOnWithoutLostObjects();
    return true;
}

void UICompRegion::UpdateFromAreaList()
{
    // If several areas have changed, the last one in the list ends up selected. The selection is
    // settled before the buttons and the report below, which all read the current entry.
    for (UICompArbitraryAreaSeed* area : GetAreas())
        if (area->HasChanged())
            m_arbitraryAreaList->set_selected_comp(area, false);
    if (!GetCurrentEntry())  // It was deleted
        m_arbitraryAreaList->set_selected_comp(GetNewArea(), false);
    NameAreas();
    SetAddAvailability();
    SetDeleteAvailability();
    if (GetCurrentEntry())
        ReportInvalidArea(*GetCurrentEntry());
}

// The last one gets its number as soon as it is an area.
void UICompRegion::NameAreas()
{
    int number = 0;
    for (UICompArbitraryAreaSeed* area : GetAreas()) {
        // The number rises for defined rows only. After two areas, the last row is named Set3 once
        // its input is valid and falls back to the name for new ones when it no longer is.
        const bool isDefined = area != GetNewArea() || IsValid(area);
        m_arbitraryAreaList->set_column(area, 0, isDefined ? STR_format("Set%d", ++number) : nameOfNewArea);
    }
}

void UICompRegion::SetAddAvailability()
{
    // Adding starts from the last row only, and only when it is valid, so a new empty row can't
    // follow one that is still unfinished.
    m_arbitraryAreaList->set_add_button_sensitivity(GetCurrentEntry() == GetNewArea() && IsValid(GetNewArea()));
}

void UICompRegion::SetDeleteAvailability()
{
    // The last row can't be chosen for deletion, which matches the refusal in DeleteListItemCb.
    m_arbitraryAreaList->delete_available(GetAreas().size() > 1 && GetCurrentEntry() != GetNewArea());
}

// What is merely missing is no fault yet.
void UICompRegion::ReportInvalidArea(const UICompArbitraryAreaSeed& area)
{
    int code = 0;
    // The call has to stand first: it fills in the code that the other two comparisons read.
    if (area.ContainsValidData(code) || code == PMI::areaIsEmpty || code == PMI::seedPointIsMissing)
        return;
    const bool hasOwnText =
        code == PMI::facesAreNotSmooth || code == PMI::curvesBoundNoArea || code == PMI::featureIsUnusable;
    // The text of the code itself is used for the three faults listed above; another code gets the
    // general sentence.
    ask_framework()->error(this, code,
        hasOwnText ? ERROR_decode(code)
                   : "None of the selected data is valid for defining an area of an Arbitrary Region");
}

}
