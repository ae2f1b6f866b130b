// The tools work on every kind of PMI: on whatever the recipes of the dialogs in session/examples/ make.

#include <gtest/gtest.h>
#include <regex>

#include "host/annotation/centerline/centerline_object.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/annotation/dimension/ordinates.h"
#include "host/annotation/tolerance/frame_builder.h"
#include "host/automation/description.h"
#include "host/controls/selection.h"
#include "host/controls/text_list_box.h"
#include "host/display/views.h"
#include "host/geometry/face_areas.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/attribute/attribute_catalogue.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_views.h"
#include "host/pmi/search/search_builder.h"
#include "host/pmi/symbol/surface_finish.h"
#include "host/pmi/tools/copies.h"
#include "host/pmi/tools/geometry_query.h"
#include "host/pmi/tools/part_link.h"
#include "host/system/message_log.h"
#include "host/system/text.h"
#include "tests/every_dialog/trial.h"
#include "tests/support/messages.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

using Math::Point3;
using Session::Recipe;

// A quarter turn about the x axis, and a shift.
constexpr Math::Matrix4 componentPlacement { { 1, 0, 0, 1000, 0, 0, -1, 200, 0, 1, 0, 30, 0, 0, 0, 1 } };

// Enough places of what an annotation draws to tell where it lies.
std::vector<Point3> AskDrawing(const ANNOT_annotation& annotation)
{
    // The order of the places matters, because callers compare two of these lists index by index
    // or with ==. The count matters too: a copy that has lost a leader or a line gives a shorter
    // list.
    std::vector places { annotation.GetOrigin(), annotation.GetBoxCorner() };
    for (int i = 0; i < annotation.GetNumLeaders(); i++)
        places.push_back(annotation.GetLeaderDefinition(i).GetTerminatorPoint());
    for (const auto& line : Annot::ComponentData::GetLineComponents(annotation.GetTag()))
        places.insert(places.end(), { line.start, line.end });
    if (const auto* centerline = OM::Cast<Annot::CenterlineObject>(&annotation))
        for (const auto& line : centerline->GetLines())
            places.insert(places.end(), { line.start, line.end });
    if (const auto* outlined = dynamic_cast<const Headless::IOutlined*>(&annotation))
        for (const Headless::Shape& shape : outlined->GetOutline())
            for (const Point3& place : Headless::SampleCurve(shape))
                places.push_back(place);
    return places;
}

// ASSERT_EQ leaves the function when the sizes differ, so the loop can't read past the end. The
// loop stops as soon as the test has any failure, which keeps one misplaced annotation from
// reporting every one of its places.
void ExpectNear(const std::vector<Point3>& actual, const std::vector<Point3>& expected)
{
    ASSERT_EQ(actual.size(), expected.size());
    for (std::size_t i = 0; i < actual.size() && !::testing::Test::HasFailure(); i++)
        ExpectNear(actual[i], expected[i]);
}

// The map takes places of the source to where the copy should have them. Without one, both must
// lie in the same place. Texts are not compared here, since numbered kinds may rightly differ in
// them.
void ExpectDrawnAlike(const ANNOT_annotation& copy, const ANNOT_annotation& source, const Math::Matrix4& map = {})
{
    std::vector<Point3> expected = AskDrawing(source);
    for (Point3& place : expected)
        place = Transform(map, place);
    ExpectNear(AskDrawing(copy), expected);
    EXPECT_EQ(copy.GetPmiType(), source.GetPmiType());
    EXPECT_FALSE(copy.IsRetained());
}

// Where the recipes of the dialogs are played.
class RecipeTest : public ::testing::TestWithParam<Recipe> {
protected:
    // Unlike componentPlacement it turns nothing: (10, 5, 3) becomes (1010, 205, 3).
    static constexpr Math::Matrix4 shift { { 1, 0, 0, 1000, 0, 1, 0, 200, 0, 0, 1, 0, 0, 0, 0, 1 } };

    // The player takes one line at a time until it gets nullopt. A refusal becomes a
    // std::runtime_error, which fails a test that doesn't catch it; TryStepsOnComponent relies on
    // this type to tell that a dialog has refused.
    void Play(const Recipe::Lines& lines)
    {
        auto next = lines.begin();
        try {
            player.Play([&] { return next == lines.end() ? std::nullopt : std::optional(*next++); });
        } catch (const Session::Refusal& refusal) {
            const auto& shown = MessageLog::Get().AskShown();
            // The iterator moved on when the line was handed out, so the refused line is the one
            // before it.
            throw std::runtime_error(next[-1] + ": expected " + refusal.what()
                + "; last message: " + (shown.empty() ? "" : shown.back().text.utf8_str()));
        }
    }

    void Close()
    {
        // A loop, because cancelling one dialog may bring back another from which it was opened.
        while (player.GetUser().AskDialog())
            player.GetUser().Cancel();
    }

