/*
 * Runs the dialog that collects search criteria, executes the search, lists the matches and saves
 * them as a model view. The setup only arranges the controls; what depends on the builder's
 * content follows in dialog_post_constructor. From then on update sends each change to one
 * handler: a changed criterion empties the results, an executed search fills them, and a selection
 * among them is shown. The highlight on the screen is state outside the dialog, so saving, undo
 * and leaving the dialog each have to put it right.
 */
#include "pmi/search/PMIUI_UICompSearchModelView.h"

#include "common/builder_start.h"
#include "host/dialog/command.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/pmi_search.h"
#include "host/system/localisation.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaItem.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

// Names no second text here, so the calls below pass their own as a third argument.
constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompSearchModelView" };

void TellOfRestructuredCriteria()
{
    UIFW_ask_uifw()->alert(Localize("multiCriteriaForLegacyFCFString",
        "Feature Control Frame Criteria which included data for more than one Datum letter have been restructured into "
        "two or more Feature Control Frame Criteria, each containing a reference to a single Datum.",
        "Information->PMI->Search"));
}

}

void UICompSearchModelView::init(OM::MethodicObject* modelView)
{
    Base::init(modelView);
    // The builder has to be set before the tree is created, as create_tree is handed it.
    SetBuilder(StartBuilder(&JA::SearchModelViewCollection::CreateSearchModelViewBuilder, OM_ask_object_tag(modelView),
        "Create Search failed"));
    create_tree(ask_builder(), modelView);
    ask_ui_options()->Set(UIFW_options::toolDialog, true);
    ask_ui_options()->Set(UIFW_options::hidesApply, true);  // Only saving changes the part
}

// The result can be missing, so set_in_use tests it before using the criteria.
PMI::SearchModelViewBuilder* UICompSearchModelView::AskBuilder() const
{
    return OM::Cast<PMI::SearchModelViewBuilder>(ask_builder());
}

void UICompSearchModelView::set_default_configuration()
{
    set_title("PMI Search");
    ConfigureCriteria();
    ConfigureSearch();
    ConfigureResults();
    ConfigureSettings();
    set_cue("Specify criteria for  PMI Search");
}

void UICompSearchModelView::ConfigureCriteria()
{
    m_searchCriteria->set_members({ m_pmiType, m_searchCriteriaDetailButton, m_criteriaList });
    SetStringProperty(m_searchCriteria, "Title", "Criteria");
    SetStringProperty(m_pmiType, "Title", "PMI Type");
    m_pmiType->set_titles(std::vector<UString>(std::begin(PMI::searchedTypeNames), std::end(PMI::searchedTypeNames)));
    // Set again once the dialog is constructed and whenever the PMI type changes.
    SetDetailButtonText();
    ConfigureCriteriaList();
}

void UICompSearchModelView::ConfigureCriteriaList()
{
    m_criteriaList->set_app_id("SearchModelView::criteriaList");
    // The dialog is bound as the first argument, so the list supplies only the criterion and the
    // labels to fill.
    m_criteriaList->set_create_callback(std::bind_front(CreateCriteriaItem, this));
    // DeleteCriteriaItem reports success as 0, while the list expects true, hence the comparison.
    m_criteriaList->set_delete_callback(
        [this](UICOMP* row, int position) { return DeleteCriteriaItem(this, row, position) == 0; });
    m_criteriaList->set_seed(UICompSearchCriteriaItemFactory::Create());
    m_criteriaList->set_with_group(true);
    SetLogicalProperty(m_criteriaList, "Show Add New Set", false);
    SetLogicalProperty(m_criteriaList, "Show reorder controls", true);
    SetLogicalProperty(m_criteriaList, "Can Stretch Height", true);
    SetLogicalProperty(m_criteriaList, "ListExpanded", false);
    m_criteriaList->set_columns({ Localize("CriteriaListLabel1", "Item", "PMI::PMISearchDialog"),
        Localize("CriteriaListLabel2", "PMI Type", "PMI::PMISearchDialog") });
    m_criteriaList->SetHasColumnTitles(true);
    m_criteriaList->ShowMoveUpDownButtons(false);
}

void UICompSearchModelView::ConfigureSearch()
{
    m_searchControl->set_members({ m_executeSearch, m_searchScope });
    SetStringProperty(m_searchControl, "Title", "Search");
    SetStringProperty(m_executeSearch, "Title", "Execute Search");
    // Stays disabled until dialog_post_constructor finds that the builder starts with criteria.
    m_executeSearch->set_sensitivity(false);
    // Only runs the search. The result list is refreshed in update, which sees the button as
    // changed.
    m_executeSearch->set_activation_callback([this] {
        Journalled<JA::SearchModelViewBuilder>().ExecuteSearch(AskBuilder());
        return 0;
    });
    SetStringProperty(m_searchScope, "Title", "Scope");
    m_searchScope->set_titles({ "Work Part", "Work Part and Components" });
}

