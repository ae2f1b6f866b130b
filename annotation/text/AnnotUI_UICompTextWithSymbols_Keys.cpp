#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"

namespace Quor::AnnotUI {

void UICompTextWithSymbols::OnKeystroke(UICOMP* field) { changed(field, UIFW_EVENT_changed); }
std::vector<UICOMP::Accelerator> UICompTextWithSymbols::ask_accelerators() { return {}; }
void UICompTextWithSymbols::on_accelerator(const char*, int) {}
void UICompTextWithSymbols::OnAccelerator(const UString& name, int kind) { on_accelerator(name.utf8_str(), kind); }
bool UICompTextWithSymbols::value_changed(UIFW_observer*, double*, int, UIFW_EVENT_t) { return true; }

}
