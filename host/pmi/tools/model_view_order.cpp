/*
 * Lists the model views of a part in the order chosen for it, and gives that list to the navigator
 * row and to the search for views that show a PMI. The choice lives in one ModelViewOrders object
 * per part: readers look it up without making it, while writers go through ModelViewOrders::Of,
 * which makes it when needed. The navigator row keeps a list of its own, so a new order appears
 * there only after Refresh.
 */
#include "host/pmi/tools/model_view_order.h"

#include "host/automation/description.h"
#include "host/automation/interface_registry.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/part_navigator.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/pmi_views.h"

namespace Quor::PMI {

OM_SCHEMA(ModelViewOrders, OM::ModelClass);
OM_SCHEMA(ExplicitOrderBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    "OrvoOpen.Annotations.PmiManager", "CreateExplicitOrderBuilder", &CreateInPart<ExplicitOrderBuilder>);

const Headless::Describer<ModelViewOrders> s_describer([](const ModelViewOrders& orders, Headless::Description& text) {
    text.Show("model views", AskOrderedModelViews(orders.GetOwningPart()));
    for (const Portico::OrderList& order : orders.saved.Get())
        text.Show("saved order", order);
    text.Add("active order", orders.activeName.Get());
    text.Add("sort method", orders.activeSortMethod.Get());
});

// Asking makes none.
const ModelViewOrders* FindOrders(Tag part)
{
    // Null for a part that has no orders yet; callers take that as creation order with nothing
    // saved.
    return OM::TagToTypedPointer<ModelViewOrders>(
        OM::AskNextObjectOfPart(part, ModelViewOrders::ThisClassId, NULL_TAG));
}

std::string_view NameOf(Tag view) { return OM::TagToTypedPointer<VIEW_base>(view)->GetUserName().utf8_str(); }

}

ModelViewOrders* ModelViewOrders::Of(Tag part) { return OM::AskRootOfPart<ModelViewOrders>(part); }

int ModelViewOrders::FindSaved(const UString& name) const
{
    // The first match is the only one, because SaveOrder replaces an order of the same name.
    const auto order = std::ranges::find(saved.Get(), name, &Portico::OrderList::name);
    return order == saved->end() ? -1 : static_cast<int>(order - saved->begin());
}

int GetActiveSortMethod(Tag part)
{
    const ModelViewOrders* orders = FindOrders(part);
    // 0 is byCreation.
    return orders ? orders->activeSortMethod.Get() : 0;
}

void SetActiveSortMethod(Tag part, int method)
{
    ModelViewOrders* orders = ModelViewOrders::Of(part);
    orders->activeSortMethod = method;
    // Going from byName to explicitOrder leaves 1 recorded here, so the method used before can
    // still be found.
    if (method != ModelViewOrders::explicitOrder)
        orders->recordedSortMethod = method;
}

std::vector<Tag> AskOrderedModelViews(Tag part)
{
    std::vector<Tag> views = VIEW_ask_modeling_views_in_part(part);
    switch (GetActiveSortMethod(part)) {
    // Views of equal name stay in creation order in both directions, because the sorts are stable.
    // For byCreation no case applies and the list stays as it was asked.
    case ModelViewOrders::byName: std::ranges::stable_sort(views, std::less(), NameOf); break;
    case ModelViewOrders::byNameReversed: std::ranges::stable_sort(views, std::greater(), NameOf); break;
    case ModelViewOrders::explicitOrder: {
        // With C, A as the explicit order and A, B, C as the views, C gets 0 and A gets 1, while B
        // has no position and sorts as SIZE_MAX, which gives C, A, B. A view named twice keeps its
        // first position. The orders exist here, since without them the method would be 0.
        std::unordered_map<Tag, std::size_t> positions;
        for (const Tag view : FindOrders(part)->current->elements)
            positions.emplace(view, positions.size());
        std::ranges::stable_sort(
            views, {}, [&](Tag view) { return positions.contains(view) ? positions[view] : SIZE_MAX; });
        break;
    }
    }
    return views;
}

