#pragma once

#include <optional>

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

// The same for the angle of the text alone: the style shows what a flag or a stack lends it, in degrees, or else its
// own angle, which it keeps all the time.
void JournalTextAngle(Annot::StyleBuilder* builder, const std::optional<double>& lent);

}
