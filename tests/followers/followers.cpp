// What stands on something else, measures it or is tied to it follows its edits, and an undo takes both back.

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/annotation/dimension/ordinates.h"
#include "host/automation/description.h"
#include "host/blocks/placement/principal_plane_selector.h"
#include "host/blocks/style/style_block.h"
#include "host/controls/direction_fields.h"
#include "host/display/view_dependency.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/geometry/coordinate_systems.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/pmi/tools/copies.h"
#include "host/system/text.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

constexpr const char* pmiNote = "Quor::PMIUI::UICompPmiNote";
constexpr const char* draftingNote = "Quor::AnnotUI::UICompDraftingNote";
constexpr const char* centerMark = "Quor::PMIUI::UICompCenterMark";
constexpr const char* ordinate = "Quor::PMIUI::UICompOrdinateDimension";
constexpr const char* width = "Quor::PMIUI::UICompRapidDimension";
constexpr const char* coordinateNote = "Quor::PMIUI::UICompCoordinateNote";
constexpr int xcZc = 1;

// A user in a model with PMI.
class PmiUser : public ScriptedUser {
public:
    // Puts what the dialog makes there, on an annotation if one is given.
    ANNOT_annotation* Finish(const Math::Point3& place, const ANNOT_annotation* onto = nullptr)
    {
        // The cursor goes first so that the dialog has its preview at this place, and the
        // annotation is fetched before the pick, while the dialog still works on the one it is
        // about to place. Cancel then closes the dialog; what the pick has placed stays in the
        // part, and callers go on with the returned pointer.
        MoveCursor(place);
        auto* made = static_cast<AnnotUI::UICompGlue*>(AskDialog())->GetAnnotation();
        Pick(location, { .object = OM_ask_object_tag(onto), .point = place });
        Cancel();
        return made;
    }

    // Finish closes the dialog again, so a caller can open the next one straight away.
    ANNOT_annotation* WriteNote(const Math::Point3& place, const char* dialog = pmiNote)
    {
        Open(dialog);
        Enter(noteText, "BURRS");
        return Finish(place);
    }

    // Members are initialised in the order of their declaration, so the part is created before the
    // view and the geometry below. Keep it first.
    const Tag part = Headless::CreatePart("plate"), view = Headless::CreateView();
    const Tag corner = Headless::CreatePoint({ 10, 20, 0 });
    // The centres differ in both x and y, so moving a mark from one hole to the other shows in an
    // ordinate as well as in the end of a leader.
    const Tag hole = Headless::CreateArc({ 36, 46, 0 }, 4), otherHole = Headless::CreateArc({ 50, 65, 0 }, 4);
    // The system has its origin at (1, 0, 0), its X axis along the model's Y and its Y axis
    // against the model's X. The corner at (10, 20, 0) therefore reads X 20 and Y -(10 - 1) = -9
    // in it.
    const Tag system = Headless::CreateCoordinateSystem(Headless::CreateXform({ 1, 0, 0 }, { 0, 1, 0 }, { -1, 0, 0 }));
    ANNOT_annotation *base = nullptr, *follower = nullptr;
    Tag origin = NULL_TAG;
};

// From the lower left corner of the base's text to the upper left one of the follower, along the text.
std::string Gap(const PmiUser& user)
{
    // The anchor counts the nine anchor points row by row from the upper left: anchor % 3 is the
    // column, anchor / 3 the row. The result leads from the origin to a left corner of the text.
    // With anchor 8 and a text of w by h, the upper left corner is at (-w, h) and the lower left
    // one at (-w, 0).
    const auto cornerOf = [](const ANNOT_annotation& annotation, bool low) {
        const Math::Point2& size = annotation.GetData().size;
        const int anchor = annotation.GetData().anchor;
        return Math::Vector3 { -size.x * (anchor % 3) / 2, size.y * (anchor / 3) / 2 - (low ? size.y : 0), 0 };
    };
    const ANNOT_annotation &base = *user.base, &follower = *user.follower;
    // The follower has to take over the angle and the plane of its base as well. The gap below is
    // worked out with the base's values alone, so it means little if these two checks fail.
    EXPECT_NEAR(base.GetAngle(), follower.GetAngle(), 1e-9);
    EXPECT_EQ(base.GetOrientation(), follower.GetOrientation());
    // The way between the origins is turned from model axes into those of the annotation plane, so
    // that z is the distance off that plane.
    const Math::Vector3 way = base.GetOrientation() * (follower.GetOrigin() - base.GetOrigin());
    const double cosine = std::cos(base.GetAngle()), sine = std::sin(base.GetAngle());
    // Turning back by the base's angle leaves x along the lines of text and y across them. This
    // lets rows that turn the base expect the same gap as the others.
    const Math::Vector3 along { way.x * cosine + way.y * sine, way.y * cosine - way.x * sine, way.z };
    const Math::Vector3 gap = along + cornerOf(follower, false) - cornerOf(base, true);
    // Adding 0.0 makes a positive zero of a negative one, which would otherwise be printed as
    // -0.000 and fail the comparison of strings.
    return STR_format("%.3f %.3f %.3f", gap.x + 0.0, gap.y + 0.0, gap.z + 0.0);
}

