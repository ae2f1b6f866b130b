#include "host/dialog/observers.h"

namespace Quor::UIFWHelper {

IKeystrokeObserver::~IKeystrokeObserver() = default;
void IKeystrokeObserver::OnKeystroke(UICOMP*) {}

}

namespace Quor::UI::FW {

IGestureObserver::~IGestureObserver() = default;
void IGestureObserver::OnGesture(UIFW_git*, UIFW_git_client*, KZUI_SELECTION_GESTURE) {}

IService::~IService() = default;
void IService::PreUpdate(const std::vector<OM::Object*>&) {}

void ServiceManager::PreUpdate(const std::vector<OM::Object*>& changed) const
{
    for (IService* service : std::vector(m_services))
        if (std::ranges::find(m_services, service) != m_services.end())
            service->PreUpdate(changed);
}

}
