/*
 * Plays a user at the drafting and PMI datum target dialogs and checks what comes of it: the texts
 * of the preview and the placed target, the size fields on show, the messages and the stored
 * values. A test opens a dialog by its class name, enters values by member name, then places,
 * confirms or cancels. Placing leaves the dialog open for the next target, so some tests look at
 * the preview or the fields again afterwards. Settings and forced failures have to be in place
 * before the dialog opens.
 */
#include "annotation/tolerance/AnnotUI_UICompDatumTarget.h"
#include "host/annotation/core/annotation_report.h"
#include "host/interfaces/builder_collections.h"
#include "host/pmi/tools/copies.h"
#include "host/system/failing_calls.h"
#include "host/system/settings.h"
#include "tests/support/annotation_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

using namespace Annot;

constexpr const char* drafting = "Quor::AnnotUI::UICompDraftingDatumTarget";
constexpr const char* pmi = "Quor::PMIUI::UICompPmiDatumTarget";
constexpr const char* dialogs[] { drafting, pmi };
constexpr const char* note = "Quor::AnnotUI::UICompDraftingNote";
using Texts = std::vector<UString>;

class DatumTarget : public AnnotationTest {
protected:
    static const DatumTargetValues& ValuesOf(ANNOT_annotation* target)
    {
        // The result of the cast is dereferenced at once, so the argument has to be a datum target
        // and not just some annotation.
        return OM::Cast<DraftDatumTarget>(target)->GetValues();
    }

    // The titles of those that are shown.
    std::string AskSizeFields() const
    {
        // Titles follow the order of the list, each closed by a semicolon: a rectangle gives
        // "Width;Height;", a type without sizes an empty string. A circle shows m_outerDiameter
        // under the title "Diameter".
        std::string titles;
        for (const char* field : { "m_width", "m_height", "m_outerDiameter", "m_innerDiameter", "m_areaSize" })
            if (user.IsShown(field))
                titles += user.Control(field).ask_title() + std::string(";");
        return titles;
    }

    int AskType() const { return user.Control<UICOMP_enum>("m_types").ask_value(); }
};

TEST_F(DatumTarget, IsNumberedAsItIsPlaced)
{
    // The second dialog is expected to start at A1 again, so numbers used through the first must
    // not count for it.
    for (const char* dialog : dialogs) {
        user.Open(dialog);
        for (const char* shown : { "A1", "A2", "A3" }) {
            EXPECT_EQ(Preview()->GetTexts().at(0), Texts { shown });
            // shown[1] is a character code, not a digit: '1' is 49 in ASCII, so the targets land
            // at x = 2450, 2500 and 2550, 50 apart.
            EXPECT_EQ(Place({ 50.0 * shown[1], 70, 0 })->GetTexts().at(0), Texts { shown });
        }
        user.Enter("m_label", "B");
        user.Enter("m_index", "1");
        Place({ 50, 170, 0 });
        // Index 1 went to the target just placed, so the preview has already moved on to 2.
        EXPECT_EQ(Preview()->GetTexts().at(0), Texts { "B2" });
        user.Cancel();
        // The index that had been counted up is not remembered; a newly opened dialog starts at 1.
        user.Open(dialog);
        EXPECT_EQ(user.Control<UICOMP_integer>("m_index").ask_value(), 1);
    }
}

TEST_F(DatumTarget, ShowsTheSizesOfItsTypeWhenChosenRememberedAndEdited)
{
    // A null area means that the target has no size text, and its label is then the only line.
    const struct {
        DatumTargetType type;
        const char *fields, *area;
    } rows[] {
        { targetLine, "", nullptr },
        { targetRectangular, "Width;Height;", "10 X 10" },
        { targetCircular, "Diameter;", "<O>10" },
        { targetAnnular, "Outer Diameter;Inner Diameter;", "<O>10 / <O>1" },
        { targetSpherical, "Diameter;", "S<O>10" },
        { targetCylindrical, "", nullptr },
        { targetArbitrary, "Area Size;", nullptr },
        { targetPoint, "", nullptr },
    };
    for (const char* dialog : dialogs)
        for (const auto& [type, fields, area] : rows) {
            SCOPED_TRACE(type);
            user.Open(dialog);
            user.Choose("m_types", type);
            EXPECT_EQ(AskSizeFields(), fields);
            // The type spaces the targets in x and the dialog in y, so no two share a place.
            // Comparing the pointers is enough, because dialogs holds the very pointer that
            // drafting does.
            ANNOT_annotation* target = Place({ 60.0 * int { type }, dialog == drafting ? 70.0 : 170.0, 0 });
            EXPECT_EQ(target->GetTexts().at(0), area ? (Texts { area, "A1" }) : Texts { "A1" });
            // By now the dialog is on its next target, so the same fields show that the type was
            // carried over.
            EXPECT_EQ(AskSizeFields(), fields);

            // In an edit the type has to come from the target itself.
            user.Open(dialog, target);
            EXPECT_EQ(AskType(), type);
            EXPECT_EQ(AskSizeFields(), fields);
        }
}

