/*
 * Joins a small dialog to the text builder: init gets a builder for the edited object or for a new
 * text, hands it to the base and then creates the controls from it. The PMI dialog overrides just
 * the making of the builder.
 */
#include "tests/support/text_dialog.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/controls/multiline_text_field.h"
#include "host/object_model/schema.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

void TextDialog::init(OM::MethodicObject* object)
{
    Base::init(object);
    Annot::TextBuilder* builder = MakeBuilder(OM_ask_object_tag(object));
    SetBuilder(builder);
    create_tree(builder, object != nullptr);
}

Annot::TextBuilder* TextDialog::MakeBuilder(Tag edited) { return Headless::OpenText(edited); }

Annot::TextBuilder* PmiTextDialog::MakeBuilder(Tag edited) { return Headless::OpenText(edited, true); }

void TextDialog::set_default_configuration()
{
    Base::set_default_configuration();
    set_title("Text");
}

OM_SCHEMA(TextDialog, OM::Dialog, OM_ATTRIBUTE(0, m_text), OM_ATTRIBUTE(1, m_origin), OM_ATTRIBUTE(2, m_leader),
    OM_ATTRIBUTE(3, m_style));
// The numbers start at 0 again, for the one control that this class adds.
OM_SCHEMA(PmiTextDialog, OM::Dialog, OM_ATTRIBUTE(0, m_associatedObjects));

}
