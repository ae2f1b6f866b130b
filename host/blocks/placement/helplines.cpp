#include <span>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/origin_builder.h"
#include "host/blocks/placement/rubberband_record.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/part/entity_records.h"
#include "host/part/parts.h"
#include "host/pmi/design_in_context.h"

namespace Quor {

using Record = RUBBERBAND_rubberband_data_s;

namespace DraftingUI::Helpline {

namespace {

// An annotation is attracted from this far, in units of its view.
constexpr double reach = 2.0;

constexpr std::size_t shortListLength = 5;

struct KindOfHelpline {
    Kind bit;
    const char* name;
    ANN_ORIGIN_type_t originType;
};

constexpr KindOfHelpline kinds[] = {
    { horizontal, "Horizontal", originHorizontal },
    { vertical, "Vertical", originVertical },
    { other, "Other", originDragged },
    { relativeToView, "View", originRelativeToView },
    { dimensionLine, "DimensionLine", originAlignedWithArrows },
    { relativeToGeometry, "Geometry", originRelativeToGeometry },
    { stacking, "Stack", originOffsetCharacter },
    { snapPoint, "SnapPoint", originAtPoint },
    { margin, "Margin", originAtMargin },
};

// What the object is good for, before it serves for plain alignment.
Kind OwnKind(Tag object)
{
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(object, type, subtype);
    if (type == RM_view)
        return relativeToView;
    if (type == RM_dimension)
        return dimensionLine;
    return OM::TagToTypedPointer<ANNOT_annotation>(object) ? stacking : relativeToGeometry;
}

// Where the helplines of the object start, in its own space.
Math::Point3 PlaceOf(const OM::Object& object)
{
    if (const auto* annotation = OM::Cast<const ANNOT_annotation>(&object))
        return annotation->GetOrigin();
    const auto* entity = OM::Cast<const RM_displayable_entity>(&object);
    if (!entity || entity->extent->IsEmpty())
        return {};
    const BOX3_box& box = entity->extent->GetBox();
    return { (box[0] + box[1]) / 2, (box[2] + box[3]) / 2, (box[4] + box[5]) / 2 };
}

Reference MakeReference(const Record& data, Tag object, int bit)
{
    const Tag ownView = ES_VDG_ask_first_view(object);
    const Tag view = ownView ? ownView : data.context->view;
    Math::Point3 place = PlaceOf(*TAG_ask_pointer_of_tag(object));
    if (PART_ask_part_of_object(object) != PART_ask_part_of_object(data.annotation))
        PMI::IPMIDesignInContextManager::TransformPointToWorkPart(place, place);
    return { object, bit, MAP_between_views(view, ES_VDG_ask_first_view(data.annotation), place), view };
}

// Helplines run in the two directions of the annotation's plane. In each of them every object attracts, and one kind of
// object also when plain alignment is off.
struct Direction {
    int acrossAxis;
    Kind plain, special;
};
constexpr Direction directions[] = { { 1, horizontal, dimensionLine }, { 0, vertical, stacking } };

// The annotation is not aligned to what lies right under it.
std::span<const Reference> AskAttracting(const Helplines& helplines)
{
    return std::span(helplines.shortList).subspan(helplines.isOverLatest ? 1 : 0);
}

// How far the annotation is off the nearest helpline of this direction.
double FindNearest(
    Helplines& helplines, const Direction& direction, const Math::Vector3& across, const Math::Point3& from)
{
    double step = 0, nearest = reach;
    for (const Reference& reference : AskAttracting(helplines)) {
        const int special = helplines.mask & direction.special & reference.bit;
        const int bit = special ? special : helplines.mask & direction.plain;
        const double distance = Dot(reference.point - from, across);
        if (!bit || std::abs(distance) > nearest || !TAG_ask_pointer_of_tag(reference.object))
            continue;
        step = distance;
        nearest = std::abs(distance);
        helplines.inUse = reference;
        helplines.inUse->bit = bit;
    }
    return step;
}

const std::optional<Annot::Margins>& FindMargins(Record& data)
{
    Helplines& helplines = data.helplines;
    const Tag ownView = ES_VDG_ask_first_view(data.annotation);
    const Tag view = ownView ? ownView : DSS_VIEW_ask_work_view();
    Math::Matrix3 axes;
    VIEW_ask_matrix(view, axes);
    if (helplines.marginView != view || helplines.marginAxes != axes) {
        helplines.marginView = view;
        helplines.marginAxes = axes;
        helplines.margins = Annot::Margins::Find(data.annotation);
    }
    return helplines.margins;
}

Math::Point3 AlignToMargin(Record& data, const Math::Point3& from)
{
    const auto& margins = FindMargins(data);
    const Math::Point3 place = margins ? margins->FindNearest(from) : from;
    if (!margins || Distance(place, from) > reach)
        return from;
    data.helplines.inUse = Reference { NULL_TAG, margin, place, data.helplines.marginView };
    return place;
}

// What the annotation keeps its distance from when no helpline attracts it.
std::optional<Reference> FindSurroundings(const Record& data)
{
    const Helplines& helplines = data.helplines;
    if (!helplines.lockedToView) {
        if (helplines.isOverLatest)
            return helplines.shortList.front();
        if (helplines.mask & relativeToGeometry && TAG_ask_pointer_of_tag(helplines.dragReference))
            return MakeReference(data, helplines.dragReference, relativeToGeometry);
    }
    const Tag view = ES_VDG_ask_first_view(data.annotation);
    if (helplines.mask & relativeToView && VIEW_is_drafting_member(view))
        return MakeReference(data, view, relativeToView);
    return std::nullopt;
}

Math::Point3 AlignToNeighbours(Record& data, const Math::Matrix3& axes, Math::Point3 place)
{
    Helplines& helplines = data.helplines;
    for (const Direction& direction : directions) {
        const Math::Vector3 across = Row(axes, direction.acrossAxis);
        place = place + across * FindNearest(helplines, direction, across, place);
    }
    return helplines.mask & margin && !helplines.inUse ? AlignToMargin(data, place) : place;
}

}

Math::Point3 Align(RUBBERBAND_rubberband_data_s& data, const ANNOT_annotation& annotation, const Math::Point3& cursor)
{
    Helplines& helplines = data.helplines;
    Math::Point3 place = cursor;
    helplines.inUse.reset();
    if (helplines.on && !data.context->snap) {
        if (!helplines.lockedToView)
            place = AlignToNeighbours(data, annotation.GetOrientation(), cursor);
        if (!helplines.inUse)
            helplines.inUse = FindSurroundings(data);
    }
    helplines.isOverLatest = false;
    return place;
}

Annot::OriginDefinition DefineOrigin(const std::optional<Reference>& helpline)
{
    if (!helpline)
        return {};
    const auto* kind = std::ranges::find(kinds, helpline->bit, &KindOfHelpline::bit);
    return { .type = kind->originType, .associatedObject = helpline->object, .view = helpline->view };
}

void SetUp(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context, int inferredMask)
{
    context->rubberband = data;
    data->helplines.mask = inferredMask;
}

std::optional<Reference> ProcessSelection(RUBBERBAND_rubberband_data_s* data, Tag object)
{
    if (Annot::Origin::HasCircularReference(object, data->annotation))
        return std::nullopt;
    for (const int bit : { OwnKind(object), horizontal, vertical })
        if (data->helplines.mask & bit)
            return MakeReference(*data, object, bit);
    return std::nullopt;
}

bool IsLockedToView(const RUBBERBAND_rubberband_data_s* data) { return data->helplines.lockedToView; }

void LockedToViewCb(int, RUBBERBAND_rubberband_data_s* data, void*)
{
    data->helplines.lockedToView = !data->helplines.lockedToView;
}

void UpdateRelativeToGeomOriginForInferFromLeader(RUBBERBAND_rubberband_data_s* data, Tag object)
{
    data->helplines.dragReference = object;
}

void GetPropertyMaskInfo(std::vector<UString>& names, std::vector<int>& bits)
{
    for (const KindOfHelpline& kind : kinds) {
        names.emplace_back(kind.name);
        bits.push_back(kind.bit);
    }
}

}

void HELPLINE_enable_helper_lines(RUBBERBAND_rubberband_data_s* data, bool on) { data->helplines.on = on; }

void HELPLINE_set_inferred_mask(RUBBERBAND_rubberband_data_s* data, int mask) { data->helplines.mask = mask; }

void HELPLINE_set_associative_origins_on_compute(RUBBERBAND_rubberband_data_s* data, bool on)
{
    data->helplines.holdOrigins = on;
}

void HELPLINE_reset_short_list(RUBBERBAND_rubberband_data_s* data)
{
    data->helplines.shortList.clear();
    data->helplines.isOverLatest = false;
}

int HELPLINE_filter_cb(Tag object, RUBBERBAND_rubberband_data_s* data, KZUI_selection_s*)
{
    if (object && (!TAG_ask_pointer_of_tag(object) || object == data->annotation))
        return 0;
    const bool givesHelpline = object && data->helplines.on && DraftingUI::Helpline::ProcessSelection(data, object);
    return givesHelpline ? 1 : 2;
}

void RUBBERBAND_update_cursor(RUBBERBAND_rubberband_data_s* data, const DraftingUI::Helpline::Reference& helpline)
{
    auto& shortList = data->helplines.shortList;
    std::erase_if(shortList, [&](const auto& known) { return known.object == helpline.object; });
    shortList.insert(shortList.begin(), helpline);
    if (shortList.size() > DraftingUI::Helpline::shortListLength)
        shortList.pop_back();
    data->helplines.isOverLatest = true;
}

}
