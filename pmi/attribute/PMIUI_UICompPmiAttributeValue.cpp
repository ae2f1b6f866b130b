#include "pmi/attribute/PMIUI_UICompPmiAttributeValue.h"

#include "common/builder_start.h"
#include "common/model_update.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/attributes.h"
#include "host/part/parts.h"
#include "pmi/attribute/PMIUI_AttributeControls.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

namespace {

using Collection = JA::PmiAttributeCollection;

constexpr int longestText = 100;

UICompPmiAttributeValue* CreateDialogOfKind(SMSP_VAL_kind_t kind, PART_part* part, SMSP_VAL* value)
{
    switch (kind) {
    case SMSP_VAL_KIND_string: return UICompPmiAttributeValueStringFactory::Create(part, value);
    case SMSP_VAL_KIND_list: return UICompPmiAttributeValueListFactory::Create(part, value);
    case SMSP_VAL_KIND_integer: return UICompPmiAttributeValueIntegerFactory::Create(part, value);
    case SMSP_VAL_KIND_number: return UICompPmiAttributeValueNumberFactory::Create(part, value);
    case SMSP_VAL_KIND_url: return UICompPmiAttributeValueUrlFactory::Create(part, value);
    case SMSP_VAL_KIND_multiple_string: return UICompPmiAttributeValueMultipleStringFactory::Create(part, value);
    }
    return nullptr;
}

}

UICompPmiAttributeValue* CreateValueDialog(SMSP_VAL& value, bool isEdited)
{
    UICompPmiAttributeValue* dialog = isEdited
        ? CreateDialogOfKind(value.AskData().kind, OM::TagToTypedPointer<PART_part>(value.GetOwningPart()), &value)
        : CreateDialogOfKind(value.AskData().kind, nullptr, nullptr);
    if (dialog) {
        UI::FW::SetLogicalProperty(dialog, "RetainValue", true);
        Journalled<JA::PmiAttributeValueBuilder>().SetValueObject(dialog->GetValueBuilder(), value.GetTag());
        dialog->ConfigDialogData(value.GetTag(), value.AskData());
    }
    return dialog;
}

// What all kinds share

void UICompPmiAttributeValue::InitCreate(PART_part*, SMSP_VAL* value)
{
    init(value);
    post_init();
}

void UICompPmiAttributeValue::StartValue(JAM::Creator Collection::*create, OM::MethodicObject* value)
{
    if (const auto* edited = OM::Cast<SMSP_VAL>(value))
        SetTitle(edited->AskTitle());
    SetBuilder(StartBuilder(create, OM_ask_object_tag(value), "Create PmiAttributeValueBuilder failed"));
    create_tree(ask_builder(), value != nullptr);
}

void UICompPmiAttributeValue::InitSubComponets(OM::MethodicObject*)
{
    for (UICOMP* child : ask_children())
        PreProcessComponent(child);
    if (!GetValueBuilder() || !GetAttributeDialog())
        return;
    PMI::PmiAttributeBuilder* attribute = GetAttributeDialog()->GetAttributeBuilder();
    if (GetValueBuilder()->GetParentBuilder() != attribute)
        Journalled<JA::PmiAttributeValueBuilder>().SetParentBuilder(GetValueBuilder(), attribute);
}

void UICompPmiAttributeValue::PreProcessComponent(UICOMP* child) { ObserveKeys(child, this); }

PMI::PmiAttributeValueBuilder* UICompPmiAttributeValue::GetValueBuilder() const
{
    return OM::Cast<PMI::PmiAttributeValueBuilder>(ask_builder());
}

UICompPmiAttribute* UICompPmiAttributeValue::GetAttributeDialog() const
{
    return OM::Cast<UICompPmiAttribute>(ask_parent());
}

void UICompPmiAttributeValue::AddValueTitle(const UString& title, UICOMP* block)
{
    block->set_title(Untranslated(title));
}

void UICompPmiAttributeValue::ConfigDialogData(Tag value, const SMSP_VAL_data_s& record)
{
    SetTitle(record.title);
    UpdateAttrValueOfType(value, record);
}

Tag UICompPmiAttributeValue::GetDialogData(SMSP_VAL_data_s* record) const
{
    if (!GetValueBuilder())
        return NULL_TAG;
    const SMSP_VAL* value = GetValueBuilder()->AskValueObject();
    *record = value ? value->AskData() : SMSP_VAL_data_s();
    return OM_ask_object_tag(value);
}

void UICompPmiAttributeValue::ShowValueAgain()
{
    SMSP_VAL_data_s record;
    if (const Tag value = GetDialogData(&record))
        ConfigDialogData(value, record);
}

