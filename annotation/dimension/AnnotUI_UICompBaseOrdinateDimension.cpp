/*
 * Builds and runs the dialog that creates or edits ordinate dimensions. The builder holds the
 * chosen type, and the blocks are arranged around it: one measured point with a live preview, or
 * many points without one. Set-up goes in stages, from the builder and its tree through titles,
 * filters and defaults to dialog_post_constructor, which takes up an origin that is already known.
 * What the next dimension should take over travels as named properties, written by ask_properties
 * and read back by set_property. Leaving the dialog removes highlights and an origin that no
 * dimension came to use.
 */
#include "annotation/dimension/AnnotUI_UICompBaseOrdinateDimension.h"

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/associable_objects.h"
#include "host/blocks/style/dimension_settings_blocks.h"
#include "host/controls/type_chooser.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/drawing/sheets.h"
#include "host/interfaces/session.h"
#include "host/part/part_context.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace ReferenceKinds;
using namespace UI::FW;
using Builder = Annot::BaseOrdinateDimensionBuilder;

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompBaseOrdinateDimension" };

// Enabled for the selection of many points, and also in the snap filters of both measuring
// selections.
const Kinds curvesAndPoints { line, point, arc, conic, spline, pattern, anyEdge, sectionEdge, sectionLine, silhouette };

// ConfigureSelections enables these in the snap filters of the two measuring selections and does
// not name them for the pick filters.
const Kinds otherObjectsWithSnapPoints { datumAxis, datumPlane, Centerline(RM_center_mark),
    Centerline(RM_full_bolt_circle), Centerline(RM_partial_bolt_circle), circleCenterline, partialCircleCenterline,
    Centerline(RM_axis_centerline), directedPointCenterline, pointCenterline, otherDirectedPointCenterline,
    otherAxisCenterline };

// Switched off in the pick filter of the single measurement; the last part of each triple is left
// open, so the subtype decides.
const Kinds linearDimensions { { RM_dimension, Annot::horizontalSubtype, any },
    { RM_dimension, Annot::verticalSubtype, any }, { RM_dimension, Annot::parallelSubtype, any },
    { RM_dimension, Annot::cylinderSubtype, any }, { RM_dimension, Annot::perpendicularSubtype, any } };

// What the next dimension of the command takes over, horizontal first.
constexpr const char* activeMargins[] { "ActiveHorizontalMargin", "ActiveVerticalMargin" };
// Indexed by !horizontal like the margins above, so true gives place 0 and false place 1; both
// arrays must keep the same order.
constexpr const char* lastDimensions[] { "LastHorizontalDimension", "LastVerticalDimension" };
// Names a dimension and not its origin: set_property asks the dimension for the origin that it
// belongs to.
constexpr const char* lastCreatedDimension = "LastCreatedDimension";

}

// The cast is made anew on each call. Code that can run without a builder, such as
// create_child_component, set_in_use and cascade_destroy, tests the result for null, while methods
// such as MakesMany dereference it at once.
Builder* UICompBaseOrdinateDimension::GetOrdinateBuilder() const { return OM::Cast<Builder>(ask_builder()); }
bool UICompBaseOrdinateDimension::MakesMany() const
{
    return GetOrdinateBuilder()->GetType() == Builder::multipleDimensions;
}

Tag UICompBaseOrdinateDimension::GetOriginInUse() const
{
    // The baseline knows the origin both for an edited dimension and for a new one. Callers take a
    // zero tag to mean that there is none.
    return OM_ask_object_tag(GetOrdinateBuilder()->GetBaseline()->GetOriginInUse());
}

Tag UICompBaseOrdinateDimension::GetNewOrigin() const
{
    return GetOrdinateBuilder()->GetOrdinateOrigin()->GetNewOrdinateOriginDimension();
}

// Both directions are a plain bool to the caller, so a swapped flag compiles and asks the toggle
// of the other direction.
bool UICompBaseOrdinateDimension::IsDirectionActive(bool horizontal) const
{
    return (horizontal ? m_baseline->GetActivatePerpendicularToggle() : m_baseline->GetActivateBaselineToggle())
        ->ask_value();
}

// Set-up

