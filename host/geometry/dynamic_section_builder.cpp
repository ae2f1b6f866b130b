/*
 * Turns the settings of a section, one or two planes or a box, into the volume it leaves, and
 * keeps the planes in step with a picked reference object. A plane is held as a normal and an
 * offset along it. TakeReference and FollowReference share the recorded height of the reference,
 * which has to be stored before a later move can be measured. In this class a box does not count
 * as associative.
 */
#include "host/geometry/dynamic_section_builder.h"

#include <algorithm>

#include "host/display/view_bounds.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"

namespace Quor::Display {

using namespace Math;

OM_SCHEMA(SectionBoxBuilder, OM::ModelClass);
OM_SCHEMA(DynamicSectionBuilder, OM::AbstractModelClass);

void SectionBoxBuilder::Set(const BOX3_box& box)
{
    m_LowX = box[0];
    m_HighX = box[1];
    m_LowY = box[2];
    m_HighY = box[3];
    m_LowZ = box[4];
    m_HighZ = box[5];
}

// The comparisons are strict, so a box that is flat or inverted along one axis has no volume.
bool SectionBoxBuilder::HasVolume() const
{
    return GetLowX() < GetHighX() && GetLowY() < GetHighY() && GetLowZ() < GetHighZ();
}

DynamicSectionBuilder::DynamicSectionBuilder()
{
    constexpr int solidFont = 1, firstLayer = 1;
    // Both parts have to exist from here on, because IsAssociative and HasShape use them without a
    // check.
    m_Reference = OM::NewObject<SELECT_OBJECT>();
    m_Box = OM::NewObject<SectionBoxBuilder>();
    m_Thickness = Headless::ByWorkUnits(10, 0.4);
    m_FollowsReference = true;
    m_CurveFont = solidFont;
    m_CurveLayer = firstLayer;
    ResetPlane();
}

// Planes and box

void DynamicSectionBuilder::SetNormal(const Vector3& normal)
{
    m_NormalX = normal.x;
    m_NormalY = normal.y;
    m_NormalZ = normal.z;
}

bool DynamicSectionBuilder::HasShape() const
{
    // The normal need not have length 1. Its squared length must be a normal floating-point
    // number, which rules out zero, infinity and NaN before the tolerance is applied.
    return IsBox() ? m_Box->HasVolume()
                   : std::isnormal(Dot(GetNormal(), GetNormal())) && Length(GetNormal()) > EQ_ask_number_tolerance();
}

Matrix3 DynamicSectionBuilder::GetAxes() const
{
    return IsBox() || !HasShape() ? Matrix3() : UprightOrientation(GetNormal());
}

Point3 DynamicSectionBuilder::GetOrigin() const
{
    return ToPoint(Row(GetAxes(), 2) * (IsBox() ? m_Box->GetHighZ() : GetOffset()));
}

SectionVolume DynamicSectionBuilder::GetVolume() const
{
    if (!HasShape())
        return {};
    if (IsBox())
        return SectionVolume::Inside(m_Box->Get());
    const Headless::HalfSpace plane { Row(GetAxes(), 2), GetOffset() };
    return m_Type == onePlane ? SectionVolume::Behind(plane) : SectionVolume::Between(plane, GetThickness());
}

void DynamicSectionBuilder::ResetPlane()
{
    SetNormal({ 0, 0, 1 });
    m_Offset = 0.0;
}

// Normal (0, 0, 1) with offset 5 becomes (0, 0, -1) with offset -5. The height of the reference
// changes sign too, or the next FollowReference would take the flip for a move.
void DynamicSectionBuilder::Reverse()
{
    SetNormal(Vector3() - GetNormal());
    m_Offset = 0 - GetOffset();
    m_heightOfReference = -m_heightOfReference.Get();
}

// The work view, unless that is a drawing or shows the part inside an assembly.
static Tag FindModelView(Tag part)
{
    const std::vector<Tag> views = VIEW_ask_modeling_views_in_part(part);
    return views.empty() || std::ranges::count(views, DSS_VIEW_ask_work_view()) ? DSS_VIEW_ask_work_view() : views[0];
}

void DynamicSectionBuilder::ResetBox()
{
    const double half = Headless::ByWorkUnits(50, 2);  // Where there is nothing to go by
    BOX3_box around {};
    if (const std::vector<Tag> bodies = GetBodies(); bodies.empty())
        DSS_FIT_ask_view_model_bounds(FindModelView(ask_owning_part()), around);
    else
        around = Headless::BoxAround(bodies);
    m_Box->Set(around);
    // Flat surroundings have no volume, so a cube about the origin replaces them. The copy below
    // is taken after that, so IsBoxAsReset holds for the cube as well.
    if (!m_Box->HasVolume())
        m_Box->Set({ -half, half, -half, half, -half, half });
    m_boxAfterReset = m_Box->Get();
}

// Associativity

bool DynamicSectionBuilder::IsAssociative() const
{
    return !IsBox() && m_FollowsReference && m_Reference->GetPick().object;
}

void DynamicSectionBuilder::TakeReference()
{
    const Tag reference = m_Reference->GetPick().object;
    if (!reference)
        return;
    const Headless::Shape plane = Headless::ShownShapeOf(reference);
    SetNormal(Row(plane.matrix, 2));
    m_heightOfReference = Dot(ToVector(plane.centre), GetNormal());
    m_Offset = m_heightOfReference.Get();
}

void DynamicSectionBuilder::FollowReference()
{
    if (!m_FollowsReference || !m_Reference->GetPick().object)
        return;
    const Headless::Shape plane = Headless::ShownShapeOf(m_Reference->GetPick().object);
    const Vector3 outwards = Row(plane.matrix, 2);
    // After Reverse the section may face against the reference, so the direction that agrees with
    // the present normal is kept.
    SetNormal(Dot(outwards, GetNormal()) < 0 ? Vector3() - outwards : outwards);
    const double height = Dot(ToVector(plane.centre), GetNormal());
    // If the reference was taken at height 10 and the offset has since been set to 15, a move to
    // height 12 gives 15 + (12 - 10) = 17. Storing the new height keeps a second call from adding
    // the move again.
    m_Offset = GetOffset() + (height - m_heightOfReference);
    m_heightOfReference = height;
}

void DynamicSectionBuilder::Detach()
{
    if (!IsBox())
        m_Reference->SetPickedObject(NULL_TAG);
}

}
