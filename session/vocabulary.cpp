#include "session/vocabulary.h"

#include <algorithm>
#include <cstring>
#include <regex>
#include <set>

#include "host/dialog/component_tree.h"
#include "host/system/near_words.h"
#include "host/system/text.h"
#include "session/advice.h"

namespace Quor::Session {

namespace {

template <class T> std::vector<const T*>& All()
{
    static std::vector<const T*> all;
    return all;
}

}

bool HasOnlyKnownMembers(const std::string& path)
{
    const auto isMember = [](const std::string& name) {
        return name == "m_types" || std::ranges::any_of(OM::AskClasses(), [&](int id) {
            return std::ranges::count(*OM::AskClass(id), name, &ClassAttributeStruct::memberName) > 0;
        });
    };
    static const std::regex name("[^/\\[\\]]+(?=[/\\[]|$)");
    return std::all_of(std::sregex_iterator(path.begin(), path.end(), name), std::sregex_iterator(),
        [&](const std::smatch& found) { return isMember(found.str()); });
}

Word::Word(Kind kind, const Usage& usage, Function play) : m_kind(kind), m_usage(usage), m_play(std::move(play))
{
    All<Word>().push_back(this);
}

const Word& Word::Find(const std::string& word, bool isOnObject)
{
    const Word* found = nullptr;
    std::set<std::string> words;
    for (const Word* known : All<Word>()) {
        if (known->m_usage.word == word && (!found || (known->m_kind == change) == isOnObject))
            found = known;
        words.insert(known->m_usage.word);
    }
    if (!found)
        throw Misspelling(
            DescribeChoices("an action", word, System::FindNearest(word, { words.begin(), words.end() })));
    return *found;
}

std::string Word::DescribeAll()
{
    constexpr std::pair<Kind, const char*> headings[] = {
        { scene, "The part, while no dialog is open" },
        { change, "What happens to the part, also while a dialog is open" },
        { dialog, "Dialogs" },
        { control, "Controls" },
        { report, "Reports" },
    };
    std::string text;
    for (const auto& [kind, heading] : headings) {
        text += STR_format("\n%s:\n", heading);
        for (const Word* word : All<Word>())
            if (const Usage& usage = word->m_usage; word->m_kind == kind)
                text +=
                    STR_format("  %-42s %s\n", STR_format("%s %s", usage.word, usage.arguments).c_str(), usage.meaning);
    }
    return text;
}

ObjectWord::ObjectWord(const Usage& usage, Tag (*make)(Player&, Line&))
    : Word(scene, usage, [=](Player& player, Line& line) {
          const std::string name = line.TakeWord("a name");
          player.GetNames().ExpectFree(name);
          player.GetNames().Give(name, make(player, line));
      })
{}

ControlWordBase::ControlWordBase(const Usage& usage, const int& classId, Action act)
    : Word(control, usage, [word = usage.word](Player& player, Line& line) { PlayOnControl(word, player, line); }),
      m_classId(classId),
      m_act(std::move(act))
{
    All<ControlWordBase>().push_back(this);
}

const ControlWordBase* ControlWordBase::FindFor(const std::string& word, const UICOMP* component)
{
    const ControlWordBase* best = nullptr;
    for (const ControlWordBase* known : All<ControlWordBase>())
        if (component && known->GetUsage().word == word && component->IsOfClass(known->m_classId)
            && (!best || OM::IsSubClass(known->m_classId, best->m_classId)))
            best = known;
    return best;
}

std::vector<std::string> ControlWordBase::AskActionsOn(const UICOMP& control)
{
    std::vector<std::string> actions;
    for (const ControlWordBase* known : All<ControlWordBase>())
        if (const Usage& usage = known->GetUsage();
            known->m_classId != UICOMP::ThisClassId && FindFor(usage.word, &control) == known) {
            const char* furtherArguments = std::strchr(usage.arguments, ' ');
            actions.push_back(usage.word + (' ' + AskPlace(control)) + (furtherArguments ? furtherArguments : ""));
        }
    return actions;
}

void ControlWordBase::PlayOnControl(const std::string& word, Player& player, Line& line)
{
    UICOMP& root = player.GetDialog();
    const std::string path = line.TakeWord("the path of a control");
    UICOMP* component = FindPlace(root, path);
    const ControlWordBase* found = FindFor(word, component);
    if (!found) {
        if (const auto actions = component ? AskActionsOn(*component) : std::vector<std::string>(); !actions.empty())
            Refuse("an action that this control takes", word, actions);
        std::vector<std::string> paths;
        for (const UICOMP* other : AskTree(root))
            if (other->CanTakeInput() && FindFor(word, other))
                paths.push_back(AskPlace(*other));
        const std::string refusal =
            DescribeChoices("a control that takes \"" + word + '"', path, System::FindNearest(path, paths));
        if (component || HasOnlyKnownMembers(path))
            throw Refusal(refusal);
        throw Misspelling(refusal);
    }
    if (!component->IsActive())
        throw BarredControl("a control that is shown; this one is hidden", path);
    if (!component->CanTakeInput())
        throw BarredControl("a control that takes input; this one is locked", path);
    if (found->m_act(player, *component, line))
        return;
    // An action that is taken back may have made the control anew.
    UICOMP* present = FindPlace(player.GetDialog(), path);
    throw Refusal(
        "something that the control takes" + (present ? DescribeWanted(*present, player.GetNames()) : std::string()));
}

}
