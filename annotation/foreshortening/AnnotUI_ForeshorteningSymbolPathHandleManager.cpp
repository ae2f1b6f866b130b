/*
 * Works out where the foreshortening symbols of a line may be dragged and makes a handle for each.
 * Symbol locations are turned into fractions of the curve, sorted, and given ranges bounded by the
 * ends and the neighbours. A record keeps these values with the temporary curve, while the handle
 * observers get them in percent. After a drag the ranges are computed again from the handles, and
 * a new record takes over the curve from the former one.
 */
#include "annotation/foreshortening/AnnotUI_ForeshorteningSymbolPathHandleManager.h"

#include <algorithm>

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbolHandle.h"
#include "host/annotation/core/annotation_object.h"
#include "host/display/view_dependency.h"
#include "host/geometry/curve_evaluation.h"
#include "host/part/model_update.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_ForeshorteningSymbolPathHandleManager" };

using Annot::ForeshorteningSymbol;
using Math::roundingError;
using Symbols = ForeshorteningSymbolPathHandleManager::Symbols;
using ParamData = ForeshorteningSymbolPathHandleParamData;
using Range = UICompForeshorteningSymbolHandleObserver::Range;

// Dot and origin heads are measured by their dot size, other heads by the arrow length.
double GetArrowLength(const ANNOT_annotation& annotation)
{
    int arrowhead;
    double arrowLength, dotSize;
    annotation.GetLineArrowSettings(arrowhead, arrowLength, dotSize);
    return arrowhead == filledDotHead || arrowhead == dotHead || arrowhead == originHead ? dotSize : arrowLength;
}

// A curve that carries symbols. Places and sizes on it are fractions of the curve.
class SymbolPath {
public:
    SymbolPath(const ANNOT_annotation& annotation, Tag curve)
        : m_curve(EVC_initialize(curve)),
          m_length(m_curve.GetLength()),
          m_arrow(GetArrowLength(annotation) * annotation.GetScale()),
          m_symbolWidth(annotation.GetForeshorteningWidth() * annotation.GetScale())
    {}

    // Must hold before GetArrow() or GetSymbolWidth() is used, as both divide by the length.
    bool HasLength() const { return m_length > roundingError; }
    double Find(const Math::Point3& point) const { return m_curve.ToFraction(m_curve.FindClosest(point)); }
    double GetArrow() const { return m_arrow / m_length; }
    double GetSymbolWidth() const { return m_symbolWidth / m_length; }

private:
    // Declared before the lengths, since members are initialised in order of declaration and
    // m_length is read from this curve.
    const Geometry::CurveWrapper m_curve;
    const double m_length, m_arrow, m_symbolWidth;
};

struct MovableSymbol {
    ForeshorteningSymbol* symbol;
    ParamData::Parameters parameters;
};

std::vector<MovableSymbol> PlaceSymbols(const SymbolPath& path, const Symbols& placed)
{
    std::vector<MovableSymbol> symbols;
    for (const auto& [symbol, location] : placed)
        symbols.push_back({ symbol, { path.Find(location), 0, 0 } });
    // SetRanges() takes the entries before and after a symbol as its neighbours, so they must be
    // in order along the curve. Symbols at the same place keep the order they came in.
    std::ranges::stable_sort(symbols, {}, [](const MovableSymbol& symbol) { return symbol.parameters.symbol; });
    return symbols;
}

// Symbols keep off the ends and off their neighbours; those that are too close can't come closer.
void SetRanges(const SymbolPath& path, std::vector<MovableSymbol>& symbols)
{
    // With an arrow of 0.04 and a symbol width of 0.1, the margin is 0.06 + 0.05 = 0.11 and the
    // gap 0.02 + 0.1 = 0.12. Symbols at 0.3 and 0.8 then get the ranges 0.11 to 0.68 and 0.42 to
    // 0.89. A margin longer than the whole curve is dropped, which leaves 0 and 1 as outer bounds.
    const double margin = 1.5 * path.GetArrow() + path.GetSymbolWidth() / 2;
    const double gap = 0.5 * path.GetArrow() + path.GetSymbolWidth();
    const bool hasRoom = margin <= 1 + roundingError;
    for (std::size_t i = 0; i < symbols.size(); i++) {
        auto& [place, start, end] = symbols[i].parameters;
        start = i > 0 ? symbols[i - 1].parameters.symbol + gap : hasRoom ? margin : 0;
        end = i + 1 < symbols.size() ? symbols[i + 1].parameters.symbol - gap : hasRoom ? 1 - margin : 1;
        // The range always includes the present place. With a gap of 0.12 and symbols at 0.5 and
        // 0.55, the second would start at 0.62; it starts at 0.55 instead and can only move away
        // from the first.
        start = std::min(start, place);
        end = std::max(end, place);
    }
}

// None for a curve that can't carry the symbols.
ParamData* ComputePathParameters(const ANNOT_annotation* annotation, const Symbols& placed, Tag curve)
{
    if (!annotation || placed.empty())
        return nullptr;
    const SymbolPath path(*annotation, curve);
    if (!path.HasLength())
        return nullptr;
    std::vector<MovableSymbol> symbols = PlaceSymbols(path, placed);
    SetRanges(path, symbols);

    auto* data = OM::NewObject<ParamData>();
    // From here on the curve belongs to the record and is deleted with it.
    data->SetCurve(curve);
    for (const auto& [symbol, parameters] : symbols)
        data->AddSymbol(symbol, parameters);
    return data;
}

