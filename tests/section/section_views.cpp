/*
 * Drives the dialog for section views through simulated input and checks the views, cutting plane
 * symbols, curves and messages that result. Most tests open the dialog, set it up around the shaft
 * and press OK, then move or delete model objects or reopen the view to see what has followed. The
 * fixture finds a view by name and reaches its dynamic section from there, so the names that the
 * dialog gives, such as "Section 1" or "A-A", tie the steps together. Move and Delete run an
 * update, because dependent sections are checked right after them.
 */
#include "host/automation/description.h"
#include "host/display/view_dependency.h"
#include "host/part/materials.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/pmi_root.h"
#include "host/pmi/section/section_view.h"
#include "host/pmi/tools/model_view_order.h"
#include "pmi/section/PMIUI_UICompLightweightSectionView.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

using Math::Point3;
using Texts = std::vector<UString>;
using Builder = PMI::LightweightSectionViewBuilder;
using enum PMI::CuttingPlaneSymbolBuilder::NameFormat;

constexpr const char* dialog = "Quor::PMIUI::UICompLightweightSectionView";
constexpr const char* letters = "m_cuttingPlaneSymbol/m_cuttingPlaneSymbolText";
constexpr const char* display = "m_cuttingPlaneSymbol/m_displayCuttingPlaneSymbol";
constexpr const char* detached = "The section no longer follows the objects from which it was defined.";
// Shifts by 10 along z: the matrix is written row by row, with the shift in the last column.
constexpr Math::Matrix4 lifted { { 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 10, 0, 0, 0, 1 } };
constexpr const char* format = "m_cuttingPlaneSymbol/m_viewNameFormat";

class SectionViews : public AnnotationTest {
protected:
    // Through the shaft, at the height 10.
    void StartWithSymbol()
    {
        user.Open(dialog);
        user.Pick("m_objectsToSection", shaft);
        user.Enter("m_offset", "10");
        user.Switch(display, true);
    }

    // Null when the part has no view of that name, which the tests use to check that a name is
    // gone.
    VIEW_base* View(const char* name) const
    {
        return OM::TagToTypedPointer<VIEW_base>(VIEW_ask_tag_of_view_name(part, name));
    }
    // Follows the view without a check, so the view has to exist and have a section.
    PMI::DynamicSection& Section(const char* name = "Section 1") const
    {
        return *OM::TagToTypedPointer<PMI::DynamicSection>(View(name)->dynamicSection);
    }
    std::vector<Headless::Shape> CurvePreview() const
    {
        return OM::Cast<PMIUI::UICompLightweightSectionView>(user.AskDialog())->AskPreview();
    }
    UIFW_handle* HandleOf(const char* field) const { return user.Control<UICOMP_linear_dim>(field).ask_handle(); }
    double ValueOf(const char* field) const { return user.Control<UICOMP_value>(field).ask_value(); }

    // Hides Headless::Move within the fixture and adds the update. Without it, sections and curves
    // would still be as they were before the move.
    static void Move(Tag object, const Math::Vector3& by)
    {
        Headless::Move(object, by);
        UPDATE_do_update_no_message();
    }

    static void Delete(Tag object)
    {
        UPDATE_delete_objects_immediately({ object });
        UPDATE_do_update_no_message();
    }

    std::vector<PMI::PlanarCPS*> Symbols() const { return OM::AskObjectsOfPart<PMI::PlanarCPS>(part); }
    // The handle at the arrow of the symbol. It belongs to the open dialog and is fetched anew for
    // each use.
    UIFW_linear_handle* Handle() const
    {
        return user.Control<PMIUI::UICompCuttingPlaneSymbol>("m_cuttingPlaneSymbol").GetArrowDragHandle();
    }

    const Tag shaft = Headless::CreateCylinder({ 0, 0, 0 }, { 0, 0, 40 }, 10);
};

