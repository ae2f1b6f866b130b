#include "pmi/dimension/PMIUI_UICompLinearDimension.h"

#include "host/controls/choice_field.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompLinearDimension", "PMI Linear Dialog" };

}

void UICompLinearDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreatePmiLinearDimensionBuilder, dimension);
}

void UICompLinearDimension::set_default_configuration()
{
    Base::set_default_configuration();
    ConfigureForPmi(Localize("PMILinearDimensionDialogTitle", "Linear Dimension", "MENU -> PMI -> Linear Dimension"),
        Localize("PMILinearDimensionSettingsTitle", "Linear Dimension Settings", "PMI:Linear->MB3->Settings"),
        m_associatedObjectsGroup);
    GetForms().ConfigureSets(*m_associatedObjectsSetsGroup, Localize("AssociatedObjectsSetsBlock", "Features Lists"));
    ConfigureAssociatedObjectsSetsSelections();
}

// The base hides the form that isn't in use, and gives up a remembered measurement type that it can't offer.
void UICompLinearDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    const int remembered = m_measurementType->ask_value();
    ConfigureAssociatedObjectsSetsSelections();
    Base::dialog_post_constructor(data);
    if (m_measurementType->ask_value() != remembered)
        ConfigureAssociatedObjectsSetsSelections();
}

OM::UpdateResult UICompLinearDimension::update()
{
    if (m_measurementType->HasChanged())
        UpdateAssociatedObjectsBlock();
    return Base::update();
}

int UICompLinearDimension::on_apply()
{
    const int result = Base::on_apply();
    HighlightAssociatedGeometires(ask_builder(), m_associatedObjects, false);
    return result;
}

void UICompLinearDimension::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    if (!inUse)  // An undo colours the faces again by itself
        HighlightAssociatedGeometires(ask_builder(), m_associatedObjects, false);
}

// Associated objects

void UICompLinearDimension::ConfigureAssociatedObjectsSetsSelections()
{
    using Forms = AssociatedObjectsForms;
    const int type = m_measurementType->ask_value();
    GetForms().Use(type != Annot::generalMeasurement, GetAnnotationObject());
    const AnnotUI::UICompAssociatedObjects& first = *m_associatedObjectsSets->GetObjectsSet1();
    const AnnotUI::UICompAssociatedObjects& second = *m_associatedObjectsSets->GetObjectsSet2();
    if (type == Annot::directedMeasurement) {
        Forms::Label(first, Localize("PmiLinearDialogOriginObjectsLabel", "Select Origin Object"),
            Localize("PmiLinearDialogOriginObjectsCue", "Select origin objects"));
        Forms::Label(second, Localize("PmiLinearDialogMeasuredObjectsLabel", "Select Measured Object"),
            Localize("PmiLinearDialogMeasuredObjectsCue", "Select associated measured objects"));
    } else if (type != Annot::generalMeasurement) {
        Forms::Label(first, Localize("PmiLinearDialogOriginObjectsLabel2", "Select First Set of Objects"),
            Localize("PmiLinearDialogOriginObjectsCue2", "Select first set of associated objects"));
        Forms::Label(second, Localize("PmiLinearDialogMeasuredObjectsLabel2", "Select Second Set of Objects"),
            Localize("PmiLinearDialogMeasuredObjectsCue2", "Select second set of associated objects"));
    }
}

// The form that is left follows the references again; the new one takes their objects at once.
void UICompLinearDimension::UpdateAssociatedObjectsBlock()
{
    ConfigureAssociatedObjectsSetsSelections();
    if (m_measurementType->ask_value() == Annot::generalMeasurement) {
        m_associatedObjectsSets->ResetExplicitlySelected();
        m_associatedObjects->refresh_dialog();
        ImplicitlyUpdateAssociatedObjects();
    } else {
        m_associatedObjects->ResetExplicitlySelected();
        m_associatedObjectsSets->refresh_dialog();
        ImplicitlyUpdateAssociatedObjectsSets();
    }
}

void UICompLinearDimension::GetAssociatedObjectsToSet(std::vector<Tag>& objects)
{
    GetAssociatedFeaturesToSet(GetPick(0)->GetPick().object, objects);
    Base::GetAssociatedObjectsToSet(objects);
}

void UICompLinearDimension::ImplicitlyUpdateAssociatedObjects()
{
    Base::ImplicitlyUpdateAssociatedObjects();
    HighlightAssociatedGeometires(ask_builder(), m_associatedObjects, true);
}

}
