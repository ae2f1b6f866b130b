#pragma once

#include "annotation/hatch/AnnotUI_HatchDialog.h"

namespace Quor::AnnotUI {

// The dialog "Crosshatch": hatches a region of a drawing, or edits a hatch, also one that a section view has made.
class UICompCrosshatch : public HatchDialog {
    OM_CLASS(UICompCrosshatch, UICompHatch)
public:
    void init(OM::MethodicObject* hatch) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    const char* ask_help_context() override { return "DRF_DIALOG_CROSSHATCH"; }
    std::string ask_user_class_name() override { return "Quor::AnnotUI::UICompCrosshatch"; }

    void on_undo() override;

protected:
    const Flavour& GetFlavour() const override;
    void Highlight(bool on) const override;
    void UpdateLook() override;
    void BeforeCommit() override;

private:
    static bool CrosshatchEditFilterCB(KZUI_selection_s* selection, Tag object);

    void ConfigureForGeneratedHatch();
    void ConfigureApplyToAllFromSameCompToggle();
    bool AppliesToAll() const { return GetHatchBuilder()->GetHatchFillSettings()->GetApplyToAll(); }
    void HighlightSectionViewHatches(bool on) const;

    // A view that gives each component its own angle would lose the one that the user has entered.
    void ProcessAngleForAssemblyCrossHatch();
    static void AskTurnOffAssemblyCrosshatching(Tag view, std::optional<int>& answer);
    static void RelaxRestrictedCrosshatchAngle(Tag view, double angle, bool& notify);

    OM_MEMBER(bool, m_warningMessageShown) = false;  // An apply needn't check the angle again
};

}
