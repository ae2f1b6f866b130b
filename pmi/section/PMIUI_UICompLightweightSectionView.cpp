/*
 * Sets up the section view dialog, lays out its groups, judges what the user picks and types, and
 * handles apply, cancel and reset. Configuration gives the blocks their titles, groups and
 * selection rules; the post constructor then adjusts them to the state of the builder, which has
 * to exist by then. Most overrides call the base first and then add to its result or correct it,
 * so the order within them matters. A few go past the direct base to UICOMP instead.
 */
#include "pmi/section/PMIUI_UICompLightweightSectionView.h"

#include "common/associable_objects.h"
#include "common/builder_start.h"
#include "host/dialog/command.h"
#include "host/dialog/dialog_items.h"
#include "host/dialog/framework.h"
#include "host/dialog/input_box.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/preview_block.h"
#include "host/display/view_dependency.h"
#include "host/part/customer_defaults.h"
#include "host/part/occurrences.h"
#include "host/pmi/part_navigator.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

constexpr SEL_filter_triple_s bodies { RM_solid, RM_body, 0 }, components { RM_component, RM_any, 0 };

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompLightweightSectionView", "MENU -> PMI -> Section View" };

// Both selections of the dialog take their common rules from here: many picks, the work part as
// scope, and a filter for the given kinds. They differ in kinds and step, as the objects to
// section are required while the components for the box are optional.
void ConfigureSelection(
    UICOMP_selection& selection, const char* cue, const std::vector<SEL_filter_triple_s>& kinds, UIFW_STEP_t step)
{
    SelectMany(selection);
    selection.set_scope(SEL_scope_work_part_only);
    selection.set_cue(cue);
    selection.SetStepStatus(step);
    SEL_enable_filter_triples(selection.ask_filter(), kinds, true);
}

}

// Start

void UICompLightweightSectionView::init(OM::MethodicObject* view)
{
    Base::init(view);
    // The dialog acts as its own resetter, which is what brings a reset to OnReset.
    set_reset_resetter(this);
}

// What is no section view is handed over as it is, to be refused.
Display::DynamicSectionBuilder* UICompLightweightSectionView::CreateBuilder(OM::MethodicObject* view, bool& edit)
{
    // Any view given counts as an edit, even one without a section. In that case the view's own
    // tag goes to the builder start in place of the section's.
    edit = view != nullptr;
    const Tag section = VIEW_ask_dynamic_section(OM_ask_object_tag(view));
    return OM::Cast<Builder>(StartBuilder(&JA::PmiLightweightSectionCollection::CreateLightweightSectionBuilder,
        section ? section : OM_ask_object_tag(view), "Create lightweight_section_view Feature Builder Failed"));
}

// The help context is the class name, so renaming the class changes the key for its help.
const char* UICompLightweightSectionView::ask_help_context() { return OM_ask_class_name(GetClassId()); }

void UICompLightweightSectionView::set_default_configuration()
{
    // The base goes first because the curve and display groups are its own and get further members
    // below; AddMemberToGroup adds nothing to a group that is still empty.
    Base::set_default_configuration();
    set_title(Localize("PMISectionViewDialogTitle", "Section View"));
    ConfigureObjectsToSectionGroup();
    ConfigureSectionCurveGroup();
    ConfigureNameGroup();
    ConfigureMultiplaneGroup();
    ConfigureCrosshatchGroup();
    ConfigureDisplayGroup();
    m_cuttingPlaneSymbolGroup->set_members({ m_cuttingPlaneSymbol });
    m_cuttingPlaneSymbolGroup->set_title("Cutting Plane Symbol");
    m_cuttingPlaneSymbolGroup->set_group_expanded_state(false);
    ask_preview_block()->set_visibility(true);
    ask_preview_block()->SetShowResultAllowed(false);
}

void UICompLightweightSectionView::ConfigureObjectsToSectionGroup()
{
    ConfigureSelection(
        *m_objectsToSection, "Select Bodies and/or Components", { bodies, components }, UIFW_STEP_required);
    // Facet bodies have to be allowed twice, in the block and in its filter. WarnOfFacetBodies
    // later tells the user that their section curves cannot be saved.
    m_objectsToSection->SetAllowMeshedEntities(true);
    SEL_enable_faceted_body_types(m_objectsToSection->ask_filter());
    m_reference->SetStepStatus(UIFW_STEP_optional);
    m_objectsToSectionGroup->set_title("Objects to Section");
    m_objectsToSectionGroup->set_members({ m_objectsToSection });
}

void UICompLightweightSectionView::ConfigureSectionCurveGroup()
{
    m_saveAssociativeCurves->set_title("Save Section Curves");
    AddMemberToGroup(m_curveGroup, m_saveAssociativeCurves);
}

void UICompLightweightSectionView::ConfigureNameGroup()
{
    constexpr int nameWidth = 15;
    m_viewName->set_title("Section Name");
    m_viewName->set_width(nameWidth);
    m_viewName->SetReadWrite(false);
    // A typed name goes through Validate before it is accepted.
    m_viewName->SetValidator(this);
    m_nameGroup->set_members({ m_viewName });
}

