// Handles and input boxes with which the user changes a leader in the graphics window.

#include "annotation/leader/AnnotUI_LeaderHandle.h"
#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_StubHandle.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/core/seen_places.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/controls/choice_field.h"
#include "host/controls/group.h"
#include "host/controls/number_fields.h"
#include "host/dialog/framework.h"
#include "host/dialog/input_box.h"
#include "host/display/temporary_display.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/geometry/coordinate_systems.h"
#include "host/interfaces/origin_and_leaders.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/selection/snapping.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

// Shared by the handle at the leader's end and the handles of the jogs.
constexpr int handleShape = 4;

// Items of the input box at the leader's end.
enum EndItem { lostObject, number, arrowhead, deletion };

// Position of the length field in m_stubGwif, where it is the only item.
constexpr int stubSizeItem = 0;

UIFW_n_values_observer* ObservePoint()
{
    return UIFW_n_values_observerFactory::Create({ UIFW_double_observerFactory::Create("PointX", 0),
        UIFW_double_observerFactory::Create("PointY", 0), UIFW_double_observerFactory::Create("PointZ", 0) });
}

UIFW_n_values_observer* ObserveVector()
{
    // Starts as (1, 0, 0), the same direction that CreateStubHandles gives the new handle.
    return UIFW_n_values_observerFactory::Create({ UIFW_double_observerFactory::Create("VectorX", 1),
        UIFW_double_observerFactory::Create("VectorY", 0), UIFW_double_observerFactory::Create("VectorZ", 0) });
}

void MoveTo(UIFW_handle& handle, const Math::Point3& place)
{
    // Leaving early spares the redraw when nothing has moved. Otherwise the handle and its
    // interpreter must be moved together, since ProcessDrag reads the place from the interpreter.
    if (handle.ask_origin() == place)
        return;
    handle.set_origin(place);
    handle.ask_interpreter()->SetLocation(place);
    handle.refresh_display_view();
}

}

// Making

void UICompLeaderData::CreateTerminatorHandles()
{
    // Both lists are filled in the order of leaderArrowheads, so one index stands for title and
    // bitmap alike. ArrowheadChanged receives this index from the menu.
    std::vector<std::string> arrowheads, bitmaps;
    for (const LeaderArrowhead& arrowhead : leaderArrowheads) {
        arrowheads.push_back(nat110(arrowhead.title));
        bitmaps.push_back(arrowhead.boxBitmap);
    }
    const std::string blockId = m_parentLeaderComponent->GetSidOfComp();
    // The items must stay in the order of EndItem, because later calls address them by position: 0
    // is the bitmap for a lost object, 1 the label, 2 the arrowhead menu and 3 the delete button.
    // An item put in between needs its entry in the enum too.
    m_terminatorGwif = UIFW_gwif_dialogFactory::Create({
        { .type = MT_item_s::bitmapItem,
            .bitmap = "none_sc",
            .name = "TERMINATOR_BAD_ASSOC_BITMAP_ITEM",
            .componentId = blockId },
        { .type = MT_item_s::label, .name = "TERMINATOR_LABEL_ITEM", .componentId = blockId },
        { .type = MT_item_s::optionMenu,
            .text = nat110("Arrowhead"),
            .options = arrowheads,
            .optionBitmaps = bitmaps,
            .name = "TERMINATOR_ARROW_ITEM",
            .componentId = blockId,
            .action = [this](double& option) { ArrowheadChanged(static_cast<int>(option)); } },
        { .type = MT_item_s::button,
            .text = nat110("Delete"),
            .bitmap = "delete_sc",
            .name = "TERMINATOR_DELETE_ITEM",
            .componentId = blockId,
            .action = [this](double&) { DeleteLeader(); } },
    });

    auto* handle = OM::NewObject<LeaderHandle>();
    m_terminatorHandle = handle;
    m_terminatorObserver = ObservePoint();
    // Box, observer and handle meet in this interpreter. The box is made first and gets the
    // interpreter set afterwards, as each refers to the other.
    UIFW_interpreter* interpreter = UIFW_free_interpreterFactory::Create(m_terminatorGwif, m_terminatorObserver, {});
    handle->set_interpreter(interpreter);
    handle->attach_observer(m_terminatorObserver);
    handle->set_shape(handleShape);
    m_terminatorGwif->set_interpreter(interpreter);
    // The new handle has no description yet and the label no text, so the current index is written
    // again.
    SetLeaderIndex(GetLeaderIndex());
}