TEST_F(SectionViews, AreNamedByTheNextFreeLetterAndShownAgainForEditing)
{
    StartWithSymbol();
    // With this format the name is made from the letters, so the name field is locked. The format
    // carries over to the next dialog, which offers B-B without choosing it again.
    user.Choose(format, twoLetters);
    EXPECT_FALSE(user.Control<UICOMP_string>("m_viewName").ask_sensitivity());
    user.Okay();
    StartWithSymbol();
    EXPECT_EQ(user.Control<UICOMP_string>("m_viewName").ask_value(), "B-B");
    user.Okay();
    ASSERT_TRUE(View("A-A"));
    ASSERT_TRUE(View("B-B"));

    // A full description of the parts shows whether an OK without changes, or a Cancel after
    // switching the symbol off, leaves any trace.
    const std::string before = Headless::DescribeParts();
    user.Open(dialog, View("A-A"));
    user.Okay();
    EXPECT_EQ(Headless::DescribeParts(), before);
    user.Open(dialog, View("A-A"));
    user.Switch(display, false);
    user.Cancel();
    EXPECT_EQ(Headless::DescribeParts(), before);

    user.Open(dialog, View("A-A"));
    EXPECT_EQ(user.Control<UICOMP_selection>("m_objectsToSection").flatten(), std::vector { shaft });
    EXPECT_EQ(ValueOf("m_offset"), 10);
    EXPECT_TRUE(Handle()->ask_visibility());
    EXPECT_FALSE(user.Control("m_viewName").CanTakeInput());
    user.Enter(letters, "B");
    // The dialog's own okay accepts the letter, as B is a valid one; the clash with the view B-B
    // is found when OK is pressed.
    EXPECT_TRUE(user.AskDialog()->okay());
    EXPECT_FALSE(user.Okay()) << "The letters form the name of the other view";
    user.Enter(letters, "C");
    user.Okay();
    // The view is renamed rather than copied, and there are still two symbols for two views.
    EXPECT_TRUE(View("C-C") && !View("A-A"));
    EXPECT_EQ(Symbols().size(), 2U);

    View("C-C")->SetUserName("Bore");
    user.Open(dialog, View("Bore"));
    user.Okay();
    // The name given by hand differs from the one the letters would form, and OK must not bring
    // C-C back.
    EXPECT_TRUE(View("Bore")) << "Nothing was touched";
}

TEST_F(SectionViews, KeepTheirLettersToThemselvesWithoutTheirSymbols)
{
    StartWithSymbol();
    user.Choose(format, twoLetters);
    user.Okay();
    user.Open(dialog, View("A-A"));
    // Removes the symbol but leaves the view A-A. Its letter stays taken because the name is built
    // from it, so the next view becomes B-B, and A returns with the symbol.
    user.Switch(display, false);
    user.Okay();
    StartWithSymbol();
    user.Okay();
    ASSERT_TRUE(View("A-A"));
    ASSERT_TRUE(View("B-B"));

    user.Open(dialog, View("A-A"));
    user.Switch(display, true);
    EXPECT_EQ(user.Control<UICOMP_string>(letters).ask_value(), "A");
    user.Okay();
}

TEST_F(SectionViews, RefuseBadLettersAndUsedNames)
{
    StartWithSymbol();
    const std::pair<const char*, const char*> cases[] {
        { "a", "Only upper-case letters may be used in a Cutting Plane Symbol." },
        { "O", "The letter entered is not allowed for use in a Cutting Plane Symbol." },
        { "ABC", "The cutting plane symbol letter sequence is too long." },
        { "\b", "One or more letters must be specified for the Text of the Cutting Plane Symbol." },
    };
    for (const auto& [keys, message] : cases) {
        // Selecting the text first makes the keys replace it. The backspace then erases the whole
        // text, which leads to the message about missing letters.
        user.Control<UICOMP_string>(letters).user_select_all();
        user.Type(letters, keys);
        EXPECT_EQ(TakeMessages(), Texts { message });
        EXPECT_FALSE(user.AskDialog()->okay());
    }
    user.Enter(letters, "D");
    // Shows that the dialog recovers from the bad entries, so the refusals that follow are due to
    // the view name: one in use, one blank.
    EXPECT_TRUE(user.AskDialog()->okay());
    EXPECT_FALSE(user.Enter("m_viewName", "Top"));
    EXPECT_FALSE(user.Enter("m_viewName", "  "));
}

