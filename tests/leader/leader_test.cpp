/*
 * Gives the leader tests a way to address controls of the current row, pick ends and read the list
 * as text, and a fixture that starts with new text.
 */
#include "tests/leader/leader_test.h"

#include "host/dialog/component_tree.h"
#include "host/system/localisation.h"
#include "tests/support/text_dialog.h"

namespace Quor::Tests {

// Valid only until another row is selected.
std::string LeaderTest::InRow(const char* control) const { return AskPlace(Current()) + '/' + control; }

Outcome LeaderTest::PickEnd(Tag object, const Math::Point3& point, Error::Place caller)
{
    // Passes on the caller's place instead of this one.
    return user.Pick({ InRow("m_leader"), caller }, { .object = object, .point = point });
}

LeaderTest::Lines LeaderTest::List() const
{
    Lines lines;
    for (const Row* row : Block().GetRows()) {
        std::string line;
        // Joins the row's texts with single spaces, without their prefixes.
        for (const UString& text : Block().GetLeaders()->GetItemText(row))
            line += (line.empty() ? "" : " ") + std::string(System::L10N::WithoutPrefix(text).utf8_str());
        lines.push_back(line);
    }
    return lines;
}

void LeadersOfNewText::SetUp()
{
    user.Open(textDialog);
    user.Enter("m_text", "BURRS");
}

}
