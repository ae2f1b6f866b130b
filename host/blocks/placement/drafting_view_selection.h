#pragma once

#include <vector>

#include "host/controls/selection.h"

namespace Quor::DrawingUI {

// Selection of the drafting view to which an annotation belongs.
class UICompSelectDraftingView : public UICOMP_selection {
    OM_CLASS(UICompSelectDraftingView, UICOMP_selection)
public:
    // Views that can be picked; with none, or with the property "ShowAllViews", every view.
    void SetCandidateViews(const std::vector<Tag>& views) { m_candidates = views; }

    void set_property(const Property::Value* value) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;

private:
    OM_TAGS(m_candidates);
    OM_MEMBER(bool, m_showsAllViews) = false;
};

}
