// Notes that stand on each other, as users put them there, move them about and take them away.

#include <random>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "host/automation/description.h"
#include "host/display/view_dependency.h"
#include "host/drawing/drawing_maps.h"
#include "host/drawing/sheets.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/pmi/pmi_object.h"
#include "tests/support/annotation_test.h"
#include "tests/support/near.h"

namespace Quor::Tests {

using Math::Point3;

namespace {

constexpr const char *draftingNote = "Quor::AnnotUI::UICompDraftingNote", *pmiNote = "Quor::PMIUI::UICompPmiNote";

const ANNOT_annotation& At(Tag note) { return *OM::TagToTypedPointer<ANNOT_annotation>(note); }

// From the upper left corner of its text.
Point3 GoTo(const ANNOT_annotation& note, double right, double down)
{
    Point3 place = note.GetBoxCorner();
    ANNOT_translate_point(place, right, -down, 0, note.GetOrientation(), note.GetScale());
    return place;
}

// A base with its two rows, the nearest first. What the user does to it, done to lists.
struct Stack {
    Tag base = NULL_TAG;
    std::vector<Tag> above, below;

    // From the lowest to the highest, or the other way round.
    std::vector<Tag> List(bool upwards) const
    {
        std::vector<Tag> all(below.rbegin(), below.rend());
        all.push_back(base);
        all.insert(all.end(), above.begin(), above.end());
        if (!upwards)
            std::ranges::reverse(all);
        return all;
    }

    std::vector<Tag>* FindRow(Tag note)
    {
        for (std::vector<Tag>* row : { &above, &below })
            if (std::ranges::find(*row, note) != row->end())
                return row;
        return nullptr;
    }
};

class Stacks {
public:
    Stack& Of(Tag note)
    {
        return *std::ranges::find_if(m_all, [=](Stack& stack) { return stack.base == note || stack.FindRow(note); });
    }

    void Add(Tag note) { m_all.push_back({ note, {}, {} }); }

    void PutOn(Tag note, Tag target, bool isUpperHalf)
    {
        if (Of(note).base == note && &Of(note) == &Of(target))
            return;  // All of it moves
        Stack put { note, {}, {} };
        if (Of(note).base == note) {
            put = Of(note);
            std::erase_if(m_all, [=](const Stack& stack) { return stack.base == note; });
        } else {
            std::erase(*Of(note).FindRow(note), note);
        }
        Stack& stack = Of(target);
        std::vector<Tag>* row = stack.FindRow(target);
        const bool isAbove = row ? row == &stack.above : isUpperHalf;
        auto place = row ? std::ranges::find(*row, target) + (isUpperHalf == isAbove) : std::vector<Tag>::iterator();
        if (!row) {
            row = isAbove ? &stack.above : &stack.below;
            place = row->end();
        }
        const std::vector<Tag> joining = put.List(isAbove);
        row->insert(place, joining.begin(), joining.end());
    }

    void TakeAway(Tag note)
    {
        if (std::vector<Tag>* row = Of(note).FindRow(note)) {
            std::erase(*row, note);
            Add(note);
        }
    }

    void Delete(Tag note)
    {
        TakeAway(note);
        Stack& stack = Of(note);
        std::vector<Tag>& row = stack.above.empty() ? stack.below : stack.above;
        if (row.empty()) {
            std::erase_if(m_all, [=](const Stack& other) { return other.base == note; });
            return;
        }
        stack.base = row.front();
        row.erase(row.begin());
    }

    // What stands on a note that goes to another view stays behind, each row as a stack of its own. Answers what stands
    // alone now.
    std::vector<Tag> ChangeView(Tag note)
    {
        Stack left { note, {}, {} };
        if (Stack& stack = Of(note); std::vector<Tag>* row = stack.FindRow(note)) {
            const auto place = std::ranges::find(*row, note);
            (row == &stack.above ? left.above : left.below).assign(place + 1, row->end());
            row->erase(place, row->end());
            Add(note);
        } else {
            std::swap(left, stack);
        }
        std::vector<Tag> bases { note };
        for (const bool isAbove : { true, false }) {
            const std::vector<Tag>& row = isAbove ? left.above : left.below;
            if (row.empty())
                continue;
            Stack own { row.front(), {}, {} };
            (isAbove ? own.above : own.below).assign(row.begin() + 1, row.end());
            m_all.push_back(own);
            bases.push_back(own.base);
        }
        return bases;
    }

