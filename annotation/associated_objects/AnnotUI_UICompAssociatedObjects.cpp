/*
 * Runs a dialog block around one selection and ties it to an associated objects builder. init
 * builds the tree on that builder, set_default_configuration sets which kinds can be picked, and
 * the two filters can turn an object down before the base class is asked. When the picks change,
 * update adjusts them and notes, in the block and in the builder, that the user made the choice.
 * Readers should mind the source: the list of objects comes from the builder, the last pick from
 * the selection. Without a builder the list reads as empty and SetObjects does nothing.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"

#include "common/associable_objects.h"
#include "common/menu_items.h"
#include "host/annotation/centerline/region_queries.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/glue_builder.h"
#include "host/dialog/diagnostics.h"
#include "host/dialog/framework.h"
#include "host/interfaces/session.h"
#include "host/pmi/design_in_context.h"

namespace Quor::AnnotUI {

namespace {

using InContext = PMI::IPMIDesignInContextManager;

// What those who design dialogs for the host itself may set.
constexpr const char* apiSelectionType = "API Selection Type";
constexpr int onlyInStyler = 16;

// Those families build on this one, so their builders are known by name.
bool Measures(const Annot::GlueBuilder* builder)
{
    // None counts as not measuring, so the answer of FindAbove can be passed in unchecked.
    return builder
        && (builder->IsOfClass(OM::AskClassId("Quor::Annot::DimensionGlueBuilder"))
            || builder->IsOfClass(OM::AskClassId("Quor::PMI::CoordinateNoteBuilder")));
}

// Trades picks for their counterparts in the work part, and only while designing in context. With
// picks A and B, where B is known there as C, A stays and B gives way to C.
void MapPicksToWorkPart(UICOMP_selection& selection)
{
    if (!InContext::IsDesignInContext())
        return;
    for (const Tag picked : selection.flatten())
        if (const Tag own = InContext::AsWorkPartHasIt(picked); own != picked) {
            selection.remove(picked);
            selection.insert(own);
        }
}

// Both tests must hold: boundary geometry is refused only when it is also a valid object of the
// drafting kind.
bool BoundsRegionOnDrawing(Tag object)
{
    constexpr int draftingGeometry = 7;
    return Draft::Util::IsValidObject(object, draftingGeometry) && Annot::BaseRegion::IsBoundaryGeometry(object);
}

}

void UICompAssociatedObjects::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    create_tree(builder, true);
    m_orvoobjects->SuppressStoringScopeInDialogMemory(true);
    // The builder's flag carries over, so a choice recorded there earlier counts as the user's
    // from the start. Without a builder it is false.
    m_explicitlySelected = GetBuilder() && GetBuilder()->GetExplicitlySelected();
}

void UICompAssociatedObjects::set_default_configuration()
{
    set_title("AssociatedObjectsBuilder");
    m_orvoobjects->set_label_string("Select Object");
    m_orvoobjects->SetTooltipText("Objects");
    m_orvoobjects->set_cue("Select associated objects");
    SelectAssociableObjects(*m_orvoobjects);
    EnableAssociableKinds(
        *m_orvoobjects, GetBuilder() ? GetBuilder()->GetFilterTriples() : std::vector<SEL_filter_triple_s> {});
    // The routing kinds are switched off only if the builder names no kinds itself and the glue
    // builder above it is one for dimensions or coordinate notes.
    if (GetBuilder() && GetBuilder()->GetFilterTriples().empty()
        && Measures(Annot::GlueBuilder::FindAbove(*GetBuilder())))
        SEL_enable_filter_triples(m_orvoobjects->ask_filter(), routingKinds, false);
    m_orvoobjects->SetAllowMeshedEntities(true);
    SEL_enable_all_faceted_types(m_orvoobjects->ask_filter());
    m_orvoobjects->set_secondary_visibility(true);
}

// The kinds also go to the builder, because set_default_configuration takes them from there.
void UICompAssociatedObjects::SetFilterTriples(const std::vector<SEL_filter_triple_s>& kinds)
{
    SEL_enable_filter_triples(m_orvoobjects->ask_filter(), kinds, true);
    if (GetBuilder())
        GetBuilder()->SetFilterTriples(kinds);
}

Annot::AssociatedObjectsBuilder* UICompAssociatedObjects::GetBuilder() const
{
    return OM::Cast<Annot::AssociatedObjectsBuilder>(ask_component());
}

OM::UpdateResult UICompAssociatedObjects::update()
{
    if (m_orvoobjects->HasChanged()) {
        MapPicksToWorkPart(*m_orvoobjects);
        m_explicitlySelected = true;
        // Written only while the builder lacks the flag, so later picks do not set the property
        // again.
        if (GetBuilder() && !GetBuilder()->GetExplicitlySelected())
            GetBuilder()->SetProperty("ExplicitlySelected", true, true);
    }
    return OM::UpdateResult::tellOwner;
}

void UICompAssociatedObjects::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // This test can only refuse. The base class is called even after a refusal, with accept
    // already false.
    if (IsComponentInContext(object) || BoundsRegionOnDrawing(object))
        *accept = false;
    Base::filter(client, object, accept);
}

void UICompAssociatedObjects::delete_filter(UIFW_git_client* client, Tag& object, bool& accept)
{
    if (!CanTakeAssociatedObjectAway(m_annotation, object))
        accept = false;
    Base::delete_filter(client, object, accept);
}

int UICompAssociatedObjects::ask_popup_items(GIT_popup_event_s*, DYN_POP_item_s** items)
{
    return WriteMenuItems({ { .label = "Associated Objects",
                              .icon = "associated_objects",
                              .index = 1,
                              .action = [this] { ask_framework()->SetFocus(m_orvoobjects); } } },
        items);
}

void UICompAssociatedObjects::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    list->Set("StepStatus", Property::EnumItem { AskStepStatus() }, 0,
        { { "Required", 0 }, { "Optional", 1 }, { "Satisfied", 2 } });
    list->Set("Many", Property::EnumItem { m_orvoobjects->ask_many() }, 0, { { "Single", 0 }, { "Multiple", 1 } },
        "SelectMode");
    if (STYLER_in_styler() && !STYLER_is_customer_version()) {
        // A value that is already in the list is entered again as it was; otherwise the entry
        // starts as an empty string.
        const Property::Value* kept = list->Find(apiSelectionType);
        list->Set(apiSelectionType, kept ? Property::Value(*kept) : Property::Value(UString()), onlyInStyler);
    }
}

void UICompAssociatedObjects::set_property(const Property::Value* value)
{
    // A kept API selection type ends here and reaches neither the base class nor the selection.
    if (STYLER_in_styler() && keep_if_named(*value, { apiSelectionType }))
        return;
    // These two are the selection's alone.
    if (!value->IsNamed("StepStatus") && !value->IsNamed("Many"))
        Base::set_property(value);
    m_orvoobjects->set_property(value);
}

std::vector<Tag> UICompAssociatedObjects::GetSelectedObjects() const
{
    return GetBuilder() ? GetBuilder()->AskObjects() : std::vector<Tag> {};
}

bool UICompAssociatedObjects::Contains(Tag object) const { return GetBuilder() && GetBuilder()->Contains(object); }

Tag UICompAssociatedObjects::GetLastSelectedObject() const
{
    const std::optional<SEL_selected_object_s> last = m_orvoobjects->ask_last();
    return last ? last->object : NULL_TAG;
}

void UICompAssociatedObjects::AddObject(Tag object)
{
    if (object)
        m_orvoobjects->insert(object);
}

void UICompAssociatedObjects::RemoveObject(Tag object)
{
    if (object)
        m_orvoobjects->remove(object);
}

void UICompAssociatedObjects::AddMultipleObjects(const std::vector<Tag>& objects)
{
    if (!objects.empty())
        m_orvoobjects->InsertMultiWithJA(objects);
}

// The list goes through the journal to the builder and not to the selection, which therefore has
// to be refreshed afterwards.
void UICompAssociatedObjects::SetObjects(const std::vector<Tag>& objects)
{
    if (objects.empty() || !GetBuilder())
        return;
    Journalled<JA::SelectObjectList>().SetObjects(GetBuilder()->GetOrvoobjects(), objects);
    m_orvoobjects->refresh_dialog();
}

}
