// What a dimension dialog does after a change: the reaction to the block that changed, the update of the dimension, and
// what follows for the other blocks.

#include <algorithm>

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/guarded_steps.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/hole_callouts.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/annotation/dimension/sketches.h"
#include "host/blocks/dimension/appended_text_block.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/dimension_set_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/interfaces/annotation_text.h"
#include "host/interfaces/dimensions.h"
#include "host/interfaces/session.h"
#include "host/object_model/undo_log.h"
#include "host/part/occurrences.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_object.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

// What the user's input can cause: shown, and the dialog goes on. The host gives each of its libraries a range of
// codes.
constexpr struct {
    // Both ends belong to the range: 1820056 is still the user's input, 1820057 is not.
    int first, last;
} errorsOfInput[] {
    { 1820051, 1820056 },  // Edited dimensions
    { 1715001, 1719999 },  // Sketches, without 1720000, which is an internal error
    { 1720001, 1720137 },

    // Only the host knows whose these are.
    { 670001, 671828 },
    { 690000, 690041 },
    { 1070000, 1070076 },
    { 1400000, 1400014 },
    { 3190001, 3190259 },
};

bool IsErrorOfInput(int code)
{
    // The ranges are tried in turn, so they need no order. 1720000 lies between 1719999 and
    // 1720001, matches none, and is thrown on by UpdateAnnotationAndShowErrors.
    return std::ranges::any_of(
        errorsOfInput, [=](const auto& range) { return range.first <= code && code <= range.last; });
}

// For the user's own planes, their choice has told so.
bool IsProjected(const Annot::MeasurementDimension* dimension)
{
    // A missing dimension, or one without a plane, counts as not projected, so update can hand
    // over the result of GetDimension unchecked.
    return dimension && dimension->GetPlane() && dimension->GetPlaneMethod() != Annot::PlaneBuilder::userDefined
        && dimension->IsProjected();
}

// The dimension and the journal hold a pick as the work part has it.
void MapPickToWorkPart(SELECT_OBJECT& builder)
{
    // Copied before SetPick writes to the same builder. An empty pick is not mapped, and outside
    // design in context nothing is written, so the journal gets no entry either.
    const SELECT_OBJECT_pick_s pick = builder.GetPick();
    if (PMI::IPMIDesignInContextManager::IsDesignInContext() && pick != SELECT_OBJECT_pick_s {})
        Journalled<JA::SelectObject>().SetPick(&builder, PMI::IPMIDesignInContextManager::MapPickToWorkPart(pick));
}

}

OM::UpdateResult UICompDimensionGlue::update()
{
    // There may be no command yet. Until it is set up, only a change of the first reference lets
    // the update through, and an applied dialog does nothing more.
    const bool isSetUp = ask_command() && ask_command()->IsSetUp();
    if (!GetDimensionBuilder() || IsApplied() || (!isSetUp && !GetNthAssociativity(0)->HasChanged()))
        return OM::UpdateResult::tellOwner;

    // Cleared before the reactions below, since FinishUpdate reads it at the end and must not see
    // the conversion of an earlier update.
    m_dimensionSetClassConversion = false;
    if (UICompDrivingValue* drivingValue = GetDrivingValue())
        drivingValue->PreUpdate();
    if (!IsInEditMode())
        HandleUpdate();
    if (HasLostSet())
        UpdateFromDimensionSet();
    const Change change = ReactToChange();
    // With a retained preview the user is told of the lost object before the preview is renewed;
    // otherwise it is renewed without a message.
    if (!IsInEditMode() && HasOpenReference()) {
        if (IsPreviewRetained())
            ask_framework()->error(this, Annot::lostAssociatedObject, ERROR_decode(Annot::lostAssociatedObject));
        RenewPreview();
    }
    if (Annot::CalloutUtils::IsCallout(GetPreviewObject()))
        UpdateSceneDialogFromHoleCalloutSettings(true);
    // The associated objects and the plane are settled before the annotation is updated, so that
    // the update already works with them.
    if (change.ofWhatIsMeasured)
        ImplicitlyUpdateAssociatedObjectsSets();
    ChooseValidPlane();
    UpdateAnnotationAndShowErrors();
    // Asked after the update and after ChooseValidPlane, because IsProjected depends on the plane
    // and on how it was chosen. A deselected reference gives no alert.
    if (change.needsAlert && IsProjected(GetDimension<Annot::MeasurementDimension>()))
        ask_framework()->message(System::L10N::Localize("AnnotUI_UICompDimensionGlue", "ProjectedValueAlert",
            "No annotation plane shows the true dimension value. The value is projected.", "PMI->Dimension->Linear"));

    // The dialog was not applied when this method began, so it has been applied during the steps
    // above. The blocks then need no more upkeep, and the alert about approximation is all that is
    // left.
    if (IsApplied())
        ShowApproximationAlert();
    else
        FinishUpdate(change);
    return OM::UpdateResult::tellOwner;
}

