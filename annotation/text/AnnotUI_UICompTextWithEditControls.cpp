#include "annotation/text/AnnotUI_UICompTextWithEditControls.h"

#include <algorithm>

#include "host/annotation/text/text_translator.h"
#include "host/blocks/text/text_cursor_positions.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/part/customer_defaults.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"

namespace Quor::AnnotUI {

using UI::FW::SetIntProperty;
using UI::FW::SetLogicalProperty;

namespace {

// Old texts of tables and title blocks hold such references, which notes can't show.
bool HoldsForeignReference(const UString& text)
{
    return text.find("<!KEY=", 0) != UString::npos || text.find("<W!", 0) != UString::npos;
}

}

// Life

void UICompTextWithEditControls::init(OM::MethodicObject* object)
{
    Base::init(object);
    if (const auto* builder = OM::Cast<Annot::TextWithEditControlsBuilder>(object))
        m_isInEditMode = builder->GetEditMode();
    create_tree(object, true);
}

void UICompTextWithEditControls::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    UI::FW::ServiceManager* services = UIFW_ask_uifw()->AskServiceManager();
    inUse ? services->RegisterService(this) : services->RemoveService(this);
}

void UICompTextWithEditControls::set_data_from_customer_default(PART_units units)
{
    constexpr int fewestLines = 6;
    m_editText->set_group_expanded_state(false);
    SetIntProperty(m_textblock, "NumberOfVisibleLines", std::max(PMAN_ask_int("Drafting_AErows"), fewestLines));
    Base::set_data_from_customer_default(units);
}

void UICompTextWithEditControls::dialog_post_constructor(DLG_cb_data_s*)
{
    TEXT_lines_s lines = m_textblock->GetUncommittedText();
    const bool isUsable = !HoldsForeignReference(TEXT_join_lines(lines)) && m_textblock->PreprocessText(lines);
    if (!m_isInEditMode && !isUsable)
        m_textblock->SetText({ nat110("Enter Text") });
    if (!ask_ui_options()->Is(UIFW_options::editMode))
        m_textblock->SelectText(0, TEXT_join_lines(m_textblock->GetUncommittedText()).length());

    UpdateFontOnShortcutPalette();
    ShowFormattingAtCursor();
    if (m_textblock->IsWYSIWYGTextEditorAvailable()) {
        m_font->SetFontListType(Annot::Font::standardFonts);
        SetEditTextGroupVisibility(false);
    }
}

// Layout

void UICompTextWithEditControls::set_default_configuration()
{
    Base::set_default_configuration();
    set_title("TextWithEditControls");
    ConfigureGroups();
    ConfigureButtons();
    ConfigureFont();
    ConfigureCharacterSizes();
    SetIntProperty(m_textblock, "NumberOfVisibleLines", PMAN_ask_int("Drafting_AErows"));
    m_textblock->SetCursorChangedObserver(&m_cursorObserver);
    m_textblock->SetWYSIWYGCursorPositionObserver(this);
    ask_ui_options()->Set(UIFW_options::textEditor, true);
}

void UICompTextWithEditControls::ConfigureGroups()
{
    struct Group {
        UICOMP_group* group;
        const char* title;
        std::vector<UICOMP*> members;
        int columns = 1;
        bool isExpanded = false;
    };
    const Group groups[] = {
        { m_textGroup, "Text Input", { m_editText, m_formattingGroup, m_textblock, m_importExport }, 1, true },
        { m_editText, "Edit Text", { m_clear, m_cut, m_copy, m_paste, m_deleteTextAttribute, m_selectNextSymbol }, 6 },
        { m_formattingGroup, "Formatting", { m_fontGroup, m_boldItalicGroup } },
        { m_fontGroup, "", { m_font, m_scaleFactor }, 1, true },
        { m_boldItalicGroup, "",
            { m_bold, m_italic, m_underline, m_overline, m_superscript, m_subscript, m_shortcutPalette }, 7, true },
        { m_importExport, "Import/Export", { m_insertTextFromFile, m_saveAs } },
        { m_settingsGroup, "Settings", {}, 1, true },
    };
    for (const Group& row : groups) {
        row.group->set_title(row.title);
        row.group->set_members(row.members);
        row.group->set_group_expanded_state(row.isExpanded);
        SetIntProperty(row.group, "Column", row.columns);
    }
    SetLogicalProperty(m_editText, "Group", true);
    for (UICOMP_group* group : std::initializer_list<UICOMP_group*> { m_fontGroup, m_boldItalicGroup }) {
        SetLogicalProperty(group, "Group", false);
        group->ask_dialog_layout()->set_left_attachment(nullptr);
        group->ask_dialog_layout()->set_right_attachment(nullptr);
    }
    m_boldItalicGroup->ask_dialog_layout()->set_top_attachment(m_fontGroup);
}

