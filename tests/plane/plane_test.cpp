#include "tests/plane/plane_test.h"

#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlanePreviewDisplay.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/test_controls.h"
#include "host/controls/multiline_text_field.h"
#include "host/geometry/coordinate_systems.h"
#include "host/object_model/schema.h"
#include "host/system/message_log.h"
#include "tests/support/text_annotation.h"

namespace Quor::Tests {

OM_SCHEMA(PlaneTextDialog, OM::Component);

Annot::TextBuilder* PlaneTextDialog::MakeBuilder(Tag edited)
{
    Annot::TextBuilder* builder = TextDialog::MakeBuilder(edited);
    builder->GetOrigin()->GetPlane()->SetOffersOrientation(true);
    return builder;
}

void PlaneTest::Open(ANNOT_annotation* edited)
{
    user.Open(m_dialogClass, edited);
    if (!edited) {
        auto* text = user.Find<UICOMP_multiline_string>(m_textField);
        text->user_type("FLAT");
        text->user_enter();
    }
}

ANNOT_annotation& PlaneTest::Place(const Math::Point3& at)
{
    ANNOT_annotation& placed = Annotation();
    EXPECT_TRUE(user.Find<AnnotUI::UICompOriginSelection>("m_origin/m_origin")->user_pick({ .point = at }));
    user.Cancel();
    return placed;
}

void PlaneTest::Refuse(Annot::PlaneBuilder::Method method)
{
    Annot::TestControls::RefusePlane(Annotation().GetTag(), Builder().GetCsysTagGivenMethod(method));
}

bool PlaneTest::Click(UICompPlane::OrientationMethod method)
{
    return user.Click(OM::TagToTypedPointer<UIFW_handle>(AskRectangles().at(method).owner));
}

std::map<int, Headless::Drawn> AskRectangles()
{
    std::map<int, Headless::Drawn> rectangles;
    for (const Headless::Drawn& drawn : Headless::DisplayLog::All())
        if (const auto* display = OM::TagToTypedPointer<AnnotUI::UICompPlanePreviewDisplay>(drawn.owner))
            rectangles[display->GetPlaneMethod()] = drawn;
    return rectangles;
}

Methods AskShown()
{
    Methods shown;
    for (const auto& [method, drawn] : AskRectangles())
        shown.push_back(method);
    return shown;
}

Tag CreateSlope(double height)
{
    return Headless::CreateCoordinateSystem(Headless::CreateXform({ 0, 0, height }, { 1, 0, 1 }, { 0, 1, 0 }));
}

}