TEST_F(DatumTarget, WithoutAShapeKeepsItsTextUntilItGetsAType)
{
    // The target is made straight through the builder, so that the dialog first meets the
    // shapeless type in an edit.
    JAX_BASE_BUILDER* builder = nullptr;
    ASSERT_EQ(Unjournalled<JA::AnnotationManager>().CreateDraftingDatumTargetBuilder(part, NULL_TAG, &builder), 0);
    builder->SetProperty("Label", UString("C"));
    builder->SetProperty("Type", static_cast<int>(targetWithoutShape));
    ASSERT_EQ(builder->Commit(), 0);
    // The object is fetched while the builder still exists; the target outlives the deletion that
    // follows.
    auto* target = OM::Cast<DraftDatumTarget>(builder->AskObject());
    OM_delete_object(builder);

    user.Open(drafting, target);
    EXPECT_EQ(AskSizeFields(), "Area Size;");
    user.Enter("m_areaSize", "6 X 8");
    user.Okay();
    // Entering a size must not turn the target into another type; it only adds the size line above
    // the label.
    EXPECT_EQ(target->GetValues().type, targetWithoutShape);
    EXPECT_EQ(target->GetTexts().at(0), (Texts { "6 X 8", "C1" }));

    // Editing the shapeless target must not decide how a new one starts.
    user.Open(drafting);
    EXPECT_EQ(AskType(), targetPoint);

    user.Open(drafting, target);
    user.Choose("m_types", targetCircular);
    user.Okay();
    EXPECT_EQ(target->GetValues().type, targetCircular);
}

TEST_F(DatumTarget, PutsAnIllegalLabelBack)
{
    user.Open(drafting);
    // The rows build on each other in one open dialog: "9A" falls back to the B1 of the row
    // before, and the blank entry to " 1". A digit is refused as the first character, but accepted
    // after a space.
    const struct {
        const char *keys, *label, *message;
    } rows[] {
        { "B1", "B1", nullptr },
        { "9A", "B1", "Invalid label.  Cannot be a number" },
        { " 1", " 1", nullptr },
        { "\b", " 1", "Invalid label.  Cannot be blank" },
    };
    for (const auto& [keys, label, message] : rows) {
        user.Enter("m_label", keys);
        EXPECT_EQ(TakeMessages(), message ? Texts { message } : Texts());
        EXPECT_EQ(user.Control<UICOMP_string>("m_label").ask_value(), label);
        // The preview has to agree with the field, also after the old label was put back.
        EXPECT_EQ(ValuesOf(Preview()).label, label);
    }
}

TEST_F(DatumTarget, RefusesARingWithoutWidth)
{
    user.Open(drafting);
    user.Choose("m_types", targetAnnular);
    // The ring starts with diameters 10 and 1. An inner 5 fits, then inner 10 meets outer 10 and
    // outer 5 meets inner 5, so equal diameters are refused from both sides.
    user.Enter("m_innerDiameter", "5");
    EXPECT_FALSE(user.Enter("m_innerDiameter", "10"));
    EXPECT_FALSE(user.Enter("m_outerDiameter", "5"));
    EXPECT_EQ(TakeMessages(), Texts(2, "The inner diameter must be smaller than the outer diameter."));

    // A circle may be smaller than the hidden inner diameter, but then it can't become a ring.
    user.Choose("m_types", targetCircular);
    user.Enter("m_outerDiameter", "2");
    // The outer diameter is now 2 and the hidden inner one still 5. Choosing the ring and placing
    // may bring only one message between them, and the way back to a circle must stay open.
    user.Choose("m_types", targetAnnular);
    Place();
    EXPECT_EQ(TakeMessages().size(), 1);
    user.Choose("m_types", targetCircular);
    EXPECT_EQ(AskSizeFields(), "Diameter;");
}

