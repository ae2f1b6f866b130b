#pragma once

#include <vector>

#include "host/geometry/shapes.h"

namespace Quor {

// Curves joined end to end.
struct SC_loop {
    std::vector<Tag> curves;
    std::vector<bool> reversed;  // For each curve, whether the loop runs against it
    Math::Point3 start, end;
    bool closed = false;
};

// A closed loop that no other one encloses, or that lies in an island, with its own islands.
struct SC_region {
    SC_loop outer;
    std::vector<SC_loop> enclosed;
};

// Sorts curves into loops, in space: ends within the tolerance join.
std::vector<SC_loop> SC_sort_wireframes(const std::vector<Tag>& curves, double tolerance);

// Which of the closed loops lie in which, seen along the normal of their plane.
std::vector<SC_region> SC_sort__classify_loops(std::vector<SC_loop> loops);

// What a closed loop encloses in its plane.
double SC_ask_loop_area(const SC_loop& loop);

// Whether curves in one plane cross, themselves or each other. Ends may overlap by the tolerance.
bool SC_do_curves_cross(const std::vector<Tag>& curves, double tolerance);

// A copy of a curve, or of a piece of it, that no view shows by itself.
class SC_curve : public Headless::GeometricEntity {
    OM_CLASS(SC_curve, Headless::GeometricEntity)
public:
    static SC_curve* Create(Headless::Shape shape, Tag input, Tag part);

    // What it came from; stays after that died.
    OM::Field<Tag> input { this };

    // The section that uses it, none for a curve that a search has left behind.
    OM::TagField section { this };
};

// Curves collected by the user or by a search. It holds copies of them, its output curves.
class SC_section : public OM::TaggedObject {
    OM_CLASS(SC_section, OM::TaggedObject)
public:
    // Within which its curves join.
    OM::Field<double> tolerance { this };

    // Made by a pick inside a region instead of picks of curves.
    OM::Field<bool> isPointInRegion { this };

    OM::Field<bool> hidden { this };

    bool IsEmpty() const { return m_curves->empty(); }

    // Holds curves of another part.
    bool IsInterPart() const;

    // Curves and edges, and faces for their edges; with a view, as it shows them in its plane. Copies of
    // curves that are gone stay until a new curve takes their place.
    void AddCurves(const std::vector<Tag>& inputs, Tag flatInView = NULL_TAG);

    // Takes over pieces that a search has cut; they die with it.
    void AdoptCurves(const std::vector<Tag>& pieces);

    // Output curves, or all that came from these inputs.
    void RemoveCurves(const std::vector<Tag>& curves);

    const std::vector<Tag>& AskOutputCurves() const { return m_curves; }

    // The curve or face from which an output curve came.
    static Tag AskInputCurve(Tag outputCurve);

    // Each once, in the order in which they came.
    std::vector<Tag> AskInputCurves() const;

    void MakeAllOutputCurvesViewDependent(Tag view);

    std::vector<SC_loop> AskLoops() const { return SC_sort_wireframes(m_curves, tolerance); }
    std::vector<SC_region> ClassifyLoops() const { return SC_sort__classify_loops(AskLoops()); }

    void cascade_destroy() override;

private:
    void DropReplacedCurves(const std::vector<Tag>& added);
    void DropLostIslands();

    // With their islands, but for those in which something lies that is there.
    void DropLostRegions();

    OM::Field<std::vector<Tag>> m_curves { this };
};

// From the drawing library: how large a sheet shows the model by itself.
void SC_set_sheet_scale(double (*askScale)(Tag sheet));

struct SC_sectionFactory {
    static SC_section* object(Tag part, double tolerance);
};

// Takes a section off the display, and brings it back.
void UI_SC_section_hide(Tag section);
void UI_SC_section_show(Tag section);

}

namespace Quor::Headless {

// Start and end of a line, ellipse or spline.
std::pair<Math::Point3, Math::Point3> EndsOf(const Shape& curve);

// The curves that an object gives to a section: a curve itself, a face its edges, anything else none.
std::vector<Shape> OutlineOf(Tag object);

}
