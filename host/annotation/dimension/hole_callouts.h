#pragma once

#include <memory>

#include "host/annotation/dimension/dimension_builder.h"

namespace Quor::Annot {

// What the callout of a hole says about its depths.
struct CalloutDimObjTextData {
    bool showsHoleDepth = false, showsThreadDepth = false;
};

class CalloutUtils {
public:
    static bool IsCallout(Tag dimension);
    static bool IsPrimaryCallout(Tag dimension);

    // With one arrow, not between two extension lines.
    static bool IsRadialCallout(Tag dimension);
};

// Whether and how a dimension describes a hole feature.
class HoleCalloutSettingsBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(HoleCalloutSettingsBuilder, JAX_BASE_BUILDER)
public:
    VALUE(bool, ShowHoleDepth);
    VALUE(bool, ShowThreadDepth);

    HoleCalloutSettingsBuilder();

    // What the dialog works on, which is no part of the style: whether it is a callout, and the picked hole
    bool GetIsCallout() const { return m_isCallout; }
    void SetIsCallout(bool isCallout) { m_isCallout = isCallout; }
    Tag GetFeature() const { return m_feature; }
    Tag GetPartOccurrence() const { return m_partOccurrence; }
    Tag GetView() const { return m_view; }
    void SetFeature(Tag feature);
    void SetPartOccurrence(Tag partOccurrence) { m_partOccurrence = partOccurrence; }
    void SetView(Tag view) { m_view = view; }

    // From the pick of another hole until the dialog has reacted.
    bool GetChangePending() const { return m_isChangePending; }
    void SetChangePending(bool isPending) { m_isChangePending = isPending; }

    // None for what is no hole.
    std::shared_ptr<CalloutDimObjTextData> GetFilteredTextDataOfFeature(Tag feature) const;

    bool IsDepthTurnedOffForAllTypes() const { return !m_ShowHoleDepth && !m_ShowThreadDepth; }

private:
    OM::Field<bool> m_isCallout { this };
    OM::Field<bool> m_isChangePending { this };
    OM::TagField m_feature { this }, m_partOccurrence { this }, m_view { this };
};

// The holes behind callouts.
class HoleCalloutService {
public:
    enum GeometryOption { facesAndEdges = 0, facesOnly = 1 };

    // Whether the arc is an edge of holes, and of which.
    static bool IsArcReferencedByHoleFeatures(Tag arc, std::vector<Tag>& features);

    // Appends the hole that a callout describes; a hole stands for itself.
    static void FindHoleCalloutAssociatedFeatures(Tag callout, std::vector<Tag>& features);

    static void FindFeatureAssociatedGeometries(Tag feature, int option, std::vector<Tag>& geometry);
    static bool IsDepthDisplayed(const CalloutDimObjTextData& data, bool thread);
};

// Whether a depth can be shown as a dimension of its own, for which the hole must be seen from the side: 0 or a code.
// The plane is none on a drawing.
class SecondaryCalloutService {
public:
    static int HasValidAssociativityForHoleDepth(Tag plane, const ANNOT_associativity_s& associativity);
    static int HasValidAssociativityForThreadDepth(Tag plane, const ANNOT_associativity_s& associativity);
};

// Makes the depth callouts beside the first one.
class ISecondaryCalloutBuilderService {
public:
    virtual ~ISecondaryCalloutBuilderService() = default;

    // Makes or removes them; true when something has changed.
    virtual bool UpdateSecondaryCallouts(
        Tag annotation, const DimensionGlueBuilderData& data, const CalloutDimObjTextData* text, bool on) = 0;

    // One for each depth that is shown.
    virtual std::vector<Tag> GetSecondaryCallouts() const = 0;

    // Removes them with the preview.
    virtual void CleanupSecondaryCallout() = 0;
};

// Base of the builders that can describe a hole.
class CalloutDimensionBuilder : public DimensionGlueBuilder, public ISecondaryCalloutBuilderService {
    OM_CLASS(CalloutDimensionBuilder, DimensionGlueBuilder)
public:
    CalloutDimensionBuilder();

    HoleCalloutSettingsBuilder* GetHoleCalloutSettings() const;

    bool UpdateSecondaryCallouts(
        Tag annotation, const DimensionGlueBuilderData& data, const CalloutDimObjTextData* text, bool on) override;
    std::vector<Tag> GetSecondaryCallouts() const override;
    void CleanupSecondaryCallout() override;

    // For the commit; callouts count from 0
    void SetSecondaryCalloutOrigin(int callout, const Math::Point3& origin);
    void SetSecondaryCalloutTextPlacement(int callout, int textPlacement);
    void SetAutomaticPlacement(bool isAutomatic) { m_isPlacedAutomatically = isAutomatic; }

    bool GetSettingsChanged() const override;

    // With the secondary callouts.
    int Commit() override;

protected:
    ClassType AskCreationClassType() const override;
    Callout AskCallout() const override { return m_depth == Callout::none ? Callout::primary : m_depth; }
    void CompleteDefinition(DimensionDefinition& definition) const override;
    void ReadDefinition(const DimensionDefinition& definition) override;

private:
    struct Secondary {
        Tag dimension;
        Callout depth;
        int textPlacement = TextPlacementAutomatic;
    };

    // What the secondary callouts were made from.
    struct Inputs {
        Tag primary = NULL_TAG, plane = NULL_TAG;
        int method = MethodInferred;
        ANNOT_associativity_s hole {};
        bool isOn = false, showsHoleDepth = false, showsThreadDepth = false;

        bool operator==(const Inputs&) const = default;
    };

    Inputs AskInputs() const;
    GlueBuilderData DefineSecondary(Callout depth, const Math::Point3& origin) const;
    void AddSecondary(Callout depth);

    OM::Field<std::vector<Secondary>> m_secondaries { this };
    OM::Field<std::optional<Inputs>> m_inputs { this };
    OM::Field<Callout> m_depth { this };  // While it edits a secondary callout
    OM::Field<bool> m_showsDepthsApart { this };
    OM::Field<bool> m_isPlacedAutomatically { this };
};

}
