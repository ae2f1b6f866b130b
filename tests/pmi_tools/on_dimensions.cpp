/*
 * Checks what becomes of ordinate dimensions and dimension sets when they are suppressed, pasted
 * or linked into an assembly. The fixture builds either an ordinate with its origin or a chain of
 * two lengths; the tests then drive the dialogs as a user would and ask the model for the outcome.
 * Dimensions are mostly found by their place in All(), so the tests rely on creation order, with
 * sources first and pasted ones after them. Moving the hole shows whether a pasted or linked
 * dimension still measures it.
 */
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/dimension/ordinate_margins.h"
#include "host/part/occurrences.h"
#include "host/pmi/tools/copies.h"
#include "host/pmi/tools/suppression.h"
#include "tests/pmi_tools/tool_test.h"

namespace Quor::Tests {

namespace {

using Annot::MeasurementDimension;

class ToolsOnDimensions : public ToolTest {
protected:
    std::vector<MeasurementDimension*> All() const { return OM::AskObjectsOfPart<MeasurementDimension>(part); }

    Tag MakeOrdinate()
    {
        user.Open("Quor::PMIUI::UICompOrdinateDimension");
        // The hole lies 40 from this point in both x and y, so the value is 40 whichever way the
        // ordinate measures.
        user.Pick("m_ordinateOrigin", Headless::CreatePoint({ 100, 20, 0 }));
        user.Pick("m_secondAssociativities", hole);
        Finish();
        return All().at(0)->GetTag();
    }

    // Of the lengths 20 and 30.
    Tag MakeChain()
    {
        // The point has to exist before the pick, because the pick is made by position and snaps
        // to what lies there.
        const auto snap = [this](const char* selection, double x) {
            Headless::CreatePoint({ x, 0, 0 });
            user.Pick(selection, { .point = { x, 0, 0 } }, KZUI_snap_pick);
        };
        user.Open("Quor::PMIUI::UICompLinearDimension");
        user.Choose("m_dimensionSet/m_method", Annot::chainSet);
        snap("m_firstAssociativity", 100);
        snap("m_secondAssociativity", 120);
        Place();
        // The chain goes on from its last end, so this one pick makes the second length, 150 - 120
        // = 30. Cancel then ends the dialog, and both lengths remain.
        snap("m_secondAssociativity", 150);
        user.Cancel();
        return Annot::AskDimensionSetFromMember(All().at(0)->GetTag());
    }

