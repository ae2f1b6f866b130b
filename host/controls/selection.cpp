#include "host/controls/selection.h"

#include "host/object_model/schema.h"

namespace Quor {

void UICOMP_selection::InsertPoint(Tag point) { insert(point); }
void UICOMP_selection::refresh_dialog() {}
UIFW_git* UICOMP_selection::ask_git() const { return &m_git; }
void UICOMP_selection::set_scope(int) {}
void UICOMP_selection::SetShiftFocusOrigin(UICOMP_selection*) {}
void UICOMP_selection::insert(Tag) {}

OM_SCHEMA(UICOMP_selection, OM::Component);

}
