#include "host/annotation/dimension/dimension_builder.h"

#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/dimension/dimension_inference.h"
#include "host/annotation/dimension/dimension_rules.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/annotation/dimension/plane_choice.h"
#include "host/annotation/dimension/sketches.h"
#include "host/annotation/text/text_symbols.h"
#include "host/display/views.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/features.h"
#include "host/object_model/schema.h"
#include "host/selection/snapping.h"

namespace Quor::Annot {

using namespace Math;

OM_SCHEMA(DimensionGlueBuilder, OM::AbstractModelClass);

namespace {

Frame FrameOf(const DimensionGlueBuilderData& data)
{
    return { data.view, data.planeMatrix, data.context != pmiDimension };
}

Subject SubjectOf(const DimensionGlueBuilderData& data) { return See(data.measurand, FrameOf(data)); }

// As unit vectors in space. An edge of which only a point was picked is none.
std::vector<Vector3> FindPickedEdges(const Measurand& measurand)
{
    std::vector<Vector3> edges;
    for (const ANNOT_associativity_s& reference : measurand.references) {
        const Headless::Shape shape = FindMeasuredShape(reference);
        if (reference.pointType == assocObject && shape.kind == Headless::ShapeKind::Line)
            edges.push_back(UnitOr(shape.end - shape.start));
    }
    return edges;
}

// The snap by which the user would pick this place.
INFER_PT_snap_type_t FindSnapType(const Headless::Shape& shape, const Point3& point)
{
    if (shape.kind == Headless::ShapeKind::Point)
        return INFER_PT_existing_point;
    if (Headless::IsFace(shape))
        return INFER_PT_on_face;
    const Geometry::CurveWrapper curve(shape);
    for (const auto& [fraction, type] :
        { std::pair(0.0, INFER_PT_start), { 1.0, INFER_PT_end }, { 0.5, INFER_PT_middle } })
        if (Coincide(curve.GetPoint(curve.ToParameter(fraction)), point))
            return type;
    return INFER_PT_on_curve;
}

}

ANNOT_associativity_s DimensionGlueBuilderData::GetNthAssociativity(int n) const
{
    return n >= 0 && n < numAssociativities ? measurand.references[n] : ANNOT_associativity_s();
}

std::vector<ANNOT_associativity_s> DimensionGlueBuilderData::GetAssociativities() const
{
    return { measurand.references.begin(), measurand.references.begin() + numAssociativities };
}

// Start

DimensionGlueBuilder::DimensionGlueBuilder()
{
    m_FirstAssociativity = OM::NewObject<SELECT_OBJECT>();
    m_AppendedText = OM::NewObject<AppendedTextBuilder>();
    m_Style->AddFamily<DimensionStyleBuilder>();
    m_Style->AddFamily<LineArrowStyleBuilder>();
}

void DimensionGlueBuilder::AddMeasurement(
    std::initializer_list<JA_DIMENSION_MEASUREMENT_BUILDER_MeasurementMethod> methods)
{
    for (const int method : methods)
        m_methodsOfKind |= DimensionMeasurementBuilder::GetMethodMask(method);
    m_Measurement = OM::NewObject<DimensionMeasurementBuilder>();
    m_Measurement->Start(m_methodsOfKind);
}

void DimensionGlueBuilder::AddDrivingValue()
{
    if (IsPmi())
        return;
    m_Driving = OM::NewObject<DrivingValueBuilder>();
    m_Driving->SetSketch(SKET_ask_active_sketch());
}

void DimensionGlueBuilder::AddAssociatedObjectsSets()
{
    if (IsPmi())
        m_AssociatedObjectsSets = OM::NewObject<AssociatedObjectsSetsBuilder>();
}

void DimensionGlueBuilder::AddParts() { m_Style->GetDisplayStyle()->parallelToScreenSupported = false; }

bool DimensionGlueBuilder::CanTakeOver(const ANNOT_annotation& annotation) const
{
    const auto* dimension = OM::Cast<const MeasurementDimension>(&annotation);
    return dimension && dimension->GetSubject() && IsAmong(dimension->GetClassType(), AskClassTypes())
        && (dimension->GetDefinition().measurand.callout == Callout::none
            || (m_Measurement && m_Measurement->IsAvailable(MethodCallout)));
}

void DimensionGlueBuilder::StartEdit()
{
    MeasurementDimension* dimension = GetDimension();
    const DimensionDefinition& definition = dimension->GetDefinition();
    for (int i = 0; i < GetNumAssociativities(); i++)
        GetNthAssociativityObject(i)->SetPick(MapAssociativityToPick(dimension->GetAssociativity(i + 1)));
    AnchorPicks();
    ResetEditedAssociativities();
    m_editedClass = dimension->GetClassType();
    m_AppendedText->SetDimension(dimension);
    if (m_Driving)
        m_Driving->StartEdit(*dimension);
    if (m_Measurement) {
        m_Measurement->Start(m_methodsOfKind);
        m_Measurement->SetMethod(DimensionMeasurementBuilder::GetMeasurementMethodFromObject(dimension->GetTag()));
        m_Measurement->SetSpecifyDirection(definition.measurand.direction);
        m_Measurement->SetDirection(definition.measurand.direction);
    }
    const DimensionSet* set = dimension->GetSet();
    m_formerSet = set ? FormerSet { set->GetMethod(), set->GetMembers() } : FormerSet();
    std::ranges::replace(m_formerSet.Edit().members, dimension->GetTag(), NULL_TAG);
    if (m_DimensionSet) {
        m_DimensionSet->SetMethod(m_formerSet->method);
        m_DimensionSet->GetDimensionOrSet()->SetPickedObject(OM_ask_object_tag(set));
        m_setOfOffset = NULL_TAG;
        TakeOffsetOfSet();
    }
    ReadDefinition(definition);
}

void DimensionGlueBuilder::LeaveSource()
{
    const bool measuresFromOrigin = GetDimension()->GetDefinition().measurand.ordinateOrigin;  // Which stays there
    if (!measuresFromOrigin && GoOverToOwnPart())
        AnchorPicks();
}

// What it holds

DimensionStyleBuilder* DimensionGlueBuilder::GetDimensionStyle() const
{
    return m_Style->GetFamily<DimensionStyleBuilder>();
}

DimensionKind DimensionGlueBuilder::GetDimensionKind() const
{
    if (IsPmi())
        return pmiDimension;
    return m_Driving && m_Driving->GetSketch() ? sketchDimension : draftingDimension;
}

MeasurementDimension* DimensionGlueBuilder::GetDimension() const
{
    auto* preview = OM::TagToTypedPointer<MeasurementDimension>(GetPreviewObjectTag());
    return preview ? preview : OM::Cast<MeasurementDimension>(AskObject());
}

DimensionGlueBuilderData DimensionGlueBuilder::GetGlueBuilderDataNoStyle() const
{
    DimensionGlueBuilderData data { .numAssociativities = GetNumAssociativities(),
        .context = GetDimensionKind(),
        .creationClassType = AskCreationClassType(),
        .view = m_Origin->AskView(),
        .origin = m_Origin->GetOriginPoint() };
    for (int i = 0; i < data.numAssociativities; i++)
        data.measurand.references[i] = GetAssociativity(i);
    AdaptCallout(data.measurand);
    if (m_Measurement && m_Measurement->GetMethod() == MethodParallel && m_Measurement->GetSpecifyDirection())
        data.measurand.direction = m_Measurement->GetDirection();
    CompleteMeasurand(data.measurand);
    data.measurand = AsMeant(data.measurand, GetClassTypeCandidates());

    if (IsPmi())
        data.plane = m_Origin->GetPlane()->GetCsysTag();
    if (data.plane)
        data.planeMatrix = AskAxesForReferences(data.plane);
    else if (data.view)
        VIEW_ask_matrix(data.view, data.planeMatrix);
    return data;
}

Matrix3 DimensionGlueBuilder::AskAxesForReferences(Tag plane) const
{
    Matrix3 axes;
    XFORM_ask_xform(plane, axes);
    return GetDisplacement().GetInverse()(axes);
}

void DimensionGlueBuilder::AdaptCallout(Measurand& measurand) const
{
    measurand.callout = Headless::FindHole(measurand.references[0].assoc_object_1) ? AskCallout() : Callout::none;
}

// Its class

std::vector<ClassType> DimensionGlueBuilder::AskClassTypes() const
{
    return m_Measurement->GetClassTypeListFromMethods();
}

ClassType DimensionGlueBuilder::ChooseVariant(ClassType classType) const { return classType; }

ClassType DimensionGlueBuilder::AskCreationClassType() const
{
    return ChooseVariant(
        m_Measurement ? m_Measurement->GetClassTypeOfMethod(m_Measurement->GetMethod()) : AskClassTypes().front());
}

std::vector<ClassType> DimensionGlueBuilder::GetClassTypeCandidates() const
{
    if (const ClassType prescribed = AskCreationClassType())
        return { prescribed };
    std::vector<ClassType> candidates = AskClassTypes();
    if (const auto method = static_cast<DimensionSetMethod>(m_DimensionSet ? m_DimensionSet->GetMethod() : noSet))
        std::erase_if(candidates, [=](ClassType classType) { return !DimensionSet::Takes(method, classType); });
    return candidates;
}

// inferredClass when the references give none.
ClassType DimensionGlueBuilder::FindClassType(const DimensionGlueBuilderData& data) const
{
    if (!SuitsMethod(data.measurand.references[0]))
        return inferredClass;
    const Subject subject = SubjectOf(data);
    const std::vector<ClassType> candidates = GetClassTypeCandidates();
    ClassType classType = m_editedClass;
    std::optional<Point3> place;
    if (const MeasurementDimension* dimension = GetDimension()) {
        const bool isChoiceOpen = candidates.size() > 1 && candidates != dimension->GetDefinition().candidates;
        classType = isChoiceOpen ? inferredClass : dimension->GetClassType();
        place = dimension->ToPlane(dimension->GetOrigin());
    }
    if (!IsAmong(classType, candidates) || !CanMeasure(classType, subject))
        classType = InferClass(subject, candidates, place ? &*place : nullptr);
    const ClassType variant = ChooseVariant(classType);
    return CanMeasure(variant, subject) ? variant : classType;
}

ClassType DimensionGlueBuilder::GetClassType(const DimensionGlueBuilderData& data) const
{
    const ClassType found = FindClassType(data);
    return found ? found : data.creationClassType;
}

// References

int DimensionGlueBuilder::GetNumAssociativities() const
{
    int count = 0;
    while (GetNthAssociativityObject(count))
        count++;
    return count;
}

SELECT_OBJECT* DimensionGlueBuilder::GetNthAssociativityObject(int n) const
{
    return n == 0 ? GetFirstAssociativity() : n == 1 ? GetSecondAssociativity() : nullptr;
}

ANNOT_associativity_s DimensionGlueBuilder::GetAssociativity(int n) const
{
    ANNOT_associativity_s associativity;
    InitAssociativityFromBuilder(GetNthAssociativityObject(n), associativity);
    if (!associativity.IsSet())
        return associativity;
    associativity = m_followedPicks.at(n).BringUpToDate(associativity);
    if (n == 0 && m_Measurement)
        associativity.partOccurrence = m_Measurement->GetPartOccurrence();
    return associativity;
}

void DimensionGlueBuilder::InitAssociativityFromBuilder(const SELECT_OBJECT* pick, ANNOT_associativity_s& associativity)
{
    associativity = pick ? MapPickToAssociativity(pick->GetPick()) : ANNOT_associativity_s();
}

ANNOT_associativity_s DimensionGlueBuilder::MapPickToAssociativity(const SELECT_OBJECT_pick_s& picked)
{
    ANNOT_associativity_s associativity {
        .assoc_object_1 = picked.object, .assoc_object_2 = picked.object2, .view = picked.view, .point = picked.point
    };
    if (picked.object)
        associativity.pointType =
            picked.object2 ? assocIntersection : MapSnapTypeToAnnotation(picked.snapType, picked.object);
    else if (picked.view)
        associativity.pointType = assocScreenPoint;
    return IsLost(associativity) ? ANNOT_associativity_s() : associativity;
}

SELECT_OBJECT_pick_s DimensionGlueBuilder::MapAssociativityToPick(const ANNOT_associativity_s& associativity)
{
    return { .snapType = MapSnapTypeToJA(associativity.assoc_object_1, associativity.point, associativity.pointType),
        .object = associativity.assoc_object_1,
        .view = associativity.view,
        .point = associativity.point,
        .object2 = associativity.assoc_object_2 };
}

ANNOT_assoc_point_type_e DimensionGlueBuilder::MapSnapTypeToAnnotation(int snapType, Tag)
{
    switch (snapType) {
    case JA_snap_object: return assocObject;
    case JA_snap_centre: return assocCentre;
    case JA_snap_tangent: return assocTangent;
    case JA_snap_end_of_picked_line: return assocEndOfPickedLine;
    case INFER_PT_intersection: return assocIntersection;
    default: return assocSnapPoint;
    }
}

int DimensionGlueBuilder::MapSnapTypeToJA(Tag object, const Point3& point, ANNOT_assoc_point_type_e pointType)
{
    switch (pointType) {
    case assocSnapPoint: return FindSnapType(FindMeasuredShape(object, point), point);
    case assocCentre: return JA_snap_centre;
    case assocTangent: return JA_snap_tangent;
    case assocIntersection: return INFER_PT_intersection;
    case assocEndOfPickedLine: return JA_snap_end_of_picked_line;
    default: return JA_snap_object;
    }
}

void DimensionGlueBuilder::Reevaluate()
{
    AnchorPicks();
    TakeOffsetOfSet();
}

// From now on they follow their objects.
void DimensionGlueBuilder::AnchorPicks() const
{
    for (int n = 0; n < GetNumAssociativities(); n++)
        GetAssociativity(n);
}

// A member has the offset of its set, once.
void DimensionGlueBuilder::TakeOffsetOfSet()
{
    const DimensionSet* set = m_DimensionSet ? m_DimensionSet->FindSet() : nullptr;
    if (!set || set->GetTag() == m_setOfOffset)
        return;
    m_setOfOffset = set->GetTag();
    if (set->GetMethod() == chainSet)
        GetDimensionStyle()->SetChainOffset(set->GetOffset());
    else
        GetDimensionStyle()->SetBaselineOffset(set->GetOffset());
}

bool DimensionGlueBuilder::IsAnyAssociativityEdited() const
{
    for (int i = 0; i < GetNumAssociativities(); i++)
        if (IsAssociativityEdited(i))
            return true;
    return false;
}

bool DimensionGlueBuilder::IsAssociativityEdited(int index) const
{
    const SELECT_OBJECT* pick = GetNthAssociativityObject(index);
    return pick && pick->GetLastPick() != m_uneditedPicks->at(index);
}

void DimensionGlueBuilder::ResetEditedAssociativities()
{
    for (int i = 0; i < GetNumAssociativities(); i++)
        if (IsAssociativityEdited(i))
            m_uneditedPicks.Edit()[i] = GetNthAssociativityObject(i)->GetLastPick();
}

bool DimensionGlueBuilder::UsesAnnotationAssociativity(int n) const
{
    return AskObject() && !IsAssociativityEdited(n - 1);
}

// Candidates

// A hole gives a callout, and nothing else does.
bool DimensionGlueBuilder::SuitsMethod(const ANNOT_associativity_s& first) const
{
    const int method = m_Measurement ? m_Measurement->GetMethod() : MethodInferred;
    if (!Headless::FindHole(first.assoc_object_1))
        return method != MethodCallout;
    return m_Measurement && m_Measurement->IsAvailable(MethodCallout)
        && (method == MethodCallout || method == MethodInferred);
}

bool DimensionGlueBuilder::DependsOnDimension(const ANNOT_associativity_s& reference) const
{
    return GetDimension() && DIM_is_dimension(reference.assoc_object_1)
        && Origin::HasCircularReference(reference.assoc_object_1, GetDimension()->GetTag());
}

bool DimensionGlueBuilder::Suits(
    DimensionGlueBuilderData data, int index, const std::vector<ClassType>& classTypes, bool withoutMatrix) const
{
    AdaptCallout(data.measurand);
    const ANNOT_associativity_s candidate = data.GetNthAssociativity(index);
    if (!candidate.IsSet() || DependsOnDimension(candidate) || (index == 0 && !SuitsMethod(candidate)))
        return false;
    if (const std::optional<bool> verdict = JudgeCandidate(data, index))
        return *verdict && SubjectOf(data).IsSeenAlike();
    return candidate.assoc_object_1
        && InferredDimensionService::MayPick(
            data.measurand, index, classTypes, data.context, withoutMatrix ? nullptr : &data.planeMatrix);
}

bool DimensionGlueBuilder::IsCandidateValid(int index, const ANNOT_associativity_s& candidate, bool withoutMatrix) const
{
    DimensionGlueBuilderData data = GetGlueBuilderDataNoStyle();
    auto& [first, second, third] = data.measurand.references;

    // What the inference has added to an object goes with the next pick.
    if (first.assoc_object_1 == second.assoc_object_1 && index == 0)
        second = {};
    if (first.pointType == assocEndOfPickedLine)
        first = InferredDimensionService::AskPickedLine(first);
    data.measurand.references.at(index) = candidate;
    return Suits(data, index, GetClassTypeCandidates(), withoutMatrix);
}

bool DimensionGlueBuilder::IsCandidateValidAfterFirst(
    int index, const ANNOT_associativity_s& first, const ANNOT_associativity_s& candidate, bool withoutMatrix) const
{
    DimensionGlueBuilderData data = GetGlueBuilderDataNoStyle();
    data.measurand.references[0] = first;
    data.measurand.references.at(index) = candidate;
    return Suits(data, index, GetClassTypeCandidates(), withoutMatrix);
}

bool DimensionGlueBuilder::IsAssociativityValidForType(const DimensionGlueBuilderData& data, int index,
    const ANNOT_associativity_s& associativity, ClassType classType, bool withoutMatrix) const
{
    DimensionGlueBuilderData tried = data;
    if (index == 0)
        tried.measurand.references = {};
    tried.measurand.references.at(index) = associativity;
    return Suits(tried, index, { classType }, withoutMatrix);
}

Reading DimensionGlueBuilder::ReadIn(const DimensionGlueBuilderData& data) const
{
    return Read(FindClassType(data), SubjectOf(data), data.planeMatrix);
}

std::vector<std::pair<Tag, int>> DimensionGlueBuilder::GetPossiblePlanesGivenGlueData(
    DimensionGlueBuilderData data, int currentPlaneType) const
{
    std::vector<PlaneOption> options;
    for (const std::pair<Tag, int>& plane : PlanePreviewUtils::ListPlanes(*m_Origin->GetPlane())) {
        Matrix3 axes;
        XFORM_ask_xform(plane.first, axes);
        data.planeMatrix = AskAxesForReferences(plane.first);
        const ClassType classType = FindClassType(data);
        if (const Reading reading = ReadIn(data); reading.fit != PlaneFit::none)
            options.push_back({ plane, axes, classType, reading });
    }
    KeepBestPlanes(options, FindPickedEdges(data.measurand), data.creationClassType);
    std::vector<std::pair<Tag, int>> planes;
    std::ranges::transform(options, std::back_inserter(planes), &PlaneOption::plane);
    if (currentPlaneType == planeTypeUserDefined && data.plane)
        planes.emplace_back(data.plane, planeTypeUserDefined);
    return planes;
}

// What it makes

bool DimensionGlueBuilder::IsComplete() const
{
    const DimensionGlueBuilderData data = GetGlueBuilderDataNoStyle();
    const bool hasAll = data.numAssociativities == 1 || data.GetNthAssociativity(1).IsSet();
    return data.GetNthAssociativity(0).IsSet() && (hasAll || FindClassType(data));
}

// 0 when the references give a dimension.
int DimensionGlueBuilder::FindFault(bool isNew) const
{
    DimensionGlueBuilderData data = GetGlueBuilderDataNoStyle();
    const bool isCircular = std::ranges::any_of(
        data.measurand.references, [this](const auto& reference) { return DependsOnDimension(reference); });
    if (AskObject() && m_Driving && m_Driving->PrePlacementValidation())
        return drivingValueIsIllegal;
    if (FindClassType(data) && !isCircular)
        return 0;
    if (data.creationClassType == thicknessClass)
        return noThickness;
    const Measurand& measurand = data.measurand;
    const auto isAlongView = [&](Tag direction) {
        return direction && SeeDirection(direction, measurand.references[0].view, FrameOf(data)) == Vector3();
    };
    if (isNew && (isAlongView(measurand.direction) || std::ranges::any_of(measurand.vectors, isAlongView)))
        return directionAlongView;
    if (isNew && measurand.direction)
        return directionIsUnusable;
    return isNew ? referencesGiveNoDimension : editGivesNoDimension;
}

void DimensionGlueBuilder::Check(bool isNew) const
{
    if (const int fault = FindFault(isNew))
        ERROR_raise(fault);
}

int DimensionGlueBuilder::Commit()
{
    const int code = Base::Commit();
    if (code != 0)
        return code;
    const AppendedText appended = m_AppendedText->GetAppendedText();
    for (const AppendedText::Text& text : appended.texts)
        AttachSymbolInstances(text.symbols, *static_cast<ANNOT_annotation*>(AskObject()));
    return 0;
}

int DimensionGlueBuilder::AskCommitStatus() const { return IsComplete() ? FindFault(!GetDimension()) : inputIsMissing; }

void DimensionGlueBuilder::CompleteData(GlueBuilderData& data) const
{
    const DimensionGlueBuilderData own = GetGlueBuilderDataNoStyle();
    auto definition = std::make_shared<DimensionDefinition>();
    definition->classType = GetClassType(own);
    definition->candidates = GetClassTypeCandidates();
    definition->measurand = own.measurand;
    definition->appendedText = m_AppendedText->GetAppendedText();
    if (m_Driving)
        definition->driving = m_Driving->GetDrivingValue();
    else if (GetDimension())
        definition->driving = GetDimension()->GetDefinition().driving;
    CompleteSet(*definition);
    definition->followsReferences = !m_AssociatedObjects || !m_AssociatedObjects->GetExplicitlySelected();
    if (m_AssociatedObjectsSets && m_AssociatedObjectsSets->GetInUse()) {
        definition->followsReferences = !m_AssociatedObjectsSets->GetExplicitlySelected();
        data.associatedObjects = m_AssociatedObjectsSets->AskObjects();
        data.keepsAssociatedObjects = true;
    }
    CompleteDefinition(*definition);
    data.details = std::move(definition);
}

// A member that others have deleted goes back to its place among those that are left.
void DimensionGlueBuilder::CompleteSet(DimensionDefinition& definition) const
{
    const MeasurementDimension* dimension = GetDimension();
    definition.setMethod = dimension && dimension->GetSet() ? dimension->GetSet()->GetMethod() : m_formerSet->method;
    if (m_DimensionSet) {
        definition.setMethod = static_cast<DimensionSetMethod>(m_DimensionSet->GetMethod());
        definition.dimensionOrSet = m_DimensionSet->GetDimensionOrSet()->GetPick().object;
    }
    if (dimension)
        return;
    const std::vector<Tag>& members = m_formerSet->members;
    const auto findLiving = [&](auto from) {
        const auto living = std::find_if(from, members.end(), DIM_is_dimension);
        return living == members.end() ? NULL_TAG : *living;
    };
    if (const Tag member = findLiving(members.begin()))
        definition.dimensionOrSet = member;
    definition.nextInSet = findLiving(std::ranges::find(members, NULL_TAG));
}

void DimensionGlueBuilder::AfterWrite(ANNOT_annotation& annotation)
{
    Base::AfterWrite(annotation);
    if (!MakesNew())
        m_editedClass = ClassTypeUtils::GetClassType(annotation.GetTag());
}

AnnotationKind DimensionGlueBuilder::AskKind(const GlueBuilderData& data) const
{
    const Rule* rule = FindRule(static_cast<const DimensionDefinition&>(*data.details).classType);
    return rule ? AnnotationKind { rule->classId, RM_dimension, rule->subtype } : AnnotationKind();
}

}
