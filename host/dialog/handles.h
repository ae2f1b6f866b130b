#pragma once

#include "host/dialog/component_base.h"
#include "host/math/boxes_and_planes.h"
#include "host/math/points_and_matrices.h"

namespace Quor {

class COMP_path_evaluator;
class UIFW_double_observer;
class UIFW_git;
class UIFW_git_client;
class UIFW_gwif_dialog;
class UIFW_interpreter;
class UIFW_observer;
class UString;

// A point in the graphics window that the user can drag. The drag goes through the handle's interpreter, which makes a
// value of the cursor, to its observer, which stores it and gets the event.
class UIFW_handle : public UIFW_base {
    OM_CLASS(UIFW_handle, UIFW_base)
public:
    // Makes the display object; called with (7, 0).
    void create_handle(int kind, int option);

    // What menu events and selection records name.
    Tag ask_id() const { return GetTag(); }

    void set_visibility(bool visible);
    bool ask_visibility() const;
    void set_description(const UString& text);

    // 4 or 8.
    void set_shape(int shape);

    void SetAlternateColor(int color);
    void set_origin(const Math::Point3& origin);
    Math::Point3 ask_origin() const;
    void attach_observer(UIFW_observer* observer);
    void set_interpreter(UIFW_interpreter* interpreter);
    UIFW_interpreter* ask_interpreter() const;

    // Moves the handle to the present view.
    void refresh_display_view();

    // Takes the position from the interpreter.
    virtual void evaluate();

    // Click or drag; base: 0.
    virtual int gesture(UIFW_git* git, KZUI_SELECTION_GESTURE gesture);

    virtual void filter(UIFW_git_client* client, Tag object, bool* accept);

    // A refusal stops a user's drag.
    virtual void drag_filter(
        SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint, bool* accept);

    // Draws into the recorded display; false when nothing was drawn.
    virtual bool DrawHandle(void* viewContext, void* data);

    virtual bool GetBoundingBox(void* data, BOX3_box& box);

    // False when it cannot be picked.
    virtual bool GetSelectionDistanceSquared(const Math::Point3& cursor, void* data, double* distanceSquared);
};

// Free point.
class UIFW_point_handle : public UIFW_handle {
    OM_CLASS(UIFW_point_handle, UIFW_handle)
public:
    // Called after the object factory has made the handle.
    void InitCreate(const Math::Point3& point);

    // Option 2: drags stay in the plane.
    void set_projection(int option, const Math::Point3& origin, const Math::Matrix3& axes);
};

struct UIFW_point_handleFactory {
    static UIFW_point_handle* Create(const Math::Point3& point);
};

// Moves along a direction.
class UIFW_linear_handle : public UIFW_handle {
    OM_CLASS(UIFW_linear_handle, UIFW_handle)
public:
    void InitCreate(UIFW_gwif_dialog* box, UIFW_observer* observer, double value, const Math::Point3& origin,
        const Math::Vector3& direction);
    void set_orientation(const Math::Vector3& direction);
    Math::Vector3 ask_orientation() const;
};

// Slides along a curve.
class UIFW_on_path_handle : public UIFW_handle {
    OM_CLASS(UIFW_on_path_handle, UIFW_handle)
public:
    void SetSelectedView(Tag view);
};

struct UIFW_on_path_handleFactory {
    static UIFW_on_path_handle* Create(
        UIFW_gwif_dialog* box, UIFW_double_observer* observer, const Math::Point3& location, COMP_path_evaluator* path);
};

// Positions on a curve, 0 to 100 percent of its parameters.
class COMP_path_evaluator : public OM::MethodicObject {
    OM_CLASS(COMP_path_evaluator, OM::MethodicObject)
public:
    // The curve; deleted by the handle's owner.
    Tag AskEntity() const;

    Math::Point3 Evaluate(double percent) const;

    // Nearest position.
    double FindPercent(const Math::Point3& point) const;
};

struct COMP_path_evaluatorFactory {
    static COMP_path_evaluator* Create(Tag curve);
};

}
