/*
 * Shows one custom symbol as a row of a list, with a choice of vertical alignment and a popup menu
 * for its text and its lock. The factory makes the row and init ties it to its item builder,
 * through which GetSymbol finds the symbol whenever it is needed. An alignment change is noted as
 * the reason of the update and passed up by the base class, while the text command updates the
 * surrounding dialog itself.
 */
#include "annotation/text/AnnotUI_UICompCustomSymbolListItem.h"

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "common/choices.h"
#include "common/menu_items.h"
#include "host/dialog/dialog_launch.h"
#include "host/part/customer_defaults.h"
#include "host/system/localisation.h"
#include "host/system/main_window.h"

namespace Quor::AnnotUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompCustomSymbolListItem",
    "Drafting:Note:Text Input:Symbols:Category = Custom Symbol" };

}

// Life

UICompCustomSymbolListItem* UICompCustomSymbolListItemFactory::Create(Annot::CustomSymbolListItemBuilder* builder)
{
    auto* row = OM::NewObject<UICompCustomSymbolListItem>();
    row->init(builder);
    row->post_init();
    return row;
}

void UICompCustomSymbolListItem::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    SetBuilder(OM::Cast<JAX_BASE_BUILDER>(builder));
    create_tree(builder, GetSymbol() != nullptr);
}

void UICompCustomSymbolListItem::set_default_configuration()
{
    // Title and bitmap stand together so that they can't shift against each other. The customer
    // default is set as a value of this choice, so the order must agree with its numbers.
    const struct {
        UString title;
        const char* bitmap;
    } alignments[] = {
        { Localize("TWSAlignmentEnum1", "None"), "symbol_alignment_none" },
        { Localize("TWSAlignmentEnum2", "Top"), "symbol_alignment_top" },
        { Localize("TWSAlignmentEnum3", "Middle"), "symbol_alignment_middle" },
        { Localize("TWSAlignmentEnum4", "Bottom"), "symbol_alignment_bottom" },
        { Localize("TWSAlignmentEnum5", "Anchor Point"), "symbol_alignment_anchor_point" },
    };
    m_alignment->set_title(Localize("TWSAlignment", "Vertical Alignment"));
    SetChoices(*m_alignment, alignments);
}

void UICompCustomSymbolListItem::set_data_from_customer_default(PART_units)
{
    // The default applies just while the row has no symbol; for an existing one it would replace
    // the alignment already chosen.
    if (!GetSymbol())
        m_alignment->set_value(PMAN_ask_int("Drafting_CustomSymbolAlignment"));
}

Annot::CustomSymbolListItemBuilder* UICompCustomSymbolListItem::GetItemBuilder() const
{
    return OM::Cast<Annot::CustomSymbolListItemBuilder>(ask_component());
}

Annot::BaseUserSymbol* UICompCustomSymbolListItem::GetSymbol() const
{
    const Annot::CustomSymbolListItemBuilder* builder = GetItemBuilder();
    // Null without a builder, and also while the builder has no symbol of this type. Callers use
    // this to tell a new row from one with a symbol.
    return builder ? OM::TagToTypedPointer<Annot::BaseUserSymbol>(builder->GetSymbol()) : nullptr;
}

// Reactions

OM::UpdateResult UICompCustomSymbolListItem::update()
{
    // Set again at each update, so the last wish given to SetAlignmentVisibility holds. The reason
    // is noted before Base::update, so it is already there when the base class reacts.
    m_alignment->set_visibility(m_showAlignment);
    if (m_alignment->HasChanged())
        m_updateReason = alignmentChanged;
    return Base::update();
}

void UICompCustomSymbolListItem::SetAlignmentVisibility(bool show)
{
    m_showAlignment = show;
    m_alignment->set_visibility(show);
}

void UICompCustomSymbolListItem::UpdateParentDialog() const
{
    UICOMP* owner = ask_parent();
    // Climbs to the nearest UICompGlue, however many groups lie between. Without one above the
    // row, nothing is updated.
    while (owner && !OM::Cast<UICompGlue>(owner))
        owner = owner->ask_parent();
    if (owner)
        owner->update();
}

// Menu

int UICompCustomSymbolListItem::ask_num_popup_items(GIT_popup_event_s*)
{
    // The list is built once for the count and again for the items, so ListMenuItems must depend
    // on nothing that changes between the two calls. A symbol without texts that can be locked
    // gives one entry, no symbol gives none.
    return static_cast<int>(ListMenuItems().size());
}

int UICompCustomSymbolListItem::ask_popup_items(GIT_popup_event_s*, DYN_POP_item_s** items)
{
    return WriteMenuItems(ListMenuItems(), items);
}

std::vector<DYN_POP_item_s> UICompCustomSymbolListItem::ListMenuItems()
{
    std::vector<DYN_POP_item_s> items;
    Annot::BaseUserSymbol* symbol = GetSymbol();
    if (!symbol)
        return items;
    if (!symbol->GetTexts().empty())
        items.push_back({ .label = nat110("Edit Text"), .action = [this] { EditText(); } });

    // The lock is offered when the row's owner wants it, the symbol is associative and a drawing
    // application is running.
    if (m_showSymbolAssociativityMenu && symbol->isAssociative && APP_is_drawing_application()) {
        // The state is copied when the menu is built, so the action does what its label says. With
        // false the label is "Lock Symbol" and the action sets true. The symbol itself is held by
        // pointer and must live as long as the menu.
        const bool isLocked = symbol->isLocked;
        items.push_back({ .label = isLocked ? nat110("Unlock Symbol") : nat110("Lock Symbol"),
            .action = [=] { symbol->isLocked = !isLocked; } });
    }
    return items;
}

void UICompCustomSymbolListItem::EditText()
{
    UIFW_create_command("Quor::AnnotUI::UICompCustomSymbolText", this);
    // No field of this row has changed here, so the surrounding dialog is updated by a direct
    // call.
    UpdateParentDialog();
}

}
