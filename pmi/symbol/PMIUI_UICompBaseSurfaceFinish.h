#pragma once

#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/controls/choice_field.h"
#include "host/controls/dimension_fields.h"
#include "host/controls/toggles.h"
#include "host/pmi/symbol/surface_finish_builder.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::JA {
struct BaseSurfaceFinishBuilder;
}

namespace Quor::PMIUI {

// What the dialogs "Surface Finish" of drawings and of PMI share: the fields that a standard and a symbol type have,
// their legend, and the handle that turns the symbol. It makes no builder.
//
// Where an operation is told that the symbol is a current ESKD one, that counts only with this standard.
class UICompBaseSurfaceFinish : public UICompPmiAttribute {
    OM_CLASS(UICompBaseSurfaceFinish, UICompPmiAttribute)
public:
    using Standard = SurfaceFinish::Standard;
    using SymbolType = SurfaceFinish::SymbolType;

    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void GetSupportedFilter(SEL::FilterList& filters) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    OM::UpdateResult update() override;

    // The symbol type of an option of "Material Removal".
    virtual SymbolType MapFinishType(int option) const { return SurfaceFinish::AskTypeOfOption(option); }

    // Empty all texts, or those that a symbol type cannot carry.
    virtual void SetAttributesToBlank();
    virtual void SetAttributesToBlankDependingOnFinish(Standard standard, SymbolType type);

    void LayoutDialogForSingleRoughnessValue(Standard standard, SymbolType type, bool isCurrentEskd);

    void UpdateAngularHandleOrigin();

protected:
    // None when this class was opened by its own name, and then it has no blocks either.
    PMI::BaseSurfaceFinishBuilder* GetFinishBuilder() const;

    UICOMP_widget* GetAngleField() const override { return m_angle; }

    // The interface through which the builder is changed.
    virtual JA::BaseSurfaceFinishBuilder& AskJournalledBuilder() const;

    UICOMP_string& GetTextField(SurfaceFinish::Text text) const;

    // Layout

    // All of it, or what depends on the symbol type, for what the builder holds.
    void LayoutDialog();
    void LayoutDialogOfChosenType();

    virtual void LayoutDialogOfStandard(Standard standard, SymbolType type, bool isCurrentEskd);
    virtual void LayoutDialogOfSymbolType(Standard standard, SymbolType type, bool isCurrentEskd);
    virtual void LayoutDialogOfMachiningTolerance(ANN_GBL_tolerance_type_t tolerance, SymbolType type);
    virtual void LayoutDialogForJIS(SymbolType type);

    // Of the legend; empty for an unknown standard.
    virtual const char* GetBitmapName(Standard standard, SymbolType type, bool isCurrentEskd) const;

    // What a field holds that its standard doesn't have.
    virtual UString AskUnusedText() const { return {}; }

    // Reactions

    bool HasOriginChanged(std::initializer_list<AnnotUI::UICompOrigin::UpdateReason> reasons) const;

    void UpdateFromSettings();
    void InheritFrom(Tag symbol);
    void PassAngleToBuilder();
    void UpdateInvertSymbol();

    // The handle

    void CreateAngularHandle(Tag symbol);
    void ChangeHandleVisibility();
    void OriginChanged(const Math::Point3& origin) override;

    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_enum, m_standard);
    OM_CHILD(UICOMP_enum, m_finish);
    OM_CHILD(UICOMP_group, m_finishBitmapGroup);
    OM_CHILD(UICOMP_label, m_finishBitmap);
    OM_CHILD(UICOMP_toggle, m_singleRoughnessValue);
    OM_CHILD(UICOMP_string, m_a1);
    OM_CHILD(UICOMP_string, m_a2);
    OM_CHILD(UICOMP_string, m_b);
    OM_CHILD(UICOMP_string, m_c);
    OM_CHILD(UICOMP_string, m_d);
    OM_CHILD(UICOMP_string, m_e);
    OM_CHILD(UICOMP_string, m_f1);
    OM_CHILD(UICOMP_string, m_f2);
    OM_CHILD(UICOMP_enum, m_toleranceType);
    OM_CHILD(UICOMP_double, m_tolerance);
    OM_CHILD(UICOMP_double, m_lowerTolerance);
    OM_CHILD(UICOMP_angular_dim, m_angle);
    OM_CHILD(UICOMP_toggle, m_invertText);
    OM_CHILD(UICOMP_enum, m_parentheses);

private:
    void ConfigureAttributes();
    void ConfigureSettings();
    void ConfigureLeaders();
    void ShowInherit(bool show);

    void ShowTextsOfStandard(Standard standard, bool isCurrentEskd);
    void OfferTexts(SurfaceFinish::Text text, Standard standard, bool isCurrentEskd);
    void ShowLegend(Standard standard, SymbolType type, bool isCurrentEskd);
    void SetTextsUsable(std::initializer_list<SurfaceFinish::Text> texts, bool usable);
    void EmptyTexts(std::initializer_list<SurfaceFinish::Text> texts);
    bool HasRoughnessValue() const;
};

using UICompBaseSurfaceFinishFactory = AttributeDialogFactory<UICompBaseSurfaceFinish>;

}
