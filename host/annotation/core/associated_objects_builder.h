#pragma once

#include <vector>

#include "host/automation/picks.h"
#include "host/selection/type_filters.h"

namespace Quor::Annot {

// The objects that an annotation is associated with.
class AssociatedObjectsBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(AssociatedObjectsBuilder, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT_LIST, Orvoobjects);

    // The user changed the list; ends automatic filling, never cleared by the dialogs.
    VALUE(bool, ExplicitlySelected);
    VALUE(bool, InUse);  // The annotation keeps associated objects; sets the step's visibility

    // None for the defaults of the step.
    VALUE(std::vector<SEL_filter_triple_s>, FilterTriples);

    AssociatedObjectsBuilder();

    bool Contains(Tag object) const;
    std::vector<Tag> AskObjects() const { return m_Orvoobjects->GetObjects(); }

    // Whether an object at which a leader points can be associated; a mere position on the screen can't.
    bool CanInfer(Tag object) const;
};

// Associated objects in one set or, when directed, in two.
class AssociatedObjectsSetsBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(AssociatedObjectsSetsBuilder, JAX_BASE_BUILDER)
public:
    PART(AssociatedObjectsBuilder, ObjectsSet1);
    PART(AssociatedObjectsBuilder, ObjectsSet2);
    VALUE(bool, ExplicitlySelected);
    VALUE(bool, InUse);
    VALUE(bool, Directed);

    AssociatedObjectsSetsBuilder();

    // Of both sets, each once.
    std::vector<Tag> AskObjects() const;
};

}
