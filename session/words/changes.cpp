// What becomes of an object, as another party's doing while a dialog is open.

#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/parts.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Outside of dialogs, undo takes it back.
void Change(Player& player, const char* name, const std::function<void()>& change)
{
    if (!player.GetUser().AskDialog())
        OM::UndoLog::SetMark(name, UNDO_visible);
    change();
    UPDATE_do_update_no_message();
}

const Word s_delete(Word::change, { "delete", "OBJECT", "deletes an object" }, [](Player& player, Line& line) {
    const Tag object = player.TakeObject(line);
    Expect(object != DSS_VIEW_ask_work_view() && !OM::TagToTypedPointer<PART_part>(object),
        "another object than a part or the work view");
    Change(player, "Delete", [=] { UPDATE_log_entity_to_delete(object); });
});

const Word s_move(Word::change, { "move", "OBJECT DX DY DZ", "moves geometry, and all that follows it" },
    [](Player& player, Line& line) {
        const Tag object = player.TakeObject(line);
        Expect(OM::TagToTypedPointer<Headless::GeometricEntity>(object), "a point, a curve or a body");
        const Math::Point3 by = line.TakePoint("how far to move it");
        Change(player, "Move", [=] { Headless::Move(object, Math::ToVector(by)); });
    });

}

}
