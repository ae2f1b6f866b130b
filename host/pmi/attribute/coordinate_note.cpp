#include "host/pmi/attribute/coordinate_note.h"

#include <algorithm>
#include <limits>

#include "host/geometry/coordinate_systems.h"
#include "host/geometry/face_normals.h"
#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"
#include "host/part/parts.h"
#include "host/pmi/attribute/topics.h"
#include "host/system/numbers.h"
#include "host/system/settings.h"

namespace Quor {

OM_SCHEMA(SMSP_ATT_coord_note, OM::ModelClass);

}

namespace Quor::SMSP {

namespace {

using Note = SMSP_ATT_coord_note;
using MeasuredPoint = SMSP_ATT_measured_point_s;

constexpr int usualDecimalPlaces = 3;

const System::SettingDefault s_decimalPlaces(
    System::SettingKind::CustomerDefault, "PMI_CoordinateNoteDecimalPlaces", usualDecimalPlaces);

const std::vector<Category> s_categories {
    { "Measuring Point", { { "MP" }, { "Reference" }, { "Gauge" } } },
    { "Joining Point", { { "Weld" }, { "Rivet" } } },
};

void FollowCategory(AttributeFields& fields, FieldType changed)
{
    if (changed == PMI_PMIATTR_none || changed == PMI_PMIATTR_category)
        fields.SetOptions(PMI_PMIATTR_identifier, NamesOf(ChosenOf(s_categories, fields, PMI_PMIATTR_category).topics));
}

AttributeFields MakeFields()
{
    std::vector<AttributeField> fields {
        { PMI_PMIATTR_title, "Coordinate Note" },
        { .type = PMI_PMIATTR_category, .options = NamesOf(s_categories) },
        { PMI_PMIATTR_identifier },
        { PMI_PMIATTR_revision },
        { PMI_PMIATTR_decimal_places, usualDecimalPlaces },
        { PMI_PMIATTR_tracking_point, NULL_TAG },
        { PMI_PMIATTR_tracking_csys, NULL_TAG },
    };
    constexpr std::array prefixes { "X ", "Y ", "Z ", "I ", "J ", "K ", "Label ", "Level " };
    for (const Note::Row row : Note::rows) {
        fields.push_back({ Note::FieldOf(row, PMI_PMIATTR_include_x), row <= SMSP_ATT_coordinate_z });
        fields.push_back({ Note::FieldOf(row, PMI_PMIATTR_prefix_x), prefixes[row] });
        fields.push_back({ Note::FieldOf(row, PMI_PMIATTR_suffix_x) });
    }
    return AttributeFields(fields, FollowCategory);
}

// Absolute when there is no system.
MeasuredPoint Measure(Tag point, Tag system)
{
    const Math::Point3& place = Headless::ShapeOf(point).centre;
    const std::optional<Math::Vector3> normal = Headless::AskFaceNormalAt(point);
    const auto* parms = OM::Cast<CSYSTEM_xform_parms>(SO_ask_parms(system));
    const auto* axes = OM::TagToTypedPointer<XFORM_xform>(parms ? parms->xform.Get() : system);
    if (!axes)
        return { ToVector(place), normal };
    const Math::Matrix3& turn = axes->matrix;
    return { turn * (place - axes->point.Get()), normal ? std::optional(turn * *normal) : std::nullopt };
}

bool HasLostSystem(const AttributeFields& fields)
{
    const Tag system = fields.Get<Tag>(PMI_PMIATTR_tracking_csys);
    return system && !TAG_ask_pointer_of_tag(system);
}

// None without a point, or when the system is gone.
std::optional<MeasuredPoint> Measure(const AttributeFields& fields)
{
    const Tag point = fields.Get<Tag>(PMI_PMIATTR_tracking_point);
    if (!TAG_ask_pointer_of_tag(point) || HasLostSystem(fields))
        return std::nullopt;
    return Measure(point, fields.Get<Tag>(PMI_PMIATTR_tracking_csys));
}

// With no more places than a number has.
UString Format(double number, int decimalPlaces)
{
    return STR_write_decimals(number, std::clamp(decimalPlaces, 0, std::numeric_limits<double>::digits10));
}

// Of all rows; without a point or a face under it, their numbers are empty.
std::array<UString, Note::rows.size()> AskValues(
    const AttributeFields& fields, const std::optional<MeasuredPoint>& measured)
{
    std::array<UString, Note::rows.size()> values;
    values[SMSP_ATT_coordinate_label] = fields.Get(PMI_PMIATTR_identifier);
    values[SMSP_ATT_coordinate_level] = fields.Get(PMI_PMIATTR_revision);
    const auto fill = [&](Note::Row first, const Math::Vector3& vector) {
        std::ranges::transform(std::array { vector.x, vector.y, vector.z }, values.begin() + first,
            [&](double number) { return Format(number, fields.Get<int>(PMI_PMIATTR_decimal_places)); });
    };
    if (measured)
        fill(SMSP_ATT_coordinate_x, measured->place);
    if (measured && measured->normal)
        fill(SMSP_ATT_coordinate_i, *measured->normal);
    return values;
}

TEXT_lines_s ShowRows(const AttributeFields& fields, const std::optional<MeasuredPoint>& measured)
{
    TEXT_lines_s lines = AskLinesOf(fields[PMI_PMIATTR_title].value);
    const auto values = AskValues(fields, measured);
    for (const Note::Row row : Note::rows)
        if (fields.Get<bool>(Note::FieldOf(row, PMI_PMIATTR_include_x)))
            lines.push_back(fields.Get(Note::FieldOf(row, PMI_PMIATTR_prefix_x)) + values[row]
                + fields.Get(Note::FieldOf(row, PMI_PMIATTR_suffix_x)));
    return lines;
}

const AttributeClassRegistrant s_class({ .name = kz_coordinate_note_attribute,
    .objectClass = &SMSP_ATT_coord_note::ThisClassId,
    .code = SMSP_ATT_CODE_coordinate_note,
    .type = PMI_TYPE_coordinate_note,
    .fields = MakeFields(),
    .show = [](const AttributeFields& fields) { return ShowRows(fields, Measure(fields)); } });

}

}

