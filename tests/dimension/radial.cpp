#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "host/annotation/dimension/dimension_layout.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/dialog/named_properties.h"
#include "host/drawing/sheets.h"
#include "host/geometry/features.h"
#include "host/part/model_update.h"
#include "host/system/failing_calls.h"
#include "tests/dimension/dimension_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

using namespace Annot;

class RadialDimension : public DimensionTest {
protected:
    void SetUp() override { Open(dialog); }

    bool Offers(const std::string& label) { return std::ranges::count(ReadMenu(user), label) > 0; }

    static constexpr const char* dialog = "AnnotUI::UICompRadialDimension";
    const Tag circle = Headless::CreateArc({ 50, 50, 0 }, 10);
    const Tag hole = Headless::CreateHole({ 100, 80, 0 }, { 0, -20, 0 }, 8.5, "M10", 15);
};

TEST_F(RadialDimension, ShowsACircleByTheChosenMethodAndKeepsItForTheNextDialog)
{
    EXPECT_FALSE(user.Pick(firstObject, Headless::CreateLine({}, { 10, 0, 0 })));
    user.Pick(firstObject, circle);
    EXPECT_EQ(LiveText(), "<O>20");
    user.Choose(measurementMethod, MethodRadius);
    EXPECT_EQ(LiveText(), "R10");
    user.Choose("m_prefixSuffix/m_radiusPlacement", DimensionStyleBuilder::symbolAfter);

    Open(dialog, Finish({ 80, 90, 0 }));
    EXPECT_EQ(LiveText(), "10R");
    EXPECT_FALSE(user.Choose(measurementMethod, MethodInferred));
    user.Choose(measurementMethod, MethodDiameter);
    EXPECT_EQ(Live()->GetClassType(), holeClass);
    ChooseFromMenu(user, "Arrows Out Diameter");
    user.Okay();
    EXPECT_EQ(TextsInPart(), Texts { "<O>20" });
    const auto arrows = ComponentData::GetArrowComponents(Headless::AskAnnotations().at(0)->GetTag());
    ASSERT_EQ(arrows.size(), 2u);
    ExpectNear(arrows[1].position, { 56, 58, 0 });
}

TEST_F(RadialDimension, IsWhatItsCurveMostLikelyMeans)
{
    using std::numbers::pi;
    user.Cancel();
    WorkInModel();
    std::vector<Tag> holes;
    for (const double angle : { 0.0, pi / 2, pi })
        holes.push_back(Headless::CreateArc({ 200 + 40 * std::cos(angle), 40 * std::sin(angle), 0 }, 5));
    user.Open("Quor::PMIUI::UICompBoltCircleCenterline");
    for (const Tag hole : holes)
        user.Pick("m_objects", hole);
    user.Okay();
    const Tag boltCircle = Headless::AskAnnotations().back()->GetTag();
    const struct {
        Tag curve;
        Math::Point3 point;
        const char* text;
    } cases[] {
        { Headless::CreateArc({}, 10, 0, pi), { 0, 10, 0 }, "R10" },  // The end of a slot
        { Headless::CreateArc({}, 10, 0, pi * 1.1), { 0, 10, 0 }, "<O>20" },
        { boltCircle, { 200 + 40 * std::cos(1), 40 * std::sin(1), 0 }, "<O>80" },
        { boltCircle, { 240, 0, 0 }, "<O>80" },  // At a hole
    };
    for (const char* kind : { "PMIUI::UICompRadialDimension", "PMIUI::UICompRapidDimension" })
        for (const auto& [curve, point, text] : cases) {
            Open(kind);
            user.Pick(firstObject, { .object = curve, .point = point });
            EXPECT_EQ(LiveText(), text) << kind;
            Finish({ 260, 60, 0 });
        }

    // With another line it gives the angle of a hole.
    Open("PMIUI::UICompRapidDimension");
    user.Pick(firstObject, { .object = boltCircle, .point = { 240, 0, 0 } });
    user.Pick(secondObject, { .object = Headless::CreateLine({ 200, 0, 0 }, { 240, 40, 0 }), .point = { 230, 30, 0 } });
    EXPECT_EQ(LiveText(), "45<$s>");
}

TEST_F(RadialDimension, GoesToTheCentreWhileTheCursorIsInsideUntilTheUserDecides)
{
    user.Cancel();
    const Tag upright = Headless::CreateArc({ 20, 0, 30 }, 10, 0, 6, Math::UprightOrientation({ 0, -1, 0 }));
    const Tag front = Drawing::AddMemberView(
        sheet, Headless::CreateView("Front", Math::UprightOrientation({ 0, -1, 0 })), 2, { 100, 100, 0 });
    Open(dialog);
    UI::FW::SetLogicalProperty(&Dialog(), "InferRadiusToCenter", true);
    user.Choose(measurementMethod, MethodRadius);
    user.Pick(firstObject, { .object = upright, .view = front, .point = { 30, 0, 30 } });
    for (const auto& [x, classType] : { std::pair(170, radiusClass), { 159, radiusToCenterClass },
             { 150, radiusToCenterClass }, { 160, radiusToCenterClass }, { 161, radiusClass } }) {
        user.MoveCursor({ static_cast<double>(x), 160, 0 });
        EXPECT_EQ(Live()->GetClassType(), classType) << x;
    }

    ChooseFromMenu(user, "Radius to Center");
    user.MoveCursor({ 190, 160, 0 });
    EXPECT_EQ(Finish({ 190, 160, 0 })->GetClassType(), radiusToCenterClass);
}

