#pragma once

#include <string>

#include "host/object_model/object_tags.h"

namespace Quor {
class ScriptedUser;
class UICOMP;
}

// What a refusal adds to help the user on, as further lines of its text; empty when there is nothing to add.

namespace Quor::Session {

class Names;
class Player;

// The steps for which the dialog still waits.
std::string DescribeMissingSteps(UICOMP& dialog, const char* heading = "\nThe dialog waits for");

// What a control asks for, and objects that a selection would take.
std::string DescribeWanted(UICOMP& control, const Names& names);

// The first choice or toggle that lets a control take input. Tries them all, and takes that back.
std::string DescribeKey(const std::string& barredControl, Player& player);

// The dialogs that edit an object. Opens them all.
std::string DescribeEditors(Tag object, ScriptedUser& user);

}
