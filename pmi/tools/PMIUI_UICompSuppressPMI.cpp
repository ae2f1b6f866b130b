/*
 * Runs a dialog that takes a selection of PMI and a suppression method, and edits a
 * SuppressPMIBuilder. When the dialog comes up and when the selection changes, ScreenSelection
 * pairs each picked PMI with the rest of its stack and tests the pairs against the table
 * s_exclusions. A hit is either refused and deselected, or the user is asked whether to cut a tie
 * to a legacy expression. The expression field takes part only while the chosen method is the one
 * that needs an existing expression.
 */
#include "pmi/tools/PMIUI_UICompSuppressPMI.h"

#include "common/builder_start.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/dimension/ordinates.h"
#include "host/annotation/dimension/sketches.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/builder_collections.h"
#include "host/interfaces/pmi_tools.h"
#include "host/pmi/stacks.h"
#include "host/pmi/symbol/surface_finish.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"
#include "host/system/message_log.h"

namespace Quor::PMIUI {

using namespace UI::FW;
using namespace PMI::SuppressPmiUtils;
using PMI::SuppressPMIBuilder;

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompSuppressPMI", "PMIUI::UICompSuppressPMI" };

// Each text comes as a pair: the key to look it up by, and the source text that goes with that
// key.
struct Method {
    const char *key, *label, *tooltipKey, *tooltip;
};

// The order here becomes the order of the titles in m_suppressionMethod, whose value is compared
// with the enumerators of SuppressPMIBuilder, so the entries have to stay in step with that
// enumeration.
constexpr Method s_methods[] {
    { "suppressionMethodValues_enum1", "None", "suppressionMethodToolTip_enum1", "Unsuppress selected PMI objects." },
    { "suppressionMethodValues_enum2", "Manual", "suppressionMethodToolTip_enum2", "Suppress selected PMI objects." },
    { "suppressionMethodValues_enum3", "Create Expression for Each", "suppressionMethodToolTip_enum3",
        "Creates expressions for controlling the suppression of each selected PMI object." },
    { "suppressionMethodValues_enum4", "Create Shared Expression", "suppressionMethodToolTip_enum4",
        "Creates a single expression for controlling the suppression of the selected PMI objects and suppresses "
        "them." },
    { "suppressionMethodValues_enum5", "Select Expression", "suppressionMethodToolTip_enum5",
        "Allows selection of an expression to control the suppression of the selected PMI objects." },
};

// Beside annotations, dimensions, PMI and regions, the types of PMI that other libraries make.
const std::vector<SEL_filter_triple_s> s_kinds { { RM_annotation, RM_any, 0 }, { RM_dimension, RM_any, 0 },
    { RM_pmi, RM_any, 0 }, { RM_surface_finish, RM_any, 0 }, { 254, RM_any, 0 }, { RM_region, RM_any, 0 },
    { 155, 4, 0 }, { 165, 0, 0 } };

// This test and the next ask about the annotation behind the PMI, not about the PMI object itself.
bool IsFeatureDimension(Tag pmi) { return ModlFeature::IsFeatureDimension(OM_ask_object_tag(GetAnnotation(pmi))); }
bool IsSketchDimension(Tag pmi) { return DIM_is_sketch_dimension(OM_ask_object_tag(GetAnnotation(pmi))); }

// A PMI without an annotation counts as untied, and Find is then not called, so its result is
// dereferenced only past that check.
bool HasLegacyExpression(Tag pmi) { return GetAnnotation(pmi) && PMI::PmiObject::Find(pmi)->hasLegacyExpression; }

bool HasSuppressedOrdinateOrigin(Tag pmi)
{
    const Tag dimension = OM_ask_object_tag(GetAnnotation(pmi));
    // A PMI that isn't an ordinate dimension goes on with NULL_TAG. Both queries below must answer
    // false for that, or it would be refused too.
    const Tag origin = DIM_ORD_is_ordinate_dim(dimension) ? DIM_ORD_ask_origin_of_ordinate(dimension) : NULL_TAG;
    return IsPmiSuppressed(origin) || IsControlledByExpression(origin);
}

// Why a PMI can't be suppressed as it is.
struct Exclusion {
    // Says whether the test is put to the selected PMI or to each other member of its stack.
    enum Tested { itself, itsStack };
    // A refusal always deselects the PMI; a question does so only if the user declines.
    enum Outcome { refusal, question };

