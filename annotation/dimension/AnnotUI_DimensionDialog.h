#pragma once

#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"

namespace Quor::AnnotUI {

// Base of the kinds of dimensions: what they and their leaves set up in the same way, and what several of them ask.
class DimensionDialog : public UICompDimensionGlue {
protected:
    // Set-up of a kind

    struct ReferenceLook {
        UString cue;
        const char* icon;
        const char* label;
        int snapMask = 0;  // Without one it takes objects only
    };

    // What the first reference asks for. While a dimension is new, the user can also drag others.
    struct FirstCue {
        const char *editKey, *createKey;
        const char *text, *comment;
    };
    UString AskFirstCue(const System::L10N::SourceTexts& texts, const FirstCue& cue) const;

    // A required step with this look; ends with ConfigureSelectionForReference.
    void ConfigureReference(UICOMP_selection* selection, const ReferenceLook& look);
    static void ConfigureGroup(UICOMP_group* group, const UString& title, const std::vector<UICOMP*>& members);

    // Style and inherit selection, in a closed group. From here on a placement applies the dialog.
    void ConfigureSettings(UICOMP_group* group);

    // Kinds whose dimension lines can stand in a row also offer that helpline.
    void SetOriginDefaults(bool alignsDimensionLines);

    // Groups that a kind declares, and each leaf fills or leaves hidden.
    static void HideGroupsOfLeaves(UICOMP* associatedObjects, UICOMP* associatedObjectsSets, UICOMP* drivingValue);

    // Once the dialog stands.
    static void StartOutOfFocusHandle(UICOMP_selection* selection, const UString& label);

    // Set-up of a leaf

    void CreateBuilderAndTree(JAM::Creator JA::DimensionCollection::*create, OM::MethodicObject* edited);
    void SetOriginDefaultsForDrawing();
    void ConfigureForPmi(
        const UString& dialogTitle, const UString& settingsTitle, UICOMP_group* associatedObjectsGroup);

    // Shown only where a dimension can drive something.
    void ConfigureDrivingValue(UICOMP_group* group);

    // Across the whole dialog.
    void AttachBelow(UICOMP* group, UICOMP* above);

    // What kinds ask

    // For those that make callouts, before the update reacts to the first reference. False unless that is a feature.
    bool PassPickedHoleToCalloutSettings();

    // Whose objects the references take: an edit takes what the dimension may have been made of.
    int AskMethodsOfReferences() const;

    bool IsCylindricalFaceDimension() const;

    // The part has the preference, or the dimension is one already.
    bool AllowsDirectedDimension() const;

    // Of leg 1 or 2 of an angle; none without a vector.
    static std::optional<bool> AskVectorFlipped(const Annot::BaseDimension* dimension, int leg);

    static bool IsErrorOfDirection(int code);
};

}
