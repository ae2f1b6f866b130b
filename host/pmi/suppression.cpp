/*
 * Tells whether a PMI is suppressed; anything else counts as not suppressed.
 */
#include "host/pmi/suppression.h"

#include "host/pmi/pmi_object.h"

namespace Quor::PMI::SuppressPmiUtils {

bool IsPmiSuppressed(Tag pmi)
{
    const PmiObject* asked = PmiObject::Find(pmi);
    return asked && asked->suppressed;
}

}
