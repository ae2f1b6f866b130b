#pragma once

#include <gtest/gtest.h>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_report.h"
#include "host/annotation/core/test_controls.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/selection.h"
#include "host/dialog/scripted_user.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/part/parts.h"
#include "tests/support/messages.h"
#include "tests/support/text_annotation.h"
#include "tests/support/text_dialog.h"

namespace Quor::Tests {

// A text that one click places and applies.
class OneClickDialog : public TextDialog {
    OM_CLASS(OneClickDialog, TextDialog)
public:
    void init(OM::MethodicObject* object) override;
};

// Takes the code of its validation from the test.
class ValidatingDialog : public TextDialog {
    OM_CLASS(ValidatingDialog, TextDialog)
public:
    int code = 0;
    bool showsError = true;

protected:
    Validation PrePlacementValidation(bool) override { return { code, showsError }; }
};

constexpr const char* pmiTextDialog = "Quor::Tests::PmiTextDialog";

TEXT_lines_s TextOf(const ANNOT_annotation& annotation);

std::vector<Tag> ObjectsOf(const ANNOT_annotation& annotation);

// A text of the 3D model.
ANNOT_annotation* CreatePmi(const std::vector<Tag>& objects, const Math::Point3& origin = {}, double angle = 0);

class AnnotationDialog : public ::testing::Test {
protected:
    template <class Class> Class& Open(OM::MethodicObject* object = nullptr)
    {
        return *static_cast<Class*>(user.Open(OM_ask_class_name(Class::ThisClassId), object));
    }

    // Replaces the text; false when the dialog refuses it.
    bool Type(const char* text);
    bool Place(const Math::Point3& point);

    // Ends the selected leader on the object.
    bool PointAt(Tag object);

    UICOMP_selection& Objects() { return *user.Find<UICOMP_selection>("m_associatedObjects/m_orvoobjects"); }
    AnnotUI::UICompGlue& Dialog() { return static_cast<AnnotUI::UICompGlue&>(*user.AskDialog()); }

    const Tag part = Headless::CreatePart("bracket");
    const Tag view = Headless::CreateView();
    const std::vector<Tag> faces = Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 30, 30, 30 }));
    ScriptedUser user;
};

}
