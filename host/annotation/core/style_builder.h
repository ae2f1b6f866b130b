#pragma once

#include "host/automation/builder_base.h"

namespace Quor {
struct ANN_GBL_all_annotation_prefs_t;
}

namespace Quor::AnnRender {

// 1 to 3 write the origin again.
enum UPDATE_reason_type_e {
    noReason = 0,
    parallelChanged = 1,
    panZoomChanged = 2,
    sizeChanged = 3,
};

}

namespace Quor::Annot {

class DisplayStyleBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(DisplayStyleBuilder, JAX_BASE_BUILDER)
public:
    VALUE(bool, ParallelToScreen);
    VALUE(bool, LockPanZoom);  // Fixed on the screen, only with the first flag
    VALUE(AnnRender::UPDATE_reason_type_e, UpdateReason);

    // PMI annotations except dimensions.
    bool IsParallelToScreenSupported() const;
};

// All settings of an annotation, by family.
class StyleBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(StyleBuilder, JAX_BASE_BUILDER)
public:
    PART(DisplayStyleBuilder, DisplayStyle);

    StyleBuilder();

    // Builder's values as a full set, freed by the caller.
    void GetAnnotationPreferences(ANN_GBL_all_annotation_prefs_t* preferences) const;
};

}
