#pragma once

#include "host/automation/interface_registry.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/text_field.h"
#include "host/dialog/observers.h"
#include "host/pmi/attribute/attribute_value.h"

namespace Quor {
class PART_part;
}

namespace Quor::JA {
struct PmiAttributeCollection;
}

namespace Quor::PMIUI {

class UICompPmiAttribute;

// The small dialog for one typed value inside the dialog of an attribute: one field, each key of which reaches the
// value and the annotation at once. There is a class for each kind of value.
class UICompPmiAttributeValue : public UICOMP, public UIFWHelper::IKeystrokeObserver {
    OM_CLASS(UICompPmiAttributeValue, UICOMP)
public:
    // For factories; the value is none for a new attribute.
    void InitCreate(PART_part* part, SMSP_VAL* value);

    // Once it stands in the dialog of an attribute.
    virtual void InitSubComponets(OM::MethodicObject* object);

    // Customer defaults don't concern values.
    void set_data_from_customer_default(PART_units) override {}

    void PostDialogMemory() override;
    OM::UpdateResult update() override;
    void OnKeystroke(UICOMP* block) override;

    const UString& GetTitle() const { return m_title; }
    void SetTitle(const UString& title) { m_title = title; }
    static void AddValueTitle(const UString& title, UICOMP* block);

    // Shows the record of a value.
    void ConfigDialogData(Tag value, const SMSP_VAL_data_s& record);

    // Fills the record from the builder's value and answers that; 0 without one.
    Tag GetDialogData(SMSP_VAL_data_s* record) const;

    // Shows the value as the model holds it.
    void ShowValueAgain();
    static void FreeDialogData(SMSP_VAL_data_s* record) { *record = {}; }

    // Commits what the field holds, and brings the annotation up to date.
    void UpdateAttrValueObject();

    PMI::PmiAttributeValueBuilder* GetValueBuilder() const;

protected:
    void StartValue(JAM::Creator JA::PmiAttributeCollection::*create, OM::MethodicObject* value);

    // Shows the record in the field; each kind has its own.
    virtual void UpdateAttrValueOfType(Tag value, const SMSP_VAL_data_s& record) = 0;

    // Lets the dialog around it show all its fields again.
    void RefillAttributeDialog() const;

private:
    virtual void PreProcessComponent(UICOMP* child);
    UICompPmiAttribute* GetAttributeDialog() const;

    OM_MEMBER(UString, m_title);
    OM_REFERENCE(UICOMP, m_keystrokeObservedItem);
};

class UICompPmiAttributeValueString : public UICompPmiAttributeValue {
    OM_CLASS(UICompPmiAttributeValueString, UICompPmiAttributeValue)
public:
    void init(OM::MethodicObject* value) override;
    void set_default_configuration() override;

private:
    void UpdateAttrValueOfType(Tag value, const SMSP_VAL_data_s& record) override;

    OM_CHILD(UICOMP_string, m_stringValue);
};

class UICompPmiAttributeValueList : public UICompPmiAttributeValue {
    OM_CLASS(UICompPmiAttributeValueList, UICompPmiAttributeValue)
public:
    void init(OM::MethodicObject* value) override;
    void set_default_configuration() override { set_title("List Value"); }
    OM::UpdateResult update() override;

private:
    void UpdateAttrValueOfType(Tag value, const SMSP_VAL_data_s& record) override;

    OM_CHILD(UICOMP_string, m_listValue);
};

class UICompPmiAttributeValueInteger : public UICompPmiAttributeValue {
    OM_CLASS(UICompPmiAttributeValueInteger, UICompPmiAttributeValue)
public:
    void init(OM::MethodicObject* value) override;
    void set_default_configuration() override { set_title("Integer Value"); }

private:
    void UpdateAttrValueOfType(Tag value, const SMSP_VAL_data_s& record) override;

    OM_CHILD(UICOMP_integer, m_integerValue);
};

class UICompPmiAttributeValueNumber : public UICompPmiAttributeValue {
    OM_CLASS(UICompPmiAttributeValueNumber, UICompPmiAttributeValue)
public:
    void init(OM::MethodicObject* value) override;
    void set_default_configuration() override { set_title("Number Value"); }

private:
    void UpdateAttrValueOfType(Tag value, const SMSP_VAL_data_s& record) override;

    OM_CHILD(UICOMP_double, m_numberValue);
};

class UICompPmiAttributeValueUrl : public UICompPmiAttributeValue {
    OM_CLASS(UICompPmiAttributeValueUrl, UICompPmiAttributeValue)
public:
    void init(OM::MethodicObject* value) override;
    void set_default_configuration() override;

private:
    void UpdateAttrValueOfType(Tag value, const SMSP_VAL_data_s& record) override;

    OM_CHILD(UICOMP_string, m_urlValue);
};

class UICompPmiAttributeValueMultipleString : public UICompPmiAttributeValue {
    OM_CLASS(UICompPmiAttributeValueMultipleString, UICompPmiAttributeValue)
public:
    void init(OM::MethodicObject* value) override;
    void set_default_configuration() override { set_title("MultipleString Value"); }

private:
    void UpdateAttrValueOfType(Tag value, const SMSP_VAL_data_s& record) override;

    OM_CHILD(UICOMP_multiline_string, m_multipleStringValue);
};

template <class Dialog> struct ValueDialogFactory {
    static Dialog* Create(PART_part* part, SMSP_VAL* value)
    {
        auto* dialog = OM::NewObject<Dialog>();
        dialog->InitCreate(part, value);
        return dialog;
    }
};

using UICompPmiAttributeValueStringFactory = ValueDialogFactory<UICompPmiAttributeValueString>;
using UICompPmiAttributeValueListFactory = ValueDialogFactory<UICompPmiAttributeValueList>;
using UICompPmiAttributeValueIntegerFactory = ValueDialogFactory<UICompPmiAttributeValueInteger>;
using UICompPmiAttributeValueNumberFactory = ValueDialogFactory<UICompPmiAttributeValueNumber>;
using UICompPmiAttributeValueUrlFactory = ValueDialogFactory<UICompPmiAttributeValueUrl>;
using UICompPmiAttributeValueMultipleStringFactory = ValueDialogFactory<UICompPmiAttributeValueMultipleString>;

// The dialog of the value's kind, which shows it and works on it; none for an unknown kind.
UICompPmiAttributeValue* CreateValueDialog(SMSP_VAL& value, bool isEdited);

}
