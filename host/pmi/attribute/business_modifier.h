#pragma once

#include <vector>

#include "host/automation/builder_base.h"

namespace Quor::PMI {
class PmiAttributeBuilder;
}

namespace Quor {

enum BUS_MODFR_modifier_type_e : int {
    BUS_MODFR_none = 0,
    BUS_MODFR_url = 2,
    BUS_MODFR_revision = 3,
    BUS_MODFR_safety_class = 4,
    BUS_MODFR_customer_value = 5,
    BUS_MODFR_feature_id = 6,
};

// The fields of modifiers: each has the title and one of the others.
enum PMI_PMIBUS__value_type_t : int {
    PMI_PMIBUS_none = 0,
    PMI_PMIBUS_title = 1,
    PMI_PMIBUS_revision = 2,
    PMI_PMIBUS_customer_value = 3,
    PMI_PMIBUS_safety_class = 4,
    PMI_PMIBUS_url = 5,
    PMI_PMIBUS_feature_id = 6,
    PMI_PMIBUS_last = PMI_PMIBUS_feature_id,
};

constexpr const char* kz_url_modifier = "kz_url_modifier";

// A business modifier: qualifies the attribute that owns it with a title and a text.
class BUS_MODFR : public OM::TaggedObject {
    OM_CLASS(BUS_MODFR, OM::TaggedObject)
public:
    // With the title and text that its type starts with; none for an unknown type.
    static BUS_MODFR* Create(Tag part, BUS_MODFR_modifier_type_e type);

    // For a copy.
    void TakeContentOf(const BUS_MODFR& source);

    BUS_MODFR_modifier_type_e AskType() const { return m_type; }
    UString AskName() const;

    const UString& AskTitle() const { return m_title; }
    void SetTitle(const UString& title) { m_title = title; }

    // A modifier with options takes no other text.
    const UString& AskText() const { return m_text; }
    void SetText(const UString& text);

    std::vector<UString> AskOptions() const;

    // From 1; 0 for none.
    int AskCurrentOption() const;

private:
    OM::Field<BUS_MODFR_modifier_type_e> m_type { this };
    OM::Field<UString> m_title { this };
    OM::Field<UString> m_text { this };
};

std::vector<UString> BUS_MODFR_ask_names();

// In the work part, without an attribute; none for an unknown name.
BUS_MODFR* BUS_MODFR_create_from_name(const UString& name);

}

namespace Quor::PMI {

// Makes a modifier or changes the edited one in place.
class BusinessModifierBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(BusinessModifierBuilder, JAX_BASE_BUILDER)
public:
    VALUE(UString, Title);
    VALUE(UString, Text);  // Also under the name of each type: Url, Revision, SafetyClass, CustomerValue, FeatureId

    BusinessModifierBuilder();

    void SetModifierType(BUS_MODFR_modifier_type_e type) { m_type = type; }

    // The builder starts from what the modifier holds.
    void SetModifier(BUS_MODFR& modifier);

    // The modifier is to be the attribute's. Since that has one of each type at most, the builder edits the one that is
    // there.
    void SetAttributeBuilder(PmiAttributeBuilder* builder);

    // A modifier to work on, which belongs to no attribute.
    Tag CreateBusModifier() const;

    void WriteValueType(PMI_PMIBUS__value_type_t type, Tag modifier) const;

    int Commit() override;

private:
    UString AskValue() const { return m_Text; }

    OM::Field<BUS_MODFR_modifier_type_e> m_type { this };
    OM::TagField m_attributeBuilder { this };
};

}

namespace Quor::PMIUI {

// With which a caller opens the editor of a modifier, to learn which one the user made.
class BusinessModifierData {
public:
    Tag GetBusinessModifier() const { return m_modifier; }
    void SetBusinessModifier(Tag modifier) { m_modifier = modifier; }

private:
    Tag m_modifier = NULL_TAG;
};

}
