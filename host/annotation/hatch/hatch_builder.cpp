/*
 * Creates and edits hatches through a builder that gathers boundary, look and excluded annotations
 * and writes them to the hatch on commit. For an existing hatch, Edit first fills the builder,
 * making new sections from the stored boundaries. Commit validates, creates the hatch if there is
 * none, writes the parts in turn, clears unused imprint curves and runs the model update. Curve
 * directions travel beside the sections, keyed by section tag, and join the boundaries again when
 * these are written.
 */
#include "host/annotation/hatch/hatch_builder.h"

#include "host/annotation/hatch/boundary_search.h"
#include "host/automation/interface_registry.h"
#include "host/display/highlighting.h"
#include "host/display/views.h"
#include "host/geometry/planar_curves.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"

namespace Quor {

OM_SCHEMA(ANN_HATCH_SectionData, OM::ModelClass);

ANN_HATCH_SectionData* ANN_HATCH_SectionDataFactory::Create(Tag section)
{
    auto* data = OM::NewObject<ANN_HATCH_SectionData>();
    data->section = section;
    return data;
}

}

namespace Quor::Annot {

OM_SCHEMA(BoundaryBuilder, OM::ModelClass);
OM_SCHEMA(HatchBuilder, OM::ModelClass);

namespace {

// False for curves that lie on each other.
bool EnclosesArea(const SC_loop& loop) { return loop.closed && SC_ask_loop_area(loop) > Planar::resolution; }

int CreateHatchBuilder(Tag part, Tag edited, JAX_BASE_BUILDER** created)
{
    // A tag that is no hatch leads to a builder for a new one. The owning part must be set before
    // Edit, which makes its sections in that part; for an existing hatch its own part wins over
    // the one passed in.
    auto* builder = OM::NewObject<HatchBuilder>();
    auto* hatch = OM::TagToTypedPointer<ANN_HATCH>(edited);
    builder->SetOwningPart(hatch ? hatch->GetOwningPart() : part);
    if (hatch)
        builder->Edit(*hatch);
    *created = builder;
    return 0;
}

const JAM::CreatorRegistrant s_create(
    "OrvoOpen.Annotations.HatchCollection", "CreateHatchBuilder", &CreateHatchBuilder);

}

BoundaryBuilder::BoundaryBuilder()
{
    // Declared by hand, because the getter answers no view once the stored one is gone.
    DeclareProperty<&BoundaryBuilder::GetView, &BoundaryBuilder::SetView>("View");
    m_SelectionType = pointInRegion;
    m_CurveBoundaries = OM::NewObject<OBJECT_LIST>();
    m_DistanceTolerance = CustomerDefault::GetDraftingDistanceToleranceDefault();
}

std::vector<SC_section*> BoundaryBuilder::GetSections() const
{
    std::vector<SC_section*> sections;
    for (int i = 0; i < m_CurveBoundaries->GetCount(); i++)
        if (auto* section = OM::Cast<SC_section>(m_CurveBoundaries->GetNth(i)); section && !section->IsEmpty())
            sections.push_back(section);
    return sections;
}

double BoundaryBuilder::GetTolerance() const
{
    const std::vector<SC_section*> sections = GetSections();
    // The loosest section decides: tolerances of 0.01 and 0.5 give 0.5.
    const auto toleranceOf = [](const SC_section* section) { return section->tolerance.Get(); };
    return sections.empty() ? m_DistanceTolerance.Get() : toleranceOf(std::ranges::max(sections, {}, toleranceOf));
}

void BoundaryBuilder::validate()
{
    const std::vector<SC_section*> sections = GetSections();
    if (sections.empty())
        ERROR_raise(noClosedBoundary);
    if (HasLostView())
        ERROR_raise(boundaryViewIsGone);
    for (const SC_section* section : sections) {
        const std::vector<SC_loop> loops = section->AskLoops();
        // Each loop must be closed, but one that encloses area is enough, so flat loops may lie
        // beside it. A section without loops fails on the second condition.
        if (!std::ranges::all_of(loops, &SC_loop::closed) || std::ranges::none_of(loops, EnclosesArea))
            ERROR_raise(noClosedBoundary);
        // Curves are compared within their section only; two sections may overlap.
        if (SC_do_curves_cross(section->AskOutputCurves(), section->tolerance))
            ERROR_raise(boundaryCrossesItself);
    }
}

HatchBuilder::HatchBuilder()
{
    m_Boundary = OM::NewObject<BoundaryBuilder>();
    m_HatchFillSettings = OM::NewObject<HatchFillSettingsBuilder>();
    m_AnnotationToExclude = OM::NewObject<SELECT_OBJECT_LIST>();
    m_AutomaticallyExcludeText = true;
}

void HatchBuilder::Edit(ANN_HATCH& hatch)
{
    SetObject(&hatch);
    SetHatchKind(hatch.GetEntitySubtype() == RM_crosshatch ? crosshatch : areaFill);
    m_HatchFillSettings->SetPreferences(hatch.look);
    m_AutomaticallyExcludeText = hatch.options->excludesText;
    m_Boundary->SetSelectionType(hatch.options->selectionType);
    m_Boundary->SetDistanceTolerance(hatch.options->distanceTolerance);
    m_Boundary->SetIgnoreHolesIslands(hatch.options->ignoresInnerBoundaries);
    m_Boundary->SetView(HatchUtils::GetHatchView(hatch.GetTag()));
    // OwnBoundary isn't set here, so a commit leaves the stored boundaries alone until it is. The
    // recorded tags let RecordsSection tell these sections from ones added later.
    for (const HatchBoundary& boundary : hatch.GetBoundaries()) {
        SC_section* section = boundary.MakeSection(ask_owning_part());
        m_Boundary->GetCurveBoundaries()->Append(section);
        m_editedSections.Edit().insert(section->GetTag());
        m_directions.Edit().Edit()[section->GetTag()] = boundary.directions;
    }
    std::vector<Tag> excluded;
    for (const auto& [annotation, margin] : hatch.GetIslands()) {
        excluded.push_back(annotation);
        SetMarginPercent(annotation, margin);
    }
    m_AnnotationToExclude->SetObjects(excluded);
}

std::optional<double> HatchBuilder::GetMarginPercent(Tag annotation) const
{
    const auto margin = m_margins->find(annotation);
    return margin == m_margins->end() ? std::nullopt : std::optional(margin->second);
}

void HatchBuilder::AddSectionCurveDirections(Tag section, Tag curve, const std::vector<int>& directions)
{
    // The entry is made even for curve 0, which leaves the section with an empty map. Other curves
    // are inserted at their sorted place, once for each way, as the binary search relies on that
    // order.
    CurveDirectionMap& ofSection = m_directions.Edit().Edit()[section];
    for (const int way : directions)
        if (const CurveDirection added { curve, way }; curve && !std::ranges::binary_search(ofSection, added))
            ofSection.insert(std::ranges::lower_bound(ofSection, added), added);
}

int HatchBuilder::Commit()
{
    // Validation comes before anything is created, so a refused commit leaves no new hatch behind.
    // Its error becomes the return code; errors raised further down are not caught here.
    try {
        validate();
    } catch (const Error::Exception& error) {
        return error.askCode();
    }
    auto* hatch = OM::Cast<ANN_HATCH>(AskObject());
    const bool isNew = !hatch;
    if (isNew)
        SetObject(hatch = ANN_HATCH::Create(ask_owning_part()));
    // An edit that doesn't touch the boundary skips this step, which also leaves the stored
    // options as they were. Islands and look are written on each commit.
    if (isNew || m_Boundary->GetOwnBoundary())
        WriteBoundaries(*hatch);
    WriteIslands(*hatch);
    WriteLook(*hatch);
    if (m_Changed)
        DSS_REGEN_regen_object(hatch->GetTag());
    // Has to follow the writing of the boundaries; curves held by sections survive it. The update
    // comes last, so that it sees the finished hatch.
    ann_drf_XhatchDeleteImprintCurves();
    return UPDATE_do_update_no_message();
}

void HatchBuilder::WriteBoundaries(ANN_HATCH& hatch) const
{
    const std::map<Tag, CurveDirectionMap>& directions = m_directions->Get();
    std::vector<HatchBoundary> boundaries;
    for (const SC_section* section : m_Boundary->GetSections()) {
        HatchBoundary& boundary = boundaries.emplace_back(HatchBoundary::Of(*section));
        if (const auto found = directions.find(section->GetTag()); found != directions.end())
            boundary.directions = found->second;
    }
    // A builder that was never given a view falls back to the work view.
    hatch.SetBoundaries(
        std::move(boundaries), m_Boundary->GetView() ? m_Boundary->GetView() : DSS_VIEW_ask_work_view());
    hatch.options = { m_Boundary->GetSelectionType(), m_Boundary->GetDistanceTolerance(),
        m_Boundary->GetIgnoreHolesIslands(), m_AutomaticallyExcludeText };
}

void HatchBuilder::WriteIslands(ANN_HATCH& hatch) const
{
    ANN_HATCH::Islands islands;
    // A margin stored for the annotation wins, even if it is 0; the preference fills in only where
    // none is stored.
    for (const Tag annotation : m_AnnotationToExclude->GetObjects())
        islands.emplace_back(annotation, GetMarginPercent(annotation).value_or(ANN_GBL_AskXhatchMargin()));
    hatch.SetIslands(std::move(islands));
}

void HatchBuilder::WriteLook(ANN_HATCH& hatch) const
{
    const HatchFillSettingsBuilder& settings = *m_HatchFillSettings.Get();
    // Counts only for an area fill. A crosshatch keeps its own subtype, whatever the fill kind
    // says.
    const int fill = settings.GetFillKind() == HatchFillSettingsBuilder::solidFill ? RM_solid_fill : RM_area_fill;
    hatch.SetEntityType(RM_annotation, settings.isAreaFill ? fill : RM_crosshatch);
    hatch.look = settings.GetPreferences();
    if (!settings.GetApplyToAll())
        return;
    // Only the look is passed on, so the others keep their subtype, boundaries and islands. Tags
    // that no longer lead to a hatch are passed over.
    for (const Tag other : m_sectionViewHatches.Get())
        if (auto* ofSameComponent = OM::TagToTypedPointer<ANN_HATCH>(other))
            ofSameComponent->look = hatch.look;
}

}
