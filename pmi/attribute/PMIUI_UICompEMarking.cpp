/*
 * Gives the three security markings one shared dialog, which shows a title, an identifier and a
 * text that can't be typed over. UICompEMarking supplies the fields and the layout, and each
 * derived class adds only its GetKind, which names the builder and the titles. The registrants
 * connect each attribute type to the factory of its class.
 */
#include "pmi/attribute/PMIUI_UICompEMarking.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "host/dialog/command.h"
#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompEMarking" };

constexpr int visibleTextLines = 6;

// A further marking needs an entry here besides its class and factory, since this table is what
// ties the attribute type to the dialog.
const AttributeDialogRegistrant s_registrants[] {
    { kz_product_proprietary_info, UICompCompanyProprietaryInformationFactory::Create },
    { kz_product_export_control, UICompExportControlFactory::Create },
    { kz_product_government_security_info, UICompGovernmentSecurityInformationFactory::Create },
};

}

void UICompEMarking::InitSubComponets(OM::MethodicObject* annotation)
{
    Base::InitSubComponets(annotation);
    // Comes after the base has set up its own parts, and applies to all three markings.
    UI_PMI_PD_register_undo_for_emarking();
}

std::vector<UICompPmiAttribute::Field> UICompEMarking::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, longTitle },
        { m_identifier, PMI_PMIATTR_identifier, "Identifier", Field::leadingList },
        { m_stringText, PMI_PMIATTR_text, "Text" },
    };
}

void UICompEMarking::set_default_configuration()
{
    Base::set_default_configuration();
    m_associatedObjectsGroup->set_title("");
    // The block is hidden and its group loses its title, so no heading is left standing over
    // nothing.
    m_associatedObjects->set_visibility(false);
    m_stringText->SetEditable(false);
    m_stringText->SetVisibleLines(visibleTextLines);
    // The options can be null, in which case the attribute editor flag is simply not set.
    if (UIFW_options* options = ask_ui_options())
        options->Set(UIFW_options::attributeEditor, true);
}

std::optional<UICompPmiAttribute::Kind> UICompCompanyProprietaryInformation::GetKind() const
{
    // The builder's create function is a template argument, so it is fixed at compile time; the
    // other two markings differ from this one just in that function and in their titles.
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateProprietaryInformationBuilder>,
        "Company Proprietary Information",
        Localize("PMICompanyProprietaryInformationSettingsTitle", "Company Proprietary Information Settings",
            "PMI:Security Marking->Company Proprietary Information->MB3->Settings") };
}

std::optional<UICompPmiAttribute::Kind> UICompExportControl::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateExportControlBuilder>, "Export Control",
        Localize("PMIExportControlSettingsTitle", "Export Control Settings",
            "PMI:Security Marking->Export Control->MB3->Settings") };
}

std::optional<UICompPmiAttribute::Kind> UICompGovernmentSecurityInformation::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateGovernmentSecurityBuilder>,
        "Government Security Information",
        Localize("PMIGovernmentSecurityInformationSettingsTitle", "Government Security Information Settings",
            "PMI:Security Marking->Government Security Information->MB3->Settings") };
}

}
