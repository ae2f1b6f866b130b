/*
 * Runs the dialog block that places a new custom symbol or edits an existing one, on top of a
 * journalled symbol builder. StartWith tells the two cases apart, creates the builder and then the
 * control tree; configuration, customer defaults and the post constructor fill in the rest.
 * Afterwards update sends a changed control to its reaction, while the notes are handled by a
 * CustomSymbolNotes made afresh for each use. m_isSymbolDisplay governs whether the symbol groups
 * and the context menu can be used. Applying or cancelling shuts down the tree application that
 * the post constructor started.
 */
#include "annotation/custom_symbol/AnnotUI_UICompBaseCustomSymbol.h"

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeaderData.h"
#include "common/builder_start.h"
#include "common/guarded_steps.h"
#include "common/layout_attachments.h"
#include "common/symbol_browser.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/command.h"
#include "host/dialog/context_menu.h"
#include "host/dialog/diagnostics.h"
#include "host/dialog/dialog_launch.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/display/highlighting.h"
#include "host/interfaces/builder_collections.h"
#include "host/interfaces/symbols.h"
#include "host/part/customer_defaults.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_object.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

struct Flip {
    const char* label;
    const char* bitmap;
};

constexpr Flip horizontalFlip { "Flip Horizontally", "fliphorizontal" },
    verticalFlip { "Flip Vertically", "flipvertical" };

// The buttons carry an icon and an empty title, so the label serves as the tooltip here and again
// as the menu text in ask_popup_items.
void ConfigureFlip(UICOMP_button& button, const Flip& flip, UICOMP_button::ActivationCallback toggle)
{
    button.set_title("");
    button.set_icon(flip.bitmap);
    button.SetTooltipText(flip.label);
    button.set_activation_callback(std::move(toggle));
}

// Writes the opposite of what the builder holds now, so two presses bring back the first state.
int ToggleHorizontalFlip(Annot::BaseCustomSymbolBuilder* builder)
{
    Journalled<JA::BaseCustomSymbolBuilder>().SetHorizontalFlip(builder, !builder->GetHorizontalFlip());
    return 0;
}

int ToggleVerticalFlip(Annot::BaseCustomSymbolBuilder* builder)
{
    Journalled<JA::BaseCustomSymbolBuilder>().SetVerticalFlip(builder, !builder->GetVerticalFlip());
    return 0;
}

}

Annot::BaseCustomSymbolBuilder* UICompBaseCustomSymbol::GetSymbolBuilder() const
{
    return OM::Cast<Annot::BaseCustomSymbolBuilder>(ask_builder());
}

// A MemberViewItem is a symbol picked for placing, not one being edited, so it counts as creation
// although it is a tagged object too.
bool UICompBaseCustomSymbol::IsInEditMode() const
{
    return OM::Cast<OM::TaggedObject>(ask_component()) && !OM::Cast<ToolingUI::MemberViewItem>(ask_component());
}

// Start

void UICompBaseCustomSymbol::SetInitializationData(void* data)
{
    m_dialogData = static_cast<DraftingAddOn::SymbolDialogData*>(data);
}

void UICompBaseCustomSymbol::StartWith(
    JAM::Creator JA::CustomSymbolCollection::*createBuilder, OM::MethodicObject* object)
{
    // A picked library symbol is remembered as the starting symbol and null goes on as the edited
    // object, so the builder is started for a new instance. Any other object is handed on as the
    // one to edit.
    SetMemberViewItem(OM::Cast<ToolingUI::MemberViewItem>(object));
    OM::MethodicObject* edited = m_selNode ? nullptr : object;
    set_edit_object(edited);
    Base::init(edited);
    // The builder must be there before create_tree, because the configuration of the controls asks
    // for it, for example in GetNotes.
    SetBuilder(StartBuilder(createBuilder, OM_ask_object_tag(edited), "Create CustomSymbolBuilder failed"));
    if (!IsInEditMode())
        ReadStartingSymbol();
    create_tree(ask_builder(), IsInEditMode());
    ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
}

UICOMP* UICompBaseCustomSymbol::create_child_component(const OM::AttributeId& key)
{
    return key == m_reuseLibraryBrowserAttId ? CreateSymbolBrowser() : Base::create_child_component(key);
}

