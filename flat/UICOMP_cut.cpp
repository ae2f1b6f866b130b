/*
 * Runs the dialog that cuts a view with an extruded section, working on a master cut builder. Each
 * event passes through update(), which takes in the new section, limits and settings before the
 * cutter and its preview are redrawn. The last good section and direction are kept to tell a real
 * change from a mere event. The feature under edit is also registered outside the dialog, so each
 * way of closing has to clear it.
 */
#include "flat/UICOMP_cut.h"

#include "common/builder_start.h"
#include "host/part/occurrences.h"
#include "host/pmi/section_view.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"

namespace Quor {

namespace {

constexpr double directionTolerance = 1e-10;
constexpr int longestViewName = 128;

bool HasChanged(const UICOMP* child) { return child->ask_event() != UIFW_EVENT_none; }

void ConfigureGroup(UICOMP_group& group, const char* title, const std::vector<UICOMP*>& members, bool isExpanded)
{
    group.set_title(title);
    group.set_members(members);
    group.set_group_expanded_state(isExpanded);
}

}

// Start

void UICOMP_cut::init(OM::MethodicObject* feature)
{
    Base::init(feature);
    // The builder comes first, because create_tree() and IsEditing() rely on it.
    SetBuilder(StartBuilder(
        &JA::FeatureCollection::CreateMasterCutBuilder, OM_ask_object_tag(feature), "Create MasterCutBuilder failed"));
    create_tree(ask_builder(), IsEditing());
    MASTER_CUT_set_edit_frec(feature);
}

const char* UICOMP_cut::ask_property_name_by_attribute(const OM::AttributeId& key)
{
    return key == use_cut_colorAttId ? "UseCutColor" : Base::ask_property_name_by_attribute(key);
}

void UICOMP_cut::set_default_configuration()
{
    set_title(System::L10N::Localize(
        "UICOMP_cut", "PMISectionViewLegacyDialogTitle", "Section View (Legacy)", "Command Finder -> Section View"));
    ConfigureTargets();
    ConfigureCutter();
    ConfigureSettings();
}

void UICOMP_cut::ConfigureTargets()
{
    m_targetComponents->set_many(true);
    m_targetComponents->SetTooltipText("Bodies/Components");
    m_targetComponents->set_scope(SEL_scope_work_part_only);
    m_targetComponents->set_title("Objects to Section");
    m_targetComponents->set_cue("Select Bodies and/or Components");
    m_targetComponents->SetStepStatus(UIFW_STEP_required);
    SEL_enable_filter_triples(
        m_targetComponents->ask_filter(), { { RM_component, RM_any, 0 }, { RM_solid, RM_body, 0 } }, true);
}

void UICOMP_cut::ConfigureCutter()
{
    m_materialOutsideLoop->set_label_string("Material Side");
    m_materialOutsideLoop->set_cue("Choose material side, double-click to flip the vector");
    // Only a starting value; ShowCutter() replaces it with the builder's direction once the cutter
    // is valid.
    m_materialOutsideLoop->set_direction({ 1, 0, 0 });
    m_recalculateLimits->set_title("Recalculate Limit Values");
    ConfigureGroup(*m_cutterGroup, "##01Cutter", { m_extrude, m_recalculateLimits, m_materialOutsideLoop }, true);
}

void UICOMP_cut::ConfigureSettings()
{
    use_cut_color->set_title("Section Color");
    use_cut_color->ask_dialog_layout()->set_right_attachment(m_cutColor);
    m_cutColor->ask_dialog_layout()->set_left_attachment(use_cut_color);
    m_cutColor->ask_dialog_layout()->set_top_attachment(m_materialOutsideLoop);
    m_useCutHatch->set_title("Crosshatch");
    m_hatchDistance->set_title("Crosshatch Distance");
    m_hatchDistance->set_lower_limit(0.0);
    m_hatchAngle->set_title("Crosshatch Angle");
    m_useSaveAs->set_title("Save As");
    m_saveAsName->set_title("View Name");
    m_saveAsName->SetReadWrite(false);
    m_saveAsName->set_max_text_length(longestViewName);
    ConfigureGroup(*m_colorGroup, "Shaded Appearance", { use_cut_color, m_cutColor }, true);
    ConfigureGroup(*m_hatchGroup, "Wireframe Appearance", { m_useCutHatch, m_hatchDistance, m_hatchAngle }, false);
    ConfigureGroup(*m_nameGroup, "Section View Name", { m_useSaveAs, m_saveAsName }, true);
    ConfigureGroup(*m_settings, "Settings", { m_colorGroup, m_hatchGroup, m_nameGroup }, false);
}

void UICOMP_cut::dialog_post_constructor(DLG_cb_data_s*)
{
    // Starting points for the comparisons in process_extrude_update(). Without the direction, the
    // first event would look like a turn and recalculate the limits of an existing cut.
    m_lastSection = m_extrude->GetInput()->flatten();
    m_lastDirection = GetBuilder().GetExtrude()->sweep.Get();
    StartViewName();
    SetSettingsSensitivity();
    ShowCutter();
}

// After the remembered values, which must not let a standard view be cut.
void UICOMP_cut::StartViewName()
{
    // A missing view or a standard one can't take the cut, so a new view is compulsory: the toggle
    // is switched on and hidden, leaving just the name. With a view of the user's own the toggle
    // is shown. In edit mode both stay hidden and keep their values.
    const bool needsNewView = !GetBuilder().GetView() || VIEW_is_canned(GetBuilder().GetView());
    m_useSaveAs->set_visibility(!IsEditing() && !needsNewView);
    m_saveAsName->set_visibility(!IsEditing());
    if (IsEditing())
        return;
    if (needsNewView)
        m_useSaveAs->set_value(true);
    m_saveAsName->set_value(GetBuilder().AskDefaultViewName());
}

UICOMP* UICOMP_cut::ask_default_focus()
{
    // Starts at the section when the targets are already satisfied, as they may be in an edit, and
    // otherwise at the targets.
    return m_targetComponents->okay() ? m_extrude->GetInput() : m_targetComponents.Get();
}

const char* UICOMP_cut::ask_undo_name() { return IsEditing() ? "Edit Section View (Legacy)" : "Section View (Legacy)"; }

// Reactions

void UICOMP_cut::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // Only narrows the choice: an object already refused stays refused. Among the targets,
    // occurrences of entities and objects without bodies are turned down; the base class still has
    // its say afterwards.
    if (*accept && client == m_targetComponents.Get()
        && (OCC_is_entity_occurrence(object) || PMI::AskBodiesOf(object).empty()))
        *accept = false;
    Base::filter(client, object, accept);
}

