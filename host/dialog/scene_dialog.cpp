#include "host/dialog/scene_dialog.h"

#include "host/object_model/object_life.h"
#include "host/object_model/schema.h"

namespace Quor {

UI::FW::SceneDialog* UICOMP::AskSceneDialog() const
{
    return OM::TagToTypedPointer<UI::FW::SceneDialog>(m_details->Get().sceneDialog);
}

UI::FW::SceneDialog* UICOMP::CreateSceneDialog(const std::vector<UICOMP*>& members)
{
    auto* dialog = OM::NewObject<UI::FW::SceneDialog>();
    m_sceneDialogs.Append(dialog);
    dialog->SetMembers(members);
    dialog->CreateGwif();
    return dialog;
}

void UICOMP::MakeSceneCopy()
{
    if (!m_details->Get().isSceneItem || m_sceneCopy)
        return;
    OM::Object* copy = OM::ObjectFactory::CreateObject(GetClassId(), 1, nullptr);
    OM::SavedMembers(*this).Restore(*copy);
    m_sceneCopy = static_cast<UICOMP*>(copy);
    AskSceneCopy()->set_dialog_visibility(true);
}

UICOMP& UICOMP::ask_original()
{
    UICOMP* owner = ask_parent();
    return owner && owner->AskSceneCopy() == this ? *owner : *this;
}

namespace UI::FW {

void SceneDialog::SetMembers(const std::vector<UICOMP*>& members)
{
    for (UICOMP* former : m_members.GetRange())
        if (former && former->AskSceneDialog() == this)
            former->m_details.Edit().Edit().sceneDialog = NULL_TAG;
    m_members.SetCount(0);
    for (UICOMP* member : members) {
        m_members.Append(member);
        member->m_details.Edit().Edit().sceneDialog = GetTag();
    }
}

void SceneDialog::CreateGwif(bool)
{
    m_window = OM::NewObject<UIFW_gwif_dialog>();
    m_window->set_visibility(false);
}

void SceneDialog::Open()
{
    if (m_window)
        m_window->set_visibility(true);
}

void SceneDialog::SetLocation(const Math::Point3& location)
{
    if (m_window)
        m_window->set_location(location);
}

void SceneDialog::SetActiveDialog(bool active)
{
    m_isActive = active;
    if (active && !m_window)
        CreateGwif();
    if (m_window)
        m_window->set_visibility(active);
}

Hotspot* SceneDialog::AskHotspot() const { return OM::Cast<Hotspot>(m_hotspot.Get()); }

void Hotspot::SetActive(bool active, SceneDialog* dialog)
{
    m_isActive = active;
    for (UICOMP* handle : GetHandleComps())
        if (handle)
            handle->set_handle_visibility(true, active);
    if (dialog)
        dialog->SetActiveDialog(active);
}

void Hotspot::OnMouseActivate()
{
    SetLocation(m_handle->ask_origin());
    SetActive(!m_isActive, m_dialog);
}

void Hotspot::SetVisibility(bool visible)
{
    m_handle->set_visibility(visible);
    if (!visible && m_isActive)
        SetActive(false, m_dialog);
}

void Hotspot::SetLocation(const Math::Point3& location)
{
    m_handle->set_origin(location);
    if (m_dialog)
        m_dialog->SetLocation(location);
}

void Hotspot::SetHandleComps(const std::vector<UICOMP*>& components)
{
    m_handles.SetCount(0);
    for (UICOMP* component : components)
        m_handles.Append(component);
}

bool Hotspot::IsHotSpotHandle(Tag handle) const
{
    const auto* picked = OM::TagToTypedPointer<UIFW_handle>(handle);
    return picked && (picked == m_handle || m_handles.Find(picked->GetOwner()) >= 0);
}

Hotspot* HotspotFactory::Create(
    const UString& title, SceneDialog* dialog, const std::vector<UICOMP*>& handles, const Math::Point3& location)
{
    auto* hotspot = OM::NewObject<Hotspot>();
    hotspot->set_title(title);
    hotspot->m_handle = UIFW_point_handleFactory::Create(location);
    hotspot->m_dialog = dialog;
    hotspot->SetHandleComps(handles);
    if (dialog)
        dialog->m_hotspot = hotspot;
    return hotspot;
}

OM_SCHEMA(SceneDialog, OM::Component, OM_ATTRIBUTE(0, m_window), OM_ATTRIBUTE(1, m_members),
    OM_ATTRIBUTE(2, m_hotspot), OM_ATTRIBUTE(3, m_isActive), OM_ATTRIBUTE(4, m_defaultAction));
OM_SCHEMA(Hotspot, OM::Component, OM_ATTRIBUTE(0, m_handles), OM_ATTRIBUTE(1, m_isActive), OM_ATTRIBUTE(2, m_handle),
    OM_ATTRIBUTE(3, m_dialog));

}

}