void UICompLeaderData::CreateStubHandles()
{
    m_stubGwif = UIFW_gwif_dialogFactory::Create({
        { .type = MT_item_s::realField,
            .text = nat110("Stub Length"),
            .name = "STUB_SIZE_ITEM",
            .componentId = m_parentLeaderComponent->GetSidOfComp(),
            .action = [this](double& size) { StubSizeChanged(size); } },
    });

    constexpr double step = 0.001;
    auto* handle = OM::NewObject<StubHandle>();
    m_stubHandle = handle;
    m_stubObserver = ObserveVector();
    // Length 0 along x is only a start. PlaceStubHandle, which calls this method, sets place,
    // direction and length right afterwards.
    handle->InitCreate(m_stubGwif, m_stubObserver, 0, {}, { 1, 0, 0 });
    handle->set_description(nat110("Stub Length"));
    handle->ask_interpreter()->set_step(step);
    m_stubGwif->set_interpreter(handle->ask_interpreter());
}

void UICompLeaderData::CreateJogHandles(int count)
{
    // Both lists are emptied and refilled together, so position i means jog i in either. FindDrag
    // relies on this when it pairs an observer with its handle, and the menu when it turns a
    // handle into a jog index. A count of 0 just removes the handles.
    m_jogHandles.SetCount(0);
    m_jogObservers.SetCount(0);
    for (int i = 0; i < count; i++) {
        UIFW_n_values_observer* observer = ObservePoint();
        UIFW_point_handle* handle = UIFW_point_handleFactory::Create({});
        // Jogs have no input box, hence the null dialog.
        handle->set_interpreter(UIFW_free_interpreterFactory::Create(nullptr, observer, {}));
        handle->attach_observer(observer);
        handle->set_shape(handleShape);
        m_jogHandles.Append(handle);
        m_jogObservers.Append(observer);
    }
    if (count > 0)
        SetLeaderIndex(GetLeaderIndex());
}

int UICompLeaderData::FindJogOfHandle(Tag handle) const
{
    // The position in the list is the index of the jog in GetJogs(), as PlaceJogHandles keeps one
    // handle for each jog in the same order.
    return m_jogHandles.Find(OM::TagToTypedPointer<UIFW_point_handle>(handle));
}

// Upkeep

void UICompLeaderData::UpdateHandles()
{
    const ANNOT_annotation* annotation = GetPreviewObject();
    // Negative when no leader is shown. Placing is then skipped, but the steps at the end still
    // run, so that ShowHandles can hide what was visible.
    const int shown = FindShownLeader();
    if (shown >= 0) {
        const Annot::LeaderDefinition leader = FindPlacedLeader();
        // The size of a perpendicular stub follows from the geometry, so the field follows the
        // leader: with 5 in the field and a stub of 7.3, the field becomes 7.3. Equal values
        // aren't written again.
        if (leader.stubPerpendicular && leader.GetStubSize() != m_stubSize->ask_value())
            m_stubSize->set_value(leader.GetStubSize());
        // Handles are made when a leader is first shown, and reused from then on.
        if (!m_terminatorHandle)
            CreateTerminatorHandles();
        MoveTo(*m_terminatorHandle, Annot::ToWorkView(*annotation, leader.GetTerminatorPointOnDrawing()));
        // The bitmap appears only while the leader's end has lost its valid association.
        m_terminatorGwif->set_item_visibility(lostObject, !annotation->IsTerminatorAssociationValid(shown));
        // Stub and jog handles are placed only for a leader being worked on. For others they keep
        // their old place, and ShowHandles hides them.
        if (m_handlesAndGwifsManaged) {
            PlaceStubHandle(*annotation, shown);
            PlaceJogHandles(*annotation, leader.GetJogs());
        }
    }
    UpdateFromNewAnnotationPlane(annotation ? annotation->GetPlane() : NULL_TAG);
    ShowHandles(true);
    SyncGwifWithDialog();
}

// A datum is fixed where it meets its object, so that its stub grows towards the annotation.
void UICompLeaderData::PlaceStubHandle(const ANNOT_annotation& annotation, int leader)
{
    if (!m_stubHandle)
        CreateStubHandles();
    // The cast holds because CreateStubHandles is where the handle is made, as a StubHandle.
    static_cast<StubHandle&>(*m_stubHandle).SetDragAllowed(m_parentLeaderComponent->IsStubResizeAllowed());
    Math::Point3 annotationEnd, freeEnd;
    annotation.GetStubEndPoints(leader, annotationEnd, freeEnd);
    const Math::Vector3 unit = FindShownStubUnit();
    const Math::Vector3 outwards = unit * (1 / Length(unit));
    const bool isFixedOutside = GetLeaderType() == datum;
    // The handle sits at the end of the stub that moves. For a datum that is the free end with the
    // direction reversed, for other types the annotation's end.
    MoveTo(*m_stubHandle, Annot::ToWorkView(annotation, isFixedOutside ? freeEnd : annotationEnd));
    m_stubHandle->set_orientation(isFixedOutside ? -outwards : outwards);
    // The handle measures in the view, the leader in stub sizes. If one unit of stub is 0.5 long
    // in the view, a size of 10 gives a handle value of 5. ProcessDrag divides by the same length
    // to get back.
    m_stubHandle->ask_interpreter()->set_value(annotation.GetLeaderDefinition(leader).GetStubSize() * Length(unit));
}

