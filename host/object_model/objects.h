#pragma once

#include <cstdint>
#include <typeinfo>

namespace Quor {

using Tag = unsigned int;
constexpr Tag NULL_TAG = 0;  // No object

}

namespace Quor::OM {
template <class T> class SchemaOf;
}

// The first line of every managed class: its parent as Base, its id, and its registration, which OM_SCHEMA defines. The
// registration is hidden, so that a library which takes the name of another one's class doesn't overwrite that.
#define OM_CLASS(Class, Parent)                                                                                        \
public:                                                                                                                \
    using ThisClass = Class;                                                                                           \
    using Base = Parent;                                                                                               \
    static inline int ThisClassId = 0;                                                                                 \
                                                                                                                       \
private:                                                                                                               \
    [[gnu::visibility("hidden")]] static const ::Quor::OM::SchemaOf<Class> s_schema;

namespace Quor::OM {

// Answer of every update.
enum class UpdateResult {
    handled = 0,    // The climb ends here
    tellOwner = 1,  // The owner reacts next
};

constexpr UpdateResult TellOwnerIf(bool concernsOwner)
{
    return concernsOwner ? UpdateResult::tellOwner : UpdateResult::handled;
}

// Root of everything that has a class id: components, builders, annotations. Made only by the object factory.
class Object {
    OM_CLASS(Object, void)
public:
    // First step of every create callback: the constructor that follows in this memory finds its class there.
    static void CustomConstructObjectFunction(void* memory, int arg, void* data);

    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    int GetClassId() const { return m_classId; }
    Tag GetTag() const { return m_tag; }

    // True for the object's class and every class above it; stands behind every checked downcast.
    bool IsOfClass(int classId) const;

    // The mixed-in interface of that full name ("Quor::AnnotUI::IEditWrenchUtil"); a class answers its own, then asks
    // its parent class; base: none.
    virtual void* GetInterfaceByName(const char* interfaceName);

    // The same by run-time type.
    virtual void* GetInterfaceByTypeInfo(const std::type_info& type);

    // Runs the clean-up of the class, then destroys what the object owns. From here on its tag answers none; the memory
    // goes with ReleaseDestroyed. Harmless the second time.
    void destroy();

    // Clean-up of the class, called once while children and builder still live; own part first, then the base's. What
    // it raises is reported and keeps nothing alive.
    virtual void cascade_destroy();

    bool IsDestroyed() const { return m_destroyed; }

    // Already recorded in the running undo step; setters then skip the log.
    bool IsLogged() const { return m_loggedStep == s_undoStep; }

protected:
    Object();

    Object* GetOwner() const;

    // Whether undo brings the object back after it was destroyed, as it does for objects of the model.
    virtual bool IsPersistent() const { return false; }

private:
    friend class ObjectLife;

    static std::uint64_t s_undoStep;

    std::uint64_t m_loggedStep;
    Tag m_tag;
    Tag m_owner = NULL_TAG;
    std::uint16_t m_classId;
    bool m_destroyed = false;
};

// Type of what init and the factories receive: a builder, an edited annotation, a data object, or none when creating.
class MethodicObject : public Object {
    OM_CLASS(MethodicObject, Object)
public:
    // Default reaction to a change: answers 1. Called qualified by dialogs that skip the framework's update.
    virtual UpdateResult update();
};

// Lives inside an owner and dies with it for good: components, handles, handle data.
class SubObject : public MethodicObject {
    OM_CLASS(SubObject, MethodicObject)
public:
    // None until it hangs in an owner.
    using Object::GetOwner;
};

// Returns the memory of destroyed objects that no undo mark can bring back. The framework calls it when the outermost
// callback has returned; nobody may hold a pointer to a destroyed object then.
void ReleaseDestroyed();

// Base of the interfaces that classes mix in.
class IBaseOMInterface {
public:
    virtual ~IBaseOMInterface() = default;

    // The object that carries the interface; both are overridden by the class that mixes it in.
    virtual Object* GetBaseOMObject();
    virtual const Object* GetBaseOMObject() const;

protected:
    IBaseOMInterface() = default;
};

}