    // Also makes the new part the work part. From then on AskAllPmi, which looks in the work part,
    // no longer finds the original, and its first entry can be the linked copy.
    Tag WorkInNewPart(PART_units units = PART_millimetres)
    {
        const Tag other = Headless::CreatePart("other", units);
        PART_set_displayed_part(other);
        Headless::CreateView();
        Play({ "material steel METAL Steel" });  // One dialog needs it
        return other;
    }

    Tag ShowInAssembly(PART_units units = PART_millimetres)
    {
        // Needs part to be set already. The name given here must match the prefix that
        // AskStepsOnComponent puts before the names in the steps.
        component = Headless::AddComponent(WorkInNewPart(units), part, shift);
        player.GetNames().Give("component", component);
        return component;
    }

    // The steps of the recipe, on what the assembly shows of the part.
    Recipe::Lines AskStepsOnComponent() const
    {
        // The transformation is asked of the occurrence rather than taken from shift, so the
        // places in the steps land where the assembly really shows the part.
        const Place shown { {}, OCC_ask_transform_of_occ(component), "component/" };
        Recipe::Lines steps = recipe.steps;
        for (std::string& step : steps)
            step = At(shown, step);
        return steps;
    }

    // It is made from objects, beside those to which its leaders, its origin and its associated objects lead.
    bool IsDefinedByPicks() const
    {
        // The lookahead rejects steps whose control lies below a leader, origin or associated
        // objects block. So "pick m_origin/m_origin face" doesn't count, while "pick m_object
        // face" does. The regex is static because it is used for many steps.
        static const std::regex pick("^(pick|pick-all|snap|click) (?!\\S*m_(leader|origin|associatedObjects)/)");
        return std::ranges::any_of(recipe.steps, [](const auto& step) { return std::regex_search(step, pick); });
    }

    const Recipe& recipe = GetParam();
    Session::Player player { true };
    // Both stay NULL_TAG until they are known: part is the one in which the recipe was played,
    // component its occurrence made by ShowInAssembly. LinkIntoAssembly doesn't set component, but
    // gives its occurrence the name "source".
    Tag part = NULL_TAG, component = NULL_TAG;
};

// Plays a recipe before each test and keeps the annotation that it makes as the original. The
// tests then paste, link, suppress, search or delete it through the dialogs, and compare any copy
// with it by text and by drawn places.
class EveryKindOfPmi : public RecipeTest {
protected:
    void SetUp() override
    {
        Play(recipe.scene);
        // The scene may contain PMI of its own. Only when the steps have added to the count is the
        // last object taken as theirs; otherwise original stays null and the test is skipped.
        const std::size_t before = AskAllPmi().size();
        Play(recipe.steps);
        Close();
        original = AskAllPmi().size() > before ? AskAllPmi().back()->displayInstances.GetNth(0) : nullptr;
        if (!original || !original->IsPmiDisplay())
            GTEST_SKIP() << "It makes no display instance";
        part = CONTEXT_ask_work_part();
        player.GetNames().Give("original", original->GetTag());
    }

    static std::vector<PMI::PmiObject*> AskAllPmi()
    {
        return OM::AskObjectsOfPart<PMI::PmiObject>(CONTEXT_ask_work_part());
    }

    ANNOT_annotation& Paste(const std::string& how)
    {
        // Pasting as an object adds a new PMI object, which is then the last of the part. Pasting
        // as an instance adds to the PMI object of the original, so there the newest is the last
        // of its display instances.
        Play({ "copy original", "open UICompPasteSpecial", "set m_pasteOptions " + how, "okay" });
        return *(how == "PMI Object" ? AskAllPmi().back() : PMI::PmiObject::Find(original->GetTag()))
                    ->displayInstances.GetRange()
                    .back();
    }

    ANNOT_annotation& LinkIntoAssembly()
    {
        // WorkInNewPart has to come first, since the link is made in the work part. The component
        // is turned as well as shifted, so a copy that ignores the rotation is noticed.
        player.GetNames().Give("source", Headless::AddComponent(WorkInNewPart(), part, componentPlacement));
        // The view starts with an empty list of PMI to show, so the check below tells whether the
        // link itself has put the copy there.
        PMI::ShowOnlyInView(DSS_VIEW_ask_work_view(), {});
        Play({ "open UICompKovaLink", "pick m_sourcePart source", "pick m_selectedPMI source/original", "okay" });
        ANNOT_annotation& copy = *AskAllPmi().at(0)->displayInstances.GetNth(0);
        EXPECT_TRUE(DSS_IIF_is_displayed_in_a_view(copy.GetTag(), DSS_VIEW_ask_work_view()));
        return copy;
    }

    // As the dialog that has made the original.
    void EditWithoutATouch(const ANNOT_annotation& annotation)
    {
        // The texts are kept as a copy, because okay writes the annotation anew and the comparison
        // needs the state before it. For recipes that aren't editable only the update is tried.
        const std::vector<TEXT_lines_s> texts = annotation.GetTexts();
        player.GetNames().Give("edited", annotation.GetTag());
        if (recipe.result == Recipe::editable)
            Play({ "open " + recipe.dialog + " edited", "okay" });
        UPDATE_do_update_no_message();
        EXPECT_EQ(annotation.GetTexts(), texts);
    }

