// What the ordinate dialog does after a change, and how it keeps its one or two previews.

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/dimension/AnnotUI_UICompBaseOrdinateDimension.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/model_update.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/dimension_layout.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/display/display_state.h"
#include "host/display/highlighting.h"
#include "host/interfaces/dimensions.h"
#include "host/interfaces/ordinate_dimensions.h"
#include "host/interfaces/session.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/pmi/part_navigator.h"

namespace Quor::AnnotUI {

using Annot::OrdinateDimension;

namespace {

// The model is updated once, after the step, also when that fails.
template <class Step> void WithOneUpdate(Step step, Error::Place place = Error::Place::current())
{
    // The former state is remembered and later put back, not simply unlocked, so a call made under
    // an outer lock leaves that lock in place.
    const int formerState = UPDATE_lock();
    std::optional<Error::Severe> failure;
    try {
        step();
    } catch (...) {
        // The failure is kept as a value, because the lock state must be put back and the update
        // run before anything is thrown. An exception that left here directly would leave the
        // model locked.
        failure = Error::Severe::Convert(place);
    }
    // The former state returns before the update is requested, so that this update isn't held back
    // by the lock taken above.
    UPDATE_set_lock_state(formerState);
    UPDATE_do_update_no_message();
    if (failure)
        throw *failure;
}

// Nothing is drawn while this lives; afterwards the previews are, once, and the part navigator hears of them.
class QuietDisplay {
public:
    // The builder is kept by reference and read again in the destructor, so it must outlive this
    // object.
    explicit QuietDisplay(const Annot::BaseOrdinateDimensionBuilder& builder) : m_builder(builder) {}
    ~QuietDisplay()
    {
        // Display comes back first, since the regeneration below is meant to be seen.
        Display::StateApi::SetUnsuppressedState(m_formerState);
        // The builder is asked here and not in the constructor, so the previews made in the
        // meantime are the ones found.
        std::vector made { m_builder.GetDimensionOfDirection(true), m_builder.GetDimensionOfDirection(false) };
        std::ranges::for_each(made, DSS_REGEN_regen_object);
        // The new ordinate origin joins the list after the drawing, so it is reported to the part
        // navigator but not regenerated here.
        made.push_back(m_builder.GetOrdinateOrigin()->GetNewOrdinateOriginDimension());
        std::erase(made, NULL_TAG);
        PN_refresh_for_objects(made);
    }

private:
    const Annot::BaseOrdinateDimensionBuilder& m_builder;
    // The initializer itself suppresses the display, so the quiet begins with construction, and
    // the value it returns is what the destructor restores.
    const bool m_formerState = Display::StateApi::SetUnsuppressedState(false);
};

}

// The order of the steps matters. An edited dimension is updated by the base first and the blocks
// then work on it, while previews are updated after the origin, inherit, style and activation
// steps, so that they are built from the settled values. The base's update can also commit, which
// is why IsApplied() is asked again between the steps.
OM::UpdateResult UICompBaseOrdinateDimension::update()
{
    OM::UpdateResult result {};
    if (!ask_command() || !ask_command()->IsSetUp() || IsApplied())
        return result;

    // The placement is recorded before the updates below, because one of them may already commit
    // the dimension.
    if (m_origin->HasChanged() && m_origin->GetUpdateReason() == UICompOrigin::OBJECT_PLACED)
        JournalPlacement();
    if (IsInEditMode())
        result = UpdateEditedDimension();
    if (m_ordinateOrigin->HasChanged())
        UpdateFromOrdinateOrigin();
    if (m_origin->HasChanged())
        UpdateFromOriginBlock();
    // Inherited settings arrive after the edited dimension had its update, so it gets a second
    // one, whose result replaces the first.
    if (m_inherit->HasChanged()) {
        UpdateFromInherit(m_inherit);
        if (IsInEditMode())
            result = Base::update();
    }
    if (m_style->HasChanged() || m_inherit->HasChanged())
        UpdateFromStyle();
    // The reason is read at each call. It tells apart the three kinds of baseline change, which
    // are answered at different points of this method.
    const auto hasBaselineChanged = [this](UICompOrdinateBaseline::ChangeReason reason) {
        return m_baseline->HasChanged() && m_baseline->GetChangeReason() == reason;
    };
    if (hasBaselineChanged(UICompOrdinateBaseline::ActivationChanged))
        UpdateFromActivateBaseline();
    if (!IsInEditMode())
        result = UpdatePreviews();
    // Once the previews have been committed there is nothing left for the baseline and margin
    // steps to work on.
    if (IsApplied())
        return result;

    if (hasBaselineChanged(UICompOrdinateBaseline::DirectionReversed))
        UpdateFromReverseDirectionBaseline();
    if (hasBaselineChanged(UICompOrdinateBaseline::GeometryChanged))
        MoveAllMarginDisplays();  // One that follows a line goes from along it to across it when the baseline turns far
    if (m_defineMargins->HasChanged())
        UpdateFromDefineMargin();
    // If the margins can't be added the rest is skipped, including the making of several
    // dimensions, and the result reached so far is returned.
    if (m_marginNumber->HasChanged() && !AddMargins())
        return result;
    if (m_marginOffset->HasChanged())
        MoveMargin();
    if (MakesMany())
        CreateMultipleDimensions();
    if (IsApplied())
        return result;

    UpdateFromMarginButtons();
    if (IsInEditMode())
        m_ordinateOrigin->SetHotspotVisibility(AskSensitivityForRetainedState(GetAnnotationObject()));
    // This is asked again after UpdatePreviews(), because the margin steps in between can change
    // the answer.
    if (!CanDoAutoPlacement())
        m_origin->GetAutoPlacement()->set_sensitivity(false);
    m_ordinateOrigin->update_handle_location();
    SetOutOfFocusHandleVisibility(m_ordinateOrigin);
    return result;
}

OM::UpdateResult UICompBaseOrdinateDimension::UpdateEditedDimension()
{
    // Without an origin in use there is nothing to highlight, and the base update follows in
    // either case.
    if (const auto* origin = GetOrdinateBuilder()->GetBaseline()->GetOriginInUse();
        origin && m_ordinateOrigin->HasChanged()) {
        Journalled<JA::Dimension>().SetReferenceEdited(origin->GetTag(), 0);
        const Associativity place = origin->GetAssociativity(1);
        m_ordinateOrigin->ProcessOrdinateOriginHighlight(&place, true);
    }
    return Base::update();
}

OM::UpdateResult UICompBaseOrdinateDimension::UpdatePreviews()
{
    if (!CanDoAutoPlacement())
        m_origin->GetAutoPlacement()->set_sensitivity(false);
    // It is declared before the update, so it ends after it: the display returns when the model is
    // up to date. If the update throws, its destructor still runs and the display isn't left
    // suppressed.
    std::optional<QuietDisplay> quiet;
    // Only a first preview that the user will place himself is made quietly. One that exists
    // already, or goes to a margin by itself, is drawn as usual.
    if (!IsAutoPlacementInEffect() && !GetPreviewObject())
        quiet.emplace(*GetOrdinateBuilder());
    OM::UpdateResult result {};
    // Base::update() may touch both dimensions of a pair, and the shared lock lets them be updated
    // together.
    WithOneUpdate([&] { result = Base::update(); });
    return result;
}

void UICompBaseOrdinateDimension::CreateMultipleDimensions()
{
    if (!okay())
        return;
    // The plane must be settled before the apply, as SetValidPlaneFromDimensionGlueData() does
    // nothing once dimensions have been created.
    if (GetOrdinateBuilder()->HasAnnotationPlane())
        SetValidPlaneFromDimensionGlueData(GetOrdinateBuilder()->GetGlueBuilderDataNoStyle());
    ask_framework()->PerformApply(this);
    // Both conditions count: an object without an applied dialog isn't taken as a success, and
    // then the automatic picks are dropped.
    if (const Tag made = OM_ask_object_tag(GetOrdinateBuilder()->AskObject()); made && IsApplied()) {
        SetAnnotationObject(made);
        ShowAssociativityAlert(true);
    } else {
        m_autoAssociativities->remove_all();
    }
}

// Ordinate origin

void UICompBaseOrdinateDimension::UpdateFromOrdinateOrigin()
{
    // An explicit pick goes first. Then comes a new origin that isn't the current one yet, then an
    // origin in use that differs from the current one. If none of these holds, the same origin has
    // merely changed, and its handles and margin displays follow it.
    if (const Tag picked = m_ordinateOrigin->GetPickedOrigin()) {
        TakeExistingOrigin(picked);
    } else if (const Tag current = m_ordinateOrigin->GetCurrentOrdinateOriginDimension();
               GetNewOrigin() && GetNewOrigin() != current) {
        TakeNewOrigin(GetNewOrigin());
    } else if (GetOriginInUse() != current) {
        TakeExistingOrigin(GetOriginInUse());
    } else {
        m_baseline->UpdateBaselineHandleDisplay();
        m_ordinateOrigin->UpdateHotspotLocation();
        MoveAllMarginDisplays();
    }
    if (!IsInEditMode())
        DropPicksOfOtherViews();
    // Margins belong to an ordinate origin, so their group can't be used until there is one.
    m_marginGroup->set_sensitivity(GetOriginInUse() != NULL_TAG);
    ImplicitlyUpdateAssociatedObjects();
    if (!IsInEditMode())
        SetStyleTypes();
    ShowAssociativityAlert(false);
}

void UICompBaseOrdinateDimension::UseOrigin(Tag origin, bool activateBaseline, bool activatePerpendicular, bool isNew)
{
    // The baseline and the plane belong to the origin. They are open to change for a new origin or
    // in edit mode, but not when new dimensions join an existing origin.
    const bool canChange = isNew || IsInEditMode();
    // Two false flags mean that no choice was made, and both directions are switched on. A
    // dimension needs at least one.
    if (!activateBaseline && !activatePerpendicular)
        activateBaseline = activatePerpendicular = true;
    // UpdateFromOrdinateOrigin() compares with this value, so setting it keeps the same origin
    // from being taken again at the next change.
    m_ordinateOrigin->SetCurrentOrdinateOriginDimension(origin);
    m_ordinateOrigin->SetHotspotVisibility(isNew);
    m_baseline->InitializeForSelectedOrdinateOriginDim(origin, activateBaseline, activatePerpendicular, canChange);
    m_origin->GetPlaneComponent()->set_sensitivity(canChange);
    // UpdateFromActivateBaseline() needs the state before the user's click to know which direction
    // was the last one on.
    m_cachedActivateBaselineValue = activateBaseline;
    m_creatingNewOrdinateOrigin = isNew;
    if (!isNew)
        CountLikeOrigin();
}

// The dimensions of one origin count in the same directions.
void UICompBaseOrdinateDimension::CountLikeOrigin()
{
    const Annot::OrdinateDirection positive = ANN_ask_object_ordinate_preferences(GetOriginInUse()).positiveDirection;
    // A direction that already agrees is left alone, so the journal gets no entry without effect.
    if (GetOriginInUse() && positive != GetOrdinateBuilder()->GetOrdinateStyle()->GetPositiveDirection())
        JournalPositiveDirection(positive);
}

void UICompBaseOrdinateDimension::JournalPositiveDirection(int direction)
{
    Journalled<JA::OrdinateStyleBuilder>().SetPositiveDirection(GetOrdinateBuilder()->GetOrdinateStyle(), direction);
    // The builder was changed behind the style block, which has to read the value again to show
    // it.
    m_style->refresh_dialog();
}

// The directions are those in which it has margins, else those that are switched on.
void UICompBaseOrdinateDimension::TakeExistingOrigin(Tag origin)
{
    const bool vertical = m_ordinateOrigin->IsActiveForPick(false),
               horizontal = m_ordinateOrigin->IsActiveForPick(true);
    const bool hasMargins = vertical || horizontal;
    // With margins in the vertical direction alone, the flags are true and false, whatever is
    // switched on in the dialog. With no margins at all, the present switches are passed on, and
    // UseOrigin() turns two false ones into two true ones.
    UseOrigin(origin, hasMargins ? vertical : IsDirectionActive(false),
        hasMargins ? horizontal : IsDirectionActive(true), false);
    // The active margins are found before the preview is renewed, so that the new preview can
    // already use them.
    InitializeActiveHorizontalMargin(origin);
    InitializeActiveVerticalMargin(origin);
    RenewPreview();
    // A new origin that was started before the pick is no longer wanted. The builder lets go of it
    // before its deletion is logged, and the preview has been renewed by then.
    if (const Tag unused = GetNewOrigin()) {
        GetOrdinateBuilder()->GetOrdinateOrigin()->SetNewOrdinateOriginDimension(NULL_TAG);
        UPDATE_log_entity_to_delete(unused);
        UPDATE_do_update_no_message();
    }

    // SetAutoPlacementSensitivity() stands first because it also sets the toggle, which must
    // happen even when there is a preview.
    if (SetAutoPlacementSensitivity() && !GetPreviewObject())
        for (const bool direction : horizontalThenVertical)
            JournalActiveMargin(direction, GetLastActiveMargin(direction));
    if (CreateMarginDisplay(origin, true))
        SetMarginVisibility();
}

void UICompBaseOrdinateDimension::TakeNewOrigin(Tag origin)
{
    // While dimensions are made, a new origin starts with the baseline direction alone. In edit
    // mode the perpendicular one is switched on as well.
    UseOrigin(origin, true, IsInEditMode(), true);
    // What is shown and remembered so far concerns the margins of the former origin. The new one
    // has none, so the displays, the journalled margins and the remembered ones are all cleared
    // before the preview is renewed.
    DeleteMarginDisplay();
    DeleteAllMarginHotspots();
    for (const bool horizontal : horizontalThenVertical) {
        JournalActiveMargin(horizontal, NULL_TAG);
        SetLastActiveMargin(horizontal, NULL_TAG);
    }
    m_origin->GetAutoPlacement()->set_sensitivity(false);
    RenewPreview();
    if (UICompAssociatedObjects* associatedObjects = GetAssociatedObjects())
        associatedObjects->ResetExplicitlySelected();
}

// The other blocks

void UICompBaseOrdinateDimension::UpdateFromOriginBlock()
{
    if (m_origin->GetUpdateReason() == UICompOrigin::PLANE_CHANGED) {
        // In edit mode the origin in use follows the plane. While dimensions are made, the new
        // origin is the one passed on, so an existing origin isn't moved by a new dimension.
        PutOriginIntoPlane(IsInEditMode() ? GetOriginInUse() : GetNewOrigin());
        if (IsInEditMode())
            UpdateAnnotation();
        m_baseline->UpdateBaselineHandleDisplay();
        MoveAllMarginDisplays();
    } else if (m_origin->GetUpdateReason() == UICompOrigin::AUTO_PLACEMENT_CHANGED) {
        const bool isOn = m_origin->GetAutoPlacement()->ask_value();
        // Switching on sends the dimensions to the remembered margins. Switching off lets the
        // previews find margins from their place again, but an edited dimension keeps the one it
        // has.
        SetLastActiveMarginsActive(isOn);
        if (isOn)
            PutOnLastActiveMargins();
        else if (!IsInEditMode())
            InferMargins(GetPreviewObject());
    }
}

void UICompBaseOrdinateDimension::PutOriginIntoPlane(Tag origin)
{
    Annot::OrdinateOriginBuilder::ApplyAnnotationPlaneToOrdinateOrigin(
        origin, m_origin->GetAnnotationPlane(), GetOrdinateBuilder()->GetOrigin()->GetPlane()->GetMethodType());
    UPDATE_do_update_no_message();
}

void UICompBaseOrdinateDimension::UpdateFromStyle()
{
    if (GetNewOrigin()) {
        Annot::OrdinateOriginBuilder::EditStyle(GetNewOrigin(), GetOrdinateBuilder()->GetGlueBuilderData());
        UpdateAtOnce(GetNewOrigin());
    } else if (!IsInEditMode()) {
        // New dimensions on an existing origin can't impose their style on it. Instead the
        // counting direction is set back to that of the origin, and the baseline keeps its look.
        return CountLikeOrigin();
    }
    m_baseline->UpdateFromStyle(IsInEditMode() ? GetAnnotationObject() : GetNewOrigin());
    m_ordinateOrigin->UpdateSceneDialog();
}

// One direction always stays on while dimensions are made.
void UICompBaseOrdinateDimension::UpdateFromActivateBaseline()
{
    // The cached value still tells the state before the click. If it is true, the baseline was the
    // last direction on and has just been switched off, so the perpendicular takes over. Otherwise
    // the baseline does.
    if (!IsInEditMode() && !IsDirectionActive(true) && !IsDirectionActive(false))
        m_cachedActivateBaselineValue ? m_baseline->SetActivatePerpendicular(true)
                                      : m_baseline->SetActivateBaseline(true);
    // A pair exists while both directions are on, so a change of activation means that one of the
    // two has to go. A single preview is built anew instead.
    if (GetOrdinateBuilder()->GetSecondaryDimension())
        KeepOneOfThePair();
    else if (!IsInEditMode() && GetPreviewObject())
        WithOneUpdate([this] { RecreatePreviewObject(); });

    // The value is renewed after the replacement above, so the next click is compared with what is
    // really on.
    m_cachedActivateBaselineValue = IsDirectionActive(false);
    SetMarginVisibility();
    SetMarginGroupSensitivity();
    UICOMP_toggle* automatic = m_origin->GetAutoPlacement();
    // The order of the two initializers matters, since the second one overwrites the sensitivity
    // that the first one reads.
    const bool wasPossible = automatic->ask_sensitivity(), isPossible = SetAutoPlacementSensitivity();
    if (isPossible == wasPossible)
        return;
    if (isPossible && MakesMany())
        automatic->set_value(true);
    if (automatic->ask_value())
        SetLastActiveMarginsActive(isPossible);
}

void UICompBaseOrdinateDimension::KeepOneOfThePair()
{
    Annot::BaseOrdinateDimensionBuilder* builder = GetOrdinateBuilder();
    // If the horizontal direction is on, the horizontal dimension is kept and the vertical one
    // deleted, else the other way round.
    const Tag kept = builder->GetDimensionOfDirection(IsDirectionActive(true));
    // The builder must still know both dimensions at this point, so the secondary one is detached
    // after this question.
    UPDATE_log_entity_to_delete(builder->GetDimensionOfDirection(!IsDirectionActive(true)));
    m_origin->SetSecondaryPreviewObjects({});
    builder->SetSecondaryDimension(NULL_TAG);
    // The one that stays can be the former secondary. It then becomes the main preview for the
    // builder and the dialog.
    if (kept != GetAnnotationObject()) {
        builder->SetPreviewObjectTag(kept);
        SetAnnotationObject(kept);
    }
    UPDATE_do_update_no_message();
}

void UICompBaseOrdinateDimension::UpdateFromReverseDirectionBaseline()
{
    const Annot::OrdinateBaselineBuilder* baseline = GetOrdinateBuilder()->GetBaseline();
    // The two switches form a number from 0 to 3. With only the perpendicular reversed it is 2,
    // with both reversed it is 3.
    const int axisFlip = (baseline->GetReverseBaseline() ? 1 : 0) + (baseline->GetReversePerpendicular() ? 2 : 0);
    JournalPositiveDirection(JAX_DIMENSION_map_to_JA_ordinate_positive_direction(
        GetOrdinateBuilder()->GetOrdinateStyle()->GetPositiveDirection(), axisFlip));
    // The builder's data carry the direction journalled above, so the origin is edited after that
    // call.
    Annot::OrdinateOriginBuilder::EditStyle(GetNewOrigin(), GetOrdinateBuilder()->GetGlueBuilderData());
    if (CanUpdateAnnotation())
        UpdateAnnotation();
    UPDATE_do_update_no_message();
}

// The previews

void UICompBaseOrdinateDimension::DeleteAnnotationObject()
{
    // After the apply the pair consists of finished dimensions, so neither the secondary nor the
    // builder's tag is touched.
    if (const Tag secondary = GetOrdinateBuilder()->GetSecondaryDimension(); secondary && !IsApplied()) {
        m_origin->SetSecondaryPreviewObjects({});
        GetOrdinateBuilder()->SetSecondaryDimension(NULL_TAG);
        UPDATE_log_entity_to_delete(secondary);
    }
    Base::DeleteAnnotationObject();
    if (!IsApplied())
        GetOrdinateBuilder()->SetPreviewObjectTag(NULL_TAG);
}

// A preview that the user places himself takes its margin along. A committed dimension keeps the one it has.
void UICompBaseOrdinateDimension::SetAnnotationObject(Tag annotation)
{
    // The margin is inferred before the base takes the annotation over.
    if (!IsInEditMode() && !IsApplied() && !IsAutoPlacementInEffect())
        InferMargins(annotation);
    Base::SetAnnotationObject(annotation);
}

// For both of a pair: through the place that the user has given, else through their point.
void UICompBaseOrdinateDimension::InferMargins(Tag preview)
{
    const auto* first = OM::TagToTypedPointer<OrdinateDimension>(preview);
    if (!first)
        return;
    const auto& placed = m_origin->GetOriginSelection()->ask_picks();
    // The subject's point is given in the plane of the dimension and has to be converted, while a
    // picked point is used as it is.
    const Math::Point3 place =
        placed.empty() ? first->FromPlane(first->GetSubject()->First().place) : placed.front().point;
    for (const Tag tag : { preview, GetOrdinateBuilder()->GetSecondaryDimension() })
        if (auto* dimension = OM::TagToTypedPointer<OrdinateDimension>(tag))
            dimension->InferMargin(place);
}

// Its first dimensions take a new origin along.
void UICompBaseOrdinateDimension::SetValidPlaneFromDimensionGlueData(const Annot::DimensionGlueBuilderData& data)
{
    // The plane is taken over when there is a new origin, something to take it from, and no
    // dimension made yet. Later dimensions must fit the plane of the first ones.
    if (!GetNewOrigin() || !(MakesMany() || data.GetNthAssociativity(0).IsSet())
        || !GetOrdinateBuilder()->GetCreatedDimensions().empty())
        return;
    const Tag former = m_origin->GetAnnotationPlane();
    TakePossiblePlane(data);
    if (m_origin->GetAnnotationPlane() != former)
        PutOriginIntoPlane(GetNewOrigin());
}

void UICompBaseOrdinateDimension::PostSetAnnotationObject(Tag annotation)
{
    Base::PostSetAnnotationObject(annotation);
    if (auto* secondary = OM::TagToTypedPointer<OrdinateDimension>(GetOrdinateBuilder()->GetSecondaryDimension())) {
        m_origin->SetSecondaryPreviewObjects({ secondary->GetTag() });
        // The secondary follows the main preview, so its own changes are kept out of the journal.
        secondary->SetNoJournal();
    }
    SetStyleTypes();
}

// The class of an ordinate doesn't depend on the cursor. Each of a pair goes from there to its own margin.
void UICompBaseOrdinateDimension::OriginChanged(const Math::Point3&)
{
    auto* dimension = OM::Cast<OrdinateDimension>(GetAnnotation());
    if (!dimension)
        return;
    // The secondary goes first. It takes the main dimension's origin before that one moves to its
    // own margin, else both would start from the wrong place.
    if (auto* secondary = OM::TagToTypedPointer<OrdinateDimension>(GetOrdinateBuilder()->GetSecondaryDimension())) {
        secondary->SetOrigin(dimension->GetOrigin());
        secondary->StandOnMargin();
    }
    dimension->StandOnMargin();
}

// A dimension that has lost something

bool UICompBaseOrdinateDimension::CanUpdateAnnotation()
{
    // A retained preview can be updated again once its ordinate origin is complete.
    return !(IsPreviewRetained() && !m_ordinateOrigin->okay()) && Base::CanUpdateAnnotation();
}

bool UICompBaseOrdinateDimension::AskSensitivityForRetainedState(Tag annotation)
{
    const auto* dimension = OM::TagToTypedPointer<OrdinateDimension>(annotation);
    return !dimension || (!dimension->IsRetained() && !dimension->GetOrdinateOrigin()->IsRetained());
}

std::vector<UICOMP*> UICompBaseOrdinateDimension::GetSensitiveComponentsDuringRetainedState() const
{
    std::vector<UICOMP*> usable = Base::GetSensitiveComponentsDuringRetainedState();
    // The ordinate origin stays usable, so that a lost one can be replaced.
    usable.push_back(m_ordinateOrigin);
    return usable;
}

// Placement

bool UICompBaseOrdinateDimension::IsAutoPlacementInEffect() const
{
    return !MakesMany() && m_origin->GetAutoPlacementOption();
}

bool UICompBaseOrdinateDimension::HasMarginsForAutoPlacement() const
{
    // A direction that is off needs no margin. With both off this is true for want of anything to
    // check, so CanDoAutoPlacement() also asks for an active direction.
    return std::ranges::all_of(horizontalThenVertical,
        [this](bool horizontal) { return !IsDirectionActive(horizontal) || GetLastActiveMargin(horizontal); });
}

bool UICompBaseOrdinateDimension::CanDoAutoPlacement()
{
    return Base::CanDoAutoPlacement() && (IsDirectionActive(true) || IsDirectionActive(false))
        && HasMarginsForAutoPlacement();
}

bool UICompBaseOrdinateDimension::SetAutoPlacementSensitivity()
{
    const bool isPossible = !IsInEditMode() && HasMarginsForAutoPlacement();
    m_origin->GetAutoPlacement()->set_sensitivity(isPossible);
    return isPossible;
}

void UICompBaseOrdinateDimension::PutOnLastActiveMargins()
{
    for (const bool horizontal : horizontalThenVertical)
        if (const Tag dimension = GetOrdinateBuilder()->GetDimensionOfDirection(horizontal)) {
            // Both dimensions get their margins first and are then updated together.
            DIM_ORD_set_margin(dimension, GetLastActiveMargin(horizontal));
            UPDATE_log_entity_to_update(dimension);
        }
    UPDATE_do_update_no_message();
}

// The commit is part of the base's step, so the dimensions go to their margins before.
void UICompBaseOrdinateDimension::CascadeProcessFinalOriginPlacement()
{
    if (!IsInEditMode() && IsAutoPlacementInEffect() && CanDoAutoPlacement())
        PutOnLastActiveMargins();
    Base::CascadeProcessFinalOriginPlacement();
}

int UICompBaseOrdinateDimension::on_apply()
{
    const int result = Base::on_apply();
    // Dimensions on active margins need no record, and neither does an apply that failed.
    if (result == 0 && !IsInEditMode() && !MakesMany() && !IsAutoPlacementInEffect())
        RecordInferredMargins();
    return result;
}

// Without this the journal would put the dimensions on the active margins. A script has them from the commit on.
void UICompBaseOrdinateDimension::RecordInferredMargins()
{
    const int mark = Unjournalled<JA::Session>().GetNewestUndoMark(UNDO_visible);
    bool hasRecorded = false;
    for (const Tag dimension : GetOrdinateBuilder()->GetCreatedDimensions())
        hasRecorded |= RecordInferredMarginCreation(dimension);
    if (hasRecorded)
        Journalled<JA::Update>().DoUpdate(mark);
}

bool UICompBaseOrdinateDimension::RecordInferredMarginCreation(Tag dimension)
{
    const bool isInferred = ORD_MARGIN_is_inferred_margin(DIM_ORD_ask_margin(dimension));
    const Tag margin = isInferred ? Annot::JAUTL_ANN_record_inferred_margin_creation(dimension) : NULL_TAG;
    if (!margin)
        return false;
    // The recorded margin is tied to the dimension in the journal, and DoUpdate() follows once for
    // all dimensions in RecordInferredMargins().
    Journalled<JA::OrdinateDimension>().SetAssociativity(dimension, OrdinateDimension::marginAssociativity, margin);
    Journalled<JA::Update>().UpdateObject(dimension);
    return true;
}

// What the dimension has decided about its jog becomes its style.
void UICompBaseOrdinateDimension::JournalPlacement()
{
    const auto* dimension = OM::Cast<OrdinateDimension>(GetAnnotation());
    if (!dimension)
        return;
    JournalInferredMarginLocation(dimension->GetTag());
    Annot::OrdinateStyleBuilder* style = GetOrdinateBuilder()->GetOrdinateStyle();
    // A style without a jog is the user's choice and isn't overruled. One that agrees already
    // needs no entry.
    if (const Annot::DoglegCreation dogleg = dimension->InferDoglegCreation();
        style->GetDoglegCreation() != Annot::withoutJog && style->GetDoglegCreation() != dogleg)
        Journalled<JA::OrdinateStyleBuilder>().SetDoglegCreation(style, dogleg);
    // The secondary shares the style, so just its margin location is recorded.
    if (const Tag secondary = GetOrdinateBuilder()->GetSecondaryDimension())
        JournalInferredMarginLocation(secondary);
}

void UICompBaseOrdinateDimension::JournalInferredMarginLocation(Tag dimension)
{
    const auto* ordinate = OM::TagToTypedPointer<OrdinateDimension>(dimension);
    // Active margins have a place of their own, so a location is journalled for inferred ones
    // alone.
    if (ERROR_check(ordinate != nullptr, "OM::TagToPointer<Annot::OrdinateDimension>(dimensionTag) != NULL")
        && ORD_MARGIN_is_inferred_margin(DIM_ORD_ask_margin(dimension)))
        Journalled<JA::BaseOrdinateDimensionBuilder>().SetInferredMarginLocation(
            GetOrdinateBuilder(), Annot::IsHorizontalOrdinate(dimension), ordinate->GetOrigin());
}

}
