/*
 * Declares a dialog that dimensions a single reference, with an optional folded radius that takes
 * two further picks. The public overrides set the dialog up, pass on its properties and run its
 * update, while the protected ones are hooks through which the base classes report a changed
 * measurement, reference, origin or cursor. The private methods then decide which drawing choices
 * are open and bring the controls, the settings and the dimension into line. The child components
 * hold the user's input and are shared by all of these steps.
 */
#pragma once

#include "annotation/dimension/AnnotUI_DimensionDialog.h"
#include "annotation/dimension/AnnotUI_IRadialDimensionSelection.h"
#include "common/mixed_in_interfaces.h"

namespace Quor {
class UICOMP_toggle;
}

namespace Quor::Annot {
class BaseRadialDimensionBuilder;
}

namespace Quor::AnnotUI {

class UICompCommonPrefixSuffix;

// The dialog "Radial Dimension": the radius or diameter of one curve or face, or the callout of a hole.
class UICompBaseRadialDimension : public Mixing<DimensionDialog, IRadialDimensionSelection> {
    // The second name is UICompDimensionGlue, although the C++ base is the Mixing template around
    // DimensionDialog. Keep the two apart when the hierarchy changes.
    OM_CLASS(UICompBaseRadialDimension, UICompDimensionGlue)
public:
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;

    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;
    bool SaveChildMemory(UICOMP* child) override;

    // Also "InferRadiusToCenter": a radius is drawn from the centre while the cursor is inside its arc, until the user
    // decides himself.
    bool GetIsInferRadiusToCenter() const { return m_isInferRadiusToCenter; }
    void SetIsInferRadiusToCenter(bool infers) { m_isInferRadiusToCenter = infers; }

    // The reference is, or may still become, an arc whose centre a radius can reach.
    bool IsRadiusToCenterValid() const;

    void UpdateFromFoldedRadius();
    void UpdateFoldedRadiusSensitivity();
    void UpdateSceneDialogToggles();

    UICOMP_selection* GetFirstAssociativityComponent() const { return m_firstAssociativity; }
    UICompOrigin* GetOriginComponent() const { return m_origin; }
    UICompDimensionMeasurement* GetMeasurementComponent() const { return m_measurement; }
    // Two toggles concern the folded radius. This one is declared with the measurement components,
    // while GetFoldedRadiusToggle() returns the one on the screen, so a caller has to pick the
    // right one.
    UICOMP_toggle* GetFoldedRadiusComponent() const { return m_isFoldedRadius; }
    UICOMP_toggle* GetFoldedRadiusToggle() const { return m_foldedRadiusToggle; }
    UICompCommonPrefixSuffix* GetPrefixSuffixComponent() const { return m_prefixSuffix; }
    UICOMP_selection* GetInheritComponent() const { return m_inherit; }
    // Gives the same component as GetInheritComponent(), for callers that know the dialog only
    // through a base type.
    UICOMP_selection* GetInheritSelectionComponent() const override { return m_inherit; }

protected:
    void CascadeUpdateFromDimensionMeasurement() override;
    void CascadeUpdateFromAssociativity(int index) override;
    void CascadeUpdateFromOrigin() override;
    void OriginChanged(const Math::Point3& cursor) override;
    void ConfigureFilters() override;
    // Answers false whichever selection is passed, so the argument stays unnamed.
    bool UseDimAssociativityForOOFHandle(const UICOMP_selection&) const override { return false; }

    void GetTextSceneDialogCommandSpecificComponents(
        std::vector<UICOMP*>& components, std::vector<bool>& flags) const override;
    MenuItems ListMenuItems(GIT_popup_event_s& event) override;

    OM_CHILD(UICOMP_group, m_referencesGroup);
    // The only associativity selection of this dialog. Despite its name, no second one is declared
    // beside it.
    OM_CHILD(UICOMP_selection, m_firstAssociativity);
    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(UICOMP_group, m_measurementGroup);
    OM_CHILD(UICompDimensionMeasurement, m_measurement);
    OM_CHILD(UICOMP_toggle, m_isFoldedRadius);
    // Together with m_foldLocation this is the pair that GetFoldPoints() hands out.
    OM_CHILD(UICOMP_selection, m_offsetCenterPoint);
    OM_CHILD(UICOMP_selection, m_foldLocation);
    OM_CHILD(UICOMP_group, m_drivingGroup);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICompAppendedText, m_appendedText);

    // On the screen
    OM_CHILD(UICompCommonPrefixSuffix, m_prefixSuffix);
    OM_CHILD(UICOMP_toggle, m_isRadiusToCenter);
    OM_CHILD(UICOMP_toggle, m_isHoleStyle);
    OM_CHILD(UICOMP_toggle, m_foldedRadiusToggle);

private:
    // Which of the ways to draw it the user may switch now.
    struct Choices {
        // Each choice starts out false, so a default Choices offers nothing until AskChoices()
        // grants it.
        bool folded = false, toCenter = false, arrowsOut = false;
    };

    Annot::BaseRadialDimensionBuilder* GetRadialBuilder() const;
    // Returns the pointers by value in a fixed order, the offset centre first and the fold
    // location second, so that code can loop over both.
    std::array<UICOMP_selection*, 2> GetFoldPoints() const { return { m_offsetCenterPoint, m_foldLocation }; }
    bool IsFolded() const;
    bool SuitsClass(Annot::ClassType classType) const;
    Choices AskChoices() const;

    void ConfigureFoldPoint(UICOMP_selection* point, const ReferenceLook& look, const char* tooltip);
    void ConfigureSceneControls();
    void StartTextPlacement();

    bool ReactToFoldedRadius();
    OM::UpdateResult UpdateDimensionAndShowErrors();
    void RefreshSettings();
    void JournalPlacement();
    void SwitchRadiusToCenter(bool on);

    // Starts off; GetIsInferRadiusToCenter() and SetIsInferRadiusToCenter() read and write this
    // flag.
    OM_MEMBER(bool, m_isInferRadiusToCenter) = false;
};

}
