/*
 * Runs the dialog for radius, diameter and callout dimensions, from the setup of its blocks to the
 * choices on the screen and in the popup menu. A change arrives in update(), which settles the
 * folded radius and the measurement method, lets the base update the dimension, and then refreshes
 * settings and scene toggles from the outcome. The method steers the rest: which curves can be
 * picked, whether fold points are asked for and which choices are offered. Radius to center
 * follows the cursor until the user decides it himself, and what the cursor decided is journalled
 * when the dimension is placed.
 */
#include "annotation/dimension/AnnotUI_UICompBaseRadialDimension.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/annotation/dimension/dimension_figures.h"
#include "host/annotation/dimension/dimension_inference.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/style/dimension_settings_blocks.h"
#include "host/blocks/style/symbol_settings_blocks.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/dimensions.h"
#include "host/math/angles.h"
#include "host/selection/snapping.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

// ask_properties() and set_property() must use the same name, or the remembered value isn't found
// again.
constexpr const char* inferRadiusToCenter = "InferRadiusToCenter";

// These are the methods that an existing dimension can have. The inferred one is added for new
// dimensions alone.
constexpr int radialMethods = MaskOf({ MethodRadius, MethodDiameter, MethodCallout });

const ReferenceKinds::Kinds& GetFoldPointOwners()
{
    using namespace ReferenceKinds;
    // The list is built at the first call and shared by both fold points, for the selection and
    // for its snap filter.
    static const Kinds kinds { point, line, arc, conic, spline, anyEdge, Centerline(RM_center_mark),
        Centerline(RM_full_bolt_circle), Centerline(RM_partial_bolt_circle), circleCenterline, partialCircleCenterline,
        Centerline(RM_axis_centerline), lineCenterline, directedPointCenterline, pointCenterline,
        otherDirectedPointCenterline, otherAxisCenterline, sectionEdge, sectionLine, silhouette };
    return kinds;
}

constexpr int snapsOfFold = SnapToUsualPoints | SnapToControlPoint | SnapToIntersection | SnapToTangent;

namespace Helpline = DraftingUI::Helpline;

enum MenuItemId { foldedItem = 100000, toCenterItem = 100001, arrowsOutItem = 100002 };

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompBaseRadialDimension" };

// The arc itself counts as a side of its own, so that a cursor on it switches nothing.
enum class Side { inside, outside, on };

// Both in the plane of the dimension.
Side ClassifyPointAgainstArc(const Math::Point3& point, const Annot::Figure& arc)
{
    // With a radius of 10, a point 12 from the center gives 2 and is outside, and one at 8 gives
    // -2 and is inside. Within the rounding error it is on the arc.
    const double beyond = Distance(point, arc.place) - arc.radius;
    return std::abs(beyond) <= Math::roundingError ? Side::on : beyond < 0 ? Side::inside : Side::outside;
}

void ConfigureSceneToggle(
    UICOMP_toggle* toggle, const char* title, const char* bitmap, const char* whenOff, const char* whenOn)
{
    toggle->set_title(title);
    toggle->set_icon(bitmap);
    // The scene shows the bitmap alone, and the title is still set.
    SetLogicalProperty(toggle, "BitmapOnly", true);
    toggle->set_state_tooltips(whenOff, whenOn);
    toggle->mark_scene_item();
}

DYN_POP_item_s MakeToggleItem(
    const char* label, const char* icon, MenuItemId id, bool isOn, std::function<void()> action)
{
    return { .type = DYN_POP_item_s::toggle,
        .state = isOn ? DYN_POP_item_s::on : DYN_POP_item_s::off,
        .label = label,
        .icon = icon,
        .index = id,
        .action = std::move(action) };
}

}

Annot::BaseRadialDimensionBuilder* UICompBaseRadialDimension::GetRadialBuilder() const
{
    // The result can be null, as update() and ask_properties() allow for. The other methods count
    // on a builder that is there.
    return OM::Cast<Annot::BaseRadialDimensionBuilder>(ask_builder());
}

// Opening

