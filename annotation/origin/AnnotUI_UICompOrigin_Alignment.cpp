/*
 * Keeps the alignment, anchor, orientation and leader controls of the origin block in step with
 * the rubberband that infers helplines. Two masks carry the state: m_visibleHelplineMask says
 * which toggles are offered, m_enabledHelplineMask which helplines may be inferred. A change of
 * alignment type runs through UpdateAlignmentTogglesFromType, which sets visibility first, then
 * sensitivity, then snapping, because each later step reads what the earlier ones have set. Other
 * setters here pass their value on to the selection block or to a control.
 */
#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/placement.h"
#include "host/blocks/placement/rubberband.h"
#include "host/controls/choice_field.h"
#include "host/controls/group.h"
#include "host/controls/toggles.h"
#include "host/display/views.h"
#include "host/interfaces/origin_and_leaders.h"

namespace Quor::AnnotUI {

namespace {

namespace Helpline = DraftingUI::Helpline;

// What only an associative alignment can keep up.
constexpr int dependentHelplines = Helpline::relativeToView | Helpline::relativeToGeometry;

}

const int UICompOrigin::s_usualHelplines =
    Helpline::horizontal | Helpline::vertical | Helpline::relativeToGeometry | Helpline::stacking | Helpline::snapPoint;
const int UICompOrigin::s_allHelplines =
    s_usualHelplines | Helpline::relativeToView | Helpline::dimensionLine | Helpline::margin;

// Ties each toggle to its helpline bits, so that the mask functions can loop over the rows instead
// of naming controls. The linear toggle stands for two bits: it is shown or set if either is in
// the mask, and hiding it clears both. A further row needs a larger array size.
std::array<UICompOrigin::AlignmentToggle, 7> UICompOrigin::AskAlignmentToggles() const
{
    return { {
        { m_dimensionLineAlignment, Helpline::dimensionLine, "Align to Dimension Line", "align_arrows" },
        { m_stackingAlignment, Helpline::stacking, "Stack Annotation", "anno_attach_anno" },
        { m_linearAlignment, Helpline::horizontal | Helpline::vertical, "Align Horizontal or Vertical",
            "align_text_horizontal" },
        { m_relativeToViewAlignment, Helpline::relativeToView, "Position Relative to View", "anno_relative_view" },
        { m_relativeToGeometryAlignment, Helpline::relativeToGeometry, "Position Relative to Geometry",
            "anno_relative_geometry" },
        { m_snapPointAlignment, Helpline::snapPoint, "Position at Snap Point", "anno_snap_point" },
        { m_virtualMarginAlignment, Helpline::margin, "Position on Margin", "pref_view" },
    } };
}

void UICompOrigin::SetAllowAlignment(bool allow)
{
    m_allowAlignment = allow;
    // The control shows Off while alignment is not allowed, but m_defaultAlignmentType keeps its
    // value and comes back when it is allowed again.
    m_autoAlignment->set_value(allow ? m_defaultAlignmentType.Get() : Off);
    UpdateAlignmentTogglesFromType();
}

bool UICompOrigin::GetAlignmentSensitivity() const { return m_alignment->ask_sensitivity(); }

void UICompOrigin::SetAlignmentSensitivity(bool sensitive) { m_alignment->set_sensitivity(sensitive); }

void UICompOrigin::HideAutoAlignment(bool hide)
{
    // Without alignment, or while its group is insensitive, the request is ignored in both
    // directions.
    if (m_allowAlignment && m_alignment->ask_sensitivity())
        m_autoAlignment->set_visibility(!hide);
}

void UICompOrigin::SetDefaultAlignmentType(AlignmentType type)
{
    m_defaultAlignmentType = type;
    m_autoAlignment->set_value(type);
    UpdateAlignmentTogglesFromType();
}

void UICompOrigin::UpdateAlignmentTogglesFromType()
{
    const bool isOn = m_defaultAlignmentType != Off && !m_showSelectionOnly;
    const bool isAssociative = m_defaultAlignmentType == Associative;
    m_alignment->set_visibility(m_allowAlignment && !m_showSelectionOnly);
    if (isOn)
        m_origin->EnableHelplines();
    else
        m_origin->DisableHelplines();
    HELPLINE_set_associative_origins_on_compute(AskRubberband(), isAssociative);
    HELPLINE_set_inferred_mask(AskRubberband(), m_enabledHelplineMask & (isAssociative ? ~0 : ~dependentHelplines));
    // When alignment is off, the toggles are hidden directly and not through the mask, so both
    // masks survive and the same set returns when it is switched on.
    if (isOn)
        SetVisibleHelplineMask(m_visibleHelplineMask);
    else
        for (const AlignmentToggle& alignment : AskAlignmentToggles())
            alignment.toggle->set_visibility(false);
    // Sensitivities come before snapping, since UpdateSnapping asks the snap point toggle whether
    // it is visible and sensitive.
    UpdateAllSensitivities();
    UpdateSnapping();
    m_origin->HandleSymbolPiercingAsPerAlignment();
}

void UICompOrigin::SetEnabledHelplineMask(int mask)
{
    m_enabledHelplineMask = static_cast<std::int16_t>(mask);
    HELPLINE_set_inferred_mask(AskRubberband(), mask);
    for (const AlignmentToggle& alignment : AskAlignmentToggles())
        alignment.toggle->set_value(mask & alignment.helplines);
}

void UICompOrigin::SetVisibleHelplineMask(int mask)
{
    m_visibleHelplineMask = static_cast<std::int16_t>(mask);
    for (const AlignmentToggle& alignment : AskAlignmentToggles()) {
        const bool isShown = mask & alignment.helplines;
        alignment.toggle->set_visibility(isShown);
        // A helpline whose toggle can't be seen must not go on being inferred. Showing the toggle
        // again doesn't put its bits back here.
        if (!isShown)
            UpdateHelplineMask(alignment.helplines, false);
    }
}

void UICompOrigin::UpdateHelplineMask(int helplines, bool on)
{
    // With 5 enabled and helplines 6, switching on gives 7 and switching off gives 1: bits outside
    // the argument stay as they are.
    const int mask = on ? m_enabledHelplineMask | helplines : m_enabledHelplineMask & ~helplines;
    m_enabledHelplineMask = static_cast<std::int16_t>(mask);
    HELPLINE_set_inferred_mask(AskRubberband(), mask);
}

void UICompOrigin::UpdateSnapping()
{
    // All these conditions have to hold, so this must run again after a change to the toggle's
    // value, visibility or sensitivity.
    if (m_allowAlignment && m_snapPointAlignment->ask_visibility() && m_snapPointAlignment->ask_sensitivity()
        && m_snapPointAlignment->ask_value())
        m_origin->EnableSnapping();
    else
        m_origin->DisableSnapping();
}

void UICompOrigin::UpdateAllSensitivities()
{
    const bool isFree = !Helpline::IsLockedToView(AskRubberband());
    // Off is not nonAssociative, so the dependent toggles stay sensitive under it, though they are
    // hidden then. Locking to a view disables them whatever the type.
    const bool canDepend = isFree && m_defaultAlignmentType != nonAssociative;
    for (UICOMP* control : std::initializer_list<UICOMP*> {
             m_autoAlignment, m_dimensionLineAlignment, m_stackingAlignment, m_linearAlignment })
        control->set_sensitivity(isFree);
    m_relativeToViewAlignment->set_sensitivity(canDepend && !VIEW_is_modeling_type(DSS_VIEW_ask_work_view()));
    m_relativeToGeometryAlignment->set_sensitivity(canDepend);
    m_snapPointAlignment->set_sensitivity(isFree && m_visibleHelplineMask & Helpline::snapPoint);

    // AllowsOriginTool judges the preview annotation, so without one the button is left as it is.
    if (m_origin->GetPreviewAnnotation())
        m_origin->SetOriginToolButtonSensitivity(m_allowAlignment && m_origin->AllowsOriginTool());
}

void UICompOrigin::JournalRelativeToGeometry()
{
    // An insensitive toggle counts as off even if it is still set. The builder is written only
    // when the value differs, which spares the journal an entry without effect.
    const bool isRelative = m_defaultAlignmentType == Associative && m_relativeToGeometryAlignment->ask_sensitivity()
        && m_relativeToGeometryAlignment->ask_value();
    Annot::OriginBuilder* builder = AskOriginBuilder();
    if (builder && builder->GetRelativeToGeometry() != isRelative)
        JournalledBuilder().SetRelativeToGeometry(builder, isRelative);
}

void UICompOrigin::LockToView()
{
    // The lock has to come first, because the sensitivities are worked out from it. Snapping and
    // the geometry setting then follow from the sensitivities, so this order carries the lock
    // through to the builder.
    Helpline::LockedToViewCb(AskRubberband());
    UpdateAllSensitivities();
    UpdateSnapping();
    JournalRelativeToGeometry();
}

void UICompOrigin::SetFollowCursorView() { m_origin->SetFollowCursorView(); }
void UICompOrigin::SetEnabledSnapPointMask(int mask) { m_origin->SetEnabledSnapPointMask(mask); }
void UICompOrigin::SetToggledSnapPointMask(int mask) { m_origin->SetToggledSnapPointMask(mask); }

void UICompOrigin::ResetShortList() { HELPLINE_reset_short_list(AskRubberband()); }

void UICompOrigin::SetEnabledAnchorTypeMask(int mask)
{
    m_enabledAnchorTypesMask = static_cast<std::int16_t>(mask);
    // The shift binds before the mask, so entry i is tested against bit i + 1 and bit 0 has no
    // entry. A mask of 6 shows entries 0 and 1 and hides entry 2, which needs 8.
    for (int i = 0; i < m_anchor->ask_num_items(); i++)
        m_anchor->set_enum_visibility(i, mask & 2 << i);
}

void UICompOrigin::SetHasAnchor(bool hasAnchor)
{
    m_hasAnchor = hasAnchor;
    m_anchor->set_visibility(hasAnchor);
}

void UICompOrigin::SetAnchorSensitivity(bool sensitive)
{
    if (m_hasAnchor)
        m_anchor->set_sensitivity(sensitive);
}

void UICompOrigin::SetHasOrientation(bool hasOrientation)
{
    m_hasOrientation = hasOrientation;
    ShowOrientation(hasOrientation);
}

// Acts only on a block that has an orientation, so taking back the hiding can't bring up a plane
// that SetHasOrientation has left out.
void UICompOrigin::HideOrientation(bool hide)
{
    if (m_hasOrientation)
        ShowOrientation(!hide);
}

void UICompOrigin::ShowOrientation(bool shown)
{
    m_planeGroup->set_visibility(shown);
    m_plane->set_visibility(shown);
}

void UICompOrigin::AllowPressDrag(bool allow) { m_origin->SetPressDragPermitted(allow); }

void UICompOrigin::AllowScreenPositionLeaders(bool allow) { m_origin->m_allowLeadersToScreenPosition = allow; }

void UICompOrigin::SetInferredLeaderSide(ANN_GBL_leader_orientation_t side)
{
    RUBBERBAND_leader_infer_method_t method = RUBBERBAND_side_of_leader_end;
    // Whatever is neither inferred nor left counts as right.
    if (side != leaderInferred)
        method = side == leaderLeft ? RUBBERBAND_always_left : RUBBERBAND_always_right;
    RUBBERBAND_set_leader_infer_method(AskRubberband(), method);
}

void UICompOrigin::ReconfigurePressDragFromLeaderType(int leaderOption)
{
    PLACEMENT_set_leader_option(AskRubberband(), leaderOption);

    const bool hasLeader = m_leaderComponent && m_leaderComponent->GetNumberOfDefinedLeaders() > 0;
    const bool isCentred = hasLeader && m_leaderComponent->IsDatumLeaderPresent();
    if (isCentred)
        m_anchor->set_value(Annot::anchorMiddleCenter);
    // A datum leader fixes the anchor at the middle centre. With dot-terminated leaders the anchor
    // is locked too but keeps its value, and without a defined leader it stays free.
    m_anchor->set_sensitivity(!isCentred && !(hasLeader && leaderOption == dotTerminatedLeaders));
}

void UICompOrigin::ManageRetainedSensitivities(Tag annotation, bool retained)
{
    // An annotation that is retained because of its origin keeps the selection as it is, so the
    // lost origin can still be picked anew.
    if (!Annot::Origin::IsRetainedFromOrigin(annotation))
        m_origin->set_sensitivity(!retained);
    for (UICOMP* control : std::initializer_list<UICOMP*> { m_alignment, m_planeGroup, m_plane, m_annotationViewGroup })
        control->set_sensitivity(!retained);
    // The loop has just made the view group sensitive without asking whether it may be; its own
    // rule has to follow to correct that.
    if (!retained)
        UpdateAnnotationViewSensitivity();
}

}
