#include "tests/every_dialog/trial.h"

#include <gtest/gtest.h>

#include "host/automation/description.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/object_model/undo_log.h"
#include "host/system/message_log.h"
#include "host/system/reset.h"
#include "tests/every_dialog/random_user.h"

namespace Quor::Tests {

using Lines = Session::Recipe::Lines;

namespace {

constexpr int actionsOfAUser = 30;

// Some lines on either side of a place.
std::string Around(const std::string& text, std::size_t place)
{
    constexpr std::size_t reach = 300;
    return text.substr(place > reach ? place - reach : 0, 2 * reach);
}

}

void ExpectSame(const std::string& actual, const std::string& expected, const char* promise)
{
    if (actual == expected)
        return;
    const auto place = static_cast<std::size_t>(std::ranges::mismatch(actual, expected).in1 - actual.begin());
    ADD_FAILURE() << promise << ", but the parts hold\n"
                  << Around(actual, place) << "\ninstead of\n"
                  << Around(expected, place);
}

Trial::Trial(const Session::Recipe& recipe)
{
    System::ResetAll();
    m_player.emplace(true);
    Play(recipe.scene);
    CloseDialogs();
    Remember();
    m_record = "After the scene of " + recipe.place + ":\n";
}

Trial::~Trial()
{
    if (!::testing::Test::HasFailure())
        return;
    std::cout << m_record;
    for (const ShownMessage& message : MessageLog::Get().AskShown())
        std::cout << "Message: " << message.text << '\n';
}

void Trial::Play(const Session::Player::Source& source)
{
    m_player->Play([&] {
        if (std::exchange(m_isOpening, false))
            m_dialog = OM_ask_object_tag(m_player->GetUser().AskDialog());
        const std::optional<std::string> line = source();
        if (line) {
            m_record += "    " + *line + '\n';
            m_isOpening = line->starts_with("open") || line->starts_with("try open");
        }
        return line;
    });
}

bool Trial::Play(const Lines& lines)
{
    try {
        Play([&, next = lines.begin()]() mutable {
            return next == lines.end() ? std::nullopt : std::optional(*next++);
        });
        return true;
    } catch (const Session::Refusal& refusal) {
        ADD_FAILURE() << "The last line below was refused: expected " << refusal.what();
        return false;
    }
}

void Trial::PlayAndStray(const Lines& lines, unsigned int seed)
{
    RandomUser user(seed);
    auto next = lines.begin();
    int actionsLeft = actionsOfAUser;
    Play([&]() -> std::optional<std::string> {
        if (next != lines.end())
            return *next++;
        if (!IsUnapplied() || actionsLeft-- <= 0)
            return std::nullopt;
        return "# seed " + std::to_string(seed) + ": " + user.Act();
    });
}

bool Trial::IsInSubDialog() const
{
    const UICOMP* current = UIFW_ask_uifw()->AskCurrentDialog();
    return IsUnapplied() && current && current->GetTag() != m_dialog;
}

void Trial::Remember()
{
    m_parts = Headless::DescribeParts();
    m_mark = OM::UndoLog::SetMark("Trial", UNDO_visible);
}

void Trial::CloseDialogs()
{
    while (m_player->GetUser().AskDialog())
        m_player->GetUser().Cancel();
}

void Trial::ExpectCancelLeavesNothing()
{
    const auto* dialog = OM::TagToTypedPointer<UICOMP>(m_dialog);
    const bool takesBack = dialog && !dialog->ask_ui_options()->actsAtOnce;
    CloseDialogs();
    if (takesBack)
        ExpectSame(Headless::DescribeParts(), m_parts, "A cancel leaves the parts as they were");
}

void Trial::ExpectUndoLeavesNothing()
{
    CloseDialogs();
    ASSERT_TRUE(OM::UndoLog::UndoToMark(m_mark));
    ExpectSame(Headless::DescribeParts(), m_parts, "An undo leaves the parts as they were");
}

}
