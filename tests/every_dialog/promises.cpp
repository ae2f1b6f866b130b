// What every annotation dialog promises, whatever it makes: a new class is covered as soon as it is registered.

#include <gtest/gtest.h>
#include <random>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_report.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/framework.h"
#include "host/dialog/handles.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/parts.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

namespace {

// All annotations as dialogs would show them.
std::string DescribeModel()
{
    std::string text;
    for (ANNOT_annotation* annotation : Headless::AskAnnotations())
        text += JAM::DescribeObject(annotation->GetTag()) + ' ' + Headless::DescribeAnnotation(*annotation);
    return text;
}

// Does what comes to mind with the controls of the open dialog.
class RandomUser {
public:
    RandomUser(unsigned int seed, std::vector<Tag> objects) : m_random(seed), m_objects(std::move(objects)) {}

    ScriptedUser user;

    // One action; the dialog may refuse it.
    void Act()
    {
        UICOMP* dialog = user.AskDialog();
        if (!dialog)
            return;
        if (Number(8) == 0)
            return ChooseFromMenu();
        if (Number(8) == 0)
            return DragHandle();
        if (Number(10) == 0)
            return user.Undo();
        const std::vector<UICOMP*> tree = AskTree(*dialog);
        Use(*tree[Number(static_cast<int>(tree.size()))]);
    }

private:
    int Number(int count) { return std::uniform_int_distribution<int>(0, count - 1)(m_random); }
    double Coordinate() { return 10 * Number(20); }

    void Use(UICOMP& component)
    {
        if (auto* toggle = OM::Cast<UICOMP_toggle>(&component))
            toggle->user_switch(Number(2));
        else if (auto* choice = OM::Cast<UICOMP_enum>(&component))
            choice->user_choose(Number(std::max(1, choice->ask_num_items())));
        else if (auto* button = OM::Cast<UICOMP_button>(&component))
            button->user_press();
        else if (auto* field = OM::Cast<UICOMP_typed_field>(&component))
            Type(*field);
        else if (auto* selection = OM::Cast<UICOMP_selection>(&component))
            Pick(*selection);
        else if (auto* list = OM::Cast<UICOMP_list>(&component))
            ChangeRows(*list);
    }

    void Type(UICOMP_typed_field& field)
    {
        constexpr const char* texts[] = { "12", "-3.5", "0", "FLAT", "<O>", "$", "\b" };
        field.user_type(texts[Number(std::size(texts))]);
        if (Number(4))
            field.user_enter();
    }

    void Pick(UICOMP_selection& selection)
    {
        SEL_selected_object_s pick;
        pick.object = Number(4) ? m_objects[Number(static_cast<int>(m_objects.size()))] : NULL_TAG;
        pick.point = { Coordinate(), Coordinate(), 0 };
        if (Number(5))
            selection.user_pick(pick);
        else
            selection.user_deselect(pick.object);
    }

    void ChangeRows(UICOMP_list& list)
    {
        switch (Number(3)) {
        case 0: list.user_add(); break;
        case 1: list.user_delete(); break;
        default: list.user_select(Number(3));
        }
    }

    void ChooseFromMenu()
    {
        const std::vector<DYN_POP_item_s*> items = user.OpenMenu({});
        if (!items.empty())
            user.RunMenuItem(items[Number(static_cast<int>(items.size()))]);
    }

    void DragHandle()
    {
        std::vector<UIFW_handle*> handles;
        for (Tag tag = 1; tag < OM::g_tags.count; tag++)
            if (auto* handle = OM::TagToTypedPointer<UIFW_handle>(tag); handle && handle->ask_visibility())
                handles.push_back(handle);
        if (!handles.empty())
            user.Drag(handles[Number(static_cast<int>(handles.size()))], { Coordinate(), Coordinate(), 0 }, Number(3));
    }

