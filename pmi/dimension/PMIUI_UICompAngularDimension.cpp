#include "pmi/dimension/PMIUI_UICompAngularDimension.h"

#include <algorithm>

#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/annotation/dimension/angular_dimension_builder.h"
#include "host/controls/choice_field.h"
#include "host/controls/direction_fields.h"
#include "host/interfaces/dimensions.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompAngularDimension", "PMI Angular Dialog" };

// What the user himself has selected counts as selected by him in the other form, too.
template <class Block, class Form, class OtherForm>
void HandOverExplicitSelection(Block& block, Form& form, OtherForm& other)
{
    if (!form.GetExplicitlySelected())
        return;
    block.ResetExplicitlySelected();
    form.SetExplicitlySelected(false);
    other.SetExplicitlySelected(true);
}

}

void UICompAngularDimension::init(OM::MethodicObject* dimension)
{
    Base::init(dimension);
    CreateAngularBuilderAndTree(&JA::DimensionCollection::CreatePmiMinorAngularDimensionBuilder,
        &JA::DimensionCollection::CreatePmiAngularDimensionBuilder, dimension);
}

void UICompAngularDimension::set_default_configuration()
{
    Base::set_default_configuration();
    ConfigureForPmi(Localize("PMIAngularDimensionDialogTitle", "Angular Dimension", "MENU -> PMI -> Angular Dimension"),
        Localize("PMIAngularDimensionSettingsTitle", "Angular Dimension Settings",
            "PMI:Angular Dimension->MB3->Edit->Settings"),
        m_associatedObjectsGroup);
    GetForms().ConfigureSets(*m_associatedObjectsSetsGroup, Localize("AssociatedObjectsSetsBlock", "Features Lists"));
    AttachBelow(m_measurementGroup, m_associatedObjectsGroup);
}

// The base hides the form that isn't in use, and gives up a remembered measurement type that it can't offer.
void UICompAngularDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    const int remembered = m_measurementType->ask_value();
    ConfigureAssociatedObjectsSetsSelections();
    Base::dialog_post_constructor(data);
    if (m_measurementType->ask_value() != remembered)
        ConfigureAssociatedObjectsSetsSelections();
}

OM::UpdateResult UICompAngularDimension::update()
{
    if (m_origin->HasChanged() && m_origin->GetUpdateReason() == AnnotUI::UICompOrigin::PLANE_CHANGED)
        UpdateVectorsFromPlane();
    if (m_measurementType->HasChanged())
        UpdateAssociatedObjectsBlock();
    return Base::update();
}

// Vectors

void UICompAngularDimension::UpdateVectorsFromPlane()
{
    const Tag plane = m_origin->GetAnnotationPlane();
    if (!plane)
        return;
    m_firstVector->set_csys(plane);
    m_secondVector->set_csys(plane);
    UpdateAssociatityFromPlane();
}

// The builder drops a vector that has no length in the new plane.
void UICompAngularDimension::UpdateAssociatityFromPlane()
{
    if (!UsesVectors() || !GetPreviewObject())
        return;
    if (m_origin->GetUpdateReason() != AnnotUI::UICompOrigin::PLANE_CHANGED) {
        ERROR_assertion_failed(
            STR_format("Always condition false: %s", "updateReason == AnnotUI::UICompOrigin::PLANE_CHANGED"));
        return;
    }
    for (const int index : { 0, 1 })
        if (GetVector(index)->ask_vector()) {
            Journalled<JA::BaseAngularDimensionBuilder>().UpdateVectorFromPlane(GetAngularBuilder(), index, true);
            GetVector(index)->refresh_dialog();
        }
}

// Associated objects

void UICompAngularDimension::ConfigureAssociatedObjectsSetsSelections()
{
    GetForms().Use(m_measurementType->ask_value() != Annot::generalMeasurement, GetAnnotationObject());
    AssociatedObjectsForms::Label(*m_associatedObjectsSets->GetObjectsSet1(),
        Localize("PmiAngularDialogOriginObjectsLabel", "Select Origin Object"),
        Localize("PmiAngularDialogOriginObjectsCue", "Select origin objects", "PMI->PMI Angular Dialog"));
    AssociatedObjectsForms::Label(*m_associatedObjectsSets->GetObjectsSet2(),
        Localize("PmiAngularDialogMeasuredObjectsLabel", "Select Measured Object"),
        Localize("PmiAngularDialogMeasuredObjectsCue", "Select associated measured objects"));
}

void UICompAngularDimension::UpdateAssociatedObjectsBlock()
{
    const bool usesSets = m_measurementType->ask_value() != Annot::generalMeasurement;
    if (usesSets == GetForms().GetSetsBuilder().GetInUse())
        return;
    ConfigureAssociatedObjectsSetsSelections();
    if (usesSets)
        SplitListIntoSets();
    else
        MergeSetsIntoList();
}

void UICompAngularDimension::MergeSetsIntoList()
{
    const std::vector<Tag> objects = m_associatedObjectsSets->GetSelectedObjects();
    m_associatedObjectsSets->RemoveAll();
    m_associatedObjects->SetObjects(objects);
    HandOverExplicitSelection(*m_associatedObjectsSets, GetForms().GetSetsBuilder(), GetForms().GetListBuilder());
}

// What the measured reference doesn't refer to counts as origin.
void UICompAngularDimension::SplitListIntoSets()
{
    const auto objectsOf = [builder = GetAngularBuilder()](int index) {
        const ANNOT_associativity_s reference = builder->GetAssociativity(index);
        return builder->GetReferenceObjects(reference.assoc_object_1, reference.assoc_object_2);
    };
    const std::vector<Tag> objects = m_associatedObjects->GetSelectedObjects(), origin = objectsOf(0),
                           measured = objectsOf(1);
    if (!objects.empty())
        m_associatedObjectsSets->RemoveAll();
    for (const Tag object : objects) {
        const bool isMeasured = std::ranges::count(measured, object);
        if (isMeasured)
            m_associatedObjectsSets->GetObjectsSet2()->AddObject(object);
        if (!isMeasured || std::ranges::count(origin, object))
            m_associatedObjectsSets->GetObjectsSet1()->AddObject(object);
    }
    m_associatedObjects->RemoveAll();
    HandOverExplicitSelection(*m_associatedObjects, GetForms().GetListBuilder(), GetForms().GetSetsBuilder());
}

}
