#pragma once

namespace Quor {

class UICOMP;

// Attaches the edges of a component to its neighbours in the dialog; an edge without a neighbour stays as it is.
void SetDialogLayoutAttachments(
    UICOMP* component, UICOMP* top, UICOMP* left = nullptr, UICOMP* right = nullptr, UICOMP* bottom = nullptr);

}