    const Tag hole = Headless::CreateArc({ 140, 60, 0 }, 4);
};

TEST_F(ToolsOnDimensions, AnOrdinateIsSuppressedByItselfOnlyWhileItsOriginIsFree)
{
    using Method = PMI::SuppressPMIBuilder::Method;
    const Tag ordinate = MakeOrdinate();
    // Here the origin is suppressed, and the ordinate has to vanish and return with it. None comes
    // last because it has to lift what the two methods before it left behind.
    for (const Method method : { Method::manual, Method::expressionForEach, Method::none }) {
        SCOPED_TRACE(method);
        user.Open("Quor::PMIUI::UICompSuppressPMI");
        user.Pick("m_selectPMIObjects", DIM_ORD_ask_origin_of_ordinate(ordinate));
        user.Choose("m_suppressionMethod", method);
        user.Okay();
        EXPECT_EQ(DSS_IIF_is_displayed_in_a_view(ordinate, view), method == Method::none);

        // Messages of the first dialog must not reach the check of LastMessage below.
        MessageLog::Get().Clear();
        user.Open("Quor::PMIUI::UICompSuppressPMI");
        user.Pick("m_selectPMIObjects", ordinate);
        EXPECT_EQ(Picked("m_selectPMIObjects").empty(), method != Method::none);
        EXPECT_EQ(LastMessage().starts_with("The selected ordinate dimension is suppressed"), method != Method::none);
    }
}

TEST_F(ToolsOnDimensions, APastedOrdinateMeasuresAndCanBeEdited)
{
    const Tag ordinate = MakeOrdinate();
    PMI::CutCopyPaste::CopyToClipboard({ ordinate });
    Paste(asObject);
    Paste(asInstance);
    ASSERT_EQ(All().size(), 3u);
    // With the source gone, two pastes remain, each with its own tie to the hole. The move takes
    // the centre from (140, 60) to (145, 65), which is 45 from the origin at (100, 20) along x as
    // well as y.
    UPDATE_delete_objects_immediately({ ordinate });
    Headless::Move(hole, { 5, 5, 0 });
    UPDATE_do_update_no_message();
    ASSERT_EQ(All().size(), 2u);
    for (MeasurementDimension* pasted : All()) {
        EXPECT_EQ(pasted->GetValue(), 45);
        EXPECT_FALSE(pasted->IsRetained());
        EXPECT_TRUE(DIM_ORD_ask_margin(pasted->GetTag()));
        EXPECT_TRUE(user.Open("Quor::PMIUI::UICompOrdinateDimension", pasted));
        user.Cancel();
    }
}

TEST_F(ToolsOnDimensions, OrdinatesThatArePastedWithTheirOriginKeepItsMargins)
{
    const Tag ordinate = MakeOrdinate(), origin = DIM_ORD_ask_origin_of_ordinate(ordinate);
    Annot::OrdinateMargin::Create(
        *OM::TagToTypedPointer<Annot::OrdinateOriginDimension>(origin), false, { { -20, 0 } }, false);
    user.Open("Quor::PMIUI::UICompOrdinateDimension");
    user.Pick("m_ordinateOrigin", origin);
    user.Pick("m_secondAssociativities", Headless::CreateArc({ 150, 80, 0 }, 4));
    Finish();
    DIM_ORD_set_margin(All().at(1)->GetTag(), DIM_ORD_ask_margin(ordinate));

    PMI::CutCopyPaste::CopyToClipboard({ ordinate, origin, All().at(1)->GetTag() });
    Paste(asObject);
    ASSERT_EQ(All().size(), 4u);
    // Entries 0 and 1 are the sources, 2 and 3 their copies. The copies have to share one margin,
    // and it cannot be the source's, which would then count four dimensions.
    const Tag margin = DIM_ORD_ask_margin(All()[2]->GetTag());
    EXPECT_EQ(DIM_ORD_ask_dims_on_margin(margin).size(), 2u);
    EXPECT_EQ(DIM_ORD_ask_dims_on_margin(DIM_ORD_ask_margin(ordinate)).size(), 2u);
    EXPECT_EQ(DIM_OORIG_ask_number_of_defined_margins(DIM_ORD_ask_origin_of_ordinate(All()[2]->GetTag())), 1);
}

TEST_F(ToolsOnDimensions, ADimensionThatMeasuresNothingIsNotPasted)
{
    PMI::CutCopyPaste::CopyToClipboard({ MakeOrdinate() });
    // The hole goes after the copy and before the paste. The ordinate itself stays in the part, so
    // one dimension is still counted after each refusal.
    UPDATE_delete_objects_immediately({ hole });
    for (const PasteOption option : { asObject, asInstance }) {
        EXPECT_FALSE(Paste(option));
        EXPECT_EQ(LastMessage(), "A dimension that has lost what it measures cannot be pasted.");
        EXPECT_EQ(All().size(), 1u);
    }
}

TEST_F(ToolsOnDimensions, NeitherAnOrdinateNorItsOriginIsPastedIntoAnotherPart)
{
    const Tag ordinate = MakeOrdinate(), note = Note("BESIDE"), other = Headless::CreatePart("other");
    PART_set_displayed_part(other);
    Headless::CreateView();
    for (const Tag dimension : { ordinate, DIM_ORD_ask_origin_of_ordinate(ordinate) }) {
        // The empty part afterwards shows that one refused dimension stops the whole paste, the
        // note included.
        PMI::CutCopyPaste::CopyToClipboard({ note, dimension });
        EXPECT_FALSE(Paste(asObject));
        EXPECT_TRUE(LastMessage().ends_with("can be linked, but not pasted."));
        EXPECT_TRUE(OM::AskObjectsOfPart<PMI::PmiObject>(other).empty());
    }
}

TEST_F(ToolsOnDimensions, ALinkedOrdinateStandsOnTheMarginOfItsSource)
{
    const Tag ordinate = MakeOrdinate(), origin = DIM_ORD_ask_origin_of_ordinate(ordinate);
    const Tag assembly = Headless::CreatePart("assembly");
    PART_set_displayed_part(assembly);
    Headless::CreateView();
    // The matrix maps (x, y) to (500 - y, x), so a copy that ignored the placement of the
    // component would miss the points expected below.
    const Tag turned =
        Headless::AddComponent(assembly, part, { { 0, -1, 0, 500, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } });
    user.Open("Quor::PMIUI::UICompKovaLink");
    user.Pick("m_sourcePart", turned);
    user.Pick("m_selectedPMI", ordinate);
    user.Pick("m_selectedPMI", origin);
    user.Okay();
    OM::TagToTypedPointer<Annot::OrdinateMargin>(DIM_ORD_ask_margin(ordinate))->SetOffset(-30);
    Headless::Move(hole, { 5, 5, 0 });
    UPDATE_do_update_no_message();

    const MeasurementDimension* copy = OM::AskObjectsOfPart<MeasurementDimension>(assembly).at(0);
    // In the source part the margin lies at x = 100 - 30 = 70 and the hole at y = 65, so the
    // ordinate stands at (70, 65). The component takes this to (500 - 65, 70) = (435, 70), and the
    // origin from (100, 20) to (480, 100).
    EXPECT_EQ(copy->GetValue(), 45);
    EXPECT_EQ(copy->GetOrigin(), (Math::Point3 { 435, 70, 0 }));
    EXPECT_EQ(OM::AskObjectsOfPart<Annot::OrdinateOriginDimension>(assembly).at(0)->GetOrigin(),
        (Math::Point3 { 480, 100, 0 }));
}

TEST_F(ToolsOnDimensions, ASetIsPastedOnlyAsInstances)
{
    const Tag set = MakeChain(), note = Note("BESIDE");
    // The second length is on the clipboard twice, by itself and through its set, and still has to
    // give a single instance.
    PMI::CutCopyPaste::CopyToClipboard({ note, set, All().at(1)->GetTag() });
    EXPECT_FALSE(Paste(asObject));
    EXPECT_TRUE(LastMessage().starts_with("Some or all of the selected objects are PMI Dimension Set"));
    EXPECT_EQ(OM::AskObjectsOfPart<PMI::PmiObject>(part).size(), 3u);

    Paste(asInstance);
    EXPECT_EQ(OM::AskObjectsOfPart<PMI::PmiObject>(part).size(), 3u);
    ASSERT_EQ(All().size(), 4u);
    for (const int i : { 0, 1 }) {
        EXPECT_EQ(PMI_ask_owner(All()[i + 2]->GetTag()), PMI_ask_owner(All()[i]->GetTag()));
        EXPECT_EQ(All()[i + 2]->GetValue(), 20 + 10 * i);
    }

    // An edit confirmed without a change, first on a source and then on an instance, must leave
    // the original set with its own two members.
    for (const int edited : { 1, 3 }) {
        user.Open("Quor::PMIUI::UICompLinearDimension", All()[edited]);
        user.Okay();
        ASSERT_EQ(Annot::AskDimensionSetFromMember(All()[1]->GetTag()), set);
        EXPECT_EQ(OM::TagToTypedPointer<Annot::DimensionSet>(set)->GetMembers().size(), 2u);
    }

    const auto membersOfPasted = [this] { return All()[3]->GetSet() ? All()[3]->GetSet()->GetMembers().size() : 0; };
    EXPECT_TRUE(membersOfPasted() == 2 && All()[3]->GetSet() != All()[1]->GetSet());
    user.Open("Quor::PMIUI::UICompLinearDimension", All()[0]);
    // A baseline measures from the first point, so the second length becomes 150 - 100 = 50
    // instead of 30. The edit is made on the original set and read from the pasted one.
    user.Choose("m_dimensionSet/m_method", Annot::baselineSet);
    user.Okay();
    EXPECT_EQ(All()[3]->GetValue(), 50) << "both sets are converted";
}

TEST_F(ToolsOnDimensions, ALinkedMemberOfASetStaysOutOfTheSet)
{
    const Tag set = MakeChain(), member = All().at(1)->GetTag(), assembly = Headless::CreatePart("assembly");
    PART_set_displayed_part(assembly);
    Headless::CreateView();
    user.Open("Quor::PMIUI::UICompKovaLink");
    user.Pick("m_sourcePart", part);
    user.Pick("m_selectedPMI", member);
    user.Okay();
    const MeasurementDimension* copy = OM::AskObjectsOfPart<MeasurementDimension>(assembly).at(0);
    EXPECT_EQ(copy->GetValue(), 30);
    EXPECT_FALSE(Annot::AskDimensionSetFromMember(copy->GetTag()));
    EXPECT_EQ(OM::TagToTypedPointer<Annot::DimensionSet>(set)->GetMembers().size(), 2u);
}

}

}
