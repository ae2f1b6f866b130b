#pragma once

#include <cstdint>
#include <memory>

#include "host/annotation/leader/leader_definition.h"
#include "host/automation/builder_values.h"
#include "host/math/points_and_matrices.h"
#include "host/object_model/tagged_object.h"

// Settings that new annotations start from, per process and per part.

namespace Quor {

// How text is written; angle in degrees.
struct ANN_GBL_lettering_s {
    int font = 1;
    double size = 3.5, aspect = 1, spacing = 1, angle = 0;
    bool italic = false, bold = false, vertical = false;

    bool operator==(const ANN_GBL_lettering_s&) const = default;
};

// All preferences of an annotation.
struct ANN_GBL_all_annotation_prefs_t {
    ANN_GBL_lettering_s lettering {};
    double angle = 0;  // Of the text, degrees
    Property::List values {};
};

// Annotations with the same preferences share one record.
std::shared_ptr<const ANN_GBL_all_annotation_prefs_t> ANN_GBL_share(ANN_GBL_all_annotation_prefs_t preferences);

// Preferred anchor, 1 to 9.
int ANN_GBL_ask_align_position();

int ANN_GBL_ask_arrowhead1_type();
int ANN_GBL_ask_filled_arrowhead();

// Types are the unfilled library numbers.
ANN_GBL_arrowhead_and_fill_type_t ANN_GBL_map_arrow_type_to_ann(int type, int filled);

double ANN_GBL_ask_stub_size();
double ANN_GBL_ask_drafting_aid_angle();
void ANN_GBL_ask_lettering_preferences(ANN_GBL_lettering_s* lettering);

// Non-zero: datum leaders start filled.
int ANN_GBL_ask_drafting_filled_datum_terminator_default();

// 1 hides stub controls and jogs of datum leaders; any other value lets datum and plain leaders mix.
int ANN_GBL_ask_drf_datum_display();

// 1 top, 2 middle, 3 bottom.
int ANN_GBL_ask_vertical_text_just();

// Of the second value of a dual dimension.
enum ANN_GBL_linear_units_t : int { ANN_GBL_millimetres, ANN_GBL_inches };
ANN_GBL_linear_units_t ANN_GBL_ask_dual_linear_units();
}

namespace Quor::Annot {

// Preferences that hold for a whole part.
class GlobalPreference {
public:
    enum class FitStandard : std::uint8_t { ansi, iso };

    // 0 to 4 and others.
    static int GetGdtStandard();

    // Whether a curve that a view shows as an arc counts as one: 0 always, 1 only an ellipse, 2 never.
    static int GetAllowProjectedToSplarc();
};

// Annotation data of one part.
class AnnotationRoot : public OM::TaggedObject {
    OM_CLASS(AnnotationRoot, OM::TaggedObject)
public:
    // A PlaneType; the model view at first.
    OM::Field<int> defaultPlane { this, 2 };

    // The dimension dialogs offer directed dimensions.
    OM::Field<bool> allowsDirectedDimensions { this };

    // The room around the symbols of a new weld, in characters.
    OM::Field<double> weldSpaceFactor { this, 1.0 };

    // Whose tables of limits and fits hold.
    OM::Field<GlobalPreference::FitStandard> fitStandard { this, GlobalPreference::FitStandard::iso };

    // A plane (xform) of these axes, which all annotations in it share.
    Tag GetPlane(const Math::Point3& point, const Math::Matrix3& axes);

    // Whether it is one of these, and not one that the user has defined.
    bool Offers(Tag plane) const;

private:
    struct SharedPlane {
        Math::Point3 point;
        Math::Matrix3 axes;
        Tag xform;
    };
    OM::Field<std::vector<SharedPlane>> m_planes { this };
};

// None for anything that is no part.
AnnotationRoot* GetRoot(Tag part);

}

namespace Quor {

// Times 250 ms until the scene dialog appears.
int ANNOT_ask_stop_motion();

// Whether origins align by default.
bool ANNOT_ask_associative_alignment();

}
