#pragma once

#include <memory>
#include <vector>

#include "host/pmi/attribute/attribute_fields.h"
#include "host/pmi/attribute/attribute_owners.h"
#include "host/pmi/attribute/attribute_value.h"
#include "host/pmi/attribute/business_modifier.h"
#include "host/pmi/pmi_object.h"

namespace Quor {

// Which system class an attribute goes back to.
enum SMSP_ATT_code_t : int {
    SMSP_ATT_CODE_none = 0,
    SMSP_ATT_CODE_string = 1,
    SMSP_ATT_CODE_integer = 2,
    SMSP_ATT_CODE_number = 3,
    SMSP_ATT_CODE_url = 4,
    SMSP_ATT_CODE_part_identification = 5,
    SMSP_ATT_CODE_enterprise_identification = 6,
    SMSP_ATT_CODE_process_specification = 7,
    SMSP_ATT_CODE_material_specification = 8,
    SMSP_ATT_CODE_general_note = 9,
    SMSP_ATT_CODE_specific_note = 10,
    SMSP_ATT_CODE_balloon_note = 11,
    SMSP_ATT_CODE_surface_finish = 12,
    SMSP_ATT_CODE_coordinate_note = 13,
    SMSP_ATT_CODE_locator_designator = 14,
    SMSP_ATT_CODE_proprietary_information = 15,
    SMSP_ATT_CODE_government_security = 16,
    SMSP_ATT_CODE_export_control = 17,
    SMSP_ATT_CODE_user_defined = 18,
};

// Their kinds of PMI.
constexpr PMI_type_t PMI_TYPE_string { 13 };
constexpr PMI_type_t PMI_TYPE_integer { 14 };
constexpr PMI_type_t PMI_TYPE_number { 15 };
constexpr PMI_type_t PMI_TYPE_url { 16 };
constexpr PMI_type_t PMI_TYPE_user_defined { 17 };
constexpr PMI_type_t PMI_TYPE_part_identification { 18 };
constexpr PMI_type_t PMI_TYPE_enterprise_identification { 19 };
constexpr PMI_type_t PMI_TYPE_process_specification { 20 };
constexpr PMI_type_t PMI_TYPE_material_specification { 21 };
constexpr PMI_type_t PMI_TYPE_general_note { 22 };
constexpr PMI_type_t PMI_TYPE_specific_note { 23 };
constexpr PMI_type_t PMI_TYPE_balloon_note { 24 };
constexpr PMI_type_t PMI_TYPE_coordinate_note { 25 };
constexpr PMI_type_t PMI_TYPE_proprietary_information { 26 };
constexpr PMI_type_t PMI_TYPE_government_security { 27 };
constexpr PMI_type_t PMI_TYPE_locator_designator { 28 };
constexpr PMI_type_t PMI_TYPE_export_control { 30 };

// Names of the system classes.
constexpr const char* kz_string_product_attribute = "kz_string_product_attribute";
constexpr const char* kz_integer_product_attribute = "kz_integer_product_attribute";
constexpr const char* kz_number_product_attribute = "kz_number_product_attribute";
constexpr const char* kz_url_product_attribute = "kz_url_product_attribute";
constexpr const char* kz_part_identification_attribute = "kz_part_identification_attribute";
constexpr const char* kz_enterprise_identification_attribute = "kz_enterprise_identification_attribute";
constexpr const char* kz_process_specification_attribute = "kz_process_specification_attribute";
constexpr const char* kz_material_specification_attribute = "kz_material_specification_attribute";
constexpr const char* kz_general_note_attribute = "kz_general_note_attribute";
constexpr const char* kz_specific_note_attribute = "kz_specific_note_attribute";
constexpr const char* kz_balloon_note_attribute = "kz_balloon_note_attribute";
constexpr const char* kz_surface_finish_attribute = "kz_surface_finish_attribute";
constexpr const char* kz_coordinate_note_attribute = "kz_coordinate_note_attribute";
constexpr const char* kz_locator_designator_attribute = "kz_locator_designator_attribute";
constexpr const char* kz_product_proprietary_info = "kz_product_proprietary_info";
constexpr const char* kz_product_government_security_info = "kz_product_government_security_info";
constexpr const char* kz_product_export_control = "kz_product_export_control";
constexpr const char* kz_user_defined_product_attribute = "%kz_user_defined_product_attribute";

// Names of the classes that are offered, in the order of their codes. Filter, flag and part narrow nothing here.
std::vector<UString> SMSP_ATT_ask_available_product_attributes(int filter, bool flag, Tag part);

// An undo may bring markings back or take them away, which a screen that shows them follows from now on.
inline void UI_PMI_PD_register_undo_for_emarking() {}

// The security markings of a part.
std::vector<Tag> SMSP_ATT_ask_emarking_attributes(Tag part);

}

namespace Quor::SMSP {

// A typed value as a new attribute has it.
struct AttributeValue {
    SMSP_VAL_data_s data;
    std::vector<UString> options {};
};

// A class of attributes: what a new one holds, who may carry it, and how it is shown.
struct AttributeClass {
    UString name;

    // The system class that a customer's class extends; a system class names itself.
    UString systemName = name;

    const int* objectClass;  // SMSP_ATT or a class below it
    SMSP_ATT_code_t code;
    PMI_type_t type;
    unsigned int ownerMask = SMSP_ATT_owner_any;
    AttributeFields fields;
    TEXT_lines_s (*show)(const AttributeFields& fields) = [](const AttributeFields& all) { return all.GetLines(); };
    std::vector<AttributeValue> values {};

    // By name, the business modifiers that it can take once each.
    std::vector<UString> modifiers = BUS_MODFR_ask_names();

    // The custom symbol that it is drawn as, "library:symbol"; empty for plain text.
    UString definingSymbol {};

    // Placement, leaders and style can't be edited afterwards.
    bool locksPlacement = false;
};

// Offers a class while it lives; static in the file of that class.
class AttributeClassRegistrant {
public:
    AttributeClassRegistrant(AttributeClass attributeClass);
    AttributeClassRegistrant(const AttributeClassRegistrant&) = delete;
    AttributeClassRegistrant& operator=(const AttributeClassRegistrant&) = delete;
    ~AttributeClassRegistrant();

private:
    std::shared_ptr<const AttributeClass> m_class;
};

// None for an unknown name.
std::shared_ptr<const AttributeClass> FindAttributeClass(const UString& name);

// Empty for an unknown name, and for a class that extends no system class.
UString GetPMISystemDfaFileNameFromUserDefinedDfaFileName(const UString& className);

}
