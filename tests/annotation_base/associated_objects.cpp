#include "annotation/core/AnnotUI_UICompAssociatedObjectsSets.h"
#include "host/annotation/centerline/region_queries.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/dialog/context_menu.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "tests/annotation_base/dialog_test.h"

namespace Quor::Tests {

namespace {

class SetsDialog : public UICOMP {
    OM_CLASS(SetsDialog, UICOMP)
public:
    void init(OM::MethodicObject* builder) override
    {
        Base::init(builder);
        SetBuilder(OM::Cast<JAX_BASE_BUILDER>(builder));
        create_tree(ask_builder(), false);
    }

    OM_CHILD(AnnotUI::UICompAssociatedObjectsSets, m_sets);
};
OM_SCHEMA(SetsDialog, OM::Component, OM_ATTRIBUTE(0, m_sets));

class DirectedBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(DirectedBuilder, JAX_BASE_BUILDER)
public:
    PART(Annot::AssociatedObjectsSetsBuilder, Sets);
    DirectedBuilder() { m_Sets = OM::NewObject<Annot::AssociatedObjectsSetsBuilder>(); }
};
OM_SCHEMA(DirectedBuilder, OM::ModelClass);

TEST_F(AnnotationDialog, KeepsTwoSetsOfObjectsApart)
{
    const std::vector<Tag> faces = Headless::FacesOf(Headless::CreateBox({ 0, 0, 0 }, { 30, 30, 30 }));
    auto* builder = OM::NewObject<DirectedBuilder>();
    user.Open("Quor::Tests::{anonymous}::SetsDialog", builder);
    auto* sets = user.Find<AnnotUI::UICompAssociatedObjectsSets>("m_sets");

    sets->SetAssociatedObjectsSets({ { { faces[0] }, { faces[1], faces[2] } } });
    EXPECT_FALSE(sets->IsExplicitlySelected());
    ASSERT_TRUE(user.Find<UICOMP_selection>("m_sets/m_objectsSet2/m_orvoobjects")->user_pick({ .object = faces[3] }));
    EXPECT_TRUE(sets->IsExplicitlySelected() && builder->GetSets()->GetExplicitlySelected());
    EXPECT_EQ(sets->GetSelectedObjects(), (std::vector<Tag> { faces[0], faces[1], faces[2], faces[3] }));
    EXPECT_EQ(builder->GetSets()->GetObjectsSet1()->AskObjects(), std::vector<Tag> { faces[0] });
}

TEST_F(AnnotationDialog, IsNotAssociatedWithWhatBoundsARegion)
{
    const Tag sheet = Drawing::AddSheet(part, "A3", PART_millimetres, 297, 420);
    const auto drawPoint = [=] {
        const Tag point = Headless::CreatePoint({ 50, 50, 0 });
        OM::TagToTypedPointer<RM_displayable_entity>(point)->views.Append(
            OM::TagToTypedPointer<OM::TaggedObject>(sheet));
        return point;
    };
    const Tag boundary = drawPoint(), other = drawPoint();
    OM::NewObject<Annot::BaseRegion>()->Follow(*OM::TagToTypedPointer<RM_entity>(boundary));

    user.Open("Quor::Tests::PmiTextDialog");
    auto* objects = user.Find<UICOMP_selection>("m_associatedObjects/m_orvoobjects");
    EXPECT_FALSE(objects->user_pick({ .object = boundary }));
    EXPECT_TRUE(objects->user_pick({ .object = other }));
}

}

}
