#pragma once

#include <functional>
#include <vector>

#include "host/annotation/dimension/dimension_types.h"
#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor {
class UICOMP_toggle;
}

namespace Quor::Annot {
class CalloutDimensionBuilder;
struct CalloutDimObjTextData;
}

namespace Quor::JA {
struct CalloutDimensionBuilder;
}

namespace Quor::AnnotUI {

class UICompDimensionGlue;

// Keeps the callouts that show the depths of a hole beside its first callout in step with the dialog. Mixed into a
// dimension dialog with a measurement block, an origin block and an Annot::CalloutDimensionBuilder.
class ISecondaryCalloutService : public OM::IBaseOMInterface {
protected:
    // Once the dialog stands.
    void StartSecondaryCallouts();

    // After the first reference of a new callout has changed: whether the hole is seen so that its depths can be shown.
    void CheckDepthsOfPickedHole();

    // At the end of each update.
    void OnCalloutUpdate();

    // They move with the preview, and go with it.
    void UpdateSecondaryPreviewObjects() const;
    void CleanupSecondaryCallouts();

    // For the context menu; none while the user can't switch it.
    UICOMP_toggle* GetUsableSecondaryCalloutToggle() const;

    // Journals where the callouts stand, then applies. The text placement of the style is the same afterwards.
    int ApplyWithSecondaryCallouts(const JA::CalloutDimensionBuilder& journalled, const std::function<int()>& apply);

private:
    struct Placement {
        int callout;
        Math::Point3 origin;
        JA_DIM_text_placement text;
    };

    UICompDimensionGlue& GetDialog() const;
    Annot::CalloutDimensionBuilder& GetCalloutBuilder() const;
    bool IsMakingCallout() const;

    // Whether the builder has changed something.
    bool UpdateSecondaryCallouts(const Annot::CalloutDimObjTextData* text, bool isDepthTurnedOff, bool skip);
    void OfferToggleForDepths(const Annot::CalloutDimObjTextData* text, bool isDepthTurnedOff);
    void UpdateOriginAlignmentSensitivity() const;
    std::vector<Placement> GetPreOnApplyData() const;
    void JournalPlacements(const JA::CalloutDimensionBuilder& journalled);
};

}
