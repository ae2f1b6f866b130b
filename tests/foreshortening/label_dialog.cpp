#include "tests/foreshortening/label_dialog.h"

#include "host/annotation/core/annotation_object.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(LabelDialog, OM::Component, OM_ATTRIBUTE(0, m_foreshorteningSymbol));

void AddLeader(Annot::TextBuilder& builder, const Math::Point3& end, ANN_LEADER_type_t type)
{
    Annot::LeaderDefinition definition;
    definition.SetLeaderType(type);
    definition.SetTerminatorPoint(end);
    auto* leader = OM::NewObject<Annot::LeaderData>();
    leader->SetLeaderDefinition(definition);
    builder.GetLeader()->GetLeaders()->Append(leader);
}

void LabelDialog::init(OM::MethodicObject* object)
{
    Base::init(object);
    Annot::TextBuilder* builder = Headless::OpenText(OM_ask_object_tag(object));
    SetBuilder(builder);
    create_tree(builder, true);
}

OM::UpdateResult LabelDialog::update()
{
    UpdatePreview();
    return OM::UpdateResult(1);
}

void LabelDialog::UpdatePreview()
{
    GetText()->EditObjectProtected(GetText()->GetGlueBuilderData(), GetText()->AskObject()->GetTag());
    if (!m_foreshorteningSymbol->ask_event())
        m_foreshorteningSymbol->CreateHandles();
}

}
