#include "host/blocks/placement/origin_tool.h"

#include "host/annotation/core/annotation_object.h"
#include "host/blocks/placement/rubberband.h"
#include "host/system/message_log.h"

namespace Quor::AnnotUI::Origin {

int LaunchFromBlock(RUBBERBAND_rubberband_data_s* data, int toolType, int* usedToolType)
{
    if (!LaunchFromBlockForEdit(RUBBERBAND_ask_annotation(data), toolType, usedToolType))
        return 0;
    RUBBERBAND_cancel(data);
    return 1;
}

bool LaunchFromBlockForEdit(Tag annotation, int toolType, int* usedToolType)
{
    *usedToolType = toolType;
    auto* moved = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    const auto answer = MessageLog::Get().Take<OriginToolAnswer>();
    if (!moved || !answer)
        return false;
    moved->RemoveAssociativeOrigin();
    moved->SetOrigin(answer->point);
    *usedToolType = answer->toolType;
    return true;
}

}
