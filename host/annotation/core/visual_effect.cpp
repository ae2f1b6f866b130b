#include "host/annotation/core/visual_effect.h"

#include <map>

#include "host/system/reset.h"

namespace Quor::Annot {

namespace {

System::SessionState<std::map<std::pair<Tag, Tag>, std::shared_ptr<const IRender>>> s_renders;  // By view and object

}

std::shared_ptr<const IRender> IRenderAPI::GetGenericRender(Tag view, Tag occurrence, Tag annotation)
{
    for (const Tag object : { occurrence, annotation })
        if (const auto found = s_renders->find({ view, object }); found != s_renders->end() && found->second)
            return found->second;
    return nullptr;
}

void IRenderAPI::SetRender(Tag view, Tag annotation, std::shared_ptr<const IRender> render)
{
    (*s_renders)[{ view, annotation }] = std::move(render);
}

}
