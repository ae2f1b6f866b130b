#pragma once

#include "host/controls/point_field.h"
#include "host/pmi/region/region_builder.h"

namespace Quor::PMIUI {

// One row of the region dialog: an area given by faces, by a loop of curves, or by both and a point on the side that is
// meant.
class UICompArbitraryAreaSeed : public UICOMP {
    OM_CLASS(UICompArbitraryAreaSeed, UICOMP)
public:
    void init(OM::MethodicObject* area) override;
    void set_default_configuration() override;
    const char* AskBlockName() override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void focus(bool gained) override;
    OM::UpdateResult update() override;

    // The code says what is wrong, 0 for nothing.
    bool ContainsValidData(int& code) const;
    bool Empty() const;

    void SetSelectFaceSensitivity();
    void SetSelectionRequiredStatus();
    void SetSpecifyPointSensitivity();

protected:
    friend struct UICompArbitraryAreaSeedFactory;

    void InitCreate(bool isSeed, PMI::ArbitraryAreaSeedBuilder* area);

private:
    // None for the seed of the list.
    PMI::ArbitraryAreaSeedBuilder* GetArea() const { return OM::Cast<PMI::ArbitraryAreaSeedBuilder>(ask_component()); }

    int FindFault() const;
    bool HasAcceptableCurves() const;
    void FollowInput();

    OM_CHILD(UICOMP_selection, m_selectFace);
    OM_CHILD(UICOMP_selection, m_specifyCurves);
    OM_CHILD(UICOMP_point, m_specifyPoint);
    OM_MEMBER(bool, m_isSeed) = false;
};

struct UICompArbitraryAreaSeedFactory {
    // A row without an area makes one, unless it is the seed from which the list fills new rows.
    static UICompArbitraryAreaSeed* Create(bool isSeed, PMI::ArbitraryAreaSeedBuilder* area);
};

}
