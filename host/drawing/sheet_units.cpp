/*
 * Converts a sheet to other units with one scaling about its origin, applied to the zoom centre,
 * the places of member views, the geometry that depends on the sheet and last the registered
 * scalers.
 */
#include "host/drawing/sheet_units.h"

#include "host/display/view_dependency.h"
#include "host/geometry/shapes.h"
#include "host/part/lengths.h"

namespace Quor::Drawing {

namespace {

std::vector<SheetScaler::Function>& Scalers()
{
    // Built on first use, so scalers that register from other files during static initialisation
    // find the vector ready in whatever order those files run.
    static std::vector<SheetScaler::Function> scalers;
    return scalers;
}

Math::Displacement ScalingBy(double factor)
{
    return Math::Displacement(Math::Matrix4 { { factor, 0, 0, 0, 0, factor, 0, 0, 0, 0, factor, 0, 0, 0, 0, 1 } });
}

}

SheetScaler::SheetScaler(Function scale) { Scalers().push_back(scale); }

void ChangeUnits(DrawingSheet& sheet, int units)
{
    // Needs the old units, so it comes before the assignment. From inches to millimetres it is
    // 25.4.
    const double factor = Headless::UnitFactor(PART_units(sheet.units.Get()), PART_units(units));
    sheet.units = units;
    if (factor == 1)
        return;
    const Math::Displacement scaling = ScalingBy(factor);
    sheet.zoomCentre = scaling(sheet.zoomCentre);
    // Zoom is divided where places are multiplied, so their product stays: 10 at zoom 2 becomes
    // 254 at zoom 2/25.4, both 20.
    sheet.zoom = sheet.zoom / factor;
    for (const Tag tag : DWG_ask_views_of_drawing(sheet.GetTag())) {
        auto& view = *OM::TagToTypedPointer<VIEW_base>(tag);
        // Only the place changes. The scale of a view doesn't depend on the units of its sheet.
        view.placeOnSheet = scaling(view.placeOnSheet);
    }
    for (auto* entity : OM::AskObjectsOfPart<Headless::GeometricEntity>(sheet.GetOwningPart()))
        if (ES_VDG_is_dependent_in_view(entity->GetTag(), sheet.GetTag()))
            entity->SetShape(Headless::Moved(entity->GetShape(), scaling));
    for (const SheetScaler::Function scale : Scalers())
        scale(sheet, scaling);
}

}
