#include "annotation/leader/AnnotUI_UICompLeaderData.h"

namespace Quor::AnnotUI {

void UICompLeaderData::ResetDefaultArrowheadType() {}

}
