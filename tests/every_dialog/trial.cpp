/*
 * Plays dialog sessions, given as lines of text, after a reset of the system, and checks by
 * comparing descriptions that undo and cancel bring back what was. The lines of a trial go through
 * the Play that takes a source, which records them and notes in m_dialog the tag of the dialog
 * that an "open" line has brought up. The constructor plays the scene and then keeps a description
 * of the parts and an undo mark, from which the expectations at the end work. A failed trial
 * prints its record when it is destroyed.
 */
#include "tests/every_dialog/trial.h"

#include <csignal>
#include <regex>
#include <sstream>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_report.h"
#include "host/annotation/leader/leader_definition.h"
#include "host/automation/description.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/object_model/undo_log.h"
#include "host/system/faults.h"
#include "host/system/message_log.h"
#include "host/system/reset.h"
#include "host/system/text.h"
#include "session/report.h"

// Of the sanitizers; none without them.
extern "C" [[gnu::weak]] void __sanitizer_set_death_callback(void (*callback)());

namespace Quor::Session {

// GoogleTest finds this by argument-dependent lookup, so it must stay in the namespace of Recipe.
void PrintTo(const Recipe& recipe, std::ostream* stream) { *stream << recipe.place; }

}

namespace Quor::Tests {

using Lines = Session::Recipe::Lines;

namespace {

constexpr int actionsOfAUser = 30;

// The lines of the running trial.
std::string s_record;

void Record(const std::string& line) { s_record += "    " + line + '\n'; }

void PrintRecord()
{
    // The exchange empties the record, so a crash that comes here both by the signal and by the
    // sanitizer's callback prints it once.
    if (!s_record.empty())
        std::cout << "As a file for ./run, these lines do it again:\n" << std::exchange(s_record, {}) << std::flush;
}

void PrintRecordAtACrash()
{
    std::signal(SIGABRT, [](int) { PrintRecord(); });
    // A weak symbol that nothing defines has a null address, so the call must stay behind this
    // test.
    if (__sanitizer_set_death_callback)
        __sanitizer_set_death_callback(PrintRecord);
}

// Callers compare this before and after a line: the same value means that there is nothing to
// undo.
int AskLastAction() { return UIFW_ask_uifw()->AskCurrentCommand()->AskLastAction(); }

// Some lines on either side of a place.
std::string Around(const std::string& text, std::size_t place)
{
    constexpr std::size_t reach = 300;
    // A place of 1000 gives the characters from 700 up to 1300; one of 100 starts at 0, since the
    // unsigned difference would wrap.
    return text.substr(place > reach ? place - reach : 0, 2 * reach);
}

// What an annotation's own description leaves out.
std::string DescribeLeader(const Annot::LeaderDefinition& leader)
{
    return STR_format("  leader from the %s, stub %.6f, arrowhead %d\n",
        leader.GetStubSide() == leaderLeft ? "left" : "right", leader.GetStubSize(), leader.GetArrowheadType());
}

}

std::string NameOf(const ::testing::TestParamInfo<Session::Recipe>& test)
{
    const Session::Recipe& recipe = test.param;
    const std::string name =
        recipe.dialog.substr(recipe.dialog.find("::") + 2) + '_' + recipe.place.substr(recipe.place.find('/') + 1);
    // The first alternative takes ".txt:" as a whole, so "pmi_note.txt:4" becomes "pmi_note_4" and
    // not "pmi_note_txt_4".
    return std::regex_replace(name, std::regex(R"(\.txt:|\W+)"), "_");
}

std::string At(const Place& place, const std::string& line)
{
    // The lookahead picks the last three of a longer run of numbers: in "drag 2 10 20 30" the 2
    // stays and 10 20 30 is the point.
    static const std::regex objects(R"/(^((?:pick|snap|deselect) \S+ )([a-z]))/"),
        point(R"/(( -?[\d.]+){3}(?= [^-\d]|$))/");
    std::string said = std::regex_replace(line, objects, "$1" + std::string(place.component) + "$2");
    std::smatch found;
    static const std::regex acts("^(place|pick|snap|click|move|drag) ");
    if (!std::regex_search(said, acts) || !std::regex_search(said, found, point))
        return said;
    // The match holds iterators into said, which therefore must not change before the result is
    // put together. With a map that shifts by 37 and 61, "place 10 20 0" becomes "place 47 81 0".
    Math::Point3 there;
    std::istringstream(found.str()) >> there.x >> there.y >> there.z;
    there = Math::Transform(place.map, there);
    return STR_format("%s %.15g %.15g %.15g%s", found.prefix().str().c_str(), there.x, there.y, there.z,
        found.suffix().str().c_str());
}

std::string WithoutTags(const std::string& description)
{
    std::string text;
    bool isInTag = false;
    for (const char character : description) {
        // A tag is a '#' with the digits right behind it: "note #12, 4" becomes "note , 4". The
        // cast is needed because isdigit is undefined for negative characters.
        isInTag = character == '#' || (isInTag && std::isdigit(static_cast<unsigned char>(character)));
        if (!isInTag)
            text += character;
    }
    return text;
}

std::string DescribeWithoutTags() { return WithoutTags(Headless::DescribeParts()); }

// What the user sees of them, in no order.
std::multiset<std::string> SeeAnnotations()
{
    // Sorted, so the order in which annotations were made doesn't matter, while two equal ones
    // still count as two.
    std::multiset<std::string> seen;
    for (const ANNOT_annotation* annotation : Headless::AskAnnotations()) {
        std::string text = WithoutTags(Headless::Description::Of(*annotation, Headless::Description::brief));
        for (int i = 0; i < annotation->GetNumLeaders(); i++)
            text += DescribeLeader(annotation->GetLeaderDefinition(i));
        seen.insert(text);
    }
    return seen;
}

std::string DescribeAnnotations()
{
    std::string text;
    for (const std::string& one : SeeAnnotations())
        text += one;
    return text;
}

void ExpectSame(const std::string& actual, const std::string& expected, const char* promise)
{
    if (actual == expected)
        return;
    // When one text is the beginning of the other, the mismatch is at the end of the shorter one,
    // which is still a valid start for substr in both.
    const auto place = static_cast<std::size_t>(std::ranges::mismatch(actual, expected).in1 - actual.begin());
    ADD_FAILURE() << promise << ", but there is\n"
                  << Around(actual, place) << "\ninstead of\n"
                  << Around(expected, place);
}

Trial::Trial(const Session::Recipe& recipe)
{
    System::ResetAll();
    PrintRecordAtACrash();
    m_player.emplace(true);
    Play(recipe.scene);
    CloseDialogs();
    Remember();
    Record("# So far the scene of " + recipe.place);
}

Trial::~Trial()
{
    // Checked before HasFailure is asked, so that a fault alone also gets the record printed.
    EXPECT_EQ(Headless::AskFaults(), std::vector<std::string>());
    if (::testing::Test::HasFailure()) {
        PrintRecord();
        for (const ShownMessage& message : MessageLog::Get().AskShown())
            std::cout << "Message: " << message.text << '\n';
    }
    s_record.clear();
}

void Trial::Play(const Session::Player::Source& source)
{
    m_player->Play([&] {
        // Asked one call late, when the line "open" has been played, and before source(), because
        // sources ask IsUnapplied to decide whether to go on.
        if (std::exchange(m_isOpening, false))
            m_dialog = OM_ask_object_tag(m_player->GetUser().AskDialog());
        const std::optional<std::string> line = source();
        if (line) {
            // Recorded before it is played, so a line that crashes or is refused is the last one
            // in the record.
            Record(*line);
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

std::set<std::string> Trial::PlayWhatIsTaken(const Lines& lines)
{
    std::set<std::string> refused;
    // Kept outside the source, so that the next Play goes on behind a refused line. When B of A,
    // B, C is refused, next already points to C, and the line before it is the one to report.
    auto next = lines.begin();
    while (next != lines.end())
        try {
            Play([&] { return next == lines.end() ? std::nullopt : std::optional(*next++); });
        } catch (const Session::Refusal&) {
            refused.insert(*std::prev(next));
        }
    return refused;
}

// Needs at least one line, as the first is taken without a look at the end. A result more than one
// line further on tells the caller that a sub-dialog was used.
Trial::Place Trial::PlayAction(Place line, Place end)
{
    const Place first = line;
    Play([&]() -> std::optional<std::string> {
        return line == first || (line != end && IsInSubDialog()) ? std::optional(*line++) : std::nullopt;
    });
    return line;
}

void Trial::PlayAndUndo(const std::string& line)
{
    const int lastAction = AskLastAction();
    const std::string before = Show() + Headless::DescribeParts();
    Play(Lines { "try " + line });
    if (AskLastAction() == lastAction)
        return;
    // Must be asked before the undo, which may bring the former tree back.
    const bool hasFreshTree = !IsUnapplied();
    Play(Lines { "undo" });
    if (hasFreshTree)
        ExpectSame(Show() + Headless::DescribeParts(), before, ("An undo takes back: " + line).c_str());
}

bool Trial::TakesBack(const std::string& line)
{
    const int lastAction = AskLastAction();
    // The undo below is played only when the line was taken and added an action; otherwise it
    // would take back an earlier one.
    if (!PlayWhatIsTaken({ line }).empty() || AskLastAction() == lastAction)
        return false;
    return PlayWhatIsTaken({ "undo" }).empty() && IsUnapplied() && !IsInSubDialog();
}

void Trial::PlayWithUndo(const Lines& lines)
{
    // The first line, which opens the dialog, is played without an undo.
    Place next = PlayAction(lines.begin(), lines.end());
    while (next != lines.end() && !::testing::Test::HasFailure()) {
        const Place step = next;
        const int lastAction = AskLastAction();
        const std::string before = Show() + Headless::DescribeParts();
        next = PlayAction(step, lines.end());
        if (!m_player->GetUser().AskDialog())
            return;
        if (!IsUnapplied()) {
            Play(Lines { "undo" });
            CloseDialogs();
            return ExpectSame(Headless::DescribeParts(), m_parts, "An undo takes back an apply");
        }
        if (AskLastAction() == lastAction)
            continue;
        // Without tags, as the repeated step makes new objects. The text before the step keeps
        // them, since an undo must bring back the same objects.
        const std::string after = Show() + DescribeWithoutTags();
        Play(Lines { "undo" });
        ASSERT_TRUE(IsUnapplied());
        ExpectSame(Show() + Headless::DescribeParts(), before, "An undo takes back one step");
        if (next - step > 1) {
            const Lines cancelled { *step, "cancel" };
            PlayAction(cancelled.begin(), cancelled.end());
            EXPECT_EQ(AskLastAction(), lastAction) << "A sub-dialog that is cancelled is no step";
        }
        // Leaves the dialog as the step had left it, so the next one starts from there.
        PlayAction(step, next);
        ExpectSame(Show() + DescribeWithoutTags(), after, "A step can be repeated after its undo");
    }
}

void Trial::PlayAndStray(const Lines& lines, unsigned int seed)
{
    // Invited before the lines are played, so he knows the objects of the scene but not those that
    // the lines make.
    RandomUser user = Invite(seed);
    auto next = lines.begin();
    int actionsLeft = actionsOfAUser;
    Play([&]() -> std::optional<std::string> {
        if (next != lines.end())
            return *next++;
        if (!IsUnapplied() || actionsLeft-- <= 0)
            return std::nullopt;
        return "try " + user.ChooseAction();
    });
}

bool Trial::IsUnapplied() const
{
    // The tag gives null when the dialog is gone. After an apply the command has another tree, so
    // the comparison fails although a dialog may be open.
    const auto* dialog = OM::TagToTypedPointer<UICOMP>(m_dialog);
    return dialog && dialog->ask_command()->AskDialog() == dialog;
}

bool Trial::IsInSubDialog() const
{
    const UICOMP* current = UIFW_ask_uifw()->AskCurrentDialog();
    return IsUnapplied() && current && current->GetTag() != m_dialog;
}

bool Trial::IsEditing() const { return UIFW_ask_uifw()->AskCurrentCommand()->IsEditing(); }

void Trial::Remember()
{
    // Description and mark must be taken at the same state, since ExpectUndoLeavesNothing goes
    // back to the one and compares with the other.
    m_parts = Headless::DescribeParts();
    m_mark = OM::UndoLog::SetMark("Trial", UNDO_visible);
}

void Trial::CloseDialogs()
{
    while (m_player->GetUser().AskDialog())
        Play(Lines { "cancel" });
}

std::string Trial::Show() { return Session::DescribeDialog(m_player->GetDialog()); }

void Trial::ExpectCancelLeavesNothing()
{
    // Asked before the dialogs close, while the command can still be reached. An applied dialog, a
    // persistent command or one that acts at once has changes that a cancel keeps, so nothing is
    // compared then.
    const UIFW_command* command = IsUnapplied() ? OM::TagToTypedPointer<UICOMP>(m_dialog)->ask_command() : nullptr;
    const bool takesBack =
        command && !command->IsPersistentCommand() && !command->AskOptions()->Is(UIFW_options::actsAtOnce);
    CloseDialogs();
    if (takesBack)
        ExpectSame(Headless::DescribeParts(), m_parts, "A cancel leaves the parts as they were");
}

void Trial::ExpectUndoLeavesNothing()
{
    CloseDialogs();
    // UndoToMark goes back in one call, so the record gets one "undo" for each visible mark set
    // since Remember. This has to come first, while the marks are still there to count.
    for (const OM::UndoMark& mark : OM::UndoLog::GetMarks())
        if (mark.id > m_mark && mark.visibility == UNDO_visible)
            Record("undo");
    ASSERT_TRUE(OM::UndoLog::UndoToMark(m_mark));
    ExpectSame(Headless::DescribeParts(), m_parts, "An undo leaves the parts as they were");
}

}
