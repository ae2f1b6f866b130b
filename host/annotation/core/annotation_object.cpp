#include "host/annotation/core/annotation_object.h"

#include <algorithm>
#include <set>

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/core/test_controls.h"
#include "host/annotation/core/text_box.h"
#include "host/annotation/leader/foreshortening_symbols.h"
#include "host/annotation/leader/leader_geometry.h"
#include "host/automation/builder_copy.h"
#include "host/automation/journal.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/member_views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/shapes.h"
#include "host/math/angles.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/system/trace.h"

namespace Quor {

using namespace Math;
using Annot::Attachment;
using Annot::GlueBuilderData;
using Annot::LeaderDefinition;
using Annot::OriginDefinition;
using Annot::TextBox;

OM_SCHEMA(ANNOT_annotation, OM::ModelClass);

namespace {

double GetStyleLength(const ANN_GBL_all_annotation_prefs_t& style, const char* name)
{
    const Property::Value* value = style.values.Find(name);
    return value ? value->GetReal() : 0;
}

// The space in which an attachment moves: that of the view in which its object was picked, but views, and annotations
// that one of them alone shows, move on the sheet.
Tag FindSpace(Tag object, Tag pickedIn)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(object);
    const bool isOnSheet = OM::TagToTypedPointer<VIEW_base>(object) || (annotation && annotation->IsViewDependent());
    return isOnSheet ? NULL_TAG : MAP_ask_space_of_object(object, pickedIn);
}

bool HasLostView(const OriginDefinition& definition)
{
    return definition.GetObject() && Drawing::ViewMember::IsDeleted(definition.view);
}

// A motion as an annotation in another view sees it.
Vector3 MapMotion(const Vector3& motion, Tag from, Tag to)
{
    return MAP_between_views(from, to, ToPoint(motion)) - MAP_between_views(from, to, {});
}

// The part of a motion that the origin takes part in.
Vector3 HeldPart(ANN_ORIGIN_type_t type, const Vector3& motion, const Matrix3& orientation)
{
    if (type != originHorizontal && type != originVertical)
        return motion;
    const Vector3 held = Row(orientation, type == originHorizontal ? 1 : 0);
    return held * Dot(motion, held);
}

// The place of the point on which the origin stands, in the annotation's space.
std::optional<Point3> FindHoldingPoint(const ANNOT_annotation& annotation)
{
    const OriginDefinition& definition = annotation.GetOriginDefinition();
    if (definition.type != originAtPoint || !TAG_ask_pointer_of_tag(definition.relativePoint))
        return std::nullopt;
    Point3 place;
    ES_ask_coordinates_of_point(definition.relativePoint, place);
    const Tag ownView = ES_VDG_ask_first_view(annotation.GetTag());
    return definition.view ? MAP_between_views(definition.view, ownView, place) : place;
}

bool IsAlive(Tag object) { return OCC_ask_original_of_occ(object); }

std::set<Tag> FindHeldObjects(const GlueBuilderData& data)
{
    std::set<Tag> objects;
    OM::HeldObjects<GlueBuilderData>::Visit(data, [&](Tag object, bool) { objects.insert(object); });
    return objects;
}

const ANN_GBL_all_annotation_prefs_t& StyleOf(const GlueBuilderData& data)
{
    static const ANN_GBL_all_annotation_prefs_t plain;
    return data.style ? *data.style : plain;
}

}

int ANNOT_annotation::GetBuilderClassId() const { return m_data->values ? m_data->values->GetClassId() : 0; }

PMI_type_t ANNOT_annotation::GetPmiType() const
{
    if (GetEntityType() == RM_dimension)
        return PMI_TYPE_dimension;
    switch (GetEntitySubtype()) {
    case RM_label: return PMI_TYPE_label;
    case RM_id_symbol: return PMI_TYPE_id_symbol;
    case RM_gdt_symbol: return PMI_TYPE_feature_control_frame;
    case RM_custom_symbol: return PMI_TYPE_custom_symbol;
    default: return PMI_TYPE_note;
    }
}

const Property::Value* ANNOT_annotation::GetSetting(const char* name) const
{
    return StyleOf(m_data).values.Find(name);
}

