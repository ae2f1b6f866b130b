/*
 * Ties the crosshatches of a section view to that view. A hatch names its Section object, and the
 * Section names the view, on which the hatching options are kept; questions about a hatch follow
 * this path. There is no list in the other direction, so hatches of one section are found by
 * searching the part. AddSection has to come before AddSectionHatch, which takes its result and
 * reads the view from it.
 */
#include "host/annotation/hatch/section_hatches.h"

#include "host/annotation/hatch/hatch_object.h"
#include "host/automation/description.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"

namespace Quor {

namespace {

class Section : public OM::TaggedObject {
    OM_CLASS(Section, OM::TaggedObject)
public:
    OM::TagField view { this };
};

OM_SCHEMA(Section, OM::ModelClass);

// A tag that is no view gives default options, so the questions below need no test of their own.
VIEW_base::Hatching HatchingOf(Tag view)
{
    const auto* asked = OM::TagToTypedPointer<VIEW_base>(view);
    return asked ? asked->hatching.Get() : VIEW_base::Hatching();
}

// The pointer to member picks the option to change. A tag that is no view is ignored.
void Set(Tag view, bool VIEW_base::Hatching::*option, bool on)
{
    if (auto* changed = OM::TagToTypedPointer<VIEW_base>(view))
        changed->hatching.Edit().*option = on;
}

const Headless::Describer<Section> s_describer([](const Section& section, Headless::Description& text) {
    text.Add("view", section.view.Get());
    text.Add("assembly crosshatching", VIEW_ask_clocking(section.view));
    text.Add("restricted angle", VIEW_ask_restrict_crosshatch_angle(section.view));
});

}

Tag SX_ask_section_of_xhatch(Tag hatch)
{
    const auto* asked = OM::TagToTypedPointer<ANN_HATCH>(hatch);
    return asked ? asked->section.Get() : NULL_TAG;
}

Tag SXE_ask_view_of_section(Tag section)
{
    const auto* asked = OM::TagToTypedPointer<Section>(section);
    return asked ? asked->view.Get() : NULL_TAG;
}

bool SXE_is_hatch_required(Tag viewOrHatch)
{
    // Only a hatch made by a section view has a section here. Any other tag is taken for a view
    // itself, and one that is neither ends with the default options.
    const Tag section = SX_ask_section_of_xhatch(viewOrHatch);
    return HatchingOf(section ? SXE_ask_view_of_section(section) : viewOrHatch).isRequired;
}

bool VIEW_ask_section_hatching(Tag view) { return HatchingOf(view).isPrescribed; }

int EncodeViewRepresentation(Tag view) { return HatchingOf(view).representation; }

bool VIEW_ask_clocking(Tag view) { return HatchingOf(view).turnsByComponent; }

void VIEW_set_clocking(Tag view, bool on) { Set(view, &VIEW_base::Hatching::turnsByComponent, on); }

bool VIEW_ask_restrict_crosshatch_angle(Tag view) { return HatchingOf(view).restrictsAngle; }

void VIEW_set_restrict_crosshatch_angle(Tag view, bool on) { Set(view, &VIEW_base::Hatching::restrictsAngle, on); }

namespace Drawing {

// Empty for an object that is no hatch or has no section. Without the test for a section, hatches
// drawn by the user would all match each other, since their sections are all 0.
std::set<Tag> GetHatchTagListFromSameComponent(Tag hatch)
{
    std::set<Tag> hatches;
    if (const auto* asked = OM::TagToTypedPointer<ANN_HATCH>(hatch); asked && asked->section)
        for (const ANN_HATCH* other : OM::AskObjectsOfPart<ANN_HATCH>(asked->GetOwningPart()))
            if (other->section.Get() == asked->section.Get() && other->component.Get() == asked->component.Get())
                hatches.insert(other->GetTag());
    return hatches;
}

bool IsViewAnImportedPMILWSVOrDescendant(Tag view)
{
    return VIEW_is_drafting_member(view) && VIEW_ask_dynamic_section(view);
}

// Climbs from view to view through madeFrom until one is no drafting member. For a member made
// from a member of model view M, that is M, which counts only if it has a dynamic section.
Tag GetParentPMILWSV(Tag view)
{
    while (VIEW_is_drafting_member(view))
        view = OM::TagToTypedPointer<VIEW_base>(view)->madeFrom;
    return VIEW_ask_dynamic_section(view) ? view : NULL_TAG;
}

bool IsInheritedPMILWSVCrosshatch(Tag hatch)
{
    return IsViewAnImportedPMILWSVOrDescendant(SXE_ask_view_of_section(SX_ask_section_of_xhatch(hatch)));
}

// Makes a new section with each call, even for a view that has one.
Tag AddSection(Tag view)
{
    auto* section = OM::NewObject<Section>();
    section->SetOwningPart(PART_ask_part_of_object(view));
    section->view = view;
    return section->GetTag();
}

// The SC_section serves only to sort the outline into loops. Its tolerance and loops are copied to
// the hatch before it is deleted, and the model update comes last, when the hatch is complete.
Tag AddSectionHatch(Tag section, Tag component, const std::vector<Tag>& outline)
{
    const Tag view = SXE_ask_view_of_section(section), part = PART_ask_part_of_object(section);
    SC_section* curves = SC_sectionFactory::object(part, EQ_ask_length_tolerance());
    curves->AddCurves(outline, view);
    ANN_HATCH* hatch = ANN_HATCH::Create(part);
    // From here on HasOwnBoundary is false and the hatch counts as automatically generated.
    hatch->section = section;
    hatch->component = component;
    hatch->options = { .distanceTolerance = curves->tolerance };
    hatch->SetBoundaries({ HatchBoundary::Of(*curves) }, view);
    OM_delete_object(curves);
    UPDATE_do_update_no_message();
    return hatch->GetTag();
}

}

}
