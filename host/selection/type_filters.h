#pragma once

#include <string>
#include <vector>

#include "host/object_model/objects.h"

namespace Quor {

struct KZUI_selection_s;

// A kind of object: type, subtype and form, -1 for any. Form 0 is any too; 1, 20 and 36 of solids stand for every edge,
// face and body.
struct SEL_filter_triple_s {
    int type;
    int subtype;
    int detail;
};

using SEL_filter_function = int (*)(Tag object, int type, int subtype, void* data, KZUI_selection_s* selection);

// What a selection lets through by type, before the components judge the object. A fresh filter accepts everything; the
// first kind that is enabled turns it into a list. The last rule that fits an object decides.
struct SEL_filter_s {
    struct Rule {
        SEL_filter_triple_s kind;
        bool enable;
    };
    std::vector<Rule> rules;
    bool acceptsOthers = true;
    SEL_filter_function function = nullptr;
    void* functionData = nullptr;
};

// Enables or disables kinds of objects; without triples nothing changes.
void SEL_enable_filter_triples(SEL_filter_s* filter, const std::vector<SEL_filter_triple_s>& triples, bool enable);

// Lets nothing through until types are enabled again.
void SEL_disable_all_types(SEL_filter_s* filter);

void SEL_enable_all_faces(SEL_filter_s* filter, bool withFacets);

// Every curve and edge.
void SEL_enable_all_wires_and_edges(SEL_filter_s* filter, bool withFacets);

// Facet faces, edges and bodies, beside what is enabled.
void SEL_enable_all_faceted_types(SEL_filter_s* filter);
void SEL_enable_faceted_body_types(SEL_filter_s* filter);  // The bodies alone

void SEL_enable_rm_types(SEL_filter_s* filter, const std::vector<int>& types);

// Groups of kinds. Bodies narrow solids that are enabled as a whole to themselves.
enum SEL_group_t : int {
    SEL_points = 13,
    SEL_edges = 38,
    SEL_faces = 39,
    SEL_annotations = 40,
    SEL_bodies = 71,
    SEL_curves = 94,
};
void SEL_enable_rm_subtypes(SEL_filter_s* filter, const std::vector<int>& codes);

// Types outside the model that an annotation's origin service lists; their kind is 2.
void SEL_enable_nonrm_types(SEL_filter_s* filter, const std::vector<int>& types, int kind, bool enable);

// Whether the facets of member views can be selected; a preference, off at start.
bool DMV_facet_ask_load_DMV_facet_rep_solid_on_selection();

// Asked for each candidate that the types let through, also for deselections; 0 refuses.
void SEL_set_filter_function(SEL_filter_s* filter, SEL_filter_function function, void* data);

}

namespace Quor::SEL {

// Names of kinds: "Orvo_FE_FACET_FACE", "Orvo_FE_FACET_EDGE", "Orvo_FE_FACET_SOLID_BODY",
// "Orvo_FE_ANNOTATION_ALL", "Orvo_FE_DIMENSION_ALL", "Orvo_FE_DIM_BY_PARTS" (chain and baseline sets).
class FilterList {
public:
    FilterList() = default;

    // One name serves as a list.
    FilterList(const char* name) { AddFilter(name); }

    // An unknown name is kept and matches nothing.
    void AddFilter(const char* name) { m_names.emplace_back(name); }

    const std::vector<std::string>& Names() const { return m_names; }

private:
    std::vector<std::string> m_names;
};

// Applies named kinds to the filter of a selection.
class FilterManager {
public:
    // Adds to what is enabled; a fresh filter still accepts everything.
    static void EnableInFilter(const FilterList& names, SEL_filter_s* filter);
    static void DisableInFilter(const FilterList& names, SEL_filter_s* filter);
};

}

namespace Quor::Headless {

// Whether types and filter function let the object through; a pick asks this before the components.
bool Accepts(const SEL_filter_s* filter, Tag object, KZUI_selection_s* selection = nullptr);

}
