#include "annotation/text/AnnotUI_UICompTextWithEditControls.h"

#include "common/mixed_in_interfaces.h"
#include "host/blocks/text/text_cursor_positions.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"

namespace Quor::AnnotUI {

void* UICompTextWithEditControls::GetInterfaceByName(const char* interfaceName)
{
    void* found = FindInterface<IWYSIWYGCursorPositionObserver>(this, interfaceName);
    return found ? found : Base::GetInterfaceByName(interfaceName);
}

void* UICompTextWithEditControls::GetInterfaceByTypeInfo(const std::type_info& type)
{
    void* found = FindInterface<IWYSIWYGCursorPositionObserver>(this, type);
    return found ? found : Base::GetInterfaceByTypeInfo(type);
}

void UICompTextWithEditControls::init(OM::MethodicObject* object)
{
    Base::init(object);
    if (const auto* builder = OM::Cast<Annot::TextWithEditControlsBuilder>(object))
        m_isInEditMode = builder->GetEditMode();
    create_tree(object, true);
    UIFW_ask_uifw()->AskServiceManager()->RegisterService(this);
}

void UICompTextWithEditControls::cascade_destroy()
{
    UIFW_ask_uifw()->AskServiceManager()->RemoveService(this);
    Base::cascade_destroy();
}

void UICompTextWithEditControls::set_default_configuration()
{
    Base::set_default_configuration();
    set_title("TextWithEditControls");
    m_textblock->SetCursorChangedObserver(&m_cursorObserver);
    m_textblock->SetWYSIWYGCursorPositionObserver(this);
}

void UICompTextWithEditControls::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
}

void UICompTextWithEditControls::dialog_post_constructor(DLG_cb_data_s*) {}

OM::UpdateResult UICompTextWithEditControls::update() { return OM::UpdateResult(1); }

void UICompTextWithEditControls::keyboard_focus_notify(OM::Object* object, bool gained)
{
    Base::keyboard_focus_notify(object, gained);
}

void UICompTextWithEditControls::PreUpdate(const std::vector<OM::Object*>&) {}

void UICompTextWithEditControls::SetSlantAngle(double angle) { m_textblock->m_slantAngle = m_slantAngleValue = angle; }

void UICompTextWithEditControls::SetBoldThickness(int thickness)
{
    m_textblock->m_boldThickness = m_boldThicknessValue = thickness;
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

void UICompTextWithEditControls::SetOuterGroupVisibility(bool visible)
{
    UI::FW::SetLogicalProperty(m_textGroup, "Group", visible);
}

void UICompTextWithEditControls::NotifyTextFormatting(TextFormatOptions&) {}
void UICompTextWithEditControls::CursorPositionChanged(int, int) const {}

void MultilineTextCursorObserver::Notify()
{
    const auto [start, end] = m_owner.m_textblock->GetSelectedText();
    int line = 0, character = 0;
    MultilineTextCursorUtils::ComputeLinePosAndCharPos(
        m_owner.m_textblock->GetUncommittedText(), start == 0 && end > start ? 1 : start, &line, &character);
    if (line == m_line && character == m_character)
        return;
    m_line = line;
    m_character = character;
    m_owner.CursorPositionChanged(line, character);
}

}
