// The customer defaults of annotation texts and their editors.

#include "host/system/settings.h"

namespace Quor {

namespace {

using System::SettingKind;

const System::SettingDefault s_defaults[] {
    { SettingKind::CustomerDefault, "Drafting_AEbold", 1 },  // Index plus 1
    { SettingKind::CustomerDefault, "Drafting_AEitalic", 20.0 },
    { SettingKind::CustomerDefault, "Drafting_AEverticalText", 0 },
    { SettingKind::CustomerDefault, "Drafting_AErows", 6 },
    { SettingKind::CustomerDefault, "Drafting_AEcharSizeMenu",
        std::vector<std::string> { "0.5", "0.75", "1", "1.5", "2" } },
    { SettingKind::CustomerDefault, "Drafting_AECustomSymbolPreferences", 1 },  // Value plus 1
    { SettingKind::CustomerDefault, "Drafting_CustomSymbolAlignment", 0 },
};

}

}
