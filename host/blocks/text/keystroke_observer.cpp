#include "host/blocks/text/keystroke_observer.h"

#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

void KeystrokeObserver::OnKeystroke(UICOMP* field)
{
    if (auto* owner = dynamic_cast<IKeystrokeObserver*>(GetOwner()))
        owner->OnKeystroke(field);
}

OM_SCHEMA(KeystrokeObserver, OM::Component);

}
