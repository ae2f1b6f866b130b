#pragma once

#include "host/annotation/centerline/centerline_geometry.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/dimension/measured_shapes.h"

namespace Quor::Annot {

// What a builder tells its centerline.
struct CenterlineDetails : AnnotationDetails {
    AssociationRecords records;
    std::vector<double> extensions;  // Of each record
    double crossSize = 0;

    // Of a bolt circle: the first record is its center.
    bool hasCenterPoint = false;

    // Of a center mark. A line, when there is one, holds over the angle.
    bool showsCenterPointOnly = false;
    double angle = 0;  // Degrees
    Tag angleLine = NULL_TAG;

    void VisitObjects(const std::function<void(Tag)>& visit) const override;
};

// Lines that mark the centers or axes of objects, and follow them. Once it has lost one, it stays as it is.
class CenterlineObject : public ANNOT_annotation, public IMeasurable {
    OM_CLASS(CenterlineObject, ANNOT_annotation)
public:
    struct Line {
        Math::Point3 start, end;

        bool operator==(const Line&) const = default;
        auto GetJournalParts() const { return std::tuple(start, end); }
    };

    void SetData(const GlueBuilderData& data) override;
    void TakeContentOf(const ANNOT_annotation& source) override;
    void Recompute() override;
    PMI_type_t GetPmiType() const override { return PMI_TYPE_centerline; }
    bool HasLostAttachment() const override { return NeedsRepair(); }

    // It lies flat on its objects.
    PlaneFit FitsPlane(const Math::Matrix3& axes) const override;

    // Dimensions measure to the line that is nearest to the pick.
    std::vector<Headless::Shape> GetMeasuredShapes() const override;
    std::size_t FindMeasuredShape(const Math::Point3& picked, ANNOT_assoc_line_type_e lineType) const override;

    // Its lines stand for the centres in their middles.
    virtual bool MarksCentres() const { return true; }

    const AssociationRecords& GetRecords() const { return m_records; }
    const std::vector<Line>& GetLines() const { return m_lines; }

    // Where its lines at an object meet, and how they run.
    struct Star {
        Math::Point3 middle;
        std::vector<Math::Vector3> directions;
    };
    virtual Star GetStarAt(const ANN_ASSOC_object_s& record) const = 0;

    // It has lost a defining object.
    bool NeedsRepair() const;

    // Its objects can't be changed.
    OM::Field<bool> isLocked { this };

    // From a release in which all objects had one extension.
    OM::Field<bool> isLegacy { this };

protected:
    const CenterlineDetails& GetDefinition() const { return static_cast<const CenterlineDetails&>(*GetDetails()); }

    // Those of one record.
    virtual void AddLines(const ANN_ASSOC_object_s& record, double extension, std::vector<Line>& lines) const = 0;

    void LayOut(Math::GrowingBox& box) override;

private:
    OM::Field<AssociationRecords> m_records { this };
    OM::Field<std::vector<Line>> m_lines { this };
};

// What ties a circular centerline to the object at its center.
class SmartCenter : public RM_entity {
    OM_CLASS(SmartCenter, RM_entity)
public:
    OM::Field<ANN_ASSOC_object_s> record { this };
};

// A circle through the centers of objects, with a radial line through each.
class CircleCenterline : public CenterlineObject {
    OM_CLASS(CircleCenterline, CenterlineObject)
public:
    enum CreationType { throughObjects = 0, centerPoint = 1 };

    void SetData(const GlueBuilderData& data) override;
    void TakeContentOf(const ANNOT_annotation& source) override;

    const BoltCircle& GetCircle() const { return m_circle; }

    // Its lines at the objects, and the circle.
    std::vector<Headless::Shape> GetMeasuredShapes() const override;

    Star GetStarAt(const ANN_ASSOC_object_s& record) const override;

    int GetCreationType() const { return m_creationType; }

    // Raises for a number that is no type.
    void SetCreationType(int type);

    // False for one of the center-point type whose center is gone.
    bool IsValidSmartCenter() const;

    void RemoveSmartCenter();

    // It takes the record's object for its center.
    void SetSmartCenter(const ANN_ASSOC_object_s& record);

protected:
    void LayOut(Math::GrowingBox& box) override;
    void AddLines(const ANN_ASSOC_object_s& record, double extension, std::vector<Line>& lines) const override;

private:
    OM::Field<BoltCircle> m_circle { this };
    OM::Field<int> m_creationType { this };
    OM::OwnedField<SmartCenter> m_smartCenter { this };
};

// A circular centerline through holes.
class BoltHoleCenterline : public CircleCenterline {
    OM_CLASS(BoltHoleCenterline, CircleCenterline)
};

// A center mark: a cross on each object.
class BaseLineCenterline : public CenterlineObject {
    OM_CLASS(BaseLineCenterline, CenterlineObject)
public:
    // The line that gave its angle is gone.
    bool IsAngleRetained() const;
    bool HasLostAttachment() const override { return NeedsRepair() || IsAngleRetained(); }
    Star GetStarAt(const ANN_ASSOC_object_s& record) const override;

protected:
    void LayOut(Math::GrowingBox& box) override;
    void AddLines(const ANN_ASSOC_object_s& record, double extension, std::vector<Line>& lines) const override;

private:
    OM::Field<double> m_angle { this };  // Radians
};

// The axis of each of its cylinders.
class AxisCenterline : public CenterlineObject {
    OM_CLASS(AxisCenterline, CenterlineObject)
public:
    bool MarksCentres() const override { return false; }
    Star GetStarAt(const ANN_ASSOC_object_s& record) const override;

protected:
    void AddLines(const ANN_ASSOC_object_s& record, double extension, std::vector<Line>& lines) const override;
};

}

namespace Quor {

bool ANN_CLINE_is_centerline(Tag object);

}
