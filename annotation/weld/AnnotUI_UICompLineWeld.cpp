/*
 * Runs the weld symbol dialog: it lays out the blocks for the origin, leader, both sides, weld
 * line, seams and settings, and keeps them in line with a line weld builder. The builder is set in
 * init before the component tree is made, since the tree depends on it. On opening, the post
 * constructor fits the dialog to the weld's release and to the weld standard; later, update reacts
 * to the blocks that have changed. The standard decides which symbols and leader types are
 * offered, and is looked at again when the style or an inherited weld may have changed it. Typed
 * texts come in by keystroke, apart from update.
 */
#include "annotation/weld/AnnotUI_UICompLineWeld.h"

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/builder_start.h"
#include "common/choices.h"
#include "common/inherit_selection.h"
#include "common/layout_attachments.h"
#include "common/text_fields.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/command.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/welds_and_frame_bars.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;
using namespace WeldOptions;

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompLineWeld" };

// The positions matter: OfferFormOfStandard takes entry 1 as the usual form and entry 2 as that of
// ESKD. The same holds for the staggered welds.
constexpr Choice fieldWelds[] = { { "##05Plain", "weld_leader" }, { "Top Field", "weld_leader_field" },
    { "Top Field/Site", "weld_leader_field_eskd" } };
// SetVisibilityPerStandard addresses these entries by position, so its enumeration must change
// along with the order here. Two entries share an icon but are offered under different standards.
constexpr Choice alongContours[] = { { "", "staggered_symbol_off" }, { "Closed Contour", "weld_allaround" },
    { "Open Contour", "weld_open_contour" }, { "Trilateral Weld", "weld_threeside" },
    { "All Around", "weld_allaround" } };
constexpr Choice idLines[] = { { "##06Plain", "weld_line" }, { "ID Line Above", "weld_line_id_top" },
    { "ID Line Below", "weld_line_id_bottom" }, { "Centered Spot Weld", "weld_line_center_spot" },
    { "Centered Seam Weld", "weld_line_center_seam" }, { "Centered", "weld_type_centered" } };
// The trailing blank keeps the title of the ESKD form different from that of the usual one.
constexpr Choice staggeredWelds[] = { { "No Staggered Symbol", "staggered_symbol_off" },
    { "Staggered Symbol", "staggered_symbol_on" }, { "Staggered Symbol ", "staggered_symbol_eskd_on" } };
constexpr Choice tails[] = { { "", "" }, { "Fork", "tail_fork" }, { "##01Box", "tail_box" } };

template <class Table> void ConfigureIconList(UICOMP_enum& list, const char* title, const Table& choices)
{
    list.set_title(title);
    SetLogicalProperty(&list, "TitleVisibility", false);
    SetLogicalProperty(&list, "IconsOnly", true);
    SetChoices(list, choices);
}

void ConfigureSeamSelection(UICOMP_selection& selection, const char* bitmap, const char* label)
{
    // Besides the edges of solids, lines, arcs, conics and splines can be picked as a seam.
    SEL_enable_filter_triples(selection.ask_filter(),
        { { RM_solid, RM_edge, RM_any_edge }, { RM_line, RM_any, 0 }, { RM_arc, RM_any, 0 }, { RM_conic, RM_any, 0 },
            { RM_spline, RM_any, 0 } },
        true);
    selection.allow_full_journal(true);
    selection.set_scope(SEL_scope_drafting);
    selection.set_option_mask(SEL_picks_geometry);
    selection.set_snap_mask(SnapToAnyGeometry);
    selection.set_icon(bitmap);
    selection.set_label_string(label);
    selection.SetStepStatus(UIFW_STEP_optional);
    SetBitsProperty(&selection, "ToolbarToggleMask", SnapToUsualPoints);
}

const char* AskSideSeamCue(std::size_t edges)
{
    if (edges == 0)
        return "Select the first edge for the side seam";
    return edges == 1 ? "Select the second edge for the side seam" : "Deselect edge(s) to allow for new selections";
}

// Of a list that has the same symbol twice: as ESKD draws it, and as the others do.
void OfferFormOfStandard(UICOMP_enum& list, bool isEskd)
{
    constexpr int usualForm = 1, eskdForm = 2;
    list.set_enum_visibility(usualForm, !isEskd);
    list.set_enum_visibility(eskdForm, isEskd);
    // Value 0, without a symbol, is common to all standards and stays. Any other value moves to
    // the form still visible: on leaving ESKD, 2 becomes 1.
    if (list.ask_value() != 0)
        list.set_value(isEskd ? eskdForm : usualForm);
}

