#pragma once

#include "annotation/hatch/AnnotUI_HatchDialog.h"

namespace Quor::AnnotUI {

// The dialog "Area Fill": fills a region of a drawing with a pattern or a colour.
class UICompAreafill : public HatchDialog {
    OM_CLASS(UICompAreafill, UICompHatch)
public:
    void init(OM::MethodicObject* fill) override;
    void set_default_configuration() override { ConfigureLayout(); }
    const char* ask_help_context() override { return "Quor::AnnotUI::UICompAreafill"; }
    std::string ask_user_class_name() override { return "Quor::AnnotUI::UICompAreafill"; }

protected:
    const Flavour& GetFlavour() const override;
    void UpdateLook() override;
    void BeforeCommit() override;

private:
    // Between a solid fill and a patterned one.
    void ChangeFillObjectIfRequired();
};

}
