#pragma once

#include "annotation/text/AnnotUI_UICompTextWithEditControls.h"
#include "host/pmi/editing_services.h"

namespace Quor::AnnotUI {

// The dialog in which the user edits a text that another one hands over.
class UICompTextEditor : public UICOMP {
    OM_CLASS(UICompTextEditor, UICOMP)
public:
    // A text for which the dialog remembers settings of its own.
    void SetInitializationData(void* data) override;

    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    const char* ask_memory_token() override;

    OM::UpdateResult update() override;
    int on_apply() override;

private:
    void TakeStyleFromCustomerDefaults();
    void HandStyleToText();

    OM_CHILD(UICompTextWithEditControls, m_text);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICOMP_group, m_appearanceGroup);
    OM_CHILD(UICOMP_toggle, m_verticalText);
    OM_CHILD(UICOMP_double, m_slantAngle);
    OM_CHILD(UICOMP_enum, m_boldThickness);
    OM_REFERENCE(Pmi::TextEditorData, m_dataObject);
    OM_MEMBER(UString, m_contextString);
};

}
