// Two ways to the same end make the same annotation. A random user chooses what is changed on the way; what one of the
// ways refuses is left out of both. A failure prints the shortest pair of sessions that shows it.

#include <gtest/gtest.h>
#include <ranges>
#include <regex>
#include <span>
#include <sstream>

#include "host/annotation/core/annotation_report.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/display/views.h"
#include "host/system/text.h"
#include "session/line.h"
#include "session/window.h"
#include "tests/every_dialog/random_user.h"
#include "tests/every_dialog/trial.h"

namespace Quor::Tests {

namespace {

using Session::Recipe;
using Lines = Recipe::Lines;

const char* const depth = std::getenv("EVERY_DIALOG_DEPTH");
const unsigned int usersOfARecipe = depth ? std::max(1, std::atoi(depth)) : 1;
constexpr int changesOfAUser = 3;

using Changes = std::vector<Change>;

Lines SayNothing(const Changes&) { return {}; }

Lines There(const Changes& changes)
{
    Lines lines;
    std::ranges::transform(changes, std::back_inserter(lines), &Change::there);
    return lines;
}

Lines ThereAndBack(const Changes& changes)
{
    Lines lines;
    for (const auto& [there, back] : changes)
        lines.insert(lines.end(), { there, back });
    return lines;
}

Lines ThereAndUndone(const Changes& changes)
{
    Lines lines;
    for (const Change& change : changes)
        lines.insert(lines.end(), { change.there, "undo" });
    return lines;
}

std::string Join(const auto& lines, const char* start = "", const char* end = "")
{
    std::string text;
    for (const std::string& line : lines)
        text += start + line + end;
    return text;
}

// Changes for which one of the promises can't hold in any dialog, and why. What a single dialog has of them stands in
// its recipe.
struct Exception {
    const char* line;
    const char* reason;
};
using Exceptions = std::span<const Exception>;

constexpr Exception editedLater[] = {
    { " m_origin/m_origin ", "places the annotation" },
    { " m_origin/m_(auto|dimensionLine|stacking|linear|snapPoint|virtualMargin)Alignment ",
        "says how the next place is taken" },
    { "/m_leader (near|next) ", "makes room in its stack, which takes the end of the leader along" },
    { " m_text/m_[a-zA-Z]+ ", "formats the text behind the cursor" },
    { " m_letter \"\\\\b", "a new datum without a letter becomes A" },
    { " m_(first|second)Associativity ", "an edit keeps what the dimension measures" },
    { " m_driving/m_number \"-", "refused at once in an edit, else when the dimension is placed" },
    { " m_measurement/m_method entry 6", "only an edit lets a driving dimension become cylindrical" },
};
constexpr Exception changedBack[] = {
    { " m_origin/m_origin ", "places the annotation" },
    { " m_text/m_[a-zA-Z]+ ", "formats the text behind the cursor" },
    { " m_inherit ", "takes over what another annotation has" },
    { " m_types ", "lets go of what was picked for the former type" },
    { "m_terminatorType ", "a flag takes the other leaders away" },
    { "m_method ", "lets go of what the tried method can't measure" },
    { " m_baseline/m_activate", "one of the two directions stays active" },
};

bool IsExcepted(const std::string& line, Exceptions exceptions, const Lines& controlsOfDialog)
{
    return std::ranges::any_of(exceptions,
               [&](const Exception& exception) { return std::regex_search(line, std::regex(exception.line)); })
        || std::ranges::any_of(controlsOfDialog,
            [words = line + ' '](const std::string& control) { return words.find(' ' + control + ' ') != words.npos; });
}

// To bring a pick back, the user says what he has said first: the dialog may have made another one of it since.
std::string BringBack(const Change& change, const Lines& said)
{
    static const std::regex pick("^(pick|snap|click) (\\S+) ");
    std::smatch back, former;
    if (std::regex_search(change.back, back, pick))
        for (const std::string& line : said | std::views::reverse)
            if (std::regex_search(line, former, pick) && former[2] == back[2])
                return line;
    return change.back;
}

// What lies in a turned component is rounded otherwise.
std::string Rounded(const std::string& text)
{
    static const std::regex number(R"(-?\d+\.\d+(e[-+]\d+)?)");
    std::string rounded;
    auto rest = text.begin();
    for (std::sregex_iterator found(text.begin(), text.end(), number), end; found != end; rest = (*found++)[0].second)
        rounded += found->prefix().str() + STR_format("%g", std::round(std::stod(found->str()) * 1e6) / 1e6 + 0.0);
    return rounded.append(rest, text.end());
}

using Seen = std::multiset<std::string>;

Seen SeeAll()
{
    Seen seen;
    for (const std::string& annotation : SeeAnnotations())
        seen.insert(Rounded(annotation));
    return seen;
}

// What stands in the annotations, wherever they are.
Seen Read(const Seen& seen)
{
    Seen read;
    for (const std::string& annotation : seen) {
        std::istringstream lines(annotation);
        for (std::string line; std::getline(lines, line);)
            if (line.starts_with("  text = ") || line.starts_with("  value = "))
                read.insert(line + '\n');
    }
    return read;
}

// A letter and its number stand at the end of a text: "B1".
Seen WithoutNumbers(const Seen& seen)
{
    static const std::regex number(R"(\d+")");
    Seen read;
    for (const std::string& annotation : seen)
        read.insert(std::regex_replace(annotation, number, "\""));
    return read;
}

Seen Whole(const Seen& seen) { return seen; }

// A session behind the scene of its recipe, with changes on the way.
struct Way {
    Lines before, after {};
    Lines (*say)(const Changes& changes) = SayNothing;
    Lines between {};  // One line that he says and the next

