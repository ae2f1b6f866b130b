/*
 * Checks the order of model views, navigation to a view, the search for PMI by geometry, and links
 * that copy PMI into another part. The fixtures build on each other: ToolTest gives one part with
 * notes, InAssembly puts that part twice into an assembly, and Linker adds checks of the context
 * that the user should get back. In the assembly a test names an object through Seen, because the
 * dialogs work with the occurrence in a component and not with the object in its part. Much of the
 * checking is about what a dialog leaves behind: the work part, the work view, the selection and
 * what is displayed.
 */
#include "host/blocks/list/explicit_order_base.h"
#include "host/drawing/sheets.h"
#include "host/object_model/undo_log.h"
#include "host/part/occurrences.h"
#include "host/part/part_state.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_views.h"
#include "host/pmi/tools/geometry_query.h"
#include "host/pmi/tools/model_view_order.h"
#include "host/pmi/tools/part_link.h"
#include "host/selection/preselection.h"
#include "host/system/main_window.h"
#include "tests/pmi_tools/tool_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

using PartUI::MultiColumnList;
using Tags = std::vector<Tag>;
using Names = std::vector<UString>;

constexpr const char *currentOrder = "m_currentOrderList", *savedOrders = "m_savedOrderList";

class ExplicitOrder : public ToolTest {
protected:
    void Open() { user.Open("Quor::PMIUI::UICompExplicitOrder", node); }
    void SelectRow(const char* list, int row) { ASSERT_TRUE(user.Control<MultiColumnList>(list).user_select({ row })); }
    MultiColumnList& SavedOrders() const { return user.Control<MultiColumnList>(savedOrders); }
    Names Saved() const { return UI::Comp::BaseExplicitOrder::GetListNames(SavedOrders()); }

    void PressWithName(const char* button, const char* name)
    {
        user.Enter("m_orderName", name);
        user.Press(button);
    }

    const Tag front = Headless::CreateView("Front"), side = Headless::CreateView("Side");
    // The dialog is opened on this navigator row, and so for this part, even when another part is
    // displayed or worked on.
    MVNAV_root_node* node = MVNAV_root_node::Create(part);
};

TEST_F(ExplicitOrder, IsFollowedByTheNavigatorUntilItIsCleared)
{
    PMI::SetActiveSortMethod(part, PMI::ModelViewOrders::byName);
    Open();
    // By name the list starts as Front, Side, Top. Top is cut from row 3 and pasted above row 1,
    // which gives Top, Front, Side. Moving row 2 down then gives Top, Side, Front, the order
    // expected after Okay.
    SelectRow(currentOrder, 3);
    user.Press("m_cut");
    SelectRow(currentOrder, 1);
    user.Press("m_paste");
    SelectRow(currentOrder, 2);
    user.Press("m_down");
    user.Okay();
    EXPECT_EQ(PMI::AskOrderedModelViews(part), (Tags { view, side, front }));

    // A view that the explicit order does not know goes to its end, and a deleted one drops out
    // without disturbing the rest.
    const Tag added = Headless::CreateView("Added");
    UPDATE_delete_objects_immediately({ side });
    EXPECT_EQ(PMI::AskOrderedModelViews(part), (Tags { view, front, added }));

    Open();
    user.Press("m_clearOrder");
    user.Okay();
    EXPECT_EQ(PMI::AskOrderedModelViews(part), (Tags { added, front, view })) << "by name again";
}

TEST_F(ExplicitOrder, IsLeftWhenThePartOfItsRowCloses)
{
    PART_set_displayed_part(Headless::CreatePart("other"));
    Open();
    // The tag is taken while the node still exists. Closing the part destroys the node, so the
    // pointer must not be used after that.
    const Tag row = node->GetTag();
    Headless::ClosePart(part);
    EXPECT_FALSE(user.AskDialog());
    EXPECT_FALSE(TAG_ask_pointer_of_tag(row));
}

