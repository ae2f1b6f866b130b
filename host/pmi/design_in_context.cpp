#include "host/pmi/design_in_context.h"

#include "host/display/views.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/system/reset.h"

namespace Quor::PMI {

using namespace Math;

namespace {

System::SessionState<bool> s_designInContext;

// Where the work part stands in the assembly.
Matrix4 AskPlacement() { return *s_designInContext ? OCC_ask_transform_of_occ(CONTEXT_ask_work_occ()) : Matrix4(); }

Matrix3 RotationOf(const Matrix4& map)
{
    const auto& m = map.m;
    return { { m[0], m[1], m[2], m[4], m[5], m[6], m[8], m[9], m[10] } };
}

}

bool IPMIDesignInContextManager::IsDesignInContext() { return *s_designInContext; }

void IPMIDesignInContextManager::SetDesignInContext(bool on) { *s_designInContext = on; }

void IPMIDesignInContextManager::TransformPointToWorkPart(const Point3& point, Point3& mapped)
{
    const Matrix4 placement = AskPlacement();
    mapped = ToPoint(Transposed(RotationOf(placement)) * (point - Transform(placement, {})));
}

void IPMIDesignInContextManager::TransformPointToAssembly(const Point3& point, Point3& mapped)
{
    mapped = Transform(AskPlacement(), point);
}

void IPMIDesignInContextManager::TransformVectorToAssembly(const Vector3& vector, Vector3& mapped)
{
    mapped = RotationOf(AskPlacement()) * vector;
}

Tag IPMIDesignInContextManager::GetTargetView() { return DSS_VIEW_ask_work_view(); }

}
