#pragma once

#include "host/annotation/core/glue_builder.h"
#include "host/annotation/core/plane_builder.h"
#include "host/annotation/hatch/fill_settings.h"
#include "host/blocks/style/line_style_blocks.h"
#include "host/pmi/region/region.h"

namespace Quor::PMI {

constexpr int regionIsInvalid = Error::Code<1820061, "The region cannot be updated.">;
constexpr int facesAreNotSmooth = Error::Code<3655071, "The faces are not tangent continuous.">;
constexpr int pointsCoincideOnAxis = Error::Code<3655072, "The start and end points coincide on the axis.">;
constexpr int curvesBoundNoArea = Error::Code<3655073, "The curves cannot bound the area.">;
constexpr int areaIsEmpty = Error::Code<3655074, "Select a face or a curve.">;
constexpr int seedPointIsMissing = Error::Code<3655075, "Specify a seed point.">;
constexpr int featureIsUnusable = Error::Code<3655078, "A face belongs to a feature that cannot be used.">;

// One area of an arbitrary region.
class ArbitraryAreaSeedBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(ArbitraryAreaSeedBuilder, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT_LIST, SelectFace);
    PART(SELECT_OBJECT_LIST, SpecifyCurves);
    VALUE(Tag, SpecifyPoint);

    ArbitraryAreaSeedBuilder();

    // They close into loops, planar or not.
    bool CurvesAreAcceptable(const std::vector<Tag>& curves) const;

    // That it belongs to; none for a new one.
    const Region* GetRegion() const;

    RegionArea AskArea() const;
    bool IsEmpty() const;
};

// Makes and edits a region. With the request of a datum target, it puts the new region into that one's selection.
class RegionBuilder : public Annot::GlueBuilder {
    OM_CLASS(RegionBuilder, Annot::GlueBuilder)
public:
    // As the dialog numbers the types.
    enum Type { rectangular, circular, annular, cylindrical, arbitrary };

    VALUE(int, Type);
    VALUE(Tag, OriginPoint);
    VALUE(int, Anchor);
    PART(Annot::PlaneBuilder, Plane);
    VALUE(bool, ConformToSurface);
    PART(SELECT_OBJECT_LIST, SelectFace);
    PART(SELECT_OBJECT_LIST, SelectCylindricalFace);
    VALUE(double, OuterDiameter);
    VALUE(double, InnerDiameter);
    VALUE(double, Width);
    VALUE(double, Height);
    VALUE(Tag, StartPoint);
    VALUE(Tag, EndPoint);
    PART(OBJECT_LIST, ArbitraryAreaList);  // Empty areas don't count
    VALUE(bool, DisplayCrosshatch);
    PART(Annot::HatchFillSettingsBuilder, CrosshatchSettings);
    PART(UI::Comp::LineStyleBuilder, BoundaryColorFontWidth);

    RegionBuilder();

    // Type and sizes of a request; 0 or an error code.
    int TakeInputObject(OM::MethodicObject* input);

    // A region of the model that is no PMI; 0 for invalid input.
    Tag CreatePreviewRegion(const Annot::GlueBuilderData& data) const;

    // Raises regionIsInvalid.
    void UpdatePreviewRegion(const Annot::GlueBuilderData& data, Tag region) const;

    // The last face or curve that it uses, 0 without one.
    Tag GetObjectToUnhighlight() const;

    // Something was deleted from which the region, or one of its areas, is made, and nothing new was picked there. The
    // region keeps its outline then, whatever else changes.
    bool LacksObject() const;
    bool LacksObject(const ArbitraryAreaSeedBuilder& area) const;

    // From now on it is made from what is left.
    void GoOnWithoutLostObjects() { m_formerObjects.Edit().clear(); }

    bool AllowsRetainedEdit() const override { return true; }
    int Commit() override;

protected:
    void CompleteData(Annot::GlueBuilderData& data) const override;
    void Check(bool isNew) const override;
    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData&) const override;
    Math::Point2 AskSize() const override { return {}; }
    void StartEdit() override;
    void LeaveSource() override { GoOverToOwnPart(); }

private:
    RegionDefinition AskDefinition() const;
    std::vector<SELECT_OBJECT_LIST*> GetPicksOfType() const;
    void RememberLostObjects();
    bool WaitsForNewObjects(const SELECT_OBJECT_LIST* picks) const;
    std::vector<Tag> AskObjects(const SELECT_OBJECT_LIST* picks) const;
    void MapPicks(Tag (*map)(Tag));
    std::vector<Headless::Shape> FindBoundary() const;
    ArbitraryAreaSeedBuilder& GetArea(int index) const;

    OM::ReferenceField<TargetRegionData> m_request { this };

    // Of the edited region: through which component the user picked an object that lies around its part.
    OM::Field<std::map<Tag, Tag>> m_seenFrom { this };

    // By the lists from which the edited region had lost objects: what it is made from, with those.
    OM::Field<std::map<Tag, std::vector<Tag>>> m_formerObjects { this };
};

// What a new region starts with: preferences of these names.
double GetPmiRegionWidthPreference();
double GetPmiRegionHeightPreference();
double GetPmiRegionOuterDiameterPreference();
double GetPmiRegionInnerDiameterPreference();
int GetPmiRegionBoundaryColorPreference();
int GetPmiRegionBoundaryFontPreference();
int GetPmiRegionBoundaryWidthPreference();

}
