/*
 * Finds the annotations of a part and writes one out as text. DescribeAnnotation puts the class
 * name before a description, whose content comes from the describer: places mapped into the
 * annotation's first view, texts and leaders, and for a complete description also what a builder
 * opened on it reads back.
 */
#include "host/annotation/core/annotation_report.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/glue_builder.h"
#include "host/automation/description.h"
#include "host/display/view_dependency.h"
#include "host/drawing/drawing_maps.h"
#include "host/part/part_context.h"

namespace Quor::Headless {

namespace {

// What a dialog would show.
void AddBuilder(const ANNOT_annotation& annotation, Description& text)
{
    if (!OM::IsSubClass(annotation.GetBuilderClassId(), Annot::GlueBuilder::ThisClassId))
        return;
    JAX_BASE_BUILDER* builder = nullptr;
    // Opens the builder on the existing annotation, just to read it. It belongs to this function
    // and is deleted once its part of the description is written.
    Annot::GlueBuilder::Create(
        annotation.GetBuilderClassId(), false, annotation.GetOwningPart(), annotation.GetTag(), &builder);
    text.AddPart("builder", builder);
    OM_delete_object(builder);
}

const Describer<ANNOT_annotation> s_describer([](const ANNOT_annotation& annotation, Description& text) {
    const Tag view = ES_VDG_ask_first_view(annotation.GetTag());
    text.Show("origin", MAP_model_point_to_drawing_view(view, annotation.GetOrigin()));
    if (const double angle = annotation.GetLetteringAngle(); angle != 0)
        text.Show("angle", angle);
    for (const TEXT_lines_s& lines : annotation.GetTexts())
        text.Show("text", lines);
    for (int i = 0; i < annotation.GetNumLeaders(); i++) {
        const Annot::LeaderDefinition leader = annotation.GetLeaderDefinition(i);
        text.Show("leader to", MAP_model_point_to_drawing_view(view, leader.GetTerminatorPointOnDrawing()));
        text.Add("leader side", leader.GetStubSide());
    }
    // A shorter description ends here, which spares it the cost of creating a builder.
    if (!text.IsComplete())
        return;
    text.Add("axes", annotation.GetOrientation());
    AddBuilder(annotation, text);
});

}

std::vector<ANNOT_annotation*> AskAnnotations(Tag part)
{
    std::vector<ANNOT_annotation*> annotations;
    part = part ? part : CONTEXT_ask_work_part();
    // NULL_TAG starts the walk and a null result ends it. An annotation whose owner is itself an
    // annotation is a piece of that one and is left out.
    for (Tag entity = ES_cycle_entities_by_layer(part, 0, NULL_TAG); entity;
         entity = ES_cycle_entities_by_layer(part, 0, entity))
        if (auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(entity);
            annotation && !OM::Cast<ANNOT_annotation>(annotation->GetOwner()))
            annotations.push_back(annotation);
    return annotations;
}

std::string DescribeAnnotation(ANNOT_annotation& annotation)
{
    return OM_ask_class_name(annotation.GetClassId()) + ('\n' + Description::Of(annotation));
}

}