    // In another part a dialog may refuse, or ask for an object of that part first.
    void TryToEdit(ANNOT_annotation& annotation)
    {
        // Neither a refusal to open nor one at okay counts as a failure here. Close then cancels
        // whatever is left, and the callers check that the annotation still looks as before.
        if (recipe.result == Recipe::editable && player.GetUser().Open(recipe.dialog.c_str(), &annotation))
            player.GetUser().Okay().Ignore();
        Close();
        UPDATE_do_update_no_message();
    }

    // Whether it has a place that the user chooses.
    bool OpenAndClickAside(const ANNOT_annotation& annotation)
    {
        // Leaves the dialog open in either case, so the caller has to press okay or call Close.
        // False means that there is no origin control or that it takes no input.
        player.GetNames().Give("copy", annotation.GetTag());
        Play({ "double-click copy" });
        const auto* place = player.GetUser().Find<UICOMP_selection>("m_origin/m_origin");
        if (!place || !place->CanTakeInput())
            return false;
        const Point3 aside = annotation.GetOrigin() + Math::Vector3 { 13, 17, 0 };
        player.GetUser().Pick("m_origin/m_origin", { .point = aside }).Ignore();
        return true;
    }

    bool CanBeSuppressed(const ANNOT_annotation& annotation)
    {
        player.GetUser().Open("Quor::PMIUI::UICompSuppressPMI");
        // The order of the conditions is the order of the user's steps: a refused pick ends it
        // before okay is pressed. Success also requires that the annotation has left the work
        // view. After a refusal the dialog may still be open, so callers should close it.
        return player.GetUser().Pick("m_selectPMIObjects", annotation.GetTag()) && player.GetUser().Okay()
            && !DSS_IIF_is_displayed_in_a_view(annotation.GetTag(), DSS_VIEW_ask_work_view());
    }

    // The user does with it whatever he does with one that he has made in its part.
    void ExpectToBeOwn(const ANNOT_annotation& copy, bool canBeEdited)
    {
        const Point3 former = copy.GetOrigin();
        if (canBeEdited && OpenAndClickAside(copy)) {
            EXPECT_TRUE(player.GetUser().Okay()) << LastMessage();
            // The click was about 21 away, the length of (13, 17, 0). Asking only for more than 1
            // shows that the annotation has moved without demanding that it lands exactly there.
            EXPECT_GT(Distance(copy.GetOrigin(), former), 1);
        }
        Close();
        EXPECT_TRUE(CanBeSuppressed(copy));
        // Asked before the deletion, since the copy can't be asked afterwards. Deleting the
        // display instance has to take its PMI object along. Callers must not use the copy after
        // this method.
        const Tag pmi = PMI_ask_owner(copy.GetTag());
        UPDATE_log_entity_to_delete(copy.GetTag());
        UPDATE_do_update_no_message();
        EXPECT_FALSE(TAG_ask_pointer_of_tag(pmi));
    }

    // In the page of a criterion for its type, or for notes.
    Recipe::Lines AskRowsThatHold(PMI_type_t type) const
    {
        // The entries of a list count from 1 and the values from 0, so value 2 is chosen as "entry
        // 3".
        const auto choose = [](const char* choice, int value) {
            return STR_format("set %s entry %d", choice, value + 1);
        };
        // The type must be that of the original or the one for notes: the casts below are used
        // without a check and only fit an original of that type. The values come from the original
        // itself, so the criterion holds for it.
        if (type == PMI_TYPE_dimension)
            return { "set m_byDimensionValue on", "set m_dimensionValueType >" };
        if (type == PMI_TYPE_datum_feature_symbol)
            return { "set m_byDatumFeatureSymbolLabel on",
                std::string("set m_datumFeatureSymbolLabel ") + original->GetTexts().at(0).at(0).utf8_str() };
        if (type == PMI_TYPE_datum_target)
            return { "set m_byDatumMovable on" };
        if (type == PMI_TYPE_feature_control_frame) {
            const Annot::FcfData& frame = OM::Cast<Annot::BaseFcf>(original)->GetFcfData();
            return { choose("m_frameStyleType", frame.frameStyle), "set m_byCharacteristic on",
                choose("m_characteristicType", frame.characteristic) };
        }
        if (type == PMI_TYPE_surface_finish) {
            const auto symbol = OM::Cast<SMSP_INST_combined_base>(original)->GetValues().symbolType;
            return { "set m_bySurfaceFinishType on",
                choose("m_surfaceFinishType", SurfaceFinish::AskOptionOfType(symbol)) };
        }
        return { "set m_byText on", "set m_textType Contains" };
    }

