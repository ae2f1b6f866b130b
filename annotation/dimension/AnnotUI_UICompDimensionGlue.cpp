#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/dimension/hole_callouts.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/blocks/dimension/appended_text_block.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/dimension_set_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/blocks/placement/rubberband_record.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/geometry/feature_queries.h"
#include "host/interfaces/dimensions.h"
#include "host/interfaces/session.h"
#include "host/object_model/undo_log.h"
#include "host/system/localisation.h"
#include "host/system/trace.h"

namespace Quor::AnnotUI {

namespace {

constexpr const char* lastCreatedDimension = "LastCreatedDimension";

// Under which the dialog remembers its texts, by their location.
constexpr const char* appendedTexts[] { "BeforeAppendedText", "AfterAppendedText", "AboveAppendedText",
    "BelowAppendedText" };

// Options of a selection context.
constexpr int forAnnotations = 0, forDrafting = 5;

void HideUnlessInUse(UICompAssociatedObjectsSets* sets)
{
    const auto* builder = sets ? OM::Cast<Annot::AssociatedObjectsSetsBuilder>(sets->ask_component()) : nullptr;
    if (builder && sets->IsActive() && !builder->GetInUse())
        sets->set_visibility(false);
}

}

// Opening

void UICompDimensionGlue::SetInitializationData(void* data)
{
    const auto* pick = static_cast<const SEL_selected_object_s*>(data);
    if (!pick)
        return;
    const Math::Point3 place = MAP_between_views(pick->view, ES_VDG_ask_first_view(pick->object), pick->point);
    m_initialTextType = pick->view ? ANN_TEXT_find_nearest_text(pick->object, place) : ANN_TEXT_value;
}

void UICompDimensionGlue::set_default_configuration()
{
    ConfigureCommonRows();
    ConfigureAppendedTextRows();
    ConfigureCommandSpecificRow();
    if (UICompOrigin* origin = GetOrigin())
        origin->GetPlaneComponent()->SetShowWarningOnDefinedPlanes(true);
    Base::set_default_configuration();
}

void UICompDimensionGlue::ConfigureSelectionForReference(UICOMP_selection* selection)
{
    if (!ERROR_check(selection != nullptr, "selectionComponent != NULL"))
        return;
    KZUI_selection_s* context = selection->ask_git()->ask_context();
    if (const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder(); builder && !builder->HasAnnotationPlane()) {
        selection->AddInferPointOptions(INFER_PT_pierces_symbols);
        SEL_set_application_option(context, forDrafting, true);
    }
    selection->AddInferPointOptions(INFER_PT_for_dimension);
    SEL_set_application_option(context, forAnnotations, true);
    selection->SetNeedsObject(true);
    selection->SetAutomaticProgression(true);
    ReferenceKinds::ConfigureScope(*selection, GetDrivingValue());
    ReferenceKinds::EnableFacets(selection->ask_filter());
    SEL_set_find_all_faces(context, true);
    GIT_set_snap_remote_bit(context, true);
    context->snapsInComponents = true;
    EnableKnotSnapPriorityReduction(*selection);
}

void UICompDimensionGlue::ConfigureSelectionForInherit(UICOMP_selection* selection)
{
    if (!ERROR_check(selection != nullptr, "selection != NULL"))
        return;
    selection->SetStepStatus(UIFW_STEP_optional);
    selection->set_cue("Select dimension to inherit settings from");
    selection->set_icon("inherit_parameter");
    selection->set_label_string("Select Dimension to Inherit");
    selection->SetTooltipText("Inherit Dimension Settings");
    selection->SetAutomaticProgression(true);
    selection->set_scope(SEL_scope_drafting);
    SEL_disable_all_types(selection->ask_filter());
    SEL::FilterManager::EnableInFilter("Orvo_FE_DIMENSION_ALL", selection->ask_filter());
    SEL::FilterManager::DisableInFilter("Orvo_FE_DIM_BY_PARTS", selection->ask_filter());
}

void UICompDimensionGlue::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    if (UICompAssociatedObjectsSets* sets = GetAssociatedObjectsSets())
        sets->set_data_from_customer_default(units);
}