// Only the first block that has changed is heard.
UICompDimensionGlue::Change UICompDimensionGlue::ReactToChange()
{
    // The order of the tests is the priority: if the measurement and a reference have both
    // changed, the measurement is handled and the reference is not.
    if (HasChanged(GetDimensionMeasurement())) {
        ReevaluateUIConfiguration();
        UpdateFromDimensionMeasurement();
        // Asked after the builder has taken over the new measurement. FinishUpdate writes these
        // references back once the annotation has been updated.
        return { .ofWhatIsMeasured = true, .beforeConversion = CheckAssociativityAfterClassConversion() };
    }
    if (HasChanged(GetDimensionSet())) {
        UpdateFromDimensionSet();
        // This doesn't count as a change of a reference, so FinishUpdate renews the
        // associativities of the set only if a class conversion took place.
        return { .ofWhatIsMeasured = true };
    }
    if (HasChanged(GetDrivingValue())) {
        ReactToDrivingValue();
        // An empty change: FinishUpdate then infers no associated objects and shows no alert about
        // references, but still refreshes the blocks.
        return {};
    }
    for (int n = 0; n < GetNumAssociativities(); n++)
        if (UICOMP_selection* reference = GetNthAssociativity(n); reference->HasChanged()) {
            ReactToReference(n);
            // Taking a reference away changes what is measured, but there is no new pick that
            // could give a projected or scaled value, so the alerts are left out.
            const bool isDeselected = SEL_ask_gesture(reference->ask_git()->ask_context()) == SEL_deselect;
            return { .ofWhatIsMeasured = true, .ofReference = true, .needsAlert = !isDeselected };
        }
    return {};
}

// While editing, a pending value only sets m_applyEdits here; the commit itself is left to
// ApplyEdits.
void UICompDimensionGlue::ReactToDrivingValue()
{
    UpdateFromDrivingValue();
    const UICompDrivingValue* drivingValue = GetDrivingValue();
    if (IsInEditMode() && drivingValue->HasPendingEdit())
        m_applyEdits = true;
    if (drivingValue->GetMethod() != Annot::DrivingValue::driving)
        return;
    // Only the first two references get more snaps, and a dialog may have fewer. The new bits are
    // added to the mask, so the snaps that are already on stay on.
    for (int n : { 0, 1 })
        if (UICOMP_selection* reference = GetNthAssociativity(n))
            reference->set_toggle_mask(
                GIT_ask_snap_toggles_mask(reference->ask_git()->ask_context()) | SnapsOfSketches | SnapToMiddle);
}

