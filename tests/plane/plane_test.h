#pragma once

#include <gtest/gtest.h>

#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/plane_builder.h"
#include "host/controls/direction_fields.h"
#include "host/dialog/scripted_user.h"
#include "host/display/temporary_display.h"
#include "host/display/views.h"
#include "host/math/points_and_matrices.h"
#include "host/part/parts.h"
#include "tests/support/messages.h"
#include "tests/support/text_dialog.h"

namespace Quor::Tests {

using AnnotUI::UICompPlane;

// A text that may lie on any plane, but belongs to no PMI.
class PlaneTextDialog : public TextDialog {
    OM_CLASS(PlaneTextDialog, TextDialog)
protected:
    Annot::TextBuilder* MakeBuilder(Tag edited) override;
};

class PlaneTest : public ::testing::Test {
protected:
    explicit PlaneTest(const char* dialogClass, const char* textField = "m_text")
        : m_dialogClass(dialogClass), m_textField(textField)
    {}

    // A new text, which follows the cursor, or one that exists.
    void Open(ANNOT_annotation* edited = nullptr);

    // Puts the text down, which ends it, and closes the dialog.
    ANNOT_annotation& Place(const Math::Point3& at = { 40, 30, 20 });

    template <class T> T& Control(const char* name)
    {
        return *user.Find<T>((std::string("m_origin/m_plane/") + name).c_str());
    }
    UICompPlane& Block() { return *user.Find<UICompPlane>("m_origin/m_plane"); }
    Annot::PlaneBuilder& Builder() { return *OM::Cast<Annot::PlaneBuilder>(Block().ask_component()); }
    ANNOT_annotation& Annotation() { return *OM::TagToTypedPointer<ANNOT_annotation>(Block().GetPreviewObject()); }

    // The annotation will not accept the plane of this method.
    void Refuse(Annot::PlaneBuilder::Method method);

    // On the rectangle of this method.
    bool Click(UICompPlane::OrientationMethod method);

    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView("Trimetric", Math::UprightOrientation({ 1, -1, 1 }));
    ScriptedUser user;

private:
    const char* m_dialogClass;
    const char* m_textField;
};

// A coordinate system that stands askew.
Tag CreateSlope(double height = 0);

// The rectangles on the screen, by method.
std::map<int, Headless::Drawn> AskRectangles();

using Methods = std::vector<int>;
Methods AskShown();

}
