#pragma once

#include "host/automation/builder_copy.h"
#include "host/automation/interface_registry.h"
#include "host/automation/picks.h"
#include "host/geometry/features.h"
#include "host/system/errors.h"

namespace Quor {

constexpr int cutterIsEmpty = Error::Code<3655021, "Select the curves of the cutter.">;
constexpr int cutterIsOpen = Error::Code<3655022, "The section of the cutter is not closed.">;
constexpr int cutterIsNotPlanar = Error::Code<3655023, "The section of the cutter is not planar.">;
constexpr int cutterCrossesItself = Error::Code<3655024, "The section of the cutter crosses itself.">;
constexpr int cutterHasNoDepth = Error::Code<3655025, "The limits of the cutter must differ.">;

// Curves swept along a direction, between two distances from their plane.
class EXTRUDE_BUILDER : public JAX_BASE_BUILDER {
    OM_CLASS(EXTRUDE_BUILDER, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT_LIST, Section);
    VALUE(double, Start);
    VALUE(double, End);
    OM::Field<Math::Vector3> sweep { this, Math::Vector3 { 0, 0, 1 } };

    EXTRUDE_BUILDER() { m_Section = OM::NewObject<SELECT_OBJECT_LIST>(); }

    // Of the plane of its curves, on the side that the nearest axis points to.
    Math::Vector3 AskNormal() const;
};

// The feature behind a view in which an extruded loop cuts bodies.
class MASTER_CUT_feature : public FEAT_feature {
    OM_CLASS(MASTER_CUT_feature, FEAT_feature)
public:
    OM::TagField cutView { this };
    OM::Field<std::shared_ptr<const BuilderCopy>> settings { this };
};

class MASTER_CUT_BUILDER : public JAX_BASE_BUILDER {
    OM_CLASS(MASTER_CUT_BUILDER, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT_LIST, TargetComponents);
    PART(EXTRUDE_BUILDER, Extrude);
    VALUE(bool, KeepsOutside);  // The material side
    VALUE(bool, UseCutColor);
    VALUE(int, CutColor);
    VALUE(bool, UseCutHatch);
    VALUE(double, HatchDistance);
    VALUE(double, HatchAngle);
    VALUE(bool, UseSaveAs);
    VALUE(UString, SaveAsName);

    MASTER_CUT_BUILDER();
    static int Create(Tag part, Tag feature, JAX_BASE_BUILDER** builder);

    // None while creating.
    MASTER_CUT_feature* GetFeature() const { return OM::Cast<MASTER_CUT_feature>(AskObject()); }

    // That of the feature, or the work view.
    Tag GetView() const;
    UString AskDefaultViewName() const;

    // 0, or what is wrong with the curves of the cutter. The next two need valid ones.
    int CheckSection() const;

    // A point of the loop, and the direction from there into the material.
    std::pair<Math::Point3, Math::Vector3> AskMaterialSide() const;

    // The cutter reaches just through the targets.
    void RecalculateLimits();

    int Commit() override;

private:
    int Check() const;
};

// The feature that a dialog is editing, none for none.
void MASTER_CUT_set_edit_frec(const OM::Object* feature);
Tag MASTER_CUT_ask_edit_frec();

// One of the standard views, which no cut may change.
bool VIEW_is_canned(Tag view);

}

namespace Quor::JA {

struct FeatureCollection : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Features.FeatureCollection";

    CREATOR(CreateMasterCutBuilder);
};

struct MasterCutBuilder : JAM::Interface {
    static constexpr const char* interfaceName = "OrvoOpen.Features.MasterCutBuilder";

    OPERATION(MASTER_CUT_BUILDER, RecalculateLimits);
};

}
