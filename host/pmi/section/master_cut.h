#pragma once

#include "host/geometry/extrusion.h"
#include "host/geometry/features.h"
#include "host/system/errors.h"

// The legacy section view: a feature that takes an extruded loop out of bodies, in one view.

namespace Quor {

constexpr int cutterIsEmpty = Error::Code<3655021, "Select the curves of the cutter.">;
constexpr int cutterIsOpen = Error::Code<3655022, "The section of the cutter is not closed.">;
constexpr int cutterIsNotPlanar = Error::Code<3655023, "The section of the cutter is not planar.">;
constexpr int cutterCrossesItself = Error::Code<3655024, "The section of the cutter crosses itself.">;
constexpr int cutterHasNoDepth =
    Error::Code<3655025, "The cutter needs different limits and a direction that leaves its plane.">;

class MASTER_CUT_feature;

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
    VALUE(bool, UseSaveAs);  // The cut goes into a new view, which becomes the work view
    VALUE(UString, SaveAsName);

    MASTER_CUT_BUILDER();
    static int Create(Tag part, Tag feature, JAX_BASE_BUILDER** builder);

    bool IsEditing() const { return AskObject() != nullptr; }
    MASTER_CUT_feature* AskEditedFeatureRecord() const;

    // That of the feature, or the work view; 0 when that is no model view of its part.
    Tag AskView() const;

    // Of the view that gets the cut: for a new one a free name.
    UString AskDefaultViewName() const;

    // 0, or what is wrong with the curves of the cutter.
    int CheckSection() const;

    // Of a valid section: a point of the loop, and the direction from there into the material.
    std::pair<Math::Point3, Math::Vector3> AskMaterialSide() const;

    // With which a cutter reaches just through the targets; the present ones while there is no target.
    LIMITS_BUILDER::Values ComputeLimits(const EXTRUDE_BUILDER::Cutter& cutter) const;

    // Gives them to its own cutter.
    void RecalculateLimits();

    int Commit() override;

private:
    bool NeedsNewView() const;
    int Check() const;
    Tag CreateView() const;
};

// What a view shows of a feature.
struct MasterCut {
    std::vector<Tag> bodies;
    std::vector<BOX3_box> boxes;       // Where they were
    std::vector<Math::Point3> cutter;  // Along its curves at the start, then at the end

    bool operator==(const MasterCut&) const = default;
};

// It doesn't follow the model: its cut is made by a commit, and when its view is regenerated.
class MASTER_CUT_feature : public FEAT_feature {
    OM_CLASS(MASTER_CUT_feature, FEAT_feature)
public:
    OM::TagField cutView { this };
    OM::OwnedField<MASTER_CUT_BUILDER> settings { this };
    OM::Field<MasterCut> cut { this };

    // With curves that are no valid section any more it fails, and cuts nothing.
    void Regenerate();

    bool IsOutOfDate() const { return FindCut() != cut.Get(); }

private:
    MasterCut FindCut() const;
};

// The bodies behind bodies and components, as far as they are loaded.
std::vector<Tag> MASTER_CUT_explode_target_list(const std::vector<Tag>& targets);

// The feature that a dialog is editing, or none. Its view leaves it out meanwhile, so that the user sees whole bodies.
void MASTER_CUT_set_edit_frec(const OM::Object* feature);

// 0 for what is no such feature.
Tag VIEW_ask_cut_view_of_object(Tag feature);

// The bodies that a view shows cut.
std::vector<Tag> VIEW_ask_cut_bodies(Tag view);

// Makes the cuts of a view again.
void VIEW_regen_cut(Tag view);

}

namespace Quor::PMIUI::CutView {

// Tells the user what the view doesn't show as the model is now; nothing when all is up to date.
void OutputOutOfDateData(Tag cutView);

}
