/*
 * Moves an annotation to another view and decides whether it may go there. A newly chosen view
 * first updates the leaders, then the annotation, whose associative origin is dissolved, then the
 * annotations aligned to it, and at the end the preview is marked for a full restart. The same
 * file frees or renews the origin in the builder when the display style changes or a leader is
 * added. The builder is optional throughout, and changes to it are journalled.
 */
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "common/model_update.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/associativity.h"
#include "host/blocks/placement/drafting_view_selection.h"
#include "host/controls/group.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/interfaces/origin_and_leaders.h"

namespace Quor::AnnotUI {

namespace {

ANNOT_annotation* FindAnnotation(Tag annotation) { return OM::TagToTypedPointer<ANNOT_annotation>(annotation); }

// Alignment to an annotation ends when that one goes to another view. What stood on it stays where it is, and the first
// one of each row becomes the base of its row.
void ReleaseAlignedAnnotations(const ANNOT_annotation& moved)
{
    // The list may also hold annotations that are tied in other ways; the switch leaves those as
    // they are.
    std::vector<Tag> annotations;
    Annot::AssociativityUtils::GetAnnotationsToObject(moved.GetTag(), annotations);
    for (const Tag tag : annotations) {
        ANNOT_annotation& annotation = *FindAnnotation(tag);
        // Read before the release, because KeepAngle needs the angle that applied while the
        // annotation was still aligned.
        const std::optional<double> lentAngle = annotation.GetLentAngle();
        switch (ANN_ORIGIN_ask_associative_origin_type(tag)) {
        case originHorizontal:
        case originVertical:
        case originOffsetCharacter:
        case originAtMargin:
            // A journalled annotation has to be released through the journal, or a replay would
            // leave it aligned.
            if (annotation.IsJournalled())
                Annot::Origin::JournalRemoveAssociativeOrigin(tag);
            else
                annotation.RemoveAssociativeOrigin();
            Annot::AssociativityUtils::KeepAngle(annotation, lentAngle);
            break;
        default: break;
        }
    }
}

// The view that a leader points into: the only one that shows its object, or else the member view of the pick.
Tag FindViewOfEnd(const SELECT_OBJECT_pick_s& end)
{
    if (const Tag view = ES_VDG_ask_first_view(end.object))
        return view;
    return VIEW_is_drafting_member(end.view) ? end.view : NULL_TAG;
}

// The views of what the annotation refers to.
std::set<Tag> FindHoldingViews(const ANNOT_annotation& annotation)
{
    std::set<Tag> views;
    for (int i = 0; i < annotation.GetNumLeaders(); i++)
        views.insert(FindViewOfEnd(annotation.GetLeaderDefinition(i).GetTerminator()));
    // Associated objects count only when there are no leaders. They are numbered from 1, the
    // leaders from 0.
    if (annotation.GetNumLeaders() == 0)
        for (int n = 1; n <= annotation.GetNumAssociatedObjects(); n++)
            views.insert(ES_VDG_ask_first_view(annotation.GetNthAssociatedObject(n)));
    // Ends without a view were entered as NULL_TAG, which must not count as a view when the caller
    // looks at the size of the set.
    views.erase(NULL_TAG);
    return views;
}

// Symbols that stand on the annotation with a datum leader keep it in its view.
bool CarriesDatumSymbols(Tag annotation)
{
    std::vector<Tag> annotations;
    Annot::AssociativityUtils::GetAnnotationsToObject(annotation, annotations);
    return std::ranges::any_of(annotations, [=](Tag symbol) {
        const Annot::LeaderList leaders(FindAnnotation(symbol));
        // Both conditions must hold for the same leader: a symbol tied by another type of leader
        // doesn't keep the annotation in its view.
        return std::ranges::any_of(leaders.GetLeaderList(), [=](const Annot::LeaderDefinition& leader) {
            return leader.GetTerminatorObject() == annotation && leader.GetLeaderType() == leaderDatum;
        });
    });
}

// An annotation without a view, with a locked view or with datum symbols on it has to stay.
bool CanChangeView(const ANNOT_annotation& annotation)
{
    const Tag view = ES_VDG_ask_first_view(annotation.GetTag());
    if (!view || annotation.IsViewLocked() || CarriesDatumSymbols(annotation.GetTag()))
        return false;
    if (VIEW_ask_type(view) != VIEW_sheet)
        return true;
    // From the sheet it may go only if it refers to nothing in a view or to a single member view.
    // Leaders into two different views give a set of two, and the annotation stays on the sheet.
    const std::set<Tag> holding = FindHoldingViews(annotation);
    return holding.empty() || (holding.size() == 1 && VIEW_ask_type(*holding.begin()) != VIEW_sheet);
}

}

// Cuts the tie to the associated object but keeps the type in the given definition. The origin
// point is written back after the definition, so that the builder holds an explicit place.
void UICompOrigin::FreeOrigin(Annot::OriginBuilder& builder, Annot::OriginDefinition definition)
{
    definition.associatedObject = NULL_TAG;
    JournalledBuilder().SetDefinition(&builder, definition);
    JournalledBuilder().SetOriginPoint(&builder, builder.GetOriginPoint());
}

void UICompOrigin::UpdateFromAnnotationView()
{
    m_updateReason = ANNOTATION_VIEW_CHANGED;
    ApplyAnnotationViewToPreviewObject(GetAnnotationView());
    UIFW_ask_uifw()->SetView(this, GetAnnotationView());
}

void UICompOrigin::ApplyAnnotationViewToPreviewObject(Tag chosenView)
{
    // No chosen view means the work view.
    const Tag view = chosenView ? chosenView : DSS_VIEW_ask_work_view();
    ANNOT_annotation* annotation = FindAnnotation(m_origin->GetPreviewAnnotation());
    if (!annotation)
        return;
    const Tag formerView = ES_VDG_ask_first_view(annotation->GetTag());
    // Choosing the present view again must not dissolve any alignment.
    if (formerView == view)
        return;
    // The leaders need both views, so they are updated while the annotation is still in the former
    // one.
    if (formerView && m_leaderComponent)
        m_leaderComponent->UpdateLeadersFromNewAnnotationView(view, formerView);

    // The annotation keeps its place on the sheet, and the builder hears of its new origin. It is let go only in the
    // new view: in the former one, the others of its stack would close up.
    m_origin->SetAnnotationView(view);
    annotation->RemoveAssociativeOrigin();
    if (Annot::OriginBuilder* builder = AskOriginBuilder()) {
        Annot::OriginDefinition definition = builder->GetDefinition();
        // A dragged origin is a bare position, which doesn't depend on anything in the former
        // view.
        definition.type = originDragged;
        FreeOrigin(*builder, definition);
    }
    ReleaseAlignedAnnotations(*annotation);
    m_completelyResetRubberOnNextRedraw = true;
    UpdateAtOnce(annotation->GetTag());
}

void UICompOrigin::SetAnnotationViewSensitivity(bool sensitive)
{
    // This is what the owner allows. UpdateAnnotationViewSensitivity combines it with what the
    // annotation itself permits, so the control can be off although this is true.
    m_annotationViewSensitivity = sensitive;
    m_annotationView->set_sensitivity(sensitive);
}

void UICompOrigin::UpdateAnnotationViewSensitivity()
{
    const ANNOT_annotation* annotation = FindAnnotation(m_origin->GetPreviewAnnotation());
    // Without an annotation, or while the group is hidden, the control keeps its last state.
    if (annotation && m_annotationViewGroup->ask_visibility())
        m_annotationView->set_sensitivity(m_annotationViewSensitivity && CanChangeView(*annotation));
}

void UICompOrigin::UpdateFromDisplayStyle(AnnRender::UPDATE_reason_type_e reason)
{
    Annot::OriginBuilder* builder = AskOriginBuilder();
    if (builder && reason != AnnRender::noReason)
        FreeOrigin(*builder, builder->GetDefinition());
}

// Renews an origin relative to the view once a leader ends on something that isn't merely a screen
// position. One such leader is enough; other types of origin are left alone.
void UICompOrigin::UpdateFromLeaderAdded(const Annot::GlueBuilderData& data)
{
    Annot::OriginBuilder* builder = AskOriginBuilder();
    ANNOT_annotation* annotation = FindAnnotation(m_origin->GetPreviewAnnotation());
    if (!builder || !annotation || builder->GetDefinition().type != originRelativeToView)
        return;
    const bool isTied = std::ranges::any_of(data.leaders.GetLeaderList(), [](const Annot::LeaderDefinition& leader) {
        return !Annot::AssociativityUtils::InferScreenPositionAssociativity(leader.GetTerminatorObject());
    });
    if (!isTied)
        return;
    // The old association goes first, then a new one is recorded from the same origin, so the
    // annotation doesn't move.
    annotation->RemoveAssociativeOrigin();
    m_origin->RecordAssociativeOrigin(*annotation, annotation->GetOrigin(), *builder);
}

}
