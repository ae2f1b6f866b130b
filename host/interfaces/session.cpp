#include "host/interfaces/session.h"

#include "host/object_model/undo_log.h"
#include "host/system/settings.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<Session> s_session("OrvoOpen.Session");
const JAM::InterfaceRegistrant<Builder> s_builder("OrvoOpen.Builder");
const JAM::InterfaceRegistrant<ObjectList> s_objectList("OrvoOpen.ObjectList");
const JAM::InterfaceRegistrant<SelectObject> s_selectObject("OrvoOpen.SelectObject");
const JAM::InterfaceRegistrant<SelectObjectList> s_selectObjectList("OrvoOpen.SelectObjectList");
const JAM::InterfaceRegistrant<OptionsManager> s_optionsManager("OrvoOpen.Options.OptionsManager");

}

int Session::SetUndoMark(int visibility, const char* name)
{
    return Call(
        __func__, [=] { return OM::UndoLog::SetMark(name, visibility); }, visibility, name);
}

void Session::UndoToMark(int mark)
{
    Call(
        __func__, [=] { OM::UndoLog::UndoToMark(mark); }, mark);
}

void Session::SetUndoMarkName(int mark, const char* name)
{
    const auto rename = [=] {
        if (OM::UndoMark* found = OM::UndoLog::FindMark(mark))
            found->name = name;
    };
    Call(__func__, rename, mark, name);
}

void Builder::Destroy(JAX_BASE_BUILDER* builder)
{
    Call(
        __func__, [=] { OM_delete_object(builder); }, builder);
}

int OptionsManager::GetIntegerValue(const char* option)
{
    const auto read = [=] { return System::Settings::GetInt(System::SettingKind::CustomerDefault, option); };
    return Call(__func__, read, option);
}

}
