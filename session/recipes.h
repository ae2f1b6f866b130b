#pragma once

#include <map>
#include <string>
#include <vector>

namespace Quor::Session {

// How a user comes to a valid result with a dialog: the part of an example that follows the word "recipe". The test of
// all dialogs and the benchmarks start from it.
struct Recipe {
    using Lines = std::vector<std::string>;

    enum Result {
        editable,     // The same dialog edits what it has made or changed
        onlyCreated,  // It makes or changes something, but can't be opened on that
        nothing,      // The part stays as it is
    };

    std::string place;   // File and line
    std::string dialog;  // Full class name
    Lines scene;         // All that stands before
    Lines steps;         // From open to okay or cancel
    Result result = editable;
    std::string edited;  // What the session calls the editable result

    // What else sets it apart from others
    bool isNumbered = false;     // Each result has a letter or number of its own
    bool tellsOfPart = false;    // The text names its part, or places in it
    bool isOwnPartOnly = false;  // The steps lead to no result on what an assembly shows
    bool isSheetOnly = false;    // A place that is picked through a member view is another one
    Lines countingWhenNew;       // Controls that only count while the object is made
    Lines oneWay;                // Controls whose former value doesn't bring back all
};

// The lines of all examples, by their names. Those of a sibling library are in the folder that EXAMPLES names in the
// environment; a link to the folder of the others stands beside the running program.
std::map<std::string, Recipe::Lines> ReadExamples();

// Those of the faults that were mended once, which say themselves what they expect. Their folder is linked likewise.
std::map<std::string, Recipe::Lines> ReadMendedFaults();

// Those of all examples. One that is badly written raises an error that names its place.
std::vector<Recipe> FindRecipes();

}
