// Controls with rows.

#include "host/controls/component_list.h"
#include "host/controls/text_list_box.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

const ControlWord<UICOMP_list> s_select(
    { "select", "LIST ROW", "selects a row, counted from 1" }, [](Player&, UICOMP_list& list, Line& line) {
        return list.user_select(line.TakeIndex("a row", list.ask_comps().size()));
    });

const ControlWord<UICOMP_list> s_add(
    { "add", "LIST", "adds a row" }, [](Player&, UICOMP_list& list, Line&) { return list.user_add(); });

const ControlWord<UICOMP_list> s_delete({ "delete", "LIST", "deletes the selected row" },
    [](Player&, UICOMP_list& list, Line&) { return list.user_delete(); });

const ControlWord<UICOMP_list_box> s_selectTexts(
    { "select", "LIST-BOX ROW ...", "selects rows of plain texts" }, [](Player&, UICOMP_list_box& box, Line& line) {
        std::vector<int> rows;
        while (line.HasMore())
            rows.push_back(line.TakeIndex("a row", box.ask_num_items()));
        return box.user_select(rows);
    });

}

}
