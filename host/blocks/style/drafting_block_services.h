#pragma once

#include <optional>

#include "host/object_model/managed_members.h"

namespace Quor {
struct ANN_GBL_all_annotation_prefs_t;
class UICOMP;
class UString;
}

namespace Quor::Property {
class Value;
}

namespace Quor::Annot {
class StyleBuilder;
}

namespace Quor::DraftingUI {

// What a block of a drafting dialog does for those who set its properties.
class IBlockServices {
public:
    virtual ~IBlockServices() = default;
    virtual bool IsPropertyOfName(const Property::Value& property, const char* name) const;
};

// Questions about the dialog around a block.
struct UICompUtils {
    // Title of the top dialog.
    static UString GetOwningCommandDialogName(const UICOMP* component);
};

}

namespace Quor::AnnotUI {

// One journalled call for each value in which the builder differs from the preferences; nothing when they are equal.
void JournalStyleChanges(Annot::StyleBuilder* builder, const ANN_GBL_all_annotation_prefs_t& preferences);

// The same for the angle of the text alone, in degrees.
void JournalTextAngle(Annot::StyleBuilder* builder, double angle);

// The angle that a text has by itself, in degrees, while a flag or a stack turns it. It gets it back afterwards.
using OwnTextAngle = OM::Field<std::optional<double>>;
void KeepTextAngle(OwnTextAngle& own, Annot::StyleBuilder* builder, bool isTurned);

// For an edited annotation whose text is turned: it doesn't tell which angle that had, so the preferred one counts.
void StartWithTurnedText(OwnTextAngle& own);

}
