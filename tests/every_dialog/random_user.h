#pragma once

#include <functional>
#include <random>
#include <vector>

#include "host/dialog/scripted_user.h"
#include "host/math/points_and_matrices.h"

namespace Quor::Tests {

// Does what comes to mind with the current dialog and the objects that the parts hold when he comes.
class RandomUser : public ScriptedUser {
public:
    explicit RandomUser(unsigned int seed);

    // One action, which the dialog may refuse; answers what it was.
    std::string Act();

    int Number(std::size_t count) { return count ? static_cast<int>(m_random() % count) : 0; }
    template <class Range> auto OneOf(const Range& range) { return range[Number(std::size(range))]; }
    Math::Point3 Point() { return { 10.0 * Number(20), 10.0 * Number(20), 0 }; }
    Tag Object() { return OneOf(m_objects); }

private:
    UICOMP& ChooseControl();
    std::string Use(UICOMP& control);
    std::string ChooseFromMenu();
    std::string UseHandle();
    void UseInputBox();
    void PressAKeyOf(UICOMP& component);

    std::mt19937 m_random;
    std::vector<Tag> m_objects;
};

// What the random user does to a class of controls: a static in any file of this folder. Of those that fit a control,
// he takes one.
class MoveBase {
public:
    static const std::vector<const MoveBase*>& AskAll() { return All(); }

    bool Fits(const UICOMP& control) const { return control.IsOfClass(m_classId); }
    void Make(RandomUser& user, UICOMP& control) const { m_make(user, control); }

protected:
    MoveBase(const int& classId, std::function<void(RandomUser&, UICOMP&)> make)
        : m_classId(classId), m_make(std::move(make))
    {
        All().push_back(this);
    }

private:
    static std::vector<const MoveBase*>& All();

    const int& m_classId;
    std::function<void(RandomUser&, UICOMP&)> m_make;
};

template <class Control> class Move : MoveBase {
public:
    explicit Move(void (*make)(RandomUser& user, Control& control))
        : MoveBase(Control::ThisClassId,
            [=](RandomUser& user, UICOMP& control) { make(user, static_cast<Control&>(control)); })
    {}
};

}
