/*
 * Keeps the crosshatches and area fills of a part together with the loops that bound them.
 * HatchBoundary::Of copies a section's loops into plain data, SetBoundaries stores them on the
 * hatch, and MakeSection builds a section from them again. A sheet scaler resizes hatches along
 * with their sheet, and a describer writes them out as text. The functions that take a tag fall
 * back on a default when the object is of another type. The geometry version is session state:
 * Create records it on the hatch, and a KernelithVersionController replaces it while it lives.
 */
#include "host/annotation/hatch/hatch_object.h"

#include "host/automation/description.h"
#include "host/display/view_dependency.h"
#include "host/drawing/sheet_units.h"
#include "host/geometry/curve_evaluation.h"
#include "host/math/angles.h"
#include "host/object_model/schema.h"
#include "host/system/reset.h"

namespace Quor {

OM_SCHEMA(ANN_HATCH, OM::ModelClass);

namespace {

// Empty until the first controller sets it; AskVersion then takes the current version.
System::SessionState<std::optional<int>> s_version;

HatchBoundary::Loop Copy(const SC_loop& loop, bool isIsland)
{
    // The sign is the only mark of an island, and both GetArea and the describer rely on it. An
    // island of area 30 is stored as -30.
    HatchBoundary::Loop copy { {}, (isIsland ? -1 : 1) * SC_ask_loop_area(loop) };
    for (const Tag curve : loop.curves)
        copy.pieces.push_back({ Headless::ShapeOf(curve), SC_section::AskInputCurve(curve) });
    return copy;
}

std::vector<Tag> AskCurves(const HatchBoundary::Loop& loop)
{
    std::vector<Tag> curves;
    for (const HatchBoundary::Piece& piece : loop.pieces)
        curves.push_back(piece.curve);
    return curves;
}

void Describe(const HatchBoundary& boundary, Headless::Description& text)
{
    text.Add("boundary tolerance", boundary.tolerance);
    text.Add("around a point", boundary.isPointInRegion);
    for (const HatchBoundary::Loop& loop : boundary.loops) {
        text.Add("loop area", loop.area);
        for (const HatchBoundary::Piece& piece : loop.pieces) {
            const auto [start, end] = EndsOf(piece.shape);
            text.Add("ends", std::array { start, end });
        }
    }
    for (const auto& [curve, directions] : boundary.directions) {
        text.Add("curve", curve);
        text.Add("directions", directions);
    }
}

const Headless::Describer<ANN_HATCH> s_describer([](const ANN_HATCH& hatch, Headless::Description& text) {
    for (const HatchBoundary& boundary : hatch.GetBoundaries())
        for (const HatchBoundary::Loop& loop : boundary.loops)
            text.Show(loop.area < 0 ? "island" : "loop", AskCurves(loop));
    text.Show("area", hatch.GetArea());
    text.Show("angle", hatch.look->angle);
    for (const auto& [annotation, margin] : hatch.GetIslands()) {
        text.Show("excludes", annotation);
        text.Show("margin", margin);
    }
    text.Add("look", hatch.look.Get());
    text.Add("options", hatch.options.Get());
    text.Add("section", hatch.section.Get());
    for (const HatchBoundary& boundary : hatch.GetBoundaries())
        Describe(boundary, text);
});

// But for the origin, which every annotation has.
void Scale(ANN_HATCH& hatch, const Math::Displacement& scaling)
{
    // A copy, since the stored vector is const and shared; SetBoundaries puts the scaled one in
    // its place.
    std::vector<HatchBoundary> boundaries = hatch.GetBoundaries();
    for (HatchBoundary& boundary : boundaries) {
        boundary.tolerance *= scaling.GetScale();
        for (HatchBoundary::Loop& loop : boundary.loops) {
            // Areas grow with the square of the scale, lengths with the scale itself. At scale 2,
            // an area of 30 becomes 120 and a tolerance of 0.01 becomes 0.02.
            loop.area *= scaling.GetScale() * scaling.GetScale();
            for (HatchBoundary::Piece& piece : loop.pieces)
                piece.shape = Moved(piece.shape, scaling);
        }
    }
    // SetBoundaries moves the origin to the start of the first piece, so the present one is kept
    // here and put back afterwards.
    const Math::Point3 origin = hatch.GetOrigin();
    hatch.SetBoundaries(std::move(boundaries), ES_VDG_ask_first_view(hatch.GetTag()));
    hatch.SetOrigin(origin);
}

// Goes through the hatches of the whole part and passes over those on other drawings. The entered
// tolerance scales for each hatch on the sheet, but boundaries only for those that depend on the
// sheet itself; a hatch in another view keeps its boundary coordinates.
const Drawing::SheetScaler s_scaler([](const Drawing::DrawingSheet& sheet, const Math::Displacement& scaling) {
    for (ANN_HATCH* hatch : OM::AskObjectsOfPart<ANN_HATCH>(sheet.GetOwningPart())) {
        if (DWG_ask_drawing_of_object(hatch->GetTag()) != sheet.GetTag())
            continue;
        ANN_HATCH::Options options = hatch->options;  // As the user entered them on the sheet
        options.distanceTolerance *= scaling.GetScale();
        hatch->options = options;
        if (ES_VDG_is_dependent_in_view(hatch->GetTag(), sheet.GetTag()))
            Scale(*hatch, scaling);
    }
});

}

// Writes the regions into one flat list, in which an outer loop is followed by its islands. A
// region with two islands adds three loops. The directions stay empty here.
HatchBoundary HatchBoundary::Of(const SC_section& section)
{
    HatchBoundary boundary { {}, section.tolerance, section.isPointInRegion };
    for (const SC_region& region : section.ClassifyLoops()) {
        boundary.loops.push_back(Copy(region.outer, false));
        for (const SC_loop& island : region.enclosed)
            boundary.loops.push_back(Copy(island, true));
    }
    return boundary;
}

// Puts the pieces of all loops into a single list, so the division into outer loops and islands is
// not handed on; Of gets it anew from ClassifyLoops. The section is not deleted here, which leaves
// that to the caller.
SC_section* HatchBoundary::MakeSection(Tag part) const
{
    std::vector<Tag> curves;
    for (const Loop& loop : loops)
        for (const Piece& piece : loop.pieces)
            curves.push_back(SC_curve::Create(piece.shape, piece.curve, part)->GetTag());
    SC_section* section = SC_sectionFactory::object(part, tolerance);
    section->isPointInRegion = isPointInRegion;
    section->AdoptCurves(curves);
    return section;
}

ANN_HATCH* ANN_HATCH::Create(Tag part)
{
    auto* hatch = OM::NewObject<ANN_HATCH>();
    hatch->SetEntityType(RM_annotation, RM_crosshatch);
    hatch->SetOwningPart(part);
    hatch->look = ANN_GBL_ask_hatch_fill_preferences();
    // AskVersion, not the constant, so that a hatch made while a controller lives records the
    // controller's version.
    hatch->version = KernelithVersionController::AskVersion();
    return hatch;
}

// Replaces the whole set and moves the origin to the start of the first piece. A first loop must
// therefore have at least one piece. Callers that want another origin set it after this call, as
// Scale does.
void ANN_HATCH::SetBoundaries(std::vector<HatchBoundary> boundaries, Tag view)
{
    // The origin has to be read before the boundaries are moved into the field.
    if (!boundaries.empty() && !boundaries.front().loops.empty())
        SetOrigin(EndsOf(boundaries.front().loops.front().pieces.front().shape).first);
    m_boundaries = std::make_shared<std::vector<HatchBoundary>>(std::move(boundaries));
    SetView(view);
}

// Islands subtract themselves through their negative areas: loops of 100, -30 and -10 give 60. A
// hatch without boundaries gives 0.
double ANN_HATCH::GetArea() const
{
    double area = 0;
    for (const HatchBoundary& boundary : GetBoundaries())
        for (const HatchBoundary::Loop& loop : boundary.loops)
            area += loop.area;
    return area;
}

// Filters a copy and leaves the stored list as it is. IsChangePending needs that difference: with
// three stored islands and one dead annotation it compares 2 with 3, and reports a change until
// SetIslands stores a new list.
ANN_HATCH::Islands ANN_HATCH::GetIslands() const
{
    Islands islands = m_islands;
    std::erase_if(islands, [](const auto& island) { return !TAG_ask_pointer_of_tag(island.first); });
    return islands;
}

ANN_hatch_fill_preferences_s ANN_ask_object_hatch_fill_preferences(Tag hatch)
{
    const auto* asked = OM::TagToTypedPointer<ANN_HATCH>(hatch);
    return asked ? asked->look.Get() : ANN_GBL_ask_hatch_fill_preferences();
}

void ANN_FILL_set_parameters(Tag fill, int material, double distance, double angle)
{
    auto* changed = OM::TagToTypedPointer<ANN_HATCH>(fill);
    if (!changed)
        return;
    // Material numbers here are one higher than the builder's values, hence the subtraction.
    const bool isSolid = material - 1 == Annot::HatchFillSettingsBuilder::solidFill;
    changed->SetEntityType(RM_annotation, isSolid ? RM_solid_fill : RM_area_fill);
    ANN_hatch_fill_preferences_s& look = changed->look.Edit();
    look.material = material;
    look.distance = distance;
    // The look holds degrees: an angle of pi/2 is stored as 90.
    look.angle = Math::ToDegrees(angle);
}

Math::Point3 ANN_ask_origin(Tag annotation)
{
    const auto* asked = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    return asked ? ToPoint(asked->GetOrientation() * ToVector(asked->GetOrigin())) : Math::Point3();
}

// The former version is read before the new one is written. Controllers can be nested if they end
// in reverse order: with 0 outside and 1 inside, the end of the inner one brings back 0.
KernelithVersionController::KernelithVersionController(int version) : m_former(AskVersion()) { *s_version = version; }

KernelithVersionController::~KernelithVersionController() { *s_version = m_former; }

// Tests whether a version is set, not whether it is zero, so a controller for version 0 takes
// effect.
int KernelithVersionController::AskVersion() { return s_version->value_or(currentVersion); }

namespace Annot::HatchUtils {

bool IsHatch(Tag object) { return OM::TagToTypedPointer<ANN_HATCH>(object); }

// An object that is no hatch gives false, just like a hatch with a boundary of its own.
bool IsAutomaticallyGeneratedCrosshatch(Tag object)
{
    const auto* hatch = OM::TagToTypedPointer<ANN_HATCH>(object);
    return hatch && !hatch->HasOwnBoundary();
}

Tag GetHatchView(Tag hatch) { return IsHatch(hatch) ? ES_VDG_ask_first_view(hatch) : NULL_TAG; }

int GetOrvoVersionForKernelithVersionController(Tag hatch)
{
    const auto* asked = OM::TagToTypedPointer<ANN_HATCH>(hatch);
    return asked ? asked->version.Get() : KernelithVersionController::currentVersion;
}

// One curve with a length is enough, even beside others of length zero. An object with an empty
// outline can't bound.
bool CanBound(Tag object)
{
    return std::ranges::any_of(Headless::OutlineOf(object),
        [](const Headless::Shape& curve) { return Geometry::CurveWrapper(curve).GetLength() > 0; });
}

// Each entry is a type and a subtype, with RM_any for all subtypes. The list is static, so the
// returned reference stays valid after the call.
const std::vector<SEL_filter_triple_s>& GetIslandKinds()
{
    constexpr int text = 7, otherText = 22, table = 158, tableSection = 2, symbol = 154;
    static const std::vector<SEL_filter_triple_s> kinds { { RM_dimension, RM_any, 0 }, { RM_annotation, RM_note, 0 },
        { RM_annotation, RM_label, 0 }, { RM_annotation, RM_id_symbol, 0 }, { RM_annotation, RM_gdt_symbol, 0 },
        { RM_annotation, text, 0 }, { RM_annotation, otherText, 0 }, { table, tableSection, 0 }, { table, 0, 0 },
        { symbol, RM_any, 0 } };
    return kinds;
}

}

}
