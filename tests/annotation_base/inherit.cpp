/*
 * Checks what a dialog takes over when the user picks a source annotation in m_inherit and that
 * source is seen through a component. Each test places sources in one part, adds this part as a
 * component to another, opens the same kind of dialog there and picks the occurrence of the
 * source. Compared are the lettering size, the numeric settings between inches and millimetres,
 * and texts that state lengths. Sources must be finished before they are picked, and starting
 * values must be read before the pick changes them.
 */
#include "host/annotation/core/glue_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/system/numbers.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

class Heir : public AnnotationTest {
protected:
    void EnterPart(const char* name, PART_units units) const
    {
        // The new part is displayed first, so that the view is created with that part on display.
        PART_set_displayed_part(Headless::CreatePart(name, units));
        Headless::CreateView();
    }

    // Of the open dialog, those that are numbers.
    std::map<std::string, double> AskSettings() const
    {
        std::map<std::string, double> numbers;
        const auto& builder = static_cast<const Annot::GlueBuilder&>(*user.AskDialog()->ask_builder());
        for (const BuilderProperty& setting : builder.GetStyle()->GetSettings()) {
            const Property::Value value = setting.Get();
            // Real values are taken as they are, and strings only if they can be read as a number.
            // Anything else is missing from the map, so a lookup must expect gaps.
            if (value.GetKind() == Property::Value::Real)
                numbers[setting.GetName()] = value.GetReal();
            else if (value.GetKind() == Property::Value::String)
                if (const std::optional<double> number = STR_read_number(value.GetString().utf8_str()))
                    numbers[setting.GetName()] = *number;
        }
        return numbers;
    }
};

TEST_F(Heir, CanTakeItsSettingsFromWhatAComponentShows)
{
    std::vector<std::pair<std::string, Tag>> sources;
    for (const char* name : { "PMIUI::UICompFeatureControlFrame", "PMIUI::UICompPmiDatumFeatureSymbol",
             "PMIUI::UICompPmiDatumTarget", "PMIUI::UICompPmiLineWeld", "AnnotUI::UICompIdSymbol" }) {
        const std::string dialog = std::string("Quor::") + name;
        user.Open(dialog.c_str());
        ChangeSetting("LetteringSize", 8.0);
        // The size is read before the new entry is added, so the sources stand at y = 0, 70, 140,
        // 210 and 280 and do not cover each other.
        sources.emplace_back(dialog, Finish({ 90, 70.0 * std::ssize(sources), 0 })->GetTag());
    }
    const Tag component = Headless::AddComponent(Headless::CreatePart("frame"), part);
    Headless::CreateView();
    for (const auto& [dialog, source] : sources) {
        SCOPED_TRACE(dialog);
        user.Open(dialog.c_str());
        // Makes sure that the size is not 8 from the start, as the check after the pick would
        // otherwise prove nothing.
        EXPECT_NE(Preview()->GetCharacterSize(), 8);
        user.Pick("m_inherit", OCC_ask_occ_of_proto_in_part_occ(source, component));
        EXPECT_EQ(Preview()->GetCharacterSize(), 8);
    }
}

// Settings that start with other numbers in inches are lengths.
TEST_F(Heir, TakesLengthsFromAPartInOtherUnitsAsTheyAreThere)
{
    constexpr double inch = 25.4;
    for (const char* name :
        { "FeatureControlFrame", "PmiDatumTarget", "PmiLineWeld", "LinearDimension", "AngularDimension" }) {
        SCOPED_TRACE(name);
        const std::string dialog = std::string("Quor::PMIUI::UIComp") + name;
        EnterPart("imperial", PART_inches);
        const Tag imperial = CONTEXT_ask_work_part();
        user.Open(dialog.c_str());
        // Read before any reference is picked, so these are the starting values of a dialog in an
        // inch part.
        const std::map<std::string, double> inches = AskSettings();
        // Only dialogs that have these references get them. The lines run from the origin to (4,
        // 0) and (3, 4), so they are 4 and 5 long and not parallel, which leaves an angle to
        // measure.
        for (const auto& [reference, end] : { std::pair { "m_firstAssociativity", Math::Point3 { 4, 0, 0 } },
                 { "m_secondAssociativity", { 3, 4, 0 } } })
            if (user.Find(reference))
                user.Pick(reference, { .object = Headless::CreateLine({}, end), .point = end }).Ignore();
        const Tag source = Finish({ 6, 3, 0 })->GetTag();

        EnterPart("metric", PART_millimetres);
        const Tag component = Headless::AddComponent(CONTEXT_ask_work_part(), imperial);
        user.Open(dialog.c_str());
        const std::map<std::string, double> millimetres = AskSettings();
        user.Pick("m_inherit", OCC_ask_occ_of_proto_in_part_occ(source, component));
        for (const auto& [setting, number] : AskSettings()) {
            // A setting counts as a length if the two parts start it with different numbers. A
            // length of 0.5 must arrive as 12.7, any other setting of 0.5 as 0.5. at() throws if a
            // setting was not a number in the earlier readings.
            const bool isLength = millimetres.at(setting) != inches.at(setting);
            EXPECT_NEAR(number, inches.at(setting) * (isLength ? inch : 1), 1e-9) << setting;
        }
        user.Cancel();
    }
}

