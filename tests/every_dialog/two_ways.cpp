// Two ways to the same end make the same annotation. A random user chooses what is changed on the way; what one of the
// ways refuses is left out of both. A failure prints the shortest pair of sessions that shows it.

#include <gtest/gtest.h>
#include <random>
#include <regex>
#include <sstream>

#include "host/annotation/core/style_builder.h"
#include "host/automation/description.h"
#include "host/blocks/style/style_block.h"
#include "host/controls/choice_field.h"
#include "host/controls/direction_fields.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"
#include "host/dialog/component_tree.h"
#include "host/math/points_and_matrices.h"
#include "host/system/text.h"
#include "session/line.h"
#include "session/window.h"
#include "tests/every_dialog/trial.h"

namespace Quor::Tests {

namespace {

using Session::Recipe;
using Lines = Recipe::Lines;

const char* const depth = std::getenv("EVERY_DIALOG_DEPTH");
const unsigned int usersOfARecipe = depth ? std::max(1, std::atoi(depth)) : 1;
constexpr int changesOfAUser = 3;

// What a user changes in a dialog, and how he changes it back.
struct Change {
    std::string there, back;
};
using Changes = std::vector<Change>;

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

std::string Join(const auto& lines, const char* start = "", const char* end = "")
{
    std::string text;
    for (const std::string& line : lines)
        text += start + line + end;
    return text;
}

std::string Quoted(const std::string& text) { return text.empty() ? "\"\"" : Session::Quote(text); }

std::optional<Change> ChangeChoice(const UICOMP_enum& choice, std::mt19937& random)
{
    const auto offers = choice.ask_offers();
    if (offers.size() < 2)
        return std::nullopt;
    const auto entry = [](int index) { return "entry " + std::to_string(index + 1); };
    return Change { entry(offers[random() % offers.size()].index), entry(choice.ask_value()) };
}

std::optional<Change> ChangeText(UICOMP_typed_field& field, std::mt19937& random)
{
    constexpr const char* texts[] = { "12", "3.5", "1", "B", "FLAT", "<O>" };
    const auto value = field.ask_property("Value");
    if (!value)
        return std::nullopt;
    std::string former;
    if (value->GetKind() == Property::Value::Real)
        former = JAM::DescribeNumber(value->GetReal());
    else if (value->GetKind() == Property::Value::Integer)
        former = std::to_string(value->GetInteger());
    else if (value->GetKind() == Property::Value::String)
        former = value->GetString().utf8_str();
    else
        return std::nullopt;
    return Change { texts[random() % std::size(texts)], Quoted(former) };
}

std::optional<Change> ChangeSetting(AnnotUI::UICompStyle& style, std::mt19937& random)
{
    const auto* builder = OM::Cast<Annot::StyleBuilder>(style.ask_component());
    if (!builder)
        return std::nullopt;
    const auto settings = builder->GetSettings();
    const BuilderProperty setting = settings[random() % settings.size()];
    const std::string name = setting.GetName();
    switch (const Property::Value value = setting.Get(); value.GetKind()) {
    case Property::Value::Logical:
        return Change { name + (value.GetLogical() ? " off" : " on"), name + (value.GetLogical() ? " on" : " off") };
    case Property::Value::Real:
        return Change { name + ' ' + JAM::DescribeNumber(2 * value.GetReal()),
            name + ' ' + JAM::DescribeNumber(value.GetReal()) };
    default: return std::nullopt;
    }
}

// What isn't the same at any time, or can't be changed back, and why.
constexpr std::pair<const char*, const char*> exceptions[] = {
    { "^m_text/m_[a-zA-Z]+$", "formats the text behind the cursor" },
    { "^m_baseline/m_activate", "decides which ordinates are made" },
    { "m_terminatorType$", "a flag takes the other leaders away" },
    { "^m_(finish|standard)$", "empties the fields that the new kind of surface finish lacks" },
    { "m_method$", "lets go of what the tried method can't measure" },
    { "^m_types$", "lets go of what was picked for the former type" },
};

std::optional<Change> ChooseChange(UICOMP& dialog, std::mt19937& random)
{
    std::vector<UICOMP*> controls = AskTree(dialog);
    std::erase_if(controls, [](const UICOMP* control) {
        return !control->CanTakeInput() || std::ranges::any_of(exceptions, [&](const auto& exception) {
            return std::regex_search(AskPlace(*control), std::regex(exception.first));
        });
    });
    if (controls.empty())
        return std::nullopt;
    UICOMP& control = *controls[random() % controls.size()];
    const char* word = "set ";
    std::optional<Change> change;
    if (const auto* toggle = OM::Cast<UICOMP_toggle>(&control)) {
        change = toggle->ask_value() ? Change { "off", "on" } : Change { "on", "off" };
    } else if (const auto* choice = OM::Cast<UICOMP_enum>(&control)) {
        change = ChangeChoice(*choice, random);
    } else if (auto* field = OM::Cast<UICOMP_typed_field>(&control)) {
        change = ChangeText(*field, random);
    } else if (auto* style = OM::Cast<AnnotUI::UICompStyle>(&control)) {
        word = "style ";
        change = ChangeSetting(*style, random);
    } else if (OM::Cast<UICOMP_direction>(&control)) {
        word = "reverse ";
        change = Change {};
    }
    if (!change)
        return std::nullopt;
    const std::string start = word + AskPlace(control) + ' ';
    return Change { start + change->there, start + change->back };
}

// Where somebody works in a part: the lines that lead there.
struct Place {
    Lines lines;
    Math::Matrix4 map {};        // From the part to what the user sees
    const char* component = "";  // Which shows the part there
};

// A line of a recipe as the user of another place says it.
std::string At(const Place& place, const std::string& line)
{
    static const std::regex objects(R"/(^((?:pick|snap|deselect) \S+ )([a-z]))/"),
        point(R"/(( -?[\d.]+){3}(?= [^-\d]|$))/");
    std::string said = std::regex_replace(line, objects, "$1" + std::string(place.component) + "$2");
    std::smatch found;
    static const std::regex acts("^(place|pick|snap|click|move|drag) ");
    if (!std::regex_search(said, acts) || !std::regex_search(said, found, point))
        return said;
    Math::Point3 there;
    std::istringstream(found.str()) >> there.x >> there.y >> there.z;
    there = Math::Transform(place.map, there);
    return STR_format("%s %.12g %.12g %.12g%s", found.prefix().str().c_str(), there.x, there.y, there.z,
        found.suffix().str().c_str());
}

Lines At(const Place& place, const Lines& lines)
{
    Lines there = place.lines;
    for (const std::string& line : lines)
        there.push_back(At(place, line));
    return there;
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
Seen ReadAll()
{
    Seen read;
    for (const std::string& annotation : SeeAll()) {
        std::istringstream lines(annotation);
        for (std::string line; std::getline(lines, line);)
            if (line.starts_with("  text = ") || line.starts_with("  value = "))
                read.insert(line + '\n');
    }
    return read;
}

// A session behind the scene of its recipe.
using Way = std::function<Lines(const Changes&)>;

class TwoWays : public ::testing::TestWithParam<Recipe> {
protected:
    void SetUp() override
    {
        if (recipe.result != Recipe::editable)  // An edit of the result is one of the ways
            GTEST_SKIP();
        Trial trial(recipe);
        const std::size_t annotations = SeeAnnotations().size();
        trial.Play([&]() -> std::optional<std::string> {
            const std::size_t played = m_steps.size();
            if (played == recipe.steps.size() || (played > 1 && !trial.IsUnapplied()))
                return std::nullopt;
            return m_steps.emplace_back(recipe.steps[played]);
        });
        m_makesSeveral = SeeAnnotations().size() > annotations + 1;
    }

    // Drafting dialogs work on sheets, which no other view and no assembly shows.
    bool IsInModel() const { return recipe.dialog.find("::PMIUI::") != std::string::npos; }

    // Sections take whole components, and model views are saved in the displayed part.
    bool CanWorkInAComponent() const
    {
        return IsInModel() && !recipe.dialog.ends_with("SectionView")
            && !recipe.dialog.ends_with("UICompSearchModelView");
    }

    bool MakesSeveral() const { return m_makesSeveral; }

    // The recipe up to its first result, with further lines before its last step.
    Lines Make(const Lines& before = {}) const
    {
        Lines lines(m_steps.begin(), m_steps.end() - 1);
        lines.insert(lines.end(), before.begin(), before.end());
        lines.push_back(m_steps.back());
        if (!m_steps.back().starts_with("okay"))
            lines.push_back("cancel");
        return lines;
    }

    Lines MakeAndEdit(const Lines& edit, const char* end = "okay") const
    {
        Lines lines = Make();
        const bool isAnnotation = recipe.edited.starts_with("annotation");  // By its number in the whole recipe
        lines.push_back("open " + recipe.dialog + ' ' + (isAnnotation ? "annotation" : recipe.edited));
        lines.insert(lines.end(), edit.begin(), edit.end());
        if (*end)
            lines.push_back(end);
        return lines;
    }

    // An edit in which each handle goes a little aside, one after the other.
    Lines EditByHandles() const
    {
        Trial trial(recipe);
        if (!trial.Play(MakeAndEdit({}, "")))
            return {};
        Lines drags;
        for (std::size_t i = 0; i < Session::AskHandles().size(); i++) {
            const Math::Point3 to = Session::AskHandles()[i]->ask_location() + Math::Vector3 { 3, 2, 1 };
            drags.push_back(STR_format("drag %zu %.6f %.6f %.6f", i + 1, to.x, to.y, to.z));
            if (!trial.PlayWhatIsTaken({ drags.back() }).empty())
                drags.pop_back();
        }
        return drags.empty() ? Lines() : MakeAndEdit(drags);
    }

    // While the annotation is made, each changed back before the next one if the user goes back.
    Changes ChooseChanges(unsigned int user, bool goesBack) const
    {
        std::mt19937 random(user);
        Trial trial(recipe);
        Changes changes;
        if (!trial.Play({ m_steps.begin(), m_steps.end() - 1 }))
            return {};
        for (int tries = 0; tries < 25 && changes.size() < changesOfAUser; tries++) {
            const std::optional<Change> change = ChooseChange(trial.GetDialog(), random);
            if (!change || !trial.PlayWhatIsTaken({ change->there }).empty())
                continue;
            if (!trial.IsUnapplied())  // Some toggles place the annotation at once
                break;
            if (!goesBack || trial.PlayWhatIsTaken({ change->back }).empty())
                changes.push_back(*change);
        }
        return changes;
    }

    void ExpectSameEnd(
        const char* promise, Changes changes, const Way& first, const Way& second, Seen (*see)() = SeeAll) const;

    const Recipe& recipe = GetParam();

private:
    struct End {
        Seen seen;
        std::set<std::string> refused;
    };

    End Go(const Lines& lines, Seen (*see)()) const
    {
        Trial trial(recipe);
        const std::set<std::string> refused = trial.PlayWhatIsTaken(lines);
        trial.CloseDialogs();
        return { refused.empty() ? see() : Seen { "a refusal\n" }, refused };
    }

    Lines m_steps;
    bool m_makesSeveral = false;
};

void TwoWays::ExpectSameEnd(
    const char* promise, Changes changes, const Way& first, const Way& second, Seen (*see)()) const
{
    End one, other;
    const auto differ = [&](Changes& some) {
        for (std::size_t size = some.size() + 1; size != some.size();) {
            size = some.size();
            one = Go(first(some), see);
            other = Go(second(some), see);
            std::erase_if(some, [&](const Change& change) {
                return one.refused.contains(change.there) || one.refused.contains(change.back)
                    || other.refused.contains(change.there) || other.refused.contains(change.back);
            });
        }
        return one.seen != other.seen;
    };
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
    ExpectSame(Join(other.seen), Join(one.seen), promise);
    std::cout << "Behind the scene of " << recipe.place << " the first way is\n"
              << Join(first(changes), "    ", "\n") << "and the second one\n"
              << Join(second(changes), "    ", "\n");
}

TEST_P(TwoWays, MadeAtOnceOrEditedLater)
{
    if (MakesSeveral())  // An edit changes one of them
        GTEST_SKIP();
    for (unsigned int user = 0; user < usersOfARecipe && !HasFailure(); user++)
        ExpectSameEnd(
            "What is edited later is as if made at once", ChooseChanges(user, false),
            [&](const Changes& changes) { return Make(There(changes)); },
            [&](const Changes& changes) { return MakeAndEdit(There(changes)); });
}

TEST_P(TwoWays, ThereAndBackWhileItIsMade)
{
    for (unsigned int user = 0; user < usersOfARecipe && !HasFailure(); user++)
        ExpectSameEnd(
            "What is changed back leaves nothing", ChooseChanges(user, true), [&](const Changes&) { return Make(); },
            [&](const Changes& changes) { return Make(ThereAndBack(changes)); });
}

TEST_P(TwoWays, ThereAndBackInAnEdit)
{
    for (unsigned int user = 0; user < usersOfARecipe && !HasFailure(); user++)
        ExpectSameEnd(
            "What is changed back leaves nothing", ChooseChanges(user, true), [&](const Changes&) { return Make(); },
            [&](const Changes& changes) { return MakeAndEdit(ThereAndBack(changes)); });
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
    ExpectSameEnd(
        "An annotation is the same in a component", {}, [&](const Changes&) { return Make(); },
        [&](const Changes&) { return At(component, Make()); });
}

TEST_P(TwoWays, DraggedInAComponentOfAnAssembly)
{
    if (!CanWorkInAComponent())
        GTEST_SKIP();
    const Lines edit = EditByHandles();
    if (edit.empty())
        GTEST_SKIP();
    ExpectSameEnd(
        "A drag does the same in a component", {}, [&](const Changes&) { return edit; },
        [&](const Changes&) { return At(component, edit); });
}

// Half as large as on the sheet.
const Place memberView { { "drawing-view seen drawing top 0.5 100 50 0", "work-in seen" },
    { { 2, 0, 0, -200, 0, 2, 0, -100, 0, 0, 1, 0, 0, 0, 0, 1 } } };

TEST_P(TwoWays, DraggedInAMemberView)
{
    if (IsInModel() || recipe.dialog.ends_with("LineWeld"))  // Whose seam is picked on the sheet itself
        GTEST_SKIP();
    const Lines edit = EditByHandles();
    if (edit.empty())
        GTEST_SKIP();
    ExpectSameEnd(
        "A drag does the same in a member view", {}, [&](const Changes&) { return edit; },
        [&](const Changes&) {
            const auto opening = edit.begin() + static_cast<std::ptrdiff_t>(Make().size());
            Lines lines = At(memberView, Lines(edit.begin(), opening));
            lines.push_back("work-in drawing");
            lines.insert(lines.end(), opening, edit.end());
            return lines;
        });
}

TEST_P(TwoWays, MadeInAnotherView)
{
    if (!IsInModel())
        GTEST_SKIP();
    for (const Place& view : views)
        ExpectSameEnd(
            "Values are true in every view", {}, [&](const Changes&) { return Make(); },
            [&](const Changes&) { return At(view, Make()); }, ReadAll);
}

INSTANTIATE_TEST_SUITE_P(, TwoWays, ::testing::ValuesIn(Session::FindRecipes()), NameOf);

}

}
