/*
 * Carries the definition of margins between the user's input and the margins themselves. Create
 * fills the fields from the margins that the parent lists for redefinition, and Commit turns the
 * fields back into one definition, which it gives to those margins or to new ones. The parent is
 * held by tag and looked up again on each use.
 */
#include "host/annotation/dimension/ordinate_margin_builder.h"

#include "host/object_model/schema.h"
#include "host/part/model_update.h"

namespace Quor::Annot {

OM_SCHEMA(OrdinateMarginBuilder, OM::ModelClass);

OrdinateMarginBuilder::OrdinateMarginBuilder()
{
    m_Reference = OM::NewObject<SELECT_OBJECT>();
    m_SecondPoint = OM::NewObject<SELECT_OBJECT>();
}

OrdinateMarginBuilder* OrdinateMarginBuilder::Create(BaseOrdinateDimensionBuilder* parent)
{
    if (!parent || !parent->GetBaseline()->GetOriginInUse())
        ERROR_raise(objectIsForeign);
    auto* builder = OM::NewObject<OrdinateMarginBuilder>();
    builder->SetOwningPart(parent->ask_owning_part());
    builder->m_parent = parent->GetTag();
    // Each margin overwrites the references and offsets of the one before, so the last one shows.
    // The directions add up, as Read sets a flag and never clears one.
    for (const Tag margin : parent->GetMarginsToRedefine())
        builder->Read(*OM::TagToTypedPointer<OrdinateMargin>(margin));
    return builder;
}

BaseOrdinateDimensionBuilder* OrdinateMarginBuilder::GetParent() const
{
    return OM::TagToTypedPointer<BaseOrdinateDimensionBuilder>(m_parent);
}

// A margin that has lost a reference is offered where it lies, laid out from the origin.
void OrdinateMarginBuilder::Read(const OrdinateMargin& margin)
{
    MarginDefinition definition = margin.GetDefinition();
    if (std::ranges::any_of(definition.references, IsLost))
        definition = { margin.GetOrdinateOrigin()->ToOrdinates(margin.GetData().location) };
    m_Reference->SetPick(DimensionGlueBuilder::MapAssociativityToPick(definition.references[0]));
    m_SecondPoint->SetPick(DimensionGlueBuilder::MapAssociativityToPick(definition.references[1]));
    // A vertical margin is set off along the baseline, hence the crossing: place (20, 35) gives a
    // vertical offset of 20 and a horizontal one of 35. GetDefinition crosses them back.
    m_VerticalOffset = definition.place.x;
    m_HorizontalOffset = definition.place.y;
    IsHorizontalOrdinate(margin.GetTag()) ? SetHorizontal(true) : SetVertical(true);
}

MarginDefinition OrdinateMarginBuilder::GetDefinition() const
{
    MarginDefinition definition { { m_VerticalOffset, m_HorizontalOffset } };
    DimensionGlueBuilder::InitAssociativityFromBuilder(m_Reference, definition.references[0]);
    DimensionGlueBuilder::InitAssociativityFromBuilder(m_SecondPoint, definition.references[1]);
    return definition;
}

int OrdinateMarginBuilder::Commit()
{
    BaseOrdinateDimensionBuilder& parent = *GetParent();
    std::vector<Tag> redefined = parent.GetMarginsToRedefine();
    // Checked before anything is changed: a listed margin whose object is gone ends the commit.
    if (!parent.GetBaseline()->GetOriginInUse() || std::ranges::count(redefined, nullptr, TAG_ask_pointer_of_tag))
        return lostAssociatedObject;
    std::erase_if(redefined, [this](Tag margin) { return !IsChosen(IsHorizontalOrdinate(margin)); });
    try {
        for (const Tag margin : redefined)
            OM::TagToTypedPointer<OrdinateMargin>(margin)->Redefine(GetDefinition());
        // The parent's whole list counts here, not the filtered one, so listed margins whose
        // direction isn't chosen don't lead to new ones.
        for (const bool horizontal : { true, false })
            if (parent.GetMarginsToRedefine().empty() && IsChosen(horizontal))
                OrdinateMargin::Create(*parent.GetBaseline()->GetOriginInUse(), horizontal, GetDefinition(), false);
        parent.SetRedefinedMargins(redefined);
        return UPDATE_do_update_no_message();
    } catch (const Error::Exception& error) {
        return error.askCode();
    }
}

}
