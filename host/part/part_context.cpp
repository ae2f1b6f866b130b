#include "host/part/part_context.h"

#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

struct Context {
    Tag rootPart = NULL_TAG, workOccurrence = NULL_TAG;
};
System::SessionState<Context> s_context;

}

Tag CONTEXT_ask_work_part()
{
    const Tag workOccurrence = CONTEXT_ask_work_occ();
    return workOccurrence ? OCC_ask_part_of_part_occ(workOccurrence) : Part::Context::GetCoreRootPartTag();
}

Tag CONTEXT_ask_work_occ()
{
    return OCC_is_part_occurrence(s_context->workOccurrence) ? s_context->workOccurrence : NULL_TAG;
}

void CONTEXT_set_work_occ(Tag occurrence) { s_context->workOccurrence = occurrence; }

void PART_set_displayed_part(Tag part) { *s_context = { part }; }

}

namespace Quor::Part::Context {

Tag GetActiveWorkPartTag() { return CONTEXT_ask_work_part(); }

PART_part* GetActiveWorkPart() { return OM::TagToTypedPointer<PART_part>(CONTEXT_ask_work_part()); }

Tag GetActiveRootPartTag() { return GetCoreRootPartTag(); }

Tag GetCoreRootPartTag()
{
    return OM::TagToTypedPointer<PART_part>(s_context->rootPart) ? s_context->rootPart : NULL_TAG;
}

}
