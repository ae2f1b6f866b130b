#include <gtest/gtest.h>

#include "host/automation/builder_base.h"
#include "host/automation/builder_copy.h"
#include "host/automation/picks.h"
#include "host/math/points_and_matrices.h"
#include "host/object_model/schema.h"
#include "host/system/errors.h"

namespace Quor {

namespace {

enum class Colour { Red, Green };

class Wheel : public JAX_BASE_BUILDER {
    OM_CLASS(Wheel, JAX_BASE_BUILDER)
public:
    VALUE(double, Radius);
};

class Cart : public JAX_BASE_BUILDER {
    OM_CLASS(Cart, JAX_BASE_BUILDER)
public:
    VALUE(int, Load);
    VALUE(bool, Covered);
    VALUE(UString, Owner);
    VALUE(TEXT_lines_s, Labels);
    VALUE(Colour, Paint);
    VALUE(Tag, Road);
    VALUE(Math::Vector3, Heading);
    EXPRESSION(Speed);
    PART(Wheel, Wheel);
    PART(OBJECT_LIST, Spares);

    Cart()
    {
        m_Spares = OM::NewObject<OBJECT_LIST>();
        m_Load = 10;
        m_Wheel = OM::NewObject<class Wheel>();
        DeclareProperty<&Cart::GetTons, &Cart::SetTons>("Tons");
    }

