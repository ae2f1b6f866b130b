/*
 * Cuts bodies in a view with an extruded, closed planar section. Create makes a builder, filled
 * from the stored settings when a feature is edited; Check tests targets, section, depth and view
 * name, and Commit stores the settings in the feature, making it and if need be its view first.
 * The geometry methods take the plane of the section curves as their frame: row 2 of its axes is
 * the normal, row 0 a direction within the plane.
 */
#include "host/pmi/master_cut.h"

#include "host/annotation/core/glue_builder.h"
#include "host/automation/description.h"
#include "host/display/views.h"
#include "host/geometry/curve_sections.h"
#include "host/geometry/face_areas.h"
#include "host/geometry/planar_curves.h"
#include "host/object_model/schema.h"
#include "host/pmi/section_view.h"
#include "host/pmi/section_view_builder.h"

namespace Quor {

OM_SCHEMA(EXTRUDE_BUILDER, OM::ModelClass);
OM_SCHEMA(MASTER_CUT_feature, OM::ModelClass);
OM_SCHEMA(MASTER_CUT_BUILDER, OM::ModelClass);

namespace {

const JAM::InterfaceRegistrant<JA::FeatureCollection> s_collection;
const JAM::InterfaceRegistrant<JA::MasterCutBuilder> s_interface;
const JAM::CreatorRegistrant s_creator(
    JA::FeatureCollection::interfaceName, "CreateMasterCutBuilder", &MASTER_CUT_BUILDER::Create);

const Headless::Describer<MASTER_CUT_feature> s_describer(
    [](const MASTER_CUT_feature& feature, Headless::Description& text) {
        if (const auto* view = OM::TagToTypedPointer<VIEW_base>(feature.cutView))
            text.Show("cuts the view", view->GetUserName());
    });

Tag s_editedFeature = NULL_TAG;

// Points along the curves, one curve after the other; the checks and limits below work on these
// instead of exact geometry.
std::vector<Math::Point3> AskSamples(const std::vector<Tag>& curves)
{
    std::vector<Math::Point3> points;
    for (const Tag curve : curves)
        std::ranges::copy(Headless::SampleCurve(Headless::PlacedShapeOf(curve)), std::back_inserter(points));
    return points;
}

}

Math::Vector3 EXTRUDE_BUILDER::AskNormal() const
{
    const Math::Vector3 normal = Row(Planar::Frame::OfCurves(m_Section->GetObjects()).axes, 2);
    // The projection compares absolute values but the result keeps its sign. For (0.1, 0, -0.99)
    // it is -0.99, so the normal is turned to (-0.1, 0, 0.99). Thus the direction doesn't depend
    // on which way round the curves give the plane.
    const double largest = std::ranges::max({ normal.x, normal.y, normal.z }, {}, [](double x) { return std::abs(x); });
    return normal * (largest < 0 ? -1.0 : 1.0);
}

MASTER_CUT_BUILDER::MASTER_CUT_BUILDER()
{
    // A new cut starts with the hatch preferences in force; for an edited one Create overwrites
    // them with the stored settings.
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
    // A tag of 0 asks for a new cut. Any other tag must be a master cut feature, or the call fails
    // before a builder is made.
    auto* edited = OM::TagToTypedPointer<MASTER_CUT_feature>(feature);
    if (feature && !edited)
        return Annot::objectIsForeign;
    auto* created = OM::NewObject<MASTER_CUT_BUILDER>();
    if (edited)
        edited->settings.Get()->WriteTo(*created);
    created->SetOwningPart(part);
    created->SetObject(edited);
    *builder = created;
    return 0;
}

Tag MASTER_CUT_BUILDER::GetView() const { return GetFeature() ? Tag(GetFeature()->cutView) : DSS_VIEW_ask_work_view(); }

UString MASTER_CUT_BUILDER::AskDefaultViewName() const { return PMI::AskFreeViewName(ask_owning_part()); }

// The order matters: the test for an empty section comes first because the planarity test takes
// the first sample as its reference. Answers 0 for a usable section, otherwise the code of the
// first failure.
int MASTER_CUT_BUILDER::CheckSection() const
{
    const std::vector<Tag> curves = m_Extrude->GetSection()->GetObjects();
    const double tolerance = Annot::CustomerDefault::GetDraftingDistanceToleranceDefault();
    if (curves.empty())
        return cutterIsEmpty;
    if (!std::ranges::all_of(SC_sort_wireframes(curves, tolerance), &SC_loop::closed))
        return cutterIsOpen;
    const std::vector<Math::Point3> points = AskSamples(curves);
    const Math::Vector3 normal = m_Extrude->AskNormal();
    // Measures how far a sample lies from the plane through the first one. With a tolerance of
    // 0.01, a point 0.02 off that plane fails.
    for (const Math::Point3& point : points)
        if (std::abs(Dot(point - points.front(), normal)) > tolerance)
            return cutterIsNotPlanar;
    return SC_do_curves_cross(curves, tolerance) ? cutterCrossesItself : 0;
}

// Where the loop reaches farthest along an axis of its plane, that axis leads out of it.
std::pair<Math::Point3, Math::Vector3> MASTER_CUT_BUILDER::AskMaterialSide() const
{
    const std::vector<Tag> curves = m_Extrude->GetSection()->GetObjects();
    const Math::Vector3 outward = Row(Planar::Frame::OfCurves(curves).axes, 0);
    // Needs a section with curves, since there is no maximum of no points. For a circle of radius
    // 5 around the zero point and the axis (1, 0, 0), it is (5, 0, 0); the direction is (1, 0, 0)
    // if the outside is kept and (-1, 0, 0) if not.
    const Math::Point3 farthest = std::ranges::max(
        AskSamples(curves), {}, [&](const Math::Point3& point) { return Dot(point - Math::Point3 {}, outward); });
    return { farthest, outward * (GetKeepsOutside() ? 1.0 : -1.0) };
}

void MASTER_CUT_BUILDER::RecalculateLimits()
{
    const std::vector<Tag> curves = m_Extrude->GetSection()->GetObjects();
    const std::vector<Tag> bodies = PMI::AskBodiesOf(m_TargetComponents->GetObjects());
    // Without bodies or curves there is nothing to measure, and the limits stay as they are.
    if (bodies.empty() || curves.empty())
        return;
    const Math::Matrix3 axes = Planar::Frame::OfCurves(curves).axes;
    const PMI::Reach reach = PMI::AskReach(bodies, axes, 2);
    // One sample is enough for the height, as the points of a planar section share it.
    const double height = Dot(AskSamples(curves).front() - Math::Point3 {}, Row(axes, 2));
    const bool runsAlong = Dot(m_Extrude->sweep.Get(), Row(axes, 2)) > 0;
    // Limits count from the section along the sweep. With bodies from 0 to 10 and the section at
    // 4, they are -4 and 6 if the sweep follows the normal; against it, signs and ends swap to -6
    // and 4.
    m_Extrude->SetStart(runsAlong ? reach.low - height : height - reach.high);
    m_Extrude->SetEnd(runsAlong ? reach.high - height : height - reach.low);
}

int MASTER_CUT_BUILDER::Check() const
{
    if (m_TargetComponents->GetObjects().empty())
        return PMI::sectionIsIncomplete;
    if (const int code = CheckSection())
        return code;
    if (m_Extrude->GetStart() == m_Extrude->GetEnd())
        return cutterHasNoDepth;
    // A name is needed just when Commit will make a view: for a new cut that is saved under
    // another name or has no view to go into.
    if (GetFeature() || (!GetUseSaveAs() && GetView()))
        return 0;
    if (GetSaveAsName().empty())
        return PMI::viewNameIsEmpty;
    return VIEW_ask_tag_of_view_name(ask_owning_part(), GetSaveAsName()) ? PMI::viewNameIsUsed : 0;
}

int MASTER_CUT_BUILDER::Commit()
{
    if (const int code = Check())
        return code;
    if (!GetFeature()) {
        const auto* view = OM::TagToTypedPointer<VIEW_base>(GetView());
        auto* feature = OM::NewObject<MASTER_CUT_feature>();
        feature->SetEntityType(RM_feature, 0);
        feature->SetOwningPart(ask_owning_part());
        // Without save-as the cut goes into the existing view. Otherwise a new view is made,
        // turned like the present one, or with a default matrix if there is none.
        feature->cutView = view && !GetUseSaveAs()
            ? view->GetTag()
            : Headless::CreateView(GetSaveAsName(), view ? view->matrix.Get() : Math::Matrix3 {}, ask_owning_part());
        SetObject(feature);
    }
    // A new feature was set as the object above, so there is one in either case. The settings are
    // a constant copy, so later changes to the builder don't reach the feature until the next
    // commit.
    GetFeature()->settings = std::make_shared<const BuilderCopy>(*this);
    return 0;
}

void MASTER_CUT_set_edit_frec(const OM::Object* feature) { s_editedFeature = OM_ask_object_tag(feature); }

Tag MASTER_CUT_ask_edit_frec() { return s_editedFeature; }

bool VIEW_is_canned(Tag view)
{
    constexpr std::string_view names[] { "Top", "Bottom", "Front", "Back", "Left", "Right", "Isometric", "Trimetric" };
    const auto* found = OM::TagToTypedPointer<VIEW_base>(view);
    // The name must match exactly, including case; a tag that is no view gives false.
    return found && std::ranges::count(names, std::string_view(found->GetUserName().utf8_str())) > 0;
}

}
