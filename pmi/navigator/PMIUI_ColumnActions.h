#pragma once

#include "host/navigator/gadgets.h"

namespace Quor::PMIUI {

class MBDTreeBaseColumns;
class TreeFilterAndSearchHandler;

// An entry of a column's context menu that works through the navigator's engine. It owns neither.
class ColumnAction : public UITools::MFW::GenericAction {
public:
    ColumnAction(TreeFilterAndSearchHandler* engine, Portico::MFW::IColumn* column) : m_engine(engine), m_column(column)
    {}

    bool IsJournaled() override { return false; }
    bool CanPerformAction() override;
    bool PerformAction() override;

protected:
    // None for a column of another kind.
    MBDTreeBaseColumns* AskColumn() const;

private:
    virtual void Perform(TreeFilterAndSearchHandler& engine, MBDTreeBaseColumns& column) = 0;

    TreeFilterAndSearchHandler* m_engine;
    Portico::MFW::IColumn* m_column;
};

// Opens "Filter" on the column.
class ColumnFilterAction : public ColumnAction {
public:
    using ColumnAction::ColumnAction;

    UString GetLabel() override;
    std::string GetBitmap() override { return "filter"; }

private:
    void Perform(TreeFilterAndSearchHandler& engine, MBDTreeBaseColumns& column) override;
};

// Opens "Find" on the column.
class ColumnSearchAction : public ColumnAction {
public:
    using ColumnAction::ColumnAction;

    UString GetLabel() override;
    std::string GetBitmap() override { return "search"; }

private:
    void Perform(TreeFilterAndSearchHandler& engine, MBDTreeBaseColumns& column) override;
};

// Brings back what the column's filter hides.
class ColumnClearFiltersAction : public ColumnAction {
public:
    using ColumnAction::ColumnAction;

    UString GetLabel() override;
    std::string GetBitmap() override { return "filter_delete"; }
    bool CanPerformAction() override;

private:
    void Perform(TreeFilterAndSearchHandler& engine, MBDTreeBaseColumns& column) override;
};

}