TEST_F(SectionViews, ShowTheSettingsOfTheirSymbolAtOnce)
{
    StartWithSymbol();
    // Taken once and read after the changes below: the settings go straight into this symbol,
    // without OK and without replacing it.
    const PMI::PlanarCPS& symbol = *Symbols().at(0);
    EXPECT_EQ(symbol.borderFont, UI::Comp::LineFont::longDashedDoubleDotted);
    user.Switch("m_cuttingPlaneSymbol/m_useTwoArrows", false);
    user.Choose("m_cuttingPlaneSymbol/m_font", UI::Comp::LineFont::solid);
    user.Enter("m_cuttingPlaneSymbol/m_color", "12");
    user.Switch("m_cuttingPlaneSymbol/m_shadedPlane", true);
    user.Choose("m_cuttingPlaneSymbol/m_textPlaneRelativeToArrow", 1);
    user.Enter(letters, "D");
    EXPECT_EQ(symbol.arrows->count, 1);
    EXPECT_EQ(symbol.borderFont, UI::Comp::LineFont::solid);
    EXPECT_EQ(symbol.borderColor, 12);
    EXPECT_TRUE(symbol.isShaded);
    EXPECT_EQ(symbol.textPlane, 1);
    EXPECT_EQ(symbol.letters.Get(), "D");
}

TEST_F(SectionViews, OfferWhatConcernsComponentsInAssembliesOnly)
{
    // The case without components has to come first, because the component stays in the part once
    // it is added.
    for (const bool isAssembly : { false, true }) {
        if (isAssembly)
            Headless::AddComponent(part, Headless::CreatePart("pin"));
        user.Open(dialog);
        user.Switch("m_displayCrosshatch", true);
        EXPECT_EQ(user.IsShown("m_assemblyCrosshatching"), isAssembly);
        if (isAssembly)
            user.Switch("m_assemblyCrosshatching", true);
        EXPECT_EQ(user.IsShown("m_restrictCrosshatch"), isAssembly);
        EXPECT_EQ(user.IsShown("m_toleranceCrosshatch"), isAssembly);
        user.Switch("m_displayCrosshatch", false);
        EXPECT_FALSE(user.IsShown("m_assemblyCrosshatching") || user.IsShown("m_restrictCrosshatch"));
        EXPECT_FALSE(user.IsShown("m_boundingBoxComponents"));
        // The field for components belongs to the box type, so it must not show before, not even
        // in an assembly.
        user.Choose("m_types", Builder::box);
        EXPECT_EQ(user.IsShown("m_boundingBoxComponents"), isAssembly);
        user.Cancel();
    }
}

TEST_F(SectionViews, CutByTheShapeOfABody)
{
    user.Open(dialog);
    user.Enter("m_normalX", "1");
    user.Enter("m_normalY", "1");
    user.Enter("m_normalZ", "0");
    user.Switch("m_displayCrosshatch", true);
    // The offset runs along the unit normal. At 11.3 the plane misses the radius 10 but would
    // still pass through the box around the shaft, whose corners are 14.1 away, so the lack of a
    // message shows that the real shape counts. At 9.9 it cuts.
    user.Enter("m_offset", "11.3");
    user.Pick("m_objectsToSection", shaft);
    EXPECT_EQ(TakeMessages(), Texts {});
    user.Enter("m_offset", "9.9");
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(PMI::crosshatchIsPending) });

    // While the button is held the message is kept back, although the plane at 3 cuts the shaft.
    // It comes with the release at 5.
    user.DragTo(HandleOf("m_offset"), 3, buttonHeld);
    EXPECT_EQ(TakeMessages(), Texts {});
    user.DragTo(HandleOf("m_offset"), 5);
    EXPECT_EQ(TakeMessages(), Texts { ERROR_decode(PMI::crosshatchIsPending) });
}

TEST_F(SectionViews, TellOfMissingMaterialsButNotWithEachMoveOfThePlane)
{
    const UString pending = ERROR_decode(PMI::crosshatchIsPending);
    StartWithSymbol();
    user.Switch("m_displayCrosshatch", true);
    // Drops the message from switching the crosshatch on, so that the next check sees just what
    // the choice of pattern brings.
    TakeMessages();
    user.Choose("m_patternDefinedBy", Builder::material);
    EXPECT_EQ(TakeMessages(), (Texts { "A body has no material.", pending }));
    user.Enter("m_offset", "12");
    // The material is still missing here, but moving the plane does not tell of it again.
    EXPECT_EQ(TakeMessages(), Texts { pending });

    const Tag steel = Headless::CreateMaterial(part, "Steel", "METAL");
    PMI::AssignMaterial(shaft, steel, true);
    // The body of the fixture's face gets a material too, since one body without it would be
    // enough for the warning.
    PMI::AssignMaterial(OM::TagToTypedPointer<Headless::GeometricEntity>(face)->GetBody()->GetTag(), steel, true);
    // Switched off and on again, so that the materials are looked at afresh. The single pending
    // message after the loop shows that the warning is gone.
    for (const bool isHatched : { false, true }) {
        user.Switch("m_displayCrosshatch", isHatched);
        EXPECT_EQ(user.IsShown("m_patternDefinedBy"), isHatched);
        EXPECT_EQ(user.IsShown("m_crosshatchSettings"), isHatched);
    }
    EXPECT_EQ(TakeMessages(), Texts { pending });
}

