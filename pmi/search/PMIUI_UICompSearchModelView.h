#pragma once

#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/text_field.h"
#include "host/controls/text_list_box.h"
#include "host/pmi/search/search_builder.h"

namespace Quor::PMIUI {

// The dialog "PMI Search": finds the PMI that meet one of a list of criteria, highlights the selected matches with
// their geometry, and saves the matches as a model view.
class UICompSearchModelView : public UICOMP {
    OM_CLASS(UICompSearchModelView, UICOMP)
public:
    void init(OM::MethodicObject* modelView) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void focus_notify(OM::Object* object, bool gained) override;
    OM::UpdateResult update() override;
    void on_undo() override;
    void set_in_use(bool inUse) override;
    int ask_num_static_gwif_items() override { return 0; }

    bool GetIsInEditMode() const { return m_isInEditMode; }
    void SetIsInEditMode(bool isInEditMode) { m_isInEditMode = isInEditMode; }

    // Criteria: a row for each, and below them the row "New"

    static UICOMP* CreateCriteriaItem(
        UICompSearchModelView* dialog, OM::MethodicObject* criterion, TEXT_lines_s& labels);
    static int DeleteCriteriaItem(UICompSearchModelView* dialog, UICOMP* row, int position);

    // The position of a row's criterion; deleted rows leave empty slots in the list.
    int GetActualIndex(int position) const;

    std::vector<Tag> GetAllCriteria() const;
    void SetDetailButtonText();
    void UpdateCriteriaList();
    void UpdateSelectCriteria(Tag criterion);

    // Matches

    void SetResultList();
    void EmptyResultList();
    std::vector<int> GetSelectedPmisIndex() const { return m_matchingPMI->ask_selected_indices(); }

    // Highlights what the work view shows of them, and reports the others.
    void HighlightPmisAndDisplayPmisInforInTextWindow(
        const std::vector<Tag>& selected, const std::vector<Tag>& criteria, PMI_SearchControl_s control);

    // The display instances of the highlight list.
    void HighlightPmis(bool on);

    int GetHighLightPmiListLength() const { return static_cast<int>(m_highLightPmiList.Get().size()); }
    std::vector<Tag> GetHighLightPmiListRange() const { return m_highLightPmiList; }
    Tag GetNthHighLightPmi(int index) const;
    void SetHighLightPmiListLength(int length);
    void SetNthHighLightPmi(int index, Tag instance);

protected:
    // While a component is the work part, all PMI count as its own.
    static void SeparatePmiResultsIntoGroups(const std::vector<Tag>& pmi, std::vector<Tag>& displayed,
        std::vector<Tag>& undisplayed, std::vector<Tag>& ofComponent);

    // Of a display instance, in the work part.
    static std::vector<Tag> GetOccurrencesOfPmi(Tag instance);

    static bool IsPmiInWorkPart(Tag instance);
    static bool IsPmiInWorkView(Tag instance);

    // A display instance or an occurrence of one, with its associated objects.
    static void HighlightObject(Tag object, bool on);

private:
    // The selected matches that can't be highlighted, by the reason.
    struct Unseen {
        std::vector<Tag> undisplayed, invisible, outside, ofComponent;
    };

    PMI::SearchModelViewBuilder* AskBuilder() const;
    void ConfigureCriteria();
    void ConfigureCriteriaList();
    void ConfigureSearch();
    void ConfigureResults();
    void ConfigureSettings();

    void AppendRowForNew();
    void FollowSelectedRow();
    PMI::SearchCriteria* AskCriterion(int index) const;
    bool IsInitial(const PMI::SearchCriteria& criterion) const;
    void OpenDetailPage();
    void AppendCriterion(PMI::SearchCriteria& criterion);
    void EraseAddedCriteria();

    std::vector<Tag> AskMatchesToList() const;
    std::vector<Tag> AskSelectedMatches() const;
    void ShowSelectedMatches();
    Unseen HighlightWhatCanBeSeen(const std::vector<Tag>& matches);
    static void SortInstances(Tag pmi, std::vector<Tag>& highlighted, Unseen& unseen);
    static void HighlightInstances(const std::vector<Tag>& instances, bool on);
    void SaveAsModelView();

    OM_CHILD(UICOMP_group, m_searchCriteria);
    OM_CHILD(UICOMP_enum, m_pmiType);
    OM_CHILD(UICOMP_button, m_searchCriteriaDetailButton);
    OM_CHILD(UICOMP_list, m_criteriaList);
    OM_CHILD(UICOMP_group, m_searchControl);
    OM_CHILD(UICOMP_button, m_executeSearch);
    OM_CHILD(UICOMP_button, m_saveAsModelView);
    OM_CHILD(UICOMP_enum, m_searchScope);
    OM_CHILD(UICOMP_group, m_searchResults);
    OM_CHILD(UICOMP_list_box, m_matchingPMI);
    OM_CHILD(UICOMP_group, m_settings);
    OM_CHILD(UICOMP_string, m_modelViewName);
    OM_UNLOGGED_MEMBER(std::vector<Tag>, m_highLightPmiList);  // An undo leaves the screen as it is
    OM_MEMBER(bool, m_isInEditMode) = false;

    OM::Field<std::vector<Tag>> m_listedMatches { this };  // By row
};

}
