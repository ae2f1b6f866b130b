#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/glue_builder.h"
#include "host/annotation/dimension/dimension_types.h"
#include "host/annotation/symbol/symbol_style_builder.h"

namespace Quor::Annot {

constexpr int balloonSizeIsInvalid = Error::Code<1175149, "The size of the balloon must be greater than zero.">;

// A balloon: a shape with one text, or with two.
class IdSymbol : public ANNOT_annotation {
    OM_CLASS(IdSymbol, ANNOT_annotation)
public:
    OM::TagField callout { this };              // The row of a parts list that says its text
    OM::Field<bool> isInBalloonGroup { this };  // It shares its leader with other callouts

    ANN_IDSYM_type_t GetType() const;
};

class IdSymbolBuilder : public GlueBuilder {
    OM_CLASS(IdSymbolBuilder, GlueBuilder)
public:
    VALUE(UString, UpperText);
    VALUE(UString, LowerText);

    IdSymbolBuilder();

    // A JA_ANNOT_balloon_types; the property "balloon_type".
    int GetBalloonType() const { return m_type; }
    void SetBalloonType(int type) { m_type = type; }

    SymbolStyleBuilder* GetSymbolStyle() const;

    // That of its style.
    double GetSize() const { return GetSymbolStyle()->GetIdSymbolSize(); }
    void SetSize(double size) { GetSymbolStyle()->SetIdSymbolSize(size); }

    // Setting the property "Inherit" takes over shape, texts and style of a balloon. The pick isn't kept, and anything
    // else is ignored.
    Tag GetInherit() const { return NULL_TAG; }
    void SetInherit(Tag balloon);

    // 0 or balloonSizeIsInvalid, which validate raises.
    int CheckSettings() const { return GetSize() > 0 ? 0 : balloonSizeIsInvalid; }
    void validate() override;

protected:
    void CompleteData(GlueBuilderData& data) const override;
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
    std::vector<TEXT_lines_s> AskTexts() const override;
    Math::Point2 AskSize() const override { return { GetSize(), GetSize() }; }

private:
    OM::Field<int> m_type { this, balloonCircle };
};

struct BalloonUtils {
    // Whether it is a balloon that is neither inherited nor retained.
    static bool IsValidBalloonToProcess(Tag balloon);

    // True for shapes with corners.
    static bool IsValidBalloonTypeForAttachToVertex(ANN_IDSYM_type_t type);

    static bool HasTwoTexts(int shape);
};

}

namespace Quor {

// 0 without one.
Tag CALLOUT_ask_callout_of_annotation(Tag annotation);

}

namespace Quor::Table::PartsList {

bool IsPartsListCallout(Tag annotation);

struct CalloutGroup {
    static bool IsInBalloonGroup(Tag annotation);
};

}
