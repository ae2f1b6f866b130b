/*
 * Builds datum feature symbols, whose only text is the datum's letter, and sizes the box around
 * it. The builder works out the size from its style, and DraftDatum does so from its own lettering
 * when the label changes; both go through InBox so that the box keeps the same margin.
 */
#include "host/annotation/tolerance/datum_feature_builder.h"

#include "host/annotation/core/style_builder.h"
#include "host/annotation/text/text_size.h"
#include "host/interfaces/datums.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(DraftDatum, OM::ModelClass);
OM_SCHEMA(DatumFeatureSymbolBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(JA::GdtDatumCollection::interfaceName, "CreateDraftingDatumFeatureSymbolBuilder",
    &CreateBuilder<DatumFeatureSymbolBuilder>);

// The box leaves half a character free on each side.
Math::Point2 InBox(const Math::Point2& text, double characterSize)
{
    // Half a character on two sides adds one whole: a text of 4 by 5 at size 5 gets a box of 9 by
    // 10.
    return { text.x + characterSize, text.y + characterSize };
}

}

void DraftDatum::ShowLabel(const UString& label)
{
    SetShownText({ label }, InBox(MeasureText({ label }, GetLettering(), GetOwningPart()), GetCharacterSize()));
    // Comes after the new text and size are set, so that the extent is worked out from them.
    UpdateExtent();
}

void DatumFeatureSymbolBuilder::validate()
{
    if (GetLetter().empty())
        ERROR_raise(datumLetterIsEmpty);
    if (!IsPmi())
        CheckTexts(AskTexts());
}

void DatumFeatureSymbolBuilder::Inherit(Tag symbol)
{
    // A tag of any other kind of object leaves letter and style as they are.
    if (const auto* source = OM::TagToTypedPointer<DraftDatum>(symbol)) {
        m_Letter = source->GetDatumLabel();
        m_Style->InheritSettingsFromObject(symbol);
    }
}

AnnotationKind DatumFeatureSymbolBuilder::AskKind(const GlueBuilderData&) const
{
    return { DraftDatum::ThisClassId, RM_annotation, RM_gdt_symbol };
}

Math::Point2 DatumFeatureSymbolBuilder::AskSize() const
{
    return InBox(MeasureText({ GetLetter() }, *m_Style), m_Style->GetLetteringSize());
}

}
