#include "host/blocks/placement/edit_wrench.h"

#include "host/annotation/core/annotation_object.h"
#include "host/controls/buttons_and_labels.h"
#include "host/dialog/framework.h"
#include "host/display/view_dependency.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

namespace {

// Tells the buttons of the on-screen dialogs from others that the same dialog owns.
class EditWrenchButton : public UICOMP_button {
    OM_CLASS(EditWrenchButton, UICOMP_button)
};
OM_SCHEMA(EditWrenchButton, OM::Component);

}

UICOMP_button* IEditWrenchUtil::GetEditWrenchButton() const
{
    auto& dialog = dynamic_cast<UICOMP&>(const_cast<IEditWrenchUtil&>(*this));
    for (UICOMP* child : dialog.ask_children())
        if (auto* button = OM::Cast<EditWrenchButton>(child); button && !button->AskSceneDialog())
            return button;

    auto* button = OM::NewObject<EditWrenchButton>();
    dynamic_cast<IEditWrenchService&>(dialog).RegisterEditWrenchClient(button);
    return button;
}

void IViewDependencyConfig::ConfigureUIFW(UICOMP* dialog, ANNOT_annotation* annotation)
{
    const Tag view = annotation ? ES_VDG_ask_first_view(OM_ask_object_tag(annotation)) : DSS_VIEW_ask_work_view();
    UIFW_ask_uifw()->SetView(dialog, view);
}

}
