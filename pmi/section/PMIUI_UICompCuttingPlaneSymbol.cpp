/*
 * Drives the dialog block for the cutting plane symbol of a PMI section view: its text, arrows,
 * border and style, and a handle for dragging the arrow. init checks the builder and creates the
 * controls, set_default_configuration gives them titles and options, and dialog_post_constructor
 * brings in the text and the handle. After that update() finds the control that has changed and
 * has the builder bring the symbol up to date. Typed text is checked in OnKeystroke first, and the
 * result waits in the builder's validationCode until update() turns it into a message.
 */
#include "pmi/section/PMIUI_UICompCuttingPlaneSymbol.h"

#include "host/annotation/core/seen_places.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/pmi/tolerance/datum.h"
#include "host/system/localisation.h"
#include "host/system/text.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

using Texts = std::vector<UString>;

constexpr int builderIsMissing = 68;
constexpr int settingsSubtype = 45;
constexpr int handleShape = 8, handleSize = 3;

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompCuttingPlaneSymbol",
    "PMI:Section View->Cutting Plane Symbol" };

// Options and tooltips are matched by position, so both lists need the same length and order.
void ConfigureChoice(UICOMP_enum& choice, const char* title, const Texts& options, const Texts& tooltips)
{
    choice.set_title(title);
    choice.set_titles(options);
    SetStringsProperty(&choice, "BalloonTooltipTexts", tooltips);
}

// The images follow the order of the options given to ConfigureChoice.
void ShowAsRadioRow(UICOMP_enum& choice, const Texts& images)
{
    SetEnumProperty(&choice, "RadioOrientation", 1);
    SetEnumProperty(&choice, "PresentationStyle", 1);
    SetStringsProperty(&choice, "BalloonTooltipImages", images);
}

// Helps to choose the more exact message for text that was refused. "Ab" gives true, since b
// equals its own lower-case form; "A1" gives false, since A does not and 1 is no letter.
bool HasLowerCaseLetter(const UString& text)
{
    // TEXT_next_character moves rest on by a whole character, which may be several bytes of UTF-8.
    // The loop has no other step and ends at the terminating zero.
    for (const char* rest = text.utf8_str(); *rest;)
        if (const char32_t character = TEXT_next_character(rest);
            TEXT_isalpha(character) && character == TEXT_unicode_to_lower(character))
            return true;
    return false;
}

}

// Start

void UICompCuttingPlaneSymbol::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    // GetCPSBuilder reads ask_component(), so the test waits until Base::init has been given the
    // builder. ConfigureBorder and dialog_post_constructor use the builder without testing it
    // again.
    if (!GetCPSBuilder())
        ERROR_raise(builderIsMissing, "Cutting Plane Symbol Builder Failed");
    create_tree(builder, true);
    m_style->SetComponentTypes({ { RM_annotation, settingsSubtype } });
    m_style->SetVisualEffectConfigurationOff(true);
}

const char* UICompCuttingPlaneSymbol::AskBlockName()
{
    // A derived class has a class id of its own and gets the name that Base supplies.
    return GetClassId() == ThisClassId ? "CuttingPlaneSymbolBuilder" : Base::AskBlockName();
}

PMI::CuttingPlaneSymbolBuilder* UICompCuttingPlaneSymbol::GetCPSBuilder() const
{
    return OM::Cast<PMI::CuttingPlaneSymbolBuilder>(ask_component());
}

// Null without a builder, so the handle methods test the result before they use it.
const PMI::PlanarCPS* UICompCuttingPlaneSymbol::GetSymbol() const
{
    return GetCPSBuilder() ? GetCPSBuilder()->GetSymbol() : nullptr;
}

void UICompCuttingPlaneSymbol::set_default_configuration()
{
    // The text field is not a member of this group, which is why UpdateVisibilityOnDisplayCPS has
    // to switch the two separately.
    m_cpsSettings->set_members({ m_useTwoArrows, m_viewNameFormat, m_font, m_alternateArrowPlacement, m_shadedPlane,
        m_color, m_textPlaneRelativeToArrow, m_arrowDirection, m_style });
    m_cpsSettings->set_title("Settings");
    m_displayCuttingPlaneSymbol->set_title("Display Cutting Plane Symbol");
    m_displayCuttingPlaneSymbol->set_state_tooltips(
        Localize("balloonTooltipOffText",
            "A PMI Cutting Plane Symbol either does not exist for the PMI Section View or will be deleted when the "
            "changes for an existing PMI Section View are saved."),
        Localize("balloonTooltipOnText",
            "A PMI Cutting Plane Symbol will be created for a new PMI Section View or already exists for an existing "
            "PMI Section View."));
    m_style->SetSettingsTitle(
        Localize("SectionViewSettingsTitle", "Section View Settings", "PMI:Section View->MB3->Settings"));
    ConfigureLetters();
    ConfigureArrows();
    ConfigureBorder();
}

