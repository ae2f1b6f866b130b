#pragma once

#include "host/automation/interface_registry.h"
#include "host/automation/picks.h"

namespace Quor::JA {

// Steps of the undo log.
struct Session : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Session";

    int SetUndoMark(int visibility, const char* name);
    void UndoToMark(int mark);
    void SetUndoMarkName(int mark, const char* name);

    // Of that visibility; 0 without one.
    int GetNewestUndoMark(int visibility);
};

// The model update.
struct Update : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Update";

    // Runs what waits, as the end of the undo step that began with the mark.
    void DoUpdate(int undoMark);

    // Brings the object up to date now, and what follows it.
    void UpdateObject(Tag object);

    // Deletes it at once, and updates what followed it.
    void DeleteObject(Tag object);
};

struct Builder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Builder";

    int Commit(JAX_BASE_BUILDER* builder) const;  // What it made is the builder's object then
    void Destroy(JAX_BASE_BUILDER* builder);
};

struct ObjectList : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.ObjectList";

    OPERATION(OBJECT_LIST, Append);
    OPERATION(OBJECT_LIST, GetNth);
    OPERATION(OBJECT_LIST, Remove);
    void Swap(OBJECT_LIST* list, int first, int second) const;
};

// The pick of one selection.
struct SelectObject : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.SelectObject";

    OPERATION(SELECT_OBJECT, GetPick);
    OPERATION(SELECT_OBJECT, SetPick);
    OPERATION(SELECT_OBJECT, SetPickedObject);
    OPERATION(SELECT_OBJECT, SetValue);
};

// The picks of a selection that takes several.
struct SelectObjectList : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.SelectObjectList";

    OPERATION(SELECT_OBJECT_LIST, SetObjects);
    OPERATION(SELECT_OBJECT_LIST, AddObjects);
    OPERATION(SELECT_OBJECT_LIST, RemoveObjects);
    OPERATION(SELECT_OBJECT_LIST, AddPick);
    OPERATION(SELECT_OBJECT_LIST, AddPoint);
    OPERATION(SELECT_OBJECT_LIST, SetPoints);
    OPERATION(SELECT_OBJECT_LIST, Clear);
};

struct OptionsManager : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Options.OptionsManager";

    // The customer default of that name, 0 when unset.
    int GetIntegerValue(const char* option);
};

struct FontCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.FontCollection";

    // Its number in the part, which gets the font when it lacks it.
    int GetFontNumber(Tag part, const char* fontName, bool standard);
};

}