void UICompBaseCustomSymbol::set_default_configuration()
{
    set_title("Custom Symbol");
    Base::set_default_configuration();
    ConfigureSymbolBrowser(*m_reuseLibraryBrowser, false);
    ConfigurePlacement();
    ConfigureAttributes();
    ConfigureSettings();
    // ConfigureForEditing sets m_isSymbolDisplay, which the call after it reads, so editing starts
    // with its groups usable. It also hides controls that ConfigureSettings has set up before.
    if (IsInEditMode())
        ConfigureForEditing();
    SetSymbolGroupsSensitivity(m_isSymbolDisplay);
    ControlLockUpdateToggleVisibility();
}

void UICompBaseCustomSymbol::ConfigurePlacement()
{
    m_originGroup->set_members({ m_origin });
    m_originGroup->set_title("##14Origin");
    m_origin->set_title("##14Origin");
    m_origin->set_sensitivity(true);
    // The block already stands in m_originGroup, with the same title, so its own group is switched
    // off; the leader below is treated alike.
    m_origin->set_with_group(false);
    SetLogicalProperty(m_origin, "HasAnchor", false);
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredOnDrawing);
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);
    SetEnumProperty(m_origin, "AutoAlignmentDefault", UICompOrigin::Associative);

    m_leaderGroup->set_members({ m_leader });
    m_leaderGroup->set_title("Leader");
    m_leaderGroup->set_group_expanded_state(false);
    m_leader->set_title("Leader");
    m_leader->set_with_group(false);
    SetLogicalProperty(m_leader, "LeaderRequired", false);
    SetLogicalProperty(m_leader, "ProjectedLeaders", false);
    SetLogicalProperty(m_leader, "TerminateToScreenPosition", true);
    SetBitsProperty(m_leader, "AvailableLeaderTypes", plainLeaders | allAroundLeaders);
    SetEnumProperty(m_leader, "DefaultLeaderType", UICompLeaderData::plain);
}

void UICompBaseCustomSymbol::ConfigureAttributes()
{
    m_attributesGroup->set_members(
        { m_scale, m_angle, m_labelFlip, m_horizontalFlip, m_verticalFlip, m_textAttributesGroup });
    m_attributesGroup->set_title("Symbol Attributes");
    m_scale->set_title("##01Scale");
    m_angle->set_title("Angle");
    m_labelFlip->set_title("Flip");
    // The callbacks ask for the builder at each press instead of capturing it, so they act on the
    // one the dialog has at that moment.
    ConfigureFlip(*m_horizontalFlip, horizontalFlip, [this] { return ToggleHorizontalFlip(GetSymbolBuilder()); });
    ConfigureFlip(*m_verticalFlip, verticalFlip, [this] { return ToggleVerticalFlip(GetSymbolBuilder()); });
    SetDialogLayoutAttachments(m_labelFlip, m_angle, nullptr, m_horizontalFlip);
    SetDialogLayoutAttachments(m_horizontalFlip, m_angle, nullptr, m_verticalFlip);
    SetDialogLayoutAttachments(m_verticalFlip, m_angle);

    GetNotes().Configure(*this);
    // Hidden until PopulateTreeList finds that the symbol has notes.
    m_textAttributesGroup->set_visibility(false);
    m_noteList->set_visibility(false);
    m_arbitraryNoteTitle->SetValidator(this);
}

void UICompBaseCustomSymbol::ConfigureSettings()
{
    m_settingsGroup->set_members({ m_lockStatus, m_smashSymbol, m_style, m_editSymbolPiecesDisplay,
        m_annotationPreference, m_geometryPreference });
    m_settingsGroup->set_title("Settings");
    m_settingsGroup->set_group_expanded_state(false);
    m_smashSymbol->set_title("Smash Symbol on Placement");
    m_lockStatus->set_title("Lock Update");
    m_editSymbolPiecesDisplay->set_title("Edit Symbol Pieces Display");
    m_editSymbolPiecesDisplay->set_icon("edit_symbol_display");
    m_annotationPreference->set_title("Annotation Preferences");
    m_geometryPreference->set_title("Geometry Preferences");
    // The order of the titles fixes the values: 0 is current and 1 is definition, on which the
    // customer defaults and ControlLockUpdateToggleVisibility rely.
    for (UICOMP_enum* preference : { m_annotationPreference.Get(), m_geometryPreference.Get() })
        preference->set_titles({ "Use Current", "Use Definition" });
}

