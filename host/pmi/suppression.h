#pragma once

#include "host/object_model/objects.h"

namespace Quor::PMI::SuppressPmiUtils {

// Of the PMI or of the PMI behind an instance.
bool IsPmiSuppressed(Tag pmi);

}
