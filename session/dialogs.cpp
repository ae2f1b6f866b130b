/*
 * Finds dialogs among the classes that the object model knows, by name or by the object that they
 * edit. Names are read from the registered classes at each call, so dialogs of a library loaded
 * later are found as well. The search by object is the costly one, since it opens the dialogs one
 * after another.
 */
#include "session/dialogs.h"

#include <algorithm>

#include "host/automation/builder_base.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/scripted_user.h"
#include "host/system/faults.h"
#include "host/system/near_words.h"
#include "session/line.h"

namespace Quor::Session {

std::vector<std::string> AskDialogClasses()
{
    std::vector<std::string> names;
    for (const int id : OM::AskClasses())
        if (IsDialogClass(id))
            names.push_back(OM_ask_class_name(id));
    std::ranges::sort(names);
    return names;
}

std::string FindDialogClass(const std::string& end)
{
    std::vector<std::string> fitting;
    // Full names count as ends too, so a name that is also the end of a longer one fits twice and
    // is refused.
    for (const int id : OM::AskClasses())
        if (const std::string_view name = OM_ask_class_name(id); name.ends_with(end) && IsDialogClass(id))
            fitting.emplace_back(name);
    if (fitting.empty())
        Refuse("the class of a dialog", end, System::FindNearest(end, AskDialogClasses()));
    if (fitting.size() > 1)
        Refuse("a name that only one dialog has", end, fitting);
    return fitting.front();
}

std::vector<std::string> FindEditors(Tag object, ScriptedUser& user)
{
    const Headless::Trial trial;
    std::vector<std::string> editors = AskDialogClasses();
    // Drops a dialog that doesn't open on the object, has no such builder, or whose builder holds
    // another object, as when it would create a new one.
    std::erase_if(editors, [&](const std::string& dialog) {
        const UICOMP* opened = user.Open(dialog.c_str(), OM::TagToTypedPointer<OM::MethodicObject>(object));
        const auto* builder = opened ? OM::Cast<JAX_BASE_BUILDER>(opened->ask_builder()) : nullptr;
        return !builder || OM_ask_object_tag(builder->AskObject()) != object;
    });
    // The dialog that was tried last may still be open.
    user.Cancel();
    trial.Forget();
    return editors;
}

}
