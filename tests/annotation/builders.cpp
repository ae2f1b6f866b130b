#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/class_conversion.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/errors.h"
#include "host/system/failing_calls.h"
#include "host/system/host_callbacks.h"
#include "tests/support/text_annotation.h"

namespace Quor::Annot {

namespace {

class AnnotationBuilders : public ::testing::Test {
protected:
    void SetUp() override
    {
        Headless::CreatePart("bracket");
        edge = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
        builder = Headless::OpenText(NULL_TAG, true);
        builder->SetText({ "CHAMFER", "ALL EDGES" });
        builder->GetOrigin()->SetOriginPoint({ 40, 30, 0 });
        builder->GetStyle()->SetLetteringSize(5);
    }

    // What a dialog does while it creates.
    ANNOT_annotation* Preview()
    {
        const Tag preview = builder->CreateObject(builder->GetGlueBuilderData());
        builder->SetPreviewObjectTag(preview);
        return OM::TagToTypedPointer<ANNOT_annotation>(preview);
    }

    void Update(const ANNOT_annotation* annotation)
    {
        builder->EditObjectProtected(builder->GetGlueBuilderData(), annotation->GetTag());
    }

    void AddLeader(TextBuilder* to)
    {
        LeaderDefinition leader;
        leader.SetTerminator({ .snapType = 4, .object = edge, .point = { 20, 0, 0 } });
        leader.SetArrowheadType(static_cast<ANN_GBL_arrowhead_and_fill_type_t>(-1));
        leader.SetStubSize(7);
        leader.SetJogs({ { 25, 10, 0 } });
        LeaderList leaders;
        leaders.GetLeaderList() = { leader };
        to->GetLeader()->SetLeaderDefinitions(leaders);
    }

