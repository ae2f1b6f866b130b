#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/pmi/tolerance/advisor.h"

namespace Quor::PMIUI {

class PmiUtils {
public:
    // Each message of each failure, as an error, a warning or an information.
    static void DisplayAdvisorAlerts(UIFW* framework, const PMI::Advisor::Failures& failures);

    // Neither suppressed, hidden nor about to be deleted.
    static bool IsObjectVisible(Tag object);
};

// What the advisor does in the life of a PMI dialog.
class AdvisorSteps {
public:
    AdvisorSteps(AnnotUI::UICompGlue& dialog, PMI::Advisor::ValidationPart& advisor)
        : m_dialog(dialog), m_advisor(advisor)
    {}

    // Once the dialog stands: shows the failures, and holds the placement back if they say so.
    void Start() const;

    // After each update of the annotation.
    void ShowAlerts() const;

    // The code that keeps the annotation from being placed, 0 for none.
    int AskRefusal() const;

private:
    AnnotUI::UICompGlue& m_dialog;
    PMI::Advisor::ValidationPart& m_advisor;
};

}