void UICompBaseRadialDimension::set_default_configuration()
{
    // The base configures first, so the settings below replace its own.
    Base::set_default_configuration();
    set_title(Localize("RadialDimensionTitle", "Radial Dimension", "Menu->Insert->Dimension->Radial"));

    ConfigureGroup(m_referencesGroup, "References", { m_firstAssociativity });
    m_firstAssociativity->set_snap_mask(0);
    m_firstAssociativity->set_scope(SEL_scope_drafting);
    ConfigureReference(m_firstAssociativity,
        { AskFirstCue(Localize,
              { "RadialSelectFirstCueEdit", "RadialSelectFirstCueCreate",
                  "Select object for radial dimension or double-click to edit driving value",
                  "Radial dimension UI selection cue" }),
            "reference_radial_dim", "Select Object" });

    ConfigureGroup(m_originGroup, "##18Origin", { m_origin });
    m_associatedObjectsGroup->set_title("Associated Objects");
    m_associatedObjectsGroup->set_visibility(false);

    ConfigureGroup(
        m_measurementGroup, "Measurement", { m_measurement, m_isFoldedRadius, m_offsetCenterPoint, m_foldLocation });
    // A dimension that is edited already has a definite method, so inferring one is offered just
    // while creating.
    m_measurement->SetAvailableMethodsMask(IsInEditMode() ? radialMethods : radialMethods | MaskOf({ MethodInferred }));
    m_isFoldedRadius->set_title("Create Folded Radius");
    m_isFoldedRadius->set_icon("foldradius_dim");
    ConfigureFoldPoint(m_offsetCenterPoint,
        { "Select location of the offset centerpoint for folded radius", "foldedradial_offset_centerpoint",
            "Select Offset Centerpoint", snapsOfFold },
        "Offset Center Point");
    ConfigureFoldPoint(m_foldLocation,
        { "Select location of the fold for folded radius", "foldedradial_fold_location", "Select Fold Location",
            snapsOfFold | SnapToCursor },
        "Fold Location");

    ConfigureSceneControls();
    ConfigureSettings(m_settingsGroup);
}

void UICompBaseRadialDimension::ConfigureFoldPoint(
    UICOMP_selection* selection, const ReferenceLook& look, const char* tooltip)
{
    selection->set_scope(SEL_scope_drafting);
    ReferenceKinds::Enable(*selection, GetFoldPointOwners());
    SEL_enable_filter_triples(selection->AskSnapFilter(), GetFoldPointOwners(), true);
    ConfigureReference(selection, look);
    // The points start as optional steps, so they don't hold up a plain radius.
    // UpdateFromFoldedRadius() makes them required while the radius is folded.
    selection->SetStepStatus(UIFW_STEP_optional);
    selection->SetTooltipText(tooltip);
}

void UICompBaseRadialDimension::ConfigureSceneControls()
{
    m_prefixSuffix->mark_scene_item();
    m_prefixSuffix->GetDiameterSymbol()->set_title("");
    m_prefixSuffix->GetRadiusSymbol()->set_title("");
    ConfigureSceneToggle(m_foldedRadiusToggle, "Create Folded Radius", "foldradius_dim_sc",
        "Show radius with a jog offset from the center of the arc.", "Show radius to arc geometry.");
    ConfigureSceneToggle(m_isHoleStyle, "Arrows Out Diameter", "hole_dim_sc",
        "Show dimension with one arrow to arc geometry.", "Show dimension with two arrows outside arc geometry.");
    ConfigureSceneToggle(m_isRadiusToCenter, "Radius to Center", "radius_dim_sc",
        "Show with radial leader to arc center.", "Show with radial leader to arc geometry.");
}

void UICompBaseRadialDimension::set_data_from_customer_default(PART_units units)
{
    // The base applies its defaults first, and the snap points and helplines set here come on top
    // of them.
    Base::set_data_from_customer_default(units);
    for (UICOMP_selection* reference : GetReferences())
        SetBitsProperty(reference, "ToolbarToggleMask", SnapToUsualPoints);
    SetOriginDefaults(false);
    SetBitsProperty(
        m_origin, "EnabledHelplines", Helpline::relativeToGeometry | Helpline::margin | Helpline::dimensionLine);
}

void UICompBaseRadialDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    // An existing dimension has its leader settled, and moving it mustn't switch it between center
    // and arc.
    if (IsInEditMode())
        m_isInferRadiusToCenter = false;
    // An edited callout can't change its method. AskChoices() reads the hidden group as this case
    // and then offers just the arrows.
    if (IsInEditMode() && GetMeasurementMethod() == MethodCallout) {
        m_measurementGroup->set_visibility(false);
        m_measurement->GetMethodList()->set_visibility(false);
    }
    UpdateSceneDialogToggles();
    DraftingUI::UICompBaseBlock::HookupToBuilderAndApplyDisablingLogic(
        m_prefixSuffix, GetDimensionBuilder()->GetStyle());
    StartTextPlacement();
    // Dragging out a new dimension makes sense while creating, not for one that is already there.
    if (!IsInEditMode())
        ReEnablePressDrag();

    StartOutOfFocusHandle(m_firstAssociativity,
        Localize("RadialFirstObjectOutOfFocusGwifLabel", "Object",
            "Radial dimension first selection out of focus gwif label"));
    StartOutOfFocusHandle(m_offsetCenterPoint,
        Localize("FoldedRadiusSecondObjectOutOfFocusGwifLabel", "Offset Centerpoint",
            "Folded Radius dimension second selection out of focus gwif label"));
    StartOutOfFocusHandle(m_foldLocation,
        Localize("FoldedRadiusThirdObjectOutOfFocusGwifLabel", "Fold Location",
            "Folded Radius dimension third selection out of focus gwif label"));
}

// Arrows that were placed by hand stand where the style's choice says.
void UICompBaseRadialDimension::StartTextPlacement()
{
    // The field's value 1 stands for text outside, which goes with arrows out.
    const bool isOutside = m_style->GetDimensionSettings()->GetText()->GetOutsideField()->ask_value() == 1;
    const int wanted = isOutside ? TextPlacementArrowsOut : TextPlacementArrowsIn;
    const int present = GetDimensionStyleBuilder()->GetTextPlacement();
    // Automatic placement is left alone. If the style says outside and the arrows are in, arrows
    // out is journalled, and if both agree nothing is written.
    if (present != TextPlacementAutomatic && present != wanted)
        Journalled<JA::DimensionStyleBuilder>().SetTextPlacement(GetDimensionStyleBuilder(), wanted);
}

// What the dialog remembers

void UICompBaseRadialDimension::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    // Without a builder there is no state worth remembering.
    if (GetRadialBuilder())
        list->Set(inferRadiusToCenter, GetIsInferRadiusToCenter(), Property::TakenOver);
}

void UICompBaseRadialDimension::set_property(const Property::Value* value)
{
    if (value->IsNamed(inferRadiusToCenter))
        SetIsInferRadiusToCenter(value->GetLogical());
    else
        Base::set_property(value);
}

bool UICompBaseRadialDimension::SaveChildMemory(UICOMP* child)
{
    // The prefix and suffix belong to the single dimension, so they aren't carried over to the
    // next use of the dialog.
    return child != m_prefixSuffix && Base::SaveChildMemory(child);
}

// Reactions

OM::UpdateResult UICompBaseRadialDimension::update()
{
    if (!ERROR_check(GetRadialBuilder() != nullptr, "builder != NULL") || IsApplied())
        return OM::UpdateResult::tellOwner;
    // A click on the toggle is the user's own decision, and from then on OriginChanged() no longer
    // switches it.
    if (m_isRadiusToCenter->HasChanged())
        m_isInferRadiusToCenter = false;
    // The fold is settled before the measurement and the update, which both depend on it. The
    // answer is kept for the end, when the associated objects are looked at.
    const bool isFoldSwitched = ReactToFoldedRadius();
    if (m_measurement->HasChanged())
        UpdateFromDimensionMeasurement();
    if (m_inherit->HasChanged())
        UpdateFromInherit(m_inherit);

    // The update can replace the preview by another object. The tag is kept to notice this, since
    // a new object needs its settings read again.
    const Tag former = GetAnnotationObject();
    const OM::UpdateResult result = UpdateDimensionAndShowErrors();
    // After a commit the toggles and settings have no preview left to describe.
    if (IsApplied())
        return result;

    if (m_measurement->HasChanged() || m_inherit->HasChanged() || m_style->HasChanged()
        || GetAnnotationObject() != former)
        RefreshSettings();
    if (m_firstAssociativity->HasChanged())  // A hole has settings of its own
        UICompStyle::HookupTextSceneStyleBuilder(m_style, nullptr);
    UpdateSceneDialogToggles();
    ApplyEdits();
    // Switching the fold off empties its points, so the associated objects are worked out again,
    // but after the dimension has been updated.
    if (isFoldSwitched && !IsFolded())
        ImplicitlyUpdateAssociatedObjects();
    return result;
}