void UICompDimensionGlue::dialog_post_constructor(DLG_cb_data_s* data)
{
    ERROR_check(data != nullptr, "dialogData != NULL");
    RDEBUG_register_token(filterTrace);
    StartReferences();
    ChooseValidPlane();
    Base::dialog_post_constructor(data);

    StartOrigin();
    StartMeasurement();
    StartDimensionSet();
    UpdateDrivingValueVisibility();
    UpdateMeasurementSensitivities();
    if (m_lastCreatedDimension && GetDrivingValue())
        GetDrivingValue()->SetAnnotation(m_lastCreatedDimension);
    UpdateAnnotationViewSensitivity();
    SetAllowOnScreenControls(IsInEditMode());
    StartStyle();

    StartIntersectionHelper();
    if (IsInEditMode())
        StartEditedDimension();
    else if (GetNumAssociativities() > 0)
        StartPressDrag();
    HideUnlessInUse(GetAssociatedObjectsSets());
    for (UICOMP_selection* reference : GetReferences())
        SetOutOfFocusHandleVisibility(reference);

    // Only now the origin block knows whether it offers a plane.
    RefreshStyleSceneDialogComponents(UICompStyle::AgileSceneDialog, 0);
}

void UICompDimensionGlue::StartReferences()
{
    m_cachedAssociativities.SetCount(0);
    for (int n = 0; n < GetNumAssociativities(); n++) {
        UICOMP_selection* selection = GetNthAssociativity(n);
        ERROR_check(selection != nullptr, "iter->second != NULL");
        m_cachedAssociativities.Append(selection);
    }
    m_lastAssociativityValues = std::vector<Tag>(GetNumAssociativities(), NULL_TAG);
}

// While the user places a new dimension, a pick gives its second reference.
void UICompDimensionGlue::StartOrigin()
{
    UICompOrigin* origin = GetOrigin();
    if (!origin)
        return;
    origin->AllowPressDrag(false);
    if (IsInEditMode())
        return;
    UICompOriginSelection* location = origin->GetOriginSelection();
    SetAgileSceneDialogSelection(location);
    location->DisableDialogCollisionDetection();
    if (GetNumAssociativities() == 2)
        location->SetSelectionShiftFocus(GetNthAssociativity(1));
}

void UICompDimensionGlue::StartMeasurement()
{
    UICompDimensionMeasurement* measurement = GetDimensionMeasurement();
    if (!measurement)
        return;
    measurement->CommandPostConstructor();
    UpdateFromDimensionMeasurement();
    if (!IsInEditMode() || !GetPreviewObject())
        return;
    constexpr int callout = MaskOf({ MethodCallout });
    measurement->SetAvailableMethodsMask(Annot::CalloutUtils::IsCallout(GetPreviewObject())
            ? callout
            : measurement->GetAvailableMethodsMask() & ~callout);
}

void UICompDimensionGlue::StartStyle()
{
    UICompStyle* style = GetStyle();
    if (!style)
        return;
    if (IsInEditMode()) {
        if (!KeepsReferenceScope())
            style->SetSceneDialogActive(UICompStyle::AgileSceneDialog, 0, true);
    } else if (ERROR_check(GetDimensionStyleBuilder() != nullptr, "dimensionStyleBuilder != NULL")) {
        Journalled<JA::DimensionStyleBuilder>().SetNarrowDisplay(GetDimensionStyleBuilder(), 0);
        style->refresh_dialog();
    }
    UpdateStyleComponentTypes();
}

void UICompDimensionGlue::StartEditedDimension()
{
    if (const ANNOT_annotation* dimension = GetAnnotation()) {
        if (dimension->IsInheritedPMI())
            ConfigureForInheritedPMI();
        ConfigureForContextOfPreview();
        if (KLINK_is_object_instantiated(dimension->GetTag()))
            SetParentGroupVisibility(GetDimensionMeasurement(), false);
    }
    m_knownTwin = FindForbiddenTwin();
    if (!IsEditingAssociativitiesAllowed())
        for (UICOMP_selection* reference : GetReferences())
            reference->set_sensitivity(false);
    LockReferencesOutsideWorkView();
}

