#include "host/annotation/dimension/curve_dimension_builders.h"

#include "host/annotation/dimension/dimension_rules.h"
#include "host/display/views.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/shape_tests.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(CurveLengthDimensionBuilder, OM::ModelClass);
OM_SCHEMA(BaseThicknessDimensionBuilder, OM::ModelClass);
OM_SCHEMA(BaseChamferDimensionBuilder, OM::ModelClass);

namespace {

const DimensionCreators<CurveLengthDimensionBuilder> s_arcLengths("ArcLengthDimensionBuilder");
const DimensionCreators<BaseThicknessDimensionBuilder> s_thicknesses("ThicknessDimensionBuilder");
const DimensionCreators<BaseChamferDimensionBuilder> s_chamfers("ChamferDimensionBuilder");

}

BaseThicknessDimensionBuilder::BaseThicknessDimensionBuilder()
{
    m_SecondAssociativity = OM::NewObject<SELECT_OBJECT>();
}

BaseChamferDimensionBuilder::BaseChamferDimensionBuilder()
{
    m_SecondAssociativity = OM::NewObject<SELECT_OBJECT>();
    m_AsymmetricAssociativity = OM::NewObject<SELECT_OBJECT>();
}

SELECT_OBJECT* BaseChamferDimensionBuilder::GetNthAssociativityObject(int n) const
{
    return n == 2 ? GetAsymmetricAssociativity() : Base::GetNthAssociativityObject(n);
}

void BaseChamferDimensionBuilder::CompleteMeasurand(Measurand& measurand) const
{
    measurand.chamferOrientation = static_cast<ChamferOrientation>(m_Orientation.Get());
}

void BaseChamferDimensionBuilder::ReadDefinition(const DimensionDefinition& definition)
{
    m_Orientation = definition.measurand.chamferOrientation;
}

}

namespace Quor {

using namespace Annot;

bool DIM_CHAM_is_chamfer_dimension(Tag dimension) { return OM::TagToTypedPointer<BaseChamferDimension>(dimension); }

// That of a line, the normal of a face.
static Math::Vector3 FindDefiningDirection(Tag lineOrFace)
{
    const Headless::Shape shape = FindMeasuredShape(lineOrFace, {});
    if (shape.kind == Headless::ShapeKind::Polyline)
        return shape.points.back() - shape.points.front();
    return Headless::IsFace(shape) ? Row(shape.matrix, 2) : shape.end - shape.start;
}

// Outside of drawings a pair is seen in the plane that it spans.
static Subject SeePair(Tag chamfer, Tag reference, Tag view)
{
    const Math::Vector3 normal = UnitOr(Cross(FindDefiningDirection(chamfer), FindDefiningDirection(reference)), {});
    const bool hasOwnPlane = !VIEW_is_drafting_member(view) && normal != Math::Vector3();
    const Measurand pair {
        .references = { { { .assoc_object_1 = chamfer, .view = view }, { .assoc_object_1 = reference, .view = view } } }
    };
    return See(pair, hasOwnPlane ? Frame { .axes = Math::UprightOrientation(normal) } : FrameOfView(view));
}

bool DIM_CHAM_validate_assocs(Tag view1, Tag view2, Tag chamfer, Tag reference)
{
    return view1 == view2 && std::ranges::count(Headless::FindNeighbours(chamfer), reference)
        && CanMeasure(chamferClass, SeePair(chamfer, reference, view1));
}

// A view can also show an edge at a slant that stands at a right angle to the chamfer.
Tag DIM_CHAM_find_best_adjacent_edge(Tag chamfer, Tag view)
{
    Tag best = NULL_TAG;
    double longest = 0;
    for (const Tag neighbour : Headless::FindNeighbours(chamfer)) {
        if (!CanMeasure(chamferClass, SeePair(chamfer, neighbour, NULL_TAG)))
            continue;
        const Subject pair = SeePair(chamfer, neighbour, view);
        const double length = Distance(pair.Second().shape.start, pair.Second().shape.end);
        if (length > longest && CanMeasure(chamferClass, pair)) {
            best = neighbour;
            longest = length;
        }
    }
    return best;
}

}
