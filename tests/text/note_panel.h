#pragma once

#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/blocks/text/text_entry_block.h"
#include "host/dialog/scripted_user.h"

// A dialog with the text of a note and a remark, bound to a builder.
namespace Quor::Tests {

class NotePanelBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(NotePanelBuilder, JAX_BASE_BUILDER)
public:
    PART(Annot::TextWithSymbolsBuilder, Text);
    VALUE(UString, Remark);

    NotePanelBuilder() { m_Text = OM::NewObject<Annot::TextWithSymbolsBuilder>(); }
    int Commit() override { return 0; }
};

class NotePanel : public UICOMP {
    OM_CLASS(NotePanel, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    OM::UpdateResult update() override;

    int m_updates = 0;
    OM_CHILD(AnnotUI::UICompTextWithSymbols, m_text);
    OM_CHILD(AnnotUI::UICompTextEntry, m_remark);
};

// The open panel, or another dialog with such a text, as its user sees it.
struct NoteUser : ScriptedUser {
    explicit NoteUser(const char* dialog = "Quor::Tests::NotePanel", const char* textBlock = "m_text",
        OM::MethodicObject* object = nullptr, void* initializationData = nullptr);

    // The text of the field, with its cursor or selection marked as in a MarkedText.
    void Start(const char* marked);
    std::string Read() const;

    // Shows the palette of the button first.
    void Press(const char* button);

    // Numbers of those that the user can choose: "015".
    std::string AskCategories() const;

    TEXT_lines_s AskBuilderText() const { return Block()->GetTextBuilder()->GetText(); }

    // Other ones after an apply.
    AnnotUI::UICompTextWithSymbols* Block() const { return Find<AnnotUI::UICompTextWithSymbols>(m_textBlock); }
    UICOMP_multiline_string* Field() const { return Block()->GetDefaultKeyboardFocusComponent(); }
    template <class T = UICOMP> T* Child(const std::string& member) const
    {
        return Find<T>((m_textBlock + ("/" + member)).c_str());
    }

private:
    const char* m_textBlock;
};

// Texts of the messages since the last call.
std::vector<UString> TakeMessages();

}
