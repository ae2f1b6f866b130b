/*
 * Runs the dialog in which margins are defined for an ordinate origin: up to two picks, and an
 * offset for the horizontal and the vertical margin. init() makes a margin builder from the parent
 * command's ordinate builder, and the fields are created on that. While the user points, filter()
 * lets the parent builder judge each candidate; once a pick is made, update() replaces it with its
 * counterpart in the work part.
 */
#include "host/blocks/dimension/ordinate_origin_block.h"
#include "host/controls/number_fields.h"
#include "host/controls/toggles.h"
#include "host/dialog/command.h"
#include "host/interfaces/ordinate_dimensions.h"
#include "host/object_model/schema.h"
#include "host/pmi/design_in_context.h"

namespace Quor::AnnotUI {

using Annot::BaseOrdinateDimensionBuilder;

// The dialog "Define Margins". It is launched on the ordinate origin, with the builder of the ordinate dialog as
// parent.
class UICompOrdinateMargin : public UICOMP {
    OM_CLASS(UICompOrdinateMargin, UICOMP)
public:
    void init(OM::MethodicObject* origin) override
    {
        Base::init(origin);
        // The command must have been launched with a parent builder, as the margin builder is made
        // for it.
        JAX_BASE_BUILDER* builder = Journalled<JA::OrdinateMarginCollection>().CreateMarginBuilder(
            OM::Cast<BaseOrdinateDimensionBuilder>(ask_command()->AskParentBuilder()));
        // Comes before create_tree(), and filter() later reaches the parent through this builder.
        SetBuilder(builder);
        create_tree(builder, true);
    }

    void set_default_configuration() override
    {
        set_title("Define Margins");
        ask_ui_options()->Set(UIFW_options::hidesApply, true);
        m_reference->set_label_string("Select Point or Line");
        m_secondPoint->set_label_string("Select Second Point");
        for (UICOMP_selection* selection : GetSelections()) {
            selection->SetStepStatus(UIFW_STEP_optional);
            selection->SetNeedsObject(true);
            selection->allow_point_snaping(true);
            // Allows every kind of snap except the free cursor position, so a pick depends on
            // geometry.
            selection->set_snap_mask(~SnapToCursor);
            selection->ask_git()->ask_context()->snapsInComponents = true;
            selection->allow_full_journal(true);
            selection->JournalSnapType(true);
        }
        m_horizontal->set_title("Horizontal Margin");
        m_horizontalOffset->set_title("Offset from Baseline");
        m_vertical->set_title("Vertical Margin");
        m_verticalOffset->set_title("Offset from Perpendicular");
    }

    // No field carries its value over to the next launch.
    bool SaveChildMemory(UICOMP*) override { return false; }

    void filter(UIFW_git_client* client, Tag object, bool* accept) override
    {
        // Only the selection that asks is checked, and an object that was already refused stays
        // refused. The candidate is described in terms of the work part, as the parent builder
        // expects it.
        for (UICOMP_selection* selection : GetSelections())
            if (*accept && client == selection)
                *accept = GetBuilder()->GetParent()->IsMeasurementValid(DescribeOrdinateCandidate(*selection, object));
    }

    OM::UpdateResult update() override
    {
        // Only a changed selection is rewritten. The object may have been picked as the assembly
        // shows it, while the margin has to refer to the work part.
        for (UICOMP_selection* selection : GetSelections())
            if (auto* pick = OM::Cast<SELECT_OBJECT>(selection->ask_component()); selection->HasChanged())
                pick->SetPick(PMI::IPMIDesignInContextManager::MapPickToWorkPart(pick->GetPick()));
        return OM::TellOwnerIf(false);
    }

private:
    Annot::OrdinateMarginBuilder* GetBuilder() const { return OM::Cast<Annot::OrdinateMarginBuilder>(ask_builder()); }
    std::array<UICOMP_selection*, 2> GetSelections() const { return { m_reference, m_secondPoint }; }

    OM_CHILD(UICOMP_selection, m_reference);
    OM_CHILD(UICOMP_selection, m_secondPoint);
    OM_CHILD(UICOMP_toggle, m_horizontal);
    OM_CHILD(UICOMP_double, m_horizontalOffset);
    OM_CHILD(UICOMP_toggle, m_vertical);
    OM_CHILD(UICOMP_double, m_verticalOffset);
};

OM_SCHEMA(UICompOrdinateMargin, OM::Component, OM_ATTRIBUTE(0, m_reference), OM_ATTRIBUTE(1, m_secondPoint),
    OM_ATTRIBUTE(2, m_horizontal), OM_ATTRIBUTE(3, m_horizontalOffset), OM_ATTRIBUTE(4, m_vertical),
    OM_ATTRIBUTE(5, m_verticalOffset));

}
