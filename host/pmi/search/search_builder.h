#pragma once

#include "host/pmi/search/criteria.h"
#include "host/system/errors.h"

namespace Quor {

// How a search was run, for its report.
struct PMI_SearchControl_s {
    int reserved;
    int withComponents;
};

}

namespace Quor::PMI {

class PmiObject;
class SearchModelView;

constexpr int searchViewHasNoName = Error::Code<3655140, "The model view needs a name.">;
constexpr int searchViewNameIsUsed = Error::Code<3655141, "Another view has this name. Enter a different one.">;
constexpr int searchedObjectIsNoView = Error::Code<3655142, "A search can only be opened on a model view.">;

// Of the types that can be searched, by PMI_type_t.
inline constexpr const char* searchedTypeNames[] { "Dimension", "Feature Control Frame", "Datum Feature Symbol",
    "Datum Target", "Surface Finish", "Note" };

// As lists show it: "Note (3)", and for one of another part "Note (3) in hinge".
UString AskNameOfPmi(const PmiObject& pmi, Tag seenFrom);

// A search for PMI by a list of criteria; a PMI matches when it meets one of them. No criterion outlives its builder.
class SearchPmiBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(SearchPmiBuilder, JAX_BASE_BUILDER)
public:
    enum Scope { workPart = 0, workPartAndComponents = 1 };
    static constexpr int noCriterion = -1;

    PART(OBJECT_LIST, CriteriaList);
    VALUE(int, PmiType);  // Of the next criterion
    VALUE(int, SearchScope);

    SearchPmiBuilder() { m_CriteriaList = OM::NewObject<OBJECT_LIST>(); }
    void cascade_destroy() override;

    // It isn't in the list yet.
    SearchCriteria* CreateCriterion(int pmiType);
    void DeleteCriterion(SearchCriteria* criterion) { OM_delete_object(criterion); }

    std::vector<SearchCriteria*> GetCriteria() const;

    // Those that it brought from the edited object.
    const std::vector<Tag>& GetInitialCriteria() const { return m_initialCriteria; }

    // One of them named several datums, as older releases allowed, and was split.
    bool HasRestructuredLegacyCriteria() const { return m_hasRestructuredLegacyCriteria; }

    void ExecuteSearch();

    // The matches of the last search, the work part's first. A part that several components show counts once.
    const std::vector<Tag>& GetPmiTags() const { return m_matches; }
    void SetPmiTagsLength(int length) { m_matches.Edit().resize(length); }

    // A position in the list.
    OM::Field<int> selectedCriterion { this, noCriterion };

protected:
    // Works on copies of them.
    void StartWith(const std::vector<SearchCriteria*>& stored);

    int GetScopeOfMatches() const { return m_scopeOfMatches; }

private:
    void AppendInitial(SearchCriteria* criterion);
    std::vector<Tag> AskSearchedParts() const;

    OM::ReferenceArrayField<SearchCriteria> m_createdCriteria { this };
    OM::Field<std::vector<Tag>> m_initialCriteria { this };
    OM::Field<bool> m_hasRestructuredLegacyCriteria { this };
    OM::Field<std::vector<Tag>> m_matches { this };
    OM::Field<int> m_scopeOfMatches { this };
};

// A search whose matches can be saved as a model view. Only saving changes the part; a commit adds nothing.
class SearchModelViewBuilder : public SearchPmiBuilder {
    OM_CLASS(SearchModelViewBuilder, SearchPmiBuilder)
public:
    // On a view that a search has made, it starts with that search and its present matches; on another view,
    // with nothing but a name for a new one.
    static int Create(Tag part, Tag edited, JAX_BASE_BUILDER** builder);

    VALUE(UString, ModelViewName);

    // 0 when saving may go on. The user is told why not, and asked before the view of another search is replaced.
    int CheckSave() const;

    // The view of that name, made or filled again, becomes the edited object and the work view.
    void SaveAsModelView();
    bool IsSaved() const { return m_isSaved; }

    int Commit() override { return 0; }

    // One for each PMI, in the same order.
    std::vector<UString> GetNameOfMatchingPMI(const std::vector<Tag>& pmi) const;

    // Tells the user, list by list, why these matches aren't highlighted.
    void DisplayPmiInforInTextWindow(const std::vector<Tag>& undisplayed, const std::vector<Tag>& invisible,
        const std::vector<Tag>& outside, const std::vector<Tag>& ofComponent, const std::vector<Tag>& criteria,
        PMI_SearchControl_s control) const;

private:
    void Resume(SearchModelView& view);
    int CheckName() const;
    SearchModelView* FindViewOfName() const;

    OM::Field<bool> m_isSaved { this };
};

}
