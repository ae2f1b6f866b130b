// What every dialog promises, whatever it makes: a new class is covered as soon as it is registered. Other users than
// the usual ones come with --gtest_random_seed=N.

#include <gtest/gtest.h>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/annotation/core/annotation_report.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/dialog/component_tree.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/materials.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"
#include "host/system/reset.h"
#include "tests/every_dialog/random_user.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

namespace {

constexpr unsigned int users = 12;

std::string DescribeAnnotations()
{
    std::string text;
    for (ANNOT_annotation* annotation : Headless::AskAnnotations()) {
        text += JAM::DescribeObject(annotation->GetTag()) + ' ' + Headless::DescribeAnnotation(*annotation);
        if (const auto* dimension = OM::Cast<Annot::BaseDimension>(annotation))
            for (const Annot::AppendedText::Text& appended : dimension->GetAppendedText().texts)
                text += JAM::DescribeText(TEXT_join_lines(appended.lines)) + '\n';
    }
    return text;
}

void PrintWhatHappened()
{
    for (const JAM::JournalEntry& entry : JAM::GetJournal())
        std::cout << entry.GetText() << '\n';
    for (const ShownMessage& message : MessageLog::Get().AskShown())
        std::cout << "Message: " << message.text << '\n';
}

// A part with something of each kind to pick, for every second user shown on a drawing.
class Scene {
public:
    explicit Scene(unsigned int seed) : user(seed, Fill(seed % 2)) {}

    // All that the part holds, the annotations as dialogs would show them.
    std::string Describe() const
    {
        std::string text;
        for (const OM::TaggedObject* object : OM::AskObjectsOfPart<OM::TaggedObject>(CONTEXT_ask_work_part()))
            text += JAM::DescribeObject(object->GetTag()) + '\n';
        return text + DescribeAnnotations();
    }

    ANNOT_annotation* label;
    RandomUser user;

private:
    std::vector<Tag> Fill(bool hasDrawing)
    {
        System::ResetAll();
        const Tag part = Headless::CreatePart("bracket");
        const Tag view = Headless::CreateView();
        Headless::CreateMaterial(part, "Steel", "METAL");
        const Tag edge = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
        std::vector<Tag> objects = { edge, Headless::CreateArc({ 50, 50, 0 }, 20), Headless::CreatePoint({ 10, 90, 0 }),
            Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 30, 30, 30 })).front() };
        if (hasDrawing) {
            const Tag sheet = Drawing::AddSheet(part, "Sheet 1", PART_millimetres, 297, 420);
            objects.push_back(Drawing::AddMemberView(sheet, view, 2, { 100, 100, 0 }));
        }
        objects.push_back(Headless::CreateText("PRESENT", { 150, 150, 0 })->GetTag());
        objects.push_back(CreateDimension(part));
        label = CreateLabel(edge);
        return objects;
    }

    static Tag CreateDimension(Tag part)
    {
        auto* dimension = OM::NewObject<Annot::MeasurementDimension>();
        dimension->SetOwningPart(part);
        dimension->SetEntityType(RM_dimension, 1);
        return dimension->GetTag();
    }

    static ANNOT_annotation* CreateLabel(Tag edge)
    {
        ANNOT_annotation* text = Headless::CreateText("LABEL", { 60, 120, 0 });
        Annot::GlueBuilderData data = text->GetData();
        for (const Math::Point3& end : { Math::Point3 { 20, 0, 0 }, Math::Point3 { 80, 0, 0 } })
            data.leaders.GetLeaderList().emplace_back().SetTerminator({ .object = edge, .point = end });
        text->SetData(data);
        return text;
    }
};

class EveryDialog : public ::testing::TestWithParam<std::string> {
protected:
    // Until the promise is broken.
    template <class Promise> void WithEachUser(const Promise& promise)
    {
        const unsigned int first = users * GTEST_FLAG_GET(random_seed);
        for (unsigned int seed = first; seed < first + users && !HasFailure(); seed++) {
            SCOPED_TRACE("seed " + std::to_string(seed));
            Scene scene(seed);
            promise(scene, scene.user);
            if (HasFailure())
                PrintWhatHappened();
        }
    }

