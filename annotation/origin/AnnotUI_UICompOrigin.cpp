/*
 * Runs the part of a dialog that places an annotation: its origin, alignment, anchor, plane and
 * annotation view. init creates the child blocks and takes over the state of the origin builder;
 * defaults are filled in next, and the two post-constructors bring controls, preview and placement
 * into line with them. Which groups show is decided in ConfigureToShowSelectionOnly, from the work
 * view, the builder and the caller's wish. The builder may be absent, so the methods test for it
 * before they use it.
 */
#include "annotation/origin/AnnotUI_UICompOrigin.h"

#include "annotation/origin/AnnotUI_AnchorOptions.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/choices.h"
#include "common/menu_items.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/plane_builder.h"
#include "host/blocks/placement/drafting_view_selection.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/placement.h"
#include "host/blocks/placement/rubberband.h"
#include "host/controls/choice_field.h"
#include "host/controls/group.h"
#include "host/controls/toggles.h"
#include "host/dialog/framework.h"
#include "host/display/views.h"
#include "host/drawing/broken_views.h"
#include "host/drawing/member_views.h"
#include "host/interfaces/origin_and_leaders.h"
#include "host/part/part_context.h"
#include "host/system/errors.h"
#include "host/system/localisation.h"
#include "host/system/text.h"

namespace Quor::AnnotUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompOrigin", "Drafting:Rapid Dimension->Origin->Alignment" };

// In binary, bits 1 to 9 are set and bit 0 is clear: 1024 - 2. That makes nine bits, as many as
// anchors has entries.
constexpr int allAnchors = 1022;

enum MenuItem { originToolItem = 10000, lockToViewItem = 10001 };

// A builder from another part is reported only at a checking level above 0; below that the
// difference passes silently.
void CheckPart(const Annot::OriginBuilder& builder)
{
    const Tag part = builder.ask_owning_part(), workPart = CONTEXT_ask_work_part();
    if (ERROR_ask_checking_level() > 0 && part != workPart)
        ERROR_assertion_failed(
            STR_format("The part of the builder (%u) differs from the Core Work Part (%u).", part, workPart));
}

}

void UICompOrigin::init(OM::MethodicObject* object)
{
    Base::init(object);
    // The tree is created before the first use of a child, and the builder's state is taken over
    // last because it is written into children.
    create_tree(object, true);
    m_annotationView->SetStepStatus(UIFW_STEP_optional);
    if (const Annot::OriginBuilder* builder = AskOriginBuilder())
        StartOnBuilder(*builder);
}

const JA::OriginBuilder& UICompOrigin::JournalledBuilder() { return Journalled<JA::OriginBuilder>(); }

void UICompOrigin::StartOnBuilder(const Annot::OriginBuilder& builder)
{
    CheckPart(builder);
    // The mode is read first, since the origin's status and both rubberband settings below follow
    // it.
    m_isInEditMode = builder.IsEditing();
    // An edited annotation already has an origin, so the user needn't specify one before he can
    // apply.
    if (m_isInEditMode)
        m_origin->SetStepStatus(UIFW_STEP_satisfied);
    m_annotationView->SetCandidateViews(builder.GetModifiableViewsList());
    DraftingUI::Rubberband::AutoUpdateAutomaticBoundary(AskRubberband(), m_isInEditMode);
    DraftingUI::Rubberband::SetInBlockBasedEditMode(AskRubberband(), m_isInEditMode);
}

UICOMP* UICompOrigin::create_child_component(const OM::AttributeId& key)
{
    const Annot::OriginBuilder* builder = AskOriginBuilder();
    // The kind of plane block depends on the builder; without one the base creates the child.
    if (key == m_planeAttId && builder)
        return CreateAnnotationPlaneComponent(builder->GetPlaneKind());
    return Base::create_child_component(key);
}

