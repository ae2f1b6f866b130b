/*
 * Runs a search for PMI over one part or a whole assembly and keeps the result as a model view.
 * SearchPmiBuilder owns the criteria, collects the parts in scope and stores the tags of the
 * matches together with the scope they came from. SearchModelViewBuilder adds the view: it can
 * resume a stored search, check the name, fill the view with the last matches and report on PMI
 * that can't be highlighted. The owning part must be set before a search or a name check, since
 * both start from it.
 */
#include "host/pmi/search/search_builder.h"

#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"
#include "host/part/occurrences.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/pmi_views.h"
#include "host/pmi/search/search_view.h"
#include "host/pmi/tools/part_link.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"
#include "host/system/message_log.h"

namespace Quor::PMI {

OM_SCHEMA(SearchPmiBuilder, OM::AbstractModelClass);
OM_SCHEMA(SearchModelViewBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    "OrvoOpen.Annotations.SearchModelViewCollection", "CreateSearchModelViewBuilder", &SearchModelViewBuilder::Create);

constexpr const char* windowTitle = "PMI Search";

// All instances of a PMI say the same, and without one it has no values. What the text of a linked copy refers to lies
// in the part of its source.
bool MeetsOneOf(const std::vector<SearchCriteria*>& criteria, const PmiObject& pmi)
{
    // The instances are asked of the source, so a linked copy is judged by the annotation of its
    // original. An empty list of criteria matches nothing, because any_of over no elements is
    // false.
    const auto& instances = KOVA::AskSource(pmi).displayInstances;
    const ANNOT_annotation* shown = instances.IsEmpty() ? nullptr : instances.GetNth(0);
    return shown
        && std::ranges::any_of(criteria, [=](const SearchCriteria* criterion) { return criterion->Matches(*shown); });
}

const char* AskTypeName(PMI_type_t type)
{
    // Labels have no entry in searchedTypeNames, yet a search for notes finds them, so they are
    // named here.
    if (type == PMI_TYPE_label)
        return nat110("Label");
    return type < std::ssize(searchedTypeNames) ? nat110(searchedTypeNames[type]) : "PMI";
}

void AppendSection(TEXT_lines_s& report, const char* heading, const std::vector<UString>& entries)
{
    // An empty list leaves out its heading too, so the report shows only sections that have
    // something to say.
    if (!entries.empty())
        report.emplace_back(heading);
    for (const UString& entry : entries)
        report.push_back(UString("    ") + entry);
}

}

UString AskNameOfPmi(const PmiObject& pmi, Tag seenFrom)
{
    // A name given by the user replaces type and number altogether.
    const UString name = pmi.GetUserName().empty()
        ? UString(STR_format("%s (%d)", AskTypeName(pmi.GetType()), pmi.requirementNumber.Get()))
        : pmi.GetUserName();
    const auto* part = OM::TagToTypedPointer<OM::TaggedObject>(pmi.GetOwningPart());
    // The part is added only for PMI of another part than the one it is seen from.
    if (!part || part->GetTag() == seenFrom)
        return name;
    return STR_format(nat110("%s in %s"), name.utf8_str(), part->GetUserName().utf8_str());
}

void SearchPmiBuilder::cascade_destroy()
{
    // Covers every criterion made by CreateCriterion or copied by StartWith, including those that
    // were never put in the list. It runs before the base class cleans up, while the field can
    // still be read.
    for (SearchCriteria* criterion : m_createdCriteria.GetRange())
        OM_delete_object(criterion);
    Base::cascade_destroy();
}

SearchCriteria* SearchPmiBuilder::CreateCriterion(int pmiType)
{
    // The table has six names, so 0 to 5 pass and 6 is refused before anything is created.
    if (pmiType < 0 || pmiType >= std::ssize(searchedTypeNames))
        ERROR_raise(Error::internal, "PMI of this type can't be searched");
    SearchCriteria* criterion = SearchCriteria::Create(GetOwningPart(), static_cast<PMI_type_t>(pmiType));
    m_createdCriteria.Append(criterion);
    return criterion;
}