OM::UpdateResult UICompBaseRadialDimension::UpdateDimensionAndShowErrors()
{
    try {
        return Base::update();
    } catch (...) {
        // The conversion gives one type for whatever was thrown, with a code and a mark that tells
        // whether the user has seen it.
        Error::Severe error = Error::Severe::Convert();
        if (!error.IsHandled())
            ask_framework()->error(this, error.askCode(), ERROR_decode(error.askCode()));
        // This code means that the dimension stays as it was. The message is enough, and the
        // dialog goes on.
        if (error.askCode() == Annot::radialNotUpdated)
            return OM::UpdateResult::handled;
        // The mark travels with the error, so a caller that checks it doesn't show the same
        // message twice.
        error.MarkHandled();
        throw error;
    }
}

void UICompBaseRadialDimension::RefreshSettings()
{
    m_prefixSuffix->refresh_dialog();
    m_style->GetDimensionSettings()->refresh_dialog();
}

void UICompBaseRadialDimension::CascadeUpdateFromDimensionMeasurement()
{
    const int method = GetMeasurementMethod();
    m_isFoldedRadius->set_visibility(method == MethodRadius);
    // A new dimension loses the fold with the change of method. In edit mode the value stays, but
    // IsFolded() ignores it unless the method is radius.
    if (method != MethodRadius && !IsInEditMode())
        m_isFoldedRadius->set_value(false);
    // The callout settings follow the method in both directions, so leaving the callout switches
    // them off too.
    GetRadialBuilder()->GetHoleCalloutSettings()->SetIsCallout(method == MethodCallout);

    // The filters and the sensitivity come first, as the fold step may be switched off there.
    // UpdateFromFoldedRadius() then shows or hides the points to match.
    ConfigureFilters();
    UpdateFoldedRadiusSensitivity();
    UpdateFromFoldedRadius();
    Base::CascadeUpdateFromDimensionMeasurement();
}

void UICompBaseRadialDimension::ConfigureFilters()
{
    const int method = GetMeasurementMethod();
    // Everything is disabled first, because the call below adds kinds, and those of the former
    // method would otherwise stay selectable.
    ReferenceKinds::DisableAll(*m_firstAssociativity);
    // While the method is inferred, a curve is accepted if it suits at least one available method.
    // With a definite method the mask holds that one alone.
    ConfigureRadialSelectionsFromMeasurement(m_firstAssociativity,
        method == MethodInferred ? m_measurement->GetAvailableMethodsMask() : MaskOf({ method }), GetDrivingValue());
}

void UICompBaseRadialDimension::CascadeUpdateFromAssociativity(int index)
{
    // The first reference is the measured curve. It alone decides about hole settings and whether
    // a fold is possible.
    if (index == 0) {
        PassPickedHoleToCalloutSettings();
        UpdateFoldedRadiusSensitivity();
    }
    Base::CascadeUpdateFromAssociativity(index);
}

void UICompBaseRadialDimension::CascadeUpdateFromOrigin()
{
    // The decisions are recorded before the base goes on with the placement.
    if (m_origin->GetUpdateReason() == UICompOrigin::OBJECT_PLACED)
        JournalPlacement();
    Base::CascadeUpdateFromOrigin();
}

