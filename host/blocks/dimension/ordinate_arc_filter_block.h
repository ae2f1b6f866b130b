/*
 * Declares the block that holds the conditions for arcs: centers only or not, and a filter on the
 * diameter. Callers read GetDiameterFilter() first, because it tells which of the limit getters
 * count. The fields of the other filters keep their values while hidden, so their getters still
 * return numbers that have no meaning for the current choice.
 */
#pragma once

#include "host/controls/choice_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/toggles.h"

namespace Quor::AnnotUI {

// Which arcs a rectangle takes. It has no builder.
class UICompOrdinateArcFilter : public UICOMP {
    OM_CLASS(UICompOrdinateArcFilter, UICOMP)
public:
    // The values are the indexes of the titles in set_default_configuration(); a new filter needs
    // the same position in both.
    enum DiameterFilter { anyDiameter, lessThan, greaterThan, inBetween, outside, equalTo, notEqualTo };

    bool SelectArcCentersOnly() const { return m_arcCentersOnly->ask_value(); }
    DiameterFilter GetDiameterFilter() const { return static_cast<DiameterFilter>(m_diameterFilter->ask_value()); }
    double GetLessThan() const { return m_lessThan->ask_value(); }
    double GetGreaterThan() const { return m_greaterThan->ask_value(); }
    // The two limits serve both inBetween and outside.
    double GetInBetweenLower() const { return m_lower->ask_value(); }
    double GetInBetweenUpper() const { return m_upper->ask_value(); }
    // Serves notEqualTo as well.
    double GetEqualTo() const { return m_equalTo->ask_value(); }

    void init(OM::MethodicObject* object) override;
    void set_default_configuration() override;
    void dialog_post_constructor(DLG_cb_data_s*) override { ShowFieldsOfFilter(); }
    OM::UpdateResult update() override;

private:
    void ShowFieldsOfFilter();

    OM_CHILD(UICOMP_toggle, m_arcCentersOnly);
    OM_CHILD(UICOMP_enum, m_diameterFilter);
    OM_CHILD(UICOMP_double, m_lessThan);
    OM_CHILD(UICOMP_double, m_greaterThan);
    OM_CHILD(UICOMP_double, m_lower);
    OM_CHILD(UICOMP_double, m_upper);
    OM_CHILD(UICOMP_double, m_equalTo);
};

}
