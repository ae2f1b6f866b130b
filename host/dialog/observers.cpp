#include "host/dialog/observers.h"

namespace Quor::UIFWHelper {

IKeystrokeObserver::~IKeystrokeObserver() = default;
void IKeystrokeObserver::OnKeystroke(UICOMP*) {}

}

namespace Quor::UI::FW {

IGestureObserver::~IGestureObserver() = default;
void IGestureObserver::OnGesture(UIFW_git*, UIFW_git_client*, KZUI_SELECTION_GESTURE) {}

IService::~IService() = default;
bool IService::PreUpdate(std::vector<OM::Object*>&) { return true; }
bool IService::PostUpdate(std::vector<OM::Object*>&) { return false; }

}
