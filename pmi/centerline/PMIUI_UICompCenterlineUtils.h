#pragma once

#include <vector>

#include "host/annotation/centerline/centerline_geometry.h"

namespace Quor {
class UICOMP_group;
}

namespace Quor::Annot {
class AssociatedObjectsBuilder;
}

namespace Quor::AnnotUI {
class IViewDependencyConfig;
class UICompAssociatedObjects;
class UICompCenterline;
}

namespace Quor::PMIUI {

// What the three dialogs of PMI centerlines do alike.
class CenterlineUtils {
public:
    // Whether the first object is the second, or a centerline that is associated with it, also through others.
    static bool IsAssociationCircularDependent(Tag selObjectTag, Tag curObjectTag);

    // Refuses what depends on the centerline that the dialog edits.
    static void RefuseDependent(const AnnotUI::UICompCenterline& dialog, Tag object, bool* accept);

    // Refuses that, and inherited PMI, also as a component shows them.
    static void FilterAssociation(const AnnotUI::UICompCenterline& dialog, Tag object, bool* accept);

    // Whose objects define the centerline.
    static int AskScope();

    static bool IsInherited(const AnnotUI::UICompCenterline& dialog);

    // Greys the controls of what an inherited centerline takes from its source.
    static void LockTrackedProperties(AnnotUI::UICompCenterline& dialog);

    static bool FollowWorkView(
        AnnotUI::UICompCenterline& dialog, AnnotUI::IViewDependencyConfig& configuration, OM::Object* object);

    // What has become of the defining objects since the dialog last looked.
    enum class Change { none, added, removed, replaced };

    // Handles and individual extensions follow them.
    static Change FollowObjects(AnnotUI::UICompCenterline& dialog);

    static void FocusOnLastHandle(AnnotUI::UICompCenterline& dialog);

    // The handles of intersections, whose places depend on the plane, and then the current one.
    static void RefreshHandlesForPlane(AnnotUI::UICompCenterline& dialog);

    static constexpr const char* repairText =
        "Remove retained associativity handles and select new objects to repair centerline.";
};

// The associated objects of a centerline, which repeat its defining objects until the user edits them himself.
class CenterlineAssociations {
public:
    CenterlineAssociations(AnnotUI::UICompCenterline& dialog, AnnotUI::UICompAssociatedObjects& block);

    // A required step in a collapsed group of that title.
    void Configure(UICOMP_group& group, const UString& title);

    bool IsUserSet() const;
    int GetCount() const;

    // Unless the user has edited them, they become the living objects of these records: both curves of an intersection,
    // and the region that a curve bounds.
    void Follow(const Annot::AssociationRecords& records);

    // A retained centerline that still has associated objects needn't get more.
    void StartEdit();

    // The user has changed them: a retained centerline needs at least one again.
    void RequireIfEmptied();

    // Objects that the user chose are required, unless the centerline is retained. True when they are missing.
    bool RequireUsersObjects();

private:
    Annot::AssociatedObjectsBuilder& GetBuilder() const;

    AnnotUI::UICompCenterline& m_dialog;
    AnnotUI::UICompAssociatedObjects& m_block;
};

}
