#pragma once

#include "host/automation/picks.h"
#include "host/geometry/dynamic_section.h"

namespace Quor::Display {

// The six sides of a box section.
class SectionBoxBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(SectionBoxBuilder, JAX_BASE_BUILDER)
public:
    VALUE(double, LowX);
    VALUE(double, HighX);
    VALUE(double, LowY);
    VALUE(double, HighY);
    VALUE(double, LowZ);
    VALUE(double, HighZ);

    BOX3_box Get() const { return { m_LowX, m_HighX, m_LowY, m_HighY, m_LowZ, m_HighZ }; }
    void Set(const BOX3_box& box);
    bool HasVolume() const;
};

// Where a section cuts, and how it looks. An associative one takes its place from other objects and follows them.
class DynamicSectionBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(DynamicSectionBuilder, JAX_BASE_BUILDER)
public:
    enum Type { onePlane, twoPlanes, box };
    enum DisplayMethod { section, planeOnly };
    enum CurveColoring { colorOfBody, specifiedColor };

    VALUE(int, Type);

    // The first plane, from the origin; the second one lies behind it.
    VALUE(double, NormalX);
    VALUE(double, NormalY);
    VALUE(double, NormalZ);
    VALUE(double, Offset);
    VALUE(double, Thickness);

    // A planar face or datum plane, and whether the planes follow it.
    PART(SELECT_OBJECT, Reference);
    VALUE(bool, FollowsReference);

    PART(SectionBoxBuilder, Box);

    VALUE(int, DisplayMethod);
    VALUE(int, CapColor);
    VALUE(bool, ShowSectionCurves);
    VALUE(int, CurveColoring);
    VALUE(int, CurveColor);
    VALUE(int, CurveFont);
    VALUE(int, CurveLayer);

    DynamicSectionBuilder();

    bool IsBox() const { return m_Type == box; }

    // False for a normal without length, or a box without volume.
    bool HasShape() const;
    SectionVolume GetVolume() const;

    // Of the first plane, or the top of the box; the third axis is the normal.
    Math::Matrix3 GetAxes() const;
    Math::Point3 GetOrigin() const;

    // The plane through the origin that is level.
    void ResetPlane();

    // Leaves the other side of the first plane.
    void Reverse();

    // Around the objects to section; without any, around all that the work view shows.
    void ResetBox();

    // It still has the sides that this gave it.
    bool IsBoxAsReset() const { return m_Box->HasVolume() && m_Box->Get() == m_boxAfterReset.Get(); }

    // Associativity

    virtual bool IsAssociative() const;

    // The first plane goes into the reference, if there is one.
    void TakeReference();

    // The section stays where it is, and forgets what it took its place from.
    virtual void Detach();

    // What is cut

    // None for all.
    virtual std::vector<Tag> GetBodies() const = 0;

    // Works out the section curves for the present planes or box.
    virtual void UpdateCurves() = 0;
    virtual const std::vector<Headless::Shape>& GetCurves() const = 0;

protected:
    // The planes move as far as the reference has since it was taken.
    void FollowReference();

private:
    Math::Vector3 GetNormal() const { return { m_NormalX, m_NormalY, m_NormalZ }; }
    void SetNormal(const Math::Vector3& normal);

    OM::Field<double> m_heightOfReference { this };  // Along the normal
    OM::Field<BOX3_box> m_boxAfterReset { this };
};

}
