/*
 * Gives the section view dialog one block for its cutting plane symbol: the child controls, an
 * observer of typed text and a drag handle. The block keeps the reason for its last change, and
 * the owning dialog reads it to decide whether to rename the view or rebuild the symbol. The
 * dialog also changes the symbol itself and then has to tell the block to move or hide the handle.
 */
#pragma once

#include "host/blocks/style/font_and_color_fields.h"
#include "host/blocks/style/style_block.h"
#include "host/blocks/text/keystroke_observer.h"
#include "host/controls/group.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"
#include "host/dialog/handles.h"
#include "host/pmi/section/cutting_plane_symbol.h"

namespace Quor::PMIUI {

// The block of a section view that edits its cutting plane symbol, with the handle that drags the arrows.
class UICompCuttingPlaneSymbol : public UICOMP, public UIFWHelper::IKeystrokeObserver {
    OM_CLASS(UICompCuttingPlaneSymbol, UICOMP)
public:
    // The dialog renames the view for each reason but OtherChange and rebuilds the symbol for
    // DisplayToggled alone, so a further value would count as one that affects the name.
    enum UpdateReason : std::int16_t { DisplayToggled, ViewNameFormatChanged, TextChanged, OtherChange };

    void init(OM::MethodicObject* builder) override;
    const char* AskBlockName() override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void OnKeystroke(UICOMP* field) override;
    OM::UpdateResult update() override;

    // What the last update reacted to.
    UpdateReason GetUpdateReason() const { return m_updateReason; }
    void SetUpdateReason(UpdateReason reason) { m_updateReason = reason; }

    void UpdateVisibilityOnDisplayCPS();

    // The handle is made once there is a symbol, and from then on only moved and hidden.
    void CreateCPSArrowDragHandle();
    // The dialog calls this after it has rebuilt or synchronised a shown symbol; without the call
    // the handle would stay where the symbol was.
    void UpdateArrowDragHandleLocation();
    void BlankDragHandle(bool blank);
    UIFW_linear_handle* GetArrowDragHandle() const { return m_cpsArrowHandle; }

private:
    PMI::CuttingPlaneSymbolBuilder* GetCPSBuilder() const;
    const PMI::PlanarCPS* GetSymbol() const;
    void ConfigureLetters();
    void ConfigureArrows();
    void ConfigureBorder();
    void UpdateSymbol(PMI::CuttingPlaneSymbolBuilder& builder);
    void FollowDrag(PMI::CuttingPlaneSymbolBuilder& builder);
    void DisplayMessagesForCPSLabel();

    OM_CHILD(UICOMP_toggle, m_displayCuttingPlaneSymbol);
    OM_CHILD(UICOMP_string, m_cuttingPlaneSymbolText);
    OM_CHILD(UICOMP_group, m_cpsSettings);
    OM_CHILD(UICOMP_toggle, m_useTwoArrows);
    OM_CHILD(UICOMP_enum, m_viewNameFormat);
    OM_CHILD(UI::Comp::LineFont, m_font);
    OM_CHILD(UI::Comp::ColorPicker, m_color);
    OM_CHILD(UICOMP_toggle, m_shadedPlane);
    OM_CHILD(UICOMP_enum, m_textPlaneRelativeToArrow);
    OM_CHILD(AnnotUI::UICompStyle, m_style);
    OM_CHILD(UICOMP_button, m_alternateArrowPlacement);
    OM_CHILD(UIFW_linear_handle, m_cpsArrowHandle);
    OM_CHILD(UIFW_double_observer, m_cpsArrowObserver);
    OM_CHILD(UICOMP_enum, m_arrowDirection);
    // Until an update sets another reason, a change leaves the view's name and the symbol alone.
    OM_MEMBER(UpdateReason, m_updateReason) = OtherChange;
};

}
