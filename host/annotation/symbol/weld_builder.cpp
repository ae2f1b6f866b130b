/*
 * Builds weld symbols with two sides, and records in a part what weld features say about its
 * bodies and curves. AskRoomFor decides what a side may show next to the opposite one, and both
 * the rows of text and the description of a weld go by it. The rows pass through AskTexts to the
 * check of the texts and to the size. Values can also be taken from an existing weld or a weld
 * entity, with their lengths scaled on the way.
 */
#include "host/annotation/symbol/weld_builder.h"

#include <regex>
#include <unordered_map>

#include "host/annotation/core/passing_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/symbol/weld_options.h"
#include "host/annotation/text/text_size.h"
#include "host/automation/description.h"
#include "host/automation/interface_registry.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"

namespace Quor {

namespace {

// What the weld features of a part say about their entities.
class WeldEntityTable : public OM::TaggedObject {
    OM_CLASS(WeldEntityTable, OM::TaggedObject)
public:
    OM::Field<std::unordered_map<Tag, Headless::WeldValues>> entities { this };
};

OM_SCHEMA(WeldEntityTable, OM::ModelClass);

// Gives null for an object without an original or without an entry. The result points into the
// table, so read it before the entries are edited again.
const Headless::WeldValues* FindWeldValues(Tag shown)
{
    const Tag entity = OCC_ask_original_of_occ(shown);
    if (!entity)
        return nullptr;
    for (const WeldEntityTable* table : OM::AskObjectsOfPart<WeldEntityTable>(PART_ask_part_of_object(entity)))
        if (const auto found = table->entities->find(entity); found != table->entities->end())
            return &found->second;
    return nullptr;
}

}

bool ANN_WELD_is_weld(Tag annotation) { return OM::TagToTypedPointer<Annot::Weld>(annotation); }

bool WELD_SYM_is_weld_entity(Tag object) { return FindWeldValues(object); }

bool WELD_SYM_is_compound_weld_entity(Tag object)
{
    return WELD_SYM_is_weld_entity(object) && !FindWeldValues(object)->compoundSize.empty();
}

void Headless::MakeWeldEntity(Tag bodyOrCurve, const WeldValues& values)
{
    // Stored under the very tag given, while FindWeldValues searches by the original, so pass the
    // original and not an occurrence. A second call for a tag overwrites its values.
    OM::AskRootOfPart<WeldEntityTable>(PART_ask_part_of_object(bodyOrCurve))->entities.Edit()[bodyOrCurve] = values;
}

}

