/*
 * Declares the schema of the material specification dialog, covering the material type and its
 * filter, the available materials and their properties.
 */
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompMaterialSpecification.h"

namespace Quor::PMIUI {

// The title is at 1, because the type filter takes 0.
OM_SCHEMA(UICompMaterialSpecification, OM::Dialog,
    OM_ATTRIBUTE(0, m_materialTypeFilter),
    OM_ATTRIBUTE(1, m_title),
    OM_ATTRIBUTE(2, m_category),
    OM_ATTRIBUTE(3, m_materialType),
    OM_ATTRIBUTE(4, m_availableMaterialLabel),
    OM_ATTRIBUTE(5, m_availableMaterial),
    OM_ATTRIBUTE(6, m_materialProperties),
    OM_ATTRIBUTE(7, m_revision),
    OM_ATTRIBUTE(8, m_nomenclature),
    OM_ATTRIBUTE(9, m_openField),
    OM_ATTRIBUTE(10, m_selectMaterialFlag),
    OM_ATTRIBUTE(11, m_askWarningBox));

}
