/*
 * Shows the hole callout rows of a dimension search and ties them to their toggles. AskTables is
 * the one description of the rows: set_default_configuration lays them out from it, and init hands
 * it to the toggles once the tree stands. No builder is started here; the component works on the
 * one passed to init.
 */
#include "pmi/search/PMIUI_UICompSearchCriteriaCallout.h"

#include "host/automation/builder_base.h"
#include "host/dialog/named_properties.h"

namespace Quor::PMIUI {

using namespace UI::FW;

void UICompSearchCriteriaCallout::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    auto* rows = OM::Cast<JAX_BASE_BUILDER>(builder);
    // The cast gives null for an object that isn't a builder, and the tree is then made without
    // one, with false as the second argument.
    create_tree(rows, rows != nullptr);
    ManageSensitivityOfCalloutComponents();
}

void UICompSearchCriteriaCallout::ManageSensitivityOfCalloutComponents()
{
    LetTogglesFreeTheirRows(*this, AskTables());
}

void UICompSearchCriteriaCallout::set_default_configuration()
{
    LayOutTables(AskTables(), { .numberTitle = " " });
    m_calloutType->set_titles({ "Hole", "Diameter", "Cylindrical" });
    // The callout type belongs to no table, so it is placed by hand: it hangs on its toggle at the
    // left, with nothing attached above or to the right.
    UIFW_dialog_layout* layout = m_calloutType->ask_dialog_layout();
    layout->set_left_attachment(m_byCalloutType);
    layout->set_top_attachment(nullptr);
    layout->set_right_attachment(nullptr);
    SetIntProperty(m_screwSizeText, "MaxTextLength", 0);
    SetIntProperty(m_threadSizeText, "MaxTextLength", 0);
}

// The states go on where those of the dimension's page end.
std::vector<CriteriaTable> UICompSearchCriteriaCallout::AskTables() const
{
    // The numbers rise by two from 526 to 550, and the dimension's own rows stop at 524. After the
    // toggle come the places of the choice, the text and the number; nullptr keeps the text's
    // place empty in the numeric rows. The 2 or 3 of a table counts the fields of a row, toggle
    // included.
    return {
        { nullptr, 2, { { { 526, "byCalloutType" }, "Callout Type", m_byCalloutType, m_calloutType } } },
        { m_calloutTable1, 3,
            {
                { { 528, "byDiameter" }, "Diameter", m_byDiameter, m_diameterType, nullptr, m_diameterValue },
                { { 530, "byDepth" }, "Depth", m_byDepth, m_depthType, nullptr, m_depthValue },
                { { 532, "byPitch" }, "Pitch", m_byPitch, m_pitchType, nullptr, m_pitchValue },
                { { 534, "byAngle" }, "Angle", m_byAngle, m_angleType, nullptr, m_angleValue },
                { { 536, "byCounterboreDiameter" }, "Counterbore Diameter", m_byCounterboreDiameter,
                    m_counterboreDiameterType, nullptr, m_counterboreDiameterValue },
                { { 538, "byCounterboreDepth" }, "Counterbore Depth", m_byCounterboreDepth, m_counterboreDepthType,
                    nullptr, m_counterboreDepthValue },
                { { 540, "byCountersinkDiameter" }, "Countersink Diameter", m_byCountersinkDiameter,
                    m_countersinkDiameterType, nullptr, m_countersinkDiameterValue },
                { { 542, "byCountersinkAngle" }, "Countersink Angle", m_byCountersinkAngle, m_countersinkAngleType,
                    nullptr, m_countersinkAngleValue },
                { { 544, "byTaperAngle" }, "Taper Angle", m_byTaperAngle, m_taperAngleType, nullptr,
                    m_taperAngleValue },
                { { 546, "byThreadDepth" }, "Thread Depth", m_byThreadDepth, m_threadDepthType, nullptr,
                    m_threadDepthValue },
            } },
        { m_calloutTextTable, 3,
            {
                { { 548, "byScrewSize" }, "Screw Size", m_byScrewSize, m_screwSizeTextType, m_screwSizeText },
                { { 550, "byThreadSize" }, "Thread Size", m_byThreadSize, m_threadSizeTextType, m_threadSizeText },
            } },
    };
}

}
