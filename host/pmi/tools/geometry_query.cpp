/*
 * Looks for PMI that refer to picked geometry and, apart from that, limits display and selection
 * to a given set of PMI. A commit turns the picks into pairs of prototype and component, compares
 * what each display instance refers to with them, first in the displayed part and then once for
 * each component, and ends any temporary display before it fills the results view. The temporary
 * display is session state and works only together with the global selection filter: both
 * DoTemporaryDisplay and RegisterGSFilterCb have to be called before it is on.
 */
#include "host/pmi/tools/geometry_query.h"

#include "host/annotation/dimension/dimension_object.h"
#include "host/automation/interface_registry.h"
#include "host/display/temporary_display.h"
#include "host/display/views.h"
#include "host/geometry/shapes.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/pmi_views.h"
#include "host/pmi/tools/suppression.h"
#include "host/selection/preselection.h"
#include "host/system/reset.h"

namespace Quor::PMI {

OM_SCHEMA(QueryPmiBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    "OrvoOpen.Annotations.AnnotationManager", "CreateQueryPmiBuilder", &CreateInPart<QueryPmiBuilder>);

constexpr const char* resultsViewName = "PMI Query Results";

struct TemporaryDisplay {
    Tag part = NULL_TAG;
    std::set<Tag> pmi {};
    // Tags are compared by size: with 500 here, object 500 counts as made later and stays
    // selectable, while 499 was there before.
    Tag firstLater = NULL_TAG;  // Of the objects made since

    bool IsOn() const;
    static bool AllowsSelection(Tag object);
};
System::SessionState<TemporaryDisplay> s_temporaryDisplay;

// As long as it says what can be selected.
bool TemporaryDisplay::IsOn() const
{
    // A change of filter or of displayed part needs no clean-up of the state. It then counts as
    // off, and as on again if both come back.
    return part && part == Part::Context::GetCoreRootPartTag() && SEL_ask_global_filter() == AllowsSelection;
}

bool TemporaryDisplay::AllowsSelection(Tag object)
{
    // Refuses just the PMI displays that were there at the start and are not in the set; objects
    // of other kinds pass.
    return !s_temporaryDisplay->IsOn() || object >= s_temporaryDisplay->firstLater || !PMI_is_pmi_display(object)
        || IsInTemporaryDisplay(object);
}

// An object where the displayed part shows it, without an occurrence having to be made. A component is its own place.
struct Shown {
    // A component itself has no prototype here, and an object held directly by the displayed part
    // has no component.
    Tag prototype, component;

    // Of an object that the part of a component holds; 0 stands for the displayed part.
    static Shown Of(Tag object, Tag holder)
    {
        // A reference found inside a component's part is seen from that part, so it is lifted to
        // the occurrence below the holder before it can equal a pick, which is seen from the
        // displayed part.
        const auto inHolder = [=](Tag inner) {
            return holder ? OCC_ask_occ_of_proto_in_part_occ(inner, holder) : inner;
        };
        if (OCC_is_part_occurrence(object))
            return { NULL_TAG, inHolder(object) };
        const Tag parent = OCC_ask_parent_part_occ(object);
        return { OCC_ask_prototype_of_occ(object), parent ? inHolder(parent) : holder };
    }

    // The set of picks needs this order; two objects are the same only if prototype and component
    // both agree.
    auto operator<=>(const Shown&) const = default;
};

// Holds the picks for a whole commit, so that Search can run for many parts. It refers to the
// builder and must not outlive it.
class Query {
public:
    explicit Query(const QueryPmiBuilder& builder) : m_builder(builder)
    {
        std::set<Tag> parts;
        for (const Tag object : builder.GetGeometry()->GetObjects()) {
            m_picked.insert(Shown::Of(object, NULL_TAG));
            parts.insert(OCC_ask_part_of_part_occ(object));
        }
        // If one of three components of the same part is picked, the other two join it. They join
        // as whole components, so objects inside them match only when member objects are included
        // too.
        if (builder.GetAreAllOccurrencesIncluded())
            for (const Tag component : Headless::AllComponentsOf(Part::Context::GetCoreRootPartTag()))
                if (parts.contains(OCC_ask_part_of_part_occ(component)))
                    m_picked.insert({ NULL_TAG, component });
    }

    // Appends to what was found before. A PMI can add several instances, and for a component its
    // occurrences are added instead of the instances in the component's own part.
    void Search(Tag part, Tag component, std::vector<Tag>& found) const
    {
        for (const PmiObject* pmi : AskCandidates(part))
            for (const ANNOT_annotation* instance : pmi->displayInstances.GetRange())
                if (instance && Concerns(*instance, component) && !SuppressPmiUtils::IsPmiSuppressed(pmi->GetTag()))
                    found.push_back(component ? OCC_ask_occ_of_proto_in_part_occ(instance->GetTag(), component)
                                              : instance->GetTag());
    }

private:
    // What concerns the displayed part's own geometry follows it; for anything in a component all PMI are looked at.
    std::vector<PmiObject*> AskCandidates(Tag part) const
    {
        if (std::ranges::any_of(m_picked, &Shown::component))
            return OM::AskObjectsOfPart<PmiObject>(part);
        // A set, because one PMI can follow several faces of the same body and would otherwise be
        // found more than once.
        std::set<Tag> owners;
        // Faces and edges are looked at even when member objects are not included; Concerns then
        // drops the PMI that refer only to them.
        for (const Shown& picked : m_picked)
            for (const auto& objects :
                { { picked.prototype }, Headless::FacesOf(picked.prototype), Headless::EdgesOf(picked.prototype) })
                for (const Tag object : objects)
                    AddFollowingPmi(object, owners);
        std::vector<PmiObject*> candidates;
        for (const Tag owner : owners)
            if (auto* pmi = OM::TagToTypedPointer<PmiObject>(owner); pmi && pmi->GetOwningPart() == part)
                candidates.push_back(pmi);
        return candidates;
    }

