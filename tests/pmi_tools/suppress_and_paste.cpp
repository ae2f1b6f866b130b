/*
 * Checks the suppression of PMI and the two ways to paste them, as an independent object or as a
 * further display instance of the same PMI. The suppression tests go through the dialog and then
 * ask whether the notes are displayed in the view. The paste tests fill the clipboard, paste, and
 * then edit or delete one side to see what the other side shares with it. Symbols inside a text
 * get tests of their own, since they have to live as long as something still shows the text.
 * Several tests change the displayed or the work part on the way, and the counts follow the work
 * part.
 */
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/blocks/symbol/symbol_browser.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/direction_fields.h"
#include "host/controls/expression_field.h"
#include "host/controls/text_field.h"
#include "host/drawing/sheets.h"
#include "host/geometry/coordinate_systems.h"
#include "host/part/occurrences.h"
#include "host/pmi/attribute/attribute.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/stacks.h"
#include "host/pmi/tools/copies.h"
#include "host/pmi/tools/part_link.h"
#include "host/pmi/tools/suppression.h"
#include "host/selection/preselection.h"
#include "tests/pmi_tools/tool_test.h"

namespace Quor::Tests {

namespace {

using Method = PMI::SuppressPMIBuilder::Method;

class Suppress : public ToolTest {
protected:
    void OpenOn(const std::vector<Tag>& selected)
    {
        Headless::Preselect(selected);
        user.Open("Quor::PMIUI::UICompSuppressPMI");
    }

    static void GiveContext(Tag note, Annot::Context::Type type)
    {
        // A new context replaces the one before, so a test can call this again on the same note
        // with another type.
        Annotation(note).context = OM::NewObject<Annot::Context>();
        Annotation(note).context->type = type;
    }

    bool IsInView(Tag note) const { return DSS_IIF_is_displayed_in_a_view(note, view); }

