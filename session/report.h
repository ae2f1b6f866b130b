#pragma once

#include <string>

namespace Quor {
class UICOMP;
}

namespace Quor::Session {

class Names;

// The controls that the user sees in the open dialog, in their groups, with titles and values; then its handles.
std::string DescribeDialog(UICOMP& dialog);

void PrintMessages();

// What the open parts hold that users care about, each object in brief.
void PrintParts(const Names& names);

// "Note", for the user's eyes.
std::string TitleOf(UICOMP& component);

}