TEST_F(SectionViews, LayTheirBoxAroundAComponentUntilItIsDraggedOrReset)
{
    const Tag pin = Headless::CreatePart("pin");
    // Heights from 3 to 9 in the pin. After the move by 1 below, the top is at 10, which the
    // reopened dialog has to show.
    const Tag body = Headless::CreateBox({ 1, 2, 3 }, { 4, 5, 6 }, pin);
    const Tag component = Headless::AddComponent(part, pin);
    user.Open(dialog);
    user.Pick("m_objectsToSection", shaft);
    user.Choose("m_types", Builder::box);
    EXPECT_EQ(ValueOf("m_box/m_highZ"), 40);
    EXPECT_FALSE(
        user.IsShown("m_crosshatchSettingsGroup") || user.IsShown("m_offset") || user.Pick("m_reference", face));
    EXPECT_FALSE(user.Pick("m_boundingBoxComponents", shaft));
    user.Pick("m_boundingBoxComponents", component);
    // Without its component the box returns to the picked objects, here the shaft with its top at
    // 40, and the user is told that the link is lost.
    user.Deselect("m_boundingBoxComponents", component);
    EXPECT_EQ(ValueOf("m_box/m_highZ"), 40);
    EXPECT_EQ(TakeMessages(), Texts { detached });
    user.Pick("m_boundingBoxComponents", component);
    user.Okay();
    Move(body, { 0, 0, 1 });

    user.Open(dialog, View("Section 1"));
    EXPECT_EQ(ValueOf("m_box/m_highZ"), 10);
    user.AskDialog()->reactivate();
    // Dragging a side makes the box the user's own, so the component is dropped from the
    // selection.
    user.DragTo(HandleOf("m_box/m_highZ"), 5);
    EXPECT_EQ(TakeMessages(), Texts { detached });
    EXPECT_TRUE(user.Control<UICOMP_selection>("m_boundingBoxComponents").flatten().empty());
    // Undo restores the link to the component, and so the reset can tell of its loss once more.
    user.Undo();
    user.Press("m_resetBox");
    EXPECT_EQ(TakeMessages(), Texts { detached });
    EXPECT_EQ(ValueOf("m_box/m_highZ"), 40);
}

TEST_F(SectionViews, LayTheirBoxAroundObjectsThatArePickedLater)
{
    const Tag pin = Headless::CreateBox({ 0, 0, 0 }, { 5, 5, 5 }),
              mast = Headless::CreateBox({ 0, 0, 0 }, { 5, 5, 90 });
    user.Open(dialog);
    user.Choose("m_types", Builder::box);
    user.Pick("m_objectsToSection", pin);
    EXPECT_EQ(ValueOf("m_box/m_highZ"), 5);
    user.Okay();

    user.Open(dialog, View("Section 1"));
    user.Pick("m_objectsToSection", mast);
    EXPECT_EQ(ValueOf("m_box/m_highZ"), 90);
    // From here on the limit is typed. Otherwise dropping the mast would bring back the 5 of the
    // pin.
    user.Enter("m_box/m_highZ", "7");
    user.Deselect("m_objectsToSection", mast);
    EXPECT_EQ(ValueOf("m_box/m_highZ"), 7) << "the user's own";

    // The objects are 5 wide, so a lower limit of 6 lies beyond the upper one and OK is refused.
    user.Enter("m_box/m_lowX", "6");
    TakeMessages();
    EXPECT_FALSE(user.Okay());
    EXPECT_EQ(TakeMessages(), Texts { "\"From X\" must be less than \"To X\"." });
}

