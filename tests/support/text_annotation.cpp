/*
 * Lets the tests make a plain annotation of text lines without a dialog. OpenText creates the
 * builder, its caller fills in lines and origin, and Commit makes the object, which is read from
 * the builder before that is deleted. The builder's overrides tell its base which class and
 * subtype to create and how large the text is.
 */
#include "tests/support/text_annotation.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/text/text_size.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"
#include "host/system/errors.h"

namespace Quor::Annot {

namespace {

// Only to tell the classes apart.
class FramedText : public ANNOT_annotation {
    OM_CLASS(FramedText, ANNOT_annotation)
};
OM_SCHEMA(FramedText, OM::ModelClass);

}

OM_SCHEMA(TextBuilder, OM::ModelClass);

void TextBuilder::validate()
{
    for (const UString& line : m_Text.Get())
        if (line.find("@", 0) != UString::npos)
            ERROR_raise(illegalLetter, "Illegal text");
}

AnnotationKind TextBuilder::AskKind(const GlueBuilderData& data) const
{
    // A framed text counts as a frame even when it has leaders. Otherwise a single leader is
    // enough to turn a note into a label.
    enum Subtype { note = 1, label = 2, frame = 4 };
    if (m_Framed)
        return { FramedText::ThisClassId, RM_annotation, frame };
    return { ANNOT_annotation::ThisClassId, RM_annotation, data.leaders.GetLeaderList().empty() ? note : label };
}

Math::Point2 TextBuilder::AskSize() const { return MeasureText(m_Text, *m_Style); }

}

namespace Quor::Headless {

Annot::TextBuilder* OpenText(Tag edited, bool isPmi)
{
    JAX_BASE_BUILDER* builder = nullptr;
    // Both instances have the same signature, so one pointer can stand for either.
    const auto create =
        isPmi ? &Annot::CreateBuilder<Annot::TextBuilder, true> : &Annot::CreateBuilder<Annot::TextBuilder>;
    create(CONTEXT_ask_work_part(), edited, &builder);
    return static_cast<Annot::TextBuilder*>(builder);
}

ANNOT_annotation* CreateText(const UString& text, const Math::Point3& origin)
{
    Annot::TextBuilder* builder = OpenText();
    builder->SetText({ text });
    builder->GetOrigin()->SetOriginPoint(origin);
    builder->Commit();
    auto* annotation = static_cast<ANNOT_annotation*>(builder->AskObject());
    OM_delete_object(builder);
    return annotation;
}

void CreateTexts(std::int64_t count)
{
    for (int i = 0; i < count; i++) {
        // The remainder gives the column and the quotient the row: i = 300 starts the second row
        // at x 0, y 10.
        CreateText("NOTE", { 10.0 * (i % 300), 10.0 * (i / 300), 0 });
        OM::ReleaseDestroyed();  // Its builder, as after each action of a user
    }
}

}
