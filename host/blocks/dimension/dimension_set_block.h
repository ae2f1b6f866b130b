#pragma once

#include "host/annotation/dimension/dimension_types.h"
#include "host/controls/choice_field.h"
#include "host/controls/selection.h"

namespace Quor::AnnotUI {

// The chain or baseline set to which a dimension belongs: its builder is an Annot::DimensionSetBuilder.
class UICompDimensionSet : public UICOMP {
    OM_CLASS(UICompDimensionSet, UICOMP)
public:
    // An Annot::DimensionSetMethod.
    int GetMethod() const { return m_method->ask_value(); }

    // Where the set goes on; none while nothing is picked.
    Tag GetDimensionOrSet() const;
    UICOMP_selection* GetObjectSelection() const { return m_dimensionOrSet; }
    void SetDimensionSetObjectSensitivity(bool isSensitive) { m_dimensionOrSet->set_sensitivity(isSensitive); }

    // Greys the kinds of sets whose members can't measure by this method, or as this dimension does.
    void UpdateDimensionSetMethodSensitivity(Tag dimensionOrSet, int measurementMethod);

    // Once the dialog stands and has its remembered method.
    void CommandPostConstructor() { ShowSelectionForMethod(); }

    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override;
    OM::UpdateResult update() override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;

private:
    void ShowSelectionForMethod() { m_dimensionOrSet->set_visibility(GetMethod() != Annot::noSet); }

    OM_CHILD(UICOMP_selection, m_dimensionOrSet);
    OM_CHILD(UICOMP_enum, m_method);
};

}
