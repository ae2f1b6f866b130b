/*
 * Decides which objects under the cursor may hold an annotation, start a drag or lend a snap point
 * while the annotation is placed or moved. AcceptsReference, AcceptsDrag and AcceptsSnap meet in
 * CanAlignTo, which leaves the answer to the rules in the annotation's own context if it has such
 * rules, and otherwise tests view and mirroring. Accepting is not free of effects:
 * AcceptsReference and AcceptsSnap align the rubberband at once, and AcceptsReference also leaves
 * a helpline candidate in m_helplineCandidate, which the next gesture uses up.
 */
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_HelplineReferences.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/placement/placement.h"
#include "host/blocks/placement/rubberband.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shape_tests.h"
#include "host/geometry/smart_points.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/design_in_context.h"
#include "host/system/trace.h"

namespace Quor::AnnotUI {

namespace {

// What an annotation with rules of its own may hang on, and what it also may in parts of one application.
const std::vector<SEL_filter_triple_s> kindsUnderRules { { RM_point, RM_any, 0 }, { 34, RM_any, 0 },
    { RM_annotation, RM_note, 0 }, { RM_annotation, RM_label, 0 }, { 232, 0, 0 } };
const std::vector<SEL_filter_triple_s> furtherKindsUnderRules { { 32, 1, 0 }, { 32, 2, 0 } };

// On a drawing, an annotation in a member view only aligns to what the same view shows.
bool SeesObject(Tag annotation, Tag object, Tag cursorView)
{
    const Tag drawing = Drafting::ContextUtils::GetActiveDrawing(Part::Context::GetCoreRootPartTag());
    Tag objectView = ES_VDG_ask_first_view(object);
    // An object that belongs to no view is counted to the member view under the cursor; without
    // such a view it stays without one and passes below.
    if (!objectView && VIEW_is_drafting_member(cursorView))
        objectView = cursorView;
    const Tag view = ES_VDG_ask_first_view(annotation);
    // An annotation in the drawing's own view may align to objects of whichever view, one in a
    // member view just to that view's objects. Without an active drawing the views don't matter.
    return !drawing || !objectView || view == objectView || view == DWG_ask_own_view(drawing);
}

// Notes and the like have no points to snap to; custom symbols have.
bool HasSnapPoints(Tag object)
{
    constexpr int withoutPoints = 139;
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(object, type, subtype);
    return type == RM_annotation ? subtype == RM_custom_symbol : type != withoutPoints;
}

Tag ToPrototype(Tag object) { return OCC_is_occurrence(object) ? OCC_ask_prototype_of_occ(object) : object; }

}

// Null stands for "no rules of its own" and covers a missing preview object as well as a context
// without this interface. Callers then fall back on the general tests.
Annot::IOriginHelperService* UICompOriginSelection::AskOriginRules() const
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_previewObject);
    return annotation ? dynamic_cast<Annot::IOriginHelperService*>(annotation->context.Get()) : nullptr;
}

bool UICompOriginSelection::AllowsOriginTool() const
{
    const Annot::TableManager* tables = Annot::TableManager::Find();
    if (tables && tables->IsMember(m_previewObject) && !tables->AllowsOriginTool(m_previewObject))
        return false;
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_previewObject);
    auto* rules = annotation ? dynamic_cast<Annot::IOriginToolService*>(annotation->context.Get()) : nullptr;
    return !SelIsTDPTableObject(m_previewObject) && (!rules || rules->AllowsOriginTool(m_previewObject));
}

void UICompOriginSelection::FilterAsRulesSay(Annot::IOriginHelperService& rules)
{
    constexpr int nonModellingKind = 2;
    // Clearing comes first, as it would otherwise wipe out what the lines below enable. The rules'
    // own types are added to the fixed kinds and don't replace them.
    SEL_disable_all_types(ask_filter());
    SEL_enable_filter_triples(ask_filter(), kindsUnderRules, true);
    const Tag part = CONTEXT_ask_work_part();
    // The part has to be of type 4 and of neither 3 nor 6: one that is both 4 and 6 gets the basic
    // kinds alone.
    if (AP_is_type(part, 4) && !AP_is_type(part, 3) && !AP_is_type(part, 6))
        SEL_enable_filter_triples(ask_filter(), furtherKindsUnderRules, true);
    std::vector<int> furtherTypes;
    rules.ListSelectableTypes(furtherTypes);
    SEL_enable_nonrm_types(ask_filter(), furtherTypes, nonModellingKind, true);
}

// No object means a free position, which is acceptable. The hybrid body test comes before the
// rules, so they can't let such an object in; once rules exist, their answer replaces the view and
// mirror tests.
bool UICompOriginSelection::CanAlignTo(Tag object) const
{
    if (!object)
        return true;
    if (!ModlUtils::IsHybridModelingEnabled() && ModlUtils::DoesInputTagBelongToHybridBody(object))
        return false;
    if (Annot::IOriginHelperService* rules = AskOriginRules())
        return rules->AcceptObject(m_previewObject, object);
    return !m_previewObject
        || (SeesObject(m_previewObject, object, GetSelectionContext()->view) && !Annot::Mirror::IsMirrored(object));
}

