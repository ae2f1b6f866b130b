#pragma once

#include "annotation/hatch/AnnotUI_UICompHatchHandle.h"
#include "host/annotation/hatch/hatch_builder.h"
#include "host/controls/number_fields.h"
#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

// Base of the dialogs that fill a region: it has their builder, and a handle for each annotation that they leave out.
class UICompHatch : public UICOMP {
    OM_CLASS(UICompHatch, UICOMP)
public:
    void init(OM::MethodicObject* hatch) override;
    void preview() override;
    int on_apply() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;
    void set_in_use(bool inUse) override;
    void cascade_destroy() override;

    // Margins, in percent of the text height; the base has none

    virtual void ConfigureAnnotationBlock() {}
    virtual double GetMarginPercent(Tag annotation) const;

    // False refuses the value.
    virtual bool SetMarginPercent(Tag annotation, double value, bool journal) const;

    // Makes all handles anew.
    virtual void InitializeGwifMap() {}

    // The handles follow the user's last step in the selection of annotations.
    virtual void AddGwif() {}

    // Writes the margins into the builder; false when one is refused.
    virtual bool StoreMarginPercent(bool journal);

    // Whether the margins differ.
    virtual bool DecideToggleState() { return true; }

    // Makes the margin box.
    virtual void CreateGwifDlg(double margin, const Math::Point3& location);

    // Handles

    void CreateHatchHandle(Tag view, Tag annotation, double margin, bool ignoreClick, UIFW_gwif_dialog* box);
    void GetHandleOrigin(Tag annotation, Tag view, Math::Point3* handlePoint) const;

    // The one at the annotation's place, its own before others; none without one.
    UICompHatchHandle* GetHandleAssociatedWithAnnot(Tag annotation, Tag view) const;

    // -1 and false without a handle.
    bool GetMarginValueFromHandle(Tag annotation, double* marginValue) const;

    void DeleteHandle(UICompHatchHandle* handle);
    void DeleteHatchHandle() { m_focusHandle.SetCount(0); }

    UICompHatchHandle* GetFocusHandle(int index) const { return m_focusHandle.GetNth(index); }
    int GetFocusHandleLength() const { return m_focusHandle.GetCount(); }
    std::vector<UICompHatchHandle*> GetFocusHandleRange() const { return m_focusHandle.GetRange(); }
    void SetFocusHandle(int index, UICompHatchHandle* handle) { m_focusHandle.SetNth(index, handle); }
    void SetFocusHandleLength(int length) { m_focusHandle.SetCount(length); }

protected:
    // Of the edited hatch.
    virtual void Highlight(bool on) const;

    Annot::HatchBuilder* GetHatchBuilder() const { return OM::Cast<Annot::HatchBuilder>(ask_builder()); }

    // 0 while creating.
    Tag GetEditedHatch() const;

    UICompHatchHandle* FindHandleOf(Tag annotation) const;

    OM_CHILD(UICOMP_double, m_marginValue);
    OM_CHILD(UICOMP_toggle, m_individualMargin);

private:
    OM_CHILDREN(UICompHatchHandle, m_focusHandle);

    bool m_hasEnteredMenuState = false;
};

}
