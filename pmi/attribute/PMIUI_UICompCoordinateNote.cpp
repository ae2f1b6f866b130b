/*
 * Runs the dialog for a note that shows up to eight values of a tracked point, each with a toggle,
 * a prefix and a suffix. GetRows is the one table that joins a row's component to its controls,
 * and the field bindings, the table layout and the sensitivity all walk it. A pick passes through
 * filter to update, which writes the attribute and then lets UpdateTrackingPoint end the leader
 * there and hand the point to the builder. Changed toggles are dealt with after the base has
 * updated, since they are read back from the note. step_status holds the dialog back while no row
 * is included.
 */
#include "pmi/attribute/PMIUI_UICompCoordinateNote.h"

#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "host/blocks/placement/placement.h"
#include "host/dialog/named_properties.h"
#include "host/geometry/shapes.h"
#include "host/interfaces/attributes.h"
#include "host/part/customer_defaults.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"
#include "pmi/attribute/PMIUI_UICompCoordinateNoteTrackPoint.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

using Note = SMSP_ATT_coord_note;

constexpr const char* trackingSystem = "TrackingCsys";
constexpr int longestAffix = 65534;
// One row fills the four columns with its label, toggle, prefix and suffix, so this must change
// together with the cells that ConfigureTable inserts.
constexpr int tableColumns = 4;

const AttributeDialogRegistrant s_registrant(kz_coordinate_note_attribute, UICompCoordinateNoteFactory::Create);

int AskDefaultDecimalPlaces() { return PMAN_ask_int("PMI_CoordinateNoteDecimalPlaces"); }

}

std::optional<UICompPmiAttribute::Kind> UICompCoordinateNote::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateCoordinateNoteBuilder>, "Coordinate Note",
        System::L10N::Localize("PMIUI_UICompCoordinateNote", "PMICoordinateNoteSettingsTitle",
            "Coordinate Note Settings", "PMI:Specialized->Coordinate Note->MB3->Settings") };
}

void UICompCoordinateNote::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    // An inherited note keeps the point it has, so the group for picking another is greyed.
    if (PMI_is_inherited(OM_ask_object_tag(annotation)))
        m_trackingPointGroup->set_sensitivity(false);
    for (const Row& row : GetRows())
        for (UICOMP_string* affix : { row.prefix, row.suffix })
            affix->set_max_text_length(longestAffix);
}

// Controls

std::array<UICompCoordinateNote::Row, Note::rows.size()> UICompCoordinateNote::GetRows() const
{
    // The order here is the order on screen. The array takes its size from Note::rows: one entry
    // too many doesn't compile, but one too few leaves a last row of null pointers, which the
    // loops over GetRows would follow.
    return { {
        { SMSP_ATT_coordinate_x, "X", m_labelX, m_toggleX, m_stringPrefixX, m_stringSuffixX },
        { SMSP_ATT_coordinate_y, "Y", m_labelY, m_toggleY, m_stringPrefixY, m_stringSuffixY },
        { SMSP_ATT_coordinate_z, "Z", m_labelZ, m_toggleZ, m_stringPrefixZ, m_stringSuffixZ },
        { SMSP_ATT_coordinate_i, "I", m_labelI, m_toggleI, m_stringPrefixI, m_stringSuffixI },
        { SMSP_ATT_coordinate_j, "J", m_labelJ, m_toggleJ, m_stringPrefixJ, m_stringSuffixJ },
        { SMSP_ATT_coordinate_k, "K", m_labelK, m_toggleK, m_stringPrefixK, m_stringSuffixK },
        { SMSP_ATT_coordinate_label, "Label", m_labelLabel, m_toggleLabel, m_stringPrefixLabel, m_stringSuffixLabel },
        { SMSP_ATT_coordinate_level, "##02Level", m_labelLevel, m_toggleLevel, m_stringPrefixLevel,
            m_stringSuffixLevel },
    } };
}

// Reads the toggle and not the note, so a caller must have brought the toggle up to date first.
void UICompCoordinateNote::Row::MatchSensitivity() const
{
    prefix->set_sensitivity(include->ask_value());
    suffix->set_sensitivity(include->ask_value());
}

