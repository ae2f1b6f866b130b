/*
 * Lets a test work a symbol dialog by control paths. Open starts the dialog, Find looks up a
 * control in it, and the other helpers pass a user's action to the control found. Most answer
 * whether the action was accepted, so a test can check refusals as well.
 */
#pragma once

#include <gtest/gtest.h>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/annotation/core/annotation_report.h"
#include "host/controls/choice_field.h"
#include "host/controls/selection.h"
#include "host/controls/text_field.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"
#include "tests/support/messages.h"

namespace Quor::Tests {

// A user who puts symbols on a block.
class SymbolTest : public ::testing::Test {
protected:
    // Runs after the members below are initialised, so the part is there before its view.
    SymbolTest() { Headless::CreateView(); }

    // By its name without "Quor::".
    bool Open(const std::string& dialog, OM::MethodicObject* object = nullptr)
    {
        return user.Open(("Quor::" + dialog).c_str(), object);
    }

    // Throws instead of answering null, so callers can use the reference at once and a wrong path
    // shows up by name.
    template <class T = UICOMP_string> T& Find(const std::string& path) const
    {
        T* control = user.Find<T>(path.c_str());
        if (!control)
            throw std::runtime_error("No control " + path);
        return *control;
    }

    // In place of what the field holds, with Enter.
    bool Enter(const char* path, const UString& text) const
    {
        // Enter is pressed only if the text was accepted. The field is looked up again for it, in
        // case typing has replaced the control.
        return Find<UICOMP_typed_field>(path).user_type(text) && Find<UICOMP_typed_field>(path).user_enter();
    }

    bool Choose(const char* path, int option) const { return Find<UICOMP_enum>(path).user_choose(option); }
    bool Pick(const char* path, Tag object) const
    {
        return Find<UICOMP_selection>(path).user_pick({ .object = object });
    }
    // Throws for a control that doesn't exist; false means it exists but is inactive.
    bool IsShown(const std::string& path) const { return Find<UICOMP>(path).IsActive(); }

    bool ChangeSetting(const char* name, const Property::Value& value) const
    {
        return Find<AnnotUI::UICompStyle>("m_style").UserChangeSetting(name, value);
    }

    // Of the open dialog.
    ANNOT_annotation* Preview() const { return static_cast<AnnotUI::UICompGlue*>(user.AskDialog())->GetAnnotation(); }

    // Answers the newest annotation from before the click, which may apply the dialog.
    ANNOT_annotation* Place(const Math::Point3& point = { 90, 70, 0 }) const
    {
        // Read before the click, since the dialog may then show its next annotation. A refused
        // pick fails the test but still answers this one.
        ANNOT_annotation* placed = Preview();
        EXPECT_TRUE(Find<UICOMP_selection>("m_origin/m_origin").user_pick({ .point = point }));
        return placed;
    }

    const Tag part = Headless::CreatePart("bracket");
    // Only the first face of the box is kept, as a target for picks.
    const Tag face = Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 60, 40, 20 })).front();
    const Tag edge = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
    ScriptedUser user;
};

}
