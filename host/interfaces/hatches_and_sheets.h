#pragma once

#include "host/annotation/hatch/hatch_builder.h"
#include "host/automation/interface_registry.h"
#include "host/drawing/sheet_builder.h"

namespace Quor::JA {

struct HatchCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.HatchCollection";

    CREATOR(CreateHatchBuilder);
};

struct HatchBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.HatchBuilder";

    OPERATION(Annot::HatchBuilder, SetHatchKind);
    OPERATION(Annot::HatchBuilder, SetMarginPercent);
    OPERATION(Annot::HatchBuilder, AddSectionCurveDirections);
};

struct BoundaryBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BoundaryBuilder";

    OPERATION(Annot::BoundaryBuilder, SetView);
};

struct SectionCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.SectionCollection";

    // Empty; its curves meet within the tolerance.
    SC_section* CreateSection(Tag part, double tolerance) const;
};

struct Section : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Section";

    OPERATION(SC_section, AddCurves);
    OPERATION(SC_section, RemoveCurves);
};

struct DraftingDrawingSheetCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Drawings.DraftingDrawingSheetCollection";

    CREATOR(CreateDraftingDrawingSheetBuilder);
};

struct DrawingSheetBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Drawings.DrawingSheetBuilder";
    using Builder = Drawing::DraftingDrawingSheetBuilder;

    OPERATION(Builder, SetMetricTemplateLocation);
    OPERATION(Builder, SetEnglishTemplateLocation);
    OPERATION(Builder, SetHeight);
    OPERATION(Builder, SetLength);
    OPERATION(Builder, SetStandardMetricScale);
    OPERATION(Builder, SetStandardEnglishScale);
    OPERATION(Builder, SetScaleNumerator);
    OPERATION(Builder, SetScaleDenominator);
    OPERATION(Builder, SetUnits);
    OPERATION(Builder, SetProjectionAngle);
    OPERATION(Builder, SetName);
    OPERATION(Builder, SetNumber);
    OPERATION(Builder, SetRevision);
};

}
