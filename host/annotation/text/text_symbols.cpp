#include "host/annotation/text/text_symbols.h"

#include "host/object_model/schema.h"
#include "host/system/settings.h"

namespace Quor::Annot {

namespace {

using System::SettingKind;

constexpr const char* allowPartsList = "Annotation_PartsListSymbolsInText";
const System::SettingDefault s_allowPartsList(SettingKind::Preference, allowPartsList, true);

}

OM_SCHEMA(CustomSymbolListItemBuilder, OM::ModelClass);

bool GetAllowPartsListSymbolVisibility()
{
    return System::Settings::GetLogical(SettingKind::Preference, allowPartsList);
}

}
