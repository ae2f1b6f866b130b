#pragma once

#include <optional>
#include <set>
#include <vector>

#include "host/annotation/core/annotation_data.h"
#include "host/annotation/core/attachment.h"
#include "host/annotation/core/pmi_type.h"
#include "host/math/displacement.h"
#include "host/object_model/on_demand.h"
#include "host/part/entity_records.h"

namespace Quor::Annot {
class Context;
class PlaneBuilder;
struct SymbolLine;

// How a plane shows what an annotation measures or marks.
enum class PlaneFit { none, projected, trueSize };
}

namespace Quor::Property {
class Value;
}

namespace Quor::Leader {
struct Route;
}

namespace Quor {

struct ANN_GBL_lettering_s;

// An annotation of a part or drawing. Builders create, edit and delete it; subclasses stand for the kinds. A drawing's
// annotations lie in the space of their view: on a sheet in its own, in a member view in the model's.
class ANNOT_annotation : public RM_displayable_entity {
    OM_CLASS(ANNOT_annotation, RM_displayable_entity)
public:
    // What its builder wrote, brought up to date.
    Annot::GlueBuilderData GetData() const;
    virtual void SetData(const Annot::GlueBuilderData& data);
    int GetBuilderClassId() const;
    bool IsMadeForPmi() const { return m_data->isPmi; }
    bool IsPmiDisplay() const override { return IsMadeForPmi(); }

    // What kind of PMI it shows. Classes that share their subtype with another kind say so themselves.
    virtual PMI_type_t GetPmiType() const;

    // A value of its style, by its name in the style builder; none when its family has no such setting.
    const Property::Value* GetSetting(const char* name) const;

    // Follows what it hangs on.
    void Recompute() override;

    void cascade_destroy() override;

    // For a copy that has taken the record of an annotation of its class: takes what that one holds beside the record.
    virtual void TakeContentOf(const ANNOT_annotation&) {}

    // Placement

    const Math::Point3& GetOrigin() const { return m_origin; }
    void SetOrigin(const Math::Point3& origin);

    // What keeps the origin in its place.
    const Annot::OriginDefinition& GetOriginDefinition() const { return m_data->originDefinition; }
    void SetOriginDefinition(const Annot::OriginDefinition& definition);
    bool HasAssociativeOrigin() const { return GetOriginDefinition().type != originDragged; }

    // Without journal; Annot::Origin has the journalled form.
    void RemoveAssociativeOrigin() { SetOriginDefinition({}); }

    // Rows are the axes, row three the normal.
    Math::Matrix3 GetOrientation() const override { return m_orientation; }
    void SetOrientation(const Math::Matrix3& orientation);

    // Own plane (xform), 0 when it has none, and the method of the plane builder that has given it.
    Tag GetPlane() const;
    void SetPlane(Tag plane);
    int GetPlaneMethod() const { return m_data->planeMethod; }

    // The one that edits it, none outside of an edit.
    const Annot::PlaneBuilder* GetPlaneBuilder() const;
    void SetPlaneBuilder(const Annot::PlaneBuilder& builder);

    // Takes orientation and height of its plane; whether something changed.
    bool LieInPlane();

    // Whether it can lie there. Of the planes that are offered to the user, only one that shows its true size, when
    // there is one; the user's own planes may show it projected.
    bool AcceptsPlane(Tag plane) const;

    // Most annotations look the same in all planes.
    virtual Annot::PlaneFit FitsPlane(const Math::Matrix3& /*axes*/) const { return Annot::PlaneFit::trueSize; }
    virtual bool ReadsTheSameIn(const Math::Matrix3& /*axes*/) const { return true; }

    // The only view that shows it; 0 for an annotation of the whole model.
    void SetView(Tag view);
    bool IsViewDependent() const { return !views.IsEmpty(); }

    // It can't change its view.
    bool IsViewLocked() const;

    // Of the text, radians.
    virtual double GetAngle() const;

    // Degrees that the text has only where it stands: on a flag it lies along the line, in a stack like the base. None
    // when it has its own angle, that of its style.
    const std::optional<double>& GetLentAngle() const { return m_lentAngle; }

    // The one or the other, in degrees.
    double GetLetteringAngle() const;

    bool IsParallelToScreen() const;

    // Text box, as large as its letters are; the scale leads to lengths in the annotation's space

    // Upper left, in the annotation's space.
    Math::Point3 GetBoxCorner() const;

    double GetBoxWidth() const;
    double GetBoxHeight() const;
    double GetCharacterSize() const;
    double GetScale() const;

    // Stacks. Annotations stand in two rows above and below the text of another one, flush with its left side and half
    // a letter apart, in its plane and view and at its angle. Each is tied to the one before it. When that one goes,
    // leaves or is suppressed, it moves up.

    // The one before it in its row, or else the base; none for an annotation that isn't stacked.
    ANNOT_annotation* FindStackBase() const;

    // The one behind it, on that side of it.
    ANNOT_annotation* FindNextInStack(bool above, const ANNOT_annotation* passedOver = nullptr) const;

    // Whether its row is the upper one.
    bool StandsAboveBase() const { return m_standsAboveBase; }

    Math::Point3 FindPlaceInStack(const ANNOT_annotation& base, bool above) const;

