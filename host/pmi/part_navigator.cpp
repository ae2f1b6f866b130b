#include "host/pmi/part_navigator.h"

#include "host/display/views.h"
#include "host/part/parts.h"
#include "host/pmi/tools/model_view_order.h"
#include "host/system/reset.h"

namespace Quor {

namespace {

System::SessionState<std::vector<Tag>> s_modelViewRows, s_refreshedObjects;

void RefreshModelViews(Tag part)
{
    for (const Tag tag : *s_modelViewRows)
        if (auto* row = OM::TagToTypedPointer<MVNAV_root_node>(tag); row && row->GetOwningPart() == part)
            row->Refresh();
}

}

void PN_refresh_for_objects(const std::vector<Tag>& objects)
{
    *s_refreshedObjects = objects;
    for (const Tag object : objects)
        if (VIEW_is_modeling_type(object))
            RefreshModelViews(PART_ask_part_of_object(object));
}

const std::vector<Tag>& Headless::AskObjectsRefreshedInNavigator() { return *s_refreshedObjects; }

void Headless::ShowInPartNavigator(Tag modelViewsRow) { s_modelViewRows->push_back(modelViewsRow); }

}
