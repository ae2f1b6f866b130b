#include <numbers>

#include "annotation/origin/AnnotUI_SnapPoint.h"
#include "common/model_update.h"
#include "host/annotation/core/annotation_services.h"
#include "host/automation/journal.h"
#include "host/geometry/smart_points.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "tests/origin/placement_dialog.h"
#include "tests/support/custom_symbols.h"
#include "tests/support/near.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

using Math::ExpectNear;
using Math::Point3;

namespace {

class OriginSnapping : public OriginTest {
protected:
    Outcome SnapTo(const Point3& place, Error::Place caller = Error::Place::current())
    {
        return user.Pick({ location, caller }, { .point = place }, KZUI_snap_pick);
    }

    std::size_t CountPoints() { return OM::AskObjectsOfPart<Headless::SmartPoint>(part).size(); }

    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
};

// Rules of an annotation that may hang on one curve only.
class OnlyOneCurve : public Annot::Context, public Annot::IOriginHelperService {
    OM_CLASS(OnlyOneCurve, Annot::Context)
public:
    bool AcceptObject(Tag, Tag object) override { return object == curve; }
    Tag CreateSnapPoint(int, Tag object, const Point3&, Tag annotation) override
    {
        const Tag part = OM::TagToTypedPointer<ANNOT_annotation>(annotation)->GetOwningPart();
        return Headless::CreatePointOnCurve(part, object, 0.25);
    }
    void ListSelectableTypes(std::vector<int>&) override {}
    Tag AskTerminatorObject(Tag) override { return NULL_TAG; }

    Tag curve = NULL_TAG;
};
OM_SCHEMA(OnlyOneCurve, OM::ModelClass);

// Whether an action writes its entry.
bool IsRecording()
{
    const std::size_t before = JAM::GetJournal().size();
    JAM_write_comment("now");
    return JAM::GetJournal().size() > before;
}

}

TEST_F(OriginSnapping, TiesTheOriginToAPointThatFollowsItsCurve)
{
    Open();
    SnapTo({ 98, 1, 0 });
    EXPECT_EQ(Dialog().reasons, std::vector { UICompOrigin::OBJECT_PLACED });
    EXPECT_TRUE(IsRecording());
    ANNOT_annotation& placed = Annotation();
    user.Okay();
    ExpectNear(placed.GetOrigin(), { 100, 0, 0 });
    EXPECT_EQ(CountPoints(), 1u);

    Headless::Move(line, { 0, 30, 0 });
    UpdateAtOnce(line);
    ExpectNear(placed.GetOrigin(), { 100, 30, 0 });

    UPDATE_log_entity_to_delete(line);
    UPDATE_do_update_no_message();
    EXPECT_TRUE(placed.IsRetainedFromOrigin());
}

TEST_F(OriginSnapping, KeepsOnlyThePointOfTheLastSnap)
{
    Open();
    SnapTo({ 98, 1, 0 });
    SnapTo({ 1, 1, 0 });
    UPDATE_do_update_no_message();
    EXPECT_EQ(CountPoints(), 1u);
}

TEST_F(OriginSnapping, CompletesNothingAndLeavesNoPointBehindWhilePlacementIsRefused)
{
    Open();
    Location().SetPlacementAllowed(false);
    Location().InsertPoint(Headless::CreatePoint({ 7, 8, 0 }));
    SnapTo({ 98, 1, 0 });
    SnapTo({ 1, 1, 0 });
    EXPECT_TRUE(Dialog().reasons.empty());
    EXPECT_EQ(CountPoints(), 1u);

    Location().SetPlacementAllowed(true);
    user.Pick(location, { .point = { 60, 70, 0 } });
    UPDATE_do_update_no_message();
    EXPECT_EQ(CountPoints(), 0u);
}

TEST_F(OriginSnapping, GivesThePointUpWhenTheAnnotationMovesOn)
{
    Open();
    SnapTo({ 98, 1, 0 });
    const Tag annotation = Block().GetPreviewObject();
    user.Pick(location, { .object = annotation, .point = { 100, 0, 0 } }, KZUI_drag_start);
    user.Pick(location, { .point = { 60, 70, 0 } }, KZUI_drag_end);
    user.Okay();
    UpdateAtOnce(annotation);
    EXPECT_EQ(CountPoints(), 0u);
}

