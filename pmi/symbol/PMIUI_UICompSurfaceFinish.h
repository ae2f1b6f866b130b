#pragma once

#include "pmi/symbol/PMIUI_UICompBaseSurfaceFinish.h"

namespace Quor::PMIUI {

// The dialog "Surface Finish" of PMI: the user chooses the standard, and the symbol is an attribute of faces.
class UICompSurfaceFinish : public UICompBaseSurfaceFinish {
    OM_CLASS(UICompSurfaceFinish, UICompBaseSurfaceFinish)
public:
    void init(OM::MethodicObject* annotation) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;

protected:
    std::vector<Field> GetFields() const override;
    void ConfigDialogAttributes(Tag annotation) override;
    void UpdateDialogAttributeOfType(Tag annotation, SMSP_ATT_data_s* record, PMI_PMIATTR__value_type_t type) override;
    UString AskUnusedText() const override { return " "; }

private:
    void ShowText(SurfaceFinish::Text text, const Annot::SurfaceFinishData& symbol);
    void ReactToChange();
    void ShowErrorOnMissingSymbol();
};

using UICompSurfaceFinishFactory = AttributeDialogFactory<UICompSurfaceFinish>;

}
