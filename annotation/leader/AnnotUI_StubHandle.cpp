/*
 * Answers each drag request with the flag that SetDragAllowed() sets.
 */
#include "annotation/leader/AnnotUI_StubHandle.h"

namespace Quor::AnnotUI {

void StubHandle::drag_filter(SEL_selected_object_s*, KZUI_selection_s*, GIT_presel_csr_hint_t*, bool* accept)
{
    *accept = m_dragAllowed;
}

}