std::vector<SearchCriteria*> SearchPmiBuilder::GetCriteria() const
{
    std::vector<SearchCriteria*> criteria;
    // Keeps the order of the list and leaves out entries that aren't criteria.
    for (int i = 0; i < m_CriteriaList->GetCount(); i++)
        if (auto* criterion = OM::Cast<SearchCriteria>(m_CriteriaList->GetNth(i)))
            criteria.push_back(criterion);
    return criteria;
}

void SearchPmiBuilder::StartWith(const std::vector<SearchCriteria*>& stored)
{
    for (const SearchCriteria* criterion : stored) {
        // A criterion with datums A, B and C becomes three copies, one for each. As a PMI needs to
        // meet just one criterion, the copies together still find any of the three. A single datum
        // also goes through CopyForDatum but doesn't count as restructured.
        const std::vector<UString>& datums = criterion->legacyDatums;
        if (datums.empty())
            AppendInitial(criterion->Copy());
        for (const UString& datum : datums)
            AppendInitial(criterion->CopyForDatum(datum));
        if (datums.size() > 1)
            m_hasRestructuredLegacyCriteria = true;
    }
}

void SearchPmiBuilder::AppendInitial(SearchCriteria* criterion)
{
    // The first field is for deletion, the list is what the search reads, and the tags record what
    // the builder started with.
    m_createdCriteria.Append(criterion);
    m_CriteriaList->Append(criterion);
    m_initialCriteria.Edit().push_back(criterion->GetTag());
}

void SearchPmiBuilder::ExecuteSearch()
{
    const std::vector<SearchCriteria*> criteria = GetCriteria();
    // Collected apart and stored at the end, so the matches of the previous search stay in place
    // until this one is complete.
    std::vector<Tag> matches;
    for (const Tag part : AskSearchedParts())
        for (const PmiObject* pmi : OM::AskObjectsOfPart<PmiObject>(part))
            if (MeetsOneOf(criteria, *pmi))
                matches.push_back(pmi->GetTag());
    m_matches = std::move(matches);
    // Kept with the matches because the user may change SearchScope afterwards without searching
    // again; saving uses this value.
    m_scopeOfMatches = m_SearchScope.Get();
}

std::vector<Tag> SearchPmiBuilder::AskSearchedParts() const
{
    std::vector<Tag> parts { GetOwningPart() };
    if (m_SearchScope == workPart)
        return parts;
    // The set starts with the work part, so a component that leads back to it doesn't add it
    // again.
    std::unordered_set<Tag> known { GetOwningPart() };
    // The list grows while it is walked, level by level, which is why the loop uses an index:
    // push_back would invalidate iterators. If the work part holds a hinge twice and the hinge
    // holds a pin, the result is work part, hinge, pin.
    for (std::size_t i = 0; i < parts.size(); i++)
        for (const Tag component : Headless::ComponentsOf(parts[i]))
            if (const Tag part = OCC_ask_part_of_part_occ(component); known.insert(part).second)
                parts.push_back(part);
    return parts;
}

int SearchModelViewBuilder::Create(Tag part, Tag edited, JAX_BASE_BUILDER** builder)
{
    // Refused before the builder is made, so nothing has to be deleted and the output pointer
    // stays untouched. No edited object at all is fine and gives an empty search without a name.
    if (edited && !VIEW_is_modeling_type(edited))
        return searchedObjectIsNoView;
    auto* search = OM::NewObject<SearchModelViewBuilder>();
    // Has to precede Resume, which copies criteria and searches from this part.
    search->SetOwningPart(part);
    if (auto* view = OM::TagToTypedPointer<SearchModelView>(edited))
        search->Resume(*view);
    else if (edited)
        search->SetModelViewName(windowTitle);
    *builder = search;
    return 0;
}

void SearchModelViewBuilder::Resume(SearchModelView& view)
{
    // Makes the view the edited object, so that CheckSave lets it be saved under its own name
    // without a question.
    SetObject(&view);
    SetModelViewName(view.GetUserName());
    SetSearchScope(view.scope);
    StartWith(view.criteria.GetRange());
    // Comes last because it reads the scope and the criteria set above.
    ExecuteSearch();
}