TEST_F(SectionViews, HaveTheirCurvesAsBeforeWhenTheUserHasTriedPlaneOnly)
{
    user.Open(dialog);
    for (const auto& [shows, saves] : { std::pair { false, false }, { true, false }, { false, true } }) {
        user.Switch("m_showSectionCurves", shows);
        user.Switch("m_saveAssociativeCurves", saves);
        // Plane only takes over the display of curves for a while; coming back has to restore both
        // switches as the user had set them.
        for (const int method : { Builder::planeOnly, Builder::section })
            user.Choose("m_displayMethod", method);
        EXPECT_EQ(user.Control<UICOMP_toggle>("m_showSectionCurves").ask_value(), shows);
        EXPECT_EQ(user.Control<UICOMP_toggle>("m_saveAssociativeCurves").ask_value(), saves);
    }
}

TEST_F(SectionViews, FollowTheirPlaneAndTheirBodiesWithCurvesAndSymbol)
{
    const Tag plane = Headless::CreateDatumPlane({ 0, 0, 20 }, { 0, 0, 1 });
    StartWithSymbol();
    EXPECT_FALSE(user.Control("m_followsReference").CanTakeInput());
    user.Pick("m_reference", plane);
    EXPECT_TRUE(user.Control("m_followsReference").CanTakeInput());
    // The offset is measured from the origin rather than from the datum plane, so 22 puts the
    // section 2 above the plane at 20. Reversing turns the normal and leaves the place alone.
    user.Enter("m_offset", "22");
    user.Press("m_reverse");
    user.Switch("m_saveAssociativeCurves", true);
    user.Okay();
    // Taken before the moves: the saved curve has to be updated in place, not replaced by another,
    // for the checks on it to hold.
    const Headless::GeometricEntity& circle = *Section().savedCurves.GetNth(0);

    Move(plane, { 0, 0, 5 });
    Move(shaft, { 1, 0, 0 });
    // The datum plane moves from 20 to 25 and the distance of 2 is kept, which gives 27. The x of
    // 1 comes from the shaft.
    EXPECT_EQ(circle.GetShape().centre, (Point3 { 1, 0, 27 }));
    EXPECT_EQ(Symbols().at(0)->GetOrigin(), (Point3 { 1, 0, 27 }));

    user.Open(dialog, View("Section 1"));
    // Typing a normal cuts the link to the datum plane, so the next move of that plane leaves the
    // section at 27.
    user.Enter("m_normalZ", "-2");
    EXPECT_EQ(TakeMessages(), Texts { detached });
    user.Okay();
    Move(plane, { 0, 0, 5 });
    EXPECT_EQ(Section().origin->z, 27);

    Delete(shaft);
    EXPECT_TRUE(Section().savedCurves.IsEmpty());
}

TEST_F(SectionViews, ShowOnlyCurvesForPlaneOnlyAndClipWhatIsAskedFor)
{
    const Tag wire = Headless::CreateLine({ 0, 0, 30 }, { 0, 0, 50 });
    const Tag point = Headless::CreatePoint({ 0, 0, 45 });
    user.Open(dialog);
    user.Pick("m_objectsToSection", shaft);
    // Exactly the height of the shaft's top face. The plane touches the shaft without cutting it,
    // so there is no curve until coplanar objects are included, and then there is one, the circle
    // of the top.
    user.Enter("m_offset", "40");
    EXPECT_FALSE(user.IsShown("m_clipCoplanarObjects"));
    user.Choose("m_displayMethod", Builder::planeOnly);
    EXPECT_FALSE(user.IsShown("m_saveAssociativeCurves"));
    EXPECT_TRUE(CurvePreview().empty());
    user.Switch("m_clipCoplanarObjects", true);
    EXPECT_EQ(CurvePreview().size(), 1U);
    user.Switch("m_clipWireframeObjects", true);
    user.Okay();

    const auto shown = [&](Tag object) { return ES_SHADOW_ask_displayed_entities(object, Section().view); };
    // The curve is saved although the switch for saving curves is hidden with this display method.
    EXPECT_EQ(Section().savedCurves.GetCount(), 1);
    EXPECT_TRUE(shown(shaft).empty() && shown(point).empty());
    EXPECT_EQ(shown(edge), std::vector { edge });
    // The wire from 30 to 50 is clipped at the plane, while the point at 45 lies beyond it and
    // disappears.
    EXPECT_EQ(Headless::ShapeOf(shown(wire).at(0)).end, (Point3 { 0, 0, 40 }));
}

