#pragma once

#include <vector>

#include "host/annotation/core/annotation_data.h"
#include "host/automation/picks.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Annot {

class PlaneBuilder;

// Builder of the origin block.
class OriginBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(OriginBuilder, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT, Origin);  // A point without object and view
    PART(PlaneBuilder, Plane);
    VALUE(int, Anchor);          // An AnchorPlace
    VALUE(Tag, AnnotationView);  // The one that the user has chosen, mostly none
    VALUE(OriginDefinition, Definition);
    VALUE(bool, RelativeToGeometry);
    VALUE(bool, InferredFromLeader);

    OriginBuilder();

    // The point of Origin.
    Math::Point3 GetOriginPoint() const { return m_Origin->GetPick().point; }
    void SetOriginPoint(const Math::Point3& point) { m_Origin->SetValue(NULL_TAG, NULL_TAG, point); }

    // By which the origin block chooses its plane block.
    enum PlaneKind : int { drawingPlane = 0, pmiPlane = 7 };
    PlaneKind GetPlaneKind() const { return m_isPmi ? pmiPlane : drawingPlane; }

    // An annotation of a drawing chooses its view.
    bool HasAnnotationView() const { return !m_isPmi; }
    std::vector<Tag> GetModifiableViewsList() const;

    // The view in which the annotation lies, chosen or not; none for an annotation of the whole model.
    Tag AskView() const { return m_AnnotationView ? m_AnnotationView.Get() : m_usualView.Get(); }

    bool IsEditing() const { return AskObject(); }

    // The values of a new annotation, or of one that is edited.
    void Start(bool isPmi);
    void ReadFrom(ANNOT_annotation& annotation);
    void WriteTo(GlueBuilderData& data) const;

    // Others have deleted the edited annotation, on which a stack stood. It stands on the new one that replaces it.
    void CarryStack(ANNOT_annotation& annotation) const;

private:
    OM::TagField m_firstAbove { this }, m_firstBelow { this };  // In the rows of that stack
    OM::Field<bool> m_isPmi { this };
    OM::TagField m_usualView { this };
};

// Questions about the origin of an annotation.
class Origin {
public:
    static void JournalRemoveAssociativeOrigin(Tag annotation);

    // The origin itself is the lost part.
    static bool IsRetainedFromOrigin(Tag annotation);

    static bool IsOriginInferredFromLeader(const ANNOT_annotation* annotation);

    // Whether the annotation would depend on itself if it followed the candidate.
    static bool HasCircularReference(Tag candidate, Tag annotation);
};

}

namespace Quor {

// Writes to the journal where the annotation stands now.
void JAUTL_ANN_record_annotation_origin(Tag annotation);

// An ANN_ORIGIN_type_t.
int ANN_ORIGIN_ask_associative_origin_type(Tag annotation);

// Moves it there and, when associative, keeps it there. A point without a view is in the annotation's own space. Raises
// an origin code for a dead point or one that hangs on the annotation itself.
void ANN_ORIGIN_associate_to_point(Tag annotation, Tag point, Tag view, bool associative);

bool ANN_ORIGIN_is_ann_origin_error_code(int code);

// True when something changed.
bool ANN_update_matrix_and_origin_based_on_annot_plane(Tag annotation);

}
