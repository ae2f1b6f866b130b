/*
 * Checks the order, the number of runs and the error handling of the model update. The tests log
 * entities for update or deletion, run the update and compare the result with s_recomputed, where
 * each Chained entity enters its tag when it is recomputed. References between the entities,
 * directly or through an owned Link, decide who has to wait for whom.
 */
#include "host/part/model_update.h"

#include <stdexcept>

#include "host/object_model/schema.h"
#include "host/part/entity_records.h"
#include "host/system/errors.h"

namespace Quor {

namespace {

// Shared by the tests in this file, so SetUp has to empty it before each one.
std::vector<Tag> s_recomputed;

// Holds a reference one level down, to show that the update also finds references inside owned
// sub-objects.
class Link : public OM::SubObject {
    OM_CLASS(Link, OM::SubObject)
public:
    OM::TagField target { this };
};

class Chained : public RM_entity {
    OM_CLASS(Chained, RM_entity)
public:
    // Enters its tag first, so that a run that fails is counted too. The update called from inside
    // must not start a nested run, and the entity in alsoChanges is logged even if the exception
    // follows; by default that is a null tag.
    void Recompute() override
    {
        s_recomputed.push_back(GetTag());
        UPDATE_do_update_no_message();
        UPDATE_log_entity_to_update(alsoChanges);
        if (fails)
            throw std::runtime_error("The chain is broken.");
    }

    OM::TagField follows { this };
    OM::OwnedField<Link> link { this };
    Tag alsoChanges = NULL_TAG;
    bool fails = false;
};

OM_SCHEMA(Link, OM::Component);
OM_SCHEMA(Chained, OM::ModelClass);

class ModelUpdate : public ::testing::Test {
protected:
    void SetUp() override { s_recomputed.clear(); }

    static void Log(std::initializer_list<const OM::Object*> objects)
    {
        for (const OM::Object* object : objects)
            UPDATE_log_entity_to_update(object->GetTag());
    }

    Chained* a = OM::NewObject<Chained>();
    Chained* b = OM::NewObject<Chained>();
    Chained* c = OM::NewObject<Chained>();
};

TEST_F(ModelUpdate, WaitsWhileItIsLocked)
{
    // The lock returns the former state, which is put back later instead of simply unlocking.
    const int former = UPDATE_lock();
    Log({ a });
    UPDATE_do_update_no_message();
    EXPECT_TRUE(UPDATE_is_entity_logged(a->GetTag()));

    UPDATE_set_lock_state(former);
    UPDATE_do_update_no_message();
    EXPECT_EQ(s_recomputed, std::vector { a->GetTag() });
    EXPECT_TRUE(UPDATE_is_list_empty());
}

TEST_F(ModelUpdate, RecomputesEachEntityOnceAndAfterThoseItRefersTo)
{
    a->follows = b->GetTag();
    b->link = OM::NewObject<Link>();
    b->link->target = c->GetTag();
    c->follows = a->GetTag();  // A circle, broken at its oldest entity
    // b is logged twice but may run only once. a waits for b, and b waits for c through its link;
    // c does not wait for a, which gives the order c, b, a.
    Log({ a, b, c, b });

    EXPECT_EQ(UPDATE_do_update_no_message(), 0);
    EXPECT_EQ(s_recomputed, (std::vector { c->GetTag(), b->GetTag(), a->GetTag() }));

    // The list is empty by now, so the count stays at three.
    UPDATE_do_update_no_message();
    EXPECT_EQ(s_recomputed.size(), 3u);
}

TEST_F(ModelUpdate, TakesInWhatIsLoggedMeanwhile)
{
    // a logs b during the run, and b is still taken in. b then logs a again, but a has had its
    // turn; without that rule the two would call each other up forever.
    a->alsoChanges = b->GetTag();
    b->alsoChanges = a->GetTag();
    Log({ a });
    UPDATE_do_update_no_message();
    EXPECT_EQ(s_recomputed, (std::vector { a->GetTag(), b->GetTag() }));
}

TEST_F(ModelUpdate, RaisesTheFirstErrorAfterTheOthersWereRecomputed)
{
    a->fails = true;
    Log({ a, b });
    // The exception may come out only after b has been recomputed as well, and it must not block
    // later updates, as the last call shows.
    try {
        UPDATE_do_update_no_message();
        FAIL() << "no error";
    } catch (const Error::Severe& error) {
        EXPECT_STREQ(error.what(), "The chain is broken.");
    }
    EXPECT_EQ(s_recomputed, (std::vector { a->GetTag(), b->GetTag() }));

    Log({ b });
    EXPECT_EQ(UPDATE_do_update_no_message(), 0);
}

TEST_F(ModelUpdate, DeletesWhatIsStillLogged)
{
    const Tag first = a->GetTag(), second = b->GetTag();
    Log({ a, b });
    // Logging a deletion twice does no harm, and the one for b is withdrawn. The first object is
    // condemned but still exists until the update runs; then it goes without being recomputed,
    // while b is recomputed as usual.
    UPDATE_log_entity_to_delete(first);
    UPDATE_log_entity_to_delete(first);
    UPDATE_log_object_to_delete(b);
    UPDATE_unlog_object_from_delete(b);
    EXPECT_TRUE(RM_ask_condemned_state(first));
    EXPECT_FALSE(RM_ask_condemned_state(second));
    EXPECT_TRUE(TAG_ask_pointer_of_tag(first));

    UPDATE_do_update_no_message();
    EXPECT_FALSE(TAG_ask_pointer_of_tag(first));
    EXPECT_EQ(s_recomputed, std::vector { second });
}

TEST_F(ModelUpdate, ForgetsWhatWasLoggedWhenItIsUndone)
{
    // Set before anything is logged, so that undoing takes back both the deletion and the update.
    const int mark = OM::UndoLog::SetMark("log", UNDO_internal);
    UPDATE_log_entity_to_delete(a->GetTag());
    Log({ b });
    OM::UndoLog::UndoToMark(mark);

    UPDATE_do_update_no_message();
    EXPECT_FALSE(a->IsDestroyed());
    EXPECT_TRUE(s_recomputed.empty());
}

}

}
