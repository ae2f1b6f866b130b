#include "host/controls/direction_fields.h"

#include "host/annotation/dimension/dimension_types.h"
#include "host/automation/property_values.h"
#include "host/controls/point_field.h"
#include "host/dialog/event_pass.h"
#include "host/dialog/framework.h"
#include "host/dialog/graphics_interpreter.h"
#include "host/dialog/unfinished_input.h"
#include "host/display/views.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/directions.h"
#include "host/interfaces/points_and_sections.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/pmi/design_in_context.h"

namespace Quor {

namespace {

// An object of another component leaves only its place.
SEL_selected_object_s MapToWorkPart(SEL_selected_object_s pick)
{
    using Context = PMI::IPMIDesignInContextManager;
    Context::MapObjectToWorkPart(pick.object, pick.object);
    Context::MapObjectToWorkPart(pick.second, pick.second);
    Context::TransformPointToWorkPart(pick.point, pick.point);
    return pick;
}

// A point that was made for a direction goes when none has come of it.
void DeleteIfUnused(Tag point)
{
    if (const auto* entity = OM::TagToTypedPointer<RM_entity>(point);
        entity && entity->hidden && entity->GetFollowers().empty())
        UPDATE_delete_objects_immediately({ point });
}

}

void UICOMP_vector::init(OM::MethodicObject* object)
{
    Base::init(object);
    allow_point_snaping(true);
    ask_git()->ask_context()->snapsInComponents = true;
}

void UICOMP_vector::set_vector(Tag direction)
{
    DeleteIfUnused(m_firstPoint);
    m_firstPoint = NULL_TAG;
    SetOnly(direction);
}

Math::Vector3 UICOMP_vector::AskPlaneNormal(Tag view) const
{
    if (!m_isFlat)
        return {};
    Math::Matrix3 axes;
    if (const auto* parms = OM::Cast<CSYSTEM_xform_parms>(SO_ask_parms(m_csys)))
        XFORM_ask_xform(parms->xform, axes);
    else
        VIEW_ask_matrix(view, axes);
    return Row(axes, 2);
}

bool UICOMP_vector::take_pick(const SEL_selected_object_s& shown, KZUI_SELECTION_GESTURE gesture)
{
    const bool isPoint = !shown.object || shown.pointType != INFER_PT_none || shown.type == RM_point;
    const SEL_selected_object_s pick = MapToWorkPart(shown);
    if (isPoint && !m_firstPoint) {
        m_firstPoint = FindOrCreatePoint(pick);
        UnfinishedInput::Set(*this, [](UICOMP& field) {
            if (auto* vector = OM::Cast<UICOMP_vector>(&field)) {
                DeleteIfUnused(vector->m_firstPoint);
                vector->m_firstPoint = NULL_TAG;
            }
        });
        return true;
    }
    const Math::Vector3 normal = AskPlaneNormal(pick.view);
    const Tag secondPoint = isPoint ? FindOrCreatePoint(pick) : NULL_TAG;
    const Tag direction = isPoint
        ? Journalled<JA::DirectionCollection>().CreateDirectionBetween(m_firstPoint, secondPoint, normal)
        : Journalled<JA::DirectionCollection>().CreateDirectionOf(pick.object, normal);
    if (!direction) {
        DeleteIfUnused(secondPoint);
        if (m_isFlat)
            ask_framework()->warning(ERROR_decode(Annot::directionAlongView));
        return false;
    }
    DeleteIfUnused(m_firstPoint);
    m_firstPoint = NULL_TAG;
    return Base::take_pick(
        { .object = direction, .viewSequence = pick.viewSequence, .view = pick.view, .point = pick.point }, gesture);
}

bool UICOMP_direction::user_reverse()
{
    return PerformAction([this] {
        if (!CanTakeInput())
            return false;
        m_direction = -m_direction.Get();
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

void UICOMP_coord_system::set_csys_tag(Tag csys)
{
    m_csys = csys;
    write_bound_value(csys, false);
}

void UICOMP_coord_system::show_bound_value(const Property::Value& value) { m_csys = value.GetTag(); }

bool UICOMP_coord_system::user_pick(Tag shown)
{
    return PerformAction([=, this] {
        if (!CanTakeInput() || !PassesFilters(*this, shown))
            return false;
        const Tag csys = Headless::CoordinateSystemInWorkPart(shown);
        write_bound_value(csys, true);
        m_csys = csys;
        changed(this, UIFW_EVENT_changed);
        return true;
    });
}

OM_SCHEMA(
    UICOMP_vector, OM::Component, OM_ATTRIBUTE(0, m_firstPoint), OM_ATTRIBUTE(1, m_csys), OM_ATTRIBUTE(2, m_isFlat));
OM_SCHEMA(UICOMP_direction, OM::Component, OM_ATTRIBUTE(0, m_direction), OM_ATTRIBUTE(1, m_origin));
OM_SCHEMA(UICOMP_coord_system, OM::Component, OM_ATTRIBUTE(0, m_csys));

}
