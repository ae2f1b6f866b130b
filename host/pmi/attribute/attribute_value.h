#pragma once

#include "host/automation/builder_base.h"
#include "host/pmi/attribute/attribute_fields.h"

namespace Quor::PMI {
class PmiAttributeBuilder;
}

namespace Quor {

enum SMSP_VAL_kind_t : int {
    SMSP_VAL_KIND_string = 0,
    SMSP_VAL_KIND_list = 1,
    SMSP_VAL_KIND_integer = 2,
    SMSP_VAL_KIND_number = 3,
    SMSP_VAL_KIND_url = 4,
    SMSP_VAL_KIND_multiple_string = 5,
};

// What a typed value holds; its kind says which of the members counts.
struct SMSP_VAL_data_s {
    SMSP_VAL_kind_t kind = SMSP_VAL_KIND_string;
    UString title {};
    UString text {};
    int integer = 0;  // Of a list the position of the chosen option, from 1
    double real = 0;
    TEXT_lines_s lines {};

    bool operator==(const SMSP_VAL_data_s&) const = default;
};

// One of the typed values that an attribute has beside its fields.
class SMSP_VAL : public OM::TaggedObject {
    OM_CLASS(SMSP_VAL, OM::TaggedObject)
public:
    static SMSP_VAL* Create(Tag part, const SMSP_VAL_data_s& data, const std::vector<UString>& options);

    // For a copy.
    virtual void TakeContentOf(const SMSP_VAL& source) { m_data = source.m_data; }

    const SMSP_VAL_data_s& AskData() const { return m_data; }
    void SetData(const SMSP_VAL_data_s& data) { m_data = data; }
    const UString& AskTitle() const { return m_data->title; }

    // As the annotation shows it, behind its title; nothing of an empty text.
    TEXT_lines_s AskLines() const;

protected:
    virtual SMSP::FieldValue AskContent() const;

private:
    OM::Field<SMSP_VAL_data_s> m_data { this };
};

// A value that is chosen from options.
class SMSP_VAL_list : public SMSP_VAL {
    OM_CLASS(SMSP_VAL_list, SMSP_VAL)
public:
    // Empty while the position is that of no option.
    UString AskChosenOption() const;

    void TakeContentOf(const SMSP_VAL& source) override;

    OM::Field<std::vector<UString>> options { this };

protected:
    SMSP::FieldValue AskContent() const override { return AskChosenOption(); }
};

}

namespace Quor::PMI {

// Edits one value of an attribute; the property of the value's kind counts.
class PmiAttributeValueBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(PmiAttributeValueBuilder, JAX_BASE_BUILDER)
public:
    VALUE(UString, StringValue);
    VALUE(UString, ListValue);
    VALUE(int, IntegerValue);
    VALUE(double, NumberValue);
    VALUE(UString, UrlValue);
    VALUE(TEXT_lines_s, MultipleStringValue);

    // The builder starts from what the value holds.
    void SetValueObject(Tag value);
    SMSP_VAL* AskValueObject() const { return OM::Cast<SMSP_VAL>(AskObject()); }

    // Its attribute joins the next update after each commit.
    void SetParentBuilder(PmiAttributeBuilder* builder);
    PmiAttributeBuilder* GetParentBuilder() const;

    // Writes what was changed in the builder. A text that is none of its options leaves a list as it is.
    int Commit() override;

private:
    OM::Field<SMSP_VAL_data_s> m_start { this };
    OM::TagField m_parentBuilder { this };
};

}
