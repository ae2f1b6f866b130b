#pragma once

#include "host/dialog/handles.h"
#include "host/dialog/input_box.h"

namespace Quor::AnnotUI {

// Marks an annotation that a hatch leaves out; a click brings the dialog's margin box to it.
class UICompHatchHandle : public UIFW_point_handle {
    OM_CLASS(UICompHatchHandle, UIFW_point_handle)
public:
    static constexpr int marginItem = 1;  // The field of the box

    // In percent of the text height; also shown as its description.
    double GetMarginValue() const { return m_marginValue; }
    void SetMarginValue(double margin);

    UIFW_gwif_dialog* GetGwifDlg() const { return m_gwifDlg; }
    void SetGwifDlg(UIFW_gwif_dialog* box) { m_gwifDlg = box; }
    Tag GetAnnotationTag() const { return m_annotationTag; }
    void SetAnnotationTag(Tag annotation) { m_annotationTag = annotation; }
    bool GetIgnoreClickEvent() const { return m_ignoreClickEvent; }
    void SetIgnoreClickEvent(bool ignore) { m_ignoreClickEvent = ignore; }

    // The box comes here and stands for this margin.
    void ShowBox();

    int gesture(UIFW_git* git, KZUI_SELECTION_GESTURE gesture) override;

private:
    OM_MEMBER(double, m_marginValue) = 0.0;
    OM_REFERENCE(UIFW_gwif_dialog, m_gwifDlg);
    OM_MEMBER(Tag, m_annotationTag) = NULL_TAG;
    OM_MEMBER(bool, m_ignoreClickEvent) = false;
};

struct UICompHatchHandleFactory {
    static UICompHatchHandle* Create(const Math::Point3& location);
};

}