void UICompTextWithEditControls::ConfigureButtons()
{
    struct Button {
        UICOMP* button;
        const char* title;
        const char* icon;
        const char* tooltip = title;
    };
    const Button buttons[] = {
        { m_clear, "Clear", "clear" },
        { m_cut, "##10Cut", "cut", "##11Cut" },
        { m_copy, "Copy", "copy" },
        { m_paste, "Paste", "paste" },
        { m_deleteTextAttribute, "Delete Text Attribute", "deletetextattr" },
        { m_selectNextSymbol, "Select Next Symbol", "nextsymbol" },
        { m_bold, "Bold", "bold" },
        { m_italic, "Italic", "italic" },
        { m_underline, "Underline", "underline" },
        { m_overline, "Overline", "overline" },
        { m_superscript, "Superscript", "superscript" },
        { m_subscript, "Subscript", "subscript" },
        { m_insertTextFromFile, "Insert Text from File", "insertfromtextfile", "Insert Text From File" },
        { m_saveAs, "Save Note As Text File", "filesaveas", "Save As" },
    };
    for (const Button& row : buttons) {
        row.button->set_title(row.title);
        row.button->set_icon(row.icon);
        row.button->SetTooltipText(row.tooltip);
        SetLogicalProperty(row.button, "HQBitmap", true);
    }

    UICOMP* former = nullptr;
    for (UICOMP* control : m_boldItalicGroup->ask_members()) {
        control->ask_dialog_layout()->set_top_attachment(nullptr);
        if (former)
            control->ask_dialog_layout()->set_left_attachment(former);
        if (control != m_shortcutPalette)
            SetLogicalProperty(control, "BitmapOnly", true);
        former = control;
    }
}

// Reactions

OM::UpdateResult UICompTextWithEditControls::update()
{
    using Block = UICompTextWithEditControls;
    struct Reaction {
        const OM::AttributeId* control;
        void (*react)(Block& block);
    };
    static constexpr Reaction reactions[] = {
        { &m_clearAttId, [](Block& block) { block.Clear(); } },
        { &m_cutAttId, [](Block& block) { block.m_textblock->Cut(); } },
        { &m_pasteAttId, [](Block& block) { block.m_textblock->Paste(); } },
        { &m_copyAttId, [](Block& block) { block.m_textblock->Copy(); } },
        { &m_deleteTextAttributeAttId, [](Block& block) { block.DeleteTextAttribute(); } },
        { &m_selectNextSymbolAttId, [](Block& block) { block.SelectNextSymbol(); } },
        { &m_boldAttId, [](Block& block) { block.FormatBold(); } },
        { &m_italicAttId, [](Block& block) { block.FormatItalic(); } },
        { &m_underlineAttId, [](Block& block) { block.FormatBetween("<U>", TC_PARSE_underline); } },
        { &m_overlineAttId, [](Block& block) { block.FormatBetween("<A>", TC_PARSE_overline); } },
        { &m_superscriptAttId, [](Block& block) { block.FormatBetween("<H>", TC_PARSE_superscript); } },
        { &m_subscriptAttId, [](Block& block) { block.FormatBetween("<L>", TC_PARSE_subscript); } },
        { &m_fontAttId, [](Block& block) { block.FormatFont(); } },
        { &m_scaleFactorAttId, [](Block& block) { block.FormatCharacterSize(); } },
        { &m_insertTextFromFileAttId, [](Block& block) { block.InsertTextFromFile(); } },
        { &m_saveAsAttId, [](Block& block) { block.SaveTextAs(); } },
        { &m_shortcutPaletteAttId, [](Block& block) { block.InsertShortcutSymbol(); } },
    };
    const auto* reaction =
        std::ranges::find_if(reactions, [this](const Reaction& row) { return ask_child(*row.control)->HasChanged(); });
    if (reaction != std::end(reactions)) {
        reaction->react(*this);
        UIFW_ask_uifw()->RecordEvent(m_textblock, UIFW_EVENT_changed);
    }

    const Annot::TextWithSymbolsBuilder* builder = m_textblock->GetTextBuilder();
    if (builder && !builder->GetTextValid())
        UIFW_ask_uifw()->error(this, 0, nat110("Invalid annotation specified in entry field."));
    return OM::UpdateResult::tellOwner;
}

