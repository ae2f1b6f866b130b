#pragma once

#include "host/blocks/list/file_preview.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/group.h"
#include "host/controls/number_fields.h"
#include "host/controls/text_field.h"
#include "host/controls/text_list_box.h"
#include "host/controls/toggles.h"
#include "host/drawing/sheet_builder.h"

namespace Quor::DrawingUI {

// The dialog "Sheet": makes a drawing sheet from a template or from a size and scale, or edits one.
class UICompDrawingSheet : public UICOMP {
    OM_CLASS(UICompDrawingSheet, UICOMP)
public:
    void init(OM::MethodicObject* sheet) override;
    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void OnDialogTransferPost(UIFW_dialog_store& store) override;
    const char* ask_help_context() override;

    OM::UpdateResult update() override;

    void journal_ja() override;
    int on_apply() override;
    int on_okay() override;

protected:
    // Shows what goes with the way in which the size is given, and with the units.
    virtual void ConfigureForSheetOptions();

    // Chooses a template and shows its picture.
    virtual void ShowMetricPreview(int index);
    virtual void ShowEnglishPreview(int index);

    // 0 for an unknown name.
    virtual int GetMetricSheetTemplateIndex(const char* name);
    virtual int GetEnglishSheetTemplateIndex(const char* name);

    // The last chosen templates are offered first, also in the next session.
    virtual void RestoreSelectedTemplatesFromRegistry();
    virtual void CacheSelectedTemplateInRegistry();

    // Both answer 0 or an error code.
    virtual int Validate();
    virtual int DoApply();

    virtual bool IsEditMode();
    virtual void UpdateSheetNameList();
    virtual void SetStandardSheetSize();

private:
    Drawing::DraftingDrawingSheetBuilder* GetTypedBuilder() const;
    std::optional<Drawing::SheetNumberManager> GetSheetNumberManager() const;

    // The controls that there are once for millimetres and once for inches.
    struct UnitControls {
        UICOMP_list_box* templates;
        UICOMP_enum *size, *scale;
    };
    UnitControls GetControls(int units) const;
    int GetUnits() const { return m_units->ask_value(); }
    bool UsesTemplate() const { return m_option->ask_value() == Drawing::DraftingDrawingSheetBuilder::useTemplate; }

    void ConfigureSize();
    void ConfigureName();
    void ConfigureSettings();
    void SelectRememberedTemplates();
    void ShowSelectedTemplate(int units);
    void ShowPicture(const UString& file);
    void ShowSizeControls();
    void ConvertUnits();
    void ConfigureProjection();
    void ShowViewCreation(bool visible);
    bool HasProjectedViews();
    void UpdateViewCreation();

    OM_CHILD(UICOMP_group, m_optionGroup);
    OM_CHILD(UICOMP_enum, m_option);
    OM_CHILD(UICOMP_list_box, m_metricSheetTemplate);
    OM_CHILD(UICOMP_list_box, m_englishSheetTemplate);
    OM_CHILD(UICOMP_enum, m_standardMetricSize);
    OM_CHILD(UICOMP_enum, m_standardEnglishSize);
    OM_CHILD(UICOMP_double, m_height);
    OM_CHILD(UICOMP_double, m_length);
    OM_CHILD(UICOMP_enum, m_standardMetricScale);
    OM_CHILD(UICOMP_enum, m_standardEnglishScale);
    OM_CHILD(UICOMP_double, m_scaleNumerator);
    OM_CHILD(UICOMP_double, m_scaleDenominator);
    OM_CHILD(PorticoUI::FilePreview, m_previewTemplate);
    OM_CHILD(UICOMP_group, m_nameGroup);
    OM_CHILD(UICOMP_label, m_sheetsInDrawing);
    OM_CHILD(UICOMP_string, m_name);
    OM_CHILD(UICOMP_string, m_revision);
    OM_CHILD(UICOMP_label, m_sheetNumberLabel);
    OM_CHILD(UICOMP_string, m_number);
    OM_CHILD(UICOMP_label, m_delimiterLabel);
    OM_CHILD(UICOMP_string, m_secondaryNumber);
    OM_CHILD(UICOMP_group, m_settingsGroup);
    OM_CHILD(UICOMP_enum, m_units);
    OM_CHILD(UICOMP_enum, m_projectionAngle);
    OM_CHILD(UICOMP_toggle, m_autoStartViewCreation);
    OM_CHILD(UICOMP_enum, m_baseOrWizard);
    OM_CHILD(UICOMP_toggle, m_autoStartDrawingViewCreation);
};

}
