#pragma once

#include <gtest/gtest.h>

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "host/annotation/core/annotation_object.h"
#include "host/dialog/scripted_user.h"

namespace Quor::AnnotUI {

// A text that the user is about to place, between two edges.
class LeaderTest : public ::testing::Test {
protected:
    LeaderTest();
    void SetUp() override;

    UICompLeader& Block() const { return *user.Find<UICompLeader>("m_leader"); }
    UICompLeaderData& Current() const { return *Block().GetCurrentUICompLeaderData(); }
    const ANNOT_annotation& Text() const { return *Block().GetPreviewAnnotation(); }

    // In the selected row.
    bool PickEnd(Tag object, const Math::Point3& point)
    {
        return Current().GetLeaderSelection()->user_pick({ .object = object, .point = point });
    }

    UICompOriginSelection& Location() const { return *user.Find<UICompOriginSelection>("m_origin/m_origin"); }
    bool Place(const Math::Point3& point) { return Location().user_pick({ .point = point }); }

    // What the list shows: "1 All Around 0", one text a row.
    using Lines = std::vector<std::string>;
    Lines List() const;

    Tag model, left, right;
    ScriptedUser user;
};

}
