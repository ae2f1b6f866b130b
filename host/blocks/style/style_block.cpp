#include "host/blocks/style/style_block.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/seen_places.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/annotation/dimension/hole_callouts.h"
#include "host/annotation/dimension/ordinate_dimension_builder.h"
#include "host/blocks/style/dimension_settings_blocks.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"
#include "host/system/message_log.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompStyle, OM::Component, OM_ATTRIBUTE(0, m_settingsButton), OM_ATTRIBUTE(1, m_agileSceneDialog),
    OM_ATTRIBUTE(2, m_hotspots), OM_ATTRIBUTE(3, m_previewObject), OM_ATTRIBUTE(4, m_settingsTitle),
    OM_ATTRIBUTE(5, m_handleVisibilityChange), OM_ATTRIBUTE(6, m_launchedFromDialogPopup),
    OM_ATTRIBUTE(7, m_visualEffectConfigurationOff), OM_ATTRIBUTE(8, m_allowOnScreenControls), OM_ATTRIBUTE(9, m_isCreating),
    OM_ATTRIBUTE(10, m_isSceneDialogShown), OM_ATTRIBUTE(11, m_leaders), OM_ATTRIBUTE(12, m_dimensionSettings), OM_ATTRIBUTE(13, m_componentTypes), OM_ATTRIBUTE(14, m_ordinateSettings), OM_ATTRIBUTE(15, m_lineSceneDialogs));

namespace {

constexpr int sideCount = 2, hotspotCount = 2 * sideCount;

// Under which the dialog takes over all settings together.
constexpr const char* allSettings = "Settings";

int FindHotspot(UICompStyle::OnScreenControlType type, int side)
{
    return sideCount * (type - UICompStyle::ExtensionLine) + side - 1;
}

}

void UICompStyle::init(OM::MethodicObject* object)
{
    Base::init(object);
    create_tree(object, true);
}

Annot::StyleBuilder* UICompStyle::GetBuilder() const { return OM::Cast<Annot::StyleBuilder>(ask_component()); }

UICOMP* UICompStyle::create_child_component(const OM::AttributeId& key)
{
    const bool isOfDimension = GetBuilder() && GetBuilder()->GetFamily<Annot::DimensionStyleBuilder>();
    if (&key == &m_ordinateSettingsAttId && !(isOfDimension && GetBuilder()->GetFamily<Annot::OrdinateStyleBuilder>()))
        return nullptr;
    return &key == &m_dimensionSettingsAttId && !isOfDimension ? nullptr : Base::create_child_component(key);
}

void UICompStyle::set_default_configuration()
{
    m_settingsButton->set_title("Settings");
    HookupTextSceneStyleBuilder(this, nullptr);
}

void UICompStyle::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    if (!m_isCreating || !GetBuilder())
        return;
    list->Set(allSettings, GetBuilder()->GetAnnotationPreferences().values, Property::TakenOver);
}

void UICompStyle::set_property(const Property::Value* value)
{
    if (value->IsNamed(allSettings)) {
        GetBuilder()->SetAnnotationPreferences({ .values = value->Get<Property::List>() });
        refresh_dialog();
    } else if (!keep_if_named(*value, { "SceneDialogApplicable" })) {
        Base::set_property(value);
    }
}

void UICompStyle::PostInheritObjectSettings() { refresh_dialog(); }

void UICompStyle::HookupTextSceneStyleBuilder(UICompStyle* style, Annot::StyleBuilder* builder)
{
    if (!style->m_dimensionSettings)
        return;
    if (!builder)
        builder = style->GetBuilder();
    DraftingUI::UICompBaseBlock::HookupToBuilderAndApplyDisablingLogic(style->m_dimensionSettings, builder);
    if (style->m_ordinateSettings)
        DraftingUI::UICompBaseBlock::HookupToBuilderAndApplyDisablingLogic(style->m_ordinateSettings, builder);
    if (const auto* callout = builder->GetFamily<Annot::HoleCalloutSettingsBuilder>())
        style->m_dimensionSettings->GetCalloutSettingsControl()->set_visibility(callout->GetFeature() != NULL_TAG);
}

