#include "host/blocks/placement/drafting_view_selection.h"

#include "host/display/views.h"
#include "host/object_model/schema.h"

namespace Quor::DrawingUI {

OM_SCHEMA(UICompSelectDraftingView, OM::Component, OM_ATTRIBUTE(0, m_candidates));

void UICompSelectDraftingView::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    Base::filter(client, object, accept);
    const auto showsAll = ask_property("ShowAllViews");
    const bool isCandidate = m_candidates->empty() || (showsAll && showsAll->GetLogical())
        || std::ranges::find(m_candidates.Get(), object) != m_candidates->end();
    *accept = *accept && isCandidate && OM::TagToTypedPointer<VIEW_base>(object);
}

}
