/*
 * Plays a user at the drawing sheet dialog and checks what comes out: sheets made or edited,
 * remembered choices, messages, error log and journal. A test prepares the registry, templates,
 * preferences or sheet contents, opens the dialog through the fixture, works its controls by name
 * through `user`, and commits with Okay or Apply. New sheets are then read through `Newest`, while
 * edits are checked on the fixture's `sheet` and the objects placed on it. Preparation comes
 * before opening, because the expectations concern what the dialog shows from the start.
 */
#include "drawing/DrawingUI_UICompDrawingSheet.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/display/view_dependency.h"
#include "host/system/failing_calls.h"
#include "host/system/main_window.h"
#include "host/system/settings.h"
#include "host/system/trace.h"
#include "tests/hatch/hatch_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

using Builder = Drawing::DraftingDrawingSheetBuilder;
using System::SettingKind;
using System::Settings;

// Used for presetting the template name and for reading it back, so it has to be the key the
// dialog itself uses.
constexpr const char* registryKey =
    "HKEY_CURRENT_USER\\Software\\Quor Labs\\###\\@@@@\\General\\DRAWINGSHEET_SHEET_TEMPLATE";

// Gives the width and height of the box around an entity. Z is set to 0, so sizes compare in the
// plane of the sheet alone.
Math::Vector3 SizeOf(const RM_displayable_entity& entity)
{
    const BOX3_box& box = entity.extent->GetBox();
    return { BOX3_XMAX(&box) - BOX3_XMIN(&box), BOX3_YMAX(&box) - BOX3_YMIN(&box), 0 };
}

class SheetDialog : public HatchTest {
protected:
    // Without an argument the dialog makes a new sheet; with a tag it edits that sheet. This
    // method hides the template of the same name in the base, hence the qualified call.
    void Open(Tag edited = NULL_TAG)
    {
        HatchTest::Open<DrawingUI::UICompDrawingSheet>(OM::TagToTypedPointer<VIEW_base>(edited));
    }
    UICOMP_list_box& Templates() const { return user.Control<UICOMP_list_box>("m_metricSheetTemplate"); }
    // Takes the last sheet of the part, so it relies on new sheets being listed at the end and on
    // at least one being there.
    const Drawing::DrawingSheet& Newest() const { return *OM::AskObjectsOfPart<Drawing::DrawingSheet>(part).back(); }
};

TEST_F(SheetDialog, ATemplateGivesItsSizeAndIsOfferedFirstNextTime)
{
    // A stored name that matches no template must lead to the first entry, index 0, and not to an
    // empty selection.
    REG_store_string(registryKey, "Metric Template Name", "No such template");
    Open();
    EXPECT_EQ(Templates().ask_selected_indices(), std::vector { 0 });
    Templates().user_select({ 1 });
    user.Okay();
    EXPECT_EQ(Newest().length, 841);
    EXPECT_EQ(Newest().GetUserName(), "Sheet 2");
    EXPECT_EQ(MB_ask_pressed_buttons(), std::vector { 17555 });
    std::string stored;
    REG_ask_string(registryKey, "Metric Template Name", &stored);
    EXPECT_EQ(stored, "A1 - Size");

    // Has to be set before Apply stores the template name. The sheet must still be made as "Sheet
    // 3", with the failure showing up in the error log.
    Headless::FailNextCall("Registry", "REG_store_string", 1);
    Open();
    EXPECT_EQ(Templates().ask_selected_indices(), std::vector { 1 });
    EXPECT_FALSE(user.IsShown("m_autoStartViewCreation"));
    user.Apply();
    EXPECT_EQ(Newest().GetUserName(), "Sheet 3");
    EXPECT_TRUE(user.IsShown("m_autoStartViewCreation"));
    EXPECT_EQ(ERROR_ask_log().back(), "Registry writing failed writing out Insert Sheet Metric Template Name");
}

TEST_F(SheetDialog, WhatFollowsOnANewSheetIsPreferredUnlessTheChoiceIsUndone)
{
    constexpr const char *startsViews = "m_autoStartViewCreation", *firstCommand = "m_baseOrWizard";
    // The undone round must come first. The other round leaves 1 and false behind as preferences,
    // and an undo after it would return to those instead of 0 and true.
    for (const bool isUndone : { true, false }) {
        Open();
        user.Apply();  // The dialog offers them from the second sheet on
        user.Choose(firstCommand, 1);
        if (isUndone)
            user.Undo();
        user.Switch(startsViews, false);
        if (isUndone)
            user.Undo();
        // Cancel closes the dialog without taking the two choices back: they are expected again at
        // the next opening.
        user.Cancel();
        Open();
        EXPECT_EQ(user.Control<UICOMP_enum>(firstCommand).ask_value(), isUndone ? 0 : 1);
        EXPECT_EQ(user.Control<UICOMP_toggle>(startsViews).ask_value(), isUndone);
    }
}

