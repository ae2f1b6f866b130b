#include "host/system/feature_toggles.h"

#include <algorithm>

#include "host/system/settings.h"
#include "host/system/ustring.h"

namespace Quor::Toggles {

FeatureToggle::FeatureToggle(const char* name, const char* /*type*/) : m_name(name)
{
    FeatureToggleManager::GetInstance().RegisterFeatureToggle(this);
}

FeatureToggle::~FeatureToggle() { FeatureToggleManager::GetInstance().UnRegisterFeatureToggle(this); }

UString FeatureToggle::GetState() const { return System::Settings::GetString(System::SettingKind::Toggle, m_name); }

FeatureToggleManager& FeatureToggleManager::GetInstance()
{
    static FeatureToggleManager manager;
    return manager;
}

void FeatureToggleManager::RegisterFeatureToggle(FeatureToggle* toggle)
{
    if (std::ranges::find(m_toggles, toggle) == m_toggles.end())
        m_toggles.push_back(toggle);
}

void FeatureToggleManager::UnRegisterFeatureToggle(FeatureToggle* toggle) { std::erase(m_toggles, toggle); }

bool MBD_EnableWYSIWYGTextEntry::IsEnabled()
{
    static const FeatureToggle toggle("MBD_EnableWYSIWYGTextEntry", "NonProduction");
    return toggle.GetState() == "On";
}

}
