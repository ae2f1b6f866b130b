#include "host/selection/preselection.h"

#include "host/system/reset.h"

namespace Quor {

namespace {

System::SessionState<std::vector<Tag>> s_selected;
System::SessionState<SEL_global_filter> s_filter;

}

std::vector<Tag> SEL_ask_preselection()
{
    std::erase_if(*s_selected, [](Tag object) { return !TAG_ask_pointer_of_tag(object); });
    return *s_selected;
}

void SEL_set_global_filter(SEL_global_filter filter) { *s_filter = filter; }

SEL_global_filter SEL_ask_global_filter() { return *s_filter; }

void Headless::Preselect(std::vector<Tag> objects)
{
    std::erase_if(objects, [](Tag object) { return *s_filter && !(*s_filter)(object); });
    *s_selected = std::move(objects);
}

}
