/*
 * Sets up the text block, its builder and the properties it offers to dialogs. In init the block
 * makes a private builder if the dialog bound none, then builds its tree for the builder that
 * GetTextBuilder gives. Of the plain field and the formatted editor only one is created, and later
 * code reaches it through GetDefaultKeyboardFocusComponent. A refresh, an undo or another builder
 * can change the text without typing, so each of them ends in ReviewText.
 */
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"

#include "common/symbol_browser.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/dialog/named_properties.h"
#include "host/drawing/sheets.h"
#include "host/interfaces/annotation_text.h"
#include "host/part/customer_defaults.h"
#include "host/part/part_context.h"
#include "host/system/localisation.h"
#include "host/system/main_window.h"

namespace Quor::AnnotUI {

// Life

void UICompTextWithSymbols::init(OM::MethodicObject* object)
{
    Base::init(object);
    m_keystrokeObserver = OM::NewObject<KeystrokeObserver>();
    if (!GetTextBuilder()) {
        auto* builder = OM::NewObject<Annot::TextWithSymbolsBuilder>();
        builder->isPrivate = true;
        builder->SetOwningPart(CONTEXT_ask_work_part());
        builder->SetText({ nat110("Enter Text") });
        SetBuilder(builder);
        // Remembering its own builder makes HasBuilderOfDialog false, so that work on this private
        // text isn't journalled.
        m_textWithSymbolsBuilder = builder;
    }
    create_tree(GetTextBuilder(), true);
    m_isSheetZoneVisible =
        APP_is_drawing_application() && Drawing::ExistsInLayout(Part::Context::GetActiveRootPartTag());
}

// Returning null leaves the block without that child. Once the plain field exists, the formatted
// editor is refused even if IsValidForWYSIWYG would allow it by then.
UICOMP* UICompTextWithSymbols::create_child_component(const OM::AttributeId& key)
{
    if (constexpr int height = 100; key == m_reuseLibraryBrowserAttId)
        return CreateSymbolBrowser(height);

    // One of the two fields, for good. The plain one is asked for first.
    if ((key == m_textAttId && (m_wysiwygText || IsValidForWYSIWYG())) || (key == m_wysiwygTextAttId && m_text))
        return nullptr;
    return Base::create_child_component(key);
}

const char* UICompTextWithSymbols::ask_property_name_by_attribute(const OM::AttributeId& key)
{
    // Ties the formatted editor to the "Text" property of the builder, whatever name the base
    // class would give for it.
    return key == m_wysiwygTextAttId ? "Text" : Base::ask_property_name_by_attribute(key);
}

void UICompTextWithSymbols::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    UI::FW::SetStlVectorProperty(m_customSymbolList, "Column widths", { 100, 100 });
    // The customer default counts from 1, the choices from 0.
    m_symbolPreferences->set_value(PMAN_ask_int("Drafting_AECustomSymbolPreferences") - 1);
    const int standard = Annot::GlobalPreference::GetGdtStandard();
    // Relies on the order of GdtStandard, whose values run from 0 to 4. A default of 5, for
    // instance, shows as standardNone.
    const bool isOffered = standard >= standardAnsi1982 && standard <= standardAsme2009;
    m_standard->set_value(isOffered ? standard : standardNone);
    UpdateFromGdtStandard();
}

void UICompTextWithSymbols::dialog_post_constructor(DLG_cb_data_s*)
{
    ApplyDisablingLogic();
    UpdateCustomSymbolList();
}

void UICompTextWithSymbols::refresh_dialog()
{
    Base::refresh_dialog();
    ReviewText();
}

void UICompTextWithSymbols::on_undo() { ReviewText(); }

void UICompTextWithSymbols::ConfigureTextField()
{
    // Goes to whichever of the two fields was created, so the children must exist before this
    // runs.
    GetDefaultKeyboardFocusComponent()->SetKeystrokeObserver(m_keystrokeObserver);
    SetNumberOfVisibleLines(m_numberOfLines);
    if (m_wysiwygText) {
        UI::FW::SetIntProperty(m_wysiwygText, "PresentationStyle", 2);
        // The block itself supplies the editor's HTML, context menus and tooltips and receives its
        // accelerators.
        m_wysiwygText->SetHtmlGenerator(this);
        m_wysiwygText->SetContextMenuSource(this);
        m_wysiwygText->SetBalloonToolTipSource(this);
        m_wysiwygText->SetAcceleratorObserver(this);
    }
}

// Properties

void UICompTextWithSymbols::SetNumberOfVisibleLines(int lines)
{
    // Kept as well as passed on, because the property is read from here and ConfigureTextField
    // applies it again.
    m_numberOfLines = lines;
    UI::FW::SetIntProperty(GetDefaultKeyboardFocusComponent(), "Height", lines);
}

void UICompTextWithSymbols::SetOffersFullEditor(bool isFull)
{
    // The property says the opposite of the member, here and where the table reads it.
    m_isDialogLite = !isFull;
    ApplyDisablingLogic();
}

using Block = UICompTextWithSymbols;
using Named = BlockProperty<Block>;

// Both ask_properties and set_property work from this table, so an entry here is enough to list a
// property and to set it. Those with Write go through a setter that also updates the dialog; Store
// only changes the member.
const Named UICompTextWithSymbols::s_properties[] = {
    { "TextEditor", Property::TakenOver, [](const Block& block) { return Property::Value(!block.m_isDialogLite); },
        Named::Write<&Block::SetOffersFullEditor> },
    { "EmptyStringsAllowed", Property::TakenOver, Named::Read<&Block::m_emptyStringsPermitted>,
        Named::Store<&Block::m_emptyStringsPermitted> },
    { "NumberOfVisibleLines", Property::TakenOver, Named::Read<&Block::m_numberOfLines>,
        Named::Write<&Block::SetNumberOfVisibleLines> },
};

void UICompTextWithSymbols::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    ListProperties(s_properties, *this, list);
}

void UICompTextWithSymbols::set_property(const Property::Value* value)
{
    // The block's own table comes first, and the base class gets only the properties that it
    // doesn't know.
    if (!SetProperty(s_properties, *this, *value))
        Base::set_property(value);
}

// Builder

Annot::TextWithSymbolsBuilder* UICompTextWithSymbols::GetTextBuilder() const
{
    // The cast gives null for no component or one of another type. With no builder remembered
    // either, the result is null, which is how init finds that it must create one.
    auto* bound = OM::Cast<Annot::TextWithSymbolsBuilder>(ask_component());
    return bound ? bound : m_textWithSymbolsBuilder;
}

void UICompTextWithSymbols::SetTextWithSymbolsBuilder(Annot::TextWithSymbolsBuilder* builder)
{
    m_textWithSymbolsBuilder = builder;
    // The tree is built again before the review, so that ReviewText judges the text of the builder
    // now in use.
    create_tree(GetTextBuilder(), true);
    ReviewText();
}

JA::TextWithSymbolsBuilder* UICompTextWithSymbols::GetTextInterface() const
{
    return &JournalledIf<JA::TextWithSymbolsBuilder>(HasBuilderOfDialog());
}

}
