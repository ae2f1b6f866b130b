#include "pmi/tools/PMIUI_UICompKovaLink.h"

#include "common/builder_start.h"
#include "common/guarded_steps.h"
#include "host/automation/journal.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/display/views.h"
#include "host/geometry/target_areas.h"
#include "host/interfaces/pmi_tools.h"
#include "host/interfaces/session.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_state.h"
#include "host/part/parts.h"
#include "host/pmi/attribute/attribute_catalogue.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_views.h"
#include "host/pmi/symbol/surface_finish.h"
#include "host/system/localisation.h"
#include "host/system/main_window.h"

namespace Quor::PMIUI {

using namespace UI::FW;
using PMI::IPMIDesignInContextManager;
using PMI::KOVA::AskPart;

namespace {

// The menu bar offers nothing that would change the displayed part.
constexpr int linkerState = 478;

// Beside annotations, dimensions and regions, the types of PMI that other libraries make.
const std::vector<SEL_filter_triple_s> s_kinds { { RM_annotation, RM_any, 0 }, { RM_dimension, RM_any, 0 },
    { RM_surface_finish, RM_any, 0 }, { 254, RM_any, 0 }, { RM_target_area, RM_any, 0 }, { RM_region, RM_any, 0 },
    { 165, 0, 0 } };

template <class Step> void OutsideLinkerState(const Step& step)
{
    smUIexitState(MB_ask_main_menubar(), linkerState);
    step();
    smUIenterState(MB_ask_main_menubar(), linkerState);
}

// What a step changes in the work part doesn't count as the user's change.
class TransientChanges {
public:
    TransientChanges() : m_part(CONTEXT_ask_work_part()), m_wasTransient(PART_set_transient_mod(m_part)) {}
    TransientChanges(const TransientChanges&) = delete;
    ~TransientChanges() { PART_set_transient_mod(m_part, m_wasTransient); }

private:
    Tag m_part;
    bool m_wasTransient;
};

void LoadFully(Tag part)
{
    if (!PART_load_fully(AskPart(part)))
        ERROR_raise(partIsNotLoaded);
}

bool LiesIn(Tag component, Tag outer)
{
    while (component && component != outer)
        component = OCC_ask_parent_part_occ(component);
    return component != NULL_TAG;
}

}

// Start

void UICompKovaLink::init(OM::MethodicObject* object)
{
    Base::init(object);
    SetBuilder(
        StartBuilder(&JA::PmiKovaCollection::CreateKovaLinkBuilder, NULL_TAG, "Create PMI KOVA Link Builder Failed"));
    SaveWorkContext();
    create_tree(ask_builder(), object);
}

void UICompKovaLink::set_default_configuration()
{
    set_title("KOVA PMI Linker");
    SetEnumProperty(this, "InterruptLevel", 4);
    ConfigureParts();
    ConfigurePmi();

    m_settingsGroup->set_members({ m_geometryTypeToKOVALink });
    SetStringProperty(m_settingsGroup, "Title", "Settings");
    SetStringProperty(m_geometryTypeToKOVALink, "Title", "Geometry To KOVA Link");
    m_geometryTypeToKOVALink->set_titles({ "Body", "Topology" });
    SetSensitivities();
}

// The target is the part that the user works in.
void UICompKovaLink::ConfigureParts()
{
    m_targetPartGroup->set_members({ m_targetPart });
    m_targetPartGroup->set_group_expanded_state(false);
    SetStringProperty(m_targetPartGroup, "Title", "Target Part");
    m_targetPart->set_cue("Select target part to KOVA link PMI to");
    SetStringProperty(m_targetPart, "Cue", "Select the part to which the PMI will be KOVA linked");
    SetStringProperty(m_targetPart, "Label", "Select Object");
    SetStringProperty(m_targetPart, "ToolTip", "Selects the part to which the PMI will be KOVA linked");
    SetLogicalProperty(m_targetPart, "AutoCommit", false);
    SetLogicalProperty(m_targetPart, "Blend Virtual Curve Overlay", true);
    SetEnumProperty(m_targetPart, "MaximumScope", SEL_scope_work_part_only);

    m_sourcePartGroup->set_members({ m_sourcePart });
    SetStringProperty(m_sourcePartGroup, "Title", "Source Part");
    m_sourcePart->set_cue("Select source part to KOVA link PMI from");
    SetStringProperty(m_sourcePart, "Cue", "Select the part to KOVA link PMI from");
    SetStringProperty(m_sourcePart, "ToolTip", "Indicates the part from which the PMI is to be KOVA linked");
    SetEnumProperty(m_sourcePart, "MaximumScope", SEL_scope_work_part_only);

    const Tag workOccurrence = m_rootPartContext->workOccurrence;
    m_targetPart->insert(workOccurrence ? workOccurrence : m_rootPartContext->rootPart);
    Journalled<JA::PmiKovaLinkBuilder>().SetTargetPart(GetLinkBuilder(), GetTargetPart());
}

void UICompKovaLink::ConfigurePmi()
{
    m_selectedPMIGroup->set_members({ m_selectedPMI, m_sourceViewList });
    SetStringProperty(m_selectedPMIGroup, "Title", "PMI");
    SEL_enable_filter_triples(m_selectedPMI->ask_filter(), s_kinds, true);
    m_selectedPMI->set_scope(SEL_scope_drafting);
    m_selectedPMI->SetStepStatus(UIFW_STEP_required);
    SetStringProperty(m_selectedPMI, "Cue", "Select PMI to be KOVA linked");
    SetStringProperty(
        m_selectedPMI, "ToolTip", "Select the PMI from the source part to be KOVA linked to the target part");
    SetEnumProperty(m_selectedPMI, "Many", 1);
    SetEnumProperty(m_selectedPMI, "MaximumScope", SEL_scope_work_part_only);

    SetStringProperty(m_sourceViewList, "Title", "Model View");
    m_sourceViewList->SetReadWrite(false);
}

// The geometry type may be a remembered one.
void UICompKovaLink::dialog_post_constructor(DLG_cb_data_s*)
{
    Journalled<JA::PmiKovaLinkBuilder>().SetGeometryType(GetLinkBuilder(), GetGeometryTypeToKOVALink());
}

int UICompKovaLink::GetGeometryTypeToKOVALink() const
{
    const int chosen = m_geometryTypeToKOVALink->ask_value();
    return chosen == PMI::KovaLink::body || chosen == PMI::KovaLink::topology ? chosen : PMI::KovaLink::other;
}

void UICompKovaLink::SetSensitivities()
{
    const bool hasBothParts = GetSourcePart() && GetTargetPart();
    m_selectedPMI->set_sensitivity(hasBothParts);
    m_sourceViewList->set_sensitivity(hasBothParts);
    if (!hasBothParts) {
        m_sourceViewList->set_translated_titles({ "" });
        m_sourceViewList->set_value(0);
    }
}

void UICompKovaLink::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (client == m_selectedPMI.Get() && !GetLinkBuilder()->CanLink(object))
        *accept = false;
    Base::filter(client, object, accept);
}

