#pragma once

#include <vector>

namespace Quor {
enum KZUI_SELECTION_GESTURE : int;
class UICOMP;
class UIFW_git;
class UIFW_git_client;
}

namespace Quor::OM {
class Object;
}

namespace Quor {

// Hears that something changed, such as the cursor of a text field.
class IGenericObserver {
public:
    virtual ~IGenericObserver() = default;
    virtual void Notify() = 0;
};

}

namespace Quor::UIFWHelper {

// Hears the keys typed into text fields.
class IKeystrokeObserver {
public:
    virtual ~IKeystrokeObserver();

    // After each key in a text field, before its value is committed. The field's own observer hears it; without one,
    // the dialog, when it is an observer.
    virtual void OnKeystroke(UICOMP* component);
};

}

namespace Quor::UI::FW {

// Hears the gestures of a selection; found by the name "Quor::UI::FW::IGestureObserver".
class IGestureObserver {
public:
    virtual ~IGestureObserver();

    // Every gesture of the observed interpreter, cursor motion included.
    virtual void OnGesture(UIFW_git* git, UIFW_git_client* client, KZUI_SELECTION_GESTURE gesture);
};

// Hears of the changes in all dialogs.
class IService {
public:
    virtual ~IService();

    // Before a pass, with the changed objects, possibly none.
    virtual void PreUpdate(const std::vector<OM::Object*>& changed);
};

// The services of the framework.
class ServiceManager {
public:
    void RegisterService(IService* service) { m_services.push_back(service); }

    // Nothing is called on it afterwards, also when it is removed during a pass.
    void RemoveService(IService* service) { std::erase(m_services, service); }

    void PreUpdate(const std::vector<OM::Object*>& changed) const;

private:
    std::vector<IService*> m_services;
};

}