    const std::vector<Stack>& GetAll() const { return m_all; }

private:
    std::vector<Stack> m_all;
};

struct Place {
    const char* name;
    const char* dialog;
    bool isInOneView;  // One member view of a sheet
    int seed;
};

void PrintTo(const Place& place, std::ostream* stream) { *stream << place.name << place.seed; }

class RandomStacks : public ::testing::TestWithParam<Place> {
protected:
    RandomStacks()
    {
        if (IsPmi())
            m_views.push_back(Headless::CreateView("Tilted", Math::UprightOrientation({ 1, -2, 1 })));
        else
            m_views = { Drawing::AddMemberView(sheet, view, 0.5, { 100, 50, 0 }), sheet };
    }

    bool IsPmi() const { return std::string(GetParam().dialog) == pmiNote; }

    int Roll(std::size_t count) { return static_cast<int>(m_random() % count); }

    Tag Choose()
    {
        std::vector<Tag> shown;
        for (const Stack& stack : stacks.GetAll())
            std::ranges::copy_if(stack.List(true), std::back_inserter(shown), IsShown);
        return shown.empty() ? NULL_TAG : shown[Roll(shown.size())];
    }

    static bool IsShown(Tag note)
    {
        const auto* pmi = PMI::PmiObject::Find(note);
        return !pmi || !pmi->suppressed;
    }

    Point3 ChooseFreePlace()
    {
        m_freePlaces++;
        return { 1000.0 + m_freePlaces % 50 * 100, 1000.0 + m_freePlaces / 50 * 200, 0 };
    }

    static Point3 PlaceOn(Tag note, bool isUpperHalf)
    {
        const ANNOT_annotation& text = At(note);
        return GoTo(text, text.GetBoxWidth() / 2, text.GetBoxHeight() * (isUpperHalf ? 0.2 : 0.8));
    }

    std::string ChooseText()
    {
        std::string text = "A";
        for (int lines = Roll(3); lines > 0; lines--)
            text += "\nB";
        return text;
    }

    // That of a target on a drawing; in the model, that where the user works.
    Tag FindView(Tag target) const { return IsPmi() ? NULL_TAG : ES_VDG_ask_first_view(target); }

    // What lies in a member view only aligns to what the same view shows.
    bool MayJoin(Tag note, Tag target) const
    {
        return IsPmi() || FindView(note) == sheet || FindView(note) == FindView(target);
    }

    Tag Write(const Point3& place, Tag onto = NULL_TAG)
    {
        user.Open(GetParam().dialog);
        user.Enter(noteText, ChooseText().c_str());
        if (!onto && GetParam().isInOneView)
            user.Pick("m_origin/m_annotationView", m_views.front());
        user.MoveCursor(place, FindView(onto));
        const Tag note = OM_ask_object_tag(static_cast<AnnotUI::UICompGlue*>(user.AskDialog())->GetAnnotation());
        user.Pick(location, { .object = onto, .view = FindView(onto), .point = place });
        user.Cancel();
        stacks.Add(note);
        return note;
    }

    void Drag(Tag note, const Point3& to, Tag onto = NULL_TAG)
    {
        user.Open(GetParam().dialog, OM::TagToTypedPointer<OM::MethodicObject>(note));
        user.Focus(&user.Control(location));
        user.Pick(location, { .object = note, .point = At(note).GetOrigin() }, KZUI_drag_start);
        user.MoveCursor(to, FindView(onto));
        user.Pick(location, { .object = onto, .view = FindView(onto), .point = to }, KZUI_drag_end);
        user.Okay();
    }

    // The corners of all notes on the sheet but that of one.
    std::vector<Point3> FindCorners(Tag without) const
    {
        std::vector<Point3> places;
        for (const ANNOT_annotation* note : OM::AskObjectsOfPart<ANNOT_annotation>(part))
            if (note->GetTag() != without)
                places.push_back(
                    MAP_model_point_to_drawing_view(ES_VDG_ask_first_view(note->GetTag()), note->GetBoxCorner()));
        return places;
    }

    void ChangeView(Tag note)
    {
        const std::vector<Point3> places = FindCorners(note);
        user.Open(GetParam().dialog, OM::TagToTypedPointer<OM::MethodicObject>(note));
        user.Pick("m_origin/m_annotationView", m_views[ES_VDG_ask_first_view(note) == m_views.front()]);
        user.Okay();
        for (std::size_t i = 0; i < places.size(); i++)
            Math::ExpectNear(FindCorners(note)[i], places[i]);
        for (const Tag base : stacks.ChangeView(note))
            Drag(base, ChooseFreePlace());  // So that they don't cover each other when they grow
    }

