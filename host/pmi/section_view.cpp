#include "host/pmi/section_view.h"

#include "host/display/views.h"
#include "host/geometry/curve_sections.h"
#include "host/geometry/dynamic_section.h"
#include "host/geometry/planar_curves.h"
#include "host/part/occurrences.h"

namespace Quor::PMI {

bool IsLightweightSectionView(Tag view) { return VIEW_is_modeling_type(view) && VIEW_ask_dynamic_section(view); }

// Seen along the plane, its edges reach to both sides.
bool IsBodyActuallyCut(Tag body, Tag sectionView)
{
    const auto* section = OM::TagToTypedPointer<Display::DynamicSection>(VIEW_ask_dynamic_section(sectionView));
    if (!section || !section->hasPlane)
        return false;
    const Math::Matrix3& axes = section->orientation;
    const Planar::Frame alongPlane { Math::FromRows(Row(axes, 2), Row(axes, 0), Row(axes, 1)) };
    std::vector<Tag> edges = Headless::EdgesOf(OCC_ask_prototype_of_occ(body));
    if (const Tag component = OCC_ask_parent_part_occ(body))
        for (Tag& edge : edges)
            edge = OCC_ask_occ_of_proto_in_part_occ(edge, component);

    Planar::Box reach;
    for (const Planar::Stroke& stroke : alongPlane.Flatten(edges))
        reach = reach.With(stroke.GetBox());
    const double plane = alongPlane.Flatten(section->origin).x;
    return reach.low.x < plane - Planar::resolution && reach.high.x > plane + Planar::resolution;
}

}
