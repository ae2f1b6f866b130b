/*
 * Checks how members of managed objects behave when objects are created, deleted, moved and
 * converted, and when the undo log goes back. A few small classes carry members of the various
 * kinds, and their schemas enter them in the class registry, which the last tests read. Changes
 * are made after a mark is set, and going back to that mark must restore what stood there. The
 * undo log is shared by the tests, so each one works with marks of its own.
 */
#include <array>
#include <gtest/gtest.h>

#include "host/object_model/object_life.h"
#include "host/object_model/schema.h"
#include "host/object_model/tagged_object.h"
#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor::OM {

namespace {

// Counts the leaves that were cleaned up. SetUp of the fixture resets it, so tests outside
// ManagedMembers can't rely on its value.
int s_cleanedUp = 0;

class Leaf : public SubObject {
    OM_CLASS(Leaf, SubObject)
public:
    void cascade_destroy() override
    {
        s_cleanedUp++;
        Base::cascade_destroy();
    }

    OM_MEMBER(int, m_size) = 3;
};

// Has one member for each way of declaring one: plain, unlogged, tag, reference, child, and the
// arrays of these. The number each gets in the schema below becomes the low part of its local id.
class Tree : public SubObject {
    OM_CLASS(Tree, SubObject)
public:
    OM_MEMBER(bool, m_tall) = true;
    OM_UNLOGGED_MEMBER(int, m_visits);
    OM_MEMBER(UString, m_name);
    OM_TAG(m_site);
    OM_REFERENCE(Leaf, m_newest);
    OM_CHILD(Leaf, m_top);
    OM_CHILDREN(Leaf, m_leaves);
    OM_REFERENCES(Leaf, m_marked);
    OM_TAGS(m_formerSites);
};

// Unlike Leaf and Tree, an object of this kind comes back with its tag when its deletion is
// undone. The shared pointer lets a test count the copies that the log holds.
class Site : public TaggedObject {
    OM_CLASS(Site, TaggedObject)
public:
    Field<double> m_width { this, 2.5 };
    OwnedField<Leaf> m_sign { this };
    Field<std::shared_ptr<int>> m_plan { this };
};

class Ruin : public Site {
    OM_CLASS(Ruin, Site)
};

// Its members aren't where the object model looks for them.
class IShelter {
public:
    virtual ~IShelter() = default;
};
// IShelter has a virtual destructor and stands first, so the Site part doesn't lie at the start of
// the object. NewObject has to refuse such a class.
class Hut : public IShelter, public Site {
    OM_CLASS(Hut, Site)
};

OM_SCHEMA(Hut, ModelClass);
OM_SCHEMA(Ruin, ModelClass);
OM_SCHEMA(Leaf, Component, OM_ATTRIBUTE(0, m_size));
// The registry keeps this order, which deliberately isn't that of the numbers or of the
// declarations. DescribesEachMemberByItsType expects the rows in the same sequence.
OM_SCHEMA(Tree, Component, OM_ATTRIBUTE(5, m_top), OM_ATTRIBUTE(6, m_leaves), OM_ATTRIBUTE(7, m_marked),
    OM_ATTRIBUTE(4, m_newest), OM_ATTRIBUTE(3, m_site), OM_ATTRIBUTE(2, m_name), OM_ATTRIBUTE(0, m_tall),
    OM_ATTRIBUTE(8, m_formerSites), OM_ATTRIBUTE(1, m_visits));
OM_SCHEMA(Site, ModelClass);

class ManagedMembers : public ::testing::Test {
protected:
    void SetUp() override { s_cleanedUp = 0; }

