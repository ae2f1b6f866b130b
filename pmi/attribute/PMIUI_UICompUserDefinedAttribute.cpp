/*
 * Offers the user-defined attribute classes of the work part as types and passes popup, focus and
 * apply calls on to an inner dialog made for the chosen class. Choosing another type does not swap
 * the inner dialog: type_changed notes the choice in the session state and asks for a rebuild, and
 * the init of the new dialog reads it back. That state holds the names and the choice, so the
 * names must be listed before a type is taken. The inner dialog may be absent, and each use here
 * tests for it.
 */
#include "pmi/attribute/PMIUI_UICompUserDefinedAttribute.h"

#include "host/controls/type_chooser.h"
#include "host/dialog/framework.h"
#include "host/part/part_context.h"
#include "host/system/localisation.h"
#include "host/system/reset.h"
#include "pmi/attribute/PMIUI_UICompPmiUserDefined.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompUserDefinedAttribute" };

// What outlasts the dialog, which is built again for each type.
struct Types {
    std::vector<UString> names;
    int chosen = 0;
    // Set between type_changed and the next init; it tells a choice just made from one left over
    // from an earlier opening.
    bool hasChanged = false;

    int GetCount() const { return static_cast<int>(names.size()); }
    bool Has(int type) const { return type >= 0 && type < GetCount(); }
};

System::SessionState<Types> s_types;

}

void UICompUserDefinedAttribute::init(OM::MethodicObject* object)
{
    Base::init(object);
    // With an existing object no types are listed and no inner dialog is made.
    if (object)
        return;
    AddUserDefinedTypes();
    if (s_types->names.empty())
        return;
    ask_types_block()->set_title("User Defined Type");
    ask_types_block()->SetTranslated(false);
    // The index is valid only after AddUserDefinedTypes, and create_tree comes last so that the
    // inner dialog already exists.
    m_attributeDialog = GetAttributeDialogFromDfaFile(nullptr, s_types->names[TakeChosenType()]);
    create_tree(nullptr, false);
}

void UICompUserDefinedAttribute::AddUserDefinedTypes()
{
    constexpr int filter = 2;
    s_types->names = SMSP_ATT_ask_available_product_attributes(filter, false, CONTEXT_ask_work_part());
}

// The type that the user has just changed to, else the one that the block remembers, as long as there is such a type.
int UICompUserDefinedAttribute::TakeChosenType()
{
    const int remembered = ask_types_block()->ask_value();
    // Both are cleared before the range check, so that after a throw the next opening falls back
    // on the remembered type.
    const int changedTo = std::exchange(s_types->chosen, 0);
    // With three types, a change to 2 gives 2. Without a change, a remembered 1 gives 1, but a
    // remembered 5 gives 0.
    const int type = std::exchange(s_types->hasChanged, false) ? changedTo : s_types->Has(remembered) ? remembered : 0;
    if (!s_types->Has(type))
        OM::ThrowIndexOutOfRange(type, 0, s_types->GetCount());
    s_types->chosen = type;
    return type;
}

UICompPmiAttribute* UICompUserDefinedAttribute::GetAttributeDialogFromDfaFile(
    OM::MethodicObject* annotation, const UString& className)
{
    const auto create =
        AttributeDialogRegistrant::Find(SMSP::GetPMISystemDfaFileNameFromUserDefinedDfaFileName(className));
    // The registry is asked first, under the system file name; a class without a registered
    // factory gets the general dialog.
    return create ? create(annotation, className, true)
                  : UICompPmiUserDefinedFactory::Create(annotation, className, true);
}

void UICompUserDefinedAttribute::set_default_configuration()
{
    set_title("User Defined");
    if (m_attributeDialog)
        m_attributeDialog->SetSettingsTitle(Localize("BaseClassUserDefinedSettingsTitle", "User Defined PMI Settings",
            "PMI:Specialized->User Defined->MB3->Settings"));
}

void UICompUserDefinedAttribute::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    m_postProcessFlag = true;
    // The rebuilt block has to show the type whose inner dialog was made; a type_changed call for
    // this same value returns early.
    if (m_attributeDialog && s_types->Has(s_types->chosen))
        ask_types_block()->set_value(s_types->chosen);
}

int UICompUserDefinedAttribute::ask_num_types() { return s_types->GetCount(); }

int UICompUserDefinedAttribute::ask_types(
    int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons)
{
    for (const UString& name : s_types->names) {
        // This dialog stands behind each name, and the empty icon keeps the three lists equally
        // long.
        components.push_back(this);
        names.push_back(name);
        icons.emplace_back();
    }
    return start + s_types->GetCount();
}

void UICompUserDefinedAttribute::type_changed(int type)
{
    if (!m_postProcessFlag || type == s_types->chosen)
        return;
    // The handler keeps a copy of the state, so it must be added before the two assignments below
    // for an undo to restore the former type.
    OM::UndoLog::AddHandler([former = *s_types] { *s_types = former; });
    s_types->hasChanged = true;
    s_types->chosen = type;
    reset_memory_properties();
    ask_framework()->RebuildDialog(this);
}

int UICompUserDefinedAttribute::ask_num_popup_items(GIT_popup_event_s* event)
{
    return m_attributeDialog ? m_attributeDialog->ask_num_popup_items(event) : 0;
}

int UICompUserDefinedAttribute::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    return m_attributeDialog ? m_attributeDialog->ask_popup_items(event, items) : 0;
}

UIFW_observer_owner* UICompUserDefinedAttribute::ask_default_focus()
{
    return m_attributeDialog ? m_attributeDialog->ask_default_focus() : nullptr;
}

int UICompUserDefinedAttribute::on_apply()
{
    const int code = m_attributeDialog ? m_attributeDialog->on_apply() : 0;
    // An error from the inner dialog ends the apply before the base class takes part.
    return code ? code : Base::on_apply();
}

}
