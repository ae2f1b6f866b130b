#pragma once

#include <optional>

#include "host/part/part_context.h"
#include "host/system/ustring.h"

namespace Quor::AnnotUI {

// What the user chooses in the next expression dialog.
struct ExpressionAnswer {
    UString expression, format;
};

// The same for an attribute of an object, or of the work part, which is a kind of object too.
struct AttributeAnswer {
    static constexpr int workPart = 2;

    UString title {};
    Tag object = NULL_TAG;
    int objectKind = 3;

    Tag AskObject() const { return objectKind == workPart ? CONTEXT_ask_work_part() : object; }
};

// The text of a reference to a sheet zone.
struct SheetZoneAnswer {
    UString reference;
};

// Modal dialogs in which the user chooses what a text refers to; none when cancelled.
struct TextWithSymbolsUtils {
    static std::optional<ExpressionAnswer> LaunchExpressionDialog();
    static std::optional<AttributeAnswer> LaunchObjectAttributeDialog();
    static std::optional<AttributeAnswer> LaunchPartAttributeDialog();
    static std::optional<SheetZoneAnswer> LaunchSheetZoneReferenceDialog();
};

}
