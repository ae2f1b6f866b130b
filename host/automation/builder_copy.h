#pragma once

#include <cstddef>
#include <initializer_list>
#include <map>
#include <memory>
#include <vector>

#include "host/automation/builder_base.h"

namespace Quor {

// What a builder holds, with its parts and lists, from which other builders of its class can start. Its owning part and
// its edited object don't belong to it.
class BuilderCopy {
public:
    explicit BuilderCopy(const JAX_BASE_BUILDER& builder, std::initializer_list<const OM::Object*> without = {});
    BuilderCopy(BuilderCopy&& other) = default;
    BuilderCopy& operator=(BuilderCopy&&) = delete;
    ~BuilderCopy();

    int GetClassId() const;
    void WriteTo(JAX_BASE_BUILDER& builder) const;

    // For a builder of another class: to those of its parts that have the same name.
    void WritePartsTo(JAX_BASE_BUILDER& builder) const;

private:
    struct Layout;
    static const Layout& LayoutOf(const JAX_BASE_BUILDER& builder);

    const Layout* m_layout;
    std::unique_ptr<std::byte[]> m_values;
    std::map<const char*, BuilderCopy> m_parts;  // By the name of their property
    std::vector<BuilderCopy> m_elements;         // Of a list
};

}
