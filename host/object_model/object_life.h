#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "host/object_model/managed_members.h"

namespace Quor::OM {

// A member of a class, wherever it was declared: in the attribute table or by itself.
struct MemberPlace {
    const char* name;
    const void* accessor;  // Of a builder's property
    const MemberType* type;
    std::uint32_t offset;
};

// The members of a class that undo restores.
const std::vector<MemberPlace>& AskMembers(int classId);

// The members of one object as they were.
class SavedMembers {
public:
    explicit SavedMembers(const Object& object);
    SavedMembers(SavedMembers&& other) = default;
    ~SavedMembers();

    void Restore(Object& object) const;

private:
    int m_classId;
    std::unique_ptr<std::byte[]> m_copies;
};

// Birth and death of objects, for the factory and the undo log.
class ObjectLife {
public:
    static Object* Create(int classId, std::size_t size, CreateCallback create, void* data);
    static void Release(Object* object);
    static void Revive(Object* object);

    // The opposite: without clean-up, and with all members.
    static Object* Bury(Tag tag);

    // Keeps a destroyed object while undo can bring it back.
    static void Retire(Object* object);

    // Gives an object another class: a new one takes over its tag, its owner and the members that both classes have.
    // None for an abstract class. Undo gives it back what it was.
    static Object* Convert(Object* object, int classId);

    static bool IsPersistent(const Object* object) { return object->IsPersistent(); }
    static void MarkLogged(Object* object) { object->m_loggedStep = Object::s_undoStep; }
    static void StartUndoStep() { Object::s_undoStep++; }
    static void SetOwner(Object* object, Object* owner);
    static void AnnounceMember(Object* owner, const MemberPlace& member);
};

// What the undo log hears of.
void LogCreation(Object* object);

// False when no mark can bring the object back; else the log keeps it.
bool LogDestruction(Object* object);

}
