#pragma once

#include "host/annotation/centerline/region_queries.h"
#include "host/automation/picks.h"

namespace Quor::PMI {

// An area of the model that PMI can refer to.
class Region : public Annot::BaseRegion {
    OM_CLASS(Region, Annot::BaseRegion)
public:
    // Its type uses only some of them.
    OM::Field<double> width { this }, height { this }, outerDiameter { this }, innerDiameter { this };

    PMI_type_t GetPmiType() const override { return PMI_TYPE_region; }
};

// The region that a datum target asks the region dialog for.
class TargetRegionData : public OM::TaggedObject {
    OM_CLASS(TargetRegionData, OM::TaggedObject)
public:
    VALUE(int, Type);  // An Annot::DatumTargetType
    VALUE(double, Width);
    VALUE(double, Height);
    VALUE(double, Diameter);
    VALUE(double, InnerDiameter);

    // Receives the region when it is committed.
    SELECT_OBJECT* GetSelectObject() const { return m_selectObject; }
    void SetSelectObject(SELECT_OBJECT* select) { m_selectObject = select; }

private:
    OM::ReferenceField<SELECT_OBJECT> m_selectObject { this };
};

struct TargetRegionDataFactory {
    static TargetRegionData* object(Tag part);
};

}
