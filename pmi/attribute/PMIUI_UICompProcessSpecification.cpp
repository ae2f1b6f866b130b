#include "pmi/attribute/PMIUI_UICompProcessSpecification.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* sourceFile = "PMIUI_UICompProcessSpecification";

const AttributeDialogRegistrant s_registrant(
    kz_process_specification_attribute, UICompProcessSpecificationFactory::Create);

}

void UICompProcessSpecification::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    StartAttribute(&JA::PmiAttributeCollection::CreateProcessSpecificationBuilder, annotation);
}

std::vector<UICompPmiAttribute::Field> UICompProcessSpecification::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, shortTitle },
        { m_identifier, PMI_PMIATTR_process_identifier, "Identifier", Field::leadingList },
        { m_revision, PMI_PMIATTR_process_revision, "Revision" },
        { m_nomenclature, PMI_PMIATTR_process_nomenclature, "Nomenclature" },
        { m_openField, PMI_PMIATTR_process_open_field, "Open Field" },
    };
}

void UICompProcessSpecification::set_default_configuration()
{
    set_title("Process Specification");
    SetSettingsTitle(System::L10N::Localize(sourceFile, "PMIProcessSpecificationSettingsTitle",
        "Process Specification Settings", "PMI:Specialized->Process Specification->MB3->Settings"));
    Base::set_default_configuration();
    AddAttributeGroupItems(ConfigureFields());
    RequireAssociatedObjects();
}

}
