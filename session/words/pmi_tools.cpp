// What the tools for PMI start from.

#include "host/part/part_context.h"
#include "host/pmi/tools/copies.h"
#include "host/pmi/tools/model_view_order.h"
#include "host/selection/preselection.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Prepares what PMI tools start from: a selection made before a dialog opens, a filled clipboard,
// or a name for the navigator's row of model views. "preselect" and "copy" both read their objects
// with TakeObjects and pass on the whole list.
std::vector<Tag> TakeObjects(const Player& player, Line& line)
{
    std::vector<Tag> objects;
    // The body runs before the test, so an empty line is refused by TakeObject and the tools get
    // at least one object.
    do
        objects.push_back(player.TakeObject(line));
    while (line.HasMore());
    return objects;
}

const ObjectWord s_modelViews({ "model-views", "NAME", "names the navigator's row with the model views" },
    [](Player&, Line&) { return MVNAV_root_node::Create(CONTEXT_ask_work_part())->GetTag(); });

const Word s_preselect(Word::scene, { "preselect", "OBJECT ...", "selects objects before a dialog opens" },
    [](Player& player, Line& line) { Headless::Preselect(TakeObjects(player, line)); });

const Word s_copy(Word::scene, { "copy", "OBJECT ...", "copies PMI to the clipboard" },
    [](Player& player, Line& line) { PMI::CutCopyPaste::CopyToClipboard(TakeObjects(player, line)); });

}

}
