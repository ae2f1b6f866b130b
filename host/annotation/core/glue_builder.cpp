#include "host/annotation/core/glue_builder.h"

#include <set>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/class_conversion.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/shown_objects.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/leader/foreshortening_symbols.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/annotation/text/text_symbols.h"
#include "host/automation/builder_copy.h"
#include "host/automation/description.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/system/errors.h"
#include "host/system/failing_calls.h"

namespace Quor::Annot {

OM_SCHEMA(GlueBuilder, OM::AbstractModelClass);

namespace {

// Those that an undo may bring back, too. They may live longer than the statics of this file.
std::set<Tag>& AskBuilders()
{
    static auto& builders = *new std::set<Tag>;
    return builders;
}

// The length of a perpendicular stub follows from where the annotation stands now.
LeaderList ReadLeaders(const ANNOT_annotation& annotation)
{
    LeaderList leaders = annotation.GetData().leaders;
    for (int i = 0; i < annotation.GetNumLeaders(); i++)
        if (LeaderDefinition& leader = leaders.GetLeaderList()[i]; leader.stubPerpendicular)
            leader.SetStubSize(annotation.GetLeaderDefinition(i).GetStubSize());
    return leaders;
}

bool IsLinkedCopy(const ANNOT_annotation* annotation)
{
    const PMIServices* services = annotation && annotation->IsMadeForPmi() ? PMIServices::AskPMIServices() : nullptr;
    return services && services->IsLinkedCopy(annotation->GetTag());
}

void SetPart(JAX_BASE_BUILDER& builder, Tag part)
{
    builder.SetOwningPart(part);
    for (const BuilderProperty& property : builder.GetProperties())
        if (property.IsPart())
            if (auto* child = OM::Cast<JAX_BASE_BUILDER>(property.Get().GetObject()))
                SetPart(*child, part);
}

void ExpectRegistered(const AnnotationKind& kind, const GlueBuilder& maker)
{
    if (!OM::AskClass(kind.classId))
        ERROR_raise(Error::internal,
            STR_format("The class that %s makes is not registered", OM_ask_class_name(maker.GetClassId())));
}

}

GlueBuilder::GlueBuilder()
{
    m_Origin = OM::NewObject<OriginBuilder>();
    m_Leader = OM::NewObject<LeaderBuilder>();
    m_Style = OM::NewObject<StyleBuilder>();
    AskBuilders().insert(GetTag());
}

GlueBuilder::~GlueBuilder() { AskBuilders().erase(GetTag()); }

std::vector<GlueBuilder*> GlueBuilder::AskAll()
{
    std::vector<GlueBuilder*> builders;
    for (const Tag tag : AskBuilders())
        if (auto* builder = OM::TagToTypedPointer<GlueBuilder>(tag))
            builders.push_back(builder);
    return builders;
}

int GlueBuilder::Create(int classId, bool isPmi, Tag part, Tag edited, JAX_BASE_BUILDER** builder)
{
    *builder = nullptr;
    if (const std::optional<int> fault = Headless::TakeFailure("GlueBuilder", __func__))
        return *fault;

    auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(edited);
    const int madeBy = annotation ? annotation->GetBuilderClassId() : classId;
    if ((edited && !annotation) || !madeBy)
        return objectIsForeign;
    const bool isOwn = OM::IsSubClass(madeBy, classId);
    auto* created = static_cast<GlueBuilder*>(OM::ObjectFactory::CreateObject(isOwn ? madeBy : classId, 1, nullptr));
    if (!created || !(isOwn || created->CanTakeOver(*annotation))) {
        OM_delete_object(created);
        return objectIsForeign;
    }
    created->Start(part, annotation ? annotation->IsMadeForPmi() : isPmi);
    if (annotation)
        created->ReadFrom(*annotation);
    *builder = created;
    return 0;
}

bool GlueBuilder::IsForOther(Tag annotation, bool isPmi)
{
    const auto* asked = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    return asked && asked->IsMadeForPmi() != isPmi;
}

void GlueBuilder::Start(Tag part, bool isPmi)
{
    m_isPmi = isPmi;
    if (isPmi)
        m_AssociatedObjects = OM::NewObject<AssociatedObjectsBuilder>();
    else
        m_ForeshorteningSymbol = OM::NewObject<ForeshorteningSymbolBuilder>();
    m_Style->GetDisplayStyle()->parallelToScreenSupported = isPmi;
    AddParts();
    SetPart(*this, part);
    m_Origin->Start(isPmi);
}

void GlueBuilder::ReadFrom(ANNOT_annotation& annotation)
{
    const GlueBuilderData data = annotation.GetData();
    SetObject(&annotation);
    if (data.values->GetClassId() == GetClassId())
        data.values->WriteTo(*this);
    else
        data.values->WritePartsTo(*this);
    SetPreviewObjectTag(NULL_TAG);
    m_partOfAnnotation = annotation.GetOwningPart();
    m_displacement = data.displacement;
    m_Style->SetAnnotationPreferences(*data.style);
    if (annotation.GetLentAngle()) {
        m_Style->SetLetteringAngle(*annotation.GetLentAngle());
        m_Style->SetOwnAngle(annotation.GetLettering().angle);
    }
    m_Origin->ReadFrom(annotation);
    m_Leader->SetLeaderDefinitions(ReadLeaders(annotation));
    if (IsLinkedCopy(&annotation))
        m_linkedStart = std::make_shared<GlueBuilderData>(data);
    StartEdit();
    if (GetDisplacement() && !m_linkedStart.Get())
        LeaveSource();
}

bool GlueBuilder::GoOverToOwnPart()
{
    if (!GoOverToShownObjects(*this, AskObject()->GetOwningPart(), m_displacement))
        return false;
    m_displacement = Math::Displacement();
    return true;
}

GlueBuilderData GlueBuilder::GetGlueBuilderData() const
{
    GlueBuilderData data { .isPmi = m_isPmi, .displacement = m_displacement };
    m_Origin->WriteTo(data);
    m_Leader->GetLeaderDefinitions(data.leaders);
    JoinLeaders(data.leaders);
    if (m_AssociatedObjects) {
        data.associatedObjects = m_AssociatedObjects->AskObjects();
        data.keepsAssociatedObjects = m_AssociatedObjects->GetInUse();
    }
    data.style = ANN_GBL_share(m_Style->GetAnnotationPreferences());
    data.values =
        std::make_shared<BuilderCopy>(*this, std::initializer_list<const OM::Object*> { m_Origin, m_Leader, m_Style });
    CompleteData(data);
    data.kind = AskKind(data);
    data.texts = std::make_shared<std::vector<TEXT_lines_s>>(AskTexts());
    data.size = AskSize();
    return data;
}

Tag GlueBuilder::CreateObject(const GlueBuilderData& data)
{
    if (const std::optional<int> fault = Headless::TakeFailure("GlueBuilder", __func__)) {
        if (*fault)
            ERROR_raise(*fault, "The annotation was not made");
        return NULL_TAG;
    }
    if (!IsComplete())
        return NULL_TAG;
    validate();
    Check(true);

    ExpectRegistered(data.kind, *this);
    auto* annotation = static_cast<ANNOT_annotation*>(OM::ObjectFactory::CreateObject(data.kind.classId, 1, nullptr));
    annotation->SetOwningPart(GetPartOfAnnotation());
    annotation->SetData(data);
    if (m_isPmi)
        AddToPmi(*annotation);
    AfterWrite(*annotation);
    return annotation->GetTag();
}

void GlueBuilder::AddToPmi(ANNOT_annotation& annotation)
{
    if (PMIServices* services = PMIServices::AskPMIServices())
        services->AddPmi(annotation.GetTag());
}

void GlueBuilder::EditObjectProtected(const GlueBuilderData& data, Tag annotation)
{
    if (const std::optional<int> fault = Headless::TakeFailure("GlueBuilder", __func__))
        ERROR_raise(*fault, "The annotation was not changed");
    auto* edited = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    if (!edited || !IsLegal())
        return;
    if (IsLinkedCopy(edited))
        return CheckUnchanged(data, *edited);
    Check(false);
    if (Write(data, edited)->HasLostAttachment() && !AllowsRetainedEdit())
        ERROR_raise(lostAssociatedObject);
}

bool GlueBuilder::IsLegal()
{
    try {
        validate();
        return IsComplete();
    } catch (const Error::Exception&) {
        return false;
    }
}

ANNOT_annotation* GlueBuilder::Write(const GlueBuilderData& data, ANNOT_annotation* annotation)
{
    ExpectRegistered(data.kind, *this);
    if (data.kind.classId != annotation->GetClassId())
        annotation = ConvertClass(annotation, data.kind.classId);
    annotation->SetData(data);
    AfterWrite(*annotation);
    if (PMIServices* services = m_isPmi ? PMIServices::AskPMIServices() : nullptr)
        services->NotifyEdit(*annotation);
    return annotation;
}

int GlueBuilder::Commit()
{
    try {
        validate();
        if (!IsComplete())
            return inputIsMissing;
        if (m_ForeshorteningSymbol)
            m_ForeshorteningSymbol->RemoveSymbolsWithoutLine();
        const GlueBuilderData data = GetGlueBuilderData();
        auto* result = OM::TagToTypedPointer<ANNOT_annotation>(AskObject() ? AskObject()->GetTag() : m_preview.Get());
        if (IsLinkedCopy(result)) {
            CheckUnchanged(data, *result);
            return UPDATE_do_update_no_message();
        }
        Check(!result);
        if (!result)
            result = OM::TagToTypedPointer<ANNOT_annotation>(CreateObject(data));
        if (!result)
            return inputIsMissing;
        ANNOT_annotation* written = Write(data, result);
        if (!AskObject())
            m_Origin->CarryStack(*written);
        SetObject(written);
        written->SetNoJournal(false);
        AttachSymbolInstances(*this, *written);
        m_preview = NULL_TAG;
        UPDATE_log_entity_to_update(written->GetTag());
        return UPDATE_do_update_no_message();
    } catch (const Error::Exception& error) {
        return error.askCode();
    }
}

// Against its start, because the user may have moved the annotation itself, and the source may have changed since.
void GlueBuilder::CheckUnchanged(const GlueBuilderData& data, ANNOT_annotation& linkedCopy) const
{
    const GlueBuilderData present = linkedCopy.GetData();
    const auto show = [&](const GlueBuilderData& shown) {
        linkedCopy.SetOrigin(shown.origin);
        linkedCopy.SetData(shown);
    };
    const auto describe = [&](const GlueBuilderData& shown) {
        show(shown);
        return Headless::Description::Of(linkedCopy);
    };
    const bool isChanged = describe(data) != describe(m_linkedStart.Get() ? *m_linkedStart.Get() : present);
    show(present);
    if (isChanged)
        ERROR_raise(followsSource);
}

std::vector<Tag> GlueBuilder::AskLeaderObjects() const
{
    LeaderList leaders;
    m_Leader->GetLeaderDefinitions(leaders);
    std::vector<Tag> objects;
    for (const LeaderDefinition& leader : leaders.GetLeaderList())
        if (const Tag object = leader.GetTerminatorObject())
            objects.push_back(object);
    return objects;
}

const GlueBuilder* GlueBuilder::FindAbove(const JAX_BASE_BUILDER& part)
{
    const OM::TaggedObject* above = &part;
    while (above && !OM::Cast<GlueBuilder>(above))
        above = OM::Cast<OM::TaggedObject>(above->GetOwner());
    return static_cast<const GlueBuilder*>(above);
}

}