void UICompBaseOrdinateDimension::CreateOrdinateBuilderAndTree(
    JAM::Creator JA::DimensionCollection::*create, OM::MethodicObject* edited)
{
    // The mode is set before the tree is built, so it is already in force when the blocks are
    // created.
    UIFW_ask_uifw()->SetMode(UIFW::ordinateMode);
    CreateBuilderAndTree(create, edited);
}

UICOMP* UICompBaseOrdinateDimension::create_child_component(const OM::AttributeId& key)
{
    // The key is compared by address, so it has to be the attribute id of the member itself and
    // not a copy. The origin block is not made until there is a builder, which is why set_in_use
    // also tests m_ordinateOrigin.
    return &key == &m_ordinateOriginAttId && !GetOrdinateBuilder() ? nullptr : Base::create_child_component(key);
}

int UICompBaseOrdinateDimension::ask_types(
    int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons)
{
    // The three lists run in parallel and must grow by the same number of entries, the one that
    // ask_num_types returns: a start of 0 gives back 2. Both entries name this dialog, so only
    // their position tells the types apart. The tooltips in dialog_post_constructor follow the
    // same order.
    components.insert(components.end(), { this, this });
    names.insert(names.end(), { "Single Dimension", "Multiple Dimensions" });
    icons.insert(icons.end(), { "single_ordinate_dimension", "multiple_ordinate_dimensions" });
    return start + ask_num_types();
}

void UICompBaseOrdinateDimension::set_default_configuration()
{
    // The steps below read the style and the origin block, and the latter exists only once there
    // is a builder.
    ERROR_check(GetOrdinateBuilder() != nullptr, "builder != NULL");
    Base::set_default_configuration();
    set_title("Ordinate Dimension");
    ConfigureGroup(m_referencesGroup, "References",
        { m_ordinateOrigin, m_secondAssociativities, m_autoAssociativities, m_rectangleSelectionGroup,
            m_multipleDimensionCreationGroup });
    ConfigureSelections();
    ConfigureMultipleCreation();

    UICOMP_toggle* clip = m_style->GetOrdinateSettings()->GetClipToggle();
    clip->set_icon("clip_ordinate_dimension");
    SetLogicalProperty(clip, "BitmapOnly", true);
    // The toggle shows only its bitmap, so the title serves as its tooltip.
    clip->set_title(Localize("ClipOrdinateDimensionToggleToolTip", "Clip Ordinate Dimension Line",
        "Mouse over tooltip for the clip ordinate dimension line toggle"));

    ConfigureGroup(m_baselineGroup, "Baseline", { m_baseline });
    ConfigureGroup(m_originGroup, "##17Origin", { m_origin });
    m_origin->GetOriginSelection()->HideOriginToolButton();
    ConfigureMargins();
    m_associatedObjectsGroup->set_title("Associated Objects");
    m_associatedObjectsGroup->set_visibility(false);
    ConfigureSettings(m_settingsGroup);
    m_ordinateOrigin->SetStyleComp(m_style);

    // These wait for an origin.
    m_baseline->SetSensitivity(false);
    m_marginGroup->set_sensitivity(false);
    m_origin->GetAutoPlacement()->set_sensitivity(false);
}

