/*
 * Makes a drawable object from two functions, one that draws and one that answers its box, and
 * hands it out by tag.
 */
#include "host/display/callback_objects.h"

#include "host/object_model/schema.h"

namespace Quor {

OM_SCHEMA(DISP_OBJ_callback_object, OM::ModelClass);

Tag DISP_OBJ_callback_object::Create(Tag view, std::function<bool()> draw, std::function<BOX3_box()> askBox)
{
    auto* object = OM::NewObject<DISP_OBJ_callback_object>();
    object->m_view = view;
    object->m_draw = std::move(draw);
    object->m_askBox = std::move(askBox);
    return object->GetTag();
}

}
