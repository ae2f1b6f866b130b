// Gestures, focus, keys and the context menu of a dimension dialog.

#include <algorithm>

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/menu_items.h"
#include "host/annotation/dimension/dimension_inference.h"
#include "host/annotation/dimension/sketches.h"
#include "host/blocks/dimension/appended_text_block.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/dimension_set_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/blocks/style/dimension_settings_blocks.h"
#include "host/dialog/framework.h"
#include "host/interfaces/dimensions.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using Annot::AppendedText;

namespace {

constexpr int plainKey = 2;
// The last digit that is taken as a key: ask_accelerators offers 0 to 6, and on_accelerator checks
// against the same limit.
constexpr char mostDecimals = '6';

enum MenuItemId { editItem = 100000, inheritItem = 100001 };

// The items that a function writes, which are at most as many as were counted.
template <class Write> std::vector<DYN_POP_item_s> CollectMenuItems(int count, const Write& write)
{
    // The vector has its full size before addresses are taken. If it grew afterwards, the pointers
    // in records would dangle.
    std::vector<DYN_POP_item_s> items(count);
    std::vector<DYN_POP_item_s*> records;
    for (DYN_POP_item_s& item : items)
        records.push_back(&item);
    // Drops the records that were not filled: with a count of 5 and 3 items written, the last two
    // go. With a count of 0 the function is not called.
    items.resize(count > 0 ? write(records.data()) : 0);
    return items;
}

// Those with menu items. An ordinate dimension turns its text by a setting of its own.
std::vector<UICOMP*> ListStyleBlocks(UICompStyle* style)
{
    if (!style)
        return {};
    const UICompDimensionSettings* settings = style->GetDimensionSettings();
    UICOMP* ordinate = style->GetOrdinateSettings();
    // The ordinate settings take the place of the text settings, so the two never appear in one
    // menu.
    return { settings->GetTolerance(), ordinate ? ordinate : settings->GetText(), style };
}

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompDimensionGlue" };

}

// Gestures and focus

void UICompDimensionGlue::gesture(Tag object, KZUI_SELECTION_GESTURE gesture)
{
    Base::gesture(object, gesture);
    // Dragging moves the origin only for a new dimension, and only while the block for it has the
    // focus.
    if (const UICOMP_selection* first = GetMoveOriginSelectionContext();
        first && first->ask_focus() && !IsInEditMode()) {
        // Remembered at the start, because the object that comes with the end of the drag is not
        // used; the drag ends with the one it began with.
        if (gesture == KZUI_drag_start)
            m_rubbberbandObject = object;
        DragObjectGesture(gesture == KZUI_drag_end ? m_rubbberbandObject.Get() : object, gesture);
    }
    if (gesture == KZUI_handle_click)
        FocusOnReferenceOfHotspot(object);
}

// A click on the hotspot of an extension line means the reference at which that line begins.
void UICompDimensionGlue::FocusOnReferenceOfHotspot(Tag handle)
{
    // The sides count from 1, the references from 0. With two references side 2 leads to index 1;
    // with a single one both sides lead to index 0.
    for (int side = 1; GetStyle() && side <= 2; side++) {
        const auto* hotspot =
            OM::Cast<UI::FW::Hotspot>(GetStyle()->GetOnScreenControl(UICompStyle::ExtensionLine, side));
        if (hotspot && hotspot->IsHotSpotHandle(handle))
            FocusOnReference(std::min(side, GetNumAssociativities()) - 1);
    }
}

void UICompDimensionGlue::focus_notify(OM::Object* object, bool gained)
{
    implement_focus_notify(object, gained);
    Base::focus_notify(object, gained);
}

void UICompDimensionGlue::implement_focus_notify(OM::Object* object, bool)
{
    constexpr int gesturesOfManyObjects = 0x80 | 0x400000;
    // Other objects also send their focus through here; for them FindReference gives a negative
    // index and their gestures stay as they are.
    if (auto* reference = OM::Cast<UICOMP_selection>(object); FindReference(reference) >= 0) {
        KZUI_selection_s* context = reference->ask_git()->ask_context();
        // Takes out the gestures for many objects, since a reference is one pick, and keeps the
        // other bits. It is done when the focus is lost as well as when it is gained.
        GIT_set_gesture_mask(context, GIT_ask_gesture_mask(context) & ~gesturesOfManyObjects);
    }
}

