// What stands on something else, measures it or is tied to it follows its edits, and an undo takes both back.

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/annotation/dimension/ordinates.h"
#include "host/blocks/placement/principal_plane_selector.h"
#include "host/blocks/style/style_block.h"
#include "host/controls/choice_field.h"
#include "host/controls/direction_fields.h"
#include "host/controls/multiline_text_field.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "host/pmi/copies.h"
#include "host/system/text.h"

namespace Quor::Tests {

namespace {

constexpr const char* pmiNote = "Quor::PMIUI::UICompPmiNote";
constexpr const char* draftingNote = "Quor::AnnotUI::UICompDraftingNote";
constexpr const char* centerMark = "Quor::PMIUI::UICompCenterMark";
constexpr const char* ordinate = "Quor::PMIUI::UICompOrdinateDimension";
constexpr const char* width = "Quor::PMIUI::UICompRapidDimension";
constexpr const char* coordinateNote = "Quor::PMIUI::UICompCoordinateNote";

// A user in a model with PMI.
class Scene {
public:
    void Open(const char* dialog, ANNOT_annotation* edited = nullptr) { ASSERT_TRUE(user.Open(dialog, edited)); }

    void Pick(const char* selection, Tag object, const Math::Point3& point = {})
    {
        EXPECT_TRUE(user.Find<UICOMP_selection>(selection)->user_pick({ .object = object, .point = point }));
    }

    // Puts what the dialog makes there, on an annotation if one is given.
    ANNOT_annotation* Finish(const Math::Point3& place, const ANNOT_annotation* onto = nullptr)
    {
        user.MoveCursor(place);
        auto* made = static_cast<AnnotUI::UICompGlue*>(user.AskDialog())->GetAnnotation();
        Pick("m_origin/m_origin", OM_ask_object_tag(onto), place);
        user.Cancel();
        return made;
    }

    void Write(const char* text)
    {
        auto* field = user.Find<UICOMP_multiline_string>("m_text/m_textblock/m_text");
        EXPECT_TRUE(field->user_type(text) && field->user_enter());
    }

    ANNOT_annotation* WriteNote(const Math::Point3& place, const char* dialog = pmiNote)
    {
        Open(dialog);
        Write("BURRS");
        return Finish(place);
    }

