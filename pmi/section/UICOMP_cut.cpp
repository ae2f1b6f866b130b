/*
 * Lets the user cut bodies and components with an extruded section and creates or edits the
 * feature that does it. init makes the builder and the child blocks, and dialog_post_constructor
 * then fills in what depends on remembered values. Later changes arrive through update, which
 * deals with the section first, then the targets, the recalculate button and the settings, and
 * ends by redrawing the material arrow and the preview. The m_last fields hold the section,
 * direction and limits of the last calculation, which is how typed limits are told from computed
 * ones. The record of the feature under edit is set while the dialog works on it and cleared for
 * the commit and on cancel.
 */
#include "pmi/section/UICOMP_cut.h"

#include "common/builder_start.h"
#include "common/guarded_steps.h"
#include "common/layout_attachments.h"
#include "host/dialog/command.h"
#include "host/dialog/preview_block.h"
#include "host/display/view_sets.h"
#include "host/geometry/lightweight_bodies.h"
#include "host/interfaces/features.h"
#include "host/part/expressions.h"
#include "host/part/occurrences.h"
#include "host/part/part_state.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"

namespace Quor {

namespace {

constexpr int longestViewName = 128;

void ConfigureGroup(UICOMP_group& group, const char* title, const std::vector<UICOMP*>& members, bool isExpanded)
{
    group.set_title(title);
    group.set_members(members);
    group.set_group_expanded_state(isExpanded);
}

// Of such an object only a picture is loaded, which nothing can cut.
bool IsLightweight(Tag object)
{
    if (!OCC_is_part_occurrence(object))
        return PART_is_lightweight_only(object);
    // The loaded test comes first, so the part is only asked for once it is there. An occurrence
    // whose part isn't loaded gives false and isn't refused on this ground.
    return OCC_is_part_of_part_occ_loaded(object) && PART_is_lightweight_only(OCC_ask_part_of_part_occ(object));
}

// The edit of a feature ends for its commit. One that fails leaves the dialog open, and so the feature under edit.
class PausedEdit {
public:
    // Clears the record at once; the destructor puts it back on each way out of on_apply unless
    // KeepEnded was called. KeepEnded only nulls the pointer, so the destructor then writes null
    // again.
    explicit PausedEdit(const MASTER_CUT_feature* feature) : m_feature(feature) { MASTER_CUT_set_edit_frec(nullptr); }
    PausedEdit(const PausedEdit&) = delete;
    ~PausedEdit() { MASTER_CUT_set_edit_frec(m_feature); }

