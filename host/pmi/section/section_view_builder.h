#pragma once

#include "host/annotation/hatch/fill_settings.h"
#include "host/automation/builder_copy.h"
#include "host/display/views.h"
#include "host/geometry/dynamic_section_builder.h"
#include "host/pmi/section/cutting_plane_symbol.h"
#include "host/system/errors.h"

namespace Quor::PMI {

constexpr int viewNameIsEmpty = Error::Code<3655090, "The section view needs a name.">;
constexpr int viewNameIsUsed = Error::Code<3655091, "A view of this name exists already.">;
constexpr int enterAnotherViewName = Error::Code<3655092, "Enter another name for the section view.">;
constexpr int sectionIsIncomplete = Error::Code<3655093, "The section needs objects, and a plane or a box.">;
constexpr int boxIsInsideOut[] {
    Error::Code<3655094, "\"From X\" must be less than \"To X\".">,
    Error::Code<3655095, "\"From Y\" must be less than \"To Y\".">,
    Error::Code<3655096, "\"From Z\" must be less than \"To Z\".">,
};
constexpr int crosshatchIsPending = Error::Code<3655097, "The crosshatch is made when the section view is applied.">;

// 0, or why a model view of the part can't have the name. The view that is being renamed may keep its own.
int CheckViewName(Tag part, const UString& name, Tag renamed = NULL_TAG);

// The section of a PMI section view. It dies with its view, and takes its symbol and its curves along.
class DynamicSection : public Display::DynamicSection {
    OM_CLASS(DynamicSection, Display::DynamicSection)
public:
    // Follows its bodies and, while it is associative, what it took its place from.
    void Recompute() override;
    void cascade_destroy() override;

    OM::TagField view { this };
    OM::Field<std::vector<Tag>> objects { this };
    OM::Field<std::vector<Tag>> cutBodies { this };
    OM::Field<bool> isHatched { this };
    OM::Field<bool> isAssociative { this };
    OM::ReferenceField<PlanarCPS> symbol { this };
    OM::OwnedArrayField<Headless::GeometricEntity> savedCurves { this };

    // What the view shows in place of the curves that it clips.
    OM::OwnedArrayField<Headless::GeometricEntity> clippedCurves { this };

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

    // What is cut

    // Looks up the bodies of the objects to section, once, so that a drag needn't.
    void TakeSelectedObjects();
    std::vector<Tag> GetBodies() const override { return m_bodies; }

    bool AreEntitiesCut() const;

    // Only the cut of a single plane is hatched.
    bool CanBeHatched() const { return m_Type == onePlane; }
    bool HasCrossHatchObjects() const;

    void UpdateCurves() override;
    const std::vector<Headless::Shape>& GetCurves() const override { return m_curves; }

    // Where the plane alone is shown, a face that lies in it may count as cut.
    bool CanClipCoplanarObjects() const { return m_DisplayMethod == planeOnly && !IsBox(); }
    void UpdateCurvesOnClipCoplanarToggleChanged() { UpdateCurves(); }
    void UpdateSectionOnClipWireframeObjectsToggleChanged() {}  // The view clips them from the commit on

    // The box

    // Lays it around the components, which it then follows; answers their number.
    int UpdateBoundingBoxFromComponents();

    bool IsAssociative() const override { return IsBox() ? m_followsComponents.Get() : Base::IsAssociative(); }
    void Detach() override;

    // The symbol

    // Lays it on the present section, or makes it there; none while it is off or nothing is sectioned. For another type
    // of section the arrows go back to their first placement.
    PlanarCPS* RecreateCPS(bool hasTypeChanged);
    void SyncCPSWithLWSV();
    void DeleteCPS() { m_CuttingPlaneSymbol->CondemnCPS(); }

    // The view

    // 0, or why the view can't have the name.
    int CheckViewName(const UString& name) const;

    // Takes the name over from the symbol, where its format says so. A view that was renamed keeps its name as long as
    // the symbol forms the same one as before.
    void UpdateInheritViewNameState() { m_ViewName = FindViewName(); }

    int Commit() override;

private:
    friend class DynamicSection;

    DynamicSection* GetSection() const { return OM::Cast<DynamicSection>(AskObject()); }
    void Start(Tag part, DynamicSection* section);
    std::vector<Tag> FindCutBodies() const;
    std::vector<Headless::Shape> FindCurves() const;
    std::vector<Tag> FindWireframeToClip() const;

    // What is left of each point and curve that the section clips.
    using ClippedWireframe = std::map<Tag, std::vector<Headless::Shape>>;
    ClippedWireframe ClipWireframe() const;

    SectionBorder FindBorder() const;
    UString FindViewName() const;

    int Check() const;
    void CreateView(const UString& name);
    void WriteSection();
    void WriteCurves(DynamicSection& section, VIEW_base& view) const;
    void FollowInputs(DynamicSection& section) const;

    OM::Field<std::vector<Tag>> m_bodies { this };
    OM::Field<std::vector<Headless::Shape>> m_curves { this };
    OM::Field<bool> m_followsComponents { this };
    OM::Field<UString> m_nameFormedAtStart { this };  // By the symbol of an edited view; empty for none
};

}

namespace Quor::JA {

struct PmiLightweightSectionCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Annotations.PmiLightweightSectionCollection";

    CREATOR(CreateLightweightSectionBuilder);
};

}
