#include "session/player.h"

#include <limits>

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/annotation_report.h"
#include "host/controls/buttons_and_labels.h"
#include "host/controls/choice_field.h"
#include "host/controls/component_list.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/selection.h"
#include "host/controls/toggles.h"
#include "host/dialog/component_tree.h"
#include "host/display/views.h"
#include "host/drawing/sheets.h"
#include "host/geometry/shapes.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/system/localisation.h"
#include "session/report.h"

namespace Quor::Session {

namespace {

void Expect(bool done, const char* otherwise)
{
    if (!done)
        throw LineError(otherwise);
}

void Switch(UICOMP_toggle& toggle, const std::string& state)
{
    Expect(state == "on" || state == "off", "on or off");
    Expect(toggle.user_switch(state == "on"), "a toggle that can be switched");
}

void Choose(UICOMP_enum& choice, const std::string& title)
{
    for (int i = 0; i < choice.ask_num_items(); i++)
        if (System::L10N::WithoutPrefix(choice.ask_item_title(i)) == title)
            return Expect(choice.user_choose(i), "an entry that can be chosen");
    throw LineError("the title of an entry instead of \"" + title + '"');
}

void Enter(UICOMP_typed_field* field, const std::string& text)
{
    Expect(field && field->user_type(text) && field->user_enter(), "a text that the field takes");
}

// In a field of one line the first key does that by itself.
void Overwrite(UICOMP_widget& field, const std::string& text)
{
    if (auto* lines = OM::Cast<UICOMP_multiline_string>(&field))
        lines->SetSelection(0, std::numeric_limits<int>::max());
    Enter(OM::Cast<UICOMP_typed_field>(&field), text);
}

}

Player::Player()
{
    Headless::CreatePart("part");
    Headless::CreateView();
}

Tag Player::FindObject(const std::string& name) const
{
    if (const std::vector<ANNOT_annotation*> all = Headless::AskAnnotations(); name == "annotation" && !all.empty())
        return all.back()->GetTag();
    const auto found = m_objects.find(name);
    if (found == m_objects.end())
        throw LineError("the name of an object instead of \"" + name + '"');
    return found->second;
}

template <class Control> Control& Player::FindControl(Line& line, const char* kind) const
{
    const std::string place = line.TakeWord("the place of a control");
    auto* control = m_user.Find<Control>(place.c_str());
    if (!control)
        throw LineError("the place of a " + std::string(kind) + " instead of \"" + place + '"');
    return *control;
}

// Each action takes its words from the line and does one thing that a user does.
struct Actions {
    static void MakeLine(Player& player, Line& line)
    {
        const std::string name = line.TakeWord("a name");
        const Math::Point3 start = line.TakePoint("a start point");
        player.m_objects[name] = Headless::CreateLine(start, line.TakePoint("an end point"));
    }

    static void MakeCircle(Player& player, Line& line)
    {
        const std::string name = line.TakeWord("a name");
        const Math::Point3 centre = line.TakePoint("a centre");
        player.m_objects[name] = Headless::CreateArc(centre, line.TakeLength("a radius"));
    }

    static void MakeBox(Player& player, Line& line)
    {
        const std::string name = line.TakeWord("a name");
        const Math::Point3 corner = line.TakePoint("a corner");
        const Math::Point3 size = line.TakePoint("three lengths");
        player.m_objects[name] = Headless::CreateBox(corner, Math::ToVector(size));
    }

    static void MakeSheet(Player& player, Line& line)
    {
        const std::string name = line.TakeWord("a name");
        const double length = line.TakeLength("a length");
        const double height = line.TakeLength("a height");
        player.m_objects[name] = Drawing::AddSheet(CONTEXT_ask_work_part(), name, PART_millimetres, height, length);
    }

    static void Open(Player& player, Line& line)
    {
        const std::string className = line.TakeWord("the class of a dialog");
        const Tag edited = line.HasMore() ? player.FindObject(line.TakeWord("an object")) : NULL_TAG;
        Expect(IsDialogClass(OM::AskClassId(className.c_str())), "the class of a dialog");
        Expect(player.m_user.Open(className.c_str(), OM::TagToTypedPointer<OM::MethodicObject>(edited)),
            "a dialog that can be opened");
    }

    static void Set(Player& player, Line& line)
    {
        auto& control = player.FindControl<UICOMP_widget>(line, "field, toggle or choice");
        const std::string value = line.TakeRest("a value");
        if (auto* toggle = OM::Cast<UICOMP_toggle>(&control))
            Switch(*toggle, value);
        else if (auto* choice = OM::Cast<UICOMP_enum>(&control))
            Choose(*choice, value);
        else
            Overwrite(control, value);
    }

