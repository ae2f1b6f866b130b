#include "host/selection/type_filters.h"

#include <algorithm>

#include "host/geometry/features.h"
#include "host/part/entity_records.h"
#include "host/system/settings.h"

namespace Quor {

namespace {

const std::vector<SEL_filter_triple_s> s_faces { { RM_solid, RM_face, RM_any_face } };
const std::vector<SEL_filter_triple_s> s_edges { { RM_solid, RM_edge, RM_any_edge } };
const std::vector<SEL_filter_triple_s> s_curves { { RM_line, RM_any, 0 }, { RM_arc, RM_any, 0 },
    { RM_conic, RM_any, 0 }, { RM_spline, RM_any, 0 } };
const std::vector<SEL_filter_triple_s> s_facetFaces { { RM_annotation, RM_facet, RM_any_face } };
const std::vector<SEL_filter_triple_s> s_facetEdges { { RM_annotation, RM_facet, RM_any_edge } };
const std::vector<SEL_filter_triple_s> s_facetBodies { { RM_annotation, RM_facet, RM_any_body } };
const std::vector<SEL_filter_triple_s> s_annotations { { RM_annotation, RM_any, 0 }, { RM_dimension, RM_any, 0 } };
constexpr int dimensionSet = 148;
const std::vector<SEL_filter_triple_s> s_dimensionSets { { dimensionSet, RM_any, 0 } };
const std::vector<SEL_filter_triple_s> s_dimensions { { RM_dimension, RM_any, 0 }, { dimensionSet, RM_any, 0 } };

constexpr const char* selectsFacets = "SelectFacetsOfMemberViews";
const System::SettingDefault s_selectsFacets(System::SettingKind::Preference, selectsFacets, false);

struct CodedKinds {
    int code;
    std::vector<SEL_filter_triple_s> kinds;
};
const CodedKinds s_groups[] {
    { SEL_points, { { RM_point, RM_any, 0 } } },
    { SEL_curves, s_curves },
    { SEL_edges, s_edges },
    { SEL_faces, s_faces },
    { SEL_annotations, s_annotations },
    { SEL_bodies, { { RM_solid, RM_body, 0 } } },
};

struct NamedKinds {
    const char* name;
    const std::vector<SEL_filter_triple_s>& kinds;
};
const NamedKinds s_named[] {
    { "Orvo_FE_FACET_FACE", s_facetFaces },
    { "Orvo_FE_FACET_EDGE", s_facetEdges },
    { "Orvo_FE_FACET_SOLID_BODY", s_facetBodies },
    { "Orvo_FE_ANNOTATION_ALL", s_annotations },
    { "Orvo_FE_DIMENSION_ALL", s_dimensions },
    { "Orvo_FE_DIM_BY_PARTS", s_dimensionSets },
};

bool FitsForm(int wanted, int form)
{
    switch (wanted) {
    case RM_any:
    case 0: return true;
    case RM_any_edge: return form >= RM_any_edge && form < RM_any_face;
    case RM_any_face: return form >= RM_any_face && form < RM_any_body;
    default: return form == wanted;
    }
}

bool Fits(const SEL_filter_triple_s& kind, const SEL_filter_triple_s& object)
{
    return (kind.type == RM_any || kind.type == object.type)
        && (kind.subtype == RM_any || kind.subtype == object.subtype) && FitsForm(kind.detail, object.detail);
}

void Add(SEL_filter_s& filter, const std::vector<SEL_filter_triple_s>& kinds, bool enable)
{
    for (const SEL_filter_triple_s& kind : kinds) {
        // Dialogs say the same again after each of their updates.
        std::erase_if(filter.rules, [&](const SEL_filter_s::Rule& rule) {
            return rule.kind.type == kind.type && rule.kind.subtype == kind.subtype && rule.kind.detail == kind.detail;
        });
        filter.rules.push_back({ kind, enable });
    }
}

void AddNamed(SEL_filter_s* filter, const SEL::FilterList& names, bool enable)
{
    for (const std::string& name : names.Names())
        for (const NamedKinds& named : s_named)
            if (filter && name == named.name)
                Add(*filter, named.kinds, enable);
}

bool AcceptsKind(const SEL_filter_s& filter, const SEL_filter_triple_s& object)
{
    const auto rule = std::find_if(filter.rules.rbegin(), filter.rules.rend(),
        [&](const auto& candidate) { return Fits(candidate.kind, object); });
    return rule == filter.rules.rend() ? filter.acceptsOthers : rule->enable;
}

}

void SEL_enable_filter_triples(SEL_filter_s* filter, const std::vector<SEL_filter_triple_s>& triples, bool enable)
{
    if (!filter || triples.empty())
        return;
    if (enable)
        filter->acceptsOthers = false;
    Add(*filter, triples, enable);
}

void SEL_disable_all_types(SEL_filter_s* filter)
{
    if (!filter)
        return;
    filter->rules.clear();
    filter->acceptsOthers = false;
}

void SEL_enable_all_faces(SEL_filter_s* filter, bool withFacets)
{
    SEL_enable_filter_triples(filter, s_faces, true);
    if (withFacets)
        SEL_enable_filter_triples(filter, s_facetFaces, true);
}

void SEL_enable_all_wires_and_edges(SEL_filter_s* filter, bool withFacets)
{
    SEL_enable_filter_triples(filter, s_curves, true);
    SEL_enable_filter_triples(filter, s_edges, true);
    if (withFacets)
        SEL_enable_filter_triples(filter, s_facetEdges, true);
}

void SEL_enable_faceted_body_types(SEL_filter_s* filter) { SEL_enable_filter_triples(filter, s_facetBodies, true); }

void SEL_enable_all_faceted_types(SEL_filter_s* filter)
{
    SEL::FilterList names;
    for (const char* name : { "Orvo_FE_FACET_FACE", "Orvo_FE_FACET_EDGE", "Orvo_FE_FACET_SOLID_BODY" })
        names.AddFilter(name);
    SEL::FilterManager::EnableInFilter(names, filter);
}

void SEL_enable_rm_types(SEL_filter_s* filter, const std::vector<int>& types)
{
    for (int type : types)
        SEL_enable_filter_triples(filter, { { type, RM_any, 0 } }, true);
}

void SEL_enable_rm_subtypes(SEL_filter_s* filter, const std::vector<int>& codes)
{
    if (std::ranges::count(codes, SEL_bodies) > 0)
        SEL_enable_filter_triples(filter, { { RM_solid, RM_any, 0 } }, false);
    for (int code : codes)
        for (const CodedKinds& group : s_groups)
            if (group.code == code)
                SEL_enable_filter_triples(filter, group.kinds, true);
}

void SEL_enable_nonrm_types(SEL_filter_s* filter, const std::vector<int>& types, int, bool enable)
{
    for (int type : types)
        SEL_enable_filter_triples(filter, { { type, RM_any, 0 } }, enable);
}

bool DMV_facet_ask_load_DMV_facet_rep_solid_on_selection()
{
    return System::Settings::GetLogical(System::SettingKind::Preference, selectsFacets);
}

void SEL_set_filter_function(SEL_filter_s* filter, SEL_filter_function function, void* data)
{
    if (!filter)
        return;
    filter->function = function;
    filter->functionData = data;
}

namespace SEL {

void FilterManager::EnableInFilter(const FilterList& names, SEL_filter_s* filter) { AddNamed(filter, names, true); }

void FilterManager::DisableInFilter(const FilterList& names, SEL_filter_s* filter) { AddNamed(filter, names, false); }

}

namespace Headless {

bool Accepts(const SEL_filter_s* filter, Tag object, KZUI_selection_s* selection)
{
    const auto* candidate = OM::TagToTypedPointer<OM::TaggedObject>(object);
    if (!candidate)
        return false;
    if (!filter)
        return true;
    const auto* entity = OM::Cast<RM_entity>(candidate);
    const SEL_filter_triple_s kind { candidate->GetEntityType(), candidate->GetEntitySubtype(),
        entity ? entity->detail : 0 };
    return AcceptsKind(*filter, kind.type == RM_feature ? SEL_filter_triple_s { kind.type, kind.detail, 0 } : kind)
        && (!filter->function || filter->function(object, kind.type, kind.subtype, filter->functionData, selection));
}

}

}
