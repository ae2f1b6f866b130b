#include "host/annotation/core/associativity.h"

#include <algorithm>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/leader/leader_kinds.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/geometry/curve_evaluation.h"
#include "host/geometry/shape_tests.h"
#include "host/geometry/smart_points.h"
#include "host/part/occurrences.h"

namespace Quor::Annot {

void AssociativityUtils::GetAnnotationsToObject(Tag object, std::vector<Tag>& annotations)
{
    const auto* entity = OM::TagToTypedPointer<RM_entity>(object);
    if (!entity)
        return;
    for (const Tag follower : entity->GetFollowers()) {
        const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(follower);
        if (annotation && annotation->IsAssociatedTo(object)
            && std::ranges::find(annotations, follower) == annotations.end())
            annotations.push_back(follower);
    }
}

int AssociativityUtils::GetAssociativityStatus(Tag object, int)
{
    const Tag original = OCC_is_entity_occurrence(object) ? OCC_ask_original_of_occ(object) : object;
    const auto* entity = OM::TagToTypedPointer<RM_entity>(original);
    const bool holds = entity ? !entity->gotDumb : OM::TagToTypedPointer<VIEW_base>(original) != nullptr;
    return holds ? 0 : 1;
}

bool AssociativityUtils::InferScreenPositionAssociativity(Tag object)
{
    return Headless::ShapeOf(object).kind == Headless::ShapeKind::Point && !POINT_is_smart(object);
}

void AssociativityUtils::KeepAngle(ANNOT_annotation& annotation, const std::optional<double>& lent)
{
    if (!lent)
        return;
    annotation.Recompute();
    if (annotation.GetLentAngle())
        return;
    GlueBuilderData data = annotation.GetData();
    KeepAngle(data, lent);
    annotation.SetData(data);
}

void AssociativityUtils::KeepAngle(GlueBuilderData& data, const std::optional<double>& lent)
{
    if (!lent)
        return;
    ANN_GBL_all_annotation_prefs_t style = *data.style;
    style.angle = style.lettering.angle = *lent;
    style.values.Set("LetteringAngle", *lent);
    data.style = ANN_GBL_share(std::move(style));
}

bool AssociativityUtils::CanEndLeader(Tag object, ANN_LEADER_type_t leaderType)
{
    if (!OM::TagToTypedPointer<RM_displayable_entity>(object))
        return false;
    return KindOf(leaderType).route != Leader::extension || EVC_initialize(OCC_ask_original_of_occ(object)).curve;
}

bool AssociativityUtils::IsDraftObjectAssocToMemberView(Tag object, Tag& view)
{
    const bool isInMember = VIEW_is_drafting_member(ES_VDG_ask_first_view(object));
    if (isInMember)
        view = ES_VDG_ask_first_view(object);
    return isInMember;
}

bool AssociativityUtils::CanHoldOrigin(Tag object)
{
    return OM::TagToTypedPointer<RM_displayable_entity>(object) || OM::TagToTypedPointer<VIEW_base>(object);
}

}
