/*
 * Makes the rows of the criteria list, each with nothing but a separator inside.
 */
#include "pmi/search/PMIUI_UICompSearchCriteriaItem.h"

#include "host/dialog/framework.h"

namespace Quor::PMIUI {

UICompSearchCriteriaItem* UICompSearchCriteriaItemFactory::Create()
{
    auto* row = OM::NewObject<UICompSearchCriteriaItem>();
    row->init(nullptr);
    return row;
}

void UICompSearchCriteriaItem::init(OM::MethodicObject* object)
{
    Base::init(object);
    // The separator has to exist before post_init completes the row.
    m_separator = UICOMP_separatorFactory::Create();
    post_init();
}

void UICompSearchCriteriaItem::focus(bool gained)
{
    Base::focus(gained);
    if (gained)
        UIFW_ask_uifw()->SetFocus(this);
}

}
