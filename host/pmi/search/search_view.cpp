/*
 * Makes model views that start with the matrix, origin and zoom of the work view, and stores
 * copies of search criteria in them. A describer puts the shown tags, the criteria and the scope
 * into text.
 */
#include "host/pmi/search/search_view.h"

#include "host/automation/description.h"
#include "host/object_model/schema.h"

namespace Quor::PMI {

OM_SCHEMA(SearchModelView, OM::ModelClass);

static const Headless::Describer<SearchModelView> s_describer([](const SearchModelView& view,
                                                                  Headless::Description& text) {
    std::vector<Tag> shown;
    // A view without chosen PMI lists nothing, and tags that give no pointer are left out.
    std::ranges::copy_if(view.chosenPmi->value_or(std::set<Tag>()), std::back_inserter(shown), TAG_ask_pointer_of_tag);
    text.Show("shows", shown);
    text.Add("criteria", view.criteria);
    text.Add("scope", view.scope);
});

SearchModelView* SearchModelView::Create(Tag part, const UString& name)
{
    auto* view = OM::NewObject<SearchModelView>();
    view->AddToPart(part, name);
    // Without a work view the new one keeps the values it was made with.
    if (const auto* workView = OM::TagToTypedPointer<VIEW_base>(DSS_VIEW_ask_work_view())) {
        view->matrix = workView->matrix;
        view->origin = workView->origin;
        view->zoomCentre = workView->zoomCentre;
        view->zoom = workView->zoom;
    }
    return view;
}

void SearchModelView::KeepCriteria(const std::vector<SearchCriteria*>& searched)
{
    criteria.SetCount(0);
    for (const SearchCriteria* criterion : searched)
        criteria.Append(criterion->Copy());
}

}
