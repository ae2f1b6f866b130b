#include "host/system/localisation.h"
#include "pmi/attribute/PMIUI_UICompPmiTrackingProperties.h"
#include "tests/attribute/attribute_test.h"

namespace Quor::Tests {

namespace {

using PMI::TrackedProperties;

class Tracking : public AttributeTest {
protected:
    PartUI::MultiColumnList& List() const { return user.Control<PartUI::MultiColumnList>("m_propertiesList"); }

    // The tracked ones with a plus.
    TEXT_lines_s Rows() const
    {
        TEXT_lines_s rows;
        for (const int row : List().GetRowIds())
            rows.push_back((List().GetCellText(row, 0) == "checkbox_redcheck" ? "+" : "") + List().GetCellText(row, 1));
        return rows;
    }
};

TEST_F(Tracking, KeepsWhatWasToggledAmongTheFoundRowsAndStoresItInThePart)
{
    Open("PmiTrackingProperties");
    const std::size_t all = Rows().size();
    EXPECT_FALSE(user.Press("m_refreshButton"));
    user.Enter("m_findProperty", "TEXT");
    List().user_click_cell(3, 0);
    List().user_click_cell(1, 1);
    EXPECT_EQ(Rows(), (TEXT_lines_s { "TextAngle", "+TextFont", "+TextSize" }));

    user.Press("m_refreshButton");
    EXPECT_EQ(Rows().size(), all);
    EXPECT_EQ(Rows().back(), "+TextSize");
    EXPECT_EQ(CountJournalEntries("SetPropertyTracking"), 1);
    EXPECT_FALSE(TrackedProperties::IsTracked(part, "TextSize"));

    user.Okay();
    Open("PmiTrackingProperties");
    EXPECT_EQ(Rows().back(), "+TextSize");
}

TEST_F(Tracking, JournalsOnlyTheSelectedRowsThatChange)
{
    TrackedProperties::SetTable(part, { { "Color", true }, { "Layer", false }, { "TextFont", false } });
    Open("PmiTrackingProperties");
    List().user_select({ 1, 2 });
    List().user_choose_from_menu("Enable");
    EXPECT_EQ(Rows(), (TEXT_lines_s { "+Color", "+Layer", "TextFont" }));
    EXPECT_EQ(CountJournalEntries("SetPropertyTracking"), 1);

    user.Enter("m_findProperty", "color");
    user.Press("m_loadDefaultSettings");
    EXPECT_EQ(Rows(), (TEXT_lines_s { "Color", "Layer", "+TextFont" }));
    EXPECT_EQ(Read("m_findProperty"), "");
}

TEST_F(Tracking, OffersAVersionUpOnlyWhileThePartLacksProperties)
{
    TrackedProperties::SetTable(part, { { "Color", true } });
    Open("PmiTrackingProperties");
    user.Press("m_updateTrackingProperties");
    user.Undo();
    EXPECT_EQ(Rows(), TEXT_lines_s { "+Color" });
    user.Press("m_updateTrackingProperties");
    EXPECT_EQ(Rows().front(), "+Color");
    EXPECT_EQ(Rows().back(), "TextSize");
    EXPECT_FALSE(user.Press("m_updateTrackingProperties"));

    user.Okay();
    Open("PmiTrackingProperties");
    EXPECT_FALSE(user.Press("m_updateTrackingProperties"));
}

TEST_F(Tracking, ComesBackWithItsFindTextInAnyLanguage)
{
    System::L10N::SetTranslation("PMIUI_UICompPmiTrackingProperties", "FindStringforDialMem", "Suchtext");
    Open("PmiTrackingProperties");
    user.Enter("m_findProperty", "layer");
    user.Okay();

    Open("PmiTrackingProperties");
    EXPECT_EQ(Rows(), TEXT_lines_s { "Layer" });
    user.Press("m_refreshButton");
}

}

}