TEST_F(ExplicitOrder, IsThatOfThePartInWhoseRowItIsOpened)
{
    // The work part is now the component, while the row still belongs to its parent. The new order
    // has to be stored in the parent, so the search in the work part finds none.
    CONTEXT_set_work_occ(Headless::AddComponent(part, Headless::CreatePart("component")));
    Open();
    // Without a sort by name the list starts as view, front, side, so moving row 3 up gives view,
    // side, front.
    SelectRow(currentOrder, 3);
    user.Press("m_up");
    user.Press("m_save");
    user.Okay();
    EXPECT_EQ(PMI::AskOrderedModelViews(part), (Tags { view, side, front }));
    EXPECT_EQ(PMI::ExplicitOrderUtils::CheckIfOrderNameExists(part, "NewOrder#1"), 0);
    EXPECT_TRUE(OM::AskObjectsOfPart<PMI::ModelViewOrders>(CONTEXT_ask_work_part()).empty());
}

TEST_F(ExplicitOrder, TakesNoSheetForTheModelViewOfItsName)
{
    UPDATE_delete_objects_immediately({ side });
    // The sheet and the model view share a name. If the order were resolved by name alone, the
    // sheet could take the place of the view.
    Drawing::AddSheet(part, "Other", PART_millimetres, 297, 420);
    const Tag other = Headless::CreateView("Other");
    Open();
    SelectRow(currentOrder, 3);
    user.Press("m_up");
    user.Okay();
    EXPECT_EQ(PMI::AskOrderedModelViews(part), (Tags { view, other, front }));
}

TEST_F(ExplicitOrder, IsSavedRenamedAndActivated)
{
    Open();
    EXPECT_FALSE(PART_is_user_modified(part));
    // The first save keeps view, front, side under the proposed name NewOrder#1. The move then
    // gives view, side, front, which is saved as NewOrder#3.
    user.Press("m_save");
    SelectRow(currentOrder, 3);
    user.Press("m_up");
    PressWithName("m_save", "NewOrder#3");
    user.Okay();
    EXPECT_TRUE(PART_is_user_modified(part)) << "it should be saved";

    Open();
    EXPECT_EQ(Saved(), (Names { "NewOrder#1", "NewOrder#3" }));
    EXPECT_EQ(SavedOrders().GetCellText(2, 1), "ok_sc");
    user.Choose("m_tabs", "Saved Orders");
    SelectRow(savedOrders, 1);
    PressWithName("m_rename", "NewOrder#3");
    EXPECT_EQ(Saved(), (Names { "NewOrder#1", "NewOrder#3" })) << "the active order's name is taken too";
    // NewOrder#1 is still selected. It moves below NewOrder#3, becomes the active order, and is
    // then renamed to Mine.
    user.Press("m_down");
    user.Press("m_activate");
    PressWithName("m_rename", "Mine");
    EXPECT_EQ(Saved(), (Names { "NewOrder#3", "Mine" }));
    // The name NewOrder#1 became free with the rename to Mine, so it can be taken again. The order
    // behind it is the one saved first, view, front, side, and it is in force without an Okay.
    PressWithName("m_rename", "NewOrder#1");
    EXPECT_EQ(PMI::AskOrderedModelViews(part), (Tags { view, front, side }));

    user.Choose("m_tabs", "Current Order");
    user.Press("m_clearOrder");
    // NewOrder#1 and NewOrder#3 are taken, so the proposal has to fill the gap with 2 instead of
    // counting on to 4.
    EXPECT_EQ(user.Control<UICOMP_string>("m_orderName").ask_value(), "NewOrder#2");
}

using NavigateToModelView = ToolTest;

TEST_F(NavigateToModelView, GoesToThePickedViewAndStaysThere)
{
    const Tag note = Note("HERE"), front = Headless::CreateView("Front");
    // The note is not shown in this view, so the list must leave it out.
    PMI::ShowOnlyInView(Headless::CreateView("Empty"), {});
    const std::size_t steps = OM::UndoLog::GetMarks().size();
    user.Open("Quor::PMIUI::UICompNavigateToModelView", &Annotation(note));
    user.Cancel();
    EXPECT_EQ(OM::UndoLog::GetMarks().size(), steps) << "a look at the list is nothing to undo";

    user.Open("Quor::PMIUI::UICompNavigateToModelView", &Annotation(note));
    auto& list = user.Control<MultiColumnList>("m_modelViewsList");
    // The list uses the tag of a view as the id of its row.
    const int topRow = static_cast<int>(view), frontRow = static_cast<int>(front);
    ASSERT_EQ(list.GetRowIds(), (std::vector { topRow, frontRow }));

    // The second pick of the same row must not add "(Work)" again or change which row is bold.
    for (int picks = 0; picks < 2; picks++) {
        ASSERT_TRUE(list.user_select({ frontRow }));
        EXPECT_EQ(list.GetCellText(frontRow, 1), "Front (Work)");
        EXPECT_EQ(list.GetCellText(topRow, 1), "Top");
        EXPECT_EQ(list.GetRowState(frontRow), MultiColumnList::boldRow);
        EXPECT_NE(list.GetRowState(topRow), MultiColumnList::boldRow);
    }
    // Going to a view takes effect at the pick, so Cancel closes the dialog without going back.
    user.Cancel();
    EXPECT_EQ(DSS_VIEW_ask_work_view(), front);
}

