#include "host/part/parts.h"

#include <algorithm>

#include "host/object_model/schema.h"
#include "host/part/entity_records.h"
#include "host/part/lengths.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/system/host_callbacks.h"
#include "host/system/main_window.h"

namespace Quor {

OM_SCHEMA(PART_part, OM::ModelClass);

void PART_part::cascade_destroy()
{
    for (Tag object = NULL_TAG; (object = OM::AskNextObjectOfPart(GetTag(), OM::TaggedObject::ThisClassId, object));)
        OM_delete_object(TAG_ask_pointer_of_tag(object));
    Base::cascade_destroy();
}

PART_units PART_ask_units(Tag part)
{
    const auto* asked = OM::TagToTypedPointer<PART_part>(part);
    return asked ? asked->units : PART_millimetres;
}

std::string PART_ask_filename_of_part(Tag part)
{
    const auto* stored = OM::TagToTypedPointer<PART_part>(part);
    return stored ? stored->filespec.Get() : std::string();
}

Tag PART_ask_part_of_object(Tag object)
{
    const auto* asked = OM::TagToTypedPointer<OM::TaggedObject>(object);
    if (!asked)
        return NULL_TAG;
    return asked->IsOfClass(PART_part::ThisClassId) ? object : asked->GetOwningPart();
}

double PART_ask_MEC(Tag part)
{
    const auto* asked = OM::TagToTypedPointer<PART_part>(part);
    return asked ? asked->lengthScale : 0.0;
}

bool AP_is_type(Tag part, int type)
{
    const auto* asked = OM::TagToTypedPointer<PART_part>(part);
    return asked && std::ranges::count(asked->applicationTypes.Get(), type) > 0;
}

}

namespace Quor::Headless {

namespace {

void CloseAtOnce(Tag part)
{
    if (!OM::TagToTypedPointer<PART_part>(part))
        return;
    CALLBACK_fire(PART_start_close_part_reason, &part);
    for (const RM_entity* entity : OM::AskObjectsOfPart<RM_entity>(part))
        for (const Tag follower : entity->GetFollowers())
            if (PART_ask_part_of_object(follower) != part)
                UPDATE_log_entity_to_update(follower);
    OM_delete_object(TAG_ask_pointer_of_tag(part));
}

}

Tag CreatePart(const UString& name, PART_units units)
{
    auto* part = OM::NewObject<PART_part>();
    part->SetUserName(name);
    part->filespec = "/parts/" + name.to_locale() + ".prt";
    part->units = units;
    part->lengthScale = part->lengthScale * UnitFactor(PART_millimetres, units);
    if (!Part::Context::GetCoreRootPartTag())
        PART_set_displayed_part(part->GetTag());
    return part->GetTag();
}

void ClosePart(Tag part)
{
    MB_run_after_event([=] { CloseAtOnce(part); });
}

}
