#pragma once

namespace Quor::Toggles {

// Offers the newer tolerance modifiers and the reciprocity requirement; off at the start.
class MBD_EnableTolModFCF {
public:
    static bool IsEnabled();
};

}
