#pragma once

#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Quor::PMIUI {

// The base of the security markings: the user chooses an identifier, which stands for a fixed text. A marking concerns
// the whole model, so it has no associated objects.
class UICompEMarking : public UICompPmiAttribute {
    OM_CLASS(UICompEMarking, UICompPmiAttribute)
public:
    void InitSubComponets(OM::MethodicObject* annotation) override;
    void set_default_configuration() override;
    void GetSupportedFilter(SEL::FilterList& filters) override { filters.AddFilter("Orvo_FE_FACET_FACE"); }

protected:
    std::vector<Field> GetFields() const override;

    // A marking says what its identifier stands for and nothing else.
    void AddAttributeValueDialogs() override {}
    bool CanAutoCommitHWOnPlacement() override { return false; }

private:
    OM_CHILD(UICOMP_string, m_title);
    OM_CHILD(UICOMP_string, m_identifier);
    OM_CHILD(UICOMP_multiline_string, m_stringText);
};

class UICompCompanyProprietaryInformation : public UICompEMarking {
    OM_CLASS(UICompCompanyProprietaryInformation, UICompEMarking)
    std::optional<Kind> GetKind() const override;
};

class UICompExportControl : public UICompEMarking {
    OM_CLASS(UICompExportControl, UICompEMarking)
    std::optional<Kind> GetKind() const override;
};

class UICompGovernmentSecurityInformation : public UICompEMarking {
    OM_CLASS(UICompGovernmentSecurityInformation, UICompEMarking)
    std::optional<Kind> GetKind() const override;
};

using UICompCompanyProprietaryInformationFactory = AttributeDialogFactory<UICompCompanyProprietaryInformation>;
using UICompExportControlFactory = AttributeDialogFactory<UICompExportControl>;
using UICompGovernmentSecurityInformationFactory = AttributeDialogFactory<UICompGovernmentSecurityInformation>;

}
