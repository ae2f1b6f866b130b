// References in the views of a drawing: where their markers stand, and when a view scales what is measured.

#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/core/seen_places.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/detail_views.h"
#include "host/drawing/drawing_maps.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

// The member view that an annotation or a curve of the drawing belongs to, else the other one.
Tag AskMemberView(Tag object, Tag otherwise)
{
    Tag view = NULL_TAG;
    // The second question is asked only if the first says no. The one that says yes has also
    // filled in the view.
    const bool isInMember = Annot::AssociativityUtils::IsAnnotationAssocToMemberView(object, view)
        || Annot::AssociativityUtils::IsDraftObjectAssocToMemberView(object, view);
    return isInMember ? view : otherwise;
}

Tag AskViewOfMarker(const ANNOT_associativity_s& record)
{
    // A record without a view is taken to belong to the work view.
    const Tag picked = record.view ? record.view : DSS_VIEW_ask_work_view();
    // The inner call is the fallback of the outer one: the member view of the first object, else
    // that of the second, else the picked view.
    if (record.pointType == assocIntersection)
        return AskMemberView(record.assoc_object_1, AskMemberView(record.assoc_object_2, picked));
    const Tag own = ES_VDG_ask_first_view(record.assoc_object_1);
    // The object's own view counts only if it is a sheet. For an object in a member view the
    // picked view is kept.
    return own && VIEW_ask_type(own) == VIEW_sheet ? own : picked;
}

// Unless the user works inside the member view, a marker stands on the sheet; in a broken view, on the stretch that
// shows its point, whichever stretch was picked.
Math::Point3 PlaceMarker(Tag view, const Math::Point3& point)
{
    using namespace Drawing::BrokenView;
    const Tag workView = DSS_VIEW_ask_work_view();
    // The masters are compared, so that work in one stretch of a broken view counts as work in the
    // whole view.
    if (!VIEW_is_drafting_member(view) || AskMaster(view) == AskMaster(workView))
        return Annot::ToView(workView, workView, point);
    // The point is first converted from the stretch that shows it and then mapped onto the sheet.
    // With the picked stretch it could land in the part that is broken out.
    return MAP_onto_sheet(workView, Annot::ToView(workView, FindViewShowing(view, point), point));
}

struct ObjectInView {
    Tag object, view;
};

// One lies in a member view, and the other on the sheet as a detail's boundary or a piece of a symbol.
bool IsScaledAgainst(const ObjectInView& inMember, const ObjectInView& onSheet)
{
    // The two parameters have fixed roles, so a caller who doesn't know which object is on the
    // sheet has to ask both ways round.
    if (!VIEW_is_drafting_member(inMember.view) || !onSheet.view || VIEW_ask_type(onSheet.view) != VIEW_sheet)
        return false;
    const Tag detail = Drawing::ViewDetail::GetFromBoundaryOnParent(onSheet.object);
    // A detail's boundary matters only to the view from which the detail is taken. If both objects
    // are boundaries, only the question about the symbol is left.
    if (detail && !Drawing::ViewDetail::GetFromBoundaryOnParent(inMember.object))
        return VIEW_ask_parent(detail) == inMember.view;
    return Annot::CustomSymbolUtil::IsMemberOfSymbol(onSheet.object);
}

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompDimensionGlue",
    "Drafting: Dimension > Select First Object" };

}

// Markers

void UICompDimensionGlue::SetOutOfFocusHandleVisibility(UICOMP_selection* selection)
{
    if (ERROR_check(selection != nullptr, "selection != NULL"))
        selection->set_inactive_visibility(
            selection->ask_sensitivity() && (IsInEditMode() ? IsPreviewRetained() : !GetEditMode()));
}

void UICompDimensionGlue::UpdateOutOfFocusHandles()
{
    const int terminators = DIM_ask_number_of_terminators(GetPreviewObject());
    if (terminators == 0 || GetNumAssociativities() == 0 || IsApplied() || (IsInEditMode() && !IsPreviewRetained()))
        return;
    // All markers are moved before the second is shown or hidden, so that none appears at its old
    // place.
    for (UICOMP_selection* reference : GetReferences())
        reference->update_handle_location();
    // With a single terminator there is no second end to mark, whatever the general rule says.
    if (UICOMP_selection* second = GetNthAssociativity(1); second && terminators == 1)
        second->set_inactive_visibility(false);
    else if (second)
        SetOutOfFocusHandleVisibility(second);
}

bool UICompDimensionGlue::UseDimAssociativityForOOFHandle(const UICOMP_selection& selection) const
{
    const int n = FindReference(&selection);
    // A new dimension decides for itself, as do references after the second. In an edit the
    // builder says whether the first two still come from the annotation; it counts from 1.
    return !IsInEditMode() || (n != 0 && n != 1) || GetDimensionBuilder()->UsesAnnotationAssociativity(n + 1);
}

