#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "host/annotation/core/associativity_record.h"
#include "host/annotation/dimension/dimension_types.h"
#include "host/math/points_and_matrices.h"
#include "host/object_model/objects.h"

namespace Quor::Annot {
class HoleCalloutSettingsBuilder;
class ISecondaryCalloutBuilderService;
struct CalloutDimObjTextData;
struct DimensionGlueBuilderData;
}

namespace Quor::AnnotUI {

class UICompDimensionMeasurement;
class UICompOrigin;

// Keeps the callouts that show the depths of a hole beside its first callout in step with the blocks of a dialog. They
// belong to the builder's service; the annotation is the first callout, or none.
class ISecondaryCalloutService : public OM::IBaseOMInterface {
protected:
    // Offers the measurement block's toggle where a depth can be shown, and makes or removes the callouts. Skipping
    // only switches the toggle off. True when the service has changed something.
    bool UpdateSecondaryCallouts(Tag annotation, UICompDimensionMeasurement* measurement, UICompOrigin* origin,
        Annot::ISecondaryCalloutBuilderService* service, const Annot::DimensionGlueBuilderData& data,
        const std::shared_ptr<Annot::CalloutDimObjTextData>& text, bool isDepthTurnedOff, bool skip);

    // The same for the hole of the settings, followed by a model update. False: the dialog's update always goes on.
    bool OnCalloutUpdate(Tag annotation, bool hasCalloutChanged, UICompDimensionMeasurement* measurement,
        UICompOrigin* origin, Annot::ISecondaryCalloutBuilderService* service,
        Annot::HoleCalloutSettingsBuilder* settings, const Annot::DimensionGlueBuilderData& data, bool skip);

    // They move with the preview, and meanwhile it aligns to nothing.
    void UpdateSecondaryPreviewObjects(UICompDimensionMeasurement* measurement,
        Annot::ISecondaryCalloutBuilderService* service, UICompOrigin* origin) const;
    void UpdateOriginAlignmentSensitivity(UICompDimensionMeasurement* measurement,
        Annot::ISecondaryCalloutBuilderService* service, UICompOrigin* origin) const;

    struct CalloutPlacement {
        Math::Point3 origin;
        JA_DIM_text_placement text;
    };

    // How the callouts stand now. The first one's placement stays when its arrows don't show it. Appends a record for
    // each secondary callout, an empty one for what measures nothing.
    void GetPreOnApplyData(Tag annotation, const Annot::ISecondaryCalloutBuilderService* service,
        JA_DIM_text_placement& primary, std::vector<std::optional<CalloutPlacement>>& secondaries);

    // Why a depth can't be shown apart, 0 when it can.
    struct DepthErrors {
        int hole = 0, thread = 0;

        bool LeaveOne() const { return !hole || !thread; }
    };
    static DepthErrors CheckDepths(Tag plane, const ANNOT_associativity_s& hole);

private:
    static void OfferToggleForDepths(
        Tag annotation, UICompDimensionMeasurement& measurement, const Annot::DimensionGlueBuilderData& data);
};

}