void ExplicitOrderBuilder::SaveOrder(const Portico::OrderList& order)
{
    ModelViewOrders* orders = ModelViewOrders::Of(ask_owning_part());
    orders->hasManager = true;
    // An order of a known name is replaced where it stands, so the positions of the others stay
    // valid. Neither the current order nor the active name changes.
    if (const int position = orders->FindSaved(order.name); position >= 0)
        orders->saved.Edit()[position] = order;
    else
        orders->saved.Edit().push_back(order);
}

int ExplicitOrderUtils::CheckIfOrderNameExists(Tag part, const UString& name)
{
    const ModelViewOrders* orders = FindOrders(part);
    return orders ? orders->FindSaved(name) : -1;
}

bool ExplicitOrderUtils::AreEntriesEligibleForOrdering(const std::vector<UString>& names)
{
    std::set<std::string_view> different;
    for (const UString& name : names)
        different.insert(name.utf8_str());
    // A repeated name makes the set smaller: A, B, A gives two different names out of three and is
    // refused.
    return names.size() >= 2 && different.size() == names.size() && !different.contains("");
}

}

namespace Quor {

OM_SCHEMA(MVNAV_root_node, OM::ModelClass);

MVNAV_root_node* MVNAV_root_node::Create(Tag part)
{
    auto* node = OM::NewObject<MVNAV_root_node>();
    node->SetOwningPart(part);
    // Needs the owning part, and fills the row before the navigator shows it.
    node->Refresh();
    Headless::ShowInPartNavigator(node->GetTag());
    return node;
}

std::vector<Tag> MVNAV_root_node::GetChildren() const
{
    std::vector<Tag> views;
    if (isExpanded)
        std::ranges::copy_if(m_children.Get(), std::back_inserter(views), TAG_ask_pointer_of_tag);
    return views;
}

void MVNAV_root_node::Refresh() { m_children = PMI::AskOrderedModelViews(GetOwningPart()); }

bool MVNAV_root_node::HasAppliedOrder() const
{
    // The lists are compared whole, so a view added or deleted since the current order was set
    // also counts as a difference.
    const PMI::ModelViewOrders* orders = PMI::FindOrders(GetOwningPart());
    return orders
        && (orders->activeName != UString()
            || (!orders->current->elements.empty()
                && orders->current->elements != VIEW_ask_modeling_views_in_part(GetOwningPart())));
}

std::vector<Tag> PMINAV::PMINAV_ListOfModelViews(Tag pmi)
{
    const Tag part = Part::Context::GetCoreRootPartTag();
    std::vector<Tag> showing, views = PMI::AskOrderedModelViews(part);
    PMI_ask_views_of_pmi(PMI_ask_owner(pmi), part, showing);
    // The binary search relies on ascending tags in the list of showing views. Erasing keeps the
    // navigator's order of the rest.
    std::erase_if(views, [&](Tag view) { return !std::ranges::binary_search(showing, view); });
    return views;
}

void PMINAV::PMINAV_NavigateToPmiInModelView(Tag pmi, Tag view)
{
    auto* target = OM::TagToTypedPointer<VIEW_base>(view);
    if (!target)
        return;
    // The view changes even if it turns out not to show the PMI; only the centring is then left
    // out.
    UI_VIEW_change_to_work_view(view);
    std::vector<Tag> shown = PMI_ask_instances_in_view(pmi, view);
    if (shown.empty())
        return;
    const auto componentOf = [](Tag object) { return OCC_ask_parent_part_occ(object); };
    // A view can show the PMI in several components. The instance in the component of the given
    // one is preferred, and the first one shown stands in if there is none.
    const auto own = std::ranges::find(shown, componentOf(pmi), componentOf);
    const Tag instance = own == shown.end() ? shown.front() : *own;
    const Math::Point3& origin =
        OM::TagToTypedPointer<ANNOT_annotation>(OCC_ask_original_of_occ(instance))->GetOrigin();
    // The origin is in the coordinates of the part that holds the annotation, so an occurrence's
    // has to be brought into the displayed part.
    target->zoomCentre = OCC_is_occurrence(instance) ? Transform(OCC_ask_transform_of_occ(instance), origin) : origin;
}

}
