#pragma once

#include <optional>

#include "host/automation/builder_base.h"

namespace Quor::Annot {

// Writes and reads the references of a part's texts.
class AssociativeText : public JAX_BASE_BUILDER {
    OM_CLASS(AssociativeText, JAX_BASE_BUILDER)
public:
    // The reference as it stands in a text; none without a title, or for a dead object.
    std::optional<UString> GetObjectAttributeText(Tag object, const UString& title) const;
    std::optional<UString> GetPartAttributeText(const UString& title) const;

    // What a text shows for it; none for a reference to nothing.
    std::optional<UString> Evaluate(const UString& reference) const;

    void Release() { OM_delete_object(this); }
};

}
