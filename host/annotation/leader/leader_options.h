#pragma once

#include <cstddef>

// What the fields of a leader row offer. Builders keep these numbers, and journals know them. The tables that say more
// about the options have a row for each, in this order; HasRowForEach lets the compiler count them.
namespace Quor::Annot {

enum class LeaderOption : int {
    plain,
    allAround,
    withoutStub,
    flag,
    datum,
    dotTerminated,
    extension,
    allOver,
    count,
};

enum class ArrowheadOption : int {
    closedArrow,
    closedSolidArrow,
    openArrow,
    filledArrow,
    closedDoubleArrow,
    closedDoubleSolidArrow,
    openDoubleArrow,
    filledDoubleArrow,
    none,
    origin,
    cross,
    integral,
    dot,
    filledDot,
    square,
    filledSquare,
    datum,
    filledDatum,
    topOpenArrow,
    bottomOpenArrow,
    topFilledArrow,
    bottomFilledArrow,
    count,
};

template <class Row, std::size_t size> consteval bool HasRowForEach(const Row (&table)[size])
{
    for (std::size_t i = 0; i < size; i++)
        if (static_cast<std::size_t>(table[i].option) != i)
            return false;
    return size == static_cast<std::size_t>(decltype(Row::option)::count);
}

}
