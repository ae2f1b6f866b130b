#include "host/annotation/core/origin_builder.h"

#include <algorithm>
#include <set>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/plane_builder.h"
#include "host/automation/journal.h"
#include "host/display/view_dependency.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor {

using namespace Math;

namespace {

enum OriginError {
    pointIsDead = Error::Code<1825000, "The point no longer exists.">,
    pointDependsOnAnnotation = Error::Code<1825001, "The point depends on the annotation itself.">,
    lastOriginError = 1825099,
};

ANNOT_annotation* FindAnnotation(Tag annotation) { return OM::TagToTypedPointer<ANNOT_annotation>(annotation); }

// Who stands on a member of a stack no longer does when that one moves.
bool IsLeftBy(OM::Object* object, const ANNOT_annotation* moved)
{
    const auto* annotation = OM::Cast<ANNOT_annotation>(object);
    return annotation && annotation->FindStackBase() == moved && moved->FindStackBase();
}

bool DependsOn(OM::Object* object, const ANNOT_annotation* annotation, std::set<OM::Object*>& visited)
{
    if (object == annotation)
        return true;
    if (!visited.insert(object).second)
        return false;
    return OM_for_all_referenced_objects(object, [&](OM::Object* referenced) {
        const bool isLeft = referenced == annotation && IsLeftBy(object, annotation);
        return !isLeft && DependsOn(referenced, annotation, visited) ? 1 : 0;
    }) != 0;
}

}

namespace Annot {

OM_SCHEMA(OriginBuilder, OM::ModelClass);

OriginBuilder::OriginBuilder()
{
    m_Origin = OM::NewObject<SELECT_OBJECT>();
    m_Plane = OM::NewObject<PlaneBuilder>();
}

std::vector<Tag> OriginBuilder::GetModifiableViewsList() const
{
    std::vector<Tag> modifiable;
    const Tag drawing = Drafting::ContextUtils::GetActiveDrawing(Part::Context::GetActiveRootPartTag());
    for (const VIEW_base* view : OM::AskObjectsOfPart<VIEW_base>(ask_owning_part()))
        if (drawing && !view->locked && (view->GetTag() == drawing || view->sheet == drawing))
            modifiable.push_back(view->GetTag());
    return modifiable;
}

void OriginBuilder::Start(bool isPmi)
{
    m_isPmi = isPmi;
    m_Anchor = ANN_GBL_ask_align_position() - 1;
    m_Plane->SetOffersOrientation(isPmi);
    const Tag view = DSS_VIEW_ask_work_view();
    if (!isPmi && !VIEW_is_modeling_type(view))
        m_usualView = view;
}

void OriginBuilder::ReadFrom(ANNOT_annotation& annotation)
{
    const GlueBuilderData data = annotation.GetData();
    SetObject(&annotation);
    SetOriginPoint(data.origin);
    m_Definition = data.originDefinition;
    m_Anchor = data.anchor;
    if (VIEW_is_drafting_member(data.view))
        m_AnnotationView = data.view;
    else
        m_usualView = data.view;
    m_RelativeToGeometry = data.relativeToGeometry;
    m_InferredFromLeader = data.inferredFromLeader;
    m_Plane->SetProjectOntoPlane(data.projectsOntoPlane);
    m_Plane->StartEdit(annotation);

    const bool isBase = !annotation.FindStackBase();
    m_firstAbove = OM_ask_object_tag(isBase ? annotation.FindNextInStack(true) : nullptr);
    m_firstBelow = OM_ask_object_tag(isBase ? annotation.FindNextInStack(false) : nullptr);
}

// What has left the stack stays behind, as each row does when the edit has sent its base to another view.
void OriginBuilder::CarryStack(ANNOT_annotation& annotation) const
{
    for (const auto& [first, above] : { std::pair(m_firstAbove.Get(), true), { m_firstBelow.Get(), false } }) {
        auto* member = OM::TagToTypedPointer<ANNOT_annotation>(first);
        if (member && member->GetOriginDefinition().type == originOffsetCharacter)
            member->StandOn(annotation, above);
    }
}

void OriginBuilder::WriteTo(GlueBuilderData& data) const
{
    data.origin = GetOriginPoint();
    data.originDefinition = m_Definition;
    data.anchor = m_Anchor;
    data.view = AskView();
    data.relativeToGeometry = m_RelativeToGeometry;
    data.inferredFromLeader = m_InferredFromLeader;
    data.planeMethod = m_Plane->GetMethodType();
    data.projectsOntoPlane = m_Plane->GetProjectOntoPlane();
    data.plane = m_Plane->GetOffersOrientation() ? m_Plane->GetCsysTag() : NULL_TAG;
}

void Origin::JournalRemoveAssociativeOrigin(Tag annotation)
{
    ANNOT_annotation* held = FindAnnotation(annotation);
    if (!held)
        return;
    if (JAM_is_recording())
        JAM::WriteEntry(
            { "OrvoOpen.Annotations.Annotation", "RemoveAssociativeOrigin", { JAM::DescribeObject(annotation) } });
    held->RemoveAssociativeOrigin();
}

bool Origin::IsRetainedFromOrigin(Tag annotation)
{
    const ANNOT_annotation* held = FindAnnotation(annotation);
    return held && held->IsRetainedFromOrigin();
}

bool Origin::IsOriginInferredFromLeader(const ANNOT_annotation* annotation)
{
    const Tag object = annotation->GetOriginDefinition().GetObject();
    const LeaderList leaders(annotation);
    return object && std::ranges::any_of(leaders.GetLeaderList(), [=](const LeaderDefinition& leader) {
        return leader.GetTerminatorObject() == object;
    });
}

bool Origin::HasCircularReference(Tag candidate, Tag annotation)
{
    const bool isShownByComponent = OCC_is_entity_occurrence(candidate);
    OM::Object* object = TAG_ask_pointer_of_tag(isShownByComponent ? OCC_ask_original_of_occ(candidate) : candidate);
    const ANNOT_annotation* asked = FindAnnotation(annotation);
    if (!object || !asked)
        return false;
    // What is tied to an annotation follows it. A new one has no followers yet, however long the row that it joins.
    std::set<OM::Object*> visited;
    return object == asked || (!asked->GetFollowers().empty() && DependsOn(object, asked, visited));
}

}

