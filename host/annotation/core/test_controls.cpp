#include "host/annotation/core/test_controls.h"

#include <set>
#include <utility>

#include "host/system/failure_countdown.h"
#include "host/system/reset.h"

namespace Quor::Annot {

namespace {

struct Provoked {
    std::optional<int> builder, create, edit;
    std::set<std::pair<Tag, Tag>> refusedPlanes;
    std::set<Tag> retained;
};
System::SessionState<Provoked> s_provoked;

std::optional<int> Take(std::optional<int>& fault)
{
    if (const int code = Headless::FailureCountdown::Take())
        return code;
    return std::exchange(fault, std::nullopt);
}

}

void TestControls::FailNextBuilder(int code) { s_provoked->builder = code; }
void TestControls::FailNextCreate(int code) { s_provoked->create = code; }
void TestControls::FailNextEdit(int code) { s_provoked->edit = code; }
void TestControls::RefusePlane(Tag annotation, Tag plane) { s_provoked->refusedPlanes.insert({ annotation, plane }); }
void TestControls::Retain(Tag annotation) { s_provoked->retained.insert(annotation); }

std::optional<int> TestControls::TakeBuilderFault() { return Take(s_provoked->builder); }
std::optional<int> TestControls::TakeCreateFault() { return Take(s_provoked->create); }
std::optional<int> TestControls::TakeEditFault() { return Take(s_provoked->edit); }

bool TestControls::IsPlaneRefused(Tag annotation, Tag plane)
{
    return s_provoked->refusedPlanes.contains({ annotation, plane });
}

bool TestControls::IsRetained(Tag annotation) { return s_provoked->retained.contains(annotation); }

}
