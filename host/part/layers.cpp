#include "host/part/layers.h"

#include "host/part/entity_records.h"
#include "host/system/settings.h"

namespace Quor {

namespace {

constexpr const char* workLayer = "WorkLayer";
const System::SettingDefault s_workLayer(System::SettingKind::Preference, workLayer, 1);

}

int LAYER_ask_global_work() { return System::Settings::GetInt(System::SettingKind::Preference, workLayer); }

int ES_ask_entity_layer(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<RM_entity>(object);
    return entity ? entity->layer.Get() : 0;
}

}
