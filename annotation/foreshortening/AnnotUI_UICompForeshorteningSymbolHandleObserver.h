#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "host/dialog/value_observers.h"

namespace Quor::AnnotUI {

// Keeps a dragged break symbol inside its stretch of the line and clear of what no symbol may cover. All values are
// percent of the line.
class UICompForeshorteningSymbolHandleObserver : public UIFW_double_observer {
    OM_CLASS(UICompForeshorteningSymbolHandleObserver, UIFW_double_observer)
public:
    using Range = std::pair<double, double>;

    void InitCreate(const UString& label, double value, const Range& allowed);
    void SetRange(const Range& allowed);
    void SetRangesToExclude(const std::vector<Range>& ranges);

    int set_value(double* values, int count, UIFW_EVENT_t event) override;

private:
    bool IsAllowed(double value) const;
    double MoveIntoRange(double value) const;

    // The first excluded range that covers the value, its ends included.
    std::optional<Range> FindExcludedRange(double value) const;

    OM_MEMBER(double, m_startParam) = 0;
    OM_MEMBER(double, m_endParam) = 0;
    OM_MEMBER(std::vector<double>, m_paramRangeToExclude);  // Low and high by turns

    // False for a symbol that came outside its range: it moves freely until it is inside.
    OM_MEMBER(bool, m_valueInRange) = false;
};

}