TEST_F(SheetDialog, ATemplateGivesAFreeNameSinceTheUserSeesNone)
{
    Open();
    user.Choose("m_option", Builder::standardSize);
    // "Sheet 1" is already taken. With a standard size this name would be refused, but after the
    // switch to a template the dialog must find "Sheet 2" by itself.
    user.Enter("m_name", "Sheet 1");
    user.Choose("m_option", Builder::useTemplate);
    user.Okay();
    EXPECT_EQ(Newest().GetUserName(), "Sheet 2");
}

TEST_F(SheetDialog, TakesItsFirstTemplateFromTheRegistryAndKeepsItThroughAReset)
{
    REG_store_string(registryKey, "Metric Template Name", "A4 - Size");
    Open();
    EXPECT_EQ(user.Control<PorticoUI::FilePreview>("m_previewTemplate").GetShownFile(), "templates/A4.jpg");
    // Leaves the template option, so that the reset has something to bring back: the list must be
    // active again, with A4 still selected, which gives the length of 297.
    user.Choose("m_option", Builder::customSize);
    user.Reset();
    EXPECT_TRUE(Templates().IsActive());
    user.Okay();
    EXPECT_EQ(Newest().length, 297);
}

TEST_F(SheetDialog, WithoutTemplatesASizeIsGivenAndAUsedNameMakesNoSheet)
{
    // Both unit systems are emptied, so switching units cannot bring the template option back.
    Drawing::Sheet::SetTemplates(PART_millimetres, {});
    Drawing::Sheet::SetTemplates(PART_inches, {});
    Open();
    EXPECT_EQ(MessageLog::Get().AskShown().back().key, "DrawingSheetNoSheetTemplates");
    EXPECT_FALSE(user.Choose("m_option", Builder::useTemplate));
    user.Choose("m_units", PART_inches);
    user.Choose("m_standardEnglishSize", "B - 11 x 17");
    user.Enter("m_name", "Sheet 1");
    EXPECT_FALSE(user.Apply());
    EXPECT_EQ(TakeMessage(), "Another drawing sheet has this name.");
    // The last sheet is still the one from the fixture, so the refused Apply has added nothing.
    EXPECT_EQ(Newest().GetTag(), sheet);

    user.Enter("m_name", "Details");
    user.Apply();
    EXPECT_EQ(Newest().length, 17);
    EXPECT_EQ(Newest().units, PART_inches);
    // With "Details" and "Sheet 1" in the part the proposal is "Sheet 3", though "Sheet 2" is
    // free: the next number counts sheets, not names.
    EXPECT_EQ(user.Control<UICOMP_string>("m_name").ask_value(), "Sheet 3");
    EXPECT_EQ(user.Control<UICOMP_string>("m_name").ask_options(), (std::vector<UString> { "Details", "Sheet 1" }));
}

TEST_F(SheetDialog, ASecondApplyMakesASheetLikeTheFirst)
{
    Open();
    user.Choose("m_option", Builder::standardSize);
    user.Choose("m_standardMetricSize", "A1 - 594 x 841");
    user.Choose("m_standardMetricScale", "Custom Scale");
    user.Enter("m_scaleDenominator", "3");
    user.Apply();
    // Nothing is entered between the two calls, so size and custom scale must survive the first
    // Apply. The name moves on to "Sheet 3".
    user.Apply();
    EXPECT_EQ(std::ranges::count(JAM::GetJournal(), "SetRevision", &JAM::JournalEntry::operation), 2);
    EXPECT_EQ(Newest().GetUserName(), "Sheet 3");
    EXPECT_EQ(Newest().length, 841);
    EXPECT_EQ(Newest().scaleDenominator, 3);
}

TEST_F(SheetDialog, ANewScaleSparesViewsWithAnExpression)
{
    constexpr int thirdAngle = 1;
    const auto addView = [&] {
        return OM::TagToTypedPointer<VIEW_base>(Drawing::AddMemberView(sheet, Headless::CreateView(), 1, {}));
    };
    VIEW_base *plain = addView(), *bound = addView();
    bound->scaleExpression = Headless::CreatePoint({});
    // A projected view on the sheet fixes the projection angle, which is why the choice below must
    // be refused.
    plain->isProjected = true;
    Open(sheet);
    EXPECT_FALSE(user.Choose("m_projectionAngle", thirdAngle));
    user.Choose("m_standardMetricScale", "1:2");
    user.Okay();
    EXPECT_EQ(plain->scale, 0.5);
    EXPECT_EQ(bound->scale, 1);
    EXPECT_EQ(TakeMessage(), "Views with scale associated to expressions were not modified.");
    EXPECT_TRUE(MB_ask_pressed_buttons().empty());

    Open(sheet);
    EXPECT_EQ(user.Control<UICOMP_enum>("m_standardMetricScale").ask_current_item_title(), "1:2");
    // The denominator takes input only under "Custom Scale", so this entry fails and the same kind
    // of entry succeeds after the switch. With the numerator still 1, entering 4 gives 0.25.
    EXPECT_FALSE(user.Enter("m_scaleDenominator", "3"));
    user.Choose("m_standardMetricScale", "Custom Scale");
    user.Enter("m_scaleDenominator", "4");
    user.Okay();
    EXPECT_EQ(plain->scale, 0.25);
}

