/*
 * Keeps the ship elements of a part and works out which tics a frame bar shows and where. A bar's
 * definition carries a reading, which is a copy of the elements with the component they came from,
 * and selects from it by axis and kind. The bar adds its single tics to these, and GetTics maps
 * them through the view onto the line of the bar, anew at each call. The sets of marked elements
 * hold pointers into the reading, so they must not outlive it. FrameBarUtils tells from a view's
 * direction whether it suits a bar.
 */
#include "host/annotation/symbol/frame_bar_object.h"

#include "host/automation/description.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"

namespace Quor::Annot {

using namespace Math;

OM_SCHEMA(ShipModel, OM::ModelClass);
OM_SCHEMA(BaseFrameBar, OM::ModelClass);

namespace {

const Headless::Describer<ShipModel> s_shipDescriber(
    [](const ShipModel& ship, Headless::Description& text) { text.Add("elements", ship.elements.Get()); });

const Headless::Describer<BaseFrameBar> s_barDescriber([](const BaseFrameBar& bar, Headless::Description& text) {
    for (const BaseFrameBar::Tic& tic : bar.GetTics())
        text.Show("tic", tic);
});

// Meant for kinds on the Z axis, as the default turns every other one into a hull longitudinal.
// Marks therefore tests the axis first.
JA_ANNOT_frame_bar_elements AlongHull(JA_ANNOT_frame_bar_elements kind)
{
    switch (kind) {
    case frameBarBaseline: return frameBarHullBaseline;
    case frameBarWaterline: return frameBarHullWaterline;
    case frameBarDecks: return frameBarHullDecks;
    default: return frameBarHullLongitudinalZFrames;
    }
}

}

FrameBarAxis ShipElement::GetAxis() const
{
    switch (kind) {
    case frameBarCenterline:
    case frameBarLongitudinalYFrames: return shipAxisY;
    case frameBarBaseline:
    case frameBarWaterline:
    case frameBarDecks:
    case frameBarLongitudinalZFrames: return shipAxisZ;
    // Hull kinds end up here too, so elements have to carry the plain kinds.
    default: return shipAxisX;
    }
}

ShipModel* ShipModel::Find(Tag part)
{
    const std::vector<ShipModel*> models = OM::AskObjectsOfPart<ShipModel>(part);
    return models.empty() ? nullptr : models.front();
}

void ShipModel::AddElement(Tag part, const ShipElement& element)
{
    ShipModel* ship = Find(part);
    if (!ship) {
        ship = OM::NewObject<ShipModel>();
        ship->SetOwningPart(part);
    }
    ship->elements.Edit().push_back(element);
}

std::span<const ShipElement> ShipReading::GetElements() const
{
    // A reading from the part itself has no component and passes. One whose component has lost its
    // original counts as empty.
    if (component && !OCC_ask_original_of_occ(component))
        return {};
    return elements;
}

// Names may repeat, so the nearest element of the same kind and name wins, and the earlier one at
// equal distance. For a former place of 110, one at 100 is taken before one at 180. The result
// points into the reading and is null if nothing fits.
const ShipElement* ShipReading::Find(const ShipElement& former) const
{
    const ShipElement* found = nullptr;
    for (const ShipElement& element : GetElements())
        if (element.kind == former.kind && element.name == former.name
            && (!found || std::abs(element.place - former.place) < std::abs(found->place - former.place)))
            found = &element;
    return found;
}

void FrameBarDefinition::VisitObjects(const std::function<void(Tag)>& visit) const
{
    visit(view);
    visit(ship->component);
}

bool FrameBarDefinition::LiesOnAxis(const ShipElement& element) const
{
    return element.GetAxis() == (axis == alongHull ? shipAxisZ : axis);
}

bool FrameBarDefinition::Marks(const ShipElement& element) const
{
    return LiesOnAxis(element) && kinds[axis == alongHull ? AlongHull(element.kind) : element.kind];
}

Point3 FrameBarDefinition::MapToSheet(double place) const
{
    const Point3 inModel { axis == shipAxisX ? place : 0, axis == shipAxisY ? place : 0,
        axis >= shipAxisZ ? place : 0 };
    const Point3 onSheet = MAP_model_point_to_drawing_view(view, inModel);
    return { onSheet.x, onSheet.y, 0 };
}

std::set<const ShipElement*> BaseFrameBar::FindMarkedElements() const
{
    const FrameBarDefinition& definition = GetDefinition();
    std::set<const ShipElement*> marked;
    for (const ShipElement& element : definition.ship->GetElements())
        if (definition.Marks(element))
            marked.insert(&element);
    // Added tics are stored as elements and looked up again, so they follow a ship that was read
    // anew. One that is no longer found puts a null into the set, which matches no element.
    for (const ShipElement& added : addedTics.Get())
        if (definition.LiesOnAxis(added))
            marked.insert(definition.ship->Find(added));
    return marked;
}

std::vector<BaseFrameBar::Tic> BaseFrameBar::GetTics() const
{
    const FrameBarDefinition& definition = GetDefinition();
    // Two mapped points show how the axis runs on the sheet. If they coincide, the view looks
    // along the axis and no tic can be placed.
    const Vector3 step = definition.MapToSheet(1) - definition.MapToSheet(0);
    if (HasLostView() || Length(step) == 0)
        return {};
    const Vector3 along = step * (1 / Length(step));
    const Vector3 across = Vector3 { -along.y, along.x, 0 } * (definition.isReversed ? -1.0 : 1.0);

    const std::set<const ShipElement*> marked = FindMarkedElements();
    std::vector<Tic> tics;
    for (const ShipElement& element : definition.ship->GetElements())
        if (marked.contains(&element)) {
            // Just the share along the bar counts, so the tics stay on its line wherever the
            // origin lies. With origin (0, 20) and a horizontal bar, an element mapped to (30, 5)
            // gets its tic at (30, 20).
            const double distance = Dot(definition.MapToSheet(element.place) - GetOrigin(), along);
            tics.push_back({ element.name, GetOrigin() + along * distance, across });
        }
    return tics;
}

std::vector<ShipElement> BaseFrameBar::AskUnmarkedElements() const
{
    const std::set<const ShipElement*> marked = FindMarkedElements();
    std::vector<ShipElement> unmarked;
    for (const ShipElement& element : GetDefinition().ship->GetElements())
        if (GetDefinition().LiesOnAxis(element) && !marked.contains(&element))
            unmarked.push_back(element);
    return unmarked;
}

FrameBarUtils::ViewType FrameBarUtils::FindViewType(Tag view)
{
    // Allows a tilt of about 0.00004 radians. As the normal has unit length, no more than one of
    // the tests below can succeed.
    constexpr double almostOne = 1 - 1e-9;
    Matrix3 axes;
    VIEW_ask_matrix(view, axes);
    const Vector3 normal = Row(axes, 2);
    if (std::abs(normal.z) > almostOne)
        return normal.z > 0 ? top : bottom;
    if (std::abs(normal.x) > almostOne)
        return normal.x > 0 ? bow : stern;
    if (std::abs(normal.y) > almostOne)
        return normal.y > 0 ? port : starboard;
    return oblique;
}

bool FrameBarUtils::IsValidViewForFrameBarCreation(Tag view)
{
    return VIEW_is_drafting_member(view) && FindViewType(view) != oblique;
}

}
