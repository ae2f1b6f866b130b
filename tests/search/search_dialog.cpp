/*
 * Drives the PMI search dialog as a user would: add criteria on their detail pages, run the
 * search, select matches and save them as a model view. The detail page opens from within the
 * search dialog, so what is to be done there is queued before the button is pressed. The tests
 * check that list rows and criteria stay in step, that highlighting ends when it should, and that
 * saved views keep criteria of their own. Other tests place the notes in components or linked
 * copies, where a match may have several occurrences or none that can be shown.
 */
#include "host/annotation/text/text_with_symbols_builder.h"
#include "host/controls/toggles.h"
#include "host/display/highlighting.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/user_attributes.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/pmi_views.h"
#include "host/pmi/search/search_view.h"
#include "host/pmi/tools/part_link.h"
#include "pmi/search/PMIUI_UICompSearchModelView.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

using Headless::IsHighlighted;
using Headless::OverrideColour;
using PMI::PmiObject;
using PMI::SearchModelView;
using Texts = std::vector<UString>;

constexpr const char* criteria = "m_criteriaList";
constexpr const char* details = "m_searchCriteriaDetailButton";
constexpr const char* search = "m_executeSearch";
constexpr const char* save = "m_saveAsModelView";

class PmiSearch : public AnnotationTest {
protected:
    // The geometry is optional. Where it is given, a selected match must colour it too.
    Tag MakeNote(const char* text, Tag geometry = NULL_TAG)
    {
        user.Open("Quor::PMIUI::UICompPmiNote");
        user.Enter(noteText, text);
        if (geometry)
            user.Pick(associatedObjects, geometry);
        return Finish()->GetTag();
    }

    // Without a view the dialog starts a new search; with a saved search view it starts from that
    // view's criteria.
    void OpenSearch(OM::MethodicObject* view = nullptr) { user.Open("Quor::PMIUI::UICompSearchModelView", view); }
    // Tells the two kinds of rows apart: the type is free on the New row and fixed once a
    // criterion has been confirmed.
    bool CanChooseType() const { return user.Control("m_pmiType").CanTakeInput(); }
    UICOMP_list_box& MatchList() const { return user.Control<UICOMP_list_box>("m_matchingPMI"); }
    // Rows count from zero. A failed assertion leaves this helper only, and the test itself goes
    // on.
    void SelectMatches(const std::vector<int>& rows) const { ASSERT_TRUE(MatchList().user_select(rows)); }
    Texts Matches() const { return MatchList().ask_items(); }
    SearchModelView* WorkView() const { return OM::TagToTypedPointer<SearchModelView>(DSS_VIEW_ask_work_view()); }
    // Counts the criterion objects in the part itself, so one left behind by a cancelled page or a
    // deleted row would show here though no list names it.
    std::size_t CountCriteria() const { return OM::AskObjectsOfPart<PMI::SearchCriteria>(part).size(); }

    // The act is queued first because the button opens the page and returns after it has closed;
    // queued later, it would come too late. That is also why the act may be captured by reference.
    // If it does not press OK, nothing is confirmed.
    void OnPage(const std::function<void()>& act)
    {
        MessageLog::Get().Queue([&](ScriptedUser&) { act(); });
        user.Press(details);
    }

    // Works on the selected row: on New it adds a criterion, on another row it changes the one
    // that is there.
    void AskForText(const char* text)
    {
        OnPage([&] {
            user.Switch("m_byText", true);
            user.Choose("m_textType", "Contains");
            user.Enter("m_text", text);
            user.Okay();
        });
    }

    // The New row is the last, and each confirmed criterion is put above it, so its index is asked
    // for afresh on every pass: 0 at first, 1 after one criterion.
    void AddCriteria(const std::vector<const char*>& texts)
    {
        for (const char* text : texts) {
            user.Select(criteria, static_cast<int>(user.Control<UICOMP_list>(criteria).AskShownRows().size()) - 1);
            EXPECT_TRUE(CanChooseType());
            user.Choose("m_pmiType", PMI_TYPE_note);
            AskForText(text);
        }
    }