void UICOMP_cut::focus_notify(OM::Object* object, bool gained)
{
    // The cutter's body is hidden while targets are being picked and returns when the focus leaves
    // them. preview() keeps the same rule after each update.
    if (object == m_targetComponents.Get())
        m_extrude->ShowBody(!gained && IsCutterValid());
    Base::focus_notify(object, gained);
}

OM::UpdateResult UICOMP_cut::update()
{
    // The section is dealt with first, since it may change the direction and limits that the later
    // steps and ShowCutter() work with.
    process_extrude_update();
    process_reset_limits();
    process_settings_update();
    // The property is flipped in the builder, and ShowCutter() then reads the side back, so the
    // arrow shows the result.
    if (HasChanged(m_materialOutsideLoop))
        GetBuilder().SetProperty("KeepsOutside", !GetBuilder().GetKeepsOutside(), true);
    ShowCutter();
    preview();
    return OM::UpdateResult::tellOwner;
}

// A new section brings its own direction; that, or one that the user has reversed, brings new limits.
void UICOMP_cut::process_extrude_update()
{
    if (!HasChanged(m_extrude))
        return;
    if (const int code = GetBuilder().CheckSection())
        return ReportSectionError(code);
    EXTRUDE_BUILDER& cutter = *GetBuilder().GetExtrude();
    const std::vector<Tag> section = cutter.GetSection()->GetObjects();
    const bool isNewSection = section != m_lastSection.Get();
    // A changed section drops the old direction for its own normal, even one that the user had
    // reversed.
    if (isNewSection)
        cutter.sweep = cutter.AskNormal();
    // The length of the difference measures the turn. From (0,0,1) to (0,0,-1) it is 2, far above
    // the tolerance; an unchanged direction gives 0 and leaves limits typed by the user alone.
    const Math::Vector3 turn = cutter.sweep.Get() - m_lastDirection.Get();
    if (isNewSection || std::sqrt(Dot(turn, turn)) > directionTolerance)
        Unjournalled<JA::MasterCutBuilder>().RecalculateLimits(&GetBuilder());
    // Stored only after both comparisons, and only for a section that passed the check.
    m_lastSection = section;
    m_lastDirection = cutter.sweep.Get();
}

