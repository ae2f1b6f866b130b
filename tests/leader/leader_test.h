#pragma once

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderSelection.h"
#include "tests/support/annotation_test.h"
#include "tests/support/menus.h"

namespace Quor::Tests {

using AnnotUI::UICompLeader;
using Row = AnnotUI::UICompLeaderData;

constexpr const char* applyToAll = "m_leader/m_leaders/m_applyToAll";

// The leader block of the open dialog.
class LeaderTest : public ::testing::Test {
protected:
    UICompLeader& Block() const { return user.Control<UICompLeader>("m_leader"); }
    Row& Current() const { return *Block().GetCurrentUICompLeaderData(); }
    const ANNOT_annotation& Text() const { return *Block().GetPreviewAnnotation(); }

    void OfferAllTypes() const { Block().SetAvailableTypesMask(~0); }

    // Path of a control in the selected row.
    std::string InRow(const char* control) const;

    // There too.
    Outcome PickEnd(Tag object, const Math::Point3& point, Error::Place caller = Error::Place::current());

    // What the list shows: "1 All Around 0", one text a row.
    using Lines = std::vector<std::string>;
    Lines List() const;

    const Tag part = Headless::CreatePart("bracket");
    const Tag model = Headless::CreateView();
    ScriptedUser user;
};

// That of a text that the user is about to place, between two edges.
class LeadersOfNewText : public LeaderTest {
protected:
    void SetUp() override;

    const Tag left = Headless::CreateLine({ 0, 0, 0 }, { 0, 100, 0 });
    const Tag right = Headless::CreateLine({ 200, 0, 0 }, { 200, 100, 0 });
};

}
