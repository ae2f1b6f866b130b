/*
 * Creates and edits dimensions through their builders alone. OpenDimension supplies a builder,
 * CommitDimension uses it up, and the shorter helpers chain the two. Both committing and reshaping
 * end with a model update, so callers read current values.
 */
#include "tests/support/dimensions.h"

#include "host/annotation/core/origin_builder.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"

namespace Quor::Headless {

using Annot::DimensionGlueBuilder;
using Annot::MeasurementDimension;

DimensionGlueBuilder* OpenDimension(DimensionCreator creator, Tag edited)
{
    // Remains null when the creator gives no builder, and the cast passes that null on.
    JAX_BASE_BUILDER* builder = nullptr;
    (Unjournalled<JA::DimensionCollection>().*creator)(CONTEXT_ask_work_part(), edited, &builder);
    return static_cast<DimensionGlueBuilder*>(builder);
}

MeasurementDimension* CommitDimension(
    DimensionGlueBuilder* builder, const std::vector<SELECT_OBJECT_pick_s>& picks, const Math::Point3& origin)
{
    // The pick at index i goes to the associativity object with the same index, so the order of
    // the picks matters.
    for (int i = 0; i < std::ssize(picks); i++)
        builder->GetNthAssociativityObject(i)->SetPick(picks[i]);
    builder->Reevaluate();
    builder->GetOrigin()->SetOriginPoint(origin);
    // Zero means success. The dimension is fetched before the builder is deleted, which happens
    // after a failed commit too.
    MeasurementDimension* dimension = builder->Commit() == 0 ? builder->GetDimension() : nullptr;
    OM_delete_object(builder);
    UPDATE_do_update_no_message();
    return dimension;
}

MeasurementDimension* CreateDimension(const std::vector<SELECT_OBJECT_pick_s>& picks, const Math::Point3& origin)
{
    return CommitDimension(OpenDimension(&JA::DimensionCollection::CreateRapidDimensionBuilder), picks, origin);
}

MeasurementDimension* CreateWidth(const Math::Point3& origin)
{
    // With the origin at (0, 0, 0) the line runs from (-10, -10, 0) to (10, -10, 0), so the width
    // is 20.
    const Math::Point3 start = origin + Math::Vector3 { -10, -10, 0 }, end = origin + Math::Vector3 { 10, -10, 0 };
    return CreateDimension({ { .object = CreateLine(start, end), .point = start } }, origin);
}

void Reshape(Tag object, const std::function<void(Shape&)>& change)
{
    // The change works on a copy, and the object sees it only through SetShape.
    Shape shape = ShapeOf(object);
    change(shape);
    OM::TagToTypedPointer<GeometricEntity>(object)->SetShape(shape);
    UPDATE_do_update_no_message();
}

}