// Theirs take the place of the leader that goes all around.
bool HasAlongContourSymbols(int standard) { return standard == ANN_GBL_ESKD || standard == ANN_GBL_GB; }

}

// Start

void UICompLineWeld::init(OM::MethodicObject* weld)
{
    Base::init(weld);
    // Must come before create_tree, which takes the builder and may call create_child_component,
    // where the builder is asked for its foreshortening symbol.
    SetBuilder(CreateBuilderForUI(OM_ask_object_tag(weld)));
    create_tree(ask_builder(), weld != nullptr);
    // What follows depends on the release of an existing weld.
    if (!weld)
        return;
    const bool hasResizableStubs = GetWeldBuilder()->AskRelease() >= Annot::withResizableStubs;
    // Welds from before resizable stubs keep stubs of a fixed size, and their leader's
    // perpendicular setting is left alone.
    m_leader->SetStubResizeAllowed(hasResizableStubs);
    if (hasResizableStubs)
        m_leader->SetIsAllowPerpendicular(false);
}

JAX_BASE_BUILDER* UICompLineWeld::CreateBuilderForUI(Tag weld)
{
    return StartBuilder(&JA::WeldCollection::CreateLineWeldBuilder, weld, "Create LineWeld builder failed");
}

UICOMP* UICompLineWeld::create_child_component(const OM::AttributeId& key)
{
    // The block is made only if the builder has a foreshortening symbol to go with it.
    if (key == m_foreshorteningSymbolAttId && !GetWeldBuilder()->GetForeshorteningSymbol())
        return nullptr;
    return Base::create_child_component(key);
}

void UICompLineWeld::SetForeshorteningSymbol(UICompForeshorteningSymbol* block) { m_foreshorteningSymbol = block; }

ANN_GBL_weld_symbol_standard_t UICompLineWeld::GetWeldStandardFromSymbolStyle()
{
    // The global setting stands in as long as there is no builder.
    return GetWeldBuilder() ? GetWeldBuilder()->GetWeldStandard() : ANN_GBL_ask_weld_symbol_std();
}

void UICompLineWeld::set_default_configuration()
{
    ask_ui_options()->Set(UIFW_options::keepsLayout, false);
    set_title("Weld Symbol");
    Base::set_default_configuration();
    m_style->SetSettingsTitle(Localize(
        "WeldSymbolSettingsTitle", "Weld Symbol Settings", "Drafting:Insert->Annotation->Weld Symbol->MB3->Settings"));

    m_originGroup->set_members({ m_origin });
    m_originGroup->set_title("##37Origin");
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredOnDrawing);
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);
    SetLogicalProperty(m_origin, "HasAnchor", false);
    m_leaderGroup->set_members({ m_leader });
    m_leaderGroup->set_title("Leader");

    // The other side gets the top configuration and the arrow side the bottom one, with the weld
    // line set up between them.
    ConfigureSide(*m_otherSideGroup, "Other Side", *m_otherSideWeldData);
    m_otherSideWeldData->SetTopDefaultConfiguration();
    SetWeldLineDefaultConfiguration();
    ConfigureSide(*m_arrowSideGroup, "Arrow Side", *m_arrowSideWeldData);
    m_arrowSideWeldData->SetBottomDefaultConfiguration();
    SetSeamDefaultConfiguration();

    const auto localize = [](const char* key, const char* text) {
        return Localize(key, text, "Drafting:Annotation->Weld Symbol");
    };
    ConfigureInheritSelection(*m_inheritGroup, *m_inherit,
        { "##22Inherit", localize("inheritCue", "Select weld symbol to inherit from").utf8_str(),
            localize("inheritLabel", "Select Weld Symbol").utf8_str(),
            localize("inheritToolTip", "Weld Symbol to Inherit from").utf8_str(), { { RM_annotation, RM_label, 0 } } });
    SetSettingsDefaultConfiguration();
    // Set at the end, when all the groups above have their members and titles.
    ask_ui_options()->Set(UIFW_options::weldConfigured, true);
}

