#pragma once

#include "host/blocks/list/multi_column_list.h"
#include "host/controls/group.h"

namespace Quor::PMIUI {

// The dialog "Navigate to Model View": lists the views that show a PMI, and goes to the one that the user picks.
class UICompNavigateToModelView : public UICOMP {
    OM_CLASS(UICompNavigateToModelView, UICOMP)
public:
    void init(OM::MethodicObject* pmi) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s*) override { PopulateModelViewsList(); }
    const char* AskBlockName() override;

    OM::UpdateResult update() override;

private:
    void PopulateModelViewsList();

    OM_CHILD(UICOMP_group, m_modelViews);
    OM_CHILD(PartUI::MultiColumnList, m_modelViewsList);
};

}
