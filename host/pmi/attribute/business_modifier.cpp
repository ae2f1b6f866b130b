#include "host/pmi/attribute/business_modifier.h"

#include <algorithm>

#include "host/automation/description.h"
#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"
#include "host/pmi/tools/part_link.h"
#include "host/system/localisation.h"

namespace Quor {

OM_SCHEMA(BUS_MODFR, OM::ModelClass);

namespace {

struct ModifierKind {
    BUS_MODFR_modifier_type_e type;
    UString name, title;
    std::vector<UString> options {};

    // Makes the title known to menus, which ask for the name as for a text without a key.
    System::L10N::KeyText label { ("'" + name).utf8_str(), title.utf8_str() };
};

const std::vector<ModifierKind>& AskKinds()
{
    static const std::vector<ModifierKind> kinds {
        { BUS_MODFR_url, kz_url_modifier, "URL" },
        { BUS_MODFR_revision, "kz_revision_modifier", "Revision" },
        { BUS_MODFR_safety_class, "kz_safety_class_modifier", "Safety Class", { "Minor", "Major", "Critical" } },
        { BUS_MODFR_customer_value, "kz_customer_value_modifier", "Customer Value", { "Low", "Medium", "High" } },
        { BUS_MODFR_feature_id, "kz_feature_id_modifier", "Feature", { "Hole", "Slot", "Thread", "Sealing Face" } },
    };
    return kinds;
}

template <class Key> const ModifierKind* FindKind(const Key& key, Key ModifierKind::*member)
{
    const auto kind = std::ranges::find(AskKinds(), key, member);
    return kind == AskKinds().end() ? nullptr : &*kind;
}

const Headless::Describer<BUS_MODFR> s_describer([](const BUS_MODFR& modifier, Headless::Description& text) {
    text.Add("name", modifier.AskName());
    text.Add("title", modifier.AskTitle());
    text.Add("text", modifier.AskText());
});

}

BUS_MODFR* BUS_MODFR::Create(Tag part, BUS_MODFR_modifier_type_e type)
{
    const ModifierKind* kind = FindKind(type, &ModifierKind::type);
    if (!kind)
        return nullptr;
    auto* modifier = OM::NewObject<BUS_MODFR>();
    modifier->SetOwningPart(part);
    modifier->m_type = type;
    modifier->m_title = kind->title;
    if (!kind->options.empty())
        modifier->m_text = kind->options.front();
    return modifier;
}

void BUS_MODFR::TakeContentOf(const BUS_MODFR& source)
{
    m_type = source.AskType();
    m_title = source.AskTitle();
    m_text = source.AskText();
}

UString BUS_MODFR::AskName() const { return FindKind(AskType(), &ModifierKind::type)->name; }

std::vector<UString> BUS_MODFR::AskOptions() const { return FindKind(AskType(), &ModifierKind::type)->options; }

void BUS_MODFR::SetText(const UString& text)
{
    const std::vector<UString> options = AskOptions();
    if (options.empty() || std::ranges::count(options, text) > 0)
        m_text = text;
}

int BUS_MODFR::AskCurrentOption() const
{
    const std::vector<UString> options = AskOptions();
    return options.empty() ? 0 : static_cast<int>(std::ranges::find(options, AskText()) - options.begin()) + 1;
}

std::vector<UString> BUS_MODFR_ask_names()
{
    std::vector<UString> names;
    for (const ModifierKind& kind : AskKinds())
        names.push_back(kind.name);
    return names;
}

BUS_MODFR* BUS_MODFR_create_from_name(const UString& name)
{
    const ModifierKind* kind = FindKind(name, &ModifierKind::name);
    return kind ? BUS_MODFR::Create(CONTEXT_ask_work_part(), kind->type) : nullptr;
}

}

namespace Quor::PMI {

OM_SCHEMA(BusinessModifierBuilder, OM::ModelClass);

namespace {

template <BUS_MODFR_modifier_type_e type> int CreateModifierBuilder(Tag part, Tag edited, JAX_BASE_BUILDER** builder)
{
    *builder = nullptr;
    auto* modifier = OM::TagToTypedPointer<BUS_MODFR>(edited);
    if (edited && (!modifier || modifier->AskType() != type))
        return Annot::objectIsForeign;
    if (const auto* attribute = OM::Cast<SMSP_ATT>(modifier ? modifier->GetOwner() : nullptr))
        KOVA::CheckMayChange(*attribute);
    auto* created = OM::NewObject<BusinessModifierBuilder>();
    created->SetOwningPart(part);
    created->SetModifierType(type);
    if (modifier)
        created->SetModifier(*modifier);
    *builder = created;
    return 0;
}

constexpr const char* collection = JA::BusinessModifierCollection::interfaceName;

const JAM::CreatorRegistrant s_creators[] {
    { collection, "CreateRevisionBuilder", &CreateModifierBuilder<BUS_MODFR_revision> },
    { collection, "CreateSafetyClassBuilder", &CreateModifierBuilder<BUS_MODFR_safety_class> },
    { collection, "CreateFeatureIdBuilder", &CreateModifierBuilder<BUS_MODFR_feature_id> },
    { collection, "CreateCustomerValueBuilder", &CreateModifierBuilder<BUS_MODFR_customer_value> },
    { collection, "CreateUrlBuilder", &CreateModifierBuilder<BUS_MODFR_url> },
};

}

BusinessModifierBuilder::BusinessModifierBuilder()
{
    for (const char* name : { "Url", "Revision", "SafetyClass", "CustomerValue", "FeatureId" })
        DeclareProperty<&BusinessModifierBuilder::AskValue, &BusinessModifierBuilder::SetText>(name);
}

void BusinessModifierBuilder::SetModifier(BUS_MODFR& modifier)
{
    SetObject(&modifier);
    SetTitle(modifier.AskTitle());
    SetText(modifier.AskText());
}

void BusinessModifierBuilder::SetAttributeBuilder(PmiAttributeBuilder* builder)
{
    m_attributeBuilder = OM_ask_object_tag(builder);
    if (!builder || !builder->AskAttribute())
        return;
    KOVA::CheckMayChange(*builder->AskAttribute());
    const std::vector<BUS_MODFR*> modifiers = builder->AskAttribute()->modifiers.GetRange();
    if (const auto own = std::ranges::find(modifiers, m_type, &BUS_MODFR::AskType); own != modifiers.end())
        SetModifier(**own);
}

Tag BusinessModifierBuilder::CreateBusModifier() const
{
    return OM_ask_object_tag(BUS_MODFR::Create(ask_owning_part(), m_type));
}

void BusinessModifierBuilder::WriteValueType(PMI_PMIBUS__value_type_t type, Tag modifier) const
{
    auto* written = OM::TagToTypedPointer<BUS_MODFR>(modifier);
    if (!written)
        return;
    if (type == PMI_PMIBUS_title)
        written->SetTitle(m_Title);
    else
        written->SetText(m_Text);
}

int BusinessModifierBuilder::Commit()
{
    auto* modifier = OM::Cast<BUS_MODFR>(AskObject());
    if (!modifier) {
        modifier = BUS_MODFR::Create(ask_owning_part(), m_type);
        if (!modifier)
            return Annot::inputIsMissing;
        const auto* attributeBuilder = OM::TagToTypedPointer<PmiAttributeBuilder>(m_attributeBuilder);
        if (attributeBuilder && attributeBuilder->AskAttribute())
            attributeBuilder->AskAttribute()->modifiers.Append(modifier);
        SetObject(modifier);
    }
    modifier->SetTitle(m_Title);
    modifier->SetText(m_Text);
    return 0;
}

}
