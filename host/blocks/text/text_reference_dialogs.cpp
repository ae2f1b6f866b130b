#include "host/blocks/text/text_reference_dialogs.h"

#include "host/system/message_log.h"

namespace Quor::AnnotUI {

namespace {

template <class Answer> std::optional<Answer> Launch(const char* title)
{
    MessageLog& log = MessageLog::Get();
    std::optional<Answer> chosen = log.Take<Answer>();
    log.Show({ .title = title, .answer = chosen ? UIFW_RESULT_okay : UIFW_RESULT_cancel });
    return chosen;
}

}

std::optional<ExpressionAnswer> TextWithSymbolsUtils::LaunchExpressionDialog()
{
    return Launch<ExpressionAnswer>("Expressions");
}

std::optional<AttributeAnswer> TextWithSymbolsUtils::LaunchObjectAttributeDialog()
{
    return Launch<AttributeAnswer>("Object Attributes");
}

std::optional<AttributeAnswer> TextWithSymbolsUtils::LaunchPartAttributeDialog()
{
    return Launch<AttributeAnswer>("Part Attributes");
}

std::optional<SheetZoneAnswer> TextWithSymbolsUtils::LaunchSheetZoneReferenceDialog()
{
    return Launch<SheetZoneAnswer>("Sheet Zones");
}

}
