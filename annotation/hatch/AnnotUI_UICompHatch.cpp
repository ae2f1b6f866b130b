/*
 * Carries a hatch builder through the life of a dialog and keeps the list of handles that mark the
 * annotations left out of the hatch. init() starts the builder, preview() highlights the edited
 * hatch, and apply and cancel take the highlight away again before the base does its part. The
 * margin methods here only give neutral answers, for dialogs that have no margins. The handles
 * live in m_focusHandle, which is searched either by annotation tag or by the place that
 * GetHandleOrigin() works out.
 */
#include "annotation/hatch/AnnotUI_UICompHatch.h"

#include "common/builder_start.h"
#include "common/view_expansion.h"
#include "host/dialog/framework.h"
#include "host/display/highlighting.h"
#include "host/display/view_dependency.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/drawing_maps.h"
#include "host/interfaces/hatches_and_sheets.h"

namespace Quor::AnnotUI {

namespace {

bool IsSamePlace(const Math::Point3& a, const Math::Point3& b)
{
    // The largest of the three differences decides, so each axis has the full tolerance to itself.
    // Exact equality would not do for places that come out of a matrix product.
    return std::max({ std::abs(a.x - b.x), std::abs(a.y - b.y), std::abs(a.z - b.z) }) <= Math::roundingError;
}

}

// Life

void UICompHatch::init(OM::MethodicObject* hatch)
{
    Base::init(hatch);
    UIFW_ask_uifw()->SetView(this, DSS_VIEW_ask_work_view());
    const auto* edited = OM::Cast<ANN_HATCH>(hatch);
    SetBuilder(StartBuilder(
        &JA::HatchCollection::CreateHatchBuilder, OM_ask_object_tag(edited), "Create Hatch Builder Failed"));
    if (!GetHatchBuilder())
        ERROR_raise(Error::internal, "Create Hatch Builder Failed");
    // An edited hatch with a change pending counts as changed from the start, even if the user
    // enters nothing.
    if (edited && edited->IsChangePending())
        GetHatchBuilder()->SetChanged(true);
}

void UICompHatch::preview()
{
    Highlight(true);
    Base::preview();
}

int UICompHatch::on_apply()
{
    Highlight(false);
    return Base::on_apply();
}

KZUI_CB_RESPONSE UICompHatch::on_cancel(bool flag)
{
    Highlight(false);
    return Base::on_cancel(flag);
}

void UICompHatch::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    ForbidExpandingViews(inUse, m_hasEnteredMenuState);
}

void UICompHatch::cascade_destroy()
{
    DeleteHatchHandle();
    UIFW_ask_uifw()->SetView(this, NULL_TAG);
    Base::cascade_destroy();
}

Tag UICompHatch::GetEditedHatch() const
{
    const Annot::HatchBuilder* builder = GetHatchBuilder();
    return builder ? OM_ask_object_tag(OM::Cast<ANN_HATCH>(builder->AskObject())) : NULL_TAG;
}

void UICompHatch::Highlight(bool on) const
{
    if (const Tag hatch = GetEditedHatch())
        (on ? DSS_HILT_highlight_object : DSS_HILT_unhighlight_object)(hatch);
}

// Margins

double UICompHatch::GetMarginPercent(Tag) const { return 0; }

// True accepts the value without keeping it, so a dialog without margins meets no refusal here.
bool UICompHatch::SetMarginPercent(Tag, double, bool) const { return true; }

bool UICompHatch::StoreMarginPercent(bool) { return true; }

void UICompHatch::CreateGwifDlg(double, const Math::Point3&) {}

// Handles

void UICompHatch::CreateHatchHandle(Tag view, Tag annotation, double margin, bool ignoreClick, UIFW_gwif_dialog* box)
{
    constexpr int shape = 4;
    if (!ERROR_check(box, "gwifDialog != NULL"))
        return;
    Math::Point3 location;
    GetHandleOrigin(annotation, view, &location);
    UICompHatchHandle* handle = UICompHatchHandleFactory::Create(location);
    handle->set_shape(shape);
    handle->SetMarginValue(margin);
    handle->SetIgnoreClickEvent(ignoreClick);
    handle->SetGwifDlg(box);
    handle->SetAnnotationTag(annotation);
    m_focusHandle.Append(handle);
}

void UICompHatch::GetHandleOrigin(Tag annotation, Tag view, Math::Point3* handlePoint) const
{
    if (!ERROR_check(view, "viewTag != NULL_TAG") || !ERROR_check(annotation, "text != NULL_TAG")
        || !ERROR_check(handlePoint, "handlePoint != NULL"))
        return;
    Math::Matrix3 axes;
    ES_ask_matrix_values_of_entity(annotation, axes);
    *handlePoint = ToPoint(Transposed(axes) * ToVector(ANN_ask_origin(annotation)));
    // The place is mapped past the breaks of the view only for an annotation that depends on that
    // view, and not while a view is expanded.
    if (!Drafting::ContextUtils::IsInViewExpandState(Part::Context::GetCoreRootPartTag())
        && ES_VDG_is_dependent_in_view(annotation, view))
        *handlePoint = Drawing::BrokenView::MapToSheet(view, *handlePoint);
}

UICompHatchHandle* UICompHatch::FindHandleOf(Tag annotation) const
{
    for (int i = 0; i < m_focusHandle.GetCount(); i++)
        if (UICompHatchHandle* handle = m_focusHandle.GetNth(i); handle && handle->GetAnnotationTag() == annotation)
            return handle;
    return nullptr;
}

UICompHatchHandle* UICompHatch::GetHandleAssociatedWithAnnot(Tag annotation, Tag view) const
{
    Math::Point3 location;
    GetHandleOrigin(annotation, view, &location);
    std::vector<UICompHatchHandle*> handles = m_focusHandle.GetRange();
    // Several annotations can share one place. With handles for A and B at (10, 5, 0), asking for
    // B gives B's own, and asking for C at that place gives A's, the first in the list.
    std::erase_if(handles, [&](const auto* handle) { return !handle || !IsSamePlace(handle->ask_origin(), location); });
    const auto own = std::ranges::find(handles, annotation, &UICompHatchHandle::GetAnnotationTag);
    return own != handles.end() ? *own : handles.empty() ? nullptr : handles.front();
}

bool UICompHatch::GetMarginValueFromHandle(Tag annotation, double* marginValue) const
{
    if (!ERROR_check(annotation, "annotationTag != NULL") || !ERROR_check(marginValue, "marginValue != NULL"))
        return false;
    // Goes by the annotation alone, so a handle of another annotation at the same place doesn't
    // count.
    const UICompHatchHandle* handle = FindHandleOf(annotation);
    *marginValue = handle ? handle->GetMarginValue() : -1;
    return handle != nullptr;
}

void UICompHatch::DeleteHandle(UICompHatchHandle* handle)
{
    // A handle that isn't in the list has a negative index and is passed over.
    if (const int index = m_focusHandle.Find(handle); index >= 0)
        m_focusHandle.Remove(index, 1);
}

}
