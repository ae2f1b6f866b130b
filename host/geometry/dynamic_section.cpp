#include "host/geometry/dynamic_section.h"

#include "host/automation/description.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"

namespace Quor::Display {

OM_SCHEMA(DynamicSection, OM::ModelClass);

static const Headless::Describer<DynamicSection> s_describer(
    [](const DynamicSection& section, Headless::Description& text) {
        text.Add("axes", section.orientation);
        text.Add("origin", section.origin);
        text.Add("has plane", section.hasPlane);
    });

DynamicSection* DynamicSection::Create(Tag view, const Math::Matrix3& orientation, const Math::Point3& origin)
{
    auto* cut = OM::TagToTypedPointer<VIEW_base>(view);
    if (!cut)
        return nullptr;
    auto* section = OM::NewObject<DynamicSection>();
    section->SetOwningPart(cut->GetOwningPart());
    section->orientation = orientation;
    section->origin = origin;
    cut->dynamicSection = section->GetTag();
    return section;
}

}
