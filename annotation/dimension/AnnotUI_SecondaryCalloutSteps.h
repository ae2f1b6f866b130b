#pragma once

#include <functional>

#include "annotation/dimension/AnnotUI_ISecondaryCalloutService.h"

namespace Quor {
class UICOMP_toggle;
}

namespace Quor::Annot {
class CalloutDimensionBuilder;
}

namespace Quor::JA {
struct CalloutDimensionBuilder;
}

namespace Quor::AnnotUI {

class UICompDimensionGlue;

// What the linear and the radial dialog do about secondary callouts, in the order of their life. Mixed into a dimension
// dialog with a measurement block, an origin block and an Annot::CalloutDimensionBuilder.
class SecondaryCalloutSteps : public ISecondaryCalloutService {
public:
    using CarriedOutInterface = ISecondaryCalloutService;

protected:
    // Once the dialog stands.
    void StartSecondaryCallouts();

    // After the first reference of a new callout has changed: whether the hole is seen so that its depths can be shown.
    void CheckDepthsOfPickedHole();

    // At the end of each update.
    void FollowCalloutSettings();

    // They move with the preview, and go with it.
    void JoinSecondaryCalloutsToPreview() const;
    void CleanupSecondaryCallouts();

    // For the context menu; none while the user can't switch it.
    UICOMP_toggle* GetUsableSecondaryCalloutToggle() const;

    // Journals where the callouts stand, then applies. The text placement of the style is the same afterwards.
    int ApplyWithSecondaryCallouts(const JA::CalloutDimensionBuilder& journalled, const std::function<int()>& apply);

private:
    const UICompDimensionGlue& GetDialog() const;
    Annot::CalloutDimensionBuilder& GetCalloutBuilder() const;
    bool IsMakingCallout() const;
    void JournalPlacements(const JA::CalloutDimensionBuilder& journalled);
};

}
