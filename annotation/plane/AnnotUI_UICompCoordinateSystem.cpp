/*
 * Gives the coordinate system field of the PMI plane block its localised label.
 */
#include "annotation/plane/AnnotUI_UICompCoordinateSystem.h"

#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompCoordinateSystem::set_default_configuration()
{
    set_label(System::L10N::Localize(
        "AnnotUI_UICompCoordinateSystem", "UserDefinedCSYSLabel", "Specify Plane", "PMI->Dimension->Linear"));
}

}