GlueBuilderData ANNOT_annotation::GetData() const
{
    GlueBuilderData data = m_data;
    data.origin = m_origin;
    data.view = ES_VDG_ask_first_view(GetTag());
    return data;
}

void ANNOT_annotation::SetData(const GlueBuilderData& data)
{
    const GlueBuilderData former = m_data;
    m_data = data;
    SetEntityType(data.kind.type, data.kind.subtype);

    // A builder that goes on with the old place doesn't take the annotation back from where it has moved since.
    const bool isNew = !former.kind.classId;
    if (isNew || data.view != former.view)
        SetView(data.view);
    if (isNew || data.origin != former.origin || data.projectsOntoPlane != former.projectsOntoPlane)
        m_origin = data.origin;
    if (const OriginDefinition& hold = data.originDefinition; hold != former.originDefinition) {
        // It doesn't know either who has left the stack meanwhile.
        const bool isOutdated = hold.type == originOffsetCharacter && !TAG_ask_pointer_of_tag(hold.GetObject());
        if (isOutdated && FindStackBase(former.originDefinition))
            m_data.Edit().originDefinition = former.originDefinition;
        else
            AttachOrigin(former.originDefinition);
    }
    AttachLeaders(former.leaders.GetLeaderList());
    FollowNewObjects(FindHeldObjects(former));
    LieInPlane();
    UpdateExtent();
}

void ANNOT_annotation::AttachOrigin(const OriginDefinition& former)
{
    LeaveStack(FindStackBase(former));
    // Its own view takes the annotation along without any attachment.
    const Tag object = GetOriginDefinition().GetObject();
    const bool isHeld = HasAssociativeOrigin() && object != ES_VDG_ask_first_view(GetTag());
    m_originAttachment.Edit().Edit() = Attachment(isHeld ? object : NULL_TAG, m_origin);
    JoinStack();
}

void ANNOT_annotation::AttachLeaders(const std::vector<LeaderDefinition>& former)
{
    std::vector<Attachment>& attachments = m_leaderAttachments.Edit();
    std::vector<LeaderDefinition>& leaders = m_data.Edit().leaders.GetLeaderList();
    attachments.resize(leaders.size());
    for (std::size_t i = 0; i < leaders.size(); i++) {
        if (!leaders[i].id)
            leaders[i].id = std::min(0, std::ranges::min(leaders, {}, &LeaderDefinition::id).id) - 1;
        const SELECT_OBJECT_pick_s& end = leaders[i].GetTerminator();
        const bool goesOn = i < former.size() && end.object == former[i].GetTerminator().object
            && (end.point == former[i].GetTerminatorPoint() || end.point == attachments[i].GetTouchedPoint());
        if (goesOn)
            leaders[i].SetTerminatorPoint(former[i].GetTerminatorPoint());
        else
            attachments[i] = Attachment(end);
    }
}

void ANNOT_annotation::FollowNewObjects(const std::set<Tag>& known)
{
    for (const Tag object : FindHeldObjects(m_data)) {
        auto* entity = OM::TagToTypedPointer<RM_entity>(object);
        if (entity && entity != this && !known.contains(object))
            Follow(*entity);
    }
}

void ANNOT_annotation::Recompute()
{
    Attachment hold = m_originAttachment->Get();
    if (const Vector3 motion = hold.TakeMotion(); motion != Vector3() && !HasLostView(GetOriginDefinition())) {
        m_originAttachment.Edit().Edit() = hold;
        const OriginDefinition& definition = GetOriginDefinition();
        const Tag space = FindSpace(definition.GetObject(), definition.view);
        const Vector3 own = MapMotion(motion, space, ES_VDG_ask_first_view(GetTag()));
        m_origin = m_origin + HeldPart(definition.type, own, m_orientation);
    }
    for (int i = 0; i < GetNumLeaders(); i++) {
        const Tag view = m_data->leaders.GetLeaderList()[i].GetTerminatorView();
        if (Drawing::ViewMember::IsDeleted(view))
            continue;
        Attachment attachment = m_leaderAttachments->at(i);
        if (const Vector3 motion = attachment.TakeMotion(); motion != Vector3()) {
            m_leaderAttachments.Edit()[i] = attachment;
            LeaderDefinition& leader = m_data.Edit().leaders.GetLeaderList()[i];
            const Tag object = leader.GetTerminatorObject();
            leader.SetTerminatorPoint(leader.GetTerminatorPoint()
                + MapMotion(motion, FindSpace(object, view), MAP_ask_space_of_object(object, view)));
        }
    }
    StandInStack();
    LieInPlane();
    UpdateExtent();
}

