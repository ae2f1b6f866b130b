#pragma once

#include <memory>
#include <string>

#include "host/dialog/component.h"
#include "host/navigator/node_tree.h"

namespace Quor::Portico::MFW {

// An entry of a context menu.
class IAction {
public:
    virtual bool IsChecked() = 0;
    virtual bool IsAvailable() = 0;
    virtual bool CanExecute() = 0;
    virtual bool Execute() = 0;
    virtual bool IsJournaled() = 0;
    virtual UString GetLabel() = 0;
    virtual std::string GetBitmap() = 0;
    virtual ~IAction() = default;
};

}

namespace Quor::UITools::MFW {

// The part of a navigator that shows the details of the selected node.
class IDisplayNodeDetails {
public:
    virtual ~IDisplayNodeDetails() = default;
};

// An entry that is always offered, and greyed while it can't be performed.
class GenericAction : public Portico::MFW::IAction {
public:
    bool IsChecked() override { return false; }
    bool IsAvailable() override { return true; }
    bool CanExecute() override { return CanPerformAction(); }

    // The user chooses the entry.
    bool Execute() override;

    bool IsJournaled() override { return true; }
    virtual UString UndoMarkpointName() { return GetLabel(); }
    virtual bool CanRedo() { return true; }
    virtual bool CanPerformAction() = 0;
    virtual bool PerformAction() = 0;
};

}

namespace Quor::UI::Comp {

// The pane of a navigator for the details of a node; each navigator derives its own.
class DetailedViewPresentation : public UICOMP, public UITools::MFW::IDisplayNodeDetails {
    OM_CLASS(DetailedViewPresentation, UICOMP)
};

}

namespace Quor::UI::Comp::MFW {

struct ColumnData;
struct ItemData;
struct TreeListData;

// Lets a navigator decide how its list looks; false leaves it to the list.
class ICustomizeTreeList {
public:
    enum ItemState : unsigned int { dropHighlighted = 8, bold = 16 };

    virtual bool GetCustomColumnData(Portico::MFW::IColumn* column, ColumnData* data) = 0;
    virtual bool GetCustomItemData(Portico::MFW::Node* node, ItemData* data) = 0;

    // The mask tells which bits of the state were decided.
    virtual bool GetCustomItemState(Portico::MFW::Node* node, unsigned int& mask, unsigned int& state) = 0;

    virtual bool GetCustomTreeListData(TreeListData* data) = 0;
    virtual ~ICustomizeTreeList() = default;
};

}

namespace Quor::UITools {

// What the manager of the navigators knows of one.
class IGadget {
public:
    virtual ~IGadget() = default;
    virtual void Initialize() = 0;
};

// A navigator: owns the coordinator with its tree.
class Gadget : public OM::MethodicObject, public IGadget {
    OM_CLASS(Gadget, OM::MethodicObject)
public:
    void Initialize() override;
    virtual MFW::IDisplayNodeDetails* GetDefaultDetailedView() { return nullptr; }
    void cascade_destroy() override;

    using Menu = std::vector<std::unique_ptr<Portico::MFW::IAction>>;
    virtual std::vector<Portico::MFW::IColumn*> AskColumns() const { return {}; }
    virtual Menu AskColumnMenu(Portico::MFW::IColumn*) { return {}; }

    // None before Initialize.
    Portico::MFW::Coordinator* GetCoordinator() const { return m_coordinator.get(); }

private:
    std::unique_ptr<Portico::MFW::Coordinator> m_coordinator;
};

}
