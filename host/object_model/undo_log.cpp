/*
 * Keeps a stack of steps, one for each mark, and appends what happens to objects to the newest
 * step while recording is on. Undo takes the records back from the last to the first and drops
 * them; a revert walks them the same way but keeps them and records its own effect as new changes.
 * Deleting a mark joins its records to the step before. The flags for going back, reverting and
 * unrecorded scopes together decide in IsRecording whether anything is logged.
 */
#include "host/object_model/undo_log.h"

#include <algorithm>
#include <ranges>
#include <unordered_set>
#include <utility>
#include <variant>

#include "host/object_model/object_life.h"
#include "host/system/scoped_value.h"

namespace Quor::OM {

namespace {

// Keeps the memory of a destroyed model object until it is revived or the log forgets it.
class Grave {
public:
    explicit Grave(Object* object) : m_object(object) {}
    Grave(const Grave&) = delete;
    ~Grave()
    {
        if (m_object)
            ObjectLife::Release(m_object);
    }

    // Empties the grave first, so that its destructor can't release the memory of an object that
    // lives again.
    void Revive() { ObjectLife::Revive(std::exchange(m_object, nullptr)); }
    void Bury(Tag tag) { m_object = ObjectLife::Bury(tag); }

private:
    Object* m_object;
};

struct CreatedObject {
    Tag tag;
};
struct ChangedObject {
    Tag tag;
    SavedMembers before;
};
struct DestroyedObject {
    Tag tag;
    std::shared_ptr<Grave> grave;
};
struct RevivedObject {
    Tag tag;
    std::shared_ptr<Grave> grave;  // In which the record of its destruction looks for it
};
using Handler = std::function<void()>;
using Change = std::variant<ChangedObject, CreatedObject, DestroyedObject, RevivedObject, Handler>;

// The objects whose state before a step its changes keep, or that it has made.
class RecordedObjects {
public:
    // Goes on behind the changes that it has read before.
    void Read(const std::vector<Change>& changes)
    {
        // Relies on changes only growing at the end. Whoever removes records must reset this
        // object, or m_readChanges would point past the ones still unread.
        for (; m_readChanges < changes.size(); m_readChanges++) {
            const Change& change = changes[m_readChanges];
            if (const auto* changed = std::get_if<ChangedObject>(&change))
                m_tags.insert(changed->tag);
            else if (const auto* created = std::get_if<CreatedObject>(&change))
                m_tags.insert(created->tag);
        }
    }
    bool Contains(Tag tag) const { return m_tags.contains(tag); }

private:
    std::unordered_set<Tag> m_tags;
    std::size_t m_readChanges = 0;
};

// What happened between a mark and the next one.
struct Step {
    UndoMark mark;
    Tag firstTag;  // Of the objects made since
    std::vector<Change> changes;
    RecordedObjects recorded = {};

