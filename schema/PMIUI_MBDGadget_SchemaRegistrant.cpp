/*
 * Registers MBDGadget and defines two methods that only raise an abstract-method error.
 */
#include "host/object_model/schema.h"
#include "pmi/navigator/PMIUI_AbstractMethod.h"
#include "pmi/navigator/PMIUI_MBDGadget.h"

namespace Quor::PMIUI {

OM_SCHEMA(MBDGadget, OM::ModelClass);

UICOMP* MBDGadget::GetGadgetDialog() { RaiseAbstractMethod("MBDGadget::GetGadgetDialog", this); }

UI::Comp::DetailedViewPresentation* MBDGadget::GetDetailedView()
{
    // With no return statement, this relies on the call not returning.
    RaiseAbstractMethod("MBDGadget::GetDetailedView", this);
}

}
