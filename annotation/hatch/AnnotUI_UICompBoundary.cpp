/*
 * Runs the boundary block of a hatch dialog: it builds and fills the fields, decides what can be
 * picked, and passes changes on to the code that handles them. The framework calls in through the
 * overrides, and update() looks for the field that has changed and starts the matching reaction.
 * The list of sets, the boundary builder and the edited hatch are the state that these methods
 * share. Much of the code depends on a boundary builder, so the setup methods and update() test
 * for one first.
 */
#include "annotation/hatch/AnnotUI_UICompBoundary.h"

#include "host/annotation/hatch/section_hatches.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/display/view_dependency.h"
#include "host/geometry/shape_tests.h"
#include "host/interfaces/hatches_and_sheets.h"
#include "host/part/customer_defaults.h"
#include "host/pmi/section/section_view.h"
#include "host/system/localisation.h"
#include "host/system/settings.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

// The name has to match the one that set_data_from_customer_default asks for.
const System::SettingDefault s_curveRule(System::SettingKind::CustomerDefault, "Drafting_CrosshatchCurveSIRule", 0);

// A lightweight section cuts only the picture of a body, so its faces aren't what the view shows.
bool IsCutBySectionView(Tag face, Tag view)
{
    if (!Drawing::IsViewAnImportedPMILWSVOrDescendant(view))
        return false;
    const Tag sectionView = Drawing::GetParentPMILWSV(view);
    // With no parent section view to ask, the body counts as cut and its face is refused.
    return !sectionView || PMI::IsBodyActuallyCut(ES_solid_ask_parent_body(face), sectionView);
}

// Decides whether a set can take an object. A set made from a point in a region takes no picks. A
// face passes if it belongs to no view and its body isn't cut by the section, and other objects
// are left to CanBound.
bool Accepts(const UICOMP_section& set, Tag object)
{
    const KZUI_selection_s& selection = *set.ask_git()->ask_context();
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(object, type, subtype);
    const Tag ownView = ES_VDG_ask_first_view(object);
    if (set.is_point_in_region())
        return false;
    if (type == RM_solid && subtype == RM_face)
        return !ownView && !IsCutBySectionView(object, selection.view);
    // A rectangle can sweep up curves of neighbouring views, so those that belong to another view
    // than the one picked in are dropped. A single pick on such a curve is still passed to
    // CanBound.
    if (SEL_ask_gesture(&selection) == SEL_rectangle && ownView && ownView != selection.view)
        return false;
    return Annot::HatchUtils::CanBound(object);
}

}

// Life

void UICompBoundary::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    // Without a boundary builder no tree is created, which is why later methods leave early before
    // they touch a field.
    if (!GetBoundaryBuilder())
        return;
    create_tree(builder, true);
}

void UICompBoundary::set_default_configuration()
{
    if (!GetBoundaryBuilder())
        return;
    constexpr const char* skipsIslands =
        "Skips boundaries located inside the outermost detected closed boundary for the current selection.";
    m_selectionType->set_title("Selection Mode");
    SetLogicalProperty(m_selectionType, "TitleVisibility", true);
    m_selectionType->set_titles({ "Boundary Curves", "Point in Region" });
    ConfigureRegionToSearch();
    m_cursorLocation->set_label_string("Specify Interior Location");
    m_ignoreHolesIslands->set_title("Ignore Inner Boundaries");
    m_ignoreHolesIslands->set_state_tooltips(skipsIslands, skipsIslands);
    ConfigureList();
    ConfigureTolerance();
    ConfigureGaps();
    // A hatch that is just being created counts as one without a boundary of its own.
    GetBoundaryBuilder()->SetOwnBoundary(GetEditedHatch() && GetEditedHatch()->HasOwnBoundary());
}

void UICompBoundary::ConfigureList()
{
    constexpr int columnWidth = 50, defaultColumnWidth = 100;
    UI::Comp::SectionList& list = *m_curveBoundaries.Get();
    list.set_title("Boundaries");
    list.SetItemName("Boundary");
    list.SetAllowInferredCurveSelection(false);
    list.SetApparentMode(Drafting::ContextUtils::GetActiveDrawingQuiet() && ANN_GBL_AskXhatchApparentMode());
    list.set_columns({ nat110("Label"), nat110("##06Type") });
    list.set_column_width(0, columnWidth);
    list.set_column_width(1, columnWidth);
    list.set_default_column_width(defaultColumnWidth);
    list.SetHasColumnTitles(true);
    list.set_columns_sortable(false);
    list.delete_available(true);
}