void UICompDimensionGlue::GetOutOfFocusHandleLocation(const UICOMP_selection& selection, Math::Point3& point)
{
    // The dialog is found through the selection's parent, and its state is read from there.
    const auto* dialog = OM::Cast<UICompDimensionGlue>(selection.ask_parent());
    if (!ERROR_check(dialog != nullptr, "thisPtr != nullptr"))
        return;
    Associativity record;
    Annot::DimensionGlueBuilder::InitAssociativityFromBuilder(
        OM::Cast<SELECT_OBJECT>(selection.ask_component()), record);
    // Noted before the record may be overwritten with the dimension's own, because the choice
    // below depends on whether the user has picked something.
    const bool isPicked = record.IsSet();
    if (isPicked)
        point = record.point;
    const int n = dialog->FindReference(&selection);
    if (n <= 1 && dialog->UseDimAssociativityForOOFHandle(selection))
        dialog->GetDimAssociativityForSelection(selection, record);

    const bool isOnAxis =
        record.lineType == assocAxisLine && Annot::Dimension::IsCylindricalDimension(dialog->GetPreviewObject());
    // A reference to a whole object keeps the picked point. It takes the point of the record if
    // nothing was picked, or if it is the axis of a cylindrical dimension.
    if (record.pointType != assocObject)
        dialog->ComputeHandleLocation(record, point);
    else if (isOnAxis || !isPicked)
        point = record.point;

    point = PlaceMarker(AskViewOfMarker(record), point);
}

void UICompDimensionGlue::ComputeHandleLocation(const Associativity& record, Math::Point3& point) const
{
    // In an edit without a retained preview the point stays as the caller has set it.
    if (IsInEditMode() && !IsPreviewRetained())
        return;
    point = record.point;
    const Tag view = ES_VDG_ask_first_view(GetPreviewObject());
    // A tangent point is replaced by one on the axis, unless the preview belongs to a sheet.
    if (GetPreviewObject() && record.pointType == assocTangent && !(view && VIEW_ask_type(view) == VIEW_sheet))
        Annot::AssociativityIntersectionHelper::GetIntersectionHelper()->FindAxisPoint(record.assoc_object_1, point);
}

// Scaled values

void UICompDimensionGlue::ShowAssociativityAlert(bool flag) const
{
    const Annot::DimensionGlueBuilderData data = GetDimensionBuilder()->GetGlueBuilderDataNoStyle();
    const Annot::ClassType classType = GetDimensionBuilder()->GetClassType(data);
    if (classType == Annot::inferredClass || data.numAssociativities == 0)
        return;
    // This relies on the order of the enumeration: the classes from radiusClass to chamferClass
    // are judged by their first reference alone.
    if (Annot::radiusClass <= classType && classType <= Annot::chamferClass)
        ShowSingleAssociativityAlert(data.GetNthAssociativity(0), flag);
    else
        ShowMultipleAssociativityAlert(data.GetAssociativities(), flag);
}

void UICompDimensionGlue::ShowSingleAssociativityAlert(const Associativity& record, bool flag) const
{
    if (record.assoc_object_1 && Drawing::ViewDetail::GetFromBoundaryOnParent(record.assoc_object_1))
        ask_framework()->message(
            Localize("ScaledDimensionAlertSingleAssoc",
                "The selected object is not in the member view.  This may result in a scaled dimension value."),
            flag);
}

void UICompDimensionGlue::ShowMultipleAssociativityAlert(const std::vector<Associativity>& records, bool flag) const
{
    std::vector<ObjectInView> objects;
    for (const Associativity& record : records) {
        // The second object of a record counts only for an intersection; with other point types it
        // is ignored.
        const Tag second = record.pointType == assocIntersection ? record.assoc_object_2 : NULL_TAG;
        for (const Tag object : { record.assoc_object_1, second })
            if (object && record.assoc_object_1)
                objects.push_back({ object, AskMemberView(object, record.view) });
    }
    // Both directions are tried, since either object may be the one on the sheet. The first object
    // exists whenever this is called, because any_of doesn't call it for an empty list.
    const auto differsFromFirst = [&](const ObjectInView& other) {
        return IsScaledAgainst(objects.front(), other) || IsScaledAgainst(other, objects.front());
    };
    // The records are counted, not the objects: one intersection gives two objects but is a single
    // reference, so it causes no alert.
    if (records.size() > 1 && std::ranges::any_of(objects, differsFromFirst))
        ask_framework()->message(Localize("ScaledDimensionAlert",
                                     "Only one of the selected references is in the member view.  This may result in "
                                     "a scaled dimension value."),
            flag);
}

}
