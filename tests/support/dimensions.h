#pragma once

#include "host/annotation/dimension/dimension_builder.h"
#include "host/geometry/shapes.h"

// Dimensions without their dialogs.

namespace Quor::Headless {

using DimensionCreator = JAM::Creator JA::DimensionCollection::*;

// For a new dimension of the work part, or for a present one; none when the kind can't edit it.
Annot::DimensionGlueBuilder* OpenDimension(DimensionCreator creator, Tag edited = NULL_TAG);

// Commits the builder with these picks, and deletes it. None when they give no dimension.
Annot::MeasurementDimension* CommitDimension(
    Annot::DimensionGlueBuilder* builder, const std::vector<SELECT_OBJECT_pick_s>& picks, const Math::Point3& origin);

// What a rapid dimension makes of the picks.
Annot::MeasurementDimension* CreateDimension(
    const std::vector<SELECT_OBJECT_pick_s>& picks, const Math::Point3& origin);

// The width of a new line, which lies below the origin.
Annot::MeasurementDimension* CreateWidth(const Math::Point3& origin = {});

// Changes what a dimension measures, and updates the model.
void Reshape(Tag object, const std::function<void(Shape&)>& change);

}
