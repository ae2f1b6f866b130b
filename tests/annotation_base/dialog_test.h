/*
 * Gives the tests of annotation dialogs their fixture, two text dialogs with changed behaviour,
 * and functions that make or read annotations. Dialog() and Objects() look up the open dialog at
 * each call, so they need one to be open.
 */
#pragma once

#include "host/annotation/core/annotation_object.h"
#include "tests/support/annotation_test.h"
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
    // Reads both fields at each call, so a test can change them while the dialog is open.
    Validation PrePlacementValidation(bool) override { return { code, showsError }; }
};

constexpr const char* pmiTextDialog = "Quor::Tests::PmiTextDialog";

TEXT_lines_s TextOf(const ANNOT_annotation& annotation);

std::vector<Tag> ObjectsOf(const ANNOT_annotation& annotation);

// A text of the 3D model.
ANNOT_annotation* CreatePmi(const std::vector<Tag>& objects, const Math::Point3& origin = {}, double angle = 0);

class AnnotationDialog : public AnnotationTest {
protected:
    template <class Class> Class& Open(OM::MethodicObject* object = nullptr)
    {
        // The cast is unchecked; it holds because the dialog is opened by the name of this very
        // class.
        return *static_cast<Class*>(user.Open(OM_ask_class_name(Class::ThisClassId), object));
    }

    UICOMP_selection& Objects() { return user.Control<UICOMP_selection>(associatedObjects); }
    AnnotUI::UICompGlue& Dialog() { return static_cast<AnnotUI::UICompGlue&>(*user.AskDialog()); }

    const std::vector<Tag> faces = Headless::FacesOf(body);
};

}
