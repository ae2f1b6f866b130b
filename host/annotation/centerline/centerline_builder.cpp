#include "host/annotation/centerline/centerline_builder.h"

#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/passing_builder.h"
#include "host/automation/builder_copy.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"

namespace Quor::Drawing {

OM_SCHEMA(AssociativeAngleBuilder, OM::ModelClass);

void AssociativeAngleBuilder::Reset()
{
    m_Line->SetPickedObject(NULL_TAG);
    m_Evaluated = false;
}

}

namespace Quor::Annot {

OM_SCHEMA(CenterlineSettingsBuilder, OM::ModelClass);
OM_SCHEMA(CenterlineBuilder, OM::AbstractModelClass);
OM_SCHEMA(CircleCenterlineBuilder, OM::AbstractModelClass);
OM_SCHEMA(BaseBoltCircleCenterlineBuilder, OM::ModelClass);
OM_SCHEMA(BaseCenterMarkBuilder, OM::AbstractModelClass);
OM_SCHEMA(BaseCenterline3dBuilder, OM::AbstractModelClass);

namespace {

const Headless::LengthSetting s_extension(
    System::SettingKind::CustomerDefault, "Drafting_centerlineExtension", 3.0, 0.125);

}

CenterlineSettingsBuilder::CenterlineSettingsBuilder()
{
    RestoreDefaultSizes(NULL_TAG);
    m_InheritAngle = true;
    m_AssociativeAngle = OM::NewObject<Drawing::AssociativeAngleBuilder>();
}

void CenterlineSettingsBuilder::RestoreDefaultSizes(Tag part)
{
    const bool isInInches = PART_ask_units(part) == PART_inches;
    m_Gap = isInInches ? 0.0625 : 1.5;
    m_Size = isInInches ? 0.125 : 3.0;
    m_Extension = s_extension.Get(PART_ask_units(part));
}

// The objects

CenterlineBuilder::CenterlineBuilder()
{
    m_Objects = OM::NewObject<SELECT_OBJECT_LIST>();
    m_Plane = OM::NewObject<PlaneBuilder>();
    m_Settings = OM::NewObject<CenterlineSettingsBuilder>();
}

void CenterlineBuilder::StartEdit()
{
    CenterlineObject* edited = GetEditedCenterline();
    m_Plane->StartEdit(*edited);
    m_retained.Edit().clear();
    std::ranges::copy_if(edited->GetRecords(), std::back_inserter(m_retained.Edit()), &ANN_ASSOC_object_s::IsLost);
}

// What is lost has no object any more that would tell its place.
void CenterlineBuilder::LeaveSource()
{
    const Math::Displacement former = GetDisplacement();
    if (GoOverToOwnPart())
        m_retained = Displaced(m_retained, former);
}

AssociationRecords CenterlineBuilder::GetAssocObjectsList() const
{
    AssociationRecords records;
    for (const SELECT_OBJECT_pick_s& pick : m_Objects->GetAllPicks()) {
        if (const auto lost = std::ranges::find(m_retained.Get(), pick.object, &ANN_ASSOC_object_s::object);
            lost != m_retained->end() && lost->object2 == pick.object2) {
            records.push_back(*lost);
            continue;
        }
        const auto type = pick.object2 ? ANN_ASSOC_object_s::intersection : ANN_ASSOC_object_s::shape;
        records.push_back({ pick.object, pick.snapType, type, pick.object2, pick.point });
        records.back().Locate();
    }
    return records;
}

AssociationRecords CenterlineBuilder::GetHandledRecords() const
{
    AssociationRecords records = GetAssocObjectsList();
    records.erase(
        records.begin(), records.begin() + std::min<std::ptrdiff_t>(CountWithoutHandle(), std::ssize(records)));
    return records;
}

int CenterlineBuilder::Judge(const AssociationRecords& records) const
{
    return std::ranges::all_of(records, &ANN_ASSOC_object_s::IsLost) ? inputIsMissing : 0;
}

void CenterlineBuilder::validate()
{
    if (const int code = Judge(GetAssocObjectsList()))
        ERROR_raise(code);
}

std::vector<Tag> CenterlineBuilder::GetRetainedObjects() const
{
    std::vector<Tag> objects;
    std::ranges::transform(m_retained.Get(), std::back_inserter(objects), &ANN_ASSOC_object_s::object);
    return objects;
}

void CenterlineBuilder::RemoveRetainedAssociation(int record)
{
    if (record < 0 || record >= std::ssize(m_Objects->GetAllPicks()))
        return;
    const Tag object = m_Objects->GetAllPicks()[record].object;
    std::erase_if(m_retained.Edit(), [=](const ANN_ASSOC_object_s& lost) { return lost.object == object; });
    m_Objects->RemoveObjects({ object });
}

void CenterlineBuilder::SetRetainedObjectCount(int count)
{
    while (std::ssize(m_retained.Get()) > std::max(count, 0)) {
        m_Objects->RemoveObjects({ m_retained->back().object });
        m_retained.Edit().pop_back();
    }
}

// Sizes

void CenterlineBuilder::AddIndividualExtension(int entry, double distance)
{
    std::vector<double>& extensions = m_IndividualExtensions.Edit();
    const auto position = static_cast<std::size_t>(std::max(entry, 1) - 1);
    extensions.resize(std::max(extensions.size(), position), distance);
    extensions.insert(extensions.begin() + position, distance);
}

void CenterlineBuilder::RemoveIndividualExtension(int entry)
{
    if (std::vector<double>& extensions = m_IndividualExtensions.Edit(); entry >= 1 && entry <= std::ssize(extensions))
        extensions.erase(extensions.begin() + entry - 1);
}

double CenterlineBuilder::AskExtension() const
{
    return m_Settings->GetExtension() >= 0 ? m_Settings->GetExtension()
                                           : s_extension.Get(PART_ask_units(ask_owning_part()));
}

void CenterlineBuilder::InheritSettings(Tag centerline)
{
    const auto* source = OM::TagToTypedPointer<CenterlineObject>(centerline);
    if (!source)
        return;
    const auto other =
        StartPassingBuilder<CenterlineBuilder>(ask_owning_part(), centerline, IsPmi(), source->GetBuilderClassId());
    m_Settings->SetGap(other->m_Settings->GetGap());
    m_Settings->SetSize(other->m_Settings->GetSize());
    m_Settings->SetExtension(other->AskExtension());
}

// The centerline

Tag CenterlineBuilder::AskPlane() const
{
    const Tag chosen = m_Plane->GetCsysTag();
    const CenterlineObject* edited = GetEditedCenterline();
    if (!chosen || m_Plane->GetMethodType() == PlaneBuilder::userDefined || (edited && edited->IsInheritedPMI()))
        return chosen;
    const AssociationRecords records = GetAssocObjectsList();
    const auto fits = [&](Tag plane) {
        Math::Matrix3 axes;
        XFORM_ask_xform(plane, axes);
        return LiesFlat(records, GetDisplacement().GetInverse()(axes));
    };
    if (fits(chosen))
        return chosen;
    for (const auto& [plane, type] : PlanePreviewUtils::ListPlanes(*m_Plane))
        if (fits(plane))
            return plane;
    return GetPlaneAcross(ask_owning_part(), GetDisplacement()(*FindNormal(records)));
}

Math::Vector3 CenterlineBuilder::AskNormal() const
{
    const auto* plane = OM::TagToTypedPointer<XFORM_xform>(AskPlane());
    return Row(GetDisplacement().GetInverse()(plane ? plane->matrix.Get() : Math::Matrix3()), 2);
}

void CenterlineBuilder::CompleteData(GlueBuilderData& data) const
{
    auto details = std::make_shared<CenterlineDetails>();
    details->records = GetAssocObjectsList();
    details->crossSize = m_Settings->GetSize();
    AddDetails(*details);
    details->extensions.assign(details->hasCenterPoint, 0);
    if (m_Settings->GetIndividualDistance())
        std::ranges::copy(m_IndividualExtensions.Get(), std::back_inserter(details->extensions));
    details->extensions.resize(details->records.size(), AskExtension());

    data.origin = GetDisplacement()(details->records.empty() ? Math::Point3() : details->records.front().point);
    data.plane = AskPlane();
    data.planeMethod = m_Plane->GetMethodType();
    data.details = std::move(details);
}

std::vector<Tag> CenterlineBuilder::CreatePreviews()
{
    if (Judge(GetAssocObjectsList()))
        return {};
    std::vector<Tag> previews = IsSplit() ? CreateOneForEach() : std::vector { CreateObject(GetGlueBuilderData()) };
    std::erase(previews, NULL_TAG);
    return previews;
}

std::vector<Tag> CenterlineBuilder::CreateOneForEach()
{
    const auto single = StartPassingBuilder<CenterlineBuilder>(ask_owning_part(), NULL_TAG, IsPmi(), GetClassId());
    BuilderCopy(*this).WriteTo(*single);

    std::vector<Tag> centerlines;
    for (std::size_t i = 0; const SELECT_OBJECT_pick_s& pick : m_Objects->GetAllPicks()) {
        single->m_Objects->Clear();
        single->m_Objects->AddPick(pick);
        if (i < m_IndividualExtensions->size())
            single->SetIndividualExtensions({ m_IndividualExtensions.Get()[i++] });
        single->StartSingle(pick.object);
        centerlines.push_back(single->CreateObject(single->GetGlueBuilderData()));
    }
    return centerlines;
}

int CenterlineBuilder::Commit()
{
    if (!IsSplit())
        return Base::Commit();
    try {
        validate();
        const std::vector<Tag> centerlines = CreateOneForEach();
        if (std::ranges::count(centerlines, NULL_TAG))
            return inputIsMissing;
        SetObject(OM::TagToTypedPointer<CenterlineObject>(centerlines.back()));
        return 0;
    } catch (const Error::Exception& error) {
        return error.askCode();
    }
}

// Circles

int CircleCenterlineBuilder::Judge(const AssociationRecords& records) const
{
    const AssociationRecords living = WithoutLost(records);
    if (living.size() < CountFewestObjects() || (HasCenterPoint() && records.front().IsLost()))
        return inputIsMissing;
    const Math::Vector3 normal = AskNormal();
    const std::optional<BoltCircle> circle = BoltCircle::Fit(records, HasCenterPoint(), normal);
    if (!circle)
        return objectsGiveNoCenterline;
    const auto isOnIt = [&](const ANN_ASSOC_object_s& record) { return circle->GoesThrough(record.point, normal); };
    return std::all_of(living.begin() + HasCenterPoint(), living.end(), isOnIt) ? 0 : objectIsOffCenterline;
}

std::vector<Tag> CircleCenterlineBuilder::GetObjectsToDrop() const
{
    std::vector<Tag> objects;
    const Math::Vector3 normal = AskNormal();
    if (const auto circle = BoltCircle::Fit(GetAssocObjectsList(), HasCenterPoint(), normal))
        for (const ANN_ASSOC_object_s& record : WithoutLost(GetHandledRecords()))
            if (!circle->GoesThrough(record.point, normal))
                objects.push_back(record.object);
    return objects;
}

AnnotationKind BaseBoltCircleCenterlineBuilder::AskKind(const GlueBuilderData&) const
{
    return { BoltHoleCenterline::ThisClassId, RM_annotation,
        m_FullCircle ? RM_full_bolt_circle : RM_partial_bolt_circle };
}

// Center marks

int BaseCenterMarkBuilder::Judge(const AssociationRecords& records) const
{
    if (const int code = Base::Judge(records))
        return code;
    const bool sharesOneMark = records.size() > 1 && !m_MultipleCenterMarks;
    return sharesOneMark && m_Settings->GetAssociativeAngle()->GetAssociative() ? angleNeedsOneObject : 0;
}

int BaseCenterMarkBuilder::AskCoincidentObjects(std::vector<Tag>& objects) const
{
    const AssociationRecords records = WithoutLost(GetAssocObjectsList());
    objects.clear();
    for (const std::size_t i : FindCoincident(records))
        objects.push_back(records[i].object);
    return objects.empty() ? 0 : objectsCoincide;
}

void BaseCenterMarkBuilder::AddDetails(CenterlineDetails& details) const
{
    details.showsCenterPointOnly = m_Settings->GetShowCenterPoint();
    if (m_Settings->GetInheritAngle())
        return;
    details.angle = m_Settings->GetAngle();
    details.angleLine = m_Settings->GetAssociativeAngle()->AskGivingLine();
}

// Axes

int BaseCenterline3dBuilder::Judge(const AssociationRecords& records) const
{
    if (const int code = Base::Judge(records))
        return code;
    const auto hasAxis = [](const ANN_ASSOC_object_s& record) { return !Coincide(record.point, record.axisEnd); };
    return std::ranges::all_of(records, hasAxis) ? 0 : objectsGiveNoCenterline;
}

bool BaseCenterline3dBuilder::AcceptsAssociation(const CenterlineObject& centerline) const
{
    return GetAssocObjectsList() == centerline.GetRecords();
}

Tag BaseCenterline3dBuilder::GetOnPathCurve()
{
    if (!m_onPathCurve && m_index >= 0 && m_index < std::ssize(m_Objects->GetAllPicks())) {
        const ANN_ASSOC_object_s record = GetAssocObjectsList()[m_index];
        m_onPathCurve = OM::TagToTypedPointer<RM_entity>(Headless::CreateHiddenCurve(
            { .kind = Headless::ShapeKind::Line, .start = record.point, .end = record.axisEnd }, ask_owning_part()));
    }
    return OM_ask_object_tag(m_onPathCurve);
}

void BaseCenterline3dBuilder::StartSingle(Tag object)
{
    m_index = 0;
    if (m_AssociatedObjects)
        m_AssociatedObjects->GetOrvoobjects()->SetObjects({ object });
}

void BaseCenterline3dBuilder::StartEdit()
{
    Base::StartEdit();
    m_index = static_cast<int>(m_Objects->GetAllPicks().size()) - 1;
}

}
