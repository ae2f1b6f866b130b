/*
 * Keeps the PMI centerline dialogs in step with their builders and limits what may be associated.
 * FollowObjects compares the builder's records with those the dialog saw last, stores the new ones
 * and then adjusts handles and individual extensions. CenterlineAssociations passes the defining
 * objects on to the associated ones as differences, until the builder reports an explicit
 * selection by the user. The filters search stored associations to refuse an object that leads
 * back to the edited centerline. The state lives in dialog, block and builder; nothing is
 * remembered here between calls.
 */
#include "pmi/centerline/PMIUI_UICompCenterlineUtils.h"

#include <set>

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "host/annotation/centerline/region_queries.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/blocks/centerline/centerline_dialog_base.h"
#include "host/blocks/placement/edit_wrench.h"
#include "host/dialog/named_properties.h"
#include "host/display/views.h"
#include "host/interfaces/centerlines.h"
#include "host/interfaces/session.h"
#include "host/part/occurrences.h"
#include "host/pmi/attribute/tracking_properties.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_object.h"

namespace Quor::PMIUI {

using AnnotUI::UICompCenterline;

namespace {

bool IsPmiCenterline(Tag object) { return PMI_is_pmi(object) && ANN_CLINE_is_centerline(object); }

// Stored associations may form a ring, so each centerline is visited once.
bool LeadsTo(Tag centerline, Tag target, std::set<Tag>& visited)
{
    // Searches depth first and stops at the first hit. Say A is associated with B, and B with A
    // and C: looking for C from A enters B, skips A because the caller has put it into visited,
    // and then hits C.
    PMI_associated_objects_s associated;
    PMI_ask_associated_objects(centerline, associated);
    return std::ranges::any_of(associated.objects, [&](Tag object) {
        return object == target
            || (IsPmiCenterline(object) && visited.insert(object).second && LeadsTo(object, target, visited));
    });
}

// Pairs the name of a tracked property with the action that greys its controls, so that
// LockTrackedProperties can go through them in one loop.
struct LockedProperty {
    const char* name;
    void (*lock)(UICompCenterline& dialog, AnnotUI::UICompCenterlineSettings& settings);
};

// The controls of the last two are shown for center marks only.
constexpr LockedProperty s_lockedProperties[] {
    { "CenterlineGapSize", [](auto&, auto& settings) { settings.SetGapSensitivity(false); } },
    { "CenterlineCrossSize", [](auto&, auto& settings) { settings.SetSizeSensitivity(false); } },
    { "CenterlineExtensions",
        [](auto& dialog, auto& settings) {
            settings.SetExtensionSensitivity(false);
            settings.SetIndividualDistanceSensitivity(false);
            // The extension handles are greyed along with the controls, so that neither way of
            // changing the extensions stays open.
            for (UIFW_handle* handle : dialog.GetExtensionHandles())
                handle->set_sensitivity(false);
        } },
    { "CenterlineAngle",
        [](auto&, auto& settings) {
            settings.SetAssociativeAngleSensitivity(false);
            settings.SetAssociativeToggleSensitivity(false);
        } },
    { "CenterlineDisplayAsCenterPoint", [](auto&, auto& settings) { settings.SetShowCenterPointSensitivity(false); } },
};

CenterlineUtils::Change Compare(const Annot::AssociationRecords& before, const Annot::AssociationRecords& now)
{
    using enum CenterlineUtils::Change;
    // The count decides first: going from two records to three is an addition, whichever objects
    // they hold.
    if (now.size() != before.size())
        return now.size() > before.size() ? added : removed;
    constexpr auto object = &ANN_ASSOC_object_s::object;
    // At equal count just the tags are compared, and in order: a, b turned into b, a is a
    // replacement, while a new snap type alone is no change.
    return std::ranges::equal(now, before, {}, object, object) ? none : replaced;
}

// Where the records were that are gone, the last one first.
std::vector<int> FindRemoved(const Annot::AssociationRecords& before, const Annot::AssociationRecords& now)
{
    // Tag and snap type form the key together, so of two records for the same object with
    // different snap types one can go while the other stays. With a, b, c before and b now, the
    // result is 2, 0.
    std::set<std::pair<Tag, int>> present;
    for (const ANN_ASSOC_object_s& record : now)
        present.emplace(record.object, record.snapType);
    std::vector<int> removed;
    for (int i = static_cast<int>(before.size()) - 1; i >= 0; i--)
        if (!present.contains({ before[i].object, before[i].snapType }))
            removed.push_back(i);
    return removed;
}

// Each once.
std::vector<Tag> FindAssociated(const Annot::AssociationRecords& records)
{
    std::vector<Tag> associated;
    std::set<Tag> known;
    for (const ANN_ASSOC_object_s& record : Annot::WithoutLost(records))
        for (const Tag object : record.GetObjects()) {
            // A curve that bounds a region stands for that region, so two boundary curves of one
            // region yield a single entry. Other objects stand for themselves, and the order of
            // first appearance is kept.
            const Tag region = Annot::Boundary::GetRegionFromBoundaryCurve(object);
            if (known.insert(region ? region : object).second)
                associated.push_back(region ? region : object);
        }
    return associated;
}

std::vector<Tag> Without(std::vector<Tag> objects, const std::vector<Tag>& others)
{
    const std::set<Tag> leaving(others.begin(), others.end());
    std::erase_if(objects, [&](Tag object) { return leaving.contains(object); });
    return objects;
}

}

bool CenterlineUtils::IsAssociationCircularDependent(Tag selObjectTag, Tag curObjectTag)
{
    ERROR_check(selObjectTag != NULL_TAG, "selObjectTag != NULL_TAG");
    ERROR_check(curObjectTag != NULL_TAG, "curObjectTag != NULL_TAG");
    // An object of whatever kind is refused as its own association. Different objects can form a
    // circle only if both are PMI centerlines, so the search is spared otherwise.
    if (selObjectTag == curObjectTag)
        return true;
    if (!IsPmiCenterline(selObjectTag) || !IsPmiCenterline(curObjectTag))
        return false;
    std::set<Tag> visited { selObjectTag };
    return LeadsTo(selObjectTag, curObjectTag, visited);
}

void CenterlineUtils::RefuseDependent(const UICompCenterline& dialog, Tag object, bool* accept)
{
    // A new centerline has no tag that others could lead to, so nothing is refused for it. The
    // flag is never set to true here, which lets an earlier refusal stand.
    if (const auto* edited = dialog.GetEditedCenterline();
        edited && IsAssociationCircularDependent(object, edited->GetTag()))
        *accept = false;
}

void CenterlineUtils::FilterAssociation(const UICompCenterline& dialog, Tag object, bool* accept)
{
    const Tag original = OCC_ask_original_of_occ(object);
    UICompCenterline::SetInheritFilter(original, accept);
    // The search works on the original, not on the occurrence, because it compares tags with that
    // of the edited centerline.
    if (PMI_is_pmi(original))
        RefuseDependent(dialog, original, accept);
}

int CenterlineUtils::AskScope()
{
    return PMI::IPMIDesignInContextManager::IsDesignInContext() ? SEL_scope_work_part_in_context
                                                                : SEL_scope_work_part_only;
}

bool CenterlineUtils::IsInherited(const UICompCenterline& dialog)
{
    return PMI_INHERIT__is_inherited_pmi(OM_ask_object_tag(dialog.GetEditedCenterline()));
}

void CenterlineUtils::LockTrackedProperties(UICompCenterline& dialog)
{
    // Presupposes an edited centerline. If its source may be edited from both sides nothing is
    // greyed; otherwise each property is judged by itself, so one that is no longer tracked keeps
    // its controls.
    const Tag centerline = dialog.GetEditedCenterline()->GetTag();
    if (PMI::Inherit::GetAllowBidirectionalEdit(centerline))
        return;
    for (const auto& [name, lock] : s_lockedProperties)
        if (PMI::IsTrackedNonSemantic(centerline, name))
            lock(dialog, *dialog.GetSettings());
}

bool CenterlineUtils::FollowWorkView(
    UICompCenterline& dialog, AnnotUI::IViewDependencyConfig& configuration, OM::Object* object)
{
    const Tag view = DSS_VIEW_ask_work_view();
    ERROR_check(view != NULL_TAG, "view != NULL_TAG");
    // Configured on each call, also when the view is the same. The result tells only whether the
    // dialog has moved to another work view.
    configuration.ConfigureUIFW(&dialog, OM::Cast<ANNOT_annotation>(object));
    if (dialog.GetWorkView() == view)
        return false;
    dialog.SetWorkView(view);
    return true;
}

CenterlineUtils::Change CenterlineUtils::FollowObjects(UICompCenterline& dialog)
{
    Annot::CenterlineBuilder* builder = dialog.GetCenterlineBuilder();
    // Both are copies: the dialog's own list is overwritten a few lines below, while FindRemoved
    // still needs the former one.
    const Annot::AssociationRecords before = dialog.GetLastSelectedObjects(), now = builder->GetAssocObjectsList();
    const Annot::AssociationRecords handled = builder->GetHandledRecords();
    const Change change = Compare(before, now);
    dialog.UpdateLastSelectedObjects(now);
    // An addition leaves existing handles alone and appends the rest: with two handles and four
    // handled records, records 2 and 3 get new ones. Removal and replacement can shift places, so
    // there the handles are updated as a whole.
    if (change == Change::added)
        for (int i = dialog.GetAssociativityHandleCount(); i < std::ssize(handled); i++)
            dialog.AddAssociativityHandle(handled[i]);
    else if (change != Change::none)
        dialog.UpdateAllAssociativityHandles(handled);

    if (change == Change::removed && builder->GetSettings()->GetIndividualDistance())
        for (const int i : FindRemoved(before, now))
            if (const int entry = i + 1 - builder->CountWithoutHandle(); entry >= 1)
                Journalled<JA::CenterlineBuilder>().RemoveIndividualExtension(builder, entry);
    dialog.MatchIndividualExtensions();
    return change;
}

void CenterlineUtils::FocusOnLastHandle(UICompCenterline& dialog)
{
    if (const int count = dialog.GetAssociativityHandleCount())
        dialog.focus_notify(dialog.GetAssociativityHandle(count - 1), true);
}

void CenterlineUtils::RefreshHandlesForPlane(UICompCenterline& dialog)
{
    const Annot::AssociationRecords records = dialog.GetCenterlineBuilder()->GetHandledRecords();
    // Handles and handled records share their index, so one counter serves both.
    for (int i = 0; i < std::ssize(records); i++)
        if (records[i].type == ANN_ASSOC_object_s::intersection)
            dialog.UpdateAssociativityHandle(i, records[i]);
    if (AnnotUI::AssociativityHandle* current = dialog.GetCurrentHandle())
        current->Activate(true);
}

// The associated objects

CenterlineAssociations::CenterlineAssociations(UICompCenterline& dialog, AnnotUI::UICompAssociatedObjects& block)
    : m_dialog(dialog), m_block(block)
{}

Annot::AssociatedObjectsBuilder& CenterlineAssociations::GetBuilder() const
{
    return *m_dialog.GetCenterlineBuilder()->GetAssociatedObjects();
}

void CenterlineAssociations::Configure(UICOMP_group& group, const UString& title)
{
    group.set_members({ &m_block });
    group.set_group_expanded_state(false);
    UI::FW::SetStringProperty(&group, "Title", title);
    UI::FW::SetEnumProperty(&m_block, "StepStatus", UIFW_STEP_required);
}

bool CenterlineAssociations::IsUserSet() const { return GetBuilder().GetExplicitlySelected(); }

int CenterlineAssociations::GetCount() const { return static_cast<int>(m_block.GetObjects()->ask_picks().size()); }

void CenterlineAssociations::Follow(const Annot::AssociationRecords& records)
{
    if (IsUserSet())
        return;
    // Just the differences reach the builder: with a, b present and b, c wanted, a is removed, c
    // is added and b stays untouched. If both hold the same objects, nothing is journalled.
    const std::vector<Tag> present = m_block.GetSelectedObjects(), wanted = FindAssociated(records);
    const std::vector<Tag> gone = Without(present, wanted), missing = Without(wanted, present);
    const auto& journalled = Journalled<JA::SelectObjectList>();
    if (!gone.empty())
        journalled.RemoveObjects(GetBuilder().GetOrvoobjects(), gone);
    if (!missing.empty())
        journalled.AddObjects(GetBuilder().GetOrvoobjects(), missing);
    // The list was changed through the builder, so the block has to be told to show it.
    m_block.GetObjects()->refresh_dialog();
}

void CenterlineAssociations::StartEdit()
{
    m_block.SetAnnotation(m_dialog.GetEditedCenterline()->GetTag());
    if (m_dialog.IsEditingRetained() && GetCount() > 0)
        UI::FW::SetEnumProperty(&m_block, "StepStatus", UIFW_STEP_optional);
}

void CenterlineAssociations::RequireIfEmptied()
{
    // Takes back the optional status that StartEdit may have given.
    if (m_dialog.IsEditingRetained() && GetCount() == 0)
        UI::FW::SetEnumProperty(&m_block, "StepStatus", UIFW_STEP_required);
}

bool CenterlineAssociations::RequireUsersObjects()
{
    if (!IsUserSet() || m_dialog.IsEditingRetained())
        return false;
    // Set before okay is asked, so that the block is judged as a required step.
    UI::FW::SetEnumProperty(&m_block, "StepStatus", UIFW_STEP_required);
    return !m_block.okay();
}

}