    Tested tested;
    bool (*applies)(Tag pmi);
    Outcome outcome;
    const char *key, *text;
};

// Tried from top to bottom. The position of a question goes into the key of its message box, so
// the two questions must stay at 4 and 5: an entry put in ahead of them would shift both keys.
constexpr Exclusion s_exclusions[] {
    { Exclusion::itself, IsFeatureDimension, Exclusion::refusal, "FeatureAlertString",
        "The selected PMI is a feature dimension displayed as PMI. The owning feature controls suppression for this "
        "PMI." },
    { Exclusion::itself, IsSketchDimension, Exclusion::refusal, "SketchAlertString",
        "The selected PMI is a sketch dimension displayed as PMI. The owning sketch controls suppression for this "
        "PMI." },
    { Exclusion::itsStack, IsFeatureDimension, Exclusion::refusal, "StackFeatureAlertString",
        "The selected PMI is stacked on a feature dimension displayed as PMI. The owning feature controls suppression "
        "for this PMI." },
    { Exclusion::itsStack, IsSketchDimension, Exclusion::refusal, "StackSketchAlertString",
        "The selected PMI is stacked on a sketch dimension displayed as PMI. The owning sketch controls suppression "
        "for this PMI." },
    { Exclusion::itself, HasLegacyExpression, Exclusion::question, "PMIStacked2LegacySuppressedPMI",
        "The selected PMI is related to an expression from the suppress drafting object command. Do you want to "
        "continue and remove the relationship to the legacy expression?" },
    { Exclusion::itsStack, HasLegacyExpression, Exclusion::question, "PMIControlledByLegacyExpression",
        "The selected PMI is stacked on PMI that is related to an expression from the suppress drafting object "
        "command. Do you want to continue and remove the relationship to the legacy expression?" },
    { Exclusion::itself, HasSuppressedOrdinateOrigin, Exclusion::refusal, "OrdinateDimensionAlertString",
        "The selected ordinate dimension is suppressed manually or by shared expression with its ordinate origin." },
};

// The selected PMI, each with the others of its stack.
using Stacks = std::map<Tag, std::vector<Tag>>;

// The result has an entry for each selected PMI, even one whose stack has no other members, so
// that the tests of the PMI itself still reach it. A tag that comes twice just fills the same
// entry again.
Stacks FindStacks(const std::vector<Tag>& selected)
{
    Stacks stacks;
    for (const Tag pmi : selected) {
        const Tag annotation = OM_ask_object_tag(GetAnnotation(pmi));
        // Takes the PMI's own annotation out of its stack, so that a stack test can't hit a PMI
        // for what it is itself. From a stack of a, b and c with a picked, b and c remain.
        std::erase(stacks[pmi] = PMI::PmiStackManager::GetStack(annotation), annotation);
    }
    return stacks;
}

// When the PMI itself is tested, both lists are the same. With stacks they differ: if a and b are
// picked and both are stacked with a feature dimension c, excluded holds a and b, and causes holds
// c twice.
struct Findings {
    std::vector<Tag> excluded;  // Of the selected PMI
    std::vector<Tag> causes;    // These themselves, or those of their stacks
};

Findings Examine(const Stacks& stacks, const Exclusion& exclusion)
{
    Findings findings;
    for (const auto& [pmi, stack] : stacks) {
        // Growth past this size shows that the current PMI has hit. It is then excluded once,
        // however many members of its stack are to blame.
        const std::size_t known = findings.causes.size();
        if (exclusion.tested == Exclusion::itsStack)
            std::ranges::copy_if(stack, std::back_inserter(findings.causes), exclusion.applies);
        else if (exclusion.applies(pmi))
            findings.causes.push_back(pmi);
        if (findings.causes.size() > known)
            findings.excluded.push_back(pmi);
    }
    return findings;
}

// The user can switch each of the two questions off by itself.
bool MayBreakLegacyTie(std::ptrdiff_t exclusion, const UString& question)
{
    constexpr int boxType = 2;
    // Each question has a key of its own: position 4 in the table gives
    // "LegacyExpressionControlledPmi_string4", position 5 the one ending in 5.
    const std::string key = "LegacyExpressionControlledPmi_string" + std::to_string(exclusion);
    const UString title = Localize("PersistentDlgTitle", "Suppress PMI Object", "UICompSuppressPMI::Suppress");
    // Any result but UIFW_RESULT_okay counts as a no, which leaves the tie alone and costs the PMI
    // its place in the selection.
    return MT_user_controlled_message(key.c_str(), boxType, title, question, true, MT_buttons::yesAndNo)
        == UIFW_RESULT_okay;
}

}

void UICompSuppressPMI::init(OM::MethodicObject* object)
{
    Base::init(object);
    // The builder has to be set before create_tree, which is handed what ask_builder() returns.
    SetBuilder(StartBuilder(&JA::PmiManager::CreateSuppressPMIBuilder, NULL_TAG, "Create SuppressPMIBuilder failed"));
    create_tree(ask_builder(), object);
}

