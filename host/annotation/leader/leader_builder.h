#pragma once

#include "host/annotation/leader/leader_definition.h"

namespace Quor::Annot {

// Builder of the leader block; its list reaches the annotation at every preview update and at commit.
class LeaderBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(LeaderBuilder, JAX_BASE_BUILDER)
public:
    PART(OBJECT_LIST, Leaders);  // Of LeaderData, one per row, the undefined new row included

    // False: leaders do not belong to the annotation; cleared while placement is locked.
    VALUE(bool, Applicable);
    VALUE(bool, Visible);                                     // False hides the block
    VALUE(ANN_GBL_arrowhead_and_fill_type_t, ArrowheadType);  // Arrowhead of new rows

    LeaderBuilder();

    // Defined leaders only.
    void GetLeaderDefinitions(LeaderList& leaders) const;

    // One row for each.
    void SetLeaderDefinitions(const LeaderList& leaders);

    // Has an end: on an object or at a free place.
    static bool IsLeaderDefined(const LeaderDefinition& definition);
};

// One row.
class LeaderData : public JAX_BASE_BUILDER {
    OM_CLASS(LeaderData, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT, Leader);     // The leader's end
    PART(SELECT_OBJECT_LIST, Jogs);  // Entries with a point only
    VALUE(int, TerminatorType);      // A LeaderOption
    VALUE(int, Arrowhead);           // An ArrowheadOption
    VALUE(double, StubSize);
    VALUE(Leader::LEADER_vertical_attachment_t, VerticalAttachment);
    VALUE(bool, StubLock);  // Stub side may not change, menu and control stay away

    LeaderData();

    // On which the annotation has shown the leader where it was placed. The property of this name is what the user has
    // chosen, and so is the side of the definition.
    ANN_GBL_leader_orientation_t GetStubSide() const { return m_stubSide; }
    void SetStubSide(ANN_GBL_leader_orientation_t side) { m_stubSide = side; }

    // The stub is as long as it takes to meet the leader at a right angle; or the leader meets its object so. Each ends
    // the other.
    bool GetStubPerpendicular() const { return m_stubPerpendicular; }
    void SetStubPerpendicular(bool on);
    bool GetPerpendicularLock() const { return m_perpendicularLock; }
    void SetPerpendicularLock(bool on);

    // A datum leader on an extension line fixes the anchor at "Middle Center".
    bool GetCentersAnchor() const;

    // That of its definition.
    int GetId() const { return m_id; }

    void GetLeaderDefinition(LeaderDefinition& definition) const;

    void SetLeaderDefinition(const LeaderDefinition& definition);

    // A LeaderOption; 0 for unknown.
    static int MapToJaLeaderType(int annLeaderType);
    static ANN_LEADER_type_t MapToAnnLeaderType(int rowType);

    // An ArrowheadOption; 0 for unknown.
    static int MapToJaArrowheadType(ANN_GBL_arrowhead_and_fill_type_t arrowhead);

private:
    ANN_GBL_leader_orientation_t GetChosenSide() const { return m_isSideInferred ? leaderInferred : m_stubSide.Get(); }
    void SetChosenSide(ANN_GBL_leader_orientation_t side);

    OM::Field<ANN_GBL_leader_orientation_t> m_stubSide { this, leaderInferred };
    OM::Field<bool> m_isSideInferred { this, true };
    OM::Field<bool> m_stubPerpendicular { this };
    OM::Field<bool> m_perpendicularLock { this };
    OM::Field<int> m_id { this, static_cast<int>(GetTag()) };
};

// Questions about leaders.
class LeaderUtils {
public:
    // First of a kind, -1 none.
    static int GetIndexOfLeaderType(Tag annotation, ANN_LEADER_type_t type);

    // Terminator on a straight or planar object.
    static bool CanSetLeaderPerpendicularConstraintMask(const LeaderDefinition& definition);
};

}
