#include "pmi/dimension/PMIUI_UICompRadialDimension.h"

#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompRadialDimension" };

}

void UICompRadialDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreatePmiRadialDimensionBuilder, dimension);
}

void UICompRadialDimension::set_default_configuration()
{
    Base::set_default_configuration();
    ConfigureForPmi(Localize("PMIRadialDimensionDialogTitle", "Radial Dimension", "MENU -> PMI -> Radial Dimension"),
        Localize("PMIRadialDimensionSettingsTitle", "Radial Dimension Settings", "PMI:Radial->MB3->Settings"),
        m_associatedObjectsGroup);
    AttachBelow(m_measurementGroup, m_associatedObjectsGroup);
}

void UICompRadialDimension::GetAssociatedObjectsToSet(std::vector<Tag>& objects)
{
    GetAssociatedFeaturesToSet(GetPick(0)->GetPick().object, objects);
    Base::GetAssociatedObjectsToSet(objects);
}

void UICompRadialDimension::ImplicitlyUpdateAssociatedObjects()
{
    Base::ImplicitlyUpdateAssociatedObjects();
    Highlight(true);
}

int UICompRadialDimension::on_apply()
{
    const int result = Base::on_apply();
    Highlight(false);
    return result;
}

void UICompRadialDimension::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    if (!inUse)  // An undo colours the faces again by itself
        Highlight(false);
}

}
