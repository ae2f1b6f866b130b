#include "pmi/tools/PMIUI_UICompNavigateToModelView.h"

#include "host/dialog/command.h"
#include "host/dialog/named_properties.h"
#include "host/display/views.h"
#include "host/pmi/tools/model_view_order.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

using namespace UI::FW;
using PartUI::MultiColumnList;

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompNavigateToModelView",
    "MB3->Navigate to Model View -> More..." };

}

void UICompNavigateToModelView::init(OM::MethodicObject* pmi)
{
    Base::init(pmi);
    UIFW_options* options = ask_ui_options();
    if (!options)
        return;
    options->Set(UIFW_options::actsAtOnce, true);
    create_tree(nullptr, pmi);
    options->SetDialogWidth(200);
}

void UICompNavigateToModelView::set_default_configuration()
{
    set_title(Localize("navigateToModelViewTitle", "Navigate to Model View"));
    m_modelViews->set_members({ m_modelViewsList });
    SetStringProperty(m_modelViews, "Title", Localize("modelViewsTitle", "Model Views"));

    SetStringsProperty(m_modelViewsList, "ColumnTitles",
        { Localize("modelViewsListTitlesValues1", ""), Localize("modelViewsListTitlesValues2", "Name") });
    m_modelViewsList->SetColumnTypes({ MultiColumnList::iconColumn, MultiColumnList::textColumn });
    m_modelViewsList->SetColumnFlags({ 1, 0 });
    m_modelViewsList->SetRowDelimiterString("~");
    SetLogicalProperty(m_modelViewsList, "ResizeHeightWithDialog", true);
    SetLogicalProperty(m_modelViewsList, "MultipleSelection", false);
    SetIntProperty(m_modelViewsList, "Height", 225);
    SetIntProperty(m_modelViewsList, "MaximumHeight", 0);
    SetIntProperty(m_modelViewsList, "NumberOfFrozenColumns", 0);
    SetStlVectorProperty(m_modelViewsList, "ColumnWidths", { 10, 190 });
}

const char* UICompNavigateToModelView::AskBlockName()
{
    return GetClassId() == ThisClassId ? "NavigateToModelView" : Base::AskBlockName();
}

void UICompNavigateToModelView::PopulateModelViewsList()
{
    if (!m_modelViewsList)
        return;
    const Tag workView = DSS_VIEW_ask_work_view();
    std::vector<UString> rows;
    std::vector<int> views;
    for (const Tag view : PMINAV::PMINAV_ListOfModelViews(OM_ask_object_tag(ask_component()))) {
        const UString& name = OM::TagToTypedPointer<VIEW_base>(view)->GetUserName();
        rows.push_back(AskViewIcon(view) + m_modelViewsList->GetRowDelimiterString() + name
            + (view == workView ? Localize("workViewAppendedText", " (Work)") : UString()));
        views.push_back(static_cast<int>(view));
    }
    m_modelViewsList->SetRows(rows, views);
    m_modelViewsList->SetRowState(static_cast<int>(workView), MultiColumnList::boldRow);
}

OM::UpdateResult UICompNavigateToModelView::update()
{
    if (const std::vector<int> picked = m_modelViewsList->GetSelectedRowIds();
        m_modelViewsList->HasChanged() && !picked.empty()) {
        PMINAV::PMINAV_NavigateToPmiInModelView(OM_ask_object_tag(ask_component()), static_cast<Tag>(picked.front()));
        PopulateModelViewsList();
    }
    return OM::UpdateResult::tellOwner;
}

}
