#pragma once

#include <gtest/gtest.h>

#include "host/dialog/context_menu.h"
#include "host/dialog/scripted_user.h"
#include "host/pmi/attribute.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::Tests {

// A user who attaches attributes to a block. Paths start at the attribute's dialog, also inside "User Defined".
class AttributeTest : public ::testing::Test {
protected:
    AttributeTest();

    // By the last part of its name: "GeneralNote".
    bool Open(const std::string& dialog, OM::MethodicObject* object = nullptr);
    bool OpenUserDefined(const UString& attributeClass);
    bool ChooseType(const UString& attributeClass);

    PMIUI::UICompPmiAttribute& Dialog() const;
    template <class T = UICOMP_string> T& Find(const std::string& path) const
    {
        T* control = user.Find<T>(((user.Find("m_attributeDialog") ? "m_attributeDialog/" : "") + path).c_str());
        if (!control)
            throw std::runtime_error("No control " + path);
        return *control;
    }

    // In place of what the field holds, with Enter.
    bool Enter(const std::string& path, const UString& text);
    UString Read(const std::string& path) const;

    bool Associate(Tag object);
    bool PickLeaderEnd(Tag object, const Math::Point3& point);
    bool Place();

    // Places the annotation, applies the dialog if that hasn't, and closes it.
    ANNOT_annotation* Finish();

    // The lines of an annotation, by default of the open dialog's.
    TEXT_lines_s Shown(const ANNOT_annotation* annotation = nullptr) const;

    template <class T> std::size_t Count() const { return OM::AskObjectsOfPart<T>(part).size(); }

    const Tag part;
    const Tag body;
    const Tag face;
    ScriptedUser user;
};

int CountJournalEntries(const std::string& operation);

}
