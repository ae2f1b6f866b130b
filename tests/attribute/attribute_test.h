#pragma once

#include "host/dialog/context_menu.h"
#include "host/pmi/attribute/attribute.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

// A user who attaches attributes to a block.
class AttributeTest : public AnnotationTest {
protected:
    // By the last part of its name: "GeneralNote".
    void Open(const std::string& dialog, OM::MethodicObject* object = nullptr);
    void OpenUserDefined(const UString& attributeClass);
    void ChooseType(const UString& attributeClass);

    // The attribute's own, also inside "User Defined", and the path of one of its controls.
    PMIUI::UICompPmiAttribute& Dialog() const;
    std::string Inside(const std::string& control) const;

    // What one of its controls shows.
    UString Read(const std::string& control) const;

    // Places the annotation, applies the dialog if that hasn't, and closes it.
    ANNOT_annotation* Finish();

    // The lines of an annotation, by default of the open dialog's.
    TEXT_lines_s Shown(const ANNOT_annotation* annotation = nullptr) const;

    template <class T> std::size_t Count() const { return OM::AskObjectsOfPart<T>(part).size(); }
};

int CountJournalEntries(const std::string& operation);

}