// The journal pauses while the cursor moves, so it learns here what the cursor has decided.
void UICompBaseRadialDimension::JournalPlacement()
{
    // The value is already in the builder, and setting it again serves the journal. A choice the
    // user made himself was journalled when he made it, so it is left out.
    if (m_isInferRadiusToCenter && GetMeasurementMethod() == MethodRadius)
        Journalled<JA::BaseRadialDimensionBuilder>().SetIsRadiusToCenter(
            GetRadialBuilder(), GetRadialBuilder()->GetIsRadiusToCenter());
    if (const auto* diameter = GetDimension<Annot::BaseDiameterDimension>()) {
        Journalled<JA::BaseRadialDimensionBuilder>().SetPlacementValue(
            GetRadialBuilder(), diameter->GetPlacementValue());
        // The style takes degrees, so the line's angle is converted.
        Journalled<JA::DimensionStyleBuilder>().SetAngle(
            GetDimensionStyleBuilder(), Math::ToDegrees(diameter->GetLineAngle()));
    }
}

// Folded radius

bool UICompBaseRadialDimension::IsFolded() const
{
    // The toggle alone isn't enough, since in edit mode it can stay on under another method.
    return GetMeasurementMethod() == MethodRadius && m_isFoldedRadius->ask_value();
}

// Whether the user has switched it, in the dialog or on the screen. Its points are asked for anew each time.
bool UICompBaseRadialDimension::ReactToFoldedRadius()
{
    const auto& journalled = Journalled<JA::BaseRadialDimensionBuilder>();
    // The toggle on the screen writes to the builder and the dialog's toggle then reads the value
    // back. The dialog's own toggle needs neither step. If no one touched either of them, the
    // points already picked are kept.
    if (m_foldedRadiusToggle->HasChanged()) {
        journalled.SetIsFoldedRadius(GetRadialBuilder(), m_foldedRadiusToggle->ask_value());
        m_isFoldedRadius->refresh_dialog();
    } else if (!m_isFoldedRadius->HasChanged()) {
        return false;
    }
    for (UICOMP_selection* selection : GetFoldPoints())
        selection->remove_all();
    UpdateFromFoldedRadius();
    // A folded radius has its own offset center, so the two forms exclude each other. Switching
    // the fold off starts with a leader to the arc as well.
    journalled.SetIsRadiusToCenter(GetRadialBuilder(), false);
    return true;
}

void UICompBaseRadialDimension::UpdateFromFoldedRadius()
{
    for (UICOMP_selection* selection : GetFoldPoints()) {
        selection->set_visibility(IsFolded());
        // Required steps hold back the completion of the dialog, so this must be undone when the
        // fold goes.
        selection->SetStepStatus(IsFolded() ? UIFW_STEP_required : UIFW_STEP_optional);
    }
    if (!IsFolded())
        return;

    // The user isn't taken away from a step that he still has to do.
    const auto isOpen = [this](UICOMP* step) { return step_status(step) == UIFW_STEP_required; };
    UICOMP* inFocus = ask_framework()->FindInFocus(this);
    // With no step in focus, or with one that is still required, the focus stays where it is.
    if (!inFocus || isOpen(inFocus))
        return;
    const std::array points = GetFoldPoints();
    // The first open point in the order of GetFoldPoints() gets the focus. When both are picked it
    // doesn't move.
    if (const auto open = std::ranges::find_if(points, isOpen); open != points.end())
        ask_framework()->SetFocus(*open);
}

// True while nothing is picked yet.
bool UICompBaseRadialDimension::SuitsClass(Annot::ClassType classType) const
{
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    const Associativity curve = builder->GetAssociativity(0);
    // The choices stay available before the pick, and the pick is tested when it comes.
    if (!IsInEditMode() && !curve.IsSet())
        return true;
    // The validator may report an unsuitable curve by throwing. That is an answer here and not an
    // error, so it becomes false.
    try {
        return Annot::AssociativityValidator::ValidateAssociativity(
            { classType, builder->GetDimensionKind(), 1, curve });
    } catch (const Error::Exception&) {
        return false;
    }
}

