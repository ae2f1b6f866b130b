// From the user's picks to the associativities of the dimension, and to the objects that a PMI dimension is associated
// with.

#include <algorithm>

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "host/annotation/dimension/dimension_inference.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/placement/drafting_view_selection.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/geometry/features.h"
#include "host/interfaces/session.h"
#include "host/system/trace.h"

namespace Quor::AnnotUI {

using Annot::InferredDimensionService;

namespace {

// Several objects are treated like none: a selection of one line gives that line, but two lines or
// an empty selection give NULL_TAG.
Tag AskOnlyObject(const UICOMP_selection& selection)
{
    const std::vector<Tag> objects = selection.flatten();
    return objects.size() == 1 ? objects.front() : NULL_TAG;
}

// A record doesn't say where its second object was picked.
SELECT_OBJECT_pick_s ToPick(const ANNOT_associativity_s& record, const SELECT_OBJECT_pick_s& former)
{
    SELECT_OBJECT_pick_s pick = Annot::DimensionGlueBuilder::MapAssociativityToPick(record);
    // The view and point of the second object can be carried over only if it is still the same
    // object. For a new one they would point to the wrong place.
    if (pick.object2 && pick.object2 == former.object2) {
        pick.view2 = former.view2;
        pick.point2 = former.point2;
    }
    return pick;
}

// There may be none any more.
void Associate(UICompAssociatedObjects& block, std::vector<Tag> objects)
{
    // Sorting is needed because unique drops only neighbours. If both references lie on the same
    // object, 7, 3, 7 becomes 3, 7, 7 and then 3, 7.
    std::ranges::sort(objects);
    objects.erase(std::unique(objects.begin(), objects.end()), objects.end());
    if (objects.empty())
        block.RemoveAll();
    else
        block.SetObjects(objects);
}

}

void UICompDimensionGlue::ImplementUpdateFromAssociativity(int index)
{
    UICOMP_selection* selection = GetNthAssociativity(index);
    if (!ERROR_check(
            selection != nullptr, "associativityIndex >= 0 && associativityIndex < this->GetNumAssociativities()"))
        return;
    // A deselection runs through this method as well. It skips the inference, but the last values,
    // the part occurrence and the sensitivity of the view still have to follow.
    const bool isPicked = SEL_ask_gesture(selection->ask_git()->ask_context()) != SEL_deselect;
    if (isPicked) {
        InferFromReference(index);
        GetDimensionBuilder()->Reevaluate();
        if (IsInEditMode())
            FocusOnNextLostReference(index);
    }
    // The stored list is copied, changed and put back as a whole. The resize fills places not yet
    // used with null, so a first pick among two references gives the object and NULL_TAG. The
    // selection is read only now, since the inference may have rewritten it.
    std::vector<Tag> lastValues = m_lastAssociativityValues.Get();
    lastValues.resize(GetNumAssociativities());
    lastValues[index] = AskOnlyObject(*selection);
    m_lastAssociativityValues = lastValues;
    // The part occurrence comes from the first reference, whichever of them was picked. A
    // deselection clears it.
    PassPartOccurrence(isPicked ? AskOnlyObject(*GetNthAssociativity(0)) : NULL_TAG, selection);
    UpdateAnnotationViewSensitivity();
}

// Inference

void UICompDimensionGlue::InferFromReference(int index)
{
    // This must be asked before the shift focus is cleared below, because IsShiftFocusSelection
    // goes by that very target.
    const bool isShifted = IsShiftFocusSelection(GetNthAssociativity(index));
    if (GetOrigin() && (!m_canInferAssociativities || isShifted || index == 1))
        GetOrigin()->GetOriginSelection()->SetSelectionShiftFocus(nullptr);
    ERROR_note("+++++++ UpdateFromAssociativity: IsShiftFocus: %s\n", isShifted ? "TRUE" : "FALSE");

    Associativity first = AskPickedAssociativity(0), second = AskPickedAssociativity(1);
    // With inference turned off the intersection isn't computed, and the method ends after it has
    // filled the cache.
    const bool firstMeets = m_canInferAssociativities && UpdateIntersectionPointFromSection(0, first);
    // The first pick is remembered before the inference adds anything to it. AskFirstAsPicked
    // needs this state when the second pick arrives.
    if (index == 0)
        SetInferCache(first);
    if (!m_canInferAssociativities)
        return;
    const Associativity firstAsPicked = AskFirstAsPicked();
    // The inference may have completed the first reference while it stood alone. With the second
    // pick the question is a new one, so the first goes back to what was picked. If a line was
    // cached as assocObject and its record now says assocEndOfPickedLine, the cached record is
    // taken and counts as changed.
    const bool wasCompleted = index == 1 && first != firstAsPicked;
    if (wasCompleted)
        first = firstAsPicked;
    const bool secondMeets = UpdateIntersectionPointFromSection(1, second);

    // This one inference serves both the references here and the question at the end whether the
    // class changes, so both go by the same candidates.
    const Inference inference = AskInference();
    const bool isInferred = InferredDimensionService::InferAssociativitiesFromSelections(
        first, second, inference.classTypes, inference.kind, inference.GetMatrix(), inference.plane);
    // Only references that have changed are written, as each write is journalled. The first also
    // counts as changed if it was merely set back to its pick, even when the inference itself
    // added nothing.
    Records changed;
    if (isInferred || isShifted || firstMeets || wasCompleted)
        changed[0] = first;
    if (isInferred || isShifted || secondMeets)
        changed[1] = second;
    if (!changed.empty())
        RewriteAssociativitiesToBuilder(changed);
    GetDimensionBuilder()->Reevaluate();
    // A pick made by shifting the focus from the origin keeps the live preview unless the
    // references now call for another class. Any other pick builds the preview anew.
    if (!isShifted || GivesAnotherClass(inference))
        RenewPreview();
}

bool UICompDimensionGlue::GivesAnotherClass(const Inference& inference) const
{
    // If no class can be inferred, that doesn't count as another class, so the preview stays.
    const Annot::ClassType inferred = inference.InferClass(AskPickedAssociativity(0), AskPickedAssociativity(1));
    return inferred != Annot::inferredClass && inferred != Annot::ClassTypeUtils::GetClassType(GetPreviewObject());
}

// Empty beyond the last reference. A dimension is meant where it was picked.
ANNOT_associativity_s UICompDimensionGlue::AskPickedAssociativity(int n) const
{
    const UICOMP_selection* selection = GetNthAssociativity(n);
    if (!selection)
        return {};
    Associativity record = GetDimensionBuilder()->GetAssociativity(n);
    // The point of the last pick matters later too: InferAssociatedObjectFromAssociativity uses it
    // to find the closest terminator.
    if (const auto pick = selection->ask_last(); pick && DIM_is_dimension(record.assoc_object_1))
        record.point = pick->point;
    return record;
}

// Without what the inference has added to an object that stood alone.
ANNOT_associativity_s UICompDimensionGlue::AskFirstAsPicked() const
{
    Associativity first = AskPickedAssociativity(0);
    const Associativity picked = GetInferCache();
    // The cached record is used only if it belongs to the same object and held the object alone.
    // Otherwise it may stem from an earlier pick and would bring back the wrong reference.
    if (first.pointType != assocObject && picked.pointType == assocObject
        && picked.assoc_object_1 == first.assoc_object_1)
        return picked;
    return first.pointType == assocEndOfPickedLine ? InferredDimensionService::AskPickedLine(first) : first;
}

// True when the reference is the intersection of two curves; it is emptied when they don't meet.
bool UICompDimensionGlue::UpdateIntersectionPointFromSection(int n, Associativity& record)
{
    // If the reference isn't an intersection, or one of its curves is still missing, the record is
    // left untouched and the result is false.
    const UICOMP_selection* selection = GetNthAssociativity(n);
    if (!selection || !selection->In2CurvesInt())
        return false;
    const auto& [first, second] = selection->ask_intersected_curves();
    if (!first.object || !second.object)
        return false;
    const Tag curves[] { first.object, second.object }, views[] { first.view, second.view };
    const Math::Point3 points[] { first.point, second.point };
    if (Annot::PointUtils::FindIntersectionOfTwoCurves(curves, views, points, record.view, record.point)) {
        record.pointType = assocIntersection;
    } else {
        // The result is true in this case too, so that the caller writes the emptied record to the
        // builder and the useless pick disappears from the selection.
        record = {};
        ask_framework()->alert("No intersection found");
        FocusOnReference(0);
    }
    return true;
}

UICompDimensionGlue::Inference UICompDimensionGlue::AskInference() const
{
    // The matrix goes along with a flag that is false as long as the plane can still change, so
    // that the references aren't judged by a plane that may be replaced.
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    return { builder->GetClassTypeCandidates(), builder->GetDimensionKind(),
        builder->GetGlueBuilderDataNoStyle().GetAnnotationPlaneMatrix(), !NeedValidateWithoutMatrix() };
}

Annot::ClassType UICompDimensionGlue::Inference::InferClass(
    const Associativity& first, const Associativity& second) const
{
    // This starting value is what callers see when the inference finds no class, and they compare
    // with it.
    Annot::ClassType inferred = Annot::inferredClass;
    InferredDimensionService::InferDimensionClassFromAssociativities(
        first, second, classTypes, kind, GetMatrix(), inferred);
    return inferred;
}

// True only for a new dimension whose plane isn't defined by the user. Such a plane can still be
// exchanged for one that fits, so a reference mustn't be refused because of it. An edited
// dimension, a user-defined plane or a member that goes on in a set has a fixed plane, and its
// matrix counts.
bool UICompDimensionGlue::NeedValidateWithoutMatrix() const
{
    if (!GetDimensionBuilder()->HasAnnotationPlane() || IsInEditMode() || GoesOnFromMember() || !GetOrigin())
        return false;
    const UICompPlane::OrientationMethod method = GetOrigin()->GetPlaneComponent()->GetPlaneMethod();
    return method != UICompPlane::userDefined && method != UICompPlane::lastUserDefined;
}

bool UICompDimensionGlue::IsShiftFocusSelection(const UICOMP_selection* selection) const
{
    if (!ERROR_check(selection != nullptr, "selection != NULL"))
        return false;
    // Either the selection itself remembers that the focus came from the origin, or the origin has
    // the focus at this moment and names the selection as its target.
    UICompOriginSelection* location = GetOrigin() ? GetOrigin()->GetOriginSelection() : nullptr;
    return selection->GetShiftFocusOrigin()
        || (location && location->GetShiftFocusTarget() == selection && location->ask_focus());
}

std::optional<ANNOT_assoc_point_type_e> UICompDimensionGlue::GetCachedPointType(const UICOMP_selection* selection) const
{
    return IsShiftFocusSelection(selection) ? std::optional(m_associativityPointTypeBeforeInfer.Get()) : std::nullopt;
}

// The record is kept field by field, and GetInferCache puts it together from the same fields. A
// field added to one of them must be added to the other, or AskFirstAsPicked gives back an
// incomplete record.
void UICompDimensionGlue::SetInferCache(const Associativity& record)
{
    m_associativityObject1BeforeInfer = record.assoc_object_1;
    m_associativityObject2BeforeInfer = record.assoc_object_2;
    m_associativityViewBeforeInfer = record.view;
    m_associativityPointTypeBeforeInfer = record.pointType;
    m_associativityLineTypeBeforeInfer = record.lineType;
    m_associativityPointBeforeInfer = record.point;
}

ANNOT_associativity_s UICompDimensionGlue::GetInferCache() const
{
    return { .assoc_object_1 = m_associativityObject1BeforeInfer,
        .assoc_object_2 = m_associativityObject2BeforeInfer,
        .view = m_associativityViewBeforeInfer,
        .pointType = m_associativityPointTypeBeforeInfer,
        .lineType = m_associativityLineTypeBeforeInfer,
        .point = m_associativityPointBeforeInfer };
}

// Writing references

void UICompDimensionGlue::WritePicks(const Records& records, const JA::SelectObject& picks)
{
    ERROR_check(!records.empty(), "firstAssoc != NULL || secondAssoc != NULL");
    for (const auto& [n, record] : records)
        if (UICOMP_selection* selection = GetNthAssociativity(n)) {
            // The former pick is read before it is overwritten, because ToPick needs it for the
            // view and point of the second object.
            picks.SetPick(GetPick(n), ToPick(record, GetPick(n)->GetPick()));
            selection->refresh_dialog();
        }
}

void UICompDimensionGlue::RewriteAssociativitiesToBuilder(const Records& records)
{
    WritePicks(records, Journalled<JA::SelectObject>());
}

// The references of a set are written by the same way as those of the user, but leave no entry in
// the journal.
void UICompDimensionGlue::SetDimensionSetAssociativityToBuilder(const Records& records)
{
    WritePicks(records, Unjournalled<JA::SelectObject>());
}

void UICompDimensionGlue::RewriteAssociativitiesToBuilderQuiet(const Records& records)
{
    // The state has to be read first, since the rewriting may itself mark a reference as edited.
    // The mark is taken back only if there was none before, so a change made by the user isn't
    // lost.
    const bool wasEdited = GetDimensionBuilder()->IsAnyAssociativityEdited();
    RewriteAssociativitiesToBuilder(records);
    if (!wasEdited)
        GetDimensionBuilder()->ResetEditedAssociativities();
}

void UICompDimensionGlue::ResetAssociativities(bool alsoAssociatedObjects)
{
    for (UICOMP_selection* reference : GetReferences())
        reference->remove_all();
    // Associated objects that the user has selected himself survive the reset, even if the caller
    // asks for them to go.
    UICompAssociatedObjects* objects = GetAssociatedObjects();
    if (alsoAssociatedObjects && objects && objects->IsActive() && !objects->HasExplicitlySelected())
        objects->RemoveAll();
}

void UICompDimensionGlue::GetDimAssociativityForSelection(
    const UICOMP_selection& selection, Associativity& record) const
{
    // The record stays as it was if the selection isn't one of the two references or the preview
    // has too few terminators. Terminators count from 1, so the first reference, 0, is terminator
    // 1.
    const int n = FindReference(&selection);
    if (ERROR_check(n == 0 || n == 1, "The selection is a reference of the dimension")
        && n < DIM_ask_number_of_terminators(GetPreviewObject()))
        DIM_ask_nth_terminator_assoc(GetPreviewObject(), n + 1, &record);
}

// Focus

void UICompDimensionGlue::FocusOnReference(int n)
{
    if (UICOMP_selection* reference = GetNthAssociativity(n))
        ask_framework()->SetFocus(reference);
}

void UICompDimensionGlue::FocusOnNextLostReference(int mended)
{
    const Annot::BaseDimension* dimension = GetDimension();
    // The focus moves on only after the first reference was mended, and only if the second fails
    // its validation, which any result but 0 means. The validator counts from 1 and
    // FocusOnReference from 0, so 2 and 1 are the same reference.
    if (ERROR_check(dimension != nullptr, "previewObject != NULL_TAG") && mended == 0 && dimension->IsRetained()
        && GetNumAssociativities() == 2 && dimension->GetNumAssociativities() == 2
        && Annot::AssociativityValidator::ValidateNthAssociativity(dimension->GetTag(), 2) != 0)
        FocusOnReference(1);
}

// Components and views

void UICompDimensionGlue::PassPartOccurrence(Tag object, UICOMP_selection* selection)
{
    if (GetDimensionMeasurement() && !KeepsReferenceScope())
        GetDimensionMeasurement()->SetPartOccurrence(object, selection);
}

void UICompDimensionGlue::SetPartOccFromSelectionToBuilder()
{
    UICOMP_selection* first = GetNthAssociativity(0);
    // Only a single feature is passed on. For any other first pick the part occurrence stays as it
    // is.
    if (const Tag object = first ? AskOnlyObject(*first) : NULL_TAG; FEAT_is_feature(object))
        PassPartOccurrence(object, first);
}

// A pick in a member view keeps that view, which alone says where its object is seen.
void UICompDimensionGlue::MoveReferencesToAnnotationView()
{
    const Tag ownView = ES_VDG_ask_first_view(GetPreviewObject());
    if (!ownView)
        return;
    const Tag chosen = GetOrigin()->GetAnnotationView();
    // If no annotation view is chosen, the work view tells whether the dimension lies on the
    // sheet.
    const bool isOnSheet = VIEW_ask_type(chosen ? chosen : DSS_VIEW_ask_work_view()) == VIEW_sheet;
    for (int n = 0; n < GetNumAssociativities(); n++) {
        SELECT_OBJECT_pick_s pick = GetPick(n)->GetPick();
        if (!pick.object || VIEW_is_drafting_member(pick.view))
            continue;
        // Both objects of the pick get the same view: that of the dimension on a sheet, and none
        // elsewhere.
        pick.view = pick.view2 = isOnSheet ? ownView : NULL_TAG;
        Journalled<JA::SelectObject>().SetPick(GetPick(n), pick);
    }
}

// What is measured on the sheet itself can't go into a member view.
void UICompDimensionGlue::UpdateAnnotationViewSensitivity()
{
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    if (!ERROR_check(builder != nullptr, "builder != NULL") || !GetOrigin())
        return;
    bool canChange = builder->CanChangeAnnotationView() && !IsInEditMode() && !IsPreviewRetained();
    const Tag workView = DSS_VIEW_ask_work_view();
    // One reference in the work view is enough to lock the choice, and the loop ends there. Empty
    // references don't count, and if the work view isn't a sheet, none of them is looked at.
    for (int n = 0; canChange && VIEW_ask_type(workView) == VIEW_sheet && n < GetNumAssociativities(); n++) {
        const Associativity record = builder->GetAssociativity(n);
        canChange = !record.IsSet() || record.view != workView;
    }
    GetOrigin()->GetAnnotationViewSelection()->set_sensitivity(canChange);
}

// Associated objects

void UICompDimensionGlue::InferAssociatedObjects()
{
    if (GetAssociatedObjects() && GetAssociatedObjects()->IsActive())
        ImplicitlyUpdateAssociatedObjects();
    else
        ImplicitlyUpdateAssociatedObjectsSets();
}

bool UICompDimensionGlue::DoAssociatedObjectsFollow() const
{
    const auto* dimension = GetDimension<Annot::MeasurementDimension>();
    // A new dimension always takes its objects from the references. An edited one does so only if
    // it was set to follow them, so that editing doesn't replace objects chosen otherwise.
    return !IsInEditMode() || (dimension && dimension->FollowsReferences());
}

void UICompDimensionGlue::ImplicitlyUpdateAssociatedObjects()
{
    UICompAssociatedObjects* block = GetAssociatedObjects();
    // Once the user has selected objects himself, the inference no longer touches the block.
    if (!block || !block->IsActive() || block->HasExplicitlySelected() || !DoAssociatedObjectsFollow())
        return;
    std::vector<Tag> objects;
    GetAssociatedObjectsToSet(objects);
    Associate(*block, std::move(objects));
}

void UICompDimensionGlue::ImplicitlyUpdateAssociatedObjectsSets()
{
    UICompAssociatedObjectsSets* sets = GetAssociatedObjectsSets();
    if (!sets || !sets->IsActive() || sets->HasExplicitlySelected() || !DoAssociatedObjectsFollow())
        return;
    // Here the objects of the two references stay apart, the first in set 1 and the second in set
    // 2. An object that both references share appears in both sets.
    Associate(*sets->GetObjectsSet1(), InferObjectsOfReference(0));
    Associate(*sets->GetObjectsSet2(), InferObjectsOfReference(1));
}

void UICompDimensionGlue::GetAssociatedObjectsToSet(std::vector<Tag>& objects)
{
    // Both references go into one list, where an object may occur twice until Associate drops the
    // repetition.
    for (int n : { 0, 1 })
        std::ranges::copy(InferObjectsOfReference(n), std::back_inserter(objects));
}

std::vector<Tag> UICompDimensionGlue::InferObjectsOfReference(int n)
{
    const Associativity record = AskPickedAssociativity(n);
    std::vector<Tag> objects;
    // A reference has up to two objects, such as the curves of an intersection, and each is looked
    // up on its own. A missing reference gives an empty record and so an empty list.
    for (const Tag object : { record.assoc_object_1, record.assoc_object_2 })
        if (Tag inferred = NULL_TAG; object && InferAssociatedObjectFromAssociativity(object, record, inferred))
            objects.push_back(inferred);
    return objects;
}

// Another dimension stands for what it measures to on the picked side.
bool UICompDimensionGlue::InferAssociatedObjectFromAssociativity(Tag object, const Associativity& record, Tag& inferred)
{
    if (!AskInferredAssociatedObject(object, inferred))
        return false;
    // If a dimension between A and B was picked near B, the closest terminator is that of B, and B
    // is associated in place of the dimension. A terminator without an object gives false, and
    // nothing is added.
    if (const auto* dimension = OM::TagToTypedPointer<Annot::MeasurementDimension>(object))
        inferred = dimension->GetTerminator(dimension->FindClosestTerminator(record.point)).assoc_object_1;
    return inferred != NULL_TAG;
}

}