TEST_F(OriginSnapping, LeavesNothingBehindWhenItIsNotAssociative)
{
    Open();
    user.Choose("m_origin/m_autoAlignment", UICompOrigin::nonAssociative);
    SnapTo({ 98, 1, 0 });
    EXPECT_TRUE(IsRecording());
    EXPECT_EQ(CountPoints(), 0u);
    ANNOT_annotation& placed = Annotation();
    user.Okay();
    ExpectNear(placed.GetOrigin(), { 100, 0, 0 });
    EXPECT_FALSE(placed.HasAssociativeOrigin());
}

TEST_F(OriginSnapping, TakesAPointOfThePointDialog)
{
    const Tag point = Headless::CreatePoint({ 7, 8, 0 });
    Open();
    for (const auto type : { UICompOrigin::Associative, UICompOrigin::nonAssociative, UICompOrigin::Off }) {
        user.Choose("m_origin/m_autoAlignment", type);
        user.MoveCursor({ 30, 40, 0 }, model);
        Location().InsertPoint(point);
        ExpectNear(Annotation().GetOrigin(), { 7, 8, 0 });
        ExpectNear(Dialog().Builder().GetOriginPoint(), { 7, 8, 0 });
        EXPECT_EQ(
            Dialog().Builder().GetDefinition().relativePoint, type == UICompOrigin::Associative ? point : NULL_TAG);
    }
}

TEST_F(OriginSnapping, SaysThatAPointOnTheAnnotationCannotHoldIt)
{
    Open();
    user.MoveCursor({ 30, 40, 0 }, model);
    UpdateAtOnce(Block().GetPreviewObject());
    const Tag point = Headless::CreatePointFromObject(part, Block().GetPreviewObject());
    const Point3 place = Headless::ShapeOf(point).centre;
    for (const auto type : { UICompOrigin::Associative, UICompOrigin::nonAssociative }) {
        user.Choose("m_origin/m_autoAlignment", type);
        SnapTo(place);
        EXPECT_TRUE(IsRecording());
        Location().InsertPoint(point);
    }
    const auto& shown = MessageLog::Get().AskShown();
    EXPECT_EQ(shown.size(), 4u);
    for (const auto& message : shown)
        EXPECT_EQ(message.text, "The selected object is not a valid target for the associative origin.");
    EXPECT_TRUE(Dialog().reasons.empty());
    ExpectNear(Dialog().Builder().GetOriginPoint(), Annotation().GetOrigin());
    EXPECT_FALSE(user.Okay());
}

TEST_F(OriginSnapping, AsksTheRulesOfTheAnnotation)
{
    const Tag other = Headless::CreateLine({ 0, 50, 0 }, { 100, 50, 0 });
    Open();
    auto* rules = OM::NewObject<OnlyOneCurve>();
    rules->curve = line;
    Annotation().context = rules;
    EXPECT_FALSE(SnapTo({ 98, 51, 0 }));
    EXPECT_FALSE(user.Pick(location, { .object = other, .point = { 50, 50, 0 } }));
    EXPECT_TRUE(Dialog().reasons.empty());
    SnapTo({ 98, 1, 0 });
    ExpectNear(Annotation().GetOrigin(), { 25, 0, 0 });
}

TEST_F(OriginSnapping, DoesNotTieAnAnnotationToASymbolThatHangsOnIt)
{
    Annot::BaseUserSymbol* symbol = Headless::CreateSymbol("/symbols/pump.prt");
    symbol->SetOrigin({ 100, 50, 0 });
    UpdateAtOnce(symbol->GetTag());
    const Tag piece = symbol->pieces.GetNth(0)->GetTag();
    const Point3 nearEnd = Headless::ShapeOf(piece).end + Math::Vector3 { -1, 0.5, 0 };
    Open();
    Annotation().SetOriginDefinition({ .type = originRelativeToGeometry, .associatedObject = piece });
    EXPECT_FALSE(SnapTo(nearEnd));
    user.Choose("m_origin/m_autoAlignment", UICompOrigin::nonAssociative);
    SnapTo(nearEnd);
}