TEST_F(SectionViews, TakeWholeComponentsAndWarnOfFacetBodies)
{
    const Tag scan = Headless::CreatePart("scan");
    const Tag facets = Headless::CreateBox({ 0, 0, -5 }, { 10, 10, 10 }, scan);
    // Turns the box into a facet body, on which the section can still cut but cannot make curves.
    OM::TagToTypedPointer<RM_entity>(facets)->SetEntityType(RM_annotation, RM_facet);
    const Tag component = Headless::AddComponent(part, scan), drafted = Headless::AddComponent(part, scan);
    // A component that depends on a single view is refused as an object to section, unlike its
    // twin from the same part.
    ES_VDG_make_dependent_in_view(drafted, DSS_VIEW_ask_work_view());
    const Texts warning { "Section curves are not supported in sections of facet bodies." };

    user.Open(dialog);
    EXPECT_FALSE(user.Pick("m_objectsToSection", OCC_ask_occ_of_proto_in_part_occ(facets, component)));
    EXPECT_FALSE(user.Pick("m_objectsToSection", drafted));
    user.Pick("m_objectsToSection", component);
    // The facet body alone is no reason to warn; the message comes once curves are to be saved,
    // and again when such a view is reopened.
    EXPECT_EQ(TakeMessages(), Texts {});
    user.Switch("m_saveAssociativeCurves", true);
    EXPECT_EQ(TakeMessages(), warning);
    user.Okay();
    EXPECT_TRUE(Section().cutBodies->size() == 1 && Section().savedCurves.IsEmpty());
    user.Open(dialog, View("Section 1"));
    EXPECT_EQ(TakeMessages(), warning);
}

TEST_F(SectionViews, StayWhereTheyAreWhenTheFaceOfAComponentGoesAway)
{
    // The face can vanish at three levels: with its body, with the pin inside the unit, or with
    // the unit itself. The section has to end up the same each time.
    for (const std::string lost : { "body", "inner component", "outer component" }) {
        const Tag pin = Headless::CreatePart(lost + " pin"), unit = Headless::CreatePart(lost + " unit");
        const Tag body = Headless::CreateCylinder({ 0, 0, 0 }, { 0, 0, 5 }, 2, pin);
        const Tag inner = Headless::AddComponent(unit, pin, lifted), outer = Headless::AddComponent(part, unit);
        const Tag shownPin = OCC_ask_occ_of_proto_in_part_occ(inner, outer);
        StartWithSymbol();
        user.Pick("m_reference", OCC_ask_occ_of_proto_in_part_occ(Headless::FacesOf(body).back(), shownPin));
        user.Okay();
        // Worked out before the move: the section follows the face up by 1, and this is where it
        // must stay after the deletion.
        const Point3 place = Section().origin.Get() + Math::Vector3 { 0, 0, 1 };
        Move(body, { 0, 0, 1 });

        Delete(lost == "body" ? body : lost == "inner component" ? inner : outer);
        EXPECT_EQ(Section().origin.Get(), place) << lost;
        EXPECT_FALSE(Section().isAssociative) << lost;
        // Clears the name "Section 1" for the next round, where Section() looks it up again.
        Delete(Section().view);
    }
}

