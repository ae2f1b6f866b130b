#pragma once

#include "host/annotation/hatch/fill_settings.h"
#include "host/automation/builder_copy.h"
#include "host/automation/picks.h"
#include "host/blocks/section/dynamic_section_dialog.h"
#include "host/geometry/dynamic_section.h"
#include "host/pmi/cutting_plane_symbol.h"
#include "host/system/errors.h"

namespace Quor::PMI {

constexpr int viewNameIsEmpty = Error::Code<3655090, "The section view needs a name.">;
constexpr int viewNameIsUsed = Error::Code<3655091, "A view of this name exists already.">;
constexpr int enterAnotherViewName = Error::Code<3655092, "Enter another name for the section view.">;
constexpr int sectionIsIncomplete = Error::Code<3655093, "The section needs objects, and a plane or a box.">;
constexpr int crosshatchIsPending = Error::Code<3655097, "The crosshatch is made when the section view is applied.">;

// The section of a PMI section view.
class DynamicSection : public Display::DynamicSection {
    OM_CLASS(DynamicSection, Display::DynamicSection)
public:
    OM::TagField view { this };
    OM::Field<std::vector<Tag>> objects { this };
    OM::Field<std::vector<Tag>> hatchedBodies { this };
    OM::ReferenceField<PlanarCPS> symbol { this };
    OM::Field<std::shared_ptr<const BuilderCopy>> settings { this };
};

// Makes and edits a section view. Only its symbol is in the model before the commit.
class LightweightSectionViewBuilder : public Display::DynamicSectionBuilder {
    OM_CLASS(LightweightSectionViewBuilder, Display::DynamicSectionBuilder)
public:
    enum PatternSource { userSpecified, material };

    PART(SELECT_OBJECT_LIST, ObjectsToSection);
    VALUE(bool, SaveAssociativeCurves);
    VALUE(UString, ViewName);
    PART(SELECT_OBJECT_LIST, BoundingBoxComponents);
    VALUE(bool, DisplayCrosshatch);
    PART(Annot::HatchFillSettingsBuilder, CrosshatchSettings);
    VALUE(bool, AssemblyCrosshatching);
    VALUE(bool, RestrictCrosshatch);
    VALUE(double, ToleranceCrosshatch);
    VALUE(int, PatternDefinedBy);
    PART(CuttingPlaneSymbolBuilder, CuttingPlaneSymbol);
    VALUE(bool, ClipCoplanarObjects);
    VALUE(bool, ClipWireframeObjects);

    LightweightSectionViewBuilder();
    static int Create(Tag part, Tag section, JAX_BASE_BUILDER** builder);

    bool GetEditMode() const { return AskObject() != nullptr; }

    // Those of the objects to section.
    std::vector<Tag> AskBodies() const;
    bool AreEntitiesCut() const { return !AskCutBodies().empty(); }
    bool HasCrossHatchObjects() const;

    // 0, or why the view can't have the name.
    int CheckViewName(const UString& name) const;

    // Lays the box around the components; answers their number.
    int UpdateBoundingBoxFromComponents();

    // The symbol on the present section; none, and an earlier one deleted, while it is off or nothing is sectioned.
    PlanarCPS* RecreateCPS();

    int Commit() override;

private:
    DynamicSection* GetSection() const { return OM::Cast<DynamicSection>(AskObject()); }
    void Start(Tag part, DynamicSection* section);
    bool Cuts(Tag body) const;
    std::vector<Tag> AskCutBodies() const;
    SectionBorder AskBorder() const;
    void CreateView(const UString& name);
    void WriteSection(DynamicSection& section);
};

}

namespace Quor::JA {

struct PmiLightweightSectionCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.PmiLightweightSectionCollection";

    CREATOR(CreateLightweightSectionBuilder);
};

}
