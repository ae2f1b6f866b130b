#pragma once

#include "host/annotation/core/glue_builder.h"
#include "host/annotation/symbol/frame_bar_object.h"
#include "host/automation/picks.h"

namespace Quor::Annot {

// Its object is the bar, also a new one; none before a view is picked, and then no operation does anything.
class BaseFrameBarBuilder : public GlueBuilder {
    OM_CLASS(BaseFrameBarBuilder, GlueBuilder)
public:
    PART(SELECT_OBJECT, View);
    VALUE(int, Axis);  // A FrameBarAxis
    VALUE(bool, AftPerpendicular);
    VALUE(bool, ForwardPerpendicular);
    VALUE(bool, TransverseFrames);
    VALUE(bool, InterTransverseFrames);
    VALUE(bool, TransveralInsertArea);
    VALUE(bool, BulkHeads);
    VALUE(bool, Centerline);
    VALUE(bool, LongitudinalYFrames);
    VALUE(bool, Baseline);
    VALUE(bool, Waterline);
    VALUE(bool, LongitudinalZFrames);
    VALUE(bool, Decks);
    VALUE(bool, TicsReversed);
    VALUE(bool, HullSideReversed);

    BaseFrameBarBuilder();

    Tag GetFrameBar() const { return OM_ask_object_tag(AskObject()); }

    // For the picked view; afterwards it is the builder's object.
    Tag CreateFrameBar();

    // Deletes the bar; the next one gets its added tics.
    void ClearBeforeReCreation();

    // Writes the values into the bar.
    void UpdateFrameBar();

    void ReverseTics();
    void ReverseAlongHullSide() { m_HullSideReversed = !m_HullSideReversed; }
    void UpdateFromConceptModel();
    void UpdateAfterStyleChange() { UpdateFrameBar(); }

protected:
    bool IsComplete() const override { return m_View->GetPick().object; }
    void CompleteData(GlueBuilderData& data) const override;
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
    Math::Point2 AskSize() const override;
    void StartEdit() override;
    void AfterWrite(ANNOT_annotation& annotation) override;

private:
    FrameBarDefinition Define() const;
    void ReadShip();

    OM::Field<std::shared_ptr<const ShipReading>> m_ship { this };
    OM::Field<std::vector<ShipElement>> m_ticsOfFormerBar { this };  // For the next one that it makes
};

// One ship element that can get a tic.
class AddTicNode : public OM::TaggedObject {
    OM_CLASS(AddTicNode, OM::TaggedObject)
public:
    OM::Field<ShipElement> element { this };
    OM::Field<bool> isSelected { this };
};

// Adds tics to a frame bar, for ship elements that it lacks.
class AddTicBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(AddTicBuilder, JAX_BASE_BUILDER)
public:
    static int Create(Tag part, Tag frameBar, JAX_BASE_BUILDER** builder);

    std::vector<AddTicNode*> GetCandidates() const { return m_candidates.GetRange(); }
    void AddCandidate(int index);

private:
    OM::OwnedArrayField<AddTicNode> m_candidates { this };
};

}