void UICompBaseOrdinateDimension::ConfigureSelections()
{
    // Holds until dialog_post_constructor, which puts another cue in its place both for editing
    // and for creating.
    m_ordinateOrigin->set_cue(Localize("OrdinateSelectFirstCueEdit",
        "Select object or point to define ordinate origin or select existing origin to activate baselines",
        "Ordinate dimension UI selection cue"));
    ConfigureSelectionForReference(m_ordinateOrigin);
    SetInferAssociativities(false);

    constexpr const char* icon = "reference_ordinate_dim";
    ConfigureReference(m_secondAssociativities,
        { "Select dimension measurement object or point", icon, "Select Object", SnapToReferencePoints });
    // Existing linear dimensions are no objects to measure to, so the single selection leaves them
    // out.
    SEL_enable_filter_triples(m_secondAssociativities->ask_filter(), linearDimensions, false);

    Enable(*m_autoAssociativities, curvesAndPoints);
    ConfigureReference(m_autoAssociativities,
        { "Select dimension measurement objects or points", icon, "Select Objects",
            SnapToUsualPoints | SnapToControlPoint });
    SEL_enable_filter_triples(m_autoAssociativities->ask_filter(), { facet }, false);
    SEL_add_to_options_mask(m_autoAssociativities->ask_git()->ask_context(), SEL_picks_geometry);
    // Many picks belong to one round here, whereas the single selection is left at its default.
    m_autoAssociativities->set_many(true);

    // Two conditions must both hold: a drawing is active in the root part, and the global
    // preference does not refuse spline arcs. The result is worked out once, when the dialog is
    // configured.
    const bool snapsToSplineArcs = Drafting::ContextUtils::GetActiveDrawing(Part::Context::GetCoreRootPartTag())
        && Annot::GlobalPreference::GetAllowProjectedToSplarc() != splineArcsRefused;
    // Both selections may snap to the same kinds of object, although their pick filters differ.
    for (UICOMP_selection* selection : { m_secondAssociativities.Get(), m_autoAssociativities.Get() }) {
        SEL_enable_filter_triples(selection->AskSnapFilter(), curvesAndPoints, true);
        SEL_enable_filter_triples(selection->AskSnapFilter(), otherObjectsWithSnapPoints, true);
        SEL_enable_filter_triples(selection->AskSnapFilter(), routingKinds, true);
        if (snapsToSplineArcs)
            selection->AddInferPointOptions(INFER_PT_spline_arcs);
    }
}

void UICompBaseOrdinateDimension::ConfigureMultipleCreation()
{
    // Both groups sit inside the references group, and ReconfigureDialogFromType shows them only
    // while many dimensions are made.
    ConfigureGroup(m_rectangleSelectionGroup, "Rectangle Selection", { m_arcFilter });
    ConfigureGroup(
        m_multipleDimensionCreationGroup, "Multiple Dimension Creation", { m_allowDuplicates, m_respositionExisting });
    m_allowDuplicates->set_title("Allow Duplicates");
    m_allowDuplicates->set_state_tooltips(
        "Creates multiple ordinate dimensions  with the same value when using rectangle selection.",
        "Creates multiple ordinate dimensions with the same value when using rectangle selection.");
    m_respositionExisting->set_title("Resposition Existing Dimensions");
    m_respositionExisting->set_state_tooltips(
        "Respositions existing dimensions using ordinate jog settings when using rectangle selection",
        "Respositions existing dimensions using ordinate jog settings when using rectangle selection.");
}

void UICompBaseOrdinateDimension::ConfigureMargins()
{
    ConfigureGroup(m_marginGroup, "Margins", { m_defineMargins });
    m_defineMargins->set_title("Define Margins");
    m_defineMargins->set_icon("margins");
    m_marginSpacing->set_title("Spacing");
    m_marginSpacing->set_lower_limit(0);
    // Makes the limit of 0 exclusive: a spacing of 0 is refused, one of 0.1 is accepted. Without a
    // distance between them, added margins would coincide.
    m_marginSpacing->set_min_inclusive(false);
    m_marginNumber->set_title("Number of Margins");
    m_marginNumber->set_lower_limit(1);
    m_marginOffset->set_title("Offset");
    // Spacing and number share one dialog on the screen, while the offset gets one of its own, so
    // the two can be opened separately.
    CreateSceneDialog({ m_marginSpacing, m_marginNumber });
    CreateSceneDialog({ m_marginOffset });
}

void UICompBaseOrdinateDimension::set_data_from_customer_default(PART_units units)
{
    // The base and the blocks load their defaults first, so the properties set below have the last
    // word.
    Base::set_data_from_customer_default(units);
    m_ordinateOrigin->set_data_from_customer_default(units);
    m_baseline->set_data_from_customer_default(units);
    SetBitsProperty(m_secondAssociativities, "ToolbarToggleMask", SnapToUsualReferencePoints);
    SetBitsProperty(m_autoAssociativities, "ToolbarToggleMask", SnapToControlPoint | SnapToCentre);
    SetLogicalProperty(m_origin, "HasAnchor", false);
    SetLogicalProperty(m_origin, "CanDoAutoPlacement", true);
    SetLogicalProperty(m_origin, "AutoPlacement", false);
    SetBitsProperty(m_origin, "VisibleHelplines", 0);
    SetBitsProperty(m_origin, "EnabledHelplines", 0);
    SetLogicalProperty(m_origin, "AnnotationViewSensitivity", true);
    m_marginGroup->set_group_expanded_state(false);
}

void UICompBaseOrdinateDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    // Comes first because it decides by type which blocks are visible and required, and clears
    // picks when a dimension is being created; the origin is taken up after that.
    ReconfigureDialogFromType();
    ask_types_block()->set_item_tooltips({ "Creates ordinate dimensions at a single point",
        "Creates automatic ordinate dimensions at multiple points at once" });
    ask_types_block()->set_visibility(!IsInEditMode());

    // An edited dimension brings its origin along in the builder; a new one can only have an
    // origin that the block has already picked.
    const Tag origin = IsInEditMode() ? GetOriginInUse() : m_ordinateOrigin->GetPickedOrigin();
    if (IsInEditMode()) {
        m_ordinateOrigin->DisableObjectSelection();
        m_ordinateOrigin->set_cue("Select object or point to define ordinate origin");
    } else {
        m_ordinateOrigin->set_cue(Localize("OrdinateOriginSelectionCue",
            "Select object or point to define ordinate origin or select existing origin to activate baselines; use "
            "press-drag to reposition annotation",
            "Selection cue for ordinate dimension command"));
    }
    // The flags go in the order baseline, perpendicular. Editing activates both directions
    // whatever the toggles say; otherwise, with only the baseline toggle on, the call passes true
    // and then false. The last flag says that the origin is not a new one.
    if (origin)
        UseOrigin(origin, IsInEditMode() || IsDirectionActive(false), IsInEditMode() || IsDirectionActive(true), false);
    Base::dialog_post_constructor(data);
    m_origin->SetAllowAlignment(false);
    // Uses the tag read above, and runs after the base has finished its own opening steps.
    StartOnOrigin(origin);

    StartOutOfFocusHandle(m_ordinateOrigin,
        Localize("OrdinateFirstObjectOutOfFocusGwifLabel", "Origin",
            "Ordinate dimension first selection out of focus gwif label"));
    StartOutOfFocusHandle(m_secondAssociativities,
        Localize("OrdinateSecondObjectOutOfFocusGwifLabel", "Object",
            "Ordinate dimension second selection out of focus gwif label"));
    // Both handles are prepared, but only the one of the origin has its visibility settled here.
    SetOutOfFocusHandleVisibility(m_ordinateOrigin);
}

void UICompBaseOrdinateDimension::StartOnOrigin(Tag origin)
{
    // While editing, the hotspot of the origin follows the retained state of the dimension; while
    // creating, the associated objects are brought up to date instead.
    if (IsInEditMode())
        m_ordinateOrigin->SetHotspotVisibility(AskSensitivityForRetainedState(GetAnnotationObject()));
    else
        ImplicitlyUpdateAssociatedObjects();
    // A dimension of another view than the work view keeps its origin, baseline and margins
    // locked, and its margins are not initialised. Otherwise they are, provided that there is an
    // origin and the annotation is not inherited PMI; the annotation may be null and is tested
    // first.
    if (IsNonWorkViewDimension())
        for (UICOMP* block : std::initializer_list<UICOMP*> { m_ordinateOrigin, m_baseline, m_defineMargins })
            block->set_sensitivity(false);
    else if (origin && !(GetAnnotation() && GetAnnotation()->IsInheritedPMI()))
        InitializeMargins(origin);
}