// The cast is unchecked, so this reader belongs only in rows whose follower is a measuring
// dimension.
std::string Value(const PmiUser& user)
{
    return STR_format("%g", static_cast<const Annot::MeasurementDimension&>(*user.follower).GetValue());
}

// One case of the test: stand sets up base and follower in the user, edit changes something they
// depend on, and read puts the state of the follower into words to compare with expected. These
// are plain function pointers, so a lambda in a row must not capture anything.
struct Row {
    const char* name;
    void (*stand)(PmiUser&);
    void (*edit)(PmiUser&);
    std::string (*read)(const PmiUser&);
    const char* expected;
};

// GoogleTest finds this by argument-dependent lookup and names the row in its messages instead of
// printing its bytes.
void PrintTo(const Row& row, std::ostream* stream) { *stream << row.name; }

// The second note is dropped at (31, 36), a little right of the base's place and below it. The gap
// expected later has 0 along the text, so the drop has to line the note up and not just leave it
// under the cursor.
void StackNotes(PmiUser& user)
{
    user.base = user.WriteNote({ 30, 40, 0 });
    user.Open(pmiNote);
    user.Enter(noteText, "NO");
    user.follower = user.Finish({ 31, 36, 0 }, user.base);
}

// The tags go to the clipboard in the order given, and PasteBoth relies on the copies being made
// in that order.
void CopyAndPaste(PmiUser& user, const std::vector<Tag>& notes, bool asInstances)
{
    PMI::CutCopyPaste::CopyToClipboard(notes);
    user.Open("Quor::PMIUI::UICompPasteSpecial");
    user.Choose("m_pasteOptions", asInstances ? "PMI Display Instance" : "PMI Object");
    user.Okay();
}

// Goes on with the copies of both.
template <auto stand, bool asInstances = false> void PasteBoth(PmiUser& user)
{
    // The copies come after everything that was in the part before, follower first because it was
    // copied first. It is thus pasted before the base it belongs to, and has to end up tied to the
    // base's copy all the same.
    stand(user);
    const std::size_t count = OM::AskObjectsOfPart<ANNOT_annotation>(user.part).size();
    CopyAndPaste(user, { user.follower->GetTag(), user.base->GetTag() }, asInstances);
    const std::vector<ANNOT_annotation*> all = OM::AskObjectsOfPart<ANNOT_annotation>(user.part);
    // This keeps the two indexes below in range. A failure leaves only this function, so the test
    // would then go on with the originals.
    ASSERT_EQ(all.size(), count + 2);
    user.follower = all[count];
    user.base = all[count + 1];
}

// On a further instance, in the only view that shows it.
void StackNoteOnInstance(PmiUser& user)
{
    // The original is made in the first view and its instance pasted into the new work view, where
    // the second note is dropped onto the instance.
    ANNOT_annotation* original = user.WriteNote({ 30, 40, 0 });
    UI_VIEW_change_to_work_view(Headless::CreateView("Other"));
    CopyAndPaste(user, { original->GetTag() }, true);
    user.base = OM::AskObjectsOfPart<ANNOT_annotation>(user.part).back();
    user.Open(pmiNote);
    user.Enter(noteText, "NO");
    user.follower = user.Finish({ 31, 36, 0 }, user.base);
    // The note has to land in the view of the instance it was dropped on, not in that of the
    // original.
    EXPECT_EQ(ES_VDG_ask_first_view(user.follower->GetTag()), ES_VDG_ask_first_view(user.base->GetTag()));
    // From here on the base is the original: Grow edits it and Gap measures from it, although the
    // follower stands on the instance. The change has to reach the follower by way of the
    // instance.
    user.base = original;
}

// Going from one line to several moves the lower edge of the text, which is what a note below it
// or a leader to its lower corner has to follow.
void Grow(PmiUser& user)
{
    user.Open(pmiNote, user.base);
    user.Enter(noteText, "BURRS\nSCRATCHES\nDENTS\n");
    user.Okay();
}

