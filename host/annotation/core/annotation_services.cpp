/*
 * Answers questions about annotations given by tag: which geometry they finally hang on, what role
 * their context gives them, whether their occurrence is mirrored. A tag of another class or an
 * annotation without context simply gets false from the context queries. It also holds the
 * registered PMI services and the session's table manager, which comes into being with its first
 * member.
 */
#include "host/annotation/core/annotation_services.h"

#include "host/annotation/core/annotation_object.h"
#include "host/geometry/smart_points.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/system/reset.h"
#include "host/system/settings.h"

namespace Quor::Annot {

using System::SettingKind;

OM_SCHEMA(Context, OM::ModelClass);
OM_SCHEMA(TableManager, OM::ModelClass);

namespace {

PMIServices* s_pmiServices = nullptr;
System::SessionState<Tag> s_tableManager;

constexpr const char* s_parallelToScreenLeaders = "Annot_ParallelToScreenLeaders";
const System::SettingDefault s_default(SettingKind::Preference, s_parallelToScreenLeaders, true);

// Follows an object down to its geometry. An annotation is replaced by its associated objects, and
// adds nothing when it has none; a smart point is replaced by what its parents lead to.
void AddGeometry(Tag object, std::vector<Tag>& geometry)
{
    if (const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(object)) {
        for (int n = 1; n <= annotation->GetNumAssociatedObjects(); n++)
            AddGeometry(annotation->GetNthAssociatedObject(n), geometry);
        return;
    }
    const std::size_t count = geometry.size();
    if (auto* point = OM::TagToTypedPointer<Headless::SmartPoint>(object))
        for (const RM_entity* parent : point->dependence.GetParents()) {
            AddGeometry(OM_ask_object_tag(parent), geometry);
            if (OCC_is_occurrence(OM_ask_object_tag(parent)))
                break;  // What follows is its prototype, which belongs to another part
        }
    // An unchanged size means that nothing stood in for the object: it is plain, or its parents
    // added nothing. Then it goes in itself, but not twice.
    if (geometry.size() == count && std::ranges::find(geometry, object) == geometry.end())
        geometry.push_back(object);
}

}

PMIServices* PMIServices::AskPMIServices() { return s_pmiServices; }

// Keeps the bare pointer without owning it, so the services must outlive their use. A later call
// replaces the earlier one.
void PMIServices::Register(PMIServices* services) { s_pmiServices = services; }

void Utils::ExtractGeomFromObjects(Tag annotation, const std::vector<Tag>& objects, std::vector<Tag>& geometry)
{
    for (const Tag object : objects)
        if (object != annotation && TAG_ask_pointer_of_tag(object))
            AddGeometry(object, geometry);
}

bool Utils::IsRoutingPoint(Tag object)
{
    constexpr int routingPoint = 220;
    const auto* entity = OM::TagToTypedPointer<RM_entity>(object);
    return entity && entity->GetEntityType() == routingPoint;
}

bool Utils::IsParallelToScreenLeaderEnabled()
{
    return System::Settings::GetLogical(SettingKind::Preference, s_parallelToScreenLeaders);
}

bool Utils::IsChangeSymbol(Tag annotation)
{
    const auto* symbol = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    return symbol && symbol->context && symbol->context->type == Context::revision;
}

const TableManager* TableManager::Find() { return OM::TagToTypedPointer<TableManager>(*s_tableManager); }

// Adding the same annotation again overwrites its flag.
void TableManager::AddMember(Tag annotation, bool allowsOriginTool)
{
    if (!Find())
        *s_tableManager = OM::NewObject<TableManager>()->GetTag();
    OM::TagToTypedPointer<TableManager>(*s_tableManager)->m_members.Edit()[annotation] = allowsOriginTool;
}

bool Mirror::IsMirrored(Tag annotation)
{
    // The axes are the columns of the matrix. Their triple product is negative when they are
    // left-handed: the identity gives 1, and with m[0] = -1 it gives -1, so mirrored.
    const auto& m = OCC_ask_transform_of_occ(annotation).m;
    const Math::Vector3 x { m[0], m[4], m[8] }, y { m[1], m[5], m[9] }, z { m[2], m[6], m[10] };
    return Dot(Cross(x, y), z) < 0;
}

}

namespace Quor::ModlFeature {

bool IsActiveFeatureDimension(Tag annotation)
{
    const auto* dimension = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    return dimension && dimension->context && dimension->context->type == Annot::Context::featureParameter;
}

// Two context types count here; featureParameter is not among them, as IsActiveFeatureDimension
// asks for that one.
bool IsFeatureDimension(Tag tag)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(tag);
    const Annot::Context* context = annotation ? annotation->context.Get() : nullptr;
    return context
        && (context->type == Annot::Context::featureDimension || context->type == Annot::Context::featurePmi);
}

}