// The block stands twice in an assembly.
class InAssembly : public ToolTest {
protected:
    // The members below are initialised before this body runs. The notes are thus made while their
    // own part is displayed, and the assembly is displayed only when both components are in it.
    InAssembly()
    {
        PART_set_displayed_part(assembly);
        assemblyView = Headless::CreateView();
    }

    // Gives the occurrence in one component of an object that lives in the part. The two
    // components give different tags for the same object.
    static Tag Seen(Tag object, Tag component) { return OCC_ask_occ_of_proto_in_part_occ(object, component); }

    // onFace is associated with faces[0]. attached is associated with faces[1], and just its
    // leader ends on faces[0], so a search from faces[0] can tell the two ties apart.
    const Tag onFace = Note("ON FACE", faces[0]), attached = Note("ATTACHED", faces[1], faces[0]);
    const Tag assembly = Headless::CreatePart("assembly");
    const Tag left = Headless::AddComponent(assembly, part);
    // The matrix shifts the component by 1000 along x and does not turn it.
    const Tag right = Headless::AddComponent(assembly, part, { { 1, 0, 0, 1000, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } });
    Tag assemblyView;
};

TEST_F(InAssembly, ANavigationGoesToThePmiOfItsComponent)
{
    // The first note stands at x = 200 in its part, so it is seen at 200 in the left component and
    // at 200 + 1000 = 1200 in the right one.
    for (const auto& [component, x] : { std::pair { left, 200.0 }, { right, 1200.0 } }) {
        PMINAV::PMINAV_NavigateToPmiInModelView(Seen(onFace, component), assemblyView);
        ExpectNear(OM::TagToTypedPointer<VIEW_base>(assemblyView)->zoomCentre, { x, 60, 0 });
    }
}

using FindByGeometry = InAssembly;

TEST_F(FindByGeometry, FindsWhatTheTogglesInclude)
{
    const char *leaders = "m_areAttachedPMIIncluded", *members = "m_areReferencingMemberObjectsIncluded",
               *all = "m_areAllOccurrencesIncluded";
    const struct {
        Tag picked;
        std::vector<const char*> toggles;
        std::set<Tag> found;
    } rows[] {
        { Seen(faces[0], left), {}, { Seen(onFace, left) } },
        { Seen(faces[0], left), { leaders }, { Seen(onFace, left), Seen(attached, left) } },
        { Seen(body, right), {}, {} },
        { Seen(body, right), { members }, { Seen(onFace, right), Seen(attached, right) } },
        { left, { members }, { Seen(onFace, left), Seen(attached, left) } },
        { left, { members, all },
            { Seen(onFace, left), Seen(attached, left), Seen(onFace, right), Seen(attached, right) } },
    };
    for (const auto& [picked, toggles, found] : rows) {
        user.Open("Quor::PMIUI::QueryPmi");
        user.Pick("m_geometry", picked);
        user.Switch("m_createQueryResultsView", true);
        // Each toggle that can take input is set on or off in every round, so nothing carries over
        // from the row before. The rows hold the same pointers as this list, so count can compare
        // addresses; it gives 0 or 1, which serves as the switch state.
        for (const char* toggle : { leaders, members, all })
            if (user.Control(toggle).CanTakeInput())
                user.Switch(toggle, std::ranges::count(toggles, toggle));
        // From the second row on there are results of an earlier query, and this answer agrees to
        // replace them.
        MessageLog::Get().Queue(UIFW_RESULT_okay);
        user.Okay();
        EXPECT_EQ(OM::TagToTypedPointer<VIEW_base>(PMI::AskQueryResultsView())->chosenPmi.Get(), found);
        EXPECT_EQ(LastMessage() == "No PMI associated to selected geometry.", found.empty());
        MessageLog::Get().Clear();
    }

    user.Open("Quor::PMIUI::QueryPmi");
    user.Pick("m_geometry", Seen(faces[2], left));
    EXPECT_FALSE(user.Control(members).CanTakeInput());
    // No answer is queued this time, so the question counts as declined. Okay fails, and both the
    // results view and the pick have to survive.
    EXPECT_FALSE(user.Okay()) << "the user declines to lose the results";
    EXPECT_TRUE(PMI::CheckQueryResultsView() && Picked("m_geometry").size() == 1);
}

