#pragma once

#include "host/object_model/tagged_object.h"

namespace Quor::PMI {

// "Lock Plane" and "Section Plane" of a part.
class AnnotationPlaneData : public OM::TaggedObject {
    OM_CLASS(AnnotationPlaneData, OM::TaggedObject)
public:
    // A plane to lock is set.
    bool IsPlaneLocked() const { return m_planeToLock != NULL_TAG; }

    // IsPlaneLocked, or the section plane is in use.
    bool IsLockPlaneSpecified() const { return IsPlaneLocked() || m_sectionPlaneInUse; }

    Tag GetPlaneToLock() const { return m_planeToLock; }

    // 0 unlocks.
    void SetPlaneToLock(Tag plane) { m_planeToLock = plane; }

    bool IsSectionPlaneInUse() const { return m_sectionPlaneInUse; }
    void SetSectionPlaneInUse(bool inUse) { m_sectionPlaneInUse = inUse; }

private:
    OM::TagField m_planeToLock { this };
    OM::Field<bool> m_sectionPlaneInUse { this };
};

// Data that a part keeps from dialog to dialog.
class Root : public OM::TaggedObject {
    OM_CLASS(Root, OM::TaggedObject)
public:
    // Last user-defined annotation plane; setting 0 forgets it.
    Tag GetLastUserDefinedPlane() const { return m_lastUserDefinedPlane; }
    void SetLastUserDefinedPlane(Tag plane) { m_lastUserDefinedPlane = plane; }

    // The requirement number that the next PMI takes.
    OM::Field<int> defaultRequirementNumber { this, 1 };

    // Shows the geometry that a callout describes, or a match of a search belongs to.
    OM::Field<int> associatedObjectColor { this, 6 };

    AnnotationPlaneData* GetAnnotationPlaneData();

private:
    OM::TagField m_lastUserDefinedPlane { this };
    OM::OwnedField<AnnotationPlaneData> m_annotationPlaneData { this };
};

// Made on first use for a live part, none for 0.
Root* GetRootOfPart(Tag part);

}

namespace Quor {

// That of the work part.
PMI::Root* PMI_ask_module_root();

// Gives back the requirement number that a discarded preview took.
void SMRT_MODEL_decrement_default_requirement_number(Tag part);

}

namespace Quor::PMI::GlobalPreference {

// 3 no candidate rectangle, 2 only the annotation's own plane, else all.
int GetAnnotationPlaneDisplay(Tag part);

int GetAnnotationPlaneColor(Tag part);

// Line font and translucency of the active rectangle.
int GetAnnotationPlaneFont(Tag part);
int GetAnnotationPlaneTranslucency(Tag part);

// Start value of "Project onto Plane".
bool GetProjectOntoPlane(Tag part);

}

namespace Quor::PMI::CustomerDefault {

// Show the on-screen plane selector.
bool GetShowPlanora();

}
