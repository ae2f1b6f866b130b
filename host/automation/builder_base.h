#pragma once

#include <map>
#include <string_view>

#include "host/automation/builder_values.h"
#include "host/automation/property_values.h"
#include "host/object_model/on_demand.h"
#include "host/object_model/tagged_object.h"

namespace Quor {

class JAX_BASE_BUILDER;

namespace OM {
struct MemberPlace;
}

// A property of one builder, found once: what a field is bound to. Empty for an unknown name.
class BuilderProperty {
public:
    BuilderProperty() = default;

    // Whether there is something to read: false also after the builder died.
    explicit operator bool() const { return GetBuilder(); }

    // The same property of another builder of that class.
    BuilderProperty Of(const JAX_BASE_BUILDER& builder) const;

    JAX_BASE_BUILDER* GetBuilder() const { return OM::AtObject<JAX_BASE_BUILDER>(TAG_ask_pointer_of_tag(m_builder)); }
    const char* GetName() const { return m_name; }

    // Whether it holds a sub-builder or list instead of a value.
    bool IsPart() const { return m_accessor && !m_accessor->write; }

    Property::Value Get() const;

    // The value as the journal shows it, empty for a sub-builder.
    std::string Describe() const;

    // Journalled, as for a user's change of a field, it also writes the entry <builder class>.<property>(builder,
    // value). Raises for a value that the property can't take, and for sub-builders, which live and die with their
    // builder.
    void Set(const Property::Value& value, bool journalled = false) const;

    // Writes the entry for what code has set since the last one, unless that leaves a script with the same value.
    void CatchUpJournal() const;

private:
    friend class JAX_BASE_BUILDER;

    BuilderProperty(Tag builder, const OM::MemberPlace& member);

    void* GetPlace() const;
    void WriteEntry() const;

    Tag m_builder = NULL_TAG;
    std::uint32_t m_offset = 0;
    const char* m_name = "";
    const Property::Accessor* m_accessor = nullptr;
};

// Base of all builders, sub-builders included. A builder holds the data of one annotation, setting or pick while a
// dialog is open; its properties are what VALUE, EXPRESSION and PART declare in its class.
class JAX_BASE_BUILDER : public OM::TaggedObject {
    OM_CLASS(JAX_BASE_BUILDER, TaggedObject)
public:
    // Part the builder works in.
    Tag ask_owning_part() const { return GetOwningPart(); }

    // The edited object: none while creating, afterwards what the commit made.
    OM::TaggedObject* AskObject() const { return m_object; }

    // Attaches the builder to an object, or detaches it with none.
    void SetObject(OM::TaggedObject* object) { m_object = object; }

    // Raises the coded error of the first invalid or missing value.
    virtual void validate();

    // Writes the data into the object, making it when there is none. 0, or an error code; then nothing has changed.
    virtual int Commit();

    // A component has made it for itself. A script doesn't have it, and no entry speaks of what it or its parts hold.
    bool isPrivate = false;

    // Properties by name, without regard to letter case.
    BuilderProperty FindProperty(const char* name) const;

    // All of them, those of the base classes first.
    std::vector<BuilderProperty> GetProperties() const;

    // Raise for an unknown name.
    Property::Value GetProperty(const char* name) const;
    void SetProperty(const char* name, const Property::Value& value, bool journalled = false);

protected:
    // In the constructor, for a value that the class works out or whose change has further effects:
    // DeclareProperty<&Note::GetWidth, &Note::SetWidth>("Width"). Costs nothing per object.
    template <auto getter, auto setter> void DeclareProperty(const char* name)
    {
        Announce(name, &Property::functionAccessor<getter, setter>);
    }

private:
    friend class BuilderCopy;
    friend class BuilderProperty;

    void Announce(const char* name, const Property::Accessor* accessor);

    // With what a script goes on where code has set a property: the journal has only what the user enters. By name.
    OM::Field<OM::OnDemand<std::map<std::string_view, std::string>>> m_scriptedValues { this };
    OM::ReferenceField<OM::TaggedObject> m_object { this };
};

using JAX_BUILDER = JAX_BASE_BUILDER;  // Second name of the same class

// The creator of a builder that edits no object and starts with nothing but its part.
template <class Builder> int CreateInPart(Tag part, Tag, JAX_BASE_BUILDER** builder)
{
    *builder = OM::NewObject<Builder>();
    (*builder)->SetOwningPart(part);
    return 0;
}

// Ordered list of a builder's sub-objects, which live and die with it.
class OBJECT_LIST : public JAX_BASE_BUILDER {
    OM_CLASS(OBJECT_LIST, JAX_BASE_BUILDER)
public:
    int GetCount() const { return m_objects.GetCount(); }

    // None outside.
    OM::TaggedObject* GetNth(int index) const;

    // -1 when absent.
    int Find(const OM::TaggedObject* object) const { return m_objects.Find(object); }

    // A present object is not added again.
    void Append(OM::TaggedObject* object) { Insert(GetCount(), object); }
    void Insert(int index, OM::TaggedObject* object);

    // An object that is not deleted only leaves the list. Harmless outside.
    void Remove(int index, bool deleteObject);

private:
    OM::OwnedArrayField<OM::TaggedObject> m_objects { this };
};

}