TEST_F(DatumTarget, RefusesASizeThatIsNotPositive)
{
    // Circle and sphere share m_outerDiameter, so the check has to work for both types on the same
    // field.
    const std::pair<DatumTargetType, const char*> sizes[] { { targetRectangular, "m_width" },
        { targetRectangular, "m_height" }, { targetCircular, "m_outerDiameter" }, { targetAnnular, "m_innerDiameter" },
        { targetSpherical, "m_outerDiameter" } };
    user.Open(drafting);
    for (const auto& [type, size] : sizes) {
        user.Choose("m_types", type);
        for (const char* illegal : { "-5", "0" })
            EXPECT_FALSE(user.Enter(size, illegal));
        // One message for -5 and one for 0. Taking them empties the list for the next type.
        EXPECT_EQ(TakeMessages(), Texts(2, "The sizes of a datum target must be greater than zero."));
    }
}

TEST_F(DatumTarget, RepairsWhatKeepsItsFirstPreviewFromBeingMade)
{
    for (const int code : { illegalTargetLabel, illegalTargetIndex, diametersOutOfOrder }) {
        // Placing a target with values unlike the defaults makes the dialog remember them, so that
        // the next opening starts from K and 30.
        user.Open(drafting);
        user.Enter("m_label", "K");
        user.Choose("m_types", targetAnnular);
        user.Enter("m_outerDiameter", "30");
        Place();
        // The failure is armed before the dialog opens, so that it hits the first preview.
        Headless::FailNextCall("GlueBuilder", "CreateObject", code);
        user.Open(drafting);
        // Only the value that the code blames goes back to its default: the label to A or the
        // outer diameter to 10. For an illegal index both K and 30 stay, and the user sees no
        // message in any of the cases.
        EXPECT_EQ(ValuesOf(Preview()).label, code == illegalTargetLabel ? "A" : "K");
        EXPECT_EQ(ValuesOf(Preview()).sizes.outerDiameter, code == diametersOutOfOrder ? 10 : 30);
        EXPECT_EQ(TakeMessages(), Texts());
    }
}

TEST_F(DatumTarget, ThatIsMovableHasAnAngleInPlaceOfAStubSide)
{
    user.Open(drafting);
    EXPECT_FALSE(user.IsShown("m_movableModifierAngle"));
    user.Switch("m_movable", true);
    // The leader is attached to an edge while the modifier is on, which is when its rows must do
    // without a stub side.
    user.Pick(leaderEnd, edge);
    const auto hasStubSide = [&](int row) {
        return user.Control(STR_format("m_leader/m_leaders/m_rows[%d]/m_stubSide", row)).ask_visibility();
    };
    EXPECT_FALSE(hasStubSide(0));
    EXPECT_FALSE(hasStubSide(1));

    EXPECT_FALSE(user.Enter("m_movableModifierAngle", "361"));
    // 361 was refused above; 200 is accepted, and reversing it turns it by 180 degrees to 20, in
    // the field as well as in the preview.
    user.Enter("m_movableModifierAngle", "200");
    ASSERT_TRUE(user.Control<UICOMP_direction>("m_reverseMovableModifier").user_reverse());
    EXPECT_EQ(user.Control<UICOMP_value>("m_movableModifierAngle").ask_value(), 20);
    EXPECT_EQ(ValuesOf(Preview()).movableModifierAngle, 20);

    user.Switch("m_movable", false);
    EXPECT_TRUE(hasStubSide(0));
    EXPECT_FALSE(user.IsShown("m_reverseMovableModifier"));
}

TEST_F(DatumTarget, HasAHandleForItsModifierOnItsCircle)
{
    user.Open(drafting);
    user.Switch("m_movable", true);
    ANNOT_annotation* target = Finish();
    user.Open(drafting, target);
    auto& angle = user.Control<UICOMP_angular_dim>("m_movableModifierAngle");
    ASSERT_TRUE(angle.HasHandle());
    // The handle first sits half the box width to the right of the origin, which is on the circle
    // at angle 0.
    ExpectNear(
        angle.ask_handle()->ask_origin(), target->GetOrigin() + Math::Vector3 { target->GetBoxWidth() / 2, 0, 0 });
    user.DragTo(angle.ask_handle(), 90);
    // The drag has to reach the edited target at once, before any Okay.
    EXPECT_EQ(ValuesOf(target).movableModifierAngle, 90);
    user.Switch("m_movable", false);
    // The handle still exists here but is hidden.
    EXPECT_FALSE(angle.ask_handle()->ask_visibility());
}