void UICompCuttingPlaneSymbol::ConfigureLetters()
{
    m_cuttingPlaneSymbolText->set_title("Text");
    SetEnumProperty(m_cuttingPlaneSymbolText, "Width", 1);
    m_cuttingPlaneSymbolText->SetReadWrite(false);
    // Has keystrokes in the field reported to OnKeystroke, which checks the text before update()
    // deals with it.
    m_cuttingPlaneSymbolText->SetKeystrokeObserver(this);
    ConfigureChoice(*m_viewNameFormat, "View Name Format", { "User Defined", "A", "A-A" },
        { "Do not name the View using the Text from the Cutting Plane Symbol. The View is named directly using the "
          "Section Name field.",
            "Name the View based on the Text of the Cutting Plane Symbol. The View will be named using a single "
            "section letter. The View name cannot be changed in the Section Name field when this option is selected.",
            "Name the View based on the Text of the Cutting Plane Symbol. The View will be named using two letters "
            "separated by a dash. The View name cannot be changed in the Section Name field when this option is "
            "selected." });
    ConfigureChoice(*m_textPlaneRelativeToArrow, "Text Plane Relative to Arrow", { "##53Parallel", "Perpendicular" },
        { "The text of the Cutting Plane Symbol will be placed in a plane that is parallel to the plane of the arrow.",
            "The text of the Cutting Plane Symbol will be placed in a plane that is perpendicular to the plane of the "
            "arrow." });
    ShowAsRadioRow(*m_textPlaneRelativeToArrow,
        { "pmi_cutting_plane_letter_parallel_large", "pmi_cutting_plane_letter_perpendicular_large" });
}

void UICompCuttingPlaneSymbol::ConfigureArrows()
{
    m_useTwoArrows->set_title("Use 2 Arrows");
    m_useTwoArrows->set_state_tooltips("One arrow will be displayed for the Cutting Plane Symbol.",
        "Two arrows will be displayed for the Cutting Plane Symbol.");
    m_alternateArrowPlacement->set_title("Alternate Arrow Placement");
    m_alternateArrowPlacement->set_icon("cycle_solutions");
    m_alternateArrowPlacement->SetTooltipText("Cycle through alternate placement of arrows");
    ConfigureChoice(*m_arrowDirection, "Arrow Direction",
        { Localize("ArrowDirectionOption1", "Toward Plane"), Localize("ArrowDirectionOption2", "Away from Plane") },
        { Localize("ArrowDirectionTooltipTexts1",
              "The arrow of the PMI Cutting Plane Symbol will be oriented pointing toward the cutting plane."),
            Localize("ArrowDirectionTooltipTexts2",
                "The arrow of the PMI Cutting Plane Symbol will be oriented pointing away from the cutting plane.") });
    ShowAsRadioRow(*m_arrowDirection, { "pmi_cutting_plane_arrow_toward_large", "pmi_cutting_plane_arrow_away_large" });
}

void UICompCuttingPlaneSymbol::ConfigureBorder()
{
    using Font = UI::Comp::LineFont;
    m_font->set_title(DisplayUI::ILineFontUI::GetSimpleTitle());
    SetBitsProperty(m_font, "Available Options", Part::GetLineStyleOptions_5(true));
    // A symbol that existed before keeps its font. A new one starts with a font that depends on
    // the standard: dotted for dottedStandard, long dashed double dotted otherwise. It has to be
    // set in the builder first, because the field takes its value from there just below.
    if (!GetCPSBuilder()->HadSymbol()) {
        const bool isDotted = PMI::CPSUtils::GetPlanarCPSStandard(NULL_TAG) == PMI::CPSUtils::dottedStandard;
        GetCPSBuilder()->SetFont(isDotted ? Font::dotted : Font::longDashedDoubleDotted);
    }
    m_font->set_value(GetCPSBuilder()->GetFont());
    SetLogicalProperty(m_font, "Show Option Labels", false);
    SetStringsProperty(m_font, "BalloonTooltipTexts",
        Texts { "##111Solid", "Dashed", "Phantom", "Centerline", "Dotted", "Long Dashed", "Dotted Dashed" });
    m_color->set_title("Color");
    SetStringProperty(m_color, "BalloonTooltipText",
        "Sets the color of the border and the shaded plane if a shaded plane is enabled");
    m_shadedPlane->set_title("Shaded Plane");
    m_shadedPlane->set_state_tooltips("Disables the display of a shaded plane for a PMI Cutting Plane Symbol.",
        "Enables the display of a shaded plane for a PMI Cutting Plane Symbol.");
}

