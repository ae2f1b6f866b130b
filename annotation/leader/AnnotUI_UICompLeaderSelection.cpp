#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"

namespace Quor::AnnotUI {

void UICompLeaderSelection::SetDraggingNonLeaderHandle(bool dragging) { m_draggingNonLeaderHandle = dragging; }

}
