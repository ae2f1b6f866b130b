#pragma once

#include <vector>

#include "host/object_model/objects.h"

namespace Quor {
class JAX_BASE_BUILDER;
}

namespace Quor::AnnotUI {
class UICompAssociatedObjects;
}

namespace Quor::PMIUI {

// Associates a PMI hole callout with its features, and colours their geometry while the dialog is open.
class ICalloutService : public OM::IBaseOMInterface {
protected:
    // Appends them.
    static void GetAssociatedFeaturesToSet(Tag callout, std::vector<Tag>& features);

    // Off: from exactly the geometry that got the colour, whatever the block holds by now.
    void HighlightAssociatedGeometires(
        JAX_BASE_BUILDER* builder, AnnotUI::UICompAssociatedObjects* associatedObjects, bool highlight);
    void SetSecondaryHighlightToAssociatedGeometires(
        const std::vector<Tag>& features, int geometryOption, bool highlight);

private:
    // In place of the former ones, to which an undo goes back.
    void Colour(const std::vector<Tag>& geometries);

    std::vector<Tag> m_coloured;
};

}
