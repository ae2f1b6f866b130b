#pragma once

#include "host/annotation/hatch/hatch_object.h"
#include "host/automation/picks.h"
#include "host/system/errors.h"

namespace Quor::Annot {

constexpr int marginNotStored = Error::Code<690029, "The margin could not be stored.">;
constexpr int boundaryInOtherView = Error::Code<731048, "The selection lies in another view than the boundary.">;
constexpr int boundaryViewIsGone =
    Error::Code<731049, "The view of the boundary no longer exists. Remove the boundary and select another one.">;
constexpr int outsideSearchRegion = Error::Code<731064, "The point lies outside the region to search.">;
constexpr int noClosedBoundary = Error::Code<731065, "No closed boundary was found.">;
constexpr int boundaryCrossesItself = Error::Code<731071, "The boundary has loops that intersect themselves.">;

// What a hatch fills: sets of boundary curves, or the regions around points.
class BoundaryBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(BoundaryBuilder, JAX_BASE_BUILDER)
public:
    enum SelectionMode { boundaryCurves = 0, pointInRegion = 1 };

    BoundaryBuilder();

    VALUE(int, SelectionType);
    PART(OBJECT_LIST, CurveBoundaries);  // An SC_section for each set
    VALUE(Tag, BoundaryPoint1);
    VALUE(Tag, BoundaryPoint2);
    VALUE(bool, IgnoreHolesIslands);
    VALUE(double, DistanceTolerance);

    // In which the boundary lies; none before there is one.
    Tag GetView() const { return HasLostView() ? NULL_TAG : m_view.Get(); }
    void SetView(const Tag& view) { m_view = view; }
    bool HasLostView() const { return m_view && !TAG_ask_pointer_of_tag(m_view); }

    // The user has a say in the boundaries; without it an edited hatch keeps those that it has.
    VALUE(bool, OwnBoundary);

    // Those that hold curves.
    std::vector<SC_section*> GetSections() const;

    // The largest of theirs; the distance tolerance while there is none.
    double GetTolerance() const;

    void validate() override;

private:
    OM::Field<Tag> m_view { this };
};

// A crosshatch or area fill.
class HatchBuilder : public JAX_BUILDER {
    OM_CLASS(HatchBuilder, JAX_BUILDER)
public:
    enum Kind { crosshatch = 0, areaFill = 1 };

    HatchBuilder();

    // Takes over what the hatch holds.
    void Edit(ANN_HATCH& hatch);

    PART(BoundaryBuilder, Boundary);
    PART(HatchFillSettingsBuilder, HatchFillSettings);
    PART(SELECT_OBJECT_LIST, AnnotationToExclude);
    VALUE(bool, AutomaticallyExcludeText);

    // The hatch has to be drawn anew.
    VALUE(bool, Changed);

    void SetHatchKind(int kind) { m_HatchFillSettings->isAreaFill = kind == areaFill; }

    // None when none is stored.
    std::optional<double> GetMarginPercent(Tag annotation) const;
    void SetMarginPercent(Tag annotation, double percent) { m_margins.Edit()[annotation] = percent; }

    // The hatches to which an edit for all goes.
    const std::vector<Tag>& GetSectionViewHatches() const { return m_sectionViewHatches; }
    void SetSectionViewHatches(std::vector<Tag> hatches) { m_sectionViewHatches = std::move(hatches); }

    // Whether the section is one that the edited hatch has already.
    bool RecordsSection(Tag section) const { return m_editedSections->contains(section); }

    // Curve 0 stands for a section that no pick inside a region has made.
    void AddSectionCurveDirections(Tag section, Tag curve, const std::vector<int>& directions);

    void validate() override { m_Boundary->validate(); }
    int Commit() override;

private:
    void WriteBoundaries(ANN_HATCH& hatch) const;
    void WriteIslands(ANN_HATCH& hatch) const;
    void WriteLook(ANN_HATCH& hatch) const;

    OM::Field<std::map<Tag, double>> m_margins { this };
    OM::Field<std::vector<Tag>> m_sectionViewHatches { this };
    OM::Field<std::set<Tag>> m_editedSections { this };
    OM::Field<OM::OnDemand<std::map<Tag, CurveDirectionMap>>> m_directions { this };  // By section
};

}

namespace Quor {

// What a dialog knows of a section until the commit.
class ANN_HATCH_SectionData : public OM::TaggedObject {
    OM_CLASS(ANN_HATCH_SectionData, OM::TaggedObject)
public:
    OM::TagField section { this };

    const CurveDirectionMap& GetCurveToDirectionMap() const { return m_directions->Get(); }
    void SetCurveToDirectionMap(CurveDirectionMap directions) { m_directions.Edit().Edit() = std::move(directions); }

    bool IsPointInRegionSection() const { return !GetCurveToDirectionMap().empty(); }

    // The annotations that were found within the section.
    OM::Field<std::vector<Tag>> textInside { this };

private:
    OM::Field<OM::OnDemand<CurveDirectionMap>> m_directions { this };
};

struct ANN_HATCH_SectionDataFactory {
    static ANN_HATCH_SectionData* Create(Tag section);
};

}
