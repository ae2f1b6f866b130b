#pragma once

#include "host/annotation/leader/leader_geometry.h"
#include "host/annotation/leader/leader_options.h"

namespace Quor::Annot {

// What becomes of a note's text when its first leader is of a kind.
enum class TextWithLeader { note, label, gdtSymbol };

// All in which the kinds of leaders differ.
struct LeaderKind {
    LeaderOption option;
    ANN_LEADER_type_t type;
    int pressOption;  // Of a leader that is drawn from a press
    Leader::Kind route;
    bool hasStub;  // That of a datum can be hidden
    TextWithLeader text;
};

inline constexpr LeaderKind leaderKinds[] {
    { LeaderOption::plain, leaderPlain, 1, Leader::plain, true, TextWithLeader::label },
    { LeaderOption::allAround, leaderAllAround, 2, Leader::plain, true, TextWithLeader::label },
    { LeaderOption::withoutStub, leaderWithoutStub, 32, Leader::plain, false, TextWithLeader::note },
    { LeaderOption::flag, leaderFlag, 4, Leader::extension, false, TextWithLeader::gdtSymbol },
    { LeaderOption::datum, leaderDatum, 8, Leader::datumOnExtension, true, TextWithLeader::gdtSymbol },
    { LeaderOption::dotTerminated, leaderDotTerminated, 16, Leader::dotTerminatedDatum, true,
        TextWithLeader::gdtSymbol },
    { LeaderOption::extension, leaderExtension, 64, Leader::extension, false, TextWithLeader::gdtSymbol },
    { LeaderOption::allOver, leaderAllOver, 128, Leader::plain, true, TextWithLeader::note },
};
static_assert(HasRowForEach(leaderKinds));

// No dialog makes these; it shows them as their relatives.
inline constexpr LeaderKind olderLeaderKinds[] {
    { LeaderOption::dotTerminated, leaderDotOnExtension, 0, Leader::datumOnExtension, true, TextWithLeader::note },
    { LeaderOption::extension, leaderExtensionFixed, 0, Leader::extension, false, TextWithLeader::note },
};

// Unknown ones are plain.
constexpr const LeaderKind& KindOf(ANN_LEADER_type_t type)
{
    for (const LeaderKind& kind : leaderKinds)
        if (kind.type == type)
            return kind;
    for (const LeaderKind& kind : olderLeaderKinds)
        if (kind.type == type)
            return kind;
    return leaderKinds[0];
}

}
