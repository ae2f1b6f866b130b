#include "pmi/attribute/PMIUI_UICompPmiTrackingProperties.h"

#include <numeric>

#include "common/builder_start.h"
#include "host/dialog/command.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/attributes.h"
#include "host/interfaces/builder_collections.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

using namespace UI::FW;
using PartUI::MultiColumnList;

namespace {

enum Column { checkColumn = 0, nameColumn = 1 };

constexpr const char* checked = "checkbox_redcheck";
constexpr const char* unchecked = "checkbox_unchecked";

constexpr const char* memoryName = "InheritPmiTracking";

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompPmiTrackingProperties",
    "Drafting:Format->PMI->InheritPMITracking" };

// The name under which the find text is remembered, and another one that is read as well.
UString FindTextName() { return Localize("FindStringforDialMem", "FindString"); }
UString OtherFindTextName() { return Localize("FindStringforDialMemory", "FindString"); }

std::u32string InLowerCase(const UString& text)
{
    std::u32string characters = text.characters();
    std::ranges::transform(characters, characters.begin(), TEXT_unicode_to_lower);
    return characters;
}

bool IsChecked(const MultiColumnList& list, int rowId) { return list.GetCellText(rowId, checkColumn) == checked; }

void Check(MultiColumnList& list, int rowId, bool isTracked)
{
    list.SetCellText(rowId, checkColumn, isTracked ? checked : unchecked);
}

void SwitchOver(MultiColumnList& list, int rowId)
{
    Check(list, rowId, !IsChecked(list, rowId));
    list.changed(&list, UIFW_EVENT_changed);
}

}

// Start

void UICompPmiTrackingProperties::init(OM::MethodicObject* object)
{
    Base::init(object);
    SetBuilder(StartBuilder(&JA::AnnotationManager::CreatePmiTrackingPropertiesBuilder, NULL_TAG,
        "Create PmiTrackingPropertiesBuilder failed"));
    create_tree(ask_builder(), object != nullptr);

    constexpr int width = 365, height = 420;
    ask_ui_options()->Set(UIFW_options::keepsLayout, false);
    ask_ui_options()->SetDialogWidth(width);
    ask_ui_options()->SetDialogHeight(height);
}

PMI::PmiTrackingPropertiesBuilder* UICompPmiTrackingProperties::GetTrackingBuilder() const
{
    auto* builder = OM::Cast<PMI::PmiTrackingPropertiesBuilder>(ask_builder());
    ERROR_check(builder != nullptr, "builder != NULL");
    return builder;
}

void UICompPmiTrackingProperties::set_default_configuration()
{
    set_title(Localize("InheritPMITrackingTitle", "Inherit PMI Tracking"));
    m_group->set_title(Localize("GroupTitle", "Properties"));
    m_group->set_members({ m_findLabel, m_findProperty, m_refreshButton, m_propertiesList, m_loadDefaultSettings });
    m_versionUp->set_title(Localize("VersionUpTitle", "Version Up"));
    m_versionUp->set_members({ m_updateTrackingProperties });
    m_versionUp->set_group_expanded_state(false);
    ConfigureFinding();
    ConfigureList();
    ConfigureButtons();
}

void UICompPmiTrackingProperties::ConfigureFinding()
{
    m_findLabel->set_title(Localize("FindTitle", "Find"));
    m_findLabel->set_icon("find");
    SetLogicalProperty(m_findLabel, "DisplayBitmapLabel", true);

    m_findProperty->set_title("");  // The label beside it says it
    m_findProperty->set_icon("find_sc");
    m_findProperty->set_presentation_style(UICOMP_string::findField);
    m_findProperty->SetReadWrite(false);
    SetLogicalProperty(m_findProperty, "RetainValue", true);
    SetEnumProperty(m_findProperty, "Width", 1);

    m_refreshButton->set_title("");
    m_refreshButton->set_icon("clear_sc");
    m_refreshButton->SetTooltipText(Localize(
        "RefreshButtonTooltip", "Displays all the properties in the part for PMI which are inherited to a drawing."));
    m_refreshButton->set_sensitivity(!m_findProperty->ask_value().empty());

    constexpr int gap = 6;
    UIFW_dialog_layout& field = *m_findProperty->ask_dialog_layout();
    field.set_top_attachment(nullptr);
    field.set_left_attachment(m_findLabel, gap);
    field.set_right_attachment(m_refreshButton, gap);
    UIFW_dialog_layout& button = *m_refreshButton->ask_dialog_layout();
    button.set_top_attachment(nullptr);
    button.set_right_attachment(nullptr);
}