void UICOMP_cut::ReportSectionError(int code)
{
    // The box appears for an open or self-crossing section, and not again while the same code
    // repeats. The status area gets the text each time.
    if (code != m_lastError && (code == cutterIsOpen || code == cutterCrossesItself))
        mtErrorDialog(nat110("Section View"), TEXT_lines_s { ERROR_decode(code) });
    mtStatusArea(ERROR_decode(code));
    m_lastError = code;
    // With the list emptied, the next valid section counts as new, even if it is the old one
    // repaired, and gets a fresh normal and limits.
    m_lastSection.Edit().clear();
}

void UICOMP_cut::process_reset_limits()
{
    if (HasChanged(m_recalculateLimits))
        Journalled<JA::MasterCutBuilder>().RecalculateLimits(&GetBuilder());
}

void UICOMP_cut::process_settings_update()
{
    // Switching the toggle either way puts the default name back over a typed one.
    if (HasChanged(m_useSaveAs))
        m_saveAsName->set_value(GetBuilder().AskDefaultViewName());
    SetSettingsSensitivity();
}

void UICOMP_cut::SetSettingsSensitivity()
{
    m_hatchDistance->set_sensitivity(m_useCutHatch->ask_value());
    m_hatchAngle->set_sensitivity(m_useCutHatch->ask_value());
    m_cutColor->set_sensitivity(use_cut_color->ask_value());
    m_saveAsName->set_sensitivity(m_useSaveAs->ask_value());
}

void UICOMP_cut::ShowCutter()
{
    const bool isValid = IsCutterValid();
    m_extrude->SetEnabled(isValid);
    m_extrude->ShowSweep();
    m_recalculateLimits->set_sensitivity(isValid);
    m_materialOutsideLoop->set_sensitivity(isValid);
    // Without a valid cutter the builder isn't asked for a material side, and the arrow keeps its
    // last place.
    if (!isValid)
        return;
    const auto [point, direction] = GetBuilder().AskMaterialSide();
    m_materialOutsideLoop->set_origin(point);
    m_materialOutsideLoop->set_direction(direction);
}

void UICOMP_cut::preview() { m_extrude->ShowBody(IsCutterValid() && !m_targetComponents->ask_focus()); }

// End

// A commit that fails leaves the dialog open, and the feature under edit.
int UICOMP_cut::on_apply()
{
    // The registration is cleared only after the commit, and only if that returned 0.
    const int code = Base::on_apply();
    if (code == 0)
        MASTER_CUT_set_edit_frec(nullptr);
    return code;
}

KZUI_CB_RESPONSE UICOMP_cut::on_cancel(bool flag)
{
    MASTER_CUT_set_edit_frec(nullptr);
    return Base::on_cancel(flag);
}

void UICOMP_cut::reactivate()
{
    Base::reactivate();
    // A successful apply has cleared the registration, so a dialog that comes back in edit mode
    // must set it again.
    if (IsEditing())
        MASTER_CUT_set_edit_frec(GetBuilder().GetFeature());
}

void UICOMP_cut::cascade_destroy()
{
    // Covers a dialog that is destroyed without OK, Apply or Cancel; after those, clearing again
    // changes nothing.
    MASTER_CUT_set_edit_frec(nullptr);
    Base::cascade_destroy();
}

}