TEST(SnapPoint, StandsWhereTheCursorHasSnapped)
{
    Headless::CreatePart("bracket");
    const Tag line = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    const Tag crossing = Headless::CreateLine({ 70, -20, 0 }, { 70, 20, 0 });
    const Tag circle = Headless::CreateArc({ 0, 0, 0 }, 10);
    const Tag point = Headless::CreatePoint({ 3, 4, 5 });
    const Tag face = Headless::CreateDatumPlane({ 0, 0, 0 }, { 0, 0, 1 });
    const auto onCircle = [](double degrees) {
        const double angle = degrees * std::numbers::pi / 180;
        return Point3 { 10 * std::cos(angle), 10 * std::sin(angle), 0 };
    };
    const auto pointOnText = [=](int type) {
        ANNOT_annotation* text = Headless::CreateText("TEXT");
        text->SetEntityType(type, 0);
        const Tag onText = Headless::CreatePointFromObject(NULL_TAG, text->GetTag());
        OM::TagToTypedPointer<Headless::SmartPoint>(onText)->onAnnotation = POINT_annotation_parms_s { text->GetTag() };
        return onText;
    };
    constexpr int table = 165;
    const Tag onTable = pointOnText(table), onNote = pointOnText(RM_annotation);
    const struct {
        int type;
        Tag first, second;
        Point3 cursor;
        std::optional<Point3> place;
    } rows[] = {
        { INFER_PT_start, line, 0, { 10, 0, 0 }, Point3 { 0, 0, 0 } },
        { INFER_PT_end, line, 0, { 50, 0, 0 }, Point3 { 100, 0, 0 } },
        { INFER_PT_end, line, 0, { 49, 0, 0 }, Point3 { 0, 0, 0 } },
        { INFER_PT_start, point, 0, { 0, 0, 0 }, std::nullopt },
        { INFER_PT_middle, line, 0, { 10, 0, 0 }, Point3 { 50, 0, 0 } },
        { INFER_PT_on_curve, line, 0, { 30, 0, 0 }, Point3 { 30, 0, 0 } },
        { INFER_PT_on_curve, face, 0, { 30, 0, 0 }, std::nullopt },
        { INFER_PT_centre, circle, 0, { 10, 0, 0 }, Point3 { 0, 0, 0 } },
        { INFER_PT_existing_point, point, 0, { 3, 4, 5 }, Point3 { 3, 4, 5 } },
        { INFER_PT_existing_point, onTable, 0, {}, Headless::ShapeOf(onTable).centre },
        { INFER_PT_existing_point, onNote, 0, {}, std::nullopt },
        { INFER_PT_quadrant, circle, 0, onCircle(89.95), onCircle(90) },
        { INFER_PT_quadrant, circle, 0, onCircle(80), onCircle(0) },
        { INFER_PT_quadrant, circle, 0, onCircle(359.95), onCircle(0) },
        { INFER_PT_quadrant, circle, 0, onCircle(-90), onCircle(270) },
        { INFER_PT_quadrant, line, 0, { 10, 0, 0 }, std::nullopt },
        { INFER_PT_intersection, line, crossing, { 69, 0, 0 }, Point3 { 70, 0, 0 } },
        { 11, line, 0, { 1, 2, 3 }, Point3 { 1, 2, 3 } },
        { 12, line, 0, { 1, 2, 3 }, std::nullopt },
    };
    for (const auto& row : rows) {
        INFER_PT_data_s snap;
        snap.snapType = static_cast<INFER_PT_snap_type_t>(row.type);
        snap.first.tag = row.first;
        snap.second.tag = row.second;
        snap.modelPosition = row.cursor;
        const Tag made = AnnotUI::CreateSnapPoint(snap, 2);
        ASSERT_EQ(made != NULL_TAG, row.place.has_value()) << row.type << " at " << row.cursor.x;
        if (made)
            ExpectNear(Headless::ShapeOf(made).centre, *row.place);
    }
}

}
