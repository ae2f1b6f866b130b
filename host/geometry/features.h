#pragma once

#include <optional>

#include "host/automation/builder_values.h"
#include "host/geometry/outline.h"
#include "host/geometry/shapes.h"

namespace Quor {

// Filters know a feature by its kind, which stands in the place of the subtype.
constexpr int RM_feature = 205;
enum FEAT_kind_t : int { FEAT_hole = 70, FEAT_thread = 115 };

// A step in the making of a body, with the faces and edges that it has made. Its detail is its kind.
class FEAT_feature : public Headless::GeometricEntity {
    OM_CLASS(FEAT_feature, Headless::GeometricEntity)
public:
    enum Status { upToDate, suppressed, failed, outOfDate };

    OM::Field<Status> status { this, upToDate };
};

// The feature that has made a face or an edge, also behind an occurrence; none for other objects.
const FEAT_feature* MOD_UI_ask_frec_of_disp_entity(Tag object);

// Of that feature; up to date without one.
FEAT_feature::Status FEAT_ask_object_status(Tag object);

bool FEAT_is_feature(Tag object);

}

namespace Quor::Headless {

// What a hole may have besides its wall and the name of its thread. Angles in degrees.
struct HoleForm {
    std::optional<double> counterboreDiameter {}, counterboreDepth {};
    std::optional<double> countersinkDiameter {}, countersinkAngle {};
    std::optional<double> taperAngle {};
    std::optional<double> threadPitch {}, threadAngle {};
    UString screwSize {};  // Of the screw for which it leaves room
};

// Its shape is its wall, from the mouth to the bottom.
class HoleFeature : public FEAT_feature, public IOutlined {
    OM_CLASS(HoleFeature, FEAT_feature)
public:
    VALUE(UString, Thread);  // Such as "M10x1.5", empty without one
    VALUE(double, ThreadDepth);

    OM::Field<HoleForm> form { this };

    double GetDepth() const { return Distance(GetShape().start, GetShape().end); }

    // From above only its edges are seen.
    std::vector<Shape> GetOutline() const override;
};

// The depth leads from the mouth to the bottom.
Tag CreateHole(const Math::Point3& mouth, const Math::Vector3& depth, double diameter, const UString& thread = {},
    double threadDepth = 0, Tag part = NULL_TAG);

// Also behind an occurrence; none for anything else.
const HoleFeature* FindHole(Tag object);

}
