#include "host/automation/description.h"
#include "host/display/views.h"
#include "host/part/materials.h"
#include "host/part/occurrences.h"
#include "host/pmi/pmi_root.h"
#include "host/pmi/section_view.h"
#include "pmi/section/PMIUI_UICompLightweightSectionView.h"
#include "tests/support/symbol_test.h"

namespace Quor::Tests {

namespace {

using Math::Point3;
using Texts = std::vector<UString>;
using enum PMI::CuttingPlaneSymbolBuilder::NameFormat;

constexpr const char* dialog = "PMIUI::UICompLightweightSectionView";
constexpr const char* letters = "m_cuttingPlaneSymbol/m_cuttingPlaneSymbolText";
constexpr const char* display = "m_cuttingPlaneSymbol/m_displayCuttingPlaneSymbol";
constexpr const char* format = "m_cuttingPlaneSymbol/m_viewNameFormat";

class SectionViews : public SymbolTest {
protected:
    void Switch(const char* path, bool on) const
    {
        if (auto& toggle = Find<UICOMP_toggle>(path); toggle.ask_value() != on) {
            ASSERT_TRUE(toggle.user_switch(on));
        }
    }

    // Through the shaft, at the height 10.
    void StartWithSymbol()
    {
        ASSERT_TRUE(Open(dialog));
        ASSERT_TRUE(Pick("m_objectsToSection", shaft));
        Enter("m_offset", "10");
        Switch(display, true);
    }

    VIEW_base* View(const char* name) const
    {
        return OM::TagToTypedPointer<VIEW_base>(VIEW_ask_tag_of_view_name(part, name));
    }
    std::vector<PMI::PlanarCPS*> Symbols() const { return OM::AskObjectsOfPart<PMI::PlanarCPS>(part); }
    UIFW_linear_handle* Handle() const
    {
        return Find<PMIUI::UICompCuttingPlaneSymbol>("m_cuttingPlaneSymbol").GetArrowDragHandle();
    }

    const Tag shaft = Headless::CreateCylinder({ 0, 0, 0 }, { 0, 0, 40 }, 10);
};

TEST_F(SectionViews, AreNamedByTheNextFreeLetterAndShownAgainForEditing)
{
    StartWithSymbol();
    Choose(format, twoLetters);
    EXPECT_FALSE(Find("m_viewName").ask_sensitivity());
    ASSERT_TRUE(user.Okay());
    StartWithSymbol();
    ASSERT_TRUE(user.Okay());
    ASSERT_TRUE(View("A-A") && View("B-B"));

    const std::string before = Headless::DescribeParts();
    ASSERT_TRUE(Open(dialog, View("A-A")));
    ASSERT_TRUE(user.Okay());
    EXPECT_EQ(Headless::DescribeParts(), before);
    ASSERT_TRUE(Open(dialog, View("A-A")));
    Switch(display, false);
    user.Cancel();
    EXPECT_EQ(Headless::DescribeParts(), before);

    ASSERT_TRUE(Open(dialog, View("A-A")));
    EXPECT_EQ(Find<UICOMP_selection>("m_objectsToSection").flatten(), std::vector { shaft });
    EXPECT_EQ(Find<UICOMP_double>("m_offset").ask_value(), 10);
    Enter(letters, "B");
    EXPECT_TRUE(user.AskDialog()->okay());
    EXPECT_FALSE(user.Okay()) << "The letters form the name of the other view";
    Enter(letters, "C");
    ASSERT_TRUE(user.Okay());
    EXPECT_TRUE(View("C-C") && !View("A-A"));
    EXPECT_EQ(Symbols().size(), 2U);
}

TEST_F(SectionViews, RefuseBadLettersAndUsedNames)
{
    StartWithSymbol();
    const std::pair<const char*, const char*> cases[] {
        { "a", "Only upper-case letters may be used in a Cutting Plane Symbol." },
        { "O", "The letter entered is not allowed for use in a Cutting Plane Symbol." },
        { "ABC", "The cutting plane symbol letter sequence is too long." },
        { "\b", "One or more letters must be specified for the Text of the Cutting Plane Symbol." },
    };
    for (const auto& [keys, message] : cases) {
        Find(letters).user_select_all();
        Find(letters).user_type(keys);
        EXPECT_EQ(TakeMessages(), Texts { message });
        EXPECT_FALSE(user.AskDialog()->okay());
    }
    Enter(letters, "D");
    EXPECT_TRUE(user.AskDialog()->okay());
    EXPECT_FALSE(Enter("m_viewName", "Top"));
}

TEST_F(SectionViews, CutByTheShapeOfABody)
{
    ASSERT_TRUE(Open(dialog));
    Enter("m_normalX", "1");
    Enter("m_normalY", "1");
    Enter("m_normalZ", "0");
    Switch("m_displayCrosshatch", true);
    Enter("m_offset", "11.3");
    Pick("m_objectsToSection", shaft);
    EXPECT_EQ(TakeMessages(), Texts {});
    Enter("m_offset", "9.9");
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(PMI::crosshatchIsPending) });
}