void UICompDimensionGlue::LockReferencesOutsideWorkView()
{
    const Tag view = ES_VDG_ask_first_view(GetPreviewObject());
    if (!VIEW_is_drafting_member(view) || view == DSS_VIEW_ask_work_view())
        return;
    m_nonWorkViewDimension = true;
    ForceAssociativitiesInsensitive();
    if (GetDimensionBuilder()->GetSuppressViewAlert())
        return;
    if (Layout2d::IComponentAPI::IsComponentMember(GetPreviewObject()))
        ask_framework()->alert(System::L10N::Localize("AnnotUI_UICompDimensionGlue",
            "AssociativityEditingDimensions2DComponents",
            "Associativity editing has been disabled.  You must use another instance of the 2D component that is not "
            "in a view in order to edit the dimension associativities.",
            "Drafting: Active 2D Component: MB3 Dimension -> Edit"));
    else
        ask_framework()->alert("Associativity editing has been disabled.  You must launch the command in expanded view "
                               "mode in order to edit the dimension associativities.");
}

// What the dialog remembers

void UICompDimensionGlue::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    implement_ask_properties(list);
}

void UICompDimensionGlue::implement_ask_properties(Property::List* list)
{
    if (!IsInEditMode())
        list->Set(lastCreatedDimension, GetAnnotationObject(), Property::TakenOver);
    if (const UICompAppendedText* appended = GetAppendedText())
        for (int location = 0; const char* name : appendedTexts)
            list->Set(name, appended->GetText(location++), Property::Remembered);
}

void UICompDimensionGlue::set_property(const Property::Value* value)
{
    if (!implement_set_property(value))
        Base::set_property(value);
}

bool UICompDimensionGlue::implement_set_property(const Property::Value* value)
{
    if (value->IsNamed(lastCreatedDimension)) {
        if (!IsInEditMode() && !ask_framework()->BeforeInitialTransaction(this))
            m_lastCreatedDimension = value->GetTag();
        return true;
    }
    const auto* text = std::ranges::find_if(appendedTexts, [=](const char* name) { return value->IsNamed(name); });
    if (text == std::end(appendedTexts))
        return false;
    if (!IsInEditMode() && GetAppendedText())
        GetAppendedText()->SetText(static_cast<int>(text - appendedTexts), value->GetStrings());
    return true;
}

// The texts stay from one dimension to the next, but not from one command to the next.
void UICompDimensionGlue::PostDialogMemory()
{
    if (!IsInEditMode() && ask_framework()->BeforeInitialTransaction(this) && GetAppendedText())
        GetAppendedText()->ClearTexts();
    Base::PostDialogMemory();
}

// Dragging an existing annotation

UICOMP_selection* UICompDimensionGlue::GetMoveOriginSelectionContext() const
{
    UICOMP_selection* first = GetNthAssociativity(0);
    ERROR_check(first != nullptr, "firstAssociativity != NULL");
    return first;
}

void UICompDimensionGlue::StartPressDrag()
{
    m_rubberbandContext = EnablePressDrag();
    m_isPressDragOn = true;
}

void UICompDimensionGlue::NullMoveOriginRubberbandContext()
{
    m_rubberbandContext = nullptr;
    m_isPressDragOn = false;
}

void UICompDimensionGlue::DoMoveOriginApply()
{
    m_doApplyForRubber = true;
    ask_framework()->PerformApply(this);
}

int UICompDimensionGlue::on_apply()
{
    if (!m_doApplyForRubber) {
        const int result = Base::on_apply();
        if (result == 0)
            GiveChoiceBackToUser();
        return result;
    }
    m_doApplyForRubber = false;
    JAUTL_ANN_record_annotation_origin(m_rubbberbandObject);
    Journalled<JA::Update>().DoUpdate(OM::UndoLog::GetMarks().back().id);
    return 0;
}

void UICompDimensionGlue::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    if (!inUse)
        Annot::AssociativityIntersectionHelper::ClearHelper();
    else if (ask_builder())
        StartIntersectionHelper();
}

