#include <algorithm>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/text_box.h"
#include "host/display/view_dependency.h"
#include "host/drawing/drawing_maps.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"

namespace Quor {

using namespace Math;
using Annot::Attachment;
using Annot::GlueBuilderData;
using Annot::OriginDefinition;
using Annot::TextBox;

namespace {

bool IsSuppressed(const ANNOT_annotation& annotation)
{
    const Annot::PMIServices* services = Annot::PMIServices::AskPMIServices();
    return services && services->IsSuppressed(annotation.GetTag());
}

}

ANNOT_annotation* ANNOT_annotation::FindStackBase(const OriginDefinition& definition)
{
    return definition.type == originOffsetCharacter ? OM::TagToTypedPointer<ANNOT_annotation>(definition.GetObject())
                                                    : nullptr;
}

ANNOT_annotation* ANNOT_annotation::FindStackBase() const { return FindStackBase(GetOriginDefinition()); }

ANNOT_annotation* ANNOT_annotation::FindNextInStack(bool above, const ANNOT_annotation* passedOver) const
{
    for (const Tag tag : GetFollowers()) {
        auto* follower = OM::TagToTypedPointer<ANNOT_annotation>(tag);
        if (follower && follower != passedOver && follower->FindStackBase() == this
            && follower->m_standsAboveBase == above)
            return follower;
    }
    return nullptr;
}

void ANNOT_annotation::StandOn(ANNOT_annotation& base, bool above)
{
    OriginDefinition& definition = m_data.Edit().originDefinition;
    definition.type = originOffsetCharacter;
    definition.associatedObject = base.GetTag();
    m_originAttachment.Edit().Edit() = Attachment(base.GetTag(), m_origin);
    m_standsAboveBase = above;
    Follow(base);
    UPDATE_log_entity_to_update(GetTag());
}

// It comes right behind its base, together with what stands on itself; the others of the row go behind all of them.
void ANNOT_annotation::JoinStack()
{
    ANNOT_annotation* base = FindStackBase();
    for (const ANNOT_annotation* lower = base; lower; lower = lower->FindStackBase())
        if (lower == this) {  // It can't stand on what stands on it
            m_data.Edit().originDefinition = {};
            return;
        }
    if (!base)
        return;
    const Point3 place =
        MAP_between_views(ES_VDG_ask_first_view(GetTag()), ES_VDG_ask_first_view(base->GetTag()), m_origin);
    const bool above = base->FindStackBase() ? base->m_standsAboveBase : IsNearerAbove(*base, place);
    std::vector<ANNOT_annotation*> row { this };
    while (ANNOT_annotation* next = row.back()->FindNextInStack(!above))
        row.push_back(next);
    std::ranges::reverse(row);
    while (ANNOT_annotation* next = row.back()->FindNextInStack(above))
        row.push_back(next);
    if (ANNOT_annotation* behind = base->FindNextInStack(above, this))
        row.push_back(behind);
    for (ANNOT_annotation* member : row) {
        member->StandOn(*base, above);
        base = member;
    }
}

// Those behind it move up, unless it has gone to another view, or its base has.
void ANNOT_annotation::LeaveStack(ANNOT_annotation* base)
{
    if (!base || ES_VDG_ask_first_view(base->GetTag()) != ES_VDG_ask_first_view(GetTag()))
        return;
    if (ANNOT_annotation* next = FindNextInStack(m_standsAboveBase))
        next->StandOn(*base, m_standsAboveBase);
}

// What stood on it stays together: the first one becomes the base of the others.
void ANNOT_annotation::cascade_destroy()
{
    if (!OM::UndoLog::IsGoingBack()) {
        LeaveStack(FindStackBase());
        ANNOT_annotation *above = FindNextInStack(true), *below = FindNextInStack(false);
        if (above && below)
            below->StandOn(*above, false);
    }
    Base::cascade_destroy();
}

Point3 ANNOT_annotation::FindPlaceInStack(const ANNOT_annotation& base, bool above) const
{
    const TextBox own = FindTextBox(m_data, 0), below = FindTextBox(base.m_data, 0);
    const double gap = GetCharacterSize() / 2, right = below.low.x - own.low.x;
    const double up = above ? below.high.y + gap - own.low.y : below.low.y - gap - own.high.y;
    const double cosine = std::cos(base.GetAngle()), sine = std::sin(base.GetAngle());
    return base.FromOrigin({ right * cosine - up * sine, right * sine + up * cosine });
}

bool ANNOT_annotation::IsNearerAbove(const ANNOT_annotation& base, const Point3& place) const
{
    return Distance(FindPlaceInStack(base, true), place) < Distance(FindPlaceInStack(base, false), place);
}

void ANNOT_annotation::StandInStack()
{
    m_lentAngle = FindLentAngle();
    const ANNOT_annotation* base = FindStackBase();
    while (base && base->FindStackBase() && IsSuppressed(*base))
        base = base->FindStackBase();
    if (!base)
        return;
    SetView(ES_VDG_ask_first_view(base->GetTag()));
    const auto planeOf = [](const GlueBuilderData& data) {
        return std::tuple(data.plane, data.planeMethod, data.projectsOntoPlane);
    };
    if (planeOf(m_data) != planeOf(base->m_data)) {
        m_data.Edit().planeMethod = base->m_data->planeMethod;
        m_data.Edit().projectsOntoPlane = base->m_data->projectsOntoPlane;
        SetPlane(base->m_data->plane);
    }
    m_orientation = base->GetOrientation();
    m_origin = FindPlaceInStack(*base, m_standsAboveBase);
}

}