// Another anchor shifts the text against its origin. A follower tied to the origin instead of the
// text would show a different gap afterwards.
void ChangeAnchor(PmiUser& user)
{
    user.Open(pmiNote, user.base);
    user.Choose("m_origin/m_anchor", "Bottom Right");
    user.Okay();
}

// What Gap returns for a note 1.75 under its base and flush with its left side. The row that sets
// the lettering of a dimension to 7 expects the same value, so the distance does not grow with the
// letters of the base.
constexpr const char* halfALetterBelow = "0.000 -1.750 0.000";

void StackNoteOnDimension(PmiUser& user)
{
    user.Open(width);
    user.Pick("m_firstAssociativity", Headless::CreateLine({ 0, 0, 0 }, { 80, 0, 0 }));
    user.base = user.Finish({ 40, 30, 0 });
    user.Open(pmiNote);
    user.Enter(noteText, "NO");
    user.follower = user.Finish({ 40, 28, 0 }, user.base);
}

// The mark is fetched as the last annotation in the part, which holds as long as nothing else is
// made after Okay.
ANNOT_annotation* MakeMark(PmiUser& user)
{
    user.Open(centerMark);
    user.Pick("m_objects", user.hole);
    user.Okay();
    return OM::AskObjectsOfPart<ANNOT_annotation>(user.part).back();
}

// The old hole is taken out first so that the mark belongs to the other hole alone. Its centre
// goes from (36, 46) to (50, 65), and an ordinate from the corner at y 20 goes from 26 to 65 - 20
// = 45.
void MoveMark(PmiUser& user)
{
    user.Open(centerMark, user.base);
    user.Deselect("m_objects", user.hole);
    user.Pick("m_objects", user.otherHole);
    user.Okay();
}

ANNOT_annotation* MeasureOrdinate(PmiUser& user, Tag object, const Math::Point3& point, const Math::Point3& place)
{
    // The first call finds no origin dimension and picks the corner, which makes one. Later calls
    // pick that one, so that all ordinates of a test share a single origin.
    const auto* former = OM::AskObjectsOfPart<Annot::OrdinateOriginDimension>(user.part).empty()
        ? nullptr
        : OM::AskObjectsOfPart<Annot::OrdinateOriginDimension>(user.part).front();
    user.Open(ordinate);
    user.Pick("m_ordinateOrigin", { .object = former ? former->GetTag() : user.corner, .point = { 10, 20, 0 } });
    user.Pick("m_secondAssociativities", { .object = object, .point = point });
    return user.Finish(place);
}

void MeasureToMark(PmiUser& user)
{
    user.base = MakeMark(user);
    user.follower = MeasureOrdinate(user, user.base->GetTag(), { 38, 46, 0 }, { 90, 46, 0 });
}

// The tag of the origin is kept apart because PasteBoth replaces base with its copy. Delete then
// removes the original origin, and the copied ordinate must still be held by the copied one.
void MeasureFromOrigin(PmiUser& user)
{
    user.follower = MeasureOrdinate(user, user.hole, {}, { 90, 46, 0 });
    user.base = OM::AskObjectsOfPart<Annot::OrdinateOriginDimension>(user.part).front();
    user.origin = user.base->GetTag();
}

// The note is base and follower in one, since it depends on the point and the system rather than
// on another annotation. When either is deleted, the rows expect it to keep the text it had, with
// X 20 and Y -9.
void TrackPoint(PmiUser& user)
{
    user.Open(coordinateNote);
    user.Pick("m_trackingPoint", user.corner);
    EXPECT_TRUE(user.Control<UICOMP_coord_system>("m_trackingCsys").user_pick(user.system));
    user.base = user.follower = user.Finish({ 60, 60, 0 });
}

// The object is named by a pointer to the member that holds its tag, so one template serves for
// the point, the system and the origin. Logging marks it for deletion and the update carries that
// out, along with what depends on it.
template <auto PmiUser::*object> void Delete(PmiUser& user)
{
    UPDATE_log_entity_to_delete(user.*object);
    UPDATE_do_update_no_message();
}

std::string EndOfLeader(const PmiUser& user)
{
    const Math::Point3 end = user.follower->GetLeaderDefinition(0).GetTerminatorPoint();
    return STR_format("%g %g", end.x, end.y);
}

// The box corner is the upper left one, so the height is taken off to get down to the lower one.
Math::Point3 LowerLeftOf(const ANNOT_annotation& annotation)
{
    return annotation.GetBoxCorner() - Math::Vector3 { 0, annotation.GetBoxHeight(), 0 };
}

