/*
 * Carries out what follows from a change in the section view dialog. An update first lets one
 * reaction adjust the builder, then runs the base, during which moves of the plane may raise a
 * single crosshatch warning. Reactions that alter type, box or objects pass through UpdateDialog
 * to bring the symbol, its handle and the visible fields in line. The warnings share their
 * conditions, so a reaction may ask for one freely and nothing appears unless it applies.
 */
#include "common/guarded_steps.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/dialog/framework.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/pmi_root.h"
#include "host/pmi/section/section_view.h"
#include "host/system/localisation.h"
#include "host/system/reset.h"
#include "pmi/section/PMIUI_UICompLightweightSectionView.h"

namespace Quor::PMIUI {

namespace {

// Moves of the plane tell of missing materials once in a run of the host.
System::SessionState<bool> s_hasCheckedMaterials;

// Decides on the work part at the time of the call, so the answer is not kept between updates.
bool IsInAssembly() { return !ASSY_is_piece_part(CONTEXT_ask_work_part()); }

}

OM::UpdateResult UICompLightweightSectionView::update()
{
    // Taken before the reaction, which may end the associativity. The message appears only on the
    // step from associative to not, so a view that was never associative does not bring it up.
    const bool wasAssociative = GetLWSVBuilder()->IsAssociative();
    ReactToChild();
    if (wasAssociative && !GetLWSVBuilder()->IsAssociative())
        PopUpNonAssociativityInfoDialog();

    // Raised for the base update only. Moves of the plane that reach OnPlaneModified at other
    // times give no warning.
    const FlagSetWhile warning(m_mayWarnOfCrosshatch);
    const OM::UpdateResult result = Base::update();
    // Comes after the base update, so that the preview is switched on last.
    if (m_displayMethod->HasChanged() && IsPlaneOnly())
        ShowSectionCurvePreview(true);
    return result;
}

void UICompLightweightSectionView::ReactToChild()
{
    // At most one reaction runs in each update, and the order decides which. If both the display
    // method and the objects report a change, only the display method is handled here.
    if (m_displayMethod->HasChanged())
        OnDisplayMethodChanged();
    else if (m_objectsToSection->HasChanged())
        OnObjectsChanged();
    else if (m_boundingBoxComponents->HasChanged() || m_resetBox->HasChanged())
        OnBoxDefinitionChanged();
    else if (m_displayCrosshatch->HasChanged() || m_patternDefinedBy->HasChanged())
        OnCrosshatchChanged();
    else if (m_assemblyCrosshatching->HasChanged())
        ShowCrosshatchFields();
    else if (m_cuttingPlaneSymbol->HasChanged())
        ManageCuttingPlaneSymbolEvents();
    else if (m_clipCoplanarObjects->HasChanged())
        GetLWSVBuilder()->UpdateCurvesOnClipCoplanarToggleChanged();
    else if (m_clipWireframeObjects->HasChanged())
        GetLWSVBuilder()->UpdateSectionOnClipWireframeObjectsToggleChanged();
    else if (m_saveAssociativeCurves->HasChanged())
        WarnOfFacetBodies(GetLWSVBuilder()->GetBodies());
}

// "Plane-Only" switches them on for as long as it is chosen.
void UICompLightweightSectionView::OnDisplayMethodChanged()
{
    // Saving and restoring go by position, so both have to use this one order.
    UICOMP_toggle* toggles[] { m_showSectionCurves, m_saveAssociativeCurves };
    // The values must be stored before UpdateSaveCurvesDisplay forces saving on. With both toggles
    // off, {false, false} is kept, "Plane-Only" turns saving on, and leaving it sets both off
    // again. A dialog opened in "Plane-Only" has stored nothing, so leaving it changes neither.
    if (IsPlaneOnly())
        m_curveToggles = std::vector<bool> { toggles[0]->ask_value(), toggles[1]->ask_value() };
    else if (!m_curveToggles->empty())
        for (std::size_t i = 0; i < std::size(toggles); i++)
            toggles[i]->set_value(m_curveToggles.Get()[i]);
    UpdateSaveCurvesDisplay();
}

void UICompLightweightSectionView::UpdateSaveCurvesDisplay()
{
    m_saveAssociativeCurves->set_visibility(!IsPlaneOnly());
    if (IsPlaneOnly())
        m_saveAssociativeCurves->set_value(true);
}

void UICompLightweightSectionView::OnObjectsChanged()
{
    // The builder needs the new objects first, as the box, the symbol and the warnings below all
    // depend on them.
    GetLWSVBuilder()->TakeSelectedObjects();
    // A box the user has altered is kept; only one still in its reset state is reset again for the
    // new objects.
    if (GetLWSVBuilder()->IsBoxAsReset()) {
        GetLWSVBuilder()->ResetBox();
        UpdateDialog({ UpdateContext::boundsChanged | UpdateContext::planeChanged });
    }
    // A rebuild rather than a move, because the first object picked can bring the symbol into
    // being and the last one removed can end it.
    if (GetSymbolBuilder().GetDisplayCuttingPlaneSymbol())
        RecreateSymbol();
    std::vector<Tag> selected, deselected;
    // Only newly added objects lead to warnings. After a mere deselection the list is empty and
    // both stay silent.
    m_objectsToSection->ask_last_selected(selected, deselected);
    if (!selected.empty())
        WarnOfPendingCrosshatch();
    WarnOfFacetBodies(selected);
}

// Type, planes and box

void UICompLightweightSectionView::type_changed(int type)
{
    Base::type_changed(type);
    if (GetSymbolBuilder().GetDisplayCuttingPlaneSymbol()) {
        GetLWSVBuilder()->RecreateCPS(true);
        m_cuttingPlaneSymbol->UpdateArrowDragHandleLocation();
    }
    // Clears the box selection before the dialog is brought up to date, so that UpdateDialog works
    // from the final state.
    CleanupOnTypeChange(type);
    UpdateDialog({ UpdateContext::planeChanged });
}

void UICompLightweightSectionView::CleanupOnTypeChange(int type)
{
    if (type != Builder::box)
        ResetBoundingBoxUIComponent();
    ShowCrosshatchFields();
}

void UICompLightweightSectionView::OnBoxDefinitionChanged()
{
    if (m_resetBox->HasChanged())
        ResetBoundingBoxUIComponent();
    // After a reset the selection is already empty here, so the box is worked out without
    // components. A result of 0 brings back the defaults.
    if (GetLWSVBuilder()->UpdateBoundingBoxFromComponents() == 0)
        SetDefaults();
    UpdateDialog({ UpdateContext::boundsChanged | UpdateContext::planeChanged });
}

void UICompLightweightSectionView::ResetBoundingBoxUIComponent()
{
    // Once the type is no longer a box, only the component selection is emptied and passed on to
    // the builder.
    if (GetLWSVBuilder()->IsBox())
        GetLWSVBuilder()->ResetBox();
    m_boundingBoxComponents->remove_all();
    GetLWSVBuilder()->UpdateBoundingBoxFromComponents();
}

void UICompLightweightSectionView::OnPlaneModified(DragMode mode)
{
    // The mode is tested first, so movements during a drag do not use up the flag. Exchanging it
    // for false means that two releases within one update give one warning. The material check is
    // left out once it has been made in this session.
    if (mode == released && std::exchange(m_mayWarnOfCrosshatch, false))
        WarnOfPendingCrosshatch(!*s_hasCheckedMaterials);
}

void UICompLightweightSectionView::UpdateDialog(const UpdateContext& context)
{
    Base::UpdateDialog(context);
    Builder& builder = *GetLWSVBuilder();
    // Without a changed bound or plane the symbol is left alone. Otherwise it is synchronised
    // first, because the handle takes its place from it.
    if (context.change && GetSymbolBuilder().GetDisplayCuttingPlaneSymbol()) {
        builder.SyncCPSWithLWSV();
        m_cuttingPlaneSymbol->UpdateArrowDragHandleLocation();
    }
    ManageUIComponentVisibilityForBoxTypes(!builder.IsBox());
    ShowBoxHandles();
    m_boundingBoxComponents->set_visibility(builder.IsBox() && IsInAssembly());
    m_clipCoplanarObjects->set_visibility(builder.CanClipCoplanarObjects());
}

void UICompLightweightSectionView::reactivate()
{
    Base::reactivate();
    // The base may set the handles anew on reactivation, so those of a box are put right
    // afterwards.
    ShowBoxHandles();
}

void UICompLightweightSectionView::ManageUIComponentVisibilityForBoxTypes(bool sensitive)
{
    for (UICOMP* block : std::initializer_list<UICOMP*> { m_reference, m_followsReference, m_normalGroup, m_reverse })
        block->set_sensitivity(sensitive);
    // Runs after all blocks were enabled, so that the associative settings can restrict some of
    // them again.
    if (sensitive)
        ManageUIComponentVisibilityForAssociativeSettings();
}

void UICompLightweightSectionView::ShowBoxHandles()
{
    if (!GetLWSVBuilder()->IsBox())
        return;
    m_box->set_handle_visibility(true, true);
    // A box is dragged by its own handles, so the offset is hidden. Nothing here shows it again
    // for the plane types.
    m_offset->set_visibility(false);
}

// The symbol

void UICompLightweightSectionView::ManageCuttingPlaneSymbolEvents()
{
    const UICompCuttingPlaneSymbol::UpdateReason reason = m_cuttingPlaneSymbol->GetUpdateReason();
    if (reason != UICompCuttingPlaneSymbol::OtherChange)
        UpdateLWSViewName();
    if (reason == UICompCuttingPlaneSymbol::DisplayToggled)
        RecreateSymbol();
}

// There is none while it is off or nothing is sectioned. That of a new view gives its requirement number back.
void UICompLightweightSectionView::RecreateSymbol()
{
    // Has to be read before the rebuild, which may remove the symbol.
    const bool hadSymbol = GetSymbolBuilder().GetSymbol() != nullptr;
    if (GetLWSVBuilder()->RecreateCPS(false))
        return m_cuttingPlaneSymbol->CreateCPSArrowDragHandle();
    m_cuttingPlaneSymbol->BlankDragHandle(true);
    // Switching the symbol on and off again in a new view takes a number and returns it. Without
    // an earlier symbol there is nothing to return, and an edited view keeps its number.
    if (hadSymbol && !GetLWSVBuilder()->GetEditMode())
        SMRT_MODEL_decrement_default_requirement_number(CONTEXT_ask_work_part());
}

void UICompLightweightSectionView::UpdateLWSViewName()
{
    m_viewName->set_sensitivity(!GetSymbolBuilder().NamesView());
    // When the symbol stops naming the view, the last name stays in the field and can be edited
    // from there.
    if (GetSymbolBuilder().NamesView())
        m_viewName->set_value(GetSymbolBuilder().GetCPSName(GetLWSVBuilder()->GetViewName()));
}

// Crosshatch and curves

bool UICompLightweightSectionView::IsPatternDefinedByMaterial() const
{
    return m_patternDefinedBy->ask_value() == Builder::material;
}

void UICompLightweightSectionView::OnCrosshatchChanged()
{
    ShowCrosshatchFields();
    WarnOfPendingCrosshatch();
    // The definition file is processed only when the display toggle itself has changed; a new
    // pattern source alone does not call for it.
    if (m_displayCrosshatch->HasChanged() && WillBeHatched())
        m_crosshatchSettings->ProcessCrosshatchDefinitionFile();
}

void UICompLightweightSectionView::ShowCrosshatchFields()
{
    const bool isHatched = m_displayCrosshatch->ask_value();
    // Outside an assembly the toggle's value is ignored. In a piece part with it on, this is still
    // false, so the restriction and tolerance fields stay hidden and the settings block is told
    // that assembly crosshatching is off.
    const bool isByComponent = IsInAssembly() && m_assemblyCrosshatching->ask_value();
    m_crosshatchSettingsGroup->set_visibility(GetLWSVBuilder()->CanBeHatched());
    m_assemblyCrosshatching->set_visibility(isHatched && IsInAssembly());
    m_restrictCrosshatch->set_visibility(isHatched && isByComponent);
    m_toleranceCrosshatch->set_visibility(isHatched && isByComponent);
    m_patternDefinedBy->set_visibility(isHatched);
    m_crosshatchSettings->set_visibility(isHatched);
    m_crosshatchSettings->SetAssemblyCrosshatchingOff(!isByComponent);
    // Pattern and line style can be chosen only for user-specified crosshatch, since otherwise the
    // material supplies them.
    m_crosshatchSettings->SetPatternVisibility(isHatched && !IsPatternDefinedByMaterial());
    m_crosshatchSettings->SetLineStyleVisibility(isHatched && !IsPatternDefinedByMaterial());
}

bool UICompLightweightSectionView::WillBeHatched() const
{
    // All three must hold: the user wants crosshatch, the section allows it and the plane or box
    // really cuts something.
    return m_displayCrosshatch->ask_value() && GetLWSVBuilder()->CanBeHatched() && GetLWSVBuilder()->AreEntitiesCut();
}

void UICompLightweightSectionView::WarnOfPendingCrosshatch(bool withMaterials)
{
    if (!WillBeHatched())
        return;
    if (withMaterials && IsPatternDefinedByMaterial())
        WarnOfMissingMaterials();
    ask_framework()->information(ERROR_decode(PMI::crosshatchIsPending));
}

void UICompLightweightSectionView::WarnOfMissingMaterials()
{
    const PMI::MaterialStatus status = PMI::IsMaterialAndPatternAssignedToBodies(DSS_VIEW_ask_work_view());
    // An empty text means there is nothing to report. The check counts as made either way, so
    // later moves of the plane do not repeat it.
    if (const UString text = PMI::DecodeLWSVCrosshatchErrorMessage(status); !text.empty())
        ask_framework()->information(text);
    *s_hasCheckedMaterials = true;
}

// Once for each object that is or holds one.
void UICompLightweightSectionView::WarnOfFacetBodies(const std::vector<Tag>& objects)
{
    // Facet bodies matter only when curves are to be saved, so with the toggle off they pass
    // without a message.
    if (!m_saveAssociativeCurves->ask_value())
        return;
    const UString message = System::L10N::Localize("PMIUI_UICompLightweightSectionView", "convergentSectionCurveMsg",
        "Section curves are not supported in sections of facet bodies.", "MENU->PMI->Section View");
    // The search stops at the first facet body found, so a component that holds five of them gives
    // one message, while two such components give two.
    for (const Tag object : objects)
        if (std::ranges::any_of(PMI::AskBodiesOf(object), Annot::PSMUtility::IsObjectAssociatedToPSMBody))
            ask_framework()->error(this, 0, message.utf8_str());
}

}