void UICompDimensionGlue::ReactToReference(int index)
{
    // The pick is mapped first, so that the steps after it work with the pick as the work part has
    // it.
    MapPickToWorkPart(*GetPick(index));
    if (UICompDrivingValue* drivingValue = GetDrivingValue())
        drivingValue->OnReferencePicked();
    UpdateFromAssociativity(index);
    GetDimensionBuilder()->Reevaluate();
    if (!IsInEditMode() || !GetAnnotationObject())
        return;

    // One pick may have given the other reference too.
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    // The picked reference is marked in any case, another only if the builder holds it and doesn't
    // take it from the annotation. UsesAnnotationAssociativity counts from 1, the loop from 0. If
    // a pick of reference 0 has also set reference 1 in the builder, both are marked.
    for (int n = 0; n < GetNumAssociativities(); n++)
        if (n == index || (builder->GetAssociativity(n).IsSet() && !builder->UsesAnnotationAssociativity(n + 1)))
            Journalled<JA::Dimension>().SetReferenceEdited(GetAnnotationObject(), n);
}

// Errors of the user's input end here: the method returns normally and update goes on. Others are
// thrown to the caller.
void UICompDimensionGlue::UpdateAnnotationAndShowErrors()
{
    try {
        Base::update();
        // Only a twin other than the known one is an error. If A is known and found again, nothing
        // happens; if B is found, the error is raised and A stays known; if none is found, A is
        // forgotten, so that it is reported should it come back. Outside editing none is looked
        // for.
        if (const Tag twin = IsInEditMode() ? FindForbiddenTwin() : NULL_TAG; twin != m_knownTwin) {
            if (twin)
                ERROR_raise(identicalSketchDimension);
            m_knownTwin = NULL_TAG;
        }
    } catch (...) {
        const Error::Severe error = Error::Severe::Convert();
        if (!IsErrorOfInput(error.askCode()))
            throw error;
        ask_framework()->error(this, error.askCode(), ERROR_decode(error.askCode()));
        // While a dimension is created, other errors leave the user's last action in place, so
        // that it can be corrected. An action of 0 means that there is no mark to go back to.
        const bool takesBack = IsInEditMode() || error.askCode() == identicalSketchDimension;
        if (const int action = ask_command()->AskLastAction(); action && takesBack)
            OM::UndoLog::UndoToMark(action);
        // The blocks must show the values that hold after the undo, not those that failed.
        refresh_dialog();
    }
}

void UICompDimensionGlue::FinishUpdate(const Change& change)
{
    // The references are put right first, since the set and the inference of associated objects
    // below build on them.
    if (change.beforeConversion)
        RewriteConvertedReferences(*change.beforeConversion);
    if (change.ofReference || m_dimensionSetClassConversion)
        UpdateDimensionSetAssociativities();
    if (change.ofWhatIsMeasured)
        InferAssociatedObjects();
    // During editing the alert comes with each update; for a new dimension update shows it once
    // the dialog is applied.
    if (const Annot::BaseDimension* dimension = GetDimension(); dimension && IsInEditMode()) {
        ShowApproximationAlert();
        if (dimension->IsDriving() || dimension->IsReferenceDimension())
            m_applyEdits = true;
    }

    UpdateMeasurementSensitivities();
    UpdateDimensionSetVisibility();
    UpdateDrivingValueVisibility();
    if (UICompDrivingValue* drivingValue = GetDrivingValue())
        drivingValue->refresh_dialog();
    UpdateStyleComponentTypes();
    UpdateOriginToolAvailability();
    // Follows UpdateMeasurementSensitivities, so that blocks which are made insensitive here are
    // not made sensitive again in the same update.
    if (m_nonWorkViewDimension)
        ForceAssociativitiesInsensitive();
    // Has to follow the updates of visibility above, because it may hide the groups of the same
    // blocks.
    if (IsInEditMode())
        ConfigureForContextOfPreview();
    else if (GetNumAssociativities() > 0)
        ReEnablePressDrag();
    if (change.needsAlert)
        ShowAssociativityAlert(false);
    // Each marker is set by the general rule first. UpdateOutOfFocusHandles may then hide the
    // second one, which this loop would show again if it came later.
    for (UICOMP_selection* reference : GetReferences())
        SetOutOfFocusHandleVisibility(reference);
    UpdateOutOfFocusHandles();
}