void UICompOrigin::set_default_configuration()
{
    set_title("##38Origin");
    SetIndispensable();
    m_origin->SetIndispensable();
    m_autoPlacement->set_title("Place Automatically");

    m_autoAlignment->set_title("Auto Alignment");
    m_autoAlignment->set_titles({ Localize("AssociativeAlignmentTitle", "Associative"),
        Localize("NonAssociativeAlignmentTitle", "Non-associative"), Localize("OffAlignmentTitle", "Off") });
    m_autoAlignment->set_bitmaps({ "autoalign_associative", "autoalign_nonassociative", "autoalign_none" });

    // The order here is the order in the group: automatic alignment, then the toggles, then the
    // anchor.
    std::vector<UICOMP*> members { m_autoAlignment };
    for (const AlignmentToggle& alignment : AskAlignmentToggles()) {
        alignment.toggle->set_title(alignment.title);
        alignment.toggle->set_icon(alignment.bitmap);
        members.push_back(alignment.toggle);
    }
    members.push_back(m_anchor);

    m_anchor->set_title("Anchor");
    SetChoices(*m_anchor, anchors);

    const struct {
        UICOMP_group* group;
        const char* title;
        std::vector<UICOMP*> members;
    } groups[] = {
        { m_alignment, "Alignment", members },
        { m_planeGroup, "##01Orientation", { m_plane } },
        { m_annotationViewGroup, "Annotation View", { m_annotationView } },
    };
    // The groups start collapsed.
    for (const auto& [group, title, groupMembers] : groups) {
        group->set_title(title);
        group->set_members(groupMembers);
        group->set_group_expanded_state(false);
    }

    m_annotationView->set_snap_mask(SnapToAnyGeometry);

    SetEnabledAnchorTypeMask(allAnchors);
    SetEnabledHelplineMask(s_usualHelplines);
    SetVisibleHelplineMask(s_allHelplines);
}

void UICompOrigin::set_data_from_customer_default(PART_units units)
{
    // The preference counts from 1, the list of anchors from 0: position 5 becomes index 4,
    // "Middle Center". Values outside 1 to 9 fall back to index 0, "Top Left", and are reported as
    // well at a checking level above 0.
    const int position = ANN_GBL_ask_align_position();
    const bool isValid = position >= 1 && position <= static_cast<int>(std::size(anchors));
    if (!isValid && ERROR_ask_checking_level() > 0)
        ERROR_assertion_failed(STR_format("Invalid alignment position %d detected!", position));
    m_anchor->set_value(isValid ? position - 1 : 0);
    SetDefaultAlignmentType(ANNOT_ask_associative_alignment() ? Associative : nonAssociative);
    m_plane->set_data_from_customer_default(units);
}

void UICompOrigin::dialog_post_constructor(DLG_cb_data_s*)
{
    if (m_isInEditMode)
        m_origin->set_cue("Specify new origin location");
    m_autoAlignment->set_value(m_defaultAlignmentType);
    // Passing the present value changes no mode, but it makes the method work out all visibilities
    // for the first time.
    ConfigureToShowSelectionOnly(m_showSelectionOnly);
}

void UICompOrigin::CommandPostConstructor()
{
    // The preview context learns of the plane before the origin selection finishes its own
    // construction below.
    m_origin->UpdatePreviewContextWithNewPlane();
    UpdateAlignmentTogglesFromType();
    if (!m_isInEditMode)  // Opening an annotation doesn't change it
        JournalRelativeToGeometry();
    m_origin->CommandPostConstructor();
    PLACEMENT__set_annotation_plane_option(m_plane->GetPlaneMethod());
}

