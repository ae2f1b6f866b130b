/*
 * Keeps tables in which automation interfaces and the functions that create builders are found by
 * name. Static registrants fill the tables as they are constructed, and their entries go when they
 * are destroyed. ClassInitializer looks up an interface, whose Creator members then look up their
 * function under "interface.operation" at the moment of the call.
 */
#include "host/automation/interface_registry.h"

#include "host/automation/builder_base.h"
#include "host/object_model/component_library.h"
#include "host/system/errors.h"
#include "host/system/failing_calls.h"
#include "host/system/text.h"
#include "host/system/text_map.h"

namespace Quor::JAM {

namespace {

// They outlive the statics that write into them, which make them with their first entry.
System::TextMap<Interface*>& Interfaces(bool areJournalled)
{
    // Two tables, because both forms of an interface register under the same name.
    static System::TextMap<Interface*> journalled, unjournalled;
    return areJournalled ? journalled : unjournalled;
}

System::TextMap<CreateFunction*>& Creators()
{
    static System::TextMap<CreateFunction*> creators;
    return creators;
}

std::string OperationName(const char* interfaceName, const char* operation)
{
    return std::string(interfaceName) + '.' + operation;
}

}

Interface::~Interface()
{
    System::TextMap<Interface*>& interfaces = Interfaces(m_isJournalled);
    // A refused duplicate bears the same name as the interface that came first, so its destructor
    // must leave that entry alone.
    if (const auto found = interfaces.find(m_name); found != interfaces.end() && found->second == this)
        interfaces.erase(found);
}

void Interface::Register(const char* interfaceName, bool isJournalled)
{
    // The pointer is kept, not the text, so the name has to live as long as the interface.
    m_name = interfaceName;
    m_isJournalled = isJournalled;
    // try_emplace keeps the first entry. An unjournalled duplicate passes silently, since its
    // journalled twin already reports the clash.
    if (!Interfaces(isJournalled).try_emplace(interfaceName, this).second && isJournalled)
        OM::RefuseRegistration(STR_format("There is an interface %s already", interfaceName));
}

std::optional<int> Interface::TakeFailure(const char* operation) const
{
    return Headless::TakeFailure(m_name, operation);
}

void Interface::RaiseFailure(const char* operation, int code) const
{
    ERROR_raise(code, STR_format("%s.%s failed", m_name, operation));
}

// Clearing the builder first leaves the caller with none even when a requested failure ends the
// call before the lambda runs.
int Creator::operator()(Tag part, Tag edited, JAX_BASE_BUILDER** builder) const
{
    *builder = nullptr;
    const auto create = [&] {
        const std::string name = OperationName(m_interface.GetName(), m_name);
        const auto found = Creators().find(name);
        if (found != Creators().end())
            return found->second(part, edited, builder);
        ERROR_assertion_failed("No CreatorRegistrant has the name " + name);
        return Error::internal;
    };
    // The journal entry gets both tags but not the output pointer.
    return m_interface.CallForCode(m_name, create, part, edited);
}

Interface* ClassInitializer::Find(const char* interfaceName, bool journalled)
{
    const System::TextMap<Interface*>& interfaces = Interfaces(journalled);
    const auto found = interfaces.find(interfaceName);
    return found == interfaces.end() ? nullptr : found->second;
}

void ClassInitializer::RaiseUnknown(const char* interfaceName)
{
    ERROR_raise(Error::internal, STR_format("No interface %s of this class", interfaceName));
}

CreatorRegistrant::CreatorRegistrant(const char* interfaceName, const char* operation, CreateFunction* create)
    : m_operation(OperationName(interfaceName, operation))
{
    // A later registrant of the same name replaces the function.
    Creators()[m_operation] = create;
}

CreatorRegistrant::~CreatorRegistrant() { Creators().erase(m_operation); }

}
