#pragma once

#include <vector>

#include "host/automation/picks.h"

namespace Quor {

class ANNOT_annotation;

// How a leader ends and joins its annotation. 0, 1, 5, 11 and 20 have a terminator point of their own; 0 and 1 make a
// label, 4, 5, 16 and 18 a GD&T symbol; 18 and 19 keep their end when a row takes the definition; 4, 5 and 16 to 19
// force a restart of the leaders.
enum ANN_LEADER_type_t : int {
    leaderPlain = 0,
    leaderAllAround = 1,
    leaderFlag = 4,
    leaderDatum = 5,
    leaderWithoutStub = 11,
    leaderDotTerminated = 16,
    leaderDotOnExtension = 17,
    leaderExtension = 18,
    leaderExtensionFixed = 19,
    leaderAllOver = 20,
};

enum ANN_GBL_arrowhead_and_fill_type_t : int {
    filledDatumHead = -2,
    filledDotHead = -1,
    filledArrowHead = 0,
    closedArrowHead = 1,
    openArrowHead = 2,
    crossHead = 3,
    dotHead = 4,
    originHead = 5,
    noHead = 6,
    datumHead = 7,
    closedSolidArrowHead = 8,
    closedDoubleArrowHead = 9,
    closedDoubleSolidArrowHead = 10,
    openDoubleArrowHead = 11,
    integralHead = 12,
    squareHead = 13,
    filledSquareHead = 14,
    filledDoubleArrowHead = 15,
    topOpenArrowHead = 16,
    bottomOpenArrowHead = 17,
    topFilledArrowHead = 18,
    bottomFilledArrowHead = 19,
};

// From which side of its annotation a leader comes; its stub lies there.
enum ANN_GBL_leader_orientation_t : int {
    leaderLeft = 0,
    leaderRight = 1,
    leaderInferred = 2,  // From where it ends
};

}

namespace Quor::Leader {

enum LEADER_vertical_attachment_t {
    Top = 0,
    Middle = 1,
    Bottom = 2,
    Legacy = 3,
    BelowFirstLine = 4,
};

}

namespace Quor::Annot {

// One leader as a value, copied between row, builder and annotation.
class LeaderDefinition {
public:
    ANN_LEADER_type_t GetLeaderType() const { return m_type; }
    void SetLeaderType(ANN_LEADER_type_t type) { m_type = type; }

    ANN_GBL_arrowhead_and_fill_type_t GetArrowheadType() const { return m_arrowhead; }
    void SetArrowheadType(ANN_GBL_arrowhead_and_fill_type_t arrowhead) { m_arrowhead = arrowhead; }

    // Where the leader ends, as it was picked.
    const SELECT_OBJECT_pick_s& GetTerminator() const { return m_terminator; }
    void SetTerminator(const SELECT_OBJECT_pick_s& terminator) { m_terminator = terminator; }

    // None once the object died.
    Tag GetTerminatorObject() const { return TAG_ask_pointer_of_tag(m_terminator.object) ? m_terminator.object : 0; }
    void SetTerminatorObject(Tag object) { m_terminator.object = object; }

    // In model space, or on the drawing for a place without a view.
    Math::Point3 GetTerminatorPoint() const { return m_terminator.point; }
    void SetTerminatorPoint(const Math::Point3& point) { m_terminator.point = point; }

    // In the space in which the annotation is drawn.
    Math::Point3 GetTerminatorPointOnDrawing() const;

    // None for a place in the annotation's own space.
    Tag GetTerminatorView() const { return m_terminator.view; }
    void SetTerminatorView(Tag view) { m_terminator.view = view; }

    ANN_GBL_leader_orientation_t GetStubSide() const { return m_stubSide; }
    void SetStubSide(ANN_GBL_leader_orientation_t side) { m_stubSide = side; }

    double GetStubSize() const { return m_stubSize; }
    void SetStubSize(double size) { m_stubSize = size; }

    // Bends from terminator to stub, in the annotation's space.
    const std::vector<Math::Point3>& GetJogs() const { return m_jogs; }
    void SetJogs(std::vector<Math::Point3> jogs) { m_jogs = std::move(jogs); }
    void RemoveJogs() { m_jogs.clear(); }

    // Its association is lost and kept.
    bool IsAssocRetained() const;

    Leader::LEADER_vertical_attachment_t verticalAttachment = Leader::Middle;

    // The stub is as long as it takes to meet the leader at a right angle.
    bool stubPerpendicular = false;

    // The leader meets its object at a right angle.
    bool perpendicularLock = false;

    bool stubLock = false;

    // Tells the leader from others of its annotation, whatever happens to it. Its row gives it one above 0, else
    // the annotation one below.
    int id = 0;

    // View in which the annotation is drawn.
    Tag annotationView = NULL_TAG;

private:
    ANN_LEADER_type_t m_type = leaderPlain;
    ANN_GBL_arrowhead_and_fill_type_t m_arrowhead {};
    SELECT_OBJECT_pick_s m_terminator;
    ANN_GBL_leader_orientation_t m_stubSide = leaderLeft;
    double m_stubSize = 0;
    std::vector<Math::Point3> m_jogs;
};

// Definitions in order, read from an annotation or a record.
class LeaderList {
public:
    explicit LeaderList(const ANNOT_annotation* annotation = nullptr);

    std::vector<LeaderDefinition>& GetLeaderList() { return m_leaders; }
    const std::vector<LeaderDefinition>& GetLeaderList() const { return m_leaders; }

private:
    std::vector<LeaderDefinition> m_leaders;
};

}
