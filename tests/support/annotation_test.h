#pragma once

#include <gtest/gtest.h>

#include "host/annotation/core/annotation_report.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/selection.h"
#include "host/controls/text_field.h"
#include "host/controls/toggles.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"
#include "tests/support/messages.h"

namespace Quor::Tests {

// Paths that most annotation dialogs have.
constexpr const char* location = "m_origin/m_origin";
constexpr const char* leaderList = "m_leader/m_leaders";
constexpr const char* leaderEnd = "m_leader/m_leaders/m_rows[0]/m_leader";
constexpr const char* leaderType = "m_leader/m_leaders/m_rows[0]/m_terminatorType";
constexpr const char* associatedObjects = "m_associatedObjects/m_orvoobjects";
constexpr const char* noteText = "m_text/m_textblock/m_text";

// A user with a dialog that has settings.
class SettingsTest : public ::testing::Test {
protected:
    void ChangeSetting(const char* name, const Property::Value& value) const;

    ScriptedUser user;
};

// A user who annotates a block.
class AnnotationTest : public SettingsTest {
protected:
    // Of the open dialog; none while nothing can be shown.
    ANNOT_annotation* Preview() const;

    // Answers what was placed. The click applies most dialogs, which then go on with the next annotation.
    ANNOT_annotation* Place(const Math::Point3& point = { 90, 70, 0 });

    // The same, and closes the dialog.
    ANNOT_annotation* Finish(const Math::Point3& point = { 90, 70, 0 });

    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    const Tag body = Headless::CreateBox({ 0, 0, 0 }, { 60, 40, 20 });
    const Tag face = Headless::FacesOf(body).front();
    const Tag edge = Headless::CreateLine({ 0, 0, 0 }, { 100, 0, 0 });
};

}
