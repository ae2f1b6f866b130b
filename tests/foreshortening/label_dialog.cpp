#include "tests/foreshortening/label_dialog.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/origin_builder.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"

namespace Quor::AnnotUI {

namespace {

class Width : public ANNOT_annotation {
    OM_CLASS(Width, ANNOT_annotation)
public:
    std::vector<Annot::SymbolLine> GetSymbolLines() const override
    {
        using Annot::SymbolLine;
        const auto line = [](const Math::Point3& start, const Math::Point3& end) {
            return Headless::Shape { .kind = Headless::ShapeKind::Line, .start = start, .end = end };
        };
        return {
            { SymbolLine::ExtensionLine, 1, line({ 0, 0, 0 }, { 0, 50, 0 }) },
            { SymbolLine::ArrowLine, 1, line({ 0, 50, 0 }, { 300, 50, 0 }), { { 140, 50, 0 }, { 160, 50, 0 } } },
        };
    }
};

}

OM_SCHEMA(Width, OM::ModelClass);
OM_SCHEMA(WidthBuilder, OM::ModelClass);
OM_SCHEMA(LineHandle, OM::Component, OM_ATTRIBUTE(0, m_handle));
OM_SCHEMA(LabelDialog, OM::Component, OM_ATTRIBUTE(0, m_foreshorteningSymbol));

Annot::AnnotationKind WidthBuilder::AskKind(const Annot::GlueBuilderData&) const
{
    return { Width::ThisClassId, RM_dimension, 1 };
}

ANNOT_annotation* CreateWidth(Tag view)
{
    auto* builder = OM::NewObject<WidthBuilder>();
    builder->SetOwningPart(CONTEXT_ask_work_part());
    builder->SetText({ "300" });
    builder->GetOrigin()->SetAnnotationView(view);
    builder->Commit();
    return static_cast<ANNOT_annotation*>(builder->AskObject());
}

}
