// Loads the component library as a host does and plays a user's session from a text file.

#include <cstdio>
#include <fstream>

#include "host/object_model/component_library.h"
#include "session/player.h"
#include "session/report.h"

namespace {

// Whether all lines could be played; stops at the first that can't.
bool PlayAll(std::istream& session, const char* file)
{
    Quor::Session::Player player;
    std::string text;
    for (int number = 1; std::getline(session, text); number++) {
        try {
            player.Play(Quor::Session::Line(text));
        } catch (const Quor::Session::LineError& expected) {
            std::fflush(stdout);
            std::fprintf(stderr, "%s:%d: %s\nexpected %s\n", file, number, text.c_str(), expected.what());
            return false;
        } catch (const std::exception& error) {
            std::fflush(stdout);
            std::fprintf(stderr, "%s:%d: %s\n%s\n", file, number, text.c_str(), error.what());
            return false;
        }
    }
    return true;
}

}

int main(int count, char** arguments)
{
    if (count != 2 || arguments[1] == std::string_view("--help")) {
        std::fprintf(stderr, "A session is a text file with one action a line:\n\n%s",
            Quor::Session::Player::DescribeActions().c_str());
        return 2;
    }
    std::ifstream session(arguments[1]);
    if (!session) {
        std::fprintf(stderr, "%s can't be read.\n", arguments[1]);
        return 2;
    }
    const Quor::Headless::ComponentLibrary library("libannotation_dialogs.so");

    const bool played = PlayAll(session, arguments[1]);
    Quor::Session::PrintDialog();
    Quor::Session::PrintMessages();
    Quor::Session::PrintJournal();
    Quor::Session::PrintAnnotations();
    return played ? 0 : 1;
}
