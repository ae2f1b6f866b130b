/*
 * Tests a dialog that lists the part's materials through filters for name, category and type, and
 * notes the selected one on a body. The fixture creates four materials and then opens the dialog,
 * so a test starts with it open and the list filled. Selections are positions in the filtered
 * list, so the same index means another material once a filter is set.
 */
#include "host/part/materials.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/tools/part_link.h"
#include "host/system/message_log.h"
#include "pmi/attribute/PMIUI_UICompMaterialSpecification.h"
#include "tests/attribute/attribute_test.h"

namespace Quor::Tests {

namespace {

class MaterialNote : public AttributeTest {
protected:
    MaterialNote()
    {
        constexpr int youngsModulus = 0, poissonsRatio = 1, density = 3;
        Headless::CreateMaterial(part, "Steel", "METAL", PHYS_MAT_isotropic,
            { { youngsModulus, 210000 }, { poissonsRatio, -777777 }, { density, 7.85 } });
        // "Metal" here and "METAL" above are both meant to pass the filter "Metals".
        Headless::CreateMaterial(part, "Sheet", "Metal", PHYS_MAT_orthotropic);
        Headless::CreateMaterial(part, "Polyamide", "PLASTIC");
        // For a fluid, property 0 is the mass density, not Young's modulus as for Steel.
        Headless::CreateMaterial(part, "Water", "OTHER", PHYS_MAT_fluid, { { 0, 1 } });
        Open("MaterialSpecification");
    }

    UICOMP_list_box& List() const { return user.Control<UICOMP_list_box>("m_availableMaterial"); }
};

TEST_F(MaterialNote, ListsWhatPassesItsFilters)
{
    // Polyamide was created without a type and counts as isotropic. The stored category may differ
    // in case, but the filter's own text may not: "metals" lists nothing.
    const struct {
        const char *name, *category, *type;
        TEXT_lines_s listed;
    } rows[] {
        { "*", "Any", "Any", { "Steel", "Sheet", "Polyamide", "Water" } },
        { "S*", "Any", "Any", { "Steel", "Sheet" } },
        { "*", "Metals", "Any", { "Steel", "Sheet" } },
        { "*", "Any", "Isotropic", { "Steel", "Polyamide" } },
        { "*", "Others", "Isotropic", {} },
        { "*", "metals", "Any", {} },
    };
    for (const auto& [name, category, type, listed] : rows) {
        user.Enter("m_title", name);
        user.Enter("m_category", category);
        user.Enter("m_materialType", type);
        EXPECT_EQ(List().ask_items(), listed) << name << ' ' << category << ' ' << type;
    }
}

TEST_F(MaterialNote, FollowsAFilterAlsoAfterADeselection)
{
    List().user_select({ 0 });
    // An empty selection must not stop the list from following its filters.
    List().user_select({});
    user.Enter("m_category", "Plastics");
    EXPECT_EQ(List().ask_items(), TEXT_lines_s { "Polyamide" });
}

TEST_F(MaterialNote, ShowsThePropertiesThatHaveAValue)
{
    List().user_select({ 0 });
    // Poisson's ratio, stored as -777777, gets no line.
    EXPECT_EQ(Read("m_materialProperties"),
        "Name: Steel\nCategory: METAL\nType: Isotropic\nMass Density: 7.85\nYoung`s Modulus: 210000");
    List().user_select({ 3 });
    EXPECT_EQ(Read("m_materialProperties"), "Name: Water\nCategory: OTHER\nType: Fluid\nMass Density: 1");
}

TEST_F(MaterialNote, NeedsAMaterialAndABodyWhichALeaderOnAFaceBrings)
{
    EXPECT_FALSE(user.Pick(associatedObjects, face));
    // The face was refused as the associated object, but a leader that ends on it brings its body.
    // Okay still fails, as no material is selected.
    user.Pick(leaderEnd, { .object = face, .point = Headless::ShapeOf(face).centre });
    Place();
    EXPECT_FALSE(user.Okay());

    user.Enter("m_category", "Metals");
    // Position 1 among the two metals, which is Sheet.
    List().user_select({ 1 });
    user.Enter("m_revision", "B");
    user.Enter("m_nomenclature", "ROLLED");
    user.Enter("m_openField", "2 MM");
    ANNOT_annotation* note = Finish();
    EXPECT_EQ(note->GetNthAssociatedObject(1), body);
    EXPECT_EQ(Shown(note), (TEXT_lines_s { "Material Specification", "Sheet", "B", "ROLLED", "2 MM" }));

    Open("MaterialSpecification", note);
    EXPECT_EQ(Read("m_category"), "Metals");
    EXPECT_EQ(List().ask_selected_items(), TEXT_lines_s { "Sheet" });
}

TEST_F(MaterialNote, TakesABodyOfAComponentAndIsCompleteInAnotherPart)
{
    const Tag cover = Headless::CreatePart("cover"), other = Headless::CreatePart("other");
    const Tag plate = Headless::CreateBox({}, { 10, 10, 10 }, cover), top = Headless::FacesOf(plate).back();
    const Tag component = Headless::AddComponent(part, cover);
    user.Pick(leaderEnd, { .object = OCC_ask_occ_of_proto_in_part_occ(top, component), .point = { 5, 5, 10 } });
    List().user_select({ 1 });
    const ANNOT_annotation* note = Finish();
    // Through the component the note holds the occurrence of the plate, not the plate in its own
    // part.
    EXPECT_EQ(note->GetNthAssociatedObject(1), OCC_ask_occ_of_proto_in_part_occ(plate, component));

    PART_set_displayed_part(other);
    Headless::CreateView();
    PMI::PmiObject* source = PMI::PmiObject::Find(note->GetTag());
    PMI::PmiObject* copy = PMI::KovaLink::Create(*source, other, {}, PMI::KovaLink::body)->copy;
    // The materials were created in the first part, not in this one, and the copy can be confirmed
    // nevertheless.
    Open("MaterialSpecification", copy->displayInstances.GetNth(0));
    user.Okay();
}

TEST_F(MaterialNote, ShowsThePropertiesOfTheEditedNoteNotOfTheLastOne)
{
    List().user_select({ 2 });
    user.Pick(associatedObjects, body);
    ANNOT_annotation* first = Finish();
    Open("MaterialSpecification");
    // Selects Water for a second note, so that the dialog's latest properties are not those of the
    // first note, which is then edited.
    List().user_select({ 3 });
    user.Pick(associatedObjects, body);
    Finish();

    Open("MaterialSpecification", first);
    EXPECT_EQ(Read("m_materialProperties"), "Name: Polyamide\nCategory: PLASTIC\nType: Isotropic");
}

TEST_F(MaterialNote, WarnsOnceOfAnEmptyListWhenAskedTo)
{
    static_cast<PMIUI::UICompMaterialSpecification&>(Dialog()).SetAskWarningBox(true);
    user.Enter("m_title", "X*");
    // The list is empty for both names, but the first has already warned.
    user.Enter("m_title", "Y*");
    ASSERT_EQ(MessageLog::Get().AskShown().size(), 1u);
    EXPECT_EQ(MessageLog::Get().AskShown().back().key, "PMI_NotesMaterialSpecification");
}

}

}