// The tracking point and the include toggles have reactions of their own.
std::vector<UICompPmiAttribute::Field> UICompCoordinateNote::GetFields() const
{
    std::vector<Field> fields {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, longTitle },
        { m_category, PMI_PMIATTR_category, "Category", Field::leadingList },
        { m_identifier, PMI_PMIATTR_identifier, "Identifier", Field::leadingList },
        { m_revision, PMI_PMIATTR_revision, "Revision" },
        { m_decimalPlace, PMI_PMIATTR_decimal_places, "Decimal Places" },
        { m_trackingCsys, PMI_PMIATTR_tracking_csys },
    };
    // FieldOf gets the X member of a family and the row's component, and gives that row's own
    // attribute type. With the 6 fields above, 8 rows of 3 make 30 fields. The blank titles leave
    // it to the column headings and row labels to name the cells.
    for (const Row& row : GetRows()) {
        fields.push_back({ row.include, Note::FieldOf(row.component, PMI_PMIATTR_include_x), " " });
        fields.push_back({ row.prefix, Note::FieldOf(row.component, PMI_PMIATTR_prefix_x), " " });
        fields.push_back({ row.suffix, Note::FieldOf(row.component, PMI_PMIATTR_suffix_x), " " });
    }
    return fields;
}

std::vector<UICOMP*> UICompCoordinateNote::GetAttributeGroupItems() const
{
    return { m_title, m_category, m_identifier, m_revision, m_text };
}

void UICompCoordinateNote::set_default_configuration()
{
    Base::set_default_configuration();
    ConfigureTracking();
    ConfigureTable();
    SetIntProperty(m_attributeGroup, "Column", 1);
    m_settingGroup->set_members({ m_style, m_decimalPlace });
    // With the limit inclusive, 0 places can be entered, but -1 can't.
    m_decimalPlace->set_lower_limit(0);
    m_decimalPlace->set_min_inclusive(true);
}

void UICompCoordinateNote::ConfigureTracking()
{
    m_trackingPointGroup->set_visibility(true);
    m_trackingPointGroup->set_title("Tracking Point");
    m_trackingPoint->SetGetTrackedPointSelection();
    m_trackingPoint->set_title("Tracking Point");
    m_trackingPoint->set_cue("Specify Tracking Point");
    m_trackingPoint->set_label_string("Specify Point");

    m_trackingCsysGroup->set_visibility(true);
    m_trackingCsysGroup->set_sensitivity(true);
    m_trackingCsysGroup->set_title("Tracking CSYS");
    m_trackingCsysGroup->set_group_expanded_state(false);
    m_trackingCsys->set_sensitivity(true);
    // Optional is only the start: step_status asks for the CSYS once the note has lost a
    // reference.
    m_trackingCsys->SetStepStatus(UIFW_STEP_optional);
    m_trackingCsys->DisableDynamicType();

    // The leader gets its end from EndLeaderAt and not from its own controls, so the user can't
    // delete it here and the client is put in control of it.
    SetLogicalProperty(m_leader, "AllowDelete", false);
    m_leader->SetClientControlledLeader(true);
    m_leader->GetLeaders()->SetHideApplyToAll(true);
}

void UICompCoordinateNote::ConfigureTable()
{
    m_labelInclude->set_title("Include");
    m_labelPrefix->set_title("Prefix");
    m_labelSuffix->set_title("Suffix");
    // The headings give three cells for four columns, with none for the corner above the row
    // labels. The list thus holds 3 + 8 * 4 = 35 cells, row after row, and their order decides
    // where each one lands.
    std::vector<UICOMP*> cells { m_labelInclude, m_labelPrefix, m_labelSuffix };
    for (const Row& row : GetRows()) {
        row.label->set_title(row.title);
        row.MatchSensitivity();
        cells.insert(cells.end(), { row.label, row.include, row.prefix, row.suffix });
    }
    m_text->set_title("Text");
    m_text->set_members(cells);
    SetIntProperty(m_text, "NumberOfColumns", tableColumns);
    SetLogicalProperty(m_text, "HasColumnLabels", true);
}

