#include "host/controls/number_fields.h"
#include "host/controls/toggles.h"
#include "host/dialog/command.h"
#include "host/interfaces/ordinate_dimensions.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"

namespace Quor::AnnotUI {

// Defines a horizontal margin, a vertical one or both, through one place. It is launched on the ordinate origin, with
// the builder of the ordinate dialog as parent. When that lists margins to redefine, it moves those instead.
class UICompOrdinateMargin : public UICOMP {
    OM_CLASS(UICompOrdinateMargin, UICOMP)
public:
    void init(OM::MethodicObject* origin) override
    {
        Base::init(origin);
        create_tree(nullptr, true);
    }

    void set_default_configuration() override
    {
        set_title("Define Margins");
        ask_ui_options()->Set(UIFW_options::hidesApply, true);
        m_horizontal->set_title("Horizontal Margin");
        m_horizontalOffset->set_title("Offset from Baseline");
        m_vertical->set_title("Vertical Margin");
        m_verticalOffset->set_title("Offset from Perpendicular");
    }

    void dialog_post_constructor(DLG_cb_data_s*) override
    {
        for (const Tag tag : GetParentBuilder()->marginsToRedefine.Get()) {
            const Math::Point2& place = OM::TagToTypedPointer<Annot::OrdinateMargin>(tag)->GetPlace();
            m_verticalOffset->set_value(place.x);
            m_horizontalOffset->set_value(place.y);
            GetToggle(Annot::IsHorizontalOrdinate(tag))->set_value(true);
        }
    }

    bool SaveChildMemory(UICOMP*) override { return false; }

    int on_apply() override
    {
        const double along = m_verticalOffset->ask_value(), across = m_horizontalOffset->ask_value();
        Annot::BaseOrdinateDimensionBuilder* builder = GetParentBuilder();
        for (const Tag margin : builder->marginsToRedefine.Get())
            if (GetToggle(Annot::IsHorizontalOrdinate(margin))->ask_value()) {
                Journalled<JA::OrdinateMargin>().SetPlace(margin, along, across);
                builder->redefinedMargins.Edit().push_back(margin);
            }
        for (const bool horizontal : { true, false })
            if (builder->marginsToRedefine->empty() && GetToggle(horizontal)->ask_value())
                Journalled<JA::OrdinateMarginCollection>().CreateMargin(
                    OM_ask_object_tag(ask_component()), horizontal, along, across);
        return UPDATE_do_update_no_message();
    }

private:
    Annot::BaseOrdinateDimensionBuilder* GetParentBuilder() const
    {
        auto* builder = OM::Cast<Annot::BaseOrdinateDimensionBuilder>(ask_command()->AskParentBuilder());
        if (!builder)
            ERROR_raise(Annot::objectIsForeign);
        return builder;
    }

    UICOMP_toggle* GetToggle(bool horizontal) const { return horizontal ? m_horizontal.Get() : m_vertical.Get(); }

    OM_CHILD(UICOMP_toggle, m_horizontal);
    OM_CHILD(UICOMP_double, m_horizontalOffset);
    OM_CHILD(UICOMP_toggle, m_vertical);
    OM_CHILD(UICOMP_double, m_verticalOffset);
};

OM_SCHEMA(UICompOrdinateMargin, OM::Component, OM_ATTRIBUTE(0, m_horizontal), OM_ATTRIBUTE(1, m_horizontalOffset),
    OM_ATTRIBUTE(2, m_vertical), OM_ATTRIBUTE(3, m_verticalOffset));

}