void UICompLightweightSectionView::ConfigureMultiplaneGroup()
{
    ConfigureSelection(*m_boundingBoxComponents, "Select Components", { components }, UIFW_STEP_optional);
    m_boundingBoxComponents->set_label_string("Select Component");
    // The list is given as a whole rather than appended to, which lets the component selection
    // stand between the box and its reset button.
    m_multiPlaneGroup->set_members({ m_thickness, m_box, m_boundingBoxComponents, m_resetBox });
}

void UICompLightweightSectionView::ConfigureCrosshatchGroup()
{
    // Which of these fields can be seen is left to ShowCrosshatchFields, as it depends on the
    // toggles and on the work part.
    m_crosshatchSettingsGroup->set_members({ m_displayCrosshatch, m_assemblyCrosshatching, m_restrictCrosshatch,
        m_toleranceCrosshatch, m_patternDefinedBy, m_crosshatchSettings });
    m_crosshatchSettingsGroup->set_title("Crosshatch");
    m_crosshatchSettingsGroup->set_group_expanded_state(false);
    m_displayCrosshatch->set_title("Display Crosshatch");
    m_assemblyCrosshatching->set_title("Assembly Crosshatching");
    m_restrictCrosshatch->set_title("Restrict Crosshatch to +/- 45 degrees");
    m_toleranceCrosshatch->set_title("Crosshatch Adjacency Tolerance");
    m_patternDefinedBy->set_title("Pattern Defined By");
    // The titles have to keep the order of the builder's values, since IsPatternDefinedByMaterial
    // compares the chosen value with Builder::material.
    m_patternDefinedBy->set_titles({ "User Specified", "Material" });
    m_crosshatchSettings->SetAllowFillKinds(false);
}

void UICompLightweightSectionView::ConfigureDisplayGroup()
{
    constexpr const char* comment = "PMI Section View";
    m_displayMethod->set_title("Display Method");
    m_displayMethod->set_titles({ "##50Section", "Plane-Only" });
    m_capColor->set_title("Color");
    const UString clipsCoplanar = Localize(
        "ClipCoplanarObjectsTooltip", "Clip the objects having a coplanar face with the section plane.", comment);
    m_clipCoplanarObjects->set_title(Localize("ClipCoplanarObjectsTitle", "Clip Coplanar Objects"));
    // The tooltip is given twice because the toggle has one for each of its two states.
    m_clipCoplanarObjects->set_state_tooltips(clipsCoplanar, clipsCoplanar);
    const UString clipsWireframe = Localize("ClipWireframeObjectsTooltip",
        "Clips Points, PMI Regions, Sketch Curves, Wireframe Curves and Thread Curves.", comment);
    m_clipWireframeObjects->set_title(Localize("ClipWireframeObjectsTitle", "Clip Wireframe Objects"));
    m_clipWireframeObjects->set_state_tooltips(clipsWireframe, clipsWireframe);
    SetLogicalProperty(m_clipWireframeObjects, "RetainValue", true);
    AddMemberToGroup(m_displayGroup, m_clipCoplanarObjects);
    AddMemberToGroup(m_displayGroup, m_clipWireframeObjects);
}

// Reads the members, appends one and writes the whole list back, so a group of two ends with three
// and the new one last. A null or empty group is left as it is and gives false.
bool UICompLightweightSectionView::AddMemberToGroup(UICOMP_group* group, UICOMP* member)
{
    std::vector<UICOMP*> members = group ? group->ask_members() : std::vector<UICOMP*>();
    if (members.empty())
        return false;
    members.push_back(member);
    group->set_members(members);
    return true;
}

void UICompLightweightSectionView::set_data_from_customer_default(PART_units)
{
    // Any value but zero switches the toggle on. The default does not depend on units, hence the
    // unnamed parameter.
    m_showSectionCurves->set_value(PMAN_ask_int("PMI_LightweightSectionView_Curve") != 0);
}

void UICompLightweightSectionView::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    // In "Plane-Only" this also forces the saving of curves on, so it has to run before the check
    // for facet bodies below, which reads that toggle.
    UpdateSaveCurvesDisplay();
    if (IsPlaneOnly())
        ShowSectionCurvePreview(true);
    HideUnusedElements();
    ShowCrosshatchFields();
    // A section that already has its crosshatch needs no notice. For the others the call still
    // stays silent unless crosshatch is switched on, possible and something is cut.
    if (!GetLWSVBuilder()->HasCrossHatchObjects())
        WarnOfPendingCrosshatch();
    StartViewName();
    // Only a single object is checked on opening; with none or with two and more there is no
    // message.
    if (const std::vector<Tag> objects = m_objectsToSection->flatten(); objects.size() == 1)
        WarnOfFacetBodies(objects);
}

void UICompLightweightSectionView::HideUnusedElements()
{
    HideInterference();
    m_sectionName->set_visibility(false);
}

// Kept apart from HideUnusedElements because on_panic needs this part again.
void UICompLightweightSectionView::HideInterference()
{
    m_showInterference->set_visibility(false);
    m_interferenceColor->set_visibility(false);
}

