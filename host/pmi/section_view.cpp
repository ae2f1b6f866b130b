#include "host/pmi/section_view.h"

#include "host/display/views.h"

namespace Quor::PMI {

bool IsLightweightSectionView(Tag view) { return VIEW_is_modeling_type(view) && VIEW_ask_dynamic_section(view); }

}
