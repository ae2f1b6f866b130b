#include "host/annotation/dimension/dimension_object.h"

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/core/class_conversion.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/dimension/appended_text_builder.h"
#include "host/annotation/dimension/dimension_rules.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/dimension/dimension_text.h"
#include "host/annotation/dimension/linked_definition.h"
#include "host/annotation/dimension/sketches.h"
#include "host/annotation/text/text_size.h"
#include "host/automation/description.h"
#include "host/display/view_dependency.h"
#include "host/drawing/sheet_units.h"
#include "host/geometry/coordinate_systems.h"
#include "host/math/angles.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"

namespace Quor::Annot {

using namespace Math;

OM_SCHEMA(BaseDimension, OM::AbstractModelClass);
OM_SCHEMA(MeasurementDimension, OM::ModelClass);
OM_SCHEMA(BaseParallelDimension, OM::ModelClass);
OM_SCHEMA(PerpendicularDimension, OM::ModelClass);
OM_SCHEMA(BaseCylinderDimension, OM::ModelClass);
OM_SCHEMA(CircleDimension, OM::ModelClass);
OM_SCHEMA(BaseDiameterDimension, OM::ModelClass);
OM_SCHEMA(DraftPoint, OM::ModelClass);
OM_SCHEMA(AngleDimension, OM::AbstractModelClass);
OM_SCHEMA(BaseMinorAngleDimension, OM::ModelClass);
OM_SCHEMA(BaseMajorAngleDimension, OM::ModelClass);
OM_SCHEMA(BaseChamferDimension, OM::ModelClass);
OM_SCHEMA(CurveLengthDimension, OM::ModelClass);
OM_SCHEMA(ThicknessDimension, OM::ModelClass);

namespace {

double AskStyleOffset(const ANNOT_annotation& annotation, DimensionSetMethod method)
{
    return AskSetting<double>(annotation, method == chainSet ? "ChainOffset" : "BaselineOffset");
}

const Headless::Describer<MeasurementDimension> s_describer(
    [](const MeasurementDimension& dimension, Headless::Description& text) {
        if (!dimension.GetSubject())
            return;
        text.Show("measures", ClassTypeUtils::GetClassTypeName(dimension.GetClassType()));
        text.Show("value", dimension.GetValue());
        if (dimension.IsRetained())
            text.Show("retained", true);
        if (dimension.IsDriving())
            text.Show("driving", true);
        for (int n = 1; n <= dimension.GetNumAssociativities(); n++)
            text.Add("reference", dimension.GetAssociativity(n));
        text.Add("offset in its set", dimension.GetSetOffset());
    });

const Drawing::SheetScaler s_scaler([](const Drawing::DrawingSheet& sheet, const Displacement& scaling) {
    for (BaseDimension* dimension : OM::AskObjectsOfPart<BaseDimension>(sheet.GetOwningPart()))
        if (ES_VDG_is_dependent_in_view(dimension->GetTag(), sheet.GetTag()))
            dimension->ScaleReferences(scaling);
});

const DimensionDefinition& DefinitionOf(Tag dimension)
{
    static const DimensionDefinition none;
    const auto* asked = OM::TagToTypedPointer<MeasurementDimension>(dimension);
    return asked ? asked->GetDefinition() : none;
}

}

void Measurand::VisitObjects(const std::function<void(Tag)>& visit) const
{
    for (const ANNOT_associativity_s& reference : references)
        for (const Tag object : { reference.assoc_object_1, reference.assoc_object_2 }) {
            visit(object);
            if (OCC_is_occurrence(object))
                visit(OCC_ask_prototype_of_occ(object));
        }
    for (const Tag object : { direction, vectors[0], vectors[1], ordinateOrigin })
        visit(object);
}

bool Dimension::IsDirectedDimension(Tag dimension)
{
    return DefinitionOf(dimension).measurementType != generalMeasurement;
}
bool Dimension::IsCylindricalDimension(Tag dimension) { return DefinitionOf(dimension).classType == cylinderClass; }

ChamferOrientation Dimension::GetLinearChamferOrientation(Tag dimension)
{
    return DefinitionOf(dimension).measurand.chamferOrientation;
}

void Dimension::SetLinearChamferOrientation(Tag dimension, ChamferOrientation orientation)
{
    auto* chamfer = OM::TagToTypedPointer<BaseChamferDimension>(dimension);
    if (!chamfer)
        return;
    Measurand measurand = chamfer->GetDefinition().measurand;
    measurand.chamferOrientation = orientation;
    chamfer->Remeasure(measurand);
}

// BaseDimension

std::vector<BaseDimension::RetainedItem> BaseDimension::GetRetainedItems() const
{
    std::vector<RetainedItem> items;
    if (IsRetainedFromOrigin())
        items.push_back(retainedOrigin);
    if (HasLostAssociatedObjects())
        items.push_back(retainedAssociatedObjects);
    return items;
}

bool BaseDimension::IsItemRetained(RetainedItem item) const { return std::ranges::count(GetRetainedItems(), item) > 0; }

bool BaseDimension::IsReferenceDimension() const { return DIM_is_sketch_dimension(GetTag()) && !IsDriving(); }

Frame BaseDimension::GetFrame() const
{
    return { ES_VDG_ask_first_view(GetTag()), GetUndisplacedOrientation(), !IsMadeForPmi() };
}

Point3 BaseDimension::FromPlane(const Point3& point) const
{
    const Point3 zero = GetDisplacement()(Point3());
    const double height = Dot(Row(GetOrientation(), 2), GetOrigin() - zero);
    return zero + Transposed(GetOrientation()) * Vector3 { point.x, point.y, height };
}

bool BaseDimension::CanChangeSet() const
{
    return DimensionSet::Takes(baselineSet, GetClassType()) && !context && !IsInheritedPMI();
}

void BaseDimension::SetAppendedText(const AppendedText& texts)
{
    m_appendedText = texts;
    if (auto* builder = OM::TagToTypedPointer<AppendedTextBuilder>(m_editingBuilder);
        builder && builder->GetDimension() == this)
        builder->SetAppendedText(texts);
    UpdateExtent();
}

void BaseDimension::SetEditingBuilder(const AppendedTextBuilder& builder) { m_editingBuilder = builder.GetTag(); }

// MeasurementDimension

void MeasurementDimension::SetData(const GlueBuilderData& data)
{
    const auto* wanted =
        data.details == GetDetails() ? nullptr : dynamic_cast<const DimensionDefinition*>(data.details.get());
    if (!wanted)
        return Base::SetData(data);

    const double formerOffset = AskStyleOffset(*this, wanted->setMethod);
    m_definition = *wanted;
    m_appendedText = wanted->appendedText;
    if (const auto* linked = dynamic_cast<const LinkedDefinition*>(wanted))
        m_subject = linked->lastSubject;
    else
        ShiftSubject(GetDisplacement()(Point3()) - data.displacement(Point3()));
    Attach(wanted->measurand);
    Base::SetData(data);
    TakeSketch();
    TakeSet(*wanted, formerOffset);
}

void MeasurementDimension::ShiftSubject(const Vector3& way)
{
    if (way == Vector3() || !GetSubject())
        return;
    Subject subject = *GetSubject();
    for (Figure& figure : subject.figures)
        figure = Shifted(figure, GetOrientation() * way);
    m_subject = std::make_shared<const Subject>(std::move(subject));
}

void MeasurementDimension::Attach(const Measurand& measurand)
{
    m_definition.Edit().measurand = measurand;
    std::ranges::transform(measurand.references, m_anchors.Edit().begin(),
        [](const ANNOT_associativity_s& reference) { return Anchor(reference); });
    m_isPickedAnew.Edit().fill(false);
}

void MeasurementDimension::TakeSketch()
{
    auto* sketch = OM::TagToTypedPointer<SKET_sketch>(m_definition->driving.sketch);
    if (!sketch || context)
        return;
    auto* inSketch = OM::NewObject<SketchContext>();
    inSketch->owner = sketch;
    context = inSketch;
}

void MeasurementDimension::TakeSet(const DimensionDefinition& wanted, double formerOffset)
{
    DimensionSet* set = GetSet();
    const bool belongsToOne = DimensionSet::Takes(wanted.setMethod, GetClassType());
    if (set && belongsToOne)
        ChangeSet(*set, wanted.setMethod, formerOffset);
    else if (set)
        set->Remove(*this);
    else if (belongsToOne && wanted.dimensionOrSet != GetTag())
        JoinSet(wanted);
}

// The style of one member is that of all.
void MeasurementDimension::ChangeSet(DimensionSet& set, DimensionSetMethod method, double formerOffset)
{
    const double offset = AskStyleOffset(*this, method);
    if (set.GetMethod() == method && offset != formerOffset)
        set.SetOffset(offset);
    else if (set.GetMethod() != method && set.CanConvert(method))
        DimensionSet::Convert(&set, method)->SetOffset(offset);
}

void MeasurementDimension::JoinSet(const DimensionDefinition& wanted)
{
    m_setOffset = AskStyleOffset(*this, wanted.setMethod);
    if (DimensionSet* joined = DimensionSet::FindOrFound(wanted.dimensionOrSet, wanted.setMethod, m_setOffset))
        joined->Add(*this, wanted.nextInSet);
}

DimensionSet* MeasurementDimension::GetSet() const { return OM::TagToTypedPointer<DimensionSet>(m_set); }

void MeasurementDimension::LayOut(GrowingBox& lines)
{
    if (!FindRule(GetClassType()))
        return;
    FollowReferences();
    SetEntityType(RM_dimension, FindRule(GetClassType())->subtype);
    const TEXT_lines_s text = SurroundValue(GetValueText(), GetAppendedText());
    SetShownText(text, MeasureText(text, GetLettering(), GetOwningPart()));
    for (const Headless::Shape& line : GetLines())
        lines.Add(Headless::BoxAround(line));
}

void MeasurementDimension::FollowReferences()
{
    Measurand& measurand = m_definition.Edit().measurand;
    for (std::size_t i = 0; i < measurand.references.size(); i++)
        if (ANNOT_associativity_s& reference = measurand.references[i]; reference.assoc_object_1 && !IsLost(reference))
            reference.point = m_anchors->at(i).FindPoint(reference);

    Subject subject = See(measurand, GetFrame(), GetSubject());
    if (const ClassType fitting = FindClassFor(subject); fitting != GetClassType())
        m_definition.Edit().classType = fitting;
    m_isUnmeasurable = !CanMeasure(GetClassType(), subject);
    if (!m_isUnmeasurable)
        m_subject = std::make_shared<const Subject>(std::move(subject));
}

double MeasurementDimension::GetValue() const
{
    if (!GetSubject())
        return 0;
    const Point3 origin = ToPlane(GetOrigin());
    const std::optional<Layout> layout =
        GetSubject()->IsBroken() ? LayOutFrom(GetSubject()->Unbroken(), origin) : LayOutFrom(*GetSubject(), origin);
    return layout ? layout->value : 0;
}

UString MeasurementDimension::GetValueText() const { return ComposeValue(*this); }

int MeasurementDimension::GetNumAssociativities() const
{
    return static_cast<int>(std::ranges::count_if(m_definition->measurand.references, &ANNOT_associativity_s::IsSet));
}

ANNOT_associativity_s MeasurementDimension::GetAssociativity(int n) const
{
    return n >= 1 && n <= Measurand::mostReferences ? m_definition->measurand.references[n - 1]
                                                    : ANNOT_associativity_s();
}

int MeasurementDimension::GetNumTerminators() const
{
    return GetClassType() == foldedRadiusClass ? 1 : Base::GetNumTerminators();
}

bool MeasurementDimension::IsOfWholeLine() const
{
    return GetAssociativity(1).pointType == assocEndOfPickedLine
        && GetAssociativity(2).pointType == assocEndOfPickedLine;
}

void MeasurementDimension::SetAssociativity(int n, const ANNOT_associativity_s& associativity)
{
    Measurand measurand = m_definition->measurand;
    measurand.references.at(n - 1) = associativity;
    Remeasure(measurand);
}

bool MeasurementDimension::CanRemeasure(const Measurand& measurand) const
{
    return CanMeasure(GetClassType(), See(measurand, GetFrame(), GetSubject()));
}

void MeasurementDimension::Remeasure(const Measurand& measurand)
{
    if (!CanRemeasure(measurand))
        return;
    measurand.VisitObjects([this](Tag object) {
        if (auto* entity = OM::TagToTypedPointer<RM_entity>(object); entity && !IsAssociatedTo(object))
            Follow(*entity);
    });
    Attach(measurand);
    UpdateExtent();
    UPDATE_log_entity_to_update(GetTag());
}

void MeasurementDimension::ScaleReferences(const Displacement& scaling)
{
    for (ANNOT_associativity_s& reference : m_definition.Edit().measurand.references)
        reference = Scaled(reference, scaling);
    if (!GetSubject())
        return;
    Subject subject = *GetSubject();
    for (Figure& figure : subject.figures)
        figure = Scaled(figure, scaling);
    subject.scale *= scaling.GetScale();
    m_subject = std::make_shared<const Subject>(std::move(subject));
}

MeasurementDimension* MeasurementDimension::Convert(MeasurementDimension* dimension, ClassType classType)
{
    if (dimension->GetClassType() == foldedRadiusClass && classType != foldedRadiusClass)
        dimension->m_definition.Edit().measurand.references = { dimension->GetAssociativity(1) };
    dimension->m_definition.Edit().classType = classType;
    if (const int classId = FindRule(classType)->classId; classId != dimension->GetClassId())
        dimension = static_cast<MeasurementDimension*>(ConvertClass(dimension, classId));
    dimension->UpdateExtent();
    UPDATE_log_entity_to_update(dimension->GetTag());
    return dimension;
}

std::vector<BaseDimension::RetainedItem> MeasurementDimension::GetRetainedItems() const
{
    std::vector<RetainedItem> items = Base::GetRetainedItems();
    for (const int index : { 0, 1 })
        if (IsLost(GetAssociativity(index + 1)) && !m_isPickedAnew->at(index))
            items.push_back(index == 0 ? retainedFirstReference : retainedSecondReference);
    return items;
}

// Both ends of a line are lost together, and one pick of a line mends both.
void MeasurementDimension::SetReferenceEdited(int index)
{
    const Tag object = GetAssociativity(index + 1).assoc_object_1;
    for (int i = 0; i < Measurand::mostReferences; i++)
        if (object && GetAssociativity(i + 1).assoc_object_1 == object)
            m_isPickedAnew.Edit()[i] = true;
}

bool MeasurementDimension::HasLostAttachment() const
{
    return Base::HasLostAttachment() || m_isUnmeasurable || HasLostAssociatedObjects()
        || std::ranges::any_of(m_definition->measurand.references, IsLost);
}

PlaneFit MeasurementDimension::FitsPlane(const Matrix3& axes) const
{
    PlaneFit worst = FitsPlaneAlone(axes);
    if (const DimensionSet* set = GetSet())
        for (const Tag member : set->GetMembers())
            worst = std::min(worst, OM::TagToTypedPointer<MeasurementDimension>(member)->FitsPlaneAlone(axes));
    return worst;
}

bool MeasurementDimension::ReadsTheSameIn(const Matrix3& axes) const
{
    if (!GetSubject())
        return true;
    const Subject subject = SeeIn(GetDisplacement().GetInverse()(axes));
    const double tolerance = IsAngle(GetClassType()) ? EQ_ask_length_tolerance() : subject.First().shortest;
    return CanMeasure(GetClassType(), subject)
        && std::abs(FindRule(GetClassType())->layOut(subject, {})->value - GetValue()) <= tolerance;
}

Subject MeasurementDimension::SeeIn(const Matrix3& undisplacedAxes) const
{
    Frame frame = GetFrame();
    frame.axes = undisplacedAxes;
    return See(m_definition->measurand, frame);
}

PlaneFit MeasurementDimension::FitsPlaneAlone(const Matrix3& axes) const
{
    if (!GetSubject())
        return PlaneFit::trueSize;
    const Matrix3 own = GetDisplacement().GetInverse()(axes);
    const Subject subject = SeeIn(own);
    const PlaneFit fit = Read(FindClassFor(subject), subject, own).fit;
    return fit == PlaneFit::projected && IsReadAsDrawing(axes) ? PlaneFit::trueSize : fit;
}

// What is upright in one plane may lie level in another one. While a dialog makes the dimension, and infers its class,
// that follows.
ClassType MeasurementDimension::FindClassFor(const Subject& subject) const
{
    const ClassType own = GetClassType();
    const ClassType turned = own == horizontalClass ? verticalClass : own == verticalClass ? horizontalClass : own;
    const bool mayTurn = !IsJournalled() && IsAmong(turned, m_definition->candidates);
    return mayTurn && !CanMeasure(own, subject) && CanMeasure(turned, subject) ? turned : own;
}

// By itself the text stands in the middle, but on a line that was picked as a whole, at the place of the pick.
std::optional<LineOfText> MeasurementDimension::GetLineOfText() const
{
    const std::optional<Layout> layout = IsLinearDimension(GetTag()) ? GetLayout() : std::nullopt;
    if (!layout || layout->along == Vector3())
        return std::nullopt;
    const Point3 &start = layout->dimensionLine.points.front(), &end = layout->dimensionLine.points.back();
    const Point3 between = Middle(layout->terminators[0], layout->terminators[1]);
    const Point3 middle = start + layout->along * Dot(between - start, layout->along);
    const Vector3 reach = layout->along * std::min(Distance(middle, start), Distance(middle, end));
    return LineOfText { FromPlane(middle - reach), FromPlane(middle + reach),
        IsOfWholeLine() ? GetOrigin() : FromPlane(middle) };
}

// What is shown in one view alone lies there, wherever it was picked.
std::vector<SELECT_OBJECT_pick_s> MeasurementDimension::GetReferences() const
{
    std::vector<SELECT_OBJECT_pick_s> references;
    for (int n = 1; n <= GetNumAssociativities(); n++) {
        const ANNOT_associativity_s reference = GetAssociativity(n);
        SELECT_OBJECT_pick_s& seen = references.emplace_back();
        seen.object = reference.assoc_object_1;
        seen.view = reference.view;
        if (!AssociativityUtils::IsAnnotationAssocToMemberView(seen.object, seen.view))
            AssociativityUtils::IsDraftObjectAssocToMemberView(seen.object, seen.view);
    }
    return references;
}

// The kinds

bool BaseParallelDimension::ValidateDirection() const
{
    return !HasDirection()
        || SeeDirection(GetDefinition().measurand.direction, GetAssociativity(1).view, GetFrame()) != Vector3();
}

double BaseDiameterDimension::GetPlacementValue() const
{
    return GetSubject() ? Distance(ToPlane(GetOrigin()), GetSubject()->First().place) : 0;
}

double BaseDiameterDimension::GetLineAngle() const { return GetLayout().value_or(Layout()).angle; }

DraftPoint* AngleDimension::GetDraftPoint(int n) const
{
    const bool hasVector = n >= 1 && n <= m_draftPoints.GetCount() && GetDefinition().measurand.vectors[n - 1];
    return hasVector ? m_draftPoints.GetNth(n - 1) : nullptr;
}

void AngleDimension::LayOut(GrowingBox& lines)
{
    Base::LayOut(lines);
    const Measurand& measurand = GetDefinition().measurand;
    if (!measurand.vectors[0] && !measurand.vectors[1])
        return;
    for (int i = 0; i < std::ssize(measurand.vectors); i++) {
        if (i == m_draftPoints.GetCount())
            m_draftPoints.Append(OM::NewObject<DraftPoint>());
        m_draftPoints.GetNth(i)->SetIsVectorFlipped(measurand.isVectorFlipped[i]);
    }
}

BaseChamferDimension::Kind BaseChamferDimension::GetKind() const
{
    return AskSetting<bool>(*this, "ChamferWithLeader") ? withLeader : linear;
}

double BaseChamferDimension::GetChamferAngle() const { return ToDegrees(GetLayout().value_or(Layout()).angle); }

}

