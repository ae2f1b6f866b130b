#pragma once

#include <memory>
#include <optional>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/virtual_margins.h"
#include "host/annotation/dimension/dimension_definition.h"
#include "host/annotation/dimension/measured_shapes.h"
#include "host/geometry/outline.h"

namespace Quor::Annot {

class AppendedTextBuilder;
class DimensionSet;
struct Frame;
struct Layout;
struct Subject;

// What can be asked of any dimension by its tag.
class Dimension {
public:
    static bool IsDirectedDimension(Tag dimension);
    static bool IsCylindricalDimension(Tag dimension);
    static ChamferOrientation GetLinearChamferOrientation(Tag dimension);

    // The caller logs the dimension and updates the model.
    static void SetLinearChamferOrientation(Tag dimension, ChamferOrientation orientation);
};

// Base of all dimensions.
class BaseDimension : public ANNOT_annotation {
    OM_CLASS(BaseDimension, ANNOT_annotation)
public:
    // What a retained dimension has lost.
    enum RetainedItem {
        retainedOrigin = 18,
        retainedAssociatedObjects = 31,
        retainedFirstReference = 37,
        retainedSecondReference = 38,
    };

    virtual ClassType GetClassType() const = 0;

    // Numbered from 1, with their points where they are now; an empty record beyond the end.
    virtual int GetNumAssociativities() const = 0;
    virtual ANNOT_associativity_s GetAssociativity(int n) const = 0;

    // The references at which its arrows end, numbered from 1.
    virtual int GetNumTerminators() const { return std::min(GetNumAssociativities(), 2); }
    virtual ANNOT_associativity_s GetTerminator(int n) const { return GetAssociativity(n); }

    virtual std::vector<RetainedItem> GetRetainedItems() const;
    bool IsItemRetained(RetainedItem item) const;

    // The user has picked this reference anew, counted from 0: it is no longer reported as lost.
    virtual void SetReferenceEdited(int) {}

    // It drives its sketch, or only reports a value of it.
    virtual bool IsDriving() const { return false; }
    bool IsReferenceDimension() const;

    // Where its references are seen, and a place in the coordinates of its plane in the annotation's space.
    Frame GetFrame() const;
    Math::Point3 FromPlane(const Math::Point3& point) const;

    // The units of its sheet have changed.
    virtual void ScaleReferences(const Math::Displacement&) {}

    // Whether a set could take it, or give it up.
    bool CanChangeSet() const;

    const AppendedText& GetAppendedText() const { return m_appendedText; }

    // Also for the builder that edits the dimension meanwhile.
    void SetAppendedText(const AppendedText& texts);
    void SetEditingBuilder(const AppendedTextBuilder& builder);

    // Not while it waits for a new object, and not on one that is inherited.
    bool CanChangeAppendedText() const { return !IsRetained() && !IsInheritedPMI(); }