void UICompDimensionGlue::ShowApproximationAlert() const
{
    if (Annot::ApproximateDimension::IsApproximate(GetAnnotationObject()))
        ask_framework()->alert(Annot::ApproximateDimension::GetAlertMessages(), true);
}

void UICompDimensionGlue::CascadeUpdateFromDimensionMeasurement() { UpdateDimensionSetVisibility(); }

void UICompDimensionGlue::CascadeUpdateFromDrivingValue()
{
    if (GetDrivingValue())
        UpdateDimensionSetVisibility();
}

// The geometry follows a driving value at once, not only when the dialog is applied.
void UICompDimensionGlue::ApplyEdits()
{
    UICompDrivingValue* drivingValue = GetDrivingValue();
    // A commit can lead back to this method; m_applyingEdits stops the inner call.
    if (!IsInEditMode() || !drivingValue || !m_applyEdits || m_applyingEdits || !okay())
        return;
    // The edits can't be committed yet. m_applyEdits stays set, so a later call tries again.
    if (GetDimensionBuilder()->AskCommitStatus() != 0) {
        UNDO_KZ_enable_redo_for_command(false);
        return;
    }
    // Cleared before the commit, so that a change which is flagged during the commit is kept for
    // the next call.
    m_applyEdits = false;
    drivingValue->SetPendingEdit(false);
    {
        const FlagSetWhile applying(m_applyingEdits);
        if (const int code = Journalled<JA::Builder>().Commit(GetDimensionBuilder()))
            ERROR_raise(code);
    }
    // The commit may have changed the references, so the builder gets them back from the
    // dimension: at most two, counted from 1 in the dimension and from 0 in the records.
    if (const Annot::BaseDimension* dimension = GetDimension()) {
        Records records;
        for (int n = 0; n < std::min(dimension->GetNumAssociativities(), 2); n++)
            records[n] = dimension->GetAssociativity(n + 1);
        RewriteAssociativitiesToBuilderQuiet(records);
    }
}

// Style

void UICompDimensionGlue::UpdateFromInherit(UICOMP_selection* selection)
{
    // A missing block is reported as an error, but an empty selection is normal and changes
    // nothing.
    if (!ERROR_check(selection != nullptr, "selection != NULL")
        || !ERROR_check(GetStyle() != nullptr, "styleComponent != NULL") || selection->flatten().empty())
        return;
    // Only the first selected object counts. An occurrence is replaced by its prototype, and the
    // model is null if that is no dimension.
    const auto* model = OM::TagToTypedPointer<Annot::BaseDimension>(OCC_ask_prototype_of_occ(selection->flatten()[0]));
    if (!ERROR_check(GetGlueBuilder()->GetStyle() != nullptr, "styleBuilder != NULL")
        || !ERROR_check(model != nullptr, "DIM_is_dimension(inheritObject)"))
        return;
    Journalled<JA::StyleBuilder>().InheritSettingsFromObject(GetGlueBuilder()->GetStyle(), model->GetTag());

    using Texts = Annot::AppendedText;
    // The style settings don't bring the appended texts along, so the four are set one by one,
    // also those that are empty in the model.
    const Texts appended = model->GetAppendedText();
    Annot::AppendedTextBuilder* builder = GetDimensionBuilder()->GetAppendedText();
    const auto& texts = Journalled<JA::AppendedTextBuilder>();
    texts.SetBefore(builder, appended.texts[Texts::before].lines);
    texts.SetAfter(builder, appended.texts[Texts::after].lines);
    texts.SetAbove(builder, appended.texts[Texts::above].lines);
    texts.SetBelow(builder, appended.texts[Texts::below].lines);
    if (UICompAppendedText* block = GetAppendedText())
        block->refresh_dialog();
    GetStyle()->PostInheritObjectSettings();
}

