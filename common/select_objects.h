#pragma once

#include "host/interfaces/session.h"

namespace Quor {

// Puts an object into a builder's pick, with a journal entry; 0 clears the pick.
inline void SetSelectObjectValue(SELECT_OBJECT* pick, Tag object)
{
    Journalled<JA::SelectObject>().SetPickedObject(pick, object);
}

}