void UICompCoordinateNote::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetBitsProperty(m_trackingPoint, "ToolbarToggleMask", SnapToUsualPoints);
    // A note being edited keeps the decimal places it was stored with; only a new one starts from
    // the customer default.
    if (IsInEditMode())
        return;
    m_decimalPlace->set_value(AskDefaultDecimalPlaces());
    UpdateAttrValueOfType(PMI_PMIATTR_decimal_places);
}

void UICompCoordinateNote::UpdateDialogAttributeOfType(
    Tag annotation, SMSP_ATT_data_s* record, PMI_PMIATTR__value_type_t type)
{
    Base::UpdateDialogAttributeOfType(annotation, record, type);
    // This comes after the base call, which deals with the toggle that MatchSensitivity reads. A
    // type that is no include flag matches no row, and the include type of Z touches the prefix
    // and suffix of Z alone.
    for (const Row& row : GetRows())
        if (type == Note::FieldOf(row.component, PMI_PMIATTR_include_x))
            row.MatchSensitivity();
}

// What the dialog goes on with

void UICompCoordinateNote::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    // Stored under the same name that set_property looks for, so the CSYS chosen here can be put
    // back through the property list.
    list->Set(trackingSystem, m_trackingCsys->ask_csys_tag(), Property::TakenOver);
}

void UICompCoordinateNote::set_property(const Property::Value* value)
{
    if (value->IsNamed(trackingSystem))
        m_trackingCsys->set_csys_tag(value->GetTag());
    else
        Base::set_property(value);
}

// Reactions

// The work part can't follow what belongs to another component of the assembly around it.
void UICompCoordinateNote::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // The test can only narrow the choice: what was refused before stays refused, and other
    // clients go straight to the base.
    if (client == m_trackingPoint.Get() || client == m_trackingCsys.Get())
        *accept = *accept && DraftingUI::Placement::IsOfWorkPart(object);
    Base::filter(client, object, accept);
}

OM::UpdateResult UICompCoordinateNote::update()
{
    // The attribute is written first, because UpdateTrackingPoint falls back on the point that the
    // note holds, and it needs the annotation tag that this write returns.
    if (m_trackingPoint->HasChanged())
        UpdateTrackingPoint(UpdateAttrValueOfType(PMI_PMIATTR_tracking_point));
    const OM::UpdateResult result = Base::update();
    // Must follow Base::update: TurnOnIncludeFlag sets the toggle from the note, so if it ran
    // earlier it could put the old value back over the user's click.
    for (const Row& row : GetRows())
        if (row.include->HasChanged())
            TurnOnIncludeFlag(row.include, row.prefix, row.suffix, row.component);
    return result;
}

void UICompCoordinateNote::TurnOnIncludeFlag(
    UICOMP_toggle* include, UICOMP_string* prefix, UICOMP_string* suffix, SMSP_ATT_coordinate_note_comp_type_e row)
{
    const Note* note = AskAttributeOf<Note>(GetAnnotationObject());
    if (!note)
        return;
    // The note has the last word: if it doesn't hold the flag that the user clicked, the toggle
    // goes back, and the prefix and suffix follow the toggle as it then stands.
    include->set_value(note->AskInclude(row));
    prefix->set_sensitivity(include->ask_value());
    suffix->set_sensitivity(include->ask_value());
}

void UICompCoordinateNote::UpdateTrackingPoint(Tag annotation)
{
    const Note* note = AskAttributeOf<Note>(annotation);
    if (!note)
        return;
    // A pick in a component yields a newly made attachment point, which takes precedence. For any
    // other pick the tag is null and the note's own tracking point is used; if that is null too,
    // leader and builder stay as they are.
    const Tag inComponent = m_trackingPoint->GetTrackedPointTag();
    const Tag point = inComponent ? inComponent : note->AskTrackingPoint();
    if (!point)
        return;
    EndLeaderAt(point);
    m_originGroup->set_sensitivity(true);
    Journalled<JA::CoordinateNoteBuilder>().SetTrackingPoint(
        OM::Cast<PMI::CoordinateNoteBuilder>(ask_builder()), point);
    // Read back only after the builder has the point, so that the control shows the CSYS the note
    // holds from then on.
    m_trackingCsys->set_csys_tag(note->AskTrackingCsys());
}