UICOMP_enum* UICompStyle::GetCalloutSettingsControl() const
{
    const bool describesHoles = m_dimensionSettings && GetBuilder()->GetFamily<Annot::HoleCalloutSettingsBuilder>();
    return describesHoles ? m_dimensionSettings->GetCalloutSettingsControl() : nullptr;
}

void UICompStyle::SetComponentTypes(Tag annotation)
{
    std::pair<int, int> type;
    RM_ask_entity_type_and_subtype(annotation, type.first, type.second);
    m_componentTypes = ComponentTypes { type };
}

OM::UpdateResult UICompStyle::update()
{
    return OM::TellOwnerIf(!m_settingsButton->HasChanged() || RunSettingsDialog(false));
}

int UICompStyle::ask_num_popup_items(GIT_popup_event_s* event) { return m_settingsButton->ask_num_popup_items(event); }

int UICompStyle::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    const int count = m_settingsButton->ask_popup_items(event, items);
    if (count)
        items[0]->action = [this] {
            PerformAction([this] {
                if (RunSettingsDialog(true))
                    changed(this, UIFW_EVENT_changed);
                return true;
            });
        };
    return count;
}

// Whether the user changed something.
bool UICompStyle::RunSettingsDialog(bool fromDialogPopup)
{
    m_launchedFromDialogPopup = fromDialogPopup;
    bool hasChanged = false;
    for (const auto& [name, value] : MessageLog::Get().Take<SettingsAnswer>().value_or(SettingsAnswer()).changes)
        hasChanged |= ChangeSetting(name.c_str(), value);
    return hasChanged;
}

bool UICompStyle::ChangeSetting(const char* name, const Property::Value& value)
{
    const BuilderProperty setting = GetBuilder() ? GetBuilder()->FindSetting(name) : BuilderProperty();
    if (!setting)
        return false;
    setting.Set(value, true);
    if (auto* style = OM::Cast<Annot::DimensionStyleBuilder>(setting.GetBuilder()); style && style->IsDeviation(name))
        ShowAllDecimals(*style, value.GetString());
    refresh_dialog();
    return true;
}

void UICompStyle::SetPreviewObject(Tag annotation)
{
    m_previewObject = annotation;
    RefreshOnScreenControls(0);
}

void UICompStyle::UpdateFromCreatePreviewObject(ANNOT_annotation* annotation)
{
    SetPreviewObject(OM_ask_object_tag(annotation));
}

void UICompStyle::UpdateFromLeader(int, const Annot::LeaderList& leaders)
{
    UpdateLeaderData(leaders);
    RefreshOnScreenControls(0);
}

ANN_GBL_all_annotation_prefs_t UICompStyle::GetAllAnnotationPreferences() const
{
    return GetBuilder() ? GetBuilder()->GetAnnotationPreferences() : ANN_GBL_all_annotation_prefs_t();
}

OM::Object* UICompStyle::GetOnScreenControl(OnScreenControlType type, int index) const
{
    const bool hasHotspot = !m_hotspots.IsEmpty() && (type == ExtensionLine || type == ArrowLine);
    return hasHotspot ? m_hotspots.GetNth(FindHotspot(type, index)) : nullptr;
}

UI::FW::SceneDialog* UICompStyle::GetSceneDialogForHotspot(OnScreenControlType type, int index) const
{
    if (type == AgileSceneDialog)
        return m_agileSceneDialog;
    return m_lineSceneDialogs.IsEmpty() ? nullptr : m_lineSceneDialogs.GetNth(FindHotspot(type, index));
}

