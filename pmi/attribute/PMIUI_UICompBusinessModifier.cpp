#include "pmi/attribute/PMIUI_UICompBusinessModifier.h"

#include "common/builder_start.h"
#include "common/model_update.h"
#include "host/dialog/command.h"
#include "host/interfaces/attributes.h"
#include "host/part/model_update.h"
#include "pmi/attribute/PMIUI_AttributeControls.h"

namespace Quor::PMIUI {

namespace {

using Collection = JA::BusinessModifierCollection;

constexpr int longestTitle = 100;

}

// Start

void UICompBusinessModifier::init(OM::MethodicObject* object)
{
    Base::init(object);
    Tag modifier = NULL_TAG;
    const bool isForAttribute = ConvertComponent(object, modifier);
    SetBuilder(StartBuilder(GetEditor().create, modifier, "Create BusinessModifierBuilder failed"));
    if (isForAttribute)
        Journalled<JA::BusinessModifierBuilder>().SetAttributeBuilder(
            GetModifierBuilder(), static_cast<PMI::PmiAttributeBuilder*>(object));
    create_tree(ask_builder(), GetEditObject() != NULL_TAG);
    InitSubComponets(GetEditor().type);
    ConfigDialogAttributes(GetEditObject());
}

bool UICompBusinessModifier::ConvertComponent(OM::MethodicObject* object, Tag& modifier)
{
    modifier = OM_ask_object_tag(OM::Cast<BUS_MODFR>(object));
    return OM::Cast<PMI::PmiAttributeBuilder>(object) != nullptr;
}

void UICompBusinessModifier::InitSubComponets(BUS_MODFR_modifier_type_e type)
{
    if (!GetModifierBuilder())
        return;
    GetModifierBuilder()->SetModifierType(type);
    for (UICOMP* child : ask_children())
        ProcessComponent(child);
    m_businessModifierObject = NULL_TAG;
}

void UICompBusinessModifier::ProcessComponent(UICOMP* child) { ObserveKeys(child, this); }

void UICompBusinessModifier::set_default_configuration()
{
    const Editor editor = GetEditor();
    set_title("Business Modifier Editor");
    editor.group->set_members({ editor.titleField, editor.valueField });
    editor.group->set_title(editor.title);
    editor.titleField->set_title("Title");
    editor.titleField->set_max_text_length(longestTitle);
    editor.valueField->set_title(editor.title);
    ask_ui_options()->Set(UIFW_options::attributeEditor, true);
    Base::set_default_configuration();
}

PMI::BusinessModifierBuilder* UICompBusinessModifier::GetModifierBuilder() const
{
    return OM::Cast<PMI::BusinessModifierBuilder>(ask_builder());
}

Tag UICompBusinessModifier::GetEditObject() const
{
    return GetModifierBuilder() ? OM_ask_object_tag(GetModifierBuilder()->AskObject()) : NULL_TAG;
}

// From the modifier to the dialog

void UICompBusinessModifier::ConfigDialogAttributes(Tag modifier)
{
    if (!modifier && !GetModifierBuilder())
        return;
    m_businessModifierObject = modifier ? modifier : GetModifierBuilder()->CreateBusModifier();
    for (int type = PMI_PMIBUS_none; type <= PMI_PMIBUS_last; type++)
        UpdateDialogAttributeOfType(m_businessModifierObject, static_cast<PMI_PMIBUS__value_type_t>(type));
}

void UICompBusinessModifier::UpdateDialogAttributeOfType(Tag modifier, PMI_PMIBUS__value_type_t type)
{
    const auto* shown = OM::TagToTypedPointer<BUS_MODFR>(modifier);
    if (!shown)
        return;
    const Editor editor = GetEditor();
    if (type == PMI_PMIBUS_title)
        editor.titleField->set_value(shown->AskTitle());
    else if (type == editor.valueType && shown->AskOptions().empty())
        editor.valueField->set_value(shown->AskText());
    else if (type == editor.valueType)
        UpdateDialogEnumAttribute(editor.valueField, shown->AskOptions(), shown->AskCurrentOption());
}

void UICompBusinessModifier::UpdateDialogEnumAttribute(
    UICOMP* block, const std::vector<UString>& options, int defaultPosition)
{
    auto* field = OM::Cast<UICOMP_string>(block);
    if (!field || options.empty())
        return;
    field->SetKeystrokeObserver(this);
    OfferUntranslated(*field, options);
    field->set_value(ChooseOption(*field, options, defaultPosition));
}

// From the dialog to the modifier

void UICompBusinessModifier::OnKeystroke(UICOMP* field) { CommitKey(field, m_keystrokeObservedItem); }

OM::UpdateResult UICompBusinessModifier::update()
{
    const Editor editor = GetEditor();
    if (editor.valueField->HasChanged())
        UpdateAttrValueOfType(editor.valueType);
    else if (editor.titleField->HasChanged())
        UpdateAttrValueOfType(PMI_PMIBUS_title);
    return OM::UpdateResult::tellOwner;
}

Tag UICompBusinessModifier::UpdateAttrValueOfType(PMI_PMIBUS__value_type_t type)
{
    const Tag modifier = m_businessModifierObject;
    if (modifier && GetModifierBuilder()) {
        GetModifierBuilder()->WriteValueType(type, modifier);
        UpdateAtOnce(modifier);
        UpdateDialogAttributeOfType(modifier, type);
    }
    return modifier;
}

// The working modifier goes only once the real one is there.
int UICompBusinessModifier::on_apply()
{
    if (const int code = Base::on_apply())
        return code;
    if (m_businessModifierObject != GetEditObject()) {
        UPDATE_log_entity_to_delete(m_businessModifierObject);
        m_businessModifierObject = NULL_TAG;
        UPDATE_do_update_no_message();
    }
    if (BusinessModifierData* data = m_uiData)
        data->SetBusinessModifier(GetEditObject());
    return 0;
}

// The editors

UICompBusinessModifier::Editor UICompUrlBusinessModifier::GetEditor() const
{
    return { BUS_MODFR_url, &Collection::CreateUrlBuilder, PMI_PMIBUS_url, "URL", m_attributeGroup, m_title, m_url };
}

void UICompUrlBusinessModifier::set_default_configuration()
{
    Base::set_default_configuration();
    m_url->set_cue("Web Address, example https://www.example.com");
}

UICompBusinessModifier::Editor UICompRevisionBusinessModifier::GetEditor() const
{
    return { BUS_MODFR_revision, &Collection::CreateRevisionBuilder, PMI_PMIBUS_revision, "Revision", m_attributeGroup,
        m_title, m_revision };
}

UICompBusinessModifier::Editor UICompSafetyClassBusinessModifier::GetEditor() const
{
    return { BUS_MODFR_safety_class, &Collection::CreateSafetyClassBuilder, PMI_PMIBUS_safety_class,
        "Safety Classification", m_attributeGroup, m_title, m_safetyClass };
}

UICompBusinessModifier::Editor UICompCustomerValueBusinessModifier::GetEditor() const
{
    return { BUS_MODFR_customer_value, &Collection::CreateCustomerValueBuilder, PMI_PMIBUS_customer_value,
        "Customer Value", m_attributeGroup, m_title, m_customerValue };
}

UICompBusinessModifier::Editor UICompFeatureIdBusinessModifier::GetEditor() const
{
    return { BUS_MODFR_feature_id, &Collection::CreateFeatureIdBuilder, PMI_PMIBUS_feature_id, "Feature Identification",
        m_attributeGroup, m_title, m_featureId };
}

}