void UICompBaseRadialDimension::UpdateFoldedRadiusSensitivity()
{
    // A retained dimension has lost its reference, so its curve says nothing about the fold.
    if ((IsInEditMode() && IsPreviewRetained()) || GetMeasurementMethod() != MethodRadius)
        return;
    const bool canFold = SuitsClass(Annot::foldedRadiusClass);
    m_isFoldedRadius->set_sensitivity(canFold);
    // A newly picked curve may not allow the fold that is switched on. It is then taken back, and
    // its points are hidden at once.
    if (!canFold && IsFolded()) {
        m_isFoldedRadius->set_value(false);
        UpdateFromFoldedRadius();
    }
}

// Radius to center

bool UICompBaseRadialDimension::IsRadiusToCenterValid() const
{
    // Retained dimensions being edited are ruled out before the curve is tested.
    return !(IsInEditMode() && IsPreviewRetained()) && SuitsClass(Annot::radiusToCenterClass);
}

void UICompBaseRadialDimension::OriginChanged(const Math::Point3& cursor)
{
    Base::OriginChanged(cursor);
    const auto* radius = GetDimension<Annot::CircleDimension>();
    // The cursor decides just for a plain, unfolded radius that is measured on a circle, and while
    // the user hasn't chosen himself.
    if (!radius || !m_isInferRadiusToCenter || GetMeasurementMethod() != MethodRadius || IsFolded()
        || DIM_RAD_is_current_spline_radius(radius->GetTag()))
        return;
    // The cursor is brought into the plane of the dimension first, since the arc's center and
    // radius are given there.
    const Side side = ClassifyPointAgainstArc(radius->ToPlane(cursor), radius->GetSubject()->First());
    // A switch happens at a real change of side. With the leader to the center, a cursor outside
    // turns it off. With the leader to the arc, a cursor inside turns it on. On the arc itself the
    // present state holds, so the preview doesn't flicker.
    if (side == (GetRadialBuilder()->GetIsRadiusToCenter() ? Side::outside : Side::inside))
        SwitchRadiusToCenter(side == Side::inside);
}

void UICompBaseRadialDimension::SwitchRadiusToCenter(bool on)
{
    Journalled<JA::BaseRadialDimensionBuilder>().SetIsRadiusToCenter(GetRadialBuilder(), on);
    // The builder was changed directly, so a change of the measurement is reported to make the
    // dialog update the dimension.
    m_measurement->changed(m_measurement, UIFW_EVENT_changed);
}

// On the screen, and in the menu

UICompBaseRadialDimension::Choices UICompBaseRadialDimension::AskChoices() const
{
    const int method = GetMeasurementMethod();
    const ANNOT_annotation* dimension = GetAnnotation();
    // An inherited or retained dimension can't take another form here, so it offers nothing.
    if (dimension && (dimension->IsInheritedPMI() || dimension->IsRetained()))
        return {};
    // The group is hidden for an edited callout, where the fold and the leader have no meaning.
    if (!m_measurementGroup->ask_visibility())
        return { .arrowsOut = method == MethodCallout };
    if (method != MethodRadius)
        return { .arrowsOut = method == MethodDiameter || method == MethodCallout };
    // The fold is offered when its toggle in the dialog can be used too. Radius to center is left
    // out while the radius is folded, as the two exclude each other.
    return { .folded = m_isFoldedRadius->ask_visibility() && m_isFoldedRadius->ask_sensitivity(),
        .toCenter = !IsFolded() && IsRadiusToCenterValid() };
}

