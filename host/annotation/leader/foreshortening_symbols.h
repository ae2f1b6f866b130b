#pragma once

#include <vector>

#include "host/automation/builder_base.h"
#include "host/geometry/shapes.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Annot {

class ForeshorteningSymbol;

// A break symbol where it is shown.
struct PlacedSymbol {
    ForeshorteningSymbol* symbol;
    Math::Point3 location;
};

// A line of an annotation on which break symbols can sit.
struct SymbolLine {
    enum Kind { Leader, ExtensionLine, ArrowLine };

    Math::Point3 FindClosest(const Math::Point3& point) const;

    // For a new symbol beside those that are there: the middle of the longest free stretch, which has no bend, symbol,
    // arrow or text. When the user clicked a bend, one of the two that meet there.
    Math::Point3 FindDefaultPlace(
        const std::vector<PlacedSymbol>& present = {}, const Math::Point3* clickedBend = nullptr) const;

    Kind kind;
    int number;  // Id of the leader; 1 or 2 for the lines of a dimension
    Headless::Shape course;

    // No symbol may stand between each two of these points, at which the arrows are.
    std::vector<Math::Point3> arrowPoints {};

    // The text covers the line between these two; there may be none.
    std::vector<Math::Point3> textPoints {};

    // One that has become too short keeps those that it has.
    bool takesNewSymbols = true;
};

std::vector<SymbolLine> GetLeaderLines(const ANNOT_annotation& annotation);

// A temporary curve along a line of the annotation, in its view; its owner deletes it.
Tag CreatePath(const ANNOT_annotation& annotation, const SymbolLine& line);

// A break symbol on a leader, extension line or dimension line. It keeps its place on the line when that moves.
class ForeshorteningSymbol : public JAX_BASE_BUILDER {
    OM_CLASS(ForeshorteningSymbol, JAX_BASE_BUILDER)
public:
    VALUE(SymbolLine::Kind, LineKind);
    VALUE(int, LineNumber);
    VALUE(double, Fraction);  // 0 at the start of the line, 1 at its end
    VALUE(bool, Automatic);   // Made by the style, not by the user
};

// The break symbols of one annotation, numbered from 1.
class ForeshorteningSymbolBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(ForeshorteningSymbolBuilder, JAX_BASE_BUILDER)
public:
    PART(OBJECT_LIST, Symbols);

    ForeshorteningSymbolBuilder();

    // The preview or the edited annotation, none before there is one.
    ANNOT_annotation* GetAnnotationObject() const;

    std::vector<PlacedSymbol> GetSymbolsOn(const SymbolLine& line) const;

    // 0 for a symbol that it doesn't have.
    int GetForeshorteningSymbolIndex(Tag symbol) const;

    // On the closest line of the annotation; nothing without one.
    void AddSymbol(const Math::Point3& point);

    // The same among the lines of one kind and number, for a place where others run too.
    void AddSymbolOnLine(SymbolLine::Kind kind, int number, const Math::Point3& point);

    // Along its line. An unknown number changes nothing, here and below.
    void SetSymbolLocation(int index, const Math::Point3& point);
    void RemoveSymbol(int index);

    // Until the commit, the symbols of a leader that has lost its end wait for the next one.
    void RemoveSymbolsWithoutLine();

private:
    std::vector<SymbolLine> GetLines() const;
    void AddToClosest(const std::vector<SymbolLine>& lines, const Math::Point3& point);
};

}
