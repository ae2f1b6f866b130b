/*
 * Checks parts, the objects they own and the assemblies built from them. The first tests cover the
 * displayed and the work part, closing with undo, and the lists of entities by layer and class.
 * The assembly tests place parts as components and ask for the occurrence that stands for an
 * object in the assembly, with its transform, units and attributes. Objects are made in the work
 * part unless a part is given, so the order in which parts are created matters.
 */
#include "host/part/parts.h"

#include "host/display/view_bounds.h"
#include "host/geometry/shapes.h"
#include "host/math/displacement.h"
#include "host/object_model/object_life.h"
#include "host/object_model/schema.h"
#include "host/part/entity_records.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/user_attributes.h"
#include "host/system/host_callbacks.h"
#include "tests/support/near.h"

namespace Quor {

namespace {

// The plates form a base and a derived class, so that an object can change from one to the other
// and be looked up under both.
class Plate : public RM_entity {
    OM_CLASS(Plate, RM_entity)
};
class PerforatedPlate : public Plate {
    OM_CLASS(PerforatedPlate, Plate)
};
OM_SCHEMA(Plate, OM::ModelClass);
OM_SCHEMA(PerforatedPlate, OM::ModelClass);

TEST(Part, IsDisplayedAndWorkedOnWhenItIsTheFirst)
{
    const Tag bracket = Headless::CreatePart("bracket", PART_inches);
    const Tag bolt = Headless::CreatePart("bolt");

    // The second part does not push the first aside; only setting the displayed part does, and
    // that moves the work part along.
    EXPECT_EQ(CONTEXT_ask_work_part(), bracket);
    EXPECT_EQ(Part::Context::GetCoreRootPartTag(), bracket);
    EXPECT_EQ(PART_ask_units(bracket), PART_inches);
    // A null tag is answered with millimetres.
    EXPECT_EQ(PART_ask_units(NULL_TAG), PART_millimetres);

    PART_set_displayed_part(bolt);
    EXPECT_EQ(CONTEXT_ask_work_part(), bolt);
}

TEST(Part, TakesItsObjectsAlongWhenItCloses)
{
    // Static, because a lambda passed as a plain function pointer cannot capture a local variable.
    static Tag s_announced;
    CallbackRegistration registration(CALLBACK_add_function(
        PART_start_close_part_reason, [](void*, void* part) { s_announced = *static_cast<Tag*>(part); }, nullptr));
    const Tag bracket = Headless::CreatePart("bracket");
    const Tag bolt = Headless::CreatePart("bolt");
    const Tag line = Headless::CreateLine({}, { 10, 0, 0 }, bracket);
    const Tag other = Headless::CreateLine({}, { 10, 0, 0 }, bolt);
    // Set after the parts and lines are made, so that undoing takes back only the closing.
    const int mark = OM::UndoLog::SetMark("close", UNDO_internal);

    Headless::ClosePart(bracket);
    EXPECT_EQ(s_announced, bracket);
    EXPECT_FALSE(TAG_ask_pointer_of_tag(line));
    EXPECT_TRUE(TAG_ask_pointer_of_tag(other));
    // The other part is still open but does not take over as the work part.
    EXPECT_EQ(CONTEXT_ask_work_part(), NULL_TAG);

    OM::UndoLog::UndoToMark(mark);
    EXPECT_EQ(PART_ask_part_of_object(line), bracket);
    EXPECT_EQ(CONTEXT_ask_work_part(), bracket);
}

TEST(Part, ListsItsEntitiesInTheOrderOfCreation)
{
    const Tag part = Headless::CreatePart("bracket");
    const Tag line = Headless::CreateLine({}, { 10, 0, 0 });
    const Tag dead = Headless::CreatePoint({});
    const Tag point = Headless::CreatePoint({});
    const Tag hiddenLayer = Headless::CreateLine({}, { 0, 10, 0 });
    OM::TagToTypedPointer<RM_entity>(hiddenLayer)->layer = 7;
    OM_delete_object(TAG_ask_pointer_of_tag(dead));

    // A null tag both starts the cycle and ends it, and each call continues from the entity found
    // last. Layer 0 stands for all layers, so the line on layer 7 appears in both lists, while the
    // deleted point appears in neither.
    const auto cycle = [=](int layer) {
        std::vector<Tag> entities;
        for (Tag next = NULL_TAG; (next = ES_cycle_entities_by_layer(part, layer, next));)
            entities.push_back(next);
        return entities;
    };
    EXPECT_EQ(cycle(0), (std::vector { line, point, hiddenLayer }));
    EXPECT_EQ(cycle(7), std::vector { hiddenLayer });
}

TEST(Part, ListsAnEntityByTheClassThatItHasNow)
{
    const Tag part = Headless::CreatePart("bracket");
    auto* perforated = OM::NewObject<PerforatedPlate>();
    perforated->SetOwningPart(part);
    // Asking for the base class also finds objects of a derived class.
    EXPECT_EQ(OM::AskObjectsOfPart<Plate>(part), std::vector<Plate*> { perforated });

    const int mark = OM::UndoLog::SetMark("convert", UNDO_internal);
    // From here on the object counts as a Plate only, and the list for its former class must be
    // empty.
    auto* plate = static_cast<Plate*>(OM::ObjectLife::Convert(perforated, Plate::ThisClassId));
    plate->SetOwningPart(part);
    EXPECT_EQ(OM::AskObjectsOfPart<Plate>(part), std::vector { plate });
    EXPECT_TRUE(OM::AskObjectsOfPart<PerforatedPlate>(part).empty());

    OM::UndoLog::UndoToMark(mark);
    // Undoing gives the object its former class back at the same address, so the old pointer
    // compares equal again. The base class must still list it once, not twice.
    EXPECT_EQ(OM::AskObjectsOfPart<PerforatedPlate>(part), std::vector { perforated });
    EXPECT_EQ(OM::AskObjectsOfPart<Plate>(part).size(), 1u);
}

// Moves along x, and turns x into y.
constexpr Math::Matrix4 s_moved { { 1, 0, 0, 100, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } };
// Points are multiplied as columns, with the shift in the fourth column: { 10, 0, 0 } becomes { 0,
// 10, 0 } here and { 110, 0, 0 } under s_moved.
constexpr Math::Matrix4 s_turned { { 0, -1, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } };

TEST(Assembly, ShowsTheObjectsOfAPartWhereItsComponentStands)
{
    const Tag assembly = Headless::CreatePart("assembly");
    const Tag bolt = Headless::CreatePart("bolt");
    const Tag line = Headless::CreateLine({}, { 10, 0, 0 }, bolt);
    const Tag component = Headless::AddComponent(assembly, bolt, s_moved);

    const Tag shown = OCC_ask_occ_of_proto_in_part_occ(line, component);
    ASSERT_TRUE(shown);
    // Asking again must return the same occurrence, not a second one for the same object.
    EXPECT_EQ(OCC_ask_occ_of_proto_in_part_occ(line, component), shown);
    EXPECT_EQ(OCC_ask_prototype_of_occ(shown), line);
    EXPECT_EQ(PART_ask_part_of_object(shown), assembly);
    // An occurrence reports the type of the object it stands for, here a line.
    int type, subtype;
    RM_ask_entity_type_and_subtype(shown, type, subtype);
    EXPECT_EQ(type, RM_line);
    ExpectNear(Math::Transform(OCC_ask_transform_of_occ(shown), { 10, 0, 0 }), { 110, 0, 0 });

    EXPECT_TRUE(OCC_is_part_occurrence(component));
    EXPECT_FALSE(OCC_is_part_occurrence(shown));
    EXPECT_FALSE(OCC_is_occurrence(line));
    // An object that is no occurrence counts as its own prototype.
    EXPECT_EQ(OCC_ask_prototype_of_occ(line), line);
    // The point belongs to the assembly and not to the bolt, so the component has no occurrence of
    // it.
    EXPECT_EQ(OCC_ask_occ_of_proto_in_part_occ(Headless::CreatePoint({}, assembly), component), NULL_TAG);

    // The attribute is set on the line alone; the occurrence has to pass it on from its prototype.
    Headless::SetAttribute(line, "LAYER", "AXES");
    EXPECT_EQ(Part::AskAttribute(shown, "LAYER"), "AXES");

    // Occurrences go with the component they were shown through.
    OM_delete_object(TAG_ask_pointer_of_tag(component));
    EXPECT_FALSE(TAG_ask_pointer_of_tag(shown));
}

TEST(Assembly, ShowsAPartThroughItsSubassembly)
{
    const Tag assembly = Headless::CreatePart("assembly");
    const Tag hinge = Headless::CreatePart("hinge");
    const Tag bolt = Headless::CreatePart("bolt");
    const Tag boltInHinge = Headless::AddComponent(hinge, bolt, s_turned);
    const Tag hingeInAssembly = Headless::AddComponent(assembly, hinge, s_moved);

    const Tag boltInAssembly = OCC_ask_occ_of_proto_in_part_occ(boltInHinge, hingeInAssembly);
    EXPECT_EQ(OCC_ask_part_of_part_occ(boltInAssembly), bolt);
    // The inner placement acts first: { 10, 0, 0 } is turned to { 0, 10, 0 } and then moved to {
    // 100, 10, 0 }. The other way round it would be { 0, 110, 0 }.
    ExpectNear(Math::Transform(OCC_ask_transform_of_occ(boltInAssembly), { 10, 0, 0 }), { 100, 10, 0 });

    // The assembly holds the hinge and the hinge holds the bolt, so putting any of the three into
    // the bolt would close a circle. The refusal is a null tag.
    for (const Tag inner : { assembly, hinge, bolt })
        EXPECT_FALSE(Headless::AddComponent(bolt, inner)) << "it would contain itself";
}

TEST(Assembly, HasOneUnitForAllItsComponents)
{
    const Tag assembly = Headless::CreatePart("assembly");
    const Tag hinge = Headless::CreatePart("hinge", PART_inches);
    const Tag bolt = Headless::CreatePart("bolt");
    // The shift of 2 is in the hinge's unit, inches.
    const Tag boltInHinge = Headless::AddComponent(hinge, bolt, { { 1, 0, 0, 2, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1 } });
    const Tag hingeInAssembly = Headless::AddComponent(assembly, hinge, s_moved);
    const Tag boltInAssembly = OCC_ask_occ_of_proto_in_part_occ(boltInHinge, hingeInAssembly);
    const Tag circle = Headless::CreateArc({ 10, 0, 0 }, 3, 0, 1, {}, bolt);
    const Headless::Shape shown = Headless::ShownShapeOf(OCC_ask_occ_of_proto_in_part_occ(circle, boltInAssembly));
    // 100 from the hinge, 2 inches as 50.8 and 10 from the circle make 160.8 millimetres. The
    // radius stays 3, because the bolt and the assembly share a unit and the inches in between
    // cancel out.
    ExpectNear(shown.centre, { 100 + 2 * 25.4 + 10, 0, 0 });
    EXPECT_DOUBLE_EQ(shown.radius, 3);
    // The way back: 125.4 less the shift of 100 is 25.4, or 1 inch, and 50.8 is 2 inches.
    ExpectNear(OCC_map_to_prototype(hingeInAssembly, { 100 + 25.4, 50.8, 0 }), { 1, 2, 0 });

    // The inverse leads from the assembly into the hinge, so lengths shrink by 25.4 and the radius
    // becomes about 0.118.
    const Math::Displacement toHinge = Math::Displacement(OCC_ask_transform_of_occ(hingeInAssembly)).GetInverse();
    EXPECT_NEAR(Moved(shown, toHinge).radius, 3 / 25.4, 1e-9);
    BOX3_box box;
    Headless::CreateBox({}, { 1, 1, 1 }, hinge);
    // The box is 1 inch high in the hinge, and the bounds must come out in the assembly's
    // millimetres.
    DSS_FIT_ask_fast_fit_model_bounds({ hingeInAssembly }, 0, 1, box);
    EXPECT_DOUBLE_EQ(BOX3_ZMAX(&box), 25.4);
}

TEST(Assembly, LetsTheUserWorkOnAComponent)
{
    const Tag assembly = Headless::CreatePart("assembly");
    const Tag bolt = Headless::CreatePart("bolt");
    const Tag component = Headless::AddComponent(assembly, bolt);

    // Only the work part changes to the bolt; the assembly stays the root.
    CONTEXT_set_work_occ(component);
    EXPECT_EQ(CONTEXT_ask_work_part(), bolt);
    EXPECT_EQ(Part::Context::GetCoreRootPartTag(), assembly);

    // Deleting the component being worked on must clear it as the work occurrence and hand the
    // work back to the assembly.
    OM_delete_object(TAG_ask_pointer_of_tag(component));
    EXPECT_EQ(CONTEXT_ask_work_occ(), NULL_TAG);
    EXPECT_EQ(CONTEXT_ask_work_part(), assembly);
}

}

}
