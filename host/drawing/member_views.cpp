#include "host/drawing/member_views.h"

#include "host/display/view_dependency.h"
#include "host/display/views.h"

namespace Quor::Drawing::ViewMember {

bool IsViewMemberLocked(Tag view)
{
    const auto* asked = OM::TagToTypedPointer<VIEW_base>(view);
    return asked && asked->locked;
}

bool IsViewDependentObjectInLockedView(Tag object) { return IsViewMemberLocked(ES_VDG_ask_first_view(object)); }

}

namespace Quor::Drawing::MemberView {

// Nothing is shaded here, so nothing gets clipped.
void AdjustShadedWorkViewZClip(double) {}

}
