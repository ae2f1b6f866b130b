#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/plane/AnnotUI_UICompPMIPlane.h"
#include "host/blocks/hatch/hatch_fill_settings_block.h"
#include "host/controls/component_list.h"
#include "host/controls/dimension_fields.h"
#include "host/controls/group.h"
#include "host/controls/toggles.h"
#include "pmi/region/PMIUI_UICompArbitraryAreaSeed.h"

namespace Quor::PMIUI {

// The dialog "PMI Region": marks an area of the model. It is opened on nothing, on a region, or on the request of a
// datum target. Its preview is a region of its own, also while it edits one.
class UICompRegion : public AnnotUI::UICompGlue {
    OM_CLASS(UICompRegion, AnnotUI::UICompGlue)
public:
    // Life of the dialog

    void init(OM::MethodicObject* input) override;
    const char* ask_property_name_by_attribute(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    void preview() override;
    void delete_preview() override;
    int on_apply() override;
    void set_in_use(bool inUse) override;

    Tag GetPreviewRegionTag() const { return m_previewRegionTag; }
    void SetPreviewRegionTag(Tag region) { m_previewRegionTag = region; }

    // What the user may do in it

    int ask_num_types() override;
    int ask_types(
        int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons) override;
    void type_changed(int type) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    bool value_changed(UIFW_observer* observer, double* values, int count, UIFW_EVENT_t event) override;
    UIFW_STEP_t step_status(UICOMP* child) override;
    void focus_notify(OM::Object* object, bool gained) override;

    // The areas of an arbitrary region

    // The last row, in which the user defines the next area.
    UICompArbitraryAreaSeed* GetNewArea() const { return m_newArea; }
    void SetNewArea(UICompArbitraryAreaSeed* area) { m_newArea = area; }

    // Without an area, the row becomes that last one.
    UICOMP* CreateListItemCb(OM::MethodicObject* area, TEXT_lines_s& columnTexts);

    // False for the last row, which stays.
    bool DeleteListItemCb(UICOMP* row, int index);

protected:
    bool CanCreatePreviewObject() override { return false; }
    Tag CreatePreviewObject(const Annot::GlueBuilderData&) override { return NULL_TAG; }

private:
    PMI::RegionBuilder& GetRegionBuilder() const { return *OM::Cast<PMI::RegionBuilder>(ask_builder()); }
    int GetType() const { return GetRegionBuilder().GetType(); }
    bool EditingRegion() const { return OM::Cast<PMI::Region>(ask_component()); }

    // Rectangles, circles and rings, which start from an origin.
    bool IsFlat() const { return GetType() <= PMI::RegionBuilder::annular; }

    void OfferPreview(bool isOffered);
    void ConfigureOrigin();
    void ConfigureShape();
    void ConfigureAppearance();
    void TakeRequest();

    void ShowFieldsOfType();
    void SetConformToSurfaceSensitivity();
    void SetCrosshatchSensitivity();
    bool FacesSelected(const UICOMP_selection& selection) const;
    bool ContinuesWall(Tag face) const;
    bool ConformsToKinkedFaces() const;
    bool DoPointsCoincide() const;
    void KeepOneWall();
    void RefuseCoincidingPoints();
    void UpdatePreviewRegion(const Annot::GlueBuilderData& data);
    void ShowPlanesOfPreview();

    void ConfigureAreaList();
    void StartAreaList();
    std::vector<UICompArbitraryAreaSeed*> GetAreas() const;
    UICompArbitraryAreaSeed* GetCurrentEntry() const;
    bool AreAreasComplete() const;
    UString ListIncompleteAreas() const;
    bool SettleLostObjects();
    void UpdateFromAreaList();
    void NameAreas();
    void SetDeleteAvailability();
    void SetAddAvailability();
    void ReportInvalidArea(const UICompArbitraryAreaSeed& area);

    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICOMP_point, m_origin);
    OM_CHILD(UICOMP_enum, m_anchor);
    OM_CHILD(AnnotUI::UICompPMIPlane, m_plane);
    OM_CHILD(UICOMP_group, m_propertiesGroup);
    OM_CHILD(UICOMP_toggle, m_conformToSurface);
    OM_CHILD(UICOMP_selection, m_selectFace);
    OM_CHILD(UICOMP_selection, m_selectCylindricalFace);
    OM_CHILD(UICOMP_linear_dim, m_outerDiameter);
    OM_CHILD(UICOMP_linear_dim, m_innerDiameter);
    OM_CHILD(UICOMP_linear_dim, m_width);
    OM_CHILD(UICOMP_linear_dim, m_height);
    OM_CHILD(UICOMP_point, m_startPoint);
    OM_CHILD(UICOMP_point, m_endPoint);
    OM_CHILD(UICOMP_list, m_arbitraryAreaList);
    OM_CHILD(UICOMP_group, m_crosshatchGroup);
    OM_CHILD(UICOMP_toggle, m_displayCrosshatch);
    OM_CHILD(AnnotUI::UICompHatchFillSettings, m_crosshatchSettings);
    OM_CHILD(UI::Comp::LineColorFontWidth, m_boundaryColorFontWidth);
    OM_CHILD(UICOMP_group, m_boundaryCurveGroup);
    OM_REFERENCE(UICompArbitraryAreaSeed, m_newArea);
    OM_TAG(m_previewRegionTag);

    OM::Field<bool> m_isTouched { this };  // By the user
    bool m_isRefusalShown = false;         // Outlasts the undo of the refused commit
};

}
