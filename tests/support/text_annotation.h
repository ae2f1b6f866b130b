#pragma once

#include "host/annotation/core/glue_builder.h"
#include "host/object_model/object_tags.h"
#include "host/system/errors.h"

namespace Quor::Annot {

// A framed or plain text, the simplest annotation: made with the same means as the real kinds.
class TextBuilder : public GlueBuilder {
    OM_CLASS(TextBuilder, GlueBuilder)
public:
    VALUE(TEXT_lines_s, Text);
    VALUE(bool, Framed);

    // An illegal letter raises its code.
    void validate() override;

protected:
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
    std::vector<TEXT_lines_s> AskTexts() const override { return { m_Text }; }
    Math::Point2 AskSize() const override;
    bool IsComplete() const override { return !m_Text->empty(); }
};

constexpr int illegalLetter = Error::Code<1820000, "No letter is given.">;

}

namespace Quor::Headless {

// A builder for a new text of the work part, or for a present one.
Annot::TextBuilder* OpenText(Tag edited = NULL_TAG, bool isPmi = false);

// A text that stands in the part.
ANNOT_annotation* CreateText(const UString& text, const Math::Point3& origin = {});

// Fills the part, in rows of 300.
void CreateTexts(std::int64_t count);

}
