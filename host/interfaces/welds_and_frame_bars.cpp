/*
 * Registers the weld, id symbol and frame bar interfaces, and implements the two switches of
 * LineWeld, which write straight into the weld.
 */
#include "host/interfaces/welds_and_frame_bars.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<WeldCollection> s_welds;
const JAM::InterfaceRegistrant<LineWeldBuilder> s_weldBuilder;
const JAM::InterfaceRegistrant<LineWeld> s_weld;
const JAM::InterfaceRegistrant<IdSymbolCollection> s_balloons;
const JAM::InterfaceRegistrant<SymbolStyleBuilder> s_symbolStyle;
const JAM::InterfaceRegistrant<FrameBarCollection> s_frameBars;
const JAM::InterfaceRegistrant<BaseFrameBarBuilder> s_frameBarBuilder;
const JAM::InterfaceRegistrant<AddTicBuilder> s_ticBuilder;

}

void LineWeld::SetFollowsFeatureData(Annot::Weld* weld, bool follows) const
{
    // The action copies the pointer, not the weld, so the change lands in the caller's object; it
    // must not be null.
    const auto set = [=] { weld->followsFeatureData = follows; };
    Call(__func__, set, weld, follows);
}

void LineWeld::SetFollowsFeatureGeometry(Annot::Weld* weld, bool follows) const
{
    // Leaves the feature data switch as it is.
    const auto set = [=] { weld->followsFeatureGeometry = follows; };
    Call(__func__, set, weld, follows);
}

}
