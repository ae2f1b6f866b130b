#pragma once

#include <functional>
#include <utility>

#include "host/dialog/component.h"
#include "host/system/reset.h"

namespace Quor {

// For what a dialog changes outside of its members, and leaves behind: runs when an undo in the dialog passes this
// point, but not when the user leaves the dialog.
void OnUndoInDialog(const UICOMP& dialog, std::function<void()> takeBack);

// What the user chose last, with which the next dialog starts: static LastChoice<UString> s_letter.
template <class T> class LastChoice {
public:
    const T& operator*() { return *m_value; }
    const T* operator->() { return &*m_value; }

    void Set(const UICOMP& dialog, T value)
    {
        OnUndoInDialog(
            dialog, [this, former = std::exchange(*m_value, std::move(value))]() mutable { *m_value = former; });
    }

private:
    System::SessionState<T> m_value;
};

}
