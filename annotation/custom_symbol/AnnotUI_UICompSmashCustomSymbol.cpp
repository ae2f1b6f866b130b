/*
 * Selects custom symbols to smash and hands them to a smash builder. The selection's filter lets
 * annotations of the custom symbol type through, and filter then refuses single instances by
 * CanBeSmashed. While the dialog is in use, expanding views is forbidden.
 */
#include "annotation/custom_symbol/AnnotUI_UICompSmashCustomSymbol.h"

#include "common/builder_start.h"
#include "common/view_expansion.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/symbol/custom_symbol_commands.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/dialog/named_properties.h"
#include "host/drawing/member_views.h"
#include "host/interfaces/builder_collections.h"
#include "host/selection/snapping.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

// One that is hidden stands in a text, which needs it; a nested one goes with the symbol that holds it.
bool CanBeSmashed(Tag object)
{
    // Without services only the permission test is skipped; the other conditions still count. The
    // symbol is tested for null first because the later tests read through it.
    Annot::PMIServices* services = Annot::PMIServices::AskPMIServices();
    const auto* symbol = Annot::FindOwnInstance(object);
    return symbol && !symbol->hidden && !symbol->IsNestedSymbol()
        && (!services || services->IsOperationAllowed(object, Annot::PMIServices::smashing))
        && !symbol->IsInheritedPMI() && !Annot::Mirror::IsMirrored(object)
        && !Drawing::ViewMember::IsViewDependentObjectInLockedView(object);
}

}

void UICompSmashCustomSymbol::init(OM::MethodicObject* object)
{
    Base::init(object);
    // Started on no object: the symbols to smash come from the selection, which takes many.
    SetBuilder(StartBuilder(&JA::CustomSymbolCollection::CreateSmashCustomSymbolBuilder, NULL_TAG,
        "Create SmashCustomSymbolBuilder failed"));
    create_tree(ask_builder(), object != nullptr);
}

void UICompSmashCustomSymbol::set_default_configuration()
{
    set_title("Smash Custom Symbol");
    m_symbolGroup->set_members({ m_symbol });
    m_symbolGroup->set_title("Symbol to Smash");
    SEL_enable_filter_triples(m_symbol->ask_filter(), { { RM_annotation, RM_custom_symbol, 0 } }, true);
    m_symbol->set_scope(SEL_scope_drafting);
    m_symbol->allow_full_journal(true);
    m_symbol->set_cue("Select custom symbol to smash");
    m_symbol->set_many(true);
    SetBitsProperty(m_symbol, "SnapMask", SnapToAnyGeometry);
}

void UICompSmashCustomSymbol::set_data_from_customer_default(PART_units)
{
    // Does not depend on the part's units, so the parameter has no name.
    SetBitsProperty(m_symbol, "ToolbarToggleMask", SnapToUsualPoints);
}

void UICompSmashCustomSymbol::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // Only ever turns the answer to false, so an earlier refusal stands. The base is asked in
    // either case and can still refuse what passed here.
    if (!CanBeSmashed(object))
        *accept = false;
    Base::filter(client, object, accept);
}

void UICompSmashCustomSymbol::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    ForbidExpandingViews(inUse, m_expandDisabled);
}

}
