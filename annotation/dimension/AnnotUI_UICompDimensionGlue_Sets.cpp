// Chains and baseline sets: a new dimension goes on from the last member, and an edited one can convert its set.

#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/dimension_set_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/blocks/placement/drafting_view_selection.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/interfaces/dimensions.h"
#include "host/interfaces/session.h"

namespace Quor::AnnotUI {

namespace {

constexpr int setNotConverted = Error::Code<732041, "The dimension set cannot be converted.">;

// A member stands for its set; none for a dimension that is alone.
const Annot::DimensionSet* FindSet(Tag dimensionOrSet)
{
    // Takes a member or the set itself. If no set is found for the tag, the tag is tried as a set,
    // and the typed pointer is null for a lone dimension.
    const Tag set = Annot::AskDimensionSetFromMember(dimensionOrSet);
    return OM::TagToTypedPointer<Annot::DimensionSet>(set ? set : dimensionOrSet);
}

}

void UICompDimensionGlue::StartDimensionSet()
{
    UICompDimensionSet* block = GetDimensionSet();
    if (!block)
        return;
    block->CommandPostConstructor();
    // A dimension created just before takes precedence over the edit mode: it is put into the
    // selection, and the update that follows treats it like a pick of the user.
    if (m_lastCreatedDimension) {
        block->UpdateDimensionSetMethodSensitivity(m_lastCreatedDimension, GetMeasurementMethod());
        block->GetObjectSelection()->insert(m_lastCreatedDimension);
        UpdateFromDimensionSet();
    } else if (IsInEditMode()) {
        UpdateOriginToolAvailability();
        UpdateSetSelectionSensitivity();
        // While editing, a member doesn't offer its own measurement method, since the set decides
        // it.
        SetParentGroupVisibility(GetDimensionMeasurement(), block->GetMethod() == Annot::noSet);
    }
    UpdateDimensionSetVisibility();
}

bool UICompDimensionGlue::GoesOnFromMember() const
{
    // The block is used only after the method has turned out to be a set method, so a method other
    // than noSet requires that the block exists. HasLostSet relies on the same order.
    return !IsInEditMode() && GetDimensionSetMethod() != Annot::noSet && GetDimensionSet()->GetDimensionOrSet();
}

// Others have deleted what the new dimension goes on from, so that the user can choose its first reference again.
bool UICompDimensionGlue::HasLostSet() const
{
    // ImplementUpdateFromDimensionSet makes the first reference insensitive when a set is joined.
    // An empty selection with that reference still insensitive therefore means that something was
    // joined and is gone.
    return !IsInEditMode() && GetDimensionSetMethod() != Annot::noSet && !GetDimensionSet()->GetDimensionOrSet()
        && !GetNthAssociativity(0)->ask_sensitivity();
}

void UICompDimensionGlue::ImplementUpdateFromDimensionSet()
{
    const UICompDimensionSet* block = GetDimensionSet();
    if (!block)
        return;
    // Three states are possible: no set method, a set method with something picked, and a set
    // method with nothing picked yet. In the last one neither branch runs.
    const bool isAlone = block->GetMethod() == Annot::noSet;
    if (isAlone)
        FocusAfterLeavingSet();
    else if (block->GetDimensionOrSet())
        JoinPickedSet();

    // A set says how its members measure, and where they begin.
    const bool isInSet = !isAlone && (IsInEditMode() || block->GetDimensionOrSet());
    // The selection is asked again after JoinPickedSet, because a refused set is taken out of it
    // there. A new dimension is in a set only with a pick, an edited one by its method alone.
    SetParentGroupVisibility(GetDimensionMeasurement(), !isInSet);
    if (!IsInEditMode()) {
        GetNthAssociativity(0)->set_sensitivity(!isInSet);
        if (isInSet)
            GetOrigin()->SetAutoPlacementOption(true);
        else
            GiveChoiceBackToUser();
    }
    // This follows the method and not the pick: the view is closed to the user as soon as a set
    // method is chosen, even with an empty selection.
    GetOrigin()->AllowAnnotationView(isAlone);
    UpdateOriginToolAvailability();
    UpdateSetSelectionSensitivity();
    UpdateDrivingValueVisibility();
}

void UICompDimensionGlue::JoinPickedSet()
{
    const Tag picked = GetDimensionSet()->GetDimensionOrSet();
    const Annot::DimensionSet* set = FindSet(picked);
    // A set of another kind can't simply be continued. One of the same kind goes on from its last
    // member, and a lone dimension serves as the first member itself.
    if (set && set->GetMethod() != GetDimensionSetMethod())
        RefuseOrConvertSet(set->GetTag());
    else if (set)
        ContinueFromMember(set->GetMembers().back());
    else if (ERROR_check(DIM_is_dimension(picked), "DIM_is_dimension(dimensionOrSet)"))
        ContinueFromMember(picked);
}

void UICompDimensionGlue::RefuseOrConvertSet(Tag set)
{
    // Whatever isn't a chain counts as a baseline set here. That holds because JoinPickedSet is
    // reached only when the method isn't noSet.
    const Annot::ClassType wanted =
        GetDimensionSetMethod() == Annot::chainSet ? Annot::chainSetClass : Annot::baselineSetClass;
    if (!IsInEditMode()) {
        // The pick is cleared and the dialog refreshed before the message appears, so the user
        // returns to an empty selection.
        UICOMP_selection* selection = GetDimensionSet()->GetObjectSelection();
        Journalled<JA::SelectObject>().SetPickedObject(OM::Cast<SELECT_OBJECT>(selection->ask_component()), NULL_TAG);
        selection->refresh_dialog();
        ask_framework()->alert(
            "Dimension set conversion is available only during edit.  The dimension set must be reselected.");
    } else if (Annot::ClassTypeConversion::CanConvertDimensionType(set, wanted)) {
        // Only the wish is recorded here; the set itself is left unchanged by this method.
        m_dimensionSetClassConversion = true;
    } else {
        ask_framework()->error(
            this, setNotConverted, "Unable to change the dimension to the selected measurement type.", true);
    }
}

// The dimension gets the member's view, plane, method and line. An edited one keeps what it measures.
void UICompDimensionGlue::ContinueFromMember(Tag member)
{
    if (IsInEditMode())
        return;
    UICompOrigin* origin = GetOrigin();
    // The old views go first. If the member's first view isn't a drafting member, the selection
    // stays empty and the origin isn't updated.
    origin->GetAnnotationViewSelection()->remove_all();
    if (const Tag view = ES_VDG_ask_first_view(member); VIEW_is_drafting_member(view)) {
        origin->GetAnnotationViewSelection()->insert(view);
        origin->ApplyAnnotationViewToPreviewObject(view);
        // The reason has to be in place before UpdateFromOrigin runs.
        origin->SetUpdateReason(UICompOrigin::ANNOTATION_VIEW_CHANGED);
        UpdateFromOrigin();
    }
    if (const auto* former = OM::TagToTypedPointer<ANNOT_annotation>(member); former->GetPlane())
        origin->GetPlaneComponent()->TakePlaneOf(*former);
    // Saved once, before the method list is changed below. If the user has horizontal, joins a
    // perpendicular set and then picks another one, horizontal is still what comes back; saving
    // again would keep the set's method instead.
    if (!m_choiceOfUser->has_value())
        m_choiceOfUser = Choice { GetMeasurementMethod(), origin->GetAutoPlacementOption() };
    const int method = Annot::DimensionMeasurementBuilder::GetMeasurementMethodFromObject(member);
    // Only methods from horizontal to perpendicular are taken over. For any other the list keeps
    // its value.
    if (GetDimensionMeasurement() && MethodHorizontal <= method && method <= MethodPerpendicular)
        GetDimensionMeasurement()->GetMethodList()->set_value(method);
    TakeFirstReferenceFromMember(member);
}

// A chain goes on where the member ends, a baseline set where it begins.
void UICompDimensionGlue::TakeFirstReferenceFromMember(Tag member)
{
    Associativity start;
    // Terminators count from 1 and references from 0. With a last member from A to B, a chain
    // reads terminator 2 and starts at B, a baseline set reads terminator 1 and starts at A; both
    // become reference 0.
    DIM_ask_nth_terminator_assoc(member, GetDimensionSetMethod() == Annot::chainSet ? 2 : 1, &start);
    if (start.pointType == assocEndOfPickedLine)
        start.pointType = assocSnapPoint;
    RewriteAssociativitiesToBuilder({ { 0, start } });
    // The cache gets the same record as the builder, with the point type already changed, so that
    // the two agree.
    SetInferCache(start);
}

// What the set has chosen ends with it, and isn't what the dialog remembers.
void UICompDimensionGlue::GiveChoiceBackToUser()
{
    if (!m_choiceOfUser->has_value())
        return;
    const Choice choice = m_choiceOfUser->value();
    // Emptied before the setters run, so that a call coming back here from them finds nothing more
    // to restore.
    m_choiceOfUser = std::nullopt;
    GetOrigin()->SetAutoPlacementOption(choice.isPlacedAutomatically);
    if (GetDimensionMeasurement())
        GetDimensionMeasurement()->GetMethodList()->set_value(choice.method);
}

void UICompDimensionGlue::FocusAfterLeavingSet()
{
    // The focus moves only if it was in the set selection, which no longer matters. Anywhere else
    // the user keeps his place.
    if (!GetDimensionSet()->GetObjectSelection()->ask_focus())
        return;
    // Goes to the first unsatisfied one of the first two references: with 0 satisfied and 1 open,
    // to 1. If both are satisfied, only the origin is left to choose.
    for (int n = 0; n < std::min(GetNumAssociativities(), 2); n++)
        if (step_status(GetNthAssociativity(n)) != UIFW_STEP_satisfied) {
            FocusOnReference(n);
            return;
        }
    ask_framework()->SetFocus(GetOrigin()->GetOriginSelection());
}

void UICompDimensionGlue::UpdateSetSelectionSensitivity()
{
    const UICompDimensionSet* block = GetDimensionSet();
    // With nothing picked the cast gives null, and the sensitivity stays as it was.
    if (const auto* picked = OM::TagToTypedPointer<ANNOT_annotation>(block->GetDimensionOrSet()))
        block->GetObjectSelection()->set_sensitivity(!picked->IsRetained());
}

// The set has the last word about the references of its members.
void UICompDimensionGlue::UpdateDimensionSetAssociativities()
{
    if (GetDimensionSetMethod() == Annot::noSet)
        return;
    const Tag preview = GetPreviewObject();
    const bool isMember = DIM_SET_is_member_of_chain_or_baseline(preview);
    GetDimensionSet()->SetDimensionSetObjectSensitivity(!isMember);
    // A retained preview keeps its references, and a dimension outside a set has none to take
    // over.
    if (!isMember || IsPreviewRetained())
        return;
    const Annot::BaseDimension& member = *GetDimension();
    Records records;
    // At most two terminators are read, and terminator n + 1 becomes record n.
    for (int n = 0; n < std::min(member.GetNumTerminators(), 2); n++)
        records[n] = member.GetTerminator(n + 1);
    if (!records.empty())
        SetDimensionSetAssociativityToBuilder(records);
}

void UICompDimensionGlue::UpdateDimensionSetFromAnnotationPlane(Tag plane)
{
    // Without a set method the tag is null, so the call below is skipped. Otherwise the plane goes
    // to the whole set, or to the picked dimension if it has no set yet.
    const Tag picked = GetDimensionSetMethod() == Annot::noSet ? NULL_TAG : GetDimensionSet()->GetDimensionOrSet();
    if (const Annot::DimensionSet* set = FindSet(picked); set || picked)
        Unjournalled<JA::Annotation>().SetAnnotationPlane(set ? set->GetTag() : picked, plane);
}

void UICompDimensionGlue::UpdateDimensionSetVisibility()
{
    UICompDimensionSet* block = GetDimensionSet();
    if (!block)
        return;
    const Annot::BaseDimension* dimension = GetDimension();
    // This relies on the order of the methods: those from MethodCylinder on can't form sets.
    bool isVisible = GetMeasurementMethod() < MethodCylinder;
    if (IsInEditMode() && ERROR_check(dimension != nullptr, "previewObject != NULL_TAG")) {
        const bool isMember = DIM_SET_is_member_of_chain_or_baseline(dimension->GetTag());
        // The selection of a member is hidden even if the block as a whole stays visible for
        // changing the method.
        if (isMember)
            block->GetObjectSelection()->set_visibility(false);
        isVisible = isVisible && isMember && dimension->CanChangeSet();
    }
    // A driving value, a reference dimension or a kept reference scope each hides the block,
    // whatever the tests above have found.
    if (const UICompDrivingValue* drivingValue = GetDrivingValue())
        isVisible = isVisible && !KeepsReferenceScope() && drivingValue->GetMethod() != Annot::DrivingValue::driving
            && !(dimension && dimension->IsReferenceDimension());
    SetParentGroupVisibility(block, isVisible);
    if (isVisible)
        block->UpdateDimensionSetMethodSensitivity(block->GetDimensionOrSet(), GetMeasurementMethod());
}

}
