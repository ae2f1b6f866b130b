#include "host/annotation/core/class_conversion.h"

#include "host/annotation/core/annotation_object.h"
#include "host/object_model/object_life.h"
#include "host/system/host_callbacks.h"

namespace Quor::Annot {

namespace {

const int s_before = CALLBACK_new_reason(), s_after = CALLBACK_new_reason(), s_replaced = CALLBACK_new_reason();

void* AddCallback(int reason, ClassConversionCb::Callback callback, void* clientData)
{
    return CALLBACK_add_function(
        reason, [=](void* annotation) { callback(static_cast<OM::Object*>(annotation), clientData); });
}

}

ANNOT_annotation* ConvertClass(ANNOT_annotation* annotation, int classId)
{
    CALLBACK_fire(s_before, static_cast<OM::Object*>(annotation));
    annotation->extent = Headless::Extent();
    auto* converted = static_cast<ANNOT_annotation*>(OM::ObjectLife::Convert(annotation, classId));
    converted->SetOwningPart(converted->GetOwningPart());
    CALLBACK_fire(s_after, static_cast<OM::Object*>(converted));
    Tag tag = converted->GetTag();
    CALLBACK_fire(s_replaced, &tag);
    return OM::TagToTypedPointer<ANNOT_annotation>(tag);
}

void* ClassConversionCb::AddPreClassConversionCb(Callback callback, void* clientData)
{
    return AddCallback(s_before, callback, clientData);
}

void* ClassConversionCb::AddPostClassConversionCb(Callback callback, void* clientData)
{
    return AddCallback(s_after, callback, clientData);
}

}

void* Quor::RM_add_replace_data_cb(RM_replace_data_cb callback, void* client)
{
    return CALLBACK_add_function(Annot::s_replaced, [=](void* replaced) {
        const Tag tag = *static_cast<Tag*>(replaced);
        callback(tag, tag, client);
    });
}
