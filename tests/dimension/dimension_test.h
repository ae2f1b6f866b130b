#pragma once

#include <gtest/gtest.h>

#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "host/dialog/scripted_user.h"
#include "host/geometry/shapes.h"
#include "tests/support/dimensions.h"
#include "tests/support/messages.h"

namespace Quor::Tests {

using Headless::Reshape;

// A user who dimensions a plate, on a drawing unless he goes into the model.
class DimensionTest : public ::testing::Test {
protected:
    using Texts = std::vector<UString>;

    DimensionTest();

    // "AnnotUI::UICompRadialDimension"
    void Open(const std::string& dialog, OM::MethodicObject* edited = nullptr);
    void WorkInModel();

    AnnotUI::UICompDimensionGlue& Dialog() const;
    UICOMP_selection& Selection(const char* path) const { return *user.Find<UICOMP_selection>(path); }

    bool Pick(const char* selection, Tag object, const Math::Point3& point = {});
    bool PickFirst(Tag object, const Math::Point3& point = {}) { return Pick("m_firstAssociativity", object, point); }
    bool Snap(const char* selection, const Math::Point3& point);
    bool Press(const char* button);
    bool IsInFocus(const char* path) const;
    bool Switch(const char* toggle, bool on);
    bool ChooseMethod(int method);

    Texts ListMenu(const GIT_popup_event_s& event = {});
    bool ChooseFromMenu(const std::string& label, const GIT_popup_event_s& event = {});

    // The user clicks the hotspot of a line, and opens its menu.
    GIT_popup_event_s OnLine(AnnotUI::UICompStyle::OnScreenControlType type, int side, const Math::Point3& point = {});

    // Of the open dialog; the text is "none" without one.
    Annot::MeasurementDimension* Live() const;
    std::string LiveText() const;

    std::string TextAt(const Math::Point3& cursor);

    // Places the dimension and closes its dialog.
    Annot::MeasurementDimension* Finish(const Math::Point3& point);

    static Texts TextsInPart();
    static std::ptrdiff_t CountJournalled(const std::string& operation);

    const Tag part, top, sheet;
    ScriptedUser user;
};

}
