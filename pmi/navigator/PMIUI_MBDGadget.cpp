#include "pmi/navigator/PMIUI_MBDGadget.h"

namespace Quor::PMIUI {

void MBDGadget::Initialize()
{
    Base::Initialize();
    ImplementInitialize();
}

void MBDGadget::ImplementInitialize()
{
    m_closePartCallback.reset(CALLBACK_add_function(
        PART_start_close_part_reason, [this](void* part) { OnClosePart(*static_cast<Tag*>(part)); }));
    OM::UndoLog::AddHandler([tag = GetTag()] {
        if (auto* gadget = OM::TagToTypedPointer<MBDGadget>(tag))
            gadget->implement_destroy();
    });
}

void MBDGadget::OnClosePart(Tag part)
{
    if (part && GetCoordinator())
        GetCoordinator()->GetTree()->DeleteAllNodes();
}

void MBDGadget::cascade_destroy()
{
    implement_destroy();
    Base::cascade_destroy();
}

}