    // Leaves the dialog open, so the tests can go on to select matches or save.
    void Search(const std::vector<const char*>& texts, int scope = PMI::SearchPmiBuilder::workPart)
    {
        OpenSearch();
        AddCriteria(texts);
        user.Choose("m_searchScope", scope);
        user.Press(search);
    }

    void SaveAs(const char* name)
    {
        user.Enter("m_modelViewName", name);
        user.Press(save);
    }

    // Reads without confirming, so the criterion stays as it is. The text is filled in by the act,
    // which has run by the time OnPage returns.
    UString ReadPageOfRow(int row, const char* field = "m_text")
    {
        UString text;
        user.Select(criteria, row);
        OnPage([&] { text = user.Control<UICOMP_string>(field).ask_value(); });
        return text;
    }

    // Joins the two columns with a bar, as in "Criteria 1|Note". The New row has no type, so
    // nothing follows its bar. Null entries in the list are skipped.
    Texts Rows() const
    {
        Texts rows;
        const auto& list = user.Control<UICOMP_list>(criteria);
        for (const UICOMP* row : list.ask_comps())
            if (row)
                rows.push_back(list.GetItemText(row).at(0) + "|" + list.GetItemText(row).at(1));
        return rows;
    }

    // Taken when the fixture is built, before a saved search can become the work view in its
    // place.
    const Tag top = DSS_VIEW_ask_work_view();
};

TEST_F(PmiSearch, ListsAConfirmedCriterionAboveNewAndForgetsACancelledOne)
{
    OpenSearch();
    user.Choose("m_pmiType", PMI_TYPE_note);
    EXPECT_STREQ(user.Control(details).ask_title(), "Note Details");
    // The page is left without OK, so there must be neither a row nor a criterion object in the
    // part, and nothing to search by.
    OnPage([] {});
    EXPECT_EQ(Rows(), Texts { "##64New|" });
    EXPECT_EQ(CountCriteria(), 0u);
    EXPECT_FALSE(user.Press(search));
    user.Select(criteria, 0);
    EXPECT_FALSE(user.Delete(criteria));

    AskForText("A");
    EXPECT_EQ(Rows(), (Texts { "Criteria 1|Note", "##64New|" }));
    EXPECT_FALSE(CanChooseType());
    user.Press(search);
    EXPECT_FALSE(user.Press(save)) << "nothing was found";

    // The type chosen on the New row must not rub off on the confirmed criterion: selecting row 0
    // brings its Note title back.
    user.Select(criteria, 1);
    user.Choose("m_pmiType", PMI_TYPE_datum_target);
    user.Select(criteria, 0);
    EXPECT_STREQ(user.Control(details).ask_title(), "Note Details");
    user.Delete(criteria);
    EXPECT_TRUE(CanChooseType());
    EXPECT_FALSE(user.Press(search));
    AskForText("B");
    // The view was never saved, so closing the dialog has to take its criterion out of the part
    // again.
    user.Okay();
    EXPECT_EQ(CountCriteria(), 0u);
}

// Rows are named by their position, so after a deletion the names close up and no longer tell
// which criterion is which. Hence the pages are opened and their texts read.
TEST_F(PmiSearch, OpensTheRightCriterionAfterADeletionAndItsUndo)
{
    OpenSearch();
    AddCriteria({ "A", "B", "C" });
    user.Select(criteria, 1);
    user.Delete(criteria);
    EXPECT_EQ(Rows(), (Texts { "Criteria 1|Note", "Criteria 2|Note", "##64New|" }));
    user.Undo();
    EXPECT_EQ(Rows(), (Texts { "Criteria 1|Note", "Criteria 2|Note", "Criteria 3|Note", "##64New|" }));
    EXPECT_EQ(ReadPageOfRow(1), "B");
    EXPECT_EQ(ReadPageOfRow(2), "C");

    user.Select(criteria, 1);
    user.Delete(criteria);
    EXPECT_EQ(ReadPageOfRow(1), "C");
    AddCriteria({ "D" });
    EXPECT_EQ(Rows(), (Texts { "Criteria 1|Note", "Criteria 2|Note", "Criteria 3|Note", "##64New|" }));
    EXPECT_EQ(ReadPageOfRow(2), "D");
}