    Lines With(const Changes& changes) const
    {
        Lines lines = before;
        const auto add = [&](const Lines& more) { lines.insert(lines.end(), more.begin(), more.end()); };
        for (const std::string& line : say(changes)) {
            if (lines.size() > before.size())
                add(between);
            lines.push_back(line);
        }
        add(after);
        return lines;
    }
};

Way At(const Place& place, const Way& way)
{
    Way there { place.lines, {} };
    for (const std::string& line : way.With({}))
        there.before.push_back(At(place, line));
    return there;
}

// Places the next annotation where it neither covers the first one nor is aligned to it.
std::string Aside(const std::string& line)
{
    constexpr Place aside { {}, { 1, 0, 0, 37, 0, 1, 0, 61, 0, 0, 1, 0, 0, 0, 0, 1 } };
    return line.starts_with("place ") ? At(aside, line) : line;
}

class TwoWays : public ::testing::TestWithParam<Recipe> {
protected:
    void SetUp() override
    {
        if (recipe.result != Recipe::editable)  // An edit of the result is one of the ways
            GTEST_SKIP();
    }

    // What stands on a sheet is shown in no other view and in no assembly.
    bool IsInModel() const
    {
        const Trial scene(recipe);
        return VIEW_ask_type(DSS_VIEW_ask_work_view()) != VIEW_sheet;
    }

    bool CanWorkInAComponent() const { return !recipe.isOwnPartOnly && IsInModel(); }

    // The recipe up to its first result.
    const Way& Make()
    {
        if (m_plain.after.empty())
            FindFirstResult();
        return m_plain;
    }

    // With changes before its last step.
    Way Make(Lines (*say)(const Changes&)) { return { Make().before, Make().after, say }; }

    Way MakeAndEdit(Lines (*say)(const Changes&) = SayNothing)
    {
        return { OpenOnResult(Make().With({})), { "okay" }, say };
    }

    // Behind the lines that have made it.
    Lines OpenOnResult(Lines made) const
    {
        const bool isAnnotation = recipe.edited.starts_with("annotation");  // By its number in the whole recipe
        if (!made.back().starts_with("okay"))
            made.push_back("cancel");
        made.push_back("open " + recipe.dialog + ' ' + (isAnnotation ? "annotation" : recipe.edited));
        return made;
    }

    // Behind a first result, the same again aside: in the dialog that goes on, or that opens again.
    Lines MakeNext(Lines first, const Lines& between = {});

    // An edit in which each handle goes a little aside, one after the other.
    Way MakeAndDrag();

    bool MakesSeveral() { return !Make().after.empty() && m_makesSeveral; }
    bool MakesDimension() { return !Make().after.empty() && m_makesDimension; }

