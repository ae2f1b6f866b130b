#pragma once

#include "host/blocks/list/multi_column_list.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/group.h"
#include "host/controls/text_field.h"
#include "host/pmi/attribute/tracking_properties.h"

namespace Quor::PMIUI {

// The dialog "Inherit PMI Tracking": a check list of the properties that inherited PMI keeps taking from its source,
// with a field that narrows the list.
class UICompPmiTrackingProperties : public UICOMP {
    OM_CLASS(UICompPmiTrackingProperties, UICOMP)
public:
    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units) override {}
    void dialog_post_constructor(DLG_cb_data_s* dialogData) override;
    OM::UpdateResult update() override;
    int on_apply() override;

    // The find text is remembered.
    void ask_properties(Property::List* list) override;
    void set_property(const Property::Value* value) override;

    // Lists all properties, or these.
    virtual void InitFromBuilder();
    virtual void InitFromPropertyData(const std::vector<CheckListPropertyData>& properties);

    // Tells the builder of each selected row that differs from it.
    virtual void JournalChangedProperties();

    // Back from the found properties to all of them; answers 0.
    virtual int RefreshButton();

    // A click on a check mark switches it over. False: no cell is ever typed into.
    static bool CanEditInPlaceCallback(PartUI::MultiColumnList* list, int rowId, int column);

    // The same for a list that tells of activated rows.
    static void ListActivateCallback(PartUI::MultiColumnList* list, int rowId, int column, int notification);

private:
    PMI::PmiTrackingPropertiesBuilder* GetTrackingBuilder() const;

    void ConfigureFinding();
    void ConfigureList();
    void ConfigureButtons();

    void FindProperties(const UString& text);
    void ShowAllProperties();
    void MarkSelectedRows(bool isTracked);
    void HideVersionUp();

    OM_CHILD(UICOMP_group, m_group);
    OM_CHILD(UICOMP_label, m_findLabel);
    OM_CHILD(UICOMP_string, m_findProperty);
    OM_CHILD(UICOMP_button, m_refreshButton);
    OM_CHILD(PartUI::MultiColumnList, m_propertiesList);
    OM_CHILD(UICOMP_button, m_loadDefaultSettings);
    OM_CHILD(UICOMP_group, m_versionUp);
    OM_CHILD(UICOMP_button, m_updateTrackingProperties);
};

}
