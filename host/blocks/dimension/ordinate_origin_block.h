#pragma once

#include "host/annotation/dimension/ordinate_dimension_builder.h"
#include "host/controls/selection.h"
#include "host/dialog/scene_dialog.h"

namespace Quor::AnnotUI {

class UICompStyle;

// The reference that an object under the cursor of a selection would give, as the work part has it.
ANNOT_associativity_s DescribeOrdinateCandidate(const UICOMP_selection& selection, Tag object);

// Picks an existing ordinate origin, or the place for a new one: its builder is an Annot::OrdinateOriginBuilder. A
// further pick of a place moves the new origin, or that of the edited dimension.
class UICompOrdinateOrigin : public UICOMP_selection {
    OM_CLASS(UICompOrdinateOrigin, UICOMP_selection)
public:
    // The hotspot on the origin then offers the style's settings of it.
    void SetStyleComp(UICompStyle* style);

    // Whether the screen lists the origins of the part.
    void SetUseOriginList(bool on) { keep_property("UseOriginList", on); }

    // From then on only the place of the origin can change; and that only to a whole object.
    void DisableObjectSelection() { m_takesOrigins = false; }
    void DisableSnapPoint() { set_snap_mask(0); }

    Tag GetCurrentOrdinateOriginDimension() const { return m_currentOrigin; }
    void SetCurrentOrdinateOriginDimension(Tag origin);

    // As if it had been picked, without event.
    void SetDimension(Tag origin);

    // None when a place was picked.
    Tag GetPickedOrigin() const;

    // Whether that one has defined margins of the direction.
    bool IsActiveForPick(bool horizontal) const;

    UI::FW::Hotspot* GetHotspot() const { return m_hotspot; }
    void SetHotspotVisibility(bool visible) { m_hotspot->SetVisibility(visible); }
    void UpdateHotspotLocation();
    void UpdateSceneDialog();

    // Of the objects on which the origin sits; those before lose it.
    void ProcessOrdinateOriginHighlight(const ANNOT_associativity_s* record, bool on);

    // The origin goes to a point that the user has constructed. Those on which it doesn't stay are deleted in the end.
    void InsertPoint(Tag point) override;
    void DeletePoints();

    void set_default_configuration() override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void gesture(Tag object, KZUI_SELECTION_GESTURE gesture) override;

protected:
    bool take_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture) override;

private:
    Annot::BaseOrdinateDimensionBuilder* GetOrdinateBuilder() const;

    OM_CHILD(UI::FW::Hotspot, m_hotspot);
    OM_REFERENCE(UICOMP, m_style);
    OM_TAG(m_currentOrigin);
    OM_TAGS(m_highlighted);
    OM_TAGS(m_points);
    OM_MEMBER(bool, m_takesOrigins) = true;
};

}
