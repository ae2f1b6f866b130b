/*
 * Offers the fields of an extrusion and previews it by the curves of its outline. The fields write
 * to an extrude builder, and ShowSweep brings their sensitivity and the direction arrow in line
 * with it after each change. preview turns the builder's outline into a hidden temporary body and
 * hands it to the parent, while preview_body is what makes such a body visible. The block deletes
 * its body before making another and when it is itself destroyed.
 */
#include "host/blocks/section/extrude_block.h"

#include "host/dialog/preview_block.h"
#include "host/geometry/outline.h"
#include "host/object_model/schema.h"
#include "host/part/part_context.h"

namespace Quor {

OM_SCHEMA(UICOMP_feature, OM::Component);
OM_SCHEMA(UICOMP_extrude1, OM::Component, OM_ATTRIBUTE(0, m_section), OM_ATTRIBUTE(1, m_vector),
    OM_ATTRIBUTE(2, m_direction), OM_ATTRIBUTE(3, m_start), OM_ATTRIBUTE(4, m_end), OM_ATTRIBUTE(5, m_body),
    OM_ATTRIBUTE(6, m_isEnabled));

namespace {

// A body of which only the curves at its ends are drawn.
class PreviewBody : public RM_displayable_entity, public Headless::IOutlined {
    OM_CLASS(PreviewBody, RM_displayable_entity)
public:
    static Tag Create(std::vector<Headless::Shape> outline)
    {
        auto* body = OM::NewObject<PreviewBody>();
        body->SetEntityType(RM_solid, RM_body);
        // The body joins the work part as a solid body but is kept out of the journal, and it
        // stays hidden until preview_body shows it.
        body->SetOwningPart(CONTEXT_ask_work_part());
        body->SetNoJournal();
        body->hidden = true;
        Math::GrowingBox box;
        // The extent is grown from the boxes of all curves, as there is no real solid to measure.
        for (const Headless::Shape& curve : outline)
            box.Add(BoxAround(curve));
        body->extent = Headless::Extent(box.Get());
        body->m_outline = std::move(outline);
        return body->GetTag();
    }

    std::vector<Headless::Shape> GetOutline() const override { return m_outline; }

private:
    OM::Field<std::vector<Headless::Shape>> m_outline { this };
};

OM_SCHEMA(PreviewBody, OM::ModelClass);

void ConfigureLimit(UICOMP_double& field, const char* title, EXTEND_BUILDER* limit)
{
    field.set_title(title);
    // The limits can be read here but not typed in; their values come from the bound builder.
    field.SetReadWrite(false);
    field.set_parent_builder(limit, "Distance");
}

}

void UICOMP_feature::init(OM::MethodicObject* feature)
{
    Base::init(feature);
    // Not every dialog has a preview block, hence the test.
    if (UIFW_preview_block* controls = ask_preview_block())
        controls->set_visibility(false);
}

void UICOMP_extrude1::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
}

void UICOMP_extrude1::set_default_configuration()
{
    m_section->set_label_string("Select Curve");
    m_section->set_many(true);
    m_section->set_scope(SEL_scope_work_part_only);
    m_section->SetStepStatus(UIFW_STEP_required);
    SEL_enable_all_wires_and_edges(m_section->ask_filter(), false);
    m_vector->set_label_string("Specify Vector");
    m_vector->set_scope(SEL_scope_work_part_only);
    m_direction->set_label_string("Reverse Direction");
    ConfigureLimit(*m_start, "Start", ask_extrude_builder()->GetLimits()->GetStartExtend());
    ConfigureLimit(*m_end, "End", ask_extrude_builder()->GetLimits()->GetEndExtend());
    ShowSweep();
}

void UICOMP_extrude1::refresh_dialog()
{
    Base::refresh_dialog();
    ShowSweep();
}

OM::UpdateResult UICOMP_extrude1::update()
{
    EXTRUDE_BUILDER& builder = *ask_extrude_builder();
    // A new vector starts unreversed. This comes before the button is looked at, so a press in the
    // same update still reverses the new vector.
    if (m_vector->HasChanged())
        builder.SetIsReversed(false);
    if (m_direction->HasChanged())
        builder.SetProperty("IsReversed", !builder.GetIsReversed(), true);
    ShowSweep();
    return OM::UpdateResult::tellOwner;
}

void UICOMP_extrude1::ShowSweep()
{
    // Vector, direction and limits mean nothing without a section, so they wait for the first
    // picked curve.
    for (UICOMP* field : std::initializer_list<UICOMP*> { m_vector, m_direction, m_start, m_end })
        field->set_sensitivity(!m_section->ask_picks().empty());
    // Without a cutter the arrow keeps its last place.
    if (const std::optional<EXTRUDE_BUILDER::Cutter> cutter = ask_extrude_builder()->GetCutterObject()) {
        m_direction->set_origin(cutter->origin);
        m_direction->set_direction(cutter->sweep);
    }
}

void UICOMP_extrude1::preview()
{
    // The old body goes first, even if no new one follows: a disabled block or an empty outline
    // leaves no preview.
    delete_preview();
    std::vector<Headless::Shape> outline = m_isEnabled ? ask_extrude_builder()->AskOutline() : decltype(outline)();
    if (outline.empty())
        return;
    m_body = PreviewBody::Create(std::move(outline));
    ask_parent()->preview_body(m_body);
}

void UICOMP_extrude1::preview_body(Tag body)
{
    if (auto* shown = OM::TagToTypedPointer<RM_entity>(body))
        shown->hidden = false;
}

void UICOMP_extrude1::delete_preview() { OM_delete_object(TAG_ask_pointer_of_tag(m_body)); }

void UICOMP_extrude1::ask_popup_cand(std::vector<Tag>& candidates)
{
    // The tag can outlast its body, so only a body that still exists is offered.
    if (TAG_ask_pointer_of_tag(m_body))
        candidates.push_back(m_body);
}

void UICOMP_extrude1::cascade_destroy()
{
    // The body is an object of its own and has to go while m_body can still be read.
    delete_preview();
    Base::cascade_destroy();
}

}
