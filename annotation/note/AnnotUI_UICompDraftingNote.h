#pragma once

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/text/AnnotUI_UICompTextWithEditControls.h"

namespace Quor {
class UICOMP_selection;
}

namespace Quor::Annot {
class DraftingNoteBuilder;
}

namespace Quor::AnnotUI {

// The dialog "Note": writes a text, with leaders or without, and places it on a drawing. Its annotation is a note, a
// label or a GD&T symbol, as text and leaders make it.
class UICompDraftingNote : public UICompGlue {
    OM_CLASS(UICompDraftingNote, UICompGlue)
public:
    // The pick with which the user started to edit, or none: it says which record of the note he means.
    void SetInitializationData(void* pick) override;

    void init(OM::MethodicObject* annotation) override;
    UICOMP* create_child_component(const OM::AttributeId& key) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void OnDialogTransferPre(UIFW_dialog_store& store) override;
    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

    OM::UpdateResult update() override;
    int on_apply() override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void OnGesture(UIFW_git* git, UIFW_git_client* client, KZUI_SELECTION_GESTURE gesture) override;
    UIFW_observer_owner* ask_default_keyboard_focus() override;

    void AllowMultipleLeaders(bool allow);
    bool IsNoteTextValid() const;

    // With the text as it is typed so far; the cursor stays.
    void RecreateNotePreviewObject();

    // The record of the note that the dialog edits, from 1.
    int GetEditRecordNum() const { return m_editRecordNum; }
    void SetEditRecordNum(int record) { m_editRecordNum = record; }

    UICOMP_double* GetSlantAngle() const { return m_slantAngle; }
    void SetForeshorteningSymbol(UICompForeshorteningSymbol* block);

protected:
    // For the given note, or for a new one with 0.
    virtual JAX_BASE_BUILDER* CreateBuilderForUI(Tag annotation);

    // Of the edited note: which of its records the user means, and room for its text.
    virtual int AskRecordToEdit(const ANNOT_annotation& note) const;
    virtual void FitFieldToText(const TEXT_lines_s& lines);
    void ShowAllLines(const TEXT_lines_s& lines);

    // Whether text and leaders ask for another kind of annotation than the preview is.
    virtual bool PreviewNeedsRecreating();

    virtual void SetGestureObserverOnAllSelectionComps();

    // Tells the editor how the text looks where it doesn't say so itself.
    virtual void UpdateLetteringValues();

    virtual void HandleSymbolAlignmentVisibility();
    virtual void ProcessInheritFromObject();

    // As the note gets it.
    virtual TEXT_lines_s GetTextFromTextWithSymbolsObject() { return GetTextBlock()->GetText(); }

    bool CanCreatePreviewObject() override;
    Validation PrePlacementValidation(bool isAutoPlacement) override;

    UICompTextWithSymbols* GetTextBlock() const { return m_text->GetTextWithSymbolsObject(); }

    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_group, m_leaderGroup);
    OM_CHILD(UICompLeader, m_leader);
    OM_CHILD(UICompTextWithEditControls, m_text);
    OM_CHILD(UICOMP_group, m_inheritGroup);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICompStyle, m_style);
    OM_CHILD(UICOMP_toggle, m_verticalText);

private:
    Annot::DraftingNoteBuilder* GetNoteBuilder() const;

    void ConfigureOriginAndLeader();
    void ConfigureInherit();
    void ConfigureSettings();
    void StartLetteringFromDefaults();

    void UpdateFromText();
    void UpdateFromStyle();
    void UpdateFromVerticalText();
    void UpdateFromLeader();
    void FollowKind();
    void CatchUpWithLeaders();
    void UpdateFromInherit();
    void AllowPlacementAndLeaders(bool allow);
    void KeepPreviewInSight();

    void HandStyleToText();
    void UpdateSensitivities();

    OM_CHILD(UICOMP_double, m_slantAngle);
    OM_CHILD(UICOMP_enum, m_boldThickness);
    OM_CHILD(UICOMP_enum, m_textAlignment);
    OM_CHILD(UICompForeshorteningSymbol, m_foreshorteningSymbol);  // On drawings only
    OM_MEMBER(int, m_editRecordNum) = 1;
    OM_MEMBER(bool, m_eventOnText) = false;  // The user has changed the text
};

}
