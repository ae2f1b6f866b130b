/*
 * Gives a dialog one attribute to work on: the one behind an edited annotation, or a draft that
 * the builder owns until the commit. Create or StartEdit sets m_attribute, and fields, texts and
 * size are then read from it. AddToPmi ties the annotation to it, and Commit releases the draft so
 * that it can outlive the builder. Without an attribute, fields, texts and size come back empty.
 */
#include "host/pmi/attribute/attribute_builder.h"

#include <algorithm>

#include "host/annotation/core/style_builder.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/pmi/tools/part_link.h"

namespace Quor::PMI {

OM_SCHEMA(PmiAttributeBuilder, OM::AbstractModelClass);

namespace {

constexpr int foreignClass = Error::Code<3330001, "The dialog cannot make an attribute of this class.">;

// Each part leaves its old owner before the new one takes it, so that it never has two.
template <class T> void Move(OM::OwnedArrayField<T>& from, OM::OwnedArrayField<T>& to)
{
    for (T* part : from.GetRange()) {
        from.Detach(0);
        to.Append(part);
    }
}

}

int PmiAttributeBuilder::Create(int classId, Tag part, Tag edited, JAX_BASE_BUILDER** builder)
{
    if (const int code = GlueBuilder::Create(classId, true, part, edited, builder))
        return code;
    // AskSystemClass is pure virtual, so the draft has to wait until the derived builder is fully
    // constructed.
    if (auto* created = static_cast<PmiAttributeBuilder*>(*builder); !edited)
        created->StartDraft(SMSP::FindAttributeClass(created->AskSystemClass()));
    return 0;
}

void PmiAttributeBuilder::StartDraft(std::shared_ptr<const SMSP::AttributeClass> attributeClass)
{
    m_attribute = SMSP_ATT::Create(GetPartOfAnnotation(), std::move(attributeClass));
    m_attribute->standsAlone = true;
    m_draft.SetNth(0, m_attribute);
}

void PmiAttributeBuilder::StartEdit() { m_attribute = AskAttributeOf(AskAnnotation()); }

void PmiAttributeBuilder::SetDfaFileName(const UString& className)
{
    // Empty during a plain edit, and again after a successful commit.
    if (m_draft.IsEmpty())
        return;
    auto attributeClass = SMSP::FindAttributeClass(className);
    // With a string draft (code 1), a customer's class of code 1 passes, while an integer class
    // (code 2) or an unknown name raises the error.
    if (!attributeClass || attributeClass->code != m_attribute->GetAttributeClass().code)
        ERROR_raise(foreignClass);
    StartDraft(std::move(attributeClass));
}

const SMSP::AttributeFields& PmiAttributeBuilder::GetFields() const
{
    static const SMSP::AttributeFields none;
    return m_attribute ? m_attribute->GetFields() : none;
}

void PmiAttributeBuilder::SetField(SMSP::FieldType type, const SMSP::FieldValue& value)
{
    // Writing back an equal value ends here, before the check whether the attribute may change.
    if (!m_attribute || m_attribute->GetFields()[type].value == value)
        return;
    KOVA::CheckMayChange(*m_attribute);
    m_attribute->SetField(type, value);
}

void PmiAttributeBuilder::RefreshAnnotation(Tag annotation) const
{
    UPDATE_log_entity_to_update(annotation);
    UPDATE_do_update_no_message();
}

TEXT_lines_s PmiAttributeBuilder::AskMissingBusinessModifiers() const
{
    if (!m_attribute)
        return {};
    TEXT_lines_s missing = m_attribute->GetAttributeClass().modifiers;
    // A class with modifiers A, B and C and an attribute that has B leave A and C.
    for (const BUS_MODFR* modifier : m_attribute->modifiers.GetRange())
        std::erase(missing, modifier->AskName());
    return missing;
}

void PmiAttributeBuilder::Outlive(SMSP_ATT& dying)
{
    if (IsDestroyed() || m_attribute != &dying)
        return;
    StartDraft(SMSP::FindAttributeClass(dying.GetAttributeClass().name));
    m_attribute->SetFields(dying.GetFields());
    // StartDraft has turned m_attribute to the new draft. Its own values go first, or they would
    // stand beside those moved over.
    m_attribute->values.SetCount(0);
    Move(dying.values, m_attribute->values);
    Move(dying.modifiers, m_attribute->modifiers);
}

int PmiAttributeBuilder::Commit()
{
    const int code = Base::Commit();
    // After a failure the draft stays with the builder; a repeated commit finds none and skips
    // this.
    if (code == 0 && !m_draft.IsEmpty()) {
        m_draft.Detach(0);
        m_attribute->standsAlone = false;
    }
    return code;
}

Annot::AnnotationKind PmiAttributeBuilder::AskKind(const Annot::GlueBuilderData& data) const
{
    return { SMSP_INST::ThisClassId, RM_annotation, data.leaders.GetLeaderList().empty() ? RM_note : RM_label };
}

std::vector<TEXT_lines_s> PmiAttributeBuilder::AskTexts() const
{
    return { m_attribute ? m_attribute->AskLines() : TEXT_lines_s() };
}

Math::Point2 PmiAttributeBuilder::AskSize() const
{
    return m_attribute ? m_attribute->AskSize(*m_Style) : Math::Point2();
}

void PmiAttributeBuilder::AddToPmi(ANNOT_annotation& annotation)
{
    if (!m_attribute->requirementNumber)
        m_attribute->AddToPart(GetPartOfAnnotation());
    m_attribute->AddDisplayInstance(annotation);
}

}
