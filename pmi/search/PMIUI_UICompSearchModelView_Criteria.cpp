/*
 * Keeps the criteria rows of the dialog in step with the builder's criteria list, and opens the
 * page on which a criterion is entered. Rows and criteria are matched by order: GetActualIndex
 * turns a row position into an index in the builder's list, and the row "New", which has no
 * criterion, has to stay last. OpenDetailPage is the main path: it follows the selected row,
 * creates or fetches the criterion, runs the page and, when a new one is accepted, adds criterion
 * and row through AppendCriterion. Additions to the list and removals from it go through the
 * journal.
 */
#include "host/dialog/dialog_launch.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/pmi_search.h"
#include "host/interfaces/session.h"
#include "host/system/localisation.h"
#include "host/system/message_log.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaItem.h"
#include "pmi/search/PMIUI_UICompSearchModelView.h"

namespace Quor::PMIUI {

using PMI::SearchCriteria;

namespace {

// The class name opens the page in OpenDetailPage; the title goes on the detail button.
struct DetailPage {
    const char* className;
    const char* title;
};

// By PMI_type_t.
constexpr DetailPage detailPages[] {
    { "Quor::PMIUI::UICompSearchCriteriaDimension", "Dimension Details" },
    { "Quor::PMIUI::UICompSearchCriteriaFeatureControlFrame", "Feature Control Frame Details" },
    { "Quor::PMIUI::UICompSearchCriteriaDatumFeatureSymbol", "Datum Feature Symbol Details" },
    { "Quor::PMIUI::UICompSearchCriteriaDatumTarget", "Datum Target Details" },
    { "Quor::PMIUI::UICompSearchCriteriaSurfaceFinish", "Surface Finish Details" },
    { "Quor::PMIUI::UICompSearchCriteriaPMINotes", "Note Details" },
};

// The six pages serve the types 0 to 5. A type outside that range, such as -1 or 6, yields null,
// and the callers then leave the button or the page alone.
const DetailPage* FindPage(int type)
{
    return type >= 0 && type < std::ssize(detailPages) ? &detailPages[type] : nullptr;
}

UString LabelOfRow(int index) { return STR_format(nat110("Criteria %d"), index + 1); }

}

// The criterion must already be in the builder's list, because its label comes from its position
// there: the one at index 2 reads "Criteria 3". For an object of another class the result is null
// and labels keep their content.
UICOMP* UICompSearchModelView::CreateCriteriaItem(
    UICompSearchModelView* dialog, OM::MethodicObject* criterion, TEXT_lines_s& labels)
{
    const auto* listed = OM::Cast<SearchCriteria>(criterion);
    if (!listed)
        return nullptr;
    labels = { LabelOfRow(dialog->AskBuilder()->GetCriteriaList()->Find(listed)),
        nat110(PMI::searchedTypeNames[listed->GetPmiType()]) };
    return UICompSearchCriteriaItemFactory::Create();
}

int UICompSearchModelView::DeleteCriteriaItem(UICompSearchModelView* dialog, UICOMP* row, int position)
{
    OM_delete_object(row);
    // The position may count slots that are null, so it is converted before it is used on the
    // builder's list. Whether the deleted row's own slot is null by now does not matter, since the
    // count stops in front of position.
    const int index = dialog->GetActualIndex(position);
    if (const SearchCriteria* criterion = dialog->AskCriterion(index))
        Journalled<JA::ObjectList>().Remove(
            dialog->AskBuilder()->GetCriteriaList(), index, dialog->IsInitial(*criterion));
    return 0;
}

void UICompSearchModelView::AppendRowForNew()
{
    UICOMP* row = UICompSearchCriteriaItemFactory::Create();
    m_criteriaList->append(row, { nat110("##64New"), "" });
    m_criteriaList->SetItemDeletable(row, false);
    m_criteriaList->unselect_all();
}

// Subtracts the null slots in front of position. With the slots row, null, row, row, position 3
// gives 3 - 1 = 2. The clamp keeps the counted range inside the vector, and a negative position
// comes back unchanged.
int UICompSearchModelView::GetActualIndex(int position) const
{
    const std::vector<UICOMP*> slots = m_criteriaList->ask_comps();
    const auto end = slots.begin() + std::clamp(position, 0, static_cast<int>(slots.size()));
    return position - static_cast<int>(std::count(slots.begin(), end, nullptr));
}

SearchCriteria* UICompSearchModelView::AskCriterion(int index) const
{
    return OM::Cast<SearchCriteria>(AskBuilder()->GetCriteriaList()->GetNth(index));
}

bool UICompSearchModelView::IsInitial(const SearchCriteria& criterion) const
{
    return std::ranges::count(AskBuilder()->GetInitialCriteria(), criterion.GetTag()) > 0;
}

std::vector<Tag> UICompSearchModelView::GetAllCriteria() const
{
    std::vector<Tag> criteria;
    for (const SearchCriteria* criterion : AskBuilder()->GetCriteria())
        criteria.push_back(criterion->GetTag());
    return criteria;
}

void UICompSearchModelView::UpdateCriteriaList()
{
    // Advances just for rows that have a criterion, so null slots leave no gap in the numbers and
    // the row "New" keeps its label.
    int numbered = 0;
    for (UICOMP* row : m_criteriaList->ask_comps())
        if (row && AskCriterion(numbered))
            m_criteriaList->set_column(row, 0, LabelOfRow(numbered++));
    if (numbered == 0)
        m_executeSearch->set_sensitivity(false);
}

// The type can be chosen only for a new criterion.
void UICompSearchModelView::FollowSelectedRow()
{
    const int index = GetActualIndex(m_criteriaList->find_index(m_criteriaList->ask_selected_comp()));
    const SearchCriteria* criterion = AskCriterion(index);
    // The row "New" is recorded as noCriterion, which OpenDetailPage takes as the order to create
    // one.
    const int selected = criterion ? index : PMI::SearchPmiBuilder::noCriterion;
    if (AskBuilder()->selectedCriterion != selected)
        AskBuilder()->selectedCriterion = selected;
    if (m_pmiType->ask_sensitivity() != !criterion)
        m_pmiType->set_sensitivity(!criterion);
    if (criterion && criterion->GetPmiType() != m_pmiType->ask_value())
        UpdateSelectCriteria(criterion->GetTag());
}

void UICompSearchModelView::UpdateSelectCriteria(Tag criterion)
{
    if (const auto* selected = OM::TagToTypedPointer<SearchCriteria>(criterion)) {
        m_pmiType->set_value(selected->GetPmiType());
        SetDetailButtonText();
    }
}

void UICompSearchModelView::SetDetailButtonText()
{
    if (const DetailPage* page = FindPage(AskBuilder()->GetPmiType()))
        UI::FW::SetStringProperty(m_searchCriteriaDetailButton, "Title", page->title);
}

void UICompSearchModelView::OpenDetailPage()
{
    // Has to come first, because the rest of the method works from the builder's type and
    // selectedCriterion and not from the row.
    FollowSelectedRow();
    PMI::SearchModelViewBuilder* builder = AskBuilder();
    const DetailPage* page = FindPage(builder->GetPmiType());
    if (!page)
        return;
    const auto& search = Journalled<JA::SearchModelViewBuilder>();
    const bool isNew = builder->selectedCriterion == PMI::SearchPmiBuilder::noCriterion;
    SearchCriteria* criterion = isNew ? search.CreateCriterion(builder, builder->GetPmiType())
                                      : OM::Cast<SearchCriteria>(Journalled<JA::ObjectList>().GetNth(
                                          builder->GetCriteriaList(), builder->selectedCriterion));
    criterion->isEdited = !isNew;

    const int result = UIFW_create_command(page->className, criterion);
    // An accepted page changes what is searched for, so the old results are emptied. A new
    // criterion joins the list no earlier than this and is deleted on cancel, whereas an existing
    // one stays.
    if (result == UIFW_RESULT_okay) {
        m_executeSearch->set_sensitivity(true);
        EmptyResultList();
        if (isNew)
            AppendCriterion(*criterion);
    } else if (result == UIFW_RESULT_cancel && isNew) {
        search.DeleteCriterion(builder, criterion);
    }
}

// The row takes the criterion that has just joined the builder's list, and then changes places with the row "New".
void UICompSearchModelView::AppendCriterion(SearchCriteria& criterion)
{
    Journalled<JA::ObjectList>().Append(AskBuilder()->GetCriteriaList(), &criterion);
    TEXT_lines_s labels;
    UICOMP* row = CreateCriteriaItem(this, &criterion, labels);
    m_criteriaList->append(row, labels);
    // With two criteria and "New", the appended row lands at 3. Swapping 3 and 2 puts it behind
    // the second criterion and makes "New" the last row again.
    const int last = m_criteriaList->ask_num_comps() - 1;
    m_criteriaList->Swap(last, last - 1);
    m_criteriaList->set_selected_comp(row);
}

void UICompSearchModelView::EraseAddedCriteria()
{
    OBJECT_LIST* list = AskBuilder()->GetCriteriaList();
    // The index is looked up afresh for each criterion, as a removal shifts those behind it.
    // Criteria that were there initially stay.
    for (const SearchCriteria* criterion : AskBuilder()->GetCriteria())
        if (!IsInitial(*criterion))
            Journalled<JA::ObjectList>().Remove(list, list->Find(criterion), false);
}

}
