#pragma once

#include <string>
#include <vector>

#include "host/system/text.h"
#include "host/system/ustring.h"

namespace Quor {

// Message boxes; with several buttons each of them is a question.
int mtErrorDialog(const UString& title, const TEXT_lines_s& lines, const std::vector<UString>& buttons = {});
int mtWarningDialog(const UString& title, const TEXT_lines_s& lines, const std::vector<UString>& buttons = {});
int mtInformationDialog(const UString& title, const TEXT_lines_s& lines, const std::vector<UString>& buttons = {});

// Plain message box; the kind is always 0.
void mtMessage(int kind, const TEXT_lines_s& lines);

// Status line; a single blank clears it.
void mtStatusArea(const UString& text);

}

namespace Quor::Portico::Console {

// Console of the host, kind note.
void Write(int level, const UString& title, const UString& text);

}

namespace Quor {

// Buttons by their label, or a standard set.
struct MT_buttons {
    enum Set { yesAndNo = 1 };

    MT_buttons(const char* label);
    MT_buttons(Set set);

    std::vector<UString> labels;
};

// Message with a key under which the user can switch it off. question true makes it a question; a plain message answers
// -2. Box types 1 and 2 are stored only, since both are used for messages and questions.
int MT_user_controlled_message(const char* key, int boxType, const UString& title, const UString& text,
    bool question = false, const MT_buttons& buttons = "&OK");

// What the user enters in the next file box.
struct FileBoxAnswer {
    std::string name;
};

// File box; the name goes in and out. Answers a UIFW_RESULT_t.
int mtFileSelection(int mode, const UString& title, const UString& cue, std::string& name);

}
