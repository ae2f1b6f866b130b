/*
 * Translates an owner mask into selection filter kinds through one table, and tests an object
 * against a filter built from them. Both questions thus agree on what a mask allows, and a new
 * kind of owner needs a row here besides its bit.
 */
#include "host/pmi/attribute/attribute_owners.h"

#include "host/part/entity_records.h"

namespace Quor {

namespace {

// A bit may have several rows: centerline stands for four kinds of annotation.
constexpr struct {
    SMSP_ATT_owner_t bit;
    SEL_filter_triple_s kind;
} owners[] {
    { SMSP_ATT_owner_edge, { RM_solid, RM_any, RM_any_edge } },
    { SMSP_ATT_owner_face, { RM_solid, RM_any, RM_any_face } },
    { SMSP_ATT_owner_body, { RM_solid, RM_any, RM_any_body } },
    { SMSP_ATT_owner_line, { RM_line, RM_any, RM_any } },
    { SMSP_ATT_owner_point, { RM_point, RM_any, RM_any } },
    { SMSP_ATT_owner_arc, { RM_arc, RM_any, RM_any } },
    { SMSP_ATT_owner_conic, { RM_conic, RM_any, RM_any } },
    { SMSP_ATT_owner_spline, { RM_spline, RM_any, RM_any } },
    { SMSP_ATT_owner_component, { RM_component, RM_any, RM_any } },
    { SMSP_ATT_owner_csys, { RM_csys, RM_any, RM_any } },
    { SMSP_ATT_owner_datum_plane, { RM_datum_plane, RM_any, RM_any } },
    { SMSP_ATT_owner_datum_axis, { RM_datum_axis, RM_any, RM_any } },
    { SMSP_ATT_owner_region, { RM_region, RM_any, RM_any } },
    { SMSP_ATT_owner_centerline, { RM_annotation, RM_center_mark, RM_any } },
    { SMSP_ATT_owner_centerline, { RM_annotation, RM_axis_centerline, RM_any } },
    { SMSP_ATT_owner_centerline, { RM_annotation, RM_full_bolt_circle, RM_any } },
    { SMSP_ATT_owner_centerline, { RM_annotation, RM_partial_bolt_circle, RM_any } },
};

}

std::vector<SEL_filter_triple_s> SMSP_ATT_ask_owner_kinds(unsigned int mask)
{
    std::vector<SEL_filter_triple_s> kinds;
    // The any bit is joined to each row's bit, so a mask of 0x1000 matches every row, while 0x3
    // yields edges and faces alone.
    for (const auto& [bit, kind] : owners)
        if (mask & (bit | SMSP_ATT_owner_any))
            kinds.push_back(kind);
    return kinds;
}

bool SMSP_ATT_is_owner_kind(unsigned int mask, Tag object)
{
    SEL_filter_s filter;
    // Everything is off first, so that only the kinds of the mask get through; a mask of 0 lets
    // none through.
    SEL_disable_all_types(&filter);
    SEL_enable_filter_triples(&filter, SMSP_ATT_ask_owner_kinds(mask), true);
    // A tag without an object is turned down before the filter sees it.
    return TAG_ask_pointer_of_tag(object) && Headless::Accepts(&filter, object);
}

}
