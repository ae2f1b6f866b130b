/*
 * Helpers for the attribute tests, which open an attribute dialog, choose its type, read its
 * controls and place the annotation. The attribute block may be the open dialog itself or be
 * embedded in another as m_attributeDialog; Dialog and Inside hide that difference, and Read and
 * Finish build on them.
 */
#include "tests/attribute/attribute_test.h"

#include "host/controls/type_chooser.h"

namespace Quor::Tests {

void AttributeTest::Open(const std::string& dialog, OM::MethodicObject* object)
{
    // A failed assertion leaves this helper alone; the calling test goes on.
    ASSERT_TRUE(user.Open(("Quor::PMIUI::UIComp" + dialog).c_str(), object)) << dialog;
}

void AttributeTest::OpenUserDefined(const UString& attributeClass)
{
    Open("UserDefinedAttribute");
    ChooseType(attributeClass);
}

void AttributeTest::ChooseType(const UString& attributeClass)
{
    const std::vector<UString> classes = SMSP_ATT_ask_available_product_attributes(0, false, part);
    // The type is chosen by its position: the third class gives 2. A class that is not in the list
    // gives the size of the list, one past the last choice.
    const auto type = std::ranges::find(classes, attributeClass) - classes.begin();
    ASSERT_TRUE(user.AskDialog()->ask_types_block()->user_choose(static_cast<int>(type))) << attributeClass;
}

PMIUI::UICompPmiAttribute& AttributeTest::Dialog() const
{
    UICOMP* embedded = user.Find("m_attributeDialog");
    // The cast to a reference throws std::bad_cast if the dialog is of another kind.
    return dynamic_cast<PMIUI::UICompPmiAttribute&>(embedded ? *embedded : *user.AskDialog());
}

std::string AttributeTest::Inside(const std::string& control) const
{
    return (user.Find("m_attributeDialog") ? "m_attributeDialog/" : "") + control;
}

UString AttributeTest::Read(const std::string& control) const
{
    const Property::Value value = user.Control(Inside(control)).ask_property("Value").value();
    switch (value.GetKind()) {
    case Property::Value::String: return value.GetString();
    case Property::Value::Strings: return TEXT_join_lines(value.GetStrings());
    default: return JAM::DescribeNumber(value.GetReal());
    }
}

ANNOT_annotation* AttributeTest::Finish()
{
    // The tag is read before the click, which may apply and close the dialog.
    const Tag annotation = Dialog().GetAnnotationObject();
    user.Pick(Inside(location), { .point = { 90, 70, 0 } });
    // Where the click has not applied the dialog, the attribute is still a preview and Okay has to
    // make it.
    if (AskAttributeOf(annotation)->isPreview)
        user.Okay();
    user.Cancel();
    auto* made = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    if (!made)
        throw std::runtime_error("The dialog has made no annotation");
    return made;
}

TEXT_lines_s AttributeTest::Shown(const ANNOT_annotation* annotation) const
{
    // Without an argument the annotation of the open dialog is read.
    return (annotation ? annotation : Dialog().GetAnnotation())->GetTexts().at(0);
}

int CountJournalEntries(const std::string& operation)
{
    return static_cast<int>(std::ranges::count(JAM::GetJournal(), operation, &JAM::JournalEntry::operation));
}

}