TEST_F(Heir, TakesTextsThatSayALengthInItsOwnUnits)
{
    // Each row gives the text entered in the inch part and the one expected in the metric part.
    // Fractions are worked out (1/4 is 0.25, so 6.35; 3 1/2 is 3.5, so 88.9), and both sides of a
    // dash are converted. In "3x2(4)" the count 3 stays while 2 and 4 become 50.8 and 101.6. A
    // decimal comma stays a comma. "TYP 2", the 3 in m_numberRootDepth and the angle stay as they
    // are.
    const struct {
        const char *dialog, *field, *inches, *millimetres;
    } rows[] {
        { "FeatureControlFrame", "m_featureControlFrameDataList/m_rows[0]/m_toleranceValue", "0.020", "0.508" },
        { "FeatureControlFrame", "m_featureControlFrameDataList/m_rows[0]/m_toleranceValue", "0,020", "0,508" },
        { "PmiLineWeld", "m_arrowSideWeldData/m_weldSize", "1/4", "6.35" },
        { "PmiLineWeld", "m_arrowSideWeldData/m_lengthPitch", "2-4", "50.8-101.6" },
        { "PmiLineWeld", "m_arrowSideWeldData/m_lengthPitch", "3 1/2-4", "88.9-101.6" },
        { "PmiLineWeld", "m_arrowSideWeldData/m_lengthPitch", "3x2(4)", "3x50.8(101.6)" },
        { "PmiLineWeld", "m_arrowSideWeldData/m_lengthPitch", "TYP 2", "TYP 2" },
        { "PmiLineWeld", "m_arrowSideWeldData/m_numberRootDepth", "3", "3" },
        { "PmiLineWeld", "m_arrowSideWeldData/m_grooveCountersinkAngle", "60", "60" },
        { "PmiDatumTarget", "m_outerDiameter", "0.5", "12.7" },
    };
    EnterPart("imperial", PART_inches);
    const Tag imperial = CONTEXT_ask_work_part();
    EnterPart("metric", PART_millimetres);
    // Both parts are made once and serve every row; the inch part is a component of the metric
    // one, which gives the occurrences to pick.
    const Tag metric = CONTEXT_ask_work_part(), component = Headless::AddComponent(metric, imperial);
    for (const auto& [name, field, inches, millimetres] : rows) {
        SCOPED_TRACE(std::string(field) + " " + inches);
        const std::string dialog = std::string("Quor::PMIUI::UIComp") + name;
        // Displays the part before the dialog opens in it, then chooses the kind of weld or
        // target, so that the field of the row is entered or read for the same kind on both sides.
        const auto open = [&](Tag part) {
            PART_set_displayed_part(part);
            user.Open(dialog.c_str());
            if (auto* weld = user.Find<UICOMP_enum>("m_arrowSideWeldData/m_weldSymbol"))
                user.Choose("m_arrowSideWeldData/m_weldSymbol", "Fillet");
            else if (user.Find("m_outerDiameter"))
                user.Choose("m_types", "Circular");
        };
        open(imperial);
        user.Enter(field, inches);
        const Tag source = Finish({ 6, 3, 0 })->GetTag();
        open(metric);
        user.Pick("m_inherit", OCC_ask_occ_of_proto_in_part_occ(source, component));
        const Property::Value inherited = *user.Control(field).ask_property("Value");
        // A field holds either a number or a text. Numbers are written out first, so that one
        // column of expected texts serves both, as with the diameter of 12.7.
        EXPECT_EQ(inherited.GetKind() == Property::Value::Real ? JAM::DescribeNumber(inherited.GetReal())
                                                               : inherited.GetString(),
            millimetres);
        user.Cancel();
    }
}

}

}
