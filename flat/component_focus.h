#pragma once

namespace Quor {

class UICOMP;

// Gives a component the focus; none raises error 3720003.
void FocusComponent(UICOMP* component);

// Gives the focus to the component that follows in the dialog.
void FocusNextComponent(UICOMP* component);

}