void UICompPmiTrackingProperties::ConfigureList()
{
    constexpr int checkWidth = 58, nameWidth = 320, maximumHeight = 10000;
    MultiColumnList* list = m_propertiesList;
    SetIntProperty(list, "NumberOfFrozenColumns", 0);
    SetStringsProperty(list, "ColumnTitles",
        { Localize("PropertiesListColumnTitlesOptions1", "Tracking"),
            Localize("PropertiesListColumnTitlesOptions2", "Properties") });
    SetStringsProperty(list, "ColumnIcons", { Localize("PropertiesListColumnIconOptions1", "No") });
    SetStlVectorProperty(list, "ColumnWidths", { checkWidth, nameWidth });
    SetLogicalProperty(list, "ResizeHeightWithDialog", true);
    SetIntProperty(list, "MaximumHeight", maximumHeight);
    list->SetColumnKeys({ "Tracking", "Property" });
    list->SetColumnTypes({ MultiColumnList::iconColumn, MultiColumnList::textColumn });
    list->SetColumnOptions({ "No", "No" });
    list->SetColumnFlags({ true, false });
    list->SetCanEditInPlaceCallback([list](int rowId, int column) { CanEditInPlaceCallback(list, rowId, column); });
    list->SetPopupMenu({ { nat110("Enable"), [this] { MarkSelectedRows(true); } },
        { nat110("Disable"), [this] { MarkSelectedRows(false); } } });
}

void UICompPmiTrackingProperties::ConfigureButtons()
{
    m_loadDefaultSettings->set_title(Localize("LoadDefaultSettingsTitle", "Load Default Settings"));
    m_loadDefaultSettings->set_icon("inherit_parameter");
    m_loadDefaultSettings->SetTooltipText(Localize("LoadDefaultSettingsTooltip",
        "Loads the default settings for the properties for PMI which are inherited to drawings."));
    m_updateTrackingProperties->set_title(Localize("UpdateTrackingPropertiesTitle", "Update Tracking Properties"));
    SetStringProperty(m_updateTrackingProperties, "BalloonTooltipText",
        Localize("UpdateTrackingPropertiesBalloonTooltipText",
            "Updates tracking properties for Inherit PMI in the drawing."));
}

void UICompPmiTrackingProperties::dialog_post_constructor(DLG_cb_data_s* dialogData)
{
    ERROR_check(dialogData != nullptr, "dialogData != NULL");
    Base::dialog_post_constructor(dialogData);
    const PMI::PmiTrackingPropertiesBuilder* builder = GetTrackingBuilder();
    if (!builder)
        return;
    if (m_findProperty->ask_value().empty())
        InitFromBuilder();
    if (builder->AskVersionUp().empty())
        HideVersionUp();
}

void UICompPmiTrackingProperties::HideVersionUp()
{
    m_updateTrackingProperties->set_visibility(false);
    m_versionUp->set_visibility(false);
}

// The list

void UICompPmiTrackingProperties::InitFromBuilder()
{
    if (const PMI::PmiTrackingPropertiesBuilder* builder = GetTrackingBuilder())
        InitFromPropertyData(builder->AskPropertyData());
}

void UICompPmiTrackingProperties::InitFromPropertyData(const std::vector<CheckListPropertyData>& properties)
{
    std::vector<UString> rows;
    rows.reserve(properties.size());
    for (const CheckListPropertyData& property : properties)
        rows.push_back((property.state == CheckListPropertyData::tracked ? checked : unchecked)
            + m_propertiesList->GetRowDelimiterString() + property.name);
    std::vector<int> ids(rows.size());
    std::iota(ids.begin(), ids.end(), 1);
    m_propertiesList->SetRows(rows, ids);
}

void UICompPmiTrackingProperties::FindProperties(const UString& text)
{
    const std::u32string wanted = InLowerCase(text);
    std::vector<CheckListPropertyData> found = GetTrackingBuilder()->AskPropertyData();
    std::erase_if(found,
        [&](const CheckListPropertyData& property) { return InLowerCase(property.name).find(wanted) == wanted.npos; });
    InitFromPropertyData(found);
    m_refreshButton->set_sensitivity(!text.empty());
}

