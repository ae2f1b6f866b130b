// The small dialog beside a dimension, with the fields of its texts and its tolerance in rows.

#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "common/layout_attachments.h"
#include "host/annotation/dimension/sketches.h"
#include "host/blocks/dimension/appended_text_block.h"
#include "host/blocks/dimension/dimension_measurement_block.h"
#include "host/blocks/dimension/driving_value_block.h"
#include "host/blocks/style/dimension_settings_blocks.h"
#include "host/dialog/named_properties.h"

namespace Quor::AnnotUI {

using Annot::AppendedText;

namespace {

// Pixels.
constexpr int topMargin = 3, gap = 1;

// Members that the dialog doesn't have are left out.
void ConfigureRow(UICOMP_group* row, const char* title, std::vector<UICOMP*> members)
{
    // Only null entries go; a group that is itself empty stays a member, so an outer row still
    // counts it.
    std::erase(members, nullptr);
    row->set_members(members);
    row->set_title(title);
    row->set_with_group(false);
    row->mark_scene_item();
    // The count is taken after the nulls are gone. Five members of which two are missing give 3,
    // and a row without members gives 0.
    UI::FW::SetIntProperty(row, "Column", static_cast<int>(members.size()));
}

// Nothing is checked here, so both the component and its layout must exist. Test optional controls
// before the call.
UIFW_dialog_layout& LayoutOf(UICOMP* component) { return *component->ask_dialog_layout(); }

// Answers the last of them that is shown.
UICOMP* LayOutDrivingControls(const UICompDrivingValue* driving, bool isConstant)
{
    // With null as the answer, PostDuplicate attaches its first control to nothing above instead
    // of to the driving value.
    if (!driving || !driving->ask_visibility())
        return nullptr;
    // A constant has no name to show, so its number field stands alone. Otherwise the string field
    // and the expression field share one line.
    UICOMP* name = isConstant ? nullptr : driving->GetStringField()->AskSceneCopy();
    UICOMP* value =
        isConstant ? driving->GetNumberField()->AskSceneCopy() : driving->GetExpressionField()->AskSceneCopy();
    if (isConstant) {
        value->set_visibility(true);
    } else {
        UI::FW::SetLogicalProperty(name, "TitleVisibility", true);
        // The name in front already carries a title, so the value goes without one.
        UI::FW::SetLogicalProperty(value, "TitleVisibility", false);
        LayoutOf(name).set_top_attachment(nullptr, topMargin);
    }
    // For a constant the name is null here, which leaves the value with no neighbour on the left.
    LayoutOf(value).set_left_attachment(name);
    LayoutOf(value).set_top_attachment(nullptr, topMargin);
    LayoutOf(value).set_right_attachment(nullptr, gap);
    return value->ask_visibility() ? value : nullptr;
}

// Beside the callout's choice, or over both common rows. None when it isn't shown.
UICOMP* LayOutMethodControl(
    const UICompDimensionMeasurement* measurement, UICOMP* leadingChoice, UICOMP* common, UICOMP* commonExtra)
{
    // Visibility and layout are those of the scene copy, not of the list in the measurement block.
    // A missing block and a failed cast both end in the same null.
    auto* copy = measurement ? OM::Cast<UICOMP_enum>(measurement->GetMethodList()->AskSceneCopy()) : nullptr;
    if (!copy || !copy->ask_visibility())
        return nullptr;
    copy->set_compact_scene_presentation();
    if (leadingChoice) {
        LayoutOf(copy).SetHeightReference(leadingChoice);
    } else {
        LayoutOf(copy).SetHeightReference(common);
        LayoutOf(copy).set_bottom_attachment(commonExtra);
    }
    return copy;
}

}

// Fills the two common rows: the first from the list that UpdateSceneDialogFromHoleCalloutSettings
// also uses, the second from the fit fields of the tolerance. Without a style the second row is
// empty but still configured, because PostDuplicate uses it as an attachment.
void UICompDimensionGlue::ConfigureCommonRows()
{
    std::vector<UICOMP*> common;
    // Needed only for the call; the rows make no use of the flags.
    std::vector<bool> flags;
    GetTextSceneDialogCommonComponents(common, flags);
    ConfigureRow(m_textSceneDialogCommonGroup, "Common Row", common);
    // This is a starting value. PostDuplicate attaches the row anew, to the callout's choice if
    // that is shown and otherwise to the driving value.
    LayoutOf(m_textSceneDialogCommonGroup).set_top_attachment(nullptr);

    UICompStyle* style = GetStyle();
    if (style)
        UI::FW::SetLogicalProperty(style, "SceneDialogApplicable", true);
    ConfigureRow(m_textSceneDialogCommonExtraGroup, "Common Extra Row",
        style ? style->GetDimensionSettings()->GetTolerance()->GetFitFields() : std::vector<UICOMP*> {});
}

// The four texts stand around the middle row as they stand around the value.
void UICompDimensionGlue::ConfigureAppendedTextRows()
{
    // Style and texts can each be absent, so every field taken from them below falls back to null
    // and ConfigureRow drops it.
    const UICompDimensionSettings* settings = GetStyle() ? GetStyle()->GetDimensionSettings() : nullptr;
    const UICompAppendedText* texts = GetAppendedText();
    UICOMP_group* middle = m_textSceneDialogMiddleAppendedTextGroup;
    // The groups are filled from the inside out: values into tolerance, tolerance into the middle
    // row, and the middle row into the appended texts. Each configured group is then a member of
    // the next.
    ConfigureRow(m_textSceneDialogToleranceValuesGroup, "Tolerance Values Group",
        settings ? settings->GetTolerance()->GetTextFields() : std::vector<UICOMP*> {});
    ConfigureRow(m_textSceneDialogToleranceGroup, "Tolerance Group",
        { m_textSceneDialogToleranceValuesGroup, settings ? settings->GetTolerance()->GetDisplayField() : nullptr });
    // The tolerance group is never null, so this row has at least one member. With neither style
    // nor texts its column count is 1, with both it is 3.
    ConfigureRow(middle, "Middle Appended Text Row",
        { texts ? texts->GetSymbolScaleField() : nullptr, settings ? settings->GetText()->GetPrecisionField() : nullptr,
            m_textSceneDialogToleranceGroup });
    LayoutOf(middle).SetCentered(true);

    const auto field = [=](AppendedText::Location location) -> UICOMP* {
        return texts ? texts->GetField(location) : nullptr;
    };
    UICOMP *above = field(AppendedText::above), *before = field(AppendedText::before);
    UICOMP *after = field(AppendedText::after), *below = field(AppendedText::below);
    // With the texts block this makes five columns. Without it only the middle row is left, and
    // there is nothing to attach it to.
    ConfigureRow(m_textSceneDialogAppendedTextGroup, "Appended Text Row", { above, before, middle, after, below });
    if (!texts)
        return;
    SetDialogLayoutAttachments(middle, above);
    // The neighbours are given in the order top, left, right, bottom. The text before the value
    // has nothing on its left and the middle row on its right; the text after it has the reverse.
    SetDialogLayoutAttachments(before, above, nullptr, middle, below);
    SetDialogLayoutAttachments(after, above, middle, nullptr, below);
    SetDialogLayoutAttachments(below, middle);
}

void UICompDimensionGlue::ConfigureCommandSpecificRow()
{
    std::vector<UICOMP*> members;
    std::vector<bool> flags;
    GetTextSceneDialogCommandSpecificComponents(members, flags);
    ConfigureRow(m_textSceneDialogCommandSpecificGroup, "Command Specific Row", members);
    if (const UICompStyle* style = GetStyle()) {
        // The trailing field hangs below the appended texts, and the command specific row ends at
        // it on the right. Without a style neither attachment is made.
        LayoutOf(style->GetTrailingField()).set_top_attachment(m_textSceneDialogAppendedTextGroup);
        LayoutOf(m_textSceneDialogCommandSpecificGroup).set_right_attachment(style->GetTrailingField());
    }
}

// Appends to the lists and keeps what they hold, so that a caller can collect from several
// methods. Entries can be null, and ConfigureRow removes them.
void UICompDimensionGlue::GetTextSceneDialogCommonComponents(
    std::vector<UICOMP*>& components, std::vector<bool>& flags) const
{
    if (const UICompDimensionSettings* settings = GetStyle() ? GetStyle()->GetDimensionSettings() : nullptr)
        components.insert(components.end(),
            { settings->GetTolerance()->GetTypeField(), settings->GetText()->GetOutsideField(),
                settings->GetText()->GetOrientationField(), settings->GetText()->GetLeaderSideField() });
    if (const UICompAppendedText* texts = GetAppendedText())
        components.push_back(texts->GetClearButton());
    // Only missing flags are added. A caller that comes with six components and no flags gets
    // false for those six as well as for the new ones.
    flags.resize(components.size(), false);
}

// The dimensions of a sketch are never narrow.
void UICompDimensionGlue::GetTextSceneDialogCommandSpecificComponents(
    std::vector<UICOMP*>& components, std::vector<bool>& flags) const
{
    const Annot::DimensionGlueBuilder* builder = GetDimensionBuilder();
    // The style is tested first, so a missing builder is reported only where there would be a
    // field to offer. Sketch dimensions are recognised by the builder's kind or by the object
    // being edited, and either one is enough.
    if (!GetStyle() || !ERROR_check(builder != nullptr, "builder != NULL")
        || builder->GetDimensionKind() == Annot::sketchDimension
        || DIM_is_sketch_dimension(OM_ask_object_tag(builder->AskObject())))
        return;
    components.push_back(GetStyle()->GetDimensionSettings()->GetText()->GetNarrowDisplayField());
    flags.push_back(false);
}

// Collects the controls with one flag for each, in parallel lists. The dimension's own controls go
// in only for the agile scene dialog, while the base class is asked for every type and appends
// after them.
void UICompDimensionGlue::GetStyleSceneDialogComponents(
    UICompStyle::OnScreenControlType type, int index, std::vector<UICOMP*>& components, std::vector<bool>& flags)
{
    const auto add = [&](std::initializer_list<UICOMP*> further, bool flag) {
        components.insert(components.end(), further);
        // Resizing gives the flag just to the entries that have none yet, so each batch keeps its
        // own: the driving fields stay true when the rows add false. This needs lists of equal
        // length before each call.
        flags.resize(components.size(), flag);
    };
    if (type == UICompStyle::AgileSceneDialog) {
        if (const UICompDrivingValue* driving = GetDrivingValue())
            add({ driving->GetNumberField(), driving->GetStringField(), driving->GetExpressionField() }, true);
        if (const UICompDimensionMeasurement* measurement = GetDimensionMeasurement())
            add({ measurement->GetMethodList() }, true);
        if (const UICompOrigin* origin = GetOrigin(); origin && origin->HasOrientation())
            origin->GetPlaneComponent()->GetStyleSceneDialogComponents(IsInEditMode(), components, flags);
        add({ m_textSceneDialogCommonGroup, m_textSceneDialogCommonExtraGroup, m_textSceneDialogAppendedTextGroup,
                m_textSceneDialogCommandSpecificGroup },
            false);
        if (const UICompStyle* style = GetStyle()) {
            add({ style->GetTrailingField() }, false);
            if (UICOMP* calloutSettings = style->GetCalloutSettingsControl())
                add({ calloutSettings }, false);
        }
    }
    Base::GetStyleSceneDialogComponents(type, index, components, flags);
}

// The driving value stands on top; below it method and plane, and to their right the callout's choice and the rows.
void UICompDimensionGlue::PostDuplicate()
{
    // The edit mode is tested first, so the sketch is asked only about a dimension that already
    // exists.
    const bool isConstant = IsInEditMode() && Sketch::IsConstantDim(GetAnnotationObject());
    // The order matters, as each step supplies an attachment for a later one: the driving value
    // for the top, the method list for the left side, and then the rows beside them.
    UICOMP* driving = LayOutDrivingControls(GetDrivingValue(), isConstant);
    UICOMP_enum* leading = GetStyle() ? GetStyle()->GetCalloutSettingsControl() : nullptr;
    // A callout choice that exists but is hidden counts as absent, otherwise the rows would be
    // attached to a control that nobody sees.
    const bool showsLeading = leading && leading->ask_visibility();
    UICOMP* left = LayOutMethodControl(GetDimensionMeasurement(), showsLeading ? leading : nullptr,
        m_textSceneDialogCommonGroup, m_textSceneDialogCommonExtraGroup);
    if (const UICompOrigin* origin = GetOrigin())
        origin->GetPlaneComponent()->AddUIComponentToSceneDialog(
            left, showsLeading, leading, m_textSceneDialogCommonExtraGroup);

    // Just one control touches the driving value and the left column. With a visible callout
    // choice it is that choice, and the common row follows below it; without one it is the common
    // row itself.
    UICOMP* first = showsLeading ? static_cast<UICOMP*>(leading) : m_textSceneDialogCommonGroup.Get();
    LayoutOf(first).set_top_attachment(driving);
    LayoutOf(first).set_left_attachment(left);
    if (showsLeading)
        LayoutOf(m_textSceneDialogCommonGroup).set_top_attachment(leading, gap);
    Base::PostDuplicate();
}

// A callout shows the texts only with its first choice of settings; any other dimension shows all rows again.
void UICompDimensionGlue::UpdateSceneDialogFromHoleCalloutSettings(bool fromCallout)
{
    const UICOMP_enum* leading = GetStyle() ? GetStyle()->GetCalloutSettingsControl() : nullptr;
    if (!GetDimensionMeasurement() || !leading)
        return;
    // Outside a callout this is true whatever the choice holds. For a callout, value 0 gives true
    // and value 1 gives false.
    const bool showsTexts = !fromCallout || leading->ask_value() == 0;
    std::vector<UICOMP*> components { m_textSceneDialogCommandSpecificGroup };
    if (const UICompAppendedText* texts = GetAppendedText())
        components.insert(components.end(),
            { texts->GetClearButton(), texts->GetField(AppendedText::above), texts->GetField(AppendedText::before),
                texts->GetField(AppendedText::after), texts->GetField(AppendedText::below) });
    // A callout leaves the common fields as they are, apart from the clear button. For other
    // dimensions they join the list and are shown again; the clear button is then in it twice,
    // which only sets the same visibility twice.
    if (std::vector<bool> flags; !fromCallout) {
        GetTextSceneDialogCommonComponents(components, flags);
        GetTextSceneDialogCommandSpecificComponents(components, flags);
    }
    for (UICOMP* component : components)
        component->set_visibility(showsTexts);
}

}
