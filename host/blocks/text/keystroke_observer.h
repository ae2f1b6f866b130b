#pragma once

#include "host/dialog/observers.h"
#include "host/object_model/managed_members.h"

namespace Quor::AnnotUI {

// Passes keystrokes on to the component that owns it.
class KeystrokeObserver : public OM::SubObject, public UIFWHelper::IKeystrokeObserver {
    OM_CLASS(KeystrokeObserver, OM::SubObject)
public:
    void OnKeystroke(UICOMP* field) override;
};

}
