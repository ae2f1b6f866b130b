#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "host/object_model/objects.h"
#include "host/system/errors.h"
#include "host/system/ustring.h"

// The advisor validates PMI by the rules of the site.

namespace Quor::PMI::Advisor {

constexpr int enforcedValidationFailed = Error::Code<3656002, "The annotation does not pass the enforced validation.">;

enum Severity : int { error = 2, warning = 3, information = 4 };

// One failed validation.
class IValidationFailureData {
public:
    virtual ~IValidationFailureData() = default;

    virtual Severity GetSeverity() const = 0;
    virtual std::vector<UString> GetMessages() const = 0;
};

using Failures = std::vector<std::shared_ptr<IValidationFailureData>>;

// The part of a builder that validates its annotation.
class ValidationPart {
public:
    // Asks every rule; there is nothing to find fault with in annotation 0.
    void Validate(Tag annotation);

    // Those of the last validation.
    const Failures& CollectFailures() const { return m_failures; }

    // The validation has to run again after each update of the annotation.
    bool revalidate = true;

private:
    Failures m_failures;
};

}

namespace Quor::PMI::Advisor::ValidationUtils {

// Both are preferences of these names, off at first. Without the first no rule is asked; with the second, an error
// blocks the placement.
bool IsValidationEnabled();
bool IsValidationEnforced();

}

namespace Quor::Headless {

// For the rest of the session. The check answers what is wrong with an annotation, nothing for a good one.
void AddAdvisorRule(PMI::Advisor::Severity severity, std::function<std::vector<UString>(Tag annotation)> check);

}