    void KeepEnded() { m_feature = nullptr; }

private:
    const MASTER_CUT_feature* m_feature;
};

bool AreAlike(const LIMITS_BUILDER::Values& a, const LIMITS_BUILDER::Values& b)
{
    // The larger of the two differences decides. With a tolerance of 0.01, limits of 0 to 10 and
    // 0.005 to 10.02 differ by max(0.005, 0.02) = 0.02 and so are not alike.
    return std::max(std::abs(a.start - b.start), std::abs(a.end - b.end)) <= EQ_ask_length_tolerance();
}

void ClearLimits(EXTRUDE_BUILDER& cutter)
{
    LIMITS_BUILDER* limits = Unjournalled<JA::ExtrudeBuilder>().GetLimits(&cutter);
    const JA::Limits& ends = Unjournalled<JA::Limits>();
    for (EXTEND_BUILDER* limit : { ends.GetStartExtend(limits), ends.GetEndExtend(limits) })
        Unjournalled<JA::Extend>().SetValue(limit, EXP_format_value(0.0));
}

}

// Start

void UICOMP_cut::init(OM::MethodicObject* feature)
{
    Base::init(feature);
    set_feature_builder(StartBuilder(
        &JA::FeatureCollection::CreateMasterCutBuilder, OM_ask_object_tag(feature), "Create MasterCutBuilder failed"));
    // The tree is built on the builder set just above, and StartCutter then needs both that
    // builder and m_extrude.
    create_tree(ask_builder(), feature != nullptr);
    StartCutter();
    if (!feature)
        ask_ui_options()->Set(UIFW_options::createsObject, true);
    else if (UIFW_preview_block* controls = ask_preview_block())
        controls->set_visibility(true);
    // Null for a new feature, so that a record set earlier doesn't stay in force.
    MASTER_CUT_set_edit_frec(feature);
}

void UICOMP_cut::StartCutter()
{
    m_extrude->SetInferredBoolean(false);
    m_extrude->SetOffersDraft(false);
    Journalled<JA::ExtrudeBuilder>().SetAllowsSheet(&GetCutter(), false);
    if (GetBuilder().IsEditing()) {
        // A fault that the stored section already has counts as reported, so update shows it in
        // the status area without opening a message box. Section and direction are remembered too;
        // otherwise the first change would take the stored section for a new one and replace its
        // direction and limits.
        m_lastError = GetBuilder().CheckSection();
        m_lastSection = GetCutter().GetSection()->GetObjects();
        m_lastDirection = m_extrude->ask_direction();
        const LIMITS_BUILDER::Values limits = GetCutter().GetLimits()->AskValues();
        // Stored limits count as computed only if a calculation gives the same now. Stored 0 to 50
        // against computed 0 to 50 is remembered, and the limits go on following the targets;
        // stored 0 to 30 was entered by the user and is not. Without a cutter FindLimits returns
        // the present limits, which then match.
        if (AreAlike(limits, FindLimits()))
            m_lastLimits = limits;
    } else {
        ClearLimits(GetCutter());
        m_extrude->refresh_dialog();
    }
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
    m_targetComponents->set_with_group(true);
    m_targetComponents->set_title("Objects to Section");
    m_targetComponents->set_cue("Select Bodies and/or Components");
    m_targetComponents->SetStepStatus(UIFW_STEP_required);
    SEL_enable_rm_types(m_targetComponents->ask_filter(), { RM_component, RM_solid });
    SEL_enable_rm_subtypes(m_targetComponents->ask_filter(), { SEL_bodies });
    GIT_set_top_fp_cat(m_targetComponents->ask_git()->ask_context(), GIT_category_bodies);
}

void UICOMP_cut::ConfigureCutter()
{
    m_extrude->SetEmbedded(true);
    m_materialOutsideLoop->set_label_string("Material Side");
    m_materialOutsideLoop->set_cue("Choose material side, double-click to flip the vector");
    // Starting values only. ShowMaterialSide replaces them with the builder's as soon as the
    // section is valid.
    m_materialOutsideLoop->set_origin({});
    m_materialOutsideLoop->set_direction({ 1, 0, 0 });
    m_recalculateLimits->set_title("Recalculate Limit Values");
    // The press makes the builder calculate. The new limits reach the extrude block later, when
    // update calls process_reset_limits.
    m_recalculateLimits->set_activation_callback([this] {
        Journalled<JA::MasterCutBuilder>().RecalculateLimits(&GetBuilder());
        return 0;
    });
    ConfigureGroup(*m_cutterGroup, "##01Cutter", { m_extrude, m_recalculateLimits, m_materialOutsideLoop }, true);
}

void UICOMP_cut::ConfigureSettings()
{
    use_cut_color->set_title("Section Color");
    m_cutColor->set_title("");
    SetDialogLayoutAttachments(use_cut_color, nullptr, nullptr, m_cutColor);
    SetDialogLayoutAttachments(m_cutColor, m_materialOutsideLoop, use_cut_color);
    m_useCutHatch->set_title("Crosshatch");
    m_hatchDistance->set_title("Crosshatch Distance");
    m_hatchDistance->set_lower_limit(0.0);
    // Zero itself is refused, while 0.01 is accepted: crosshatch lines need some distance between
    // them.
    m_hatchDistance->set_min_inclusive(false);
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

void UICOMP_cut::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    // Has to come before SetSettingsSensitivity, because it may switch m_useSaveAs on, and the
    // name field is enabled according to that toggle.
    StartViewName();
    SetSettingsSensitivity();
    ShowMaterialSide();
    preview();
}

// After the remembered values, which must not offer to cut a view that has to stay as it is.
void UICOMP_cut::StartViewName()
{
    const Tag view = GetBuilder().AskView();
    const bool mayCutView = view && !VIEW_is_canned(view) && !VIEW_is_member_of_view_set(view);
    // Three cases: while editing, the toggle is hidden and keeps its value; for a new section in a
    // view that may be cut, it is shown with its remembered value; for a new section otherwise, it
    // is hidden and forced on, so that the result goes into a view of its own.
    m_useSaveAs->set_visibility(!GetBuilder().IsEditing() && mayCutView);
    if (!GetBuilder().IsEditing() && !mayCutView)
        m_useSaveAs->set_value(true);
    if (!GetBuilder().IsEditing() || view)  // One that is gone gets its old name again
        m_saveAsName->set_value(GetBuilder().AskDefaultViewName());
}

UICOMP* UICOMP_cut::ask_default_focus()
{
    // As long as targets are missing the focus starts on them, otherwise on the input of the
    // cutter.
    return m_targetComponents->okay() ? m_extrude->ask_input_component() : m_targetComponents.Get();
}

const char* UICOMP_cut::ask_undo_name()
{
    return ask_component() ? "Edit Section View (Legacy)" : "Section View (Legacy)";
}

// Picks

void UICOMP_cut::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    *accept = *accept && (client != m_targetComponents.Get() || IsUsableTarget(object)) && !IsLightweight(object);
    // The base is asked even when the object has been refused above. The test for usable targets
    // applies to picks for the target selection only, that for lightweight objects to picks for
    // any client.
    Base::filter(client, object, accept);
}

