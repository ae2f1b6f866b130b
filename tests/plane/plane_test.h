#pragma once

#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "host/annotation/core/plane_builder.h"
#include "host/blocks/placement/principal_plane_selector.h"
#include "host/controls/direction_fields.h"
#include "host/display/temporary_display.h"
#include "tests/support/annotation_test.h"
#include "tests/support/text_dialog.h"

namespace Quor::Tests {

using AnnotUI::UICompPlane;

constexpr const char* planeList = "m_origin/m_plane/m_plane";
constexpr const char* lock = "m_origin/m_plane/m_lockPlane";
constexpr const char* sectionPlane = "m_origin/m_plane/m_sectionPlane";
constexpr const char* projection = "m_origin/m_plane/m_projectOntoPlane";
constexpr const char* alternate = "m_origin/m_plane/m_alternatePlane";
constexpr const char* selector = "m_origin/m_plane/m_planora";

// As the selector counts them.
enum PrincipalPlane { ycZc, xcZc, xcYc };

constexpr int alt = 2;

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

    UICompPlane& Block() { return user.Control<UICompPlane>("m_origin/m_plane"); }
    UI::Comp::Planora& Selector() { return user.Control<UI::Comp::Planora>(selector); }
    UICOMP_coord_system& OwnPlane() { return user.Control<UICOMP_coord_system>("m_origin/m_plane/m_userDefinedCSYS"); }
    bool IsOn(const char* toggle) { return user.Control<UICOMP_toggle>(toggle).ask_value(); }
    Annot::PlaneBuilder& Builder() { return *OM::Cast<Annot::PlaneBuilder>(Block().ask_component()); }
    ANNOT_annotation& Annotation() { return *OM::TagToTypedPointer<ANNOT_annotation>(Block().GetPreviewObject()); }

    // The annotation will not accept the plane of this method.
    void Refuse(Annot::PlaneBuilder::Method method);

    // On the rectangle of this method.
    Outcome Click(UICompPlane::OrientationMethod method, Error::Place caller = Error::Place::current());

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
inline const Methods everyPlane { UICompPlane::xcYcPlane, UICompPlane::xcZcPlane, UICompPlane::ycZcPlane,
    UICompPlane::modelView };
Methods AskShown();

}