void UICompStyle::SetSceneDialogComponents(
    UICOMP*, OnScreenControlType type, int index, const std::vector<UICOMP*>& components, const std::vector<bool>&)
{
    std::vector<UICOMP*> members;
    for (UICOMP* component : components)
        if (std::ranges::find(members, component) == members.end())
            members.push_back(component);
    if (type != AgileSceneDialog && !GetSceneDialogForHotspot(type, index)) {
        m_lineSceneDialogs.SetCount(hotspotCount);
        m_lineSceneDialogs.SetNth(FindHotspot(type, index), CreateSceneDialog({}));
    } else if (type == AgileSceneDialog && !m_agileSceneDialog) {
        m_agileSceneDialog = OM::NewObject<UI::FW::SceneDialog>();
    }
    GetSceneDialogForHotspot(type, index)->SetMembers(members);
}

void UICompStyle::SetSceneDialogActive(OnScreenControlType type, int index, bool active)
{
    if (UI::FW::SceneDialog* dialog = GetSceneDialogForHotspot(type, index))
        dialog->SetActiveDialog(active && m_allowOnScreenControls);
}

void UICompStyle::RefreshOnScreenControls(int)
{
    MatchHotspots();
    for (UI::FW::Hotspot* hotspot : m_hotspots.GetRange())
        hotspot->set_visibility(m_allowOnScreenControls);
    if (m_allowOnScreenControls && !m_hotspots.IsEmpty())
        PlaceHotspots();
}

// Undo restores the array of hotspots, but revives none that was destroyed.
void UICompStyle::on_undo()
{
    for (int i = 0; i < m_hotspots.GetCount(); i++)
        if (!m_hotspots.GetNth(i))
            return RefreshOnScreenControls(0);
}

// In the middle of the extension lines, and at the arrows.
void UICompStyle::PlaceHotspots()
{
    using Components = Annot::ComponentData;
    const auto* preview = OM::TagToTypedPointer<ANNOT_annotation>(m_previewObject);
    if (!preview)
        return;
    int side = 0;
    for (const Components::Line& line : Components::GetLineComponents(m_previewObject))
        if (line.kind == Components::Line::extensionLine && side < sideCount)
            m_hotspots.GetNth(side++)->SetLocation(
                Annot::ToWorkView(*preview, line.start + (line.end - line.start) * 0.5));
    side = 0;
    for (const Components::Arrow& arrow : Components::GetArrowComponents(m_previewObject))
        if (side < sideCount)
            m_hotspots.GetNth(sideCount + side++)->SetLocation(Annot::ToWorkView(*preview, arrow.position));
}

// Only dimensions have lines for them.
void UICompStyle::MatchHotspots()
{
    const auto* preview = OM::TagToTypedPointer<ANNOT_annotation>(m_previewObject);
    const int count = preview && preview->GetEntityType() == RM_dimension ? hotspotCount : 0;
    if (count != m_hotspots.GetCount())
        m_hotspots.SetCount(count);
    for (int i = 0; i < count; i++)
        if (!m_hotspots.GetNth(i))
            m_hotspots.SetNth(i,
                UI::FW::HotspotFactory::Create({},
                    m_lineSceneDialogs.IsEmpty() ? nullptr : m_lineSceneDialogs.GetNth(i), {}, preview->GetOrigin()));
}

void UICompStyle::SetAllowOnScreenControls(bool allow)
{
    m_allowOnScreenControls = allow;
    RefreshOnScreenControls(0);
    if (!allow)
        SetSceneDialogActive(AgileSceneDialog, 0, false);
    if (m_handleVisibilityChange)
        m_handleVisibilityChange(this, allow);
}

void UICompStyle::SetHandleVisibilityChangeFn(HandleVisibilityChange function) { m_handleVisibilityChange = function; }

bool UICompStyle::UserChangeSetting(const char* builderProperty, const Property::Value& value, bool fromDialogPopup)
{
    return PerformAction([&] {
        if (!CanTakeInput() || !ChangeSetting(builderProperty, value))
            return false;
        m_launchedFromDialogPopup = fromDialogPopup;
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

}
