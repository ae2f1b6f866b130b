#include "pmi/navigator/PMIUI_ColumnActions.h"

#include "host/system/localisation.h"
#include "pmi/navigator/PMIUI_TreeFilterAndSearchHandler.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_ColumnActions", "PMI ->Node Context Menu" };

}

MBDTreeBaseColumns* ColumnAction::AskColumn() const { return dynamic_cast<MBDTreeBaseColumns*>(m_column); }

bool ColumnAction::CanPerformAction() { return AskColumn() && AskColumn()->CanFilterSearch(); }

bool ColumnAction::PerformAction()
{
    if (m_engine && AskColumn())
        Perform(*m_engine, *AskColumn());
    return true;
}

UString ColumnFilterAction::GetLabel() { return Localize("PMIColumnFilterAction", "Filter"); }

void ColumnFilterAction::Perform(TreeFilterAndSearchHandler& engine, MBDTreeBaseColumns& column)
{
    engine.LaunchFilterAndSearchDialog(&column, UI::Comp::FilterSearch::FilterMode);
}

UString ColumnSearchAction::GetLabel() { return Localize("PMIColumnSearchAction", "Find"); }

void ColumnSearchAction::Perform(TreeFilterAndSearchHandler& engine, MBDTreeBaseColumns& column)
{
    engine.LaunchFilterAndSearchDialog(&column, UI::Comp::FilterSearch::FindMode);
}

UString ColumnClearFiltersAction::GetLabel() { return Localize("PMIColumnClearFiltersAction", "Clear Filters"); }

bool ColumnClearFiltersAction::CanPerformAction()
{
    return ColumnAction::CanPerformAction() && AskColumn()->IsFiltered();
}

// Like the filter itself, this is no step of a dialog that is open meanwhile.
void ColumnClearFiltersAction::Perform(TreeFilterAndSearchHandler& engine, MBDTreeBaseColumns& column)
{
    const OM::UndoLog::Unrecorded besideOthers;
    engine.ClearColumnFilters(&column);
    column.SetIsFiltered(false);
}

}