void ANNOT_annotation::SetOrigin(const Point3& origin)
{
    m_origin = origin;
    UPDATE_log_entity_to_update(GetTag());
}

void ANNOT_annotation::SetOriginDefinition(const OriginDefinition& definition)
{
    const std::set<Tag> known = FindHeldObjects(m_data);
    const OriginDefinition former = GetOriginDefinition();
    m_data.Edit().originDefinition = definition;
    AttachOrigin(former);
    FollowNewObjects(known);
}

void ANNOT_annotation::SetOrientation(const Matrix3& orientation)
{
    m_orientation = orientation;
    UPDATE_log_entity_to_update(GetTag());
}

Tag ANNOT_annotation::GetPlane() const { return TAG_ask_pointer_of_tag(m_data->plane) ? m_data->plane : NULL_TAG; }

void ANNOT_annotation::SetPlane(Tag plane)
{
    const std::set<Tag> known = FindHeldObjects(m_data);
    m_data.Edit().plane = plane;
    FollowNewObjects(known);
    LieInPlane();
}

const Annot::PlaneBuilder* ANNOT_annotation::GetPlaneBuilder() const
{
    return OM::TagToTypedPointer<Annot::PlaneBuilder>(m_planeBuilder);
}

void ANNOT_annotation::SetPlaneBuilder(const Annot::PlaneBuilder& builder) { m_planeBuilder = builder.GetTag(); }

bool ANNOT_annotation::LieInPlane()
{
    const auto* plane = OM::TagToTypedPointer<XFORM_xform>(m_data->plane);
    if (!plane) {
        const Point3 onSheet = MAP_onto_sheet(ES_VDG_ask_first_view(GetTag()), m_origin);
        if (Coincide(onSheet, m_origin))
            return false;
        SetOrigin(onSheet);
        return true;
    }
    const Vector3 normal = Row(plane->matrix, 2);
    const auto heightOf = [&](const Point3& place) {
        return m_data->projectsOntoPlane ? Dot(place - plane->point, normal) : 0;
    };
    if (m_orientation == plane->matrix.Get() && std::abs(heightOf(m_origin)) <= EQ_ask_number_tolerance())
        return false;
    m_orientation = plane->matrix;
    const bool isInDialog = !IsJournalled() || GetPlaneBuilder();
    const Point3 given = isInDialog && m_origin == m_projection->to ? m_projection->from : m_origin;
    const Point3 place = FindHoldingPoint(*this).value_or(given);
    SetOrigin(place - normal * heightOf(place));
    m_projection = { place, m_origin };
    return true;
}

bool ANNOT_annotation::AcceptsPlane(Tag plane) const
{
    using Annot::PlaneFit;
    if (Annot::TestControls::IsPlaneRefused(GetTag(), plane))
        return false;
    if (plane == GetPlane() || IsInheritedPMI())
        return plane == GetPlane();
    const auto fitOf = [this](Tag asked) {
        Matrix3 axes;
        XFORM_ask_xform(asked, axes);
        return FitsPlane(axes);
    };
    const PlaneFit fit = fitOf(plane);
    if (fit != PlaneFit::projected || !Annot::GetRoot(GetOwningPart())->Offers(plane))
        return fit != PlaneFit::none;
    return std::ranges::none_of(Annot::PlanePreviewUtils::ListPlanes(*this),
        [&](const std::pair<Tag, int>& other) { return fitOf(other.first) == PlaneFit::trueSize; });
}

void ANNOT_annotation::SetView(Tag view)
{
    auto* shownIn = OM::TagToTypedPointer<VIEW_base>(view);
    if (ES_VDG_ask_first_view(GetTag()) == OM_ask_object_tag(shownIn))
        return;
    views.SetCount(0);
    if (shownIn) {
        views.Append(shownIn);
        m_orientation = shownIn->matrix;
    }
    UpdateExtent();
}

