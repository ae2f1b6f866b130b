#pragma once

#include <functional>
#include <vector>

#include "host/object_model/objects.h"

namespace Quor::OM {

// Every living object by its tag. Tags are never used again, so that the tag of a dead object stays harmless.
struct TagTable {
    Object** objects;
    Tag count, capacity;
};
extern TagTable g_tags;

// Hangs an object in its owner. Harmless for none.
void SetOwner(Object* object, Object* owner);

}

namespace Quor {

// Object of a tag, of any class; none for 0 and for a dead object.
inline OM::Object* TAG_ask_pointer_of_tag(Tag tag)
{
    return tag < OM::g_tags.count ? OM::g_tags.objects[tag] : nullptr;
}

// Tag of an object, 0 for none.
inline Tag OM_ask_object_tag(const OM::Object* object) { return object ? object->GetTag() : NULL_TAG; }

// Destroys an object with its children at once; what refers to it reads as none, and it leaves its owner. Harmless for
// none and the second time.
void OM_delete_object(OM::Object* object);

// Visits every object that the owner refers to, children included, until the visitor answers other than 0; answers that
// number.
int OM_for_all_referenced_objects(OM::Object* owner, const std::function<int(OM::Object*)>& visitor);

}

namespace Quor::OM {

// Object of the tag when it lives and is a T or below, else none.
template <class T> T* TagToTypedPointer(Tag tag)
{
    Object* object = TAG_ask_pointer_of_tag(tag);
    return object && object->IsOfClass(T::ThisClassId) ? static_cast<T*>(object) : nullptr;
}

}
