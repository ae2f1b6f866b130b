#pragma once

#include <optional>
#include <vector>

#include "host/annotation/core/annotation_preferences.h"
#include "host/controls/buttons_and_labels.h"
#include "host/dialog/scene_dialog.h"

namespace Quor {
class UICOMP_enum;
}

namespace Quor::Annot {
class StyleBuilder;
}

namespace Quor::AnnotUI {

class UICompDimensionSettings;
class UICompOrdinateSettings;

// What the user changes in the settings dialog, which the block's button opens.
struct SettingsAnswer {
    std::vector<std::pair<std::string, Property::Value>> changes;
};

// Shows and changes the style of an annotation: its builder is an Annot::StyleBuilder. On the preview it carries the
// on-screen controls: a hotspot at each line of a dimension, and the agile dialog beside the resting cursor.
class UICompStyle : public UICOMP {
    OM_CLASS(UICompStyle, UICOMP)
public:
    // Used as (type, index): (3,0), (2,1), (2,2), (1,1), (1,2).
    enum OnScreenControlType { ExtensionLine = 1, ArrowLine = 2, AgileSceneDialog = 3 };

    // Title of the settings dialog.
    void SetSettingsTitle(const UString& title) { m_settingsTitle = title; }
    const UString& GetSettingsTitle() const { return m_settingsTitle; }

    // The button that opens the settings; last field of the on-screen row.
    UICOMP* GetTrailingField() const { return m_settingsButton; }

    // The fields on the screen; none unless the style is that of a dimension.
    UICompDimensionSettings* GetDimensionSettings() const { return m_dimensionSettings; }

    // None unless it is that of an ordinate dimension.
    UICompOrdinateSettings* GetOrdinateSettings() const { return m_ordinateSettings; }

    // None unless the dimension can be a hole callout.
    UICOMP_enum* GetCalloutSettingsControl() const;

    // Type and subtype of the annotations whose settings are shown.
    using ComponentTypes = std::vector<std::pair<int, int>>;
    void SetComponentTypes(const ComponentTypes& types) { m_componentTypes = types; }
    void SetComponentTypes(Tag annotation);
    const ComponentTypes& GetComponentTypes() const { return m_componentTypes; }

    // The fields read the builder again, after it has inherited settings.
    void PostInheritObjectSettings();

    // Binds the fields to this builder, or for none to the block's own; they offer the settings of its picked hole.
    static void HookupTextSceneStyleBuilder(UICompStyle* style, Annot::StyleBuilder* builder);

    // Preview annotation and builder

    // Annotation that the on-screen controls belong to, 0 none.
    void SetPreviewObject(Tag annotation);

    // A new preview: takes it over and refreshes the controls.
    void UpdateFromCreatePreviewObject(ANNOT_annotation* annotation);

    // Whether the settings are those of a new annotation.
    void SetCreateMode(bool creating) { m_isCreating = creating; }

    // The leaders whose style the settings show.
    void UpdateLeaderData(const Annot::LeaderList& leaders) { m_leaders = leaders.GetLeaderList(); }
    const std::vector<Annot::LeaderDefinition>& GetLeaderData() const { return m_leaders; }

    // Writes pending changes of the settings. Here there are none: each was written at once.
    void UpdateBuilderForCommit() {}

    // After a leader change; kind as the leader block reports it.
    void UpdateFromLeader(int changeKind, const Annot::LeaderList& leaders);

    // What the builder holds.
    ANN_GBL_all_annotation_prefs_t GetAllAnnotationPreferences() const;

    // The settings were opened from the dialog's context menu.
    bool IsLaunchedFromDialogPopup() const { return m_launchedFromDialogPopup; }

    // True: the dialog leaves leader and origin alone.
    bool IsVisualEffectConfigurationOff() const { return m_visualEffectConfigurationOff; }
    void SetVisualEffectConfigurationOff(bool off) { m_visualEffectConfigurationOff = off; }

    // On-screen controls

    // Type 1 and 2, index 1 and 2: a hotspot while the preview is a dimension, else none.
    OM::Object* GetOnScreenControl(OnScreenControlType type, int index) const;

    // (3,0) is the agile scene dialog; none until components were handed over.
    UI::FW::SceneDialog* GetSceneDialogForHotspot(OnScreenControlType type, int index) const;

    // Makes the scene dialog, or replaces its content; a component given twice counts once, at its first place; the
    // flags have no effect.
    void SetSceneDialogComponents(UICOMP* dialog, OnScreenControlType type, int index,
        const std::vector<UICOMP*>& components, const std::vector<bool>& flags);

    void SetSceneDialogActive(OnScreenControlType type, int index, bool active);

    // Hotspots and scene dialogs follow the preview; option is 0.
    void RefreshOnScreenControls(int option);

    // The dialog, which shows and hides the agile scene dialog itself, says so.
    void NotifySceneDialog(bool shown) { m_isSceneDialogShown = shown; }
    bool IsSceneDialogShown() const { return m_isSceneDialogShown; }

    // False hides all of them.
    void SetAllowOnScreenControls(bool allow);

    // Called whenever the controls are shown or hidden; true: it did so for its handles.
    void SetHandleVisibilityChangeFn(bool (*function)(UICompStyle* style, bool visible));

    // The user changes a setting of the builder, or of one of its parts, in the settings dialog.
    bool UserChangeSetting(const char* builderProperty, const Property::Value& value, bool fromDialogPopup = false);

    void init(OM::MethodicObject* object) override;
    UICOMP* create_child_component(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    void on_undo() override;

    // The style of a new annotation is that of the next one, as long as the command lasts.
    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

    OM::UpdateResult update() override;

    // "Settings", which opens the settings dialog too.
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

private:
    using HandleVisibilityChange = bool (*)(UICompStyle* style, bool visible);

    Annot::StyleBuilder* GetBuilder() const;
    void MatchHotspots();
    void PlaceHotspots();
    bool ChangeSetting(const char* name, const Property::Value& value);
    bool RunSettingsDialog(bool fromDialogPopup);

    OM_CHILD(UICOMP_button, m_settingsButton);
    OM_CHILD(UI::FW::SceneDialog, m_agileSceneDialog);
    OM_CHILDREN(UI::FW::Hotspot, m_hotspots);  // Two extension lines, then two arrow lines
    OM_TAG(m_previewObject);
    OM_MEMBER(UString, m_settingsTitle);
    OM_MEMBER(HandleVisibilityChange, m_handleVisibilityChange) = nullptr;
    OM_MEMBER(bool, m_launchedFromDialogPopup) = false;
    OM_MEMBER(bool, m_visualEffectConfigurationOff) = false;
    OM_MEMBER(bool, m_allowOnScreenControls) = true;
    OM_MEMBER(bool, m_isCreating) = false;
    OM_MEMBER(bool, m_isSceneDialogShown) = false;
    OM_MEMBER(std::vector<Annot::LeaderDefinition>, m_leaders);
    OM_CHILD(UICompDimensionSettings, m_dimensionSettings);
    OM_MEMBER(ComponentTypes, m_componentTypes);
    OM_CHILD(UICompOrdinateSettings, m_ordinateSettings);
    OM_REFERENCES(UI::FW::SceneDialog, m_lineSceneDialogs);  // In the order of the hotspots
};

}