void UICompLineWeld::ConfigureSide(UICOMP_group& group, const char* title, UICompLineWeldData& side)
{
    group.set_members({ &side });
    group.set_title(title);
    // Each text of the side reports its keys to OnKeystroke, which recognises such a field by its
    // parent.
    for (UICOMP_string* field : side.GetTextFields())
        field->SetKeystrokeObserver(this);
}

void UICompLineWeld::SetWeldLineDefaultConfiguration()
{
    const std::vector<UICOMP*> row { m_fieldWeld, m_weldAlongContour, m_idLine, m_staggeredWeld, m_tail, m_reference,
        m_referenceEditor };
    m_weldLineGroup->set_members(row);
    m_weldLineGroup->set_title("Weld Line");
    // Chains each control to the one before it, starting with the second. SetVisibilityPerStandard
    // later moves the ID line to another neighbour when the contour list is hidden.
    for (std::size_t i = 1; i < row.size(); i++)
        SetDialogLayoutAttachments(row[i], nullptr, row[i - 1]);

    ConfigureIconList(*m_fieldWeld, "Field Weld", fieldWelds);
    ConfigureIconList(*m_weldAlongContour, "Along Contour", alongContours);
    ConfigureIconList(*m_idLine, "ID Line", idLines);
    ConfigureIconList(*m_staggeredWeld, "Staggered Weld", staggeredWelds);
    ConfigureIconList(*m_tail, "Tail", tails);
    SetLogicalProperty(m_reference, "TitleVisibility", false);
    SetLogicalProperty(m_reference, "IsIti", true);
    m_reference->SetKeystrokeObserver(this);
    ConfigureEditorButton(*m_referenceEditor, "annotationeditor");
    m_referenceEditor->SetTooltipText("Annotation Editor");
}

void UICompLineWeld::SetSeamDefaultConfiguration()
{
    SetLogicalProperty(m_origin, "AnnotationViewSensitivity", true);  // Until a seam is picked
    m_seamGroup->set_members({ m_topSeamGroup, m_sideSeamGroup });
    m_seamGroup->set_title("##01Seam");

    m_topSeamGroup->set_members({ m_topSeamObject, m_flipDirection });
    m_topSeamGroup->set_title("Top Seam");
    ConfigureSeamSelection(*m_topSeamObject, "weld_top_seam", "Select Object");
    m_topSeamObject->set_cue("Select an edge for the top seam");
    m_topSeamObject->SetTooltipText("Top Seam");
    m_topSeamObject->SetAutomaticProgression(true);
    m_flipDirection->set_title("Flip Direction");

    m_sideSeamGroup->set_members({ m_sideSeamObjects, m_flipVertical, m_flipHorizontal });
    m_sideSeamGroup->set_title("Side Seam");
    m_sideSeamGroup->set_group_expanded_state(true);
    ConfigureSeamSelection(*m_sideSeamObjects, "weld_side_seam", "Select Objects");
    // The selection itself sets no limit of two edges; filter and ValidateSideSeamObjects keep it.
    m_sideSeamObjects->set_many(true);
    m_sideSeamObjects->set_cue(AskSideSeamCue(0));
    m_flipVertical->set_title("Flip Vertically");
    m_flipHorizontal->set_title("Flip Horizontally");
}

void UICompLineWeld::SetSettingsDefaultConfiguration()
{
    m_settingsGroup->set_members({ m_style, m_scale, m_spaceFactor });
    m_settingsGroup->set_title("Settings");
    m_scale->set_title("##03Scale");
    m_spaceFactor->set_title("Weld Space Factor");
    for (UICOMP_double* factor : { m_scale.Get(), m_spaceFactor.Get() }) {
        factor->set_lower_limit(0);
        // Together with the limit of 0, this admits only factors greater than zero.
        factor->set_min_inclusive(false);
    }
}

