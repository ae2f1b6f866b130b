#pragma once

#include "host/automation/picks.h"
#include "host/geometry/outline.h"
#include "host/pmi/region/region_boundary.h"

namespace Quor::PMI {

// An area of the model that PMI can refer to. Its boundary follows what it was made from, and stays as it is while that
// gives none.
class Region : public Annot::BaseRegion, public Headless::IOutlined {
    OM_CLASS(Region, Annot::BaseRegion)
public:
    const RegionDefinition& GetDefinition() const { return static_cast<const RegionDefinition&>(*GetDetails()); }

    PMI_type_t GetPmiType() const override { return PMI_TYPE_region; }
    bool HasLostAttachment() const override { return GetDefinition().HasLostObject(); }
    std::vector<Headless::Shape> GetOutline() const override;

    // It starts where its boundary does.
    void Recompute() override;

protected:
    void LayOut(Math::GrowingBox& box) override;

private:
    std::vector<Headless::Shape> FindBoundary() const;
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
