#pragma once

#include "host/object_model/managed_members.h"
#include "host/system/ustring.h"

namespace Quor::OM {

// Persistent object of a part. Type, subtype, part and name are what the part, selection and display services read.
class TaggedObject : public MethodicObject {
    OM_CLASS(TaggedObject, MethodicObject)
public:
    int GetEntityType() const { return m_type; }
    int GetEntitySubtype() const { return m_subtype; }
    void SetEntityType(int type, int subtype);

    Tag GetOwningPart() const { return m_part; }
    void SetOwningPart(Tag part) { m_part = part; }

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

}