void UICompBaseCustomSymbol::ConfigureForEditing()
{
    // An existing symbol is turned and scaled with handles. The browser and the choices that
    // matter only when placing a symbol are hidden.
    CreateAngularHandle();
    CreateScalingHandle();
    m_annotationPreference->set_visibility(false);
    m_geometryPreference->set_visibility(false);
    m_smashSymbol->set_visibility(false);
    m_reuseLibraryBrowser->set_visibility(false);
    m_reuseLibraryBrowser->set_sensitivity(false);
    m_isSymbolDisplay = true;
}

void UICompBaseCustomSymbol::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    GetNotes().SetTreeHeights();
    // The customer default counts from 1 and the list from 0, so a default of 2 selects item 1,
    // "Use Definition".
    m_annotationPreference->set_value(PMAN_ask_int("Drafting_symbolInstanceDialogSymbolAnnotColor") - 1);
    m_geometryPreference->set_value(PMAN_ask_int("Drafting_symbolInstanceDialogSymbolColor") - 1);
    // Has to come last: when editing, it replaces the two preferences just set with those of the
    // symbol itself.
    ControlLockUpdateToggleVisibility();
}

void UICompBaseCustomSymbol::dialog_post_constructor(DLG_cb_data_s* data)
{
    // Without a builder there is nothing to configure, so the base is skipped along with the tree
    // and the leader settings.
    if (!GetSymbolBuilder())
        return;
    if (!IsInEditMode())
        SetReuseBrowserConfiguration();
    SetTreeListConfiguration();
    Base::dialog_post_constructor(data);

    // After the base, which lets every new annotation take leaders.
    SetLeaderBlockConfiguration();
}

// What can be used

void UICompBaseCustomSymbol::SetSymbolGroupsSensitivity(bool isSensitive)
{
    // The leader group is left out on purpose of this loop, as SetLeaderBlockConfiguration decides
    // on it by the symbol.
    for (UICOMP_group* group : { m_originGroup.Get(), m_attributesGroup.Get(), m_settingsGroup.Get() })
        group->set_sensitivity(isSensitive);
}

// A new symbol shows the toggle by the customer default alone. An edited one shows it only if the
// symbol is associative and not nested, and its stored flags become list items: true gives 1, "Use
// Definition". With no symbol in the builder, an edit changes nothing here.
void UICompBaseCustomSymbol::ControlLockUpdateToggleVisibility()
{
    if (!IsInEditMode()) {
        m_lockStatus->set_visibility(PMAN_ask_int("Drafting_SymbolAssociation") != 0);
    } else if (const Annot::BaseUserSymbol* symbol = GetSymbolBuilder()->GetSymbol()) {
        m_lockStatus->set_visibility(symbol->isAssociative && !symbol->IsNestedSymbol());
        m_geometryPreference->set_value(symbol->GetValues().usesGeometryOfDefinition);
        m_annotationPreference->set_value(symbol->GetValues().usesAnnotationOfDefinition);
    }
}

bool UICompBaseCustomSymbol::ShowLeaderBlock()
{
    const Annot::BaseUserSymbol* symbol = GetSymbolBuilder()->GetSymbol();
    return symbol && symbol->HasLeaderAttachment();
}

void UICompBaseCustomSymbol::SetLeaderBlockConfiguration()
{
    // For inherited PMI the leader controls and the builder's flag stay as they are.
    if (PMI_INHERIT__is_inherited_pmi(GetSymbolBuilder()->GetSymbolTag()))
        return;
    const bool show = ShowLeaderBlock();
    m_leaderGroup->set_visibility(show);
    m_leaderGroup->set_sensitivity(show);
    // Press and drag is offered only while placing a symbol that can take a leader, not when
    // editing one.
    m_origin->AllowPressDrag(show && !IsInEditMode());
    GetSymbolBuilder()->SetIsLeaderApplicable(show);
    if (show)
        ManageConfigurationForVisualEffects();
}

// Reactions