    bool IsTaken(const Lines& lines) { return Go(lines).refused.empty(); }
    bool EndsWithOkay(const Lines& lines) { return !Go(lines).refused.contains("okay"); }

    void ExpectSameEnd(const char* promise, const Way& first, const Way& second, Changes changes = {},
        Seen (*see)(const Seen&) = Whole);

    // On the second way, random users choose the changes.
    void ExpectSameEndForUsers(const char* promise, const Way& first, const Way& second);

    // With what random users do about leaders, and a place for their annotation.
    void ForUsersOfLeaders(const std::function<void(Changes changes, const std::string& place)>& compare);

    const Recipe& recipe = GetParam();

private:
    struct End {
        Seen seen;
        std::set<std::string> refused;
    };

    static End See(Trial& trial, const std::set<std::string>& refused);

    void FindFirstResult();

    // Plays no session twice.
    const End& Go(const Lines& lines);

    Changes ChooseChanges(const Way& way, unsigned int seed);

    Way m_plain;
    bool m_makesSeveral = false, m_makesDimension = false;
    std::map<Lines, End> m_ends;
};

void TwoWays::FindFirstResult()
{
    Trial trial(recipe);
    const std::size_t annotations = Headless::AskAnnotations().size();
    Lines steps;
    trial.Play([&]() -> std::optional<std::string> {
        if (steps.size() == recipe.steps.size() || (steps.size() > 1 && !trial.IsUnapplied()))
            return std::nullopt;
        return steps.emplace_back(recipe.steps[steps.size()]);
    });
    trial.CloseDialogs();
    const std::vector<ANNOT_annotation*> made = Headless::AskAnnotations();
    m_makesSeveral = made.size() > annotations + 1;
    m_makesDimension = !made.empty() && OM::Cast<Annot::BaseDimension>(made.back());
    m_plain = { { steps.begin(), steps.end() - 1 }, { steps.back() } };
    m_ends[m_plain.With({})] = { SeeAll(), {} };
}

Way TwoWays::MakeAndDrag()
{
    Way way = MakeAndEdit();
    Trial trial(recipe);
    if (!trial.Play(way.before))
        return way;
    for (std::size_t i = 0; i < Session::AskHandles().size(); i++) {
        const Math::Point3 to = Session::AskHandles()[i]->ask_location() + Math::Vector3 { 3, 2, 1 };
        const std::string drag = STR_format("drag %zu %.6f %.6f %.6f", i + 1, to.x, to.y, to.z);
        if (trial.PlayWhatIsTaken({ drag }).empty())
            way.after.insert(way.after.end() - 1, drag);
    }
    return way;
}

Lines TwoWays::MakeNext(Lines first, const Lines& between)
{
    const Lines again = Make().With({});
    if (first.back().starts_with("okay"))
        first.push_back(again.front());
    first.insert(first.end(), between.begin(), between.end());
    for (const std::string& line : again | std::views::drop(1))
        if (line.starts_with("type "))  // Behind the text that is there
            first.push_back("set" + line.substr(4));
        else
            first.push_back(Aside(line));
    return first;
}

// A click that places an annotation can be taken, and the annotation refused.
TwoWays::End TwoWays::See(Trial& trial, const std::set<std::string>& refused)
{
    const bool isMade = refused.empty() && !trial.IsUnapplied();
    trial.CloseDialogs();
    return { isMade ? SeeAll() : Seen { "a refusal\n" }, refused };
}

const TwoWays::End& TwoWays::Go(const Lines& lines)
{
    const auto [place, isNew] = m_ends.try_emplace(lines);
    if (isNew) {
        Trial trial(recipe);
        place->second = See(trial, trial.PlayWhatIsTaken(lines));
    }
    return place->second;
}

// And goes the way to its end, unless a change has placed the annotation at once, or can't be changed back.
Changes TwoWays::ChooseChanges(const Way& way, unsigned int seed)
{
    Trial trial(recipe);
    RandomUser user = trial.Invite(seed);
    Changes changes;
    if (!trial.PlayWhatIsTaken(way.before).empty())
        return {};
    const bool goesBack = way.say == ThereAndBack, isUndone = way.say == ThereAndUndone;
    const Exceptions exceptions = goesBack ? Exceptions(changedBack) : editedLater;
    const Lines& exceptedControls = goesBack ? recipe.oneWay : recipe.countingWhenNew;
    for (int tries = 0; tries < 25 && changes.size() < changesOfAUser; tries++) {
        std::optional<Change> change = user.ChooseChange(isUndone);
        if (change && isUndone && trial.TakesBack(change->there))
            changes.push_back(*change);
        if (!change || isUndone || IsExcepted(change->there, exceptions, exceptedControls)
            || !trial.PlayWhatIsTaken({ change->there }).empty())
            continue;
        change->back = BringBack(*change, way.before);
        if (!trial.IsUnapplied() || (goesBack && !trial.PlayWhatIsTaken({ change->back }).empty()))
            return changes;
        changes.push_back(*change);
    }
    m_ends[way.With(changes)] = See(trial, trial.PlayWhatIsTaken(way.after));
    return changes;
}

void TwoWays::ExpectSameEnd(
    const char* promise, const Way& first, const Way& second, Changes changes, Seen (*see)(const Seen&))
{
    Seen one, other;
    const auto differ = [&](Changes& some) {
        for (std::size_t size = some.size() + 1; size != some.size();) {
            size = some.size();
            for (const Way* way : { &first, &second })
                std::erase_if(some, [&, refused = Go(way->With(some)).refused](const Change& change) {
                    return refused.contains(change.there) || refused.contains(change.back);
                });
        }
        one = see(Go(first.With(some)).seen);
        other = see(Go(second.With(some)).seen);
        return one != other;
    };
    if (!differ(changes))
        return;
    m_ends.clear();  // Where the user chose, what he has tried in vain may have left something
    if (!differ(changes))
        return;
    for (std::size_t place = 0; place < changes.size();) {
        Changes fewer = changes;
        fewer.erase(fewer.begin() + static_cast<std::ptrdiff_t>(place));
        if (differ(fewer))
            changes = fewer;
        else
            place++;
    }
    differ(changes);
    ExpectSame(Join(other), Join(one), promise);
    std::cout << "Behind the scene of " << recipe.place << " the first way is\n"
              << Join(first.With(changes), "    ", "\n") << "and the second one\n"
              << Join(second.With(changes), "    ", "\n");
}

void TwoWays::ExpectSameEndForUsers(const char* promise, const Way& first, const Way& second)
{
    for (unsigned int user = 0; user < usersOfARecipe && !HasFailure(); user++)
        ExpectSameEnd(promise, first, second, ChooseChanges(second, user));
}

TEST_P(TwoWays, MadeAtOnceOrEditedLater)
{
    if (MakesSeveral())  // An edit changes one of them
        GTEST_SKIP();
    ExpectSameEndForUsers("What is edited later is as if made at once", Make(There), MakeAndEdit(There));
}

TEST_P(TwoWays, ThereAndBackWhileItIsMade)
{
    ExpectSameEndForUsers("What is changed back leaves nothing", Make(), Make(ThereAndBack));
}

TEST_P(TwoWays, ThereAndBackInAnEdit)
{
    ExpectSameEndForUsers("What is changed back leaves nothing", Make(), MakeAndEdit(ThereAndBack));
}

// A text and a line at an angle, which they lend to what is put on them.
Lines DrawSlanted(bool isInModel)
{
    return { "line slope 200 200 0 250 250 0", isInModel ? "open UICompPmiNote" : "open UICompDraftingNote",
        "type m_text/m_textblock/m_text SLANTED", "style m_style LetteringAngle 30", "place 250 100 0", "cancel",
        "name slanted annotation" };
}

const char* const onSlantedText = "pick m_origin/m_origin slanted 250 100 0";
const Lines onFlag { "set m_leader/m_leaders/m_rows[0]/m_terminatorType Flag",
    "pick m_leader/m_leaders/m_rows[0]/m_leader slope 210 210 0" };

TEST_P(TwoWays, AfterAnotherOneOrAfterAReset)
{
    const Lines plain = Make().With({});
    if (std::ranges::count(plain, "set m_dimensionSet/m_method Chain"))  // It begins where the last one ends
        GTEST_SKIP();
    Lines inStack = DrawSlanted(IsInModel()), withFlag = inStack;
    for (const std::string& line : plain) {
        const bool isPlaced = line.starts_with("place ");
        inStack.push_back(isPlaced ? onSlantedText : line);
        if (isPlaced)
            withFlag.insert(withFlag.end(), onFlag.begin(), onFlag.end());
        withFlag.push_back(line);
    }
    const Lines usualLeader { "set m_leader/m_leaders/m_rows[0]/m_terminatorType entry 1" };
    const Lines between = IsTaken({ plain.front(), usualLeader.front() }) ? usualLeader : Lines();
    Lines reset { "reset" };
    reset.insert(reset.end(), between.begin(), between.end());
    for (const Lines& first : { plain, inStack, withFlag })
        if (IsTaken(first))
            ExpectSameEnd("Only what was chosen goes on", { MakeNext(first, reset) }, { MakeNext(first, between) }, {},
                recipe.isNumbered ? WithoutNumbers : Whole);  // A reset may start to count anew
}

TEST_P(TwoWays, PlacedThereAtOnceOrTakenOffAStack)
{
    if (MakesDimension())  // The first place decides what it measures
        GTEST_SKIP();
    Lines atOnce = DrawSlanted(IsInModel()), inStack = atOnce;
    std::string place;
    for (const std::string& line : Make().With({})) {
        const bool isPlaced = line.starts_with("place ");
        for (Lines* way : { &atOnce, &inStack }) {
            if (isPlaced)
                way->push_back("style m_style LetteringAngle 20");
            way->push_back(isPlaced && way == &inStack ? onSlantedText : line);
        }
        if (isPlaced)
            place = line;
    }
    if (!place.empty() && IsTaken(atOnce) && IsTaken(inStack))
        ExpectSameEnd("Off a stack, a text has its own angle again", { OpenOnResult(atOnce), { "okay" } },
            { OpenOnResult(inStack), { place, "okay" } });
}

TEST_P(TwoWays, AfterWhatWasUndone)
{
    Lines first = DrawSlanted(IsInModel());
    const Lines plain = Make().With({});
    first.insert(first.end(), plain.begin(), plain.end());
    const auto last = static_cast<std::ptrdiff_t>(first.size()) - 1;

    // Where a click is enough for the next one, that has all from the first.
    Lines both = first;
    both.push_back(Aside(plain.back()));
    if (!plain.back().starts_with("place ") || !IsTaken(both))
        both = MakeNext(first);
    const Way straight { { both.begin(), both.begin() + last }, { both.begin() + last, both.end() } };
    const char* const promise = "What was undone leaves nothing, not to the next one either";
    for (const Lines& tried : { Lines { onSlantedText }, onFlag }) {
        Way detour = straight;
        detour.before.insert(detour.before.end(), tried.begin(), tried.end());
        detour.before.insert(detour.before.end(), tried.size(), "undo");
        if (!std::ranges::count(plain, tried.front()) && IsTaken(detour.With({})))
            ExpectSameEnd(promise, straight, detour);
    }
    ExpectSameEndForUsers(promise, straight, { straight.before, straight.after, ThereAndUndone });
}

// About the leaders of any dialog.
std::string ChooseForLeaders(RandomUser& user)
{
    const std::string first = "m_leader/m_leaders/m_rows[0]/", second = "m_leader/m_leaders/m_rows[1]/";
    switch (user.Number(8)) {
    case 0: return "set " + first + "m_stubSide entry " + user.Position(3);
    case 1: return "set " + first + "m_stubSize " + user.Position(9);
    case 2: return "set " + first + "m_arrowhead entry " + user.Position(16);
    case 3: return "set m_origin/m_anchor entry " + user.Position(9);
    case 4:
    case 5: return "pick " + first + "m_leader " + user.Object() + ' ' + user.Point();
    default: return "pick " + second + "m_leader " + user.Object() + ' ' + user.Point();
    }
}

void TwoWays::ForUsersOfLeaders(const std::function<void(Changes changes, const std::string& place)>& compare)
{
    if (Join(recipe.steps).find(" m_leader/") == std::string::npos || MakesSeveral())
        GTEST_SKIP();
    for (unsigned int seed = 0; seed < 4 * usersOfARecipe && !HasFailure(); seed++) {
        Trial trial(recipe);
        RandomUser user = trial.Invite(seed);
        Changes changes(changesOfAUser);
        std::ranges::generate(changes, [&] { return Change { ChooseForLeaders(user), {} }; });
        compare(changes, "place " + user.Point());
    }
}

TEST_P(TwoWays, LeadersOfWhatIsPlacedAtOnceOrMovedThere)
{
    ForUsersOfLeaders([this](const Changes& changes, const std::string& place) {
        const auto& [before, after] = std::tie(Make().before, Make().after);
        Way atOnce { before, { place }, There }, moved { before, {}, There };
        if (after.back() == "okay")
            atOnce.after.push_back("okay");
        const Lines edit = MakeAndEdit().before;
        moved.after.assign(edit.begin() + std::ssize(before), edit.end());
        moved.after.insert(moved.after.end(), { place, "okay" });
        ExpectSameEnd("Leaders are where their annotation stands, however it came there", atOnce, moved, changes);
    });
}

TEST_P(TwoWays, LeadersChangedInOneEditOrInSeveral)
{
    ForUsersOfLeaders([this](Changes changes, const std::string& place) {
        changes.insert(changes.begin() + 1, { place, {} });
        const Way inOne = MakeAndEdit(There);
        std::erase_if(changes, [&](const Change& change) { return !EndsWithOkay(inOne.With({ change })); });
        Way inSeveral = inOne;
        inSeveral.between = { "okay", inOne.before.back() };
        ExpectSameEnd("An edit goes on where the last one ended", inOne, inSeveral, changes);
    });
}

// Turned by a third around a diagonal, x lies along y, y along z and z along x.
const Place component { { "part assembly", "component shown part 0 200 100 1 1 1 120", "view seen 1 0 0",
                            "work-in seen", "work-in shown" },
    { { 0, 0, 1, 0, 1, 0, 0, 200, 0, 1, 0, 100, 0, 0, 0, 1 } }, "shown/" };

// Tilted, one of them from below. From the front, an ordinate would be another distance.
const Place views[] = {
    { { "view seen 1 1 -2", "work-in seen" } },
    { { "view seen 1 -1 1", "work-in seen" } },
};

TEST_P(TwoWays, MadeInAComponentOfAnAssembly)
{
    if (!CanWorkInAComponent())
        GTEST_SKIP();
    ExpectSameEnd("An annotation is the same in a component", Make(), At(component, Make()));
}

TEST_P(TwoWays, DraggedInAComponentOfAnAssembly)
{
    if (!CanWorkInAComponent())
        GTEST_SKIP();
    const Way edit = MakeAndDrag();
    if (edit.after.size() == 1)  // No handles
        GTEST_SKIP();
    ExpectSameEnd("A drag does the same in a component", edit, At(component, edit));
}

// Half as large as on the sheet.
const Place memberView { { "drawing-view seen drawing top 0.5 100 50 0", "work-in seen" },
    { { 2, 0, 0, -200, 0, 2, 0, -100, 0, 0, 1, 0, 0, 0, 0, 1 } } };

TEST_P(TwoWays, DraggedInAMemberView)
{
    if (IsInModel() || recipe.isSheetOnly)
        GTEST_SKIP();
    const Way edit = MakeAndDrag();
    if (edit.after.size() == 1)  // No handles
        GTEST_SKIP();
    Way seen = At(memberView, Way { { edit.before.begin(), edit.before.end() - 1 }, {} });
    seen.before.insert(seen.before.end(), { "work-in drawing", edit.before.back() });
    seen.after = edit.after;
    ExpectSameEnd("A drag does the same in a member view", edit, seen);
}

TEST_P(TwoWays, MadeInAnotherView)
{
    if (!IsInModel())
        GTEST_SKIP();
    for (const Place& view : views)
        ExpectSameEnd("Values are true in every view", Make(), At(view, Make()), {}, Read);
}

INSTANTIATE_TEST_SUITE_P(, TwoWays, ::testing::ValuesIn(Session::FindRecipes()), NameOf);

}

}
