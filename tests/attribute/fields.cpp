// What the user enters reaches the annotation, the attribute and the next dialog.

#include "host/annotation/symbol/symbol_library.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/pmi/tools/part_link.h"
#include "host/system/message_log.h"
#include "tests/attribute/attribute_test.h"

namespace Quor::Tests {

namespace {

using Attributes = AttributeTest;

// One row of the table behind EachAttribute: the dialog, the entries to make in it and the lines
// the annotation then shows. Entries are made in their order, which matters where one field
// changes another: a category comes before its identifier, because it decides which identifiers
// are offered.
struct Filling {
    // Also names the test case, so it has to be unique and fit for a test name. With "UIComp"
    // before it, it is the class of the dialog.
    const char* dialog;
    // Opens the same dialog through User Defined, and is the class that a customer's class is
    // copied from.
    const char* systemClass;
    // What is picked as the associated object before the annotation is finished. Rows with nothing
    // can be confirmed without one.
    enum { nothing, body, face } owner;
    std::vector<std::pair<const char*, const char*>> entries;
    // From top to bottom, in the order of the annotation rather than that of the entries.
    TEXT_lines_s shown;
};

// Lines and entries need not match one to one. GeneralNote shows "General" without entering a
// category, SpecificNote gets "CHECK FOR CRACKS" from its identifier, and the balloon's scale of
// 2.5 gives no line but is still read back in the next dialog. A line break in an entry makes two
// lines, as with "ONE" and "TWO".
const Filling fillings[] {
    { "GeneralNote", kz_general_note_attribute, Filling::nothing,
        { { "m_title", "T" }, { "m_identifier", "Caution" }, { "m_revision", "B" }, { "m_text", "ONE\nTWO" } },
        { "T", "General", "Caution", "B", "ONE", "TWO" } },
    { "SpecificNote", kz_specific_note_attribute, Filling::face,
        { { "m_title", "T" }, { "m_category", "Inspection" }, { "m_identifier", "Cracks" }, { "m_revision", "B" } },
        { "T", "Inspection", "Cracks", "B", "CHECK FOR CRACKS" } },
    { "BalloonNote", kz_balloon_note_attribute, Filling::nothing,
        { { "m_title", "T" }, { "m_category", "Machining" }, { "m_revision", "B" }, { "m_balloonText", "12" },
            { "m_text", "OWN" }, { "m_scale", "2.5" } },
        { "12", "T", "Machining", "Deburr", "B", "OWN" } },
    { "PartIdentification", kz_part_identification_attribute, Filling::body,
        { { "m_title", "T" }, { "m_partIdentifier", "4711" }, { "m_revision", "B" }, { "m_itemName", "LEVER" },
            { "m_itemNameModifier", "DRIVE" }, { "m_descriptiveModifier", "UPPER" } },
        { "T", "4711", "B", "LEVER", "DRIVE", "UPPER" } },
    { "EnterpriseIdentification", kz_enterprise_identification_attribute, Filling::body,
        { { "m_title", "T" }, { "m_companyName", "WORKS" }, { "m_division", "NORTH" },
            { "m_companyAddress", "ROAD\nTOWN" }, { "m_cageCode", "1AB23" } },
        { "T", "WORKS", "NORTH", "ROAD", "TOWN", "1AB23" } },
    { "ProcessSpecification", kz_process_specification_attribute, Filling::body,
        { { "m_title", "T" }, { "m_revision", "B" }, { "m_openField", "TWICE" }, { "m_identifier", "Harden" } },
        { "T", "Harden", "B", "HARDEN AND TEMPER", "TWICE" } },
    { "LocatorDesignator", kz_locator_designator_attribute, Filling::nothing,
        { { "m_title", "T" }, { "m_locatorType", "Surface" }, { "m_locatorLetter", "C" }, { "m_coordinatePlane", "XZ" },
            { "m_noteText", "CLAMP" }, { "m_subscript", "2" }, { "m_hotSpotText", "HERE" } },
        { "T", "Surface", "C", "XZ", "CLAMP", "2", "HERE" } },
    { "CompanyProprietaryInformation", kz_product_proprietary_info, Filling::nothing,
        { { "m_title", "T" }, { "m_identifier", "Proprietary" } },
        { "T", "Proprietary", "THIS MODEL IS THE PROPERTY OF THE COMPANY", "DO NOT COPY OR PASS ON" } },
    { "ExportControl", kz_product_export_control, Filling::nothing, { { "m_identifier", "Controlled" } },
        { "Export Control", "Controlled", "EXPORT CONTROLLED", "A LICENCE IS REQUIRED" } },
    { "GovernmentSecurityInformation", kz_product_government_security_info, Filling::nothing,
        { { "m_title", "T" }, { "m_identifier", "Restricted" } },
        { "T", "Restricted", "RESTRICTED", "FOR OFFICIAL USE ONLY" } },
    { "PmiString", kz_string_product_attribute, Filling::nothing, { { "m_title", "T" }, { "m_stringValue", "LOT" } },
        { "T", "LOT" } },
    { "PmiInteger", kz_integer_product_attribute, Filling::nothing, { { "m_title", "T" }, { "m_integerValue", "-12" } },
        { "T", "-12" } },
    { "PmiNumber", kz_number_product_attribute, Filling::nothing, { { "m_title", "T" }, { "m_numberValue", "0.5" } },
        { "T", "0.5" } },
    { "PmiUrlNote", kz_url_product_attribute, Filling::nothing, { { "m_title", "T" }, { "m_urlValue", "a.example" } },
        { "T", "a.example" } },
    { "PmiUserDefined", kz_user_defined_product_attribute, Filling::face, { { "m_title", "T" } }, { "T" } },
};

// Takes each row of the table three ways: by the dialog's own name, through User Defined, and
// through a customer's copy of the class.
class EachAttribute : public AttributeTest, public ::testing::WithParamInterface<Filling> {
protected:
    // Works on the dialog that is already open, so the caller opens one first. Inside finds the
    // fields whether that dialog stands alone or within User Defined.
    void FillApplyAndOpenAgain()
    {
        const Filling& filling = GetParam();
        for (const auto& [field, text] : filling.entries)
            user.Enter(Inside(field), text);
        if (filling.owner != Filling::nothing) {
            // The body and face chosen here are the fixture's tags, not the enumerators of
            // Filling, which would need their qualifier.
            user.Pick(Inside(associatedObjects), filling.owner == Filling::body ? body : face);
        }
        ANNOT_annotation* annotation = Finish();
        EXPECT_EQ(Shown(annotation), filling.shown);
        EXPECT_EQ(Count<SMSP_ATT>(), 1u);

        // Uses the dialog's own name also when User Defined made the annotation, so both ways have
        // to lead to an attribute this dialog can edit.
        Open(filling.dialog, annotation);
        for (const auto& [field, text] : filling.entries)
            EXPECT_EQ(Read(field), text) << field;
    }
};

TEST_P(EachAttribute, ShowsItsFieldsAndGivesThemToTheNextDialog)
{
    Open(GetParam().dialog);
    FillApplyAndOpenAgain();
}

TEST_P(EachAttribute, IsMadeThroughUserDefinedToo)
{
    OpenUserDefined(GetParam().systemClass);
    // Compares the characters, not the pointers: the GeneralNote row expects "UICompGeneralNote".
    EXPECT_STREQ(JAM::DescribeClass(Dialog().GetClassId()), (std::string("UIComp") + GetParam().dialog).c_str());
    FillApplyAndOpenAgain();
}

TEST_P(EachAttribute, CanBeOfACustomersClass)
{
    SMSP::AttributeClass own = *SMSP::FindAttributeClass(GetParam().systemClass);
    own.name = "customers_class";
    // The copy differs from the system's class in its name and values only, so the same dialog
    // serves it. The value adds a last line made of title and text, "Shop: 4".
    own.values = { { { .kind = SMSP_VAL_KIND_string, .title = "Shop", .text = "4" } } };
    // Registered before the dialog opens, because OpenUserDefined chooses the class by this name.
    const SMSP::AttributeClassRegistrant offered(own);
    OpenUserDefined(own.name);
    EXPECT_EQ(AskAttributeOf(Dialog().GetAnnotationObject())->GetAttributeClass().name, own.name);
    EXPECT_EQ(Shown().back(), "Shop: 4");
}

// The empty first argument leaves the suite without a prefix, and the function at the end names
// each case after its dialog instead of a number.
INSTANTIATE_TEST_SUITE_P(
    , EachAttribute, ::testing::ValuesIn(fillings), [](const auto& test) { return test.param.dialog; });

// Link leaves the other part displayed, so a test that wants to go on in the first part has to
// switch back itself.
class LinkedAttribute : public AttributeTest {
protected:
    // As another part shows the annotation, where the user works from now on.
    static ANNOT_annotation* Link(const ANNOT_annotation& source)
    {
        const Tag other = Headless::CreatePart("other");
        PART_set_displayed_part(other);
        // The view is made once the other part is displayed and before the link, whose copy has to
        // have a display instance there for GetNth(0) to return.
        Headless::CreateView();
        const auto* link =
            PMI::KovaLink::Create(*PMI::PmiObject::Find(source.GetTag()), other, {}, PMI::KovaLink::body);
        return link->copy->displayInstances.GetNth(0);
    }
};

TEST_F(LinkedAttribute, CanOnlyBeChangedInItsOwnPart)
{
    const struct {
        UString attributeClass;
        const char *dialog, *field, *text;
    } rows[] {
        { kz_general_note_attribute, "GeneralNote", "m_text", "OWN" },
        { kz_balloon_note_attribute, "BalloonNote", "m_balloonText", "8" },
        { kz_product_export_control, "ExportControl", "m_identifier", "Controlled" },
        { kz_number_product_attribute, "PmiNumber", "m_numberValue", "8" },
        { kz_surface_finish_attribute, "SurfaceFinish", "m_a1", "3.2" },
        { "coating_attribute", "PmiUserDefined", "m_values[0]/m_stringValue", "OWN" },
    };
    for (const auto& [attributeClass, dialog, field, text] : rows) {
        SCOPED_TRACE(dialog);
        // The round before has ended in the other part. Without this the next attribute would be
        // made there and not be foreign to the part that Link creates.
        PART_set_displayed_part(part);
        OpenUserDefined(attributeClass);
        // Some of these dialogs take no associated object, such as ExportControl, and others may
        // refuse a face. The pick is there for those that need one, so its result does not matter.
        if (user.Control(Inside(associatedObjects)).CanTakeInput())
            user.Pick(Inside(associatedObjects), face).Ignore();
        ANNOT_annotation* copy = Link(*Finish());
        const TEXT_lines_s shown = Shown(copy);

        Open(dialog, copy);
        // The linked copy refuses the entry and says why, yet its dialog can still be confirmed.
        // The lines taken before it opened show that nothing has changed.
        EXPECT_FALSE(user.Enter(field, text));
        EXPECT_EQ(LastMessage(), "The annotation is linked to another part, and can only be changed there.");
        user.Okay();
        EXPECT_EQ(Shown(copy), shown);
    }
}

TEST_F(Attributes, HoldEachKeyBeforeItIsEntered)
{
    Open("GeneralNote");
    // Types without entering, so the field is still being edited when the attribute and the
    // annotation are asked for the new revision.
    user.Type("m_revision", "B2");

    EXPECT_EQ(AskAttributeOf(Dialog().GetAnnotationObject())->GetFields().Get(PMI_PMIATTR_revision), "B2");
    EXPECT_EQ(Shown().back(), "B2");
}

TEST_F(Attributes, TakeANumberKeyByKeyAndJournalItOnce)
{
    Open("PmiNumber");
    auto& field = user.Control<UICOMP_double>("m_numberValue");

    // An unfinished number counts as far as it can be read: "-1." shows as -1. The next keys
    // continue it to -1.05, and the journal gets one entry for the whole input, not one per key.
    field.user_type("-1.");
    EXPECT_EQ(Shown().back(), "-1");
    field.user_type("05");
    field.user_enter();

    EXPECT_EQ(Shown().back(), "-1.05");
    EXPECT_EQ(CountJournalEntries("NumberValue"), 1);
}

TEST_F(Attributes, KeepTheLimitsOfTheirFields)
{
    Open("EnterpriseIdentification");
    // Twelve characters are typed into a field that holds ten. The first ten stay.
    EXPECT_FALSE(user.Enter("m_cageCode", "0123456789AB")) << "the last two keys";
    EXPECT_EQ(Shown().back(), "0123456789");

    Open("BalloonNote");
    EXPECT_FALSE(user.Enter("m_scale", "0"));
    // Taken after the refused 0, which has to leave the scale as it was. Entering 2 doubles this
    // width, so the dialog started at a scale of 1.
    const double width = Dialog().GetAnnotation()->GetBoxWidth();
    user.Enter("m_scale", "2");
    EXPECT_DOUBLE_EQ(Dialog().GetAnnotation()->GetBoxWidth(), 2 * width);
}

TEST_F(Attributes, FollowTheirCategoryWithIdentifiersTextAndLock)
{
    Open("GeneralNote");
    user.Enter("m_text", "MINE");
    // Within General the user's own text survives a change of identifier.
    user.Choose("m_identifier", "Reference");
    EXPECT_EQ(Read("m_text"), "MINE");

    // The identifier keeps its position when the list changes: "Reference" was second, so the
    // second of the new ones is selected, "Fillets". It brings a text of its own, which replaces
    // "MINE" and is locked against entries.
    user.Choose("m_category", "Machining");
    EXPECT_EQ(user.Control<UICOMP_string>("m_identifier").ask_options(), (TEXT_lines_s { "Deburr", "Fillets" }));
    EXPECT_EQ(Read("m_identifier"), "Fillets") << "the position stays";
    EXPECT_EQ(Read("m_text"), "UNDIMENSIONED FILLETS\nR 0.5 MAX");
    EXPECT_FALSE(user.Enter("m_text", "OTHER"));

    // An unknown category is not taken over; the field goes back to the one in force.
    user.Enter("m_category", "No such category");
    EXPECT_EQ(Read("m_category"), "Machining");

    // The position leads back to "Reference", and the text can be entered again.
    user.Choose("m_category", "General");
    user.Enter("m_text", "AGAIN");
    EXPECT_EQ(Shown(), (TEXT_lines_s { "General Note", "General", "Reference", "AGAIN" }));
}

TEST_F(Attributes, GoBackToTheirFormerCategoryWithAnUndoAndStartFromTheLastOne)
{
    Open("GeneralNote");
    user.Enter("m_text", "MINE");
    user.Choose("m_category", "Inspection");
    // One undo takes back all that the category changed: the identifier is "Note" again, the text
    // is "MINE", and the text is open for entries.
    user.Undo();
    EXPECT_EQ(Shown(), (TEXT_lines_s { "General Note", "General", "Note", "MINE" }));
    user.Enter("m_text", "STILL MINE");

    user.Choose("m_category", "Inspection");
    user.Choose("m_identifier", "Leaks");
    // Kept before the next dialog opens, because Shown without an argument asks for the open
    // dialog's annotation. The new dialog starts from the last category and identifier and so
    // shows the same lines.
    const TEXT_lines_s shown = Shown(Finish());
    Open("GeneralNote");
    EXPECT_EQ(Shown(), shown);
    EXPECT_EQ(Read("m_identifier"), "Leaks");
}

TEST_F(Attributes, AreAssociatedOnlyWithWhatTheirClassAllows)
{
    Open("SpecificNote");
    EXPECT_FALSE(user.Pick(associatedObjects, body));
    // With the annotation placed, the missing association is what keeps Okay from succeeding. An
    // edge is accepted where the body was not, and GeneralNote below takes a body as well as a
    // face.
    Place();
    EXPECT_FALSE(user.Okay());
    user.Pick(associatedObjects, Headless::EdgesOf(body).front());
    user.Okay();

    Open("GeneralNote");
    user.Pick(associatedObjects, body);
    user.Pick(associatedObjects, face);
}

TEST_F(Attributes, IdentifyEachPartByItsOwnFileButLeaveAnEditedIdentifier)
{
    Open("PartIdentification");
    // The identifier comes from the part, "bracket". The edited "4711" belongs to its note alone
    // and does not carry over to the next new one.
    EXPECT_EQ(Read("m_partIdentifier"), "bracket");
    user.Enter("m_partIdentifier", "4711");
    user.Pick(associatedObjects, body);
    ANNOT_annotation* note = Finish();

    Open("PartIdentification");
    EXPECT_EQ(Read("m_partIdentifier"), "bracket");
    Open("PartIdentification", note);
    EXPECT_EQ(Read("m_partIdentifier"), "4711");
}

TEST_F(Attributes, ShowWhereAHotSpotLiesAndKeepTheirDirections)
{
    const Tag point = Headless::CreatePoint({ 1, 2, 3 });
    Open("LocatorDesignator");
    user.Pick("m_hotSpot", point);
    user.Pick("m_pinDirection", Headless::EdgesOf(body).front());
    // Taken while the dialog is open, to be compared by tag afterwards: the reopened dialog has to
    // hold the same vector, not just an equal direction. The punch direction was not set and stays
    // NULL_TAG, so the two are not mixed up.
    const Tag direction = user.Control<UICOMP_vector>("m_pinDirection").ask_vector();
    EXPECT_EQ(Read("m_hotSpotText"), "(1, 2, 3)");

    Open("LocatorDesignator", Finish());
    EXPECT_EQ(user.Control<UICOMP_point>("m_hotSpot").ask_point_tag(), point);
    EXPECT_EQ(user.Control<UICOMP_vector>("m_pinDirection").ask_vector(), direction);
    EXPECT_EQ(user.Control<UICOMP_vector>("m_punchDirection").ask_vector(), NULL_TAG);

    Open("LocatorDesignator");
    EXPECT_EQ(Read("m_hotSpotText"), "") << "a new one has no hot spot yet";
}

TEST_F(Attributes, OfAMarkingWaitForOkay)
{
    Open("ExportControl");
    // ExportControl takes no associated object. Placing it is not enough to keep it either: after
    // Cancel the part holds no attribute.
    EXPECT_FALSE(user.Pick(associatedObjects, face));
    Place();
    user.Cancel();
    EXPECT_EQ(Count<SMSP_ATT>(), 0u);
}

TEST_F(Attributes, GoWithTheirLastAnnotation)
{
    Open("PmiString");
    // Only logs the annotation for deletion. The attribute disappears with it in the update, which
    // therefore has to run before the count.
    UPDATE_log_entity_to_delete(Finish()->GetTag());
    UPDATE_do_update_no_message();
    EXPECT_EQ(Count<SMSP_ATT>(), 0u);
}

TEST_F(Attributes, HaveABaseThatOpensWithoutHarm)
{
    Open("PmiAttribute");
    user.Reset();
    // Opened by itself, the base has no items for its menu; an empty one has to do.
    EXPECT_TRUE(user.OpenMenu({}).empty());
    user.Okay();
}

// Classes of a customer

SMSP::AttributeClass ShopNote()
{
    // A copy, so that a test can change it without touching the system's class. It can be chosen
    // as "shop_note" once the test has registered it.
    SMSP::AttributeClass shopNote = *SMSP::FindAttributeClass(kz_general_note_attribute);
    shopNote.name = "shop_note";
    return shopNote;
}

TEST_F(Attributes, WarnOfAMissingDefiningSymbolAndAreMadeAllTheSame)
{
    SMSP::AttributeClass drawn = ShopNote();
    // Library path and symbol name, separated by the colon. The member set below with path
    // "/symbols/shop" and name "flag" is the one it finds.
    drawn.definingSymbol = "/symbols/shop:flag";
    const SMSP::AttributeClassRegistrant offered(drawn);

    OpenUserDefined("shop_note");
    ASSERT_EQ(MessageLog::Get().AskShown().size(), 1u);
    EXPECT_TRUE(MessageLog::Get().AskShown().back().text.find("for General Note cannot be found", 0) != UString::npos);
    Finish();

    // Removes the first warning, so that the empty log below speaks for the second dialog alone.
    MessageLog::Get().Clear();
    Tooling::SymbolLibrary::Set(
        { .kind = Tooling::LibraryMember::symbolOfPart, .path = "/symbols/shop", .name = "flag" });
    OpenUserDefined("shop_note");
    EXPECT_TRUE(MessageLog::Get().AskShown().empty());
}

TEST_F(Attributes, CanLockTheirPlacementForEditing)
{
    SMSP::AttributeClass locking = ShopNote();
    locking.locksPlacement = true;
    const SMSP::AttributeClassRegistrant offered(locking);
    OpenUserDefined("shop_note");

    // The lock takes effect when the finished note is edited: origin, leader and style are closed,
    // while other fields such as the revision can still be changed.
    Open("GeneralNote", Finish());
    for (const char* block : { "m_origin", "m_leader", "m_style" })
        EXPECT_FALSE(user.Control(block).CanTakeInput()) << block;
    user.Enter("m_revision", "B");
    user.Okay();
}

}

}
