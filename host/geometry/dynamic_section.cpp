#include "host/geometry/dynamic_section.h"

#include <algorithm>

#include "host/automation/description.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"

namespace Quor::Display {

using namespace Math;
using Headless::HalfSpace;
using Shapes = std::vector<Headless::Shape>;

OM_SCHEMA(DynamicSection, OM::ModelClass);

static const Headless::Describer<DynamicSection> s_describer(
    [](const DynamicSection& section, Headless::Description& text) {
        text.Add("axes", section.orientation);
        text.Add("origin", section.origin);
        text.Add("has plane", section.hasPlane);
    });

SectionVolume SectionVolume::Behind(const HalfSpace& plane)
{
    SectionVolume volume;
    volume.m_sides = { plane };
    return volume;
}

SectionVolume SectionVolume::Between(const HalfSpace& front, double thickness)
{
    SectionVolume volume;
    volume.m_sides = { front, { -front.normal, thickness - front.height } };
    return volume;
}

SectionVolume SectionVolume::Inside(const BOX3_box& box)
{
    SectionVolume volume;
    for (int axis = 0; axis < 3; axis++) {
        volume.m_sides.push_back({ -Row({}, axis), -box[2 * axis] });
        volume.m_sides.push_back({ Row({}, axis), box[2 * axis + 1] });
    }
    volume.m_centreOfBox = BOX3_centre(box);
    return volume;
}

bool SectionVolume::Cuts(Tag body) const
{
    return std::ranges::any_of(m_sides, [&](const HalfSpace& side) { return CutsWithSide(body, side); });
}

// The side of a box ends: it crosses faces of the body, away from its own rim, or lies in the material as a whole.
bool SectionVolume::CutsWithSide(Tag body, const HalfSpace& side) const
{
    if (!m_centreOfBox)
        return Headless::ReachOf(std::vector { body }, side.normal).Spans(side.height);
    constexpr double rim = 1e-5;
    std::vector<HalfSpace> others;
    for (const HalfSpace& other : m_sides)
        if (&other != &side)
            others.push_back({ other.normal, other.height - rim });
    return !Trim(Intersect(body, side), others).empty()
        || Headless::IsInside(*m_centreOfBox - side.normal * side.GetDistance(*m_centreOfBox), body);
}

Shapes SectionVolume::FindCurves(Tag body) const
{
    Shapes curves;
    for (const HalfSpace& side : m_sides)
        std::ranges::move(Intersect(body, side), std::back_inserter(curves));
    return Trim(std::move(curves), m_sides);
}

Shapes SectionVolume::FindCoplanarBorders(Tag body) const
{
    Shapes curves;
    for (const HalfSpace& side : m_sides)
        std::ranges::move(Headless::FindCoplanarBorders(body, side), std::back_inserter(curves));
    return Trim(std::move(curves), m_sides);
}

DynamicSection* DynamicSection::Create(Tag view, const Math::Matrix3& orientation, const Math::Point3& origin)
{
    auto* cut = OM::TagToTypedPointer<VIEW_base>(view);
    if (!cut)
        return nullptr;
    auto* section = OM::NewObject<DynamicSection>();
    section->SetOwningPart(cut->GetOwningPart());
    section->orientation = orientation;
    section->origin = origin;
    section->volume = SectionVolume::Behind({ Row(orientation, 2), Dot(ToVector(origin), Row(orientation, 2)) });
    cut->dynamicSection = section->GetTag();
    return section;
}

}
