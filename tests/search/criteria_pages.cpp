/*
 * Makes annotations through their own dialogs with a scripted user, then states search criteria on
 * the matching criteria pages and checks which annotations each criterion finds. The fixture keeps
 * the part's annotations in one list that the making helpers refresh, and a criterion is tried on
 * that whole list. Expected results therefore stand in the order of making, and annotations of
 * other kinds must be refused too. A table test makes its objects first and then hands rows of
 * entries to ExpectFound, which takes a fresh criterion through its page for every row. The tests
 * after the tables drive a page directly to check its defaults, its fallbacks and what it keeps.
 */
#include <set>
#include <sstream>

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/annotation_report.h"
#include "host/annotation/dimension/dimension_object.h"
#include "host/annotation/dimension/dimension_style_builder.h"
#include "host/annotation/symbol/surface_finish_data.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/dialog_memory.h"
#include "host/geometry/features.h"
#include "host/part/model_update.h"
#include "host/part/user_attributes.h"
#include "host/system/settings.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaDimension.h"
#include "tests/support/annotation_test.h"

namespace Quor::Tests {

namespace {

using namespace Headless;
using PMI::SearchCriteria;
using Annotations = std::vector<ANNOT_annotation*>;

// Entries are what a user gives the controls of a dialog, parted by semicolons: a control with its text or the title of
// its choice, or a toggle alone, which he switches on.
class CriteriaPage : public AnnotationTest {
protected:
    // One row of a table. The found annotations are compared element by element, so they have to
    // be listed in the order in which they were made.
    struct Line {
        std::string entries;
        Annotations found;
    };

    // The value stays empty for an entry without a blank, such as a toggle named alone.
    struct Entry {
        std::string control, value;
    };

    // The first blank parts control from value, so a value may hold blanks but no semicolon. With
    // the block "m_callout/", "m_byDepth; m_depthValue 20" becomes "m_callout/m_byDepth" with an
    // empty value and "m_callout/m_depthValue" with "20".
    static std::vector<Entry> Read(const std::string& entries, const std::string& block = {})
    {
        std::vector<Entry> read;
        std::istringstream words(entries);
        // White space is skipped before an entry but kept at its end, so "m_text MADE OF STEEL "
        // keeps its last blank. An empty string yields no entry, and neither does what follows a
        // final semicolon, because getline then fails at the end of the stream.
        for (std::string entry; std::getline(words >> std::ws, entry, ';');) {
            const std::size_t blank = entry.find(' ');
            // Without a blank, npos + 1 wraps round to 0 and substr would return the whole entry
            // as its own value, hence the separate case.
            read.push_back({ block + entry.substr(0, blank), blank == entry.npos ? "" : entry.substr(blank + 1) });
        }
        return read;
    }

    // Entries act one after another in the order written, and the kind of control is looked up for
    // each in turn, so an entry may depend on what an earlier one has freed or changed. A toggle
    // goes on for any value but "off", including none.
    void Give(const std::string& entries, const std::string& block = {})
    {
        for (const auto& [path, value] : Read(entries, block))
            if (user.Find<UICOMP_toggle>(path.c_str()))
                user.Switch(path, value != "off");
            else if (user.Find<UICOMP_enum>(path.c_str()))
                user.Choose(path, value.c_str());
            else
                user.Enter(path, value);
    }

    // Making PMI

    ANNOT_annotation* Finish(bool needsOkay = false)
    {
        // The place moves 90 along x with the number of annotations already known: after two, the
        // third goes to x = 270. This keeps them from landing on one another.
        Place({ 90.0 * static_cast<double>(made.size() + 1), 70, 0 });
        // MakeFinish alone asks for this OK. The other helpers rely on the placement, and their
        // annotation has to be there even though the dialog is then cancelled.
        if (needsOkay)
            user.Okay();
        user.Cancel();
        // The next dialog must not start from the entries given to this one, or an annotation
        // would depend on those made before it.
        DialogMemory::ForgetAll();
        // The exchange stores the new list and hands back the old one, whose size is the count
        // before this making. The check asks for more rather than for one more, because a single
        // making can add several, as the ordinate dimension does; the last of them is returned.
        const std::size_t before = std::exchange(made, AskAnnotations(part)).size();
        EXPECT_GT(made.size(), before);
        return made.back();
    }

    // By the name of its dialog without "Quor::PMIUI::UIComp".
    void Start(const std::string& dialog, OM::MethodicObject* object = nullptr)
    {
        user.Open(("Quor::PMIUI::UIComp" + dialog).c_str(), object);
    }

    // For dialogs that need no geometry picked, just entries and a place.
    ANNOT_annotation* Make(const std::string& dialog, const std::string& entries = {})
    {
        Start(dialog);
        Give(entries);
        return Finish();
    }

    // The text goes straight to its control instead of through Give, where a semicolon in it would
    // be taken for the start of another entry.
    ANNOT_annotation* MakeNote(const UString& text)
    {
        Start("PmiNote");
        user.Enter(noteText, text);
        return Finish();
    }

