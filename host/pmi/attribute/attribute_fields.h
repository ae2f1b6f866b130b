#pragma once

#include <functional>
#include <variant>
#include <vector>

#include "host/object_model/managed_members.h"
#include "host/system/text.h"
#include "host/system/ustring.h"

namespace Quor {

// The fields of attributes. Each class of attributes has a few of them.
enum PMI_PMIATTR__value_type_t : int {
    PMI_PMIATTR_none = 0,
    PMI_PMIATTR_string = 1,
    PMI_PMIATTR_integer = 2,
    PMI_PMIATTR_number = 3,
    PMI_PMIATTR_title = 5,
    PMI_PMIATTR_url = 6,

    PMI_PMIATTR_company_name = 8,
    PMI_PMIATTR_company_address = 9,
    PMI_PMIATTR_division = 10,
    PMI_PMIATTR_cage_code = 11,

    PMI_PMIATTR_category = 12,
    PMI_PMIATTR_identifier = 13,
    PMI_PMIATTR_revision = 14,
    PMI_PMIATTR_balloon_text = 15,
    PMI_PMIATTR_scale = 16,
    PMI_PMIATTR_text = 17,

    PMI_PMIATTR_part_identifier = 18,
    PMI_PMIATTR_part_revision = 19,
    PMI_PMIATTR_item_name = 20,
    PMI_PMIATTR_item_name_modifier = 21,
    PMI_PMIATTR_descriptive_modifier = 22,

    PMI_PMIATTR_material_name = 23,  // This and the next two are filters
    PMI_PMIATTR_material_type = 24,
    PMI_PMIATTR_material_category = 25,
    PMI_PMIATTR_material_list = 26,  // The material chosen from it
    PMI_PMIATTR_material_revision = 29,
    PMI_PMIATTR_material_nomenclature = 30,
    PMI_PMIATTR_material_open_field = 31,

    PMI_PMIATTR_process_identifier = 32,
    PMI_PMIATTR_process_revision = 33,
    PMI_PMIATTR_process_nomenclature = 34,
    PMI_PMIATTR_process_open_field = 35,

    PMI_PMIATTR_finish_standard = 36,
    PMI_PMIATTR_finish_symbol_type = 37,
    PMI_PMIATTR_finish_a1 = 39,
    PMI_PMIATTR_finish_a2 = 40,
    PMI_PMIATTR_finish_b = 41,
    PMI_PMIATTR_finish_c = 42,
    PMI_PMIATTR_finish_d = 43,
    PMI_PMIATTR_finish_e = 44,
    PMI_PMIATTR_finish_f1 = 46,
    PMI_PMIATTR_finish_f2 = 47,
    PMI_PMIATTR_finish_tolerance_type = 48,
    PMI_PMIATTR_finish_upper_tolerance = 49,
    PMI_PMIATTR_finish_lower_tolerance = 50,
    PMI_PMIATTR_finish_angle = 51,
    PMI_PMIATTR_finish_single_roughness = 54,
    PMI_PMIATTR_finish_invert_symbol = 55,

    PMI_PMIATTR_locator_type = 62,
    PMI_PMIATTR_locator_letter = 63,
    PMI_PMIATTR_coordinate_plane = 64,
    PMI_PMIATTR_hot_spot_text = 66,
    PMI_PMIATTR_subscript = 67,
    PMI_PMIATTR_punch_direction = 68,
    PMI_PMIATTR_pin_direction = 69,
    PMI_PMIATTR_normal_direction = 70,
    PMI_PMIATTR_hot_spot = 71,

    PMI_PMIATTR_include_x = 72,  // Each of these three is followed by Y, Z, I, J, K, Level and Label
    PMI_PMIATTR_prefix_x = 80,
    PMI_PMIATTR_suffix_x = 88,
    PMI_PMIATTR_decimal_places = 96,
    PMI_PMIATTR_tracking_point = 97,
    PMI_PMIATTR_tracking_csys = 98,

    PMI_PMIATTR_last = 100,  // Other libraries number their own fields from there on
};

}

namespace Quor::SMSP {

using FieldType = PMI_PMIATTR__value_type_t;
using FieldValue = std::variant<UString, TEXT_lines_s, bool, int, double, Tag>;

struct AttributeField {
    FieldType type;
    FieldValue value = UString();

    // Of a text; without a value it starts with the first one.
    std::vector<UString> options {};
    bool takesOtherTexts = false;

    // Another field dictates the value.
    bool isLocked = false;

    bool operator==(const AttributeField&) const = default;
};

// What an attribute holds, and what its builder holds for it: fields by their type, some of which follow others.
class AttributeFields {
public:
    // Brings up to date what follows from the field; asked with PMI_PMIATTR_none for the start.
    using Rule = void (*)(AttributeFields& fields, FieldType changed);

    AttributeFields() = default;
    explicit AttributeFields(std::vector<AttributeField> fields, Rule rule = nullptr);

    // A field that the class lacks is empty.
    const AttributeField& operator[](FieldType type) const;

    // Empty or 0 when the field holds something else.
    template <class T = UString> T Get(FieldType type) const
    {
        const T* value = std::get_if<T>(&(*this)[type].value);
        return value ? *value : T();
    }

    // Of the chosen option, from 1; 0 for none.
    int GetPosition(FieldType type) const;

    // A locked field keeps its value, and so does a fixed choice for a text that is none of its options.
    void Set(FieldType type, FieldValue value);

    // For rules

    // The position of the choice stays if there are enough of the new options, else it becomes the first.
    void SetOptions(FieldType type, std::vector<UString> options);

    void Fill(FieldType type, FieldValue value, bool locks);

    // The texts and numbers, in the order of the fields; empty ones have no line.
    TEXT_lines_s GetLines() const;

    // The objects that fields hold.
    std::vector<Tag> GetObjects() const;

    bool operator==(const AttributeFields&) const = default;

private:
    AttributeField* Find(FieldType type);

    std::vector<AttributeField> m_fields;
    Rule m_rule = nullptr;
};

// As an annotation shows a value: nothing of an empty text, a switch or an object.
TEXT_lines_s AskLinesOf(const FieldValue& value);

}

namespace Quor::OM {

template <> struct HeldObjects<SMSP::AttributeFields> {
    static constexpr bool any = true;
    static void Visit(const SMSP::AttributeFields& fields, const std::function<void(Tag, bool)>& visitor)
    {
        for (const Tag object : fields.GetObjects())
            visitor(object, false);
    }
};

}
