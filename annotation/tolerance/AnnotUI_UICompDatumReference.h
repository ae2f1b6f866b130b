#pragma once

#include "annotation/tolerance/AnnotUI_FrameControls.h"
#include "host/annotation/tolerance/frame_row_builder.h"
#include "host/controls/text_field.h"

namespace Quor::AnnotUI {

// The block for one datum of a frame: in a compartment, as a row of a compound, or as the letter of an indicator.
class UICompDatumReference : public UICOMP {
    OM_CLASS(UICompDatumReference, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units) override {}
    const char* AskBlockName() override;
    OM::UpdateResult update() override { return OM::UpdateResult::tellOwner; }

    // Shows the letter only. That of the seed, which new indicators take over, is "A".
    void InitializeForFcfIndicator(bool isInEdit, bool isSeed);

    // The parent hears the keys of the letter, if it is an observer.
    void SetKeystrokeObserver(UICOMP* parent);

    // None for a seed.
    Annot::DatumReferenceBuilder* GetDatumBuilder() const;
    bool IsValid() const;

    // The marker "Compound" in place of the letter; the builder never gets it.
    void SetCompoundStatus();
    void UnsetCompoundStatus();

    // Only shows them.
    void SetDatumData(const UString& letter, int materialCondition, bool freeState, bool projected);

    void PushDatumLabelToBuilder(const UICOMP* changed);
    void UpdateComponentFromBuilder();

protected:
    void InitCreate(bool isSeed, UICOMP* parent, bool inCompound, OM::MethodicObject* builder);

private:
    friend struct UICompDatumReferenceFactory;
    friend class UICompCompoundDatumReference;

    // As the fields show them, also while the user types.
    UString GetDatumLetter() const { return m_letter->GetUncommittedValue(); }
    int GetMaterialModifierConditionEnum() const { return m_materialCondition->ask_value(); }
    bool GetFreeStateToggle() const { return m_freeState->ask_value(); }
    bool GetProjectedToggle() const { return m_projected->ask_value(); }

    OM_CHILD(UICOMP_string, m_letter);
    OM_CHILD(UICOMP_enum, m_materialCondition);
    OM_CHILD(UICOMP_toggle, m_freeState);
    OM_CHILD(UICOMP_toggle, m_projected);
    OM_MEMBER(bool, m_isSeed);
    OM_MEMBER(bool, m_datumInCompoundDatumReference);
};

struct UICompDatumReferenceFactory {
    // A row of a compound that gets no builder makes its own.
    static UICompDatumReference* Create(bool isSeed, UICOMP* parent, bool inCompound, OM::MethodicObject* builder);
};

// A new, empty one in the work part.
Annot::DatumReferenceBuilder* StartDatumReferenceBuilder();

}