// Reactions

OM::UpdateResult UICompKovaLink::update()
{
    if (!GetLinkBuilder())
        return OM::UpdateResult::handled;
    if (m_targetPart->HasChanged())
        TakeTarget();
    else if (m_sourcePart->HasChanged())
        TakeSource();
    else if (m_sourceViewList->HasChanged())
        ChangeToView(m_offeredViews->at(m_sourceViewList->ask_value()));
    else if (m_geometryTypeToKOVALink->HasChanged())
        Journalled<JA::PmiKovaLinkBuilder>().SetGeometryType(GetLinkBuilder(), GetGeometryTypeToKOVALink());

    SetSensitivities();
    if (m_selectedPMI->CanTakeInput() && !m_geometryTypeToKOVALink->HasChanged())
        ask_framework()->SetFocus(m_selectedPMI);
    return OM::UpdateResult::tellOwner;
}

bool UICompKovaLink::ValidatePartSelection(Tag source, Tag target)
{
    const PMI::KovaLinkBuilder* builder = GetLinkBuilder();
    if (!builder)
        return false;
    if (!builder->IsPairToBeChecked(source, target))
        return true;
    if (!builder->ArePartsDifferent(source, target))
        ask_framework()->alert("KOVA Linking between the same parts is not supported.", true);
    else if (!builder->DoUnitsAgree(source, target))
        ask_framework()->alert("KOVA Linking between mixed-unit parts is not supported.", true);
    else
        return true;
    return false;
}

void UICompKovaLink::TakeTarget()
{
    const bool isAccepted = ValidatePartSelection(GetSourcePart(), GetTargetPart());
    if (!isAccepted)
        m_targetPart->remove_all();
    Journalled<JA::PmiKovaLinkBuilder>().SetTargetPart(GetLinkBuilder(), GetTargetPart());
    if (!isAccepted)
        return;

    std::vector<Tag> refused = m_selectedPMI->flatten();
    std::erase_if(refused, [this](Tag pmi) { return GetLinkBuilder()->CanLink(pmi); });
    if (!refused.empty()) {
        m_selectedPMI->remove_multi(refused);
        ask_framework()->alert(System::L10N::Localize("PMIUI_UICompKovaLink", "UICompKovaLink - Warning1",
            "Some previously selected PMI cannot be copied to the target part and have been deselected.",
            "Inser->Associated Copy -> Kova PMI Linker"));
    }
    GoToSource();
}

