#pragma once

#include "annotation/hatch/AnnotUI_UICompAreafill.h"
#include "annotation/hatch/AnnotUI_UICompCrosshatch.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

constexpr const char* boundaries = "m_boundary/m_curveBoundaries";

// A user who hatches regions of a drawing.
class HatchTest : public ::testing::Test {
protected:
    HatchTest();

    template <class Dialog = AnnotUI::UICompCrosshatch> void Open(OM::MethodicObject* hatch = nullptr)
    {
        user.Open(OM_ask_class_name(Dialog::ThisClassId), hatch);
    }

    // Lines from corner to corner.
    static std::vector<Tag> Draw(const std::vector<Math::Point3>& corners);

    // Four lines that overshoot the rectangle (0, 0) to (100, 60), a line at x = 40, and circles of radius 10 around
    // (40, 30) and (70, 30).
    static void DrawPlate();

    Tag WriteNote(const Math::Point3& middle);

    // Into a region.
    Outcome Click(double x, double y, Tag view = NULL_TAG, Error::Place caller = Error::Place::current());

    // Takes the curves of the selected boundary.
    std::string Curves() const;

    AnnotUI::HatchDialog& Dialog() const { return static_cast<AnnotUI::HatchDialog&>(*user.AskDialog()); }
    AnnotUI::UICompBoundary& Boundary() const { return user.Control<AnnotUI::UICompBoundary>("m_boundary"); }
    UI::Comp::SectionList& Sets() const { return user.Control<UI::Comp::SectionList>(boundaries); }
    std::vector<UString> SetNames() const;

    // Presses OK; the newest hatch of the part.
    ANN_HATCH& Finish();

    // The text of the last message that isn't for the status line; it is forgotten.
    static UString TakeMessage();

    const Tag part, sheet;
    ScriptedUser user;
};

}