void UICompSearchModelView::ConfigureResults()
{
    m_searchResults->set_members({ m_matchingPMI, m_saveAsModelView });
    SetStringProperty(m_searchResults, "Title", "Results");
    SetStringProperty(m_matchingPMI, "Title", "Matching PMI");
    SetLogicalProperty(m_matchingPMI, "Group", true);
    SetLogicalProperty(m_matchingPMI, "SingleSelect", false);
    SetIntProperty(m_matchingPMI, "MinimumHeight", 0);
    SetStringProperty(m_saveAsModelView, "Title", "Save as Model View");
    m_saveAsModelView->set_sensitivity(false);
}

void UICompSearchModelView::ConfigureSettings()
{
    constexpr int nameWidth = 15;
    m_settings->set_members({ m_modelViewName });
    SetStringProperty(m_settings, "Title", "Settings");
    SetLogicalProperty(m_settings, "Expanded", false);
    SetStringProperty(m_modelViewName, "Title", "Model View Name");
    m_modelViewName->set_width(nameWidth);
}

void UICompSearchModelView::set_data_from_customer_default(PART_units)
{
    SetStringProperty(m_modelViewName, "Value", "PMI Search");
}

// The base comes first, then the row "New" is added to the list. A view that already has criteria
// can be searched at once, and the user is told if old criteria were split up while loading.
void UICompSearchModelView::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    AppendRowForNew();
    SetResultList();
    m_executeSearch->set_sensitivity(!AskBuilder()->GetInitialCriteria().empty());
    if (AskBuilder()->HasRestructuredLegacyCriteria())
        TellOfRestructuredCriteria();
    SetDetailButtonText();
}

void UICompSearchModelView::focus_notify(OM::Object* object, bool gained)
{
    // Catches up with the selected row before the base handles the focus; a loss of focus needs no
    // such step.
    if (gained)
        FollowSelectedRow();
    Base::focus_notify(object, gained);
}

// Handles one change per call, the first that applies in this order.
OM::UpdateResult UICompSearchModelView::update()
{
    if (m_searchCriteriaDetailButton->HasChanged()) {
        OpenDetailPage();
    } else if (m_pmiType->HasChanged()) {
        SetDetailButtonText();
    } else if (m_executeSearch->HasChanged()) {
        SetResultList();
    } else if (m_matchingPMI->HasChanged()) {
        ShowSelectedMatches();
    } else if (m_criteriaList->HasChanged()) {
        // The old matches no longer answer the changed criteria, so they are removed after the
        // list and the selected row have been brought up to date.
        UpdateCriteriaList();
        FollowSelectedRow();
        EmptyResultList();
    } else if (m_saveAsModelView->HasChanged()) {
        SaveAsModelView();
    }
    return OM::UpdateResult::tellOwner;
}

// The fresh tree comes when the action has ended, and opens on the saved view also when another one was being edited.
void UICompSearchModelView::SaveAsModelView()
{
    // The highlight is switched off while the list still names what is lit; emptying the list
    // first would leave nothing to switch off. Both happen before the check, so a refused save
    // also ends without highlights.
    HighlightPmis(false);
    SetHighLightPmiListLength(0);
    if (AskBuilder()->CheckSave() != 0)
        return;
    Journalled<JA::SearchModelViewBuilder>().SaveAsModelView(AskBuilder());
    // The call returns no result here, so the builder is asked whether a view was saved. If not,
    // the dialog stays open as it is.
    if (!AskBuilder()->IsSaved())
        return;
    // Has to be set before the apply.
    UIFW_ask_uifw()->SetEditedObjectReplaced(true);
    UIFW_ask_uifw()->PerformApply(this);
    if (ask_command()->IsApplied())
        ask_command()->SetEditing(true);
}

// A row that comes back is a new component, and isn't selected.
void UICompSearchModelView::on_undo()
{
    FollowSelectedRow();
    // The highlight list isn't rolled back by an undo, so the highlight is made anew from the
    // selected matches. What can't be seen is not reported here, as the returned lists are
    // dropped.
    HighlightWhatCanBeSeen(AskSelectedMatches());
}

void UICompSearchModelView::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    // The rest is cleanup for a dialog that goes out of use.
    if (inUse)
        return;
    // An exception is shown and ends here, so that the highlights below are removed even when
    // erasing the criteria fails.
    try {
        if (AskBuilder() && !UIFW_ask_uifw()->IsExitingUndoInProgress())
            EraseAddedCriteria();
    } catch (...) {
        ShowCaughtException(nullptr);
    }
    HighlightPmis(false);
}

}
