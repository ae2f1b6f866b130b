// How the text of a dimension stands to its lines: its angle, the side on which a leader joins it, and the leader of a
// narrow dimension.

#include "host/annotation/dimension/dimension_layout.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/annotation/dimension/dimension_text.h"
#include "host/math/angles.h"

namespace Quor::Annot {

using namespace Math;
using Style = DimensionStyleBuilder;

namespace {

// Of the dimension line where the text stands.
Vector3 FindCourse(const Layout& layout, const Point3& origin)
{
    const Headless::Shape& line = layout.dimensionLine;
    if (line.kind == Headless::ShapeKind::Ellipse)
        return Left(UnitOr(origin - line.centre));
    return UnitOr(line.points.back() - line.points.end()[-2]);
}

// The same line, so that its text is read from below or from the right.
double MakeReadable(double angle)
{
    const double justOver = quarterTurn + EQ_ask_number_tolerance();
    return angle - halfTurn * std::ceil((angle - justOver) / halfTurn);
}

}

double MeasurementDimension::GetAngle() const
{
    const auto orientation = AskSetting<Style::Orientation>(*this, "TextOrientation");
    if (orientation == Style::horizontalText || !GetSubject() || GetSubject()->baseline)
        return Base::GetAngle();
    const Point3 origin = ToPlane(GetOrigin());
    const Vector3 course = FindCourse(*LayOutFrom(*GetSubject(), origin), origin);
    return MakeReadable(std::atan2(course.y, course.x) + (orientation == Style::perpendicularText ? quarterTurn : 0));
}

// With a stub as long as two arrows. Without a chosen side the leader runs straight at the text.
void MeasurementDimension::JoinLeaderToText(Layout& layout) const
{
    std::vector<Point3>& points = layout.dimensionLine.points;
    const bool isLeader = layout.arrows.size() == 1 && points.size() == 2 && points[0] == ToPlane(GetOrigin());
    const auto side = isLeader ? AskSetting<Style::Side>(*this, "LeaderSide") : Style::inferredSide;
    if (side == Style::inferredSide)
        return;
    const Vector3 outwards { side == Style::leftSide ? -GetScale() : GetScale(), 0, 0 };
    const Point3 edge = ToPlane(GetBoxMiddle()) + outwards * (GetBoxWidth() / 2);
    const Point3 bend = edge + outwards * (2 * AskSetting<double>(*this, "ArrowLength")), tip = points[1];
    points = { edge, bend, tip };
    layout.arrows[0].towardsTail = UnitOr(bend - tip);
}

// The dimension line stays behind the text by the narrow offset, and a leader goes from its middle to the text.
Layout MeasurementDimension::LayOutNarrow(const Layout& throughText) const
{
    const Point3 text = ToPlane(GetOrigin()), between = Middle(throughText.terminators[0], throughText.terminators[1]);
    const Vector3 &along = throughText.along, across = Left(along);
    const Vector3 rise =
        across * std::copysign(AskSetting<double>(*this, "NarrowOffset") * GetScale(), Dot(text - between, across));
    const Point3 middle = between + across * Dot(text - between, across) - rise;
    Layout layout = *LayOutFrom(*GetSubject(), middle);
    layout.narrowLeader = { middle, text };

    // Where the text leaves room for it, the leader rises at the narrow angle and goes on along the dimension line.
    const double angle = ToRadians(AskSetting<double>(*this, "NarrowAngle")), aside = Dot(text - middle, along);
    const double run = angle > 0 && angle <= quarterTurn ? Length(rise) / std::tan(angle) : 0;
    if (AskSetting<Style::NarrowLeaderForm>(*this, "NarrowLeader") == Style::bentLeader && run < std::abs(aside))
        layout.narrowLeader = { middle, middle + rise + along * std::copysign(run, aside), text };
    return layout;
}

Point3 MeasurementDimension::GetBoxMiddle() const
{
    Point3 middle = GetBoxCorner();
    ANNOT_translate_point(middle, GetBoxWidth() / 2, -GetBoxHeight() / 2, 0, GetOrientation(), GetScale());
    return middle;
}

}