SearchModelView* SearchModelViewBuilder::FindViewOfName() const
{
    // Gives null both when the name is free and when it belongs to a view that no search has made;
    // CheckName tells the two apart.
    return OM::TagToTypedPointer<SearchModelView>(VIEW_ask_tag_of_view_name(GetOwningPart(), m_ModelViewName));
}

int SearchModelViewBuilder::CheckName() const
{
    // A name of nothing but spaces counts as none.
    if (std::string_view(m_ModelViewName->utf8_str()).find_first_not_of(' ') == std::string_view::npos)
        return searchViewHasNoName;
    return VIEW_ask_tag_of_view_name(GetOwningPart(), m_ModelViewName) && !FindViewOfName() ? searchViewNameIsUsed : 0;
}

int SearchModelViewBuilder::CheckSave() const
{
    if (const int code = CheckName()) {
        mtErrorDialog(windowTitle, { ERROR_decode(code) });
        return code;
    }
    // No question is needed for a new name or for the view being edited; only the view of a
    // different search is left to ask about.
    if (!FindViewOfName() || FindViewOfName() == AskObject())
        return 0;
    const UString question =
        STR_format(nat110("The model view \"%s\" shows another search. Replace it?"), m_ModelViewName->utf8_str());
    const int answer = mtWarningDialog(windowTitle, { question }, { nat110("Yes"), nat110("No") });
    // Declining gives the same code as a used name, so the caller stops without a further message
    // from here.
    return answer == UIFW_RESULT_okay ? 0 : searchViewNameIsUsed;
}

void SearchModelViewBuilder::SaveAsModelView()
{
    // Checked again since this can be called without CheckSave. It raises the error instead of
    // showing it, and replaces the view of another search without asking.
    if (const int code = CheckName())
        ERROR_raise(code);
    SearchModelView* view = FindViewOfName();
    // After CheckName, null can only mean that the name is free.
    if (!view)
        view = SearchModelView::Create(GetOwningPart(), m_ModelViewName);
    view->KeepCriteria(GetCriteria());
    view->scope = GetScopeOfMatches();
    // Shows the matches of the last search; nothing is searched again here.
    ShowOnlyInView(view->GetTag(), GetPmiTags());
    UI_VIEW_change_to_work_view(view->GetTag());
    // From now on the view counts as the edited one, so saving again under this name asks nothing.
    SetObject(view);
    m_isSaved = true;
}

std::vector<UString> SearchModelViewBuilder::GetNameOfMatchingPMI(const std::vector<Tag>& pmi) const
{
    std::vector<UString> names;
    for (const Tag tag : pmi) {
        const PmiObject* named = PmiObject::Find(tag);
        // A tag without a PMI gets an empty name, so that the names stay in step with the tags.
        names.push_back(named ? AskNameOfPmi(*named, GetOwningPart()) : UString());
    }
    return names;
}

void SearchModelViewBuilder::DisplayPmiInforInTextWindow(const std::vector<Tag>& undisplayed,
    const std::vector<Tag>& invisible, const std::vector<Tag>& outside, const std::vector<Tag>& ofComponent,
    const std::vector<Tag>& criteria, PMI_SearchControl_s control) const
{
    // One entry for each criterion, so two for notes list the type twice.
    std::vector<UString> types;
    for (const Tag tag : criteria)
        if (const auto* criterion = OM::TagToTypedPointer<SearchCriteria>(tag))
            types.emplace_back(AskTypeName(criterion->GetPmiType()));

    TEXT_lines_s report;
    // The report opens with what was searched and where, then gives the reasons one section at a
    // time.
    AppendSection(report,
        control.withComponents ? nat110("The work part and its components were searched for:")
                               : nat110("The work part was searched for:"),
        types);
    AppendSection(report, nat110("PMI that have no display instance:"), GetNameOfMatchingPMI(undisplayed));
    AppendSection(report, nat110("PMI that are not visible in the work view:"), GetNameOfMatchingPMI(invisible));
    AppendSection(report, nat110("PMI that are not in the work part:"), GetNameOfMatchingPMI(outside));
    AppendSection(report, nat110("PMI that can't be highlighted while a component is the work part:"),
        GetNameOfMatchingPMI(ofComponent));
    mtInformationDialog(windowTitle, report);
}

}
