/*
 * Builds, edits and describes balloons, which are symbols with a shape and one or two texts. The
 * shape is kept in a BalloonShape among the annotation's details: CompleteData puts it there for
 * the builder, EditBalloonType replaces it on an existing balloon, and GetType reads it back. The
 * builder holds the shape as an option number instead, so SymbolStyleBuilder converts at each
 * crossing. Both ways of writing use ListTexts, so that the number of texts follows the shape.
 */
#include "host/annotation/symbol/balloon_builder.h"

#include "host/annotation/core/style_builder.h"
#include "host/annotation/text/text_check.h"
#include "host/automation/description.h"
#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/system/settings.h"

namespace Quor::Annot {

OM_SCHEMA(IdSymbol, OM::ModelClass);
OM_SCHEMA(IdSymbolBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    "OrvoOpen.Annotations.IdSymbolCollection", "CreateIdSymbolBuilder", &CreateBuilder<IdSymbolBuilder>);

const System::SettingDefault s_leaderType(System::SettingKind::CustomerDefault, "Drafting_balloonLeaderType", 0);

// As stored, from 1.
constexpr const char* shapeNames[] = { "", "circle", "divided circle", "triangle down", "triangle up", "square",
    "divided square", "hexagon", "divided hexagon", "quadrant circle", "rounded box", "underline" };

const Headless::Describer<IdSymbol> s_describer([](const IdSymbol& balloon, Headless::Description& text) {
    // The empty name at index 0 lets the stored number serve as the index: 2 is a divided circle.
    // Numbers outside the table, and 0, are shown as unknown.
    const int shape = balloon.GetType();
    text.Show("shape", UString(shape > 0 && shape < std::ssize(shapeNames) ? shapeNames[shape] : "unknown"));
    text.Add("callout", balloon.callout.Get());
    text.Add("in a balloon group", balloon.isInBalloonGroup.Get());
});

struct BalloonShape : AnnotationDetails {
    explicit BalloonShape(ANN_IDSYM_type_t shape) : type(shape) {}
    // A shape refers to no other objects, so there is nothing to visit.
    void VisitObjects(const std::function<void(Tag)>&) const override {}

    ANN_IDSYM_type_t type;
};

// Takes the builder's option number, not an ANN_IDSYM_type_t. For a shape with one text the lower
// text is dropped.
std::vector<TEXT_lines_s> ListTexts(int shape, const UString& upper, const UString& lower)
{
    if (BalloonUtils::HasTwoTexts(shape))
        return { TEXT_lines_s { upper }, TEXT_lines_s { lower } };
    return { TEXT_lines_s { upper } };
}

}

// The cast is not checked, so the details of an IdSymbol must be a BalloonShape. Code that sets
// them has to keep to this.
ANN_IDSYM_type_t IdSymbol::GetType() const { return static_cast<const BalloonShape&>(*GetDetails()).type; }

IdSymbolBuilder::IdSymbolBuilder()
{
    DeclareProperty<&IdSymbolBuilder::GetBalloonType, &IdSymbolBuilder::SetBalloonType>("balloon_type");
    DeclareProperty<&IdSymbolBuilder::GetSize, &IdSymbolBuilder::SetSize>("Size");
    DeclareProperty<&IdSymbolBuilder::GetInherit, &IdSymbolBuilder::SetInherit>("Inherit");
    // GetSymbolStyle looks for this family in the style, so it is added on construction.
    m_Style->AddFamily<SymbolStyleBuilder>();
}

SymbolStyleBuilder* IdSymbolBuilder::GetSymbolStyle() const { return m_Style->GetFamily<SymbolStyleBuilder>(); }

