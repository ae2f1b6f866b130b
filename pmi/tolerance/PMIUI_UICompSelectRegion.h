#pragma once

#include "host/controls/selection.h"

namespace Quor::PMI {
class PmiDatumTargetBuilder;
}

namespace Quor::PMIUI {

// The step in which the user picks a PMI region, or makes one on the spot with the button "Region Tool".
class UICompSelectRegion : public UICOMP_selection {
    OM_CLASS(UICompSelectRegion, UICOMP_selection)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    OM::UpdateResult update() override;

private:
    void Configure(const char* title, const char* toolBitmap);

    // Whether the user made a region.
    bool MakeRegionFor(const PMI::PmiDatumTargetBuilder& target);
};

}
