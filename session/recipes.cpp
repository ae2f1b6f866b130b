#include "session/recipes.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "session/dialogs.h"
#include "session/libraries.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

bool StartsWith(const std::string& text, const char* word) { return Line(text).TakeIf(word); }

std::string TakeControl(Line& line)
{
    const std::string path = line.TakeWord("a control");
    if (!HasOnlyKnownMembers(path))
        Refuse("a control", path, {});
    return path;
}

// What follows the word "recipe".
void ReadOptions(Line& line, Recipe& recipe)
{
    while (line.HasMore())
        if (line.TakeIf("only-creates"))
            recipe.result = Recipe::onlyCreated;
        else if (line.TakeIf("changes-nothing"))
            recipe.result = Recipe::nothing;
        else if (line.TakeIf("edits"))
            recipe.edited = line.TakeWord("an object");
        else if (line.TakeIf("numbered"))
            recipe.isNumbered = true;
        else if (line.TakeIf("tells-of-part"))
            recipe.tellsOfPart = true;
        else if (line.TakeIf("own-part-only"))
            recipe.isOwnPartOnly = true;
        else if (line.TakeIf("sheet-only"))
            recipe.isSheetOnly = true;
        else if (line.TakeIf("when-new"))
            recipe.countingWhenNew.push_back(TakeControl(line));
        else if (line.TakeIf("one-way"))
            recipe.oneWay.push_back(TakeControl(line));
        else
            return;  // The caller refuses the rest
}

const Word s_recipe(Word::dialog,
    { "recipe", "[only-creates | changes-nothing | edits OBJECT] [EXCEPTION...]",
        "marks the next dialog as the one that tests try; README.md has the exceptions" },
    [](Player&, Line& line) {
        Recipe unused;
        ReadOptions(line, unused);
    });

// Up to the last line that closes a dialog before the next one opens.
Recipe::Lines FindSteps(Recipe::Lines::const_iterator open, Recipe::Lines::const_iterator end)
{
    Expect(open != end && StartsWith(*open, "open"), "open in the next line");
    auto last = open;
    for (auto next = open + 1; next != end && !StartsWith(*next, "open"); ++next)
        if (StartsWith(*next, "okay") || StartsWith(*next, "cancel"))
            last = next;
    Expect(last != open, "okay or cancel at the end of the recipe");

    Recipe::Lines steps(open, last + 1);
    std::erase_if(steps, [](const std::string& text) {
        Line line(text);
        return !line.HasMore() || Word::Find(line.TakeWord("an action"), line.HasName()).GetKind() == Word::report;
    });
    return steps;
}

Recipe ReadRecipe(const Recipe::Lines& lines, Recipe::Lines::const_iterator mark)
{
    Recipe recipe;
    recipe.scene.assign(lines.begin(), mark);
    std::erase_if(recipe.scene, [](const std::string& text) { return !Line(text).HasMore(); });
    recipe.steps = FindSteps(mark + 1, lines.end());

    Line open(recipe.steps.front());
    open.TakeIf("open");
    recipe.dialog = FindDialogClass(open.TakeWord("the class of a dialog"));
    recipe.edited = open.HasMore() ? open.TakeWord("an object") : "annotation";

    Line options(*mark);
    options.TakeIf("recipe");
    ReadOptions(options, recipe);
    options.End();
    return recipe;
}

std::filesystem::path BesideProgram(const char* name)
{
    return std::filesystem::read_symlink("/proc/self/exe").replace_filename(name);
}

std::map<std::string, Recipe::Lines> ReadSessions(const std::filesystem::path& folder)
{
    std::map<std::string, Recipe::Lines> sessions;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".txt")
            continue;
        Recipe::Lines& lines = sessions[entry.path().lexically_relative(folder)];
        std::ifstream file(entry.path());
        for (std::string text; std::getline(file, text);)
            lines.push_back(text);
    }
    return sessions;
}

}

std::map<std::string, Recipe::Lines> ReadExamples()
{
    const char* ofSibling = std::getenv("EXAMPLES");
    return ReadSessions(ofSibling ? ofSibling : BesideProgram("examples"));
}

std::map<std::string, Recipe::Lines> ReadMendedFaults() { return ReadSessions(BesideProgram("mended")); }

std::vector<Recipe> FindRecipes()
{
    std::vector<Recipe> recipes;
    for (const auto& [name, lines] : ReadExamples())
        for (auto line = lines.begin(); line != lines.end(); ++line) {
            const std::string place = name + ':' + std::to_string(line - lines.begin() + 1);
            try {
                if (Line library(*line); library.TakeIf("library"))
                    LoadLibrary(library.TakeRest("the file of a library"));
                if (StartsWith(*line, "recipe"))
                    recipes.emplace_back(ReadRecipe(lines, line)).place = place;
            } catch (const Refusal& refusal) {
                throw std::runtime_error(place + ": expected " + refusal.what());
            }
        }
    return recipes;
}

}
