/*
 * Couples a number field to a handle that can be dragged. A dragged place becomes a number through
 * value_at, the observer checks and shows it, and update writes it to the bound value. In the
 * other direction, a new value or a changed geometry puts the handle at place_of the value, so
 * these two methods must stay inverse to each other in each kind of field.
 */
#include "host/controls/dimension_fields.h"

#include "host/math/angles.h"
#include "host/object_model/schema.h"

namespace Quor {

using namespace Math;

namespace {

constexpr double degreesOfTurn = 360;

}

// Gives its observer the field's number for the dragged place.
class DraggedValueHandle : public UIFW_handle {
    OM_CLASS(DraggedValueHandle, UIFW_handle)
public:
    Point3 AskPlaceOf(double value) const override { return Field().place_of(value); }

protected:
    std::vector<double> ToNumbers(const Point3& place) const override { return { Field().value_at(place) }; }

private:
    const UICOMP_dragged_value& Field() const { return *OM::Cast<UICOMP_dragged_value>(GetOwner()); }
};

// Shows the dragged numbers that the field may take.
class DraggedValueObserver : public UIFW_observer {
    OM_CLASS(DraggedValueObserver, UIFW_observer)
public:
    // Returns 1 for a number taken and 0 for one refused, which leaves the field as it was. Owners
    // are not asked about a number out of range.
    int set_value(double* values, int, UIFW_EVENT_t event) override
    {
        auto& field = *OM::Cast<UICOMP_dragged_value>(GetOwner());
        if (!field.IsInRange(values[0]) || !field.IsAcceptedByOwners(values[0], event))
            return 0;
        field.show_value(values[0]);
        return 1;
    }
};

// The handle is made once; a later call just moves it. A visibility chosen before it existed takes
// effect here.
void UICOMP_dragged_value::MakeHandle()
{
    if (!m_handle) {
        m_handle = OM::NewObject<DraggedValueHandle>();
        m_dragObserver = OM::NewObject<DraggedValueObserver>();
        m_handle->attach_observer(m_dragObserver);
        m_handle->set_visibility(m_showsHandle);
    }
    PlaceHandle();
}

// Does nothing without a handle, so geometry and value may be set before one is made.
void UICOMP_dragged_value::PlaceHandle()
{
    if (m_handle)
        m_handle->set_origin(place_of(ask_value()));
}

void UICOMP_dragged_value::set_handle_visibility(bool, bool show)
{
    m_showsHandle = show;
    if (m_handle)
        m_handle->set_visibility(show);
}

void UICOMP_dragged_value::show_bound_value(const Property::Value& value)
{
    // The base class comes first, because the handle is placed by the value the field then has.
    Base::show_bound_value(value);
    PlaceHandle();
}

OM::UpdateResult UICOMP_dragged_value::update()
{
    if (const UIFW_EVENT_t drag = m_dragObserver ? m_dragObserver->ask_event() : UIFW_EVENT_none)
        write_bound_value(ask_value(), drag == UIFW_EVENT_changed);
    return OM::UpdateResult::tellOwner;
}

void UICOMP_linear_dim::CreateHandle(const Point3& location, const Vector3& direction)
{
    // The geometry is stored before MakeHandle, which places the handle at once. The direction is
    // made a unit vector so that distances along it are true lengths.
    m_location = location;
    m_direction = Unit(direction);
    MakeHandle();
}

void UICOMP_linear_dim::SetHandleLocation(const Point3& location)
{
    m_location = location;
    PlaceHandle();
}

void UICOMP_linear_dim::SetHandleDirection(const Vector3& direction)
{
    m_direction = Unit(direction);
    PlaceHandle();
}

void UICOMP_linear_dim::SetScaleFactor(double factor)
{
    // Zero is ignored and the former factor stays, since place_of divides by it.
    if (factor != 0)
        m_scaleFactor = factor;
    PlaceHandle();
}

Point3 UICOMP_linear_dim::place_of(double value) const
{
    // With a factor of 2, the value 10 stands 5 units along the direction; value_at turns these 5
    // back into 10.
    return m_location.Get() + m_direction.Get() * (value / m_scaleFactor);
}

double UICOMP_linear_dim::value_at(const Point3& place) const
{
    // Only the part along the direction counts, so dragging sideways changes nothing.
    return Dot(place - m_location.Get(), m_direction) * m_scaleFactor;
}

void UICOMP_angular_dim::CreateHandle(
    double radius, const Point3& center, const Vector3& axis, const Vector3& zeroDirection)
{
    m_radius = radius;
    m_center = center;
    m_axis = Unit(axis);
    m_zeroDirection = Unit(zeroDirection);
    MakeHandle();
}

void UICOMP_angular_dim::SetHandleRadius(double radius)
{
    m_radius = radius;
    PlaceHandle();
}

void UICOMP_angular_dim::SetHandleCenter(const Point3& center)
{
    m_center = center;
    PlaceHandle();
}

void UICOMP_angular_dim::SetHandleAxis(const Vector3& axis)
{
    m_axis = Unit(axis);
    PlaceHandle();
}

void UICOMP_angular_dim::SetHandleZeroDirection(const Vector3& direction)
{
    m_zeroDirection = Unit(direction);
    PlaceHandle();
}

Point3 UICOMP_angular_dim::place_of(double value) const
{
    const double angle = ToRadians(value);
    // The value is in degrees and turns from the zero direction towards the cross product of axis
    // and zero direction. With axis z, zero direction x and radius 5, the value 90 lies 5 units
    // along y from the center. The two directions must be perpendicular for the handle to keep its
    // radius.
    const Vector3 outwards = m_zeroDirection.Get() * std::cos(angle) + Cross(m_axis, m_zeroDirection) * std::sin(angle);
    return m_center.Get() + outwards * m_radius.Get();
}

double UICOMP_angular_dim::value_at(const Point3& place) const
{
    const Vector3 outwards = place - m_center.Get();
    // Both arguments grow alike with the distance from the center, so the dragged radius has no
    // influence.
    const double angle =
        ToDegrees(std::atan2(Dot(outwards, Cross(m_axis, m_zeroDirection)), Dot(outwards, m_zeroDirection)));
    // The arc tangent gives -180 to 180. A place at -90 becomes 270 if the field's range allows
    // that, even when -90 is allowed too; otherwise it stays -90.
    return angle < 0 && IsInRange(angle + degreesOfTurn) ? angle + degreesOfTurn : angle;
}

OM_SCHEMA(UICOMP_dragged_value, OM::AbstractComponent, OM_ATTRIBUTE(0, m_handle), OM_ATTRIBUTE(1, m_dragObserver),
    OM_ATTRIBUTE(2, m_showsHandle));
OM_SCHEMA(DraggedValueHandle, OM::Component);
OM_SCHEMA(DraggedValueObserver, OM::Component);
OM_SCHEMA(UICOMP_linear_dim, OM::Component, OM_ATTRIBUTE(0, m_location), OM_ATTRIBUTE(1, m_direction),
    OM_ATTRIBUTE(2, m_scaleFactor));
OM_SCHEMA(UICOMP_angular_dim, OM::Component, OM_ATTRIBUTE(0, m_radius), OM_ATTRIBUTE(1, m_center),
    OM_ATTRIBUTE(2, m_axis), OM_ATTRIBUTE(3, m_zeroDirection));

}