namespace Quor {

TEXT_lines_s SMSP_ATT_coord_note::AskLines() const
{
    const bool hasPoint = GetFields().Get<Tag>(PMI_PMIATTR_tracking_point);
    return hasPoint && !SMSP::Measure(GetFields()) ? SMSP::ShowRows(GetFields(), m_lastMeasured) : Base::AskLines();
}

bool SMSP_ATT_coord_note::HasLostReference() const { return !inherited && SMSP::HasLostSystem(GetFields()); }

void SMSP_ATT_coord_note::TakeContentOf(const PmiObject& source)
{
    Base::TakeContentOf(source);
    m_lastMeasured = static_cast<const SMSP_ATT_coord_note&>(source).m_lastMeasured.Get();
}

void SMSP_ATT_coord_note::Recompute()
{
    if (const auto measured = SMSP::Measure(GetFields()))
        m_lastMeasured = measured;
    Base::Recompute();
}

}

namespace Quor::PMI {

OM_SCHEMA(CoordinateNoteBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(JA::PmiAttributeCollection::interfaceName, "CreateCoordinateNoteBuilder",
    &CreateAttributeBuilder<CoordinateNoteBuilder>);

// The hidden coordinate system at the origin that the notes of a part share.
class AbsoluteSystem : public OM::TaggedObject {
    OM_CLASS(AbsoluteSystem, OM::TaggedObject)
public:
    static Tag Of(Tag part)
    {
        OM::TagField& system = OM::AskRootOfPart<AbsoluteSystem>(part)->m_system;
        if (!system) {
            system = Headless::CreateCoordinateSystem(Headless::CreateXform({}, { 1, 0, 0 }, { 0, 1, 0 }, part), part);
            OM::TagToTypedPointer<RM_entity>(system)->hidden = true;
        }
        return system;
    }

private:
    OM::TagField m_system { this };
};

OM_SCHEMA(AbsoluteSystem, OM::ModelClass);

}

template <SMSP_ATT_coord_note::Row row>
void CoordinateNoteBuilder::DeclareRow(const char* include, const char* prefix, const char* suffix)
{
    DeclareField<SMSP_ATT_coord_note::FieldOf(row, PMI_PMIATTR_include_x), bool>(include);
    DeclareField<SMSP_ATT_coord_note::FieldOf(row, PMI_PMIATTR_prefix_x)>(prefix);
    DeclareField<SMSP_ATT_coord_note::FieldOf(row, PMI_PMIATTR_suffix_x)>(suffix);
}

CoordinateNoteBuilder::CoordinateNoteBuilder()
{
    DeclareField<PMI_PMIATTR_title>("Title");
    DeclareField<PMI_PMIATTR_category>("Category");
    DeclareField<PMI_PMIATTR_identifier>("Identifier");
    DeclareField<PMI_PMIATTR_revision>("Revision");
    DeclareRow<SMSP_ATT_coordinate_x>("ToggleX", "StringPrefixX", "StringSuffixX");
    DeclareRow<SMSP_ATT_coordinate_y>("ToggleY", "StringPrefixY", "StringSuffixY");
    DeclareRow<SMSP_ATT_coordinate_z>("ToggleZ", "StringPrefixZ", "StringSuffixZ");
    DeclareRow<SMSP_ATT_coordinate_i>("ToggleI", "StringPrefixI", "StringSuffixI");
    DeclareRow<SMSP_ATT_coordinate_j>("ToggleJ", "StringPrefixJ", "StringSuffixJ");
    DeclareRow<SMSP_ATT_coordinate_k>("ToggleK", "StringPrefixK", "StringSuffixK");
    DeclareRow<SMSP_ATT_coordinate_label>("ToggleLabel", "StringPrefixLabel", "StringSuffixLabel");
    DeclareRow<SMSP_ATT_coordinate_level>("ToggleLevel", "StringPrefixLevel", "StringSuffixLevel");
    DeclareField<PMI_PMIATTR_decimal_places, int>("DecimalPlace");
    DeclareField<PMI_PMIATTR_tracking_point, Tag>("TrackingPoint");
    DeclareField<PMI_PMIATTR_tracking_csys, Tag>("TrackingCsys");
}

void CoordinateNoteBuilder::SetTrackingPoint(Tag point)
{
    SetField(PMI_PMIATTR_tracking_point, point);
    if (!TAG_ask_pointer_of_tag(GetFields().Get<Tag>(PMI_PMIATTR_tracking_csys)))
        SetField(PMI_PMIATTR_tracking_csys, AbsoluteSystem::Of(ask_owning_part()));
}

}
