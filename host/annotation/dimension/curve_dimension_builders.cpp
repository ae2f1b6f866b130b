#include "host/annotation/dimension/curve_dimension_builders.h"

#include "host/annotation/dimension/dimension_rules.h"
#include "host/display/views.h"
#include "host/geometry/curve_evaluation.h"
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

// Outside of drawings the pair is judged in the plane that it spans.
bool DIM_CHAM_validate_assocs(Tag view1, Tag view2, Tag chamfer, Tag reference)
{
    Frame frame = FrameOfView(view1);
    const Headless::Shape first = FindMeasuredShape(chamfer, {}), second = FindMeasuredShape(reference, {});
    const Math::Vector3 normal = UnitOr(Cross(first.end - first.start, second.end - second.start), {});
    if (!VIEW_is_drafting_member(view1) && first.kind == Headless::ShapeKind::Line && second.kind == first.kind
        && normal != Math::Vector3())
        frame = { .axes = Math::UprightOrientation(normal) };
    const Measurand pair { .references = { { { .assoc_object_1 = chamfer, .view = view1 },
                               { .assoc_object_1 = reference, .view = view2 } } } };
    return view1 == view2 && std::ranges::count(Headless::FindNeighbours(chamfer), reference)
        && CanMeasure(chamferClass, See(pair, frame));
}

Tag DIM_CHAM_find_best_adjacent_edge(Tag chamfer, Tag view)
{
    std::vector<Tag> neighbours = Headless::FindNeighbours(chamfer);
    std::erase_if(neighbours, [=](Tag neighbour) { return !DIM_CHAM_validate_assocs(view, view, chamfer, neighbour); });
    const auto longest = std::ranges::max_element(
        neighbours, {}, [](Tag neighbour) { return Geometry::CurveWrapper(Headless::ShapeOf(neighbour)).GetLength(); });
    return longest == neighbours.end() ? NULL_TAG : *longest;
}

}