// The way a stub of size 1 runs in the work view. Its length needn't be 1, so callers use it both
// as a direction and as a scale. There must be a preview annotation and a shown leader.
Math::Vector3 UICompLeaderData::FindShownStubUnit() const
{
    const ANNOT_annotation& annotation = *GetPreviewObject();
    const Math::Vector3 unit = Leader::FindStubUnit(annotation, annotation.GetLeaderDefinition(FindShownLeader()));
    return Annot::ToWorkView(annotation, unit);
}

void UICompLeaderData::PlaceJogHandles(const ANNOT_annotation& annotation, const std::vector<Math::Point3>& jogs)
{
    const int count = static_cast<int>(jogs.size());
    // Handles are rebuilt only when the number of jogs has changed. Dragging a jog leaves the
    // number as it is, so the dragged handle survives the update.
    if (m_jogHandles.GetCount() != count)
        CreateJogHandles(count);
    for (int i = 0; i < count; i++)
        MoveTo(*m_jogHandles.GetNth(i), Annot::ToWorkView(annotation, jogs[i]));
}

// The handles of former jogs don't come back, and the focus stays where it is.
void UICompLeaderData::on_undo()
{
    CreateJogHandles(0);
    // Set before UpdateHandles, which reads it to decide whether stub and jog handles are placed
    // and shown.
    m_handlesAndGwifsManaged = UIFW_ask_uifw()->FindInFocus(this) != nullptr;
    UpdateHandles();
}

void UICompLeaderData::UpdateFromNewAnnotationPlane(Tag plane)
{
    // The jog list gets the plane even when it is null or no annotation exists. The rest concerns
    // only existing jog handles.
    m_jogs->SetOnScreenPointPlane(plane);
    const ANNOT_annotation* annotation = GetPreviewObject();
    if (!annotation || m_jogHandles.IsEmpty())
        return;
    constexpr int staysInPlane = 2;
    // The annotation's own orientation is the fallback. A given plane replaces it, and without a
    // plane the matrix of the work view does so if the annotation belongs to a drafting view.
    Math::Matrix3 axes = annotation->GetOrientation();
    if (plane)
        XFORM_ask_xform(plane, axes);
    else if (VIEW_is_drafting_member(ES_VDG_ask_first_view(annotation->GetTag())))
        VIEW_ask_matrix(DSS_VIEW_ask_work_view(), axes);
    axes = Annot::ToAssembly()(axes);
    // Ties each jog to the plane through the annotation's origin, so that a drag can't lift it
    // out.
    for (UIFW_point_handle* handle : m_jogHandles.GetRange())
        handle->set_projection(staysInPlane, Annot::ToWorkView(*annotation, annotation->GetOrigin()), axes);
}

void UICompLeaderData::SetLeaderIndex(int index)
{
    // The index may be set before any handle exists. That is why the methods that create handles
    // call this again.
    if (m_terminatorHandle) {
        const std::string text = STR_format(nat110("Leader %d"), index);
        m_terminatorHandle->set_description(text);
        m_terminatorGwif->set_item_text(number, text);
    }
    for (UIFW_point_handle* handle : m_jogHandles.GetRange())
        handle->set_description(STR_format(nat110("Jog %d"), index));
}

void UICompLeaderData::set_handle_visibility(bool flag, bool show)
{
    Base::set_handle_visibility(flag, show);
    ShowHandles(show);
}

void UICompLeaderData::ShowHandles(bool show)
{
    const UICompLeader& block = *m_parentLeaderComponent;
    const int leader = FindShownLeader();
    // The end handle needs a shown leader and permission. Stub and jog handles also need the
    // leader to be in work.
    const bool isShown = show && leader >= 0 && IsHandlesAndGwifsAllowed();
    const bool isInWork = isShown && m_handlesAndGwifsManaged;
    if (m_terminatorHandle) {
        m_terminatorHandle->set_visibility(isShown);
        // If the client controls the leader, the end handle stays visible but can't be used.
        m_terminatorHandle->set_sensitivity(!block.IsClientControlledLeader());
        m_terminatorGwif->set_visibility(isShown);
    }
    if (m_stubHandle) {
        // The test of isInWork must come first: it is true only with a shown leader, whose route
        // can then be asked for.
        const bool hasStub = isInWork && GetPreviewObject()->GetLeaderRoute(leader).hasStub;
        m_stubHandle->set_visibility(hasStub);
        // Without permission to resize, the stub handle still shows, but its box is hidden and
        // PlaceStubHandle has switched off its drag.
        m_stubGwif->set_visibility(hasStub && block.IsStubResizeAllowed());
    }
    for (UIFW_point_handle* handle : m_jogHandles.GetRange())
        handle->set_visibility(isInWork);
}