// An edit starts at the first reference that is lost, else at the placement.
UIFW_observer_owner* UICompDimensionGlue::ask_default_focus()
{
    const Annot::BaseDimension* dimension = GetDimension();
    if (!IsInEditMode() || !dimension)
        return Base::ask_default_focus();
    // The smallest count wins, so neither the dimension nor the dialog is asked for a reference it
    // doesn't have. The validator counts from 1, and anything but 0 means that the reference is
    // not valid.
    for (int n = 0; n < std::min({ dimension->GetNumAssociativities(), GetNumAssociativities(), 2 }); n++)
        if (Annot::AssociativityValidator::ValidateNthAssociativity(dimension->GetTag(), n + 1) != 0)
            return GetNthAssociativity(n);
    return GetOrigin() ? GetOrigin()->GetOriginSelection() : Base::ask_default_focus();
}

UIFW_observer_owner* UICompDimensionGlue::ask_default_keyboard_focus()
{
    const UICompDrivingValue* drivingValue = GetDrivingValue();
    UICOMP* field = nullptr;
    // A new dimension starts at the entry field of its driving value; an edit starts at the text
    // that was clicked. If there is no such field, the base class decides.
    if (!IsInEditMode())
        field = drivingValue ? drivingValue->GetEntryField() : nullptr;
    else
        field = FindFieldOfInitialText();
    return field ? field : Base::ask_default_keyboard_focus();
}

// That of the text on which the user has clicked; for the value itself a driving value goes first.
UICOMP* UICompDimensionGlue::FindFieldOfInitialText() const
{
    UICOMP* tolerance = GetStyle() ? GetStyle()->GetDimensionSettings()->GetTolerance()->GetTextField() : nullptr;
    const auto appended = [block = GetAppendedText()](AppendedText::Location location) -> UICOMP* {
        return block ? block->GetField(location) : nullptr;
    };
    // Without a tolerance field the clicked text is ignored, and the search goes on with the
    // driving value.
    switch (tolerance ? m_initialTextType.Get() : ANN_TEXT_none) {
    case ANN_TEXT_tolerance: return tolerance;
    case ANN_TEXT_above: return appended(AppendedText::above);
    case ANN_TEXT_below: return appended(AppendedText::below);
    case ANN_TEXT_before: return appended(AppendedText::before);
    case ANN_TEXT_after: return appended(AppendedText::after);
    default: break;
    }
    // The expression field is asked before the number field, and the first active one is taken.
    if (const UICompDrivingValue* drivingValue = GetDrivingValue())
        for (UICOMP* field :
            std::initializer_list<UICOMP*> { drivingValue->GetExpressionField(), drivingValue->GetNumberField() })
            if (field->IsActive())
                return field;
    // With no tolerance field the result is null and the caller falls back on the base class. If
    // the field exists but is hidden, the text before the value is used instead.
    return !tolerance || tolerance->ask_visibility() ? tolerance : appended(AppendedText::before);
}

// Keys

std::vector<UICOMP::Accelerator> UICompDimensionGlue::ask_accelerators()
{
    std::vector<Accelerator> digits;
    for (char digit = '0'; digit <= mostDecimals; digit++)
        digits.push_back({ std::string(1, digit), plainKey });
    return digits;
}

// A digit is the number of decimals, of the value and of its tolerance.
void UICompDimensionGlue::on_accelerator(const char* key, int kind)
{
    UICompStyle* style = GetStyle();
    if (kind != plainKey || key[0] < '0' || key[0] > mostDecimals || !style || !style->ask_sensitivity())
        return;
    // Both precisions get the same number: the key 3 gives '3' - '0' = 3 decimals for the value
    // and for the tolerance.
    const auto& styles = Journalled<JA::DimensionStyleBuilder>();
    styles.SetNominalPrecision(GetDimensionStyleBuilder(), key[0] - '0');
    styles.SetTolerancePrecision(GetDimensionStyleBuilder(), key[0] - '0');
    style->GetDimensionSettings()->GetText()->refresh_dialog();
    // Without a preview the builder already holds the new precision, and there is nothing to
    // redraw.
    if (!GetPreviewObject())
        return;
    // The style block is reported as changed, so that the dialog reacts as if the user had set the
    // precision there.
    style->changed(style, UIFW_EVENT_changed);
    GetOrigin()->RedrawPreview();
}

std::vector<UICOMP::HotKey> UICompDimensionGlue::ask_hot_key()
{
    using Texts = UICompAppendedText;
    return { { Texts::upKey, plainKey }, { Texts::rightKey, plainKey }, { Texts::downKey, plainKey },
        { Texts::leftKey, plainKey } };
}