// The stretches between each two of the points, with a margin, in percent.
std::vector<Range> CollectExcludedRanges(const SymbolPath& path, const std::vector<Math::Point3>& pairs)
{
    const double margin = (path.GetArrow() + path.GetSymbolWidth()) / 2;
    std::vector<Range> ranges;
    // Points are taken two by two; an odd one at the end is ignored.
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) {
        // The two points may come in either order. The braces choose the overload of minmax that
        // returns values; the one with two arguments would return references to temporaries.
        const auto [low, high] = std::minmax({ path.Find(pairs[i]), path.Find(pairs[i + 1]) });
        // With a margin of 0.07, points at 0.5 and 0.02 give 0 to 57 percent: the lower end would
        // be -0.05 and is cut off at the start of the curve.
        ranges.push_back({ 100 * std::max(low - margin, 0.0), 100 * std::min(high + margin, 1.0) });
    }
    return ranges;
}

Range InPercent(const ParamData::Parameters& parameters) { return { 100 * parameters.start, 100 * parameters.end }; }

UString LabelOf(const ForeshorteningSymbol& symbol)
{
    if (symbol.GetAutomatic())
        return Localize("AutoForeshorteningSymbolTitle", "Automatic Foreshortening Symbol",
            "Drafting: Annotation->settings->Line/Arrow->AutomaticForeshortening Symbol");
    return Localize("ForeshorteningSymbolTitle", "Foreshortening Symbol",
        "Drafting: Annotation->settings->Line/Arrow->Foreshortening Symbol");
}

}

// At once, since no update follows when the dialog closes.
void ParamData::cascade_destroy()
{
    UPDATE_delete_objects_immediately({ m_curve });
    Base::cascade_destroy();
}

// The four lists grow together, so one index finds a symbol and its three values. An entry added
// to only one of them would shift all later ones.
void ParamData::AddSymbol(ForeshorteningSymbol* symbol, const Parameters& parameters)
{
    m_symbol.Append(symbol);
    m_symbolParam.Edit().push_back(parameters.symbol);
    m_pathStartParam.Edit().push_back(parameters.start);
    m_pathEndParam.Edit().push_back(parameters.end);
}

std::optional<ParamData::Parameters> ParamData::GetSymbolParameters(const OM::Object* symbol) const
{
    // Also serves as the test whether a symbol lies on the line of this record.
    const int index = m_symbol.Find(symbol);
    if (index < 0)
        return std::nullopt;
    return Parameters { m_symbolParam.Get()[index], m_pathStartParam.Get()[index], m_pathEndParam.Get()[index] };
}

void ForeshorteningSymbolPathHandleManager::CreateHandles(UICompForeshorteningSymbol& block, const Symbols& symbols,
    Tag curve, const std::vector<Math::Point3>& excludedPairs)
{
    const ANNOT_annotation* annotation = block.GetAnnotation();
    ParamData* data = ComputePathParameters(annotation, symbols, curve);
    // No record has taken the curve, so it has to be deleted here.
    if (!data) {
        UPDATE_delete_objects_immediately({ curve });
        return;
    }
    m_symbolHandleData.Append(data);

    // The curve has passed the length check by now, so the divisions by its length hold.
    const std::vector<Range> excluded = CollectExcludedRanges(SymbolPath(*annotation, curve), excludedPairs);
    for (const auto& [symbol, location] : symbols) {
        // Filled for each symbol, because the record was computed from this same list.
        const auto parameters = data->GetSymbolParameters(symbol);
        const UString label = LabelOf(*symbol);
        auto* observer = OM::NewObject<UICompForeshorteningSymbolHandleObserver>();
        observer->InitCreate(label, 100 * parameters->symbol, InPercent(*parameters));
        observer->SetRangesToExclude(excluded);

        auto* handle =
            UIFW_on_path_handleFactory::Create(nullptr, observer, location, COMP_path_evaluatorFactory::Create(curve));
        handle->SetSelectedView(ES_VDG_ask_first_view(annotation->GetTag()));
        // Starts hidden; the block shows it while the user works on the line of the symbol.
        handle->set_visibility(false);
        handle->set_description(label);

        auto* component = OM::NewObject<UICompForeshorteningSymbolHandle>();
        component->InitCreate(handle, observer, symbol);
        block.AddHandle(component);
    }
}

void ForeshorteningSymbolPathHandleManager::UpdateHandleRanges(
    const UICompForeshorteningSymbol& block, const UICompForeshorteningSymbolHandle& movedHandle)
{
    for (int i = 0; i < m_symbolHandleData.GetCount(); i++) {
        ParamData* former = m_symbolHandleData.GetNth(i);
        // A record without the moved symbol belongs to another line, whose ranges the drag doesn't
        // touch.
        if (!former->GetSymbolParameters(movedHandle.GetSymbol()))
            continue;

        Symbols symbols;
        std::vector<UICompForeshorteningSymbolHandle*> handles;
        // Locations come from the handles and not from the former record, so the new place of the
        // dragged symbol counts.
        for (UICompForeshorteningSymbolHandle* handle : block.GetHandles())
            if (former->GetSymbolParameters(handle->GetSymbol())) {
                handles.push_back(handle);
                symbols.push_back({ handle->GetSymbol(), handle->GetLocation() });
            }
        ParamData* data = ComputePathParameters(block.GetAnnotation(), symbols, former->GetCurve());
        // The former record stays, with its curve and ranges.
        if (!data)
            return;
        for (UICompForeshorteningSymbolHandle* handle : handles)
            handle->GetObserver()->SetRange(InPercent(*data->GetSymbolParameters(handle->GetSymbol())));
        // Both records name the same curve now. The former one must let go before it is replaced,
        // or its cascade_destroy() would delete the curve that the new record needs.
        former->SetCurve(NULL_TAG);
        m_symbolHandleData.SetNth(i, data);
        return;
    }
}

}
