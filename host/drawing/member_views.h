#pragma once

#include <optional>

#include "host/object_model/objects.h"

namespace Quor::Drawing::ViewMember {

// A locked view takes no annotations.
bool IsViewMemberLocked(Tag view);

// An object in a locked view can be neither replaced nor smashed.
bool IsViewDependentObjectInLockedView(Tag object);

}

namespace Quor::Drawing::MemberView {

// Keeps a new preview inside the clipping of the shaded work view.
void AdjustShadedWorkViewZClip(double value);

// The last value given, none before that.
std::optional<double> AskShadedWorkViewZClip();

}
