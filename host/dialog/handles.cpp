#include "host/dialog/handles.h"

#include "host/dialog/command.h"
#include "host/dialog/component.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/display/device_maps.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/geometry/curve_evaluation.h"
#include "host/object_model/schema.h"
#include "host/selection/snapping.h"

namespace Quor {

void UIFW_handle::evaluate()
{
    if (m_interpreter)
        m_origin = m_interpreter->ask_location();
}

void UIFW_handle::drag_filter(SEL_selected_object_s*, KZUI_selection_s*, GIT_presel_csr_hint_t*, bool*) {}

bool UIFW_handle::DrawHandle(Tag) { return false; }

bool UIFW_handle::GetSelectionDistanceSquared(const Math::Point3& cursor, double* distanceSquared)
{
    const int viewSequence = DSS_VIEW_ask_vseq_of_tag(DSS_VIEW_ask_work_view());
    const Math::Vector3 distance = MAP_abs_to_vdc(viewSequence, ask_location()) - cursor;
    *distanceSquared = distance.x * distance.x + distance.y * distance.y;
    return true;
}

Math::Point3 UIFW_handle::AskPlaceOf(double) const { return m_origin; }

std::vector<double> UIFW_handle::ToNumbers(const Math::Point3& place) const { return { place.x, place.y, place.z }; }

void UIFW_handle::TakeNumbers(const std::vector<double>& numbers)
{
    if (m_interpreter)
        m_interpreter->SetLocation({ numbers[0], numbers[1], numbers[2] });
}

bool UIFW_handle::CanBeUsed() const
{
    const auto* owner = OM::Cast<UICOMP>(GetOwner());
    return m_isVisible && m_isSensitive && (!owner || owner->CanTakeInput());
}

bool UIFW_handle::Click()
{
    double distanceSquared = 0;
    KZUI_selection_s* selection = SEL_ask_selection_of_cursor_window();
    if (!CanBeUsed() || !GetSelectionDistanceSquared(selection ? selection->cursor : ask_location(), &distanceSquared))
        return false;
    if (selection) {
        selection->pickedHandle = ask_id();
        selection->handlePickState = 1;
    }
    TellClick();
    if (selection)
        selection->handlePickState = 0;
    return true;
}

// Blocks with a selection of their own don't hear of it: KZUI_handle_click has the number of KZUI_deselect.
void UIFW_handle::TellClick()
{
    const std::vector<UIFW_observer_owner*> owners = UIFW_ask_uifw()->AskOwnerChain(this);
    const UICOMP* focused = UIFW_ask_uifw()->FindInFocus(nullptr);
    gesture(focused ? focused->ask_git() : nullptr, KZUI_handle_click);
    for (UIFW_observer_owner* each : owners)
        if (auto* owner = static_cast<UICOMP*>(each); !owner->IsDestroyed() && !owner->ask_git())
            owner->gesture(ask_id(), KZUI_handle_click);
}

int UIFW_handle::gesture(UIFW_git*, KZUI_SELECTION_GESTURE gesture)
{
    if (auto* owner = OM::Cast<UICOMP>(GetOwner()); owner && gesture == KZUI_handle_click)
        owner->OnMouseActivate();
    return 0;
}

bool UIFW_handle::CanBeDragged()
{
    SEL_selected_object_s grabbed;
    grabbed.object = ask_id();
    grabbed.point = ask_location();
    GIT_presel_csr_hint_t hint;
    bool isAccepted = true;
    drag_filter(&grabbed, SEL_ask_selection_of_cursor_window(), &hint, &isAccepted);
    return isAccepted;
}

bool UIFW_handle::Drag(const Math::Point3& place, UIFW_EVENT_t event)
{
    if (!CanBeUsed() || !m_observer)
        return false;
    std::vector<double> numbers = ToNumbers(place);
    if (m_observer->set_value(numbers.data(), static_cast<int>(numbers.size()), event) == 0)
        return false;
    TakeNumbers(numbers);
    evaluate();
    EventPass::Report(*m_observer, event);
    return true;
}

void UIFW_handle::Drop()
{
    if (CanBeUsed() && m_observer)
        EventPass::Report(*m_observer, UIFW_EVENT_changed);
}

void UIFW_point_handle::set_projection(int option, const Math::Point3& origin, const Math::Matrix3& axes)
{
    constexpr int staysInPlane = 2;
    m_plane = option == staysInPlane ? std::optional(Plane { origin, axes }) : std::nullopt;
}

std::vector<double> UIFW_point_handle::ToNumbers(const Math::Point3& place) const
{
    const std::optional<Plane>& plane = m_plane;
    if (!plane)
        return Base::ToNumbers(place);
    const UIFW_command* command = ask_command();
    const Tag view = command && command->AskView() ? command->AskView() : DSS_VIEW_ask_work_view();
    return Base::ToNumbers(MAP_project_along_view(view, place, plane->axes, plane->origin));
}

UIFW_point_handle* UIFW_point_handleFactory::Create(const Math::Point3& point)
{
    auto* handle = OM::NewObject<UIFW_point_handle>();
    handle->InitCreate(point);
    return handle;
}

void UIFW_linear_handle::InitCreate(UIFW_gwif_dialog*, UIFW_observer* observer, double value,
    const Math::Point3& origin, const Math::Vector3& direction)
{
    set_origin(origin);
    set_orientation(direction);
    attach_observer(observer);
    set_interpreter(UIFW_linear_interpreterFactory::Create(nullptr, nullptr, value, origin, direction));
}

UIFW_linear_handle* UIFW_linear_handleFactory::Create(UIFW_gwif_dialog* box, UIFW_observer* observer, double value,
    const Math::Point3& origin, const Math::Vector3& direction)
{
    auto* handle = OM::NewObject<UIFW_linear_handle>();
    handle->InitCreate(box, observer, value, origin, direction);
    return handle;
}

std::vector<double> UIFW_linear_handle::ToNumbers(const Math::Point3& place) const
{
    const double value = ask_interpreter()->Round(Dot(place - ask_origin(), m_direction));
    const Math::Vector3 dragged = m_direction * value;
    return { dragged.x, dragged.y, dragged.z };
}

void UIFW_linear_handle::TakeNumbers(const std::vector<double>& numbers)
{
    const Math::Vector3 dragged { numbers[0], numbers[1], numbers[2] };
    ask_interpreter()->SetLocation(ask_origin() + dragged);
    ask_interpreter()->set_value(Dot(dragged, m_direction));
}

Math::Point3 COMP_path_evaluator::Evaluate(double percent) const
{
    const EVC_evaluator_s range = EVC_initialize(m_curve);
    return Geometry::CurveWrapper(range).GetPoint(range.t0 + percent / 100 * (range.t1 - range.t0));
}

double COMP_path_evaluator::FindPercent(const Math::Point3& point) const
{
    const EVC_evaluator_s range = EVC_initialize(m_curve);
    return 100 * EVC_normalize_parameter(range, Geometry::CurveWrapper(range).FindClosest(point));
}

COMP_path_evaluator* COMP_path_evaluatorFactory::Create(Tag curve)
{
    auto* path = OM::NewObject<COMP_path_evaluator>();
    path->SetEntity(curve);
    return path;
}

std::vector<double> UIFW_on_path_handle::ToNumbers(const Math::Point3& place) const
{
    return { ask_interpreter()->ask_path()->FindPercent(place) };
}

void UIFW_on_path_handle::TakeNumbers(const std::vector<double>& numbers)
{
    ask_interpreter()->set_value(numbers[0]);
    ask_interpreter()->SetLocation(AskPlaceOf(numbers[0]));
}

UIFW_on_path_handle* UIFW_on_path_handleFactory::Create(
    UIFW_gwif_dialog*, UIFW_double_observer* observer, const Math::Point3& location, COMP_path_evaluator* path)
{
    auto* handle = OM::NewObject<UIFW_on_path_handle>();
    auto* interpreter = OM::NewObject<UIFW_interpreter>();
    interpreter->SetPath(path);
    interpreter->SetLocation(location);
    interpreter->set_value(path->FindPercent(location));
    handle->set_interpreter(interpreter);
    handle->set_origin(location);
    handle->attach_observer(observer);
    return handle;
}

OM_SCHEMA(UIFW_handle, OM::Component, OM_ATTRIBUTE(0, m_origin), OM_ATTRIBUTE(1, m_isVisible),
    OM_ATTRIBUTE(2, m_description), OM_ATTRIBUTE(3, m_observer), OM_ATTRIBUTE(4, m_interpreter), OM_ATTRIBUTE(5, m_isSensitive));
OM_SCHEMA(UIFW_point_handle, OM::Component, OM_ATTRIBUTE(0, m_plane));
OM_SCHEMA(UIFW_linear_handle, OM::Component, OM_ATTRIBUTE(0, m_direction));
OM_SCHEMA(UIFW_on_path_handle, OM::Component);
OM_SCHEMA(COMP_path_evaluator, OM::ModelClass);

}