// An edited view keeps its name until the user changes the symbol.
void UICompLightweightSectionView::StartViewName()
{
    // The name can be typed only while the symbol does not supply it; UpdateLWSViewName keeps the
    // same rule after later changes.
    m_viewName->set_sensitivity(!GetSymbolBuilder().NamesView());
    if (GetLWSVBuilder()->GetEditMode())
        return;
    GetLWSVBuilder()->UpdateInheritViewNameState();
    m_viewName->refresh_dialog();
}

// Layout

std::vector<UICOMP*> UICompLightweightSectionView::GetOwnGroups() const
{
    // Both the item count and the writing of items rely on this list, so a group added here is
    // counted and placed without further changes. Its position still has to be given in
    // ask_dialog_items.
    return { m_objectsToSectionGroup, m_crosshatchSettingsGroup, m_cuttingPlaneSymbolGroup };
}

int UICompLightweightSectionView::ask_num_dialog_items()
{
    return Base::ask_num_dialog_items() + static_cast<int>(GetOwnGroups().size());
}

void UICompLightweightSectionView::ask_dialog_items(MT_item_s* items)
{
    Base::ask_dialog_items(items);
    // The start index must come from the base's count, not from the override, which already
    // includes the own groups. If the base has 7 items, the three own ones go to indices 7 to 9
    // and the override answers 10.
    WriteDialogItems(GetOwnGroups(), items + Base::ask_num_dialog_items());
    // Each pair names a block and the one it hangs below, with the dialog itself standing for the
    // top. The objects come first and the name under them; below the display group follow
    // crosshatch, curves and symbol. This runs after the base's layout so that these attachments
    // replace its own.
    const std::pair<UICOMP*, UICOMP*> blocksBelow[] { { m_objectsToSectionGroup, this },
        { m_nameGroup, m_objectsToSectionGroup }, { m_crosshatchSettingsGroup, m_displayGroup },
        { m_curveGroup, m_crosshatchSettingsGroup }, { m_cuttingPlaneSymbolGroup, m_curveGroup } };
    for (const auto& [block, above] : blocksBelow) {
        UIFW_dialog_layout& layout = *block->ask_dialog_layout();
        layout.set_top_attachment(above);
        layout.set_left_attachment(nullptr);
        layout.set_right_attachment(nullptr);
    }
}

// What the user may enter

void UICompLightweightSectionView::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // This test can only narrow the choice: an object refused earlier stays refused, and
    // occurrences and drafting components are refused for the objects to section. Other selections
    // pass through unchanged.
    if (*accept && client == m_objectsToSection.Get())
        *accept = !OCC_is_entity_occurrence(object) && !ES_VDE_is_drafting_component(object);
    UICOMP::filter(client, object, accept);
}

bool UICompLightweightSectionView::Validate(UICOMP* component)
{
    // The uncommitted value is checked because the new name is not yet the block's value at this
    // point. Zero means a good name, and any component other than the name field passes with it.
    const int code = component == m_viewName ? GetLWSVBuilder()->CheckViewName(m_viewName->GetUncommittedValue()) : 0;
    if (!code)
        return true;
    // The user first gets the reason for the refusal and then the request for another name; false
    // keeps the name from being accepted.
    m_viewName->on_hijack();
    ask_framework()->error(this, code, ERROR_ask_fail_message(code));
    ask_framework()->information(ERROR_decode(PMI::enterAnotherViewName));
    return false;
}

UIFW_STEP_t UICompLightweightSectionView::step_status(UICOMP* child)
{
    if (child != m_objectsToSection)
        return UIFW_STEP_optional;
    // One pick is enough to satisfy the step, and removing the last one makes it required again.
    return m_objectsToSection->ask_picks().empty() ? UIFW_STEP_required : UIFW_STEP_satisfied;
}

// Invalid symbol text blocks the dialog before the objects are even asked. The view name plays no
// part here, as Validate has dealt with it.
bool UICompLightweightSectionView::okay() { return !GetSymbolBuilder().HasInvalidText() && m_objectsToSection->okay(); }

// End

int UICompLightweightSectionView::on_apply()
{
    // The navigator is refreshed after the base has applied, so that it shows the finished view.
    // Without a work view the refresh is skipped, and the base's result is returned either way.
    const int result = Base::on_apply();
    if (const Tag view = DSS_VIEW_ask_work_view())
        PN_refresh_for_objects({ view });
    return result;
}

// Goes straight to UICOMP, so a cancel handler of the direct base does not run.
KZUI_CB_RESPONSE UICompLightweightSectionView::on_cancel(bool flag) { return UICOMP::on_cancel(flag); }

void UICompLightweightSectionView::on_panic()
{
    Base::on_panic();
    // Has to come after the base, so that interference fields it may have shown are hidden again.
    HideInterference();
}

bool UICompLightweightSectionView::OnReset(Reset* reset)
{
    ask_framework()->PerformReset(this);
    // The reset object may be null; if there is one, it is marked as handled once the framework
    // has done the work.
    if (reset)
        reset->SetHandled(true);
    return true;
}

}
