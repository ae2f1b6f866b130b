#pragma once

#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "tests/support/annotation_test.h"
#include "tests/support/menus.h"

namespace Quor::Tests {

using AnnotUI::UICompOrigin;
using AnnotUI::UICompOriginSelection;

// Places a text, or moves an existing one; all else is left out.
class PlacementDialog : public UICOMP {
    OM_CLASS(PlacementDialog, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    OM::UpdateResult update() override;
    int ask_num_popup_items(GIT_popup_event_s* event) override { return m_origin->ask_num_popup_items(event); }
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override
    {
        return m_origin->ask_popup_items(event, items);
    }

    Annot::OriginBuilder& Builder() { return *OM::Cast<Annot::OriginBuilder>(m_origin->ask_component()); }

    // What the origin block has reported.
    std::vector<UICompOrigin::UpdateReason> reasons;

    // How often the other selection has changed.
    int referenceChanges = 0;

    OM_CHILD(UICompOrigin, m_origin);
    OM_CHILD(UICOMP_selection, m_reference);
};

class OriginTest : public SettingsTest {
protected:
    // A new text, or one that exists.
    void Open(ANNOT_annotation* edited = nullptr) { user.Open("Quor::Tests::PlacementDialog", edited); }

    PlacementDialog& Dialog() { return static_cast<PlacementDialog&>(*user.AskDialog()); }
    UICompOrigin& Block() { return user.Control<UICompOrigin>("m_origin"); }
    UICompOriginSelection& Location() { return *Block().GetOriginSelection(); }
    ANNOT_annotation& Annotation() { return *OM::TagToTypedPointer<ANNOT_annotation>(Block().GetPreviewObject()); }

    const Tag part = Headless::CreatePart("bracket");
    const Tag model = Headless::CreateView();
};

}
