#pragma once

#include <vector>

#include "host/annotation/leader/leader_definition.h"
#include "host/math/points_and_matrices.h"
#include "host/part/entity_records.h"

namespace Quor::Annot {
class EmbeddedElement;
struct EmbeddedElementData;
class ForeshorteningSymbolSettingData;
struct StackingRecord;
}

namespace Quor::Leader {
class Geometry;
}

namespace Quor {

// An annotation of a part or drawing. Builders create, edit and delete it; subclasses stand for the kinds.
class ANNOT_annotation : public RM_displayable_entity {
    OM_CLASS(ANNOT_annotation, RM_displayable_entity)
public:
    // Placement

    Math::Point3 GetOrigin() const;
    void SetOrigin(const Math::Point3& origin);

    // Rows are the axes, row three the normal.
    Math::Matrix3 GetOrientation() const override { return m_orientation; }

    // Matrix of a view or plane.
    void SetOrientation(const Math::Matrix3& orientation);

    // Own plane (xform), 0 when it has none.
    Tag GetPlane() const;

    // False only for planes refused through the test controls or by an inherited, locked annotation.
    bool AcceptsPlane(Tag plane) const;

    // Text angle, radians.
    double GetAngle() const;

    bool IsViewLocked() const;
    bool IsViewDependent() const;

    // As the display style says.
    bool IsParallelToScreen() const;

    // Text box, in the size in which the text is written; GetScale leads to the lengths of the annotation's space

    // Upper left, in the annotation's space.
    Math::Point3 GetBoxCorner() const;

    double GetBoxWidth() const;
    double GetBoxHeight() const;
    double GetCharacterSize() const;
    double GetScale() const;

    // Font number of the text.
    int GetLetteringFont() const;

    // Associated objects, numbered from 1

    int GetNumAssociatedObjects() const;
    Tag GetNthAssociatedObject(int n) const;

    bool HasAssociativeOrigin() const;

    // Without journal; Annot::Origin has the journalled form.
    void RemoveAssociativeOrigin();

    // Leader or origin is cut off from its object and waits for a new pick; many rules are off meanwhile.
    bool IsRetained() const;

    bool IsInheritedPMI() const;

    // Leaders, numbered from 0

    int GetNumLeaders() const;

    // As the annotation shows it.
    Annot::LeaderDefinition GetLeaderDefinition(int i) const;

    // Changes the shown leader at once.
    void SetLeaderDefinition(int i, const Annot::LeaderDefinition& definition);

    // Geometry of the leader.
    Leader::Geometry* GetLeaderObject(int i) const;

    // 0 plain, 2 extension, 3 dot terminated datum, 4 datum on extension.
    int GetLeaderKind(int i) const;

    // False when the object it pointed to is gone.
    bool IsTerminatorAssociationValid(int i) const;

    bool HasStub(int i) const;
    void GetStubEndPoints(int i, Math::Point3& annotationEnd, Math::Point3& freeEnd) const;

    // Embedded elements and their settings

    // Type 3 break symbols.
    std::vector<Annot::EmbeddedElementData> GetEmbeddedElements(int type) const;

    // Put on a recreated preview.
    void AddEmbeddedElement(const Annot::EmbeddedElementData& element);

    // Taken off before a preview is recreated.
    void RemoveEmbeddedElement(Annot::EmbeddedElement* element);

    // Then the symbol menu is offered.
    bool CanHaveForeshortening() const;

    // True while retained.
    bool BlocksHandleBuilding() const;

    // Without settings there are no handles.
    bool GetForeshorteningSettings(Annot::ForeshorteningSymbolSettingData& settings) const;

    // Lengths that keep symbols off the ends.
    void GetLineArrowSettings(int& type, double& length1, double& length2) const;

    // Stacks, contexts, dialog switches

    // Copied into preferences; usesStackObjects lets the stack's objects be taken over.
    Annot::StackingRecord GetStackingRecord() const;

    // Must be 0 before the leader block of a stacked annotation is locked.
    int GetStackLeaderState() const;

    // Objects are inferred from leaders when this holds and InfersAssociatedObjects too.
    bool AllowsAssociatedObjects() const;

    bool InfersAssociatedObjects() const;

    // Object with the annotation's own services, normally none.
    OM::Object* GetContext() const;

    // Set on flat-pattern notes that carry no leader.
    bool HidesLeaderGroup() const;

    // Forgets the state of the cursor when the origin preview stops.
    void EndPreview();

private:
    OM::Field<Math::Matrix3> m_orientation { this };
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