    using Settings = std::vector<std::pair<const char*, Property::Value>>;
    // Takes one or two objects: the list must not be empty, and of a longer one just the first and
    // the last would be picked. The entries come before the picks, so a method such as Hole
    // Callout is already chosen when the hole is picked.
    ANNOT_annotation* MakeDimension(const std::string& kind, const std::vector<Tag>& objects,
        const std::string& entries = {}, const Settings& settings = {})
    {
        Start(kind + "Dimension");
        Give(entries);
        user.Pick("m_firstAssociativity", objects.front());
        if (objects.size() > 1)
            user.Pick("m_secondAssociativity", objects.back());
        // These values are changed through ChangeSetting rather than through entries, while the
        // dialog is still open and before Finish places the dimension.
        for (const auto& [name, value] : settings)
            ChangeSetting(name, value);
        return Finish();
    }

    // From one point to each of the others.
    Annotations MakeLinear(const std::string& entries, const std::vector<double>& places)
    {
        // A place is an x coordinate. A point is created there on the x axis and given as a snap
        // pick, with the object and the position together.
        const auto snap = [&](const char* reference, double x) {
            const Math::Point3 point { x, 0, 0 };
            user.Pick(reference, { .object = CreatePoint(point), .point = point }, KZUI_snap_pick);
        };
        Start("LinearDimension");
        Give(entries);
        snap("m_firstAssociativity", places[0]);
        snap("m_secondAssociativity", places[1]);
        // Two picks and a placement make the first dimension; a third place is picked afterwards
        // and has to add another. So { 0, 20, 50 } must give two dimensions, and { 0, 70 } one.
        // Places beyond the third are not picked, though the count below would expect them.
        Place();
        if (places.size() > 2)
            snap("m_secondAssociativity", places[2]);
        user.Cancel();
        DialogMemory::ForgetAll();
        const std::size_t before = std::exchange(made, AskAnnotations(part)).size();
        // Takes what was added behind the old end of the list, which relies on new annotations
        // coming last. New objects that are no dimensions are dropped from the result but stay in
        // the fixture's list, so a criterion that matched one of them would still be noticed.
        Annotations dimensions(made.begin() + static_cast<std::ptrdiff_t>(before), made.end());
        std::erase_if(dimensions, [](ANNOT_annotation* one) { return !DIM_is_dimension(one->GetTag()); });
        EXPECT_EQ(dimensions.size(), places.size() - 1);
        return dimensions;
    }

    // The standard is chosen first and the texts last, since the same letter field can mean
    // something else under another standard. The finish is the same for all, which is why one row
    // of the surface finish test finds all three symbols.
    ANNOT_annotation* MakeFinish(int standard, const std::string& entries)
    {
        Start("SurfaceFinish");
        user.Choose("m_standard", standard);
        user.Choose("m_finish", requiredWithModifier);
        user.Pick(associatedObjects, face);
        Give(entries);
        return Finish(true);
    }

    // Searching

    void OpenPage(SearchCriteria* criterion)
    {
        // The PMI type itself is the index, so the names must stand in the order of the type's
        // values, counted from zero. A new type needs its page name at the matching place.
        constexpr const char* pages[] { "Dimension", "FeatureControlFrame", "DatumFeatureSymbol", "DatumTarget",
            "SurfaceFinish", "PMINotes" };
        Start(std::string("SearchCriteria") + pages[criterion->GetPmiType()], criterion);
    }

    // Walks the tree of the open dialog. Casting to a widget leaves out whatever merely holds
    // other controls, and toggles are left out because they are what frees the fields. The
    // pointers belong to that dialog, so Confirm compares them before it presses OK.
    std::set<UICOMP*> AskFreeFields() const
    {
        std::set<UICOMP*> fields;
        for (UICOMP* control : AskTree(*user.AskDialog()))
            if (OM::Cast<UICOMP_widget>(control) && !OM::Cast<UICOMP_toggle>(control) && control->CanTakeInput())
                fields.insert(control);
        return fields;
    }

    // Takes the value of every widget, toggles and locked fields included, in the order of the
    // tree. The values are copied, so they can be compared with those of a page opened after this
    // one has closed.
    std::vector<Property::Value> AskShownValues() const
    {
        std::vector<Property::Value> values;
        for (UICOMP* control : AskTree(*user.AskDialog()))
            if (OM::Cast<UICOMP_widget>(control))
                values.push_back(*control->ask_property("Value"));
        return values;
    }

    // On the way: OK waits for a toggle, the toggles free just the fields that are given, and the criterion reopens as
    // it was confirmed.
    SearchCriteria* Confirm(PMI_type_t type, const std::string& entries, const std::string& block = {})
    {
        SearchCriteria* criterion = SearchCriteria::Create(part, type);
        OpenPage(criterion);
        // The refused OK has to leave the page open, since the following steps go on in the same
        // dialog.
        EXPECT_FALSE(user.Okay()) << "no row is switched on";
        std::set<UICOMP*> expected = AskFreeFields();
        // A frame page begins with one field free without a toggle, and the frame rows do set
        // m_frameStyleType without one. Any other page begins with all its fields locked.
        EXPECT_EQ(expected.size(), type == PMI_TYPE_feature_control_frame ? 1u : 0u);

        Give(entries, block);
        // Controls that are given a value count as expected; toggles do not, as AskFreeFields
        // never returns them.
        for (const Entry& entry : Read(entries, block))
            if (!user.Find<UICOMP_toggle>(entry.control.c_str()))
                expected.insert(&user.Control(entry.control));
        // Checked one way only: no field may be free that was not given, but a given one may be
        // locked again. In the row that ends with "m_byCircleU off", the value of the circle U was
        // given and is no longer free. Both sets are sorted by pointer, as includes requires.
        EXPECT_TRUE(std::ranges::includes(expected, AskFreeFields()));
        const std::vector<Property::Value> confirmed = AskShownValues();
        user.Okay();

        // Nothing in this fixture takes the mark off again, so a criterion returned from here
        // still carries it when a test opens its page once more.
        criterion->isEdited = true;
        OpenPage(criterion);
        EXPECT_TRUE(AskShownValues() == confirmed);
        user.Cancel();
        return criterion;
    }