    ScriptedUser user;
    const Tag part = Headless::CreatePart("plate"), view = Headless::CreateView();
    const Tag corner = Headless::CreatePoint({ 10, 20, 0 });
    const Tag hole = Headless::CreateArc({ 36, 46, 0 }, 4), otherHole = Headless::CreateArc({ 50, 65, 0 }, 4);
    const Tag system = Headless::CreateCoordinateSystem(Headless::CreateXform({ 1, 0, 0 }, { 0, 1, 0 }, { -1, 0, 0 }));
    ANNOT_annotation *base = nullptr, *follower = nullptr;
};

// From the lower left corner of the base's text to the upper left one of the follower, along the text.
std::string Gap(const Scene& scene)
{
    const auto cornerOf = [](const ANNOT_annotation& annotation, bool low) {
        const Math::Point2& size = annotation.GetData().size;
        const int anchor = annotation.GetData().anchor;
        return Math::Vector3 { -size.x * (anchor % 3) / 2, size.y * (anchor / 3) / 2 - (low ? size.y : 0), 0 };
    };
    const ANNOT_annotation &base = *scene.base, &follower = *scene.follower;
    EXPECT_NEAR(base.GetAngle(), follower.GetAngle(), 1e-9);
    EXPECT_EQ(base.GetOrientation(), follower.GetOrientation());
    const Math::Vector3 way = base.GetOrientation() * (follower.GetOrigin() - base.GetOrigin());
    const double cosine = std::cos(base.GetAngle()), sine = std::sin(base.GetAngle());
    const Math::Vector3 along { way.x * cosine + way.y * sine, way.y * cosine - way.x * sine, way.z };
    const Math::Vector3 gap = along + cornerOf(follower, false) - cornerOf(base, true);
    return STR_format("%.3f %.3f %.3f", gap.x + 0.0, gap.y + 0.0, gap.z + 0.0);
}

std::string Value(const Scene& scene)
{
    return STR_format("%g", static_cast<const Annot::MeasurementDimension&>(*scene.follower).GetValue());
}

struct Row {
    const char* name;
    void (*stand)(Scene&);
    void (*edit)(Scene&);
    std::string (*read)(const Scene&);
    const char* expected;
};

void PrintTo(const Row& row, std::ostream* stream) { *stream << row.name; }

void StackNotes(Scene& scene)
{
    scene.base = scene.WriteNote({ 30, 40, 0 });
    scene.Open(pmiNote);
    scene.Write("NO");
    scene.follower = scene.Finish({ 31, 36, 0 }, scene.base);
}

// Shows the notes once more, in a view of their own, and goes on with the copies.
template <bool asInstances> void StackNotesAndPasteThem(Scene& scene)
{
    StackNotes(scene);
    PMI::CutCopyPaste::CopyToClipboard({ scene.follower->GetTag(), scene.base->GetTag() });
    scene.Open("Quor::PMIUI::UICompPasteSpecial");
    EXPECT_TRUE(scene.user.Find<UICOMP_enum>("m_pasteOptions")->user_choose(asInstances));
    EXPECT_TRUE(scene.user.Okay());
    const std::vector<ANNOT_annotation*> all = OM::AskObjectsOfPart<ANNOT_annotation>(scene.part);
    ASSERT_EQ(all.size(), 4u);
    scene.follower = all[2];
    scene.base = all[3];
}

// On a further instance, in the only view that shows it.
void StackNoteOnInstance(Scene& scene)
{
    ANNOT_annotation* original = scene.WriteNote({ 30, 40, 0 });
    UI_VIEW_change_to_work_view(Headless::CreateView("Other"));
    PMI::CutCopyPaste::CopyToClipboard({ original->GetTag() });
    scene.Open("Quor::PMIUI::UICompPasteSpecial");
    EXPECT_TRUE(scene.user.Find<UICOMP_enum>("m_pasteOptions")->user_choose(1) && scene.user.Okay());
    scene.base = OM::AskObjectsOfPart<ANNOT_annotation>(scene.part).back();
    scene.Open(pmiNote);
    scene.Write("NO");
    scene.follower = scene.Finish({ 31, 36, 0 }, scene.base);
    EXPECT_EQ(ES_VDG_ask_first_view(scene.follower->GetTag()), ES_VDG_ask_first_view(scene.base->GetTag()));
    scene.base = original;
}

void Grow(Scene& scene)
{
    scene.Open(pmiNote, scene.base);
    scene.Write("BURRS\nSCRATCHES\nDENTS\n");
    EXPECT_TRUE(scene.user.Okay());
}

void ChangeAnchor(Scene& scene)
{
    scene.Open(pmiNote, scene.base);
    EXPECT_TRUE(scene.user.Find<UICOMP_enum>("m_origin/m_anchor")->user_choose(8));
    EXPECT_TRUE(scene.user.Okay());
}

constexpr const char* halfALetterBelow = "0.000 -1.750 0.000";

void StackNoteOnDimension(Scene& scene)
{
    scene.Open(width);
    scene.Pick("m_firstAssociativity", Headless::CreateLine({ 0, 0, 0 }, { 80, 0, 0 }));
    scene.base = scene.Finish({ 40, 30, 0 });
    scene.Open(pmiNote);
    scene.Write("NO");
    scene.follower = scene.Finish({ 40, 28, 0 }, scene.base);
}

ANNOT_annotation* MakeMark(Scene& scene)
{
    scene.Open(centerMark);
    scene.Pick("m_objects", scene.hole);
    EXPECT_TRUE(scene.user.Okay());
    return OM::AskObjectsOfPart<ANNOT_annotation>(scene.part).back();
}

void MoveMark(Scene& scene)
{
    scene.Open(centerMark, scene.base);
    EXPECT_TRUE(scene.user.Find<UICOMP_selection>("m_objects")->user_deselect(scene.hole));
    scene.Pick("m_objects", scene.otherHole);
    EXPECT_TRUE(scene.user.Okay());
}

ANNOT_annotation* MeasureOrdinate(Scene& scene, Tag object, const Math::Point3& point, const Math::Point3& place)
{
    const auto* former = OM::AskObjectsOfPart<Annot::OrdinateOriginDimension>(scene.part).empty()
        ? nullptr
        : OM::AskObjectsOfPart<Annot::OrdinateOriginDimension>(scene.part).front();
    scene.Open(ordinate);
    scene.Pick("m_ordinateOrigin", former ? former->GetTag() : scene.corner, { 10, 20, 0 });
    scene.Pick("m_secondAssociativities", object, point);
    return scene.Finish(place);
}

void TrackPoint(Scene& scene)
{
    scene.Open(coordinateNote);
    scene.Pick("m_trackingPoint", scene.corner);
    EXPECT_TRUE(scene.user.Find<UICOMP_coord_system>("m_trackingCsys")->user_pick(scene.system));
    scene.base = scene.follower = scene.Finish({ 60, 60, 0 });
}

template <const Tag Scene::*object> void Delete(Scene& scene)
{
    UPDATE_log_entity_to_delete(scene.*object);
    UPDATE_do_update_no_message();
}

std::string EndOfLeader(const Scene& scene)
{
    const Math::Point3 end = scene.follower->GetLeaderDefinition(0).GetTerminatorPoint();
    return STR_format("%g %g", end.x, end.y);
}

Math::Point3 LowerLeftOf(const ANNOT_annotation& annotation)
{
    return annotation.GetBoxCorner() - Math::Vector3 { 0, annotation.GetBoxHeight(), 0 };
}

void LeadToNote(Scene& scene)
{
    scene.base = scene.WriteNote({ 30, 40, 0 });
    scene.Open(pmiNote);
    scene.Write("SEE BELOW");
    scene.Pick("m_leader/m_leaders/m_rows[0]/m_leader", scene.base->GetTag(), LowerLeftOf(*scene.base));
    scene.follower = scene.Finish({ 90, 90, 0 });
}

std::string EndOfLeaderFromText(const Scene& scene)
{
    const Math::Point3 end = scene.follower->GetLeaderDefinition(0).GetTerminatorPoint();
    const Math::Vector3 way = end - LowerLeftOf(*scene.base);
    return STR_format("%.3f %.3f", way.x + 0.0, way.y + 0.0);
}

std::string Text(const Scene& scene) { return TEXT_join_lines(scene.follower->GetTexts().at(0)).utf8_str(); }

void AlignOnSheet(Scene& scene)
{
    Drawing::AddSheet(scene.part, "Sheet 1", PART_millimetres, 297, 420);
    scene.base = scene.WriteNote({ 340, 160, 0 }, draftingNote);
    scene.Open(draftingNote);
    scene.Write("NO");
    scene.user.MoveCursor(scene.base->GetOrigin());
    scene.follower = scene.Finish({ 100, 161, 0 });
}

std::string PlaceOnSheet(const Scene& scene)
{
    const Tag view = ES_VDG_ask_first_view(scene.follower->GetTag());
    const Math::Point3 place = MAP_model_point_to_drawing_view(view, scene.follower->GetOrigin());
    return STR_format("%g %g", place.x, place.y);
}

class Followers : public ::testing::TestWithParam<Row> {};

TEST_P(Followers, GoWithWhatTheyStandOn)
{
    Scene scene;
    GetParam().stand(scene);
    ASSERT_TRUE(scene.base && scene.follower);
    const std::string before = GetParam().read(scene);
    const int mark = OM::UndoLog::SetMark("Edit", UNDO_visible);
    GetParam().edit(scene);
    EXPECT_EQ(GetParam().read(scene), GetParam().expected);
    OM::UndoLog::UndoToMark(mark);
    EXPECT_EQ(GetParam().read(scene), before);
}

INSTANTIATE_TEST_SUITE_P(Edits, Followers,
    ::testing::Values(Row { "ANoteBelowOneThatGrows", StackNotes, Grow, Gap, halfALetterBelow },
        Row { "ACopyOfANoteBelowTheCopyOfAnother", StackNotesAndPasteThem<false>, Grow, Gap, halfALetterBelow },
        Row { "AnInstanceOfANoteBelowThatOfAnother", StackNotesAndPasteThem<true>, Grow, Gap, halfALetterBelow },
        Row { "ANoteBelowAnInstanceOfOneThatGrows", StackNoteOnInstance, Grow, Gap, halfALetterBelow },
        Row { "ANoteBelowOneWithAnotherAnchor", StackNotes, ChangeAnchor, Gap, halfALetterBelow },
        Row { "ANoteBelowOneThatIsTurned", StackNotes,
            [](Scene& scene) {
                scene.Open(pmiNote, scene.base);
                EXPECT_TRUE(scene.user.Find<AnnotUI::UICompStyle>("m_style")->UserChangeSetting(
                    "LetteringAngle", Property::Value("", 30.0)));
                EXPECT_TRUE(scene.user.Okay());
            },
            Gap, halfALetterBelow },
        Row { "ANoteBelowOneInAnotherPlane", StackNotes,
            [](Scene& scene) {
                scene.Open(pmiNote, scene.base);
                EXPECT_TRUE(scene.user.Find<UI::Comp::Planora>("m_origin/m_plane/m_planora")->UserPickPlane(1));
                EXPECT_TRUE(scene.user.Okay());
            },
            Gap, halfALetterBelow },
        Row { "ANoteBelowADimension", StackNoteOnDimension,
            [](Scene& scene) {
                scene.Open("Quor::PMIUI::UICompLinearDimension", scene.base);
                EXPECT_TRUE(scene.user.Find<AnnotUI::UICompStyle>("m_style")->UserChangeSetting(
                    "LetteringSize", Property::Value("", 7.0)));
                EXPECT_TRUE(scene.user.Okay());
            },
            Gap, halfALetterBelow },
        Row { "ANoteInLineWithOneThatChangesItsView", AlignOnSheet,
            [](Scene& scene) {
                const Tag sheet = DSS_VIEW_ask_work_view();
                const Tag member = Drawing::AddMemberView(sheet, scene.view, 2, { 300, 100, 0 });
                scene.Open(draftingNote, scene.base);
                scene.Pick("m_origin/m_annotationView", member);
                EXPECT_TRUE(scene.user.Okay());
            },
            PlaceOnSheet, "100 160" },
        Row { "AnOrdinateToACenterMark",
            [](Scene& scene) {
                scene.base = MakeMark(scene);
                scene.follower = MeasureOrdinate(scene, scene.base->GetTag(), { 38, 46, 0 }, { 90, 46, 0 });
            },
            MoveMark, Value, "45" },
        Row { "ALeaderToACenterMark",
            [](Scene& scene) {
                scene.base = MakeMark(scene);
                scene.Open(pmiNote);
                scene.Write("REAM");
                scene.Pick("m_leader/m_leaders/m_rows[0]/m_leader", scene.base->GetTag(), { 36, 46, 0 });
                scene.follower = scene.Finish({ 90, 90, 0 });
            },
            MoveMark, EndOfLeader, "50 65" },
        Row { "ALeaderToANoteThatGrows", LeadToNote, Grow, EndOfLeaderFromText, "0.000 0.000" },
        Row { "ALeaderToANoteWithAnotherAnchor", LeadToNote, ChangeAnchor, EndOfLeaderFromText, "0.000 0.000" },
        Row { "TheOtherOrdinateOfAnOrigin",
            [](Scene& scene) {
                scene.base = MeasureOrdinate(scene, scene.hole, {}, { 90, 46, 0 });
                scene.follower = MeasureOrdinate(scene, Headless::CreatePoint({ 15, 40, 0 }), {}, { 90, 40, 0 });
            },
            [](Scene& scene) {
                scene.Open(ordinate, scene.base);
                EXPECT_TRUE(scene.user.Find<UICOMP_coord_system>("m_origin/m_plane/m_userDefinedCSYS")
                                ->user_pick(scene.system));
                EXPECT_TRUE(scene.user.Okay());
            },
            Value, "5" },
        Row { "ACoordinateNoteWithoutItsPoint", TrackPoint, Delete<&Scene::corner>, Text,
            "Coordinate Note\nX 20.000\nY -9.000\nZ 0.000" },
        Row { "ACoordinateNoteWithoutItsSystem", TrackPoint, Delete<&Scene::system>, Text,
            "Coordinate Note\nX 20.000\nY -9.000\nZ 0.000" }),
    [](const auto& info) { return info.param.name; });

}

}