    const Tag first = Note("FIRST"), second = Note("SECOND");
};

TEST_F(Suppress, ByEachMethod)
{
    EXP_expression* own = EXP_expression::Create(part, "finished", 1);
    const struct {
        Method method;
        bool areShown;
        int expressions;
    } rows[] {
        { Method::manual, false, 0 },
        { Method::none, true, 0 },
        { Method::expressionForEach, true, 2 },
        { Method::sharedExpression, false, 1 },
        { Method::selectedExpression, true, 1 },
    };
    for (const auto& [method, areShown, count] : rows) {
        SCOPED_TRACE(method);
        OpenOn({ first, second });
        user.Choose("m_suppressionMethod", method);
        if (method == Method::selectedExpression) {
            // Without a chosen expression Okay is refused and the dialog stays open, so the choice
            // can follow in the same dialog.
            EXPECT_FALSE(user.Okay());
            ASSERT_TRUE(user.Control<UICOMP_expression>("m_selectExpression").user_choose(own));
        }
        user.Okay();
        EXPECT_TRUE(IsInView(first) == areShown && IsInView(second) == areShown);

        std::set expressions { PMI::PmiObject::Find(first)->GetSuppressingExpression(),
            PMI::PmiObject::Find(second)->GetSuppressingExpression() };
        // Methods without an expression give nullptr for both notes, which must not count. Equal
        // pointers merge in the set, so a shared expression counts once and separate ones count
        // twice.
        expressions.erase(nullptr);
        ASSERT_EQ(std::ssize(expressions), count);
        for (EXP_expression* expression : expressions)
            expression->SetValue(!areShown);
        UPDATE_do_update_no_message();
        EXPECT_EQ(IsInView(first), count > 0 ? !areShown : areShown);
    }
}

TEST_F(Suppress, TurnsAwayWhatAFeatureOrSketchControlsAndWhatStandsOnIt)
{
    const Tag free = Note("FREE");
    PMI::PmiStackManager::Stack(second, first);
    const std::pair<Annot::Context::Type, std::string> owners[] { { Annot::Context::featurePmi, "a feature dimension" },
        { Annot::Context::sketch, "a sketch dimension" } };
    for (const auto& [context, kind] : owners) {
        GiveContext(first, context);
        // Both notes are preselected, and first has to be dropped without taking free along. Next,
        // second is refused although it has no such context itself, because it is stacked on
        // first.
        OpenOn({ first, free });
        EXPECT_TRUE(LastMessage().starts_with("The selected PMI is " + kind)) << LastMessage();
        user.Pick("m_selectPMIObjects", second);
        EXPECT_TRUE(LastMessage().starts_with("The selected PMI is stacked on " + kind)) << LastMessage();
        EXPECT_EQ(Picked("m_selectPMIObjects"), std::vector { free });
        EXPECT_FALSE(user.Pick("m_selectPMIObjects", faces[0]));
        user.Cancel();
    }
}

TEST_F(Suppress, AsksBeforeItBreaksTheTieToALegacyExpression)
{
    // This refers to the field itself, so the checks below read the current state of first, also
    // when second is the one picked.
    auto& isTied = PMI::PmiObject::Find(first)->hasLegacyExpression;
    isTied = true;
    PMI::PmiStackManager::Stack(second, first);

    for (const auto& [picked, key] : { std::pair { first, '4' }, { second, '5' } }) {
        OpenOn({ picked });
        // No answer is queued yet, so the question is not agreed to: the note is not taken and the
        // tie stays. The last character of the key tells the question about the PMI itself from
        // the one about the PMI below it.
        EXPECT_EQ(MessageLog::Get().AskShown().back().key.back(), key);
        EXPECT_TRUE(Picked("m_selectPMIObjects").empty() && isTied);

        MessageLog::Get().Queue(UIFW_RESULT_okay);
        user.Pick("m_selectPMIObjects", picked);
        EXPECT_EQ(Picked("m_selectPMIObjects"), std::vector { picked });
        EXPECT_FALSE(isTied);
        // The tie is broken as soon as the pick is agreed to, and Cancel has to restore it. The
        // second round depends on that, as it starts from a tied first.
        user.Cancel();
        EXPECT_TRUE(isTied);
    }
}

TEST_F(Suppress, OnlyWhatBelongsToTheWorkPart)
{
    PMI::PmiObject::Find(second)->inherited = true;
    const Tag assembly = Headless::CreatePart("assembly"), component = Headless::AddComponent(assembly, part);
    PART_set_displayed_part(assembly);
    Headless::CreateView();
    for (const Tag workOccurrence : { NULL_TAG, component }) {
        // Cancel ends the dialog of the previous round before the context changes under it. The
        // last round is not cancelled, so the Okay after the loop works on its pick.
        user.Cancel();
        CONTEXT_set_work_occ(workOccurrence);
        PMI::IPMIDesignInContextManager::SetDesignInContext(workOccurrence);
        OpenOn({});
        const auto pick = [&](Tag note) {
            return user.Pick("m_selectPMIObjects", OCC_ask_occ_of_proto_in_part_occ(note, component));
        };
        // With no work occurrence the assembly is the work part, and a note of its component is
        // refused. The inherited note is refused in both rounds.
        EXPECT_EQ(pick(first), workOccurrence == component);
        EXPECT_FALSE(pick(second));
    }
    user.Okay();
    EXPECT_FALSE(IsInView(first));
}

class PasteSpecial : public ToolTest {
protected:
    static std::vector<ANNOT_annotation*> All()
    {
        // The result depends on the current work part, so the same call counts other annotations
        // once a test displays another part or works in a component.
        return OM::AskObjectsOfPart<ANNOT_annotation>(CONTEXT_ask_work_part());
    }

    Tag NoteWithSymbol()
    {
        const Tag note = Note("VALVE ");
        user.Open(noteDialog, &Annotation(note));
        user.Choose("m_text/m_textblock/m_category", AnnotUI::UICompTextWithSymbols::categoryCustomSymbol);
        EXPECT_TRUE(user.Control<ToolingUI::ReuseBrowseViewDialog>("m_text/m_textblock/m_reuseLibraryBrowser")
                        .user_select("/symbols/pump.prt", ""));
        user.Press("m_text/m_textblock/m_insertCustomSymbol");
        user.Okay();
        return note;
    }

