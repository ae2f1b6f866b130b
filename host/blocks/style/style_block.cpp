#include "host/blocks/style/style_block.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/style_builder.h"
#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"
#include "host/system/message_log.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompStyle, OM::Component, OM_ATTRIBUTE(0, m_settingsButton), OM_ATTRIBUTE(1, m_agileSceneDialog),
    OM_ATTRIBUTE(2, m_hotspots), OM_ATTRIBUTE(3, m_previewObject), OM_ATTRIBUTE(4, m_settingsTitle),
    OM_ATTRIBUTE(5, m_handleVisibilityChange), OM_ATTRIBUTE(6, m_launchedFromDialogPopup),
    OM_ATTRIBUTE(7, m_visualEffectConfigurationOff), OM_ATTRIBUTE(8, m_allowOnScreenControls), OM_ATTRIBUTE(9, m_isCreating),
    OM_ATTRIBUTE(10, m_hasOpenChanges), OM_ATTRIBUTE(11, m_isSceneDialogShown), OM_ATTRIBUTE(12, m_leaders));

namespace {

constexpr int hotspotCount = 4;

}

void UICompStyle::init(OM::MethodicObject* object)
{
    Base::init(object);
    create_tree(object, true);
}

void UICompStyle::set_default_configuration() { m_settingsButton->set_title("Settings"); }

OM::UpdateResult UICompStyle::update()
{
    return OM::TellOwnerIf(!m_settingsButton->ask_event() || RunSettingsDialog());
}

// Whether the user changed something.
bool UICompStyle::RunSettingsDialog()
{
    m_launchedFromDialogPopup = false;
    bool hasChanged = false;
    for (const auto& [name, value] : MessageLog::Get().Take<SettingsAnswer>().value_or(SettingsAnswer()).changes)
        hasChanged |= ChangeSetting(name.c_str(), value);
    return hasChanged;
}

bool UICompStyle::ChangeSetting(const char* name, const Property::Value& value)
{
    const auto* builder = OM::Cast<Annot::StyleBuilder>(ask_component());
    const BuilderProperty setting = builder ? builder->FindSetting(name) : BuilderProperty();
    if (!setting)
        return false;
    setting.Set(value, true);
    m_hasOpenChanges = true;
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
    const auto* builder = OM::Cast<Annot::StyleBuilder>(ask_component());
    return builder ? builder->GetAnnotationPreferences() : ANN_GBL_all_annotation_prefs_t();
}

OM::Object* UICompStyle::GetOnScreenControl(OnScreenControlType type, int index) const
{
    const bool hasHotspot = !m_hotspots.IsEmpty() && (type == ExtensionLine || type == ArrowLine);
    return hasHotspot ? m_hotspots.GetNth(2 * (type - ExtensionLine) + index - 1) : nullptr;
}

UI::FW::SceneDialog* UICompStyle::GetSceneDialogForHotspot(OnScreenControlType type, int) const
{
    return type == AgileSceneDialog ? m_agileSceneDialog.Get() : nullptr;
}

void UICompStyle::SetSceneDialogComponents(
    UICOMP*, OnScreenControlType type, int, const std::vector<UICOMP*>& components, const std::vector<bool>&)
{
    if (type != AgileSceneDialog)
        return;
    std::vector<UICOMP*> members;
    for (UICOMP* component : components)
        if (std::ranges::find(members, component) == members.end())
            members.push_back(component);
    if (!m_agileSceneDialog)
        m_agileSceneDialog = OM::NewObject<UI::FW::SceneDialog>();
    m_agileSceneDialog->SetMembers(members);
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
}

// Only dimensions have lines for them.
void UICompStyle::MatchHotspots()
{
    const auto* preview = OM::TagToTypedPointer<ANNOT_annotation>(m_previewObject);
    const int count = preview && preview->GetEntityType() == RM_dimension ? hotspotCount : 0;
    if (count < m_hotspots.GetCount())
        m_hotspots.SetCount(count);
    while (m_hotspots.GetCount() < count)
        m_hotspots.Append(UI::FW::HotspotFactory::Create({}, nullptr, {}, preview->GetOrigin()));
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
