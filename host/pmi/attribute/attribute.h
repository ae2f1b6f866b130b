#pragma once

#include <memory>

#include "host/pmi/attribute/attribute_catalogue.h"

namespace Quor::Annot {
class StyleBuilder;
}

namespace Quor {

// What all attributes tell about their kind.
struct SMSP_ATT_data_s {
    SMSP_ATT_code_t code = SMSP_ATT_CODE_none;
    UString definingSymbol {};
};

// The annotation that shows an attribute.
class SMSP_INST : public ANNOT_annotation {
    OM_CLASS(SMSP_INST, ANNOT_annotation)
public:
    PMI_type_t GetPmiType() const override;
    bool HasLostAttachment() const override;
};

// A PMI that consists of fields, typed values and business modifiers, as its class describes them. Its annotations show
// the fields and values as text.
class SMSP_ATT : public PMI::PmiObject {
    OM_CLASS(SMSP_ATT, PMI::PmiObject)
public:
    // Without an annotation yet.
    static SMSP_ATT* Create(Tag part, std::shared_ptr<const SMSP::AttributeClass> attributeClass);

    const SMSP::AttributeClass& GetAttributeClass() const { return *m_class.Get(); }
    SMSP_ATT_data_s AskData() const { return { GetAttributeClass().code, GetAttributeClass().definingSymbol }; }

    // Changes reach the annotations with the next update.
    const SMSP::AttributeFields& GetFields() const { return m_fields; }
    void SetFields(const SMSP::AttributeFields& fields);
    void SetField(SMSP::FieldType field, const SMSP::FieldValue& value);

    // What its annotations show.
    virtual TEXT_lines_s AskLines() const;

    // An object that it needs beside those of its annotation is gone.
    virtual bool HasLostReference() const { return false; }

    // How large that is in a style, at the scale that it may have.
    Math::Point2 AskSize(const Annot::StyleBuilder& style) const;

    // Who carries it

    unsigned int AskAllowedOwnerMask() const { return GetAttributeClass().ownerMask; }
    bool AcceptsOwner(Tag object) const { return SMSP_ATT_is_owner_kind(AskAllowedOwnerMask(), object); }

    // The object itself, or the body of a face or edge; 0 when neither may carry it. Asked with 0, it starts from the
    // object at which its first leader ends.
    Tag AskOwnerFor(Tag object) const;

    // True: placement, leaders and style can't be edited.
    bool AskEditObject() const { return GetAttributeClass().locksPlacement; }

    PMI_type_t GetType() const override { return GetAttributeClass().type; }
    void TakeContentOf(const PmiObject& source) override;
    void Recompute() override;
    void cascade_destroy() override;

    OM::OwnedArrayField<SMSP_VAL> values { this };
    OM::OwnedArrayField<BUS_MODFR> modifiers { this };

    // Its dialog has not been applied yet.
    OM::Field<bool> isPreview { this };

protected:
    const ANNOT_annotation* GetFirstInstance() const;

    // Lets an annotation show the present fields and values.
    virtual void ShowIn(ANNOT_annotation& instance) const;

private:
    Tag AskFirstLeaderObject() const;

    OM::Field<std::shared_ptr<const SMSP::AttributeClass>> m_class { this };
    OM::Field<SMSP::AttributeFields> m_fields { this };
};

// The attribute that an annotation shows, if it is a T.
template <class T = SMSP_ATT> T* AskAttributeOf(Tag annotation)
{
    return OM::TagToTypedPointer<T>(PMI_ask_owner(annotation));
}

}