// The numbers in the list count all notes, found or not: the suppressed one is the first and PAINT
// the second, so the matches are 3 and 4.
TEST_F(PmiSearch, HighlightsASelectedMatchWithItsGeometryUntilSomethingElseHappens)
{
    PmiObject::Find(MakeNote("GRIND, suppressed"))->suppressed = true;
    MakeNote("PAINT");
    const Tag grind = MakeNote("GRIND", face);
    MakeNote("POLISH");
    // Each of these must take the highlight away, whether it closes the dialog or leaves it open.
    const std::function<void()> endings[] {
        [&] { SelectMatches({ 1 }); },
        [&] { user.Press(search); },
        [&] { AskForText("OTHER"); },
        [&] { user.Undo(); },
        [&] { user.Okay(); },
        [&] { user.Cancel(); },
    };
    // Has to be a reference, since the message works out the number of the ending from its address
    // in the array.
    for (const auto& end : endings) {
        Search({ "GRIND", "POLISH" });
        EXPECT_EQ(Matches(), (Texts { "Note (3)", "Note (4)" }));
        SelectMatches({ 0 });
        EXPECT_TRUE(IsHighlighted(grind) && OverrideColour(face));
        end();
        EXPECT_FALSE(IsHighlighted(grind) || OverrideColour(face)) << "ending " << &end - endings;
    }
    EXPECT_EQ(TakeMessages(), Texts());
}

TEST_F(PmiSearch, KnowsItsRowsWhenOthersDeleteAMatch)
{
    const Tag first = MakeNote("GRIND"), second = MakeNote("POLISH");
    Search({ "GRIND", "POLISH" });
    // Deleted behind the dialog's back while it is listed. Both rows must remain selectable, and
    // the second must still lead to its own note.
    OM_delete_object(TAG_ask_pointer_of_tag(first));
    SelectMatches({ 0, 1 });
    EXPECT_TRUE(IsHighlighted(second));
}

TEST_F(PmiSearch, ReportsEachMatchThatItCannotHighlightUnderItsReason)
{
    const Tag hidden = MakeNote("GRIND"), elsewhere = MakeNote("GRIND"), twice = MakeNote("GRIND");
    const Tag second = MakeNote("GRIND");
    // The display instance of the fourth note is handed to the third, which then has two: its own
    // in the work view and one that is moved to the other view below.
    PmiObject::Find(second)->displayInstances.Detach(0);
    PmiObject::Find(twice)->AddDisplayInstance(*OM::TagToTypedPointer<ANNOT_annotation>(second));
    gt314(&hidden);
    const Tag side = Headless::CreateView("Side");
    for (const Tag instance : { elsewhere, second })
        OM::TagToTypedPointer<ANNOT_annotation>(instance)->SetView(side);

    Search({ "GRIND" });
    SelectMatches({ 0, 1, 2 });
    // The third note is not reported, because one of its instances can be highlighted; the other
    // must stay as it is.
    EXPECT_EQ(TakeMessages(),
        Texts { "The work part was searched for:\n    Note\n"
                "PMI that are not visible in the work view:\n    Note (1)\n    Note (2)" });
    EXPECT_TRUE(IsHighlighted(twice));
    EXPECT_FALSE(IsHighlighted(hidden) || IsHighlighted(elsewhere) || IsHighlighted(second));

    user.Cancel();
    PART_set_displayed_part(Headless::CreatePart("other"));
    OpenSearch();
    // This PMI has no display instance and lies outside the work part as well. It is reported
    // under the first reason only, so each PMI is named once.
    const Tag bare = PmiObject::Create(part, PMI_TYPE_datum_target)->GetTag();
    OM::TagToTypedPointer<PmiObject>(bare)->SetUserName("Pad");
    OM::Cast<PMIUI::UICompSearchModelView>(user.AskDialog())
        ->HighlightPmisAndDisplayPmisInforInTextWindow({ PMI_ask_owner(twice), bare }, {}, {});
    EXPECT_EQ(TakeMessages(),
        Texts { "PMI that have no display instance:\n    Pad in bracket\n"
                "PMI that are not in the work part:\n    Note (3) in bracket" });
}