bool UICOMP_cut::IsUsableTarget(Tag object) const
{
    std::vector<Tag> shownByCutter;
    m_extrude->ask_popup_cand(shownByCutter);
    // The cutter is recognised as the first candidate that the extrude block lists, so it can't
    // become its own target. The list may be empty, and front() must not be called then.
    const bool isCutter = !shownByCutter.empty() && object == shownByCutter.front();
    return !isCutter && !MASTER_CUT_explode_target_list({ object }).empty() && !OCC_is_entity_occurrence(object);
}

// The cutter would hide the bodies that the user is about to pick.
void UICOMP_cut::focus_notify(OM::Object* object, bool gained)
{
    if (object == m_targetComponents.Get()) {
        // Set before preview is called, since preview_body draws nothing while this is true.
        m_isSelectingTargets = gained;
        gained ? delete_preview() : preview();
    }
    Base::focus_notify(object, gained);
}

// Reactions

OM::UpdateResult UICOMP_cut::update()
{
    RaiseWithPlace([this] {
        // Goes before FollowTargets, which compares the limits with m_lastLimits: a new section or
        // direction has renewed both by then.
        process_extrude_update();
        FollowTargets();
        process_reset_limits();
        process_settings_update();
        // Any change of the arrow counts as a flip; its direction isn't read. ShowMaterialSide
        // then draws it from the builder's new value.
        if (m_materialOutsideLoop->HasChanged())
            GetBuilder().SetProperty("KeepsOutside", !GetBuilder().GetKeepsOutside(), true);
        ShowMaterialSide();
        preview();
    });
    return OM::UpdateResult::tellOwner;
}

// A new section brings its own direction; that, or one that the user has changed, brings new limits.
void UICOMP_cut::process_extrude_update()
{
    if (!m_extrude->HasChanged())
        return;
    // A faulty section is only reported and brings no defaults, but a changed direction below
    // still leads to new limits.
    if (const int code = GetBuilder().CheckSection())
        ReportSectionError(code);
    else if (GetCutter().GetSection()->GetObjects() != m_lastSection.Get())
        TakeSectionDefaults();
    // TakeSectionDefaults has recorded the direction it set, so the limits aren't worked out
    // twice. A reversal counts as a change: from (0, 0, 1) to (0, 0, -1) the difference has length
    // 2.
    if (Length(m_extrude->ask_direction() - m_lastDirection.Get()) > Math::roundingError)
        RecomputeLimits();
}

// Limits that the user has entered stay.
void UICOMP_cut::FollowTargets()
{
    // If the last calculation gave 0 to 50 and the cutter still has 0 to 50, new targets bring new
    // limits. If the user has typed 30 as the end, the two differ and nothing happens.
    if (m_targetComponents->HasChanged() && AreAlike(GetCutter().GetLimits()->AskValues(), m_lastLimits))
        RecomputeLimits();
}

void UICOMP_cut::ReportSectionError(int code)
{
    // The message box opens for these two faults only, and not again while the same code comes
    // back with each update. The status area shows every code.
    if (code != m_lastError && (code == cutterIsOpen || code == cutterCrossesItself))
        mtErrorDialog(nat110("Section View"), { nat110(ERROR_decode(code)) });
    mtStatusArea(ERROR_decode(code));
    m_lastError = code;
    // With nothing remembered, the section counts as new once it is valid again, even if it
    // consists of the same objects, and gets its defaults.
    m_lastSection.Edit().clear();
}