TEST_F(FindByGeometry, ShowsItsResultForAWhileWithoutAView)
{
    const Tag found = Seen(onFace, left), other = Seen(attached, left);
    // The view starts with no PMI in it, so whatever is displayed there afterwards was brought in
    // by the query.
    PMI::ShowOnlyInView(assemblyView, {});
    const auto query = [&] {
        user.Open("Quor::PMIUI::QueryPmi");
        user.Pick("m_geometry", Seen(faces[0], left));
        user.Okay();
    };
    query();
    EXPECT_TRUE(DSS_IIF_is_displayed_in_a_view(found, assemblyView) && !PMI::AskQueryResultsView());
    EXPECT_FALSE(DSS_IIF_is_displayed_in_a_view(other, assemblyView));

    const auto canBeSelected = [](Tag pmi) {
        Headless::Preselect({ pmi });
        return !SEL_ask_preselection().empty();
    };
    // While the result is shown, selection is limited to what was found. Opening another dialog
    // ends this state even when that dialog is cancelled.
    EXPECT_TRUE(canBeSelected(found) && !canBeSelected(other));
    user.Open(noteDialog);
    user.Cancel();
    EXPECT_TRUE(canBeSelected(other));
    EXPECT_FALSE(DSS_IIF_is_displayed_in_a_view(found, assemblyView));

    // The same state has to end when its assembly closes; otherwise the limit on selection would
    // still hold in the part displayed next.
    query();
    Headless::ClosePart(assembly);
    PART_set_displayed_part(part);
    EXPECT_TRUE(canBeSelected(attached));
}

class Linker : public InAssembly {
protected:
    void Open() { user.Open("Quor::PMIUI::UICompKovaLink"); }

    void ExpectUsersContext() const
    {
        EXPECT_EQ(CONTEXT_ask_work_part(), assembly);
        EXPECT_EQ(DSS_VIEW_ask_work_view(), assemblyView);
        // The state asked for with 478 has to be set just while a dialog is open, so this check
        // can be used both during a command and after it.
        EXPECT_EQ(smUIinState(MB_ask_main_menubar(), 478), user.AskDialog() != nullptr);
    }
};

