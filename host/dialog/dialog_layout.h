#pragma once

#include <array>

#include "host/object_model/object_tags.h"

namespace Quor {

class UICOMP;

// Attachments of a component's edges: recorded and readable, nothing is computed.
class UIFW_dialog_layout {
public:
    enum Edge {
        top,
        left,
        right,
        bottom,
    };

    // Below the neighbour; an owner or the dialog means its edge, none means no neighbour.
    void set_top_attachment(UICOMP* neighbour, int offset = 0) { Attach(top, neighbour, offset); }
    void set_left_attachment(UICOMP* neighbour, int offset = 0) { Attach(left, neighbour, offset); }
    void set_right_attachment(UICOMP* neighbour, int offset = 0) { Attach(right, neighbour, offset); }
    void set_bottom_attachment(UICOMP* neighbour, int offset = 0) { Attach(bottom, neighbour, offset); }
    UICOMP* AskAttachment(Edge edge) const;

    // What only a screen would show: the component as high as another one, or in the middle of its row.
    void SetHeightReference(UICOMP*) {}
    void SetCentered(bool) {}

private:
    struct Attachment {
        Tag neighbour = NULL_TAG;
        int offset = 0;
    };

    void Attach(Edge edge, UICOMP* neighbour, int offset);

    std::array<Attachment, 4> m_attachments;
};

}
