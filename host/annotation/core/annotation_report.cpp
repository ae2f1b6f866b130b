#include "host/annotation/core/annotation_report.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/glue_builder.h"
#include "host/automation/journal.h"
#include "host/part/part_context.h"

namespace Quor::Headless {

namespace {

void DescribeBuilder(const JAX_BASE_BUILDER& builder, int depth, std::string& text)
{
    for (const BuilderProperty& property : builder.GetProperties()) {
        if (!property.IsPart())
            text += std::string(2 * depth, ' ') + property.GetName() + " = " + property.Describe() + '\n';
        else if (const auto* part = OM::Cast<JAX_BASE_BUILDER>(property.Get().GetObject())) {
            text += std::string(2 * depth, ' ') + property.GetName() + '\n';
            DescribeBuilder(*part, depth + 1, text);
        }
    }
}

}

std::vector<ANNOT_annotation*> AskAnnotations(Tag part)
{
    std::vector<ANNOT_annotation*> annotations;
    part = part ? part : CONTEXT_ask_work_part();
    for (Tag entity = ES_cycle_entities_by_layer(part, 0, NULL_TAG); entity;
         entity = ES_cycle_entities_by_layer(part, 0, entity))
        if (auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(entity))
            annotations.push_back(annotation);
    return annotations;
}

std::string DescribeAnnotation(ANNOT_annotation& annotation)
{
    std::string text = OM_ask_class_name(annotation.GetClassId());
    text += " at " + JAM::Describe(annotation.GetOrigin()) + ", leaders: " + std::to_string(annotation.GetNumLeaders())
        + '\n';
    JAX_BASE_BUILDER* builder = nullptr;
    Annot::GlueBuilder::Create(
        annotation.GetBuilderClassId(), false, annotation.GetOwningPart(), annotation.GetTag(), &builder);
    if (builder)
        DescribeBuilder(*builder, 1, text);
    OM_delete_object(builder);
    return text;
}

}