bool ANNOT_annotation::IsViewLocked() const
{
    return IsInheritedPMI() || Drawing::ViewMember::IsViewDependentObjectInLockedView(GetTag());
}

double ANNOT_annotation::GetAngle() const { return ToRadians(GetLetteringAngle()); }
double ANNOT_annotation::GetLetteringAngle() const { return m_lentAngle->value_or(GetLettering().angle); }

// Without its line or its base, the text stays as it is until the user gives it another place.
std::optional<double> ANNOT_annotation::FindLentAngle() const
{
    const std::vector<LeaderDefinition>& leaders = m_data->leaders.GetLeaderList();
    if (!leaders.empty() && leaders.front().GetLeaderType() == leaderFlag) {
        if (leaders.front().IsAssocRetained())
            return m_lentAngle;
        if (const std::optional<double> alongLine = Leader::FindFlagAngle(*this, leaders.front()))
            return ToDegrees(*alongLine);
    }
    if (GetOriginDefinition().type != originOffsetCharacter)
        return std::nullopt;
    const ANNOT_annotation* base = FindStackBase();
    return base ? ToDegrees(base->GetAngle()) : m_lentAngle.Get();
}

bool ANNOT_annotation::IsParallelToScreen() const
{
    const Property::Value* value = StyleOf(m_data).values.Find("ParallelToScreen");
    return value && value->GetLogical();
}

Point3 ANNOT_annotation::FromOrigin(const Point2& distance) const
{
    Point3 place = m_origin;
    ANNOT_translate_point(place, distance.x, distance.y, 0, m_orientation, GetScale());
    return place;
}

void ANNOT_annotation::SetShownText(const TEXT_lines_s& lines, const Point2& size)
{
    m_data.Edit().texts = std::make_shared<const std::vector<TEXT_lines_s>>(1, lines);
    m_data.Edit().size = size;
}

void ANNOT_annotation::UpdateExtent()
{
    m_lentAngle = FindLentAngle();
    GrowingBox box;
    LayOut(box);
    const TextBox text = FindTextBox(m_data, GetAngle());
    for (const double x : { text.low.x, text.high.x })
        for (const double y : { text.low.y, text.high.y })
            box.Add(FromOrigin({ x, y }));
    extent = Headless::Extent(box.Get());
}

Point3 ANNOT_annotation::GetBoxCorner() const
{
    const TextBox box = FindTextBox(m_data, GetAngle());
    return FromOrigin({ box.low.x, box.high.y });
}

double ANNOT_annotation::GetBoxWidth() const
{
    const TextBox box = FindTextBox(m_data, GetAngle());
    return box.high.x - box.low.x;
}

double ANNOT_annotation::GetBoxHeight() const
{
    const TextBox box = FindTextBox(m_data, GetAngle());
    return box.high.y - box.low.y;
}

double ANNOT_annotation::GetCharacterSize() const { return StyleOf(m_data).lettering.size; }

std::vector<TEXT_lines_s> ANNOT_annotation::GetTexts() const
{
    return m_data->texts ? *m_data->texts : std::vector<TEXT_lines_s>();
}

const ANN_GBL_lettering_s& ANNOT_annotation::GetLettering() const { return StyleOf(m_data).lettering; }

int ANNOT_annotation::GetLetteringFont() const { return StyleOf(m_data).lettering.font; }

double ANNOT_annotation::GetScale() const
{
    const auto* view = OM::TagToTypedPointer<VIEW_base>(ES_VDG_ask_first_view(GetTag()));
    if (!view)
        return 1;
    return view->sheet ? 1 / view->scale : DWG_ask_part_to_drawing_factor(view->GetTag());
}

int ANNOT_annotation::GetNumAssociatedObjects() const
{
    return static_cast<int>(std::ranges::count_if(m_data->associatedObjects, IsAlive));
}

Tag ANNOT_annotation::GetNthAssociatedObject(int n) const
{
    for (const Tag object : m_data->associatedObjects)
        if (IsAlive(object) && --n == 0)
            return object;
    return NULL_TAG;
}

bool ANNOT_annotation::IsAssociatedTo(Tag object) const { return object && FindHeldObjects(m_data).contains(object); }

bool ANNOT_annotation::HasLostAssociatedObjects() const
{
    return !m_data->associatedObjects.empty() && GetNumAssociatedObjects() == 0;
}

