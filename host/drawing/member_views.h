#pragma once

#include <optional>

#include "host/object_model/objects.h"

namespace Quor {
class VIEW_base;
}

namespace Quor::Math {
struct Matrix4;
}

namespace Quor::Drawing::ViewMember {

// A view for a sheet. When it is deleted, what stands in it alone goes with it; what was only picked in it stays where
// it is on the sheet and is retained.
VIEW_base* NewView();

// What stands in a view alone.
void DeleteContents(const VIEW_base& view);

// From the model to the sheet, as a deleted member view last showed it; none for any other tag.
const Math::Matrix4* FindMapOfDeletedView(Tag view);
bool IsDeleted(Tag view);

// A locked view takes no annotations.
bool IsViewMemberLocked(Tag view);

// An object in a locked view can be neither replaced nor smashed.
bool IsViewDependentObjectInLockedView(Tag object);

}

namespace Quor::Drawing::MemberView {

// Keeps a new preview inside the clipping of a shaded view, which only a screen would show.
inline void AdjustShadedWorkViewZClip(double) {}

}