void UICompBaseRadialDimension::UpdateSceneDialogToggles()
{
    // Before there is a dimension, none of the toggles is shown.
    const Choices choices = GetAnnotation() ? AskChoices() : Choices();
    // The value comes from the builder and not from the dialog, so it is right whichever of them
    // was switched last.
    m_foldedRadiusToggle->set_value(GetRadialBuilder()->GetIsFoldedRadius());
    m_foldedRadiusToggle->set_visibility(choices.folded);
    m_isRadiusToCenter->refresh_dialog();
    m_isRadiusToCenter->set_visibility(choices.toCenter);
    m_isHoleStyle->refresh_dialog();
    m_isHoleStyle->set_visibility(choices.arrowsOut);
    if (!IsInEditMode())
        return;

    // An edited dimension shows only where its own symbol stands.
    m_prefixSuffix->GetDiameterPlacement()->set_visibility(GetMeasurementMethod() == MethodDiameter);
    m_prefixSuffix->GetRadiusPlacement()->set_visibility(GetMeasurementMethod() == MethodRadius);
    m_prefixSuffix->GetDiameterSymbol()->set_visibility(false);
    m_prefixSuffix->GetRadiusSymbol()->set_visibility(false);
}

void UICompBaseRadialDimension::GetTextSceneDialogCommandSpecificComponents(
    std::vector<UICOMP*>& components, std::vector<bool>& flags) const
{
    Base::GetTextSceneDialogCommandSpecificComponents(components, flags);
    components.insert(components.end(),
        { m_isHoleStyle, m_prefixSuffix->GetDiameterPlacement(), m_prefixSuffix->GetDiameterSymbol(),
            m_foldedRadiusToggle, m_isRadiusToCenter, m_prefixSuffix->GetRadiusPlacement(),
            m_prefixSuffix->GetRadiusSymbol() });
    // The flags run parallel to the components, so both lists need the same length. If the base
    // has given four of each, the seven added here bring both to eleven, and the base's flags keep
    // their values.
    flags.resize(components.size(), false);
}

UICompDimensionGlue::MenuItems UICompBaseRadialDimension::ListMenuItems(GIT_popup_event_s& event)
{
    MenuItems items = Base::ListMenuItems(event);
    // Over a foreshortening symbol the menu is about that symbol, so the choices for the dimension
    // are left out.
    if (const UICompForeshorteningSymbol* symbols = GetForeshorteningSymbol();
        symbols && symbols->IsSymbolHandle(event.handle) >= 0)
        return items;
    const Choices choices = AskChoices();
    Annot::BaseRadialDimensionBuilder* builder = GetRadialBuilder();
    // AskChoices() gives arrows out just when the other two are absent, so that item follows the
    // base's items without a separator.
    if (choices.folded || choices.toCenter)
        items.push_back({ .type = DYN_POP_item_s::separator });
    if (choices.folded)
        items.push_back(
            MakeToggleItem("Create Folded Radius", "foldradius_dim", foldedItem, builder->GetIsFoldedRadius(), [this] {
                // The builder takes the opposite of the dialog's toggle, which is then refreshed
                // from it. The change has to be reported after that, so that ReactToFoldedRadius()
                // finds the toggle changed and clears the points.
                Journalled<JA::BaseRadialDimensionBuilder>().SetIsFoldedRadius(
                    GetRadialBuilder(), !m_isFoldedRadius->ask_value());
                m_isFoldedRadius->refresh_dialog();
                m_isFoldedRadius->changed(m_isFoldedRadius, UIFW_EVENT_changed);
            }));
    if (choices.toCenter)
        items.push_back(
            MakeToggleItem("Radius to Center", "radius_dim", toCenterItem, builder->GetIsRadiusToCenter(), [this] {
                // Choosing from the menu ends the inference as the toggle does, else the next
                // cursor move could undo the choice.
                m_isInferRadiusToCenter = false;
                SwitchRadiusToCenter(!GetRadialBuilder()->GetIsRadiusToCenter());
            }));
    if (choices.arrowsOut)
        items.push_back(
            MakeToggleItem("Arrows Out Diameter", "hole_dim", arrowsOutItem, builder->GetIsHoleStyle(), [this] {
                // The value is read when the item is chosen, not when the menu is built, so it
                // reverses the state at that moment.
                Journalled<JA::BaseRadialDimensionBuilder>().SetIsHoleStyle(
                    GetRadialBuilder(), !GetRadialBuilder()->GetIsHoleStyle());
                // As in SwitchRadiusToCenter(), the report makes the dialog update the dimension
                // with the new arrows.
                m_measurement->changed(m_measurement, UIFW_EVENT_changed);
            }));
    return items;
}

}
