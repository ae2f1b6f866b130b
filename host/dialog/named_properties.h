#pragma once

#include <vector>

#include "host/system/ustring.h"

namespace Quor {
class UICOMP;
}

namespace Quor::UI::FW {

// Properties that a dialog definition, or a parent, sets on a block by name. Each call goes through set_property; the
// class that has the name applies the value to its state, or keeps it so that ask_property gives it back. Names
// compare without regard to case. A name that no class knows has no effect and leaves a note in the message log, which
// finds misspelt names.
void SetLogicalProperty(UICOMP* component, const char* name, bool value);
void SetIntProperty(UICOMP* component, const char* name, int value);
void SetDoubleProperty(UICOMP* component, const char* name, double value);
void SetBitsProperty(UICOMP* component, const char* name, unsigned int mask);
void SetStringProperty(UICOMP* component, const char* name, const UString& value);
void SetEnumProperty(UICOMP* component, const char* name, int value);
void SetStringsProperty(UICOMP* component, const char* name, const std::vector<UString>& values);
void SetStlVectorProperty(UICOMP* component, const char* name, const std::vector<int>& values);

// Entries and value of a choice in one call, as "Titles_1" gives them.
void SetEnumProperty(UICOMP* component, const std::vector<UString>& titles, int value);

}