void UICompSuppressPMI::set_default_configuration()
{
    set_title(Localize("DialogTitle", "Suppress PMI Object"));
    m_selectPMIGroup->set_members({ m_selectPMIObjects });
    SetStringProperty(m_selectPMIGroup, "Title", Localize("group0_Title", "PMI"));
    SEL_enable_filter_triples(m_selectPMIObjects->ask_filter(), s_kinds, true);
    m_selectPMIObjects->set_many(true);
    m_selectPMIObjects->SetStepStatus(UIFW_STEP_required);
    m_selectPMIObjects->set_scope(SEL_scope_drafting);
    m_selectPMIObjects->set_cue(Localize("SuppressPMICue", "Select PMI to suppress"));
    SetLogicalProperty(m_selectPMIObjects, "Group", false);

    m_suppressionGroup->set_members({ m_suppressionMethod, m_selectExpression });
    SetStringProperty(m_suppressionGroup, "Title", Localize("group_Title", "Suppression"));
    std::vector<UString> labels, tooltips;
    // One loop fills both lists, so that a label and its tooltip share the same index.
    for (const Method& method : s_methods) {
        labels.push_back(Localize(method.key, method.label));
        tooltips.push_back(Localize(method.tooltipKey, method.tooltip));
    }
    m_suppressionMethod->set_titles(labels);
    m_suppressionMethod->set_item_tooltips(tooltips);
    SetStringProperty(m_suppressionMethod, "Title", Localize("suppressionMethod_Title", "Method"));
    SetLogicalProperty(m_suppressionMethod, "ReadWrite", true);

    SetStringProperty(m_selectExpression, "Title", Localize("selectExpression_Title", "Choose Expression"));
    // Only a starting value: dialog_post_constructor and update set the visibility again to suit
    // the method.
    SetLogicalProperty(m_selectExpression, "Visibility", true);
    SetLogicalProperty(m_selectExpression, "Group", false);
    SetEnumProperty(m_selectExpression, "ExpressionTypeIndex", 0);
    SetEnumProperty(m_selectExpression, "ExpressionSortType", 2);
}

void UICompSuppressPMI::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    // Comes after the base call, so that manual wins over any method that the customer defaults
    // may have set.
    m_suppressionMethod->set_value(SuppressPMIBuilder::manual);
}

void UICompSuppressPMI::dialog_post_constructor(DLG_cb_data_s* data)
{
    ERROR_check(data != nullptr, "dialogData != NULL");
    m_selectExpression->set_visibility(NeedsExpression());
    // Covers PMI that is already selected when the dialog comes up; update screens only after a
    // change.
    ScreenSelection();
}

bool UICompSuppressPMI::NeedsExpression() const
{
    return m_suppressionMethod->ask_value() == SuppressPMIBuilder::selectedExpression;
}

// A null object is turned down without asking CanShowMB3Suppress.
void UICompSuppressPMI::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    *accept = object && CanShowMB3Suppress(object);
    // The base gets the same accept last, so it can still change the verdict.
    Base::filter(client, object, accept);
}

OM::UpdateResult UICompSuppressPMI::update()
{
    // Done on each update, since a change of method is what shows or hides the field.
    m_selectExpression->set_visibility(NeedsExpression());
    // One branch at most runs per call, and a changed expression comes before a changed selection.
    if (EXP_expression* expression = m_selectExpression->ask_expression();
        expression && m_selectExpression->HasChanged())
        Journalled<JA::SuppressPMIBuilder>().SetExpression(OM::Cast<SuppressPMIBuilder>(ask_builder()), expression);
    else if (m_selectPMIObjects->HasChanged())
        ScreenSelection();
    return OM::UpdateResult::tellOwner;
}

UIFW_STEP_t UICompSuppressPMI::step_status(UICOMP* step)
{
    // Without this the step would get the base's status even while the method lacks its
    // expression. As soon as one is chosen, or another method is set, the base decides again.
    if (step == m_selectExpression && NeedsExpression() && !m_selectExpression->ask_expression())
        return UIFW_STEP_required;
    return Base::step_status(step);
}

// What an earlier exclusion has dropped is still tested by the later ones, so that the user learns all reasons.
void UICompSuppressPMI::ScreenSelection()
{
    // Taken once, before anything is deselected, and used for the whole loop. A sketch dimension
    // that is stacked on a feature dimension therefore brings two alerts, from entries 1 and 2,
    // and goes to Deselect twice.
    const Stacks stacks = FindStacks(m_selectPMIObjects->flatten());
    for (const Exclusion& exclusion : s_exclusions) {
        const Findings findings = Examine(stacks, exclusion);
        if (findings.excluded.empty())
            continue;
        const UString text = Localize(exclusion.key, exclusion.text, "UICompSuppressPMI->select PMI to Suppress");
        if (exclusion.outcome == Exclusion::refusal) {
            // The user gets one alert per exclusion, however many PMI it hits.
            ask_framework()->alert(text);
            Deselect(findings.excluded);
        } else if (MayBreakLegacyTie(&exclusion - s_exclusions, text)) {
            // Goes over the causes, not the excluded PMI, so members of a stack lose their tie
            // even if they weren't selected. This happens at once and doesn't wait for the dialog
            // to be applied.
            for (const Tag pmi : findings.causes)
                PMI::PmiObject::Find(pmi)->hasLegacyExpression = false;
        } else {
            Deselect(findings.excluded);
        }
    }
}

void UICompSuppressPMI::Deselect(const std::vector<Tag>& pmi)
{
    // Highlighting is taken off pick by pick; the selection block then drops the whole list in one
    // call.
    for (const Tag object : pmi) {
        SEL_selected_object_s pick;
        SEL_initialize_selected_object_full(&pick, object);
        SEL_unhighlight_single(&pick);
    }
    m_selectPMIObjects->remove_multi(pmi);
}

}
