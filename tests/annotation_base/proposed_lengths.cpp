/*
 * Checks that newly opened dialogs propose sizes that fit the units of the displayed part. For a
 * metric and an imperial part in turn, each dialog in a table is opened, its builder is searched
 * by property name, and the value found is compared with the table. FindLength does the search
 * through nested builders, so the table needs no path to the property.
 */
#include <gtest/gtest.h>

#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/section/section_view_builder.h"
#include "host/system/numbers.h"

namespace Quor::Tests {

namespace {

// Of the builder itself or of one of its parts.
std::optional<double> FindLength(const JAX_BASE_BUILDER& builder, const char* name)
{
    // A property of the builder itself wins over one of the same name further down. Some lengths
    // are held as text and are read as a number here; the rest are taken as reals.
    if (const BuilderProperty own = builder.FindProperty(name)) {
        const Property::Value value = own.Get();
        return value.GetKind() == Property::Value::String ? STR_read_number(value.GetString().utf8_str())
                                                          : value.GetReal();
    }
    std::vector<OM::Object*> parts;
    if (const auto* list = OM::Cast<OBJECT_LIST>(&builder))
        for (int i = 0; i < list->GetCount(); i++)
            parts.push_back(list->GetNth(i));
    for (const BuilderProperty& property : builder.GetProperties())
        if (property.IsPart())
            parts.push_back(property.Get().GetObject());
    // The search goes depth first and stops at the first hit, list members before part properties.
    // Objects that are no builders are passed over. No visited builders are remembered, so the
    // parts must not lead back to their owner.
    for (const OM::Object* part : parts)
        if (const auto* found = OM::Cast<const JAX_BASE_BUILDER>(part))
            if (const std::optional<double> length = FindLength(*found, name))
                return length;
    // An empty result equals no number, so a misspelt property name fails the comparison in the
    // test.
    return std::nullopt;
}

}

TEST(NewObjects, HaveSizesThatSuitTheUnitsOfTheirPart)
{
    // The values are chosen for each unit and are not conversions: 3.5 millimetres stands beside
    // 0.125 inches. The angular tolerance is no length, so it is 0.1 in both columns.
    const struct {
        const char *dialog, *length;
        double millimetres, inches;
    } rows[] {
        { "AnnotUI::UICompDraftingNote", "LetteringSize", 3.5, 0.125 },
        { "AnnotUI::UICompDraftingNote", "ArrowLength", 3.5, 0.125 },
        { "AnnotUI::UICompDraftingNote", "ForeshorteningWidth", 5, 0.2 },
        { "AnnotUI::UICompDraftingNote", "StubSize", 5, 0.2 },
        { "AnnotUI::UICompIdSymbol", "IdSymbolSize", 10, 0.4 },
        { "AnnotUI::UICompDraftingDatumTarget", "OuterDiameter", 10, 0.4 },
        { "AnnotUI::UICompLinearDimension", "BaselineOffset", 10, 0.4 },
        { "AnnotUI::UICompLinearDimension", "ToleranceText", 0.1, 0.005 },
        { "AnnotUI::UICompAngularDimension", "ToleranceText", 0.1, 0.1 },
        { "AnnotUI::UICompOrdinateDimension", "MarginSpacing", 10, 0.4 },
        { "AnnotUI::UICompCrosshatch", "Distance", 4, 0.125 },
        { "PMIUI::UICompRegion", "Width", 20, 0.8 },
        { "PMIUI::UICompLightweightSectionView", "Thickness", 10, 0.4 },
    };
    ScriptedUser user;
    for (const PART_units units : { PART_millimetres, PART_inches }) {
        const Tag part = Headless::CreatePart(units == PART_inches ? "imperial" : "metric", units);
        // The part must be displayed before a dialog opens, since the proposed sizes are to follow
        // its units.
        PART_set_displayed_part(part);
        Headless::CreateView();
        const Tag sheet = Drawing::AddSheet(part, "Sheet", units, 297, 420);
        for (const auto& [dialog, length, millimetres, inches] : rows) {
            SCOPED_TRACE(std::string(dialog) + " " + length);
            // Dialogs whose name starts with "PMIUI" get a new model view as work view, the others
            // the drawing sheet.
            UI_VIEW_change_to_work_view(std::string(dialog).starts_with("PMIUI") ? Headless::CreateView() : sheet);
            ASSERT_TRUE(user.Open((std::string("Quor::") + dialog).c_str()));
            EXPECT_EQ(
                FindLength(*user.AskDialog()->ask_builder(), length), units == PART_inches ? inches : millimetres);
            user.Cancel();
        }
        ASSERT_TRUE(user.Open("Quor::PMIUI::UICompLightweightSectionView"));
        // This length is read through the cutting plane symbol's own getter, so it has no row in
        // the table.
        const auto* section = OM::Cast<PMI::LightweightSectionViewBuilder>(user.AskDialog()->ask_builder());
        EXPECT_EQ(section->GetCuttingPlaneSymbol()->GetArrowDragValue(), units == PART_inches ? 0.8 : 20);
        user.Cancel();
    }
}

}