TEST_F(SheetDialog, OtherUnitsLeaveTheDrawingAsItLooks)
{
    const auto* member =
        OM::TagToTypedPointer<VIEW_base>(Drawing::AddMemberView(sheet, Headless::CreateView(), 1, { 100, 50, 0 }));
    UI_VIEW_change_to_work_view(sheet);
    const Tag line = Headless::CreateLine({ 10, 10, 0 }, { 110, 10, 0 });
    // Ties the curves to the sheet, which makes them part of the drawing that has to change with
    // its units.
    for (const Tag curve : { line, Headless::CreateArc({ 200, 200, 0 }, 20) })
        ES_VDG_make_dependent_in_view(curve, sheet);
    const auto* note = OM::TagToTypedPointer<ANNOT_annotation>(WriteNote({ 100, 100, 0 }));
    user.Open("Quor::AnnotUI::UICompLinearDimension");
    // The dimension spans the line from x = 10 to x = 110, so its value is 100.
    user.Pick("m_firstAssociativity", { .object = line, .point = { 10, 10, 0 } });
    user.Pick("m_secondAssociativity", { .object = line, .point = { 110, 10, 0 } });
    user.Pick(location, { .point = { 50, 30, 0 } });
    user.Cancel();
    const auto* dimension = OM::AskObjectsOfPart<Annot::MeasurementDimension>(part).back();
    HatchTest::Open<AnnotUI::UICompCrosshatch>();
    // Clicks the centre of the circle of radius 20. The hatch origin is then expected at 220, 200,
    // on the circle itself.
    Click(200, 200);
    const ANN_HATCH& hatch = Finish();

    // The sizes and the area are captured by value here, before any change of units, and serve as
    // the reference for later calls. The objects themselves are read anew in each call.
    const auto expectScaled = [&, text = SizeOf(*note), lines = SizeOf(*dimension), area = hatch.GetArea()](
                                  double factor) {
        const auto expectAt = [=](const Math::Point3& place, double x, double y) {
            Math::ExpectNear(place, { x * factor, y * factor, 0 });
        };
        expectAt(member->placeOnSheet, 100, 50);
        expectAt(note->GetOrigin(), 100, 100);
        expectAt(dimension->GetOrigin(), 50, 30);
        expectAt(hatch.GetOrigin(), 220, 200);
        expectAt(Headless::ShapeOf(line).end, 110, 10);
        expectAt(ToPoint(SizeOf(*note)), text.x, text.y);
        expectAt(ToPoint(SizeOf(*dimension)), lines.x, lines.y);
        // Area grows with the square of the factor, while the dimension must go on reading 100
        // however small it is drawn.
        EXPECT_NEAR(hatch.GetArea(), area * factor * factor, 1e-9);
        EXPECT_NEAR(dimension->GetValue(), 100, 1e-9);
    };
    expectScaled(1);
    Open(sheet);
    // 1:5 has no entry among the English scales, so after the change of units it must appear as
    // "Custom Scale" with the view still at 0.2.
    user.Choose("m_standardMetricScale", "1:5");
    user.Choose("m_units", "Inches");
    EXPECT_EQ(user.Control<UICOMP_enum>("m_standardEnglishScale").ask_current_item_title(), "Custom Scale");
    EXPECT_NEAR(user.Control<UICOMP_double>("m_length").ask_value(), 420 / 25.4, 1e-9);
    user.Okay();
    EXPECT_EQ(member->scale, 0.2);
    // Lengths in inches are the old ones divided by 25.4: the view at x = 100 moves to about 3.94.
    expectScaled(1 / 25.4);

    Open(sheet);
    user.Choose("m_units", "Millimeters");
    // Converting back must hit the standard entries again in spite of rounding, and the factor is
    // 1 because the reference is still the first state in millimetres.
    EXPECT_EQ(user.Control<UICOMP_enum>("m_standardMetricSize").ask_current_item_title(), "A3 - 297 x 420");
    EXPECT_EQ(user.Control<UICOMP_enum>("m_standardMetricScale").ask_current_item_title(), "1:5");
    user.Okay();
    expectScaled(1);
}

TEST_F(SheetDialog, ShowsTheDelimiterAsALabelCan)
{
    // An ampersand is doubled for the label, and those cases end without a space. A long delimiter
    // is cut to two letters and two dots.
    const std::pair<std::string, const char*> delimiters[] = { { "-", " - " }, { "&", " &&" }, { "&&", " &&&&" },
        { "part", " pa.. " } };
    for (const auto& [delimiter, shown] : delimiters) {
        Settings::Set(SettingKind::Preference, "SheetNumberDelimiter", delimiter);
        Open();
        EXPECT_STREQ(user.Control("m_delimiterLabel").ask_title(), shown);
    }
}

}

}