namespace Quor {

using namespace Annot;

bool DIM_is_dimension(Tag object) { return OM::TagToTypedPointer<BaseDimension>(object); }

bool IsLinearDimension(Tag dimension)
{
    const ClassType classType = ClassTypeUtils::GetClassType(dimension);
    return classType >= horizontalClass && classType <= cylinderClass;
}

bool DIM_NARROW_is_narrow_dimension(Tag dimension)
{
    const auto* linear =
        IsLinearDimension(dimension) ? OM::TagToTypedPointer<MeasurementDimension>(dimension) : nullptr;
    return linear && AskSetting<int>(*linear, "NarrowDisplay") != 0 && linear->GetSubject()
        && linear->GetValue() * linear->GetSubject()->scale < linear->GetBoxWidth() * linear->GetScale();
}

int DIM_ask_number_of_terminators(Tag dimension)
{
    const auto* asked = OM::TagToTypedPointer<BaseDimension>(dimension);
    return asked ? asked->GetNumTerminators() : 0;
}

void DIM_ask_nth_terminator_assoc(Tag dimension, int n, ANNOT_associativity_s* associativity)
{
    const auto* asked = OM::TagToTypedPointer<BaseDimension>(dimension);
    *associativity = asked ? asked->GetTerminator(n) : ANNOT_associativity_s();
}

Tag ANN_ASSOC_ask_assoc_obj(Tag annotation, int n)
{
    if (const auto* angle = OM::TagToTypedPointer<AngleDimension>(annotation); angle && angle->GetDraftPoint(n))
        return angle->GetDraftPoint(n)->GetTag();
    const auto* dimension = OM::TagToTypedPointer<BaseDimension>(annotation);
    return dimension && !IsLost(dimension->GetAssociativity(n)) ? dimension->GetAssociativity(n).assoc_object_1
                                                                : NULL_TAG;
}

bool ANN_DRFPT_is_draft_point(Tag object) { return OM::TagToTypedPointer<DraftPoint>(object); }

}