TEST_F(SectionViews, TellOfMissingMaterialsButNotWithEachMoveOfThePlane)
{
    const UString pending = ERROR_decode(PMI::crosshatchIsPending);
    StartWithSymbol();
    Switch("m_displayCrosshatch", true);
    TakeMessages();
    Choose("m_patternDefinedBy", PMI::LightweightSectionViewBuilder::material);
    EXPECT_EQ(TakeMessages(), (Texts { "A body has no material.", pending }));
    Enter("m_offset", "12");
    EXPECT_EQ(TakeMessages(), Texts { pending });

    PMI::AssignMaterial(shaft, Headless::CreateMaterial(part, "Steel", "METAL"), true);
    Switch("m_displayCrosshatch", false);
    Switch("m_displayCrosshatch", true);
    EXPECT_EQ(TakeMessages(), Texts { pending });
}

TEST_F(SectionViews, LayTheirBoxAroundAComponent)
{
    const Tag pin = Headless::CreatePart("pin");
    Headless::CreateBox({ 1, 2, 3 }, { 4, 5, 6 }, pin);

    const Tag component = Headless::AddComponent(part, pin);
    ASSERT_TRUE(Open(dialog));
    ASSERT_TRUE(Pick("m_objectsToSection", component));
    Choose("m_types", Display::DynamicSectionBuilder::box);
    ASSERT_TRUE(Pick("m_boundingBoxComponents", component));
    EXPECT_EQ(Find<UICOMP_double>("m_boxHighZ").ask_value(), 9);
    Enter("m_boxHighZ", "5");
    EXPECT_TRUE(Find<UICOMP_selection>("m_boundingBoxComponents").flatten().empty());
    EXPECT_TRUE(user.Okay());
}

TEST_F(SectionViews, HaveArrowsThatFollowPlaneDragAndPlacement)
{
    StartWithSymbol();
    const PMI::PlanarCPS& symbol = *Symbols().at(0);
    Enter("m_offset", "15");
    EXPECT_EQ(symbol.GetArrowLocation().z, 35);
    const Point3 anchor = symbol.GetArrowAnchor();

    user.Drag(Handle(), { anchor.x, anchor.y, 45 });
    EXPECT_EQ(symbol.GetArrowLocation().z, 45);
    Find<UICOMP_button>("m_cuttingPlaneSymbol/m_alternateArrowPlacement").user_press();
    EXPECT_EQ(Handle()->ask_origin(), (Point3 { -anchor.x, anchor.y, 45 }));
    Choose("m_cuttingPlaneSymbol/m_arrowDirection", PMI::CuttingPlaneSymbolBuilder::awayFromPlane);
    EXPECT_EQ(Handle()->ask_origin().z, -15);
    user.Drag(Handle(), { -anchor.x, anchor.y, 15 - symbol.arrows->leastLength });
    EXPECT_EQ(Handle()->ask_origin(), symbol.GetArrowAnchor());
}

TEST_F(SectionViews, GiveARequirementNumberBackOnlyForADeletedSymbol)
{
    constexpr int number = 5;
    PMI::GetRootOfPart(part)->defaultRequirementNumber = number;
    ASSERT_TRUE(Open(dialog));
    Switch(display, true);
    Switch(display, false);
    Pick("m_objectsToSection", shaft);
    Switch(display, true);
    EXPECT_EQ(PMI::GetRootOfPart(part)->defaultRequirementNumber.Get(), number + 1);
    Switch(display, false);
    EXPECT_EQ(PMI::GetRootOfPart(part)->defaultRequirementNumber.Get(), number);
    EXPECT_TRUE(Symbols().empty());
}

}

}
