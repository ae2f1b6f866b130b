/*
 * Registers the classes of the label dialog and builds the dimensions with freely chosen lines
 * that tests put symbols on.
 */
#include "tests/foreshortening/label_dialog.h"

#include "host/annotation/core/origin_builder.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"

namespace Quor::AnnotUI {

Headless::Shape Line(const Math::Point3& start, const Math::Point3& end)
{
    return { .kind = Headless::ShapeKind::Line, .start = start, .end = end };
}

OM_SCHEMA(Width, OM::ModelClass);
OM_SCHEMA(WidthBuilder, OM::ModelClass);
OM_SCHEMA(LineHandle, OM::Component, OM_ATTRIBUTE(0, m_handle));
OM_SCHEMA(LabelDialog, OM::Component, OM_ATTRIBUTE(0, m_foreshorteningSymbol));

// Naming the class of Width here is what makes Commit create one, and so what the cast in
// CreateWidth relies on.
Annot::AnnotationKind WidthBuilder::AskKind(const Annot::GlueBuilderData&) const
{
    return { Width::ThisClassId, RM_dimension, GetSubtype() };
}

Width* CreateWidth(Tag view, int subtype)
{
    auto* builder = OM::NewObject<WidthBuilder>();
    // Part, subtype and view are set before Commit, which makes the dimension from them.
    builder->SetOwningPart(CONTEXT_ask_work_part());
    builder->SetSubtype(subtype);
    builder->SetText({ "300" });
    builder->GetOrigin()->SetAnnotationView(view);
    builder->Commit();
    return static_cast<Width*>(builder->AskObject());
}

}
