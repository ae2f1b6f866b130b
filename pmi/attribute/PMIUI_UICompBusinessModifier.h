#pragma once

#include "host/automation/interface_registry.h"
#include "host/controls/group.h"
#include "host/controls/text_field.h"
#include "host/dialog/observers.h"
#include "host/pmi/attribute/business_modifier.h"

namespace Quor::JA {
struct BusinessModifierCollection;
}

namespace Quor::PMIUI {

// The dialog "Business Modifier Editor": a title and one value. It is opened on a modifier, or on the builder of the
// attribute whose modifier of this type the user wants to write. While the attribute has none, the editor writes into a
// working modifier, until the apply makes the real one. There is a class for each type.
class UICompBusinessModifier : public UICOMP, public UIFWHelper::IKeystrokeObserver {
    OM_CLASS(UICompBusinessModifier, UICOMP)
public:
    // A BusinessModifierData, which learns the applied modifier.
    void SetInitializationData(void* data) override { m_uiData = static_cast<BusinessModifierData*>(data); }

    void InitSubComponets(BUS_MODFR_modifier_type_e type);
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units) override {}
    OM::UpdateResult update() override;
    void OnKeystroke(UICOMP* field) override;
    int on_apply() override;

    // The one that it shows and writes.
    Tag GetBusinessModifierObject() const { return m_businessModifierObject; }

    // 0 while it makes a new one.
    Tag GetEditObject() const;

    BusinessModifierData* GetUIData() const { return m_uiData; }
    void SetUIData(BusinessModifierData* const& data) { m_uiData = data; }
    void SetAttrBuilder(void* builder) { m_attrBuilder = builder; }

    // The field whose key is being committed, or none.
    UICOMP* GetKeystrokeObservedItem() const { return m_keystrokeObservedItem; }
    void SetKeystrokeObservedItem(UICOMP* field) { m_keystrokeObservedItem = field; }

protected:
    // What tells one editor from the others.
    struct Editor {
        BUS_MODFR_modifier_type_e type;
        JAM::Creator JA::BusinessModifierCollection::*create;
        PMI_PMIBUS__value_type_t valueType;
        const char* title;
        UICOMP_group* group;
        UICOMP_string* titleField;
        UICOMP_string* valueField;
    };
    virtual Editor GetEditor() const = 0;

    void init(OM::MethodicObject* object) override;

    // Tells the modifier that the object is, or 0; answers whether it is the builder of an attribute.
    static bool ConvertComponent(OM::MethodicObject* object, Tag& modifier);

    // Shows a modifier; for 0, a new one to work on.
    void ConfigDialogAttributes(Tag modifier);

    virtual void UpdateDialogAttributeOfType(Tag modifier, PMI_PMIBUS__value_type_t type);
    void UpdateDialogEnumAttribute(UICOMP* block, const std::vector<UString>& options, int defaultPosition);

    // Writes one field into the modifier and shows what that has made of it; answers the modifier.
    Tag UpdateAttrValueOfType(PMI_PMIBUS__value_type_t type);

    virtual void ProcessComponent(UICOMP* child);

private:
    PMI::BusinessModifierBuilder* GetModifierBuilder() const;

    OM_MEMBER(void*, m_attrBuilder) = nullptr;
    OM_REFERENCE(UICOMP, m_keystrokeObservedItem);
    OM_TAG(m_businessModifierObject);
    OM_UNLOGGED_MEMBER(BusinessModifierData*, m_uiData) = nullptr;
};

class UICompUrlBusinessModifier : public UICompBusinessModifier {
    OM_CLASS(UICompUrlBusinessModifier, UICompBusinessModifier)
public:
    void set_default_configuration() override;

private:
    Editor GetEditor() const override;

    OM_CHILD(UICOMP_group, m_attributeGroup);
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_url);
};

class UICompRevisionBusinessModifier : public UICompBusinessModifier {
    OM_CLASS(UICompRevisionBusinessModifier, UICompBusinessModifier)
    Editor GetEditor() const override;

    OM_CHILD(UICOMP_group, m_attributeGroup);
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_revision);
};

class UICompSafetyClassBusinessModifier : public UICompBusinessModifier {
    OM_CLASS(UICompSafetyClassBusinessModifier, UICompBusinessModifier)
    Editor GetEditor() const override;

    OM_CHILD(UICOMP_group, m_attributeGroup);
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_safetyClass);
};

class UICompCustomerValueBusinessModifier : public UICompBusinessModifier {
    OM_CLASS(UICompCustomerValueBusinessModifier, UICompBusinessModifier)
    Editor GetEditor() const override;

    OM_CHILD(UICOMP_group, m_attributeGroup);
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_customerValue);
};

class UICompFeatureIdBusinessModifier : public UICompBusinessModifier {
    OM_CLASS(UICompFeatureIdBusinessModifier, UICompBusinessModifier)
    Editor GetEditor() const override;

    OM_CHILD(UICOMP_group, m_attributeGroup);
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_featureId);
};

}