    // By a search for one criterion.
    bool IsFound(const std::string& type, const Recipe::Lines& rows)
    {
        // The type is set before the detail page opens, because the page depends on it. The first
        // okay accepts the rows of that page, and only then is the search started.
        Recipe::Lines lines { "open UICompSearchModelView", "set m_pmiType " + type,
            "press m_searchCriteriaDetailButton" };
        lines.insert(lines.end(), rows.begin(), rows.end());
        lines.insert(lines.end(), { "okay", "press m_executeSearch" });
        Play(lines);
        // Taken as a copy before Close, since the list goes away with its dialog. The items are
        // names, so the original is recognised by its name as seen from its part.
        const std::vector<UString> matches = player.GetUser().Control<UICOMP_list_box>("m_matchingPMI").ask_items();
        Close();
        return std::ranges::count(matches, PMI::AskNameOfPmi(*PMI::PmiObject::Find(original->GetTag()), part)) > 0;
    }

    // All of them, so that what is measured stays the same.
    void MoveGeometry() const
    {
        // Looks in the part of the original, not in the work part, so it also works while an
        // assembly is shown. Owned and hidden entities are passed over.
        for (const auto* entity : OM::AskObjectsOfPart<Headless::GeometricEntity>(part))
            if (!entity->GetOwner() && !entity->hidden)
                Headless::Move(entity->GetTag(), { 7, 3, 0 });
        UPDATE_do_update_no_message();
    }

    void DeleteGeometry() const
    {
        // The loop only notes what is to go, and the single update after it deletes everything
        // together. Annotations thus lose all their geometry at once.
        for (const auto* entity : OM::AskObjectsOfPart<Headless::GeometricEntity>(part))
            if (!entity->GetOwner() && !entity->hidden)
                UPDATE_log_entity_to_delete(entity->GetTag());
        UPDATE_do_update_no_message();
    }

    ANNOT_annotation* original = nullptr;
};

TEST_P(EveryKindOfPmi, IsPastedAsAnObjectOfItsOwn)
{
    // A numbered kind gets a letter or number of its own, so its text must differ, and any other
    // text must be the same. Moving the geometry must not change which of the two holds. After the
    // original is deleted, the copy must still be editable and attached.
    const ANNOT_annotation& copy = Paste("PMI Object");
    ASSERT_NE(copy.GetOwner(), original->GetOwner());
    EXPECT_EQ(copy.GetTexts() != original->GetTexts(), recipe.isNumbered);
    ExpectDrawnAlike(copy, *original);
    MoveGeometry();
    EXPECT_EQ(copy.GetTexts() != original->GetTexts(), recipe.isNumbered);

    UPDATE_delete_objects_immediately({ PMI_ask_owner(original->GetTag()) });
    EditWithoutATouch(copy);
    EXPECT_FALSE(copy.IsRetained());
}

TEST_P(EveryKindOfPmi, IsMovedSuppressedAndDeletedWithoutItsPastedCopy)
{
    const ANNOT_annotation& copy = Paste("PMI Object");
    // Taken before the copy is moved, suppressed and deleted. The exact comparison afterwards
    // shows that none of this has reached the original.
    const std::vector<Point3> drawing = AskDrawing(*original);
    ExpectToBeOwn(copy, recipe.result == Recipe::editable);
    EXPECT_EQ(AskDrawing(*original), drawing);
    EXPECT_TRUE(DSS_IIF_is_displayed_in_a_view(original->GetTag(), DSS_VIEW_ask_work_view()));
}

TEST_P(EveryKindOfPmi, NeedsNothingOfItsPartWhenItOrItsLinkedCopyIsPastedIntoAnother)
{
    std::vector<ANNOT_annotation*> copies;
    // The list is built before the first pass, so LinkIntoAssembly has already made the assembly
    // the work part when the original is pasted. Both sources are therefore pasted into a part
    // other than that of the original.
    for (const ANNOT_annotation* source : { original, &LinkIntoAssembly() }) {
        SCOPED_TRACE(source == original ? "the original" : "the linked copy");
        PMI::CutCopyPaste::CopyToClipboard({ source->GetTag() });
        Play({ "open UICompPasteSpecial" });
        const bool isPasted = player.GetUser().Okay();
        EXPECT_EQ(isPasted, !IsDefinedByPicks()) << LastMessage();
        if (!isPasted) {
            EXPECT_TRUE(LastMessage().ends_with("can be linked, but not pasted.")) << LastMessage();
            // The one object is the linked copy itself; a refused paste must add nothing.
            EXPECT_EQ(AskAllPmi().size(), 1u);
            continue;
        }
        ANNOT_annotation& copy = *copies.emplace_back(AskAllPmi().back()->displayInstances.GetNth(0));
        TryToEdit(copy);
        ExpectDrawnAlike(copy, *source);
        // Every object held in the data of the copy must belong to another part than the
        // original's. A single leftover would lose its object when that part is closed below.
        OM::HeldObjects<Annot::GlueBuilderData>::Visit(
            copy.GetData(), [&](Tag held, bool) { EXPECT_NE(PART_ask_part_of_object(held), part); });
    }
    Headless::ClosePart(part);
    UPDATE_do_update_no_message();
    EXPECT_TRUE(std::ranges::none_of(copies, &ANNOT_annotation::IsRetained));
}