// The settings that are shown are those of the dimension, or of all that it may become.
void UICompDimensionGlue::UpdateStyleComponentTypes()
{
    UICompStyle* style = GetStyle();
    if (!style)
        return;
    if (GetPreviewObject()) {
        style->SetComponentTypes(GetPreviewObject());
        return;
    }
    // Without a preview the class may still be open, so the settings of each candidate are
    // offered. If an ordinate dimension would be made, the types stay as they are.
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    const Annot::ClassType made = builder->GetClassType(builder->GetGlueBuilderDataNoStyle());
    if (made == Annot::horizontalOrdinateClass || made == Annot::verticalOrdinateClass)
        return;
    std::vector<Annot::ClassType> classTypes = builder->GetClassTypeCandidates();
    // Any method other than a chain adds the baseline class, so a new kind of set would need a
    // case of its own.
    if (const int method = GetDimensionSetMethod(); method != Annot::noSet)
        classTypes.push_back(method == Annot::chainSet ? Annot::chainSetClass : Annot::baselineSetClass);
    // Sized beforehand, because GetRMTypeSubType writes into the pair with the same index as the
    // class.
    std::vector<std::pair<int, int>> types(classTypes.size());
    for (std::size_t i = 0; i < types.size(); i++)
        Annot::ClassTypeUtils::GetRMTypeSubType(classTypes[i], types[i].first, types[i].second);
    style->SetComponentTypes(types);
}

// Dimensions whose references aren't the user's to change

void UICompDimensionGlue::CascadeForceAssociativitiesInsensitive()
{
    for (UICOMP_selection* reference : GetReferences())
        reference->set_sensitivity(false);
    for (UICOMP* block : std::initializer_list<UICOMP*> { GetDimensionMeasurement(), GetDimensionSet() })
        if (block)
            block->set_sensitivity(false);
}

void UICompDimensionGlue::CascadeConfigureForInheritedPMI() { HideMeasuringBlocks(true); }

void UICompDimensionGlue::ConfigureForContextOfPreview()
{
    if (const ANNOT_annotation* dimension = GetAnnotation(); dimension && dimension->context)
        ConfigureBasedOnContext(dimension->context->type);
}

bool UICompDimensionGlue::IsGovernedByContext(Annot::Context::Type type) const
{
    switch (type) {
    case Annot::Context::featureParameter:
    case Annot::Context::featureDimension:
    case Annot::Context::featurePmi: return true;
    // Inside an active sketch such a dimension can be edited like others; outside, this holds for
    // PMI alone.
    case Annot::Context::sketch: return !SKET_ask_active_sketch() && PMI_is_pmi(GetPreviewObject());
    default: return false;
    }
}

void UICompDimensionGlue::CascadeConfigureBasedOnContext(Annot::Context::Type type)
{
    if (!IsGovernedByContext(type))
        return;
    // The associated objects stay for PMI, except with a feature parameter: a PMI object of type
    // featurePmi keeps them, one of type featureParameter loses them.
    HideMeasuringBlocks(!PMI_is_pmi(GetPreviewObject()) || type == Annot::Context::featureParameter);
    if (UICompOrigin* origin = GetOrigin())
        origin->ConfigureToShowSelectionOnly(true);
}

void UICompDimensionGlue::HideMeasuringBlocks(bool withAssociatedObjects)
{
    // It is the group around each block that is hidden, so anything else in that group disappears
    // too.
    for (UICOMP* block : std::initializer_list<UICOMP*> { GetDimensionMeasurement(), GetDimensionSet(),
             GetNthAssociativity(0), GetDrivingValue(), GetAssociatedObjectsSets() })
        SetParentGroupVisibility(block, false);
    if (withAssociatedObjects)
        SetParentGroupVisibility(GetAssociatedObjects(), false);
}

bool UICompDimensionGlue::IsEditingAssociativitiesAllowed()
{
    return DraftingUI::IsDimensionValidForEditAssociativity(GetAnnotationObject());
}

}
