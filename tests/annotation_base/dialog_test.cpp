/*
 * Makes PMI texts and reads annotations back without a dialog, so that tests have something to
 * compare a dialog's work with, and registers the schemas of two test dialogs. The helpers that
 * open a builder delete it before they return, and what they return does not depend on it.
 */
#include "tests/annotation_base/dialog_test.h"

#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/style_builder.h"
#include "host/dialog/command.h"
#include "host/object_model/schema.h"
#include "host/pmi/pmi_object.h"

namespace Quor::Tests {

void OneClickDialog::init(OM::MethodicObject* object)
{
    Base::init(object);
    ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
}

OM_SCHEMA(OneClickDialog, OM::Component);
OM_SCHEMA(ValidatingDialog, OM::Component);

TEXT_lines_s TextOf(const ANNOT_annotation& annotation)
{
    Annot::TextBuilder* builder = Headless::OpenText(annotation.GetTag());
    const TEXT_lines_s text = builder->GetText();
    // The text has been copied by now, so it outlives the builder.
    OM_delete_object(builder);
    return text;
}

std::vector<Tag> ObjectsOf(const ANNOT_annotation& annotation)
{
    PMI_associated_objects_s record;
    PMI_ask_associated_objects(annotation.GetTag(), record);
    return record.objects;
}

ANNOT_annotation* CreatePmi(const std::vector<Tag>& objects, const Math::Point3& origin, double angle)
{
    Annot::TextBuilder* builder = Headless::OpenText(NULL_TAG, true);
    builder->SetText({ "FLAT" });
    builder->GetOrigin()->SetOriginPoint(origin);
    builder->GetStyle()->SetLetteringAngle(angle);
    builder->GetAssociatedObjects()->GetOrvoobjects()->SetObjects(objects);
    builder->Commit();
    // The annotation is asked for after the commit and before the builder is deleted.
    auto* annotation = static_cast<ANNOT_annotation*>(builder->AskObject());
    OM_delete_object(builder);
    return annotation;
}

}
