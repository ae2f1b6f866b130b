/*
 * Sets up the radial dimension dialog and threads the secondary callouts through the steps of its
 * base. They are started once the dialog is constructed, follow the callout settings on updates
 * until the dimension is applied, join the preview when an annotation is set and are cleaned up
 * when it is deleted. Applying goes through them as well.
 */
#include "annotation/dimension/AnnotUI_UICompRadialDimension.h"

#include "host/controls/toggles.h"
#include "host/interfaces/dimensions.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompRadialDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateBuilderAndTree(&JA::DimensionCollection::CreateRadialDimensionBuilder, dimension);
}

void UICompRadialDimension::set_default_configuration()
{
    Base::set_default_configuration();
    GetStyle()->SetSettingsTitle(System::L10N::Localize("AnnotUI_UICompRadialDimension", "RadialDimensionSettingsTitle",
        "Radial Dimension Settings", "Drafting:Insert->Dimension->Radial->MB3->Settings"));
    ConfigureDrivingValue(m_drivingGroup);
}

void UICompRadialDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetOriginDefaultsForDrawing();
}

void UICompRadialDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    StartSecondaryCallouts();
}

OM::UpdateResult UICompRadialDimension::update()
{
    const OM::UpdateResult result = Base::update();
    // After the apply the callouts stop following the dialog, so a late update leaves them as they
    // were applied.
    if (!IsApplied())
        FollowCalloutSettings();
    return result;
}

void UICompRadialDimension::CascadeUpdateFromAssociativity(int index)
{
    // Only the first association leads to the depth check, which runs before the base cascades the
    // update.
    if (index == 0)
        CheckDepthsOfPickedHole();
    Base::CascadeUpdateFromAssociativity(index);
}

// The commit follows the pick at once.
void UICompRadialDimension::CascadePreProcessAutoPlacement()
{
    Base::CascadePreProcessAutoPlacement();
    // Repeats the step of update() here, since waiting for the next update would let the commit
    // run with the former callout settings.
    FollowCalloutSettings();
}

void UICompRadialDimension::DeleteAnnotationObject()
{
    Base::DeleteAnnotationObject();
    CleanupSecondaryCallouts();
}

void UICompRadialDimension::PostSetAnnotationObject(Tag annotation)
{
    Base::PostSetAnnotationObject(annotation);
    JoinSecondaryCalloutsToPreview();
}

UICompDimensionGlue::MenuItems UICompRadialDimension::ListMenuItems(GIT_popup_event_s& event)
{
    MenuItems items = Base::ListMenuItems(event);
    AppendMenuItems(items, GetUsableSecondaryCalloutToggle(), event);
    return items;
}

int UICompRadialDimension::on_apply()
{
    // The base apply is handed over as a function, so ApplyWithSecondaryCallouts decides when it
    // runs and supplies the return value.
    return ApplyWithSecondaryCallouts(Journalled<JA::RadialDimensionBuilder>(), [this] { return Base::on_apply(); });
}

}
