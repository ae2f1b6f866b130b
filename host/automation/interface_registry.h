#pragma once

#include <optional>
#include <string>
#include <type_traits>

#include "host/automation/journal.h"
#include "host/object_model/objects.h"

namespace Quor {
class JAX_BASE_BUILDER;
}

namespace Quor::JAM {

// Base of all automation interfaces, which are found by name. An operation writes its journal entry and calls the
// builder's member of the same name:
//
//     struct LeaderData : JAM::Interface {
//         static constexpr const char* interfaceName = "OrvoOpen.Annotations.LeaderData";
//
//         OPERATION(Annot::LeaderData, SetStubSide);  // Called as SetStubSide(leader, side)
//     };
class Interface {
public:
    Interface() = default;
    Interface(const Interface&) = delete;
    Interface& operator=(const Interface&) = delete;
    virtual ~Interface();

    const char* GetName() const { return m_name; }

    // What every operation does: writes the entry, then runs the body, whose own calls write nothing, and answers its
    // result.
    template <class Body, class... Arguments>
    std::invoke_result_t<Body> Call(const char* operation, const Body& body, const Arguments&... arguments) const
    {
        if (const std::optional<int> code = Begin(operation, arguments...))
            RaiseFailure(operation, *code);
        JournalPauser pauser;
        pauser.Pause();
        return body();
    }

    // The same for an operation that answers a code, 0 for success, instead of raising it.
    template <class Body, class... Arguments>
    int CallForCode(const char* operation, const Body& body, const Arguments&... arguments) const
    {
        if (const std::optional<int> code = Begin(operation, arguments...))
            return *code;
        JournalPauser pauser;
        pauser.Pause();
        return body();
    }

private:
    // Writes the entry; answers the code of a failure that a test has asked for.
    template <class... Arguments> std::optional<int> Begin(const char* operation, const Arguments&... arguments) const
    {
        if (m_isJournalled && JAM_is_recording())
            WriteEntry({ m_name, operation, { Describe(arguments)... } });
        return TakeFailure(operation);
    }

    template <class I> friend class InterfaceRegistrant;

    // Makes it known under its name while it lives.
    void Register(const char* interfaceName, bool isJournalled);

    std::optional<int> TakeFailure(const char* operation) const;
    [[noreturn]] void RaiseFailure(const char* operation, int code) const;

    const char* m_name = "";
    bool m_isJournalled = false;
};

// An operation that is one member of a builder.
template <auto member, class Result, class Builder, class... Parameters> class MemberOperation {
public:
    MemberOperation(const Interface& owner, const char* name) : m_interface(owner), m_name(name) {}

    Result operator()(Builder* builder, Parameters... parameters) const
    {
        return m_interface.Call(
            m_name, [&]() -> Result { return (builder->*member)(parameters...); }, builder, parameters...);
    }

private:
    const Interface& m_interface;
    const char* m_name;
};

template <auto member> class Operation;
template <class Result, class Builder, class... Parameters, Result (Builder::*member)(Parameters...)>
class Operation<member> : public MemberOperation<member, Result, Builder, Parameters...> {
    using MemberOperation<member, Result, Builder, Parameters...>::MemberOperation;
};
template <class Result, class Builder, class... Parameters, Result (Builder::*member)(Parameters...) const>
class Operation<member> : public MemberOperation<member, Result, Builder, Parameters...> {
    using MemberOperation<member, Result, Builder, Parameters...>::MemberOperation;
};

// Creates a builder: 0 and the builder, or an error code and none. edited is 0 when creating.
using CreateFunction = int(Tag part, Tag edited, JAX_BASE_BUILDER** builder);

// An operation that creates a builder by the function registered for it; code 1 when there is none.
class Creator {
public:
    Creator(const Interface& owner, const char* name) : m_interface(owner), m_name(name) {}

    int operator()(Tag part, Tag edited, JAX_BASE_BUILDER** builder) const;

private:
    const Interface& m_interface;
    const char* m_name;
};

// Finds automation interfaces by name. The result lives as long as the library that registered it. A name that is not
// registered for the class raises code 1.
class ClassInitializer {
public:
    // Each call through it is written to the journal and run.
    template <class I> static I* GetJournalledInterface(const char* interfaceName)
    {
        return Check(dynamic_cast<I*>(Find(interfaceName, true)), interfaceName);
    }

    // The same operations without an entry: while dragging or typing, for a block's own builder, for queries.
    template <class I> static I* GetUnjournalledInterface(const char* interfaceName)
    {
        return Check(dynamic_cast<I*>(Find(interfaceName, false)), interfaceName);
    }

private:
    static Interface* Find(const char* interfaceName, bool journalled);
    [[noreturn]] static void RaiseUnknown(const char* interfaceName);

    template <class I> static I* Check(I* found, const char* interfaceName)
    {
        if (!found)
            RaiseUnknown(interfaceName);
        return found;
    }
};

// Static next to an interface class.
template <class I> class InterfaceRegistrant {
public:
    InterfaceRegistrant()
    {
        m_journalled.Register(I::interfaceName, true);
        m_unjournalled.Register(I::interfaceName, false);
    }

private:
    I m_journalled, m_unjournalled;
};

// Static in a builder's own file: what a creator of a collection runs.
class CreatorRegistrant {
public:
    CreatorRegistrant(const char* interfaceName, const char* operation, CreateFunction* create);
    CreatorRegistrant(const CreatorRegistrant&) = delete;
    CreatorRegistrant& operator=(const CreatorRegistrant&) = delete;
    ~CreatorRegistrant();

private:
    std::string m_operation;
};

}

namespace Quor {

// An interface by its class: Journalled<JA::LeaderData>().SetStubSide(leader, side).
template <class I> I& Journalled() { return *JAM::ClassInitializer::GetJournalledInterface<I>(I::interfaceName); }
template <class I> I& Unjournalled() { return *JAM::ClassInitializer::GetUnjournalledInterface<I>(I::interfaceName); }
template <class I> I& JournalledIf(bool isJournalled) { return isJournalled ? Journalled<I>() : Unjournalled<I>(); }

}

#define OPERATION(Builder, Name)                                                                                       \
    ::Quor::JAM::Operation<&Builder::Name> Name { *this, #Name }
#define CREATOR(Name)                                                                                                  \
    ::Quor::JAM::Creator Name { *this, #Name }
