#include "host/annotation/core/annotation_report.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/glue_builder.h"
#include "host/automation/journal.h"
#include "host/automation/picks.h"
#include "host/part/part_context.h"

namespace Quor::Headless {

namespace {

void DescribeBuilder(const JAX_BASE_BUILDER& builder, int depth, std::string& text)
{
    const std::string indent(2 * depth, ' ');
    for (const BuilderProperty& property : builder.GetProperties()) {
        if (!property.IsPart())
            text += indent + property.GetName() + " = " + property.Describe() + '\n';
        else if (const auto* part = OM::Cast<JAX_BASE_BUILDER>(property.Get().GetObject())) {
            text += indent + property.GetName() + '\n';
            DescribeBuilder(*part, depth + 1, text);
        }
    }
    if (const auto* pick = OM::Cast<SELECT_OBJECT>(&builder))
        text += indent + JAM::Describe(pick->GetLastPick()) + '\n';
    if (const auto* picks = OM::Cast<SELECT_OBJECT_LIST>(&builder))
        for (const SELECT_OBJECT_pick_s& pick : picks->GetPicks())
            text += indent + JAM::Describe(pick) + '\n';
    if (const auto* list = OM::Cast<OBJECT_LIST>(&builder))
        for (int i = 0; i < list->GetCount(); i++)
            if (const auto* item = OM::Cast<JAX_BASE_BUILDER>(list->GetNth(i)))
                DescribeBuilder(*item, depth, text);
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
