/*
 * Offers a choice of diameter filter and shows just the limits that the chosen filter needs. The
 * choice alone decides the visibility, which is worked out again at configuration, when the dialog
 * has been constructed and at each update. The block only holds the values; comparing arcs with
 * them is left to whoever reads the getters.
 */
#include "host/blocks/dimension/ordinate_arc_filter_block.h"

#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompOrdinateArcFilter, OM::Component, OM_ATTRIBUTE(0, m_arcCentersOnly), OM_ATTRIBUTE(1, m_diameterFilter),
    OM_ATTRIBUTE(2, m_lessThan), OM_ATTRIBUTE(3, m_greaterThan), OM_ATTRIBUTE(4, m_lower), OM_ATTRIBUTE(5, m_upper),
    OM_ATTRIBUTE(6, m_equalTo));

void UICompOrdinateArcFilter::init(OM::MethodicObject* object)
{
    Base::init(object);
    create_tree(nullptr, true);
}

void UICompOrdinateArcFilter::set_default_configuration()
{
    m_arcCentersOnly->set_title("Select Arc Centers Only");
    m_diameterFilter->set_title("Diameter Filter");
    // The order must be that of DiameterFilter, since the index is cast to it: "In Between" is 3,
    // as is inBetween.
    m_diameterFilter->set_titles(
        { "None", "Less Than", "Greater Than", "In Between", "Outside", "Equal To", "Not Equal To" });
    m_lower->set_title("Lower Limit");
    m_upper->set_title("Upper Limit");
    // The three can share a title because at most one of them is visible at a time.
    for (UICOMP_double* field : { m_lessThan.Get(), m_greaterThan.Get(), m_equalTo.Get() })
        field->set_title("Diameter");
    ShowFieldsOfFilter();
}

// Nothing changes for the dialog until the next rectangle.
OM::UpdateResult UICompOrdinateArcFilter::update()
{
    ShowFieldsOfFilter();
    return OM::TellOwnerIf(false);
}

void UICompOrdinateArcFilter::ShowFieldsOfFilter()
{
    // For outside (4) the two limits appear and the three diameters are hidden; for anyDiameter
    // all five are hidden.
    const DiameterFilter filter = GetDiameterFilter();
    m_lessThan->set_visibility(filter == lessThan);
    m_greaterThan->set_visibility(filter == greaterThan);
    m_lower->set_visibility(filter == inBetween || filter == outside);
    m_upper->set_visibility(filter == inBetween || filter == outside);
    m_equalTo->set_visibility(filter == equalTo || filter == notEqualTo);
}

}
