#pragma once

#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "tests/support/annotation_test.h"
#include "tests/support/dimensions.h"
#include "tests/support/menus.h"

namespace Quor::Tests {

using Headless::Reshape;

// Paths that most dimension dialogs have.
constexpr const char *firstObject = "m_firstAssociativity", *secondObject = "m_secondAssociativity";
constexpr const char* measurementMethod = "m_measurement/m_method";

// A pick of a piece of the test's scene.
struct Click {
    const char* selection;
    int piece;
    Math::Point3 point;
    bool snaps = false;
};

// A user who dimensions a plate, on a drawing unless he goes into the model.
class DimensionTest : public SettingsTest {
protected:
    using Texts = std::vector<UString>;

    DimensionTest();

    // "AnnotUI::UICompRadialDimension"
    void Open(const std::string& dialog, OM::MethodicObject* edited = nullptr);
    void WorkInModel();

    AnnotUI::UICompDimensionGlue& Dialog() const;
    bool IsInFocus(const char* path) const;

    // The user clicks the hotspot of a line, and opens its menu.
    GIT_popup_event_s OnLine(AnnotUI::UICompStyle::OnScreenControlType type, int side);

    // Of the open dialog; the text is "none" without one.
    Annot::MeasurementDimension* Live() const;
    std::string LiveText() const;

    std::string TextAt(const Math::Point3& cursor);

    // Places the dimension and closes its dialog.
    Annot::MeasurementDimension* Finish(const Math::Point3& point);

    static Texts TextsInPart();
    static std::ptrdiff_t CountJournalled(const std::string& operation);

    const Tag part, top, sheet;
};

}