    // Filters a copy, so the order of making is kept and the list itself stays whole for the next
    // row. The criterion is asked directly, without the search dialog, and judges the annotations
    // as they are at the time of the call.
    Annotations Matches(const SearchCriteria* criterion) const
    {
        Annotations found = made;
        std::erase_if(found, [=](const ANNOT_annotation* pmi) { return !criterion->Matches(*pmi); });
        return found;
    }

    // A new criterion is created for each row, so no row builds on another. The trace names the
    // entries of the row that failed, and the block goes in front of every control in the table.
    void ExpectFound(PMI_type_t type, const std::vector<Line>& lines, const std::string& block = {})
    {
        for (const Line& line : lines) {
            SCOPED_TRACE(line.entries);
            EXPECT_EQ(Matches(Confirm(type, line.entries, block)), line.found);
        }
    }

    // Stands for the choice that the criteria page calls "Required, Modifier", as the first row of
    // the surface finish test confirms.
    static constexpr int requiredWithModifier = 4;
    // All annotations of the part as of the last making, oldest first. Only Finish and MakeLinear
    // refresh it, and its size also decides where Finish places the next one.
    Annotations made;
};

// Two targets that differ in every property asked for, so each row can find one and must refuse
// the other.
TEST_F(CriteriaPage, EachRowOfADatumTargetFindsWhatItsDialogMade)
{
    auto* plate = Make("PmiDatumTarget", "m_types Rectangular; m_label A; m_width 12; m_height 5");
    auto* ring = Make("PmiDatumTarget", "m_types Annular; m_label B; m_outerDiameter 8; m_innerDiameter 3; m_movable");
    // The rows for a width of 12 try each comparison at its limit: =, <= and >= find the plate, <
    // and > find nothing. Rows that are switched on together must all hold, so the plate's width
    // with the ring's label finds nothing. "12 X" is looked for in the text that the target shows
    // for its size, which no entry typed.
    ExpectFound(PMI_TYPE_datum_target,
        {
            { "m_byDatumTargetLabel; m_datumTargetLabelText B", { ring } },
            { "m_byDatumTargetType; m_datumTargetType Rectangular", { plate } },
            { "m_byDatumMovable; m_datumMovable Yes", { ring } },
            { "m_byHeight; m_heightType =; m_heightValue 5", { plate } },
            { "m_byOuterDiameter; m_outerDiameterType >; m_outerDiameterValue 7", { ring } },
            { "m_byInnerDiameter; m_innerDiameterType <; m_innerDiameterValue 4", { ring } },
            { "m_byText; m_textType Contains; m_text 12 X", { plate } },
            { "m_byWidth; m_widthType <; m_widthValue 12", {} },
            { "m_byWidth; m_widthType <=; m_widthValue 12", { plate } },
            { "m_byWidth; m_widthType =; m_widthValue 12", { plate } },
            { "m_byWidth; m_widthType =; m_widthValue 11", {} },
            { "m_byWidth; m_widthType >=; m_widthValue 12", { plate } },
            { "m_byWidth; m_widthType >; m_widthValue 12", {} },
            { "m_byWidth; m_widthType =; m_widthValue 12; m_byDatumTargetLabel; m_datumTargetLabelText B", {} },
        });
}

// Text is compared as it is read: a search for "U" must not find the underline codes, while the
// symbol code in "<O>2" can still be searched for.
TEST_F(CriteriaPage, FindsNotesAsTheyAreReadAndDatumsByTheirLabel)
{
    auto* underlined = MakeNote("<U>BREAK<U> EDGES");
    auto* withSymbol = MakeNote("BREAK EDGES <O>2");
    // The attribute is OAK when the note is made and STEEL when it is searched, so the note is
    // found by "MADE OF STEEL " only if its reference is resolved at the time of the search.
    SetAttribute(part, "STOCK", "OAK");
    auto* withReference = MakeNote("MADE OF " + Annot::TextWithSymbolsBuilder::GetReferenceText(part, "STOCK"));
    SetAttribute(part, "STOCK", "STEEL");
    // Neither symbol is given a label. The second is expected to carry B, and the first must not
    // be found by it.
    Make("PmiDatumFeatureSymbol");
    auto* datumB = Make("PmiDatumFeatureSymbol");
    ExpectFound(PMI_TYPE_note,
        {
            { "m_byText; m_textType Equals; m_text BREAK EDGES", { underlined } },
            { "m_byText; m_textType Contains; m_text B", { underlined, withSymbol } },
            { "m_byText; m_textType Contains; m_text <O>2", { withSymbol } },
            { "m_byText; m_textType Contains; m_text U", {} },
            { "m_byText; m_textType Equals; m_text MADE OF STEEL ", { withReference } },
        });
    ExpectFound(
        PMI_TYPE_datum_feature_symbol, { { "m_byDatumFeatureSymbolLabel; m_datumFeatureSymbolLabel B", { datumB } } });
}

// Most types come from a dialog of their own, but the kind found also depends on the geometry
// picked and on the method chosen.
TEST_F(CriteriaPage, FindsEachTypeOfDimension)
{
    Annot::GetRoot(part)->allowsDirectedDimensions = true;
    // The slant rises 5 over a run of 5, which gives 45 degrees against the x axis. The bend is an
    // open arc, the circle a closed one.
    const Tag slant = CreateLine({ 100, 0, 0 }, { 105, 5, 0 }), circle = CreateArc({ 50, 50, 0 }, 20);
    const Tag bend = CreateArc({}, 20, 0, 1);
    auto* general = MakeDimension("Linear", { edge });
    auto* directed = MakeLinear("m_measurementType Directed", { 0, 70 }).at(0);
    auto* angle = MakeDimension("Angular", { edge, slant });
    // The same dialog makes both of these: the closed circle has to be found as Diameter and the
    // open arc as Radial.
    auto* diameter = MakeDimension("Radial", { circle });
    auto* radius = MakeDimension("Radial", { bend });
    auto* chamfer = MakeDimension("Chamfer", { slant });
    auto* thickness = MakeDimension("Thickness", { circle, CreateArc({ 50, 50, 0 }, 26) });
    auto* arcLength = MakeDimension("CurveLength", { bend });
    const std::string type = "m_byDimensionType; m_dimensionType ";
    // The order of entries matters here. Feature of Size chosen for Linear must no longer count
    // once Angular or Diameter is chosen, so those rows find their dimension; Directed chosen
    // after Angular still counts and finds nothing.
    ExpectFound(PMI_TYPE_dimension,
        {
            { type + "Linear; m_measurementType All", { general, directed } },
            { type + "Linear; m_measurementType Directed", { directed } },
            { type + "Linear; m_measurementType Feature of Size", {} },
            { type + "Linear; m_measurementType Feature of Size; m_dimensionType Angular", { angle } },
            { type + "Angular; m_measurementType Directed", {} },
            { type + "Linear; m_measurementType Directed; m_dimensionType Diameter", { diameter } },
            { type + "Radial", { radius } },
            { type + "Chamfer", { chamfer } },
            { type + "Thickness", { thickness } },
            { type + "Arc Length", { arcLength } },
        });

    // These sets are made after the first table has run, so its Linear rows need not allow for
    // them. Three places give two dimensions each, and both must be found under the method of
    // their set.
    const Annotations chain = MakeLinear("m_dimensionSet/m_method Chain", { 0, 20, 50 });
    const Annotations baseline = MakeLinear("m_dimensionSet/m_method Baseline", { 200, 220, 250 });
    // Opened by hand, since the ordinate dialog names its picks differently from MakeDimension.
    Start("OrdinateDimension");
    user.Pick("m_ordinateOrigin", CreatePoint({ 10, 20, 0 }));
    user.Pick("m_secondAssociativities", circle);
    // One making leaves two annotations that count as Ordinate. Finish returns the last, and the
    // table reaches the other as made.end()[-2].
    auto* ordinate = Finish();
    ExpectFound(PMI_TYPE_dimension,
        {
            { type + "Chain", chain },
            { type + "Baseline", baseline },
            { type + "Ordinate", { made.end()[-2], ordinate } },
        });
}

// Five dimensions share the rows between them: tolerances and appended texts on the first two, a
// fit on the third and symbols of their own on the last two.
TEST_F(CriteriaPage, EachRowOfADimensionFindsWhatItsDialogMade)
{
    using Style = Annot::DimensionStyleBuilder;
    const auto tolerance = [](int type, const UString& upper, const UString& lower) {
        return Settings { { "ToleranceType", type }, { "ToleranceText", upper }, { "LowerToleranceText", lower } };
    };
    const Tag circle = CreateArc({ 50, 50, 0 }, 20), bend = CreateArc({}, 10, 0, 1);
    // The lower text "-5" must have no effect with this type: the row for a lower tolerance of
    // -0.2 finds this dimension, so the lower limit mirrors the upper 0.2.
    auto* equal = MakeDimension("Linear", { edge }, "m_appendedText/m_before 2X; m_appendedText/m_above REF ONLY",
        tolerance(Style::plusMinus, "0.2", "-5"));
    // The upper tolerance is 0.3, so "> 0.2" finds this dimension and leaves out the one above,
    // which lies exactly on the limit.
    auto* bilateral = MakeDimension("Radial", { bend }, "m_appendedText/m_after TYP; m_appendedText/m_below 2X",
        tolerance(Style::bilateral, "+0.3", "-0.1"));
    // The fit holds a deviation g and a grade 7, but not in the same half. Each row alone finds
    // it, while both together ask for g7 and find nothing.
    auto* fit = MakeDimension("Radial", { circle }, {}, { { "ToleranceType", int { Style::limitsAndFits } } });
    // The symbol decides the row: "S<O>" counts as Spherical Diameter, and "r=" below, which is no
    // standard radius symbol, as User Defined.
    auto* sphere = MakeDimension("Radial", { circle }, {}, { { "DiameterSymbol", UString("S<O>") } });
    auto* own = MakeDimension("Radial", { bend }, {}, { { "RadiusSymbol", UString("r=") } });
    ExpectFound(PMI_TYPE_dimension,
        {
            { "m_byRadialSymbol; m_radialSymbol R", { bilateral } },
            { "m_byRadialSymbol; m_radialSymbol User Defined", { own } },
            { "m_byDiameterSymbol; m_diameterSymbol Diameter", { fit } },
            { "m_byDiameterSymbol; m_diameterSymbol Spherical Diameter", { sphere } },
            { "m_byDimensionValue; m_dimensionValueType =; m_dimensionValue 100", { equal } },
            { "m_byToleranceType; m_toleranceType Bilateral Tolerance", { bilateral } },
            { "m_byToleranceType; m_toleranceType Limits and Fits", { fit } },
            { "m_byUpperTolerance; m_upperToleranceType >; m_upperToleranceValue 0.2", { bilateral } },
            { "m_byLowerTolerance; m_lowerToleranceType =; m_lowerToleranceValue -0.2", { equal } },
            { "m_byDeviation; m_deviation g", { fit } },
            { "m_byGrade; m_grade 7", { fit } },
            { "m_byDeviation; m_deviation g; m_byGrade; m_grade 7", {} },
            { "m_byBeforeText; m_beforeTextType Equals; m_beforeText 2X", { equal } },
            { "m_byAfterText; m_afterTextType Equals; m_afterText TYP", { bilateral } },
            { "m_byAboveText; m_aboveTextType Contains; m_aboveText REF", { equal } },
            { "m_byBelowText; m_belowTextType Contains; m_belowText 2", { bilateral } },
        });

    // Confirmed while the edge still measures 100, then tried after the edge has changed, so it
    // has to compare the value of the moment.
    const SearchCriteria* shortened =
        Confirm(PMI_TYPE_dimension, "m_byDimensionValue; m_dimensionValueType =; m_dimensionValue 33.333");
    Shape shape = ShapeOf(edge);
    // A third of 100 is 33.3333..., not 33.333, so the = of this row has to allow for rounding.
    shape.end.x /= 3;
    OM::TagToTypedPointer<GeometricEntity>(edge)->SetShape(shape);
    // The dimension must be brought up to date with the edge before it is matched.
    UPDATE_do_update_no_message();
    EXPECT_EQ(Matches(shortened), Annotations { equal });
}

// Three holes are called out by different kinds of dimension. Each row asks for one property and
// has to find the hole whose form carries it.
TEST_F(CriteriaPage, EachRowOfACalloutFindsItsHole)
{
    // The form is written to the hole before the dimension is made, so the callout starts from the
    // finished hole. The semicolon after Hole Callout is harmless without further entries, as Read
    // makes nothing of it.
    const auto makeCallout = [&](const char* kind, Tag hole, const HoleForm& form, const std::string& entries = {}) {
        OM::TagToTypedPointer<HoleFeature>(hole)->form = form;
        return MakeDimension(kind, { hole }, "m_measurement/m_method Hole Callout;" + entries);
    };
    // A circle of radius 3 measures 6 across, just like the bored hole below. As it is no callout,
    // the row for a diameter of 6 must leave it out.
    MakeDimension("Radial", { CreateArc({}, 3) });
    // The depth is the length of the hole's vector, here 20, and differs from the thread depth of
    // 15. The thread angle of 60 differs from the countersink's 90, so the row for the angle shows
    // which of them it reads.
    auto* tapped = makeCallout("Radial", CreateHole({}, { 0, 0, -20 }, 8.5, "M10", 15),
        { .countersinkDiameter = 11, .countersinkAngle = 90, .threadPitch = 1.5, .threadAngle = 60 });
    auto* bored = makeCallout("Linear", CreateHole({ 30, 0, 0 }, { 0, -25, 0 }, 6),
        { .counterboreDiameter = 10, .counterboreDepth = 4, .taperAngle = 2, .screwSize = "M5" });
    // Turned on only now: the tapped hole, also a Radial dimension, was made without it and is
    // found as Hole, the next one as Diameter.
    System::Settings::Set(System::SettingKind::Preference, "ANNOT_infers_two_arrow_diameter", true);
    auto* plain = makeCallout("Radial", CreateHole({ 60, 0, 0 }, { 0, 0, -9 }, 4), {});
    // Pins down the full texts first, so that a row failing below can be told apart from a callout
    // that was made wrongly.
    EXPECT_EQ(tapped->GetTexts().at(0).at(0), "<O>8.5 <#D>20, <#C><O>11 X 90<$s>, M10x1.5 60<$s> <#D>15");
    EXPECT_EQ(bored->GetTexts().at(0).at(0), "<O>6 <#D>25 <#E>2<$s>, <#B><O>10 <#D>4, FOR M5");
    // Every path gets "m_callout/" in front, so m_byDepth here is the row inside the callout
    // block. The screw size row asks for "M" and must not find the tapped hole, whose M10 is a
    // thread size.
    ExpectFound(PMI_TYPE_dimension,
        {
            { "m_byCalloutType; m_calloutType Hole", { tapped } },
            { "m_byCalloutType; m_calloutType Diameter", { plain } },
            { "m_byCalloutType; m_calloutType Cylindrical", { bored } },
            { "m_byDiameter; m_diameterType =; m_diameterValue 6", { bored } },
            { "m_byDepth; m_depthType =; m_depthValue 20", { tapped } },
            { "m_byPitch; m_pitchType =; m_pitchValue 1.5", { tapped } },
            { "m_byAngle; m_angleType =; m_angleValue 60", { tapped } },
            { "m_byCounterboreDiameter; m_counterboreDiameterType =; m_counterboreDiameterValue 10", { bored } },
            { "m_byCounterboreDepth; m_counterboreDepthType <; m_counterboreDepthValue 5", { bored } },
            { "m_byCountersinkDiameter; m_countersinkDiameterType =; m_countersinkDiameterValue 11", { tapped } },
            { "m_byCountersinkAngle; m_countersinkAngleType =; m_countersinkAngleValue 90", { tapped } },
            { "m_byTaperAngle; m_taperAngleType =; m_taperAngleValue 2", { bored } },
            { "m_byThreadDepth; m_threadDepthType <=; m_threadDepthValue 15", { tapped } },
            { "m_byScrewSize; m_screwSizeTextType Contains; m_screwSizeText M", { bored } },
            { "m_byThreadSize; m_threadSizeTextType Equals; m_threadSizeText M10", { tapped } },
        },
        "m_callout/");
}

TEST_F(CriteriaPage, EachRowOfAFrameFindsWhatItsDialogMade)
{
    const std::string top = "m_featureControlFrameDataList/m_rows[0]/";
    // The first argument gives controls of the whole frame, the second those of its first row, and
    // the last one an indicator type for each indicator to add.
    const auto makeFrame = [&](const std::string& entries, const std::string& row, const std::vector<int>& indicators) {
        Start("FeatureControlFrame");
        Give(entries);
        Give(row, top);
        // Has to stay a reference: the place is worked out from the element's address in the
        // vector, which a copy would not have.
        for (const int& type : indicators) {
            const auto place = static_cast<int>(&type - indicators.data());
            // An indicator row must exist before its type can be chosen. For { 0, 1 }, row 0 is
            // added and set to type 0, then row 1 is added and set to type 1.
            user.Add(top + "m_indicators");
            user.Choose(top + STR_format("m_indicators/m_rows[%d]/m_indicatorType", place), type);
        }
        return Finish();
    };
    // The projected value is typed with a comma and searched for as 12.5. This frame names datum B
    // with a material condition, so the row that asks for B with None has to pass it over.
    auto* position = makeFrame("m_characteristic Position",
        "m_zoneShape Diameter; m_toleranceValue 0.25; m_materialModifier Maximum Material Condition; m_projected;"
        "m_projectedValue 12,5; m_statisticalTolerance; m_primaryDatumReference/m_letter A;"
        "m_secondaryDatumReference/m_letter B; m_secondaryDatumReference/m_materialCondition Least Material Condition",
        { 0, 1 });
    // The 0,05 typed here lies on the limit of one row and above that of the next: > 0.05 finds
    // nothing, > 0.04 finds this frame.
    auto* flatness = makeFrame("m_characteristic Flatness",
        "m_toleranceValue 0.1; m_circleU; m_circleUValue 0,05; m_tangentPlane; m_maximumTolerance;"
        "m_maximumToleranceValue 0.4; m_primaryDatumReference/m_letter B; m_primaryDatumExtendedText/m_text [x,y]",
        { 2 });
    auto* directed = makeFrame({}, "m_freeState", { 3 });
    auto* plain = makeFrame({}, {}, {});
    // The tolerance of 0.25 sits in the second row of this frame, which makeFrame reaches only
    // through its first argument.
    auto* composite = makeFrame(
        "m_frameStyle Composite Frame; m_featureControlFrameDataList/m_rows[1]/m_toleranceValue 0.25", {}, {});
    const std::string tolerance = "m_byTolerance; m_toleranceTextType Equals; m_toleranceText 0.25";
    const std::string circleUValue = "m_byCircleUValue; m_circleUValueType >; m_circleUValue ";
    // Without a style entry the composite frame is left out, so 0.25 finds just the position
    // frame. Indicator No outweighs a direction feature row that is also on. A circle U value no
    // longer counts once its own toggle is off, and the row is then decided by the tolerance
    // alone.
    ExpectFound(PMI_TYPE_feature_control_frame,
        {
            { "m_byCharacteristic; m_characteristicType Position", { position } },
            { tolerance, { position } },
            { tolerance + "; m_frameStyleType Composite Frame", { composite } },
            { "m_byToleranceMCM; m_toleranceMCMType Maximum Material Condition", { position } },
            { "m_byZoneShape; m_zoneShapeType Diameter", { position } },
            { "m_byIndicator; m_indicatorType No", { plain } },
            { "m_byIntersectionPlane; m_intersectionPlaneType Yes", { position } },
            { "m_byOrientationPlane; m_orientationPlaneType No", { flatness, directed, plain } },
            { "m_byCollectionPlane; m_collectionPlaneType Yes", { flatness } },
            { "m_byDirectionFeature; m_directionFeatureType Yes", { directed } },
            { "m_byDirectionFeature; m_byIndicator; m_indicatorType No", { plain } },
            { "m_byStatistical; m_statisticalType Yes", { position } },
            { "m_byTangentPlane; m_tangentPlaneType Yes", { flatness } },
            { "m_byFreeState; m_freeStateType Yes", { directed } },
            { "m_byCircleU; m_circleUType Yes", { flatness } },
            { "m_byCircleU; m_circleUType Yes;" + circleUValue + "0.05", {} },
            { "m_byCircleU; m_circleUType Yes;" + circleUValue + "0.04", { flatness } },
            { "m_byCircleU;" + circleUValue + "1; m_byCircleU off;" + tolerance, { position } },
            { "m_byProjected; m_projectedType No", { flatness, directed, plain } },
            { "m_byProjected; m_projectedType Yes; m_byProjectedValue; m_projectedValueType >; m_projectedValue 12.5",
                {} },
            { "m_byProjected; m_projectedType Yes; m_byProjectedValue; m_projectedValueType =; m_projectedValue 12.5",
                { position } },
            { "m_byMaximum; m_maximumTextType Contains; m_maximumText .4", { flatness } },
            { "m_datumToggle; m_datumText A", { position } },
            { "m_datumToggle; m_datumText B; m_datumMCMToggle; m_datumMCMType None", { flatness } },
            { "m_datumExtendedTextToggle; m_datumExtendedTextType Contains; m_datumExtendedText y", { flatness } },
        });
}

// A toggle counts only while the page lets it: some rows vanish with the composite style, and
// others depend on a toggle above them.
TEST_F(CriteriaPage, OfAFrameWaitsForARowThatCounts)
{
    OpenPage(SearchCriteria::Create(part, PMI_TYPE_feature_control_frame));
    Give("m_byIndicator; m_byCollectionPlane; m_frameStyleType Composite Frame");
    EXPECT_FALSE(user.IsShown("m_byIndicator") || user.IsShown("m_collectionPlaneType"));
    // The refused OK shows that neither the toggles switched on before the change of style nor the
    // modifier left on under a datum that is off counts as a row.
    Give("m_frameStyleType Single Frame; m_datumToggle; m_datumMCMToggle; m_datumToggle off");
    EXPECT_FALSE(user.Control("m_datumMCMToggle").CanTakeInput());
    EXPECT_FALSE(user.Okay());
    // With the indicator set to No there is no plane left to ask for, so the collection plane
    // cannot be switched on.
    Give("m_byIndicator; m_indicatorType No");
    EXPECT_FALSE(user.Control("m_byCollectionPlane").CanTakeInput());
}

// The same letter field means different things under different standards, and a row has to find
// the meaning, not the field.
TEST_F(CriteriaPage, EachRowOfASurfaceFinishFindsTheTextThatMeansIt)
{
    // Here a1 is the roughness and c the cutoff; in the ISO symbol below, the same 3.2 and 0.8 are
    // the upper text and the waviness.
    auto* ansi = MakeFinish(SMSP_ATT_SURFACE_FINISH_ANSI,
        "m_a1 3.2; m_b Ground; m_c 0.8; m_d <&8>; m_e 2; m_f1 Rz 25; m_toleranceType Equal Bilateral; m_tolerance 0.3");
    // The two literals join to "m_lowerTolerance -0.2", so the blank at the end of the first one
    // is needed to part control and value.
    auto* iso = MakeFinish(SMSP_ATT_SURFACE_FINISH_ISO_1992,
        "m_a1 3.2; m_a2 1.6; m_c 0.8; m_d X; m_f1 2.5; m_toleranceType Bilateral; m_tolerance 0.3; m_lowerTolerance "
        "-0.2");
    // f1 holds Rz 25 as in the ANSI symbol, but has to be found as the tertiary roughness here and
    // as the secondary one there.
    auto* eskd = MakeFinish(SMSP_ATT_SURFACE_FINISH_ESKD, "m_a1 6.3; m_b Rz 12; m_c Milled; m_f1 Rz 25");
    ExpectFound(PMI_TYPE_surface_finish,
        {
            { "m_bySurfaceFinishType; m_surfaceFinishType Required, Modifier", { ansi, iso, eskd } },
            { "m_bySurfaceFinishType; m_surfaceFinishType Prohibited, Modifier", {} },
            { "m_byUpperText; m_upperTextType Equals; m_upperTextText 3.2", { iso } },
            { "m_byLowerText; m_lowerTextType Equals; m_lowerTextText 1.6", { iso } },
            { "m_byWavinessText; m_wavinessTextType Equals; m_wavinessText 0.8", { iso } },
            { "m_byCutoff; m_cutoffType Equals; m_cutoffText 0.8", { ansi } },
            { "m_byLaySymbol; m_laySymbolType Equals; m_laySymbolText <&8>", { ansi } },
            { "m_byMachining; m_machiningType Equals; m_machiningText 2", { ansi } },
            { "m_byProductionProcess; m_productionProcessType Contains; m_productionProcessText d", { ansi, eskd } },
            { "m_byRoughness; m_roughnessType Equals; m_roughnessText 3.2", { ansi } },
            { "m_bySecondaryRoughness; m_secondaryRoughnessType Equals; m_secondaryRoughnessText Rz 25", { ansi } },
            { "m_byTertiaryRoughness; m_tertiaryRoughnessType Equals; m_tertiaryRoughnessText Rz 25", { eskd } },
            { "m_byMachiningToleranceType; m_machiningToleranceType Bilateral Tolerance", { iso } },
            { "m_byTolerance; m_toleranceType =; m_toleranceValue 0.3", { ansi } },
            { "m_byUpperTolerance; m_upperToleranceType =; m_upperToleranceValue 0.3", { iso } },
            { "m_byLowerTolerance; m_lowerToleranceType <; m_lowerToleranceValue 0", { iso } },
        });
}

TEST_F(CriteriaPage, OfADimensionReplacesAFitThatItsStandardLacks)
{
    // Set before the page opens, because the deviation that the page starts with is checked under
    // this standard.
    Annot::GetRoot(part)->fitStandard = Annot::GlobalPreference::FitStandard::ansi;
    OpenPage(SearchCriteria::Create(part, PMI_TYPE_dimension));
    EXPECT_EQ(user.Control<UICOMP_string>("m_deviation").ask_value(), "zc");
    // JS is given first and accepted; Js must then end as JS again, and the grade 01 as 18.
    Give("m_byDeviation; m_deviation JS; m_deviation Js; m_byGrade; m_grade 01");
    EXPECT_EQ(user.Control<UICOMP_string>("m_deviation").ask_value(), "JS");
    EXPECT_EQ(user.Control<UICOMP_string>("m_grade").ask_value(), "18");
    // The builder has to hold the replacement as well, or the page would show one deviation and
    // the criterion would be given another.
    EXPECT_EQ(user.AskDialog()->ask_builder()->GetProperty("Deviation").GetString(), "JS");
}

// Another criterion is confirmed in between, so the values of the last page used would show if the
// first criterion did not bring its own.
TEST_F(CriteriaPage, ReopensWithItsOwnValuesWhichACancelKeeps)
{
    ANNOT_annotation* note = MakeNote("DEBURR");
    SearchCriteria* first = Confirm(PMI_TYPE_note, "m_byText; m_textType Contains; m_text BURR");
    OpenPage(SearchCriteria::Create(part, PMI_TYPE_note));
    Give("m_byText; m_text OTHER");
    user.Okay();
    OpenPage(first);
    EXPECT_EQ(user.Control<UICOMP_string>("m_text").ask_value(), "BURR");
    // PAINT is typed but never confirmed. Apply must refuse, and after Cancel the criterion must
    // still find DEBURR by its old text BURR.
    Give("m_text PAINT");
    EXPECT_FALSE(user.Apply());
    user.Cancel();
    EXPECT_EQ(Matches(first), Annotations { note });
}

// The values of an untouched page are kept and compared with those of a page opened after a
// confirmed one. The rows switched on lie both on the page itself and inside the callout block, so
// both levels are checked.
TEST_F(CriteriaPage, StartsANewCriterionWithoutTheRowsOfTheLastOne)
{
    const auto openNew = [&] { OpenPage(SearchCriteria::Create(part, PMI_TYPE_dimension)); };
    openNew();
    const std::vector<Property::Value> first = AskShownValues();
    Give("m_byDeviation; m_deviation g; m_callout/m_byThreadSize; m_callout/m_threadSizeText M8");
    user.Okay();
    openNew();
    EXPECT_TRUE(AskShownValues() == first && AskFreeFields().empty());
    EXPECT_FALSE(user.Okay());
}

// The measurement type is given before the dimension type, so the change to Angular has to undo a
// choice already made, in the control and in the builder.
TEST_F(CriteriaPage, OfAnAngleFallsBackToAllMeasurements)
{
    OpenPage(SearchCriteria::Create(part, PMI_TYPE_dimension));
    Give("m_byDimensionType; m_measurementType Feature of Size; m_dimensionType Angular");
    EXPECT_EQ(user.Control<UICOMP_enum>("m_measurementType").ask_value(), Annot::generalMeasurement);
    EXPECT_EQ(user.AskDialog()->ask_builder()->GetProperty("MeasurementType").GetInteger(), Annot::generalMeasurement);
}

// An index of 3 picks "c", the third text, and 0, which names none, falls back to "a".
TEST_F(CriteriaPage, OfferedTextsStartAtTheDefaultWhichCountsFromOne)
{
    for (const auto& [defaultIndex, shown] : { std::pair { 0, "a" }, { 3, "c" } }) {
        OpenPage(SearchCriteria::Create(part, PMI_TYPE_note));
        const auto* page = OM::Cast<PMIUI::UICompSearchCriteriaDetail>(user.AskDialog());
        page->UpdateDialogEnumAttribute(&user.Control<UICOMP_string>("m_text"), { "a", "b", "c" }, defaultIndex);
        // The second call offers no texts at all, and what is shown must survive it.
        page->UpdateDialogEnumAttribute(&user.Control<UICOMP_string>("m_text"), {}, 1);
        EXPECT_EQ(user.Control<UICOMP_string>("m_text").ask_value(), shown);
        user.Cancel();
    }
}

}

}
