#pragma once

#include <string>
#include <vector>

namespace Quor {
class UString;
}

namespace Quor::Toggles {

// A named development switch, known to the manager while it exists.
class FeatureToggle {
public:
    // For example ("MBD_EnableTolModFCF", "NonProduction").
    FeatureToggle(const char* name, const char* type);
    ~FeatureToggle();
    FeatureToggle(const FeatureToggle&) = delete;
    FeatureToggle& operator=(const FeatureToggle&) = delete;

    const std::string& GetName() const { return m_name; }

    // Value of the toggle setting of that name, also one set before the toggle existed; only "On" means enabled.
    UString GetState() const;

private:
    std::string m_name;
};

// Knows every toggle that has been queried.
class FeatureToggleManager {
public:
    // The one manager; outlives every static toggle.
    static FeatureToggleManager& GetInstance();

    // Makes a toggle known, at its first query.
    void RegisterFeatureToggle(FeatureToggle* toggle);

    // Forgets it, at unload.
    void UnRegisterFeatureToggle(FeatureToggle* toggle);

    const std::vector<FeatureToggle*>& GetToggles() const { return m_toggles; }

private:
    std::vector<FeatureToggle*> m_toggles;
};

// Permits the formatted text editor; off at the start.
class MBD_EnableWYSIWYGTextEntry {
public:
    static bool IsEnabled();
};

}