TEST_F(PmiSearch, FindsPmiOfComponentsAtEveryDepthAndHighlightsEachOccurrence)
{
    const Tag note = MakeNote("GRIND", face);
    // The bracket is in the door twice, once directly and once inside the hinge, so its note has
    // two occurrences there, at different depths.
    const Tag hinge = Headless::CreatePart("hinge"), door = Headless::CreatePart("door");
    const Tag bracket = Headless::AddComponent(door, part);
    Headless::AddComponent(hinge, part);
    Headless::AddComponent(door, hinge);
    PART_set_displayed_part(door);
    Headless::CreateView();

    Search({ "GRIND" });
    EXPECT_EQ(Matches(), Texts());
    // The note is listed once for both occurrences, but selecting it must highlight the two of
    // them, and likewise their faces.
    Search({ "GRIND" }, PMI::SearchPmiBuilder::workPartAndComponents);
    EXPECT_EQ(Matches(), Texts { "Note (1) in bracket" });
    EXPECT_FALSE(user.Press(save)) << "no match is the work part's own";
    SelectMatches({ 0 });
    const std::vector<Tag> notes = OCC_ask_occurrences_of_entity(note), faces = OCC_ask_occurrences_of_entity(face);
    EXPECT_EQ(std::ranges::count_if(notes, IsHighlighted), 2);
    EXPECT_EQ(std::ranges::count_if(faces, OverrideColour), 2);
    EXPECT_EQ(TakeMessages(), Texts());
    user.Okay();
    EXPECT_FALSE(std::ranges::any_of(notes, IsHighlighted) || std::ranges::any_of(faces, OverrideColour));

    // Now the bracket is the work part while the door is still displayed. The search finds the
    // note again, but it can be neither highlighted nor saved, and the message has to say why.
    CONTEXT_set_work_occ(bracket);
    Search({ "GRIND" });
    SelectMatches({ 0 });
    EXPECT_FALSE(user.Press(save) || IsHighlighted(note) || std::ranges::any_of(notes, IsHighlighted));
    EXPECT_NE(TakeMessages().at(0).find("while a component is the work part:\n    Note (1)", 0), UString::npos);
}

// The attribute belongs to the source's part, not to the door, so the linked copy is found by
// STEEL only if its text is resolved where the source stands.
TEST_F(PmiSearch, FindsALinkedCopyByWhatItsSourceRefersToAndColoursTheComponentsFace)
{
    Headless::SetAttribute(part, "STOCK", "STEEL");
    const Tag source = MakeNote(Annot::TextWithSymbolsBuilder::GetReferenceText(part, "STOCK").utf8_str(), face);
    const Tag door = Headless::CreatePart("door"), bracket = Headless::AddComponent(door, part);
    PART_set_displayed_part(door);
    Headless::CreateView();
    PMI::KovaLink::Create(*PmiObject::Find(source), door, {}, PMI::KovaLink::body);

    Search({ "STEEL" });
    SelectMatches({ 0 });
    // The colour belongs on the face as it occurs in the component, not on the face of the part
    // itself.
    EXPECT_TRUE(OverrideColour(OCC_ask_occ_of_proto_in_part_occ(face, bracket)));
    user.Cancel();
    EXPECT_FALSE(OverrideColour(OCC_ask_occ_of_proto_in_part_occ(face, bracket)));
}

