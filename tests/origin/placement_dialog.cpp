#include "tests/origin/placement_dialog.h"

#include "host/object_model/schema.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

void PlacementDialog::init(OM::MethodicObject* object)
{
    Base::init(object);
    Annot::TextBuilder* builder = Headless::OpenText(OM_ask_object_tag(object));
    if (!object)
        builder->SetText({ "TEXT" });
    SetBuilder(builder);
    create_tree(builder, object != nullptr);
}

void PlacementDialog::dialog_post_constructor(DLG_cb_data_s*)
{
    auto* builder = static_cast<Annot::TextBuilder*>(ask_builder());
    Tag annotation = OM_ask_object_tag(builder->AskObject());
    if (!annotation) {
        annotation = builder->CreateObject(builder->GetGlueBuilderData());
        builder->SetPreviewObjectTag(annotation);
    }
    m_origin->SetPreviewObject(annotation);
    m_origin->CommandPostConstructor();
}

OM::UpdateResult PlacementDialog::update()
{
    if (m_reference->HasChanged())
        referenceChanges++;
    if (!m_origin->HasChanged())
        return OM::UpdateResult::tellOwner;
    reasons.push_back(m_origin->GetUpdateReason());
    if (reasons.back() == UICompOrigin::AUTO_PLACEMENT_CHANGED)
        m_origin->DoAutoPlacement();
    return OM::UpdateResult::tellOwner;
}

OM_SCHEMA(PlacementDialog, OM::Component, OM_ATTRIBUTE(0, m_origin), OM_ATTRIBUTE(1, m_reference));

}
