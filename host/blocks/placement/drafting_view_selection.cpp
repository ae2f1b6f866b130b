#include "host/blocks/placement/drafting_view_selection.h"

#include "host/display/views.h"
#include "host/object_model/schema.h"

namespace Quor::DrawingUI {

OM_SCHEMA(UICompSelectDraftingView, OM::Component, OM_ATTRIBUTE(0, m_candidates),
    OM_ATTRIBUTE(1, m_showsAllViews));

void UICompSelectDraftingView::set_property(const Property::Value* value)
{
    if (value->IsNamed("ShowAllViews"))
        m_showsAllViews = value->GetLogical();
    else if (!value->IsNamed("ShowCandidateViewList"))  // The list would only show them
        Base::set_property(value);
}

void UICompSelectDraftingView::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    Base::filter(client, object, accept);
    const std::vector<Tag> candidates = m_candidates.Get();
    const bool isCandidate = m_showsAllViews || candidates.empty() || std::ranges::count(candidates, object) > 0;
    *accept = *accept && isCandidate && OM::TagToTypedPointer<VIEW_base>(object);
}

}
