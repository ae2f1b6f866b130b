#include "host/pmi/design_in_context.h"

#include "host/display/views.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/system/reset.h"

namespace Quor::PMI {

using namespace Math;

namespace {

System::SessionState<bool> s_designInContext;

}

bool IPMIDesignInContextManager::IsDesignInContext() { return *s_designInContext; }

void IPMIDesignInContextManager::SetDesignInContext(bool on) { *s_designInContext = on; }

Tag IPMIDesignInContextManager::AskShownWorkPart() { return *s_designInContext ? CONTEXT_ask_work_occ() : NULL_TAG; }

void IPMIDesignInContextManager::TransformPointToWorkPart(const Point3& point, Point3& mapped)
{
    mapped = OCC_map_to_prototype(AskShownWorkPart(), point);
}

void IPMIDesignInContextManager::TransformPointToAssembly(const Point3& point, Point3& mapped)
{
    mapped = Transform(OCC_ask_transform_of_occ(AskShownWorkPart()), point);
}

void IPMIDesignInContextManager::TransformVectorToAssembly(const Vector3& vector, Vector3& mapped)
{
    const Matrix4 map = OCC_ask_transform_of_occ(AskShownWorkPart());
    mapped = Transform(map, ToPoint(vector)) - Transform(map, {});
}

Tag IPMIDesignInContextManager::GetTargetView() { return DSS_VIEW_ask_work_view(); }

}
