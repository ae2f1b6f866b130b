/*
 * Completes the common datum target dialog for drawings with a builder, a title for the settings
 * and starting values. The builder is set before the tree is created from it, and the base class
 * relies on both.
 */
#include "annotation/tolerance/AnnotUI_UICompDraftingDatumTarget.h"

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "common/builder_start.h"
#include "host/interfaces/builder_collections.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

void UICompDraftingDatumTarget::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    SetBuilder(StartBuilder(&JA::AnnotationManager::CreateDraftingDatumTargetBuilder, OM_ask_object_tag(annotation),
        "Create DraftingDatumTargetBuilder failed"));
    create_tree(ask_builder(), annotation != nullptr);
}

void UICompDraftingDatumTarget::SetForeshorteningSymbol(UICompForeshorteningSymbol* block)
{
    m_foreshorteningSymbol = block;
}

void UICompDraftingDatumTarget::set_default_configuration()
{
    Base::set_default_configuration();
    m_style->SetSettingsTitle(System::L10N::Localize("AnnotUI_UICompDraftingDatumTarget", "DatumTargetSettingsTitle",
        "Datum Target Settings", "Drafting:Insert->Annotation->Datum Target->MB3->Settings"));
}

void UICompDraftingDatumTarget::set_data_from_customer_default(PART_units units)
{
    // Set before the base class takes its turn, so that whatever it sets afterwards prevails.
    m_label->set_value(defaultLabel);
    Base::set_data_from_customer_default(units);
}

// Two diameters of the usual size would make no ring.
void UICompDraftingDatumTarget::dialog_post_constructor(DLG_cb_data_s* data)
{
    const Annot::TargetSizes usual = Annot::TargetSizes::Usual();
    // Only this one pair is corrected, and only for a new target. Were the usual outer diameter
    // 20, then 20 and 20 would be mended, but 15 and 15 left alone.
    if (!IsInEditMode() && m_outerDiameter->ask_value() == usual.outerDiameter
        && m_innerDiameter->ask_value() == usual.outerDiameter)
        m_innerDiameter->set_value(usual.innerDiameter);
    Base::dialog_post_constructor(data);
}

}
