/*
 * Tests the controls that give shape data, such as points, axes, expressions and dimensions, and
 * the chooser of a dialog's type. SlotDialog binds them to a builder and writes down in m_heard
 * the order in which type changes and updates reach it. Tests open the dialog themselves, because
 * some need geometry first and some open it again to see what is remembered. A start point is
 * required, so a test that confirms the dialog has to pick one.
 */
#include <gtest/gtest.h>

#include "host/controls/dimension_fields.h"
#include "host/controls/direction_fields.h"
#include "host/controls/expression_field.h"
#include "host/controls/point_field.h"
#include "host/controls/type_chooser.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/directions.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "tests/support/near.h"

namespace Quor::Tests {

namespace {

class SlotBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(SlotBuilder, JAX_BASE_BUILDER)
public:
    VALUE(int, Type);
    VALUE(Tag, Start);
    VALUE(Tag, Axis);
    VALUE(Tag, Depth);
    VALUE(double, Length);
    VALUE(double, Angle);

    int Commit() override { return 0; }
};

class SlotDialog : public UICOMP {
    OM_CLASS(SlotDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override
    {
        Base::init(object);
        SetBuilder(OM::NewObject<SlotBuilder>());
        create_tree(ask_builder(), false);
    }

    int ask_num_types() override { return 2; }
    // Gives both names at once and returns the index after them: 2 for a start of 0.
    int ask_types(int start, std::vector<UICOMP*>&, std::vector<UString>& names, std::vector<UString>&) override
    {
        names = { "Round", "Square" };
        return start + ask_num_types();
    }
    // Reads the type from the builder, not from the argument, so m_heard shows that the builder
    // already had the new type when this was called.
    void type_changed(int) override { m_heard += "type " + std::to_string(Builder().GetType()) + ", "; }

    OM::UpdateResult update() override
    {
        m_heard += "update";
        return OM::UpdateResult::tellOwner;
    }

    SlotBuilder& Builder() const { return *OM::Cast<SlotBuilder>(ask_builder()); }

    OM_CHILD(UICOMP_point, m_start);
    OM_CHILD(UICOMP_vector, m_axis);
    OM_CHILD(UICOMP_expression, m_depth);
    OM_CHILD(UICOMP_linear_dim, m_length);
    OM_CHILD(UICOMP_angular_dim, m_angle);
    std::string m_heard;
};

OM_SCHEMA(SlotBuilder, OM::ModelClass);
OM_SCHEMA(SlotDialog, OM::Component, OM_ATTRIBUTE(0, m_start), OM_ATTRIBUTE(1, m_axis), OM_ATTRIBUTE(2, m_depth), OM_ATTRIBUTE(3, m_length), OM_ATTRIBUTE(4, m_angle));

class ShapeControls : public ::testing::Test {
protected:
    SlotDialog& Open() { return *static_cast<SlotDialog*>(user.Open(OM_ask_class_name(SlotDialog::ThisClassId))); }

