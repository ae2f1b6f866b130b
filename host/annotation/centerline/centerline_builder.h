#pragma once

#include "host/annotation/centerline/centerline_object.h"
#include "host/annotation/core/glue_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/automation/picks.h"

namespace Quor::Drawing {

// The angle of a center mark that follows a line.
class AssociativeAngleBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(AssociativeAngleBuilder, JAX_BASE_BUILDER)
public:
    VALUE(bool, Associative);
    PART(SELECT_OBJECT, Line);

    // The line that was picked last gives the angle only once it has been evaluated.
    VALUE(bool, Evaluated);

    AssociativeAngleBuilder() { m_Line = OM::NewObject<SELECT_OBJECT>(); }

    void Evaluate() { m_Evaluated = m_Line->GetPick().object != NULL_TAG; }

    // Forgets the line.
    void Reset();

    // The line that gives the angle, also one that has died; 0 for none.
    Tag AskGivingLine() const { return m_Associative && m_Evaluated ? m_Line->GetLastPick().object : NULL_TAG; }
};

}

namespace Quor::Annot {

constexpr int objectsCoincide = Error::Code<1175307, "Objects with the same center get one center mark.">;
constexpr int angleNeedsOneObject = Error::Code<1175308, "The angle is no longer valid for the selected objects.">;
constexpr int objectIsIndispensable = Error::Code<1175319, "This object cannot be removed from the centerline.">;

// The sizes of a centerline.
class CenterlineSettingsBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(CenterlineSettingsBuilder, JAX_BASE_BUILDER)
public:
    VALUE(double, Gap);
    VALUE(double, Size);
    VALUE(double, Extension);  // Negative for the customer default
    VALUE(bool, IndividualDistance);
    VALUE(bool, ShowCenterPoint);
    VALUE(bool, InheritAngle);  // From the plane
    VALUE(double, Angle);
    PART(Drawing::AssociativeAngleBuilder, AssociativeAngle);

    CenterlineSettingsBuilder();

    // Those of the customer defaults, for the units of the part.
    void RestoreDefaultSizes(Tag part);
};

// Base of the builders of centerlines. A defining object that has died stays one of its records until it is removed.
class CenterlineBuilder : public GlueBuilder {
    OM_CLASS(CenterlineBuilder, GlueBuilder)
public:
    PART(SELECT_OBJECT_LIST, Objects);
    PART(PlaneBuilder, Plane);
    PART(CenterlineSettingsBuilder, Settings);

    // One for each object that has a handle, while the settings ask for them.
    VALUE(std::vector<double>, IndividualExtensions);

    CenterlineBuilder();

    CenterlineObject* GetEditedCenterline() const { return OM::Cast<CenterlineObject>(AskObject()); }

    // One record for each defining object.
    AssociationRecords GetAssocObjectsList() const;

    // Those that have a handle and an extension, and how many stand before them.
    AssociationRecords GetHandledRecords() const;
    virtual int CountWithoutHandle() const { return 0; }

    // 0 when these objects give a centerline, else the reason.
    virtual int Judge(const AssociationRecords& records) const;

    // The plane that was chosen, or one in which the objects lie. The user's own one may stand at a slant to them.
    Tag AskPlane() const;

    // That of the plane, as the objects see it.
    Math::Vector3 AskNormal() const;

    // Extensions; the entries count from 1, and the later ones move when one comes or goes.
    void AddIndividualExtension(int entry, double distance);
    void RemoveIndividualExtension(int entry);

    // That of the settings, else the customer default for the units of the part.
    double AskExtension() const;

    // The objects that the edited centerline had lost.
    std::vector<Tag> GetRetainedObjects() const;
    void RemoveRetainedAssociation(int record);

    // Forgets all but so many.
    void SetRetainedObjectCount(int count);

    // The sizes of another centerline.
    void InheritSettings(Tag centerline);

    // New centerlines as a commit would make them; none while the objects give none.
    std::vector<Tag> CreatePreviews();

    // The edited one shows the present values, unless they give no centerline.
    void UpdateCenterline(Tag centerline) { EditObjectProtected(GetGlueBuilderData(), centerline); }

    void validate() override;
    int Commit() override;
    bool AllowsRetainedEdit() const override { return true; }

protected:
    // Whether each object of a new centerline gets an annotation of its own.
    virtual bool MakesOneForEach() const { return false; }

    // The builder holds just one of several objects.
    virtual void StartSingle(Tag /*object*/) {}

    virtual void AddDetails(CenterlineDetails&) const {}

    void CompleteData(GlueBuilderData& data) const override;
    void StartEdit() override;
    void LeaveSource() override;
    Math::Point2 AskSize() const override { return {}; }

private:
    bool IsSplit() const { return MakesOneForEach() && !AskObject() && m_Objects->GetAllPicks().size() > 1; }
    std::vector<Tag> CreateOneForEach();

    OM::Field<AssociationRecords> m_retained { this };
};

// Of circular centerlines. With the center-point type the first record is the center, which has no handle.
class CircleCenterlineBuilder : public CenterlineBuilder {
    OM_CLASS(CircleCenterlineBuilder, CenterlineBuilder)
public:
    VALUE(int, Type);  // A CircleCenterline::CreationType
    VALUE(bool, FullCircle);

    CircleCenterlineBuilder() { m_FullCircle = true; }

    bool HasCenterPoint() const { return m_Type == CircleCenterline::centerPoint; }
    std::size_t CountFewestObjects() const { return HasCenterPoint() ? 2 : 3; }
    bool IsInPMIEdit() const { return IsPmi() && AskObject(); }

    int CountWithoutHandle() const override { return HasCenterPoint() ? 1 : 0; }
    int Judge(const AssociationRecords& records) const override;

    // The objects that the circle of the first ones misses.
    std::vector<Tag> GetObjectsToDrop() const;

protected:
    void AddDetails(CenterlineDetails& details) const override { details.hasCenterPoint = HasCenterPoint(); }
};

class BaseBoltCircleCenterlineBuilder : public CircleCenterlineBuilder {
    OM_CLASS(BaseBoltCircleCenterlineBuilder, CircleCenterlineBuilder)
protected:
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
};

class BaseCenterMarkBuilder : public CenterlineBuilder {
    OM_CLASS(BaseCenterMarkBuilder, CenterlineBuilder)
public:
    VALUE(bool, MultipleCenterMarks);

    int Judge(const AssociationRecords& records) const override;

    // The objects whose center is that of an earlier one; objectsCoincide when there are some, else 0.
    int AskCoincidentObjects(std::vector<Tag>& objects) const;

protected:
    bool MakesOneForEach() const override { return m_MultipleCenterMarks; }
    void AddDetails(CenterlineDetails& details) const override;
};

class BaseCenterline3dBuilder : public CenterlineBuilder {
    OM_CLASS(BaseCenterline3dBuilder, CenterlineBuilder)
public:
    int Judge(const AssociationRecords& records) const override;

    // The current object, from 0; -1 for none.
    int GetIndex() const { return m_index; }
    void SetIndex(int index) { m_index = index; }

    // Whether the builder holds the objects that the centerline is associated with.
    bool AcceptsAssociation(const CenterlineObject& centerline) const;

    // The axis of the current object, along which its handles slide: made when it is asked for, 0 without an object.
    Tag GetOnPathCurve();
    void DeleteOnPathCurve() { m_onPathCurve = nullptr; }

protected:
    bool MakesOneForEach() const override { return true; }
    void StartSingle(Tag object) override;
    void StartEdit() override;

private:
    OM::Field<int> m_index { this, -1 };
    OM::OwnedField<RM_entity> m_onPathCurve { this };
};

}