void UICompOrigin::ConfigureToShowSelectionOnly(bool only)
{
    // The button is touched only when the mode really changes. Everything after this is worked out
    // anew at each call, on which dialog_post_constructor relies.
    if (m_showSelectionOnly != only)
        m_origin->ask_button()->set_visibility(!only);
    m_showSelectionOnly = only;
    m_autoPlacement->set_visibility(CanPlaceAutomatically());
    UpdateAlignmentTogglesFromType();

    const Tag workView = DSS_VIEW_ask_work_view();
    const bool isOnSheet = VIEW_ask_type(workView) == VIEW_sheet;
    const bool isOnDrawing = isOnSheet || VIEW_is_drafting_member(workView);
    // In a member view of a drawing the annotation view is shown but can't be changed; that takes
    // the sheet itself as work view.
    AllowAnnotationView(isOnDrawing && !only);
    m_annotationView->set_sensitivity(isOnSheet && !only);

    const Annot::OriginBuilder* builder = AskOriginBuilder();
    // Without a builder the orientation counts as offered, so the work view and the mode alone
    // decide.
    const bool offersOrientation = !builder || builder->GetPlane()->GetOffersOrientation();
    SetHasOrientation(offersOrientation && !isOnDrawing && !only);
    // A plane that the user can't choose mustn't keep another setting out of sight. Where the
    // group is hidden merely because of a drawing or the mode, the chosen plane stays.
    if (!offersOrientation)
        m_plane->GetPlane()->set_value(UICompPlane::xcYcPlane);
}

void UICompOrigin::AllowAnnotationView(bool allow)
{
    const Annot::OriginBuilder* builder = AskOriginBuilder();
    // The group stays hidden without a builder, whatever the caller allows.
    m_annotationViewGroup->set_visibility(allow && builder && builder->HasAnnotationView());
}

void UICompOrigin::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    const UIFW_git_client* viewSelection = m_annotationView.Get();
    // Broken and locked views are refused for the annotation view alone; picks for other clients
    // go to the base unchanged.
    if (client == viewSelection
        && (Drawing::BrokenView::IsBroken(object) || Drawing::ViewMember::IsViewMemberLocked(object)))
        *accept = false;
    Base::filter(client, object, accept);
}

std::vector<DYN_POP_item_s> UICompOrigin::ListMenuItems()
{
    std::vector<DYN_POP_item_s> items;
    const Tag annotation = m_origin->GetPreviewAnnotation();
    // The menu is empty unless there is a previewed annotation and the user can both change its
    // origin and see the alignment group.
    if (m_showSelectionOnly || !annotation || !m_origin->ask_sensitivity() || !m_alignment->ask_visibility())
        return items;

    // The tool is queued and not started inside the menu's own callback.
    const auto launchTool = [this] { UIFW_ask_uifw()->QueueCall([this] { LaunchOriginTool(); }); };
    if (m_alignment->ask_sensitivity() && m_origin->AllowsOriginTool())
        items.push_back(
            { .label = "Origin Tool...", .icon = "anno_origin_assoc", .index = originToolItem, .action = launchTool });
    const bool isLocked = DraftingUI::Helpline::IsLockedToView(AskRubberband());
    // The item is meant for new annotations. While the lock is on it stays in the menu whatever
    // the type of origin, so its state remains visible; otherwise the origin must be relative to a
    // view.
    if (!m_isInEditMode && (isLocked || ANN_ORIGIN_ask_associative_origin_type(annotation) == originRelativeToView))
        items.push_back({ .type = DYN_POP_item_s::toggle,
            .state = isLocked ? DYN_POP_item_s::on : DYN_POP_item_s::off,
            .label = "Lock to View",
            .icon = "lock_to_view",
            .index = lockToViewItem,
            .action = [this] { LockToView(); } });
    return items;
}

void UICompOrigin::LaunchOriginTool() { m_origin->LaunchOriginTool(); }

// Count and items both come from ListMenuItems, so they agree as long as the dialog's state
// doesn't change between the two calls.
int UICompOrigin::ask_num_popup_items(GIT_popup_event_s*) { return static_cast<int>(ListMenuItems().size()); }

int UICompOrigin::ask_popup_items(GIT_popup_event_s*, DYN_POP_item_s** items)
{
    return WriteMenuItems(ListMenuItems(), items);
}

Tag UICompOrigin::GetAnnotationPlane() const
{
    const Annot::OriginBuilder* builder = AskOriginBuilder();
    // Without a builder there is no plane, and callers get 0.
    return builder ? builder->GetPlane()->GetCsysTag() : NULL_TAG;
}

Tag UICompOrigin::GetAnnotationView() const
{
    const Annot::OriginBuilder* builder = AskOriginBuilder();
    return builder ? builder->GetAnnotationView() : NULL_TAG;
}

}
