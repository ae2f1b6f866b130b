#pragma once

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/plane/AnnotUI_UICompPMIPlane.h"
#include "common/mixed_in_interfaces.h"
#include "host/blocks/centerline/centerline_kinds.h"
#include "host/blocks/placement/edit_wrench.h"
#include "pmi/centerline/PMIUI_UICompCenterlineUtils.h"

namespace Quor::PMIUI {

// All that the dialogs of PMI centerlines have in common, on the host's base for each kind. It is no class of the
// object model: each of the three dialogs registers these members as its own.
template <class Kind> class CenterlineDialog : public Mixing<Kind, AnnotUI::IViewDependencyConfig> {
public:
    int ask_num_dialog_items() override { return 4; }

    void CircularDependencyFilter(Tag object, bool* accept) { CenterlineUtils::RefuseDependent(*this, object, accept); }

    bool UpdateViewDependency(OM::Object* object) override
    {
        return CenterlineUtils::FollowWorkView(*this, *this, object);
    }

protected:
    CenterlineAssociations Associations() { return { *this, *m_associatedObjects }; }

    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
};

// The same for those that lie in a plane.
template <class Kind> class PlanarCenterlineDialog : public CenterlineDialog<Kind> {
public:
    void set_data_from_customer_default(PART_units units) override
    {
        m_plane->set_data_from_customer_default(units);
        Kind::set_data_from_customer_default(units);
    }

    void ValidateForCircularElipticalOrIntesectionArc(UIFW_git_client* client, Tag object, bool* accept) override
    {
        if (client != this->m_associatedObjects->GetObjects())
            Kind::ValidateForCircularElipticalOrIntesectionArc(client, object, accept);
    }

    void SetPreviewCenterlineEntity(int n, Tag entity) override
    {
        Kind::SetPreviewCenterlineEntity(n, entity);
        if (n == 0)
            m_plane->SetPreviewObject(entity);
    }

    AnnotUI::UICompPMIPlane* GetPlaneComponent() const { return m_plane; }

protected:
    // The kind has an option beside its objects.
    void ConfigureBlocks(UICOMP* option, const UString& associatedObjectsTitle)
    {
        this->m_objectGroup->set_members({ this->m_objects, option, m_planeGroup });
        this->m_objects->set_scope(CenterlineUtils::AskScope());
        m_planeGroup->set_members({ m_plane });
        m_planeGroup->set_title("##41Orientation");
        m_planeGroup->set_group_expanded_state(false);
        this->Associations().Configure(*this->m_associatedObjectsGroup, associatedObjectsTitle);
        this->m_settings->SetInheritAngleVisibility(false);
    }

    // At the end of the opening, when there is something to show. A new centerline has its handles with the first pick.
    void ShowHandlesOfEdited()
    {
        if (!this->GetEditedCenterline())
            return;
        CenterlineUtils::FocusOnLastHandle(*this);
        this->ActivateExtensionHandle(this->IsRetainedOKAY());
        m_plane->UpdatePlanePreview(this->GetPreviewObject());
    }

    OM_CHILD(UICOMP_group, m_planeGroup);
    OM_CHILD(AnnotUI::UICompPMIPlane, m_plane);
};

}
