#include "host/part/part_context.h"

#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

// An object of the model, so that undo takes the user back to where he worked.
class UserContext : public OM::TaggedObject {
    OM_CLASS(UserContext, OM::TaggedObject)
public:
    OM::TagField rootPart { this }, workOccurrence { this };
};

OM_SCHEMA(UserContext, OM::ModelClass);

System::SessionState<Tag> s_context;

UserContext* FindContext() { return OM::TagToTypedPointer<UserContext>(*s_context); }

UserContext& EditContext()
{
    if (!FindContext())
        *s_context = OM::NewObject<UserContext>()->GetTag();
    return *FindContext();
}

}

Tag CONTEXT_ask_work_part()
{
    const Tag workOccurrence = CONTEXT_ask_work_occ();
    return workOccurrence ? OCC_ask_part_of_part_occ(workOccurrence) : Part::Context::GetCoreRootPartTag();
}

Tag CONTEXT_ask_work_occ()
{
    const UserContext* context = FindContext();
    return context && OCC_is_part_occurrence(context->workOccurrence) ? context->workOccurrence.Get() : NULL_TAG;
}

std::vector<Tag> CONTEXT_ask_parts_of_work()
{
    std::vector<Tag> parts;
    for (Tag component = CONTEXT_ask_work_occ(); component; component = OCC_ask_parent_part_occ(component))
        parts.push_back(OCC_ask_part_of_part_occ(component));
    parts.push_back(Part::Context::GetCoreRootPartTag());
    return parts;
}

void CONTEXT_set_work_occ(Tag occurrence) { EditContext().workOccurrence = occurrence; }

void PART_set_displayed_part(Tag part)
{
    EditContext().rootPart = part;
    CONTEXT_set_work_occ(NULL_TAG);
}

Part::Context::RootPartContext CONTEXT_ask_user_root_part_context()
{
    const auto* root = OM::TagToTypedPointer<PART_part>(Part::Context::GetCoreRootPartTag());
    return { OM_ask_object_tag(root), CONTEXT_ask_work_occ(), root ? root->workView.Get() : NULL_TAG };
}

void CONTEXT_restore_user_root_part_context(const Part::Context::RootPartContext& context)
{
    auto* root = OM::TagToTypedPointer<PART_part>(context.rootPart);
    if (!root || context == CONTEXT_ask_user_root_part_context())
        return;
    PART_set_displayed_part(context.rootPart);
    CONTEXT_set_work_occ(context.workOccurrence);
    root->workView = context.workView;
}

}

namespace Quor::Part::Context {

Tag GetActiveWorkPartTag() { return CONTEXT_ask_work_part(); }

PART_part* GetActiveWorkPart() { return OM::TagToTypedPointer<PART_part>(CONTEXT_ask_work_part()); }

Tag GetActiveRootPartTag() { return GetCoreRootPartTag(); }

Tag GetCoreRootPartTag()
{
    const UserContext* context = FindContext();
    return context ? OM_ask_object_tag(OM::TagToTypedPointer<PART_part>(context->rootPart)) : NULL_TAG;
}

}