    std::mt19937 m_random;
    std::vector<Tag> m_objects;
};

std::vector<std::string> AnnotationDialogs()
{
    std::vector<std::string> names;
    for (int id : OM::AskClasses())
        if (OM::IsSubClass(id, AnnotUI::UICompGlue::ThisClassId) && !OM::AskClass(id)->IsAbstract())
            names.push_back(OM_ask_class_name(id));
    return names;
}

class EveryDialog : public ::testing::TestWithParam<std::string> {
protected:
    EveryDialog()
    {
        Headless::CreatePart("bracket");
        Headless::CreateView();
        objects = { Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 }), Headless::CreateArc({ 50, 50, 0 }, 20),
            Headless::CreatePoint({ 10, 90, 0 }), Headless::CreateText("PRESENT", { 150, 150, 0 })->GetTag() };
        for (Tag face : Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 30, 30, 30 })))
            objects.push_back(face);
    }

    std::vector<Tag> objects;
};

TEST_P(EveryDialog, LeavesTheModelAsItWasWhenCancelled)
{
    for (unsigned int seed = 1; seed <= 20; seed++) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        RandomUser random(seed, objects);
        const std::string before = DescribeModel();
        const UICOMP* dialog = random.user.Open(GetParam().c_str());
        if (!dialog)
            return;  // Needs an object to work on
        // A placement may apply the dialog, which a cancel doesn't take back.
        for (int i = 0; i < 40 && random.user.AskDialog() == dialog; i++)
            random.Act();
        const bool wasApplied = random.user.AskDialog() != dialog;
        random.user.Cancel();
        if (!wasApplied) {
            ASSERT_EQ(DescribeModel(), before);
        }
    }
}

TEST_P(EveryDialog, GivesAnEditedAnnotationBackWhenCancelled)
{
    ANNOT_annotation* edited = Headless::CreateText("LABEL", { 60, 120, 0 });
    Annot::GlueBuilderData data = edited->GetData();
    for (const Math::Point3& end : { Math::Point3 { 20, 0, 0 }, Math::Point3 { 80, 0, 0 } })
        data.leaders.GetLeaderList().emplace_back().SetTerminator({ .object = objects.front(), .point = end });
    edited->SetData(data);

    const std::string before = DescribeModel();
    for (unsigned int seed = 1; seed <= 20; seed++) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        RandomUser random(seed, objects);
        if (!random.user.Open(GetParam().c_str(), edited))
            return;  // Edits other annotations
        for (int i = 0; i < 40; i++)
            random.Act();
        random.user.Cancel();
        ASSERT_EQ(DescribeModel(), before);
    }
}

TEST_P(EveryDialog, TakesBackWhatItMadeAndLeavesItAloneWithoutATouch)
{
    bool hasApplied = false;
    for (unsigned int seed = 1; seed <= 20; seed++) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        RandomUser random(seed, objects);
        const std::string before = DescribeModel();
        const std::size_t count = Headless::AskAnnotations().size();
        const int mark = OM::UndoLog::SetMark("before", UNDO_visible);
        if (!random.user.Open(GetParam().c_str()))
            return;
        for (int i = 0; i < 40; i++)
            random.Act();
        random.user.Apply();
        random.user.Cancel();

        if (Headless::AskAnnotations().size() > count) {
            hasApplied = true;
            ANNOT_annotation* made = Headless::AskAnnotations().back();
            const std::string after = DescribeModel();
            ASSERT_TRUE(random.user.Open(GetParam().c_str(), made));
            ASSERT_TRUE(random.user.Okay());
            ASSERT_EQ(DescribeModel(), after) << "OK without a touch changes nothing";
            ASSERT_TRUE(random.user.Open(GetParam().c_str(), made));
            for (int i = 0; i < 40; i++)
                random.Act();
            random.user.Cancel();
            ASSERT_EQ(DescribeModel(), after) << "a cancelled edit changes nothing";
        }
        ASSERT_TRUE(OM::UndoLog::UndoToMark(mark));
        ASSERT_EQ(DescribeModel(), before);
    }
    EXPECT_TRUE(hasApplied) << "no seed led to an annotation";
}

INSTANTIATE_TEST_SUITE_P(, EveryDialog, ::testing::ValuesIn(AnnotationDialogs()),
    [](const auto& test) { return test.param.substr(test.param.rfind(':') + 1); });

}

}
