#pragma once

#include "host/automation/picks.h"
#include "host/part/expressions.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::PMI {

// Says how the suppression of some PMI is controlled. An expression suppresses them while it is 0.
class SuppressPMIBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(SuppressPMIBuilder, JAX_BASE_BUILDER)
public:
    enum Method { none = 0, manual = 1, expressionForEach = 2, sharedExpression = 3, selectedExpression = 4 };

    // Starts with the PMI that the user had selected.
    static int Create(Tag part, Tag edited, JAX_BASE_BUILDER** builder);

    PART(SELECT_OBJECT_LIST, SelectPMIObjects);
    VALUE(int, SuppressionMethod);

    SuppressPMIBuilder() { m_SelectPMIObjects = OM::NewObject<SELECT_OBJECT_LIST>(); }

    void SetExpression(EXP_expression* expression) { m_expression = expression; }

    int Commit() override;

private:
    OM::ReferenceField<EXP_expression> m_expression { this };
};

}

// All of them take a PMI or one of its instances.
namespace Quor::PMI::SuppressPmiUtils {

bool IsPmiSuppressed(Tag pmi);

// An expression decides, which may control others too.
bool IsControlledByExpression(Tag pmi);

// The instance itself, or the first one of a PMI; none without one.
ANNOT_annotation* GetAnnotation(Tag pmi);

// Only the work part's own PMI can be suppressed.
bool CanShowMB3Suppress(Tag object);

}
