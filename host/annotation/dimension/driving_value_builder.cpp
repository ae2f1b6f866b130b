/*
 * Decides whether a dimension drives its geometry, and whether it does so with a constant, from
 * the method, the sketch and the reference switch. StartEdit takes the sketch and the preview from
 * an existing dimension. The measured value is read from that preview at each call, while the
 * validation looks at the entered number.
 */
#include "host/annotation/dimension/driving_value_builder.h"

#include "host/annotation/dimension/dimension_object.h"
#include "host/annotation/dimension/sketches.h"
#include "host/object_model/schema.h"

namespace Quor::Annot {

OM_SCHEMA(DrivingValueBuilder, OM::ModelClass);

DrivingValue DrivingValueBuilder::GetDrivingValue() const
{
    const bool drives =
        m_Method == DrivingValue::driving || (m_Method == DrivingValue::inferred && m_Sketch && !m_Reference);
    return { .sketch = m_Sketch, .drives = drives, .isConstant = drives && m_Name->empty() && !m_NumberExpression };
}

void DrivingValueBuilder::StartEdit(const MeasurementDimension& dimension)
{
    m_Sketch = SKUTIL_ask_sketch_of_dimension(dimension.GetTag());
    m_KeepsReferences = false;
    m_EditPending = false;
    m_preview = dimension.GetTag();
}

double DrivingValueBuilder::GetMeasuredValue() const
{
    const auto* dimension = OM::TagToTypedPointer<MeasurementDimension>(m_preview);
    return dimension ? dimension->GetValue() : 0;
}

bool DrivingValueBuilder::AcceptsMeasurementMethod(int method) const
{
    return !GetDrivingValue().drives || (method != MethodCylinder && method != MethodCallout);
}

int DrivingValueBuilder::PrePlacementValidation() const
{
    // Zero passes, as it is the number before the user gives one. A reference dimension passes
    // with any number.
    return GetDrivingValue().drives && m_Number < 0 && !Sketch::IsCurrentSolverInUse() ? drivingValueIsIllegal : 0;
}

}
