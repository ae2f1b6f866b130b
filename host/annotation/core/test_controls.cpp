#include "host/annotation/core/test_controls.h"

#include <set>
#include <utility>

#include "host/system/reset.h"

namespace Quor::Annot {

namespace {

System::SessionState<std::set<std::pair<Tag, Tag>>> s_refusedPlanes;  // With their annotations
System::SessionState<std::set<Tag>> s_retained;

}

void TestControls::RefusePlane(Tag annotation, Tag plane) { s_refusedPlanes->insert({ annotation, plane }); }
void TestControls::Retain(Tag annotation) { s_retained->insert(annotation); }

bool TestControls::IsPlaneRefused(Tag annotation, Tag plane)
{
    return s_refusedPlanes->contains({ annotation, plane });
}

bool TestControls::IsRetained(Tag annotation) { return s_retained->contains(annotation); }

}
