/*
 * Passes the findings of the PMI advisor on to the dialog framework and derives from them whether
 * an annotation may be placed. Start validates when the dialog opens, ShowAlerts validates again
 * only if the advisor asks for it, and AskRefusal just reads the failures collected so far, so it
 * depends on an earlier validation. These steps work on a dialog and an advisor held by reference,
 * and both must outlive them.
 */
#include "pmi/tolerance/PMIUI_PmiUtils.h"

#include <algorithm>

#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "host/dialog/framework.h"
#include "host/part/entity_records.h"
#include "host/part/model_update.h"
#include "host/pmi/tools/suppression.h"

namespace Quor::PMIUI {

namespace Advisor = PMI::Advisor;

void PmiUtils::DisplayAdvisorAlerts(UIFW* framework, const Advisor::Failures& failures)
{
    for (const auto& failure : failures)
        for (const UString& message : failure->GetMessages())
            switch (failure->GetSeverity()) {
            case Advisor::error: framework->error(nullptr, 0, message.utf8_str()); break;
            case Advisor::warning: framework->warning(message); break;
            case Advisor::information: framework->information(message); break;
            }
}

bool PmiUtils::IsObjectVisible(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<RM_entity>(object);
    // A tag that leads to no entity counts as invisible.
    if (!entity || PMI::SuppressPmiUtils::IsPmiSuppressed(object) || RM_ask_condemned_state(object))
        return false;
    // An entity that is not displayable has no hidden state to ask for, so it passes.
    return !OM::Cast<RM_displayable_entity>(entity) || !RM_is_hidden(object);
}

void AdvisorSteps::Start() const
{
    if (!Advisor::ValidationUtils::IsValidationEnabled())
        return;
    m_advisor.Validate(m_dialog.GetAnnotationObject());
    PmiUtils::DisplayAdvisorAlerts(m_dialog.ask_framework(), m_advisor.CollectFailures());
    if (AnnotUI::UICompOrigin* origin = m_dialog.GetOrigin(); origin && AskRefusal())
        origin->GetOriginSelection()->SetPlacementAllowed(false);
    UPDATE_do_update_no_message();
}

void AdvisorSteps::ShowAlerts() const
{
    if (m_advisor.revalidate)
        m_advisor.Validate(m_dialog.GetAnnotationObject());
    PmiUtils::DisplayAdvisorAlerts(m_dialog.ask_framework(), m_advisor.CollectFailures());
}

int AdvisorSteps::AskRefusal() const
{
    const auto isError = [](const auto& failure) { return failure->GetSeverity() == Advisor::error; };
    // A refusal needs a preview, enforced validation and at least one error. Two warnings give 0;
    // add one error and the code is enforcedValidationFailed.
    const bool isRefused = m_dialog.GetPreviewObject() && Advisor::ValidationUtils::IsValidationEnforced()
        && std::ranges::any_of(m_advisor.CollectFailures(), isError);
    return isRefused ? Advisor::enforcedValidationFailed : 0;
}

}