void UICompKovaLink::TakeSource()
{
    m_selectedPMI->remove_all();
    if (!GetSourcePart() || !ValidatePartSelection(GetSourcePart(), GetTargetPart())) {
        ClearSource();
        return;
    }
    Journalled<JA::PmiKovaLinkBuilder>().SetSourcePart(GetLinkBuilder(), GetSourcePart());
    GoToSource();
}

void UICompKovaLink::ClearSource()
{
    RestoreWorkContext();
    m_selectedPMI->remove_all();
    m_sourcePart->remove_all();
    Journalled<JA::PmiKovaLinkBuilder>().SetSourcePart(GetLinkBuilder(), NULL_TAG);
}

void UICompKovaLink::GoToSource()
{
    if (!GetSourcePart() || !GetTargetPart())
        return;
    LoadFully(GetSourcePart());
    ShowSource(GetSourcePart());
    const TransientChanges transient;
    if (!PopulateModelViewPulldown()) {
        ClearSource();
        ask_framework()->alert(
            "The selected component does not have any model views containing PMI that can be KOVA Linked.", true);
    }
}

void UICompKovaLink::ShowSource(Tag source)
{
    const Tag part = PART_ask_part_of_object(source);
    if (part != Part::Context::GetCoreRootPartTag() || part == source)
        OutsideLinkerState([=] { PART_set_displayed_part(part); });
    if (part != source)
        CONTEXT_set_work_occ(source);
}

int UICompKovaLink::GetViews(Tag part, std::vector<Tag>& views, std::vector<UString>& names)
{
    views.clear();
    names.clear();
    if (!ERROR_check(GetLinkBuilder() != nullptr, "builder != nullptr") || !part)
        return 0;
    LoadFully(part);
    for (const Tag view : VIEW_ask_modeling_views_in_part(AskPart(part))) {
        std::vector<Tag> shown;
        PMI_ask_pmi_in_view(view, std::bitset<PMI_TYPE_count>().set(), shown);
        if (std::ranges::any_of(shown, [this](Tag pmi) { return GetLinkBuilder()->CanLink(pmi); })) {
            views.push_back(view);
            names.push_back(OM::TagToTypedPointer<VIEW_base>(view)->GetUserName());
        }
    }
    return static_cast<int>(views.size());
}

bool UICompKovaLink::PopulateModelViewPulldown()
{
    return RaiseWithPlace([this] {
        std::vector<Tag> views;
        std::vector<UString> names;
        if (!GetLinkBuilder() || GetViews(GetSourcePart(), views, names) == 0)
            return false;
        ChangeToView(views.front());
        m_offeredViews = views;
        m_sourceViewList->set_translated_titles(names);
        m_sourceViewList->set_value(0);
        return true;
    });
}

void UICompKovaLink::ChangeToView(Tag view)
{
    if (!TAG_ask_pointer_of_tag(view))
        return;
    JAM::JournalPauser journal;
    journal.Pause();
    const Tag source = GetSourcePart();
    if (OCC_is_part_occurrence(source) && !LiesIn(GetTargetPart(), source)
        && IPMIDesignInContextManager::IsDesignInContext())
        IPMIDesignInContextManager::SetTargetView(view);
    else
        UI_VIEW_change_to_work_view(view);
}

// The end

void UICompKovaLink::RestoreWorkContext()
{
    OutsideLinkerState([this] { CONTEXT_restore_user_root_part_context(m_rootPartContext); });
    IPMIDesignInContextManager::SetTargetView(NULL_TAG);
}

int UICompKovaLink::on_apply()
{
    if (const int code = Base::on_apply())
        return code;
    RestoreWorkContext();
    if (!UPDATE_is_list_empty())
        Journalled<JA::Update>().DoUpdate(Journalled<JA::Session>().GetNewestUndoMark(UNDO_visible));
    if (!SMSP_ATT_ask_emarking_attributes(CONTEXT_ask_work_part()).empty())
        UI_PMI_PD_register_undo_for_emarking();
    return 0;
}

KZUI_CB_RESPONSE UICompKovaLink::on_cancel(bool flag)
{
    RestoreWorkContext();
    return Base::on_cancel(flag);
}

// Also when an undo or an error ends the dialog.
void UICompKovaLink::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    if (!inUse)
        RestoreWorkContext();
    (inUse ? smUIenterState : smUIexitState)(MB_ask_main_menubar(), linkerState);
}

}