// Object and place both come from the same point, so the two ends given to the leader agree. Stub
// size and arrowhead are taken from the selected leader, which keeps the user's choices; any type
// other than all-around becomes a plain leader.
void UICompCoordinateNote::EndLeaderAt(Tag point)
{
    Math::Point3 place;
    ES_ask_coordinates_of_point(point, place);
    const bool isAllAround = m_leader->GetLeaderTypeFromSelectedItem() == AnnotUI::UICompLeaderData::allAround;

    Annot::LeaderDefinition leader;
    leader.SetLeaderType(isAllAround ? leaderAllAround : leaderPlain);
    leader.SetStubSize(m_leader->GetLeaderStubSizeFromSelectedItem());
    leader.SetArrowheadType(m_leader->GetLeaderArrowheadTypeFromSelectedItem());
    leader.SetTerminatorObject(point);
    leader.SetTerminatorPoint(place);
    m_leader->SetDataOnCurrentLeaderFromClient(leader);
}

void UICompCoordinateNote::OnKeystroke(UICOMP* item)
{
    // Only a negative number is caught here. With 3 typed, or nothing (which counts as 0), the
    // base handles the key; with -2 the typing is ended and the customer default takes its place,
    // in the control and in the attribute.
    if (item != m_decimalPlace || m_decimalPlace->ask_typed_number().value_or(0) >= 0) {
        Base::OnKeystroke(item);
        return;
    }
    m_decimalPlace->EndTyping();
    m_decimalPlace->set_value(AskDefaultDecimalPlaces());
    UpdateAttrValueOfType(PMI_PMIATTR_decimal_places);
}

std::vector<UICOMP*> UICompCoordinateNote::GetSensitiveComponentsDuringRetainedState() const
{
    std::vector<UICOMP*> blocks = Base::GetSensitiveComponentsDuringRetainedState();
    // step_status asks for a new tracking point while the annotation is retained, so the control
    // for it must stay usable in that state.
    blocks.insert(blocks.end(), { m_trackingPoint, m_trackingCsys });
    return blocks;
}

// No step is done while the note would show no row.
UIFW_STEP_t UICompCoordinateNote::step_status(UICOMP* child)
{
    const Note* note = AskAttributeOf<Note>(GetAnnotationObject());
    // Answered before the base is asked, so the status of the CSYS depends on the lost reference
    // alone; without a note it is optional.
    if (child == m_trackingCsys)
        return note && note->HasLostReference() ? UIFW_STEP_required : UIFW_STEP_optional;
    const UIFW_STEP_t status = Base::step_status(child);
    // The checks below only ever turn satisfied into required. Any other status passes unchanged,
    // as does every status while there is no annotation to examine.
    if (status != UIFW_STEP_satisfied || !GetAnnotationObject())
        return status;
    if (child == m_trackingPoint && (!GetAnnotation() || GetAnnotation()->IsRetained()))
        return UIFW_STEP_required;

    // One included row is enough, for example Z alone.
    if (note && std::ranges::any_of(Note::rows, [=](Note::Row row) { return note->AskInclude(row); }))
        return UIFW_STEP_satisfied;
    WarnOfEmptyNote();
    return UIFW_STEP_required;
}

void UICompCoordinateNote::WarnOfEmptyNote()
{
    if (!m_askWarningBox)
        return;
    // Cleared before the box opens, so a further status query finds the flag off and shows no
    // second box. SetAskWarningBox(true) arms it for one more warning.
    m_askWarningBox = false;
    constexpr int boxType = 1;
    MT_user_controlled_message("PMI_NotesCoordinateNote", boxType, nat110("Coordinate Note"),
        nat110("No Prefix or Suffix is on for the Coordinate Note.\n\nToggle on at least one of the Prefix or Suffix"));
}

}
