/*
 * Logs the object first, then runs the update that takes it up.
 */
#include "common/model_update.h"

#include "host/part/model_update.h"

namespace Quor {

void UpdateAtOnce(Tag object)
{
    UPDATE_log_entity_to_update(object);
    UPDATE_do_update_no_message();
}

}
