#include "pmi/section/PMIUI_UICompLightweightSectionView.h"

#include "common/builder_start.h"
#include "common/guarded_steps.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/display/views.h"
#include "host/part/customer_defaults.h"
#include "host/part/occurrences.h"
#include "host/pmi/pmi_root.h"
#include "host/pmi/section_view.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

using namespace UI::FW;
using Builder = PMI::LightweightSectionViewBuilder;

namespace {

constexpr SEL_filter_triple_s bodies { RM_solid, 0, 0 }, components { RM_component, -1, 0 };

// Moves of the plane tell of materials only once in a run of the host.
bool s_hasCheckedMaterials = false;

UString Localize(const char* key, const char* text, const char* comment = "MENU -> PMI -> Section View")
{
    return System::L10N::Localize("PMIUI_UICompLightweightSectionView", key, text, comment);
}

void ConfigureSelection(
    UICOMP_selection& selection, const char* cue, const std::vector<SEL_filter_triple_s>& kinds, UIFW_STEP_t step)
{
    constexpr int selectionMask = 148, optionMask = 0x800000;
    selection.set_selection_mask(selectionMask);
    selection.set_option_mask(optionMask);
    selection.set_many(true);
    selection.set_scope(SEL_scope_work_part_only);
    selection.set_cue(cue);
    selection.SetStepStatus(step);
    SEL_enable_filter_triples(selection.ask_filter(), kinds, true);
}

void ConfigureClipToggle(UICOMP_toggle& toggle, const UString& title, const UString& tooltip)
{
    toggle.set_title(title);
    SetStringProperty(&toggle, "BalloonTooltipOnText", tooltip);
    SetStringProperty(&toggle, "BalloonTooltipOffText", tooltip);
}

bool IsInAssembly() { return !Headless::ComponentsOf(CONTEXT_ask_work_part()).empty(); }

}

// Start

JAX_BASE_BUILDER* UICompLightweightSectionView::CreateBuilder(OM::MethodicObject* view, bool& edit)
{
    edit = view != nullptr;
    const Tag section = VIEW_ask_dynamic_section(OM_ask_object_tag(view));
    return StartBuilder(&JA::PmiLightweightSectionCollection::CreateLightweightSectionBuilder,
        section ? section : OM_ask_object_tag(view), "Create lightweight_section_view Feature Builder Failed");
}

Builder* UICompLightweightSectionView::GetLWSVBuilder() const { return OM::Cast<Builder>(ask_builder()); }

bool UICompLightweightSectionView::IsPlaneOnly() const { return m_displayMethod->ask_value() == Builder::planeOnly; }

bool UICompLightweightSectionView::IsPatternDefinedByMaterial() const
{
    return m_patternDefinedBy->ask_value() == Builder::material;
}

const char* UICompLightweightSectionView::ask_help_context() { return OM_ask_class_name(GetClassId()); }

void UICompLightweightSectionView::set_default_configuration()
{
    Base::set_default_configuration();
    set_title(Localize("PMISectionViewDialogTitle", "Section View"));
    ConfigureObjectsToSectionGroup();
    ConfigureSectionCurveGroup();
    ConfigureNameGroup();
    ConfigureMultiplaneGroup();
    ConfigureCrosshatchGroup();
    ConfigureClipping();
    m_capColor->set_title("Color");
    m_displayMethod->set_title("Display Method");
    m_displayMethod->set_titles({ "##50Section", "Plane-Only" });
    m_cuttingPlaneSymbolGroup->set_members({ m_cuttingPlaneSymbol });
    m_cuttingPlaneSymbolGroup->set_title("Cutting Plane Symbol");
    m_cuttingPlaneSymbolGroup->set_group_expanded_state(false);

    m_nameGroup->ask_dialog_layout()->set_top_attachment(m_objectsToSectionGroup);
    m_crosshatchSettingsGroup->ask_dialog_layout()->set_top_attachment(m_displayGroup);
    m_curveGroup->ask_dialog_layout()->set_top_attachment(m_crosshatchSettingsGroup);
    m_cuttingPlaneSymbolGroup->ask_dialog_layout()->set_top_attachment(m_curveGroup);
}

