#include "host/selection/type_filters.h"

#include <gtest/gtest.h>
#include <string>

#include "host/geometry/shapes.h"

namespace Quor::Headless {

namespace {

// One object of each kind, named by a letter.
class TypeFilters : public ::testing::Test {
protected:
    // The letters of what passes.
    std::string Passing() const
    {
        std::string passing;
        for (const auto& [letter, object] : m_objects)
            if (Accepts(&m_filter, object))
                passing += letter;
        return passing;
    }

    SEL_filter_s m_filter;

private:
    static Tag CreateFacet(int form)
    {
        constexpr int facet = 41;
        auto* entity = OM::NewObject<GeometricEntity>();
        entity->SetEntityType(RM_annotation, facet);
        entity->detail = form;
        return entity->GetTag();
    }

    const Tag m_body = CreateCylinder({}, { 0, 0, 1 }, 1);
    const std::map<char, Tag> m_objects {
        { 'p', CreatePoint({}) },
        { 'l', CreateLine({}, { 1, 0, 0 }) },
        { 'b', m_body },
        { 'e', EdgesOf(m_body).front() },
        { 'f', FacesOf(m_body).front() },
        { 'B', CreateFacet(36) },
        { 'E', CreateFacet(2) },
        { 'F', CreateFacet(22) },
    };
};

}

TEST_F(TypeFilters, AcceptEverythingUntilSomethingIsEnabled)
{
    EXPECT_EQ(Passing(), "BEFbeflp");
    SEL_enable_all_faceted_types(&m_filter);
    EXPECT_EQ(Passing(), "BEFbeflp");
    SEL_enable_filter_triples(&m_filter, {}, true);
    SEL_enable_filter_triples(&m_filter, { { RM_line, -1, 0 } }, false);
    EXPECT_EQ(Passing(), "BEFbefp");
    SEL_enable_filter_triples(&m_filter, { { RM_point, -1, 0 }, { RM_solid, 0, 36 } }, true);
    EXPECT_EQ(Passing(), "BEFbp");
}

TEST_F(TypeFilters, LetTheLastFittingRuleDecide)
{
    constexpr int cylinderFace = 22;
    const struct {
        SEL_filter_triple_s kind;
        bool enable;
        const char* passing;
    } steps[] = {
        { { RM_solid, -1, 0 }, true, "bef" },
        { { RM_solid, 2, 20 }, false, "be" },
        { { RM_solid, 2, cylinderFace }, true, "bef" },
        { { RM_solid, 3, 1 }, false, "bf" },
        { { -1, -1, -1 }, true, "BEFbeflp" },
    };
    SEL_disable_all_types(&m_filter);
    EXPECT_EQ(Passing(), "");
    for (const auto& step : steps) {
        SEL_enable_filter_triples(&m_filter, { step.kind }, step.enable);
        EXPECT_EQ(Passing(), step.passing);
    }
}

TEST_F(TypeFilters, KnowGroupsOfKinds)
{
    const struct {
        const char* passing;
        std::function<void(SEL_filter_s* filter)> enable;
    } rows[] = {
        { "f", [](SEL_filter_s* filter) { SEL_enable_all_faces(filter, false); } },
        { "Ff", [](SEL_filter_s* filter) { SEL_enable_all_faces(filter, true); } },
        { "el", [](SEL_filter_s* filter) { SEL_enable_all_wires_and_edges(filter, false); } },
        { "BEF", [](SEL_filter_s* filter) { SEL_enable_all_faceted_types(filter); } },
        { "B", [](SEL_filter_s* filter) { SEL::FilterManager::EnableInFilter("Orvo_FE_FACET_SOLID_BODY", filter); } },
        { "", [](SEL_filter_s* filter) { SEL::FilterManager::EnableInFilter("Orvo_FE_NOTHING", filter); } },
        { "BEFeflp",
            [](SEL_filter_s* filter) {
                SEL_enable_rm_subtypes(filter, { SEL_points, SEL_curves, SEL_edges, SEL_faces, SEL_annotations });
            } },
        { "p", [](SEL_filter_s* filter) { SEL_enable_nonrm_types(filter, { RM_point }, 2, true); } },
    };
    for (const auto& row : rows) {
        SEL_disable_all_types(&m_filter);
        row.enable(&m_filter);
        EXPECT_EQ(Passing(), row.passing);
    }
}

TEST_F(TypeFilters, AskTheirFunctionAboutWhatTheTypesLetThrough)
{
    std::vector<int> asked;
    SEL_enable_filter_triples(&m_filter, { { RM_point, -1, 0 }, { RM_line, -1, 0 } }, true);
    const auto refusePoints = [](Tag, int type, int, void* data, KZUI_selection_s*) {
        static_cast<std::vector<int>*>(data)->push_back(type);
        return type == RM_point ? 0 : 1;
    };
    SEL_set_filter_function(&m_filter, refusePoints, &asked);
    EXPECT_EQ(Passing(), "l");
    EXPECT_EQ(asked, (std::vector<int> { RM_line, RM_point }));
}

TEST_F(TypeFilters, RefuseDeadObjects)
{
    const Tag point = CreatePoint({});
    OM_delete_object(TAG_ask_pointer_of_tag(point));
    EXPECT_FALSE(Accepts(&m_filter, point));
    EXPECT_FALSE(Accepts(&m_filter, NULL_TAG));
}

}
