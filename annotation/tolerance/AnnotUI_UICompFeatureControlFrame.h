#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "annotation/tolerance/AnnotUI_UICompFeatureControlFrameData.h"
#include "host/annotation/tolerance/frame_builder.h"
#include "host/controls/selection.h"
#include "host/dialog/reset_block.h"

namespace Quor::AnnotUI {

// What the dialogs "Feature Control Frame" of drawings and of PMI share: a frame of one row or of several, with text
// around it. They make the builder.
class UICompFeatureControlFrame : public UICompGlue, public UI::FW::IResetter {
    OM_CLASS(UICompFeatureControlFrame, UICompGlue)
public:
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    const char* ask_memory_token() override { return "AnnotUI_UIFeatureControlFrame"; }

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void OnKeystroke(UICOMP* component) override;
    OM::UpdateResult update() override;
    bool OnReset(UI::FW::Reset* reset) override;
    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;

    // Whether a text of the frame is illegal; the user is warned then.
    virtual bool CheckTextWarning();
    virtual UString InvalidTextString();

    UICompOrigin* GetOriginComponent() const;

    // Rows

    // Without a builder the row gets a new one.
    UICOMP* CreateListItemCb(OM::MethodicObject* rowBuilder, TEXT_lines_s& columnTexts);
    bool DeleteListItemCb(UICOMP* row, int index);

    // Appends a row that the caller has made, with its builder.
    void AddFrame(const UString& title, UICompFeatureControlFrameData* row);

    // Shapes the list for the frame style.
    void SetFeatureControlFrameDialog();

    void SetUnitBasisOnFeatureControlFrameData();
    void SetIndicatorVisibilityOnFCFData();
    void UpdateComponentFromBuilder();

protected:
    Annot::FeatureControlFrameBuilder* GetFrameBuilder() const;

    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_leaderGroup);
    OM_CHILD(UICompLeader, m_leader);
    OM_CHILD(UICOMP_group, m_featureControlFrameGroup);
    OM_CHILD(UICOMP_enum, m_characteristic);
    OM_CHILD(UICOMP_enum, m_frameStyle);
    OM_CHILD(UICOMP_list, m_featureControlFrameDataList);
    OM_CHILD(UICOMP_group, m_textGroup);
    OM_CHILD(UICompTextWithSymbols, m_text);
    OM_CHILD(UICOMP_group, m_inheritGroup);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICOMP_group, m_styleGroup);
    OM_CHILD(UICompStyle, m_style);

private:
    std::vector<UICompFeatureControlFrameData*> GetRows() const;
    bool IsComposite() const { return m_frameStyle->ask_value() != Annot::singleFrame; }
    UString GetRowToken(int number);

    void ConfigureOriginAndLeader();
    void ConfigureFrame();
    void ConfigureList();
    void StartText();
    void StartSymbolSize();
    static void QueryFrameValidationText(UICompTextWithSymbols& block, TEXT_lines_s& lines);

    Annot::FeatureControlFrameDataBuilder* AppendRowBuilder();
    void NumberRows();
    void OfferRowButtons();
    void Inherit(Tag frame);
};

}
