/*
 * Gives the centerline tests their geometry, the names of the three dialogs and short ways to
 * pick, delete and use the menu of a handle. Tests usually open a dialog through Make or by hand,
 * pick objects and then read the results with All, which asks the part afresh at each call.
 */
#pragma once

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "host/blocks/centerline/centerline_dialog_base.h"
#include "host/part/model_update.h"
#include "tests/support/annotation_test.h"
#include "tests/support/menus.h"

namespace Quor::Tests {

constexpr const char* boltCircle = "Quor::PMIUI::UICompBoltCircleCenterline";
constexpr const char* centerMark = "Quor::PMIUI::UICompCenterMark";
constexpr const char* axis = "Quor::PMIUI::UICompCenterline3d";

// Three holes on a circle of radius 25 around (10, 20).
class CenterlineTest : public AnnotationTest {
protected:
    // The radius of 3 enters into the expected line ends: with an extension of 3, lines reach 6
    // from the center.
    static Tag Hole(double x, double y) { return Headless::CreateArc({ x, y, 0 }, 3); }
    static Tag Shaft(double x)
    {
        return Headless::FacesOf(Headless::CreateCylinder({ x, 0, 0 }, { 0, 0, 40 }, 5)).front();
    }

    static void Delete(Tag object)
    {
        UPDATE_log_entity_to_delete(object);
        // The deletion is logged first; the update then carries it out and lets centerlines react
        // to the loss.
        UPDATE_do_update_no_message();
    }

    AnnotUI::UICompCenterline& Dialog() const { return static_cast<AnnotUI::UICompCenterline&>(*user.AskDialog()); }
    const UICOMP_selection& Associated() const { return user.Control<UICOMP_selection>(associatedObjects); }
    std::vector<Annot::CenterlineObject*> All() const { return OM::AskObjectsOfPart<Annot::CenterlineObject>(part); }

    void Pick(const std::vector<Tag>& objects)
    {
        // The order of the picks counts, for instance where the first one becomes the center.
        for (const Tag object : objects)
            EXPECT_TRUE(Dialog().GetObjectSelection()->user_pick({ .object = object }));
    }

    Annot::CenterlineObject* Make(const char* dialog, const std::vector<Tag>& objects)
    {
        user.Open(dialog);
        Pick(objects);
        user.Okay();
        // Takes the last object of the part for the new one, so Okay has to succeed.
        return All().back();
    }

    // The dialogs, each with objects that it takes.
    std::vector<std::pair<const char*, std::vector<Tag>>> AskKinds() const
    {
        return { { boltCircle, holes }, { centerMark, { holes[0] } }, { axis, { Shaft(0) } } };
    }

    // On the handle of an associated object.
    void ChooseAt(int handle, const char* label)
    {
        ChooseFromMenu(user, label, At(Dialog().GetAssociativityHandle(handle)->GetDragHandle()));
    }

    const std::vector<Tag> holes { Hole(35, 20), Hole(10, 45), Hole(-5, 0) };
};

}
