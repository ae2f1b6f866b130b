#pragma once

#include <vector>

#include "host/object_model/objects.h"

// Changes and deletions are noted and take effect together. Until then the objects stay usable.

namespace Quor {

// The object joins the next update, with all that follows it.
void UPDATE_log_entity_to_update(Tag object);

// Deleted at the next update, with what it owns; logging twice is harmless.
void UPDATE_log_entity_to_delete(Tag object);
void UPDATE_log_object_to_delete(OM::Object* object);

// Takes it out again: symbols outlive their annotation while it is rebuilt.
void UPDATE_unlog_object_from_delete(OM::Object* object);

// Whether the object waits for the next update, and whether nothing does.
bool UPDATE_is_entity_logged(Tag object);
bool UPDATE_is_list_empty();

// Deletes, then recomputes each logged entity once, after those that it refers to. What is logged meanwhile joins in.
// Answers 0; raises Error::Severe when an entity could not be recomputed, after all others were. Does nothing inside a
// running update, nor while it is locked or frozen.
int UPDATE_do_update_no_message();

// Carries out the logged deletions only.
void UPDATE_do_delete_no_update();

// Deletes at once, without the list.
void UPDATE_delete_objects_immediately(const std::vector<Tag>& objects);

// Locks the update, and answers the former state for UPDATE_set_lock_state. What is logged meanwhile waits.
int UPDATE_lock();
void UPDATE_set_lock_state(int state);

// A second lock, which the user sets in the part navigator.
bool PN_is_update_frozen();
void PN_freeze_update();
void PN_unfreeze_update();

}
