/*
 * Runs one row of the area list: it collects faces, curves and a point, judges whether they make
 * an area, and steers which step is open next. Apart from the seed, a row has a builder as its
 * component, and the test of the curves is left to that builder. Each change and each gain of
 * focus passes through FollowInput, which derives step states and sensitivities afresh from the
 * current selections. The dialog reads the verdict through ContainsValidData and Empty.
 */
#include "pmi/region/PMIUI_UICompArbitraryAreaSeed.h"

#include "common/builder_start.h"
#include "host/dialog/framework.h"
#include "host/geometry/face_areas.h"
#include "host/geometry/face_evaluation.h"
#include "host/geometry/features.h"
#include "host/geometry/shape_tests.h"
#include "host/interfaces/builder_collections.h"
#include "pmi/region/PMIUI_RegionSelections.h"

namespace Quor::PMIUI {

// Start

UICompArbitraryAreaSeed* UICompArbitraryAreaSeedFactory::Create(bool isSeed, PMI::ArbitraryAreaSeedBuilder* area)
{
    auto* row = OM::NewObject<UICompArbitraryAreaSeed>();
    row->InitCreate(isSeed, area);
    return row;
}

void UICompArbitraryAreaSeed::InitCreate(bool isSeed, PMI::ArbitraryAreaSeedBuilder* area)
{
    // Must be set before init, which reads it to decide whether the row makes a builder.
    m_isSeed = isSeed;
    init(area);
    post_init();
}

void UICompArbitraryAreaSeed::init(OM::MethodicObject* area)
{
    Base::init(area);
    // Base::init has to come first, because GetArea reads the component. The second argument of
    // create_tree looks at the parameter, so a row that has just made its own builder still counts
    // as new.
    if (!GetArea() && !m_isSeed)
        set_component(StartBuilder(
            &JA::PmiManager::CreateArbitraryAreaSeedBuilder, NULL_TAG, "Create ArbitraryAreaSeedBuilder failed"));
    create_tree(GetArea(), area != nullptr);
}

void UICompArbitraryAreaSeed::set_default_configuration()
{
    ConfigureRegionSelection(
        *m_selectFace, "Select Face", "Select face for arbitrary region or face to project curves onto");
    SEL_enable_all_faces(m_selectFace->ask_filter(), false);
    AllowFacets(*m_selectFace);

    ConfigureRegionSelection(*m_specifyCurves, "Select Curve", "Select curves to define boundary for arbitrary region");
    SEL_enable_all_wires_and_edges(m_specifyCurves->ask_filter(), false);
    AllowFacets(*m_specifyCurves);

    ConfigureRegionPoint(*m_specifyPoint);
    FollowInput();
}

const char* UICompArbitraryAreaSeed::AskBlockName()
{
    return GetClassId() == ThisClassId ? "ArbitraryAreaSeedBuilder" : Base::AskBlockName();
}

// What the area is

bool UICompArbitraryAreaSeed::Empty() const
{
    return m_selectFace->flatten().empty() && m_specifyCurves->flatten().empty() && !m_specifyPoint->ask_point_tag();
}

bool UICompArbitraryAreaSeed::ContainsValidData(int& code) const
{
    code = FindFault();
    return code == 0;
}

int UICompArbitraryAreaSeed::FindFault() const
{
    // The first fault found wins, so the order matters: outdated faces are told before kinked
    // ones, and both before anything about curves. Faces alone are enough, and so are acceptable
    // curves alone; only faces together with curves also need the point. One face, a good loop and
    // no point thus give seedPointIsMissing.
    const std::vector<Tag> faces = m_selectFace->flatten();
    if (std::ranges::any_of(faces, [](Tag face) { return FEAT_ask_object_status(face) != FEAT_feature::upToDate; }))
        return PMI::featureIsUnusable;
    if (!Annot::Geometry::AreFacesG1Continuous(faces))
        return PMI::facesAreNotSmooth;
    if (m_specifyCurves->flatten().empty())
        return faces.empty() ? PMI::areaIsEmpty : 0;
    if (!HasAcceptableCurves())
        return PMI::curvesBoundNoArea;
    return faces.empty() || m_specifyPoint->ask_point_tag() ? 0 : PMI::seedPointIsMissing;
}

bool UICompArbitraryAreaSeed::HasAcceptableCurves() const
{
    // The seed has no builder and so has no acceptable curves, which also keeps its point step
    // insensitive.
    return GetArea() && GetArea()->CurvesAreAcceptable(m_specifyCurves->flatten());
}

// What the user may do next

void UICompArbitraryAreaSeed::FollowInput()
{
    SetSelectionRequiredStatus();
    SetSpecifyPointSensitivity();
    SetSelectFaceSensitivity();
}

void UICompArbitraryAreaSeed::SetSelectionRequiredStatus()
{
    // Each step is required while the other is empty. With nothing selected both are required; one
    // picked face makes the curves optional but leaves the faces required until a curve is there.
    m_specifyCurves->SetStepStatus(m_selectFace->flatten().empty() ? UIFW_STEP_required : UIFW_STEP_optional);
    m_selectFace->SetStepStatus(m_specifyCurves->flatten().empty() ? UIFW_STEP_required : UIFW_STEP_optional);
}

void UICompArbitraryAreaSeed::SetSpecifyPointSensitivity()
{
    m_specifyPoint->set_sensitivity(!m_selectFace->flatten().empty() && HasAcceptableCurves());
}

// Only curves of one plane can be projected onto faces.
void UICompArbitraryAreaSeed::SetSelectFaceSensitivity()
{
    const std::vector<Tag> curves = m_specifyCurves->flatten();
    const PMI::Region* region = GetArea() ? GetArea()->GetRegion() : nullptr;
    // Without curves the faces are open. With curves they need a common plane, and the region must
    // not be retained; a missing region counts as not retained.
    m_selectFace->set_sensitivity(
        curves.empty() || (CMP_ask_curves_coplanar(curves) && !(region && region->IsRetained())));
}

void UICompArbitraryAreaSeed::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (client == m_specifyCurves.Get()) {
        const bool isToBeProjected = !m_selectFace->flatten().empty();
        // Once faces are selected, a curve must be planar by itself. Whether it shares a plane
        // with the others is tested on the whole set in SetSelectFaceSensitivity.
        if (CONSTRAINT_is_face(object) || (isToBeProjected && !CMP_ask_curves_coplanar({ object })))
            *accept = false;
    }
    Base::filter(client, object, accept);
}

void UICompArbitraryAreaSeed::focus(bool gained)
{
    Base::focus(gained);
    if (!gained)
        return;
    FollowInput();
    // Relies on FollowInput having just renewed the sensitivity of the face step.
    UIFW_ask_uifw()->SetFocus(m_selectFace->ask_sensitivity() ? m_selectFace.Get() : m_specifyCurves.Get());
}

OM::UpdateResult UICompArbitraryAreaSeed::update()
{
    FollowInput();
    return OM::UpdateResult::tellOwner;
}

}
