// Loads the component library as a host does and plays a user's session from a text file.

#include <clocale>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "host/object_model/component_library.h"
#include "host/system/faults.h"
#include "session/dialogs.h"
#include "session/report.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// A fault of the program or output that can't be written also ends as refused, even when the whole
// session was played.
enum ExitCode { played = 0, refused = 1, wrongCall = 2 };

constexpr const char* usage = "Usage: ./run [FILE | --help]\n";

constexpr const char* introduction =
    "./run [FILE] plays a user's session, and prints the messages that the user got and what the part holds then.\n"
    "A session is a text file with one action a line; session/examples/ has some for each family of dialogs. It\n"
    "starts in an empty part, called part, with the view top. A # that stands first or alone starts a comment.\n"
    "\"Quotes\" keep blanks together; in them \\n is a line break, \\b the backspace key, \\\" a quote.\n"
    "\n"
    "A CONTROL is the path of member names that leads to it from the dialog, such as m_origin/m_anchor; show prints\n"
    "them. When an action opens a sub-dialog, the lines that follow work in that one, up to its okay or cancel.\n";

void PrintHelp()
{
    std::printf("%s%s%s\nA DIALOG is any end of one of these names that no other one has:\n", introduction,
        Names::explanation, Word::DescribeAll().c_str());
    Player player;
    for (const std::string& name : AskDialogClasses()) {
        // Opened without an object, just to read its title; null means that the dialog needs one.
        UICOMP* dialog = player.GetUser().Open(name.c_str());
        std::printf("  %-60s %s\n", name.c_str(), dialog ? TitleOf(*dialog).c_str() : "(opens on an object only)");
    }
    // The dialog opened last would otherwise still be open when the player goes.
    player.GetUser().Cancel();
}

// Stops at the first line that can't be played, and says why.
bool PlayAll(Player& player, std::istream& session, const char* file)
{
    // Text and number live outside the try block, so that the message can show the line at which
    // the player stopped.
    std::string text;
    int number = 0;
    std::string reason;
    try {
        // The player draws the lines one by one from this function, and an empty optional ends the
        // session. The number goes up as a line is read, so the first is 1.
        player.Play([&] { return std::getline(session, text) ? (number++, std::optional(text)) : std::nullopt; });
        return true;
    } catch (const Refusal& refusal) {
        // Must come before the general handler, which would catch a Refusal as well and leave out
        // "expected".
        reason = std::string("expected ") + refusal.what();
    } catch (const std::exception& error) {
        reason = error.what();
    }
    // Puts what was printed so far before the error when both streams go to the same place.
    std::fflush(stdout);
    std::fprintf(stderr, "%s:%d: %s\n%s\n", file, number, Cut(text).c_str(), reason.c_str());
    return false;
}

void PrintResult(Player& player)
{
    // The dialog is described before it is cancelled, and cancelled before the parts are printed,
    // so that they show only what was applied.
    if (UICOMP* dialog = player.GetUser().AskDialog()) {
        std::printf("The session ends in an open dialog, which is cancelled: what it has not applied is lost.\n");
        std::printf("%s", DescribeDialog(*dialog).c_str());
        player.GetUser().Cancel();
    }
    PrintMessages();
    PrintParts(player.GetNames());
}

ExitCode PlayFile(const char* file)
{
    std::ifstream session(file);
    // On Linux a directory can be opened as a stream, and would then pass for an empty session.
    if (!session || std::filesystem::is_directory(file)) {
        std::fprintf(stderr, "%s is no file that can be read.\n", file);
        return wrongCall;
    }
    Player player;
    const bool isPlayed = PlayAll(player, session, file);
    // After a refusal, the error alone is shown and not the half-built part.
    if (isPlayed)
        PrintResult(player);

    // The user has heard of an internal error only, and who writes a dialog wants to know its cause.
    const std::vector<std::string> faults = Headless::AskFaults();
    for (const std::string& fault : faults)
        std::fprintf(stderr, "Fault of the program: %s\n", fault.c_str());
    // Faults make the outcome refused even if each line could be played.
    return isPlayed && faults.empty() ? played : refused;
}

ExitCode Run(std::string_view argument)
{
    if (argument != "--help")
        return PlayFile(argument.data());
    PrintHelp();
    return played;
}

}

}

int main(int count, char** arguments)
{
    using namespace Quor::Session;
    // A missing argument or one too many becomes "-", which the next test turns into the usage
    // text. File names that start with a dash end there too.
    const std::string_view argument = count == 2 ? arguments[1] : "-";
    if (argument.starts_with('-') && argument != "--help") {
        std::fprintf(stderr, "%s", usage);
        return wrongCall;
    }
    std::setlocale(LC_ALL, "");  // Numbers look the same in that of any user
    // Loaded before the session asks for dialog classes, and held in main so that it outlives the
    // player inside Run.
    const Quor::Headless::ComponentLibrary library("libannotation_dialogs.so");
    const ExitCode outcome = Run(argument);
    // Output is buffered, so a full disk may show only at this flush; without the test, the lost
    // output would count as success.
    if (std::fflush(stdout) == 0 && !std::ferror(stdout))
        return outcome;
    std::fprintf(stderr, "What the session printed could not be written.\n");
    return refused;
}
