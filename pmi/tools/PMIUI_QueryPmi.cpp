/*
 * Searches for the PMI that belongs to picked geometry and shows what was found. While the dialog
 * is open, update fits the toggles to the picks and writes the choice of a results view to the
 * builder, from which the commit takes its input. On OK the user must first agree to the loss of
 * former results, then the query is committed, and only a successful commit leads to a display.
 * How the result is shown depends on the number of hits, the results view toggle and whether
 * design in context is active.
 */
#include "pmi/tools/PMIUI_QueryPmi.h"

#include "common/associable_objects.h"
#include "common/builder_start.h"
#include "common/guarded_steps.h"
#include "host/dialog/command.h"
#include "host/dialog/named_properties.h"
#include "host/geometry/features.h"
#include "host/interfaces/builder_collections.h"
#include "host/interfaces/pmi_tools.h"
#include "host/interfaces/session.h"
#include "host/pmi/design_in_context.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"
#include "host/system/message_log.h"

namespace Quor::PMIUI {

namespace {

constexpr const char* title = "Find PMI Associated to Geometry";

// Bodies are the only solids listed here, and annotations are limited to center marks, centerlines
// and bolt circles. Other annotations are what the query looks for, not what it starts from.
const std::vector<SEL_filter_triple_s> s_kinds { { RM_point, RM_any, 0 }, { RM_solid, RM_body, RM_any_body },
    { RM_component, RM_any, 0 }, { RM_datum_plane, RM_any, 0 }, { RM_datum_axis, RM_any, 0 }, { RM_feature, RM_any, 0 },
    { RM_region, RM_any, 0 }, { RM_annotation, RM_center_mark, 0 }, { RM_annotation, RM_axis_centerline, 0 },
    { RM_annotation, RM_full_bolt_circle, 0 }, { RM_annotation, RM_partial_bolt_circle, 0 } };

// Without former results the answer is true at once and no box appears. Otherwise only the okay
// answer lets the query go on.
bool MayReplaceFormerResults()
{
    return !PMI::CheckQueryResultsView()
        || mtWarningDialog(title,
               { "Current query results view contains PMI symbols\nthat could be deleted by this query. Continue?" },
               { "&Yes", "&No" })
        == UIFW_RESULT_okay;
}

}

void QueryPmi::init(OM::MethodicObject* object)
{
    Base::init(object);
    // A query edits no existing object, hence the null tag.
    SetBuilder(StartBuilder(&JA::AnnotationManager::CreateQueryPmiBuilder, NULL_TAG, "Create QueryPMI builder failed"));
    create_tree(ask_builder(), object);
    ask_ui_options()->Set(UIFW_options::toolDialog, true);
}

void QueryPmi::set_default_configuration()
{
    set_title(title);
    m_topGroup->set_title("Search Options");
    m_topGroup->set_members({ m_geometry, m_createQueryResultsView, m_includeGroup });

    m_geometry->set_cue("Select Geometry");
    m_geometry->set_label_string("Select Geometry");
    m_geometry->set_icon("selection_cursor");
    m_geometry->set_with_group(false);
    // Several objects may be picked, so the code that reads the picks loops over them.
    m_geometry->set_many(true);
    m_geometry->SetStepStatus(UIFW_STEP_required);
    SEL_enable_filter_triples(m_geometry->ask_filter(), s_kinds, true);
    SEL_enable_filter_triples(m_geometry->ask_filter(), routingKinds, true);
    SEL_enable_all_wires_and_edges(m_geometry->ask_filter(), false);
    SEL_enable_all_faces(m_geometry->ask_filter(), false);
    m_geometry->set_scope(SEL_scope_drafting);
    m_geometry->SetAllowMeshedEntities(true);
    SEL_enable_all_faceted_types(m_geometry->ask_filter());
    SEL_set_application_option(m_geometry->ask_git()->ask_context(), 0, true);

    m_createQueryResultsView->set_title("Create Query Results View");
    m_createQueryResultsView->set_with_group(false);

    m_includeGroup->set_title("Include");
    UI::FW::SetLogicalProperty(m_includeGroup, "Expanded", false);
    m_includeGroup->set_members(
        { m_areAttachedPMIIncluded, m_areReferencingMemberObjectsIncluded, m_areAllOccurrencesIncluded });
    m_areAttachedPMIIncluded->set_title("Attached PMI");
    // The first text describes the toggle when it is off, the second when it is on. The same order
    // holds for the toggles below.
    m_areAttachedPMIIncluded->set_state_tooltips("Do not include PMI whose leaders or extension lines terminate on the "
                                                 "selected geometry unless the geometry is also an Associated Object.",
        "Include PMI whose leaders or extension lines terminate on the selected geometry even if the geometry is not "
        "an associated object.");
    m_areReferencingMemberObjectsIncluded->set_title("PMI Referencing Member Objects");
    m_areReferencingMemberObjectsIncluded->set_state_tooltips(
        "Only include PMI associated to the selected occurrence or body. PMI associated to faces, edges or other "
        "geometry which is part of the occurrence or body will not be included in the results.",
        "Include PMI associated to faces, edges or other geometry which is part of an occurrence or body when the "
        "occurrence or body is selected.");
    m_areAllOccurrencesIncluded->set_title("All Occurrences of Selected Components");
    m_areAllOccurrencesIncluded->set_state_tooltips("Only include PMI associated to the selected occurrence.",
        "Include PMI associated to all occurrences of a selected component.");
    // With nothing picked this disables the two toggles that depend on the kind of geometry, so
    // they match the picks from the start.
    OfferWhatFitsTheGeometry();
}

// The toggle may have a remembered value.
void QueryPmi::dialog_post_constructor(DLG_cb_data_s*)
{
    // Only a toggle that is on gets written; otherwise the builder keeps the value it started
    // with.
    if (m_createQueryResultsView->ask_value())
        WriteResultsViewChoice();
}

OM::UpdateResult QueryPmi::update()
{
    if (m_createQueryResultsView->HasChanged())
        WriteResultsViewChoice();
    if (m_geometry->HasChanged())
        OfferWhatFitsTheGeometry();
    // The owner hears only of a change of the results view toggle. A change of the picks is
    // settled within this dialog.
    return OM::TellOwnerIf(m_createQueryResultsView->HasChanged());
}

void QueryPmi::WriteResultsViewChoice()
{
    Journalled<JA::QueryPmiBuilder>().SetCreatesResultsView(
        OM::Cast<PMI::QueryPmiBuilder>(ask_builder()), m_createQueryResultsView->ask_value());
}

void QueryPmi::OfferWhatFitsTheGeometry()
{
    // The flags are gathered over all picks, so one fitting object is enough. A body alone enables
    // the toggle for member objects but not the one for occurrences, a component enables both, and
    // a datum plane alone neither.
    bool hasComponent = false, hasBody = false;
    for (const Tag object : m_geometry->flatten()) {
        int type = 0, subtype = 0;
        RM_ask_entity_type_and_subtype(object, type, subtype);
        hasComponent |= type == RM_component;
        // The subtype must be tested too, since RM_solid alone does not say that the object is a
        // body.
        hasBody |= type == RM_solid && subtype == RM_body;
    }
    m_areReferencingMemberObjectsIncluded->set_sensitivity(hasComponent || hasBody);
    m_areAllOccurrencesIncluded->set_sensitivity(hasComponent);
}

int QueryPmi::on_apply()
{
    // Returned when the user declines the warning: the query does not run, and the dialog remains
    // for another try.
    constexpr int staysOpen = -1;
    return MayReplaceFormerResults() ? RaiseWithPlace([this] { return RunQuery(); }) : staysOpen;
}

int QueryPmi::RunQuery()
{
    auto* builder = OM::Cast<PMI::QueryPmiBuilder>(ask_builder());
    const int code = Journalled<JA::Builder>().Commit(builder);
    // The hits are read only after a commit that returned 0. Any other code goes back to the
    // caller with nothing displayed.
    if (code == 0)
        ShowResult(builder->GetFoundPmi());
    return code;
}

// The order of the cases matters. No hits bring the message whatever the toggle says; three hits
// with the toggle on bring only the hint about overwriting; three hits with it off bring the
// temporary display, unless design in context is active, when nothing more is shown.
void QueryPmi::ShowResult(const std::vector<Tag>& found)
{
    constexpr int boxType = 2;
    if (found.empty()) {
        mtInformationDialog(title,
            { System::L10N::Localize("PMIUI_QueryPmi", "NoPMIError", "No PMI associated to selected geometry.",
                "Select object -> choose 'Find PMI Associated to Geometry' from shortcut menu") });
    } else if (m_createQueryResultsView->ask_value()) {
        MT_user_controlled_message("PMI_query_overwritten", boxType, title,
            "If query results view has been created, it could\npotentially be overwritten by future PMI queries.");
    } else if (!PMI::IPMIDesignInContextManager::IsDesignInContext()) {
        MT_user_controlled_message("PMI_query_temporary_display", boxType, title,
            "A temporary display has been created to show the query results.");
        PMI::DoTemporaryDisplay(found);
        RegisterGSFilterCb();
    }
}

}
