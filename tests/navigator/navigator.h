/*
 * Builds a navigator with a tree, two columns and a scripted user, on which filter and find can be
 * tried out. The struct is itself the filterable tree that the engine works on: it gives the
 * engine the coordinator of its gadget and the window for the dialog. Nodes record what the search
 * asks of them, and the columns turn a node into the text that is compared. The gadget is
 * initialised before nodes are added.
 */
#pragma once

#include "host/dialog/scripted_user.h"
#include "host/object_model/schema.h"
#include "pmi/navigator/PMIUI_ColumnActions.h"
#include "pmi/navigator/PMIUI_MBDGadgetNode.h"
#include "pmi/navigator/PMIUI_TreeFilterAndSearchHandler.h"
#include "pmi/navigator/PMIUI_TreeListCustomizer.h"

// A small PMI navigator, as the library that supplies the real one would build it.

namespace Quor::Tests {

class PmiNode : public PMIUI::MBDGadgetNode, public PMIUI::IFilterableNode, public PMIUI::ICustomizableNode {
    OM_CLASS(PmiNode, PMIUI::MBDGadgetNode)
public:
    // The result is an untyped pointer, so it must already point at the base that was asked for;
    // with several bases their addresses differ. Other types get null.
    void* GetInterfaceByTypeInfo(const std::type_info& type) override
    {
        return type == typeid(IFilterableNode) ? static_cast<IFilterableNode*>(this) : nullptr;
    }

    // Just remembered, for the tests to read and for the display state below.
    void ProcessSearchDropHighlight(PMIUI::DropHighlightAction action) override { lastAction = action; }

    bool GetNodeDisplayState(PMIUI::NodeDisplayState& state) override
    {
        state.SetIsDropHighlighted(lastAction == PMIUI::DropHighlightAction::highlight);
        // A node is bold when it has children.
        state.SetIsBold(GetFirstChild());
        return true;
    }

    UString kind;
    PMIUI::DropHighlightAction lastAction = PMIUI::DropHighlightAction::reset;
};
inline OM_SCHEMA(PmiNode, OM::ModelClass);

class PmiColumn : public PMIUI::MBDTreeBaseColumns {
    OM_CLASS(PmiColumn, PMIUI::MBDTreeBaseColumns)
public:
    bool CanFilterSearch() const override { return canFilter; }

    bool GetNodeText(const Portico::MFW::Node* node, UString& text) const override
    {
        // Takes for granted that the tree holds nodes of this type alone, as Add() makes them.
        text = showsKind ? static_cast<const PmiNode*>(node)->kind : node->GetName();
        return true;
    }

    bool showsKind = false;
    bool canFilter = true;
};
inline OM_SCHEMA(PmiColumn, OM::ModelClass);

struct Navigator : PMIUI::IFilterableTree {
    Navigator()
    {
        gadget->Initialize();
        kinds->showsKind = true;
    }

    ~Navigator() override
    {
        // The engine goes first, because it reaches the tree through the gadget.
        OM_delete_object(engine);
        OM_delete_object(gadget);
    }

    Portico::MFW::Coordinator* GetCoordinator() const override { return gadget->GetCoordinator(); }

    DLG_cb_data_s* GetMTDialogData() override { return &window; }

    // Without a parent the node goes to the top level.
    PmiNode* Add(PmiNode* parent, const UString& name, const UString& kind)
    {
        auto* node = OM::NewObject<PmiNode>();
        node->InitNewNode(GetCoordinator()->GetTree(), parent, name);
        node->kind = kind;
        return node;
    }

    // False when the action could not run, for instance on a column that can't be filtered.
    bool OpenFilter(PmiColumn* column) { return PMIUI::ColumnFilterAction(engine, column).Execute(); }
    bool OpenFind(PmiColumn* column) { return PMIUI::ColumnSearchAction(engine, column).Execute(); }

    UICOMP_string& Value() { return user.Control<UICOMP_string>("m_filterSearch/m_value"); }

    void Apply(UI::Comp::FilterCondition condition, const char* value)
    {
        user.Choose("m_filterSearch/m_condition", static_cast<int>(condition));
        // Selects the old value so that typing replaces it instead of adding to it.
        Value().user_select_all();
        user.Type("m_filterSearch/m_value", value);
        user.Apply();
    }

    ScriptedUser user;
    DLG_cb_data_s window {};
    PMIUI::MBDGadget* gadget = OM::NewObject<PMIUI::MBDGadget>();
    // Receives this object while it is still being built; the gadget is declared ahead of it, so
    // it exists by then.
    PMIUI::TreeFilterAndSearchHandler* engine = PMIUI::TreeFilterAndSearchHandlerFactory::Create(this);
    PmiColumn *names = OM::NewObject<PmiColumn>(), *kinds = OM::NewObject<PmiColumn>();
};

}