void UICompLightweightSectionView::ConfigureObjectsToSectionGroup()
{
    ConfigureSelection(
        *m_objectsToSection, "Select Bodies and/or Components", { bodies, components }, UIFW_STEP_required);
    m_objectsToSection->SetAllowMeshedEntities(true);
    SEL::FilterManager::EnableInFilter("Orvo_FE_FACET_SOLID_BODY", m_objectsToSection->ask_filter());
    m_objectsToSectionGroup->set_title("Objects to Section");
    m_objectsToSectionGroup->set_members({ m_objectsToSection });
}

void UICompLightweightSectionView::ConfigureSectionCurveGroup()
{
    m_saveAssociativeCurves->set_title("Save Section Curves");
    m_curveGroup->set_members({ m_showSectionCurves, m_curveColor, m_saveAssociativeCurves });
}

void UICompLightweightSectionView::ConfigureNameGroup()
{
    constexpr int nameWidth = 15;
    m_viewName->set_title("Section Name");
    m_viewName->set_width(nameWidth);
    m_viewName->SetReadWrite(false);
    m_viewName->SetValidator(this);
    m_nameGroup->set_members({ m_viewName });
}

void UICompLightweightSectionView::ConfigureMultiplaneGroup()
{
    ConfigureSelection(*m_boundingBoxComponents, "Select Components", { components }, UIFW_STEP_optional);
    m_boundingBoxComponents->set_label_string("Select Component");
    m_boundingBoxComponents->set_visibility(IsInAssembly());
    std::vector<UICOMP*> members = GetBoxFields();
    members.push_back(m_boundingBoxComponents);
    m_boxGroup->set_members(members);
}

void UICompLightweightSectionView::ConfigureCrosshatchGroup()
{
    m_crosshatchSettingsGroup->set_members({ m_displayCrosshatch, m_assemblyCrosshatching, m_restrictCrosshatch,
        m_toleranceCrosshatch, m_patternDefinedBy, m_crosshatchSettings });
    m_crosshatchSettingsGroup->set_title("Crosshatch");
    m_crosshatchSettingsGroup->set_group_expanded_state(false);
    m_displayCrosshatch->set_title("Display Crosshatch");
    m_assemblyCrosshatching->set_title("Assembly Crosshatching");
    m_restrictCrosshatch->set_title("Restrict Crosshatch to +/- 45 degrees");
    m_toleranceCrosshatch->set_title("Crosshatch Adjacency Tolerance");
    m_patternDefinedBy->set_title("Pattern Defined By");
    m_patternDefinedBy->set_titles({ "User Specified", "Material" });
    m_crosshatchSettings->SetAllowFillKinds(false);
}

void UICompLightweightSectionView::ConfigureClipping()
{
    constexpr const char* comment = "PMI Section View";
    ConfigureClipToggle(*m_clipCoplanarObjects, Localize("ClipCoplanarObjectsTitle", "Clip Coplanar Objects"),
        Localize(
            "ClipCoplanarObjectsTooltip", "Clip the objects having a coplanar face with the section plane.", comment));
    ConfigureClipToggle(*m_clipWireframeObjects, Localize("ClipWireframeObjectsTitle", "Clip Wireframe Objects"),
        Localize("ClipWireframeObjectsTooltip",
            "Clips Points, PMI Regions, Sketch Curves, Wireframe Curves and Thread Curves.", comment));
    SetLogicalProperty(m_clipWireframeObjects, "RetainValue", true);
    m_displayGroup->set_members({ m_displayMethod, m_capColor, m_clipCoplanarObjects, m_clipWireframeObjects });
}

void UICompLightweightSectionView::set_data_from_customer_default(PART_units)
{
    m_showSectionCurves->set_value(PMAN_ask_int("PMI_LightweightSectionView_Curve") != 0);
}

