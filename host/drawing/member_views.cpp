#include "host/drawing/member_views.h"

#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/system/reset.h"

namespace Quor::Drawing::ViewMember {

bool IsViewMemberLocked(Tag view)
{
    const auto* asked = OM::TagToTypedPointer<VIEW_base>(view);
    return asked && asked->locked;
}

bool IsViewDependentObjectInLockedView(Tag object) { return IsViewMemberLocked(ES_VDG_ask_first_view(object)); }

}

namespace Quor::Drawing::MemberView {

namespace {

System::SessionState<std::optional<double>> s_zClip;

}

void AdjustShadedWorkViewZClip(double value) { *s_zClip = value; }

std::optional<double> AskShadedWorkViewZClip() { return *s_zClip; }

}
