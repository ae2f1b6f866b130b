#pragma once

#include "host/automation/interface_registry.h"
#include "host/automation/picks.h"

namespace Quor::JA {

// "OrvoOpen.Session": steps of the undo log.
struct Session : JAM::Interface {
    int SetUndoMark(int visibility, const char* name);
    void UndoToMark(int mark);
    void SetUndoMarkName(int mark, const char* name);
};

// "OrvoOpen.Builder"
struct Builder : JAM::Interface {
    OPERATION(JAX_BASE_BUILDER, Commit);  // What it made is the builder's object then
    void Destroy(JAX_BASE_BUILDER* builder);
};

// "OrvoOpen.ObjectList"
struct ObjectList : JAM::Interface {
    OPERATION(OBJECT_LIST, Append);
    OPERATION(OBJECT_LIST, Remove);
};

// "OrvoOpen.SelectObject": the pick of one selection.
struct SelectObject : JAM::Interface {
    OPERATION(SELECT_OBJECT, GetPick);
    OPERATION(SELECT_OBJECT, SetPick);
    OPERATION(SELECT_OBJECT, SetPickedObject);
    OPERATION(SELECT_OBJECT, SetValue);
};

// "OrvoOpen.SelectObjectList": the picks of a selection that takes several.
struct SelectObjectList : JAM::Interface {
    OPERATION(SELECT_OBJECT_LIST, SetObjects);
    OPERATION(SELECT_OBJECT_LIST, AddObjects);
    OPERATION(SELECT_OBJECT_LIST, RemoveObjects);
    OPERATION(SELECT_OBJECT_LIST, AddPick);
    OPERATION(SELECT_OBJECT_LIST, AddPoint);
    OPERATION(SELECT_OBJECT_LIST, SetPoints);
    OPERATION(SELECT_OBJECT_LIST, Clear);
};

// "OrvoOpen.Options.OptionsManager"
struct OptionsManager : JAM::Interface {
    // The customer default of that name, 0 when unset.
    int GetIntegerValue(const char* option);
};

// "OrvoOpen.FontCollection"
struct FontCollection : JAM::Interface {
    // Its number in the part, which gets the font when it lacks it.
    int GetFontNumber(Tag part, const char* fontName, bool standard);
};

}