void UICompPmiTrackingProperties::ShowAllProperties()
{
    m_findProperty->set_value("");
    m_refreshButton->set_sensitivity(false);
    InitFromBuilder();
}

int UICompPmiTrackingProperties::RefreshButton()
{
    std::vector<CheckListPropertyData> shown;
    for (const int row : m_propertiesList->GetRowIds())
        shown.push_back({ m_propertiesList->GetCellText(row, nameColumn), {},
            IsChecked(*m_propertiesList, row) ? CheckListPropertyData::tracked : CheckListPropertyData::untracked });
    GetTrackingBuilder()->SetPropertyData(shown);
    ShowAllProperties();
    return 0;
}

// Check marks

bool UICompPmiTrackingProperties::CanEditInPlaceCallback(MultiColumnList* list, int rowId, int column)
{
    if (column == checkColumn)
        SwitchOver(*list, rowId);
    return false;
}

void UICompPmiTrackingProperties::ListActivateCallback(MultiColumnList* list, int rowId, int column, int notification)
{
    constexpr int selected = 0, activated = 4;
    if (rowId && list && OM::Cast<UICompPmiTrackingProperties>(list->ask_parent()) && column == checkColumn
        && (notification == selected || notification == activated))
        SwitchOver(*list, rowId);
}

void UICompPmiTrackingProperties::MarkSelectedRows(bool isTracked)
{
    for (const int row : m_propertiesList->GetSelectedRowIds())
        Check(*m_propertiesList, row, isTracked);
    changed(m_propertiesList, UIFW_EVENT_changed);
}

void UICompPmiTrackingProperties::JournalChangedProperties()
{
    PMI::PmiTrackingPropertiesBuilder* builder = GetTrackingBuilder();
    if (!builder)
        return;
    const auto& journalled = Journalled<JA::PmiTrackingPropertiesBuilder>();
    for (const int row : m_propertiesList->GetSelectedRowIds()) {
        const UString name = m_propertiesList->GetCellText(row, nameColumn);
        const bool isTracked = IsChecked(*m_propertiesList, row);
        if (const int index = builder->FindTrackedProperty(name); index >= 0 && builder->IsTracked(index) != isTracked)
            journalled.SetPropertyTracking(builder, name, isTracked);
    }
}

OM::UpdateResult UICompPmiTrackingProperties::update()
{
    PMI::PmiTrackingPropertiesBuilder* builder = GetTrackingBuilder();
    if (!builder)
        return OM::UpdateResult::handled;
    if (m_propertiesList->HasChanged()) {
        JournalChangedProperties();
    } else if (m_loadDefaultSettings->HasChanged()) {
        Journalled<JA::PmiTrackingPropertiesBuilder>().LoadDefaultSettings(builder);
        ShowAllProperties();
    } else if (m_findProperty->HasChanged()) {
        FindProperties(m_findProperty->ask_value());
    } else if (m_refreshButton->HasChanged()) {
        RefreshButton();
    } else if (m_updateTrackingProperties->HasChanged()) {
        Journalled<JA::PmiTrackingPropertiesBuilder>().UpdateTrackingProperties(builder);
        HideVersionUp();
        ShowAllProperties();
    }
    return OM::UpdateResult::tellOwner;
}

int UICompPmiTrackingProperties::on_apply() { return GetTrackingBuilder() ? Base::on_apply() : 0; }

// Memory

void UICompPmiTrackingProperties::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    if (!ask_builder())
        return;
    Property::List own;
    own.Set(STR_intern(FindTextName().utf8_str()), m_findProperty->ask_value());
    list->Set(memoryName, own, Property::Remembered);
}

void UICompPmiTrackingProperties::set_property(const Property::Value* value)
{
    if (!value->IsNamed(memoryName)) {
        Base::set_property(value);
        return;
    }
    for (const Property::List::Entry& entry : value->Get<Property::List>()) {
        const UString name = entry.value.GetPrivateName();
        if (name == FindTextName() || name == OtherFindTextName()) {
            m_findProperty->set_value(entry.value.GetString());
            FindProperties(entry.value.GetString());
        }
    }
}

}
