#pragma once

#include <concepts>
#include <ranges>
#include <string>
#include <tuple>
#include <type_traits>
#include <vector>

#include "host/object_model/object_tags.h"
#include "host/system/ustring.h"

namespace Quor::JAM {

// One line, such as OrvoOpen.Session.SetUndoMark(0, "Edit Associated Objects"); a comment has only its text.
struct JournalEntry {
    std::string interfaceName = {}, operation = {};
    std::vector<std::string> arguments = {};
    std::string comment = {};

    std::string GetText() const;
};

const std::vector<JournalEntry>& GetJournal();

// Callers ask JAM_is_recording first, so that the texts of an entry are only made when somebody will read them.
void WriteEntry(JournalEntry entry);

// What the user did is undone: only so many entries stay.
void TakeBackEntries(std::size_t count);

// Holds a pause while it lives; nests, and resumes also when the step throws.
class JournalPauser {
public:
    JournalPauser() = default;
    JournalPauser(const JournalPauser&) = delete;
    JournalPauser& operator=(const JournalPauser&) = delete;
    ~JournalPauser() { ReleasePause(); }

    void Pause();
    bool IsHoldingPause() const { return m_isHolding; }
    void ReleasePause();

private:
    bool m_isHolding = false;
};

// "DraftingNoteBuilder", without its namespaces.
const char* DescribeClass(int classId);
std::string DescribeNumber(double number);
std::string DescribeText(const UString& text);
std::string DescribeObject(Tag object);
std::string JoinArguments(const std::vector<std::string>& arguments);

// A value as the journal shows it: "text", true, 1.5, (0, 0, 0), [1, 2], objects by class and tag. A structure names
// its parts in a tuple, GetJournalParts; one that doesn't stays out.
template <class T> std::string Describe(const T& value)
{
    if constexpr (std::same_as<T, bool>)
        return value ? "true" : "false";
    else if constexpr (std::same_as<T, Tag>)
        return DescribeObject(value);
    else if constexpr (std::is_enum_v<T> || std::integral<T>)
        return std::to_string(static_cast<long long>(value));
    else if constexpr (std::floating_point<T>)
        return DescribeNumber(value);
    else if constexpr (std::convertible_to<const T&, UString>)
        return DescribeText(value);
    else if constexpr (std::convertible_to<const T&, const OM::Object*>)
        return DescribeObject(OM_ask_object_tag(value));
    else if constexpr (requires { value.x, value.y, value.z; })
        return '(' + JoinArguments({ Describe(value.x), Describe(value.y), Describe(value.z) }) + ')';
    else if constexpr (requires { value.GetJournalParts(); }) {
        const auto describe = [](const auto&... parts) { return JoinArguments({ Describe(parts)... }); };
        return '(' + std::apply(describe, value.GetJournalParts()) + ')';
    } else if constexpr (requires { value.x, value.y; })
        return '(' + JoinArguments({ Describe(value.x), Describe(value.y) }) + ')';
    else if constexpr (requires { value.m[0]; })  // A matrix
        return Describe(value.m);
    else if constexpr (requires { value.first, value.second; })
        return Describe(value.first) + ": " + Describe(value.second);
    else if constexpr (requires { value.has_value(), *value; })
        return value.has_value() ? Describe(*value) : "none";
    else if constexpr (requires { value.Get(); })  // A managed member
        return Describe(value.Get());
    else if constexpr (requires { value.GetRange(); })
        return Describe(value.GetRange());
    else if constexpr (std::ranges::range<T>) {
        std::vector<std::string> elements;
        for (const auto& element : value)
            elements.push_back(Describe(element));
        return '[' + JoinArguments(elements) + ']';
    } else
        return "...";
}

}

namespace Quor {

// True while the journal runs and is not paused; it runs from the start.
bool JAM_is_recording();
void JAM_set_recording(bool on);

// Nothing is written until the matching call; pauses nest. A JournalPauser is safer.
void JAM_pause_recording();

// Ends one pause.
void JAM_unpause_recording();

// Writes a comment line.
[[gnu::format(printf, 1, 2)]] void JAM_write_comment(const char* format, ...);

}
