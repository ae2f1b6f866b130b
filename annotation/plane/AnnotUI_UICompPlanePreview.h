#pragma once

#include <optional>

#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "host/math/boxes_and_planes.h"

namespace Quor::AnnotUI {

class UICompPMIPlane;
class UICompPlanePreviewDisplay;

// Shows around the model on which planes the annotation could lie; a click on one chooses it.
class UICompPlanePreview : public UICOMP {
    OM_CLASS(UICompPlanePreview, UICOMP)
public:
    void OnMouseActivate() override;
    bool can_focus() override { return false; }
    void on_undo() override;

    // The rectangles keep their size from one annotation to the next.
    void OnDialogTransferPre(UIFW_dialog_store& store) override;
    void OnDialogTransferPost(UIFW_dialog_store& store) override;

    // Measures the model and makes the rectangles; once, when the dialog starts.
    void ProcessBoundingBox();

    void ShowPlanePreview(ANNOT_annotation& annotation);
    void HideAllPlanePreview();

    // The plane that the user picked last.
    UICompPlane::OrientationMethod GetPlaneMethod() const { return m_activePlaneMethod; }

    // The method after the active one that has a plane to offer; the active one when none has.
    UICompPlane::OrientationMethod AlternatePossiblePlanes() const;

private:
    struct Candidate {
        Tag plane;
        UICompPlane::OrientationMethod method;
    };

    const UICompPMIPlane& GetPlaneComponent() const;
    std::vector<Candidate> FindCandidates(ANNOT_annotation& annotation) const;
    std::optional<Math::Matrix4> FindPlacement(const ANNOT_annotation& annotation, Tag plane) const;
    bool ShouldShowPlanePreview(const ANNOT_annotation& annotation, Tag plane) const;

    OM_MEMBER(std::optional<BOX3_box>, m_boundingBox);
    OM_CHILDREN(UICompPlanePreviewDisplay, m_planePreviewDisplay);
    OM_MEMBER(UICompPlane::OrientationMethod, m_activePlaneMethod) = UICompPlane::xcYcPlane;
};

}
