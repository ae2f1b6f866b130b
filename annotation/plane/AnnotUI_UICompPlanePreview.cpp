/*
 * Draws one rectangle per orientation method around the model, to show on which planes the
 * annotation lies or could lie, and turns a click on one into a choice. ProcessBoundingBox has to
 * run first, as it creates the displays that the other methods go through. ShowPlanePreview then
 * gathers the candidates and gives each display its placement and visibility. The method, the
 * user's coordinate system and the toggles are read from the parent block; a click only stores the
 * picked method and reports a change, and doesn't set the plane itself.
 */
#include "annotation/plane/AnnotUI_UICompPlanePreview.h"

#include <algorithm>

#include "annotation/plane/AnnotUI_UICompPMIPlane.h"
#include "annotation/plane/AnnotUI_UICompPlanePreviewDisplay.h"
#include "annotation/plane/AnnotUI_UICompPlanePreviewUtils.h"
#include "annotation/plane/AnnotUI_UICompPlaneUtils.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/plane_builder.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/direction_fields.h"
#include "host/controls/toggles.h"
#include "host/dialog/command.h"
#include "host/dialog/dialog_memory.h"
#include "host/display/views.h"
#include "host/geometry/coordinate_systems.h"
#include "host/pmi/pmi_root.h"
#include "host/selection/selection_records.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UICompPlaneUtils;
using namespace UICompPlanePreviewUtils;

namespace {

bool IsPlaneCoincident(Tag a, Tag b)
{
    const auto planeOf = [](Tag xform) {
        PLN3_plane_s plane {};
        XFORM_ask_point(xform, plane.point);
        XFORM_ask_z_direction(xform, plane.normal);
        return plane;
    };
    return PLN3_is_coincident(planeOf(a), planeOf(b), Math::roundingError, Math::roundingError);
}

// Leaves a margin around the model, and gives a flat one some depth.
void AdjustBoundingBox(BOX3_box& box)
{
    const auto extent = [&](int axis) { return box[2 * axis + 1] - box[2 * axis]; };
    const auto grow = [&](int axis, double by) {
        box[2 * axis] -= by;
        box[2 * axis + 1] += by;
    };
    for (int axis = 0; axis < 3; axis++)
        grow(axis, 0.05 * extent(axis));
    // Taken after the margin: a box of 100 x 40 x 0 first becomes 110 x 44 x 0, its largest extent
    // is then 110, and the flat axis grows by 27.5 to each side, to a depth of 55.
    const double largest = std::max({ extent(0), extent(1), extent(2) });
    constexpr double thin = 2;
    for (int axis = 0; axis < 3; axis++)
        if (extent(axis) < thin)
            grow(axis, largest / 4);
}

}

const UICompPMIPlane& UICompPlanePreview::GetPlaneComponent() const
{
    // Valid only while the parent is a UICompPMIPlane, as the cast isn't checked.
    return static_cast<const UICompPMIPlane&>(*ask_parent());
}

void UICompPlanePreview::ProcessBoundingBox()
{
    m_boundingBox = GetViewModelBounds(DSS_VIEW_ask_work_view());
    if (!m_boundingBox.Get())
        return;
    // Each display sits at the index of its method, 0 to 5, and stays hidden at first. Without
    // bounds none is made here.
    for (int method = UICompPlane::xcYcPlane; method <= UICompPlane::userDefined; method++) {
        auto* display = OM::NewObject<UICompPlanePreviewDisplay>();
        m_planePreviewDisplay.SetNth(method, display);
        display->InitCreate(static_cast<UICompPlane::OrientationMethod>(method), *m_boundingBox.Get());
        display->set_visibility(false);
        display->set_description(
            System::L10N::Localize("AnnotUI_UICompPlanePreview", "Description", "Alternate Plane", "PMI"));
    }
}

void UICompPlanePreview::OnDialogTransferPre(UIFW_dialog_store& store)
{
    if (const std::optional<BOX3_box>& box = m_boundingBox)
        store.Put(*this, *box);
}

void UICompPlanePreview::OnDialogTransferPost(UIFW_dialog_store& store)
{
    if (const std::any box = store.Take(*this); box.has_value())
        m_boundingBox = std::optional(std::any_cast<BOX3_box>(box));
}

// Showing

void UICompPlanePreview::ShowPlanePreview(ANNOT_annotation& annotation)
{
    std::optional<BOX3_box> box = GetAnnotationModelBounds(annotation, DSS_VIEW_ask_work_view());
    if (!box)
        box = m_boundingBox;
    if (!box)
        return;
    // Widens the local copy and not m_boundingBox, so the margin doesn't add up from call to call.
    AdjustBoundingBox(*box);

    const UICompPMIPlane& block = GetPlaneComponent();
    const std::vector<Candidate> candidates = FindCandidates(annotation);
    block.GetAlternatePlane()->set_sensitivity(!candidates.empty());
    const bool isLocked = IsLockPlaneSpecified(annotation.GetOwningPart());

    for (UICompPlanePreviewDisplay* display : m_planePreviewDisplay.GetRange()) {
        display->SetBoundingBox(*box);
        display->SetActivePlane(display->GetPlaneMethod() == block.GetPlaneMethod());
        // Takes the first candidate of the method, so the plane of the user's coordinate system,
        // which is added first, wins over a later one of the same method.
        const auto found = std::ranges::find(candidates, display->GetPlaneMethod(), &Candidate::method);
        const Tag offered = found != candidates.end() ? found->plane : NULL_TAG;
        // The active display shows the annotation's real plane, which is not among the offers
        // because FindCandidates removes it.
        const Tag plane = display->IsActivePlane() ? annotation.GetPlane() : offered;
        display->Draw(FindPlacement(annotation, plane), isLocked, ShouldShowPlanePreview(annotation, plane));
    }
}

