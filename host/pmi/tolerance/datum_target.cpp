/*
 * Lets a region give a datum target its type and sizes. The builder shows the sizes of the picked
 * region and records the pick in its values; the target looks the region up again in each
 * Recompute and so follows its changes. Both lay the region's sizes over the given ones with
 * WithSizesOfRegion.
 */
#include "host/pmi/tolerance/datum_target.h"

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/text/text_size.h"
#include "host/interfaces/builder_collections.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/part/occurrences.h"
#include "host/pmi/region/region.h"

namespace Quor::PMI {

using namespace Annot;

OM_SCHEMA(Target, OM::ModelClass);
OM_SCHEMA(PmiDatumTargetBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    JA::AnnotationManager::interfaceName, "CreatePmiDatumTargetBuilder", &CreateBuilder<PmiDatumTargetBuilder, true>);

// In the units of the part that shows the region.
TargetSizes WithSizesOfRegion(TargetSizes sizes, Tag object)
{
    const auto* region = OM::TagToTypedPointer<Region>(OCC_ask_original_of_occ(object));
    if (!region)
        return sizes;
    const RegionDefinition& area = region->GetDefinition();
    // The region may be an occurrence, whose definition is in the units of its original's part: a
    // width of 2 inches becomes 50.8 in a millimetre part.
    const double scale =
        Headless::UnitFactor(PART_ask_units(region->GetOwningPart()), PART_ask_units(PART_ask_part_of_object(object)));
    // Replaces only what the shape has. A circular region leaves width, height and inner diameter
    // as given, and a cylindrical or arbitrary one changes nothing.
    switch (area.type) {
    case RegionType::rectangular:
        return { area.width * scale, area.height * scale, sizes.outerDiameter, sizes.innerDiameter };
    case RegionType::circular: return { sizes.width, sizes.height, area.outerDiameter * scale, sizes.innerDiameter };
    case RegionType::annular:
        return { sizes.width, sizes.height, area.outerDiameter * scale, area.innerDiameter * scale };
    default: return sizes;
    }
}

}

bool TakesRegion(int targetType)
{
    // Names the types that take no region, so any other value answers true.
    return targetType != targetPoint && targetType != targetLine && targetType != targetSpherical;
}

std::optional<DatumTargetType> AskTargetTypeOfRegion(Tag object)
{
    const auto* region = OM::TagToTypedPointer<Region>(OCC_ask_original_of_occ(object));
    if (!region)
        return std::nullopt;
    switch (region->GetRegionType()) {
    case RegionType::annular: return targetAnnular;
    case RegionType::circular: return targetCircular;
    case RegionType::cylindrical: return targetCylindrical;
    case RegionType::rectangular: return targetRectangular;
    case RegionType::arbitrary: return targetArbitrary;
    }
    return std::nullopt;
}

// A region whose original can't be found counts as none, and the target then keeps its last type
// and sizes.
Tag Target::GetRegion() const { return OCC_ask_original_of_occ(GetValues().region) ? GetValues().region : NULL_TAG; }

void Target::Recompute()
{
    if (GetRegion()) {
        // Works on a new object, because the details are held by a shared pointer and others may
        // still read the old values.
        auto values = std::make_shared<DatumTargetValues>(GetValues());
        values->type = AskTargetTypeOfRegion(GetRegion()).value_or(values->type);
        values->sizes = WithSizesOfRegion(values->sizes, GetRegion());

        GlueBuilderData data = GetData();
        data.details = values;
        // Texts and size are derived from the values, so they have to be made after type and sizes
        // are final.
        data.texts = std::make_shared<std::vector<TEXT_lines_s>>(1, values->AskLines());
        data.size = AskTargetCircle(MeasureText(values->AskLines(), GetLettering(), GetOwningPart()));
        SetData(data);
    }
    // Comes last, so that the base computes from the data that was just set.
    Base::Recompute();
}

TargetSizes PmiDatumTargetBuilder::GetSizes() const
{
    return WithSizesOfRegion(Base::GetSizes(), m_RegionSelection->GetPick().object);
}

DatumTargetValues PmiDatumTargetBuilder::AskValues() const
{
    DatumTargetValues values = Base::AskValues();
    // A pick is not recorded for a point, line or spherical target, since Recompute would give the
    // target the type of a recorded region.
    if (TakesRegion(values.type))
        values.region = m_RegionSelection->GetPick().object;
    return values;
}

AnnotationKind PmiDatumTargetBuilder::AskKind(const GlueBuilderData&) const
{
    return { Target::ThisClassId, RM_annotation, RM_id_symbol };
}

}
