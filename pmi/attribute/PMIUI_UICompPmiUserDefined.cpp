#include "pmi/attribute/PMIUI_UICompPmiUserDefined.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* sourceFile = "PMIUI_UICompPmiUserDefined";

constexpr int longestTitle = 100;

}

void UICompPmiUserDefined::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    StartAttribute(&JA::PmiAttributeCollection::CreateUserDefinedAttributeBuilder, annotation);
}

std::vector<UICompPmiAttribute::Field> UICompPmiUserDefined::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, longestTitle },
    };
}

void UICompPmiUserDefined::set_default_configuration()
{
    set_title("User Defined");
    SetSettingsTitle(System::L10N::Localize(sourceFile, "UserDefinedSettingsTitle", "User Defined PMI Settings",
        "PMI:Specialized->User Defined->MB3->Settings"));
    Base::set_default_configuration();
    AddAttributeGroupItems(ConfigureFields());
}

}