// Where else the annotation could lie.
std::vector<UICompPlanePreview::Candidate> UICompPlanePreview::FindCandidates(ANNOT_annotation& annotation) const
{
    const UICompPMIPlane& block = GetPlaneComponent();
    // A held plane leaves no alternatives, which also makes ShowPlanePreview disable the button
    // for the alternate plane.
    if (block.IsPlaneHeld())
        return {};
    std::vector<Candidate> candidates;
    if (const Tag plane = GetPlaneFromCSYS(block.GetUserDefinedCSYS()->ask_csys_tag()))
        candidates.push_back({ plane, UICompPlane::userDefined });
    std::vector<std::pair<Tag, int>> planes;
    Annot::PlanePreviewUtils::GetPossiblePlanes(
        &annotation, planes, PlaneMethodToPreviewPlaneType(block.GetPlaneMethod()));
    for (const auto& [plane, type] : planes)
        candidates.push_back({ plane, PreviewPlaneTypeToPlaneMethod(type) });
    // Done last, so that the user's own plane is dropped too when the annotation already lies on
    // it.
    std::erase_if(candidates,
        [&](const Candidate& candidate) { return IsPlaneCoincident(candidate.plane, annotation.GetPlane()); });
    return candidates;
}

// Beside a plane of the user's onto which nothing is projected, all rectangles go through the annotation's own plane.
std::optional<Math::Matrix4> UICompPlanePreview::FindPlacement(const ANNOT_annotation& annotation, Tag plane) const
{
    Math::Matrix4 placement, own;
    if (!GetXformMatrix(plane, placement))
        return std::nullopt;
    const UICompPMIPlane& block = GetPlaneComponent();
    if (block.GetUserDefinedCSYS()->ask_csys_tag() && !block.GetProjectOntoPlane()->ask_value()) {
        GetXformMatrix(annotation.GetPlane(), own);
        // These are the translation elements of a row-major 4x4 matrix: only the origin is taken
        // over, and the rotation of the offered plane stays.
        for (int originElement : { 3, 7, 11 })
            placement.m[originElement] = own.m[originElement];
    }
    return placement;
}

bool UICompPlanePreview::ShouldShowPlanePreview(const ANNOT_annotation& annotation, Tag plane) const
{
    enum { onlyOwnPlane = 2, noPlane = 3 };
    const int preference = PMI::GlobalPreference::GetAnnotationPlaneDisplay(annotation.GetOwningPart());
    // Under onlyOwnPlane the active rectangle still passes, because ShowPlanePreview gives it the
    // annotation's own plane. Values other than these two show every plane.
    return GetPlaneComponent().IsActive() && preference != noPlane
        && (preference != onlyOwnPlane || plane == annotation.GetPlane());
}

void UICompPlanePreview::HideAllPlanePreview()
{
    for (UICompPlanePreviewDisplay* display : m_planePreviewDisplay.GetRange())
        display->Draw(std::nullopt, false, false);
}

void UICompPlanePreview::on_undo()
{
    for (const UICompPlanePreviewDisplay* display : m_planePreviewDisplay.GetRange())
        DISP_OBJ_update_object_geometry({ display->ask_id() });
}

// Choosing

void UICompPlanePreview::OnMouseActivate()
{
    const KZUI_selection_s* selection = SEL_ask_selection_of_cursor_window();
    if (!selection || selection->handlePickState != 1)
        return;
    const auto* picked = OM::TagToTypedPointer<UICompPlanePreviewDisplay>(selection->pickedHandle);
    // A negative index means that the display isn't a child of this block, and such a pick is
    // ignored.
    if (!picked || m_planePreviewDisplay.Find(picked) < 0)
        return;
    m_activePlaneMethod = picked->GetPlaneMethod();
    if (selection->options && ask_ui_options()->Is(UIFW_options::nextStep))
        selection->options->SetNextStep();
    // A pick of the active rectangle stores the method and can move to the next step, but reports
    // no change.
    if (m_activePlaneMethod != GetPlaneComponent().GetPlaneMethod())
        changed(this, UIFW_EVENT_changed);
}

UICompPlane::OrientationMethod UICompPlanePreview::AlternatePossiblePlanes() const
{
    std::vector<UICompPlanePreviewDisplay*> displays = m_planePreviewDisplay.GetRange();
    const auto active = std::ranges::find_if(displays, &UICompPlanePreviewDisplay::IsActivePlane);
    if (active == displays.end())
        return UICompPlane::xcYcPlane;
    // Puts the active display last and its successor first. With method 1 active the order becomes
    // 2, 3, 4, 5, 0, 1, so the search wraps around, and back() is the active display when none can
    // alternate.
    std::ranges::rotate(displays, active + 1);
    const auto next = std::ranges::find_if(displays, &UICompPlanePreviewDisplay::CanAlternate);
    return (next != displays.end() ? *next : displays.back())->GetPlaneMethod();
}

}
