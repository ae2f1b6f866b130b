/*
 * Gives the blocks of feature control frame dialogs a common look and common checks: toggles and
 * choices shown as icons, a validator for compartment text, and helpers for list rows and numbered
 * titles. The functions keep nothing between calls and work on the controls or text they are
 * given.
 */
#include "annotation/tolerance/AnnotUI_FrameControls.h"

#include "common/choices.h"
#include "host/annotation/tolerance/frame_data.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/text_field.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

void ConfigureModifier(UICOMP_toggle& toggle, const UString& title, const char* icon)
{
    toggle.set_title(title);
    toggle.set_icon(icon);
    SetLogicalProperty(&toggle, "TitleVisibility", false);
    SetLogicalProperty(&toggle, "BitmapOnly", true);
    SetLogicalProperty(&toggle, "HQBitmap", true);
}

void ShowOnlyIcons(UICOMP_enum& choice)
{
    choice.set_title("");
    SetLogicalProperty(&choice, "TitleVisibility", false);
    SetLogicalProperty(&choice, "IconsOnly", true);
}

void ConfigureMaterialConditions(UICOMP_enum& choice, const char* none)
{
    // None, L, M, S is also the order of the column texts in
    // UICompCompoundDatumReference::AskColumnTexts, so a change of order here has to be made there
    // too.
    const Choice conditions[] {
        { none, "blank_sc" },
        { "Least Material Condition", "circle_l_sc" },
        { "Maximum Material Condition", "circle_m_sc" },
        { "Regardless of Feature Size", "circle_s_sc" },
    };
    ShowOnlyIcons(choice);
    SetChoices(choice, conditions);
}

bool CompartmentValidator::Validate(UICOMP* field)
{
    // The cast tells the two supported kinds of field apart: if it gives null, the field is taken
    // for a UICOMP_string. Attach the validator to no other kind. The uncommitted value is read
    // because the check concerns what is being entered.
    const auto* lines = OM::Cast<UICOMP_multiline_string>(field);
    const UString text =
        lines ? TEXT_join_lines(lines->GetUncommittedValue()) : OM::Cast<UICOMP_string>(field)->GetUncommittedValue();
    if (!Annot::OpensCompartment(text))
        return true;
    UIFW_ask_uifw()->warning(nat110("Invalid text input for frame data!"), false, field);
    return false;
}

void ShowRow(UICOMP_list& list, UICOMP* row)
{
    list.set_selected_comp(row, false);
    list.hijack_item_dialog(row);
}

// A translation is never handed to printf.
UString Numbered(const UString& format, int number)
{
    // Only the first "%d" is replaced: "Frame %d" with 3 gives "Frame 3". A format without one
    // comes back unchanged.
    std::string text = format.utf8_str();
    if (const std::size_t place = text.find("%d"); place != text.npos)
        text.replace(place, 2, std::to_string(number));
    return text;
}

}