void UICompLightweightSectionView::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    UpdateSaveCurvesDisplay();
    ShowCrosshatchFields();
    if (!GetLWSVBuilder()->HasCrossHatchObjects())
        WarnOfPendingCrosshatch();
    UpdateLWSViewName();
    WarnOfFacetBodies(m_objectsToSection->flatten());
}

// What the user may enter

void UICompLightweightSectionView::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (client == m_objectsToSection.Get() && OCC_is_entity_occurrence(object))
        *accept = false;
    Base::filter(client, object, accept);
}

bool UICompLightweightSectionView::Validate(UICOMP* component)
{
    const int code = component == m_viewName ? GetLWSVBuilder()->CheckViewName(m_viewName->GetUncommittedValue()) : 0;
    if (!code)
        return true;
    m_viewName->on_hijack();
    ask_framework()->error(this, code, ERROR_ask_fail_message(code));
    ask_framework()->information(ERROR_decode(PMI::enterAnotherViewName));
    return false;
}

UIFW_STEP_t UICompLightweightSectionView::step_status(UICOMP* child)
{
    if (child != m_objectsToSection)
        return UIFW_STEP_optional;
    return m_objectsToSection->flatten().empty() ? UIFW_STEP_required : UIFW_STEP_satisfied;
}

bool UICompLightweightSectionView::okay() { return !GetSymbolBuilder().HasInvalidText() && m_objectsToSection->okay(); }

// Reactions

OM::UpdateResult UICompLightweightSectionView::update()
{
    UpdateSaveCurvesDisplay();
    ShowCrosshatchFields();
    if (HasChanged(m_displayMethod) && IsPlaneOnly())
        m_showSectionCurves->set_value(true);
    else if (HasChanged(m_objectsToSection))
        OnObjectsChanged();
    else if (HasChanged(m_boundingBoxComponents))
        OnBoxComponentsChanged();
    else if (std::ranges::any_of(GetBoxFields(), HasChanged))
        m_boundingBoxComponents->remove_all();
    else if (HasChanged(m_cuttingPlaneSymbol))
        ManageCuttingPlaneSymbolEvents();
    else if (HasChanged(m_saveAssociativeCurves))
        WarnOfFacetBodies(m_objectsToSection->flatten());
    else if (HasChanged(m_displayCrosshatch) || HasChanged(m_patternDefinedBy))
        WarnOfPendingCrosshatch();
    if (HasChanged(m_displayCrosshatch) && m_displayCrosshatch->ask_value())
        m_crosshatchSettings->ProcessCrosshatchDefinitionFile();

    const FlagSetWhile warning(m_mayWarnOfCrosshatch);
    return Base::update();
}

void UICompLightweightSectionView::OnObjectsChanged()
{
    RefreshSymbol();
    std::vector<Tag> selected, deselected;
    m_objectsToSection->ask_last_selected(selected, deselected);
    if (!selected.empty())
        WarnOfPendingCrosshatch();
    WarnOfFacetBodies(selected);
}

void UICompLightweightSectionView::OnBoxComponentsChanged()
{
    if (GetLWSVBuilder()->UpdateBoundingBoxFromComponents() == 0)
        GetLWSVBuilder()->ResetBox();
    for (UICOMP* field : GetBoxFields())
        field->refresh_dialog();
    UpdateDialog({ UpdateContext::boundsChanged | UpdateContext::planeChanged });
}

void UICompLightweightSectionView::type_changed(int type)
{
    Base::type_changed(type);
    if (type != Builder::box)
        m_boundingBoxComponents->remove_all();
    UpdateDialog({ UpdateContext::planeChanged });
}

void UICompLightweightSectionView::OnPlaneModified(DragMode mode)
{
    if (mode == released && std::exchange(m_mayWarnOfCrosshatch, false))
        WarnOfPendingCrosshatch(!s_hasCheckedMaterials);
}

void UICompLightweightSectionView::UpdateDialog(const UpdateContext& context)
{
    Base::UpdateDialog(context);
    if (context.change)
        RefreshSymbol();
}

