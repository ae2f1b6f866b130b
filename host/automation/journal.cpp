/*
 * Holds the journal of the session and turns values into its text. Callers ask whether recording
 * is on, describe their arguments and hand over an entry, which becomes a line when GetText is
 * called. The switch and the pause count are separate, so turning the journal on does not end a
 * pause.
 */
#include "host/automation/journal.h"

#include <charconv>
#include <cstdarg>
#include <cstring>

#include "host/object_model/class_registry.h"
#include "host/system/reset.h"
#include "host/system/text.h"

namespace Quor {

namespace {

struct Journal {
    std::vector<JAM::JournalEntry> entries;
    bool isOn = true;
    int pauses = 0;
};
System::SessionState<Journal> s_journal;

}

bool JAM_is_recording() { return s_journal->isOn && s_journal->pauses == 0; }

void JAM_set_recording(bool on) { s_journal->isOn = on; }

void JAM_pause_recording() { s_journal->pauses++; }

void JAM_unpause_recording()
{
    // A surplus call changes nothing. A count of -1 would silence the journal, because recording
    // needs exactly 0.
    if (s_journal->pauses > 0)
        s_journal->pauses--;
}

void JAM_write_comment(const char* format, ...)
{
    if (!JAM_is_recording())
        return;
    std::va_list arguments;
    va_start(arguments, format);
    JAM::WriteEntry({ .comment = STR_format_list(format, arguments) });
    va_end(arguments);
}

}

namespace Quor::JAM {

std::string JournalEntry::GetText() const
{
    // An empty operation is what marks an entry as a comment.
    return operation.empty() ? "// " + comment : interfaceName + '.' + operation + '(' + JoinArguments(arguments) + ')';
}

const std::vector<JournalEntry>& GetJournal() { return s_journal->entries; }

// Writes even during a pause, so the check is up to the caller.
void WriteEntry(JournalEntry entry) { s_journal->entries.push_back(std::move(entry)); }

// The minimum makes this shorten only: with 3 entries, a count of 10 leaves 3 and adds no blank
// ones.
void TakeBackEntries(std::size_t count) { s_journal->entries.resize(std::min(count, s_journal->entries.size())); }

void JournalPauser::Pause()
{
    // However often it is called, one pauser adds a single pause, which matches its single
    // release.
    if (!m_isHolding)
        JAM_pause_recording();
    m_isHolding = true;
}

void JournalPauser::ReleasePause()
{
    if (m_isHolding)
        JAM_unpause_recording();
    m_isHolding = false;
}

const char* DescribeClass(int classId)
{
    const char* name = OM_ask_class_name(classId);
    const char* lastColon = std::strrchr(name, ':');
    // "Quor::SELECT_OBJECT" gives "SELECT_OBJECT"; the result points into the full name.
    return lastColon ? lastColon + 1 : name;
}

std::string DescribeNumber(double number)
{
    // Adding 0.0 turns -0.0 into 0.0, so that it prints as "0" and not "-0".
    const double unsignedZero = number + 0.0;
    char text[32];
    // to_chars writes the shortest text that reads back as the same number, without a terminating
    // zero, hence the end pointer.
    return { text, std::to_chars(text, text + sizeof text, unsignedZero).ptr };
}

std::string DescribeText(const UString& text)
{
    std::string quoted = "\"";
    for (const char* character = text.utf8_str(); *character; character++) {
        // A line break is written as a backslash and an n, which keeps the entry on one line.
        if (*character == '\n') {
            quoted += "\\n";
            continue;
        }
        if (*character == '"' || *character == '\\')
            quoted += '\\';
        quoted += *character;
    }
    return quoted + '"';
}

std::string DescribeObject(Tag tag)
{
    const OM::Object* object = TAG_ask_pointer_of_tag(tag);
    return object ? STR_format("%s#%u", DescribeClass(object->GetClassId()), tag) : "none";
}

std::string JoinArguments(const std::vector<std::string>& arguments)
{
    std::string joined;
    for (const std::string& argument : arguments) {
        if (!joined.empty())
            joined += ", ";
        joined += argument;
    }
    return joined;
}

}