    void Act()
    {
        if (IsPmi())
            UI_VIEW_change_to_work_view(m_views[Roll(2)]);
        const Tag note = Choose(), target = Choose();
        const bool isUpperHalf = Roll(2);
        const int action = note ? Roll(8) : 0;
        log += STR_format("\n%d: %u %s %u", action, note, isUpperHalf ? "above" : "below", target);
        if (action == 0) {
            Write(ChooseFreePlace());
        } else if (action <= 2) {
            stacks.PutOn(Write(PlaceOn(target, isUpperHalf), target), target, isUpperHalf);
        } else if (action <= 4 && note != target && MayJoin(note, target)) {
            Drag(note, PlaceOn(target, isUpperHalf), target);
            stacks.PutOn(note, target, isUpperHalf);
        } else if (action == 5) {
            Drag(note, ChooseFreePlace());
            stacks.TakeAway(note);
        } else if (action == 6 && Roll(2)) {
            UPDATE_log_entity_to_delete(note);
            UPDATE_do_update_no_message();
            stacks.Delete(note);
        } else if (action == 6 && !At(note).IsRetained()) {
            user.Open(GetParam().dialog, OM::TagToTypedPointer<OM::MethodicObject>(note));
            user.Enter(noteText, ChooseText().c_str());
            user.Okay();
        } else if (action == 7 && !IsPmi()) {
            const Tag moved = isUpperHalf ? stacks.Of(note).base : note;
            if (!At(moved).IsRetained())
                ChangeView(moved);
        } else if (action == 7) {
            user.Open("Quor::PMIUI::UICompSuppressPMI");
            user.Pick("m_selectPMIObjects", note);
            user.Okay();
        }
    }

    void Check() const
    {
        for (const Stack& stack : stacks.GetAll())
            for (const bool isAbove : { true, false }) {
                Tag last = stack.base;
                for (const Tag note : isAbove ? stack.above : stack.below) {
                    if (!IsShown(note))
                        continue;
                    const double gap = At(note).GetCharacterSize() / 2;
                    const double down = isAbove ? -At(note).GetBoxHeight() - gap : At(last).GetBoxHeight() + gap;
                    Math::ExpectNear(At(note).GetBoxCorner(), GoTo(At(last), 0, down));
                    EXPECT_EQ(At(note).GetOrientation(), At(last).GetOrientation()) << note;
                    last = note;
                }
            }
    }

    const Tag part = Headless::CreatePart("plate"), view = Headless::CreateView();
    const Tag sheet = IsPmi() ? NULL_TAG : Drawing::AddSheet(part, "Sheet 1", PART_millimetres, 297, 420);
    ScriptedUser user;
    Stacks stacks;
    std::string log;

private:
    std::vector<Tag> m_views { view };
    int m_freePlaces = 0;
    std::mt19937 m_random { static_cast<unsigned>(GetParam().seed) };
};

}

TEST_P(RandomStacks, KeepTheirOrderWithoutGaps)
{
    for (int step = 0; step < 40 && !HasFailure(); step++) {
        const Stacks before = stacks;
        const std::string described = Headless::DescribeParts();
        const int mark = OM::UndoLog::SetMark("Step", UNDO_visible);
        Act();
        Check();
        if (Roll(4) == 0 && !HasFailure()) {
            log += " undone";
            OM::UndoLog::UndoToMark(mark);
            stacks = before;
            EXPECT_EQ(Headless::DescribeParts(), described);
            Check();
        }
    }
    EXPECT_FALSE(HasFailure()) << log;
}

std::vector<Place> ListPlaces()
{
    std::vector<Place> places;
    const char* count = std::getenv("STACKS");
    for (int seed = 1; seed <= (count ? std::atoi(count) : 6); seed++) {
        places.push_back({ "Sheet", draftingNote, false, seed });
        places.push_back({ "MemberView", draftingNote, true, seed });
        places.push_back({ "Model", pmiNote, false, seed });
    }
    return places;
}

INSTANTIATE_TEST_SUITE_P(Seeds, RandomStacks, ::testing::ValuesIn(ListPlaces()),
    [](const auto& info) { return info.param.name + std::to_string(info.param.seed); });

}