void UICompLightweightSectionView::UpdateSaveCurvesDisplay()
{
    m_clipCoplanarObjects->set_visibility(IsPlaneOnly());
    m_saveAssociativeCurves->set_visibility(!IsPlaneOnly());
    if (IsPlaneOnly())
        m_saveAssociativeCurves->set_value(true);
}

// The symbol

void UICompLightweightSectionView::ManageCuttingPlaneSymbolEvents()
{
    if (m_cuttingPlaneSymbol->GetUpdateReason() == UICompCuttingPlaneSymbol::DisplayToggled)
        RefreshSymbol();
    UpdateLWSViewName();
}

// The symbol of a new view gives its requirement number back when it goes.
void UICompLightweightSectionView::RefreshSymbol()
{
    const bool hadSymbol = GetSymbolBuilder().GetSymbol() != nullptr;
    if (GetLWSVBuilder()->RecreateCPS())
        return m_cuttingPlaneSymbol->CreateCPSArrowDragHandle();
    m_cuttingPlaneSymbol->BlankDragHandle(true);
    if (hadSymbol && !GetLWSVBuilder()->GetEditMode())
        SMRT_MODEL_decrement_default_requirement_number(CONTEXT_ask_work_part());
}

void UICompLightweightSectionView::UpdateLWSViewName()
{
    m_viewName->set_sensitivity(!GetSymbolBuilder().NamesView());
    if (GetSymbolBuilder().NamesView())
        m_viewName->set_value(GetSymbolBuilder().GetCPSName(GetLWSVBuilder()->GetViewName()));
}

// Crosshatch and curves

void UICompLightweightSectionView::ShowCrosshatchFields()
{
    const bool isHatched = m_displayCrosshatch->ask_value();
    const bool isByComponent = IsInAssembly() && m_assemblyCrosshatching->ask_value();
    m_crosshatchSettingsGroup->set_visibility(GetLWSVBuilder()->GetType() == Builder::onePlane);
    m_assemblyCrosshatching->set_visibility(isHatched && IsInAssembly());
    m_restrictCrosshatch->set_visibility(isHatched && isByComponent);
    m_toleranceCrosshatch->set_visibility(isHatched && isByComponent);
    m_patternDefinedBy->set_visibility(isHatched);
    m_crosshatchSettings->set_visibility(isHatched);
    m_crosshatchSettings->SetAssemblyCrosshatchingOff(!isByComponent);
    m_crosshatchSettings->SetPatternVisibility(isHatched && !IsPatternDefinedByMaterial());
    m_crosshatchSettings->SetLineStyleVisibility(isHatched && !IsPatternDefinedByMaterial());
}

void UICompLightweightSectionView::WarnOfPendingCrosshatch(bool withMaterials)
{
    if (!m_displayCrosshatch->ask_value() || GetLWSVBuilder()->GetType() != Builder::onePlane
        || !GetLWSVBuilder()->AreEntitiesCut())
        return;
    if (withMaterials && IsPatternDefinedByMaterial())
        WarnOfMissingMaterials();
    ask_framework()->information(ERROR_decode(PMI::crosshatchIsPending));
}

void UICompLightweightSectionView::WarnOfMissingMaterials()
{
    const PMI::MaterialStatus status = PMI::IsMaterialAndPatternAssignedToBodies(GetLWSVBuilder()->AskBodies());
    if (const UString text = PMI::DecodeLWSVCrosshatchErrorMessage(status); !text.empty())
        ask_framework()->information(text);
    s_hasCheckedMaterials = true;
}

void UICompLightweightSectionView::WarnOfFacetBodies(const std::vector<Tag>& objects)
{
    if (!m_saveAssociativeCurves->ask_value())
        return;
    for (const Tag object : objects)
        if (std::ranges::any_of(PMI::AskBodiesOf(object), Annot::PSMUtility::IsObjectAssociatedToPSMBody))
            ask_framework()->error(this, 0,
                Localize("convergentSectionCurveMsg", "Section curves are not supported in sections of facet bodies.",
                    "MENU->PMI->Section View")
                    .utf8_str());
}

}
