/*
 * Carries out a chosen menu entry if it can be performed, and gives a navigator its coordinator
 * between Initialize and cascade_destroy.
 */
#include "host/navigator/gadgets.h"

#include "host/dialog/event_pass.h"
#include "host/object_model/schema.h"

namespace Quor::UI::Comp {

OM_SCHEMA(DetailedViewPresentation, OM::AbstractComponent);

}

namespace Quor::UITools {

OM_SCHEMA(Gadget, OM::ModelClass);

bool MFW::GenericAction::Execute()
{
    return CanPerformAction() && PerformOutsideDialogs([this] { return PerformAction(); });
}

void Gadget::Initialize() { m_coordinator = std::make_unique<Portico::MFW::Coordinator>(); }

void Gadget::cascade_destroy()
{
    // The tree deletes its nodes here, before the base class tears down the navigator.
    m_coordinator.reset();
    Base::cascade_destroy();
}

}
