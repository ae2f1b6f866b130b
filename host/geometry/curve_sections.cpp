#include "host/geometry/curve_sections.h"

#include <algorithm>
#include <unordered_set>

#include "host/display/view_dependency.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/face_areas.h"
#include "host/geometry/planar_curves.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor {

using namespace Math;
using Headless::Shape;
using Headless::ShapeKind;

OM_SCHEMA(SC_curve, OM::ModelClass);
OM_SCHEMA(SC_section, OM::ModelClass);

SC_curve* SC_curve::Create(Shape shape, Tag input, Tag part)
{
    auto* curve = OM::NewObject<SC_curve>();
    curve->SetEntityType(EntityTypeOf(shape), 0);
    curve->SetOwningPart(part);
    curve->SetNoJournal();
    curve->hidden = true;
    curve->input = input;
    curve->SetUnseenShape(std::move(shape));
    return curve;
}

bool SC_section::IsInterPart() const
{
    return std::ranges::any_of(m_curves.Get(), [](Tag curve) { return OCC_is_occurrence(AskInputCurve(curve)); });
}

void SC_section::AddCurves(const std::vector<Tag>& inputs, Tag flatInView)
{
    std::vector<Tag> lost = AskInputCurves();
    std::erase_if(lost, [](Tag input) { return TAG_ask_pointer_of_tag(input); });
    if (!lost.empty())
        RemoveCurves(lost);

    std::vector<Tag> copies;
    for (const Tag input : inputs)
        for (const Shape& curve : Headless::OutlineOf(input))
            if (std::optional<Shape> shape = flatInView ? Planar::Frame::OfView(flatInView).Project(curve) : curve)
                copies.push_back(SC_curve::Create(std::move(*shape), input, GetOwningPart())->GetTag());
    AdoptCurves(copies);
}

void SC_section::AdoptCurves(const std::vector<Tag>& pieces)
{
    for (const Tag piece : pieces)
        if (auto* curve = OM::TagToTypedPointer<SC_curve>(piece); curve && !curve->section) {
            curve->section = GetTag();
            m_curves.Edit().push_back(piece);
        }
}

void SC_section::RemoveCurves(const std::vector<Tag>& curves)
{
    const std::unordered_set<Tag> removed(curves.begin(), curves.end());
    std::vector<Tag> kept;
    for (const Tag curve : m_curves.Get()) {
        if (removed.contains(curve) || removed.contains(AskInputCurve(curve)))
            OM_delete_object(TAG_ask_pointer_of_tag(curve));
        else
            kept.push_back(curve);
    }
    m_curves = std::move(kept);
}

Tag SC_section::AskInputCurve(Tag outputCurve)
{
    const auto* curve = OM::TagToTypedPointer<SC_curve>(outputCurve);
    return curve ? curve->input.Get() : NULL_TAG;
}

std::vector<Tag> SC_section::AskInputCurves() const
{
    std::vector<Tag> inputs;
    std::unordered_set<Tag> known;
    for (const Tag curve : m_curves.Get())
        if (const Tag input = AskInputCurve(curve); known.insert(input).second)
            inputs.push_back(input);
    return inputs;
}

void SC_section::MakeAllOutputCurvesViewDependent(Tag view)
{
    for (const Tag curve : m_curves.Get())
        ES_VDG_make_dependent_in_view(curve, view);
}

void SC_section::cascade_destroy()
{
    for (const Tag curve : m_curves.Get())
        OM_delete_object(TAG_ask_pointer_of_tag(curve));
    Base::cascade_destroy();
}

SC_section* SC_sectionFactory::object(Tag part, double tolerance)
{
    auto* section = OM::NewObject<SC_section>();
    section->SetOwningPart(part);
    section->tolerance = tolerance;
    return section;
}

void UI_SC_section_hide(Tag section)
{
    if (auto* shown = OM::TagToTypedPointer<SC_section>(section))
        shown->hidden = true;
}

void UI_SC_section_show(Tag section)
{
    if (auto* shown = OM::TagToTypedPointer<SC_section>(section))
        shown->hidden = false;
}

std::pair<Point3, Point3> Headless::EndsOf(const Shape& curve)
{
    if (curve.kind == ShapeKind::Ellipse) {
        const Geometry::CurveWrapper arc(curve);
        return { arc.GetPoint(curve.startAngle), arc.GetPoint(curve.endAngle) };
    }
    return curve.points.empty() ? std::pair(curve.start, curve.end)
                                : std::pair(curve.points.front(), curve.points.back());
}

std::vector<Shape> Headless::OutlineOf(Tag object)
{
    const Shape shape = ShownShapeOf(object);
    switch (shape.kind) {
    case ShapeKind::Line:
    case ShapeKind::Ellipse:
    case ShapeKind::Polyline: return { shape };
    default: return FindBorder(shape);
    }
}

}
