/*
 * Keeps the annotation being placed and the shift-focus target, each setter simply replacing the
 * former value; initialisation is left to the base class.
 */
#include "annotation/core/AnnotUI_UICompOriginSelection.h"

namespace Quor::AnnotUI {

void UICompOriginSelection::init(OM::MethodicObject* builder) { Base::init(builder); }

void UICompOriginSelection::SetPreviewAnnotation(Tag annotation) { m_previewObject = annotation; }

void UICompOriginSelection::SetSelectionShiftFocus(UICOMP_selection* target) { m_shiftFocusTarget = target; }

UICOMP* UICompOriginSelection::GetShiftFocusTarget() { return m_shiftFocusTarget; }

bool UICompOriginSelection::SelectionShiftFocus(Tag /*object*/) { return false; }

}