    const char* dialog = GetParam().c_str();
};

TEST_P(EveryDialog, LeavesTheModelAsItWasWhenCancelled)
{
    WithEachUser([&](const Scene& scene, RandomUser& user) {
        const std::string before = scene.Describe();
        const bool wasApplied = user.Open(dialog) && user.Work();
        user.Cancel();
        if (!wasApplied) {
            EXPECT_EQ(scene.Describe(), before);
        }
    });
}

TEST_P(EveryDialog, GivesAnEditedAnnotationBackWhenCancelled)
{
    if (GetParam().ends_with("Dimension"))
        GTEST_SKIP() << "edits no label";
    WithEachUser([&](const Scene& scene, RandomUser& user) {
        const std::string before = scene.Describe();
        const bool wasApplied = user.Open(dialog, scene.label) && user.Work();
        user.Cancel();
        if (!wasApplied) {
            EXPECT_EQ(scene.Describe(), before);
        }
    });
}

TEST_P(EveryDialog, IsTakenBackByUndo)
{
    WithEachUser([&](const Scene& scene, RandomUser& user) {
        const std::string before = scene.Describe();
        const int mark = OM::UndoLog::SetMark("before", UNDO_visible);
        if (!user.Open(dialog) && !user.Open(dialog, scene.label))
            return;
        user.Work();
        user.Apply();
        user.Cancel();
        ASSERT_TRUE(OM::UndoLog::UndoToMark(mark));
        EXPECT_EQ(scene.Describe(), before);
    });
}

TEST_P(EveryDialog, LeavesWhatItMadeAloneWithoutATouch)
{
    if (!OM::IsSubClass(OM::AskClassId(dialog), AnnotUI::UICompGlue::ThisClassId))
        GTEST_SKIP() << "makes no annotation";
    if (GetParam().ends_with("Dimension"))
        GTEST_SKIP() << "a random user doesn't find references that go with each other";

    int annotations = 0;
    WithEachUser([&](const Scene& scene, RandomUser& user) {
        ASSERT_TRUE(user.Open(dialog) || user.Open(dialog, scene.label));
        const bool creates = !user.AskDialog()->ask_edit_object();
        const bool wasApplied = user.Work() || user.Finish();
        user.Cancel();
        if (!wasApplied)
            return;

        annotations++;
        const Tag made = creates ? Headless::AskAnnotations().back()->GetTag() : scene.label->GetTag();
        const std::string after = DescribeAnnotations();
        ASSERT_TRUE(user.Open(dialog, OM::TagToTypedPointer<ANNOT_annotation>(made)));
        ASSERT_TRUE(user.Okay());
        ASSERT_EQ(DescribeAnnotations(), after) << "OK without a touch changes nothing";

        ASSERT_TRUE(user.Open(dialog, OM::TagToTypedPointer<ANNOT_annotation>(made)));
        const bool wasEdited = user.Work();
        user.Cancel();
        if (!wasEdited) {
            EXPECT_EQ(DescribeAnnotations(), after) << "a cancelled edit changes nothing";
        }
    });
    EXPECT_GT(annotations, 0) << "no user came to an annotation";
}

// The controls of the host are called UICOMP_..., the components of the library UIComp...
std::vector<std::string> FindDialogs()
{
    std::vector<std::string> names;
    for (const int id : OM::AskClasses()) {
        const std::string name = OM_ask_class_name(id);
        if (IsDialogClass(id) && (name.find("::UIComp") != name.npos || name.starts_with("Quor::Tests::")))
            names.push_back(name);
    }
    return names;
}

INSTANTIATE_TEST_SUITE_P(, EveryDialog, ::testing::ValuesIn(FindDialogs()), [](const auto& test) {
    return test.param.substr(test.param.rfind(':') + 1) + (test.param.starts_with("Quor::PMIUI::") ? "_PMI" : "");
});

}

}
