#include "host/annotation/dimension/sketches.h"

#include "host/annotation/core/annotation_object.h"
#include "host/object_model/schema.h"
#include "host/part/parts.h"
#include "host/system/settings.h"

namespace Quor {

namespace {

// In millimetres.
constexpr const char* textHeight = "Sketch_dimensionTextHeight";
const System::SettingDefault s_textHeight(System::SettingKind::Preference, textHeight, 3.5);

const SKET_sketch* AskSketch(Tag sketch) { return OM::TagToTypedPointer<SKET_sketch>(sketch); }

}

OM_SCHEMA(SKET_sketch, OM::ModelClass);

bool DIM_is_sketch_dimension(Tag dimension)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(dimension);
    return annotation && annotation->context && annotation->context->type == Annot::Context::sketch;
}

Tag SKUTIL_ask_sketch_of_dimension(Tag dimension)
{
    const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(dimension);
    const auto* context = annotation ? OM::Cast<Annot::SketchContext>(annotation->context.Get()) : nullptr;
    return context ? OM_ask_object_tag(context->owner) : NULL_TAG;
}

bool SKUTIL_is_drafting_sketch(Tag sketch) { return AskSketch(sketch) && AskSketch(sketch)->isForDrafting; }
bool SKUTIL_is_text_size_fixed_on(Tag sketch) { return AskSketch(sketch) && AskSketch(sketch)->isTextSizeFixed; }

double SKUTIL_ask_dim_text_height(PART_units units)
{
    constexpr double millimetresPerInch = 25.4;
    const double height = System::Settings::GetDouble(System::SettingKind::Preference, textHeight);
    return units == PART_inches ? height / millimetresPerInch : height;
}

}

namespace Quor::Annot {

OM_SCHEMA(SketchContext, OM::ModelClass);

}
