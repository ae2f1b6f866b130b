#pragma once

#include "annotation/weld/AnnotUI_WeldOptions.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

// The block for one side of a weld symbol's reference line, laid out as the symbol reads.
class UICompLineWeldData : public UICOMP {
    OM_CLASS(UICompLineWeldData, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units) override {}
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    const char* AskBlockName() override;

    // As the other side, above the line, and as the arrow side, below it.
    virtual void SetTopDefaultConfiguration();
    virtual void SetBottomDefaultConfiguration();

    // Offers what the standard has in a release; a choice that it lacks is taken back.
    virtual void SetVisibilityPerStandard(int version);

    // Old welds have no compound row.
    virtual void SetVisibilityPerAlgorithmVersion(int version);

    virtual void SetWeldSymbolIconsAndOptionsPerStandard(bool isTop, ANN_GBL_weld_symbol_standard_t standard);

    int GetWeldStandard() const { return m_weldStandard; }

    // For a field of one or several lines, in the dialog or in one of its blocks.
    static void EditWithAnnotationEditor(UICOMP* field, UICOMP* dialog);

    std::vector<UICOMP_string*> GetTextFields() const;

    // Prefix, size and editor of the compound weld.
    void SetCompoundRowSensitivity(bool sensitive);

    UICOMP_enum* GetFinishSymbolComponent() const { return m_finishSymbol; }
    UICOMP_enum* GetContourSymbolComponent() const { return m_contourSymbol; }
    UICOMP_label* GetWeldAngleIconComponent() const { return m_weldAngleIcon; }
    UICOMP_string* GetGrooveCountersinkAngleComponent() const { return m_grooveCountersinkAngle; }
    UICOMP_label* GetWeldNumberIconComponent() const { return m_weldNumberIcon; }
    UICOMP_string* GetNumberRootDepthComponent() const { return m_numberRootDepth; }
    UICOMP_button* GetNumberRootDepthEditorComponent() const { return m_numberRootDepthEditor; }
    UICOMP_enum* GetWeldSizeCodeComponent() const { return m_weldSizeCode; }
    UICOMP_string* GetWeldSizeComponent() const { return m_weldSize; }
    UICOMP_button* GetWeldSizeEditorComponent() const { return m_weldSizeEditor; }
    UICOMP_enum* GetCompoundWeldSizeCodeComponent() const { return m_compoundWeldSizeCode; }
    UICOMP_string* GetCompoundWeldSizeComponent() const { return m_compoundWeldSize; }
    UICOMP_button* GetCompoundWeldSizeEditorComponent() const { return m_compoundWeldSizeEditor; }
    UICOMP_toggle* GetIsCompound() const { return m_isCompound; }
    UICOMP_enum* GetWeldSymbolComponent() const { return m_weldSymbol; }
    UICOMP_string* GetLengthPitchComponent() const { return m_lengthPitch; }
    UICOMP_button* GetLengthPitchEditorComponent() const { return m_lengthPitchEditor; }

private:
    static ANN_GBL_weld_symbol_standard_t AskWeldStandard();

    void ConfigureFields();
    void LayOutColumns();
    void OfferLists(WeldOptions::Side side);
    void OfferContoursOfStandard();
    void OfferTypesOfStandard(int version);
    void RemoveSymbolToken();
    void UpdateFromWeldType();

    OM_CHILD(UICOMP_enum, m_finishSymbol);
    OM_CHILD(UICOMP_enum, m_contourSymbol);
    OM_CHILD(UICOMP_label, m_weldAngleIcon);
    OM_CHILD(UICOMP_string, m_grooveCountersinkAngle);
    OM_CHILD(UICOMP_label, m_weldNumberIcon);
    OM_CHILD(UICOMP_string, m_numberRootDepth);
    OM_CHILD(UICOMP_button, m_numberRootDepthEditor);
    OM_CHILD(UICOMP_enum, m_weldSizeCode);
    OM_CHILD(UICOMP_string, m_weldSize);
    OM_CHILD(UICOMP_button, m_weldSizeEditor);
    OM_CHILD(UICOMP_enum, m_compoundWeldSizeCode);
    OM_CHILD(UICOMP_string, m_compoundWeldSize);
    OM_CHILD(UICOMP_button, m_compoundWeldSizeEditor);
    OM_CHILD(UICOMP_toggle, m_isCompound);
    OM_CHILD(UICOMP_enum, m_weldSymbol);
    OM_CHILD(UICOMP_string, m_lengthPitch);
    OM_CHILD(UICOMP_button, m_lengthPitchEditor);
    OM_MEMBER(int, m_weldStandard) = ANN_GBL_ANSI;
};

}