void UICOMP_cut::TakeSectionDefaults()
{
    Tag direction = NULL_TAG;
    Math::Point3 centre;
    FEATUTILS_find_section_defaults(*GetCutter().GetSection(), direction, centre);
    // Without a default direction the cutter keeps the one it has. The direction is set before the
    // limits are computed, because they depend on the cutter as it then lies.
    if (direction)
        Journalled<JA::ExtrudeBuilder>().SetDirection(&GetCutter(), direction);
    RecomputeLimits();
    m_lastSection = GetCutter().GetSection()->GetObjects();
}

void UICOMP_cut::RecomputeLimits()
{
    m_lastDirection = m_extrude->ask_direction();
    ShowLimits(FindLimits());
}

// The present ones while there is no cutter.
LIMITS_BUILDER::Values UICOMP_cut::FindLimits() const
{
    const auto cutter = Unjournalled<JA::ExtrudeBuilder>().GetCutterObject(&GetCutter());
    return cutter ? Unjournalled<JA::MasterCutBuilder>().ComputeLimits(&GetBuilder(), *cutter)
                  : GetCutter().GetLimits()->AskValues();
}

// The press has had the builder work them out.
void UICOMP_cut::process_reset_limits()
{
    if (m_recalculateLimits->HasChanged())
        ShowLimits(GetCutter().GetLimits()->AskValues());
}

void UICOMP_cut::ShowLimits(const LIMITS_BUILDER::Values& limits)
{
    m_extrude->set_automatic_limits(false);
    m_extrude->set_limits(limits);
    m_extrude->refresh_dialog();
    // Marks the limits as computed, so that FollowTargets may replace them. This also holds after
    // a press of the recalculate button, which thereby ends the protection of typed limits.
    m_lastLimits = limits;
}

void UICOMP_cut::process_settings_update()
{
    // Switching the toggle either way brings back the default name and drops one that was typed.
    if (m_useSaveAs->HasChanged())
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

void UICOMP_cut::ShowMaterialSide()
{
    const bool isValid = IsCutterValid();
    m_recalculateLimits->set_sensitivity(isValid);
    m_materialOutsideLoop->set_sensitivity(isValid);
    // The arrow keeps its last place and direction, greyed out, until there is a valid section to
    // ask for a side.
    if (!isValid)
        return;
    const auto [point, direction] = GetBuilder().AskMaterialSide();
    m_materialOutsideLoop->set_origin(point);
    m_materialOutsideLoop->set_direction(direction);
}

// Preview

void UICOMP_cut::preview()
{
    const UIFW_preview_block* controls = ask_preview_block();
    // A dialog without preview controls counts as one with the preview switched on.
    m_extrude->set_enabled(IsCutterValid() && (!controls || controls->IsPreviewOn()));
    m_extrude->preview();
}

void UICOMP_cut::preview_body(Tag body)
{
    if (IsCutterValid() && !m_isSelectingTargets)
        m_extrude->preview_body(body);
}

// End

int UICOMP_cut::on_apply()
{
    // Asked before the commit, so that it tells what the dialog was opened for.
    const bool isNew = !GetBuilder().IsEditing();
    PausedEdit pause(GetBuilder().AskEditedFeatureRecord());
    if (IsCutterValid())
        m_extrude->finish();
    Tag feature = NULL_TAG;
    // An invalid section doesn't stop the commit, it only skips finish above. On failure the code
    // is returned, and the destructor of pause puts the record back for the dialog that stays
    // open.
    if (const int code = Journalled<JA::FeatureBuilder>().CommitFeature(&GetBuilder(), &feature))
        return code;
    pause.KeepEnded();
    if (isNew)
        PMIUI::CutView::OutputOutOfDateData(VIEW_ask_cut_view_of_object(feature));
    return 0;
}

KZUI_CB_RESPONSE UICOMP_cut::on_cancel(bool flag)
{
    MASTER_CUT_set_edit_frec(nullptr);
    return Base::on_cancel(flag);
}

void UICOMP_cut::reactivate()
{
    Base::reactivate();
    // Null for a new feature, which has nothing to restore. The record is set before the view is
    // regenerated, so that the view is built with the edit in force.
    if (const MASTER_CUT_feature* feature = GetBuilder().AskEditedFeatureRecord()) {
        MASTER_CUT_set_edit_frec(feature);
        VIEW_regen_cut(GetBuilder().AskView());
    }
}

void UICOMP_cut::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    // GetBuilder dereferences the builder, so it must not be called before there is one.
    if (ask_builder())
        MASTER_CUT_set_edit_frec(inUse ? GetBuilder().AskEditedFeatureRecord() : nullptr);
}

}
