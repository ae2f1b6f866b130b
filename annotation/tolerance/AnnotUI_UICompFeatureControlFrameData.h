#pragma once

#include <array>

#include "annotation/tolerance/AnnotUI_UICompDatumReference.h"
#include "host/blocks/list/table_layout.h"
#include "host/blocks/text/text_entry_block.h"
#include "host/controls/buttons_and_labels.h"

namespace Quor::AnnotUI {

// One row of a feature control frame: its tolerance with the modifiers, three datum compartments, and indicators.
class UICompFeatureControlFrameData : public UICOMP {
    OM_CLASS(UICompFeatureControlFrameData, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    const char* AskBlockName() override;
    bool can_focus() override { return false; }
    OM::UpdateResult update() override;
    void refresh_dialog() override;

    // Each place in the frame remembers its own values. The seed has none to hand on, which would wipe those.
    const char* ask_memory_token() override { return m_memoryToken->utf8_str(); }
    void SetMemoryToken(const UString& token) { m_memoryToken = token; }
    bool SaveChildMemory(UICOMP* child) override;
    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

    // The frame exists already.
    bool IsInEditMode() const;

    // Tolerance

    // Shows the controls that the frame's characteristic has for a unit basis, and checks the texts.
    void SetUnitBasis(int characteristic);

    // Brings what is shown and what is sensitive in line with the values.
    void SetFeatureControlFrameData();

    void UpdateComponentFromBuilder();
    void PushToleranceValueToBuilder(const UICOMP* changed);

    // An illegal text of a new frame is replaced; that of an existing one stays, and gives false.
    bool ValidateString(UICOMP_string* field);

    // Datums

    // The cell of a compartment that holds a compound says so and takes no input.
    virtual void SetDatumReferenceStatus();

    // Any other field than that of an extended text is ignored.
    void OnKeystrokeForExtendedText(UICOMP_string* field);

    // Indicators

    UICOMP_list* GetIndicatorList() const { return m_indicators; }
    UICOMP* CreateIndicatorListItemCb(OM::MethodicObject* builder, TEXT_lines_s& columnTexts);

    // Of the indicator that comes next.
    TEXT_lines_s GetIndiciatorColumnStrings() const;

    // A customer default may keep an empty list hidden.
    void SetIndicatorVisibility(bool show);

    // Empty slots don't count.
    void SetSelectedIndicator(int index);

    // Takes the empty slots out of a list without indicators.
    void FixupIndicatorList();
    void UpdateIndicatorUI();

protected:
    void InitCreate(bool isSeed, UICOMP* parent, const char* memoryToken, OM::MethodicObject* builder);

private:
    friend struct UICompFeatureControlFrameDataFactory;

    // The controls of one datum compartment.
    struct Compartment {
        int rank;  // 0 is the primary one
        UICOMP_group &group, &textGroup;
        UICompDatumReference& cell;
        UICompTextEntry& extendedText;
        UICOMP_button& compoundButton;
    };

    Annot::FeatureControlFrameDataBuilder* GetRowBuilder() const;
    std::array<Compartment, 3> GetCompartments() const;
    std::array<UICOMP_string*, 6> GetNumberTexts() const;

    void ConfigureTolerance(bool hasNewModifiers);
    void ConfigureModifiers();
    void ArrangeModifiers(bool hasNewModifiers);
    void ConfigureCompartments();
    void ConfigureIndicators();
    void HandKeystrokesTo(UICOMP* parent);

    void ValidateTexts();
    void ApplyModifierRules();
    void SetCircleUSensitivity();
    void SetUZSensitivity();
    void SetCircleUValueVisibility();
    void SetProjectedValueVisibility();
    void SetMaxToleranceValueVisibility();
    void ManageReciprocityRequirementVisibility();

    Annot::CompoundDatumReferenceBuilder& GetCompound(const Compartment& compartment) const;
    void EditCompound(const Compartment& compartment);
    static void SetCompoundDatumReferenceState(
        Annot::CompoundDatumReferenceBuilder& compound, const UICompDatumReference& cell, const UString& extendedText);
    static void SetDatumReferenceState(Annot::CompoundDatumReferenceBuilder& compound, UICompDatumReference& cell);
    void UpdateCompartmentFromBuilder(const Compartment& compartment);

    BuilderProperty FindExtendedText(const UICompTextEntry& entry) const;
    void SetExtendedText(const UICompTextEntry& entry);
    void UpdateExtendedTextFromBuilder(UICompTextEntry& entry);
    void RemoveSymbolsFromExtendedTexts();

    void NumberIndicators();

    OM_CHILD(UICOMP_group, m_toleranceGroup);
    OM_CHILD(UICOMP_toggle, m_unitBasis);
    OM_CHILD(UICOMP_enum, m_areaSymbol);
    OM_CHILD(UICOMP_toggle, m_reciprocityRequirement);
    OM_CHILD(UICOMP_group, m_toleranceValueGroup);
    OM_CHILD(UICOMP_enum, m_zoneShape);
    OM_CHILD(UICOMP_string, m_toleranceValue);
    OM_CHILD(UICOMP_enum, m_materialModifier);
    OM_CHILD(UICOMP_string, m_unitBasisValue1);
    OM_CHILD(UICOMP_string, m_unitBasisValue2);
    OM_CHILD(UICOMP_group, m_toleranceModifierGroup);
    OM_CHILD(UICOMP_toggle, m_freeState);
    OM_CHILD(UICOMP_toggle, m_tangentPlane);
    OM_CHILD(UICOMP_toggle, m_projected);
    OM_CHILD(UICOMP_string, m_projectedValue);
    OM_CHILD(UICOMP_toggle, m_circleU);
    OM_CHILD(UICOMP_string, m_circleUValue);
    OM_CHILD(UICOMP_toggle, m_uz);
    OM_CHILD(UICOMP_toggle, m_statisticalTolerance);
    OM_CHILD(UICOMP_toggle, m_commonZone);
    OM_CHILD(UICOMP_toggle, m_maximumTolerance);
    OM_CHILD(UICOMP_string, m_maximumToleranceValue);
    OM_CHILD(UICOMP_group, m_primaryDatumReferenceGroup);
    OM_CHILD(UICompDatumReference, m_primaryDatumReference);
    OM_CHILD(UICOMP_group, m_primaryDatumExtendedTextGroup);
    OM_CHILD(UICompTextEntry, m_primaryDatumExtendedText);
    OM_CHILD(UICOMP_button, m_primaryCompoundDatumReferenceButton);
    OM_CHILD(UICOMP_group, m_secondaryDatumReferenceGroup);
    OM_CHILD(UICompDatumReference, m_secondaryDatumReference);
    OM_CHILD(UICOMP_group, m_secondaryDatumExtendedTextGroup);
    OM_CHILD(UICompTextEntry, m_secondaryDatumExtendedText);
    OM_CHILD(UICOMP_button, m_secondaryCompoundDatumReferenceButton);
    OM_CHILD(UICOMP_group, m_tertiaryDatumReferenceGroup);
    OM_CHILD(UICompDatumReference, m_tertiaryDatumReference);
    OM_CHILD(UICOMP_group, m_tertiaryDatumExtendedTextGroup);
    OM_CHILD(UICompTextEntry, m_tertiaryDatumExtendedText);
    OM_CHILD(UICOMP_button, m_tertiaryCompoundDatumReferenceButton);
    OM_CHILD(UICOMP_list, m_indicators);
    OM_MEMBER(UString, m_memoryToken);
    OM_CHILD(UI::Comp::TableLayout, m_toleranceModifierTable);
    OM_CHILD(UICOMP_toggle, m_dynamicProfile);
    OM_CHILD(UICOMP_toggle, m_derivedFeature);
    OM_CHILD(UICOMP_toggle, m_minimaxFeature);
    OM_CHILD(UICOMP_toggle, m_leastSquaresFeature);
    OM_CHILD(UICOMP_toggle, m_minCircumscribedFeature);
    OM_CHILD(UICOMP_toggle, m_maxInscribedFeature);
    OM_MEMBER(int, m_characteristicValue);
    OM_MEMBER(bool, m_isSeed);
};

struct UICompFeatureControlFrameDataFactory {
    // The parent hears the keys of the row's texts. The seed of a list has neither token nor builder.
    static UICompFeatureControlFrameData* Create(
        bool isSeed, UICOMP* parent, const char* memoryToken, OM::MethodicObject* builder);
};

}
