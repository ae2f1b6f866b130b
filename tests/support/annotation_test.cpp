/*
 * Carries out the fixtures' user steps on the open dialog: changing a setting through its style
 * block, and reading, placing and finishing its annotation.
 */
#include "tests/support/annotation_test.h"

#include "annotation/core/AnnotUI_UICompGlue.h"

namespace Quor::Tests {

void SettingsTest::ChangeSetting(const char* name, const Property::Value& value) const
{
    ASSERT_TRUE(user.Control<AnnotUI::UICompStyle>("m_style").UserChangeSetting(name, value)) << name;
}

ANNOT_annotation* AnnotationTest::Preview() const
{
    return static_cast<AnnotUI::UICompGlue*>(user.AskDialog())->GetAnnotation();
}

ANNOT_annotation* AnnotationTest::Place(const Math::Point3& point)
{
    // Taken before the click, because applying the dialog can make the preview that of the next
    // annotation.
    ANNOT_annotation* placed = Preview();
    user.Pick(location, { .point = point });
    return placed;
}

ANNOT_annotation* AnnotationTest::Finish(const Math::Point3& point)
{
    ANNOT_annotation* placed = Place(point);
    user.Cancel();
    return placed;
}

}