OM::UpdateResult UICompBaseCustomSymbol::update()
{
    // The chain runs at most one reaction per update, the browser first, before the base updates
    // the rest.
    if (m_reuseLibraryBrowser->HasChanged())
        ReuseBrowserUpdate();
    else if (m_editSymbolPiecesDisplay->HasChanged())
        EditSymbolDisplay();
    else if (m_arbitraryNoteEditor->HasChanged())
        UpdateTextEditorEventForArbitrary();
    else if (m_partiallyControlledNoteEditor->HasChanged())
        UpdateTextEditorEventForPartiallyControlled();

    // Must be read before the base update, which can change the symbol; FollowWithHandles gets the
    // state from before it.
    const bool hadRender = IsInEditMode() && SymbolHasRender();
    const OM::UpdateResult result = Base::update();
    if (IsInEditMode())
        FollowWithHandles(hadRender);
    return result;
}

// Judges only the scale and answers true for other observers without reading their values. A scale
// of 0.5 passes, while 0 or a negative one brings the message and false.
bool UICompBaseCustomSymbol::value_changed(UIFW_observer* observer, double* values, int, UIFW_EVENT_t)
{
    if (observer->GetOwner() != m_scale.Get() || values[0] > Math::roundingError)
        return true;
    ask_framework()->message("Symbol scale must be greater than zero.");
    return false;
}

void UICompBaseCustomSymbol::EditSymbolDisplay()
{
    if (PMI::IPMIDesignInContextManager::IsDesignInContext()) {
        ask_framework()->message("Edit Symbol Pieces Display is not supported for Design in Context. To use this "
                                 "capability make the work part the displayed part.");
        return;
    }
    // There may be no preview object, or one of another type; then there is nothing to edit.
    auto* symbol = OM::TagToTypedPointer<Annot::BaseUserSymbol>(GetPreviewObject());
    if (!symbol)
        return;
    m_origin->StopPreview();
    {
        // The inner braces end the life of this guard before the preview restarts, so the flag is
        // held just for the command.
        const FlagSetWhile shown(symbol->showsPieces);
        UIFW_create_command("Quor::AnnotUI::UICompEditSymbolDisplay", ask_builder());
    }
    m_origin->RestartPreview();
}

// Notes

CustomSymbolNotes UICompBaseCustomSymbol::GetNotes()
{
    // The values are matched to the members of CustomSymbolNotes by position, so a change in the
    // order there must be made here too.
    return { *this, GetSymbolBuilder(), m_textAttributesGroup, m_noteList, m_arbitraryNoteTitle, m_arbitraryNoteEditor,
        m_controlledNoteTitle, m_partiallyControlledNoteTitle, m_partiallyControlledNoteEditor, m_integer, m_real };
}

void UICompBaseCustomSymbol::SetTreeListConfiguration()
{
    // The callback holds a pointer to this dialog, so the application must be shut down before the
    // dialog goes; on_apply and on_cancel see to that.
    m_treeListApp = GetNotes().StartTreeList([this](TL_item_t, EASYTL_notification_e what) { NoteChanged(what); });
    PopulateTreeList();
}

void UICompBaseCustomSymbol::PopulateTreeList()
{
    const bool hasNotes = GetNotes().PopulateTreeList(*m_treeListApp);
    m_textAttributesGroup->set_visibility(hasNotes);
    m_noteList->set_visibility(hasNotes);
}

// Reacts to three notifications and drops the others. A new selection puts the focus in the note's
// field. When the note is clicked again or reached by key, a UICOMP_value field such as the
// integer one is reported as changed, and for other fields the focus goes to the dialog.
void UICompBaseCustomSymbol::NoteChanged(EASYTL_notification_e notification)
{
    if (notification != EASYTL_selected && notification != EASYTL_clicked_again
        && notification != EASYTL_selected_by_key)
        return;
    UICOMP_widget* field = GetNotes().ShowSelectedNote(*m_treeListApp);
    if (!field)
        return;
    if (notification == EASYTL_selected)
        ask_framework()->SetFocus(field);
    else if (OM::Cast<UICOMP_value>(field))
        changed(field, UIFW_EVENT_changed);
    else
        ask_framework()->SetFocus(this);
}

void UICompBaseCustomSymbol::UpdateTextEditorEventForArbitrary() { GetNotes().EditArbitraryText(*m_treeListApp); }

