#pragma once

#include <vector>

#include "host/automation/builder_base.h"
#include "host/math/points_and_matrices.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Annot {

// Something that sits on a line of an annotation.
class EmbeddedElement : public OM::TaggedObject {
    OM_CLASS(EmbeddedElement, OM::TaggedObject)
public:
    OM::Field<Math::Point3> location { this };
};

struct EmbeddedElementData {
    EmbeddedElement* element;
    Math::Point3 location;
};

// A break symbol on a leader, extension line or dimension line.
class ForeshorteningSymbol : public EmbeddedElement {
    OM_CLASS(ForeshorteningSymbol, EmbeddedElement)
public:
    OM::Field<bool> automatic { this };
};

// How the break symbols of an annotation look.
class ForeshorteningSymbolSettingData {
public:
    double GetWidth() const { return width; }

    double width = 0;
};

// The break symbols of one annotation, numbered from 1.
class ForeshorteningSymbolBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(ForeshorteningSymbolBuilder, JAX_BASE_BUILDER)
public:
    // The preview or the edited annotation.
    ANNOT_annotation* GetAnnotationObject() const;

    // 0 for an unknown symbol.
    int GetForeshorteningSymbolIndex(const ForeshorteningSymbol* symbol) const;

    void AddSymbol(const Math::Point3& point);
    void SetSymbolLocation(int index, const Math::Point3& point);
    void RemoveSymbol(int index);
};

}