void UICompBoundary::ConfigureTolerance()
{
    // Keeps the tolerance above zero.
    constexpr double leastTolerance = 1e-5;
    m_toleranceGroup->set_title("Tolerance");
    m_toleranceGroup->set_members({ m_distanceTolerance });
    m_toleranceGroup->set_group_expanded_state(false);
    m_distanceTolerance->set_title("Distance Tolerance");
    m_distanceTolerance->set_lower_limit(leastTolerance);
    // Makes the field ask Validate() below about its values.
    m_distanceTolerance->SetValidator(this);
    m_distanceTolerance->SetReadWrite(true);
    m_distanceTolerance->SetTooltipText("Maximum allowable gaps in a valid closed boundary.");
}

void UICompBoundary::set_data_from_customer_default(PART_units)
{
    if (!GetBoundaryBuilder())
        return;
    m_curveBoundaries->SetCurveRule(PMAN_ask_int("Drafting_CrosshatchCurveSIRule"));
    m_distanceTolerance->set_value(Annot::CustomerDefault::GetDraftingDistanceToleranceDefault());
}

void UICompBoundary::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    if (!GetBoundaryBuilder())
        return;
    ask_ui_options()->Set(UIFW_options::hasDefinedSets, m_curveBoundaries->HasDefinedSets());
    if (ask_ui_options()->Is(UIFW_options::resetsCursorLocation))
        m_cursorLocation->SetLocation({});
    if (PicksRegions() || GetEditedHatch())
        AddNewSet();
    if (GetEditedHatch()) {
        m_curveBoundaries->SetScopeOnEachExistingSection(true);
        RecordExcludedText();
    }
    ConfigureDialog(true);
}

// Undo leaves the screen alone, and the rows that it brings back are new ones.
void UICompBoundary::on_undo()
{
    if (!GetBoundaryBuilder())
        return;
    ConfigureDialog(false);
    // CreateGwifs leaves the display alone when there are no gaps, so old marks have to go here.
    // Erased after it, the marks that it has just drawn would be lost.
    DSS_TEMP_erase_temp_display(NULL_TAG);
    CreateGwifs();
    UpdateDisplayObject();
}

KZUI_CB_RESPONSE UICompBoundary::on_cancel(bool)
{
    ann_drf_XhatchDeleteImprintCurves();
    return KZUI_CB_done;
}

// The callback for expanding a view lives as long as the block is in use. Resetting it to nullptr
// ends the registration, so that its lambda doesn't reach this block through a stale pointer
// later.
void UICompBoundary::set_in_use(bool inUse)
{
    constexpr int viewExpanded = 0;
    Base::set_in_use(inUse);
    m_viewExpandCallback.reset(inUse && GetBoundaryBuilder()
            ? CALLBACK_add_function(KZ_REASON_ask_reason_number(viewExpanded), [this](void*) { UpdateOnViewExpand(); })
            : nullptr);
    if (!inUse)
        DestroyDisplayObject();
}

// The section data are deleted before the base tears down the block, while m_sectionData can still
// list them.
void UICompBoundary::cascade_destroy()
{
    for (ANN_HATCH_SectionData* data : m_sectionData.GetRange())
        OM_delete_object(data);
    Base::cascade_destroy();
}

const char* UICompBoundary::AskBlockName()
{
    // A derived class gets the name that its base gives, since the fixed one belongs to this exact
    // class.
    return GetClassId() == ThisClassId ? "BoundaryBuilder" : Base::AskBlockName();
}

Tag UICompBoundary::GetView() { return GetBoundaryBuilder() ? GetBoundaryBuilder()->GetView() : NULL_TAG; }

const ANN_HATCH* UICompBoundary::GetEditedHatch() const
{
    return GetHatchBuilder() ? OM::Cast<ANN_HATCH>(GetHatchBuilder()->AskObject()) : nullptr;
}

// Reactions

