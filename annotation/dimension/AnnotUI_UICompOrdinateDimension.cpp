/*
 * Sets up the ordinate dimension dialog over its base and looks after the ordinate origin. An
 * origin in another view is locked during editing, and one left on another drawing is dropped
 * before the dialog is reconfigured. Taking the dialog into or out of use also switches the ban on
 * expanding views.
 */
#include "annotation/dimension/AnnotUI_UICompOrdinateDimension.h"

#include "common/view_expansion.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/drawing/sheets.h"
#include "host/part/part_context.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompOrdinateDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateOrdinateBuilderAndTree(&JA::DimensionCollection::CreateOrdinateDimensionBuilder, dimension);
}

void UICompOrdinateDimension::set_default_configuration()
{
    Base::set_default_configuration();
    m_style->SetSettingsTitle(
        System::L10N::Localize("AnnotUI_UICompOrdinateDimension", "OrdinateDimensionSettingsTitle",
            "Ordinate Dimension Settings", "Drafting:Insert->Dimension->Ordinate->MB3->Settings"));
    m_baseline->GetDirectionVector()->Set2DMode(true);
}

void UICompOrdinateDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    // Compares the view of the origin with the view of the edited dimension. If they differ, the
    // origin can be neither changed nor snapped to. Without an origin the test stops before any
    // view is asked for.
    if (IsInEditMode() && GetOriginInUse()
        && ES_VDG_ask_first_view(GetOriginInUse()) != ES_VDG_ask_first_view(GetAnnotationObject())) {
        m_ordinateOrigin->set_sensitivity(false);
        m_ordinateOrigin->DisableSnapPoint();
    }
}

void UICompOrdinateDimension::ReconfigureDialogFromType()
{
    ERROR_check(OM::Cast<Annot::OrdinateDimensionBuilder>(ask_builder()) != nullptr, "builder != NULL");
    const Tag origin = m_ordinateOrigin->GetCurrentOrdinateOriginDimension();
    const Tag drawing = Drafting::ContextUtils::GetActiveDrawing(Part::Context::GetCoreRootPartTag());
    // The origin is carried from one dimension to the next, but not to another drawing. Both
    // baseline handles go with it, and all this precedes the base call, so that the base
    // reconfigures without the old origin.
    if (MakesMany() && origin && DWG_ask_drawing_of_object(origin) != drawing) {
        m_ordinateOrigin->SetDimension(NULL_TAG);
        m_baseline->SetBaselineHandleVisible(false);
        m_baseline->SetPerpendicularHandleVisible(false);
    }
    Base::ReconfigureDialogFromType();
}

void UICompOrdinateDimension::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    ForbidExpandingViews(inUse, m_expandDisabled);
}

}
