#pragma once

#include "host/blocks/style/font_and_color_fields.h"
#include "host/controls/group.h"
#include "host/controls/toggles.h"
#include "host/math/points_and_matrices.h"

namespace Quor::Display {

// Where a section cuts: along a plane, along that and a second one behind it, or along a box.
class DynamicSectionBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(DynamicSectionBuilder, JAX_BASE_BUILDER)
public:
    enum Type { onePlane, twoPlanes, box };
    enum DisplayMethod { section, planeOnly };

    VALUE(int, Type);
    VALUE(int, DisplayMethod);
    VALUE(double, NormalX);
    VALUE(double, NormalY);
    VALUE(double, NormalZ);
    VALUE(double, Offset);  // From the origin
    VALUE(double, Thickness);
    VALUE(double, BoxLowX);
    VALUE(double, BoxLowY);
    VALUE(double, BoxLowZ);
    VALUE(double, BoxHighX);
    VALUE(double, BoxHighY);
    VALUE(double, BoxHighZ);
    VALUE(bool, ShowSectionCurves);
    VALUE(int, CurveColor);
    VALUE(int, CapColor);

    DynamicSectionBuilder();

    bool IsBox() const { return m_Type == box; }
    void SetBox(const Math::Point3& low, const Math::Point3& high);
    void ResetBox();

    // False for a normal without length, or a box without volume.
    bool HasShape() const;

    // Of the first plane, or the top of the box; the third axis is the normal.
    Math::Matrix3 GetAxes() const;
    double GetHeight() const { return IsBox() ? GetBoxHighZ() : GetOffset(); }
};

}

namespace Quor::DisplayUI {

// Base of the dialogs that section a view.
class UICompDynamicSection : public UICOMP {
    OM_CLASS(UICompDynamicSection, UICOMP)
public:
    enum DragMode { released, dragging };
    struct UpdateContext {
        enum Change { boundsChanged = 1, planeChanged = 2 };
        int change;
    };

    void init(OM::MethodicObject* input) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    int ask_num_types() override;
    int ask_types(
        int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons) override;
    OM::UpdateResult update() override;

    // Base: one that changes nothing when it is committed.
    virtual JAX_BASE_BUILDER* CreateBuilder(OM::MethodicObject* input, bool& edit);

    // The user has moved a plane or a side of the box; UpdateDialog follows.
    virtual void OnPlaneModified(DragMode) {}

    // Shows the fields of the type.
    virtual void UpdateDialog(const UpdateContext& context);

protected:
    static bool HasChanged(const UICOMP* child) { return child->ask_event() != UIFW_EVENT_none; }
    std::vector<UICOMP*> GetPlaneFields() const;
    std::vector<UICOMP*> GetBoxFields() const;

    OM_CHILD(UICOMP_group, m_nameGroup);
    OM_CHILD(UICOMP_group, m_planeGroup);
    OM_CHILD(UICOMP_double, m_normalX);
    OM_CHILD(UICOMP_double, m_normalY);
    OM_CHILD(UICOMP_double, m_normalZ);
    OM_CHILD(UICOMP_double, m_offset);
    OM_CHILD(UICOMP_double, m_thickness);
    OM_CHILD(UICOMP_group, m_boxGroup);
    OM_CHILD(UICOMP_double, m_boxLowX);
    OM_CHILD(UICOMP_double, m_boxLowY);
    OM_CHILD(UICOMP_double, m_boxLowZ);
    OM_CHILD(UICOMP_double, m_boxHighX);
    OM_CHILD(UICOMP_double, m_boxHighY);
    OM_CHILD(UICOMP_double, m_boxHighZ);
    OM_CHILD(UICOMP_group, m_displayGroup);
    OM_CHILD(UICOMP_enum, m_displayMethod);
    OM_CHILD(UI::Comp::ColorPicker, m_capColor);
    OM_CHILD(UICOMP_group, m_curveGroup);
    OM_CHILD(UICOMP_toggle, m_showSectionCurves);
    OM_CHILD(UI::Comp::ColorPicker, m_curveColor);

private:
    void ShowFieldsOfType();
};

}