    // Stands right on that one from now on, in that row; what stands on itself comes along.
    void StandOn(ANNOT_annotation& base, bool above);

    // Takes its place in the stack.
    void StandInStack();

    // Its records of text.
    std::vector<TEXT_lines_s> GetTexts() const;

    const ANN_GBL_lettering_s& GetLettering() const;

    // Font number of the text.
    int GetLetteringFont() const;

    // What it hangs on

    // Numbered from 1.
    int GetNumAssociatedObjects() const;
    Tag GetNthAssociatedObject(int n) const;

    // From the space of the objects from which it takes its lines to its own; and its axes in that space.
    const Math::Displacement& GetDisplacement() const { return m_data->displacement; }
    Math::Matrix3 GetUndisplacedOrientation() const { return GetDisplacement().GetInverse()(GetOrientation()); }

    // Whether its origin, a leader or an associated object is this one.
    bool IsAssociatedTo(Tag object) const;

    // The origin lost its object.
    bool IsRetainedFromOrigin() const { return m_originAttachment->Get().IsLost(); }

    // It had associated objects, and all of them are gone.
    bool HasLostAssociatedObjects() const;

    // The origin, a leader or what its kind hangs on did.
    virtual bool HasLostAttachment() const;

    // It waits for a new pick, and many rules are off meanwhile.
    bool IsRetained() const;

    bool IsInheritedPMI() const;

    // Stacked annotations don't infer objects from their leaders: they share those of the stack.
    bool AllowsAssociatedObjects() const { return m_data->keepsAssociatedObjects; }
    bool InfersAssociatedObjects() const;

    // Leaders, numbered from 0

    int GetNumLeaders() const { return static_cast<int>(m_data->leaders.GetLeaderList().size()); }

    // By the id that it keeps; -1 without it.
    int FindLeader(int id) const;

    // As it is shown: with the side, stub length and end that follow from the annotation's place.
    Annot::LeaderDefinition GetLeaderDefinition(int i) const;
    void SetLeaderDefinition(int i, const Annot::LeaderDefinition& definition);

    Leader::Route GetLeaderRoute(int i) const;

    // False when the object it pointed to is gone.
    bool IsTerminatorAssociationValid(int i) const;

    // Of a leader without stub, the place where it joins the annotation.
    void GetStubEndPoints(int i, Math::Point3& annotationEnd, Math::Point3& freeEnd) const;

    // Break symbols on its lines

    // On drawings, when it has lines for them; then the symbol menu is offered.
    bool CanHaveForeshortening() const;

    // At scale 1, as are the lengths of the arrows.
    double GetForeshorteningWidth() const;

    // The lines on which they can sit: the leaders.
    virtual std::vector<Annot::SymbolLine> GetSymbolLines() const;

    // Arrowhead of the first leader, length of arrows, size of dots.
    virtual void GetLineArrowSettings(int& type, double& length1, double& length2) const;

    // Rules of its own; none for most.
    OM::OwnedField<Annot::Context> context { this };

protected:
    const std::shared_ptr<const Annot::AnnotationDetails>& GetDetails() const { return m_data->details; }

    // After each change, for kinds whose text and lines follow from what they hang on: works them out, and adds the
    // lines to the box.
    virtual void LayOut(Math::GrowingBox&) {}
    void SetShownText(const TEXT_lines_s& lines, const Math::Point2& size);

    void UpdateExtent();

private:
    // A place at this distance along the axes of the text.
    Math::Point3 FromOrigin(const Math::Point2& distance) const;

    // On which this definition puts an annotation of a stack.
    static ANNOT_annotation* FindStackBase(const Annot::OriginDefinition& definition);

    std::optional<double> FindLentAngle() const;
    void AttachOrigin(const Annot::OriginDefinition& former);
    void JoinStack();
    void LeaveStack(ANNOT_annotation* base);
    bool IsNearerAbove(const ANNOT_annotation& base, const Math::Point3& place) const;
    void AttachLeaders(const std::vector<Annot::LeaderDefinition>& former);
    void FollowNewObjects(const std::set<Tag>& known);

    OM::Field<Annot::GlueBuilderData> m_data { this };
    OM::Field<Math::Point3> m_origin { this };
    OM::Field<Math::Matrix3> m_orientation { this };
    OM::Field<OM::OnDemand<Annot::Attachment>> m_originAttachment { this };
    OM::Field<bool> m_standsAboveBase { this };
    OM::Field<std::optional<double>> m_lentAngle { this };
    OM::Field<std::vector<Annot::Attachment>> m_leaderAttachments { this };

    // Where its plane has taken it, and from which place. While it stands there, the next plane begins with that place.
    struct Projection {
        Math::Point3 from, to;
    };
    OM::Field<Projection> m_projection { this };

    Tag m_planeBuilder = NULL_TAG;
};

// Moves a point along the annotation's axes.
void ANNOT_translate_point(
    Math::Point3& point, double dx, double dy, double dz, const Math::Matrix3& matrix, double scale);

}

namespace Quor::Draft::DebugUtil {

// Writes a line to the trace.
void PrintObjectStr(Tag annotation, const char* text);

}

namespace Quor::Draft::Util {

// Kind 7: drafting curves and points.
bool IsValidObject(Tag object, int kind);

}
