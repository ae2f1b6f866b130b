#include "host/pmi/tools/suppression.h"

#include "host/annotation/core/glue_builder.h"
#include "host/annotation/dimension/ordinates.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/automation/interface_registry.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/tools/part_link.h"
#include "host/selection/preselection.h"

namespace Quor::PMI {

OM_SCHEMA(SuppressPMIBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    "OrvoOpen.Annotations.PmiManager", "CreateSuppressPMIBuilder", &SuppressPMIBuilder::Create);

// The pieces of a symbol go with it.
bool IsOutOfSight(Tag object)
{
    const Tag symbol = Annot::CustomSymbolUtil::IsMemberOfSymbol(object);
    return SuppressPmiUtils::IsPmiSuppressed(symbol ? symbol : object);
}

[[maybe_unused]] const bool s_viewsAsk = (VIEW_set_suppression_test(IsOutOfSight), true);

// Makes expressions under names that the part doesn't have yet.
class ExpressionMaker {
public:
    explicit ExpressionMaker(Tag part) : m_part(part)
    {
        for (const EXP_expression* expression : OM::AskObjectsOfPart<EXP_expression>(part))
            m_names.insert(expression->GetUserName().utf8_str());
    }

    EXP_expression* Make(bool suppresses)
    {
        std::string name;
        do
            name = "pmi_shown_" + std::to_string(++m_number);
        while (m_names.contains(name));
        return EXP_expression::Create(m_part, name, !suppresses);
    }

private:
    Tag m_part;
    std::unordered_set<std::string> m_names;
    int m_number = 0;
};

}

int SuppressPMIBuilder::Create(Tag part, Tag, JAX_BASE_BUILDER** builder)
{
    auto* created = OM::NewObject<SuppressPMIBuilder>();
    created->SetOwningPart(part);
    std::vector<Tag> selected = SEL_ask_preselection();
    std::erase_if(selected, [](Tag object) { return !SuppressPmiUtils::CanShowMB3Suppress(object); });
    created->m_SelectPMIObjects->SetObjects(selected);
    *builder = created;
    return 0;
}

int SuppressPMIBuilder::Commit()
{
    if (m_SuppressionMethod == selectedExpression && !m_expression)
        return Annot::inputIsMissing;
    std::set<Tag> chosen;
    for (const Tag object : m_SelectPMIObjects->GetObjects())
        chosen.insert(PMI_ask_owner(object));
    chosen.erase(NULL_TAG);

    ExpressionMaker expressions(ask_owning_part());
    EXP_expression* common = m_SuppressionMethod == selectedExpression ? m_expression.Get() : nullptr;
    if (m_SuppressionMethod == sharedExpression && !chosen.empty())
        common = expressions.Make(true);
    for (const Tag tag : chosen) {
        PmiObject* pmi = PmiObject::Find(tag);
        if (m_SuppressionMethod == none || m_SuppressionMethod == manual)
            pmi->suppressed = m_SuppressionMethod == manual;
        pmi->SetSuppressingExpression(
            m_SuppressionMethod == expressionForEach ? expressions.Make(pmi->suppressed) : common);
    }
    return UPDATE_do_update_no_message();
}

}

namespace Quor::PMI::SuppressPmiUtils {

// A linked copy goes with its source, an ordinate dimension with its origin.
bool IsPmiSuppressed(Tag pmi)
{
    const PmiObject* asked = PmiObject::Find(pmi);
    if (!asked)
        return false;
    const PmiObject& source = KOVA::AskSource(*asked);
    if (source.suppressed)
        return true;
    const Tag origin = DIM_ORD_ask_origin_of_ordinate(OM_ask_object_tag(GetAnnotation(source.GetTag())));
    return origin && IsPmiSuppressed(origin);
}

bool IsControlledByExpression(Tag pmi)
{
    const PmiObject* asked = PmiObject::Find(pmi);
    return asked && asked->GetSuppressingExpression();
}

ANNOT_annotation* GetAnnotation(Tag pmi)
{
    if (auto* instance = OM::TagToTypedPointer<ANNOT_annotation>(pmi))
        return instance;
    const PmiObject* asked = PmiObject::Find(pmi);
    return asked && !asked->displayInstances.IsEmpty() ? asked->displayInstances.GetNth(0) : nullptr;
}

bool CanShowMB3Suppress(Tag object) { return PMI_is_pmi(object) && PMI_can_be_changed(object); }

}
