// Parts, their views and drawings, and the settings of the site.

#include "host/part/parts.h"

#include "host/drawing/sheets.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"
#include "host/system/settings.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Defines the words that make and arrange parts, components, model views, sheets and drawing
// views, switch the work part or work view, and change settings. The lambdas read a Line from left
// to right; existing objects come from the Player by name, and TakeObjectOfClass also checks their
// class. WorkIn is shared by "part" and "work-in", so both change the context in the same way.
// Several words act on the current work part, so what they do depends on the last switch.
template <class T> Tag TakeObjectOfClass(const Player& player, Line& line, const char* expected)
{
    const Tag object = player.TakeObject(line, expected);
    // The typed pointer serves only as a test: it is null for an object of another class. Callers
    // get the tag.
    Expect(OM::TagToTypedPointer<T>(object), expected);
    return object;
}

// On a component where its assembly shows it.
void WorkIn(Tag partOrComponent)
{
    // A component becomes the work occurrence and the displayed part stays, while a part becomes
    // the displayed part itself. Design in context is set in both cases, so that going back to a
    // part switches it off again.
    const bool isComponent = OCC_is_part_occurrence(partOrComponent);
    if (isComponent)
        CONTEXT_set_work_occ(partOrComponent);
    else
        PART_set_displayed_part(partOrComponent);
    PMI::IPMIDesignInContextManager::SetDesignInContext(isComponent);
}

// Nothing is created here: the tag of the existing object is returned, and the new name goes with
// it.
const ObjectWord s_name({ "name", "NAME OBJECT", "gives an object a name: name title annotation" },
    [](Player& player, Line& line) { return player.TakeObject(line); });

const ObjectWord s_part({ "part", "NAME [inches]", "makes a further part, in millimetres or inches, and works in it" },
    [](Player&, Line& line) {
        // NAME has been read before the lambda runs. It must be fetched before the next read,
        // which would replace the last word.
        const std::string name = line.GetLastWord();
        const Tag part = Headless::CreatePart(name, line.TakeIf("inches") ? PART_inches : PART_millimetres);
        // CreateView is told no part and so depends on the current one. The new part must be in
        // work by then.
        WorkIn(part);
        Headless::CreateView();
        return part;
    });

const ObjectWord s_component(
    { "component", "NAME PART X Y Z [DX DY DZ DEGREES]", "shows another part in this one, turned and moved there" },
    [](Player& player, Line& line) {
        const Tag part = TakeObjectOfClass<PART_part>(player, line, "a part");
        const Math::Point3 place = line.TakePoint("a place");
        Math::Matrix4 map;
        // The rotation is optional. Without it the map keeps the state in which Matrix4 constructs
        // it, and only the place is set.
        if (line.HasNumber()) {
            const Math::Vector3 axis = line.TakeDirection("an axis");
            // The angle is passed on in degrees, as typed, without the conversion that the arcs
            // need.
            MTX4_rotation({}, axis, line.TakeNumber("an angle"), map);
        }
        // Elements 3, 7 and 11 are the last column of a matrix stored by rows, which holds the
        // shift. They are set after the rotation, which fills the map and could overwrite them. A
        // place of 10 20 30 gives m[3] = 10, m[7] = 20 and m[11] = 30.
        map.m[3] = place.x;
        map.m[7] = place.y;
        map.m[11] = place.z;
        const Tag component = Headless::AddComponent(CONTEXT_ask_work_part(), part, map);
        // A null tag means that the component would make the assembly contain itself.
        Expect(component, "a part that neither is nor contains the work part");
        return component;
    });

const ObjectWord s_view(
    { "view", "NAME DX DY DZ", "makes a model view that looks against a direction" }, [](Player&, Line& line) {
        // Fetched first, because reading the direction moves on from the last word.
        const std::string name = line.GetLastWord();
        return Headless::CreateView(name, Math::UprightOrientation(line.TakeDirection("a direction")));
    });

const ObjectWord s_sheet(
    { "sheet", "NAME LENGTH HEIGHT", "makes a drawing sheet, in the units of the part, and shows it" },
    [](Player&, Line& line) {
        const std::string name = line.GetLastWord();
        // The line names the length first, but AddSheet takes the height first. For "sheet A 420
        // 297" the call gets 297 and then 420.
        const double length = line.TakeLength("a length");
        const Tag part = CONTEXT_ask_work_part();
        return Drawing::AddSheet(part, name, PART_ask_units(part), line.TakeLength("a height"), length);
    });

const ObjectWord s_drawingView(
    { "drawing-view", "NAME SHEET VIEW SCALE X Y Z", "shows a model view on a sheet" }, [](Player& player, Line& line) {
        // Sheet and view are both checked for their class, so swapping them on the line is refused
        // here and not in AddMemberView.
        const Tag sheet = TakeObjectOfClass<Drawing::DrawingSheet>(player, line, "a sheet");
        const Tag view = TakeObjectOfClass<VIEW_base>(player, line, "a model view");
        const double scale = line.TakeLength("a scale");
        return Drawing::AddMemberView(sheet, view, scale, line.TakePoint("a place on the sheet"));
    });

const Word s_workIn(Word::scene, { "work-in", "PART | COMPONENT | VIEW", "makes it the work part or the work view" },
    [](Player& player, Line& line) {
        const Tag object = player.TakeObject(line);
        // Parts and components go through WorkIn; only an object that is neither is tried as a
        // view.
        if (OM::TagToTypedPointer<PART_part>(object) || OCC_is_part_occurrence(object))
            WorkIn(object);
        else if (OM::TagToTypedPointer<VIEW_base>(object))
            UI_VIEW_change_to_work_view(object);
        else
            throw Refusal("a part, a component or a view");
    });

const Word s_setting(Word::scene,
    { "setting", "KIND KEY VALUE", "sets a customer-default, a preference, an environment variable or a toggle" },
    [](Player&, Line& line) {
        using enum System::SettingKind;
        // TakeChoice yields a position in the list of words below, which picks from this array.
        // Both must keep the same order: "preference" is 1 and gives Preference.
        constexpr System::SettingKind kinds[] = { CustomerDefault, Preference, Environment, Toggle };
        const auto kind =
            kinds[line.TakeChoice("a kind", { "customer-default", "preference", "environment", "toggle" })];
        const std::string key = line.TakeWord("a key");
        // The form of the value decides the type that Set gets: on or off for a toggle, a number
        // if the value reads as one, else a text. An environment variable set to 5 is thus passed
        // as a number, not as the text 5.
        if (kind == Toggle)
            System::Settings::Set(kind, key, line.TakeOnOrOff());
        else if (line.HasNumber())
            System::Settings::Set(kind, key, line.TakeNumber("a value"));
        else
            System::Settings::Set(kind, key, line.TakeRest("a value"));
    });

}

}
