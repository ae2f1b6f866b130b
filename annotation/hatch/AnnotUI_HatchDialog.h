#pragma once

#include <set>

#include "annotation/hatch/AnnotUI_UICompBoundary.h"
#include "annotation/hatch/AnnotUI_UICompHatch.h"
#include "host/blocks/hatch/hatch_fill_settings_block.h"

namespace Quor::AnnotUI {

// All that the dialogs "Crosshatch" and "Area Fill" have in common: boundary, text islands and settings. It is no class
// of the object model: each of the two registers these members as its own.
class HatchDialog : public UICompHatch {
public:
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void on_undo() override;

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void focus_notify(OM::Object* object, bool gained) override;
    OM::UpdateResult update() override;
    void preview() override;

    int on_apply() override;
    int on_okay() override;
    KZUI_CB_RESPONSE on_cancel(bool flag) override;

    void ConfigureAnnotationBlock() override;
    double GetMarginPercent(Tag annotation) const override;
    bool SetMarginPercent(Tag annotation, double value, bool journal) const override;
    void InitializeGwifMap() override;
    void AddGwif() override;
    bool StoreMarginPercent(bool journal) override;
    bool DecideToggleState() override;
    void CreateGwifDlg(double margin, const Math::Point3& location) override;

    UIFW_gwif_dialog* GetGwifDlg() const { return m_gwifDlg; }
    void SetGwifDlg(UIFW_gwif_dialog* box) { m_gwifDlg = box; }

protected:
    // What tells the two apart.
    struct Flavour {
        Annot::HatchBuilder::Kind kind;
        const char *title, *exclusionTooltip;
        const char *boxLabel, *boxField, *boxSymbol;      // Names of the items of the margin box
        bool (*mayBeEditedNext)(KZUI_selection_s*, Tag);  // By a double click
    };
    virtual const Flavour& GetFlavour() const = 0;

    // Their parts of init and set_default_configuration.
    void CreateTree();
    void ConfigureLayout();

    // The user has changed how it looks.
    virtual void UpdateLook() = 0;

    // The builder has the boundary and the islands, and is about to be committed.
    virtual void BeforeCommit() = 0;

    OM_CHILD(UICOMP_group, m_boundaryGroup);
    OM_CHILD(UICompBoundary, m_boundary);
    OM_CHILD(UICOMP_group, m_annotationGroup);
    OM_CHILD(UICOMP_selection, m_annotationToExclude);
    OM_CHILD(UICOMP_toggle, m_automaticallyExcludeText);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompHatchFillSettings, m_hatchFillSettings);
    OM_CHILD(UIFW_gwif_dialog, m_gwifDlg);

private:
    void ConfigureExclusion();
    void ShowStoredMargins();
    bool CanBeExcluded(Tag object) const;
    std::set<Tag> GetExcludedAnnotations() const;
    void ShowBoxForCommonMargin();
    void RefreshMargins();

    // The user has entered a number in the margin box.
    void ValueChanged(double& value);
};

}
