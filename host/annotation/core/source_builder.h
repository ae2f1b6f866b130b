#pragma once

#include "host/annotation/core/glue_builder.h"

namespace Quor::Annot {

// What an annotation holds, for a builder that inherits from it. Raises the code of a source that can't be read.
template <class Builder> class SourceBuilder {
public:
    SourceBuilder(Tag part, Tag source)
    {
        if (const int code = CreateBuilder<Builder>(part, source, &m_builder))
            ERROR_raise(code);
    }
    SourceBuilder(const SourceBuilder&) = delete;
    SourceBuilder& operator=(const SourceBuilder&) = delete;
    ~SourceBuilder() { OM_delete_object(m_builder); }

    const Builder& operator*() const { return static_cast<const Builder&>(*m_builder); }
    const Builder* operator->() const { return &**this; }

private:
    JAX_BASE_BUILDER* m_builder = nullptr;
};

}