void UICompLineWeld::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    m_leaderGroup->set_group_expanded_state(true);
    SetLogicalProperty(m_leader, "TerminateToScreenPosition", true);
    SetLogicalProperty(m_leader, "ProjectedLeaders", false);
    // Starts with both kinds of leader. SetVisibilityPerStandard sets this mask again for the
    // standard and the release.
    SetBitsProperty(m_leader, "AvailableLeaderTypes", plainLeaders | allAroundLeaders);
    SetEnumProperty(m_origin, "AutoAlignmentDefault", UICompOrigin::Associative);
    // Again, since a dialog that stands on this one may have configured its origin in another way.
    SetLogicalProperty(m_origin, "HasAnchor", false);
    // These groups start closed; the post constructor opens the one for seams again if an edge is
    // lost.
    for (UICOMP_group* group : { m_seamGroup.Get(), m_inheritGroup.Get(), m_settingsGroup.Get() })
        group->set_group_expanded_state(false);
    SetBitsProperty(m_inherit, "ToolbarToggleMask", SnapToUsualPoints);
    m_scale->set_value(1);
    // A new factor starts from the value stored in the work part, while the scale starts at 1.
    m_spaceFactor->set_value(Annot::GetRoot(CONTEXT_ask_work_part())->weldSpaceFactor);
}

void UICompLineWeld::dialog_post_constructor(DLG_cb_data_s* data)
{
    const Annot::Weld* weld = GetEditedWeld();
    // A new weld may start with a remembered reference text, whose custom symbols are taken out.
    // An existing weld keeps its own.
    if (!weld)
        RemoveSymbolToken();
    Base::dialog_post_constructor(data);
    // Scale and space factor exclude each other: the builder tells which of the two is shown.
    m_scale->set_visibility(!GetWeldBuilder()->HasSpaceFactor());
    m_spaceFactor->set_visibility(GetWeldBuilder()->HasSpaceFactor());
    if (weld)
        ConfigureForRelease(*weld);
    // Asked after the checks in ConfigureForRelease, which may have removed edges, so the cue fits
    // the edges that are left.
    m_sideSeamObjects->set_cue(AskSideSeamCue(m_sideSeamObjects->ask_picks().size()));

    // Opening a weld never changes it: whatever the rules would correct, the lists show what it holds.
    const Construction opening(weld != nullptr);
    ShowStandard();
    SetSensitivityAll();
    // An existing weld is shown from its builder, while a new one needs its annotation brought up
    // to date with the starting values.
    if (weld)
        refresh_dialog();
    else
        UpdateAnnotation();
    if (HasLostSeamEdge())
        m_seamGroup->set_group_expanded_state(true);
}

UIFW_observer_owner* UICompLineWeld::ask_default_focus()
{
    // A weld that has lost a seam edge starts at the side seam selection, so that the user can
    // pick a replacement.
    return HasLostSeamEdge() ? m_sideSeamObjects : Base::ask_default_focus();
}

void UICompLineWeld::ConfigureForRelease(const Annot::Weld& weld)
{
    const int release = weld.GetBaseRelease();
    for (UICompLineWeldData* side : { m_arrowSideWeldData.Get(), m_otherSideWeldData.Get() })
        side->SetVisibilityPerAlgorithmVersion(release);
    // Only welds with feature symbols can be automatic ones. The message is a warning, and the
    // dialog goes on after it.
    if (release >= Annot::withFeatureSymbols && weld.IsAutomaticWeldSymbol()) {
        const UString warning = Localize("WeldSymbolWarningMessage",
            "Editing the Auto Weld Symbol maybe break the association with weld feature.",
            "Modeling:Insert->Structure Weld->Fabrication PMI");
        ask_framework()->error(this, 0, warning.utf8_str(), false, m_origin);
    }
    // Older welds have no side seam to check.
    if (release >= Annot::withSideSeams)
        ValidateSideSeamObjects();
}

void UICompLineWeld::RemoveSymbolToken()
{
    TEXT_lines_s lines = m_reference->GetUncommittedValue();
    bool hadSymbols = false;
    // The compound assignment calls the function for every line. A short-circuiting "or" would
    // stop at the first line with a symbol and leave those in later lines.
    for (UString& line : lines)
        hadSymbols |= Annot::TextWithSymbolsBuilder::RemoveSymbolToken(line);
    if (hadSymbols)
        m_reference->SetValue(lines);
}

// The standard

void UICompLineWeld::ShowStandard()
{
    const ANN_GBL_weld_symbol_standard_t standard = GetWeldStandardFromSymbolStyle();
    // The first argument tells a side whether it is the other side; both get the same standard.
    for (UICompLineWeldData* side : { m_otherSideWeldData.Get(), m_arrowSideWeldData.Get() })
        side->SetWeldSymbolIconsAndOptionsPerStandard(side == m_otherSideWeldData, standard);
    SetVisibilityPerStandard(GetWeldBuilder()->AskRelease());
}

