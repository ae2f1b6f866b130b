#include "annotation/note/AnnotUI_UICompDraftingNote.h"
#include "host/object_model/schema.h"

namespace Sibling {

// The note dialog under another title.
class StampDialog : public Quor::AnnotUI::UICompDraftingNote {
    OM_CLASS(StampDialog, Quor::AnnotUI::UICompDraftingNote)
public:
    void set_default_configuration() override
    {
        Base::set_default_configuration();
        set_title("Stamp");
    }
};

OM_SCHEMA(StampDialog, Quor::OM::Dialog);

}