void IdSymbolBuilder::SetInherit(Tag picked)
{
    // The pick may be an occurrence in an assembly; type, texts and style are read from its
    // original.
    const Tag balloon = OCC_ask_original_of_occ(picked);
    const auto* source = OM::TagToTypedPointer<IdSymbol>(balloon);
    // Picking something other than a balloon changes nothing.
    if (!source)
        return;
    m_type = SymbolStyleBuilder::MapToJaBalloonType(source->GetType());

    // A callout has its texts from the parts list.
    if (!CALLOUT_ask_callout_of_annotation(OM_ask_object_tag(AskObject()))) {
        const std::vector<TEXT_lines_s> texts = source->GetTexts();
        m_UpperText = TEXT_join_lines(texts.front());
        // A source with one text clears the lower text, so none is left over from before.
        m_LowerText = texts.size() > 1 ? TEXT_join_lines(texts.back()) : UString();
    }
    // Style is inherited by callouts too; only their texts are exempt.
    m_Style->InheritSettingsFromObject(balloon);
}

void IdSymbolBuilder::validate()
{
    // A settings error is raised before the texts are checked.
    if (const int code = CheckSettings())
        ERROR_raise(code);
    CheckTexts(AskTexts());
}

void IdSymbolBuilder::CompleteData(GlueBuilderData& data) const
{
    data.details = std::make_shared<BalloonShape>(SymbolStyleBuilder::MapFromJaBalloonType(m_type));
}

AnnotationKind IdSymbolBuilder::AskKind(const GlueBuilderData&) const
{
    return { IdSymbol::ThisClassId, RM_annotation, RM_id_symbol };
}

// The builder keeps its lower text when the shape has room for one only. It is left out here and
// returns when a divided shape is chosen again.
std::vector<TEXT_lines_s> IdSymbolBuilder::AskTexts() const { return ListTexts(m_type, m_UpperText, m_LowerText); }

bool BalloonUtils::IsValidBalloonToProcess(Tag balloon)
{
    const auto* symbol = OM::TagToTypedPointer<IdSymbol>(balloon);
    return symbol && !symbol->IsInheritedPMI() && !symbol->IsRetained();
}

bool BalloonUtils::IsValidBalloonTypeForAttachToVertex(ANN_IDSYM_type_t type)
{
    // The range below is one of option numbers, so the stored type is converted first.
    const int shape = SymbolStyleBuilder::MapToJaBalloonType(type);
    return shape >= balloonTriangleDown && shape <= balloonDividedHexagon;
}

bool BalloonUtils::HasTwoTexts(int shape)
{
    // Numbers outside the known shapes count as having two texts, so ListTexts passes on both.
    return shape < balloonCircle || shape > balloonUnderline || shape == balloonDividedCircle
        || shape == balloonDividedSquare || shape == balloonDividedHexagon || shape == balloonQuadrantCircle;
}

bool ClassTypeConversion::EditBalloonType(
    Tag balloon, ANN_IDSYM_type_t type, const UString& upper, const UString& lower)
{
    // This also rules out a tag that is no balloon, so the pointer below needs no test of its own.
    if (!BalloonUtils::IsValidBalloonToProcess(balloon))
        return false;
    auto* symbol = OM::TagToTypedPointer<IdSymbol>(balloon);
    GlueBuilderData data = symbol->GetData();
    // The copied data still shares its details with the balloon, so a new object is put in rather
    // than the old one changed.
    data.details = std::make_shared<BalloonShape>(type);
    // The texts are replaced together with the shape, as their number depends on it: a change from
    // divided circle to circle leaves only the upper one.
    data.texts = std::make_shared<std::vector<TEXT_lines_s>>(
        ListTexts(SymbolStyleBuilder::MapToJaBalloonType(type), upper, lower));
    symbol->SetData(data);
    return true;
}

}

namespace Quor {

Tag CALLOUT_ask_callout_of_annotation(Tag annotation)
{
    const auto* balloon = OM::TagToTypedPointer<Annot::IdSymbol>(annotation);
    // An annotation that is not a balloon has no callout and gives NULL_TAG, which
    // IsPartsListCallout turns into false.
    return balloon ? balloon->callout.Get() : NULL_TAG;
}

bool Table::PartsList::IsPartsListCallout(Tag annotation) { return CALLOUT_ask_callout_of_annotation(annotation); }

bool Table::PartsList::CalloutGroup::IsInBalloonGroup(Tag annotation)
{
    const auto* balloon = OM::TagToTypedPointer<Annot::IdSymbol>(annotation);
    return balloon && balloon->isInBalloonGroup;
}

}
