/*
 * Cuts bodies in one view with an extruded loop of curves. Create opens a builder, for a feature
 * under edit with a copy of its settings. Commit checks the builder, finds or makes the view,
 * copies the settings to the feature and regenerates it. Regenerate stores what FindCut gives, and
 * IsOutOfDate compares that with a new result. The view functions work on the stored cuts of a
 * view's features, without the one under edit.
 */
#include "host/pmi/section/master_cut.h"

#include "host/annotation/core/glue_builder.h"
#include "host/automation/builder_copy.h"
#include "host/automation/description.h"
#include "host/display/view_bounds.h"
#include "host/display/view_sets.h"
#include "host/display/views.h"
#include "host/geometry/curve_sections.h"
#include "host/geometry/face_areas.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/part_state.h"
#include "host/part/parts.h"
#include "host/pmi/section/section_view.h"
#include "host/pmi/section/section_view_builder.h"
#include "host/system/message_boxes.h"
#include "host/system/reset.h"

namespace Quor {

using namespace Math;

OM_SCHEMA(MASTER_CUT_feature, OM::ModelClass);
OM_SCHEMA(MASTER_CUT_BUILDER, OM::ModelClass);

namespace {

const Headless::Describer<MASTER_CUT_feature> s_describer(
    [](const MASTER_CUT_feature& feature, Headless::Description& text) {
        if (const auto* view = OM::TagToTypedPointer<VIEW_base>(feature.cutView))
            text.Show("cuts the view", view->GetUserName());
        const auto [start, end] = feature.settings->GetExtrude()->GetLimits()->AskValues();
        text.Show("limits", std::array { start, end });
        text.Add("bodies", feature.cut->bodies);
        text.Add("cutter", feature.cut->cutter);
        text.AddPart("settings", feature.settings);
    });

System::SessionState<Tag> s_editedFeature;

std::vector<Point3> AskSamples(const std::vector<Headless::Shape>& curves)
{
    std::vector<Point3> places;
    for (const Headless::Shape& curve : curves)
        std::ranges::copy(Headless::SampleCurve(curve), std::back_inserter(places));
    return places;
}

// Without the one under edit.
std::vector<MASTER_CUT_feature*> AskShownFeatures(Tag view)
{
    auto features = OM::AskObjectsOfPart<MASTER_CUT_feature>(PART_ask_part_of_object(view));
    std::erase_if(features, [=](const MASTER_CUT_feature* feature) {
        return feature->cutView != view || feature->GetTag() == *s_editedFeature;
    });
    return features;
}

// The component itself and those inside it; nothing for a body.
std::vector<Tag> AskPartsShownBy(Tag target)
{
    if (!OCC_is_part_occurrence(target))
        return {};
    std::vector parts { OCC_ask_part_of_part_occ(target) };
    // A part used by several components is listed as often; OutputOutOfDateData gathers the
    // results in a set.
    for (const Tag inner : Headless::AllComponentsOf(parts.front()))
        parts.push_back(OCC_ask_part_of_part_occ(inner));
    return parts;
}

}

// The builder

MASTER_CUT_BUILDER::MASTER_CUT_BUILDER()
{
    const ANN_hatch_fill_preferences_s hatch = ANN_GBL_ask_hatch_fill_preferences();
    m_TargetComponents = OM::NewObject<SELECT_OBJECT_LIST>();
    m_Extrude = OM::NewObject<EXTRUDE_BUILDER>();
    m_KeepsOutside = true;
    m_HatchDistance = hatch.distance;
    m_HatchAngle = hatch.angle;
}

int MASTER_CUT_BUILDER::Create(Tag part, Tag feature, JAX_BASE_BUILDER** builder)
{
    *builder = nullptr;
    auto* edited = OM::TagToTypedPointer<MASTER_CUT_feature>(feature);
    // A tag that is no such feature, or one from another part, is refused, and the caller's
    // pointer stays null. A feature of 0 asks for a new cut.
    if (feature && (!edited || edited->GetOwningPart() != part))
        return Annot::objectIsForeign;
    auto* created = OM::NewObject<MASTER_CUT_BUILDER>();
    created->SetOwningPart(part);
    if (edited) {
        // Edits go to a copy, so the feature keeps its settings until Commit.
        BuilderCopy(*edited->settings).WriteTo(*created);
        created->SetObject(edited);
        created->SetUseSaveAs(!edited->cutView);  // A view that was deleted is made again
    }
    *builder = created;
    return 0;
}

MASTER_CUT_feature* MASTER_CUT_BUILDER::AskEditedFeatureRecord() const
{
    return OM::Cast<MASTER_CUT_feature>(AskObject());
}

Tag MASTER_CUT_BUILDER::AskView() const
{
    const Tag view = IsEditing() ? AskEditedFeatureRecord()->cutView.Get() : DSS_VIEW_ask_work_view();
    return VIEW_is_modeling_type(view) && PART_ask_part_of_object(view) == ask_owning_part() ? view : NULL_TAG;
}

UString MASTER_CUT_BUILDER::AskDefaultViewName() const
{
    // NeedsNewView is true whenever AskView gives 0, so the other branch has a view to ask.
    return NeedsNewView() ? PMI::AskFreeViewName(ask_owning_part())
                          : OM::TagToTypedPointer<VIEW_base>(AskView())->GetUserName();
}

int MASTER_CUT_BUILDER::CheckSection() const
{
    const std::vector<Tag> curves = m_Extrude->GetSection()->GetObjects();
    const double tolerance = Annot::CustomerDefault::GetDraftingDistanceToleranceDefault();
    if (curves.empty())
        return cutterIsEmpty;
    // Fewer curves than selected objects, such as 3 for 4, means that not every object gave one,
    // and this counts as open. So does a single open loop among closed ones.
    if (m_Extrude->AskCurves().size() < curves.size()
        || !std::ranges::all_of(SC_sort_wireframes(curves, tolerance), &SC_loop::closed))
        return cutterIsOpen;
    if (!Headless::FindCommonNormal(m_Extrude->AskCurves()))
        return cutterIsNotPlanar;
    return SC_do_curves_cross(curves, tolerance) ? cutterCrossesItself : 0;
}

// Where the loop reaches farthest along an axis of its plane, that axis leads out of it.
std::pair<Point3, Vector3> MASTER_CUT_BUILDER::AskMaterialSide() const
{
    const std::vector<Headless::Shape> loop = m_Extrude->AskCurves();
    // The normal must exist, or value() throws; call this only after CheckSection has given 0.
    const Vector3 outward = Row(UprightOrientation(Headless::FindCommonNormal(loop).value()), 0);
    const auto reach = [&](const Point3& place) { return Dot(place - Point3 {}, outward); };
    // If the samples lie between 0 and 40 along the outward axis, one at 40 is the point. The
    // direction is outward when the outside is kept, and reversed when the inside is.
    return { std::ranges::max(AskSamples(loop), {}, reach), GetKeepsOutside() ? outward : -outward };
}

LIMITS_BUILDER::Values MASTER_CUT_BUILDER::ComputeLimits(const EXTRUDE_BUILDER::Cutter& cutter) const
{
    const std::vector<Tag> bodies = MASTER_CUT_explode_target_list(m_TargetComponents->GetObjects());
    if (bodies.empty())
        return m_Extrude->GetLimits()->AskValues();
    const PMI::Reach reach = PMI::AskReach(bodies, UprightOrientation(cutter.normal), 2);
    const double height = Dot(cutter.origin - Point3 {}, cutter.normal), rise = Dot(cutter.sweep, cutter.normal);
    // Limits count in lengths of the sweep, measured along the normal. With the origin at height
    // 10, a rise of 1 and bodies from -5 to 30, they are -15 and 20. A rise of -1 gives 15 and
    // -20, which the last line puts in order. The sweep must leave the plane, as the rise is the
    // divisor.
    const double toLow = (reach.low - height) / rise, toHigh = (reach.high - height) / rise;
    return { std::min(toLow, toHigh), std::max(toLow, toHigh) };
}

void MASTER_CUT_BUILDER::RecalculateLimits()
{
    if (const std::optional<EXTRUDE_BUILDER::Cutter> cutter = m_Extrude->GetCutterObject())
        m_Extrude->GetLimits()->SetValues(ComputeLimits(*cutter));
}

bool MASTER_CUT_BUILDER::NeedsNewView() const
{
    const Tag view = AskView();
    // An edit stays in the feature's view while that exists. A new cut never goes into a canned
    // view or a member of a view set, even when UseSaveAs is off.
    return !view || (!IsEditing() && (GetUseSaveAs() || VIEW_is_canned(view) || VIEW_is_member_of_view_set(view)));
}

int MASTER_CUT_BUILDER::Check() const
{
    if (m_TargetComponents->GetObjects().empty())
        return PMI::sectionIsIncomplete;
    if (const int code = CheckSection())
        return code;
    // Asked after the section, so that bad curves are reported as such and not as a lack of depth.
    if (m_Extrude->AskOutline().empty())
        return cutterHasNoDepth;
    return NeedsNewView() ? PMI::CheckViewName(ask_owning_part(), GetSaveAsName()) : 0;
}

// It looks at the model as the view from which it is saved.
Tag MASTER_CUT_BUILDER::CreateView() const
{
    Matrix3 axes;
    VIEW_ask_matrix(AskView(), axes);
    const Tag view = Headless::CreateView(GetSaveAsName(), axes, ask_owning_part());
    // When there was no usable view to start from, the work view is left as it is.
    if (AskView())
        UI_VIEW_change_to_work_view(view);
    return view;
}

int MASTER_CUT_BUILDER::Commit()
{
    if (const int code = Check())
        return code;
    // This must come before SetObject. From then on IsEditing is true, and AskView would ask the
    // new feature, which has no view yet.
    const Tag view = NeedsNewView() ? CreateView() : AskView();
    MASTER_CUT_feature* feature = AskEditedFeatureRecord();
    if (!feature) {
        feature = OM::NewObject<MASTER_CUT_feature>();
        feature->SetEntityType(RM_feature, 0);
        feature->SetOwningPart(ask_owning_part());
        feature->settings = OM::NewObject<MASTER_CUT_BUILDER>();
        // A second Commit of this builder now changes the same feature instead of adding another.
        SetObject(feature);
    }
    feature->cutView = view;
    BuilderCopy(*this).WriteTo(*feature->settings);
    // The stored settings describe the cut as made: the view exists now, and its actual name is
    // kept. The builder's own values don't change.
    feature->settings->SetUseSaveAs(false);
    feature->settings->SetSaveAsName(OM::TagToTypedPointer<VIEW_base>(view)->GetUserName());
    feature->Regenerate();
    return 0;
}

// The feature

MasterCut MASTER_CUT_feature::FindCut() const
{
    MasterCut found;
    // An invalid section leaves the cutter empty, and then bodies and boxes stay empty too.
    if (settings->CheckSection() == 0)
        found.cutter = AskSamples(settings->GetExtrude()->AskOutline());
    if (!found.cutter.empty())
        found.bodies = MASTER_CUT_explode_target_list(settings->GetTargetComponents()->GetObjects());
    // Each box has the index of its body. A body whose bounds change gives another box, which
    // IsOutOfDate notices.
    for (const Tag body : found.bodies)
        DSS_FIT_ask_fast_fit_model_bounds({ body }, 0, 1.0, found.boxes.emplace_back());
    return found;
}

void MASTER_CUT_feature::Regenerate()
{
    cut = FindCut();
    status = cut->cutter.empty() ? failed : upToDate;
}

std::vector<Tag> MASTER_CUT_explode_target_list(const std::vector<Tag>& targets)
{
    std::vector<Tag> bodies = PMI::AskBodiesOf(targets);
    std::erase_if(bodies, [](Tag body) {
        // A body without a parent component stays; those under a component that isn't loaded are
        // dropped.
        const Tag component = OCC_ask_parent_part_occ(body);
        return component && !OCC_is_part_of_part_occ_loaded(component);
    });
    return bodies;
}

void MASTER_CUT_set_edit_frec(const OM::Object* feature) { *s_editedFeature = OM_ask_object_tag(feature); }

// Its view

Tag VIEW_ask_cut_view_of_object(Tag feature)
{
    const auto* found = OM::TagToTypedPointer<MASTER_CUT_feature>(feature);
    return found ? found->cutView.Get() : NULL_TAG;
}

std::vector<Tag> VIEW_ask_cut_bodies(Tag view)
{
    // The set lists a body once, even if several features cut it.
    std::set<Tag> bodies;
    for (const MASTER_CUT_feature* feature : AskShownFeatures(view))
        bodies.insert(feature->cut->bodies.begin(), feature->cut->bodies.end());
    // Stored cuts can name bodies that have gone since the last regeneration.
    std::erase_if(bodies, [](Tag body) { return !TAG_ask_pointer_of_tag(body); });
    return { bodies.begin(), bodies.end() };
}

void VIEW_regen_cut(Tag view)
{
    for (MASTER_CUT_feature* feature : AskShownFeatures(view))
        feature->Regenerate();
}

void PMIUI::CutView::OutputOutOfDateData(Tag cutView)
{
    TEXT_lines_s lines;
    std::set<Tag> parts;
    int number = 0;
    for (const MASTER_CUT_feature* feature : AskShownFeatures(cutView)) {
        // Cuts that are up to date count too, so if only the second one is stale the message says
        // "Cut 2".
        number++;
        // The status is needed besides the comparison: while the section stays invalid, a new
        // result is as empty as the stored one, and the two are equal.
        if (feature->status == FEAT_feature::failed || feature->IsOutOfDate())
            lines.push_back(STR_format("Cut %d no longer fits the model.", number));
        // The targets are asked directly, because the stored bodies already leave out components
        // that aren't loaded.
        for (const Tag target : feature->settings->GetTargetComponents()->GetObjects())
            std::ranges::copy(AskPartsShownBy(target), std::inserter(parts, parts.end()));
    }
    for (const Tag part : parts)
        if (!PART_is_loaded(part))
            lines.push_back(STR_format("%s is not loaded, and so not cut.", PART_ask_filename_of_part(part).c_str()));
    if (!lines.empty())
        mtInformationDialog("Out-of-Date Section View Data", lines);
}

}