    // What an object was like in between doesn't matter any more.
    void Join(std::vector<Change>&& later)
    {
        recorded.Read(changes);
        // If this step already holds the state of object 7, a later state of 7 is dropped, because
        // undo must end at the older one. The same goes for changes to an object made in this
        // step, which undo deletes anyway. Other records are kept in their order.
        for (Change& change : later)
            if (const auto* changed = std::get_if<ChangedObject>(&change); !changed || !recorded.Contains(changed->tag))
                changes.push_back(std::move(change));
    }
};

std::vector<Step> s_steps;
// Never set back, not even by Clear, so ids stay ascending for the binary search in FindStep.
int s_lastMark = 0;
bool s_goingBack = false;
bool s_reverting = false;  // Goes back as a change
int s_unrecordedScopes = 0;

// Normal work has both flags false and records; undo has only s_goingBack true and doesn't; a
// revert has both true and records again.
bool IsRecording() { return !s_steps.empty() && s_goingBack == s_reverting && s_unrecordedScopes == 0; }

void TakeBack(ChangedObject& changed)
{
    Object* object = TAG_ask_pointer_of_tag(changed.tag);
    if (!object)
        return;
    // Does nothing during undo, when recording is off. In a revert it saves the present state
    // before that is overwritten, so that the revert can be undone.
    OM__log(object);
    changed.before.Restore(*object);
}

void TakeBack(CreatedObject& created) { OM_delete_object(TAG_ask_pointer_of_tag(created.tag)); }

void TakeBack(DestroyedObject& destroyed)
{
    // Comes first, since the tag of a destroyed object answers no pointer until it is revived.
    destroyed.grave->Revive();
    ObjectLife::MarkLogged(TAG_ask_pointer_of_tag(destroyed.tag));
}

void TakeBack(RevivedObject& revived) { revived.grave->Bury(revived.tag); }

void TakeBack(Handler& handler) { handler(); }

void TakeBackFromLast(std::vector<Change>& changes)
{
    // Backwards, because an object that was changed and then destroyed must be revived before its
    // old values can be restored.
    for (; !changes.empty(); changes.pop_back())
        std::visit([](auto& change) { TakeBack(change); }, changes.back());
}

// The same as a change of its own, in the model: objects older than firstTag become what they were, the younger ones
// go.

void Revert(ChangedObject& changed, Tag firstTag)
{
    Object* object = changed.tag < firstTag ? TAG_ask_pointer_of_tag(changed.tag) : nullptr;
    if (object && ObjectLife::IsPersistent(object))
        TakeBack(changed);
}

void Revert(CreatedObject& created, Tag)
{
    if (const Object* object = TAG_ask_pointer_of_tag(created.tag); object && ObjectLife::IsPersistent(object))
        TakeBack(created);
}

void Revert(DestroyedObject& destroyed, Tag firstTag)
{
    if (destroyed.tag >= firstTag)
        return;
    destroyed.grave->Revive();
    // The new record shares the grave, so that undoing the revert puts the object back where the
    // older record of its destruction looks for it.
    s_steps.back().changes.push_back(RevivedObject { destroyed.tag, destroyed.grave });
}

void Revert(RevivedObject& revived, Tag firstTag)
{
    if (revived.tag >= firstTag)
        return;
    TakeBack(revived);
    s_steps.back().changes.push_back(DestroyedObject { revived.tag, revived.grave });
}

// Handlers run only in undo; a revert passes over them.
void Revert(Handler&, Tag) {}

struct ObjectOf {
    // NULL_TAG lies below any firstTag other than 0, so TidySince keeps handlers.
    Tag operator()(const Handler&) const { return NULL_TAG; }
    Tag operator()(const auto& change) const { return change.tag; }
};

// Marks are numbered in their order.
std::vector<Step>::iterator FindStep(int id)
{
    // With marks 3, 5 and 8, a search for 6 stops at 8, and the comparison of ids turns that into
    // not found.
    const auto step = std::ranges::lower_bound(s_steps, id, {}, [](const Step& other) { return other.mark.id; });
    return step != s_steps.end() && step->mark.id == id ? step : s_steps.end();
}

}

void OM__log(Object* object)
{
    // Has to be called before the member is written, as the copy below takes the current values.
    // Only the first change of an object in a step is saved.
    if (!object || object->IsLogged() || !IsRecording())
        return;
    ObjectLife::MarkLogged(object);
    s_steps.back().changes.push_back(ChangedObject { object->GetTag(), SavedMembers(*object) });
}

void LogCreation(Object* object)
{
    if (IsRecording())
        s_steps.back().changes.push_back(CreatedObject { object->GetTag() });
    else
        ObjectLife::StartUndoStep();  // A new object counts as logged, but no record keeps what it is like
}

// True means that a grave now holds the memory; after false the log keeps nothing of the object.
bool LogDestruction(Object* object)
{
    if (!IsRecording() || !ObjectLife::IsPersistent(object))
        return false;
    s_steps.back().changes.push_back(DestroyedObject { object->GetTag(), std::make_shared<Grave>(object) });
    return true;
}

int UndoLog::SetMark(const std::string& name, int visibility)
{
    // Makes objects logged in the previous step count as unlogged, so that their next change is
    // saved in the new one.
    ObjectLife::StartUndoStep();
    s_steps.push_back({ { ++s_lastMark, name, visibility }, g_tags.count, {} });
    return s_lastMark;
}

// The mark itself stays, with an empty step. With marks 1, 2 and 3, going to 2 takes back and
// removes step 3, then empties step 2. A call from within a running undo or revert is refused.
bool UndoLog::UndoToMark(int id)
{
    const auto step = FindStep(id);
    if (step == s_steps.end() || s_goingBack)
        return false;
    {
        const ScopedValue goingBack(s_goingBack, true);
        const auto position = step - s_steps.begin();
        while (true) {
            s_steps.back().recorded = {};
            TakeBackFromLast(s_steps.back().changes);
            if (s_steps.end() - s_steps.begin() == position + 1)
                break;
            s_steps.pop_back();
        }
    }
    // The records are gone, so objects must no longer count as logged, or their next change would
    // be lost to undo.
    ObjectLife::StartUndoStep();
    return true;
}

void UndoLog::RevertToMark(int id)
{
    const auto first = FindStep(id) - s_steps.begin();
    if (first == std::ssize(s_steps) || s_goingBack)
        return;
    // Copied before SetMark, which may move the steps in memory; for the same reason first is an
    // index and not an iterator.
    const Tag firstTag = s_steps[first].firstTag;
    const int ownStep = SetMark("", UNDO_internal);
    {
        const ScopedValue goingBack(s_goingBack, true), reverting(s_reverting, true);
        // Starts below the step just added, which receives the new records, so no list grows while
        // it is walked. With four steps and first = 1 it handles 2, then 1.
        for (auto step = std::ssize(s_steps) - 1; step-- > first;)
            for (Change& change : std::views::reverse(s_steps[step].changes))
                std::visit([=](auto& recorded) { Revert(recorded, firstTag); }, change);
    }
    DeleteMark(ownStep);
}

bool UndoLog::IsGoingBack() { return s_goingBack; }

bool UndoLog::DeleteMark(int id)
{
    const auto step = FindStep(id);
    if (step == s_steps.end())
        return false;
    // Undo to an earlier mark still takes these changes back. Without an earlier mark they are
    // dropped, and graves held by nothing else release their memory.
    if (step != s_steps.begin())
        std::prev(step)->Join(std::move(step->changes));
    s_steps.erase(step);
    return true;
}

bool UndoLog::HasChangesSince(int id)
{
    // An unknown id gives an empty range and so false.
    return std::any_of(FindStep(id), s_steps.end(), [](const Step& step) { return !step.changes.empty(); });
}

// The pointer goes into the vector of steps and is valid only until marks are added or removed.
UndoMark* UndoLog::FindMark(int id)
{
    const auto step = FindStep(id);
    return step == s_steps.end() ? nullptr : &step->mark;
}

void UndoLog::Tidy()
{
    if (!s_steps.empty())
        TidySince(s_steps.back().mark.id);
}

void UndoLog::TidySince(int id)
{
    std::unordered_set<Tag> revivedLater;
    // Later steps come first, because what they can revive decides what earlier ones must keep.
    for (Step& step : std::ranges::subrange(FindStep(id), s_steps.end()) | std::views::reverse) {
        std::vector<Change> remaining;
        for (Change& change : step.changes) {
            const Tag tag = std::visit(ObjectOf(), change);
            // Object 12, made and destroyed in a step with firstTag 10, loses its records there.
            // If a later step with firstTag 15 destroyed it, that record stays, as 12 is below 15,
            // and revivedLater then saves the older ones.
            if (tag >= step.firstTag && !TAG_ask_pointer_of_tag(tag) && !revivedLater.contains(tag))
                continue;
            if (std::holds_alternative<DestroyedObject>(change))
                revivedLater.insert(tag);
            remaining.push_back(std::move(change));
        }
        step.changes = std::move(remaining);
        step.recorded = {};
    }
}

std::vector<UndoMark> UndoLog::GetMarks()
{
    std::vector<UndoMark> marks;
    for (const Step& step : s_steps)
        marks.push_back(step.mark);
    return marks;
}

void UndoLog::AddHandler(std::function<void()> handler)
{
    if (IsRecording())
        s_steps.back().changes.push_back(std::move(handler));
}

void UndoLog::Clear() { s_steps.clear(); }

// A counter rather than a flag, so that scopes can nest and recording resumes when the outermost
// ends.
UndoLog::Unrecorded::Unrecorded() { s_unrecordedScopes++; }

UndoLog::Unrecorded::~Unrecorded() { s_unrecordedScopes--; }

}

void Quor::UNDO_KZ_enable_redo_for_command(bool enable)
{
    // Searches from the newest mark back, passing over those that aren't visible, such as the one
    // RevertToMark sets.
    const auto command = std::find_if(OM::s_steps.rbegin(), OM::s_steps.rend(),
        [](const OM::Step& step) { return step.mark.visibility == UNDO_visible; });
    if (command != OM::s_steps.rend())
        command->mark.canBeRedone = enable;
}
