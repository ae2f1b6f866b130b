#pragma once

#include <deque>
#include <optional>
#include <string>

namespace Quor::Bench {

// The other half of the program. One process measures the small sizes, its twin the large ones. They share a processor
// and take turns, so that whatever else the machine does slows both alike.
class Twin {
public:
    // Returns in both processes; in that of the large sizes when it is their first turn.
    static void Start();
    static Twin& Get();

    bool HasLargeSizes() const { return m_hasLargeSizes; }

    // Each waits until it is this one's turn again.
    void LetRun();
    void Tell(const std::string& message);

    // Lets it run until it has told something; none when it has ended.
    std::optional<std::string> Listen();

private:
    void WaitForTurn();

    int m_socket = -1;
    bool m_hasLargeSizes = false;
    bool m_hasEnded = false;
    std::deque<std::string> m_told;
};

}