TEST_P(EveryKindOfPmi, IsPastedAsAnInstanceIntoTheWorkView)
{
    const Tag formerView = DSS_VIEW_ask_work_view();
    // The new view becomes the work view before pasting, so the instance must appear there and not
    // in the former view.
    Play({ "view other 0 -1 0", "work-in other" });
    const ANNOT_annotation& instance = Paste("PMI Display Instance");
    ASSERT_NE(&instance, original);
    EXPECT_TRUE(DSS_IIF_is_displayed_in_a_view(instance.GetTag(), DSS_VIEW_ask_work_view()));
    EXPECT_FALSE(DSS_IIF_is_displayed_in_a_view(instance.GetTag(), formerView));
    ExpectDrawnAlike(instance, *original);

    EditWithoutATouch(instance);
    EXPECT_EQ(instance.GetTexts(), original->GetTexts());
    ExpectDrawnAlike(instance, *original);
}

TEST_P(EveryKindOfPmi, IsLinkedToWhereTheAssemblyShowsIt)
{
    const ANNOT_annotation& copy = LinkIntoAssembly();
    // The first pass checks the fresh copy and then moves the geometry, the second checks that the
    // copy has followed. The expected places are asked of the original each time: its place (10,
    // 20, 5) must be at (1010, 195, 50) in the copy.
    for (const bool hasMoved : { false, true }) {
        SCOPED_TRACE(hasMoved ? "after the geometry has moved" : "at first");
        EXPECT_EQ(copy.GetTexts(), original->GetTexts());
        ExpectDrawnAlike(copy, *original, componentPlacement);
        MoveGeometry();
    }
}

TEST_P(EveryKindOfPmi, IsLinkedWithItsLastValueWhenItsGeometryIsGone)
{
    // The geometry goes before the link is made, so the copy can only take over the last value
    // that the original still shows.
    DeleteGeometry();
    EXPECT_EQ(LinkIntoAssembly().GetTexts(), original->GetTexts());
}

TEST_P(EveryKindOfPmi, LeavesItsLinkedCopyAsItIsWhenItGoes)
{
    ANNOT_annotation& copy = LinkIntoAssembly();
    EditWithoutATouch(copy);
    // Set after the link and a first edit, so both passes start from the same linked copy.
    const int mark = OM::UndoLog::SetMark("", UNDO_internal);
    const std::vector<TEXT_lines_s> texts = copy.GetTexts();
    const std::vector<Point3> drawing = AskDrawing(copy);
    for (const bool isClosed : { false, true }) {
        SCOPED_TRACE(isClosed ? "with its part" : "alone");
        // Brings back the original that the first pass has deleted. It is used through the same
        // pointer again, so the undo has to restore the object at its former address.
        OM::UndoLog::UndoToMark(mark);
        ExpectDrawnAlike(copy, *original, componentPlacement);
        if (isClosed)
            Headless::ClosePart(part);
        else
            UPDATE_log_entity_to_delete(original->GetTag());
        UPDATE_do_update_no_message();
        EXPECT_EQ(copy.GetTexts(), texts);
        EXPECT_EQ(AskDrawing(copy), drawing);
        EXPECT_FALSE(PMI::KOVA::IsKOVALinked(copy.GetTag()));
        TryToEdit(copy);
        EXPECT_EQ(AskDrawing(copy), drawing) << "after an edit without a touch";
    }
}

TEST_P(EveryKindOfPmi, AloneChangesItsLinkedCopy)
{
    const ANNOT_annotation& copy = LinkIntoAssembly();
    const std::vector<Point3> drawing = AskDrawing(copy);
    if (recipe.result == Recipe::editable) {
        // The refusal is expected exactly when there was a place to click. A kind without one
        // gives no such message, and in both cases the copy must not have moved.
        const bool hasPlace = OpenAndClickAside(copy);
        EXPECT_EQ(
            LastMessage() == "The annotation is linked to another part, and can only be changed there.", hasPlace);
        EXPECT_EQ(AskDrawing(copy), drawing);
        Close();
        // An okay without any change is accepted even though the copy is linked.
        Play({ "double-click copy", "okay" });
    }
    EXPECT_FALSE(CanBeSuppressed(copy));
    Close();
    EXPECT_EQ(AskDrawing(copy), drawing);

    // Deleting the copy is the one change allowed from this side, and it has to release the
    // original.
    UPDATE_log_entity_to_delete(copy.GetTag());
    UPDATE_do_update_no_message();
    EXPECT_FALSE(PMI::KOVA::IsKOVALinked(original->GetTag())) << "it can be linked again";
}

TEST_P(EveryKindOfPmi, LeavesItsLinkedCopyToTheOtherPartWhenItGoes)
{
    // The reference stays valid while the original goes: the copy is not replaced, it only stops
    // being linked and can then be edited like one made here.
    const ANNOT_annotation& copy = LinkIntoAssembly();
    UPDATE_log_entity_to_delete(original->GetTag());
    UPDATE_do_update_no_message();
    ExpectToBeOwn(copy, recipe.result == Recipe::editable);
}