    const Tag m_part = Headless::CreatePart("part");
    const Tag m_view = Headless::CreateView();
    ScriptedUser user;
};

TEST_F(ShapeControls, AnotherTypeIsToldBeforeTheUpdateAndRemembered)
{
    SlotDialog& dialog = Open();
    auto& types = user.Control<UIFW_types_block>("m_types");
    types.user_choose(0);
    EXPECT_EQ(dialog.m_heard, "");
    types.user_choose(1);
    EXPECT_EQ(dialog.m_heard, "type 1, update");

    dialog.m_start->user_pick({});
    user.Okay();
    EXPECT_EQ(Open().Builder().GetType(), 1);
}

TEST_F(ShapeControls, APointIsRequiredAndFollowsWhatItSnappedTo)
{
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    SlotDialog& dialog = Open();
    EXPECT_FALSE(dialog.okay());
    user.MoveCursor({ 30, 40, 0 });
    ExpectNear(dialog.m_start->ask_point(), { 30, 40, 0 });

    // Snaps to the line's end and stays tied to it: after the line moves by 5 along y and the
    // model is updated, the point is at (100, 5, 0).
    ASSERT_TRUE(dialog.m_start->user_pick({ .point = { 100, 0.1, 0 } }, KZUI_snap_pick));
    EXPECT_TRUE(dialog.okay());
    Headless::Move(line, { 0, 5, 0 });
    UPDATE_do_update_no_message();
    ExpectNear(Headless::ShapeOf(dialog.Builder().GetStart()).centre, { 100, 5, 0 });
}

TEST_F(ShapeControls, AVectorComesFromAnObjectOrTwoPoints)
{
    const Tag slanted = Headless::CreateLine({ 0, 0, 0 }, { 0, 3, 4 });
    const Tag arc = Headless::CreateArc({ 50, 50, 0 }, 10);
    SlotDialog& dialog = Open();
    UICOMP_vector& axis = *dialog.m_axis;
    const auto bound = [&] { return DIRR_ask_vector(dialog.Builder().GetAxis()); };

    // The line runs along (0, 3, 4), of length 5, so the unit vector is (0, 0.6, 0.8). Two free
    // points give the direction from the first to the second: from x 20 to x 10 is (-1, 0, 0).
    ASSERT_TRUE(axis.user_pick({ .object = slanted }));
    ExpectNear(bound(), { 0, 0.6, 0.8 });
    ASSERT_TRUE(axis.user_pick({ .point = { 20, 5, 0 } }));
    ASSERT_TRUE(axis.user_pick({ .point = { 10, 5, 0 } }));
    ExpectNear(bound(), { -1, 0, 0 });

    // In 2D the third coordinate is dropped before the vector is made a unit one: (0, 3, 4) gives
    // (0, 1, 0).
    axis.Set2DMode(true);
    EXPECT_FALSE(axis.user_pick({ .object = arc }));
    ASSERT_TRUE(axis.user_pick({ .object = slanted }));
    ExpectNear(bound(), { 0, 1, 0 });
    axis.clear();
    EXPECT_EQ(dialog.Builder().GetAxis(), NULL_TAG);
}

TEST_F(ShapeControls, AVectorLeavesNoUnfinishedFirstPointInThePart)
{
    const auto count = [&] { return OM::AskObjectsOfPart<Headless::GeometricEntity>(m_part).size(); };
    // The first round applies and leaves the dialog open, the second goes on in it and closes it
    // with Okay.
    for (const bool closes : { false, true }) {
        SlotDialog& dialog = closes ? *static_cast<SlotDialog*>(user.AskDialog()) : Open();
        ASSERT_TRUE(dialog.m_start->user_pick({ .point = { 1, 2, 0 } }));
        ASSERT_TRUE(dialog.m_axis->user_pick({ .point = { 20, 5, 0 } }));
        ASSERT_TRUE(dialog.m_axis->user_pick({ .point = { 10, 5, 0 } }));
        const std::size_t finished = count();
        // A third point starts a new pair and adds one entity to the part; with no second point to
        // follow, it must be gone after the dialog is applied or closed.
        ASSERT_TRUE(dialog.m_axis->user_pick({ .point = { 7, 7, 0 } }));
        ASSERT_EQ(count(), finished + 1);
        ASSERT_TRUE(closes ? user.Okay() : user.Apply());
        EXPECT_EQ(count(), finished);
    }
}

TEST_F(ShapeControls, ADraggedLengthStaysInRangeAndIsJournalledOnce)
{
    SlotDialog& dialog = Open();
    UICOMP_linear_dim& length = *dialog.m_length;
    length.set_lower_limit(0);
    length.CreateHandle({ 10, 0, 0 }, { 0, 2, 0 });
    length.SetScaleFactor(0.5);
    const std::size_t entries = JAM::GetJournal().size();

    // The handle starts at (10, 0, 0) and moves only along y, so of (3, 8, 0) just the 8 counts,
    // and the scale makes it 8 * 0.5 = 4. The button stays down.
    user.Drag(length.ask_handle(), { 3, 8, 0 }, buttonHeld);
    EXPECT_EQ(dialog.Builder().GetLength(), 4);
    EXPECT_EQ(dialog.m_heard, "update");
    // A y of -1 would give -0.5, below the limit of 0, so the move is refused and the handle stays
    // at 8. Both drags end up as one journal entry.
    EXPECT_FALSE(user.Drag(length.ask_handle(), { 10, -1, 0 }));
    ExpectNear(length.ask_handle()->ask_origin(), { 10, 8, 0 });
    ASSERT_EQ(JAM::GetJournal().size(), entries + 1);
    EXPECT_EQ(JAM::GetJournal().back().operation, "Length");
    EXPECT_EQ(JAM::GetJournal().back().arguments.back(), "4");

    user.Undo();
    EXPECT_EQ(length.ask_value(), 0);
}

TEST_F(ShapeControls, AnAngleIsDraggedAboutItsAxis)
{
    SlotDialog& dialog = Open();
    dialog.m_angle->CreateHandle(5, { 1, 1, 0 }, { 0, 0, -1 }, { 1, 0, 0 });

    // From the centre (1, 1, 0) the target lies straight along +y. That is 90 degrees from x about
    // +z, but the axis points to -z, hence 270. The handle keeps its radius of 5 and ends at (1,
    // 6, 0).
    user.Drag(dialog.m_angle->ask_handle(), { 1, 20, 0 });
    EXPECT_DOUBLE_EQ(dialog.Builder().GetAngle(), 270);
    ExpectNear(dialog.m_angle->ask_handle()->ask_origin(), { 1, 6, 0 });

    dialog.m_angle->set_handle_visibility(false, false);
    EXPECT_FALSE(user.DragTo(dialog.m_angle->ask_handle(), 10));
}

TEST_F(ShapeControls, AnExpressionReachesTheBuilderButNotTheNextDialog)
{
    EXP_expression* depth = EXP_expression::Create(m_part, "depth", 4);
    SlotDialog& dialog = Open();
    ASSERT_TRUE(dialog.m_depth->user_choose(depth));
    EXPECT_EQ(dialog.Builder().GetDepth(), depth->GetTag());

    dialog.m_start->user_pick({});
    user.Okay();
    // Unlike the type, the expression is not carried over to the next dialog.
    EXPECT_EQ(Open().m_depth->ask_expression(), nullptr);
}

}

}
