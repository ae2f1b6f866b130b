#include "host/pmi/attribute/attribute.h"

#include <algorithm>

#include "host/annotation/core/annotation_services.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/text/text_size.h"
#include "host/automation/description.h"
#include "host/geometry/shape_tests.h"
#include "host/object_model/schema.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/pmi/attribute/attribute_builder.h"

namespace Quor {

OM_SCHEMA(SMSP_INST, OM::ModelClass);
OM_SCHEMA(SMSP_ATT, OM::ModelClass);

namespace {

const Headless::Describer<SMSP_ATT> s_describer([](const SMSP_ATT& attribute, Headless::Description& text) {
    text.Show("class", attribute.GetAttributeClass().name);
    for (const BUS_MODFR* modifier : attribute.modifiers.GetRange())
        text.Show("modifier", modifier->AskTitle() + ": " + modifier->AskText());
    text.Add("fields", attribute.GetFields().GetLines());
    text.Add("preview", attribute.isPreview.Get());
});

// Objects that are there are written into: an open dialog may hold them.
template <class T> void CopyInto(OM::OwnedArrayField<T>& own, const OM::OwnedArrayField<T>& source, Tag part)
{
    for (int i = 0; i < source.GetCount(); i++) {
        const T& original = *source.GetNth(i);
        if (i == own.GetCount() || own.GetNth(i)->GetClassId() != original.GetClassId()) {
            auto* copy = static_cast<T*>(OM::ObjectFactory::CreateObject(original.GetClassId(), 1, nullptr));
            copy->SetOwningPart(part);
            own.SetNth(i, copy);
        }
        own.GetNth(i)->TakeContentOf(original);
    }
    own.SetCount(source.GetCount());
}

}

PMI_type_t SMSP_INST::GetPmiType() const
{
    const SMSP_ATT* attribute = AskAttributeOf(GetTag());
    return attribute ? attribute->GetType() : Base::GetPmiType();
}

bool SMSP_INST::HasLostAttachment() const
{
    const SMSP_ATT* attribute = AskAttributeOf(GetTag());
    return Base::HasLostAttachment() || (attribute && attribute->HasLostReference());
}

SMSP_ATT* SMSP_ATT::Create(Tag part, std::shared_ptr<const SMSP::AttributeClass> attributeClass)
{
    auto* attribute = static_cast<SMSP_ATT*>(OM::ObjectFactory::CreateObject(*attributeClass->objectClass, 1, nullptr));
    if (!attribute)
        ERROR_raise(Error::internal, STR_format("The class of %s is not registered", attributeClass->name.utf8_str()));
    attribute->SetOwningPart(part);
    attribute->m_fields = attributeClass->fields;
    for (const SMSP::AttributeValue& value : attributeClass->values)
        attribute->values.Append(SMSP_VAL::Create(part, value.data, value.options));
    attribute->m_class = std::move(attributeClass);
    return attribute;
}

void SMSP_ATT::SetFields(const SMSP::AttributeFields& fields)
{
    if (fields == GetFields())
        return;
    const std::vector<Tag> followed = GetFields().GetObjects();
    for (const Tag object : fields.GetObjects())
        if (auto* entity = OM::TagToTypedPointer<RM_entity>(object); entity && !std::ranges::count(followed, object))
            Follow(*entity);
    m_fields = fields;
    UPDATE_log_entity_to_update(GetTag());
}

void SMSP_ATT::SetField(SMSP::FieldType field, const SMSP::FieldValue& value)
{
    SMSP::AttributeFields fields = GetFields();
    fields.Set(field, value);
    SetFields(fields);
}

TEXT_lines_s SMSP_ATT::AskLines() const
{
    TEXT_lines_s lines = GetAttributeClass().show(GetFields());
    for (const SMSP_VAL* value : values.GetRange())
        std::ranges::move(value->AskLines(), std::back_inserter(lines));
    return lines;
}

Math::Point2 SMSP_ATT::AskSize(const Annot::StyleBuilder& style) const
{
    const Math::Point2 size = Annot::MeasureText(AskLines(), style);
    const double scale = GetFields().Get<double>(PMI_PMIATTR_scale);
    return scale > 0 ? Math::Point2 { size.x * scale, size.y * scale } : size;
}

void SMSP_ATT::cascade_destroy()
{
    if (!OM::UndoLog::IsGoingBack())
        for (Annot::GlueBuilder* builder : Annot::GlueBuilder::AskAll())
            if (auto* ofAttribute = OM::Cast<PMI::PmiAttributeBuilder>(builder))
                ofAttribute->Outlive(*this);
    Base::cascade_destroy();
}

const ANNOT_annotation* SMSP_ATT::GetFirstInstance() const
{
    return displayInstances.IsEmpty() ? nullptr : displayInstances.GetNth(0);
}

Tag SMSP_ATT::AskFirstLeaderObject() const
{
    const ANNOT_annotation* annotation = GetFirstInstance();
    if (!annotation || annotation->GetNumLeaders() == 0)
        return NULL_TAG;
    std::vector<Tag> geometry;
    Annot::Utils::ExtractGeomFromObjects(
        annotation->GetTag(), { annotation->GetLeaderDefinition(0).GetTerminatorObject() }, geometry);
    return geometry.empty() ? NULL_TAG : geometry.front();
}

Tag SMSP_ATT::AskOwnerFor(Tag object) const
{
    const Tag candidate = object ? object : AskFirstLeaderObject();
    if (AcceptsOwner(candidate))
        return candidate;
    const Tag body = ES_solid_ask_parent_body(candidate);
    return AcceptsOwner(body) ? body : NULL_TAG;
}

void SMSP_ATT::TakeContentOf(const PmiObject& source)
{
    const auto& other = static_cast<const SMSP_ATT&>(source);
    m_class = other.m_class.Get();
    SetFields(other.GetFields());
    CopyInto(values, other.values, GetOwningPart());
    CopyInto(modifiers, other.modifiers, GetOwningPart());
}

void SMSP_ATT::Recompute()
{
    for (ANNOT_annotation* instance : displayInstances.GetRange())
        ShowIn(*instance);
    Base::Recompute();
}

void SMSP_ATT::ShowIn(ANNOT_annotation& instance) const
{
    std::vector<TEXT_lines_s> texts { AskLines() };
    if (texts == instance.GetTexts())
        return;
    Annot::GlueBuilderData data = instance.GetData();
    auto* style = OM::NewObject<Annot::StyleBuilder>();
    style->SetAnnotationPreferences(*data.style);
    data.size = AskSize(*style);
    OM_delete_object(style);
    data.texts = std::make_shared<std::vector<TEXT_lines_s>>(std::move(texts));
    instance.SetData(data);
    UPDATE_log_entity_to_update(instance.GetTag());
}

}