void UICompCuttingPlaneSymbol::dialog_post_constructor(DLG_cb_data_s*)
{
    UpdateVisibilityOnDisplayCPS();
    m_cuttingPlaneSymbolText->set_value(GetCPSBuilder()->GetCuttingPlaneSymbolText());
    // If the symbol is not displayed, no handle is made here and m_cpsArrowHandle and
    // m_cpsArrowObserver may still be null later, so the code that uses them tests for that.
    if (GetCPSBuilder()->GetDisplayCuttingPlaneSymbol())
        CreateCPSArrowDragHandle();
}

void UICompCuttingPlaneSymbol::UpdateVisibilityOnDisplayCPS()
{
    m_cuttingPlaneSymbolText->set_visibility(m_displayCuttingPlaneSymbol->ask_value());
    m_cpsSettings->set_visibility(m_displayCuttingPlaneSymbol->ask_value());
}

// Reactions

void UICompCuttingPlaneSymbol::OnKeystroke(UICOMP* field)
{
    auto* text = OM::Cast<UICOMP_string>(field);
    if (!text || !GetCPSBuilder())
        return;
    // The journal is paused before the field and the builder are touched, so that single
    // keystrokes are not recorded.
    JAM::JournalPauser pauser;
    pauser.Pause();
    text->mark_typed();
    // Has to be stored before the change is reported, because DisplayMessagesForCPSLabel reads
    // validationCode when update() handles the changed text.
    GetCPSBuilder()->validationCode = GetCPSBuilder()->IsValidCPSName(text->ask_value());
    EventPass::Report(*text, UIFW_EVENT_changed);
}

OM::UpdateResult UICompCuttingPlaneSymbol::update()
{
    PMI::CuttingPlaneSymbolBuilder* builder = GetCPSBuilder();
    if (!builder)
        return OM::UpdateResult::tellOwner;
    // The reason stands unless a branch below replaces it, as those for display, name format and
    // text do. One call handles one change: the first control in this order that has changed wins.
    SetUpdateReason(OtherChange);
    if (m_displayCuttingPlaneSymbol->HasChanged()) {
        UpdateVisibilityOnDisplayCPS();
        SetUpdateReason(DisplayToggled);
    } else if (m_viewNameFormat->HasChanged()) {
        SetUpdateReason(ViewNameFormatChanged);
    } else if (m_cuttingPlaneSymbolText->HasChanged()) {
        DisplayMessagesForCPSLabel();
        builder->SetCuttingPlaneSymbolText(m_cuttingPlaneSymbolText->ask_value());
        // UpdateCPSLabel is given no text, so the new one has to be in the builder before this
        // call.
        builder->UpdateCPSLabel();
        SetUpdateReason(TextChanged);
    } else {
        UpdateSymbol(*builder);
    }
    return OM::UpdateResult::tellOwner;
}

void UICompCuttingPlaneSymbol::UpdateSymbol(PMI::CuttingPlaneSymbolBuilder& builder)
{
    // One control is served per call here too. If font and color have both changed, the font is
    // tested first and the color is not reached in this call.
    if (m_useTwoArrows->HasChanged())
        builder.UpdateCPSArrows();
    else if (m_font->HasChanged())
        builder.UpdateCPSLineFont();
    else if (m_color->HasChanged())
        builder.UpdateCPSColor();
    else if (m_textPlaneRelativeToArrow->HasChanged())
        builder.UpdateTextPlaneRelativeToArrow();
    else if (m_shadedPlane->HasChanged())
        builder.UpdateCPSShadedPlane();
    else if (m_style->HasChanged())
        builder.UpdateCPSStyle();
    else if (m_cpsArrowObserver && m_cpsArrowObserver->HasChanged())
        FollowDrag(builder);
    else if (m_arrowDirection->HasChanged())
        UpdateArrowDragHandleLocation();
    else if (m_alternateArrowPlacement->HasChanged()) {
        // The handle is moved after this call and not before, because it takes its place and
        // direction from the symbol's arrow, which the builder has just changed.
        Journalled<JA::CuttingPlaneSymbolBuilder>().AlternateCPSArrows(&builder);
        UpdateArrowDragHandleLocation();
    }
}

void UICompCuttingPlaneSymbol::DisplayMessagesForCPSLabel()
{
    UIFW& framework = *ask_framework();
    // A code that has no case here passes without a message.
    switch (const int code = GetCPSBuilder()->validationCode) {
    case Annot::datumLetterIsEmpty:
    case PMI::datumLetterIsTooShort:
        // Text that is too short is reported under the code for empty text and with the same
        // message.
        return framework.error(this, Annot::datumLetterIsEmpty,
            "One or more letters must be specified for the Text of the Cutting Plane Symbol.");
    case PMI::datumLetterIsTooLong:
        return framework.error(this, code, "The cutting plane symbol letter sequence is too long.", false, this);
    case PMI::datumLetterIsUsed:
        // A sequence that is already in use is merely a warning, while the other cases are errors.
        return framework.warning("The cutting plane symbol letter sequence was previously specified.", false, this);
    case PMI::datumLetterIsInvalid:
        // The code alone does not tell lower-case letters from other characters that are refused,
        // so the text is examined once more. With this code, "Ab" gets the first message and "A1"
        // the second.
        return framework.error(this, code,
            HasLowerCaseLetter(m_cuttingPlaneSymbolText->ask_value())
                ? "Only upper-case letters may be used in a Cutting Plane Symbol."
                : "The letter entered is not allowed for use in a Cutting Plane Symbol.");
    }
}

