/*
 * Runs the dialog that makes or edits a drawing sheet, keeping its controls in step with a sheet
 * builder. init() makes the builder first, because the control tree, IsEditMode() and the owning
 * part are all asked of it. The controls are then configured, filled from memory and fitted to the
 * chosen option by ConfigureForSheetOptions(). Each later event goes through update(), which
 * settles height, length, scale and units before that same method shows and hides controls.
 * Applying commits the builder and then refreshes what depends on the sheets in the part.
 */
#include "drawing/DrawingUI_UICompDrawingSheet.h"

#include "common/builder_start.h"
#include "host/annotation/text/text_markup.h"
#include "host/dialog/command.h"
#include "host/dialog/last_choice.h"
#include "host/interfaces/hatches_and_sheets.h"
#include "host/interfaces/session.h"
#include "host/system/localisation.h"
#include "host/system/main_window.h"
#include "host/system/message_boxes.h"

namespace Quor::DrawingUI {

namespace Sheet = Drawing::Sheet;
using SheetBuilder = Drawing::DraftingDrawingSheetBuilder;

namespace {

constexpr int bothUnits[] = { PART_millimetres, PART_inches };

// One template in either unit system is enough. With templates for inches only, this still answers
// true and the template option stays open in a millimetre part.
bool HasAnyTemplate()
{
    return !Sheet::GetTemplates(PART_millimetres).empty() || !Sheet::GetTemplates(PART_inches).empty();
}

// Decides between two sets of controls for starting views: the toggle with the wizard choice in
// the master model workflow, the single toggle otherwise. ConfigureSettings() and
// ShowViewCreation() both ask here and so agree.
bool OffersWizard() { return DWGAskDrawingWorkflow() == DWG_master_model_workflow; }

std::vector<UString> ListScales(int units)
{
    // The titles keep the order of GetStandardScales(), so an item's index is also the index of
    // its scale. The custom entry must stay last: ShowSizeControls() and ConvertUnits() know it by
    // an index equal to the number of standard scales. With 10 of them, items 0 to 9 are standard
    // and item 10 is custom.
    std::vector<UString> titles;
    for (const auto& [numerator, denominator] : Sheet::GetStandardScales(units))
        titles.emplace_back(TC_PARSE_format_number(numerator) + ":" + TC_PARSE_format_number(denominator));
    titles.emplace_back("Custom Scale");
    return titles;
}

// A label takes a single ampersand for the mark of its access key.
UString DescribeDelimiter(const UString& delimiter)
{
    // A delimiter of more than two characters is cut to two and marked with dots, so "abc" is
    // shown as "ab..", while "-" stays whole between two spaces.
    constexpr int longest = 2;
    const UString shortened =
        delimiter.length() > longest ? UString(delimiter.characters().substr(0, longest)) + ".." : delimiter;
    std::string text = std::string(" ") + shortened.utf8_str();
    // Ampersands are doubled so that the label shows them. The pair is looked for first, since a
    // search for one alone would add only one to "&&"; this way "&&" becomes "&&&&" and "&"
    // becomes "&&". At most two characters are left of the delimiter, so one insertion covers
    // neighbouring ampersands.
    for (const std::string ampersands : { "&&", "&" })
        if (const std::size_t place = text.find(ampersands); place != std::string::npos)
            return text.insert(place, ampersands);
    return text + ' ';
}

}

// Life

void UICompDrawingSheet::init(OM::MethodicObject* sheet)
{
    Base::init(sheet);
    // The builder has to be in place before create_tree(), which takes it as an argument, and
    // before IsEditMode(), which asks it.
    SetBuilder(StartBuilder(&JA::DraftingDrawingSheetCollection::CreateDraftingDrawingSheetBuilder,
        OM_ask_object_tag(sheet), "Create DrawingSheetBuilder failed"));
    create_tree(ask_builder(), IsEditMode());
    if (!HasAnyTemplate()) {
        constexpr int boxType = 2;
        MT_user_controlled_message("DrawingSheetNoSheetTemplates", boxType, nat110("Sheet Template"),
            nat110("No valid drawing sheet template pax file was found.\nThe Sheet Template option will not be "
                   "available.\n"));
    }
}

void UICompDrawingSheet::set_default_configuration()
{
    set_cue(nat110("Select a template to use or specify the sheet size and settings"));
    set_title("##01Sheet");
    ConfigureSize();
    ConfigureName();
    // Has to come before ShowViewCreation(), which reads the toggle value that is loaded here from
    // the preferences.
    ConfigureSettings();
    m_option->SetReadWrite(true);
    for (UICOMP_widget* field : std::initializer_list<UICOMP_widget*> { m_height, m_length, m_scaleNumerator,
             m_scaleDenominator, m_name, m_number, m_secondaryNumber, m_revision, m_units, m_projectionAngle,
             m_autoStartViewCreation, m_baseOrWizard, m_autoStartDrawingViewCreation })
        field->SetReadWrite(false);
    ShowViewCreation(!IsEditMode() && !Drawing::ExistsInLayout(GetTypedBuilder()->ask_owning_part()));
    ask_ui_options()->Set(UIFW_options::keepsLayout, false);
}

void UICompDrawingSheet::ConfigureSize()
{
    m_optionGroup->set_title("Size");
    m_optionGroup->set_members(
        { m_option, m_metricSheetTemplate, m_englishSheetTemplate, m_standardMetricSize, m_standardEnglishSize,
            m_height, m_length, m_standardMetricScale, m_standardEnglishScale, m_scaleDenominator, m_scaleNumerator });
    m_option->set_title(" ");
    // UsesTemplate() and the other tests compare the value of this field with the builder's
    // constants useTemplate, standardSize and customSize, so the titles must keep the order of
    // those constants.
    m_option->set_titles({ "Use Template", "Standard Size", "Custom Size" });
    // Both unit systems get their controls filled now. A later change of units only swaps which
    // set is visible.
    for (const int units : bothUnits) {
        const auto [templates, size, scale] = GetControls(units);
        std::vector<UString> names;
        // The names go in unsorted and unfiltered, because the index selected in the list is used
        // directly as an index into GetTemplates().
        for (const Sheet::Template& offered : Sheet::GetTemplates(units))
            names.push_back(offered.name);
        templates->set_title("Drawing Sheet Templates");
        templates->set_single_select(true);
        templates->set_items(names);
        size->set_title("Size");
        size->set_titles(Sheet::GetSheetOptions(units));
        scale->set_title(units == PART_inches ? "##21Scale" : "##20Scale");
        scale->set_titles(ListScales(units));
    }
    // Needs the filled lists, since a remembered index is checked against the number of items.
    SelectRememberedTemplates();
    m_height->set_title("Height");
    m_length->set_title("Length");
    m_scaleNumerator->SetErrorTitle("Numerator");
    m_scaleDenominator->SetErrorTitle("Denominator");
    m_previewTemplate->set_title("Preview");
    m_previewTemplate->set_with_group(true);
}

void UICompDrawingSheet::ConfigureName()
{
    constexpr int longestName = 128, longestNumber = 132, spacing = 4;
    m_nameGroup->set_title("Name");
    m_nameGroup->set_members(
        { m_sheetsInDrawing, m_name, m_sheetNumberLabel, m_number, m_delimiterLabel, m_secondaryNumber, m_revision });
    m_sheetsInDrawing->set_title("Sheets in Drawing");
    m_name->set_title("Drawing Sheet Name");
    m_name->set_presentation_style(UICOMP_string::withOptions);
    m_name->set_max_text_length(longestName);
    m_revision->set_title("Revision");
    m_revision->set_max_text_length(longestName);
    m_sheetNumberLabel->set_title("Sheet Number");
    m_number->set_max_text_length(longestNumber);
    m_secondaryNumber->set_max_text_length(longestNumber);

    for (UICOMP* inRow :
        std::initializer_list<UICOMP*> { m_sheetNumberLabel, m_number, m_delimiterLabel, m_secondaryNumber })
        inRow->ask_dialog_layout()->set_top_attachment(m_name);
    // The row is built from the right: the secondary number has no neighbour there, the delimiter
    // ends 4 before it, and the number ends 4 before the delimiter. Read from the left this gives
    // number, delimiter, secondary number.
    m_secondaryNumber->ask_dialog_layout()->set_right_attachment(nullptr, spacing);
    m_delimiterLabel->ask_dialog_layout()->set_right_attachment(m_secondaryNumber, spacing);
    m_number->ask_dialog_layout()->set_right_attachment(m_delimiterLabel, spacing);
}

void UICompDrawingSheet::ConfigureSettings()
{
    constexpr int indent = 10;
    m_settingsGroup->set_title("Settings");
    m_settingsGroup->set_group_expanded_state(false);
    m_units->set_title("Units");
    m_units->set_titles({ "Millimeters", "Inches" });
    m_projectionAngle->set_title("Projection");
    m_projectionAngle->set_titles({ "1st Angle Projection", "3rd Angle Projection" });
    m_projectionAngle->set_bitmaps({ "angleproj_1st", "angleproj_3rd" });
    // Only the controls of the current workflow become members of the group and take their value
    // from the preferences. The early return leaves the wizard controls without titles, which is
    // harmless to the display because ShowViewCreation() hides them on the same condition.
    if (!OffersWizard()) {
        m_settingsGroup->set_members({ m_units, m_projectionAngle, m_autoStartDrawingViewCreation });
        m_autoStartDrawingViewCreation->set_title("Always Start Drawing View Command");
        m_autoStartDrawingViewCreation->set_value(UI_DRAFT_prefs_ask_standalone_auto_start_view_creation());
        return;
    }
    m_settingsGroup->set_members({ m_units, m_projectionAngle, m_autoStartViewCreation, m_baseOrWizard });
    m_autoStartViewCreation->set_title("Always Start View Creation");
    m_autoStartViewCreation->set_value(UI_DRAFT_prefs_ask_auto_start_view_creation());
    m_baseOrWizard->set_titles({ "View Creation Wizard", "Base View Command" });
    m_baseOrWizard->set_value(UI_DRAFT_prefs_ask_base_view_or_wizard());
    m_baseOrWizard->ask_dialog_layout()->set_top_attachment(m_autoStartViewCreation);
    m_baseOrWizard->ask_dialog_layout()->set_left_attachment(this, indent);
}

// Templates are the starting choice even where they can't be used; ConfigureForSheetOptions() then
// moves the option to a standard or custom size.
void UICompDrawingSheet::set_data_from_customer_default(PART_units) { m_option->set_value(SheetBuilder::useTemplate); }

void UICompDrawingSheet::dialog_post_constructor(DLG_cb_data_s*)
{
    // Zero itself is refused, not just negative numbers: the limit is 0 and exclusive, so 0.5
    // passes and 0 doesn't. A sheet without extent or a scale with a zero term would have no
    // meaning.
    for (UICOMP_double* positive :
        std::initializer_list<UICOMP_double*> { m_height, m_length, m_scaleNumerator, m_scaleDenominator }) {
        positive->set_lower_limit(0);
        positive->set_min_inclusive(false);
    }
    UpdateSheetNameList();
    // A part without a sheet number manager gets the delimiter of a default one, so the label is
    // filled in either case.
    m_delimiterLabel->set_title(
        DescribeDelimiter(GetSheetNumberManager().value_or(Drawing::SheetNumberManager()).delimiter));
    // These three calls depend on their order: the stored names become indices, the indices become
    // selections, and the last call shows the picture of the selected template.
    RestoreSelectedTemplatesFromRegistry();
    SelectRememberedTemplates();
    ConfigureForSheetOptions();
}

// After the first sheet the user may still say whether its views follow.
void UICompDrawingSheet::OnDialogTransferPost(UIFW_dialog_store&)
{
    ShowViewCreation(!IsEditMode() && Drawing::ExistsInLayout(GetTypedBuilder()->ask_owning_part()));
}

const char* UICompDrawingSheet::ask_help_context()
{
    return IsEditMode() ? "DRF_DIALOG_MODIFY_DRAWING" : "DRF_DIALOG_NEW_DRAWING";
}

SheetBuilder* UICompDrawingSheet::GetTypedBuilder() const { return OM::Cast<SheetBuilder>(ask_builder()); }

std::optional<Drawing::SheetNumberManager> UICompDrawingSheet::GetSheetNumberManager() const
{
    return Drawing::GetSheetNumberManager(GetTypedBuilder()->ask_owning_part());
}

bool UICompDrawingSheet::IsEditMode() { return GetTypedBuilder()->IsEditing(); }

bool UICompDrawingSheet::HasProjectedViews()
{
    // The query about the views runs only in edit mode; for a new sheet the answer is false
    // without it.
    return IsEditMode()
        && JAUTL_DRAWING_SHEET_current_dwg_has_ortho_or_aux_view(OM_ask_object_tag(GetTypedBuilder()->AskObject()));
}

UICompDrawingSheet::UnitControls UICompDrawingSheet::GetControls(int units) const
{
    // Anything other than inches gets the millimetre controls, so no value of units leaves the
    // pointers unset.
    return units == PART_inches ? UnitControls { m_englishSheetTemplate, m_standardEnglishSize, m_standardEnglishScale }
                                : UnitControls { m_metricSheetTemplate, m_standardMetricSize, m_standardMetricScale };
}

// What is shown

void UICompDrawingSheet::ConfigureForSheetOptions()
{
    // The size field is derived from height and length, not the other way round. Callers that have
    // just changed the size field must therefore write its height and length first, or the old
    // size is selected again here.
    const std::optional<int> standard =
        Sheet::FindStandardSize(GetUnits(), { m_height->ask_value(), m_length->ask_value() });
    if (standard)
        GetControls(GetUnits()).size->set_value(*standard);
    // An existing sheet can't be turned into one from a template, and without templates there is
    // nothing to offer. An option still set to the template is replaced: height and length that
    // match a standard size give standardSize, others customSize.
    if (IsEditMode() || !HasAnyTemplate()) {
        m_option->set_enum_sensitivity(SheetBuilder::useTemplate, false);
        if (UsesTemplate())
            m_option->set_value(standard ? SheetBuilder::standardSize : SheetBuilder::customSize);
    }

    m_units->set_sensitivity(!UsesTemplate());
    if (UsesTemplate()) {
        // A template has to suit the work part, so the units follow the part while the units field
        // is locked. This precedes ShowSelectedTemplate(), which would otherwise look into the
        // list of the wrong units. A part in other units leaves the field as it was.
        if (const PART_units units = PART_ask_units(CONTEXT_ask_work_part()); units != PART_other_units)
            m_units->set_value(units);
        ShowSelectedTemplate(GetUnits());
    } else if (m_option->ask_value() == SheetBuilder::standardSize) {
        SetStandardSheetSize();
    }
    // Comes after the option and the units are settled, since visibility depends on both.
    ShowSizeControls();
    ConfigureProjection();
}

void UICompDrawingSheet::ShowSizeControls()
{
    const int option = m_option->ask_value();
    // Of the paired controls at most one of each kind is visible, that of the current units.
    // Templates need the template option, sizes the standard option, and scales either of the
    // options without a template.
    for (const int units : bothUnits) {
        const auto [templates, size, scale] = GetControls(units);
        templates->set_visibility(units == GetUnits() && UsesTemplate());
        size->set_visibility(units == GetUnits() && option == SheetBuilder::standardSize);
        scale->set_visibility(units == GetUnits() && !UsesTemplate());
    }
    m_previewTemplate->set_visibility(UsesTemplate());
    m_nameGroup->set_visibility(!UsesTemplate());
    m_height->set_visibility(option == SheetBuilder::customSize);
    m_length->set_visibility(option == SheetBuilder::customSize);

    UICOMP_enum* scale = GetControls(GetUnits()).scale;
    // The custom entry follows the standard scales, so its index equals their number. Only then
    // are the two terms shown for typing.
    const bool isCustomScale =
        !UsesTemplate() && scale->ask_value() == std::ssize(Sheet::GetStandardScales(GetUnits()));
    for (UICOMP_double* term : { m_scaleNumerator.Get(), m_scaleDenominator.Get() }) {
        term->set_visibility(isCustomScale);
        // The terms hang below the scale field of the current units. As there are two such fields,
        // the attachment is renewed whenever the units may have changed.
        term->ask_dialog_layout()->set_top_attachment(scale);
    }
    m_scaleDenominator->ask_dialog_layout()->set_right_attachment(nullptr);
    m_scaleNumerator->ask_dialog_layout()->set_right_attachment(m_scaleDenominator);
}

// Projected views hold their sheet to its projection.
void UICompDrawingSheet::ConfigureProjection()
{
    m_projectionAngle->set_sensitivity(!UsesTemplate());
    const bool isFixed = HasProjectedViews();
    // The projection in use stays selectable and only the others are greyed out. With 1st angle
    // chosen and projected views present, item 0 stays open and item 1 closes.
    for (int item = 0; item < m_projectionAngle->ask_num_items(); item++)
        m_projectionAngle->set_enum_sensitivity(item, !isFixed || item == m_projectionAngle->ask_value());
}

// The scale stays, and so does the size of a sheet on which something may stand; a new one takes a standard size.
void UICompDrawingSheet::ConvertUnits()
{
    // The units field already holds the new value here, so the former units are the other of the
    // two. Calling this without a change of units would convert from the wrong side.
    const int units = GetUnits(), former = units == PART_inches ? PART_millimetres : PART_inches;
    const std::span<const Sheet::Scale> scales = Sheet::GetStandardScales(former);
    // A standard scale is first spelled out in its two terms, because the lists of the two unit
    // systems need not share indices. A 1:2 chosen under the former units writes 1 and 2, and 1:2
    // is then looked up among the new scales. With the custom entry the terms already hold what
    // was typed.
    if (const int index = GetControls(former).scale->ask_value(); index < std::ssize(scales)) {
        m_scaleNumerator->set_value(scales[index].numerator);
        m_scaleDenominator->set_value(scales[index].denominator);
    }
    GetControls(units).scale->set_value(
        Sheet::FindStandardScale(units, { m_scaleNumerator->ask_value(), m_scaleDenominator->ask_value() }));
    // The size field of the new units keeps its own selection, and update() copies its height and
    // length right after this return.
    if (!IsEditMode() && m_option->ask_value() == SheetBuilder::standardSize)
        return;
    const Sheet::Size size = Sheet::Convert({ m_height->ask_value(), m_length->ask_value() }, former, units);
    m_height->set_value(size.height);
    m_length->set_value(size.length);
    // The converted size decides the option anew, so a standard size may become a custom one, and
    // the reverse.
    m_option->set_value(Sheet::FindStandardSize(units, size) ? SheetBuilder::standardSize : SheetBuilder::customSize);
}

void UICompDrawingSheet::SetStandardSheetSize()
{
    // Height and length are written even though their fields are hidden for a standard size:
    // FindStandardSize() compares them, and journal_ja() records them in place of the standard
    // size.
    const Sheet::Size size = Sheet::GetStandardHeightAndLength(GetUnits(), GetControls(GetUnits()).size->ask_value());
    m_height->set_value(size.height);
    m_length->set_value(size.length);
}

void UICompDrawingSheet::ShowViewCreation(bool visible)
{
    // Both sets depend on OffersWizard(), in opposite ways, so they are never visible together.
    // The choice between wizard and base view can be changed only while automatic start is on.
    m_autoStartViewCreation->set_visibility(visible && OffersWizard());
    m_baseOrWizard->set_visibility(visible && OffersWizard());
    m_baseOrWizard->set_sensitivity(visible && m_autoStartViewCreation->ask_value());
    m_autoStartDrawingViewCreation->set_visibility(visible && !OffersWizard());
}

void UICompDrawingSheet::UpdateSheetNameList()
{
    std::vector<UString> names;
    // The list is built afresh from the part at each call. DoApply() calls this again after a
    // commit so that a new or renamed sheet appears in it.
    for (const Tag sheet : Drawing::GetDrawingsInPart(GetTypedBuilder()->ask_owning_part()))
        names.push_back(OM::TagToTypedPointer<Drawing::DrawingSheet>(sheet)->GetUserName());
    std::ranges::sort(names, UString::CollatingComparator());
    m_name->set_options(names);
}

// Reactions

OM::UpdateResult UICompDrawingSheet::update()
{
    const UICOMP* sizeControls[] = { m_standardMetricScale, m_standardEnglishScale, m_option, m_units,
        m_standardMetricSize, m_standardEnglishSize };
    // A changed name goes straight to the builder and touches no other control, so the return
    // skips the reconfiguration.
    if (m_name->HasChanged()) {
        GetTypedBuilder()->SetSheetName(m_name->ask_value());
        return OM::UpdateResult::handled;
    }
    if (m_metricSheetTemplate->HasChanged() || m_englishSheetTemplate->HasChanged()) {
        // The list that changed tells the units, without asking the units field.
        ShowSelectedTemplate(m_metricSheetTemplate->HasChanged() ? PART_millimetres : PART_inches);
        return OM::UpdateResult::tellOwner;
    }
    if (std::ranges::any_of(sizeControls, &UICOMP::HasChanged)) {
        // The conversion comes first, since it may change the option that the next test reads. The
        // standard size is written before ConfigureForSheetOptions(), which would otherwise find
        // the old height and length and put the size field back to them.
        if (m_units->HasChanged())
            ConvertUnits();
        if (m_option->ask_value() == SheetBuilder::standardSize)
            SetStandardSheetSize();
        ConfigureForSheetOptions();
        return OM::UpdateResult::tellOwner;
    }
    UpdateViewCreation();
    return OM::UpdateResult::handled;
}

void UICompDrawingSheet::UpdateViewCreation()
{
    // Preferences change at once, without waiting for OK or Apply. The former value is asked while
    // the undo step is being made, before the new one is set, so that undo restores it.
    const auto prefer = [this](auto value, auto ask, auto set) {
        OnUndoInDialog(*this, [set, former = ask()] { set(former); });
        set(value);
    };
    const auto preferBaseOrWizard = [&] {
        prefer(m_baseOrWizard->ask_value(), UI_DRAFT_prefs_ask_base_view_or_wizard,
            UI_DRAFT_prefs_set_base_view_or_wizard);
    };
    if (m_autoStartViewCreation->HasChanged()) {
        const bool isOn = m_autoStartViewCreation->ask_value();
        prefer(isOn, UI_DRAFT_prefs_ask_auto_start_view_creation, UI_DRAFT_prefs_set_auto_start_view_creation);
        m_baseOrWizard->set_sensitivity(isOn);
        // Turning automatic start on also stores the choice shown beside it, so the preference
        // agrees with what the user sees even if that field was never touched.
        if (isOn)
            preferBaseOrWizard();
    } else if (m_baseOrWizard->HasChanged()) {
        preferBaseOrWizard();
    } else if (m_autoStartDrawingViewCreation->HasChanged()) {
        prefer(m_autoStartDrawingViewCreation->ask_value(), UI_DRAFT_prefs_ask_standalone_auto_start_view_creation,
            UI_DRAFT_prefs_set_auto_start_drawing_view_creation);
    }
}

// End

int UICompDrawingSheet::Validate()
{
    SheetBuilder& builder = *GetTypedBuilder();
    if (!UsesTemplate())
        return builder.SetSheetName(builder.GetName());
    for (const double value :
        { builder.GetHeight(), builder.GetLength(), builder.GetScaleNumerator(), builder.GetScaleDenominator() })
        if (const int code = SheetBuilder::CheckReal(value))
            return code;
    return 0;
}

void UICompDrawingSheet::journal_ja()
{
    // The values come from the builder and not from the controls, and each setter gives the
    // builder the value that it already has.
    const JA::DrawingSheetBuilder& journal = Journalled<JA::DrawingSheetBuilder>();
    SheetBuilder* builder = GetTypedBuilder();
    journal.SetMetricTemplateLocation(builder, builder->GetMetricTemplateLocation());
    journal.SetEnglishTemplateLocation(builder, builder->GetEnglishTemplateLocation());
    journal.SetHeight(builder, builder->GetHeight());
    journal.SetLength(builder, builder->GetLength());
    journal.SetStandardMetricScale(builder, builder->GetStandardMetricScale());
    journal.SetStandardEnglishScale(builder, builder->GetStandardEnglishScale());
    journal.SetScaleNumerator(builder, builder->GetScaleNumerator());
    journal.SetScaleDenominator(builder, builder->GetScaleDenominator());
    journal.SetUnits(builder, builder->GetUnits());
    journal.SetProjectionAngle(builder, builder->GetProjectionAngle());
    journal.SetName(builder, builder->GetName());
    journal.SetNumber(builder, builder->GetNumber());
    journal.SetRevision(builder, builder->GetRevision());
}

int UICompDrawingSheet::DoApply()
{
    // A non-zero code ends the attempt before anything is committed.
    if (const int code = Validate())
        return code;
    const int code = Journalled<JA::Builder>().Commit(GetTypedBuilder());
    const Tag sheet = OM_ask_object_tag(GetTypedBuilder()->AskObject());
    // Runs after a failed commit too, which is why the code is tested only afterwards.
    Drawing::Overlay::CleanUpData();
    // A commit that reports success but leaves no sheet counts as an internal error, so the steps
    // below can rely on a sheet.
    if (code || !sheet)
        return code ? code : Error::internal;

    UpdateSheetNameList();
    // One view whose scale comes from an expression is enough for the message. It only informs;
    // the apply still succeeds.
    if (std::ranges::any_of(DWG_ask_views_of_drawing(sheet), &VIEW_ask_parametric_scale))
        mtInformationDialog(nat110("Edit Drawing Sheet Scale"),
            { nat110("Views with scale associated to expressions were not modified.") });
    CacheSelectedTemplateInRegistry();
    return 0;
}

int UICompDrawingSheet::on_apply() { return DoApply(); }

int UICompDrawingSheet::on_okay()
{
    constexpr int startViewCreation = 17555;  // Button of the main menu
    const int code = DoApply();
    // View creation follows only a new sheet that was committed. A failed apply or an edit just
    // hands back its code.
    if (code == 0 && !IsEditMode())
        MB_main_activate_button_from_event_loop(startViewCreation);
    return code;
}

}
