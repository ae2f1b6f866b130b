#include "host/pmi/pmi_root.h"

#include "host/object_model/schema.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/settings.h"

namespace Quor::PMI {

OM_SCHEMA(AnnotationPlaneData, OM::ModelClass);
OM_SCHEMA(Root, OM::ModelClass);

AnnotationPlaneData* Root::GetAnnotationPlaneData()
{
    if (!m_annotationPlaneData)
        m_annotationPlaneData = OM::NewObject<AnnotationPlaneData>();
    return m_annotationPlaneData;
}

Root* GetRootOfPart(Tag part) { return OM::AskRootOfPart<Root>(part); }

}

Quor::PMI::Root* Quor::PMI_ask_module_root() { return PMI::GetRootOfPart(CONTEXT_ask_work_part()); }

void Quor::SMRT_MODEL_decrement_default_requirement_number(Tag part)
{
    if (PMI::Root* root = PMI::GetRootOfPart(part); root && root->defaultRequirementNumber > 1)
        root->defaultRequirementNumber = root->defaultRequirementNumber - 1;
}

namespace Quor::PMI::GlobalPreference {

using System::SettingKind;

namespace {

constexpr const char* s_planeDisplay = "PMI_AnnotationPlaneDisplay";
constexpr const char* s_planeColor = "PMI_AnnotationPlaneColor";
constexpr const char* s_planeFont = "PMI_AnnotationPlaneFont";
constexpr const char* s_planeTranslucency = "PMI_AnnotationPlaneTranslucency";
constexpr const char* s_projectOntoPlane = "PMI_ProjectOntoPlane";

const System::SettingDefault s_defaults[] {
    { SettingKind::Preference, s_planeDisplay, 1 },
    { SettingKind::Preference, s_planeColor, 134 },
    { SettingKind::Preference, s_planeFont, 1 },
    { SettingKind::Preference, s_planeTranslucency, 70 },
    { SettingKind::Preference, s_projectOntoPlane, true },
};

int AskPreference(const char* key) { return System::Settings::GetInt(SettingKind::Preference, key); }

}

int GetAnnotationPlaneDisplay(Tag) { return AskPreference(s_planeDisplay); }

int GetAnnotationPlaneColor(Tag) { return AskPreference(s_planeColor); }

int GetAnnotationPlaneFont(Tag) { return AskPreference(s_planeFont); }

int GetAnnotationPlaneTranslucency(Tag) { return AskPreference(s_planeTranslucency); }

bool GetProjectOntoPlane(Tag) { return System::Settings::GetLogical(SettingKind::Preference, s_projectOntoPlane); }

}

namespace Quor::PMI::CustomerDefault {

namespace {

constexpr const char* s_showPlanora = "PMI_ShowPlanora";
const System::SettingDefault s_default(System::SettingKind::CustomerDefault, s_showPlanora, true);

}

bool GetShowPlanora() { return System::Settings::GetLogical(System::SettingKind::CustomerDefault, s_showPlanora); }

}