namespace Quor::Annot {

using namespace WeldOptions;

OM_SCHEMA(Weld, OM::ModelClass);
OM_SCHEMA(LineWeldDataBuilder, OM::ModelClass);
OM_SCHEMA(LineWeldBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    "OrvoOpen.Annotations.WeldCollection", "CreateLineWeldBuilder", &CreateBuilder<LineWeldBuilder>);

// Grooves have a root opening and plugs a depth where other welds are counted.
const Headless::LengthProperties s_lengths(&LineWeldDataBuilder::ThisClassId,
    { "WeldSize", "CompoundWeldSize", "LengthPitch", "NumberRootDepth" },
    [](const JAX_BASE_BUILDER& side, std::string_view property) {
        // With a fillet, "4" in NumberRootDepth is a count and must not be scaled; with a V-groove
        // it is an opening and must be.
        const int weld = static_cast<const LineWeldDataBuilder&>(side).GetWeldSymbol();
        return property != "NumberRootDepth" || IsGroove(weld) || weld == plugSlot;
    });

// In the order of the dialog.
constexpr const char* weldNames[] = { "none", "raised edges", "single flange", "square butt", "V-groove",
    "broad V-groove", "bevel groove", "broad bevel groove", "U-groove", "J-groove", "flared V-groove",
    "flared bevel groove", "K-groove", "fillet", "stake", "plug or slot", "edge", "edge 2", "spot", "spot 2", "seam",
    "seam 2", "steep V-groove", "steep bevel groove", "backing", "surface joint", "soldered joint", "inclined joint",
    "fold joint", "stud", "surfacing", "intermittent", "backing plate", "not specified" };

// Needs a builder on the weld, as AskRoomFor compares both sides. The names are indexed by
// WeldOptions::Type, 13 giving "fillet", so a new type needs its name at the same position.
void ShowSides(const Weld& weld, Headless::Description& text)
{
    const auto builder = StartPassingBuilder<LineWeldBuilder>(weld.GetOwningPart(), weld.GetTag());
    const auto show = [&](const char* name, const LineWeldDataBuilder& side) {
        const int symbol = side.GetWeldSymbol();
        if (symbol > 0 && symbol < std::ssize(weldNames) && builder->AskRoomFor(side) == LineWeldBuilder::Room::forWeld)
            text.Show(name, UString(weldNames[symbol]));
    };
    show("arrow side", *builder->GetArrowSideWeldData());
    show("other side", *builder->GetOtherSideWeldData());
}

const Headless::Describer<Weld> s_describer([](const Weld& weld, Headless::Description& text) {
    if (!text.IsComplete())
        ShowSides(weld, text);
    text.Add("drafting version", weld.draftingVersion.Get());
    text.Add("follows feature data", weld.followsFeatureData.Get());
    text.Add("follows feature geometry", weld.followsFeatureGeometry.Get());
});

std::string WithPrefix(int code, const UString& size)
{
    constexpr const char* prefixes[] = { "", "a", "c", "d", "s", "z", "p" };
    // Code 1 with size "5" gives "a5". Code 0 or one beyond the table leaves "5" bare, and an
    // empty size stays empty whatever the code.
    const bool hasPrefix = !size.empty() && code > 0 && code < std::ssize(prefixes);
    return std::string(hasPrefix ? prefixes[code] : "").append(size.utf8_str());
}

// "3x2(4)" counts three welds of that length, at that pitch.
UString ScaleLengthPitch(const UString& text, double factor)
{
    static const std::regex countForm("[0-9]+ *(x|X|×)");
    const std::string written = text.utf8_str();
    std::smatch count;
    // Ties the count to the start of the text: in "3x2(4)" it matches "3x", and only "2(4)" is
    // scaled. Without a match its length is 0 and the whole text is taken as lengths.
    std::regex_search(written, count, countForm, std::regex_constants::match_continuous);
    const UString lengths = written.substr(count.length());
    return count.str() + Headless::ScaleLength(lengths, factor).GetString().utf8_str();
}

void AppendRow(TEXT_lines_s& lines, const std::string& left, const std::string& right)
{
    // A lone half stands without the space, and two empty halves add no row, so unused fields
    // leave no blank line.
    if (!left.empty() || !right.empty())
        lines.emplace_back(left + (left.empty() || right.empty() ? "" : " ") + right);
}

// Within their ends.
bool Meet(const Geometry::CurveWrapper& first, const Geometry::CurveWrapper& second)
{
    constexpr double tolerance = 1e-6;
    const auto isOn = [](const Geometry::CurveWrapper& curve, const Math::Point3& point) {
        return Length(curve.GetPoint(curve.FindClosest(point)) - point) < tolerance;
    };
    // Several starts are tried, as one may lead to no crossing or to one beyond an end; hence the
    // crossing must lie on both curves. Fractions 0 and 1 also catch an end of the first that just
    // touches the second.
    return std::ranges::any_of(std::array { 0.0, 0.25, 0.5, 0.75, 1.0 }, [&](double fraction) {
        const Math::Point3 start = first.GetPoint(first.ToParameter(fraction));
        Math::Point3 crossing;
        return isOn(second, start)
            || (first.FindIntersection(second, start, crossing) && isOn(first, crossing) && isOn(second, crossing));
    });
}

}

int LineWeldDataBuilder::AskShownContour() const
{
    // AskRoomFor relies on this: a contour left from an earlier choice must not claim room once
    // the side has no weld.
    return IsOneOf(m_WeldSymbol, { noWeld, edge, edge2 }) ? noContour : m_ContourSymbol;
}

