#pragma once

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "host/annotation/core/associated_objects_builder.h"

namespace Quor {
class UICOMP_group;
}

namespace Quor::PMIUI {

// The two forms in which a PMI dimension holds its associated objects: one list for a general dimension, and a set for
// each reference otherwise. One of them is in use at a time.
struct AssociatedObjectsForms {
    AnnotUI::UICompAssociatedObjects& list;
    AnnotUI::UICompAssociatedObjectsSets& sets;

    Annot::AssociatedObjectsBuilder& GetListBuilder() const;
    Annot::AssociatedObjectsSetsBuilder& GetSetsBuilder() const;

    // Hidden at first.
    void ConfigureSets(UICOMP_group& group, const UString& title) const;

    // Shows that form and hides the other.
    void Use(bool usesSets, Tag dimension) const;

    static void Label(const AnnotUI::UICompAssociatedObjects& set, const UString& label, const UString& cue);
};

}
