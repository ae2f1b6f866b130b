#pragma once

#include <memory>
#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor::Annot {

// Changes how a view draws an annotation. Each operation changes its argument, or answers false.
class IRender {
public:
    virtual ~IRender() = default;
    virtual bool ApplyVisualEffect(Math::Point3& point) const = 0;
    virtual bool ApplyVisualEffect(Math::Vector3& vector) const = 0;
    virtual bool ApplyVisualEffect(Math::Matrix3& orientation) const = 0;
    virtual bool ApplyVisualEffect(std::vector<Math::Point3>& points) const = 0;
};

struct IRenderAPI {
    // None for an annotation that the view draws as it is. In an assembly, its occurrence may have an effect of its
    // own.
    static std::shared_ptr<const IRender> GetGenericRender(Tag view, Tag occurrence, Tag annotation);

    // Host side; none takes the effect away.
    static void SetRender(Tag view, Tag annotation, std::shared_ptr<const IRender> render);
};

}
