/*
 * Reads the preferred weld standard and balloon size from the settings and gives them to each new
 * SymbolStyleBuilder as its first values; after that the builder holds its own.
 */
#include "host/annotation/symbol/symbol_style_builder.h"

#include <algorithm>

#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/system/settings.h"

namespace Quor {

using System::SettingKind;
using System::Settings;

namespace {

const System::SettingDefault s_standard(SettingKind::Preference, "ANN_WELD_ask_standard", std::string("ANSI"));
const Headless::LengthSetting s_idSymbolSize(SettingKind::Preference, "ANN_GBL_ask_id_symbol_size", 10, 0.4);

}

// The setting is looked up by __func__, so the name of this function must match the one registered
// in s_standard.
std::string ANN_WELD_ask_standard() { return Settings::GetString(SettingKind::Preference, __func__); }

ANN_GBL_weld_symbol_standard_t ANN_GBL_ask_weld_symbol_std()
{
    constexpr const char* names[] = { "ANSI", "ISO", "DIN", "JIS", "ESKD", "GB" };
    const auto* name = std::find(std::begin(names), std::end(names), ANN_WELD_ask_standard());
    // The names follow the enum from ANN_GBL_ANSI on: "DIN" at index 2 gives 1 + 2 = 3, which is
    // ANN_GBL_DIN.
    return name == std::end(names) ? ANN_GBL_ANSI : ANN_GBL_weld_symbol_standard_t(ANN_GBL_ANSI + (name - names));
}

double ANN_GBL_ask_id_symbol_size() { return s_idSymbolSize.Get(); }

namespace Annot {

OM_SCHEMA(SymbolStyleBuilder, OM::ModelClass);

namespace {

const Headless::LengthProperties s_lengths(&SymbolStyleBuilder::ThisClassId, { "IdSymbolSize" });

}

SymbolStyleBuilder::SymbolStyleBuilder()
{
    DeclareProperty<&SymbolStyleBuilder::GetWeldStandard, &SymbolStyleBuilder::SetWeldStandard>("WeldStandard");
    m_weldStandard = ANN_GBL_ask_weld_symbol_std();
    m_IdSymbolSize = ANN_GBL_ask_id_symbol_size();
}

void SymbolStyleBuilder::SetWeldStandard(int standard)
{
    // The limits are the first and last standards, so 0 or 7 leaves the present value.
    if (standard >= ANN_GBL_ANSI && standard <= ANN_GBL_GB)
        m_weldStandard = standard;
}

}

}
