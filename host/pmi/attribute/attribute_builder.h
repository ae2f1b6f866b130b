#pragma once

#include "host/annotation/core/glue_builder.h"
#include "host/automation/interface_registry.h"
#include "host/pmi/attribute/attribute.h"

namespace Quor::PMI {

// Makes and edits an attribute with its annotation. Its properties are the fields of that attribute. A new one is there
// from the start, as a draft that goes with the builder unless it is committed.
//
// A kind of attribute derives from it, names its system class and declares its fields. A builder that was not made for
// PMI has no attribute.
class PmiAttributeBuilder : public Annot::GlueBuilder {
    OM_CLASS(PmiAttributeBuilder, Annot::GlueBuilder)
public:
    SMSP_ATT* AskAttribute() const { return m_attribute; }

    // The edited annotation or the preview, 0 while there is none.
    Tag AskAnnotation() const { return AskObject() ? AskObject()->GetTag() : GetPreviewObjectTag(); }

    // The new attribute starts afresh as one of this class, which must go back to the builder's system class. An edited
    // attribute keeps its class.
    void SetDfaFileName(const UString& className);

    // The typed values, in their order.
    int GetNumValues() const { return m_attribute ? m_attribute->values.GetCount() : 0; }
    SMSP_VAL* GetValue(int index) const { return m_attribute->values.GetNth(index); }

    // What the builder itself holds for a field, into the attribute of the annotation; base: nothing.
    virtual void WriteValueType(PMI_PMIATTR__value_type_t, Tag /*annotation*/) const {}

    // Lets the annotation show what was written.
    void RefreshAnnotation(Tag annotation) const;

    // Those of the attribute's class that it does not have yet.
    TEXT_lines_s AskMissingBusinessModifiers() const;

    // Others have deleted an attribute. When it is the builder's own one, the commit makes it again.
    void Outlive(SMSP_ATT& dying);

    int Commit() override;

    // Placement, leaders and style are not being edited.
    OM::Field<bool> editObjectFlag { this };

    // Behind CreateAttributeBuilder.
    static int Create(int classId, Tag part, Tag edited, JAX_BASE_BUILDER** builder);

protected:
    virtual const char* AskSystemClass() const = 0;

    // In the constructor: the property to which a dialog's member of that name is bound.
    template <PMI_PMIATTR__value_type_t type, class T = UString> void DeclareField(const char* name)
    {
        DeclareProperty<&PmiAttributeBuilder::GetField<type, T>, &PmiAttributeBuilder::SetField<type, T>>(name);
    }

    // Those of the attribute.
    const SMSP::AttributeFields& GetFields() const;
    void SetField(SMSP::FieldType type, const SMSP::FieldValue& value);

    Annot::AnnotationKind AskKind(const Annot::GlueBuilderData& data) const override;
    std::vector<TEXT_lines_s> AskTexts() const override;
    Math::Point2 AskSize() const override;
    void StartEdit() override;
    void AddToPmi(ANNOT_annotation& annotation) override;

private:
    template <PMI_PMIATTR__value_type_t type, class T> T GetField() const
    {
        if constexpr (std::is_same_v<T, Tag>)
            return OM_ask_object_tag(TAG_ask_pointer_of_tag(GetFields().Get<Tag>(type)));
        else
            return GetFields().Get<T>(type);
    }
    template <PMI_PMIATTR__value_type_t type, class T> void SetField(const T& value) { SetField(type, value); }

    void StartDraft(std::shared_ptr<const SMSP::AttributeClass> attributeClass);

    OM::ReferenceField<SMSP_ATT> m_attribute { this };
    OM::OwnedArrayField<SMSP_ATT> m_draft { this };  // The attribute until the commit
};

// What the creators of attribute builders run.
template <class Builder> int CreateAttributeBuilder(Tag part, Tag edited, JAX_BASE_BUILDER** builder)
{
    return PmiAttributeBuilder::Create(OM::AskRegisteredClass<Builder>(), part, edited, builder);
}

}