void UICompDimensionGlue::StartIntersectionHelper()
{
    Annot::AssociativityIntersectionHelper* helper = Annot::AssociativityIntersectionHelper::GetIntersectionHelper();
    helper->InitializeHelper(GetOrigin() ? GetOrigin()->GetAnnotationPlane() : NULL_TAG);
    helper->SetAnnotation(GetAnnotationObject());
}

void UICompDimensionGlue::cascade_destroy()
{
    RUBBERBAND_free_rubber_data(m_rubberbandContext);
    Base::cascade_destroy();
}

// References and blocks

Annot::DimensionGlueBuilder* UICompDimensionGlue::GetDimensionBuilder() const
{
    return OM::Cast<Annot::DimensionGlueBuilder>(ask_builder());
}

Annot::DimensionStyleBuilder* UICompDimensionGlue::GetDimensionStyleBuilder() const
{
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    return builder ? builder->GetDimensionStyle() : nullptr;
}

int UICompDimensionGlue::GetNumAssociativities() const
{
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    return builder ? builder->GetNumAssociativities() : 0;
}

// A builder may exchange its picks while the dialog is open.
UICOMP_selection* UICompDimensionGlue::GetNthAssociativity(int n) const
{
    if (n < 0 || n >= GetNumAssociativities())
        return nullptr;
    const auto isBound = [pick = GetPick(n)](
                             const UICOMP* component) { return component && component->ask_component() == pick; };
    if (n < m_cachedAssociativities.GetCount() && isBound(m_cachedAssociativities.GetNth(n)))
        return m_cachedAssociativities.GetNth(n);
    const std::vector<UICOMP*> tree = AskTree(const_cast<UICompDimensionGlue&>(*this));
    const auto found = std::ranges::find_if(tree, isBound);
    return found == tree.end() ? nullptr : OM::Cast<UICOMP_selection>(*found);
}

std::vector<UICOMP_selection*> UICompDimensionGlue::GetReferences() const
{
    std::vector<UICOMP_selection*> references;
    for (int n = 0; n < GetNumAssociativities(); n++)
        if (UICOMP_selection* reference = GetNthAssociativity(n))
            references.push_back(reference);
    return references;
}

int UICompDimensionGlue::FindReference(const UIFW_git_client* client) const
{
    for (int n = 0; client && n < GetNumAssociativities(); n++)
        if (client == GetNthAssociativity(n))
            return n;
    return -1;
}

UICompDimensionMeasurement* UICompDimensionGlue::GetDimensionMeasurement() const
{
    return FindComponent<UICompDimensionMeasurement>(this);
}

UICompDimensionSet* UICompDimensionGlue::GetDimensionSet() const { return FindComponent<UICompDimensionSet>(this); }
UICompDrivingValue* UICompDimensionGlue::GetDrivingValue() const { return FindComponent<UICompDrivingValue>(this); }
UICompAppendedText* UICompDimensionGlue::GetAppendedText() const { return FindComponent<UICompAppendedText>(this); }

UICompAssociatedObjectsSets* UICompDimensionGlue::GetAssociatedObjectsSets() const
{
    return FindComponent<UICompAssociatedObjectsSets>(this);
}

int UICompDimensionGlue::GetMeasurementMethod() const
{
    const UICompDimensionMeasurement* measurement = GetDimensionMeasurement();
    return measurement ? measurement->GetMethod() : MethodInferred;
}

int UICompDimensionGlue::GetDimensionSetMethod() const
{
    const UICompDimensionSet* set = GetDimensionSet();
    return set ? set->GetMethod() : Annot::noSet;
}

bool UICompDimensionGlue::KeepsReferenceScope() const
{
    const UICompDrivingValue* drivingValue = GetDrivingValue();
    return drivingValue && drivingValue->KeepsReferenceScope();
}

bool UICompDimensionGlue::IsPreviewRetained() const { return GetAnnotation() && GetAnnotation()->IsRetained(); }

void UICompDimensionGlue::SetParentGroupVisibility(UICOMP* component, bool visible)
{
    if (UICOMP* group = component ? component->GetParentGroup() : nullptr)
        group->set_visibility(visible);
}

}
