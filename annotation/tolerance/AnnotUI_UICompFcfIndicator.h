#pragma once

#include "annotation/tolerance/AnnotUI_UICompDatumReference.h"

namespace Quor::AnnotUI {

// The block for one indicator beside a frame: a plane or direction feature, with its symbol and its datum.
class UICompFcfIndicator : public UICOMP {
    OM_CLASS(UICompFcfIndicator, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    const char* AskBlockName() override;
    bool can_focus() override { return false; }
    OM::UpdateResult update() override;

    // Only a direction feature has a position to choose.
    void UpdateItemVisibility();
    void UpdateComponentFromBuilder();

    // It was made for an indicator that exists already.
    bool GetIsInEdit() const { return m_isInEdit; }
    void SetIsInEdit(bool isInEdit) { m_isInEdit = isInEdit; }

protected:
    void InitCreate(bool isSeed, OM::MethodicObject* builder, UICOMP* parent);

private:
    friend struct UICompFcfIndicatorFactory;

    OM_CHILD(UICOMP_enum, m_indicatorType);
    OM_CHILD(UICOMP_enum, m_symbol);
    OM_CHILD(UICompDatumReference, m_label);
    OM_CHILD(UICOMP_enum, m_direction);
    OM_MEMBER(bool, m_isSeed);
    OM_MEMBER(bool, m_isInEdit);
};

struct UICompFcfIndicatorFactory {
    // One that is no seed and gets no builder makes its own. The parent hears the keys of the letter.
    static UICompFcfIndicator* Create(bool isSeed, OM::MethodicObject* builder, UICOMP* parent);
};

}