    Tag edge;
    TextBuilder* builder;
};

TEST_F(AnnotationBuilders, KeepThePreviewAsTheResult)
{
    const int mark = OM::UndoLog::SetMark("create", UNDO_visible);
    ANNOT_annotation* preview = Preview();
    ASSERT_TRUE(preview);
    EXPECT_EQ(preview->GetBoxHeight(), 12.5);
    builder->SetText({ "CHAMFER" });
    Update(preview);
    EXPECT_EQ(preview->GetBoxWidth(), 35);

    ASSERT_EQ(builder->Commit(), 0);
    EXPECT_EQ(builder->AskObject(), preview);
    EXPECT_EQ(OM::AskObjectsOfPart<ANNOT_annotation>(CONTEXT_ask_work_part()).size(), 1);

    OM::UndoLog::UndoToMark(mark);
    EXPECT_TRUE(OM::AskObjectsOfPart<ANNOT_annotation>(CONTEXT_ask_work_part()).empty());
}

TEST_F(AnnotationBuilders, ReadBackWhatTheAnnotationHolds)
{
    AddLeader(builder);
    builder->SetFramed(true);
    builder->GetOrigin()->SetAnchor(8);
    builder->GetStyle()->SetLetteringBold(true);
    builder->GetStyle()->GetDisplayStyle()->SetParallelToScreen(true);
    builder->GetAssociatedObjects()->GetOrvoobjects()->SetObjects({ edge });
    builder->GetAssociatedObjects()->SetExplicitlySelected(true);
    ASSERT_EQ(builder->Commit(), 0);

    const TextBuilder* second = Headless::OpenText(builder->AskObject()->GetTag(), true);
    ASSERT_TRUE(second);
    EXPECT_EQ(second->AskObject(), builder->AskObject());
    EXPECT_TRUE(second->GetOrigin()->IsEditing());
    EXPECT_EQ(second->GetText(), builder->GetText());
    EXPECT_TRUE(second->GetFramed());
    EXPECT_EQ(second->GetOrigin()->GetOriginPoint(), (Math::Point3 { 40, 30, 0 }));
    EXPECT_EQ(second->GetOrigin()->GetAnchor(), 8);
    EXPECT_EQ(second->GetStyle()->GetLetteringSize(), 5);
    EXPECT_TRUE(second->GetStyle()->GetLetteringBold());
    EXPECT_TRUE(second->GetStyle()->GetDisplayStyle()->GetParallelToScreen());
    EXPECT_EQ(second->GetAssociatedObjects()->AskObjects(), std::vector { edge });
    EXPECT_TRUE(second->GetAssociatedObjects()->GetExplicitlySelected());

    LeaderList leaders;
    second->GetLeader()->GetLeaderDefinitions(leaders);
    ASSERT_EQ(leaders.GetLeaderList().size(), 1);
    const LeaderDefinition& leader = leaders.GetLeaderList().front();
    EXPECT_EQ(leader.GetTerminator().snapType, 4);
    EXPECT_EQ(leader.GetTerminatorObject(), edge);
    EXPECT_EQ(leader.GetArrowheadType(), -1);
    EXPECT_EQ(leader.GetStubSize(), 7);
    EXPECT_EQ(leader.GetJogs(), (std::vector { Math::Point3 { 25, 10, 0 } }));
}

TEST_F(AnnotationBuilders, LeaveAnUntouchedAnnotationAsItWas)
{
    AddLeader(builder);
    builder->GetOrigin()->SetAnchor(anchorMiddleCenter);
    builder->GetStyle()->SetLetteringAngle(30);
    ASSERT_EQ(builder->Commit(), 0);
    const auto* annotation = static_cast<ANNOT_annotation*>(builder->AskObject());
    const auto describe = [&] {
        const LeaderDefinition leader = annotation->GetLeaderDefinition(0);
        return std::tuple(annotation->GetOrigin(), annotation->GetOrientation(), annotation->GetBoxCorner(),
            annotation->GetBoxWidth(), annotation->GetPlane(), annotation->GetEntitySubtype(), leader.GetTerminator(),
            leader.GetStubSide(), leader.GetStubSize(), leader.GetJogs());
    };
    const auto before = describe();
    EXPECT_EQ(Headless::OpenText(annotation->GetTag())->Commit(), 0);
    EXPECT_TRUE(describe() == before);
}

TEST_F(AnnotationBuilders, MakeNothingWhileInputIsMissingOrIllegal)
{
    builder->SetText({});
    EXPECT_FALSE(Preview());
    EXPECT_NE(builder->Commit(), 0);

    builder->SetText({ "@" });
    EXPECT_THROW(Preview(), Error::Severe);
    EXPECT_EQ(builder->Commit(), illegalLetter);
    EXPECT_TRUE(OM::AskObjectsOfPart<ANNOT_annotation>(CONTEXT_ask_work_part()).empty());
}

TEST_F(AnnotationBuilders, LeaveTheLastLegalTextOnTheAnnotation)
{
    const ANNOT_annotation* preview = Preview();
    builder->SetText({ "CHAMFER @ ALL EDGES" });
    EXPECT_NO_THROW(Update(preview));
    EXPECT_EQ(preview->GetBoxWidth(), 45);
}

TEST_F(AnnotationBuilders, OpenOnlyWhatTheyCanEdit)
{
    builder->Commit();
    const Tag text = builder->AskObject()->GetTag(), part = CONTEXT_ask_work_part();
    JAX_BASE_BUILDER* second = builder;
    EXPECT_EQ(CreateBuilder<TextBuilder>(part, edge, &second), 1820029);
    EXPECT_EQ(second, nullptr);

    OM_delete_object(builder->AskObject());
    EXPECT_EQ(CreateBuilder<TextBuilder>(part, text, &second), 1820029);

    Headless::FailNextCall("GlueBuilder", "Create", 641073);
    EXPECT_EQ(CreateBuilder<TextBuilder>(part, NULL_TAG, &second), 641073);
    EXPECT_EQ(CreateBuilder<TextBuilder>(part, NULL_TAG, &second), 0);
}

TEST_F(AnnotationBuilders, ChangeTheClassUnderTheTag)
{
    struct Calls {
        OM::Object *before = nullptr, *after = nullptr;
    } calls;
    void* callbacks[] { ClassConversionCb::AddPreClassConversionCb(
                            [](OM::Object* annotation, void* data) { static_cast<Calls*>(data)->before = annotation; },
                            &calls),
        ClassConversionCb::AddPostClassConversionCb(
            [](OM::Object* annotation, void* data) { static_cast<Calls*>(data)->after = annotation; }, &calls) };

    AddLeader(builder);
    ANNOT_annotation* note = Preview();
    const Tag tag = note->GetTag();
    const int mark = OM::UndoLog::SetMark("frame", UNDO_visible);
    builder->SetFramed(true);
    Update(note);

    const auto* frame = OM::TagToTypedPointer<ANNOT_annotation>(tag);
    EXPECT_EQ(calls.before, note);
    EXPECT_EQ(calls.after, frame);
    ASSERT_NE(frame, note);
    EXPECT_NE(frame->GetClassId(), ANNOT_annotation::ThisClassId);
    EXPECT_EQ(frame->GetNumLeaders(), 1);
    EXPECT_EQ(OM::AskObjectsOfPart<ANNOT_annotation>(CONTEXT_ask_work_part()).size(), 1);

    OM::UndoLog::UndoToMark(mark);
    OM::ReleaseDestroyed();
    EXPECT_EQ(TAG_ask_pointer_of_tag(tag), note);
    EXPECT_EQ(note->GetNumLeaders(), 1);
    EXPECT_FALSE(note->extent->IsEmpty());
    for (void* callback : callbacks)
        CALLBACK_remove_function(callback);
}

TEST_F(AnnotationBuilders, ReportAnAttachmentThatStaysLost)
{
    AddLeader(builder);
    const ANNOT_annotation* preview = Preview();
    OM_delete_object(TAG_ask_pointer_of_tag(edge));
    EXPECT_TRUE(preview->IsRetained());
    EXPECT_FALSE(preview->IsTerminatorAssociationValid(0));
    try {
        Update(preview);
        FAIL();
    } catch (const Error::Exception& error) {
        EXPECT_EQ(error.askCode(), 1820049);
    }
    EXPECT_EQ(preview->GetNumLeaders(), 1) << "the leader keeps its place";

    edge = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    AddLeader(builder);
    EXPECT_NO_THROW(Update(preview));
    EXPECT_FALSE(preview->IsRetained());
}

TEST_F(AnnotationBuilders, ShareTheStyleOfTheirAnnotations)
{
    const ANNOT_annotation *first = Headless::CreateText("A"), *second = Headless::CreateText("B");
    EXPECT_EQ(first->GetData().style, second->GetData().style);
}

}

}
