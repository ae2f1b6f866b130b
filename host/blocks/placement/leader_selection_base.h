#pragma once

#include "host/controls/selection.h"

namespace Quor::UI::Comp {

// Picks the end of one leader.
class BaseLeaderSelection : public UICOMP_selection {
    OM_CLASS(BaseLeaderSelection, UICOMP_selection)
public:
    // Keeps the type and sets filter and snap for it; picks stay. At first the snap toggles also go back to their
    // defaults.
    void ReconfigureSelectionFromType(int leaderType, bool initial);

    int GetLeaderType() const { return m_leaderType; }

    // False: every candidate is refused.
    void SetLeaderAllowed(bool allowed) { m_leaderAllowed = allowed; }

    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void snap_filter(UIFW_git_client* client, Tag object, bool* accept) override;

protected:
    // Questions to the subclass; the base answers 0, none, false or changes nothing.

    // The preview annotation, which is no valid end.
    virtual void GetPreviewObject(Tag& annotation);

    // Whether a pick without an object is a valid end.
    virtual void CanTerminateToScreenPosition(bool& allowed);

    // Asked for the leader types 4 and 5, with the preview annotation as the other one.
    virtual void FilterForDatumFeature(Tag object, Tag other, bool& accept);

    // Says what kinds of objects are valid ends; the base takes all.
    virtual void ConfigureSelectionFilter(KZUI_selection_s* context);

    // True: any object under the cursor is a valid end.
    virtual bool IsLeaderParallelToScreen();

    bool TakesFreePoints() override;

private:
    bool CanEndOn(Tag object);

    OM_MEMBER(int, m_leaderType) = 0;
    OM_MEMBER(bool, m_leaderAllowed) = true;
};

}
