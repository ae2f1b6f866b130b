/*
 * Keeps the sorted list of attribute classes that registrants fill and empty, and answers lookups
 * by name from it. The list holds shared pointers, so a class that is withdrawn lives on for those
 * who still hold it.
 */
#include "host/pmi/attribute/attribute_catalogue.h"

#include <algorithm>

namespace Quor::SMSP {

namespace {

using Classes = std::vector<std::shared_ptr<const AttributeClass>>;

Classes& AskClasses()
{
    // Built on first use, so registrants of other files can run in whatever order static
    // initialisation takes.
    static Classes classes;
    return classes;
}

// Each system class stands before those that extend it.
auto RankOf(const std::shared_ptr<const AttributeClass>& known)
{
    // False sorts before true: within a code, classes that name themselves come first.
    return std::tuple(known->code, known->name != known->systemName, known->name);
}

}

AttributeClassRegistrant::AttributeClassRegistrant(AttributeClass attributeClass)
    : m_class(std::make_shared<const AttributeClass>(std::move(attributeClass)))
{
    AskClasses().insert(std::ranges::upper_bound(AskClasses(), RankOf(m_class), {}, RankOf), m_class);
}

AttributeClassRegistrant::~AttributeClassRegistrant() { std::erase(AskClasses(), m_class); }

std::shared_ptr<const AttributeClass> FindAttributeClass(const UString& name)
{
    const auto found = std::ranges::find(AskClasses(), name, &AttributeClass::name);
    return found == AskClasses().end() ? nullptr : *found;
}

UString GetPMISystemDfaFileNameFromUserDefinedDfaFileName(const UString& className)
{
    const auto found = FindAttributeClass(className);
    return found ? found->systemName : UString();
}

}

namespace Quor {

std::vector<UString> SMSP_ATT_ask_available_product_attributes(int, bool, Tag)
{
    std::vector<UString> names;
    for (const auto& known : SMSP::AskClasses())
        names.push_back(known->name);
    return names;
}

}
