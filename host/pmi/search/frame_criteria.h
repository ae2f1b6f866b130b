/*
 * Declares the criterion for feature control frames, whose rows fall into the same four groups as
 * its private checks: tolerance, indicators, modifiers and datums. The characteristic and the
 * frame style stand apart, since they belong to the whole frame and not to one of its rows. Some
 * rows are tied to another one by a pointer in their last argument.
 */
#pragma once

#include "host/pmi/search/criteria.h"

namespace Quor::Annot {
struct FcfRow;
}

namespace Quor::PMI {

// Finds feature control frames. Of a composite one, one row must meet all that is asked.
class SearchCriteriaFeatureControlFrameBuilder : public SearchCriteriaBuilder {
    OM_CLASS(SearchCriteriaFeatureControlFrameBuilder, SearchCriteriaBuilder)
public:
    static constexpr PMI_type_t pmiType = PMI_TYPE_feature_control_frame;

    VALUE(int, FrameStyleType);  // An Annot::FcfFrameStyle, which always counts

    bool Matches(const ANNOT_annotation& annotation) const override;

private:
    bool ToleranceHolds(const Annot::FcfRow& row, Tag part) const;
    bool IndicatorsHold(const Annot::FcfRow& row) const;
    bool ModifiersHold(const Annot::FcfRow& row, Tag part) const;
    bool DatumsHold(const Annot::FcfRow& row, Tag part) const;

    ChoiceRow m_characteristic { this, "ByCharacteristic", "CharacteristicType" };
    TextRow m_tolerance { this, "ByTolerance", "ToleranceTextType", "ToleranceText" };
    ChoiceRow m_materialCondition { this, "ByToleranceMCM", "ToleranceMCMType" };
    ChoiceRow m_zoneShape { this, "ByZoneShape", "ZoneShapeType" };

    // Presence rows compare a yes or no, not a content: they are told whether the frame row has
    // such an indicator or modifier.
    PresenceRow m_indicator { this, "ByIndicator", "IndicatorType" };
    PresenceRow m_intersectionPlane { this, "ByIntersectionPlane", "IntersectionPlaneType" };
    PresenceRow m_orientationPlane { this, "ByOrientationPlane", "OrientationPlaneType" };
    PresenceRow m_collectionPlane { this, "ByCollectionPlane", "CollectionPlaneType" };
    PresenceRow m_directionFeature { this, "ByDirectionFeature", "DirectionFeatureType" };

    PresenceRow m_statistical { this, "ByStatistical", "StatisticalType" };
    PresenceRow m_tangentPlane { this, "ByTangentPlane", "TangentPlaneType" };
    PresenceRow m_freeState { this, "ByFreeState", "FreeStateType" };
    PresenceRow m_circleU { this, "ByCircleU", "CircleUType" };  // Or UZ
    // Members are constructed in the order of declaration, so m_circleU already exists when its
    // address is taken here. Keep the row that is pointed to above the one that depends on it; the
    // same goes for m_projected and m_datum.
    NumberRow m_circleUValue { this, "ByCircleUValue", "CircleUValueType", "CircleUValue", &m_circleU };
    PresenceRow m_projected { this, "ByProjected", "ProjectedType" };
    NumberRow m_projectedValue { this, "ByProjectedValue", "ProjectedValueType", "ProjectedValue", &m_projected };
    // The maximum is compared as text, unlike the two modifier values above, which are read as
    // numbers.
    TextRow m_maximum { this, "ByMaximum", "MaximumTextType", "MaximumText" };

    LabelRow m_datum { this, "DatumToggle", "DatumText" };
    ChoiceRow m_datumCondition { this, "DatumMCMToggle", "DatumMCMType", &m_datum };
    TextRow m_extendedText { this, "DatumExtendedTextToggle", "DatumExtendedTextType", "DatumExtendedText" };
};

}