void UICompBaseOrdinateDimension::ReconfigureDialogFromType()
{
    const bool many = MakesMany();
    // Picks made for one type do not carry over to the other. An edited dimension keeps its
    // references, since they are what is being edited.
    if (!IsInEditMode()) {
        m_secondAssociativities->remove_all();
        m_autoAssociativities->remove_all();
    }
    GetOrdinateBuilder()->ReconfigureManagedAssociativitiesFromType();

    UICompOriginSelection* location = m_origin->GetOriginSelection();
    for (UICOMP* ofMany : std::initializer_list<UICOMP*> {
             m_rectangleSelectionGroup, m_multipleDimensionCreationGroup, m_autoAssociativities })
        ofMany->set_visibility(many);
    m_secondAssociativities->set_visibility(!many);
    location->set_visibility(!many);
    m_origin->GetAutoPlacement()->set_visibility(!many && !IsInEditMode());
    // The group outlives its location block while the plane is shown by its owner, as it would
    // otherwise hide the plane too.
    m_originGroup->set_visibility(!many || m_origin->GetPlaneComponent()->IsShownByOwner());
    // The required step changes places with the visible selection. If a hidden selection stayed
    // required, the dialog would wait for a pick that the user cannot make.
    m_secondAssociativities->SetStepStatus(many ? UIFW_STEP_optional : UIFW_STEP_required);
    m_autoAssociativities->SetStepStatus(many ? UIFW_STEP_required : UIFW_STEP_optional);
    // The last action of the user commits: placing the annotation for a single dimension, picking
    // the objects for many.
    location->SetAutoCommit(!many);
    m_autoAssociativities->SetAutoCommit(many);
    m_ordinateOrigin->SetUseOriginList(!many && UseOriginList());
    ColourMargins();
    if (!many)
        return;

    // Many dimensions have no preview, so the one left from the single type goes. The origin has
    // to be released while the preview still exists, because it is found by asking the preview.
    if (GetAnnotationObject()) {
        ExitEditMode();
        ReleaseOriginFromPreviews();
        DeleteAnnotationObject();
    }
    // Goes to the first step that still lacks something: the objects if the origin is complete,
    // otherwise the origin.
    ask_framework()->SetFocus(m_ordinateOrigin->okay() ? m_autoAssociativities.Get() : m_ordinateOrigin.Get());
}

// An origin that has nothing but these two is then as it was before them.
void UICompBaseOrdinateDimension::ReleaseOriginFromPreviews()
{
    const Tag origin = DIM_ORD_ask_origin_of_ordinate(GetAnnotationObject());
    // With a secondary dimension there are two previews. If the origin counts 2 relationships,
    // both are theirs and all are deleted; if it counts 3, one belongs to another dimension and
    // nothing is touched, since the deletion cannot spare a single one.
    const int previews = GetOrdinateBuilder()->GetSecondaryDimension() ? 2 : 1;
    if (RM_ask_relationship_count(origin, Annot::OrdinateDimension::ThisClassId) == previews)
        RM_delete_all_relationships(origin, Annot::OrdinateDimension::ThisClassId);
}

void UICompBaseOrdinateDimension::CascadeConfigureForInheritedPMI()
{
    Base::CascadeConfigureForInheritedPMI();
    for (UICOMP_group* group : { m_referencesGroup.Get(), m_baselineGroup.Get(), m_marginGroup.Get() })
        group->set_visibility(false);
}

// The origin's own settings count while it is still to be made, or all that the dialog has made.
void UICompBaseOrdinateDimension::SetStyleTypes()
{
    UICompStyle::ComponentTypes types { { RM_dimension, Annot::horizontalOrdinateSubtype },
        { RM_dimension, Annot::verticalOrdinateSubtype } };
    // With an existing origin picked, the list keeps its two entries. With no origin, or with a
    // new one and no preview yet, it gets a third. Editing stays at two.
    if (!IsInEditMode()
        && (!m_ordinateOrigin->GetCurrentOrdinateOriginDimension() || (GetNewOrigin() && !GetPreviewObject())))
        types.emplace_back(RM_dimension, Annot::ordinateOriginSubtype);
    m_style->SetComponentTypes(types);
}

// From one dimension to the next