// The leader is tied to the lower left corner of the text, which moves both when the note grows
// and when its anchor changes.
void LeadToNote(PmiUser& user)
{
    user.base = user.WriteNote({ 30, 40, 0 });
    user.Open(pmiNote);
    user.Enter(noteText, "SEE BELOW");
    user.Pick(leaderEnd, { .object = user.base->GetTag(), .point = LowerLeftOf(*user.base) });
    user.follower = user.Finish({ 90, 90, 0 });
}

// The corner is asked for again after the edit, so zero means that the leader still ends where the
// text now begins, wherever that is.
std::string EndOfLeaderFromText(const PmiUser& user)
{
    const Math::Point3 end = user.follower->GetLeaderDefinition(0).GetTerminatorPoint();
    const Math::Vector3 way = end - LowerLeftOf(*user.base);
    return STR_format("%.3f %.3f", way.x + 0.0, way.y + 0.0);
}

std::string Text(const PmiUser& user) { return TEXT_join_lines(user.follower->GetTexts().at(0)).utf8_str(); }

void AlignOnSheet(PmiUser& user)
{
    Drawing::AddSheet(user.part, "Sheet 1", PART_millimetres, 297, 420);
    user.base = user.WriteNote({ 340, 160, 0 }, draftingNote);
    user.Open(draftingNote);
    user.Enter(noteText, "NO");
    // Resting on the base first lets the new note line up with it. The drop at y 161 is then drawn
    // to the base's 160.
    user.MoveCursor(user.base->GetOrigin());
    user.follower = user.Finish({ 100, 161, 0 });
}

// The origin is mapped through the follower's own view to get sheet coordinates. The follower has
// to stay at (100, 160) there when the base moves into a member view.
std::string PlaceOnSheet(const PmiUser& user)
{
    const Tag view = ES_VDG_ask_first_view(user.follower->GetTag());
    const Math::Point3 place = MAP_model_point_to_drawing_view(view, user.follower->GetOrigin());
    return STR_format("%g %g", place.x, place.y);
}

class Followers : public ::testing::TestWithParam<Row> {};

TEST_P(Followers, GoWithWhatTheyStandOn)
{
    PmiUser user;
    GetParam().stand(user);
    ASSERT_TRUE(user.base);
    ASSERT_TRUE(user.follower);
    // Described after the setup and before the mark, so that the undo has to bring back exactly
    // this state, with base and follower in place.
    const std::string before = Headless::DescribeParts();
    const int mark = OM::UndoLog::SetMark("Edit", UNDO_visible);
    GetParam().edit(user);
    EXPECT_EQ(GetParam().read(user), GetParam().expected);
    // Without a change the comparison after the undo would prove nothing.
    EXPECT_NE(Headless::DescribeParts(), before);
    OM::UndoLog::UndoToMark(mark);
    EXPECT_EQ(Headless::DescribeParts(), before);
}