TEST_F(SectionViews, CutAndClipWhatTheirComponentsShowAndEachThingOnce)
{
    const Tag pin = Headless::CreatePart("pin"), unit = Headless::CreatePart("unit");
    Headless::CreateSphere({ 0, 0, 0 }, 5, pin);
    const Tag wire = Headless::CreateLine({ 0, 0, -8 }, { 0, 0, -2 }, pin);
    const Tag inner = Headless::AddComponent(unit, pin, lifted), outer = Headless::AddComponent(part, unit);
    const Tag shownPin = OCC_ask_occ_of_proto_in_part_occ(inner, outer);
    user.Open(dialog);
    user.Pick("m_objectsToSection", outer);
    // The pin is already inside the picked unit, so its sphere is reached twice. The single saved
    // curve shows that it is cut once.
    user.Pick("m_objectsToSection", shownPin);
    user.Enter("m_offset", "10");
    user.Switch("m_saveAssociativeCurves", true);
    user.Switch("m_clipWireframeObjects", true);
    user.Okay();
    EXPECT_EQ(Section().savedCurves.GetCount(), 1);

    // The wire appears 10 higher than in its part. It moves from 2..8, wholly below the plane at
    // 10, to 7..13, and has to be clipped at 10.
    Move(wire, { 0, 0, 5 });
    const Tag shownWire = OCC_ask_occ_of_proto_in_part_occ(wire, shownPin);
    const Tag piece = ES_SHADOW_ask_displayed_entities(shownWire, Section().view).at(0);
    EXPECT_EQ(Headless::ShownShapeOf(piece).end, (Point3 { 0, 0, 10 }));

    // Leaves the unit in place but empty, so the bodies, the curves and the clipped wire must all
    // go.
    Delete(inner);
    EXPECT_TRUE(Section().cutBodies->empty() && Section().savedCurves.IsEmpty() && Section().clippedCurves.IsEmpty());
}

TEST_F(SectionViews, LieInTheSpaceOfAPartThatIsWorkedOnInsideItsAssembly)
{
    const Tag plane = Headless::CreateDatumPlane({ 0, 0, 15 }, { 0, 0, 1 });
    const Tag assembly = Headless::CreatePart("assembly");
    const Tag viewOfAssembly = Headless::CreateView("Top", {}, assembly);
    const Tag component = Headless::AddComponent(assembly, part, lifted);
    const Tag neighbour = Headless::AddComponent(assembly, part, lifted);
    PART_set_displayed_part(assembly);
    // Work goes on in the part while the assembly is displayed. The part sits 10 higher there, so
    // handles use the space of the assembly and fields the space of the part.
    CONTEXT_set_work_occ(component);
    PMI::IPMIDesignInContextManager::SetDesignInContext(true);

    user.Open(dialog);
    user.Choose("m_types", Builder::box);
    EXPECT_EQ(ValueOf("m_box/m_highZ"), 40);
    user.Choose("m_types", Builder::onePlane);
    // The neighbour shows the same datum plane from the same part, but through another component
    // than the one worked on.
    EXPECT_FALSE(user.Pick("m_reference", OCC_ask_occ_of_proto_in_part_occ(plane, neighbour)));
    user.Pick("m_objectsToSection", shaft);
    user.Pick("m_reference", plane);
    user.Switch(display, true);
    // The datum plane at 15 appears at 15 + 10. In the same way, dragging the handle to 30 sets
    // the offset to 20.
    EXPECT_EQ(HandleOf("m_offset")->ask_origin().z, 25);
    user.Drag(HandleOf("m_offset"), { 0, 0, 30 });
    EXPECT_EQ(ValueOf("m_offset"), 20);
    const double end = Symbols().at(0)->GetArrowLocation().z;
    EXPECT_EQ(Handle()->ask_origin().z, end + 10);
    // The arrow is stored in the space of the part, so a drag by 5 in the assembly has to lengthen
    // it by 5, without the shift getting in.
    user.Drag(Handle(), Handle()->ask_origin() + Math::Vector3 { 0, 0, 5 });
    EXPECT_EQ(Symbols().at(0)->GetArrowLocation().z, end + 5);
    user.Okay();
    EXPECT_EQ(Section().origin->z, 20);

    // Leaves the context before the deletion, after which the view of the displayed assembly
    // becomes the work view.
    CONTEXT_set_work_occ(NULL_TAG);
    Delete(Section().view);
    EXPECT_EQ(DSS_VIEW_ask_work_view(), viewOfAssembly);
}

TEST_F(SectionViews, BecomeTheWorkViewWhereANoteCanTakeTheSectionPlane)
{
    MVNAV_root_node* modelViews = MVNAV_root_node::Create(part);
    // The new view is expected among the children of the expanded node, in the last place.
    modelViews->isExpanded = true;
    StartWithSymbol();
    user.Okay();
    EXPECT_EQ(modelViews->GetChildren().back(), Section().view);

    user.Open("Quor::PMIUI::UICompPmiNote");
    user.Switch("m_origin/m_plane/m_sectionPlane", true);
    user.Type(noteText, "DEBURR");
    // The note takes the plane of the section just made, at the offset 10, which works because
    // that view has become the work view.
    EXPECT_EQ(Place()->GetOrigin().z, 10);
}