void UICompLineWeld::FollowStandard()
{
    // Most changes of style leave the standard alone, and then lists and leaders need no work.
    if (GetWeldStandardFromSymbolStyle() == AskShownStandard())
        return;
    ShowStandard();
    // Leaders that go all around are turned into plain ones only on a change of standard. Opening
    // a weld calls ShowStandard alone and so keeps its leaders.
    if (HasAlongContourSymbols(AskShownStandard()))
        m_leader->ReplaceLeaderType(leaderAllAround, leaderPlain);
}

void UICompLineWeld::SetVisibilityPerStandard(int version)
{
    const int standard = AskShownStandard();
    for (const int line : { idLineAbove, idLineBelow })
        m_idLine->set_enum_sensitivity(line, IsIsoFamily(standard));
    // A value that is no longer offered must not stay chosen: an ID line above becomes the plain
    // line once the standard leaves the ISO family.
    if (!IsIsoFamily(standard) && IsOneOf(m_idLine->ask_value(), { idLineAbove, idLineBelow }))
        m_idLine->set_value(plainLine);
    OfferFormOfStandard(*m_staggeredWeld, standard == ANN_GBL_ESKD);
    OfferFormOfStandard(*m_fieldWeld, standard == ANN_GBL_ESKD);

    const bool hasSymbols = HasAlongContourSymbols(standard);
    m_weldAlongContour->set_visibility(hasSymbols);
    // The ID line needs a visible neighbour, so it moves up to the field weld when the contour
    // list is hidden.
    SetDialogLayoutAttachments(m_idLine, nullptr, hasSymbols ? m_weldAlongContour.Get() : m_fieldWeld.Get());
    // The all-around leader is withheld only if the standard has contour symbols and the weld is
    // new enough for compound welds. An older weld under ESKD or GB keeps both kinds. The unary
    // plus gives both branches the same integer type.
    SetBitsProperty(m_leader, "AvailableLeaderTypes",
        hasSymbols && version >= Annot::withCompoundWelds ? +plainLeaders : plainLeaders | allAroundLeaders);

    // The positions in alongContours, where 0 is the entry without a symbol. ESKD gets 1 and 2, GB
    // gets 3 and 4; under other standards the whole list is hidden.
    enum { closedContour = 1, openContour, trilateral, allAround };
    Offer(*m_weldAlongContour, { closedContour, openContour }, standard == ANN_GBL_ESKD);
    Offer(*m_weldAlongContour, { trilateral, allAround }, standard == ANN_GBL_GB);
}

// Reactions

OM::UpdateResult UICompLineWeld::update()
{
    if (m_sideSeamObjects->HasChanged())
        UpdateFromSideSeam();
    if (m_referenceEditor->HasChanged())
        UICompLineWeldData::EditWithAnnotationEditor(m_reference, this);
    if (m_inherit->HasChanged())
        UpdateFromInherit();
    // Comes after inheriting, which can bring in another standard just as a change of style can.
    if (m_style->HasChanged() || m_inherit->HasChanged())
        FollowStandard();
    if (m_leader->HasChanged())
        UpdateFromLeader();
    // Comes after the reactions above, so that sensitivity follows the values they leave behind.
    SetSensitivityAll();
    Base::update();
    return OM::UpdateResult::tellOwner;
}

void UICompLineWeld::UpdateFromSideSeam()
{
    // The check may drop edges, so they are counted after it. Three picked edges become two; if
    // those two have no valid intersection, one is left and the cue asks for the second again.
    ValidateSideSeamObjects();
    const std::size_t edges = m_sideSeamObjects->ask_picks().size();
    m_sideSeamObjects->set_cue(AskSideSeamCue(edges));
    // The dialog moves on by itself only once the pair is complete.
    m_sideSeamObjects->SetAutomaticProgression(edges == 2);
}

