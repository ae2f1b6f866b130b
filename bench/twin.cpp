/*
 * Splits the program into two processes that pass a turn to and fro over a socket pair. Sending
 * hands the turn over, and the sender then blocks in WaitForTurn, which also queues what the other
 * has told for Listen. The child waits within Start for its first turn.
 */
#include "bench/twin.h"

#include <array>
#include <sched.h>
#include <sys/socket.h>
#include <system_error>
#include <unistd.h>

namespace Quor::Bench {

namespace {

constexpr std::string_view yourTurn = "-";

int Checked(int result)
{
    if (result < 0)
        throw std::system_error(errno, std::generic_category(), "The second process can't be started");
    return result;
}

void StayOnThisProcessor()
{
    cpu_set_t processors;
    CPU_ZERO(&processors);
    CPU_SET(Checked(sched_getcpu()), &processors);
    Checked(sched_setaffinity(0, sizeof processors, &processors));
}

}

void Twin::Start()
{
    // Before the fork, since the child inherits the processor it is bound to.
    StayOnThisProcessor();
    int sockets[2];
    Checked(socketpair(AF_UNIX, SOCK_SEQPACKET, 0, sockets));
    Twin& twin = Get();
    twin.m_hasLargeSizes = Checked(fork()) == 0;
    // The parent takes socket 0, the child 1. Each closes the other end, or recv would not report
    // that its twin has ended.
    twin.m_socket = sockets[twin.m_hasLargeSizes];
    close(sockets[!twin.m_hasLargeSizes]);
    if (twin.m_hasLargeSizes)
        twin.WaitForTurn();
}

Twin& Twin::Get()
{
    static Twin twin;
    return twin;
}

void Twin::LetRun() { Tell(std::string(yourTurn)); }

void Twin::Tell(const std::string& message)
{
    // An ended twin must not raise SIGPIPE here; WaitForTurn finds out.
    send(m_socket, message.data(), message.size(), MSG_NOSIGNAL);
    WaitForTurn();
}

std::optional<std::string> Twin::Listen()
{
    while (m_told.empty() && !m_hasEnded)
        LetRun();
    if (m_told.empty())
        return std::nullopt;
    std::string message = std::move(m_told.front());
    m_told.pop_front();
    return message;
}

void Twin::WaitForTurn()
{
    std::array<char, 4096> buffer;
    const ssize_t length = recv(m_socket, buffer.data(), buffer.size(), 0);
    m_hasEnded = length <= 0;

    // Nobody would read the results.
    if (m_hasEnded && m_hasLargeSizes)
        _exit(0);
    if (!m_hasEnded && std::string_view(buffer.data(), length) != yourTurn)
        m_told.emplace_back(buffer.data(), length);
}

}
