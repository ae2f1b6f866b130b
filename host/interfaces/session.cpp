/*
 * Carries out the session-wide operations: undo marks, model update, builder commit and deletion,
 * list swaps, customer defaults and fonts. Each method packs its work into an action for Call, or
 * for CallForCode where Commit returns a code. UpdateObject and DeleteObject first log the object
 * and then run the update. The selection interfaces are only registered here.
 */
#include "host/interfaces/session.h"

#include "host/object_model/undo_log.h"
#include "host/part/fonts.h"
#include "host/part/model_update.h"
#include "host/system/settings.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<Session> s_session;
const JAM::InterfaceRegistrant<Update> s_update;
const JAM::InterfaceRegistrant<Builder> s_builder;
const JAM::InterfaceRegistrant<ObjectList> s_objectList;
const JAM::InterfaceRegistrant<SelectObject> s_selectObject;
const JAM::InterfaceRegistrant<SelectObjectList> s_selectObjectList;
const JAM::InterfaceRegistrant<OptionsManager> s_optionsManager;
const JAM::InterfaceRegistrant<FontCollection> s_fonts;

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
        // An unknown mark is passed over silently and nothing is renamed.
        if (OM::UndoMark* found = OM::UndoLog::FindMark(mark))
            found->name = name;
    };
    Call(__func__, rename, mark, name);
}

int Session::GetNewestUndoMark(int visibility)
{
    const auto find = [=] {
        int newest = 0;
        // The last match wins, which is the newest as long as the log runs from old to new: with
        // marks 4, 5 and 6, of which 4 and 5 match, 5 is returned.
        for (const OM::UndoMark& mark : OM::UndoLog::GetMarks())
            if (visibility == UNDO_any || mark.visibility == visibility)
                newest = mark.id;
        return newest;
    };
    return Call(__func__, find, visibility);
}

void Update::DoUpdate(int undoMark)
{
    const auto update = [] { UPDATE_do_update_no_message(); };
    Call(__func__, update, undoMark);
}

void Update::UpdateObject(Tag object)
{
    const auto update = [=] {
        // Logged first, as the update itself is given no object.
        UPDATE_log_entity_to_update(object);
        UPDATE_do_update_no_message();
    };
    Call(__func__, update, object);
}

void Update::DeleteObject(Tag object)
{
    const auto remove = [=] {
        UPDATE_log_entity_to_delete(object);
        UPDATE_do_update_no_message();
    };
    Call(__func__, remove, object);
}

int Builder::Commit(JAX_BASE_BUILDER* builder) const
{
    const auto commit = [=] { return builder->Commit(); };
    return CallForCode(__func__, commit, builder);
}

void Builder::Destroy(JAX_BASE_BUILDER* builder)
{
    // The builder pointer is dead after this, so Commit has to come first.
    Call(
        __func__, [=] { OM_delete_object(builder); }, builder);
}

void ObjectList::Swap(OBJECT_LIST* list, int first, int second) const
{
    const auto swap = [list, top = std::min(first, second), bottom = std::max(first, second)] {
        OM::TaggedObject* upper = list->GetNth(top);
        OM::TaggedObject* lower = list->GetNth(bottom);
        // Equal positions end here too, since both lookups give the same object.
        if (!upper || !lower || upper == lower)
            return;
        // Removing bottom first keeps top valid, and filling top first makes bottom right again: A
        // B C D with 1 and 3, counted from 0, becomes A C, then A D C, then A D C B.
        list->Remove(bottom, false);
        list->Remove(top, false);
        list->Insert(top, lower);
        list->Insert(bottom, upper);
    };
    Call(__func__, swap, list, first, second);
}

int OptionsManager::GetIntegerValue(const char* option)
{
    const auto read = [=] { return System::Settings::GetInt(System::SettingKind::CustomerDefault, option); };
    return Call(__func__, read, option);
}

int FontCollection::GetFontNumber(Tag part, const char* fontName, bool standard)
{
    enum FontType { standardFont = 1, otherFont = 9 };
    const auto find = [=] {
        const Tag fonts = KZFONT_ask_fte_tag_of_part(part);
        const int number = KZFONT_ask_font_number(fonts, fontName);
        // Number 0 means the part lacks the font; standard matters only then, choosing type 1 or 9
        // for the new entry.
        return number ? number : KZFONT_add_font(fonts, fontName, standard ? standardFont : otherFont);
    };
    return Call(__func__, find, part, fontName, standard);
}

}