// The value that a new attribute starts with is the one that the user entered last.
void UICompPmiAttributeValue::PostDialogMemory()
{
    if (!IsEditing(*this))
        UpdateAttrValueObject();
}

void UICompPmiAttributeValue::OnKeystroke(UICOMP* block) { CommitKey(block, m_keystrokeObservedItem); }

OM::UpdateResult UICompPmiAttributeValue::update()
{
    if (std::ranges::any_of(ask_children(), &UICOMP::HasChanged))
        UpdateAttrValueObject();
    return OM::UpdateResult::tellOwner;
}

void UICompPmiAttributeValue::UpdateAttrValueObject()
{
    if (!GetValueBuilder())
        return;
    if (const int code = GetValueBuilder()->Commit())
        ERROR_raise(code);
    if (const UICompPmiAttribute* dialog = GetAttributeDialog())
        UpdateAtOnce(PMI_ask_owner(dialog->GetAnnotationObject()));
}

void UICompPmiAttributeValue::RefillAttributeDialog() const
{
    if (UICompPmiAttribute* dialog = GetAttributeDialog())
        dialog->UpdateDialogAttributes();
}

// String

void UICompPmiAttributeValueString::init(OM::MethodicObject* value)
{
    Base::init(value);
    StartValue(&Collection::CreateStringValueBuilder, value);
}

void UICompPmiAttributeValueString::set_default_configuration()
{
    set_title("String Value");
    m_stringValue->set_max_text_length(longestText);
}

void UICompPmiAttributeValueString::UpdateAttrValueOfType(Tag, const SMSP_VAL_data_s& record)
{
    AddValueTitle(record.title, m_stringValue);
    m_stringValue->set_value(record.text);
}

// List

void UICompPmiAttributeValueList::init(OM::MethodicObject* value)
{
    Base::init(value);
    StartValue(&Collection::CreateListValueBuilder, value);
}

void UICompPmiAttributeValueList::UpdateAttrValueOfType(Tag value, const SMSP_VAL_data_s& record)
{
    AddValueTitle(record.title, m_listValue);
    const auto* list = OM::TagToTypedPointer<SMSP_VAL_list>(value);
    if (!list)
        return;
    const std::vector<UString>& options = list->options;
    OfferUntranslated(*m_listValue, options);
    if (!options.empty())
        m_listValue->set_value(
            options[record.integer >= 1 && record.integer <= std::ssize(options) ? record.integer - 1 : 0]);
}

// The field goes back to an option when the user has typed something else.
OM::UpdateResult UICompPmiAttributeValueList::update()
{
    if (m_listValue->HasChanged()) {
        UpdateAttrValueObject();
        ShowValueAgain();
        RefillAttributeDialog();
    }
    return OM::UpdateResult::tellOwner;
}

// Integer

void UICompPmiAttributeValueInteger::init(OM::MethodicObject* value)
{
    Base::init(value);
    StartValue(&Collection::CreateIntegerValueBuilder, value);
}

void UICompPmiAttributeValueInteger::UpdateAttrValueOfType(Tag, const SMSP_VAL_data_s& record)
{
    AddValueTitle(record.title, m_integerValue);
    m_integerValue->set_value(record.integer);
}

// Number

void UICompPmiAttributeValueNumber::init(OM::MethodicObject* value)
{
    Base::init(value);
    StartValue(&Collection::CreateNumberValueBuilder, value);
}

void UICompPmiAttributeValueNumber::UpdateAttrValueOfType(Tag, const SMSP_VAL_data_s& record)
{
    AddValueTitle(record.title, m_numberValue);
    m_numberValue->set_value(record.real);
}

// URL

void UICompPmiAttributeValueUrl::init(OM::MethodicObject* value)
{
    Base::init(value);
    StartValue(&Collection::CreateUrlValueBuilder, value);
}

void UICompPmiAttributeValueUrl::set_default_configuration()
{
    set_title("Url Value");
    m_urlValue->set_max_text_length(longestText);
}

void UICompPmiAttributeValueUrl::UpdateAttrValueOfType(Tag, const SMSP_VAL_data_s& record)
{
    m_urlValue->set_title(record.title);
    m_urlValue->set_value(record.text);
}

// Several lines

void UICompPmiAttributeValueMultipleString::init(OM::MethodicObject* value)
{
    Base::init(value);
    StartValue(&Collection::CreateMultipleStringValueBuilder, value);
}

void UICompPmiAttributeValueMultipleString::UpdateAttrValueOfType(Tag, const SMSP_VAL_data_s& record)
{
    AddValueTitle(record.title, m_multipleStringValue);
    m_multipleStringValue->SetValue(record.lines);
}

}