LineWeldBuilder::LineWeldBuilder()
{
    m_OtherSideWeldData = OM::NewObject<LineWeldDataBuilder>();
    m_ArrowSideWeldData = OM::NewObject<LineWeldDataBuilder>();
    m_TopSeamObject = OM::NewObject<SELECT_OBJECT>();
    m_SideSeamObjects = OM::NewObject<SELECT_OBJECT_LIST>();
    m_Scale = 1;
    m_SpaceFactor = 1;
    // GetWeldStandard reads from this family, so it has to be added here.
    m_Style->AddFamily<SymbolStyleBuilder>();
}

ANN_GBL_weld_symbol_standard_t LineWeldBuilder::GetWeldStandard() const
{
    return static_cast<ANN_GBL_weld_symbol_standard_t>(m_Style->GetFamily<SymbolStyleBuilder>()->GetWeldStandard());
}

LineWeldBuilder::Room LineWeldBuilder::AskRoomFor(const LineWeldDataBuilder& side) const
{
    // The sides are told apart by address, so pass one of this builder's own two objects; a copy
    // of the arrow side would count as the other side.
    const bool isArrowSide = &side == m_ArrowSideWeldData;
    const LineWeldDataBuilder& opposite = isArrowSide ? *m_OtherSideWeldData : *m_ArrowSideWeldData;
    const int contour = opposite.AskShownContour();
    if (contour == meltThrough && m_OtherSideWeldData->GetWeldSymbol())
        return Room::forMeltThrough;
    // A spot or seam on either side leaves the opposite one nothing, a soldered joint only when it
    // is on the other side. The hidden side keeps its values and just doesn't show them.
    const bool isTaken = IsSpotOrSeam(opposite.GetWeldSymbol())
        || (isArrowSide && opposite.GetWeldSymbol() == solderedJoint)
        || IsOneOf(contour, { permanentBacking, removableBacking, meltThrough });
    return isTaken ? Room::forNothing : Room::forWeld;
}

TEXT_lines_s LineWeldBuilder::AskLines(const LineWeldDataBuilder& side) const
{
    TEXT_lines_s lines;
    const Room room = AskRoomFor(side);
    if (room == Room::forMeltThrough)
        AppendRow(lines, side.GetWeldSize().utf8_str(), side.GetLengthPitch().utf8_str());
    if (room != Room::forWeld || side.GetWeldSymbol() == noWeld)
        return lines;
    // With code 1, size "5" and length "20" this row reads "a5 20".
    AppendRow(lines, WithPrefix(side.GetWeldSizeCode(), side.GetWeldSize()), side.GetLengthPitch().utf8_str());
    // The compound size counts only while the flag is set; a count or root depth gets this row
    // even without it.
    AppendRow(lines, side.GetIsCompound() ? WithPrefix(side.GetCompoundWeldSizeCode(), side.GetCompoundWeldSize()) : "",
        side.GetNumberRootDepth().utf8_str());
    AppendRow(lines, "", side.GetGrooveCountersinkAngle().utf8_str());
    return lines;
}

int LineWeldBuilder::AskRelease() const
{
    // A weld of version 45 counts as release (45 - 1) / 10 * 10 + 1 = 41 and has a space factor;
    // one of version 40 counts as 31 and has a scale.
    const auto* edited = OM::Cast<Weld>(AskObject());
    return edited ? edited->GetBaseRelease() : currentDraftingVersion;
}

bool LineWeldBuilder::AreSideSeamObjectsValid() const
{
    const std::vector<Tag> edges = m_SideSeamObjects->GetObjects();
    if (edges.size() != 2)
        return false;
    const auto isCurve = [](Tag edge) { return EVC_initialize(OCC_ask_original_of_occ(edge)).curve; };
    const Headless::Shape first = Headless::ShownShapeOf(edges[0]), second = Headless::ShownShapeOf(edges[1]);
    // The curve tests come first, so that no CurveWrapper is made from something that is no curve.
    return isCurve(edges[0]) && isCurve(edges[1])
        && Meet(Geometry::CurveWrapper(first), Geometry::CurveWrapper(second));
}