// The handle

void UICompCuttingPlaneSymbol::CreateCPSArrowDragHandle()
{
    // This method and UpdateArrowDragHandleLocation call each other. That comes to an end because
    // this one returns at once without a symbol, and calls the other just when symbol and handle
    // both exist, in which case the other does not call back.
    const PMI::PlanarCPS* symbol = GetSymbol();
    if (!symbol)
        return;
    // The handle is made once. Later calls show it again and move it to where the arrow is now.
    if (m_cpsArrowHandle) {
        BlankDragHandle(false);
        UpdateArrowDragHandleLocation();
        return;
    }
    // The observer has to exist before the handle, which receives it on creation. UpdateSymbol
    // asks this observer whether the arrow has been dragged.
    m_cpsArrowObserver = UIFW_double_observerFactory::Create("CPSArrowObserver", 0.0);
    m_cpsArrowHandle = UIFW_linear_handleFactory::Create(nullptr, m_cpsArrowObserver, 0.0, {}, {});
    m_cpsArrowHandle->SetHandleSize(handleSize);
    m_cpsArrowHandle->set_shape(handleShape);
    m_cpsArrowHandle->set_description("CPS Arrow Handle");
    // The handle was created with an empty place and direction, so it gets its real ones here.
    UpdateArrowDragHandleLocation();
}

void UICompCuttingPlaneSymbol::UpdateArrowDragHandleLocation()
{
    const PMI::PlanarCPS* symbol = GetSymbol();
    if (!symbol || !m_cpsArrowHandle)
        return CreateCPSArrowDragHandle();
    // The handle works in the coordinates of the work view and the symbol in its own, so both the
    // point and the direction are converted. FollowDrag converts the dragged location back.
    m_cpsArrowHandle->set_origin(Annot::ToWorkView(*symbol, symbol->GetArrowLocation()));
    // The origin is now at the arrow itself, so the dragged distance starts again from 0. A value
    // left from the last drag would be counted on top of the new origin.
    m_cpsArrowHandle->set_value(0.0);
    m_cpsArrowHandle->set_orientation(Math::Unit(Annot::ToWorkView(*symbol, symbol->GetArrowDirection())));
}

void UICompCuttingPlaneSymbol::BlankDragHandle(bool blank)
{
    if (m_cpsArrowHandle)
        m_cpsArrowHandle->blank(blank);
}

// An arrow that would be no longer than its head springs back to its anchor.
void UICompCuttingPlaneSymbol::FollowDrag(PMI::CuttingPlaneSymbolBuilder& builder)
{
    if (!GetSymbol() || !m_cpsArrowHandle)
        return;
    const Math::Point3 anchor = builder.GetArrowAnchorLocation();
    const Math::Point3 location = Annot::FromWorkView(*GetSymbol(), m_cpsArrowHandle->ask_location());
    // The dot product gives the arrow's length along its direction, if that is a unit vector. With
    // the anchor at (0, 0, 0), direction (1, 0, 0) and leastLength 5, a drag to (8, 2, 0) gives 8
    // and is accepted. A drag to (4, 3, 0) gives 4 and springs back, although the point is 5 away.
    // A length of exactly 5 springs back too, as does a drag to the other side of the anchor,
    // where the product is negative.
    if (Dot(location - anchor, GetSymbol()->GetArrowDirection()) > GetSymbol()->arrows->leastLength) {
        builder.SetArrowDragLocation(location);
    } else {
        // The handle still stands where the user dragged it, so once the builder has the anchor
        // the handle is placed anew from the symbol and the view refreshed.
        builder.SetArrowDragLocation(anchor);
        UpdateArrowDragHandleLocation();
        m_cpsArrowHandle->refresh_display_view();
    }
    // The condition ties the journal entry to UIFW_EVENT_changed, so that other events of a drag
    // are not recorded. The value is read back from the builder after the location has been set,
    // so it also fits an arrow that sprang back.
    JournalledIf<JA::CuttingPlaneSymbolBuilder>(m_cpsArrowObserver->ask_event() == UIFW_EVENT_changed)
        .SetArrowDragValue(&builder, builder.GetArrowDragValue());
}

}
