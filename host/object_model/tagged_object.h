#pragma once

#include "host/object_model/managed_members.h"
#include "host/system/ustring.h"

namespace Quor::OM {

// Persistent object of a part. Type, subtype, part and name are what the part, selection and display services read.
class TaggedObject : public MethodicObject {
    OM_CLASS(TaggedObject, MethodicObject)
public:
    ~TaggedObject() override;

    // Most objects of a part have none.
    using Object::GetOwner;

    int GetEntityType() const { return m_type; }
    int GetEntitySubtype() const { return m_subtype; }
    void SetEntityType(int type, int subtype);

    Tag GetOwningPart() const { return m_part; }
    void SetOwningPart(Tag part);

    // View, sheet and feature names; empty when the user gave none.
    const UString& GetUserName() const { return m_userName; }
    void SetUserName(const UString& name) { m_userName = name; }

protected:
    bool IsPersistent() const override { return true; }

private:
    Field<int> m_type { this };
    Field<int> m_subtype { this };
    TagField m_part { this };
    Field<UString> m_userName { this };
};

// The next object of a class (or below) that a part owns, in the order of creation: 0 starts and ends.
Tag AskNextObjectOfPart(Tag part, int classId, Tag previous);

// All of them.
template <class T> std::vector<T*> AskObjectsOfPart(Tag part)
{
    std::vector<T*> objects;
    for (Tag next = NULL_TAG; (next = AskNextObjectOfPart(part, T::ThisClassId, next));)
        objects.push_back(TagToTypedPointer<T>(next));
    return objects;
}

}
