#pragma once

#include <vector>

#include "host/annotation/core/origin_builder.h"
#include "host/annotation/leader/leader_definition.h"
#include "host/automation/builder_base.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Annot {

class AssociatedObjectsBuilder;
class ForeshorteningSymbolBuilder;
class LeaderBuilder;
class StyleBuilder;

// What a builder holds at one moment. Annotations are made and edited from it.
class GlueBuilderData {
public:
    const LeaderList* GetLeaderData() const { return &leaders; }

    LeaderList leaders;
    OriginDefinition origin;
    Math::Point3 point;
    int anchor = 0;
    Tag view = NULL_TAG;
    Tag plane = NULL_TAG;
    std::vector<Tag> associatedObjects;
};

// Base of the builder of every annotation.
class GlueBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(GlueBuilder, JAX_BASE_BUILDER)
public:
    PART(OriginBuilder, Origin);
    PART(LeaderBuilder, Leader);
    PART(StyleBuilder, Style);
    PART(AssociatedObjectsBuilder, AssociatedObjects);        // PMI builders
    PART(ForeshorteningSymbolBuilder, ForeshorteningSymbol);  // Drafting builders

    GlueBuilderData GetGlueBuilderData() const;

    // Makes the preview, which is not journalled. 0 while required input is missing; raises the type's codes.
    Tag CreateObject(const GlueBuilderData& data);

    // Writes the record into an annotation, also one that the builder did not make. May replace the object under its
    // tag. An annotation keeps its last legal values; 1820049 when an attachment stays lost.
    void EditObjectProtected(const GlueBuilderData& data, Tag annotation);

    // Commit keeps this annotation as the result; 0 none.
    Tag GetPreviewObjectTag() const { return m_preview; }
    void SetPreviewObjectTag(Tag annotation) { m_preview = annotation; }

    // True once all parts exist.
    bool IsReady() const;

    // A retained annotation may be edited freely; false by default.
    virtual bool AllowsRetainedEdit() const { return false; }

    // Objects at which the leaders point.
    std::vector<Tag> AskLeaderObjects() const;

private:
    OM::TagField m_preview { this };
};

}
