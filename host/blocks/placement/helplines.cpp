#include <span>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/blocks/placement/rubberband_record.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/geometry/smart_points.h"
#include "host/part/entity_records.h"
#include "host/part/lengths.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/pmi/design_in_context.h"

namespace Quor {

using Record = RUBBERBAND_rubberband_data_s;

namespace DraftingUI::Helpline {

namespace {

// An annotation is attracted from this far; as large as its text, whatever scale and units its view has.
double AskReach(const ANNOT_annotation& moving) { return Headless::ByWorkUnits(2, 0.08) * moving.GetScale(); }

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

// What the object is good for, the best first.
std::vector<Kind> ListKinds(Tag object)
{
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(object, type, subtype);
    if (type == RM_view)
        return { relativeToView, horizontal, vertical };
    if (type == RM_dimension)
        return { dimensionLine, stacking, horizontal, vertical };
    return { OM::TagToTypedPointer<ANNOT_annotation>(object) ? stacking : relativeToGeometry, horizontal, vertical };
}

// Where the helplines of the object start, in its own space.
Math::Point3 PlaceOf(const OM::Object& object)
{
    if (const auto* annotation = OM::Cast<const ANNOT_annotation>(&object))
        return annotation->GetOrigin();
    const auto* entity = OM::Cast<const RM_displayable_entity>(&object);
    if (entity && OCC_is_entity_occurrence(entity->GetTag()))
        return Headless::MiddleOf(entity->GetTag());
    return entity ? BOX3_centre(entity->extent->GetBox()) : Math::Point3 {};
}

// What a custom symbol is drawn from changes when that is turned or replaced, so the symbol itself holds an annotation.
Tag FindHolder(Tag object)
{
    if (OCC_is_entity_occurrence(object))
        return OCC_ask_occ_of_proto_in_part_occ(
            FindHolder(OCC_ask_prototype_of_occ(object)), OCC_ask_parent_part_occ(object));
    const Tag symbol = Annot::CustomSymbolUtil::IsMemberOfSymbol(object);
    return symbol ? symbol : object;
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

// The annotation is not aligned to what lies right under it.
std::span<const Reference> AskAttracting(const Trail& trail)
{
    return std::span(trail.shortList).subspan(trail.isOverLatest ? 1 : 0);
}

// The kind of helpline that the object gives in a direction, 0 none.
int AskHelpline(int mask, Kind direction, const Reference& reference)
{
    const bool isDimensionLine = direction == horizontal && mask & reference.bit & dimensionLine;
    return isDimensionLine ? dimensionLine : mask & direction;
}

// Onto the nearest helpline that runs in this direction of the annotation's plane.
Math::Point3 AlignInDirection(Record& data, Kind direction, const ANNOT_annotation& moving, const Math::Point3& from)
{
    const Math::Vector3 across = Row(moving.GetOrientation(), direction == horizontal ? 1 : 0);
    double step = 0, nearest = AskReach(moving);
    for (const Reference& reference : AskAttracting(data.trail)) {
        const int bit = AskHelpline(data.helplines->mask, direction, reference);
        const double distance = Dot(reference.point - from, across);
        if (!bit || std::abs(distance) > nearest || !TAG_ask_pointer_of_tag(reference.object))
            continue;
        step = distance;
        nearest = std::abs(distance);
        data.trail.inUse = reference;
        data.trail.inUse->bit = bit;
    }
    return from + across * step;
}

// Behind which annotation of a stack the moving one would stand, and in which row.
struct PlaceInStack {
    const ANNOT_annotation* base;
    bool isAbove;
};

// Along the text's own upright, so that half of the annotation lies above and half of it below.
double FindHeightAboveMiddle(const ANNOT_annotation& annotation, const Math::Point3& cursor)
{
    Math::Point3 middle = annotation.GetBoxCorner();
    ANNOT_translate_point(middle, annotation.GetBoxWidth() / 2, -annotation.GetBoxHeight() / 2, 0,
        annotation.GetOrientation(), annotation.GetScale());
    const Math::Vector3 way = annotation.GetOrientation() * (cursor - middle);
    return way.y * std::cos(annotation.GetAngle()) - way.x * std::sin(annotation.GetAngle());
}

// Over the base, the cursor chooses the row in which it goes to the end; over a member, whether it goes before or
// behind that one. Without a tie nobody would make room, and it goes to the end.
PlaceInStack FindPlaceInStack(const ANNOT_annotation& met, const Math::Point3& cursor, bool isTied)
{
    const double height = FindHeightAboveMiddle(met, cursor), tolerance = EQ_ask_number_tolerance();
    const ANNOT_annotation* base = met.FindStackBase();
    const bool isAbove = base ? met.StandsAboveBase() : height > tolerance;
    if (base && isTied)
        return { (isAbove ? height : -height) < -tolerance ? base : &met, isAbove };
    const ANNOT_annotation* end = &met;
    while (const ANNOT_annotation* next = end->FindNextInStack(isAbove))
        end = next;
    return { end, isAbove };
}

// An annotation of a sheet stays there when it is put on PMI that a view shows.
bool MayStack(const ANNOT_annotation& moving, const ANNOT_annotation& met)
{
    return moving.GetOwningPart() == met.GetOwningPart()
        && DWG_ask_drawing_of_object(moving.GetTag()) == DWG_ask_drawing_of_object(met.GetTag())
        && moving.AcceptsPlane(met.GetPlane());
}

// The annotation that the cursor met last takes the moving one into its stack while the cursor is on it, or near that
// place.
Math::Point3 AlignToStack(Record& data, const ANNOT_annotation& moving, const Math::Point3& from)
{
    Trail& trail = data.trail;
    if (trail.shortList.empty() || !(data.helplines->mask & trail.shortList.front().bit & stacking))
        return from;
    const auto* met = OM::TagToTypedPointer<ANNOT_annotation>(FindHolder(trail.shortList.front().object));
    if (!met || !MayStack(moving, *met))
        return from;
    const Tag view = ES_VDG_ask_first_view(met->GetTag()), ownView = ES_VDG_ask_first_view(moving.GetTag());
    const Math::Point3 cursor = FindCursorOnPlane(*data.context, *met);
    const auto [base, isAbove] = FindPlaceInStack(*met, cursor, data.helplines->holdsOrigins);
    const Math::Point3 place = MAP_between_views(view, ownView, moving.FindPlaceInStack(*base, isAbove));
    if (!trail.isOverLatest && Distance(place, MAP_between_views(view, ownView, cursor)) > AskReach(moving))
        return from;
    trail.inUse = MakeReference(data, base->GetTag(), stacking);
    return place;
}

const std::optional<Annot::Margins>& FindMargins(Record& data)
{
    Trail& trail = data.trail;
    const Tag ownView = ES_VDG_ask_first_view(data.annotation);
    const Tag view = ownView ? ownView : DSS_VIEW_ask_work_view();
    Math::Matrix3 axes;
    VIEW_ask_matrix(view, axes);
    if (trail.marginsOf != data.annotation || trail.marginView != view || trail.marginAxes != axes) {
        trail.marginsOf = data.annotation;
        trail.marginView = view;
        trail.marginAxes = axes;
        trail.margins = Annot::Margins::Find(data.annotation);
    }
    return trail.margins;
}

Math::Point3 AlignToMargin(Record& data, const ANNOT_annotation& moving, const Math::Point3& from)
{
    const auto& margins = FindMargins(data);
    if (!margins)
        return from;
    const Math::Point3 place = margins->FindNearest(moving, from);
    const Math::Vector3 seenStep = margins->axes * (place - from);
    if (std::hypot(seenStep.x, seenStep.y) > AskReach(moving))
        return from;
    data.trail.inUse = Reference { NULL_TAG, margin, place, data.trail.marginView };
    return place;
}

Math::Point3 AlignToNeighbours(Record& data, const ANNOT_annotation& annotation, const Math::Point3& cursor)
{
    Math::Point3 place = AlignToStack(data, annotation, cursor);
    if (data.trail.inUse)
        return place;
    for (const Kind direction : { horizontal, vertical })
        place = AlignInDirection(data, direction, annotation, place);
    return data.helplines->mask & margin && !data.trail.inUse ? AlignToMargin(data, annotation, place) : place;
}

// What the annotation keeps its distance from when no helpline attracts it: geometry, or else the member view in which
// it or the cursor is.
std::optional<Reference> FindSurroundings(const Record& data)
{
    const Trail& trail = data.trail;
    if (data.helplines->mask & relativeToGeometry) {
        if (trail.isOverLatest && trail.shortList.front().bit == relativeToGeometry)
            return trail.shortList.front();
        if (TAG_ask_pointer_of_tag(trail.dragReference))
            return MakeReference(data, trail.dragReference, relativeToGeometry);
    }
    if (data.helplines->mask & relativeToView)
        for (const Tag view : { ES_VDG_ask_first_view(data.annotation), data.context->view })
            if (VIEW_is_drafting_member(view))
                return MakeReference(data, view, relativeToView);
    return std::nullopt;
}

}

Math::Point3 Align(RUBBERBAND_rubberband_data_s& data, const ANNOT_annotation& annotation, const Math::Point3& cursor)
{
    std::optional<Reference>& inUse = data.trail.inUse;
    inUse.reset();
    if (!data.helplines->on || data.context->snap)
        return cursor;
    if (IsLockedToView(&data)) {
        inUse = MakeReference(data, data.helplines->lockedView, relativeToView);
        return cursor;
    }
    const Math::Point3 place = AlignToNeighbours(data, annotation, cursor);
    if (!inUse)
        inUse = FindSurroundings(data);
    return place;
}

Annot::OriginDefinition DefineOrigin(const std::optional<Reference>& helpline)
{
    if (!helpline)
        return {};
    const auto* kind = std::ranges::find(kinds, helpline->bit, &KindOfHelpline::bit);
    return { .type = kind->originType, .associatedObject = FindHolder(helpline->object), .view = helpline->view };
}

void SetUp(RUBBERBAND_rubberband_data_s* data, KZUI_selection_s* context, int inferredMask)
{
    context->rubberband = data;
    data->helplines.Edit().mask = inferredMask;
}

std::optional<Reference> ProcessSelection(RUBBERBAND_rubberband_data_s* data, Tag object)
{
    if (Annot::Origin::HasCircularReference(FindHolder(object), data->annotation))
        return std::nullopt;
    for (const Kind bit : ListKinds(object))
        if (data->helplines->mask & bit)
            return MakeReference(*data, object, bit);
    return std::nullopt;
}

bool IsLockedToView(const RUBBERBAND_rubberband_data_s* data)
{
    return OM::TagToTypedPointer<VIEW_base>(data->helplines->lockedView);
}

void LockedToViewCb(RUBBERBAND_rubberband_data_s* data)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(data->annotation);
    const bool locks = annotation && !IsLockedToView(data);
    data->helplines.Edit().lockedView = locks ? annotation->GetOriginDefinition().associatedObject : NULL_TAG;
}

// A custom symbol counts as geometry only for what was put on its lines. What was lined up with it is free, as beside
// other annotations.
void UpdateRelativeToGeomOriginForInferFromLeader(RUBBERBAND_rubberband_data_s* data, Tag object)
{
    const bool isHeld = ListKinds(object).front() == relativeToGeometry
        || ANN_ORIGIN_ask_associative_origin_type(data->annotation) == originRelativeToGeometry;
    data->trail.dragReference = isHeld ? object : NULL_TAG;
}

void GetPropertyMaskInfo(std::vector<UString>& names, std::vector<int>& bits)
{
    for (const KindOfHelpline& kind : kinds) {
        names.emplace_back(kind.name);
        bits.push_back(kind.bit);
    }
}

}

void HELPLINE_enable_helper_lines(RUBBERBAND_rubberband_data_s* data, bool on) { data->helplines.Edit().on = on; }

void HELPLINE_set_inferred_mask(RUBBERBAND_rubberband_data_s* data, int mask) { data->helplines.Edit().mask = mask; }

void HELPLINE_set_associative_origins_on_compute(RUBBERBAND_rubberband_data_s* data, bool on)
{
    data->helplines.Edit().holdsOrigins = on;
}

void HELPLINE_reset_short_list(RUBBERBAND_rubberband_data_s* data)
{
    data->trail.shortList.clear();
    data->trail.isOverLatest = false;
}

HELPLINE_verdict_t HELPLINE_filter_cb(Tag object, RUBBERBAND_rubberband_data_s* data, KZUI_selection_s*)
{
    if (object && (!TAG_ask_pointer_of_tag(object) || object == data->annotation))
        return HELPLINE_refused;
    const bool givesHelpline = object && data->helplines->on && DraftingUI::Helpline::ProcessSelection(data, object);
    return givesHelpline ? HELPLINE_given : HELPLINE_undecided;
}

void RUBBERBAND_update_cursor(RUBBERBAND_rubberband_data_s* data, const DraftingUI::Helpline::Reference& helpline)
{
    auto& shortList = data->trail.shortList;
    std::erase_if(shortList, [&](const auto& known) { return known.object == helpline.object; });
    shortList.insert(shortList.begin(), helpline);
    if (shortList.size() > DraftingUI::Helpline::shortListLength)
        shortList.pop_back();
    data->trail.isOverLatest = true;
}

}
