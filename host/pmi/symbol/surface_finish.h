#pragma once

#include "host/annotation/symbol/surface_finish_data.h"
#include "host/pmi/attribute/attribute.h"

// Surface finish symbols, as PMI and on drawings. Both show an attribute.

namespace Quor {

// Object type of the symbols, with the subtype of each kind.
constexpr int RM_surface_finish = 158, RM_pmi_surface_finish = 0, RM_drafting_surface_finish = 2;

class SMSP_ATT_surface_finish : public SMSP_ATT {
    OM_CLASS(SMSP_ATT_surface_finish, SMSP_ATT)
public:
    // Changes reach the symbol with the next update.
    const Annot::SurfaceFinishData& GetValues() const { return m_values; }
    void SetValues(const Annot::SurfaceFinishData& data);

    // The texts of another standard are dropped.
    void SetStandard(SurfaceFinish::Standard standard);

    void TakeContentOf(const PmiObject& source) override;
    TEXT_lines_s AskLines() const override { return GetValues().AskLines(); }

private:
    OM::Field<Annot::SurfaceFinishData> m_values { this };
};

// A drawn symbol; this class itself is that of PMI.
class SMSP_INST_combined_base : public SMSP_INST {
    OM_CLASS(SMSP_INST_combined_base, SMSP_INST)
public:
    virtual const Annot::SurfaceFinishData& GetValues() const;
    virtual void SetValues(const Annot::SurfaceFinishData& values);

    // 0 without one.
    Tag AskOrientationTransform() const { return GetPlane(); }
};

}

namespace Quor::SMSP {

// The symbol of a drawing, which is no PMI and keeps its values itself.
class DraftingCombinedInstance : public SMSP_INST_combined_base {
    OM_CLASS(DraftingCombinedInstance, SMSP_INST_combined_base)
public:
    const Annot::SurfaceFinishData& GetValues() const override { return m_values; }
    void SetValues(const Annot::SurfaceFinishData& values) override { m_values = values; }

    // The custom symbol that it is drawn as, "library:symbol".
    UString AskMasterSymbolName() const;

private:
    OM::Field<Annot::SurfaceFinishData> m_values { this };
};

}

namespace Quor::SMSP::SurfaceFinishUtils {

bool IsSurfaceFinishSymbol(Tag object);

// An ESKD symbol in the legacy layout, and one in the current layout.
bool IsPreOrvo9EskdSurfin(Tag symbol);
bool IsOrvo9EskdSurfin(Tag symbol);

struct SymbolInformation {
    Math::Point3 origin;
    double length;  // How far it reaches from there
    double angle;   // Degrees
};

// None for anything else than a symbol.
std::optional<SymbolInformation> AskSymbolInformation(Tag symbol);

// Whether a symbol would stand on its head at this angle in degrees, and as it is shown.
bool IsUpsideDown(double angle);
bool GetInvertSymbol(Tag symbol);

// ESKD has no symbols for all around; they keep their modifier.
SurfaceFinish::SymbolType AdjustSymbolTypeForESKD(SurfaceFinish::SymbolType type);

// ESKD writes lay symbols as plain text.
UString AdjustESKDLayFromControlCharacterToText(const UString& text, bool convert);

}