// Where the assembly shows the same objects, the copy looks as it did.
TEST_P(EveryKindOfPmi, LeavesItsLinkedCopyToWhatTheUserPicksInTheAssembly)
{
    // Nothing is tried for an ordinate dimension, whose origin lies in the former part, for texts
    // that tell of the part, or when there is nothing to pick.
    const bool measuresFromOriginOfItsPart = DIM_ORD_ask_origin_of_ordinate(original->GetTag());
    if (recipe.result != Recipe::editable || !IsDefinedByPicks() || measuresFromOriginOfItsPart || recipe.tellsOfPart)
        return;
    const ANNOT_annotation& linked = LinkIntoAssembly();
    const std::vector<TEXT_lines_s> texts = linked.GetTexts();
    const std::vector<Point3> drawing = AskDrawing(linked);
    player.GetNames().Give("copy", linked.GetTag());
    UPDATE_log_entity_to_delete(original->GetTag());
    UPDATE_do_update_no_message();
    Recipe::Lines lines { "double-click copy" };
    for (const std::string& step : recipe.steps)
        if (std::smatch pick; std::regex_search(step, pick, std::regex("^(pick|snap) (m_\\S+) ([a-z]\\S*)"))) {
            // For "pick m_object edge" this gives "try deselect m_object source/edge", followed by
            // the step itself on the component. The former object is taken out first, so the pick
            // replaces it. The match refers to the characters of step, which therefore has to
            // outlive it.
            lines.push_back("try deselect " + pick.str(2) + " source/" + pick.str(3));
            lines.push_back(At({ {}, componentPlacement, "source/" }, step));
        }
    lines.push_back("okay");
    Play(lines);
    const ANNOT_annotation& copy = *AskAllPmi()[0]->displayInstances.GetNth(0);  // Maybe of another class now
    EXPECT_EQ(copy.GetTexts(), texts);
    ExpectNear(AskDrawing(copy), drawing);
}

TEST_P(EveryKindOfPmi, ComesBackWhereItsLinkedCopyStoodWhenOthersDeleteThatDuringAnEdit)
{
    if (recipe.result != Recipe::editable)
        return;
    player.GetNames().Give("copy", LinkIntoAssembly().GetTag());
    // The copy is deleted while its dialog is open, so okay has nothing left to change and must
    // make the annotation anew. It is asked for again below, because the former object is gone.
    Play({ "double-click copy", "delete copy", "okay" });
    ASSERT_EQ(AskAllPmi().size(), 1u);
    const ANNOT_annotation& madeAgain = *AskAllPmi()[0]->displayInstances.GetNth(0);
    EXPECT_EQ(madeAgain.GetTexts(), original->GetTexts());
    ExpectDrawnAlike(madeAgain, *original, componentPlacement);
}

TEST_P(EveryKindOfPmi, IsSuppressedAndBroughtBack)
{
    // Manual has to come first, since None brings back what it has suppressed. A std::string is
    // needed so that the comparison below looks at the text and not at a pointer.
    for (const std::string method : { "Manual", "None" }) {
        Play({ "open UICompSuppressPMI", "pick m_selectPMIObjects original", "set m_suppressionMethod " + method,
            "okay" });
        EXPECT_EQ(DSS_IIF_is_displayed_in_a_view(original->GetTag(), DSS_VIEW_ask_work_view()), method == "None");
    }
}

TEST_P(EveryKindOfPmi, IsFoundByEachObjectThatItConcerns)
{
    std::set<Tag> objects;
    // Associated objects and terminators count from 1, leaders from 0. The set drops duplicates,
    // such as a face that is both associated and pointed at.
    for (int n = 1; n <= original->GetNumAssociatedObjects(); n++)
        objects.insert(original->GetNthAssociatedObject(n));
    for (int i = 0; i < original->GetNumLeaders(); i++)
        objects.insert(original->GetLeaderDefinition(i).GetTerminatorObject());
    if (const auto* dimension = OM::Cast<Annot::BaseDimension>(original))
        for (int n = 1; n <= dimension->GetNumTerminators(); n++)
            objects.insert(dimension->GetTerminator(n).assoc_object_1);
    objects.erase(NULL_TAG);

    // Not every recipe has an object.
    if (objects.empty()) {
        Annot::GlueBuilderData data = original->GetData();
        // The new box goes both into the set and into the data of the original, so the loop below
        // has one object to search by.
        data.associatedObjects = { *objects.insert(Headless::CreateBox({}, { 1, 1, 1 })).first };
        original->SetData(data);
    }
    for (const Tag object : objects) {
        player.GetNames().Give("geometry", object);
        Play({ "open QueryPmi", "pick m_geometry geometry", "set m_areAttachedPMIIncluded on", "okay" });
        EXPECT_TRUE(PMI::IsInTemporaryDisplay(original->GetTag()));
    }
}