// A rectangle may have brought more than two edges.
void UICompLineWeld::ValidateSideSeamObjects()
{
    const std::vector<Tag> edges = m_sideSeamObjects->flatten();
    // Keeps the first two edges: of four, the last two go.
    if (edges.size() > 2)
        m_sideSeamObjects->remove_multi({ edges.begin() + 2, edges.end() });
    // The list was read before the removal, but its first two entries still hold. A single edge
    // has no partner to intersect with and passes unchecked.
    if (edges.size() < 2 || GetWeldBuilder()->AreSideSeamObjectsValid())
        return;
    ask_framework()->error(
        this, 0, "Selected objects do not have a valid intersection point. Select valid objects to create a side seam");
    // The first edge stays, so that only the second has to be picked again.
    m_sideSeamObjects->remove(edges[1]);
}

void UICompLineWeld::UpdateFromInherit()
{
    const std::optional<SEL_selected_object_s> pick = m_inherit->ask_last();
    // The block also counts as changed when nothing is selected any more, and then there is
    // nothing to inherit.
    if (!pick)
        return;
    const Tag source = AskObjectToInherit(*m_inherit);
    // The filter lets in both weld annotations and weld entities, and the builder has a separate
    // call for each.
    if (ANN_WELD_is_weld(source))
        Journalled<JA::LineWeldBuilder>().InheritFromWeldAnnotation(GetWeldBuilder(), source);
    else
        Journalled<JA::LineWeldBuilder>().InheritFromWeldEntity(GetWeldBuilder(), source);
    // The builder has taken over the values of the source, and the blocks have yet to show them.
    refresh_dialog();
    SEL_unhighlight_single(&*pick);
}

void UICompLineWeld::UpdateFromLeader()
{
    const auto* weld = OM::Cast<Annot::Weld>(GetAnnotation());
    // A weld not yet created, or one from before resizable stubs, needs none of this.
    if (!weld || weld->GetBaseRelease() < Annot::withResizableStubs)
        return;
    GetWeldBuilder()->UpdateLeaders(weld->GetTag());
    // The same rule as in init, applied again after the leaders were updated.
    m_leader->SetIsAllowPerpendicular(false);
}

void UICompLineWeld::OnKeystroke(UICOMP* component)
{
    if (!TakeTypedText(component))
        return;
    if (auto* weld = OM::Cast<Annot::Weld>(GetAnnotation()); weld && weld->IsAutomaticWeldSymbol()) {
        // A text typed by hand ends the tie to the weld feature, for data as well as geometry,
        // before the change is reported.
        Journalled<JA::LineWeld>().SetFollowsFeatureData(weld, false);
        Journalled<JA::LineWeld>().SetFollowsFeatureGeometry(weld, false);
    }
    changed(component, UIFW_EVENT_changed);
}

// Whether the builder has got a new text.
bool UICompLineWeld::TakeTypedText(UICOMP* field)
{
    // The reference may have several lines and goes to the builder as a whole; the fields of the
    // sides take the way below.
    if (field == m_reference) {
        Journalled<JA::LineWeldBuilder>().SetReference(GetWeldBuilder(), m_reference->GetUncommittedValue());
        return true;
    }
    auto* line = OM::Cast<UICOMP_string>(field);
    // Only a string field that sits directly in one of the sides is accepted. Any other component
    // counts as no new text.
    if (!line || !OM::Cast<UICompLineWeldData>(line->ask_parent()))
        return false;
    const UString typed = line->GetUncommittedValue();
    // A key that leaves the text as it was is no change. An empty text always goes through, even
    // if the value is empty already.
    if (!typed.empty() && typed == line->ask_value())
        return false;
    line->set_value(typed);
    return true;
}

void UICompLineWeld::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (client == m_sideSeamObjects)
        *accept = *accept && m_sideSeamObjects->ask_picks().size() < 2;
    else if (client == m_inherit)
        *accept = *accept && (WELD_SYM_is_weld_entity(object) || CanInheritFrom<Annot::Weld>(object));
    // The base class comes last and sees the narrowed answer.
    Base::filter(client, object, accept);
}

UIFW_STEP_t UICompLineWeld::step_status(UICOMP* child)
{
    if (child != m_sideSeamObjects)
        return Base::step_status(child);
    const std::size_t edges = m_sideSeamObjects->ask_picks().size();
    // A side seam is optional as a whole but needs two edges. A single edge makes the step
    // required, and none at all leaves it optional.
    return edges == 0 ? UIFW_STEP_optional : edges == 1 ? UIFW_STEP_required : UIFW_STEP_satisfied;
}

}