TEST_F(RadialDimension, JournalsThatTheCursorTookItToTheCentre)
{
    UI::FW::SetLogicalProperty(&Dialog(), "InferRadiusToCenter", true);
    user.Choose(measurementMethod, MethodRadius);
    user.Pick(firstObject, circle);
    user.MoveCursor({ 53, 53, 0 });
    EXPECT_EQ(Finish({ 53, 53, 0 })->GetClassType(), radiusToCenterClass);
    EXPECT_EQ(CountJournalled("SetIsRadiusToCenter"), 1);
}

TEST_F(RadialDimension, WaitsForTheTwoPointsOfAFold)
{
    user.Choose(measurementMethod, MethodRadius);
    user.Pick(firstObject, circle);
    user.Switch("m_isFoldedRadius", true);
    EXPECT_TRUE(IsInFocus(location)) << "a step that is still open keeps the focus";
    user.Pick(location, { .point = { 70, 50, 0 } });
    EXPECT_EQ(TextsInPart(), Texts());
    user.Switch("m_isFoldedRadius", false);
    user.Focus(&user.Control(firstObject));
    user.Switch("m_foldedRadiusToggle", true);
    EXPECT_EQ(LiveText(), "none");
    EXPECT_TRUE(IsInFocus("m_offsetCenterPoint"));
    const Tag offset = Headless::CreatePoint({ 52, 53, 0 });
    user.Pick("m_offsetCenterPoint", offset);
    EXPECT_EQ(LiveText(), "none");
    user.Pick("m_foldLocation", { .point = { 56, 40, 0 } });
    EXPECT_EQ(user.Control<UICOMP_selection>("m_foldLocation").ask_handle_location(), (Math::Point3 { 56, 40, 0 }));
    EXPECT_FALSE(Offers("Radius to Center"));

    MeasurementDimension* folded = Finish({ 70, 50, 0 });
    Headless::Move(offset, { 0, 1, 0 });
    UPDATE_do_update_no_message();
    EXPECT_EQ(folded->GetLayout()->dimensionLine.points,
        (std::vector<Math::Point3> { { 52, 54, 0 }, { 56, 54, 0 }, { 56, 50, 0 }, { 60, 50, 0 } }));

    Open(dialog, folded);
    EXPECT_TRUE(user.Control<UICOMP_selection>("m_foldLocation").ask_visibility());
    user.Choose(measurementMethod, MethodDiameter);
    EXPECT_FALSE(user.Control<UICOMP_selection>("m_foldLocation").ask_visibility());
    EXPECT_EQ(LiveText(), "<O>20");
    EXPECT_EQ(Live()->GetNumAssociativities(), 1);
    user.Choose(measurementMethod, MethodRadius);
    EXPECT_EQ(Live()->GetClassType(), foldedRadiusClass);
    EXPECT_EQ(Live()->GetNumAssociativities(), 3);
}

TEST_F(RadialDimension, OfACircleThatAViewShowsAsAnEllipseTellsItsTrueSize)
{
    user.Cancel();
    const Tag slanted = Drawing::AddMemberView(sheet,
        Headless::CreateView("Slanted", Math::FromRows({ 1, 0, 0 }, { 0, 0.6, 0.8 }, { 0, -0.8, 0.6 })), 2,
        { 100, 100, 0 });
    struct Row {
        int method;
        double y;  // Of the text, straight above the centre at 200, 160
        const char* text;
        std::vector<double> tips;
    };
    for (const auto& [method, y, text, tips] : { Row { MethodInferred, 190, "<O>20", { 172 } },
             { MethodDiameter, 150, "<O>20", { 148 } }, { MethodRadius, 190, "R10", { 172 } } }) {
        Open(dialog);
        if (method != MethodInferred) {
            user.Choose(measurementMethod, method);
        }
        user.Pick(firstObject, { .object = circle, .view = slanted, .point = { 60, 50, 0 } });
        const MeasurementDimension* dimension = Finish({ 200, y, 0 });
        EXPECT_EQ(dimension->GetValueText(), text);
        const Layout layout = *dimension->GetLayout();
        std::vector<double> seen;
        for (const Layout::Arrow& arrow : layout.arrows)
            seen.push_back(std::round(arrow.tip.y * 1e6) / 1e6);
        EXPECT_EQ(seen, tips) << text;
    }
}