    // Made when the fixture is constructed, thus before SetUp, and new for each test.
    Tree* tree = NewObject<Tree>();
};

TEST_F(ManagedMembers, StartWithTheValuesOfTheirClass)
{
    EXPECT_TRUE(tree->m_tall);
    EXPECT_EQ(tree->m_leaves.GetCount(), 0);
    EXPECT_EQ(NewObject<Leaf>()->m_size, 3);
}

TEST_F(ManagedMembers, AreRestoredByUndoExceptTheUnloggedOnes)
{
    Leaf* old = NewObject<Leaf>();
    tree->m_top = old;
    const int mark = UndoLog::SetMark("grow", UNDO_visible);
    // A new mark starts a step in which the tree counts as unlogged until its first change.
    EXPECT_FALSE(tree->IsLogged());

    tree->m_tall = false;
    tree->m_name = "oak";
    tree->m_visits = 7;
    tree->m_leaves.Append(NewObject<Leaf>());
    EXPECT_TRUE(tree->IsLogged());
    ASSERT_TRUE(UndoLog::UndoToMark(mark));

    EXPECT_TRUE(tree->m_tall);
    EXPECT_TRUE(tree->m_name->empty());
    EXPECT_EQ(tree->m_visits, 7);
    EXPECT_TRUE(tree->m_leaves.IsEmpty());
    EXPECT_EQ(tree->m_top, old);
    // The appended leaf was created after the mark and goes with the undo. The old one was there
    // before and stays.
    EXPECT_EQ(s_cleanedUp, 1);
}

TEST_F(ManagedMembers, ReadAsNoneAfterTheirTargetDied)
{
    Leaf* leaf = NewObject<Leaf>();
    tree->m_leaves.Append(leaf);
    tree->m_marked.Append(leaf);
    tree->m_newest = leaf;

    OM_delete_object(leaf);
    // Deleting again is intended: until ReleaseDestroyed the second call must be harmless, and the
    // count of 1 shows that it cleans up nothing.
    OM_delete_object(leaf);
    ReleaseDestroyed();

    EXPECT_EQ(s_cleanedUp, 1);
    EXPECT_EQ(tree->m_newest, nullptr);
    EXPECT_EQ(tree->m_leaves.GetCount(), 0) << "an owned array closes the gap";
    // An array of references keeps the slot and reads as null, so the indexes of its other entries
    // don't shift.
    EXPECT_EQ(tree->m_marked.GetNth(0), nullptr);
}

TEST_F(ManagedMembers, OwnTheirChildren)
{
    tree->m_top = NewObject<Leaf>();
    tree->m_top = NewObject<Leaf>();
    EXPECT_EQ(s_cleanedUp, 1) << "the former child is destroyed";
    EXPECT_EQ(tree->m_top->GetOwner(), tree);

    tree->m_leaves.Append(NewObject<Leaf>());
    tree->m_leaves.Append(NewObject<Leaf>());
    tree->m_leaves.SetCount(1);
    EXPECT_EQ(s_cleanedUp, 2);

    OM_delete_object(tree);
    // Two were gone already; deleting the tree takes its present top and the one leaf left by
    // SetCount.
    EXPECT_EQ(s_cleanedUp, 4);
}

TEST_F(ManagedMembers, GiveAMovedChildBackToItsFormerOwner)
{
    tree->m_leaves.Append(NewObject<Leaf>());
    Leaf* moved = tree->m_leaves.GetNth(0);
    const int mark = UndoLog::SetMark("move", UNDO_visible);
    auto* heir = NewObject<Tree>();
    // Detach lets go of the leaf without destroying it. The heir was created after the mark and
    // vanishes with the undo, but the leaf must not go down with it.
    tree->m_leaves.Detach(0);
    heir->m_leaves.Append(moved);
    ASSERT_TRUE(UndoLog::UndoToMark(mark));
    EXPECT_EQ(tree->m_leaves.GetNth(0), moved);
    EXPECT_EQ(moved->GetOwner(), tree);
}

TEST_F(ManagedMembers, RefuseIndexesOutsideTheirArray)
{
    Leaf* leaf = NewObject<Leaf>();
    // An index equal to the count is allowed for writing and appends. With one leaf in the array,
    // 2 is therefore the first index refused by SetNth, while GetNth refuses 1 already.
    tree->m_leaves.SetNth(0, leaf);
    EXPECT_THROW(tree->m_leaves.SetNth(2, leaf), Error::IndexOutOfRange);
    EXPECT_THROW(tree->m_leaves.SetNth(-1, leaf), Error::IndexOutOfRange);
    EXPECT_THROW(tree->m_leaves.GetNth(1), Error::IndexOutOfRange);
    EXPECT_THROW(tree->m_leaves.SetCount(-1), Error::IndexOutOfRange);
    EXPECT_THROW(tree->m_leaves.Remove(0, 2), Error::IndexOutOfRange);
    EXPECT_THROW(tree->m_leaves.Remove(1, -1), Error::IndexOutOfRange);
    // The refused calls have left the array as it was.
    EXPECT_EQ(tree->m_leaves.GetRange(), std::vector<Leaf*> { leaf });
}

TEST_F(ManagedMembers, BringBackDeletedModelObjectsWithTheirTags)
{
    Site* site = NewObject<Site>();
    site->m_sign = NewObject<Leaf>();
    site->m_width = 4.0;
    tree->m_site = site->GetTag();
    const Tag other = NewObject<Site>()->GetTag();
    tree->m_formerSites = { site->GetTag(), other };
    const int mark = UndoLog::SetMark("clear", UNDO_visible);

    site->m_width = 1.0;
    OM_delete_object(site);
    ReleaseDestroyed();
    EXPECT_EQ(tree->m_site, NULL_TAG);
    EXPECT_EQ(tree->m_formerSites.Get(), std::vector { other });
    // Emptied while the site is dead, so the undo has to bring back an entry whose target is only
    // just being restored itself.
    tree->m_formerSites = std::vector<Tag>();
    ASSERT_TRUE(UndoLog::UndoToMark(mark));

    // The same address as before, even though ReleaseDestroyed ran in between.
    EXPECT_EQ(TagToTypedPointer<Site>(tree->m_site), site);
    EXPECT_EQ(tree->m_formerSites.Get(), (std::vector { site->GetTag(), other }));
    EXPECT_EQ(site->m_width, 4.0);
    EXPECT_EQ(site->m_sign, nullptr) << "a component stays dead";
}

TEST_F(ManagedMembers, GoBackOverDeletedMarks)
{
    const int first = UndoLog::SetMark("first", UNDO_visible);
    tree->m_name = "one";
    const int second = UndoLog::SetMark("second", UNDO_internal);
    tree->m_name = "two";
    ASSERT_TRUE(UndoLog::DeleteMark(second));
    EXPECT_FALSE(UndoLog::UndoToMark(second));
    // Deleting the second mark joins its step to the first. Going back must then end at the empty
    // name and not at "one".
    ASSERT_TRUE(UndoLog::UndoToMark(first));
    EXPECT_TRUE(tree->m_name->empty());
}

TEST_F(ManagedMembers, AreKeptOnceByStepsThatAreJoined)
{
    Site* site = NewObject<Site>();
    const auto plan = std::make_shared<int>();
    site->m_plan = plan;
    const int mark = UndoLog::SetMark("typing", UNDO_visible);
    for (const double width : { 3.0, 4.0, 5.0 }) {
        const int key = UndoLog::SetMark("key", UNDO_internal);
        site->m_width = width;
        ASSERT_TRUE(UndoLog::DeleteMark(key));
    }
    // Had each of the three steps kept its own copy of the site, the count would be 5. Joining
    // them leaves the oldest copy, the one with width 2.5.
    EXPECT_EQ(plan.use_count(), 3) << "held by the test, the site and the log";
    ASSERT_TRUE(UndoLog::UndoToMark(mark));
    EXPECT_EQ(site->m_width, 2.5);

    const int later = UndoLog::SetMark("later", UNDO_internal);
    site->m_width = 6.0;
    ASSERT_TRUE(UndoLog::DeleteMark(later));
    ASSERT_TRUE(UndoLog::UndoToMark(mark));
    EXPECT_EQ(site->m_width, 2.5) << "what was taken back is no record any more";
}

TEST_F(ManagedMembers, CanStillGoBackAfterAnErrorOnTheWay)
{
    const int mark = UndoLog::SetMark("error", UNDO_visible);
    // Raises an error on its first call and does nothing afterwards. The lambda is mutable because
    // it changes the flag it captured.
    UndoLog::AddHandler([isFirst = true]() mutable {
        if (std::exchange(isFirst, false))
            ERROR_raise(1);
    });
    EXPECT_THROW(UndoLog::UndoToMark(mark), Error::Exception);
    EXPECT_FALSE(UndoLog::IsGoingBack());
    EXPECT_TRUE(UndoLog::UndoToMark(mark));
}

// Twice: the second time, the log holds what the first one has done.
TEST_F(ManagedMembers, GoBackAsAChangeThatCanBeTakenBackStepByStep)
{
    const auto describe = [](Tag tag) {
        const auto* site = TagToTypedPointer<Site>(tag);
        return site ? STR_format("%s %.0f", OM_ask_class_name(site->GetClassId()), site->m_width.Get()) : "none";
    };
    const Tag changed = NewObject<Site>()->GetTag(), deleted = NewObject<Site>()->GetTag(),
              converted = NewObject<Site>()->GetTag();
    // Zero until a round fills them, so describe answers "none" for them at the start.
    std::array<Tag, 2> created {};
    const auto describeAll = [&] {
        std::vector<std::string> all;
        for (const Tag tag : { changed, deleted, converted, created[0], created[1] })
            all.push_back(describe(tag));
        return all;
    };
    const std::vector<std::string> start = describeAll();
    const int opening = UndoLog::SetMark("opening", UNDO_visible);
    std::vector<std::pair<int, std::vector<std::string>>> steps;
    // Keeps the mark together with the state before the step, which is what an undo to that mark
    // has to bring back.
    const auto perform = [&](const std::function<void()>& step) {
        steps.emplace_back(UndoLog::SetMark("", UNDO_internal), describeAll());
        step();
    };
    for (const std::size_t round : { 0, 1 }) {
        perform([&] { created[round] = NewObject<Site>()->GetTag(); });
        perform([&] {
            for (const Tag tag : { changed, deleted, converted, created[round] })
                TagToTypedPointer<Site>(tag)->m_width = 7;
        });
        perform([&] { ObjectLife::Convert(TAG_ask_pointer_of_tag(converted), Ruin::ThisClassId); });
        perform([&] { OM_delete_object(TAG_ask_pointer_of_tag(deleted)); });
        // Restores the state at the opening mark but counts as a change itself, so the marks of
        // the steps stay usable. In the second round the log thus holds the first one with its
        // reversal.
        perform([&] { UndoLog::RevertToMark(opening); });
        EXPECT_EQ(describeAll(), start);
    }
    // Goes back through the ten steps from the last to the first. The number printed on failure
    // tells which step it was.
    for (; !steps.empty(); steps.pop_back()) {
        ASSERT_TRUE(UndoLog::UndoToMark(steps.back().first));
        EXPECT_EQ(describeAll(), steps.back().second) << steps.size();
    }
}

TEST_F(ManagedMembers, AreForgottenWithObjectsThatCameAndWentInOneStep)
{
    Site* old = NewObject<Site>();
    const int mark = UndoLog::SetMark("step", UNDO_visible);
    // Came into being after the mark and is gone before the next one. The log still counts that as
    // a change until Tidy drops it.
    NewObject<Site>()->destroy();
    EXPECT_TRUE(UndoLog::HasChangesSince(mark));
    UndoLog::Tidy();
    EXPECT_FALSE(UndoLog::HasChangesSince(mark));

    // This object is older than the mark, so Tidy has to keep its record for the undo.
    old->destroy();
    UndoLog::Tidy();
    ASSERT_TRUE(UndoLog::UndoToMark(mark));
    EXPECT_FALSE(old->IsDestroyed());
}

TEST(ClassRegistry, RefusesObjectsThatDoNotBeginWithTheirParentClass)
{
    EXPECT_THROW(NewObject<Hut>(), Error::Exception);
}

TEST(ObjectsOfAPart, StayInItWhenChangesOfTheirClassAreTakenBack)
{
    const Tag part = NewObject<Site>()->GetTag();
    Site* site = NewObject<Site>();
    site->SetOwningPart(part);
    const int mark = UndoLog::SetMark("convert", UNDO_visible);
    // The owning part is set again after each conversion, there and back. The site must still be
    // listed once, and after the undo as the original object.
    for (const int classId : { Ruin::ThisClassId, Site::ThisClassId })
        static_cast<Site*>(ObjectLife::Convert(TAG_ask_pointer_of_tag(site->GetTag()), classId))->SetOwningPart(part);
    EXPECT_EQ(AskObjectsOfPart<Site>(part).size(), 1u);

    ASSERT_TRUE(UndoLog::UndoToMark(mark));
    ReleaseDestroyed();
    EXPECT_EQ(AskObjectsOfPart<Site>(part), std::vector { site });
}

TEST(ClassRegistry, DescribesEachMemberByItsType)
{
    using Row = std::tuple<std::string, std::uint32_t, std::uint64_t, int, bool>;  // Name, id, kind, type, undoable
    std::vector<Row> rows;
    for (const ClassAttributeStruct& row : *AskClass(Tree::ThisClassId))
        rows.emplace_back(row.memberName, row.localId, row.kind, row.valueType, !row.nonUndoableBlock);

    // The local id is 0x80000000 plus the number in the schema: m_top has 5 there and 0x80000005
    // here. The last column is false for m_visits alone, the unlogged member.
    EXPECT_EQ(rows,
        (std::vector<Row> {
            { "m_top", 0x80000005, 0x10001, 4, true },
            { "m_leaves", 0x80000006, 0x10201, 4, true },
            { "m_marked", 0x80000007, 0x201, 4, true },
            { "m_newest", 0x80000004, 0x1, 4, true },
            { "m_site", 0x80000003, 0x404001, 9, true },
            { "m_name", 0x80000002, 0x10000201, 0x10, true },
            { "m_tall", 0x80000000, 0x1, 0, true },
            { "m_formerSites", 0x80000008, 0x404201, 9, true },
            { "m_visits", 0x80000001, 0x1, 3, false },
        }));
}

TEST(ClassRegistry, KnowsLineageFlagsAndWords)
{
    const ClassRegistrant* record = AskClass(AskClassId(TypeName<Tree>::value));
    ASSERT_NE(record, nullptr);
    EXPECT_STREQ(record->GetParentName(), "Quor::OM::SubObject");
    EXPECT_EQ(record->GetClassWord(), 0x80000009u);
    EXPECT_EQ(record->GetFlags(), 0x1200u);
    EXPECT_TRUE(IsSubClass(Tree::ThisClassId, Object::ThisClassId));
    EXPECT_FALSE(IsSubClass(Tree::ThisClassId, Leaf::ThisClassId));
    // Answered with null and without an exception, unlike a class such as Hut that is refused for
    // its layout.
    EXPECT_EQ(NewObject<SubObject>(), nullptr) << "an abstract class makes no object";
}

}

}