    static void Type(Player& player, Line& line)
    {
        auto& field = player.FindControl<UICOMP_typed_field>(line, "field");
        Enter(&field, line.TakeRest("a text"));
    }

    static void Press(Player& player, Line& line)
    {
        Expect(player.FindControl<UICOMP_button>(line, "button").user_press(), "a button that can be pressed");
    }

    static void Select(Player& player, Line& line)
    {
        auto& list = player.FindControl<UICOMP_list>(line, "list");
        Expect(list.user_select(static_cast<int>(line.TakeNumber("a row, from 1")) - 1), "a row of the list");
    }

    static void Pick(Player& player, Line& line)
    {
        auto& selection = player.FindControl<UICOMP_selection>(line, "selection");
        SEL_selected_object_s pick;
        pick.object = player.FindObject(line.TakeWord("an object"));
        if (line.HasMore())
            pick.point = line.TakePoint("a point");
        Expect(selection.user_pick(pick), "an object that the selection accepts");
    }

    static void Place(Player& player, Line& line)
    {
        auto* location = player.m_user.Find<UICOMP_selection>("m_origin/m_origin");
        Expect(location, "a dialog that places an annotation");
        SEL_selected_object_s pick;
        pick.point = line.TakePoint("a point");
        Expect(location->user_pick(pick), "a place that the dialog accepts");
    }

    static void Apply(Player& player, Line&) { Expect(player.m_user.Apply(), "a dialog that can be applied"); }
    static void Okay(Player& player, Line&) { Expect(player.m_user.Okay(), "a dialog that can be confirmed"); }

    static void Cancel(Player& player, Line&)
    {
        Expect(player.m_user.AskDialog(), "an open dialog");
        player.m_user.Cancel();
    }

    static void Undo(Player& player, Line&)
    {
        Expect(player.m_user.AskDialog(), "an open dialog");
        player.m_user.Undo();
    }

    static void Show(Player&, Line&) { PrintDialog(); }
};

namespace {

struct Action {
    const char* name;
    const char* words;
    const char* meaning;
    void (*play)(Player& player, Line& line);
};

constexpr Action actions[] = {
    { "line", "NAME X Y Z  X Y Z", "makes a line in the part", Actions::MakeLine },
    { "circle", "NAME X Y Z  RADIUS", "makes a circle around a centre", Actions::MakeCircle },
    { "box", "NAME X Y Z  DX DY DZ", "makes a body with faces and edges", Actions::MakeBox },
    { "sheet", "NAME LENGTH HEIGHT", "makes a drawing sheet and shows it", Actions::MakeSheet },
    { "open", "CLASS [OBJECT]", "opens a dialog, on an object to edit it; the newest annotation is called annotation",
        Actions::Open },
    { "set", "CONTROL VALUE", "gives a field a new text or number, a toggle on or off, a choice a title",
        Actions::Set },
    { "type", "CONTROL TEXT", "types at the cursor of a field and enters it", Actions::Type },
    { "press", "CONTROL", "presses a button", Actions::Press },
    { "select", "CONTROL ROW", "selects a row of a list", Actions::Select },
    { "pick", "CONTROL OBJECT [X Y Z]", "picks an object for a selection", Actions::Pick },
    { "place", "X Y Z", "puts the annotation there", Actions::Place },
    { "apply", "", "applies the dialog, which stays open", Actions::Apply },
    { "okay", "", "applies and closes it", Actions::Okay },
    { "cancel", "", "closes it and takes back what it did", Actions::Cancel },
    { "undo", "", "takes back the last action in the dialog", Actions::Undo },
    { "show", "", "prints the dialog as it stands", Actions::Show },
};

}

void Player::Play(Line line)
{
    if (line.IsEmpty())
        return;
    const std::string name = line.TakeWord("an action");
    for (const Action& action : actions)
        if (name == action.name) {
            action.play(*this, line);
            line.End();
            return;
        }
    throw LineError("an action instead of \"" + name + '"');
}

std::string Player::DescribeActions()
{
    std::string text;
    for (const Action& action : actions) {
        const std::string call = std::string(action.name) + ' ' + action.words;
        text += "  " + call + std::string(std::max<int>(1, 32 - static_cast<int>(call.size())), ' ') + action.meaning
            + '\n';
    }
    return text;
}

}
