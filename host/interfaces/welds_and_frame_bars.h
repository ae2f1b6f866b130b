/*
 * Offers weld symbols, id symbols and frame bars by interface name. The collections list the
 * creators of builders, and the builder interfaces bind methods of the Annot classes with
 * OPERATION. LineWeld is the exception: it works on the weld itself, not on a builder, and
 * declares two methods that the source file implements.
 */
#pragma once

#include "host/annotation/symbol/frame_bar_builder.h"
#include "host/annotation/symbol/weld_builder.h"
#include "host/automation/interface_registry.h"

namespace Quor::JA {

struct WeldCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.WeldCollection";

    CREATOR(CreateLineWeldBuilder);
    // Has no builder interface of its own here; LineWeldBuilder is the only one for welds.
    CREATOR(CreatePmiLineWeldBuilder);
};

struct LineWeldBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.LineWeldBuilder";

    OPERATION(Annot::LineWeldBuilder, SetReference);
    // Inheriting has one operation per kind of source, so the caller must know whether it holds an
    // annotation or an entity.
    OPERATION(Annot::LineWeldBuilder, InheritFromWeldAnnotation);
    OPERATION(Annot::LineWeldBuilder, InheritFromWeldEntity);
};

// Both with false cut an automatic symbol loose from its weld feature.
struct LineWeld : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.LineWeld";

    // Changes one of the two links and leaves the other, so cutting a symbol loose takes two
    // calls.
    void SetFollowsFeatureData(Annot::Weld* weld, bool follows) const;
    void SetFollowsFeatureGeometry(Annot::Weld* weld, bool follows) const;
};

struct IdSymbolCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.IdSymbolCollection";

    CREATOR(CreateIdSymbolBuilder);
};

struct SymbolStyleBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.SymbolStyleBuilder";

    OPERATION(Annot::SymbolStyleBuilder, SetAttachToVertex);
};

struct FrameBarCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.FrameBarCollection";

    CREATOR(CreateFrameBarBuilder);
    // Tics have a builder apart from the bar's, and AddCandidate is offered on that one only.
    CREATOR(CreateAddTicBuilder);
};

struct BaseFrameBarBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.BaseFrameBarBuilder";

    OPERATION(Annot::BaseFrameBarBuilder, CreateFrameBar);
    OPERATION(Annot::BaseFrameBarBuilder, GetFrameBar);
    OPERATION(Annot::BaseFrameBarBuilder, ClearBeforeReCreation);
    OPERATION(Annot::BaseFrameBarBuilder, ReverseTics);
    OPERATION(Annot::BaseFrameBarBuilder, ReverseAlongHullSide);
    OPERATION(Annot::BaseFrameBarBuilder, UpdateFromConceptModel);
    OPERATION(Annot::BaseFrameBarBuilder, UpdateAfterStyleChange);
};

struct AddTicBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.AddTicBuilder";

    OPERATION(Annot::AddTicBuilder, AddCandidate);
};

}
