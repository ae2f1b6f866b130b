#pragma once

#include <functional>
#include <string>
#include <vector>

#include "host/object_model/objects.h"

namespace Quor {

// A visible mark is a step of the user's undo list.
enum UNDO_visibility_t : int {
    UNDO_visible = 0,
    UNDO_internal = 1,
    UNDO_any = 2,
};

// Whether the running command, the last step of the user's undo list, may be redone after an undo.
void UNDO_KZ_enable_redo_for_command(bool enable);

}

namespace Quor::OM {

// Records the object before its first change in the running step; further calls of the step do nothing. Harmless for
// none.
void OM__log(Object* object);

struct UndoMark {
    int id;  // Above 0, rising
    std::string name;
    int visibility;  // UNDO_visibility_t
    int extendedKind = 0;
    void* extendedData = nullptr;
    bool canBeRedone = true;
};

// Changes since the oldest mark. Going back to a mark restores recorded members, destroys objects made since and
// revives model objects deleted since, with their tags; a destroyed component stays dead.
class UndoLog {
public:
    static int SetMark(const std::string& name, int visibility);

    // The mark stays, the later ones go. False for an unknown mark.
    static bool UndoToMark(int id);

    // The same as a change, with which the former ones stay: the model is again what it was, and components are as they
    // are.
    static void RevertToMark(int id);

    // Keeps the changes.
    static bool DeleteMark(int id);

    // False for an unknown mark.
    static bool HasChangesSince(int id);

    // While the log goes back. What it destroys must leave older objects alone: they get their own state back.
    static bool IsGoingBack();

    static UndoMark* FindMark(int id);

    // Forgets what the last step remembers of objects that came and went within it, as a dialog's components do.
    static void Tidy();

    // The same in all steps since a mark.
    static void TidySince(int id);

    // Oldest first.
    static std::vector<UndoMark> GetMarks();

    // Runs once when undo passes this point.
    static void AddHandler(std::function<void()> handler);

    // Forgets all marks, keeps the changes.
    static void Clear();

    // No undo takes back what happens while it lives.
    class Unrecorded {
    public:
        Unrecorded();
        Unrecorded(const Unrecorded&) = delete;
        ~Unrecorded();
    };
};

}
