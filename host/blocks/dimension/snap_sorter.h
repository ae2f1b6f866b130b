#pragma once

#include "host/controls/selection.h"

namespace Quor::AnnotUI {

// Lets a dialog say which snap points its selections prefer.
class ISnapSorter {
public:
    virtual ~ISnapSorter() = default;

    // The knots of splines come after all other exact points.
    virtual void EnableKnotSnapPriorityReduction(const UICOMP_selection& selection)
    {
        selection.ask_git()->ask_context()->snapsToKnotsLast = true;
    }
};

}
