// A dialog for a kind of PMI that only this library knows: a mark that says who has approved a face, and on what
// condition.

#include "host/controls/toggles.h"
#include "host/dialog/dialog_states.h"
#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Sibling {

using namespace Quor;

// Links the registered attribute class with the builder, which returns the same name from
// `AskSystemClass`.
constexpr const char* approval = "approval_attribute";

// Fields that no attribute of others has.
constexpr SMSP::FieldType conditional { PMI_PMIATTR_last + 1 }, condition { PMI_PMIATTR_last + 2 };

// Registers the class when the library is loaded. A second value in a field is what it starts
// with: the title is "Approved" and the approval is unconditional, while approver and condition
// start without one.
const SMSP::AttributeClassRegistrant s_class { { .name = approval,
    .objectClass = &SMSP_ATT::ThisClassId,
    .code = SMSP_ATT_code_t { 1001 },
    .type = PMI_type_t { 1001 },
    .fields = SMSP::AttributeFields(
        { { PMI_PMIATTR_title, "Approved" }, { PMI_PMIATTR_string }, { conditional, false }, { condition } }) } };

// Its properties are named like the members of the dialog, without "m_".
class ApprovalBuilder : public PMI::PmiAttributeBuilder {
    OM_CLASS(ApprovalBuilder, PMI::PmiAttributeBuilder)
    const char* AskSystemClass() const override { return approval; }

public:
    // Declares the same four fields as the registration above. The conditional one names `bool`
    // because the others use the default type of `DeclareField`.
    ApprovalBuilder()
    {
        DeclareField<PMI_PMIATTR_title>("Title");
        DeclareField<PMI_PMIATTR_string>("Approver");
        DeclareField<conditional, bool>("Conditional");
        DeclareField<condition>("Condition");
    }
};

OM_SCHEMA(ApprovalBuilder, OM::ModelClass);

struct ApprovalCollection : JAM::Interface {
    static constexpr const char* interfaceName = "Sibling.ApprovalCollection";

    CREATOR(CreateApprovalBuilder);
};

const JAM::InterfaceRegistrant<ApprovalCollection> s_collection;
// The creator is found by interface name and method name, so the string must match the `CREATOR`
// member. Statics of one file are initialized in order, which puts the interface before its
// creator.
const JAM::CreatorRegistrant s_creator { ApprovalCollection::interfaceName, "CreateApprovalBuilder",
    &PMI::CreateAttributeBuilder<ApprovalBuilder> };

class ApprovalNote : public PMIUI::UICompPmiAttribute {
    OM_CLASS(ApprovalNote, PMIUI::UICompPmiAttribute)
public:
    void set_default_configuration() override
    {
        Base::set_default_configuration();
        constexpr int unconditional = 0;
        // The state holds while the toggle is off, and the condition is hidden as long as it
        // holds. Switching the toggle on ends the state and shows the condition.
        ask_dialog_states()->DefineState(unconditional, "Unconditional", m_conditional, false);
        ask_dialog_states()->AttachEffects({ { m_condition, unconditional, UIFW_state_effect_s::hides } });
    }

protected:
    // Names the creator through which the dialog gets its builder, followed by its titles.
    std::optional<Kind> GetKind() const override
    {
        return Kind { StartAttributeBuilder<&ApprovalCollection::CreateApprovalBuilder>, "Approval",
            "Approval Settings" };
    }

    // Pairs each control with an attribute field and a label. The field must also be declared by
    // `ApprovalBuilder`; the label is free, as "Approved by" for the property "Approver" shows.
    std::vector<Field> GetFields() const override
    {
        return {
            { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
            { m_approver, PMI_PMIATTR_string, "Approved by" },
            { m_conditional, conditional, "Conditional" },
            { m_condition, condition, "Condition" },
        };
    }

private:
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_approver);
    OM_CHILD(UICOMP_toggle, m_conditional);
    OM_CHILD(UICOMP_string, m_condition);
};

OM_SCHEMA(ApprovalNote, OM::Dialog, OM_ATTRIBUTE(0, m_title), OM_ATTRIBUTE(1, m_approver), OM_ATTRIBUTE(2, m_conditional),
    OM_ATTRIBUTE(3, m_condition));

}
