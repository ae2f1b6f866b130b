#pragma once

namespace Quor {

class UICOMP;

// Each of them raises error 3720003 for none.

void FocusComponent(UICOMP* component);

// Gives the focus to the component that follows in the dialog.
void FocusNextComponent(UICOMP* component);

// The fixed on-screen items of the component that follows show their values again.
void RefreshNextComponentItems(UICOMP* component);

}
