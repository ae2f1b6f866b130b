#pragma once

#include <optional>
#include <vector>

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbolHandleObserver.h"
#include "host/annotation/leader/foreshortening_symbols.h"
#include "host/math/points_and_matrices.h"

namespace Quor::AnnotUI {

class UICompForeshorteningSymbol;
class UICompForeshorteningSymbolHandle;

// Where the break symbols of one line lie and how far each may be dragged, as fractions of the line. The temporary
// curve along which they are dragged dies with this record.
class ForeshorteningSymbolPathHandleParamData : public OM::SubObject {
    OM_CLASS(ForeshorteningSymbolPathHandleParamData, OM::SubObject)
public:
    // Place of one symbol, and its lowest and highest.
    struct Parameters {
        double symbol, start, end;
    };

    void cascade_destroy() override;

    Tag GetCurve() const { return m_curve; }
    void SetCurve(Tag curve) { m_curve = curve; }

    void AddSymbol(Annot::ForeshorteningSymbol* symbol, const Parameters& parameters);

    // None for a symbol of another line.
    std::optional<Parameters> GetSymbolParameters(const OM::Object* symbol) const;

private:
    OM_REFERENCES(Annot::ForeshorteningSymbol, m_symbol);  // In their order along the line, as are the next three
    OM_MEMBER(std::vector<double>, m_symbolParam);
    OM_MEMBER(std::vector<double>, m_pathStartParam);
    OM_MEMBER(std::vector<double>, m_pathEndParam);
    OM_TAG(m_curve);
};

// Makes the drag handles of the break symbols and keeps neighbours on a line apart.
class ForeshorteningSymbolPathHandleManager : public OM::SubObject {
    OM_CLASS(ForeshorteningSymbolPathHandleManager, OM::SubObject)
public:
    using Symbols = std::vector<Annot::PlacedSymbol>;

    // One handle for each symbol on the curve, which the manager takes over. No symbol may enter the stretches between
    // each two of the points.
    void CreateHandles(UICompForeshorteningSymbol& block, const Symbols& symbols, Tag curve,
        const std::vector<Math::Point3>& excludedPairs);

    // After a drag: the neighbours of the moved symbol get their new ranges.
    void UpdateHandleRanges(
        const UICompForeshorteningSymbol& block, const UICompForeshorteningSymbolHandle& movedHandle);

    // With their curves.
    void DeleteRecords() { m_symbolHandleData.SetCount(0); }

private:
    OM_CHILDREN(ForeshorteningSymbolPathHandleParamData, m_symbolHandleData);
};

}
