#pragma once

#include "host/annotation/core/annotation_services.h"
#include "host/part/entity_records.h"

namespace Quor {

enum PART_units : int;

// Curves that dimensions drive. No solver runs: the dimensions only know to which sketch they belong.
class SKET_sketch : public RM_entity {
    OM_CLASS(SKET_sketch, RM_entity)
public:
    OM::Field<bool> isForDrafting { this };    // It lies on a drawing, not in the model
    OM::Field<bool> isTextSizeFixed { this };  // Its dimensions are equally large in each view
};

// In which the user works, 0 none.
Tag SKET_ask_active_sketch();

bool DIM_is_sketch_dimension(Tag dimension);

// None for a dimension outside of sketches.
Tag SKUTIL_ask_sketch_of_dimension(Tag dimension);

bool SKUTIL_is_drafting_sketch(Tag sketch);
bool SKUTIL_is_text_size_fixed_on(Tag sketch);

// Of the dimensions of sketches with a fixed text size.
double SKUTIL_ask_dim_text_height(PART_units units);

}

namespace Quor::Annot {

// Stands behind the dimensions of a sketch.
class SketchContext : public Context {
    OM_CLASS(SketchContext, Context)
public:
    SketchContext() { type = Context::sketch; }

    OM::ReferenceField<SKET_sketch> owner { this };
};

}

namespace Quor::Sketch {

// The preference "Sketch_currentSolver": the newer solver with its user interface; off at start.
bool IsCurrentSolverInUse();

// Another driving dimension of its sketch with the same class and references, 0 none.
Tag FindIdenticalDimension(Tag dimension);

// It drives with a plain number.
bool IsConstantDim(Tag dimension);

// Runs while a sketch is active.
class Command {
public:
    // Null for none.
    static Command* AskSketchCommand();

    bool active = true;  // Not interrupted by another command
};

}

namespace Quor::Headless {

// A sketch of the work part, which becomes the active one; and the way to another one or to none.
Tag CreateSketch();
void ActivateSketch(Tag sketch);

}
