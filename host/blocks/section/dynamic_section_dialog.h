#pragma once

#include "host/blocks/style/font_and_color_fields.h"
#include "host/controls/dimension_fields.h"
#include "host/controls/group.h"
#include "host/controls/selection.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"
#include "host/geometry/dynamic_section_builder.h"

namespace Quor::UI::FW {

// Marks a dialog whose values the user also drags in the graphics window.
class IManipListener {
public:
    virtual ~IManipListener() = default;
};

}

namespace Quor::DisplayUI {

// The sides of a box section, each with a handle in its middle; bound to a Display::SectionBoxBuilder.
class UICompSectionBox : public UICOMP {
    OM_CLASS(UICompSectionBox, UICOMP)
public:
    void init(OM::MethodicObject* box) override;
    void set_default_configuration() override;
    void set_handle_visibility(bool flag, bool show) override;
    void PlaceHandles();

private:
    // In the order of a BOX3_box.
    std::array<UICOMP_linear_dim*, 6> GetSides() const;

    OM_CHILD(UICOMP_linear_dim, m_lowX);
    OM_CHILD(UICOMP_linear_dim, m_highX);
    OM_CHILD(UICOMP_linear_dim, m_lowY);
    OM_CHILD(UICOMP_linear_dim, m_highY);
    OM_CHILD(UICOMP_linear_dim, m_lowZ);
    OM_CHILD(UICOMP_linear_dim, m_highZ);
};

// Base of the dialogs that section a view by planes or a box, which the user picks, types or drags.
class UICompDynamicSection : public UICOMP {
    OM_CLASS(UICompDynamicSection, UICOMP)
public:
    enum DragMode { released, dragging };
    struct UpdateContext {
        enum Change { boundsChanged = 1, planeChanged = 2 };
        int change = 0;
    };

    void init(OM::MethodicObject* input) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    int ask_num_types() override;
    int ask_types(
        int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons) override;
    int ask_num_dialog_items() override;
    void ask_dialog_items(MT_item_s* items) override;

    OM::UpdateResult update() override;
    void type_changed(int type) override;
    void reactivate() override;

    void preview() override { m_isPreviewShown = true; }
    void delete_preview() override { m_isPreviewShown = false; }

    // The section curves that the graphics window shows.
    std::vector<Headless::Shape> AskPreview() const;

    // Called by init, which binds the dialog to the answer.
    virtual Display::DynamicSectionBuilder* CreateBuilder(OM::MethodicObject* input, bool& edit) = 0;

    // While update runs: the user has moved a plane or a side of the box. UpdateDialog follows.
    virtual void OnPlaneModified(DragMode) {}

    // Brings section, fields and handles up to date with the type and the place of planes or box.
    virtual void UpdateDialog(const UpdateContext& context);

protected:
    bool IsPlaneOnly() const;

    // The planes or the box go back to where they start.
    void SetDefaults();

    void ShowSectionCurvePreview(bool show);
    void PopUpNonAssociativityInfoDialog();
    void ManageUIComponentVisibilityForAssociativeSettings();

    OM_CHILD(UICOMP_group, m_nameGroup);
    OM_CHILD(UICOMP_string, m_sectionName);

    OM_CHILD(UICOMP_group, m_planeGroup);
    OM_CHILD(UICOMP_selection, m_reference);
    OM_CHILD(UICOMP_toggle, m_followsReference);
    OM_CHILD(UICOMP_group, m_normalGroup);
    OM_CHILD(UICOMP_double, m_normalX);
    OM_CHILD(UICOMP_double, m_normalY);
    OM_CHILD(UICOMP_double, m_normalZ);
    OM_CHILD(UICOMP_button, m_reverse);
    OM_CHILD(UICOMP_linear_dim, m_offset);

    OM_CHILD(UICOMP_group, m_multiPlaneGroup);
    OM_CHILD(UICOMP_linear_dim, m_thickness);
    OM_CHILD(UICompSectionBox, m_box);
    OM_CHILD(UICOMP_button, m_resetBox);

    OM_CHILD(UICOMP_group, m_displayGroup);
    OM_CHILD(UICOMP_enum, m_displayMethod);
    OM_CHILD(UI::Comp::ColorPicker, m_capColor);
    OM_CHILD(UICOMP_toggle, m_showInterference);
    OM_CHILD(UI::Comp::ColorPicker, m_interferenceColor);

    OM_CHILD(UICOMP_group, m_curveGroup);
    OM_CHILD(UICOMP_toggle, m_showSectionCurves);
    OM_CHILD(UICOMP_enum, m_curveColoring);
    OM_CHILD(UI::Comp::ColorPicker, m_curveColor);
    OM_CHILD(UI::Comp::LineFont, m_curveFont);
    OM_CHILD(UICOMP_integer, m_curveLayer);

private:
    Display::DynamicSectionBuilder& GetSectionBuilder() const;
    std::vector<UICOMP*> GetGroups() const;
    void ConfigurePlanes();
    void ConfigureAppearance();

    // The event of the field or button that has moved the section, once the builder has followed it.
    UIFW_EVENT_t TakeMove();
    void Detach();
    void ShowPlacement();
    void ShowFieldsOfType();
    void ShowCurveSettings();

    OM::Field<bool> m_isPreviewShown { this };
};

}