// The names become parts of the test names, so they must be unique and made of letters and digits.
INSTANTIATE_TEST_SUITE_P(Edits, Followers,
    ::testing::Values(Row { "ANoteBelowOneThatGrows", StackNotes, Grow, Gap, halfALetterBelow },
        Row { "ACopyOfANoteBelowTheCopyOfAnother", PasteBoth<StackNotes>, Grow, Gap, halfALetterBelow },
        Row { "AnInstanceOfANoteBelowThatOfAnother", PasteBoth<StackNotes, true>, Grow, Gap, halfALetterBelow },
        Row { "ANoteBelowAnInstanceOfOneThatGrows", StackNoteOnInstance, Grow, Gap, halfALetterBelow },
        Row { "ANoteBelowOneWithAnotherAnchor", StackNotes, ChangeAnchor, Gap, halfALetterBelow },
        Row { "ANoteBelowOneThatIsTurned", StackNotes,
            [](PmiUser& user) {
                user.Open(pmiNote, user.base);
                EXPECT_TRUE(user.Control<AnnotUI::UICompStyle>("m_style").UserChangeSetting(
                    "LetteringAngle", Property::Value("", 30.0)));
                user.Okay();
            },
            Gap, halfALetterBelow },
        Row { "ANoteBelowOneInAnotherPlane", StackNotes,
            [](PmiUser& user) {
                user.Open(pmiNote, user.base);
                EXPECT_TRUE(user.Control<UI::Comp::Planora>("m_origin/m_plane/m_planora").UserPickPlane(xcZc));
                user.Okay();
            },
            Gap, halfALetterBelow },
        Row { "ANoteBelowADimension", StackNoteOnDimension,
            [](PmiUser& user) {
                user.Open("Quor::PMIUI::UICompLinearDimension", user.base);
                EXPECT_TRUE(user.Control<AnnotUI::UICompStyle>("m_style").UserChangeSetting(
                    "LetteringSize", Property::Value("", 7.0)));
                user.Okay();
            },
            Gap, halfALetterBelow },
        Row { "ANoteInLineWithOneThatChangesItsView", AlignOnSheet,
            [](PmiUser& user) {
                const Tag sheet = DSS_VIEW_ask_work_view();
                // The base leaves the sheet for a view placed on it, so its own coordinates no
                // longer compare directly with those of the follower.
                const Tag member = Drawing::AddMemberView(sheet, user.view, 2, { 300, 100, 0 });
                user.Open(draftingNote, user.base);
                user.Pick("m_origin/m_annotationView", member);
                user.Okay();
            },
            PlaceOnSheet, "100 160" },
        Row { "AnOrdinateToACenterMark", MeasureToMark, MoveMark, Value, "45" },
        Row { "ACopyOfAnOrdinateToTheCopyOfACenterMark", PasteBoth<MeasureToMark>, MoveMark, Value, "45" },
        Row { "ACopyOfAnOrdinateFromTheCopyOfItsOrigin", PasteBoth<MeasureFromOrigin>, Delete<&PmiUser::origin>,
            [](const PmiUser& user) { return std::string(user.follower->IsRetained() ? "lost" : "held"); }, "held" },
        Row { "ALeaderToACenterMark",
            [](PmiUser& user) {
                user.base = MakeMark(user);
                user.Open(pmiNote);
                user.Enter(noteText, "REAM");
                user.Pick(leaderEnd, { .object = user.base->GetTag(), .point = { 36, 46, 0 } });
                user.follower = user.Finish({ 90, 90, 0 });
            },
            MoveMark, EndOfLeader, "50 65" },
        Row { "ACopyOfANoteBesideAPoint",
            [](PmiUser& user) {
                user.Open(pmiNote);
                user.Enter(noteText, "BURRS");
                // The note is tied to the corner at an offset of (20, 20). Its copy must hang on
                // the same corner, which was not copied with it.
                user.Pick(location, { .object = user.corner, .point = { 30, 40, 0 } });
                user.Cancel();
                user.base = OM::AskObjectsOfPart<ANNOT_annotation>(user.part).back();
                CopyAndPaste(user, { user.base->GetTag() }, false);
                user.follower = OM::AskObjectsOfPart<ANNOT_annotation>(user.part).back();
            },
            [](PmiUser& user) {
                // The copy moves with the corner from (30, 40) to (35, 47), once the update has
                // run.
                Headless::Move(user.corner, { 5, 7, 0 });
                UPDATE_do_update_no_message();
            },
            [](const PmiUser& user) {
                const Math::Point3& origin = user.follower->GetOrigin();
                return STR_format("%g %g", origin.x, origin.y);
            },
            "35 47" },
        Row { "ALeaderToANoteThatGrows", LeadToNote, Grow, EndOfLeaderFromText, "0.000 0.000" },
        Row { "TheLeaderOfACopyToTheCopyOfANote", PasteBoth<LeadToNote>, Grow, EndOfLeaderFromText, "0.000 0.000" },
        Row { "ALeaderToANoteWithAnotherAnchor", LeadToNote, ChangeAnchor, EndOfLeaderFromText, "0.000 0.000" },
        Row { "TheOtherOrdinateOfAnOrigin",
            [](PmiUser& user) {
                // The first call makes the origin and the second reuses it, so the follower
                // measures 40 - 20 = 20 before the edit.
                user.base = MeasureOrdinate(user, user.hole, {}, { 90, 46, 0 });
                user.follower = MeasureOrdinate(user, Headless::CreatePoint({ 15, 40, 0 }), {}, { 90, 40, 0 });
            },
            [](PmiUser& user) {
                // Only the first ordinate is opened, yet the other one has to change with their
                // common origin. The system's Y runs against the model's X, so the follower then
                // measures 15 - 10 = 5.
                user.Open(ordinate, user.base);
                EXPECT_TRUE(
                    user.Control<UICOMP_coord_system>("m_origin/m_plane/m_userDefinedCSYS").user_pick(user.system));
                user.Okay();
            },
            Value, "5" },
        Row { "ACoordinateNoteWithoutItsPoint", TrackPoint, Delete<&PmiUser::corner>, Text,
            "Coordinate Note\nX 20.000\nY -9.000\nZ 0.000" },
        Row { "ACoordinateNoteWithoutItsSystem", TrackPoint, Delete<&PmiUser::system>, Text,
            "Coordinate Note\nX 20.000\nY -9.000\nZ 0.000" }),
    [](const auto& info) { return info.param.name; });

}

}
