// The dialog "User Defined", and the typed values of a customer's classes.

#include "host/interfaces/session.h"
#include "host/part/model_update.h"
#include "host/system/failing_calls.h"
#include "pmi/attribute/PMIUI_UICompMaterialSpecification.h"
#include "pmi/attribute/PMIUI_UICompPmiAttributeValue.h"
#include "pmi/attribute/PMIUI_UICompPmiString.h"
#include "pmi/attribute/PMIUI_UICompPmiUserDefined.h"
#include "tests/attribute/attribute_test.h"

namespace Quor::Tests {

namespace {

using UserDefined = AttributeTest;

const SEL_selected_object_s place { .point = { 90, 70, 0 } };

const std::pair<const char*, const char*> coating[] {
    { "m_values[0]/m_stringValue", "RED" },
    { "m_values[1]/m_listValue", "Gloss" },
    { "m_values[2]/m_integerValue", "3" },
    { "m_values[3]/m_numberValue", "-1.05" },
    { "m_values[4]/m_urlValue", "a.example" },
    { "m_values[5]/m_multipleStringValue", "MASK\nTHREADS" },
};

TEST_F(UserDefined, ValuesOfAllKindsReachAnnotationAndNextDialogAndGoWithItsCancel)
{
    OpenUserDefined("coating_attribute");
    for (const auto& [field, text] : coating)
        user.Enter(Inside(field), text);
    EXPECT_EQ(CountJournalEntries("NumberValue"), 1);
    user.Pick(Inside(associatedObjects), face);
    ANNOT_annotation* note = Finish();
    const TEXT_lines_s shown { "Coating", "Colour: RED", "Finish: Gloss", "Coats: 3", "Thickness: -1.05",
        "Data Sheet: a.example", "Remarks: MASK", "THREADS" };
    EXPECT_EQ(Shown(note), shown);

    Open("PmiUserDefined", note);
    for (const auto& [field, text] : coating)
        EXPECT_EQ(Read(field), text) << field;
    user.Type(coating[0].first, "BLUE");
    EXPECT_EQ(Shown(note)[1], "Colour: BLUE");
    user.Enter(coating[1].first, "x");
    EXPECT_EQ(Read(coating[1].first), "Gloss");
    user.Cancel();
    EXPECT_EQ(Shown(note), shown);

    OpenUserDefined("coating_attribute");
    for (const auto& [field, text] : coating)
        EXPECT_EQ(Read(field), text) << field;
    EXPECT_EQ(Shown(), shown) << "the next attribute goes on with them";
}

TEST_F(UserDefined, TellsTheJournalWhichValueOfWhichAttributeIsEntered)
{
    OpenUserDefined("coating_attribute");
    const std::string attribute = JAM::Describe(Dialog().ask_builder()),
                      thickness = JAM::Describe(AskAttributeOf(Dialog().GetAnnotationObject())->values.GetNth(3)),
                      builder = JAM::Describe(Dialog().GetValues(3)->ask_builder());
    const JAM::JournalEntry entries[] {
        { "OrvoOpen.Annotations.PmiAttributeBuilder", "GetValue", { attribute, "3" } },
        { "OrvoOpen.Annotations.PmiAttributeValueBuilder", "SetValueObject", { builder, thickness } },
        { "OrvoOpen.Annotations.PmiAttributeValueBuilder", "SetParentBuilder", { builder, attribute } },
    };
    for (const JAM::JournalEntry& entry : entries)
        EXPECT_EQ(std::ranges::count(JAM::GetJournal(), entry.GetText(), &JAM::JournalEntry::GetText), 1)
            << entry.GetText();
}

TEST_F(UserDefined, IsMadeAgainWithItsValuesWhenOthersDeleteItUnderItsDialog)
{
    for (const bool withAttribute : { false, true }) {
        OpenUserDefined("coating_attribute");
        user.Enter(Inside("m_values[0]/m_stringValue"), "RED");
        user.Pick(Inside(associatedObjects), face);
        ANNOT_annotation* note = Finish();
        Open("PmiUserDefined", note);
        UPDATE_log_entity_to_delete(withAttribute ? PMI_ask_owner(note->GetTag()) : note->GetTag());
        UPDATE_do_update_no_message();
        user.Enter("m_values[2]/m_integerValue", "3");
        user.Okay();
        EXPECT_EQ(Shown(Headless::AskAnnotations().back()),
            (TEXT_lines_s { "Coating", "Colour: RED", "Finish: Matt", "Coats: 3", "Thickness: 0.1" }));
        EXPECT_EQ(Count<SMSP_ATT>(), withAttribute ? 2u : 1u);
    }
}

TEST_F(UserDefined, LeavesNothingOfTheFormerTypeAndRemembersTheLastOne)
{
    OpenUserDefined("coating_attribute");
    ChooseType(kz_material_specification_attribute);
    EXPECT_TRUE(OM::Cast<PMIUI::UICompMaterialSpecification>(&Dialog()));
    ChooseType(kz_coordinate_note_attribute);
    EXPECT_EQ(Headless::AskAnnotations().size(), 1u);
    EXPECT_EQ(Count<SMSP_ATT>(), 1u);
    EXPECT_EQ(Count<SMSP_VAL>(), 0u);

    ChooseType(kz_string_product_attribute);
    Finish();
    Open("UserDefinedAttribute");
    EXPECT_TRUE(OM::Cast<PMIUI::UICompPmiString>(&Dialog()));
}

TEST_F(UserDefined, MakesOneNoteAfterTheOther)
{
    OpenUserDefined("coating_attribute");
    for (const char* colour : { "RED", "BLUE" }) {
        user.Enter(Inside(coating[0].first), colour);
        user.Pick(Inside(associatedObjects), face);
        user.Pick(Inside(location), place);
        user.Apply();
    }
    user.Cancel();

    ASSERT_EQ(Headless::AskAnnotations().size(), 2u);
    EXPECT_EQ(Shown(Headless::AskAnnotations()[0])[1], "Colour: RED");
    EXPECT_EQ(Shown(Headless::AskAnnotations()[1])[1], "Colour: BLUE");
}

TEST_F(UserDefined, MakesASurfaceFinishThatItsOwnDialogEdits)
{
    OpenUserDefined(kz_surface_finish_attribute);
    user.Choose(Inside("m_standard"), "ISO 1992");
    user.Choose(Inside("m_finish"), "Modifier, Material Removal Required");
    user.Enter(Inside("m_a1"), "1.6");
    user.Enter(Inside("m_b"), "Ground");
    user.Pick(Inside(location), place);
    EXPECT_FALSE(user.Okay()) << "without a face";
    user.Pick(Inside(associatedObjects), face);
    ANNOT_annotation* symbol = Finish();
    EXPECT_EQ(symbol->GetPmiType(), PMI_TYPE_surface_finish);
    EXPECT_EQ(symbol->GetNthAssociatedObject(1), face);
    EXPECT_EQ(Count<SMSP_ATT>(), 1u);

    Open("SurfaceFinish", symbol);
    EXPECT_EQ(user.Control<UICOMP_enum>("m_standard").ask_current_item_title(), "ISO 1992");
    EXPECT_EQ(Read("m_a1"), "1.6");
    user.Enter("m_b", "Lapped");
    user.Okay();
    EXPECT_EQ(std::ranges::count(Shown(symbol), "Lapped"), 1);
}

TEST_F(UserDefined, StaysOpenWithItsNoteAfterAFailedCommit)
{
    OpenUserDefined(kz_product_export_control);
    user.Pick(Inside(location), place);
    Headless::FailNextCall(JA::Builder::interfaceName, "Commit", Annot::inputIsMissing);
    ASSERT_FALSE(user.Okay());
    const SMSP_ATT* marking = AskAttributeOf(Dialog().GetAnnotationObject());
    EXPECT_TRUE(marking->isPreview);

    user.Okay();
    EXPECT_FALSE(marking->isPreview);
}

TEST_F(UserDefined, TakesAClassWithoutSystemClassAndAListWithoutOptions)
{
    SMSP::AttributeClass bare = *SMSP::FindAttributeClass(kz_user_defined_product_attribute);
    bare.name = "bare";
    bare.systemName = "";
    bare.values = { { { .kind = SMSP_VAL_KIND_list, .title = "Empty", .integer = 1 } } };
    const SMSP::AttributeClassRegistrant offered(bare);

    OpenUserDefined("bare");
    EXPECT_TRUE(OM::Cast<PMIUI::UICompPmiUserDefined>(&Dialog()));
    user.Enter(Inside("m_values[0]/m_listValue"), "x");
    EXPECT_EQ(Shown(), TEXT_lines_s { "User Defined" });
}

TEST_F(UserDefined, PassesOverEntriesWithoutAValue)
{
    OpenUserDefined("coating_attribute");
    Dialog().SetValuesCount(Dialog().GetValuesCount() + 2);
    user.Enter(Inside("m_values[0]/m_stringValue"), "RED");
    user.Pick(Inside(associatedObjects), face);
    EXPECT_EQ(Shown(Finish())[1], "Colour: RED");
}

TEST_F(UserDefined, OffersTheMenuOfTheDialogInside)
{
    OpenUserDefined(kz_general_note_attribute);
    EXPECT_EQ(user.OpenMenu({}).at(1)->label, "Add URL");
}

TEST_F(UserDefined, LeavesAFrozenUpdateFrozen)
{
    PN_freeze_update();
    OpenUserDefined("coating_attribute");
    EXPECT_TRUE(PN_is_update_frozen());
}

}

}
