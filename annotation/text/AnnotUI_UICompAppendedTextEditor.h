#pragma once

#include "annotation/text/AnnotUI_UICompTextWithEditControls.h"
#include "common/block_properties.h"
#include "host/annotation/dimension/appended_text_builder.h"
#include "host/controls/selection.h"

namespace Quor::AnnotUI {

// The dialog that edits the texts around the values of dimensions, which show each change at once. A dimension's own
// dialog opens it for the texts of that one.
class UICompAppendedTextEditor : public UICOMP {
    OM_CLASS(UICompAppendedTextEditor, UICOMP)
public:
    // The dimension for which the dialog opens.
    void SetInitializationData(void* data) override;
    void SetObject(const ANNOT_annotation* dimension) { m_object = OM_ask_object_tag(dimension); }

    void init(OM::MethodicObject* object) override;
    void set_in_use(bool inUse) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

    OM::UpdateResult update() override;
    int on_apply() override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void keyboard_focus_notify(OM::Object* object, bool gained) override;

private:
    static const BlockProperty<UICompAppendedTextEditor> s_properties[];

    // None in the dialog of a dimension.
    Annot::AppendedTextEditorBuilder* GetEditorBuilder() const;

    Annot::AppendedTextBuilder* GetAppendedTextBuilder() const;
    std::vector<Tag> GetDimensions() const;
    UICompTextWithSymbols* GetTextBlock() const { return m_textWithEditControls->GetTextWithSymbolsObject(); }

    // Shows the text of the chosen location.
    void ShowText();

    void TakeDimensions();
    void TakeText();
    void InheritText();

    // All four, without their custom symbols.
    void ReplaceTexts(Annot::AppendedText replacement);

    // From now on a picked dimension gets the user's texts instead of bringing its own.
    void NoteWriting();

    // Written to the journal.
    void StoreText(int location, const TEXT_lines_s& lines);
    void StoreSymbolSize();

    // The dimensions take the texts.
    void ApplyText();

    OM_CHILD(UICOMP_group, m_dimensionGroup);
    OM_CHILD(UICOMP_selection, m_dimensions);
    OM_CHILD(UICOMP_group, m_controlsGroup);
    OM_CHILD(UICOMP_enum, m_textLocation);
    OM_CHILD(UICOMP_button, m_clearAppendedText);
    OM_CHILD(UICompTextWithEditControls, m_textWithEditControls);
    OM_CHILD(UICOMP_group, m_inheritGroup);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_TAG(m_object);
    OM_MEMBER(bool, m_insertCustomSymbolDisabled);
};

}
