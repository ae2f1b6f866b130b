/*
 * Adapts the common hatch dialog to crosshatches, above all to those generated for section views.
 * For a generated hatch it hides the boundary, locks the inherited settings and collects the other
 * hatches of the same component, which are highlighted while the settings apply to all. When the
 * angle or that toggle changes, it goes through the affected hatches and asks about, or lifts, the
 * view settings that conflict with the new angle. The base class steps run first in the overrides
 * that extend them.
 */
#include "annotation/hatch/AnnotUI_UICompCrosshatch.h"

#include "host/annotation/hatch/section_hatches.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/dialog/preview_block.h"
#include "host/display/highlighting.h"
#include "host/drawing/sheets.h"
#include "host/part/parts.h"
#include "host/pmi/editing_services.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"
#include "host/system/message_log.h"

namespace Quor::AnnotUI {

namespace HatchUtils = Annot::HatchUtils;

namespace {

constexpr int angleRestrictionLifted =
    Error::Code<731901, "The view no longer restricts its crosshatch to +/- 45 degrees.">;

bool IsDiagonal(double angle)
{
    // The values are in degrees and cover both slopes in both directions: -45 and 135 are one
    // line, 45 and 225 the other.
    constexpr double diagonals[] = { -45, 45, 135, 225 };
    return std::ranges::any_of(
        diagonals, [=](double diagonal) { return std::abs(angle - diagonal) <= Math::roundingError; });
}

}

// Life

const HatchDialog::Flavour& UICompCrosshatch::GetFlavour() const
{
    // Static, because the caller gets a reference that must outlive this call.
    static constexpr Flavour flavour { Annot::HatchBuilder::crosshatch, "Crosshatch",
        "Automatically creates annotation islands in the crosshatch.", "ANNOTUI_UICOMP_CROSSHATCH_GWIF_LABEL",
        "ANNOTUI_UICOMP_CROSSHATCH_GWIF_REAL_DATA", "ANNOTUI_UICOMP_CROSSHATCH_GWIF_SYMBOL", &CrosshatchEditFilterCB };
    return flavour;
}

void UICompCrosshatch::init(OM::MethodicObject* hatch)
{
    HatchDialog::init(hatch);
    CreateTree();

    // A view that makes its hatches itself shows no preview of them, and needs no update from the dialog.
    const Tag view = SXE_ask_view_of_section(SX_ask_section_of_xhatch(GetEditedHatch()));
    if (!SXE_is_hatch_required(view))
        return;
    // If the part delays its drawing updates, or the view is no drafting member, the option keeps
    // its value.
    if (VIEW_is_drafting_member(view) && !Drawing::GetDelayDrawingUpdate(PART_ask_part_of_object(view)))
        ask_ui_options()->Set(UIFW_options::hatchUpdatesView, false);
    ask_preview_block()->set_visibility(false);
}

bool UICompCrosshatch::CrosshatchEditFilterCB(KZUI_selection_s* selection, Tag object)
{
    // Generated hatches of breakout views can't be chosen for editing; everything else is left to
    // the PMI filter.
    if (HatchUtils::IsAutomaticallyGeneratedCrosshatch(object)
        && VIEW_ask_type(HatchUtils::GetHatchView(object)) == VIEW_breakout)
        return false;
    return PMIUI::EditEditFilterCB(selection, object);
}

void UICompCrosshatch::set_default_configuration()
{
    ConfigureLayout();
    ConfigureApplyToAllFromSameCompToggle();
}

void UICompCrosshatch::ConfigureApplyToAllFromSameCompToggle()
{
    if (ERROR_check(GetHatchBuilder(), "builder != NULL"))
        m_hatchFillSettings->ConfigureApplyToAllFromSameComp(SXE_is_xhatch_of_section(GetEditedHatch()));
}

void UICompCrosshatch::dialog_post_constructor(DLG_cb_data_s* data)
{
    HatchDialog::dialog_post_constructor(data);
    // A group that is already open when the dialog appears has its expansion handler called here,
    // so its fields are set up as if the user had just opened it.
    if (m_settingsGroup->ask_group_expanded_state())
        m_hatchFillSettings->OnGroupExpanded();
    if (HatchUtils::IsAutomaticallyGeneratedCrosshatch(GetEditedHatch()))
        ConfigureForGeneratedHatch();
}

// Its boundary is the section's, and so may be its pattern.
void UICompCrosshatch::ConfigureForGeneratedHatch()
{
    const Tag hatch = GetEditedHatch(), view = m_boundary->GetView();
    m_boundaryGroup->set_visibility(false);
    m_boundary->set_visibility(false);
    m_annotationGroup->set_visibility(!SXE_is_hatch_required(hatch));

    const bool isInherited = Drawing::IsInheritedPMILWSVCrosshatch(hatch);
    // In an exact view, pattern and colour can be edited even for an inherited hatch, whose
    // distance and angle stay locked. In other views they are open only if the hatch is not
    // inherited and the view's section hatching is off.
    const bool hasOwnPattern = EncodeViewRepresentation(view) == VIEW_exact_representation
        || !(isInherited || VIEW_ask_section_hatching(view));
    m_hatchFillSettings->GetDistanceField()->set_sensitivity(!isInherited);
    m_hatchFillSettings->GetAngleField()->set_sensitivity(!isInherited);
    m_hatchFillSettings->GetPatternField()->set_sensitivity(hasOwnPattern);
    m_hatchFillSettings->GetColorField()->set_sensitivity(hasOwnPattern);

    // A list that the builder already has is kept. It must be filled before the highlighting
    // below, which goes through it.
    if (GetHatchBuilder()->GetSectionViewHatches().empty()) {
        const std::set<Tag> ofComponent = Drawing::GetHatchTagListFromSameComponent(hatch);
        GetHatchBuilder()->SetSectionViewHatches({ ofComponent.begin(), ofComponent.end() });
    }
    HighlightSectionViewHatches(AppliesToAll());
}

// Reactions

void UICompCrosshatch::UpdateLook()
{
    if (m_hatchFillSettings->GetAngleField()->HasChanged())
        ProcessAngleForAssemblyCrossHatch();
    // Turning the toggle on brings more hatches under the current angle, so the angle is checked
    // again even though it has not changed.
    if (m_hatchFillSettings->HasEventOnApplyToAllFromSameComp()) {
        HighlightSectionViewHatches(AppliesToAll());
        ProcessAngleForAssemblyCrossHatch();
    }
}

void UICompCrosshatch::on_undo()
{
    HatchDialog::on_undo();
    // Undo can change whether the settings apply to all, so the highlighting is matched to the
    // toggle again.
    HighlightSectionViewHatches(AppliesToAll());
}

void UICompCrosshatch::Highlight(bool on) const
{
    HatchDialog::Highlight(on);
    if (AppliesToAll())
        HighlightSectionViewHatches(on);
}

void UICompCrosshatch::HighlightSectionViewHatches(bool on) const
{
    // The edited hatch is left out, so switching the toggle off does not take away its own
    // highlighting.
    for (const Tag hatch : GetHatchBuilder()->GetSectionViewHatches())
        if (hatch != GetEditedHatch())
            (on ? DSS_HILT_highlight_object : DSS_HILT_unhighlight_object)(hatch);
}

void UICompCrosshatch::ProcessAngleForAssemblyCrossHatch()
{
    if (!ERROR_check(GetHatchBuilder(), "hatchBuilder != NULL") || !GetEditedHatch())
        return;
    // A set, because the list of the component may contain the edited hatch too and it should be
    // handled once.
    std::set<Tag> hatches { GetEditedHatch() };
    if (AppliesToAll())
        std::ranges::copy(GetHatchBuilder()->GetSectionViewHatches(), std::inserter(hatches, hatches.end()));

    const double angle = m_hatchFillSettings->GetAngleField()->ask_value();
    std::optional<int> answer;
    bool notify = true;
    for (const Tag hatch : hatches) {
        // Hatches that already have this angle within tolerance lose nothing on an update, so
        // their views are not asked about.
        if (!SXE_is_xhatch_of_section(hatch)
            || std::abs(angle - ANN_ask_object_hatch_fill_preferences(hatch).angle) <= EQ_ask_number_tolerance())
            continue;
        const Tag view = HatchUtils::GetHatchView(hatch);
        AskTurnOffAssemblyCrosshatching(view, answer);
        if (!answer)
            m_warningMessageShown = true;
        // Must follow the question. After a yes, clocking is off and this call does nothing; after
        // a no, an angle of 30 lifts the restriction, while 45 leaves it on.
        RelaxRestrictedCrosshatchAngle(view, angle, notify);
    }
}

// One answer holds for all views.
void UICompCrosshatch::AskTurnOffAssemblyCrosshatching(Tag view, std::optional<int>& answer)
{
    constexpr int boxType = 1;
    if (!VIEW_ask_clocking(view))
        return;
    // The first view with clocking on puts the question; the answer then stays in the caller's
    // optional and is applied to later views without asking.
    if (!answer)
        answer = MT_user_controlled_message("Annotation_AssemblyCrosshatchingMessage", boxType,
            nat110("Assembly Crosshatching"),
            nat110("The Assembly Crosshatching option is on and the entered angle will be lost on view update.\nDo you "
                   "want to turn the Assembly Crosshatching option off?"),
            true, MT_buttons::yesAndNo);
    if (answer == UIFW_RESULT_okay)
        VIEW_set_clocking(view, false);
}

void UICompCrosshatch::RelaxRestrictedCrosshatchAngle(Tag view, double angle, bool& notify)
{
    if (!VIEW_ask_clocking(view) || !VIEW_ask_restrict_crosshatch_angle(view) || IsDiagonal(angle))
        return;
    VIEW_set_restrict_crosshatch_angle(view, false);
    // The exchange clears the flag as it reads it, so one alert is shown however many views are
    // changed in the pass.
    if (std::exchange(notify, false))
        UIFW_ask_uifw()->alert(ERROR_decode(angleRestrictionLifted));
}

// End

void UICompCrosshatch::BeforeCommit()
{
    // Checks the angle against the hatches of the whole component before the commit, unless an
    // earlier pass has set the flag.
    if (AppliesToAll() && !m_warningMessageShown)
        ProcessAngleForAssemblyCrossHatch();
}

}
