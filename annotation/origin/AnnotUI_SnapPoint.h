#pragma once

#include "host/object_model/objects.h"

namespace Quor {
struct INFER_PT_data_s;
}

namespace Quor::AnnotUI {

// A smart point in the work part that stays where the cursor has snapped to, when the objects there change. 0 when
// there is no such point.
Tag CreateSnapPoint(const INFER_PT_data_s& snap, int updateOption);

// It goes at the next update when it holds no annotation any more.
void ReleaseSnapPoint(Tag point);

}
