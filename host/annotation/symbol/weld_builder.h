#pragma once

#include "host/annotation/core/glue_builder.h"
#include "host/annotation/symbol/symbol_style_builder.h"
#include "host/annotation/text/note_builder.h"
#include "host/automation/picks.h"

namespace Quor::Annot {

constexpr int currentDraftingVersion = 19150;

// Releases with which welds got something new.
enum WeldRelease : int {
    withSpaceFactor = 41,  // In place of the scale
    withCompoundWelds = 51,
    withFeatureSymbols = 61,
    withSideSeams = 71,
    withResizableStubs = 81,
};

// The release that a maintenance version belongs to: 41 for 41 to 50. That of a release is itself.
constexpr int AskBaseRelease(int version)
{
    return version >= currentDraftingVersion ? version : (version - 1) / 10 * 10 + 1;
}

// A weld symbol; an automatic one follows a weld feature until it is cut loose.
class Weld : public LabelObject {
    OM_CLASS(Weld, LabelObject)
public:
    OM::Field<int> draftingVersion { this, currentDraftingVersion };  // Of the release that made it
    OM::Field<bool> followsFeatureData { this };
    OM::Field<bool> followsFeatureGeometry { this };

    int GetBaseRelease() const { return AskBaseRelease(draftingVersion); }
    bool IsAutomaticWeldSymbol() const { return followsFeatureData || followsFeatureGeometry; }
    PMI_type_t GetPmiType() const override { return PMI_TYPE_weld; }
};

// One side of a weld symbol. The numbers are the positions in the lists of the dialog.
class LineWeldDataBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(LineWeldDataBuilder, JAX_BASE_BUILDER)
public:
    VALUE(int, FinishSymbol);
    VALUE(int, ContourSymbol);
    VALUE(int, WeldSymbol);
    VALUE(UString, GrooveCountersinkAngle);
    VALUE(UString, NumberRootDepth);
    VALUE(UString, LengthPitch);
    VALUE(int, WeldSizeCode);
    VALUE(UString, WeldSize);
    VALUE(bool, IsCompound);
    VALUE(int, CompoundWeldSizeCode);
    VALUE(UString, CompoundWeldSize);

    // None for the types that have none, whatever is chosen there.
    int AskShownContour() const;
};

// A weld symbol with two sides, a weld line and optional seams on edges. It shows three records of text: other side,
// arrow side and tail.
class LineWeldBuilder : public GlueBuilder {
    OM_CLASS(LineWeldBuilder, GlueBuilder)
public:
    PART(LineWeldDataBuilder, OtherSideWeldData);
    PART(LineWeldDataBuilder, ArrowSideWeldData);
    VALUE(int, FieldWeld);
    VALUE(int, WeldAlongContour);
    VALUE(int, IdLine);
    VALUE(int, StaggeredWeld);
    VALUE(int, Tail);
    VALUE(TEXT_lines_s, Reference);
    PART(SELECT_OBJECT, TopSeamObject);
    VALUE(bool, FlipDirection);
    PART(SELECT_OBJECT_LIST, SideSeamObjects);
    VALUE(bool, FlipVertical);
    VALUE(bool, FlipHorizontal);
    VALUE(double, Scale);        // Of welds of old releases
    VALUE(double, SpaceFactor);  // The room around the symbol of a side, in characters

    LineWeldBuilder();

    void validate() override { CheckTexts(AskTexts()); }

    ANN_GBL_weld_symbol_standard_t GetWeldStandard() const;

    // What the weld of the opposite side leaves to a side: a weld of its own, nothing, or the height of what has melted
    // through, which its size and length give.
    enum class Room { forWeld, forNothing, forMeltThrough };
    Room AskRoomFor(const LineWeldDataBuilder& side) const;

    // Of the edited weld; a new one is of the present release.
    int AskRelease() const;
    bool HasSpaceFactor() const { return AskRelease() >= withSpaceFactor; }

    // Whether they are two edges that meet.
    bool AreSideSeamObjectsValid() const;

    // The annotation shows the present leaders at once. Harmless for none.
    void UpdateLeaders(Tag annotation);

    // Values and style; place, leaders, seams and associated objects stay.
    void InheritFromWeldAnnotation(Tag weld);

    // The arrow side gets what the feature says.
    void InheritFromWeldEntity(Tag entity);

protected:
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
    std::vector<TEXT_lines_s> AskTexts() const override;
    Math::Point2 AskSize() const override;

private:
    // From the reference line outwards.
    TEXT_lines_s AskLines(const LineWeldDataBuilder& side) const;
};

}

namespace Quor {

bool ANN_WELD_is_weld(Tag annotation);

// A body or curve that a weld feature made; compound ones count too.
bool WELD_SYM_is_weld_entity(Tag object);
bool WELD_SYM_is_compound_weld_entity(Tag object);

}

namespace Quor::Headless {

// What a weld feature says about its entity.
struct WeldValues {
    int weldSymbol = 0;
    UString size {};
    UString compoundSize {};  // Of a compound weld only
};

void MakeWeldEntity(Tag bodyOrCurve, const WeldValues& values);

}
