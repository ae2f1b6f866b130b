#pragma once

#include <random>
#include <vector>

#include "host/dialog/scripted_user.h"
#include "host/math/points_and_matrices.h"

namespace Quor {
class UICOMP_list;
class UICOMP_selection;
class UICOMP_typed_field;
}

namespace Quor::Tests {

// Does what comes to mind with the open dialog and these objects of the part.
class RandomUser : public ScriptedUser {
public:
    RandomUser(unsigned int seed, std::vector<Tag> objects) : m_random(seed), m_objects(std::move(objects)) {}

    // Some dozens of actions, of which the dialog may refuse any. Stops and answers true when one of them applied it,
    // as a placement may.
    bool Work();

    // Places the annotation, if there is one to place, and applies; whether the dialog was applied.
    bool Finish();

private:
    int Number(std::size_t count) { return static_cast<int>(m_random() % count); }
    template <class Range> auto OneOf(const Range& range) { return range[Number(std::size(range))]; }
    Math::Point3 Point() { return { 10.0 * Number(20), 10.0 * Number(20), 0 }; }

    void GiveMissingInput();
    void Act();
    UICOMP& ChooseControl();
    void Use(UICOMP& control);
    void Type(UICOMP_typed_field& field);
    void Pick(UICOMP_selection& selection);
    void ChangeRows(UICOMP_list& list);
    void ChooseFromMenu();
    void DragHandle();
    void PressAKeyOf(UICOMP& component);

    std::mt19937 m_random;
    std::vector<Tag> m_objects;
};

}