void UICompTextWithEditControls::Clear()
{
    m_textblock->ClearAllText();
    mtStatusArea(nat110("No text in editor"));
}

void UICompTextWithEditControls::keyboard_focus_notify(OM::Object* object, bool gained)
{
    Base::keyboard_focus_notify(object, gained);
    const bool isOpening = !ask_command()->IsSetUp();
    const UICOMP* field = m_textblock->GetDefaultKeyboardFocusComponent();
    if (!gained || object != field || !isOpening || !ask_ui_options()->Is(UIFW_options::editMode))
        return;
    m_textblock->SetCursorLocation(TEXT_join_lines(m_textblock->GetUncommittedText()).length());
    m_textblock->ShowCursor();
}

void UICompTextWithEditControls::PreUpdate(const std::vector<OM::Object*>& changed)
{
    const auto isInBlock = [this](OM::Object* object) {
        return std::ranges::count(UIFW_ask_uifw()->AskOwnerChain(object), this) > 0;
    };
    if (m_shortcutPalette->GetMoreSymbols() && std::ranges::none_of(changed, isInBlock))
        m_shortcutPalette->CloseMoreSymbolsDialog();
}

// What dialogs set

void UICompTextWithEditControls::SetSlantAngle(double angle)
{
    m_slantAngleValue = angle;
    m_textblock->SetSlantAngle(angle);
}

void UICompTextWithEditControls::SetBoldThickness(int thickness)
{
    m_boldThicknessValue = thickness;
    m_textblock->SetBoldThickness(thickness);
}

void UICompTextWithEditControls::SetLettering(int font, bool isBold, bool isItalic)
{
    m_textFontIndex = font;
    m_textBoldFlag = isBold;
    m_textItalicFlag = isItalic;
}

void UICompTextWithEditControls::SetEditTextGroupVisibility(bool visible) { m_editText->set_visibility(visible); }

void UICompTextWithEditControls::SetFormattingGroupVisibility(bool visible)
{
    m_formattingGroup->set_visibility(visible);
}

void UICompTextWithEditControls::SetImportExportGroupVisibility(bool visible)
{
    m_importExport->set_visibility(visible);
}

void UICompTextWithEditControls::SetSymbolCategoryVisibility(bool visible)
{
    m_textblock->SetCategoryVisibility(visible);
}

void UICompTextWithEditControls::SetOuterGroupVisibility(bool) { SetLogicalProperty(m_textGroup, "Group", false); }

// Cursor

// That of the first selected character.
void UICompTextWithEditControls::ShowFormattingAtCursor() const
{
    const auto [start, end] = m_textblock->GetSelectedText();
    int line = 0, character = 0;
    MultilineTextCursorUtils::ComputeLinePosAndCharPos(
        m_textblock->GetUncommittedText(), start == 0 && end > start ? 1 : start, &line, &character);
    CursorPositionChanged(line, character);
}

void MultilineTextCursorObserver::Notify() { m_owner.ShowFormattingAtCursor(); }

}
