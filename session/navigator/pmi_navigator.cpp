// A small PMI navigator for sessions. Like the real one it is a library of its own that builds on ours.

#include "host/object_model/schema.h"
#include "host/part/part_context.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/search/search_builder.h"
#include "pmi/navigator/PMIUI_ColumnActions.h"
#include "pmi/navigator/PMIUI_MBDGadgetNode.h"
#include "pmi/navigator/PMIUI_TreeFilterAndSearchHandler.h"

namespace Quor::Session {

using Portico::MFW::Node;

namespace {

class NameColumn : public PMIUI::MBDTreeBaseColumns {
    OM_CLASS(NameColumn, PMIUI::MBDTreeBaseColumns)
public:
    UString GetColumnTitle() override { return "Name"; }

    bool GetNodeText(const Node* node, UString& text) const override
    {
        text = node->GetName();
        return true;
    }
};
OM_SCHEMA(NameColumn, OM::ModelClass);

class TextColumn : public PMIUI::MBDTreeBaseColumns {
    OM_CLASS(TextColumn, PMIUI::MBDTreeBaseColumns)
public:
    UString GetColumnTitle() override { return "Text"; }

    bool GetNodeText(const Node* node, UString& text) const override
    {
        const auto* shown =
            node->GetObjects().empty() ? nullptr : OM::TagToTypedPointer<ANNOT_annotation>(node->GetObjects().front());
        if (!shown || shown->GetTexts().empty())
            return false;
        text = TEXT_join_lines(shown->GetTexts().front());
        return true;
    }
};
OM_SCHEMA(TextColumn, OM::ModelClass);

}

// Lists the PMI that the work part holds when it starts.
class PmiNavigator : public PMIUI::MBDGadget, public PMIUI::IFilterableTree {
    OM_CLASS(PmiNavigator, PMIUI::MBDGadget)
public:
    void Initialize() override
    {
        Base::Initialize();
        m_engine = PMIUI::TreeFilterAndSearchHandlerFactory::Create(this);
        m_columns.Append(OM::NewObject<NameColumn>());
        m_columns.Append(OM::NewObject<TextColumn>());
        ListPmi(CONTEXT_ask_work_part());
    }

    std::vector<Portico::MFW::IColumn*> AskColumns() const override
    {
        const std::vector<PMIUI::MBDTreeBaseColumns*> columns = m_columns.GetRange();
        return { columns.begin(), columns.end() };
    }

    Menu AskColumnMenu(Portico::MFW::IColumn* column) override
    {
        Menu menu;
        menu.push_back(std::make_unique<PMIUI::ColumnFilterAction>(m_engine, column));
        menu.push_back(std::make_unique<PMIUI::ColumnSearchAction>(m_engine, column));
        menu.push_back(std::make_unique<PMIUI::ColumnClearFiltersAction>(m_engine, column));
        return menu;
    }

    Portico::MFW::Coordinator* GetCoordinator() const override { return Base::GetCoordinator(); }

    // It has no window.
    DLG_cb_data_s* GetMTDialogData() override { return nullptr; }

private:
    void ListPmi(Tag part)
    {
        Portico::MFW::Tree* tree = GetCoordinator()->GetTree();
        Node* root = PMIUI::MBDGadgetNodeFactory::NewNode(tree, nullptr, "PMI");
        root->Expand();
        std::vector<Tag> instances;
        for (const PMI::PmiObject* pmi : OM::AskObjectsOfPart<PMI::PmiObject>(part)) {
            PMI_ask_display_instances(pmi->GetTag(), instances);
            PMIUI::MBDGadgetNodeFactory::NewWithAssocObjs(tree, root, PMI::AskNameOfPmi(*pmi, part), instances);
        }
        GetCoordinator()->RefreshPresentations();
    }

    OM::OwnedField<PMIUI::TreeFilterAndSearchHandler> m_engine { this };
    OM::OwnedArrayField<PMIUI::MBDTreeBaseColumns> m_columns { this };
};
OM_SCHEMA(PmiNavigator, OM::ModelClass);

}