    std::size_t CountSymbols() const
    {
        // Deletions that were merely logged take effect in this update, so it has to come before
        // the count.
        UPDATE_do_update_no_message();
        return OM::AskObjectsOfPart<Annot::BaseUserSymbol>(part).size();
    }
};

TEST_F(PasteSpecial, MakesAnInstanceThatFollowsAnEditAndAnObjectThatDoesNot)
{
    const Tag note = Note("OLD"), front = Headless::CreateView("Front");
    // The face is no PMI and has to be passed over, so two pastes bring the count from one to
    // three.
    PMI::CutCopyPaste::CopyToClipboard({ note, faces[0] });
    Paste(asObject);
    UI_VIEW_change_to_work_view(front);
    Paste(asInstance);
    ASSERT_EQ(All().size(), 3u);
    const Tag object = All()[1]->GetTag(), instance = All()[2]->GetTag();
    EXPECT_TRUE(DSS_IIF_is_displayed_in_a_view(instance, front) && !DSS_IIF_is_displayed_in_a_view(instance, view));

    Rewrite(note, "NEW");
    EXPECT_EQ(TextOf(instance), "NEW");
    EXPECT_EQ(TextOf(object), "OLD");
    Rewrite(object, "OWN");
    EXPECT_EQ(TextOf(note), "NEW");

    PMI::CutCopyPaste::CopyToClipboard({ note, instance });
    Paste(asObject);
    EXPECT_EQ(OM::AskObjectsOfPart<PMI::PmiObject>(part).size(), 3u) << "two instances of one PMI give one copy";
}

// It decides where they lie.
TEST_F(PasteSpecial, InstancesOfARegionOrCenterlineShareTheirPlane)
{
    const std::pair<const char*, std::function<void()>> kinds[] {
        { "Quor::PMIUI::UICompRegion",
            [&] {
                user.Pick("m_origin", Headless::CreatePoint({ 30, 20, 0 }));
            } },
        { "Quor::PMIUI::UICompCenterMark",
            [&] {
                user.Pick("m_objects", Headless::CreateArc({ 30, 20, 0 }, 5));
            } },
    };
    for (const auto& [dialog, pick] : kinds) {
        SCOPED_TRACE(dialog);
        // Annotations of the kind before stay in the part. The original of this round is therefore
        // found at index before, and its instance at before + 1.
        const std::size_t before = All().size();
        user.Open(dialog);
        pick();
        user.Okay();
        PMI::CutCopyPaste::CopyToClipboard({ All().at(before)->GetTag() });
        UI_VIEW_change_to_work_view(Headless::CreateView(dialog));
        Paste(asInstance);
        user.Open(dialog, All().at(before));
        // An x axis of (1, 0, 0) and a y axis of (0, 0, 1) give the normal (0, -1, 0). The check
        // takes the absolute y of the third row, so the side that the plane faces does not matter.
        const Tag front = Headless::CreateCoordinateSystem(Headless::CreateXform({}, { 1, 0, 0 }, { 0, 0, 1 }));
        ASSERT_TRUE(user.Control<UICOMP_coord_system>("m_plane/m_userDefinedCSYS").user_pick(front));
        user.Okay();
        const ANNOT_annotation &first = *All().at(before), &second = *All().at(before + 1);
        EXPECT_NEAR(std::abs(Row(first.GetOrientation(), 2).y), 1, 1e-9);
        EXPECT_EQ(first.GetOrientation(), second.GetOrientation());
    }
}

TEST_F(PasteSpecial, ShowsAnInstanceInItsOwnPartWhereverTheUserWorks)
{
    PMI::CutCopyPaste::CopyToClipboard({ Note("NOTE") });
    Drawing::AddSheet(part, "Sheet", PART_millimetres, 297, 420);
    Paste(asInstance);

    const Tag assembly = Headless::CreatePart("assembly"), component = Headless::AddComponent(assembly, part);
    PART_set_displayed_part(assembly);
    Headless::CreateView();
    // The component becomes the work part while the assembly stays displayed. All() then counts in
    // the part of the note: the original and one instance from each paste.
    CONTEXT_set_work_occ(component);
    Paste(asInstance);
    ASSERT_EQ(All().size(), 3u);
    for (const ANNOT_annotation* instance : All())
        EXPECT_TRUE(DSS_IIF_is_displayed_in_a_view(instance->GetTag(), view));
}

TEST_F(PasteSpecial, CopiesAnAttributeWithItsModifiers)
{
    user.Open("Quor::PMIUI::UICompPmiString");
    Finish();
    ASSERT_EQ(All().size(), 1u);
    SMSP_ATT* source = AskAttributeOf(All()[0]->GetTag());
    source->modifiers.Append(BUS_MODFR::Create(part, BUS_MODFR_url));
    source->modifiers.GetNth(0)->SetText("lot.html");

    PMI::CutCopyPaste::CopyToClipboard({ All()[0]->GetTag() });
    Paste(asObject);
    // Deleting the source attribute also removes its annotation, so the one that is left is the
    // copy. Its modifier has to be its own to be read after this.
    UPDATE_delete_objects_immediately({ source->GetTag() });
    ASSERT_EQ(All().size(), 1u);
    EXPECT_EQ(AskAttributeOf(All()[0]->GetTag())->modifiers.GetNth(0)->AskText(), "lot.html");
    user.Open("Quor::PMIUI::UICompPmiString", All()[0]);
    user.Okay();
}

TEST_F(PasteSpecial, KeepsTheSymbolsOfATextWhenTheOriginalGoes)
{
    const Tag note = NoteWithSymbol();
    PMI::CutCopyPaste::CopyToClipboard({ note });
    // The owner has to be asked for now, as the tag of the note is of no use once the note is
    // deleted.
    const Tag pmi = PMI_ask_owner(note);
    Paste(asObject);
    Paste(asInstance);
    // One symbol belongs to the source PMI and one to the pasted object. The instance shares the
    // symbol of its PMI and adds none.
    EXPECT_EQ(CountSymbols(), 2u);
    UPDATE_delete_objects_immediately({ note });
    EXPECT_EQ(CountSymbols(), 2u) << "the other instance shows it";
    UPDATE_delete_objects_immediately({ pmi });
    EXPECT_EQ(CountSymbols(), 1u);
}

TEST_F(PasteSpecial, TheSymbolsOfATextGoWithItsLastInstanceAndNotWithALinkedCopy)
{
    const Tag note = NoteWithSymbol(), other = Headless::CreatePart("other");
    PART_set_displayed_part(other);
    Headless::CreateView();
    PMI::PmiObject* copy = PMI::KovaLink::Create(*PMI::PmiObject::Find(note), other, {}, PMI::KovaLink::body)->copy;
    // The copy is confirmed once in the dialog before it is deleted, so that neither the edit nor
    // the deletion may touch the symbol in the source part.
    user.Open(noteDialog, copy->displayInstances.GetNth(0));
    user.Okay();
    UPDATE_delete_objects_immediately({ copy->GetTag() });
    EXPECT_EQ(CountSymbols(), 1u);
    EXPECT_FALSE(PMI::KOVA::IsKOVALinked(note));

    PART_set_displayed_part(part);
    PMI::CutCopyPaste::CopyToClipboard({ note });
    Paste(asObject);
    // Only the display instances are logged for deletion. CountSymbols runs the update, and the
    // symbols of both texts have to go with the last instance that showed them.
    for (const PMI::PmiObject* pmi : OM::AskObjectsOfPart<PMI::PmiObject>(part))
        UPDATE_log_entity_to_delete(pmi->displayInstances.GetNth(0)->GetTag());
    EXPECT_EQ(CountSymbols(), 0u);
}

TEST_F(PasteSpecial, ALinkedCopyKeepsTheSymbolsOfItsTextWhenItsSourceGoes)
{
    const Tag note = NoteWithSymbol(), other = Headless::CreatePart("other");
    PART_set_displayed_part(other);
    Headless::CreateView();
    PMI::PmiObject* copy = PMI::KovaLink::Create(*PMI::PmiObject::Find(note), other, {}, PMI::KovaLink::body)->copy;
    user.Open(noteDialog, copy->displayInstances.GetNth(0));
    user.Okay();
    // The source part is closed rather than the note deleted, so the copy can no longer get its
    // symbol from there.
    Headless::ClosePart(part);
    UPDATE_do_update_no_message();
    EXPECT_EQ(OM::AskObjectsOfPart<Annot::BaseUserSymbol>(other).size(), 1u);

    // Pasting copies only the symbols that the text still holds.
    PMI::CutCopyPaste::CopyToClipboard({ copy->displayInstances.GetNth(0)->GetTag() });
    Paste(asObject);
    EXPECT_EQ(OM::AskObjectsOfPart<Annot::BaseUserSymbol>(other).size(), 2u);
}

TEST_F(PasteSpecial, LeavesAloneWhatIsGoneOrBelongsToAnotherPart)
{
    const Tag kept = Note("KEPT"), deleted = Note("DELETED");
    PMI::CutCopyPaste::CopyToClipboard({ deleted });
    UPDATE_delete_objects_immediately({ deleted });
    // The clipboard still names the deleted note; pasting it has to add nothing, which leaves KEPT
    // alone in the part.
    Paste(asObject);
    EXPECT_EQ(All().size(), 1u);

    PART_set_displayed_part(Headless::CreatePart("other"));
    Headless::CreateView();
    PMI::CutCopyPaste::CopyToClipboard({ Note("OWN"), kept });
    // OWN could have been pasted here, but kept lies in another part, and the count of one shows
    // that the whole paste is refused.
    EXPECT_FALSE(Paste(asInstance));
    EXPECT_EQ(LastMessage(), "A display instance can only be pasted into the part that holds its PMI.");
    EXPECT_EQ(All().size(), 1u);

    // The refused paste left its dialog open, so it is closed before the displayed part changes.
    // The clipboard keeps its content, which now meets a part in inches.
    user.Cancel();
    PART_set_displayed_part(Headless::CreatePart("imperial", PART_inches));
    Headless::CreateView();
    EXPECT_FALSE(Paste(asObject));
    EXPECT_EQ(LastMessage(), "A PMI cannot be pasted into a part with other units.");
    EXPECT_TRUE(All().empty());
}

}

}