    static void AddFollowingPmi(Tag object, std::set<Tag>& owners)
    {
        if (const auto* entity = OM::TagToTypedPointer<RM_entity>(object))
            for (const Tag follower : entity->GetFollowers())
                owners.insert(PMI_ask_owner(follower));
    }

    bool Concerns(const ANNOT_annotation& instance, Tag component) const
    {
        // An empty reference is no match, whatever was picked.
        const auto isPicked = [&](Tag object) { return object && IsPicked(Shown::Of(object, component)); };
        // Associated objects and dimension terminators are counted from 1, leaders from 0.
        for (int n = 1; n <= instance.GetNumAssociatedObjects(); n++)
            if (isPicked(instance.GetNthAssociatedObject(n)))
                return true;
        if (!m_builder.GetAreAttachedPMIIncluded())
            return false;
        for (int i = 0; i < instance.GetNumLeaders(); i++)
            if (isPicked(instance.GetLeaderDefinition(i).GetTerminatorObject()))
                return true;
        if (const auto* dimension = OM::Cast<Annot::BaseDimension>(&instance))
            for (int n = 1; n <= dimension->GetNumTerminators(); n++)
                if (isPicked(dimension->GetTerminator(n).assoc_object_1))
                    return true;
        return false;
    }

    bool IsPicked(const Shown& object) const
    {
        if (m_picked.contains(object))
            return true;
        if (!m_builder.GetAreReferencingMemberObjectsIncluded())
            return false;
        // From here on a picked whole stands for its members: a face matches through its body,
        // provided that both are in the same component.
        const auto* geometry = OM::TagToTypedPointer<Headless::GeometricEntity>(object.prototype);
        if (geometry && geometry->GetBody() && m_picked.contains({ geometry->GetBody()->GetTag(), object.component }))
            return true;
        // Goes up the assembly, so that a picked subassembly also matches an object two levels
        // below it.
        for (Tag above = object.component; above; above = OCC_ask_parent_part_occ(above))
            if (m_picked.contains({ NULL_TAG, above }))
                return true;
        return false;
    }

    const QueryPmiBuilder& m_builder;
    std::set<Shown> m_picked;
};

void ShowInResultsView(const std::vector<Tag>& found)
{
    // An existing view is used again even when nothing was found; it is then emptied, but does not
    // become the work view.
    Tag view = AskQueryResultsView();
    if (!view && found.empty())
        return;
    if (!view) {
        Math::Matrix3 axes;
        // A new view looks in the direction of the present work view.
        VIEW_ask_matrix(DSS_VIEW_ask_work_view(), axes);
        view = Headless::CreateView(resultsViewName, axes, Part::Context::GetCoreRootPartTag());
    }
    ShowOnlyInView(view, found);
    if (!found.empty())
        UI_VIEW_change_to_work_view(view);
}

}

int QueryPmiBuilder::Commit()
{
    const Query query(*this);
    const Tag root = Part::Context::GetCoreRootPartTag();
    std::vector<Tag> found;
    query.Search(root, NULL_TAG, found);
    // A part that is used by two components is searched twice, since each gives occurrences of its
    // own.
    for (const Tag component : Headless::AllComponentsOf(root))
        query.Search(OCC_ask_part_of_part_occ(component), component, found);

    *s_temporaryDisplay = {};
    if (m_CreatesResultsView)
        ShowInResultsView(found);
    m_found = std::move(found);
    return 0;
}

Tag AskQueryResultsView() { return VIEW_ask_tag_of_view_name(Part::Context::GetCoreRootPartTag(), resultsViewName); }

bool CheckQueryResultsView()
{
    const auto* view = OM::TagToTypedPointer<VIEW_base>(AskQueryResultsView());
    // The list can still hold tags of deleted objects, so one that leads to a live object is
    // required.
    return view && view->chosenPmi.Get() && std::ranges::any_of(*view->chosenPmi.Get(), TAG_ask_pointer_of_tag);
}

void DoTemporaryDisplay(const std::vector<Tag>& pmi)
{
    *s_temporaryDisplay = { Part::Context::GetCoreRootPartTag(), { pmi.begin(), pmi.end() }, OM::g_tags.count };
}

bool IsInTemporaryDisplay(Tag object) { return s_temporaryDisplay->IsOn() && s_temporaryDisplay->pmi.contains(object); }

// Hands the test to the display when the program starts; the variable exists only to have an
// initializer that makes the call.
[[maybe_unused]] static const bool s_viewsAsk = (DSS_TEMP_set_test(IsInTemporaryDisplay), true);

}

// IsOn compares the registered filter with this very function, so a wrapper around it would leave
// the temporary display off.
void Quor::PMIUI::RegisterGSFilterCb() { SEL_set_global_filter(PMI::TemporaryDisplay::AllowsSelection); }