OM::UpdateResult UICompBoundary::update()
{
    // Stays in scope for the whole reaction, so that the searches and section changes below run
    // under the version belonging to the edited hatch.
    const KernelithVersionController version(
        Annot::HatchUtils::GetOrvoVersionForKernelithVersionController(OM_ask_object_tag(GetEditedHatch())));
    if (!GetBoundaryBuilder())
        return OM::UpdateResult::tellOwner;
    // Once the last set is gone the view is released. RefusesView would otherwise go on holding
    // the next click to the view of a boundary that no longer exists.
    if (!m_curveBoundaries->HasDefinedSets())
        Journalled<JA::BoundaryBuilder>().SetView(GetBoundaryBuilder(), NULL_TAG);

    // One change is handled per call, and the order of the tests decides which one if several
    // fields report a change.
    if (m_selectionType->HasChanged()) {
        if (!AddNewSet())
            ConfigureSelectionMode();
        ConfigureDialog(true);
    } else if (m_curveBoundaries->HasChanged()) {
        return ProcessBoundaryEvent();
    } else if (m_cursorLocation->HasChanged()) {
        ProcessCursorPickEvent();
    } else if (m_identifyGap->HasChanged()) {
        PopulateGapListFromGapData();
    } else if (m_gapsListBox->HasChanged()) {
        CreateGwifs();
    } else if (m_boundaryPoint1->HasChanged()) {
        // The corner that has changed goes first and the other one second, hence the swapped
        // arguments in the next branch.
        ProcessCornerEvent(*m_boundaryPoint1.Get(), *m_boundaryPoint2.Get());
    } else if (m_boundaryPoint2->HasChanged()) {
        ProcessCornerEvent(*m_boundaryPoint2.Get(), *m_boundaryPoint1.Get());
    } else if (m_distanceTolerance->HasChanged() && !PicksRegions()) {
        TakeTolerance();
    }
    return OM::UpdateResult::tellOwner;
}

void UICompBoundary::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // Narrows the answer for the selected set alone. An object that was refused before stays
    // refused, as Accepts can't turn a false into a true.
    if (const UICOMP_section* set = m_curveBoundaries->GetSelectedSet(); set && client == set)
        *accept = *accept && Accepts(*set, object);
    Base::filter(client, object, accept);
}

// Gaining focus brings the dialog in line with a selected set that has curves. Losing it while
// regions are picked hides the sections and moves the handle to the boundary's view.
void UICompBoundary::focus_notify(OM::Object* object, bool gained)
{
    if (UICOMP_section* selected = m_curveBoundaries->GetSelectedSet(); gained && selected && !selected->is_empty()) {
        FollowSelectedSet(*selected);
    } else if (!gained && PicksRegions()) {
        for (UICOMP_section* set : m_curveBoundaries->GetSets()) {
            UI_SC_section_hide(set->ask_section_tag());
            set->set_inactive_visibility(true);
            set->set_secondary_visibility(true);
        }
        UpdateHandleLocation(GetView());
    }
    Base::focus_notify(object, gained);
}

// The cursor step is satisfied once the selected set has curves. If that set is empty, the step is
// optional as long as another set is defined, and required if there is none.
UIFW_STEP_t UICompBoundary::step_status(UICOMP* child)
{
    const UICOMP_section* set = m_curveBoundaries->GetSelectedSet();
    if (child != m_cursorLocation || !set)
        return Base::step_status(child);
    if (!set->is_empty())
        return UIFW_STEP_satisfied;
    return m_curveBoundaries->HasDefinedSets() ? UIFW_STEP_optional : UIFW_STEP_required;
}

// The builder keeps its tolerance in view units and the field shows sheet units, so the first is
// scaled before they are compared. With 0.01 in the builder and a scale of 2 the least value is
// 0.02: an entry of 0.015 is replaced by 0.02, the user is told, and the answer is false. Without
// defined sets there is nothing to compare with.
bool UICompBoundary::Validate(UICOMP* component)
{
    if (!GetBoundaryBuilder() || component != m_distanceTolerance || !m_curveBoundaries->HasDefinedSets())
        return true;
    const double existing = GetBoundaryBuilder()->GetTolerance() * AskScaleToSheet(GetView());
    if (m_distanceTolerance->ask_uncommitted_value() >= existing - Math::roundingError)
        return true;
    m_distanceTolerance->set_value(existing);
    UIFW_ask_uifw()->message(UString::format(
        nat110("Distance tolerance value is less than the existing section tolerance value %f. \nIt must be either "
               "greater than or equal to the tolerance value used for existing sections."),
        UStringFormatter().Add(existing)));
    return false;
}

}
