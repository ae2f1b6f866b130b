#include "tests/attribute/attribute_test.h"

#include "host/annotation/core/annotation_report.h"
#include "host/controls/type_chooser.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"

namespace Quor::Tests {

AttributeTest::AttributeTest()
    : part(Headless::CreatePart("bracket")),
      body(Headless::CreateBox({ 0, 0, 0 }, { 60, 40, 20 })),
      face(Headless::FacesOf(body).front())
{
    Headless::CreateView();
}

bool AttributeTest::Open(const std::string& dialog, OM::MethodicObject* object)
{
    return user.Open(("Quor::PMIUI::UIComp" + dialog).c_str(), object);
}

bool AttributeTest::OpenUserDefined(const UString& attributeClass)
{
    return Open("UserDefinedAttribute") && ChooseType(attributeClass);
}

bool AttributeTest::ChooseType(const UString& attributeClass)
{
    const std::vector<UString> classes = SMSP_ATT_ask_available_product_attributes(0, false, part);
    const auto type = std::ranges::find(classes, attributeClass) - classes.begin();
    return user.AskDialog()->ask_types_block()->user_choose(static_cast<int>(type));
}

PMIUI::UICompPmiAttribute& AttributeTest::Dialog() const
{
    UICOMP* embedded = user.Find("m_attributeDialog");
    return dynamic_cast<PMIUI::UICompPmiAttribute&>(embedded ? *embedded : *user.AskDialog());
}

bool AttributeTest::Enter(const std::string& path, const UString& text)
{
    auto& field = Find<UICOMP_typed_field>(path);
    if (auto* lines = OM::Cast<UICOMP_multiline_string>(&field))
        lines->SetSelection(0, Read(path).length());
    return field.user_type(text) && field.user_enter();
}

UString AttributeTest::Read(const std::string& path) const
{
    const Property::Value value = Find<UICOMP>(path).ask_property("Value").value();
    switch (value.GetKind()) {
    case Property::Value::String: return value.GetString();
    case Property::Value::Strings: return TEXT_join_lines(value.GetStrings());
    default: return JAM::DescribeNumber(value.GetReal());
    }
}

bool AttributeTest::Associate(Tag object)
{
    return Find<UICOMP_selection>("m_associatedObjects/m_orvoobjects").user_pick({ .object = object });
}

bool AttributeTest::PickLeaderEnd(Tag object, const Math::Point3& point)
{
    return Find<UICOMP_selection>("m_leader/m_leaders/m_rows[0]/m_leader")
        .user_pick({ .object = object, .point = point });
}

bool AttributeTest::Place()
{
    return Find<UICOMP_selection>("m_origin/m_origin").user_pick({ .point = { 90, 70, 0 } });
}

ANNOT_annotation* AttributeTest::Finish()
{
    const Tag annotation = Dialog().GetAnnotationObject();
    EXPECT_TRUE(Place());
    if (AskAttributeOf(annotation)->isPreview) {
        EXPECT_TRUE(user.Okay());
    }
    user.Cancel();
    auto* made = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    if (!made)
        throw std::runtime_error("The dialog has made no annotation");
    return made;
}

TEXT_lines_s AttributeTest::Shown(const ANNOT_annotation* annotation) const
{
    return (annotation ? annotation : Dialog().GetAnnotation())->GetTexts().at(0);
}

int CountJournalEntries(const std::string& operation)
{
    return static_cast<int>(std::ranges::count(JAM::GetJournal(), operation, &JAM::JournalEntry::operation));
}

}