void UICompOriginSelection::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    const bool isPlacing = IsPreviewActive() || !GetUICompOrigin()->IsInEditMode();
    // The short circuit matters, since AcceptsReference changes the candidate and the alignment:
    // an object already refused must not touch them. While the point dialog collects its input,
    // objects serve the point and are not tested as references.
    if (isPlacing && !m_selectionUsingPointDialog)
        *accept = *accept && AcceptsReference(object);
    Base::filter(client, object, accept);
}

bool UICompOriginSelection::AcceptsReference(Tag object)
{
    // The tests look at the reference that stands for the object, whereas the candidate and the
    // alignment take the object itself.
    const Tag reference = AskHelplineReference(object);
    const HELPLINE_verdict_t verdict = HELPLINE_filter_cb(reference, m_rubberbandContext, GetSelectionContext());
    if (verdict == HELPLINE_refused || !CanAlignTo(reference))
        return false;
    // A verdict that is neither refusal nor helpline still accepts the object but clears the
    // candidate, so that gesture() doesn't align to an earlier one.
    m_helplineCandidate = verdict == HELPLINE_given ? object : NULL_TAG;
    if (m_helplineCandidate)
        AlignTo(m_rubberbandContext, object);
    return true;
}

void UICompOriginSelection::snap_filter(UIFW_git_client* client, Tag object, bool* accept)
{
    using Symbols = Annot::CustomSymbolUtil;
    const Tag symbol = Symbols::IsMemberOfSymbol(PMI::IPMIDesignInContextManager::AsWorkPartHasIt(object));
    // An associative hold on a piece of the moved symbol itself would make the annotation depend
    // on itself. Under another alignment type these pieces pass, and the base class is asked in
    // either case.
    if (symbol && GetUICompOrigin()->GetDefaultAlignmentType() == UICompOrigin::Associative
        && (symbol == m_previewObject || Symbols::IsInheritedCustomSymbol(symbol)
            || Symbols::IsAnnotationAssociatedToSymbolPiece(m_previewObject, symbol)))
        *accept = false;
    Base::snap_filter(client, object, accept);
}

void UICompOriginSelection::drag_filter(
    SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint, bool* accept)
{
    Base::drag_filter(selected, selection, hint, accept);
    *accept = *accept && AcceptsDrag(selected, selection, hint);
    if (RDEBUG_ask_flag("PLACEMENT - Component"))
        listUIprintf("Drag Filter Status: %s", *accept ? "TRUE" : "FALSE");
}

// An annotation that stands still can be dragged itself; while it follows the cursor, a press is the end of a leader.
bool UICompOriginSelection::AcceptsDrag(
    SEL_selected_object_s* selected, KZUI_selection_s* selection, GIT_presel_csr_hint_t* hint) const
{
    const Tag object = selected->object;
    if (!IsPreviewActive())
        return object == m_previewObject && UI_ORIGIN_default_drag_filter(selected, selection, hint);
    if (!CanAlignTo(object))
        return false;
    // Under rules, CanAlignTo has already put the object to them, so the leader tests below are
    // left out. An empty position still has to go through those.
    if (object && AskOriginRules())
        return true;
    const UICompLeader* leaders = GetUICompLeader();
    if (!leaders || !leaders->CanAddNewLeader()
        || !Annot::CustomSymbolUtil::IsCustomSymbolPieceAndAllowedForLeaderSelection(object))
        return false;
    const bool takesPress = m_pressDragPermitted
        ? DraftingUI::Placement::DragFilterForComponent(m_rubberbandContext, selected, selection, hint)
        : leaders->ask_visibility() && leaders->ask_sensitivity();
    const ANN_LEADER_type_t kind = Annot::LeaderData::MapToAnnLeaderType(leaders->GetLeaderTypeFromSelectedItem());
    // No object means a leader that ends at a screen position; PassesPress decides later whether
    // the leader type permits that.
    return takesPress && (!object || Annot::AssociativityUtils::CanEndLeader(object, kind));
}

bool UICompOriginSelection::AcceptsSnap(const INFER_PT_data_s& snap)
{
    Annot::IOriginHelperService* rules = AskOriginRules();
    // Both objects of the snap are tested by their prototypes, and one refusal is enough to drop
    // the snap. A missing one is skipped.
    for (const Tag object : { ToPrototype(snap.first.tag), ToPrototype(snap.second.tag) })
        if (object && !(rules ? rules->AcceptObject(m_previewObject, object) : HasSnapPoints(object)))
            return false;
    const Tag snapped = snap.first.tag;
    // From here on just the first object counts, and in its original form, as it is the one that
    // the rubberband aligns to.
    if (!CanAlignTo(snapped) || !Annot::AssociativityUtils::CanHoldOrigin(AskHelplineReference(snapped)))
        return false;
    AlignTo(m_rubberbandContext, snapped);
    return true;
}

}