bool ANNOT_annotation::HasLostAttachment() const
{
    const std::vector<LeaderDefinition>& leaders = m_data->leaders.GetLeaderList();
    return IsRetainedFromOrigin() || HasLostView(GetOriginDefinition())
        || std::ranges::any_of(leaders, &LeaderDefinition::IsAssocRetained);
}

bool ANNOT_annotation::IsRetained() const { return HasLostAttachment() || Annot::TestControls::IsRetained(GetTag()); }

bool ANNOT_annotation::IsInheritedPMI() const
{
    const Annot::PMIServices* services = Annot::PMIServices::AskPMIServices();
    return services && services->IsInherited(GetTag());
}

bool ANNOT_annotation::InfersAssociatedObjects() const
{
    const Annot::PMIServices* services = Annot::PMIServices::AskPMIServices();
    return AllowsAssociatedObjects() && (!services || services->AskStack(GetTag()).size() < 2);
}

int ANNOT_annotation::FindLeader(int id) const
{
    const std::vector<LeaderDefinition>& leaders = m_data->leaders.GetLeaderList();
    const auto leader = std::ranges::find(leaders, id, &LeaderDefinition::id);
    return leader == leaders.end() ? -1 : static_cast<int>(leader - leaders.begin());
}

LeaderDefinition ANNOT_annotation::GetLeaderDefinition(int i) const
{
    return Leader::Settle(*this, m_data->leaders.GetLeaderList().at(i));
}

void ANNOT_annotation::SetLeaderDefinition(int i, const LeaderDefinition& definition)
{
    const GlueBuilderData former = m_data;
    m_data.Edit().leaders.GetLeaderList().at(i) = definition;
    AttachLeaders(former.leaders.GetLeaderList());
    FollowNewObjects(FindHeldObjects(former));
}

Leader::Route ANNOT_annotation::GetLeaderRoute(int i) const { return Leader::FindRoute(*this, GetLeaderDefinition(i)); }

bool ANNOT_annotation::IsTerminatorAssociationValid(int i) const
{
    return !m_data->leaders.GetLeaderList().at(i).IsAssocRetained();
}

void ANNOT_annotation::GetStubEndPoints(int i, Point3& annotationEnd, Point3& freeEnd) const
{
    const Leader::Route route = GetLeaderRoute(i);
    annotationEnd = route.segments.back().end;
    freeEnd = route.hasStub ? route.segments.back().start : annotationEnd;
}

bool ANNOT_annotation::CanHaveForeshortening() const
{
    const Tag view = ES_VDG_ask_first_view(GetTag());
    return view && !VIEW_is_modeling_type(view) && !GetSymbolLines().empty();
}

std::vector<Annot::SymbolLine> ANNOT_annotation::GetSymbolLines() const { return Annot::GetLeaderLines(*this); }

double ANNOT_annotation::GetForeshorteningWidth() const
{
    return GetStyleLength(StyleOf(m_data), "ForeshorteningWidth");
}

void ANNOT_annotation::GetLineArrowSettings(int& type, double& length1, double& length2) const
{
    const std::vector<LeaderDefinition>& leaders = m_data->leaders.GetLeaderList();
    type = leaders.empty() ? 0 : leaders.front().GetArrowheadType();
    length1 = GetStyleLength(StyleOf(m_data), "ArrowLength");
    length2 = GetStyleLength(StyleOf(m_data), "DotSize");
}

void ANNOT_translate_point(Point3& point, double dx, double dy, double dz, const Matrix3& matrix, double scale)
{
    point = point + Transposed(matrix) * Vector3 { dx * scale, dy * scale, dz * scale };
}

}

namespace Quor::Draft::DebugUtil {

void PrintObjectStr(Tag annotation, const char* text)
{
    listUIprintf("%s: %s", text, JAM::DescribeObject(annotation).c_str());
}

}

namespace Quor::Draft::Util {

bool IsValidObject(Tag object, int kind)
{
    constexpr int curvesAndPoints = 7;
    const Tag view = ES_VDG_ask_first_view(object);
    return kind == curvesAndPoints && OM::TagToTypedPointer<Headless::GeometricEntity>(object) && view
        && !VIEW_is_modeling_type(view);
}

}