TEST_P(EveryKindOfPmi, IsFoundByTheSearchForItsTypeAloneUnlessItIsSuppressed)
{
    // Labels are searched for as notes. A dimension is thus tried twice: under its own type, where
    // it must be found, and under notes, where it must not.
    const PMI_type_t ownType = original->GetPmiType() == PMI_TYPE_label ? PMI_TYPE_note : original->GetPmiType();
    for (int type = 0; type < std::ssize(PMI::searchedTypeNames); type++) {
        const bool isOwn = type == ownType;
        if (!isOwn && type != PMI_TYPE_note)  // Which is tried on all, since it must find nothing else
            continue;
        const char* const name = PMI::searchedTypeNames[type];
        const Recipe::Lines rows = AskRowsThatHold(PMI_type_t { type });
        EXPECT_EQ(IsFound(name, rows), isOwn) << name;

        // An ordinate dimension goes with its origin.
        const Tag origin = DIM_ORD_ask_origin_of_ordinate(original->GetTag());
        PMI::PmiObject* suppressed = PMI::PmiObject::Find(origin ? origin : original->GetTag());
        // Set directly on the object, without the dialog, and reset afterwards so that the next
        // type starts with a visible original. For an ordinate dimension the flag is set on its
        // origin, which must hide the dimension from the search too.
        suppressed->suppressed = true;
        EXPECT_FALSE(isOwn && IsFound(name, rows));
        suppressed->suppressed = false;
    }
}

// Sorts out recipes by their dialog, their place and what they edit. One that is left may still
// make no display instance; SetUp skips it.
std::vector<Recipe> FindRecipesOfPmi()
{
    std::vector<Recipe> recipes = Session::FindRecipes();
    std::erase_if(recipes, [](const Recipe& recipe) {
        return recipe.dialog.starts_with("Quor::AnnotUI::") || recipe.edited.starts_with("newest:")
            || recipe.place.starts_with("tools/") || recipe.place.starts_with("search/");
    });
    return recipes;
}

INSTANTIATE_TEST_SUITE_P(, EveryKindOfPmi, ::testing::ValuesIn(FindRecipesOfPmi()), NameOf);

// The user goes through the recipe a second time, on what an assembly shows of the part.
class EverySymbolOnAComponent : public EveryKindOfPmi {
protected:
    void SetUp() override
    {
        EveryKindOfPmi::SetUp();
        // GTEST_SKIP only leaves the SetUp of the base class, so this has to ask again before it
        // uses the original.
        if (IsSkipped())
            return;
        // The recipe is played once more only to see whether its text repeats, for instance A
        // again or B instead. The undo removes this trial, so the tests start with the original
        // alone.
        const int mark = OM::UndoLog::SetMark("", UNDO_internal);
        Play(recipe.steps);
        Close();
        repeatsText = SaysTheSame(*AskAllPmi().back()->displayInstances.GetNth(0));
        OM::UndoLog::UndoToMark(mark);
    }

    ANNOT_annotation& MakeAgain()
    {
        // Needs ShowInAssembly beforehand, because the steps refer to the component. The new
        // annotation belongs to the work part: the assembly, or the part itself when the component
        // has been made the work occurrence.
        Play(AskStepsOnComponent());
        Close();
        return *AskAllPmi().back()->displayInstances.GetNth(0);
    }

    void ExpectToFareLikeTheOriginal(const ANNOT_annotation& twin, const Math::Matrix4& map)
    {
        const bool isOfSamePart = twin.GetOwningPart() == part;
        for (const bool hasMoved : { false, true }) {
            SCOPED_TRACE(hasMoved ? "after the geometry has moved" : "at first");
            // In another part the text must equal that of the original, as counting starts afresh
            // there. In the same part it does so only if the recipe repeats its text. Recipes that
            // tell of their part are not compared across parts.
            if (isOfSamePart || !recipe.tellsOfPart)
                EXPECT_EQ(SaysTheSame(twin), !isOfSamePart || repeatsText);
            ExpectDrawnAlike(twin, *original, map);
            EXPECT_EQ(twin.GetNumAssociatedObjects(), original->GetNumAssociatedObjects());
            MoveGeometry();
        }
        // Without geometry the twin must end up in the same state as the original, whether that is
        // retained or not.
        DeleteGeometry();
        EXPECT_EQ(twin.IsRetained(), original->IsRetained());
        EXPECT_EQ(twin.GetNumAssociatedObjects(), original->GetNumAssociatedObjects());
    }

    bool SaysTheSame(const ANNOT_annotation& twin) const { return twin.GetTexts() == original->GetTexts(); }

    // Else the recipe makes another letter or number when it is played again in the same part.
    bool repeatsText = true;
};

TEST_P(EverySymbolOnAComponent, FollowsItAsPmiOfTheAssembly)
{
    ShowInAssembly();
    ExpectToFareLikeTheOriginal(MakeAgain(), shift);
}