TEST_F(Linker, MakesACopyThatFollowsItsSource)
{
    Open();
    user.Pick("m_sourcePart", right);
    // Choosing the source takes the user into its part and view for as long as the dialog is open.
    // ExpectUsersContext after Okay checks the way back.
    EXPECT_TRUE(CONTEXT_ask_work_part() == part && DSS_VIEW_ask_work_view() == view);
    user.Pick("m_selectedPMI", Seen(onFace, right));
    user.Choose("m_geometryTypeToKOVALink", "Topology");
    user.Okay();
    ExpectUsersContext();

    const PMI::KovaLink* link = OM::AskObjectsOfPart<PMI::KovaLink>(assembly).at(0);
    const Tag copy = link->copy->displayInstances.GetNth(0)->GetTag();
    EXPECT_EQ(link->geometryType, PMI::KovaLink::topology);
    // The link was made through the right component, so the copy stands 1000 further along x than
    // its source.
    EXPECT_EQ(Annotation(copy).GetOrigin().x, Annotation(onFace).GetOrigin().x + 1000);

    PART_set_displayed_part(part);
    Rewrite(onFace, "CHANGED");
    UPDATE_do_update_no_message();
    EXPECT_EQ(TextOf(copy), "CHANGED");
    user.Open(noteDialog, &Annotation(copy));
    // The text and the place both belong to the source. Each attempt is refused with the message,
    // and the Okay that follows must not change the copy either.
    for (const bool isText : { true, false }) {
        EXPECT_FALSE(isText ? user.Enter(noteText, "OWN") : user.Pick(location, { .point = { 9, 9, 0 } }));
        EXPECT_EQ(TakeMessages(), Names { "The annotation is linked to another part, and can only be changed there." });
    }
    user.Okay();
    EXPECT_EQ(TextOf(copy), "CHANGED");
    for (const bool isSuppressed : { true, false }) {
        // Nothing but the field of the source is changed here, and the copy has to follow it both
        // ways.
        PMI::PmiObject::Find(onFace)->suppressed = isSuppressed;
        EXPECT_EQ(DSS_IIF_is_displayed_in_a_view(copy, assemblyView), !isSuppressed);
    }

    PART_set_displayed_part(assembly);
    Open();
    user.Pick("m_sourcePart", left);
    // The link was made through the right component, yet the note is refused in the left one too,
    // because it is the same PMI.
    EXPECT_FALSE(user.Pick("m_selectedPMI", Seen(onFace, left))) << "it is linked already";
    PMI::PmiObject::Find(attached)->suppressed = true;
    EXPECT_FALSE(user.Pick("m_selectedPMI", Seen(attached, left))) << "the copy would be shown";
}

TEST_F(Linker, ShowsTheCopyInTheUsersViewOfChosenPmi)
{
    const Tag target = Headless::AddComponent(assembly, Headless::CreatePart("lid"));
    PMI::ShowOnlyInView(view, { onFace, attached });
    // The loop variable hides the part of the fixture. In its first round the copy goes into the
    // assembly itself, in the second into the component lid.
    for (const Tag part : { assembly, target }) {
        PART_set_displayed_part(assembly);
        // The view shows just the PMI chosen for it, so a new copy stays unseen unless the command
        // adds it.
        PMI::ShowOnlyInView(assemblyView, {});
        Open();
        user.Pick("m_targetPart", part);
        user.Pick("m_sourcePart", right);
        user.Pick("m_selectedPMI", Seen(part == assembly ? onFace : attached, right));
        user.Okay();
        const Tag copy = OM::AskObjectsOfPart<ANNOT_annotation>(PMI::KOVA::AskPart(part)).back()->GetTag();
        // A copy in the assembly is displayed as it is, but one in lid is seen through its
        // component, so there the occurrence is asked for.
        EXPECT_TRUE(DSS_IIF_is_displayed_in_a_view(part == assembly ? copy : Seen(copy, target), assemblyView));
    }
    // The source view also has a chosen list, and linking must not add anything to it.
    EXPECT_EQ(OM::TagToTypedPointer<VIEW_base>(view)->chosenPmi.Get(), (std::set { onFace, attached }));
}

TEST_F(Linker, LeavesTheCopyOfADeletedPmiToItsPartAndOutOfSight)
{
    PMI::KovaLink* link = PMI::KovaLink::Create(*PMI::PmiObject::Find(onFace), assembly, {}, PMI::KovaLink::body);
    const Tag copy = link->copy->displayInstances.GetNth(0)->GetTag();
    // The source is suppressed before it is deleted, so the copy is hidden when the link ends. It
    // has to stay hidden, and from then on it can be suppressed or shown as a PMI of its own part.
    PMI::PmiObject::Find(onFace)->suppressed = true;
    UPDATE_log_entity_to_delete(onFace);
    UPDATE_do_update_no_message();
    EXPECT_FALSE(DSS_IIF_is_displayed_in_a_view(copy, assemblyView));

    user.Open("Quor::PMIUI::UICompSuppressPMI");
    user.Pick("m_selectPMIObjects", copy);
    user.Choose("m_suppressionMethod", "None");
    user.Okay();
    EXPECT_TRUE(DSS_IIF_is_displayed_in_a_view(copy, assemblyView));
}