void UICompBaseOrdinateDimension::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    // An edited dimension hands nothing on, so the next command is not steered by it.
    if (IsInEditMode())
        return;
    const Builder* builder = GetOrdinateBuilder();
    const std::vector<Tag>& created = builder->GetCreatedDimensions();
    for (const bool horizontal : horizontalThenVertical) {
        // The projection turns each tag into its direction before comparing, so the search stops
        // at the first created dimension of the wanted direction.
        const auto last = std::ranges::find(created, horizontal, Annot::IsHorizontalOrdinate);
        list->Set(activeMargins[!horizontal], builder->GetActiveMargin(horizontal), Property::TakenOver);
        // Written even when nothing was found, so that a null tag replaces a value from an earlier
        // dimension.
        list->Set(lastDimensions[!horizontal], last == created.end() ? NULL_TAG : *last, Property::TakenOver);
    }
    // Many dimensions have no preview; and when all of them were duplicates, any other one leads to the origin.
    if (const auto* origin = builder->GetBaseline()->GetOriginInUse(); origin && MakesMany())
        if (const std::vector<Tag> dimensions = origin->GetDimensions(); !dimensions.empty())
            list->Set(lastCreatedDimension, dimensions.back(), Property::TakenOver);
}

void UICompBaseOrdinateDimension::set_property(const Property::Value* value)
{
    // Margins and last dimensions are taken over only when the command goes on after its initial
    // transaction; at its first start they are ignored.
    const bool goesOn = !ask_framework()->BeforeInitialTransaction(this);
    for (const bool horizontal : horizontalThenVertical) {
        const bool isMargin = value->IsNamed(activeMargins[!horizontal]);
        if (!isMargin && !value->IsNamed(lastDimensions[!horizontal]))
            continue;
        // The active margin goes through the journal, whereas the last dimensions are set directly
        // on the builder.
        if (goesOn && isMargin)
            JournalActiveMargin(horizontal, value->GetTag());
        else if (goesOn && horizontal)
            GetOrdinateBuilder()->SetLastHorizontalDimension(value->GetTag());
        else if (goesOn)
            GetOrdinateBuilder()->SetLastVerticalDimension(value->GetTag());
        // A value with one of these names ends here even when it was ignored, and the base does
        // not see it.
        return;
    }
    Base::set_property(value);
    if (!goesOn || IsInEditMode() || !value->IsNamed(lastCreatedDimension))
        return;
    // Any dimension of the origin will do, as only its origin is used. A dimension without one
    // leaves the block as it is.
    if (const Tag origin = DIM_ORD_ask_origin_of_ordinate(value->GetTag())) {
        m_ordinateOrigin->SetDimension(origin);
        m_ordinateOrigin->SetHotspotVisibility(false);
    }
}

bool UICompBaseOrdinateDimension::SaveChildMemory(UICOMP* child)
{
    // Find gives a negative number for a child that is not in the list. The buttons belong to the
    // hotspots of particular margins, so their state means nothing to the next dialog.
    return m_deleteMargin.Find(child) < 0 && m_redefineMargin.Find(child) < 0 && Base::SaveChildMemory(child);
}

void UICompBaseOrdinateDimension::on_undo()
{
    Base::on_undo();
    // Follows the base, so that the hotspots are rebuilt from the state that the undo has brought
    // back.
    RestoreMarginHotspots();
    if (IsInEditMode())
        MoveAllMarginDisplays();
}

void UICompBaseOrdinateDimension::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    // Can be called while the builder or the origin block does not exist yet; there is then
    // nothing to show or to clear.
    if (!GetOrdinateBuilder() || !m_ordinateOrigin)
        return;
    SetMarginVisibility(inUse);
    if (inUse)
        return;
    m_ordinateOrigin->ProcessOrdinateOriginHighlight(nullptr, false);
    // The clean-up makes a journalled deletion, which must not happen while an undo is being left.
    if (!UIFW_ask_uifw()->IsExitingUndoInProgress())
        DeleteWhatIsUnused();
}

void UICompBaseOrdinateDimension::cascade_destroy()
{
    // The displays are deleted before the base takes down the tree, while the lists that name them
    // are still there.
    if (GetOrdinateBuilder())
        DeleteMarginDisplay();
    Base::cascade_destroy();
}

void UICompBaseOrdinateDimension::DeleteWhatIsUnused()
{
    // An origin goes only if this dialog made it, no edit is under way and no dimension was
    // created from it. One created dimension is enough to keep it. The points and vectors below
    // are cleared in every case.
    if (GetNewOrigin() && !IsInEditMode() && GetOrdinateBuilder()->GetCreatedDimensions().empty())
        Journalled<JA::Update>().DeleteObject(GetNewOrigin());
    m_ordinateOrigin->DeletePoints();
    m_baseline->DeleteVectors();
}