    VALUE(int, OriginMode);      // Preference; 1: the cursor position becomes the origin
    VALUE(bool, ShipDimension);  // Of a ship's drawing, whose rules say where it stands

protected:
    OM::Field<AppendedText> m_appendedText { this };

private:
    OM::Field<Tag> m_editingBuilder { this };
};

// Measures its references in the units of the model, and follows them. When one of them is gone it keeps its last
// value. The classes below it only tell the kinds apart: how each measures stands in the table of rules.
class MeasurementDimension : public BaseDimension,
                             public IMeasurable,
                             public IStandsBesideReferences,
                             public Headless::IOutlined {
    OM_CLASS(MeasurementDimension, BaseDimension)
public:
    enum ArrowPlacement { arrowsIn = 1, arrowsOut = 2 };

    VALUE(bool, AutomaticPlacement);  // Set by automatic placement

    void SetData(const GlueBuilderData& data) override;
    const DimensionDefinition& GetDefinition() const { return m_definition; }
    ClassType GetClassType() const override { return m_definition->classType; }

    // Value and text

    // A length, or an angle in degrees.
    double GetValue() const;

    // As it is shown: with prefix, precision and tolerance, without the appended texts. GetTexts has all of it.
    UString GetValueText() const;

    // Its style can turn the text with the dimension line.
    double GetAngle() const override;
    Math::Point3 GetBoxMiddle() const;

    // References

    int GetNumAssociativities() const override;
    ANNOT_associativity_s GetAssociativity(int n) const override;
    int GetNumTerminators() const override;

    // A line was picked as a whole, and nobody sees which way it was drawn.
    bool IsOfWholeLine() const;

    // The dimension stays as it is when the references then give none.
    void SetAssociativity(int n, const ANNOT_associativity_s& associativity);
    void Remeasure(const Measurand& measurand);
    bool CanRemeasure(const Measurand& measurand) const;

    std::vector<RetainedItem> GetRetainedItems() const override;
    void SetReferenceEdited(int index) override;
    bool HasLostAttachment() const override;

    void ScaleReferences(const Math::Displacement& scaling) override;

    // A set lies in one plane, so that all its members have to fit.
    PlaneFit FitsPlane(const Math::Matrix3& axes) const override;
    bool ReadsTheSameIn(const Math::Matrix3& axes) const override;

    // Its plane shows another value than the real one, and isn't read as on a drawing.
    bool IsProjected() const { return FitsPlaneAlone(GetOrientation()) == PlaneFit::projected; }

    bool IsDriving() const override { return m_definition->driving.drives; }

    // Its associated objects are those of its references.
    bool FollowsReferences() const { return m_definition->followsReferences && InfersAssociatedObjects(); }

    // Lines

    // The references as they lie in its plane, and its lines for the present origin in the same coordinates. None for a
    // dimension that no builder has defined.
    const Subject* GetSubject() const { return m_subject->get(); }
    std::optional<Layout> GetLayout() const;

    // The way back from FromPlane.
    Math::Point3 ToPlane(const Math::Point3& point) const;

    ArrowPlacement GetArrowPlacement() const;

    // The terminator, 1 or 2, that is nearer to a place in the annotation's space.
    int FindClosestTerminator(const Math::Point3& point) const;

    std::vector<SymbolLine> GetSymbolLines() const override;
    void GetLineArrowSettings(int& type, double& length1, double& length2) const override;
    std::vector<Headless::Shape> GetOutline() const override;
    std::optional<LineOfText> GetLineOfText() const override;
    std::vector<SELECT_OBJECT_pick_s> GetReferences() const override;

    // Another dimension measures to its nearer extension line.
    std::vector<Headless::Shape> GetMeasuredShapes() const override;
    std::size_t FindMeasuredShape(const Math::Point3& picked, ANNOT_assoc_line_type_e) const override
    {
        return FindClosestTerminator(picked) - 1;
    }

    // Set

    DimensionSet* GetSet() const;

    // From one member of its set to the next, on the sheet.
    double GetSetOffset() const { return m_setOffset; }
    void SetSetOffset(double offset) { m_setOffset = offset; }

    // Behind ClassTypeConversion, which has checked that it is possible.
    static MeasurementDimension* Convert(MeasurementDimension* dimension, ClassType classType);

protected:
    void LayOut(Math::GrowingBox& lines) override;
    void FollowReferences();

private:
    friend class DimensionSet;

    void Attach(const Measurand& measurand);

    // Its plane is measured from another zero now.
    void ShiftSubject(const Math::Vector3& way);

    ClassType FindClassFor(const Subject& subject) const;
    Subject SeeIn(const Math::Matrix3& undisplacedAxes) const;
    PlaneFit FitsPlaneAlone(const Math::Matrix3& axes) const;
    std::optional<Layout> LayOutFrom(const Subject& subject, const Math::Point3& origin) const;
    Layout LayOutNarrow(const Layout& throughText) const;
    std::vector<Math::Point3> FindTextOn(const Headless::Shape& line) const;
    void JoinLeaderToText(Layout& layout) const;
    std::vector<Headless::Shape> GetLines() const;
    void TakeSet(const DimensionDefinition& wanted, double formerOffset);
    void ChangeSet(DimensionSet& set, DimensionSetMethod method, double formerOffset);
    void JoinSet(const DimensionDefinition& wanted);
    void TakeSketch();

    OM::Field<DimensionDefinition> m_definition { this };
    OM::Field<std::array<Anchor, Measurand::mostReferences>> m_anchors { this };
    OM::Field<std::array<bool, Measurand::mostReferences>> m_isPickedAnew { this };
    OM::Field<std::shared_ptr<const Subject>> m_subject { this };
    OM::Field<bool> m_isUnmeasurable { this };  // Its references have changed so that they give no such dimension
    OM::Field<Tag> m_set { this };
    OM::Field<double> m_setOffset { this };
};

// Horizontal, vertical or from point to point.
class BaseParallelDimension : public MeasurementDimension {
    OM_CLASS(BaseParallelDimension, MeasurementDimension)
public:
    // It measures along a given direction, not the shortest way.
    bool HasDirection() const { return GetDefinition().measurand.direction; }