TEST_F(DatumTarget, KeepsItsArrowheadToItself)
{
    const auto askArrowhead = [&] {
        return user.Control<UICOMP_enum>("m_leader/m_leaders/m_rows[0]/m_arrowhead").ask_value();
    };
    // The arrowhead of a note is the yardstick: the datum target must neither take it over nor
    // change it.
    user.Open(note);
    const int usual = askArrowhead();
    user.Open(drafting);
    const int own = askArrowhead();
    EXPECT_NE(own, usual);
    // Going to another leader type and back must bring back the dialog's own arrowhead, not the
    // usual one.
    user.Choose(leaderType, "All Around");
    user.Choose(leaderType, "Plain");
    EXPECT_EQ(askArrowhead(), own);
    ANNOT_annotation* target = Place();
    EXPECT_NE(askArrowhead(), usual);
    user.Open(drafting, target);
    user.Okay();
    user.Open(note);
    EXPECT_EQ(askArrowhead(), usual);
}

TEST_F(DatumTarget, InheritsTypeAndValuesAndShowsTheirFields)
{
    user.Open(drafting);
    user.Enter("m_label", "K");
    user.Choose("m_types", targetAnnular);
    user.Enter("m_outerDiameter", "30");
    user.Switch("m_movable", true);
    const ANNOT_annotation* source = Place();
    // Label, type and modifier are moved away from those of the source, so that the checks below
    // can only pass by inheriting.
    user.Enter("m_label", "L");
    user.Choose("m_types", targetLine);
    user.Switch("m_movable", false);

    user.Pick("m_inherit", source->GetTag());
    EXPECT_EQ(source->GetTexts().at(0), (Texts { "<O>30 / <O>1", "K1" }));
    // K1 belongs to the source, which stays as it is, so the inherited target takes K2.
    EXPECT_EQ(Preview()->GetTexts().at(0), (Texts { "<O>30 / <O>1", "K2" }));
    EXPECT_EQ(user.Control<UICOMP_string>("m_label").ask_value(), "K");
    EXPECT_EQ(AskSizeFields(), "Outer Diameter;Inner Diameter;");
    EXPECT_TRUE(user.IsShown("m_movableModifierAngle"));
}

TEST_F(DatumTarget, InheritedOrPastedGetsTheNextFreeNumber)
{
    for (const char* dialog : dialogs) {
        user.Open(dialog);
        ANNOT_annotation* first = Place({ 50, 70, 0 });
        Place({ 100, 70, 0 });
        user.Open(dialog);
        // The source is A1 and A2 is taken as well, so the next targets become A3 and A4.
        user.Pick("m_inherit", first->GetTag());
        for (const char* shown : { "A3", "A4" })
            EXPECT_EQ(Place({ 50.0 * shown[1], 170, 0 })->GetTexts().at(0), Texts { shown });

        user.Open(dialog, first);
        // The newest annotation, A4, is the source here, while the edited target has a number
        // already and keeps it.
        user.Pick("m_inherit", Headless::AskAnnotations().back()->GetTag());
        user.Okay();
        EXPECT_EQ(first->GetTexts().at(0), Texts { "A1" }) << "its own number stays";
    }
    PMI::CutCopyPaste::CopyToClipboard({ Headless::AskAnnotations().back()->GetTag() });
    user.Open("Quor::PMIUI::UICompPasteSpecial");
    user.Okay();
    // The list is asked again because its last entry is now the pasted copy, no longer the A4 that
    // was copied.
    EXPECT_EQ(Headless::AskAnnotations().back()->GetTexts().at(0), Texts { "A5" });
}

TEST_F(DatumTarget, AsPmiStartsWithThePreferredLabel)
{
    // Set before opening, since the first preview already has to carry the label.
    System::Settings::Set(System::SettingKind::Preference, "ANN_GBL_ask_pmi_datum_label_default", std::string("D"));
    user.Open(pmi);
    EXPECT_EQ(ValuesOf(Preview()).label, "D");
}

TEST_F(DatumTarget, TakesAnUnknownStandardForTheFourth)
{
    // Each pair is the preferred standard and the one expected in the builder: 6 passes unchanged,
    // 7 is replaced by 3, the fourth when counting from zero.
    for (const auto& [preferred, taken] : { std::pair(6, 6), std::pair(7, 3) }) {
        System::Settings::Set(System::SettingKind::Preference, "PMI_ask_standard", preferred);
        user.Open(drafting);
        EXPECT_EQ(user.AskDialog()->ask_builder()->GetProperty("Standard").GetInteger(), taken);
    }
}

}

}