TEST_P(EverySymbolOnAComponent, NeedsNoAssemblyWhenItWasMadeInContext)
{
    ShowInAssembly();
    // With the component as work occurrence and design in context on, the twin is made in the part
    // although the user picks in the assembly.
    CONTEXT_set_work_occ(component);
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    const ANNOT_annotation& twin = MakeAgain();
    EditWithoutATouch(twin);

    // Leaves the assembly before its component is deleted. The twin lies in the part, so it is
    // compared without a map, and it must follow the geometry with no occurrence left.
    PMI::IPMIDesignInContextManager::SetDesignInContext(false);
    PART_set_displayed_part(part);
    UPDATE_delete_objects_immediately({ component });
    ExpectToFareLikeTheOriginal(twin, {});
}

TEST_P(EverySymbolOnAComponent, IsTheSameWhenItWasMadeInAnAssemblyInInches)
{
    ShowInAssembly(PART_inches);
    CONTEXT_set_work_occ(component);
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    const ANNOT_annotation& twin = MakeAgain();
    // The units of the assembly must not reach the twin: it has the same places as the original,
    // without a map or a conversion.
    ExpectDrawnAlike(twin, *original);
    EXPECT_EQ(SaysTheSame(twin), repeatsText);
}

// Those that pick something. Dimensions, regions and sections have such tests of their own, and in a stack the second
// one can't stand where the first one does.
std::vector<Recipe> FindRecipesOfSymbols()
{
    std::vector<Recipe> recipes = FindRecipesOfPmi();
    std::erase_if(recipes, [](const Recipe& recipe) {
        // The ^ belongs only to the first alternative, so "/stack" is found anywhere in the place.
        // The space in "pick " keeps out recipes that only use pick-all.
        return std::regex_search(recipe.place, std::regex("^(dimension|region|section)/|/stack"))
            || std::ranges::none_of(recipe.steps, [](const std::string& step) { return step.starts_with("pick "); });
    });
    return recipes;
}

// A sibling library may have none.
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(EverySymbolOnAComponent);
INSTANTIATE_TEST_SUITE_P(, EverySymbolOnAComponent, ::testing::ValuesIn(FindRecipesOfSymbols()), NameOf);

// Plays the steps of each recipe on a component and compares a description of the other part
// before and after, so that any change outside the work part shows up as a difference in text.
class EveryDialogInAnAssembly : public RecipeTest {
protected:
    // All objects of the other part. Of the assembly, views and occurrences only show something.
    std::string DescribeOtherPart() const
    {
        // The other part depends on where the user works: the assembly when the work part is the
        // component's, else the component's part. The objects of that part are described without
        // exception.
        const Tag assembly = Part::Context::GetCoreRootPartTag();
        const Tag other = CONTEXT_ask_work_part() == part ? assembly : part;
        std::string text;
        for (const auto* object : OM::AskObjectsOfPart<OM::TaggedObject>(other))
            if (other == part || !(OCC_is_occurrence(object->GetTag()) || OM::Cast<VIEW_base>(object)))
                text += JAM::DescribeObject(object->GetTag()) + '\n' + Headless::Description::Of(*object);
        return text;
    }

    // Whether no dialog refused them.
    bool TryStepsOnComponent()
    {
        const std::string other = DescribeOtherPart();
        bool isDone = true;
        try {
            Play(AskStepsOnComponent());
        } catch (const std::runtime_error&) {
            isDone = false;
        }
        Close();
        // Runs before the comparison, so changes that only take effect in an update are noticed as
        // well. This is also checked when a dialog has refused, since the steps before the refusal
        // may have done something.
        UPDATE_do_update_no_message();
        EXPECT_EQ(DescribeOtherPart(), other);
        return isDone;
    }
};

TEST_P(EveryDialogInAnAssembly, ChangesOnlyThePartInWhichTheUserWorks)
{
    Play(recipe.scene);
    part = CONTEXT_ask_work_part();
    ShowInAssembly();
    // Steps that use a sheet need one in the assembly too, as the sheet of the scene is in the
    // part.
    if (std::ranges::any_of(recipe.scene, [](const std::string& line) { return line.starts_with("sheet "); }))
        Play({ "sheet drawing 2000 1000" });
    const int mark = OM::UndoLog::SetMark("", UNDO_internal);
    // Matches "open Dialog object" but not "open Dialog" alone. Such a recipe edits an object of
    // the part, so it is tried only in context. The steps must not be empty.
    const bool editsObjectOfPart = std::regex_search(recipe.steps.front(), std::regex("^open \\S+ \\S"));
    if (!editsObjectOfPart)
        TryStepsOnComponent();

    // Removes what the first try has made in the assembly, so the try in context starts from the
    // same state.
    OM::UndoLog::UndoToMark(mark);
    CONTEXT_set_work_occ(component);
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);
    EXPECT_EQ(TryStepsOnComponent(), !recipe.isOwnPartOnly);
}

INSTANTIATE_TEST_SUITE_P(, EveryDialogInAnAssembly, ::testing::ValuesIn(Session::FindRecipes()), NameOf);

}

}