TEST_F(Linker, GoesOnAfterApplyIntoAnotherComponent)
{
    const Tag lid = Headless::CreatePart("lid");
    // A point (x, y) of lid appears in the assembly at (50 - y, x).
    const Tag target = Headless::AddComponent(assembly, lid, { { 0, -1, 0, 50, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } });
    PART_set_displayed_part(assembly);
    Open();
    for (const Tag note : { onFace, attached }) {
        user.Pick("m_targetPart", target);
        user.Pick("m_sourcePart", right);
        user.Pick("m_selectedPMI", Seen(note, right));
        user.Apply();
        ExpectUsersContext();
        const Math::Point3 source = Annotation(note).GetOrigin();
        // A note at (x, y) is seen through the right component at (x + 1000, y). In lid this is
        // (y, 50 - (x + 1000)) = (y, -950 - x), so the first note at (200, 60) is expected at (60,
        // -1150).
        ExpectNear(
            OM::AskObjectsOfPart<ANNOT_annotation>(lid).back()->GetOrigin(), { source.y, -950 - source.x, source.z });
    }
    user.Cancel();
    ExpectUsersContext();
}

TEST_F(Linker, DeselectsWhatANewTargetCannotTake)
{
    Open();
    user.Pick("m_sourcePart", right);
    user.Pick("m_selectedPMI", Seen(onFace, right));
    // The link is made outside the dialog, after onFace was picked. The change of target then has
    // to test the selection again, drop onFace and keep attached.
    PMI::KovaLink::Create(*PMI::PmiObject::Find(onFace), assembly, {}, PMI::KovaLink::body);
    user.Pick("m_selectedPMI", Seen(attached, right));
    user.Pick("m_targetPart", Headless::CreatePart("lid"));
    EXPECT_TRUE(LastMessage().starts_with("Some previously selected PMI cannot be copied"));
    EXPECT_EQ(Picked("m_selectedPMI"), Tags { Seen(attached, right) });
}

TEST_F(Linker, RefusesASourceThatGivesNothing)
{
    const Tag empty = Headless::CreatePart("empty"), broken = Headless::CreatePart("broken");
    Headless::MakeUnloadable(broken);
    const std::pair<Tag, const char*> rows[] {
        { assembly, "KOVA Linking between the same parts is not supported." },
        { Headless::CreatePart("imperial", PART_inches), "KOVA Linking between mixed-unit parts is not supported." },
        { Headless::AddComponent(assembly, empty),
            "The selected component does not have any model views containing PMI that can be KOVA Linked." },
        { Headless::AddComponent(assembly, broken), "The part could not be loaded fully." },
    };
    for (const auto& [source, message] : rows) {
        Open();
        // The outcome of the pick is ignored, because the checks below look at its effects: the
        // message, the empty selection, the list that stays closed and the unchanged context.
        user.Pick("m_sourcePart", source).Ignore();
        EXPECT_EQ(LastMessage(), message);
        EXPECT_TRUE(Picked("m_sourcePart").empty() && !user.Control("m_selectedPMI").CanTakeInput());
        ExpectUsersContext();
    }
}

TEST_F(Linker, StaysInTheUsersViewWhileHeWorksInTheAssembly)
{
    using InContext = PMI::IPMIDesignInContextManager;
    InContext::SetDesignInContext(true);
    Open();
    user.Pick("m_sourcePart", right);
    EXPECT_EQ(DSS_VIEW_ask_work_view(), assemblyView);
    // In this mode the work view does not move to the source. The source view serves as the target
    // view instead, and Cancel has to put the view of the assembly back.
    EXPECT_EQ(InContext::GetTargetView(), view) << "for new annotations";
    user.Cancel();
    EXPECT_EQ(InContext::GetTargetView(), assemblyView);
}

TEST_F(Linker, GivesTheUserHisContextBack)
{
    Open();
    // The part itself is picked here and not one of its components, so it becomes the root part of
    // the context in place of the assembly.
    user.Pick("m_sourcePart", part);
    EXPECT_EQ(Part::Context::GetCoreRootPartTag(), part);
    // Undo takes back the pick and leaves the dialog open, so the context has to return at this
    // point and not only when the dialog closes.
    user.Undo();
    EXPECT_FALSE(user.Control("m_selectedPMI").CanTakeInput());
    ExpectUsersContext();

    user.Pick("m_sourcePart", left);
    user.Cancel();
    ExpectUsersContext();
}

}

}