void UICompBaseCustomSymbol::UpdateTextEditorEventForPartiallyControlled()
{
    GetNotes().EditPartiallyControlledText(*m_treeListApp);
}

void UICompBaseCustomSymbol::OnKeystroke(UICOMP* component)
{
    // The order matters: Validate shows or clears the warning, TakeTypedText then gives legal text
    // to the builder, and only after that is the change reported. Illegal text stays in the field
    // without reaching the builder.
    if (component == m_arbitraryNoteTitle && Validate(component) && GetNotes().TakeTypedText())
        changed(component, UIFW_EVENT_changed);
}

bool UICompBaseCustomSymbol::Validate(UICOMP* component)
{
    if (component != m_arbitraryNoteTitle)
        return true;
    // The old warning is removed first, so it vanishes once the text is legal and does not pile up
    // while the user types.
    DiagnosticUI::RemoveDiagnosticsForComponent(component);
    const bool isValid = GetNotes().IsTypedTextValid();
    if (!isValid)
        ask_framework()->warning(CustomSymbolNotes::invalidText, false, component);
    return isValid;
}

// Clearing the pointer makes a second call harmless, since ShutDown returns at once for null.
void UICompBaseCustomSymbol::ShutDownTreeList()
{
    CustomSymbolNotes::ShutDown(m_treeListApp);
    m_treeListApp = nullptr;
}

// Menu

int UICompBaseCustomSymbol::ask_num_popup_items(GIT_popup_event_s* event)
{
    if (!m_isSymbolDisplay)
        return 0;
    m_origin->RedrawPreview();
    // Counts the same four sources that ask_popup_items fills in, under the same m_isSymbolDisplay
    // condition; change both together.
    return Base::ask_num_popup_items(event) + m_horizontalFlip->ask_num_popup_items(event)
        + m_verticalFlip->ask_num_popup_items(event) + m_editSymbolPiecesDisplay->ask_num_popup_items(event);
}

int UICompBaseCustomSymbol::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    if (!m_isSymbolDisplay)
        return 0;
    int count = Base::ask_popup_items(event, items);
    // Each flip button is taken to add one item at most. If the base gives 3 items, the flips land
    // in places 3 and 4, and the pieces display follows from 5.
    for (const auto& [button, flip] :
        { std::pair(m_horizontalFlip.Get(), horizontalFlip), std::pair(m_verticalFlip.Get(), verticalFlip) })
        if (button->ask_popup_items(event, items + count))
            items[count++]->label = nat110(flip.label);
    return count + m_editSymbolPiecesDisplay->ask_popup_items(event, items + count);
}

// End

int UICompBaseCustomSymbol::on_apply()
{
    // Kept so that a refused apply can put it back. A new symbol that is smashed on placement must
    // not be the annotation object while the base applies.
    const Tag instance = GetAnnotationObject();
    if (!IsInEditMode() && GetSymbolBuilder()->GetSmashSymbol())
        SetAnnotationObject(NULL_TAG);
    // Any nonzero answer is a refusal: the dialog stays as it was, with its tree still running, so
    // the user can try again.
    if (const int refusal = Base::on_apply()) {
        SetAnnotationObject(instance);
        return refusal;
    }
    ShutDownTreeList();
    // After success the dialog lets go of the placed symbol.
    SetAnnotationObject(NULL_TAG);
    return 0;
}

KZUI_CB_RESPONSE UICompBaseCustomSymbol::on_cancel(bool flag)
{
    ShutDownTreeList();
    return Base::on_cancel(flag);
}

void UICompBaseCustomSymbol::OnDialogTransferPre(UIFW_dialog_store& store)
{
    Base::OnDialogTransferPre(store);
    // Only the items of the tree control are removed; m_treeListApp is not reset as it is in
    // ShutDownTreeList.
    m_noteList->ask_tree_list()->RemoveAllItems();
}

void UICompBaseCustomSymbol::set_in_use(bool inUse)
{
    // The callback is registered with this object as its data, so each use must end with a call
    // with false, or the callback would outlast the dialog.
    Base::set_in_use(inUse);
    (inUse ? DSS_XCB_register_callback : DSS_XCB_unregister_callback)(ViewTransformationCb, this);
}

}
