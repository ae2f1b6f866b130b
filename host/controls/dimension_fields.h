#pragma once

#include "host/controls/number_fields.h"
#include "host/dialog/handles.h"

namespace Quor {

// Base of the numbers that the user can also drag, by a handle in the graphics window. A dragged number is checked like
// a typed one; the builder follows the drag, and the journal gets its end.
class UICOMP_dragged_value : public UICOMP_value {
    OM_CLASS(UICOMP_dragged_value, UICOMP_value)
public:
    // None before CreateHandle. ScriptedUser::DragTo takes the field's value.
    UIFW_handle* ask_handle() const { return m_handle; }
    bool HasHandle() const { return ask_handle() != nullptr; }

    // Holds also for a handle that is made later.
    void set_handle_visibility(bool flag, bool show) override;

    OM::UpdateResult update() override;

protected:
    void show_bound_value(const Property::Value& value) override;

    // Between numbers and the places of the handle.
    virtual Math::Point3 place_of(double value) const = 0;
    virtual double value_at(const Math::Point3& place) const = 0;

    void MakeHandle();
    void PlaceHandle();

private:
    friend class DraggedValueHandle;
    friend class DraggedValueObserver;

    OM_CHILD(UIFW_handle, m_handle);
    OM_CHILD(UIFW_observer, m_dragObserver);
    OM_MEMBER(bool, m_showsHandle) = true;
};

// A length or scale, whose handle moves along a line.
class UICOMP_linear_dim : public UICOMP_dragged_value {
    OM_CLASS(UICOMP_linear_dim, UICOMP_dragged_value)
public:
    // The location stands for 0. Replaces an earlier handle.
    void CreateHandle(const Math::Point3& location, const Math::Vector3& direction);
    void SetHandleLocation(const Math::Point3& location);
    void SetHandleDirection(const Math::Vector3& direction);

    // What the value grows by while the handle travels one unit; 0 is not taken.
    void SetScaleFactor(double factor);

protected:
    Math::Point3 place_of(double value) const override;
    double value_at(const Math::Point3& place) const override;

private:
    OM_MEMBER(Math::Point3, m_location) = Math::Point3 {};
    OM_MEMBER(Math::Vector3, m_direction) = Math::Vector3 { 1, 0, 0 };
    OM_MEMBER(double, m_scaleFactor) = 1.0;
};

// An angle in degrees, whose handle moves on a circle.
class UICOMP_angular_dim : public UICOMP_dragged_value {
    OM_CLASS(UICOMP_angular_dim, UICOMP_dragged_value)
public:
    // Angles turn about the axis, from the zero direction on. Replaces an earlier handle.
    void CreateHandle(
        double radius, const Math::Point3& center, const Math::Vector3& axis, const Math::Vector3& zeroDirection);
    void SetHandleRadius(double radius);
    void SetHandleCenter(const Math::Point3& center);
    void SetHandleAxis(const Math::Vector3& axis);
    void SetHandleZeroDirection(const Math::Vector3& direction);

protected:
    Math::Point3 place_of(double value) const override;

    // From 0 up to 360, or less than 0 where only that is in range.
    double value_at(const Math::Point3& place) const override;

private:
    OM_MEMBER(double, m_radius) = 1.0;
    OM_MEMBER(Math::Point3, m_center) = Math::Point3 {};
    OM_MEMBER(Math::Vector3, m_axis) = Math::Vector3 { 0, 0, 1 };
    OM_MEMBER(Math::Vector3, m_zeroDirection) = Math::Vector3 { 1, 0, 0 };
};

}
