/*
 * Decides which values a drag may give a symbol. A new value is first moved out of excluded ranges
 * and to the nearer end of the allowed range, then passed to the base class only if it is allowed.
 * Whether values are moved at all depends on a flag that the range setters and each new value
 * update.
 */
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbolHandleObserver.h"

#include <cmath>

#include "host/math/points_and_matrices.h"

namespace Quor::AnnotUI {

using Math::roundingError;

namespace {

bool Covers(const UICompForeshorteningSymbolHandleObserver::Range& range, double value)
{
    return range.first - roundingError < value && value < range.second + roundingError;
}

}

void UICompForeshorteningSymbolHandleObserver::InitCreate(const UString& label, double value, const Range& allowed)
{
    UIFW_double_observer::InitCreate(label, value);
    SetRange(allowed);
}

void UICompForeshorteningSymbolHandleObserver::SetRange(const Range& allowed)
{
    m_startParam = allowed.first;
    m_endParam = allowed.second;
    // Only raises the flag, so ranges to exclude must be set after this, or it may undo what they
    // decided.
    if (IsAllowed(ask_value()))
        m_valueInRange = true;
}

void UICompForeshorteningSymbolHandleObserver::SetRangesToExclude(const std::vector<Range>& ranges)
{
    for (const auto& [low, high] : ranges) {
        m_paramRangeToExclude.Edit().insert(m_paramRangeToExclude->end(), { low, high });
        // A value right on an edge doesn't count as covered here.
        if (low + roundingError < ask_value() && ask_value() < high - roundingError)
            m_valueInRange = false;
    }
}

int UICompForeshorteningSymbolHandleObserver::set_value(double* values, int count, UIFW_EVENT_t event)
{
    if (m_valueInRange) {
        // A range without length leaves nowhere to go, so the move is refused.
        if (std::abs(m_startParam - m_endParam) <= roundingError)
            return 0;
        values[0] = MoveIntoRange(values[0]);
    }
    m_valueInRange = IsAllowed(values[0]);
    return m_valueInRange ? UIFW_double_observer::set_value(values, count, event) : 0;
}

bool UICompForeshorteningSymbolHandleObserver::IsAllowed(double value) const
{
    return Covers({ m_startParam, m_endParam }, value);
}

double UICompForeshorteningSymbolHandleObserver::MoveIntoRange(double value) const
{
    if (const auto excluded = FindExcludedRange(value)) {
        const auto [low, high] = *excluded;
        // The nearer end wins, and the upper one on a tie: with 40 to 50 excluded, 44 becomes 40
        // and 45 becomes 50.
        value = high - value > value - low + roundingError ? low : high;
    }
    if (value < m_startParam - roundingError) {
        // The start itself may be excluded. With a start of 10 and 5 to 15 excluded, 3 becomes 15.
        const auto excluded = FindExcludedRange(m_startParam);
        return excluded ? excluded->second : m_startParam.Get();
    }
    if (value > m_endParam + roundingError) {
        const auto excluded = FindExcludedRange(m_endParam);
        return excluded ? excluded->first : m_endParam.Get();
    }
    return value;
}

std::optional<UICompForeshorteningSymbolHandleObserver::Range>
UICompForeshorteningSymbolHandleObserver::FindExcludedRange(double value) const
{
    const std::vector<double>& bounds = m_paramRangeToExclude;
    for (std::size_t i = 0; i + 1 < bounds.size(); i += 2)
        if (const Range range { bounds[i], bounds[i + 1] }; Covers(range, value))
            return range;
    return std::nullopt;
}

}