TEST_F(SectionViews, KeepTheirSymbolUntilApplyAndTakeItAlongWhenDeleted)
{
    StartWithSymbol();
    user.Switch("m_saveAssociativeCurves", true);
    user.Okay();
    const std::string made = Headless::DescribeParts();
    user.Open(dialog, View("Section 1"));
    user.Switch(display, false);
    // Off and on again within one edit must keep the very same symbol, so removing it has to wait
    // until the dialog is applied.
    user.Switch(display, true);
    user.Okay();
    EXPECT_EQ(Headless::DescribeParts(), made);

    // The tag is kept as a plain value, since the curve itself is gone after the deletion and the
    // tag then leads to nothing.
    const Tag curve = Section().savedCurves.GetNth(0)->GetTag();
    const int mark = OM::UndoLog::SetMark("Delete", UNDO_visible);
    UPDATE_delete_objects_immediately({ Section().view });
    EXPECT_TRUE(OM::AskObjectsOfPart<PMI::PmiObject>(part).empty() && !TAG_ask_pointer_of_tag(curve));
    EXPECT_EQ(DSS_VIEW_ask_work_view(), View("Top")->GetTag());
    OM::UndoLog::UndoToMark(mark);
    EXPECT_EQ(Headless::DescribeParts(), made);

    user.Open(dialog, View("Section 1"));
    user.Switch(display, false);
    user.Okay();
    EXPECT_TRUE(Symbols().empty());
    StartWithSymbol();
    // The view is still there, but its name is "Section 1" and not made from letters, so A is free
    // again once the symbol is gone.
    EXPECT_EQ(Symbols().at(0)->letters.Get(), "A");
}

TEST_F(SectionViews, HaveArrowsThatFollowPlaneDragAndPlacement)
{
    StartWithSymbol();
    const PMI::PlanarCPS& symbol = *Symbols().at(0);
    user.Enter("m_offset", "15");
    // The arrow ends 20 from the plane at 15. The drag to 45 makes that 30.
    EXPECT_EQ(symbol.GetArrowLocation().z, 35);
    const Point3 anchor = symbol.GetArrowAnchor();

    user.Drag(Handle(), { anchor.x, anchor.y, 45 });
    EXPECT_EQ(symbol.GetArrowLocation().z, 45);
    user.Press("m_cuttingPlaneSymbol/m_alternateArrowPlacement");
    // The alternate placement mirrors the arrow in x and keeps its length.
    EXPECT_EQ(Handle()->ask_origin(), (Point3 { -anchor.x, anchor.y, 45 }));
    user.Choose("m_cuttingPlaneSymbol/m_arrowDirection", PMI::CuttingPlaneSymbolBuilder::awayFromPlane);
    // The arrow of 30 now points to the other side of the plane: 15 - 30.
    EXPECT_EQ(Handle()->ask_origin().z, -15);
    // Dragging to the least length brings the handle onto the anchor of the arrow.
    user.Drag(Handle(), { -anchor.x, anchor.y, 15 - symbol.arrows->leastLength });
    EXPECT_EQ(Handle()->ask_origin(), symbol.GetArrowAnchor());
}

TEST_F(SectionViews, GiveARequirementNumberBackOnlyForADeletedSymbol)
{
    constexpr int number = 5;
    PMI::GetRootOfPart(part)->defaultRequirementNumber = number;
    user.Open(dialog);
    user.Switch(display, true);
    // This first symbol has to return its number; otherwise the next one would leave the counter
    // at number + 2.
    user.Switch(display, false);
    user.Pick("m_objectsToSection", shaft);
    user.Switch(display, true);
    EXPECT_EQ(PMI::GetRootOfPart(part)->defaultRequirementNumber.Get(), number + 1);
    EXPECT_TRUE(user.IsShown(letters) && Handle()->ask_visibility());
    user.Switch(display, false);
    EXPECT_FALSE(user.IsShown(letters) || Handle()->ask_visibility());
    // Switching the symbol off before OK deletes it at once, and its number becomes available
    // again.
    EXPECT_EQ(PMI::GetRootOfPart(part)->defaultRequirementNumber.Get(), number);
    EXPECT_TRUE(Symbols().empty());
}

}

}