void JAUTL_ANN_record_annotation_origin(Tag annotation)
{
    if (const auto* moved = OM::TagToTypedPointer<ANNOT_annotation>(annotation); moved && JAM_is_recording())
        JAM::WriteEntry({ "OrvoOpen.Annotations.Annotation", "SetOrigin",
            { JAM::DescribeObject(annotation), JAM::Describe(moved->GetOrigin()) } });
}

int ANN_ORIGIN_ask_associative_origin_type(Tag annotation)
{
    const ANNOT_annotation* held = FindAnnotation(annotation);
    return held ? held->GetOriginDefinition().type : originDragged;
}

void ANN_ORIGIN_associate_to_point(Tag annotation, Tag point, Tag view, bool associative)
{
    ANNOT_annotation* moved = FindAnnotation(annotation);
    if (!moved)
        return;
    if (!TAG_ask_pointer_of_tag(point))
        ERROR_raise(pointIsDead, STR_format("Point %u is dead", point));
    if (Annot::Origin::HasCircularReference(point, annotation))
        ERROR_raise(pointDependsOnAnnotation, STR_format("Point %u depends on annotation", point));

    Point3 place;
    ES_ask_coordinates_of_point(point, place);
    moved->SetOrigin(view ? MAP_between_views(view, ES_VDG_ask_first_view(annotation), place) : place);
    moved->SetOriginDefinition(associative
            ? Annot::OriginDefinition { .type = originAtPoint, .relativePoint = point, .view = view }
            : Annot::OriginDefinition());
}

bool ANN_ORIGIN_is_ann_origin_error_code(int code) { return code >= pointIsDead && code <= lastOriginError; }

bool ANN_update_matrix_and_origin_based_on_annot_plane(Tag annotation)
{
    ANNOT_annotation* moved = FindAnnotation(annotation);
    return moved && moved->LieInPlane();
}

}
