#include "annotation/text/AnnotUI_UICompTextEditor.h"

#include <algorithm>

#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/part/customer_defaults.h"

namespace Quor::AnnotUI {

void UICompTextEditor::SetInitializationData(void* data)
{
    if (data)
        m_contextString = *static_cast<const UString*>(data);
}

void UICompTextEditor::init(OM::MethodicObject* object)
{
    Base::init(object);
    ask_command()->KeepInitializationData(std::make_shared<UString>(m_contextString.Get()));
    m_dataObject = OM::Cast<Pmi::TextEditorData>(object);
    create_tree(nullptr, m_dataObject != nullptr);
}

const char* UICompTextEditor::ask_memory_token()
{
    return STR_intern(std::string(m_contextString->utf8_str()) + Base::ask_memory_token());
}

void UICompTextEditor::set_default_configuration()
{
    Base::set_default_configuration();
    set_title("Text");
    if (m_dataObject && TAG_ask_pointer_of_tag(m_dataObject->contents->annotation))
        set_cue(m_dataObject->contents->cue);

    m_settingsGroup->set_title("Settings");
    m_settingsGroup->set_members({ m_appearanceGroup });
    m_appearanceGroup->set_title("Appearance");
    m_appearanceGroup->set_members({ m_verticalText, m_slantAngle, m_boldThickness });
    m_slantAngle->set_title("Slant Angle");
    m_slantAngle->set_icon("italic");
    m_boldThickness->set_title("Bold Thickness");
    m_boldThickness->set_titles({ "##02Medium", "##09Thick" });
    m_verticalText->set_visibility(false);
}

void UICompTextEditor::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    m_settingsGroup->set_group_expanded_state(false);
    m_appearanceGroup->set_group_expanded_state(false);
    m_verticalText->set_value(PMAN_ask_int("Drafting_AEverticalText") == 1);
    TakeStyleFromCustomerDefaults();
}

void UICompTextEditor::dialog_post_constructor(DLG_cb_data_s*)
{
    m_text->GetTextWithSymbolsObject()->SetCursorLocation(1);
    if (m_dataObject) {
        const Pmi::TextEditorData::Contents& data = m_dataObject->contents;
        m_text->GetTextWithSymbolsObject()->SetAnnotationObject(data.annotation);
        m_text->SetLettering(data.font, data.isBold, data.isItalic);
        m_text->SetSymbolCategoryVisibility(data.showsSymbolCategory);
        if (!data.strings.empty())
            m_text->GetTextWithSymbolsObject()->PopulateBuilderForSpawnedDialog(data.strings);
        m_text->ShowFormattingAtCursor();
    }
    if (UIFW_ask_uifw()->BeforeInitialTransaction(this))
        TakeStyleFromCustomerDefaults();
    HandStyleToText();
}

void UICompTextEditor::TakeStyleFromCustomerDefaults()
{
    m_slantAngle->set_value(PMAN_ask_real("Drafting_AEitalic"));
    m_boldThickness->set_value(std::clamp(PMAN_ask_int("Drafting_AEbold") - 1, 0, 1));
}

void UICompTextEditor::HandStyleToText()
{
    m_text->SetSlantAngle(m_slantAngle->ask_value());
    m_text->SetBoldThickness(m_boldThickness->ask_value());
}

OM::UpdateResult UICompTextEditor::update()
{
    HandStyleToText();
    return OM::UpdateResult::tellOwner;
}

// As they stand: the custom symbols in them belong to the caller's text.
int UICompTextEditor::on_apply()
{
    if (m_dataObject)
        m_dataObject->contents.Edit().strings = m_text->GetTextWithSymbolsObject()->GetUncommittedText();
    return Base::on_apply();
}

}
