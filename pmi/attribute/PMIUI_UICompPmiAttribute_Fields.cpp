// The way of an attribute's fields into the dialog and back.

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/guarded_steps.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/controls/toggles.h"
#include "pmi/attribute/PMIUI_AttributeControls.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"
#include "pmi/attribute/uicomp_pmi_attr_util.h"

namespace Quor::PMIUI {

Tag UICompPmiAttribute::GetPmiAttributeData(SMSP_ATT_data_s* record) const
{
    const PMI::PmiAttributeBuilder* builder = GetAttributeBuilder();
    if (!builder)
        return NULL_TAG;
    if (builder->AskAttribute())
        *record = builder->AskAttribute()->AskData();
    return builder->AskAnnotation();
}

void UICompPmiAttribute::ConfigDialogAttributes(Tag annotation)
{
    SMSP_ATT_data_s record;
    if (!annotation)
        annotation = GetPmiAttributeData(&record);
    const SMSP_ATT* attribute = AskAttributeOf(annotation);
    if (!attribute)
        return;
    record = attribute->AskData();

    if (!(attribute->AskAllowedOwnerMask() & SMSP_ATT_owner_any))
        RestrictAssociatedObjects(*attribute);
    m_associatedObjects->set_sensitivity(true);
    for (int type = PMI_PMIATTR_none; type <= PMI_PMIATTR_last; type++)
        UpdateDialogAttributeOfType(annotation, &record, static_cast<PMI_PMIATTR__value_type_t>(type));
    for (const Field& field : GetFields())
        if (field.type > PMI_PMIATTR_last)
            UpdateDialogAttributeOfType(annotation, &record, field.type);
    if (m_editObjectFlag)
        LockPlacement();
}

void UICompPmiAttribute::RestrictAssociatedObjects(const SMSP_ATT& attribute)
{
    RequireAssociatedObjects();
    const UICOMP_selection& selection = *m_associatedObjects->GetObjects();
    SEL_disable_all_types(selection.ask_filter());
    SEL_enable_filter_triples(selection.ask_filter(), uicomp_pmi_attr_ask_owner_filter(attribute.GetTag()), true);
    EnableSupportedFilter();
    SEL_set_application_option(selection.ask_git()->ask_context(), 0, true);
}

void UICompPmiAttribute::LockPlacement()
{
    if (auto* leaders = OM::Cast<Annot::LeaderBuilder>(m_leader->ask_component()))
        leaders->SetApplicable(false);
    for (UICOMP* block : std::initializer_list<UICOMP*> { m_origin, m_leader, m_style }) {
        block->set_sensitivity(false);
        block->GetParentGroup()->set_visibility(false);
        block->GetParentGroup()->set_group_expanded_state(false);
    }
}

void UICompPmiAttribute::UpdateDialogAttributeOfType(Tag annotation, SMSP_ATT_data_s*, PMI_PMIATTR__value_type_t type)
{
    const SMSP_ATT* attribute = AskAttributeOf(annotation);
    if (!attribute || attribute->GetFields()[type].type == PMI_PMIATTR_none)
        return;
    for (const Field& field : GetFields())
        if (field.type == type)
            ShowField(field.control, attribute->GetFields()[type]);
}

// Points, directions and coordinate systems are only written.
void UICompPmiAttribute::ShowField(UICOMP* control, const SMSP::AttributeField& field) const
{
    if (auto* line = OM::Cast<UICOMP_string>(control)) {
        if (!field.options.empty())
            line->set_options(field.options);
        UpdateDialogStringAttribute(line, std::get<UString>(field.value), ForcesUpdates());
    } else if (auto* lines = OM::Cast<UICOMP_multiline_string>(control)) {
        UpdateDialogMultiStrAttribute(lines, std::get<TEXT_lines_s>(field.value));
        lines->SetEditable(!field.isLocked);
    } else if (auto* toggle = OM::Cast<UICOMP_toggle>(control)) {
        toggle->set_value(std::get<bool>(field.value));
    } else if (auto* integer = OM::Cast<UICOMP_integer>(control)) {
        integer->set_value(std::get<int>(field.value));
    } else if (OM::Cast<UICOMP_double>(control)) {
        UpdateDialogDoubleAttribute(control, std::get<double>(field.value));
    }
}

void UICompPmiAttribute::UpdateDialogStringAttribute(UICOMP* block, const UString& text, bool force) const
{
    if (force)
        ForceUpdateDialogStringAttribute(block, text);
    else if (auto* line = OM::Cast<UICOMP_string>(block))
        line->set_value(text);
}

void UICompPmiAttribute::ForceUpdateDialogStringAttribute(UICOMP* block, const UString& text) const
{
    auto* line = OM::Cast<UICOMP_string>(block);
    if (!line)
        return;
    const struct Forcing {
        ~Forcing() { field.set_force_update(wasForced); }

        UICOMP_string& field;
        bool wasForced;
    } forcing { *line, line->ask_force_update() };
    line->set_force_update(true);
    RaiseWithPlace([&] { line->set_value(text); });
}

void UICompPmiAttribute::UpdateDialogComboStrAttribute(
    UICOMP* block, const std::vector<UString>& options, int maxLength) const
{
    auto* line = OM::Cast<UICOMP_string>(block);
    if (!line)
        return;
    if (maxLength > 0)
        line->set_max_text_length(maxLength);
    line->set_options(options);
    if (line->ask_value().empty() && !options.empty())
        line->set_value(ChooseOption(*line, options, 1));
}

void UICompPmiAttribute::UpdateDialogEnumAttribute(
    UICOMP* block, const std::vector<UString>& options, int defaultPosition, bool force) const
{
    auto* line = OM::Cast<UICOMP_string>(block);
    if (!line || options.empty())
        return;
    line->set_options(options);
    UpdateDialogStringAttribute(line, ChooseOption(*line, options, defaultPosition), force);
}

void UICompPmiAttribute::UpdateDialogMultiStrAttribute(UICOMP* block, const TEXT_lines_s& lines) const
{
    auto* field = OM::Cast<UICOMP_multiline_string>(block);
    if (!field)
        return;
    field->SetValue(lines);
    if (m_postProcessFlag && block != m_keystrokeObservedItem)
        field->SetCursorPosition(0);
}

void UICompPmiAttribute::UpdateDialogDoubleAttribute(UICOMP* block, double value) const
{
    if (auto* number = OM::Cast<UICOMP_double>(block))
        number->set_value(value);
}

void UICompPmiAttribute::WriteChangedField()
{
    const std::vector<Field> fields = GetFields();
    const auto field = std::ranges::find_if(fields, [](const Field& known) { return known.control->HasChanged(); });
    if (field == fields.end())
        return;
    const Tag annotation = UpdateAttrValueOfType(field->type);
    if (annotation && (field->role == Field::leading || field->role == Field::leadingList))
        ConfigDialogAttributes(annotation);
}

Tag UICompPmiAttribute::UpdateAttrValueOfType(PMI_PMIATTR__value_type_t type)
{
    PMI::PmiAttributeBuilder* builder = GetAttributeBuilder();
    const Tag annotation = GetPreProcessInstance();
    if (!builder || !annotation)
        return NULL_TAG;
    builder->WriteValueType(type, annotation);
    builder->RefreshAnnotation(annotation);
    return annotation;
}

}
