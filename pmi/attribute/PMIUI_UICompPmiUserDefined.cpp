#include "pmi/attribute/PMIUI_UICompPmiUserDefined.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr int longestTitle = 100;

}

std::optional<UICompPmiAttribute::Kind> UICompPmiUserDefined::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateUserDefinedAttributeBuilder>, "User Defined",
        System::L10N::Localize("PMIUI_UICompPmiUserDefined", "UserDefinedSettingsTitle", "User Defined PMI Settings",
            "PMI:Specialized->User Defined->MB3->Settings") };
}

std::vector<UICompPmiAttribute::Field> UICompPmiUserDefined::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, longestTitle },
    };
}

}
