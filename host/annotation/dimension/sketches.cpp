/*
 * Keeps the active sketch of the session and tells to which sketch a dimension belongs, by way of
 * the context behind its annotation. Creating a sketch puts it into the work part and makes it the
 * active one; the active sketch is reported only while its part is the work part, and the sketch
 * command is available only then. Further queries read the preferences for text height and solver,
 * and look for a driving dimension that repeats another.
 */
#include "host/annotation/dimension/sketches.h"

#include "host/annotation/dimension/dimension_object.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/part/part_context.h"
#include "host/system/reset.h"
#include "host/system/settings.h"

namespace Quor {

namespace {

// In millimetres.
constexpr const char* textHeight = "Sketch_dimensionTextHeight";
const System::SettingDefault s_textHeight(System::SettingKind::Preference, textHeight, 3.5);

constexpr const char* currentSolver = "Sketch_currentSolver";
const System::SettingDefault s_currentSolver(System::SettingKind::Preference, currentSolver, false);

System::SessionState<Tag> s_activeSketch;
System::SessionState<Sketch::Command> s_command;

bool MeanTheSame(const ANNOT_associativity_s& a, const ANNOT_associativity_s& b)
{
    // Where both references mean the whole object, their points do not matter; in every other case
    // the points must coincide too.
    const bool isWhole = a.pointType == assocObject && b.pointType == assocObject;
    return a.assoc_object_1 == b.assoc_object_1 && (isWhole || Coincide(a.point, b.point));
}

bool AreIdentical(const Annot::BaseDimension& a, const Annot::BaseDimension& b)
{
    const auto match = [&](int ofA, int ofB) { return MeanTheSame(a.GetAssociativity(ofA), b.GetAssociativity(ofB)); };
    // The order of the references does not count: a dimension from A to B is identical to one from
    // B to A.
    return a.GetClassType() == b.GetClassType() && ((match(1, 1) && match(2, 2)) || (match(1, 2) && match(2, 1)));
}

const SKET_sketch* AskSketch(Tag sketch) { return OM::TagToTypedPointer<SKET_sketch>(sketch); }

}

OM_SCHEMA(SKET_sketch, OM::ModelClass);

Tag SKET_ask_active_sketch()
{
    const SKET_sketch* sketch = AskSketch(*s_activeSketch);
    // The stored tag is kept when the work part changes, so the sketch counts as active again once
    // its part is back.
    return sketch && sketch->GetOwningPart() == CONTEXT_ask_work_part() ? sketch->GetTag() : NULL_TAG;
}

bool DIM_is_sketch_dimension(Tag dimension)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(dimension);
    return annotation && annotation->context && annotation->context->type == Annot::Context::sketch;
}

Tag SKUTIL_ask_sketch_of_dimension(Tag dimension)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(dimension);
    // A context of another kind gives null here, so its dimension counts as outside of sketches.
    const auto* context = annotation ? OM::Cast<Annot::SketchContext>(annotation->context.Get()) : nullptr;
    return context ? OM_ask_object_tag(context->owner) : NULL_TAG;
}

bool SKUTIL_is_drafting_sketch(Tag sketch) { return AskSketch(sketch) && AskSketch(sketch)->isForDrafting; }
bool SKUTIL_is_text_size_fixed_on(Tag sketch) { return AskSketch(sketch) && AskSketch(sketch)->isTextSizeFixed; }

double SKUTIL_ask_dim_text_height(PART_units units)
{
    return System::Settings::GetDouble(System::SettingKind::Preference, textHeight)
        * Headless::UnitFactor(PART_millimetres, units);
}

}

namespace Quor::Annot {

OM_SCHEMA(SketchContext, OM::ModelClass);

}

namespace Quor::Sketch {

bool IsCurrentSolverInUse() { return System::Settings::GetLogical(System::SettingKind::Preference, currentSolver); }

Tag FindIdenticalDimension(Tag dimension)
{
    const Tag sketch = SKUTIL_ask_sketch_of_dimension(dimension);
    const auto* object = OM::TagToTypedPointer<RM_entity>(ANN_ASSOC_ask_assoc_obj(dimension, 1));
    if (!sketch || !object)
        return NULL_TAG;
    // The followers of the first reference are enough: an identical dimension refers to that
    // object as well, be it as its second reference.
    for (const Tag follower : object->GetFollowers()) {
        const auto* other = follower == dimension ? nullptr : OM::TagToTypedPointer<Annot::BaseDimension>(follower);
        // Only the one that is found has to drive; the dimension asked about may be a reference
        // dimension.
        if (other && other->IsDriving() && SKUTIL_ask_sketch_of_dimension(follower) == sketch
            && AreIdentical(*other, *OM::TagToTypedPointer<Annot::BaseDimension>(dimension)))
            return follower;
    }
    return NULL_TAG;
}

bool IsConstantDim(Tag dimension)
{
    const auto* asked = OM::TagToTypedPointer<Annot::MeasurementDimension>(dimension);
    return asked && DIM_is_sketch_dimension(dimension) && asked->GetDefinition().driving.isConstant;
}

// The same object is handed out each time, so its flag outlasts a pause in which no sketch is
// active.
Command* Command::AskSketchCommand() { return SKET_ask_active_sketch() ? &*s_command : nullptr; }

}

namespace Quor::Headless {

Tag CreateSketch()
{
    auto* sketch = OM::NewObject<SKET_sketch>();
    // Without this the new sketch would not be reported as active, because its part is compared
    // with the work part.
    sketch->SetOwningPart(CONTEXT_ask_work_part());
    // Settled once, by the kind of the work view at the time of creation.
    sketch->isForDrafting = !VIEW_is_modeling_type(DSS_VIEW_ask_work_view());
    ActivateSketch(sketch->GetTag());
    return sketch->GetTag();
}

void ActivateSketch(Tag sketch) { *s_activeSketch = sketch; }

}