TEST_F(PmiSearch, SavesAViewThatShowsTheMatchesAndKeepsItsOwnCriteria)
{
    const Tag grind = MakeNote("GRIND"), paint = MakeNote("PAINT"), polish = MakeNote("POLISH");
    // Returns those of the three notes that the view holds, in the order of making.
    const auto shown = [&](const OM::Object* view) {
        std::vector<Tag> notes { grind, paint, polish };
        std::erase_if(notes, [=](Tag note) { return !VIEW_has_object(view->GetTag(), note); });
        return notes;
    };
    Search({ "GRIND", "POLISH" });
    user.Press(save);
    SearchModelView* first = WorkView();
    ASSERT_TRUE(first);
    EXPECT_EQ(first->GetUserName(), "PMI Search");
    EXPECT_EQ(shown(first), (std::vector { grind, polish }));
    EXPECT_EQ(shown(TAG_ask_pointer_of_tag(top)).size(), 3u);
    EXPECT_EQ(Rows(), (Texts { "Criteria 1|Note", "Criteria 2|Note", "##64New|" }));
    user.Cancel();

    OpenSearch(first);
    user.Select(criteria, 0);
    // Editing a criterion must empty the list of matches, since they no longer answer what is
    // asked; another search fills it again.
    AskForText("PAINT");
    EXPECT_EQ(Matches(), Texts());
    user.Press(search);
    SaveAs("Coats");
    EXPECT_EQ(user.Control<UICOMP_string>("m_modelViewName").ask_value(), "Coats") << "it is back on the new view";
    // From here on the dialog works on Coats, so deleting and saving under the same name must
    // change that view without a question.
    user.Select(criteria, 1);
    user.Delete(criteria);
    user.Press(search);
    user.Press(save);
    user.Okay();
    EXPECT_EQ(shown(WorkView()), std::vector { paint });
    // Two criteria belong to the first view and one to Coats. Editing on the way must have worked
    // on copies, and the deleted one must be gone.
    EXPECT_EQ(CountCriteria(), 3u);

    OpenSearch(first);
    EXPECT_EQ(ReadPageOfRow(0), "GRIND");
    EXPECT_EQ(TakeMessages(), Texts());
    OpenSearch();
    EXPECT_EQ(Rows(), Texts { "##64New|" });
    OpenSearch(OM::TagToTypedPointer<VIEW_base>(top));
    EXPECT_EQ(user.Control<UICOMP_string>("m_modelViewName").ask_value(), "PMI Search");
}

TEST_F(PmiSearch, SavesUnderNoNameThatIsEmptyOrTakenUnlessTheUserReplacesASearch)
{
    const Tag grind = MakeNote("GRIND");
    MakeNote("PAINT");
    Search({ "GRIND" });
    SaveAs("Found");
    const Tag found = DSS_VIEW_ask_work_view();
    Search({ "PAINT" });
    // Each of these names brings exactly one message and must leave both views as they were. The
    // last one, Found, stays in the field for the save below.
    for (const char* name : { " ", "Top", "Found" }) {
        SaveAs(name);
        EXPECT_EQ(TakeMessages().size(), 1u) << name;
        EXPECT_TRUE(VIEW_has_object(found, grind) && VIEW_has_object(top, grind)) << name;
    }
    // The answer is queued before the save that asks for it. The view is then replaced in place,
    // so the part still has two views.
    MessageLog::Get().Queue(UIFW_RESULT_okay);
    user.Press(save);
    EXPECT_FALSE(VIEW_has_object(found, grind));
    EXPECT_EQ(VIEW_ask_modeling_views_in_part(part).size(), 2u);
}

TEST_F(PmiSearch, SplitsAnOlderFrameCriterionThatNamesSeveralDatums)
{
    PMI::SearchCriteria* stored = PMI::SearchCriteria::Create(part, PMI_TYPE_feature_control_frame);
    user.Open("Quor::PMIUI::UICompSearchCriteriaFeatureControlFrame", stored);
    // The criterion is confirmed on its page first, with a row that counts, and is given its two
    // datums directly afterwards.
    user.Switch("m_byCharacteristic", true);
    user.Okay();
    stored->legacyDatums = Texts { "A", "B" };
    SearchModelView* view = SearchModelView::Create(part, "Old");
    view->criteria.Append(stored);

    OpenSearch(view);
    EXPECT_NE(TakeMessages().at(0).find("have been restructured", 0), UString::npos);
    // Opening the view must make two rows of the one criterion, one for each datum and in their
    // order.
    EXPECT_EQ(ReadPageOfRow(0, "m_datumText"), "A");
    EXPECT_EQ(ReadPageOfRow(1, "m_datumText"), "B");
}

}

}
