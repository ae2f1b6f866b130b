/*
 * Finds boxes in the coordinates of the model by adding up the extents of objects and, through
 * components, of the parts that they show. AddPart and AddObject call each other down the
 * assembly, and MeasurePart keeps the box of a part for the next component that shows it. The two
 * functions at the end make a new ModelBounds for each call, so no kept box outlives a change of
 * the model.
 */
#include "host/display/view_bounds.h"

#include <algorithm>
#include <functional>
#include <unordered_map>

#include "host/display/views.h"
#include "host/part/entity_records.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/part/spatial_index.h"

namespace Quor {

using namespace Math;

namespace {

// Measures the parts that components show once each, however many components there are.
class ModelBounds {
public:
    void AddPart(GrowingBox& box, Tag part, const std::function<bool(Tag)>& isShown)
    {
        box.Add(Headless::FindBounds(part, isShown));
        for (Tag component : Headless::ComponentsOf(part))
            if (isShown(component))
                AddObject(box, component);
    }

    void AddObject(GrowingBox& box, Tag object)
    {
        const Tag shown = OCC_ask_original_of_occ(object);
        const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(shown);
        // What has no extent of its own is taken for a part and measured with its contents.
        const BOX3_box& own = entity ? entity->extent->GetBox() : MeasurePart(shown);
        if (BOX3_is_empty(own))
            return;
        const Matrix4 map = OCC_ask_transform_of_occ(object);
        // A turned box is no longer parallel to the axes, so its corners are mapped one by one and
        // boxed anew. The result can be larger than the shape itself.
        for (int i = 0; i < 8; i++) {
            Point3 corner;
            BOX3_get_corner_pt3(own, i, corner);
            box.Add(Transform(map, corner));
        }
    }

private:
    const BOX3_box& MeasurePart(Tag part)
    {
        // The empty box is entered before the part is measured, so a part met again inside itself
        // adds nothing and the recursion ends. The reference stays valid while nested parts are
        // added, as an unordered_map doesn't move its elements.
        const auto [known, isNew] = m_parts.emplace(part, GrowingBox().Get());
        BOX3_box& bounds = known->second;
        if (isNew) {
            GrowingBox held;
            AddPart(held, part, [](Tag object) { return !RM_is_hidden(object); });
            bounds = held.Get();
        }
        return bounds;
    }

    std::unordered_map<Tag, BOX3_box> m_parts;
};

}

void DSS_FIT_ask_fast_fit_model_bounds(const std::vector<Tag>& objects, int, double factor, BOX3_box& box)
{
    GrowingBox bounds;
    ModelBounds measured;
    for (Tag object : objects)
        measured.AddObject(bounds, object);
    box = bounds.Get();
    for (int axis = 0; axis < 3 && !BOX3_is_empty(box); axis++) {
        // Half of the growth goes to either side: 0 to 10 with factor 1.2 becomes -1 to 11. An
        // empty box stays as it is.
        const double growth = (box[2 * axis + 1] - box[2 * axis]) * (factor - 1) / 2;
        box[2 * axis] -= growth;
        box[2 * axis + 1] += growth;
    }
}

void DSS_FIT_ask_view_model_bounds(Tag view, BOX3_box& box)
{
    const auto isShown = [=](Tag object) {
        return DSS_IIF_is_displayed_in_a_view(object, view)
            && std::ranges::count(ES_SHADOW_ask_displayed_entities(object, view), object) > 0;
    };
    GrowingBox bounds;
    ModelBounds().AddPart(bounds, PART_ask_part_of_object(view), isShown);
    bounds.Add(Headless::FindBounds(view, isShown));
    box = bounds.Get();
}

}
