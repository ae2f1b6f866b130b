#include "host/object_model/undo_log.h"

#include <algorithm>
#include <utility>
#include <variant>

#include "host/object_model/object_life.h"
#include "host/system/scoped_value.h"

namespace Quor::OM {

namespace {

// Keeps the memory of a destroyed model object until undo revives it or the log forgets it.
class DestroyedObject {
public:
    explicit DestroyedObject(Object* object) : m_object(object) {}
    DestroyedObject(DestroyedObject&& other) noexcept : m_object(std::exchange(other.m_object, nullptr)) {}
    DestroyedObject& operator=(DestroyedObject&&) = delete;
    ~DestroyedObject()
    {
        if (m_object)
            ObjectLife::Release(m_object);
    }

    Tag GetTag() const { return m_object->GetTag(); }
    void Revive() { ObjectLife::Revive(std::exchange(m_object, nullptr)); }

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
using Handler = std::function<void()>;
using Change = std::variant<ChangedObject, CreatedObject, DestroyedObject, Handler>;

// What happened between a mark and the next one.
struct Step {
    UndoMark mark;
    Tag firstTag;  // Of the objects made since
    std::vector<Change> changes;
};

std::vector<Step> s_steps;
int s_lastMark = 0;
bool s_goingBack = false;
std::vector<Change>* s_redo = nullptr;  // Brings back what the running undo takes back; from its end
int s_unrecordedScopes = 0;

bool IsRecording() { return !s_steps.empty() && !s_goingBack && s_unrecordedScopes == 0; }

void KeepForRedo(const Object& object)
{
    if (s_redo && ObjectLife::IsPersistent(&object))
        s_redo->push_back(ChangedObject { object.GetTag(), SavedMembers(object) });
}

void TakeBack(ChangedObject& changed)
{
    Object* object = TAG_ask_pointer_of_tag(changed.tag);
    if (!object)
        return;
    KeepForRedo(*object);
    OM__log(object);
    changed.before.Restore(*object);
}

void TakeBack(CreatedObject& created)
{
    Object* object = TAG_ask_pointer_of_tag(created.tag);
    if (!object)
        return;
    KeepForRedo(*object);  // The clean-up may change it
    OM_delete_object(object);
}

void TakeBack(DestroyedObject& destroyed)
{
    const Tag tag = destroyed.GetTag();
    const bool onlyChangesClass = TAG_ask_pointer_of_tag(tag);
    destroyed.Revive();
    Object* revived = TAG_ask_pointer_of_tag(tag);
    ObjectLife::MarkLogged(revived);
    if (onlyChangesClass)
        return;
    if (s_redo)
        s_redo->push_back(CreatedObject { tag });
    LogCreation(revived);
}

void TakeBack(Handler& handler) { handler(); }

void TakeBackFromLast(std::vector<Change>& changes)
{
    for (; !changes.empty(); changes.pop_back())
        std::visit([](auto& change) { TakeBack(change); }, changes.back());
}

Tag ObjectOf(const Change& change)
{
    if (const auto* changed = std::get_if<ChangedObject>(&change))
        return changed->tag;
    if (const auto* created = std::get_if<CreatedObject>(&change))
        return created->tag;
    const auto* destroyed = std::get_if<DestroyedObject>(&change);
    return destroyed ? destroyed->GetTag() : NULL_TAG;
}

// Marks are numbered in their order.
std::vector<Step>::iterator FindStep(int id)
{
    const auto step = std::ranges::lower_bound(s_steps, id, {}, [](const Step& other) { return other.mark.id; });
    return step != s_steps.end() && step->mark.id == id ? step : s_steps.end();
}

}

void OM__log(Object* object)
{
    if (!object || object->IsLogged())
        return;
    ObjectLife::MarkLogged(object);
    if (IsRecording())
        s_steps.back().changes.push_back(ChangedObject { object->GetTag(), SavedMembers(*object) });
}

void LogCreation(Object* object)
{
    if (IsRecording())
        s_steps.back().changes.push_back(CreatedObject { object->GetTag() });
}

bool LogDestruction(Object* object)
{
    if (!(s_redo || IsRecording()) || !ObjectLife::IsPersistent(object))
        return false;
    (s_redo ? *s_redo : s_steps.back().changes).push_back(DestroyedObject(object));
    return true;
}

int UndoLog::SetMark(const std::string& name, int visibility)
{
    ObjectLife::StartUndoStep();
    s_steps.push_back({ { ++s_lastMark, name, visibility }, g_tags.count, {} });
    return s_lastMark;
}

bool UndoLog::UndoToMark(int id)
{
    const auto step = FindStep(id);
    if (step == s_steps.end() || s_goingBack)
        return false;
    {
        const ScopedValue goingBack(s_goingBack, true);
        const auto position = step - s_steps.begin();
        while (true) {
            TakeBackFromLast(s_steps.back().changes);
            if (s_steps.end() - s_steps.begin() == position + 1)
                break;
            s_steps.pop_back();
        }
    }
    ObjectLife::StartUndoStep();
    return true;
}

std::function<void()> UndoLog::UndoForNow(int id)
{
    const auto changes = std::make_shared<std::vector<Change>>();
    const ScopedValue redo(s_redo, changes.get());
    UndoToMark(id);
    return [=] { TakeBackFromLast(*changes); };
}

bool UndoLog::IsGoingBack() { return s_goingBack; }

bool UndoLog::DeleteMark(int id)
{
    const auto step = FindStep(id);
    if (step == s_steps.end())
        return false;
    if (step != s_steps.begin())
        std::move(step->changes.begin(), step->changes.end(), std::back_inserter(std::prev(step)->changes));
    s_steps.erase(step);
    return true;
}

bool UndoLog::HasChangesSince(int id)
{
    return std::any_of(FindStep(id), s_steps.end(), [](const Step& step) { return !step.changes.empty(); });
}

UndoMark* UndoLog::FindMark(int id)
{
    const auto step = FindStep(id);
    return step == s_steps.end() ? nullptr : &step->mark;
}

void UndoLog::Tidy()
{
    if (s_steps.empty())
        return;
    Step& step = s_steps.back();
    std::vector<Change> remaining;
    for (Change& change : step.changes)
        if (const Tag tag = ObjectOf(change); tag < step.firstTag || TAG_ask_pointer_of_tag(tag))
            remaining.push_back(std::move(change));
    step.changes = std::move(remaining);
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

UndoLog::Unrecorded::Unrecorded() { s_unrecordedScopes++; }

UndoLog::Unrecorded::~Unrecorded()
{
    s_unrecordedScopes--;
    ObjectLife::StartUndoStep();
}

}

void Quor::UNDO_KZ_enable_redo_for_command(bool enable)
{
    const auto command = std::find_if(OM::s_steps.rbegin(), OM::s_steps.rend(),
        [](const OM::Step& step) { return step.mark.visibility == UNDO_visible; });
    if (command != OM::s_steps.rend())
        command->mark.canBeRedone = enable;
}
