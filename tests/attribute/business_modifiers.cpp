/*
 * Plays a user who adds titled modifiers to a note through its menu and the nested editor that a
 * menu item opens, then compares the note's modifiers and their number in the part. An editor
 * opens inside the call that runs its item, so its script has to be queued before that call. The
 * tests reach the editors through the item at index 1 of the menu or through the cascade at index
 * 0, which offers the types the note does not have yet.
 */
#include "host/automation/interface_registry.h"
#include "host/interfaces/session.h"
#include "host/system/failing_calls.h"
#include "host/system/message_log.h"
#include "tests/attribute/attribute_test.h"

namespace Quor::Tests {

namespace {

class BusinessModifiers : public AttributeTest {
protected:
    // The editor that the item opens is played by the function.
    void AddUrl(std::function<void()> inEditor) { Run(*user.OpenMenu({}).at(1), std::move(inEditor)); }
    void Run(const DYN_POP_item_s& item, std::function<void()> inEditor)
    {
        // Comes before RunMenuItem, since the editor needs its script as soon as it opens. The
        // function itself is copied, but what it captures by reference stays in the test's frame.
        MessageLog::Get().Queue([=](ScriptedUser&) { inEditor(); });
        user.RunMenuItem(&item);
    }

    const std::vector<DYN_POP_item_s>& OpenCascade() { return user.OpenMenu({}).at(0)->subitems; }

    TEXT_lines_s ModifiersOf(const ANNOT_annotation* annotation) const
    {
        TEXT_lines_s modifiers;
        for (const BUS_MODFR* modifier : AskAttributeOf(annotation->GetTag())->modifiers.GetRange())
            modifiers.push_back(modifier->AskTitle() + ": " + modifier->AskText());
        return modifiers;
    }
};

TEST_F(BusinessModifiers, StayOnlyWhenBothDialogsAreConfirmed)
{
    Open("GeneralNote");
    AddUrl([&] { user.Okay(); });
    user.Cancel();
    EXPECT_EQ(Count<BUS_MODFR>(), 0u);

    Open("GeneralNote");
    AddUrl([&] { user.Enter("m_url", "cancelled.example"); });
    AddUrl([&] {
        user.Enter("m_title", "Manual");
        user.Enter("m_url", "a.example");
        user.Okay();
    });
    // Three editors have opened by now and two were confirmed, one of them in a dialog that was
    // cancelled; a single entry is expected all the same.
    EXPECT_EQ(std::ranges::count(JAM::GetJournal(), "SetAttributeBuilder", &JAM::JournalEntry::operation), 1);
    EXPECT_EQ(ModifiersOf(Finish()), TEXT_lines_s { "Manual: a.example" });
    EXPECT_EQ(Count<BUS_MODFR>(), 1u);
}

TEST_F(BusinessModifiers, EachHaveTheirEditorAndLeaveTheCascade)
{
    const struct {
        const char *label, *field, *text;
        bool isOffered;
    } editors[] {
        { "URL", "m_url", "X", false },
        { "Revision", "m_revision", "X", false },
        { "Safety Class", "m_safetyClass", "Critical", true },
        { "Customer Value", "m_customerValue", "Medium", true },
        { "Feature", "m_featureId", "Sealing Face", true },
    };
    Open("GeneralNote");
    ANNOT_annotation* note = Finish();

    Open("GeneralNote", note);
    for (const auto& [label, field, text, isOffered] : editors) {
        // Index 0 is another item in each round, because an added type leaves the cascade: once
        // URL is added, Revision moves up. So the rounds follow the table.
        const DYN_POP_item_s& item = OpenCascade().at(0);
        EXPECT_EQ(item.label, label);
        Run(item, [&] {
            if (isOffered)
                user.Choose(field, text);
            else
                user.Enter(field, text);
            user.Okay();
        });
    }
    EXPECT_TRUE(OpenCascade().empty());
    user.Okay();

    EXPECT_EQ(ModifiersOf(note),
        (TEXT_lines_s {
            "URL: X", "Revision: X", "Safety Class: Critical", "Customer Value: Medium", "Feature: Sealing Face" }));
}

TEST_F(BusinessModifiers, OfOneTypeAreThereOnceAfterAnApplyAFailedCommitOrASecondEditor)
{
    Open("GeneralNote");
    AddUrl([&] {
        user.Enter("m_url", "first");
        // Fails the first Apply, after which the editor still holds "first". The second Apply and
        // Okay then work on one modifier, and the later editor changes its text to "second"
        // instead of adding another.
        Headless::FailNextCall(JA::Builder::interfaceName, "Commit", Annot::inputIsMissing);
        EXPECT_FALSE(user.Apply());
        user.Enter("m_title", "Again");
        user.Apply();
        EXPECT_EQ(Read("m_url"), "first");
        user.Okay();
    });
    AddUrl([&] {
        EXPECT_EQ(Read("m_title"), "Again");
        user.Enter("m_url", "second");
        user.Okay();
    });
    EXPECT_EQ(ModifiersOf(Finish()), TEXT_lines_s { "Again: second" });
    EXPECT_EQ(Count<BUS_MODFR>(), 1u);
}

TEST_F(BusinessModifiers, AreChangedInPlaceAndHandedToTheCaller)
{
    BUS_MODFR* modifier = BUS_MODFR::Create(part, BUS_MODFR_revision);
    PMIUI::BusinessModifierData data;
    user.Open("Quor::PMIUI::UICompRevisionBusinessModifier", modifier, &data);
    user.Enter("m_revision", "C");
    user.Okay();

    // The caller gets back the tag of the modifier it passed in, so "C" was written to the
    // existing object.
    ASSERT_EQ(data.GetBusinessModifier(), modifier->GetTag());
    EXPECT_EQ(modifier->AskText(), "C");
    EXPECT_EQ(Count<BUS_MODFR>(), 1u);
}

TEST_F(BusinessModifiers, OfAnUnknownNameAreAnError)
{
    SMSP::AttributeClass odd = *SMSP::FindAttributeClass(kz_general_note_attribute);
    odd.name = "odd";
    odd.modifiers = { "no_such_modifier" };
    const SMSP::AttributeClassRegistrant offered(odd);
    OpenUserDefined("odd");

    // The unknown name still gets an item in the cascade; the failure comes when that item is run.
    EXPECT_FALSE(user.RunMenuItem(&OpenCascade().at(0)));
    EXPECT_EQ(MessageLog::Get().AskShown().back().code, 3330004);
}

}

}