    // False when that direction is gone, or runs along the view.
    bool ValidateDirection() const;
};

class PerpendicularDimension : public MeasurementDimension {
    OM_CLASS(PerpendicularDimension, MeasurementDimension)
};

// A diameter that is measured as a length.
class BaseCylinderDimension : public MeasurementDimension {
    OM_CLASS(BaseCylinderDimension, MeasurementDimension)
};

// A radius or a diameter.
class CircleDimension : public MeasurementDimension {
    OM_CLASS(CircleDimension, MeasurementDimension)
};

class BaseDiameterDimension : public CircleDimension {
    OM_CLASS(BaseDiameterDimension, CircleDimension)
public:
    // Where the text stands: its distance from the centre, and the angle of the line in radians.
    double GetPlacementValue() const;
    double GetLineAngle() const;
};

// Stands for the leg of an angle that is given by a point and a vector.
class DraftPoint : public RM_entity {
    OM_CLASS(DraftPoint, RM_entity)
public:
    VALUE(bool, IsVectorFlipped);
};

class AngleDimension : public MeasurementDimension {
    OM_CLASS(AngleDimension, MeasurementDimension)
public:
    // Of leg 1 or 2; none for a leg that is a line.
    DraftPoint* GetDraftPoint(int n) const;

protected:
    void LayOut(Math::GrowingBox& lines) override;

private:
    OM::OwnedArrayField<DraftPoint> m_draftPoints { this };
};

class BaseMinorAngleDimension : public AngleDimension {
    OM_CLASS(BaseMinorAngleDimension, AngleDimension)
};

class BaseMajorAngleDimension : public AngleDimension {
    OM_CLASS(BaseMajorAngleDimension, AngleDimension)
};

class BaseChamferDimension : public MeasurementDimension {
    OM_CLASS(BaseChamferDimension, MeasurementDimension)
public:
    using OrientationType = ChamferOrientation;
    enum Kind { withLeader = 1, linear = 3 };

    // Only a linear one has an orientation.
    Kind GetKind() const;

    // Between the chamfer and the side along which its size is measured, in degrees.
    double GetChamferAngle() const;
};

class CurveLengthDimension : public MeasurementDimension {
    OM_CLASS(CurveLengthDimension, MeasurementDimension)
};

class ThicknessDimension : public MeasurementDimension {
    OM_CLASS(ThicknessDimension, MeasurementDimension)
};

// The drawn parts of a dimension, in the annotation's space.
class ComponentData {
public:
    struct Line {
        enum Kind { dimensionLine = 1, extensionLine = 2 } kind;
        Math::Point3 start, end;
    };
    struct Arrow {
        Math::Point3 position;
        double angle;  // From the tip to the tail, in radians from the annotation's x direction
    };

    // The straight ones.
    static std::vector<Line> GetLineComponents(Tag dimension);
    static std::vector<Arrow> GetArrowComponents(Tag dimension);
};

}

namespace Quor {

bool DIM_is_dimension(Tag object);

// Horizontal, vertical, parallel, perpendicular or cylinder.
bool IsLinearDimension(Tag dimension);

// A linear one whose text has no room between its lines, and whose style shows that in a way of its own.
bool DIM_NARROW_is_narrow_dimension(Tag dimension);

int DIM_ask_number_of_terminators(Tag dimension);
void DIM_ask_nth_terminator_assoc(Tag dimension, int n, ANNOT_associativity_s* associativity);

// The object of associativity n, from 1; the draft point for the leg of an angle that has a vector.
Tag ANN_ASSOC_ask_assoc_obj(Tag annotation, int n);
bool ANN_DRFPT_is_draft_point(Tag object);

enum ANN_TEXT_text_type_t : int {
    ANN_TEXT_none = 0,
    ANN_TEXT_value = 1,
    ANN_TEXT_tolerance = 3,
    ANN_TEXT_above = 50,
    ANN_TEXT_below = 51,
    ANN_TEXT_before = 52,
    ANN_TEXT_after = 53,
};

// Which text of a dimension is nearest to a place in the annotation's space.
ANN_TEXT_text_type_t ANN_TEXT_find_nearest_text(Tag dimension, const Math::Point3& position);

}
