#pragma once

#include "host/system/ustring.h"

namespace Quor::Tests {

// A text with a selection, written with brackets around it, or with a bar for a cursor.
struct MarkedText {
    explicit MarkedText(const UString& marked);
    MarkedText(const UString& plainText, int first, int last) : text(plainText), start(first), end(last) {}

    std::string Write() const;

    UString text;
    int start, end;
};

}
