/*
 * Sets up the arc length dialog around a single reference, which has to be a curved object, and
 * adds little to the shared dimension dialog. In update a changed inherit selection is dealt with
 * before the base class runs. In OnGesture a click on an extension line's handle can move the
 * focus to the reference, after which the base class still gets the gesture.
 */
#include "annotation/dimension/AnnotUI_UICompBaseCurveLengthDimension.h"

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace ReferenceKinds;

namespace {

// Lines, linear edges and planar faces, which the chamfer dialog accepts, are left out here.
// Splines, silhouettes and section curves are in both lists.
const Kinds curved { arc, conic, spline, Edge(RM_circular_edge), Edge(4), Edge(5), Edge(6), Edge(7), Edge(8), Edge(9),
    circleCenterline, partialCircleCenterline, Centerline(RM_full_bolt_circle), Centerline(RM_partial_bolt_circle),
    Centerline(RM_axis_centerline), otherAxisCenterline, targetArea, sectionEdge, sectionLine, silhouette };

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompBaseCurveLengthDimension" };

}

void UICompBaseCurveLengthDimension::set_default_configuration()
{
    Base::set_default_configuration();
    set_title("Arc Length Dimension");
    ConfigureGroup(m_referencesGroup, "References", { m_firstAssociativity });
    Enable(*m_firstAssociativity, curved);
    ConfigureReference(m_firstAssociativity,
        { AskFirstCue(Localize,
              { "CurveLengthSelectFirstCueEdit", "CurveLengthSelectFirstCueCreate", "Select object for arc length",
                  "Curve length dimension UI selection cue" }),
            "reference_arclength_dim", "Select Object" });
    ConfigureGroup(m_originGroup, "##13Origin", { m_origin });
    ConfigureSettings(m_settingsGroup);
}

void UICompBaseCurveLengthDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetOriginDefaults(false);
}

void UICompBaseCurveLengthDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    StartOutOfFocusHandle(m_firstAssociativity,
        Localize("CurveLengthFirstObjectOutOfFocusGwifLabel", "Object",
            "Curve length dimension first selection out of focus gwif label"));
}

OM::UpdateResult UICompBaseCurveLengthDimension::update()
{
    if (m_inherit->HasChanged())
        UpdateFromInherit(m_inherit);
    return Base::update();
}

// Both extension lines belong to the one reference.
void UICompBaseCurveLengthDimension::OnGesture(UIFW_git* git, UIFW_git_client* client, KZUI_SELECTION_GESTURE gesture)
{
    if (gesture == KZUI_handle_click) {
        // The cast gives null when the control is missing or isn't a hotspot, and the click then
        // goes on to the base class alone. Index 0 is the only reference this dialog has.
        const auto* hotspot = OM::Cast<UI::FW::Hotspot>(m_style->GetOnScreenControl(UICompStyle::ExtensionLine, 2));
        if (hotspot && hotspot->IsHotSpotHandle(git->ask_context()->pickedHandle))
            FocusOnReference(0);
    }
    Base::OnGesture(git, client, gesture);
}

}