// Focus

UIFW_observer_owner* UICompBaseOrdinateDimension::ask_default_focus()
{
    const Annot::OrdinateOriginDimension* origin = GetOrdinateBuilder()->GetBaseline()->GetOriginInUse();
    // Editing starts at the origin when it is missing or retained, as that is then the reference
    // to be picked again.
    if (IsInEditMode() && (!origin || origin->IsRetained()))
        return m_ordinateOrigin;
    return Base::ask_default_focus();
}

void UICompBaseOrdinateDimension::focus_notify(OM::Object* object, bool gained)
{
    // During creation with a preview, the hotspot of the origin gives way while the location has
    // the focus. It returns when the focus leaves, but only for an origin made by this dialog.
    if (!IsInEditMode() && GetPreviewObject() && object == m_origin->GetOriginSelection())
        m_ordinateOrigin->SetHotspotVisibility(!gained && GetNewOrigin());
    Base::focus_notify(object, gained);
}

// Controls on the screen

void UICompBaseOrdinateDimension::GetTextSceneDialogCommonComponents(
    std::vector<UICOMP*>& components, std::vector<bool>& flags) const
{
    Base::GetTextSceneDialogCommonComponents(components, flags);
    const UICompDimensionTextSettings* usual = m_style->GetDimensionSettings()->GetText();
    const UICompOrdinateSettings* own = m_style->GetOrdinateSettings();
    // Replacing in place keeps the order and length of the list, so the flags filled in by the
    // base still match by index. A field that the base did not list is simply not replaced.
    std::ranges::replace(components, usual->GetOrientationField(), own->GetTextOrientationField());
    std::ranges::replace(components, usual->GetLeaderSideField(), own->GetTextSideField());
}

void UICompBaseOrdinateDimension::GetStyleSceneDialogComponents(
    UICompStyle::OnScreenControlType type, int index, std::vector<UICOMP*>& components, std::vector<bool>& flags)
{
    if (type == UICompStyle::AgileSceneDialog)
        return Base::GetStyleSceneDialogComponents(type, index, components, flags);
    // Index 1 is served for each remaining type and index 2 only for an arrow line. For any other
    // index both lists stay as the caller passed them.
    if (index != 1 && !(type == UICompStyle::ArrowLine && index == 2))
        return;
    const UICompOrdinateSettings* settings = m_style->GetOrdinateSettings();
    components = type == UICompStyle::ArrowLine ? settings->GetArrowLineFields() : settings->GetExtensionLineFields();
    if (!IsInEditMode())
        components.push_back(GetEditWrenchButton());
    // There must be one flag for each component, the wrench button included; flags added by this
    // are false.
    flags.resize(components.size(), false);
}

void UICompBaseOrdinateDimension::SetEpicEditMode(bool on)
{
    if (!IsInEditMode())
        m_ordinateOrigin->set_inactive_visibility(!on);
    constexpr const char* comment = "Drafting:Ordinate Dimension->Scene Dialog";
    const UString title = on ? Localize("EditWrenchONTitle", "Exit Edit Mode (MB2)", comment)
                             : Localize("EditWrenchOFFTitle", "Enter Edit Mode", comment);
    for (UICOMP_button* button : GetEditWrenchButtons()) {
        SceneDialog* dialog = button->AskSceneDialog();
        const Hotspot* hotspot = dialog ? dialog->AskHotspot() : nullptr;
        // Only dialogs on the hotspot of the origin or of a margin are handled here. Find is
        // negative for a foreign hotspot, and a button without a dialog or a hotspot is passed
        // over.
        if (!hotspot || (hotspot != m_ordinateOrigin->GetHotspot() && m_marginHotspot.Find(hotspot) < 0))
            continue;
        // While edit mode is on, the default action of the dialog is the button that leaves it;
        // the null clears this again.
        dialog->SetDefaultActionComp(on ? button : nullptr);
        if (!on)
            ask_framework()->RefreshCommand(ask_command());
        button->set_title(title);
    }
    Base::SetEpicEditMode(on);
}

}
