#include "host/object_model/objects.h"

#include <algorithm>
#include <cstdlib>
#include <new>
#include <utility>

#include "host/object_model/object_life.h"
#include "host/object_model/object_memory.h"
#include "host/object_model/schema.h"
#include "host/system/errors.h"
#include "host/system/reset.h"
#include "host/system/text.h"

namespace Quor::OM {

namespace {

// The class of the object whose constructor runs next, and its tag when it takes the place of another one.
int s_classInConstruction = 0;
Tag s_tagInConstruction = NULL_TAG;

std::vector<Object*>& DestroyedObjects()
{
    static std::vector<Object*> objects;
    return objects;
}

Tag ReserveTag()
{
    if (s_tagInConstruction)
        return std::exchange(s_tagInConstruction, NULL_TAG);
    constexpr Tag firstCapacity = 1024;
    if (g_tags.count == g_tags.capacity) {
        const Tag capacity = std::max(firstCapacity, g_tags.capacity * 2);
        void* grown = std::realloc(g_tags.objects, capacity * sizeof(Object*));
        if (!grown)
            throw std::bad_alloc();
        g_tags.objects = static_cast<Object**>(grown);
        g_tags.capacity = capacity;
        if (g_tags.count == 0)
            g_tags.objects[g_tags.count++] = nullptr;
    }
    g_tags.objects[g_tags.count] = nullptr;
    return g_tags.count++;
}

std::vector<Tag> OwnedObjects(const Object& object)
{
    std::vector<Tag> owned;
    for (const MemberPlace& member : AskMembers(object.GetClassId()))
        if (member.type->visit)
            member.type->visit(reinterpret_cast<const std::byte*>(&object) + member.offset, [&](Tag tag, bool isOwned) {
                if (isOwned && tag)
                    owned.push_back(tag);
            });
    return owned;
}

// What is to be destroyed goes, whatever its clean-up raises.
void CleanUp(Object& object)
{
    try {
        object.cascade_destroy();
    } catch (...) {
        ERROR_assertion_failed(
            STR_format("Clean-up of %s: %s", OM_ask_class_name(object.GetClassId()), Error::Severe::Convert().what()));
    }
}

// A living owner closes the gap in its array.
void LeaveOwner(Tag tag, Object& owner)
{
    for (const MemberPlace& member : AskMembers(owner.GetClassId())) {
        if (!member.type->drop)
            continue;
        OM__log(&owner);
        if (member.type->drop(reinterpret_cast<std::byte*>(&owner) + member.offset, tag))
            return;
    }
}

// Destroys what is left, without a chance to bring it back, and starts the tags anew.
const System::ResetHook s_reset(
    [] {
        UndoLog::Clear();
        for (Tag tag = 1; tag < g_tags.count; tag++)
            OM_delete_object(TAG_ask_pointer_of_tag(tag));
        ReleaseDestroyed();
        g_tags.count = std::min<Tag>(g_tags.count, 1);
    },
    System::ResetPhase::Objects);

}

TagTable g_tags {};
std::uint64_t Object::s_undoStep = 1;

void Object::CustomConstructObjectFunction(void*, int arg, void*) { s_classInConstruction = arg; }

Object::Object()
    : m_loggedStep(s_undoStep), m_tag(ReserveTag()), m_classId(static_cast<std::uint16_t>(s_classInConstruction))
{}

Object::~Object() = default;

bool Object::IsOfClass(int classId) const { return IsSubClass(m_classId, classId); }

void* Object::GetInterfaceByName(const char*) { return nullptr; }

void* Object::GetInterfaceByTypeInfo(const std::type_info&) { return nullptr; }

void Object::destroy()
{
    if (m_destroyed)
        return;
    m_destroyed = true;
    CleanUp(*this);
    // During an undo, members may still name what has gone back to its former owner.
    for (const Tag tag : OwnedObjects(*this))
        if (Object* owned = TAG_ask_pointer_of_tag(tag); owned && owned->m_owner == m_tag)
            OM_delete_object(owned);
    if (Object* owner = GetOwner(); owner && !owner->m_destroyed)
        LeaveOwner(m_tag, *owner);
    g_tags.objects[m_tag] = nullptr;
    ObjectLife::Retire(this);
}

void Object::cascade_destroy() {}

Object* Object::GetOwner() const { return TAG_ask_pointer_of_tag(m_owner); }

UpdateResult MethodicObject::update() { return UpdateResult::tellOwner; }

void ReleaseDestroyed()
{
    // A destructor may destroy further objects.
    while (!DestroyedObjects().empty()) {
        Object* object = DestroyedObjects().back();
        DestroyedObjects().pop_back();
        ObjectLife::Release(object);
    }
}

Object* IBaseOMInterface::GetBaseOMObject() { return nullptr; }
const Object* IBaseOMInterface::GetBaseOMObject() const { return nullptr; }

Object* ObjectLife::Create(int classId, std::size_t size, CreateCallback create, void* data)
{
    void* memory = TakeObjectMemory(classId, size);
    try {
        Object* object = create(memory, classId, data);
        if (object != memory) {
            object->~Object();
            ERROR_raise(Error::internal,
                STR_format("Class %s has to name its parent before its interfaces", OM_ask_class_name(classId)));
        }
        if (Object* former = std::exchange(g_tags.objects[object->m_tag], object))
            Retire(former);
        else
            LogCreation(object);
        return object;
    } catch (...) {
        ReturnObjectMemory(classId, memory);
        throw;
    }
}

void ObjectLife::Release(Object* object)
{
    const int classId = object->m_classId;
    object->~Object();
    ReturnObjectMemory(classId, object);
}

void ObjectLife::Revive(Object* object)
{
    object->m_destroyed = false;
    if (Object* converted = std::exchange(g_tags.objects[object->m_tag], object))
        Retire(converted);
}

Object* ObjectLife::Bury(Tag tag)
{
    Object* object = std::exchange(g_tags.objects[tag], nullptr);
    object->m_destroyed = true;
    return object;
}

void ObjectLife::Retire(Object* object)
{
    object->m_destroyed = true;
    if (!LogDestruction(object))
        DestroyedObjects().push_back(object);
}

Object* ObjectLife::Convert(Object* object, int classId)
{
    s_tagInConstruction = object->m_tag;
    Object* converted = nullptr;
    try {
        converted = ObjectFactory::CreateObject(classId, 1, nullptr);
    } catch (...) {
        s_tagInConstruction = NULL_TAG;
        throw;
    }
    s_tagInConstruction = NULL_TAG;
    if (!converted)
        return nullptr;

    converted->m_owner = object->m_owner;
    const std::vector<MemberPlace>&from = AskMembers(object->m_classId), &to = AskMembers(classId);
    const std::size_t count = std::min(from.size(), to.size());
    for (std::size_t i = 0; i < count && from[i].offset == to[i].offset && from[i].type == to[i].type; i++)
        to[i].type->assign(reinterpret_cast<std::byte*>(converted) + to[i].offset,
            reinterpret_cast<const std::byte*>(object) + from[i].offset);
    return converted;
}

void ObjectLife::SetOwner(Object* object, Object* owner)
{
    const Tag former = std::exchange(object->m_owner, OM_ask_object_tag(owner));
    if (former && former != object->m_owner)
        UndoLog::AddHandler([tag = object->GetTag(), former] {
            if (Object* moved = TAG_ask_pointer_of_tag(tag))
                moved->m_owner = former;
        });
}

void SetOwner(Object* object, Object* owner)
{
    if (object)
        ObjectLife::SetOwner(object, owner);
}

void SetChild(Object* owner, OwnedTag& member, Object* child)
{
    Object* former = TAG_ask_pointer_of_tag(member.tag);
    if (former == child)
        return;
    OM__log(owner);
    member.tag = OM_ask_object_tag(child);
    SetOwner(child, owner);
    OM_delete_object(former);
}

void ThrowIndexOutOfRange(int index, int low, int count) { throw Error::IndexOutOfRange(index, low, count); }

OM_SCHEMA(Object, AbstractModelClass);
OM_SCHEMA(MethodicObject, AbstractModelClass);
OM_SCHEMA(SubObject, AbstractComponent);

}

namespace Quor {

void OM_delete_object(OM::Object* object)
{
    if (object)
        object->destroy();
}

}