// While the value of a driving dimension is typed, the arrow keys are for its field.
void UICompDimensionGlue::on_hot_key(int key, int modifier)
{
    if (modifier != plainKey || !GetAnnotationObject() || IsPreviewRetained() || !GetAppendedText())
        return;
    const bool showsTexts =
        GetAllowAgileSceneDialog() && (IsInEditMode() || GetEditMode() || GetAgileSceneDialogVisibility());
    // If the texts are not shown, the keys pass only for a dimension that exists and isn't
    // driving. If they are shown, a driving dimension gets them too.
    if (const Annot::BaseDimension* dimension = GetDimension(); showsTexts || (dimension && !dimension->IsDriving()))
        GetAppendedText()->on_hot_key(key, modifier);
}

// Context menu

int UICompDimensionGlue::ask_num_popup_items(GIT_popup_event_s* event)
{
    // The count and the items come from the same list, built anew for each call, so the two agree
    // as long as the dialog doesn't change between the calls.
    return static_cast<int>(ListGuardedMenuItems(*event).size());
}

int UICompDimensionGlue::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    return WriteMenuItems(ListGuardedMenuItems(*event), items);
}

// A dimension of a sketch has a menu only inside a sketch command.
UICompDimensionGlue::MenuItems UICompDimensionGlue::ListGuardedMenuItems(GIT_popup_event_s& event)
{
    const Sketch::Command* command = Sketch::Command::AskSketchCommand();
    // The rule applies if there is a driving value with an entry field; other dialogs get their
    // menu whether or not a sketch command is active.
    if (GetDrivingValue() && GetDrivingValue()->GetEntryField() && !(command && command->active))
        return {};
    return ListMenuItems(event);
}

bool UICompDimensionGlue::IsOwnMenu(const GIT_popup_event_s& event) const
{
    // A click on empty space names no object and counts as a click on the dimension.
    return !event.object || event.object == GetAnnotationObject();
}

void UICompDimensionGlue::AppendMenuItems(MenuItems& items, UICOMP* block, GIT_popup_event_s& event)
{
    // The block is asked for its count first and then writes its items, which are moved to the end
    // of the list.
    std::ranges::move(CollectMenuItems(GetNumPopupItemsForComponent(block, &event),
                          [&](DYN_POP_item_s** records) { return GetPopupItemsForComponent(block, &event, records); }),
        std::back_inserter(items));
}

UICompDimensionGlue::MenuItems UICompDimensionGlue::ListMenuItems(GIT_popup_event_s& event)
{
    // For another object the menu is that of the base class alone, without the items of the
    // blocks.
    if (!IsOwnMenu(event))
        return CollectMenuItems(Base::ask_num_popup_items(&event),
            [&](DYN_POP_item_s** records) { return Base::ask_popup_items(&event, records); });

    MenuItems items;
    UICompOrigin* origin = GetOrigin();
    const auto append = [&](const std::vector<UICOMP*>& blocks) {
        for (UICOMP* block : blocks)
            AppendMenuItems(items, block, event);
    };
    // The blocks are listed in the order in which their items appear in the menu.
    append({ origin, GetLeader(), GetDimensionMeasurement(), GetAppendedText(), GetDimensionSet(), GetDrivingValue() });
    append(ListStyleBlocks(GetStyle()));
    // The foreshortening symbol adds its items only if the click was on a handle.
    append({ origin ? origin->GetPlaneComponent() : nullptr, GetAssociatedObjects(), GetAssociatedObjectsSets(),
        event.handle ? GetForeshorteningSymbol() : nullptr });

    const std::vector<UICOMP_button*> wrenches = GetEditWrenchButtons();
    // The toggle is for a new dimension that already has an annotation. Its action runs after this
    // method has returned, so it holds the button by value; a reference to the local list would
    // dangle.
    if (!IsInEditMode() && GetAnnotationObject() && !wrenches.empty())
        items.push_back({ .type = DYN_POP_item_s::toggle,
            .state = GetEditMode() ? DYN_POP_item_s::on : DYN_POP_item_s::off,
            .label = Localize("EditLabel", "Edit", "Drafting: Dimension Dialog > MB3 Edit").utf8_str(),
            .icon = "edit",
            .index = editItem,
            .action = [wrench = wrenches.front()] { wrench->changed(wrench, UIFW_EVENT_changed); } });
    // The inherit block would take the focus, which makes no sense while the preview is retained,
    // so the item is left out then.
    if (UICOMP_selection* inherit = GetInheritSelectionComponent(); inherit && !IsPreviewRetained())
        items.push_back(
            { .label = Localize("InheritLabel", "Inherit", "Drafting: Dimension Dialog > MB3 Inherit").utf8_str(),
                .icon = "inherit_parameter",
                .index = inheritItem,
                .action = [inherit] { UIFW_ask_uifw()->SetFocus(inherit); } });
    return items;
}

}
