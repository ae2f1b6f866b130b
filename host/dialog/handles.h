#pragma once

#include "host/dialog/interpreters.h"
#include "host/dialog/value_observers.h"
#include "host/display/temporary_display.h"
#include "host/system/ustring.h"

namespace Quor {

class UIFW_git;

// A point in the graphics window that the user can drag. Its observer hears the numbers of the dragged place and may
// correct or refuse them; its interpreter keeps what the drag has come to; the observer's owner reacts.
class UIFW_handle : public UIFW_base, public DISP_OBJ_drawable {
    OM_CLASS(UIFW_handle, UIFW_base)
public:
    // What menu events and selection records name.
    Tag ask_id() const { return GetTag(); }

    void set_visibility(bool visible) { m_isVisible = visible; }
    bool ask_visibility() const { return m_isVisible; }
    void blank(bool isBlanked) { m_isVisible = !isBlanked; }

    // An insensitive handle is shown, but can be neither clicked nor dragged.
    void set_sensitivity(bool sensitive) { m_isSensitive = sensitive; }
    bool ask_sensitivity() const { return m_isSensitive; }

    void set_description(const UString& text) { m_description = text; }
    const UString& ask_description() const { return m_description; }
    void set_origin(const Math::Point3& origin) { m_origin = origin; }
    const Math::Point3& ask_origin() const { return m_origin; }

    // Where it stands.
    virtual Math::Point3 ask_location() const { return m_origin; }

    void attach_observer(UIFW_observer* observer) { m_observer = observer; }
    void set_interpreter(UIFW_interpreter* interpreter) { m_interpreter = interpreter; }
    UIFW_interpreter* ask_interpreter() const { return m_interpreter; }

    // What only a screen would show.
    void set_shape(int) {}
    void SetHandleSize(int) {}
    void refresh_display_view() {}

    // Goes to the dragged place.
    virtual void evaluate();

    // The user clicked it; the interpreter is that of the selection in focus, or none. Base: activates its owner,
    // answers 0. Afterwards its owners hear the gesture.
    virtual int gesture(UIFW_git* git, KZUI_SELECTION_GESTURE gesture);

    // A refusal stops a user's drag.
    virtual void drag_filter(
        SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint, bool* accept);

    // Runs at each redraw of a visible handle; false when nothing was drawn.
    virtual bool DrawHandle(Tag view);
    bool Draw(Tag view) final { return m_isVisible && DrawHandle(view); }

    // Square of the distance from the cursor in device coordinates; false when the handle cannot be picked.
    virtual bool GetSelectionDistanceSquared(const Math::Point3& cursor, double* distanceSquared);

    // Host side

    // The user clicks it, or drags it to a place; false when that is refused. The event is dragging until the drag
    // ends.
    bool Click();
    virtual bool CanBeDragged();
    bool Drag(const Math::Point3& place, UIFW_EVENT_t event);

    // The user lets go where it may not follow: the drag ends where it has come to.
    void Drop();

    // Where a value lies along its direction or path.
    virtual Math::Point3 AskPlaceOf(double value) const;

protected:
    // Numbers of a place for the observer, and what becomes of them once the observer took them.
    virtual std::vector<double> ToNumbers(const Math::Point3& place) const;
    virtual void TakeNumbers(const std::vector<double>& numbers);

private:
    bool CanBeUsed() const;
    void TellClick();

    OM_MEMBER(Math::Point3, m_origin) = Math::Point3 {};
    OM_MEMBER(bool, m_isVisible) = true;
    OM_MEMBER(bool, m_isSensitive) = true;
    OM_MEMBER(UString, m_description);
    OM_REFERENCE(UIFW_observer, m_observer);
    OM_CHILD(UIFW_interpreter, m_interpreter);
};

// Free point.
class UIFW_point_handle : public UIFW_handle {
    OM_CLASS(UIFW_point_handle, UIFW_handle)
public:
    // Called after the object factory has made the handle.
    void InitCreate(const Math::Point3& point) { set_origin(point); }

    // Option 2: drags stay in the plane.
    void set_projection(int option, const Math::Point3& origin, const Math::Matrix3& axes);

    // Its filter speaks only of a drag as a selected object.
    bool CanBeDragged() override { return true; }

protected:
    std::vector<double> ToNumbers(const Math::Point3& place) const override;

private:
    struct Plane {
        Math::Point3 origin;
        Math::Matrix3 axes;
    };

    OM_MEMBER(std::optional<Plane>, m_plane);
};

struct UIFW_point_handleFactory {
    static UIFW_point_handle* Create(const Math::Point3& point);
};

// Moves along a direction from its origin; the observer hears the dragged vector.
class UIFW_linear_handle : public UIFW_handle {
    OM_CLASS(UIFW_linear_handle, UIFW_handle)
public:
    void InitCreate(UIFW_gwif_dialog* box, UIFW_observer* observer, double value, const Math::Point3& origin,
        const Math::Vector3& direction);
    void set_orientation(const Math::Vector3& direction) { m_direction = direction; }
    const Math::Vector3& ask_orientation() const { return m_direction; }

    // How far from its origin it stands.
    void set_value(double value) { ask_interpreter()->set_value(value); }
    Math::Point3 ask_location() const override { return AskPlaceOf(ask_interpreter()->ask_value()); }

    // Its origin stays.
    void evaluate() override {}
    Math::Point3 AskPlaceOf(double value) const override { return ask_origin() + m_direction * value; }

protected:
    std::vector<double> ToNumbers(const Math::Point3& place) const override;
    void TakeNumbers(const std::vector<double>& numbers) override;

private:
    OM_MEMBER(Math::Vector3, m_direction) = Math::Vector3 { 1, 0, 0 };
};

struct UIFW_linear_handleFactory {
    static UIFW_linear_handle* Create(UIFW_gwif_dialog* box, UIFW_observer* observer, double value,
        const Math::Point3& origin, const Math::Vector3& direction);
};

// Positions on a curve, 0 to 100 percent of its parameters.
class COMP_path_evaluator : public OM::MethodicObject {
    OM_CLASS(COMP_path_evaluator, OM::MethodicObject)
public:
    // The curve; deleted by the handle's owner.
    void SetEntity(Tag curve) { m_curve = curve; }

    Math::Point3 Evaluate(double percent) const;

    // Nearest position.
    double FindPercent(const Math::Point3& point) const;

private:
    OM::TagField m_curve { this };
};

struct COMP_path_evaluatorFactory {
    static COMP_path_evaluator* Create(Tag curve);
};

// Slides along a curve; the observer hears the percentage.
class UIFW_on_path_handle : public UIFW_handle {
    OM_CLASS(UIFW_on_path_handle, UIFW_handle)
public:
    // The only view whose screen would show it.
    void SetSelectedView(Tag) {}

    Math::Point3 AskPlaceOf(double value) const override { return ask_interpreter()->ask_path()->Evaluate(value); }

protected:
    std::vector<double> ToNumbers(const Math::Point3& place) const override;
    void TakeNumbers(const std::vector<double>& numbers) override;
};

struct UIFW_on_path_handleFactory {
    static UIFW_on_path_handle* Create(
        UIFW_gwif_dialog* box, UIFW_double_observer* observer, const Math::Point3& location, COMP_path_evaluator* path);
};

}
