/*
 * Makes the handles and, on a click that isn't to be ignored, moves the margin box to the handle
 * and fills it with that handle's annotation, place and margin.
 */
#include "annotation/hatch/AnnotUI_UICompHatchHandle.h"

#include "host/selection/selection_records.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

UICompHatchHandle* UICompHatchHandleFactory::Create(const Math::Point3& location)
{
    auto* handle = OM::NewObject<UICompHatchHandle>();
    handle->InitCreate(location);
    return handle;
}

void UICompHatchHandle::SetMarginValue(double margin)
{
    m_marginValue = margin;
    set_description(UString::format(nat110("Margin %f"), UStringFormatter().Add(margin)));
}

void UICompHatchHandle::ShowBox()
{
    m_gwifDlg->set_subject(m_annotationTag);
    m_gwifDlg->set_location(ask_origin());
    m_gwifDlg->set_item_value(marginItem, m_marginValue);
    m_gwifDlg->set_visibility(true);
}

int UICompHatchHandle::gesture(UIFW_git* git, KZUI_SELECTION_GESTURE gesture)
{
    // The base sees every gesture first, and its result is returned whether or not the box opens.
    const int result = Base::gesture(git, gesture);
    if (gesture == KZUI_handle_click && !m_ignoreClickEvent && m_gwifDlg)
        ShowBox();
    return result;
}

}
