/*
 * Tells whether the feature toggle is "On"; the toggle object is made once, but its state is read
 * at each call.
 */
#include "annotation/tolerance/Toggles_MBD_EnableTolModFCF.h"

#include "host/system/feature_toggles.h"
#include "host/system/ustring.h"

namespace Quor::Toggles {

bool MBD_EnableTolModFCF::IsEnabled()
{
    static const FeatureToggle toggle("MBD_EnableTolModFCF", "NonProduction");
    return toggle.GetState() == "On";
}

}