void LineWeldBuilder::UpdateLeaders(Tag annotation)
{
    auto* weld = OM::TagToTypedPointer<Weld>(annotation);
    if (!weld)
        return;
    // Starts from the stored data, so that only the leaders change and other edits in this builder
    // are not written.
    GlueBuilderData data = weld->GetData();
    data.leaders = GetGlueBuilderData().leaders;
    weld->SetData(data);
}

void LineWeldBuilder::InheritFromWeldAnnotation(Tag weld)
{
    if (!ANN_WELD_is_weld(weld))
        return;
    const auto source = StartPassingBuilder<LineWeldBuilder>(ask_owning_part(), weld);
    for (const char* name : { "FieldWeld", "WeldAlongContour", "IdLine", "StaggeredWeld", "Tail", "Reference" })
        SetProperty(name, source->GetProperty(name));
    // The factor passes only if both welds use the same one: a new weld takes SpaceFactor from a
    // weld of release 41 or later, and keeps its own when the source has a Scale.
    if (const char* factor = HasSpaceFactor() ? "SpaceFactor" : "Scale"; HasSpaceFactor() == source->HasSpaceFactor())
        SetProperty(factor, source->GetProperty(factor));
    const double factor = Headless::FactorToWorkUnits(weld);
    for (const auto side : { &LineWeldBuilder::GetOtherSideWeldData, &LineWeldBuilder::GetArrowSideWeldData }) {
        const LineWeldDataBuilder& inherited = *((*source).*side)();
        LineWeldDataBuilder& own = *(this->*side)();
        for (const BuilderProperty& value : inherited.GetProperties())
            own.SetProperty(value.GetName(), value.Get());
        // Has to follow the loop, as it scales the copied values in place. The length and pitch
        // are then set from the inherited text, because the copy has been scaled already.
        Headless::ScaleLengths(own, factor);
        // A count in it is no length, which ScaleLengths can't know.
        own.SetLengthPitch(ScaleLengthPitch(inherited.GetLengthPitch(), factor));
    }
    m_Style->InheritSettingsFromObject(weld);
}

void LineWeldBuilder::InheritFromWeldEntity(Tag entity)
{
    const Headless::WeldValues* values = FindWeldValues(entity);
    if (!values)
        return;
    m_ArrowSideWeldData->SetWeldSymbol(values->weldSymbol);
    const double factor = Headless::FactorToWorkUnits(OCC_ask_original_of_occ(entity));
    m_ArrowSideWeldData->SetWeldSize(Headless::ScaleLength(values->size, factor).GetString());
    // Set for plain welds too, so that the flag of an earlier compound weld does not remain.
    m_ArrowSideWeldData->SetIsCompound(!values->compoundSize.empty());
    m_ArrowSideWeldData->SetCompoundWeldSize(Headless::ScaleLength(values->compoundSize, factor).GetString());
}

AnnotationKind LineWeldBuilder::AskKind(const GlueBuilderData&) const
{
    return { Weld::ThisClassId, RM_annotation, RM_label };
}

std::vector<TEXT_lines_s> LineWeldBuilder::AskTexts() const
{
    // AskSize relies on these positions. A hidden tail keeps its place as an empty record, so
    // there are three in either case.
    return { AskLines(*m_OtherSideWeldData), AskLines(*m_ArrowSideWeldData),
        m_Tail == 0 ? TEXT_lines_s() : m_Reference.Get() };
}

// The sides stand above and below the reference line, each with its symbol, and the tail at its end.
Math::Point2 LineWeldBuilder::AskSize() const
{
    const std::vector<TEXT_lines_s> texts = AskTexts();
    const Math::Point2 above = MeasureText(texts[0], *m_Style), below = MeasureText(texts[1], *m_Style),
                       tail = MeasureText(texts[2], *m_Style);
    const double character = m_Style->GetLetteringSize();
    // With lettering size 3 and space factor 1 this is 9: the symbol and one character of room on
    // either side.
    const double symbol = character * (1 + 2 * m_SpaceFactor);
    // A side without text still counts as one character high, so lettering size 3 gives at least
    // 6.
    const double height = std::max(above.y, character) + std::max(below.y, character);
    return { m_Scale * (symbol + std::max(above.x, below.x) + tail.x), m_Scale * std::max(height, tail.y) };
}

}
