/*
 * Gives the plane tests their hands and eyes: a scripted user opens a text dialog, acts on its
 * plane block and places the text, while the display log tells which plane rectangles are drawn.
 */
#include "tests/plane/plane_test.h"

#include "annotation/plane/AnnotUI_UICompPlanePreviewDisplay.h"
#include "host/annotation/core/origin_builder.h"
#include "host/annotation/core/test_controls.h"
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
    if (!edited)
        user.Enter(m_textField, "FLAT");
}

ANNOT_annotation& PlaneTest::Place(const Math::Point3& at)
{
    // Taken while the dialog is open, since Annotation() goes through the block and Cancel closes
    // the dialog.
    ANNOT_annotation& placed = Annotation();
    user.Pick(location, { .point = at });
    user.Cancel();
    return placed;
}

void PlaneTest::Refuse(Annot::PlaneBuilder::Method method)
{
    Annot::TestControls::RefusePlane(Annotation().GetTag(), Builder().GetCsysTagGivenMethod(method));
}

Outcome PlaneTest::Click(UICompPlane::OrientationMethod method, Error::Place caller)
{
    return user.Click(OM::TagToTypedPointer<UIFW_handle>(AskRectangles().at(method).owner), caller);
}

std::map<int, Headless::Drawn> AskRectangles()
{
    std::map<int, Headless::Drawn> rectangles;
    // Rectangles are keyed by method, so a later entry replaces an earlier one and AskShown lists
    // the methods in ascending order.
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
    // The x axis climbs at 45 degrees and y stays level, so row 0 is (0.707, 0, 0.707) and the
    // normal, row 2, is (-0.707, 0, 0.707).
    return Headless::CreateCoordinateSystem(Headless::CreateXform({ 0, 0, height }, { 1, 0, 1 }, { 0, 1, 0 }));
}

}