    double GetTons() const { return m_Load / 1000.0; }
    void SetTons(double tons) { SetLoad(static_cast<int>(tons * 1000)); }
};

OM_SCHEMA(Wheel, OM::ModelClass);
OM_SCHEMA(Cart, OM::ModelClass);

class Builders : public ::testing::Test {
protected:
    Cart* cart = OM::NewObject<Cart>();
};

TEST_F(Builders, StartWithTheirValuesAndParts)
{
    EXPECT_EQ(cart->GetLoad(), 10);
    EXPECT_EQ(cart->GetProperty("Wheel").GetObject(), cart->GetWheel());
    EXPECT_NE(cart->GetWheel(), OM::NewObject<Cart>()->GetWheel());
}

TEST_F(Builders, GiveTheirPropertiesByNameWithoutRegardToCase)
{
    cart->SetProperty("owner", "Ann");
    cart->SetProperty("LABELS", TEXT_lines_s { "front", "back" });
    cart->SetProperty("covered", 1);
    cart->SetProperty("Paint", 1);
    cart->SetProperty("Heading", Math::Vector3 { 0, 0, 1 });
    cart->SetProperty("Speed", 5);
    cart->SetProperty("Tons", 2.5);

    EXPECT_EQ(cart->GetOwner(), "Ann");
    EXPECT_EQ(cart->GetLabels().size(), 2);
    EXPECT_TRUE(cart->GetCovered());
    EXPECT_EQ(cart->GetPaint(), Colour::Green);
    EXPECT_EQ(cart->GetHeading(), (Math::Vector3 { 0, 0, 1 }));
    EXPECT_EQ(cart->GetSpeed(), 5.0);
    EXPECT_EQ(cart->GetLoad(), 2500);
    EXPECT_EQ(cart->GetProperty("load").GetReal(), 2500.0);
}

TEST_F(Builders, AreCopiedWithTheirPartsAndLists)
{
    cart->SetOwner("Ann");
    cart->GetWheel()->SetRadius(3);
    cart->GetSpares()->Append(OM::NewObject<Wheel>());
    static_cast<Wheel*>(cart->GetSpares()->GetNth(0))->SetRadius(4);
    const BuilderCopy copy(*cart);
    OM_delete_object(cart);

    auto* other = OM::NewObject<Cart>();
    other->GetSpares()->Append(OM::NewObject<Wheel>());
    other->GetSpares()->Append(OM::NewObject<Wheel>());
    copy.WriteTo(*other);
    EXPECT_EQ(other->GetOwner(), "Ann");
    EXPECT_EQ(other->GetWheel()->GetRadius(), 3);
    ASSERT_EQ(other->GetSpares()->GetCount(), 1);
    EXPECT_EQ(static_cast<Wheel*>(other->GetSpares()->GetNth(0))->GetRadius(), 4);
}

TEST_F(Builders, RefuseWhatAPropertyCantTake)
{
    EXPECT_FALSE(cart->FindProperty("Weight"));
    EXPECT_THROW(cart->GetProperty("Weight"), Error::Severe);
    EXPECT_THROW(cart->SetProperty("Load", 2.5), Error::Severe);
    try {
        cart->SetProperty("Load", "much");
        FAIL();
    } catch (const Error::Severe& error) {
        EXPECT_STREQ(error.what(), "The value Load has another type");
    }
    EXPECT_THROW(cart->SetProperty("Heading", Math::Point3()), Error::Severe);
    EXPECT_THROW(cart->SetProperty("Wheel", cart->GetWheel()), Error::Severe);
    EXPECT_EQ(cart->GetLoad(), 10);
}

TEST_F(Builders, KeepAFieldsPropertyUntilTheyDie)
{
    const BuilderProperty load = cart->FindProperty("load");
    load.Set(7);
    EXPECT_EQ(cart->GetLoad(), 7);

    OM_delete_object(cart);
    EXPECT_FALSE(load);
    EXPECT_THROW(load.Set(8), Error::Severe);
}

TEST_F(Builders, AreRestoredByUndo)
{
    const int mark = OM::UndoLog::SetMark("load", UNDO_visible);
    cart->SetProperty("Load", 7);
    cart->GetWheel()->SetRadius(3);
    cart->SetObject(cart->GetWheel());
    ASSERT_TRUE(OM::UndoLog::UndoToMark(mark));
    EXPECT_EQ(cart->GetLoad(), 10);
    EXPECT_EQ(cart->GetWheel()->GetRadius(), 0);
    EXPECT_EQ(cart->AskObject(), nullptr);
}

TEST_F(Builders, ComeBackWithTheirParts)
{
    Wheel* wheel = cart->GetWheel();
    const int mark = OM::UndoLog::SetMark("delete", UNDO_visible);
    OM_delete_object(cart);
    EXPECT_TRUE(wheel->IsDestroyed());
    ASSERT_TRUE(OM::UndoLog::UndoToMark(mark));
    EXPECT_FALSE(wheel->IsDestroyed());
    EXPECT_EQ(cart->GetWheel(), wheel);
}

TEST_F(Builders, ReadADeadObjectAsNone)
{
    Wheel* road = OM::NewObject<Wheel>();
    cart->SetRoad(road->GetTag());
    EXPECT_EQ(cart->GetProperty("Road").GetTag(), road->GetTag());
    OM_delete_object(road);
    EXPECT_EQ(cart->GetRoad(), NULL_TAG);
}

TEST(PropertyList, KeepsOneValueForEachNameInOrder)
{
    Property::List list;
    list.Set("StepStatus", Property::EnumItem { 1 }, Property::TakenOver, { { "Required", 0 }, { "Optional", 1 } });
    list.Set("Title", "Select Object");
    list.Set("StepStatus", Property::EnumItem { 0 });

    ASSERT_EQ(std::distance(list.begin(), list.end()), 2);
    EXPECT_EQ(list.begin()->value.GetInteger(), 0);
    EXPECT_TRUE(list.begin()->value.IsNamed("stepstatus"));
    EXPECT_EQ(list.Find("Title")->GetString(), "Select Object");
    EXPECT_EQ(list.Find("title"), nullptr);
}

TEST(ObjectList, OwnsItsObjects)
{
    OBJECT_LIST* list = OM::NewObject<OBJECT_LIST>();
    Wheel* first = OM::NewObject<Wheel>();
    Wheel* second = OM::NewObject<Wheel>();
    Wheel* third = OM::NewObject<Wheel>();
    list->Append(second);
    list->Append(second);
    list->Append(third);
    list->Insert(0, first);
    EXPECT_EQ(list->GetCount(), 3);
    EXPECT_EQ(list->Find(third), 2);

    list->Remove(0, false);
    list->Remove(0, true);
    list->Remove(5, true);
    EXPECT_EQ(list->GetNth(0), third);
    EXPECT_EQ(list->GetNth(1), nullptr);
    EXPECT_FALSE(first->IsDestroyed());
    EXPECT_TRUE(second->IsDestroyed());

    OM_delete_object(list);
    EXPECT_TRUE(third->IsDestroyed());
    EXPECT_FALSE(first->IsDestroyed()) << "it had left the list";
}

class Picks : public ::testing::Test {
protected:
    Tag edge = OM::NewObject<Wheel>()->GetTag();
    Tag face = OM::NewObject<Wheel>()->GetTag();
    SELECT_OBJECT_LIST* list = OM::NewObject<SELECT_OBJECT_LIST>();
};

TEST_F(Picks, StandOnceInAList)
{
    EXPECT_TRUE(list->AddObjects({ edge, edge, NULL_TAG }));
    EXPECT_FALSE(list->AddObjects({ edge }));
    EXPECT_FALSE(list->AddPick({ .snapType = 5, .object = edge }));
    EXPECT_TRUE(list->AddPoint({ 1, 2, 3 }));
    EXPECT_TRUE(list->AddPoint({ 1, 2, 3 })) << "points may coincide";
    EXPECT_TRUE(list->AddPick({ .object = face }));
    EXPECT_EQ(list->GetObjects(), (std::vector<Tag> { edge, face }));
    EXPECT_EQ(list->GetPicks().size(), 4);

    EXPECT_TRUE(list->RemoveObjects({ edge }));
    EXPECT_FALSE(list->RemoveObjects({ edge, NULL_TAG }));
    EXPECT_EQ(list->GetPicks().size(), 3);

    list->SetObjects({ edge });
    EXPECT_EQ(list->GetPicks().size(), 1);
}

TEST_F(Picks, GoWithTheirObject)
{
    SELECT_OBJECT* pick = OM::NewObject<SELECT_OBJECT>();
    pick->SetValue(edge, NULL_TAG, { 1, 2, 3 });
    list->AddObjects({ edge, face });
    OM_delete_object(TAG_ask_pointer_of_tag(edge));
    EXPECT_EQ(pick->GetPick(), SELECT_OBJECT_pick_s());
    EXPECT_EQ(list->GetObjects(), std::vector<Tag> { face });
    EXPECT_FALSE(list->AddObjects({ edge }));
}

}

}
