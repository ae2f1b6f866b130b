/*
 * Binds a path handle, its observer and a symbol into one component, then lets the parent block
 * have a say when the handle is to be shown or hidden.
 */
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbolHandle.h"

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "host/dialog/interpreters.h"

namespace Quor::AnnotUI {

void UICompForeshorteningSymbolHandle::InitCreate(UIFW_on_path_handle* handle,
    UICompForeshorteningSymbolHandleObserver* observer, Annot::ForeshorteningSymbol* symbol)
{
    m_handle = handle;
    m_pathHandleObserver = observer;
    m_elements = symbol;
    post_init();
}

Math::Point3 UICompForeshorteningSymbolHandle::GetLocation() const
{
    return m_handle->ask_interpreter()->ask_location();
}

void UICompForeshorteningSymbolHandle::set_handle_visibility(bool, bool show)
{
    const auto* block = OM::Cast<UICompForeshorteningSymbol>(ask_parent());
    // A parent of another type, or none, can't object, so the request then goes straight to the
    // handle.
    if (!block || block->CanChangeVisibilityStatus(*this, show))
        m_handle->set_visibility(show);
}

}