void UICompLeaderData::SyncGwifWithDialog()
{
    if (m_terminatorGwif) {
        m_terminatorGwif->set_sensitivity(!m_forcedInsensitive);
        // The box repeats the state of the dialog's own fields. Value and options carry over by
        // index, so both menus must list the arrowheads in the same order.
        m_terminatorGwif->set_item_value(arrowhead, m_arrowhead->ask_value());
        m_terminatorGwif->set_item_visibility(arrowhead, m_handlesAndGwifsManaged && m_arrowhead->IsShownByOwner());
        for (int i = 0; i < m_arrowhead->ask_num_items(); i++)
            m_terminatorGwif->set_option_visibility(arrowhead, i, m_arrowhead->ask_enum_visibility(i));
        m_terminatorGwif->set_item_visibility(
            deletion, m_handlesAndGwifsManaged && m_parentLeaderComponent->CanUserDeleteLeaders());
    }
    if (m_stubGwif) {
        m_stubGwif->set_sensitivity(!m_forcedInsensitive);
        m_stubGwif->set_item_value(stubSizeItem, m_stubSize->ask_value());
    }
}

// Drags

// Handles stay where they were when others have deleted the annotation.
std::optional<UICompLeaderData::Drag> UICompLeaderData::FindDrag() const
{
    if (!GetPreviewObject())
        return std::nullopt;
    // Observers of handles that were never made are null and count as unchanged.
    const auto isDragged = [](const UIFW_observer* observer) { return observer && observer->HasChanged(); };
    if (isDragged(m_terminatorObserver))
        return Drag { m_terminatorHandle, m_terminatorObserver->ask_event() };
    if (isDragged(m_stubObserver))
        return Drag { m_stubHandle, m_stubObserver->ask_event() };
    // The end and the stub are asked before the jogs, and the first changed observer wins. The
    // index stored here tells ProcessDrag that a jog was dragged, and which one.
    for (int i = 0; i < m_jogObservers.GetCount(); i++)
        if (const UIFW_n_values_observer* observer = m_jogObservers.GetNth(i); isDragged(observer))
            return Drag { m_jogHandles.GetNth(i), observer->ask_event(), i };
    return std::nullopt;
}

// While the user drags, the leader follows without journal; what the drag has come to stands there once.
void UICompLeaderData::ProcessDrag(const Drag& drag)
{
    // Read first: with the focus the handles go to where the leader still is.
    const UIFW_interpreter& dragged = *drag.handle->ask_interpreter();
    // The reverse of the step to the work view with which the handles were placed.
    const Math::Point3 place = Annot::FromWorkView(*GetPreviewObject(), dragged.ask_location());
    const double length = dragged.ask_value();

    // Journalling hangs on this flag: each move before the final event is written with false, the
    // last one with true.
    const bool isFinished = drag.event == UIFW_EVENT_changed;
    const bool isJog = drag.jog >= 0;
    if (isJog)
        UIFW_ask_uifw()->SetFocus(m_jogs);
    // The leader field learns of the drag before the new geometry is written below.
    SetDragging(!isFinished, isJog);
    m_parentLeaderComponent->Select(this);
    m_parentLeaderComponent->SetUpdateReason(UICompLeader::LEADER_CHANGED);

    if (isJog) {
        std::vector<Math::Point3> jogs = GetJogs();
        // One place is replaced and the others stay, so the number of jogs and their handles
        // doesn't change.
        jogs[drag.jog] = place;
        WriteJogsToBuilder(jogs, isFinished);
    } else if (drag.handle == m_stubHandle) {
        // From length in the view back to stub size: with a unit 0.5 long, a handle dragged to 6
        // gives a size of 12.
        DragStub(length / Length(FindShownStubUnit()), isFinished);
    } else {
        // The pick holds a place but no object, so a dragged end stands free at that position.
        SetEnd({ .snapType = INFER_PT_at_position, .point = place }, isFinished);
    }
    NotifyFocusChange(isFinished);
}

void UICompLeaderData::SetDragging(bool isDragging, bool isJog)
{
    // Acts only when a drag begins or ends. The kind of handle is thus settled at the first event
    // and kept until the last, which clears both flags.
    if (m_draggingHandle == isDragging)
        return;
    m_draggingHandle = isDragging;
    m_draggingJogHandle = isDragging && isJog;
    m_leader->SetDraggingNonLeaderHandle(m_draggingJogHandle);
}

}