TEST_F(RadialDimension, OffersNeitherFoldNorCentreForASpline)
{
    user.Choose(measurementMethod, MethodRadius);
    EXPECT_TRUE(Offers("Create Folded Radius"));
    user.Pick(firstObject, Headless::CreateSpline({ { -5, 0, 0 }, { 0, 5, 0 }, { 5, 0, 0 } }));
    EXPECT_EQ(LiveText(), "R5");
    EXPECT_FALSE(Offers("Create Folded Radius"));
    EXPECT_FALSE(Offers("Radius to Center"));
    EXPECT_FALSE(user.Switch("m_isFoldedRadius", true));
}

TEST_F(RadialDimension, GoesOnAfterAnUpdateThatFails)
{
    user.Pick(firstObject, circle);
    Headless::FailNextCall("GlueBuilder", "EditObjectProtected", noThickness);
    EXPECT_FALSE(user.Choose(measurementMethod, MethodRadius));
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(noThickness) }) << "told once, and taken back";
    EXPECT_EQ(LiveText(), "<O>20");

    Headless::FailNextCall("GlueBuilder", "EditObjectProtected", radialNotUpdated);
    user.Choose(measurementMethod, MethodRadius);
    EXPECT_EQ(TakeMessages(), Texts { "The radial dimension could not be updated." });
    Finish({ 80, 90, 0 });
    EXPECT_EQ(TextsInPart(), Texts { "R10" });
}

TEST_F(RadialDimension, CommitsTheDepthsOfACalloutWhereTheyWereMoved)
{
    user.Choose(measurementMethod, MethodCallout);
    EXPECT_FALSE(user.Pick(firstObject, circle));
    user.Pick(firstObject, { .object = hole, .point = { 100, 70, 0 } });
    EXPECT_EQ(TextsInPart(), Texts { "<O>8.5 <#D>20, M10 <#D>15" });
    user.Switch("m_measurement/m_secondaryCallout", true);
    const Texts apart { "<O>8.5, M10", "20", "15" };
    ASSERT_EQ(TextsInPart(), apart);

    const Math::Vector3 beside = Headless::AskAnnotations()[2]->GetOrigin() - Live()->GetOrigin();
    MeasurementDimension* callout = Finish({ 130, 100, 0 });
    ASSERT_EQ(TextsInPart(), apart);
    ExpectNear(Headless::AskAnnotations()[2]->GetOrigin(), callout->GetOrigin() + beside);
    EXPECT_EQ(CountJournalled("SetSecondaryCalloutOrigin"), 2);

    Open(dialog, callout);
    EXPECT_FALSE(user.Control("m_measurementGroup").ask_visibility());
    user.Okay();
    EXPECT_EQ(TextsInPart(), apart);
}

TEST_F(RadialDimension, PlacesACalloutAutomaticallyWithItsDepths)
{
    user.Choose(measurementMethod, MethodCallout);
    user.Switch("m_measurement/m_secondaryCallout", true);
    user.Switch("m_origin/m_autoPlacement", true);
    user.Pick(firstObject, { .object = hole, .point = { 100, 70, 0 } });
    user.Cancel();
    EXPECT_EQ(TextsInPart(), (Texts { "<O>8.5, M10", "20", "15" }));
}

TEST_F(RadialDimension, LeavesNoDepthOfACalloutThatIsGivenUp)
{
    user.Choose(measurementMethod, MethodCallout);
    user.Switch("m_measurement/m_secondaryCallout", true);
    user.Pick(firstObject, hole);
    user.Pick(firstObject, Headless::CreateHole({ 150, 80, 0 }, { 0, -30, 0 }, 6));
    EXPECT_EQ(TextsInPart(), (Texts { "<O>6", "30" }));

    user.Pick(firstObject, Headless::CreateHole({ 200, 80, 0 }, { 0, 0, -12 }, 5));
    EXPECT_EQ(TextsInPart(), Texts { "<O>5 <#D>12" }) << "seen from above, its depth has no dimension";
    EXPECT_EQ(TakeMessages().size(), 1u);

    user.Choose(measurementMethod, MethodDiameter);
    EXPECT_EQ(TextsInPart(), Texts());
}

TEST_F(RadialDimension, OfPmiColoursItsHoleOnlyWhileTheDialogWorksOnIt)
{
    const auto* wall = OM::TagToTypedPointer<RM_displayable_entity>(Headless::FacesOf(hole)[0]);
    user.Cancel();
    WorkInModel();
    for (const bool places : { false, true }) {
        Open("PMIUI::UICompRadialDimension");
        user.Pick(firstObject, hole);
        user.Undo();
        EXPECT_EQ(wall->overrideColour, 0);
        user.Pick(firstObject, hole);
        EXPECT_NE(wall->overrideColour, 0);
        if (places) {
            EXPECT_EQ(Finish({ 130, 100, 0 })->GetNthAssociatedObject(1), hole);
        }
        user.Cancel();
        EXPECT_EQ(wall->overrideColour, 0);
        EXPECT_EQ(TextsInPart().size(), places);
    }

    // An edit that picks nothing colours nothing, and neither does its undo.
    Open("PMIUI::UICompRadialDimension", Headless::AskAnnotations().at(0));
    user.Enter("m_appendedText/m_before", "2X");
    user.Apply();
    user.Undo();
    EXPECT_EQ(wall->overrideColour, 0);
}

}

}
