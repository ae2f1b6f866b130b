/*
 * Answers which view the user works in and what a view shows, mostly from the fields of the
 * VIEW_base behind a tag. The work view is kept in a part: the first view added and
 * UI_VIEW_change_to_work_view set it, and a view that is destroyed hands it on. Whether an object
 * is displayed is settled in steps: VIEW_has_object looks at the chosen PMI, then at the views on
 * which the object depends, then at its part, after which hidden and suppressed objects are taken
 * out.
 */
#include "host/display/views.h"

#include "host/automation/description.h"
#include "host/display/temporary_display.h"
#include "host/display/view_dependency.h"
#include "host/object_model/schema.h"
#include "host/object_model/undo_log.h"
#include "host/part/entity_records.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"

namespace Quor {

OM_SCHEMA(VIEW_base, OM::ModelClass);

static const Headless::Describer<VIEW_base> s_describer([](const VIEW_base& view, Headless::Description& text) {
    if (view.sheet) {
        text.Show("place on sheet", view.placeOnSheet);
        text.Show("scale", view.scale);
    }
    if (view.dynamicSection)
        text.Show("section", view.dynamicSection);
    text.Add("sheet", view.sheet);
    text.Add("axes", view.matrix);
    text.Add("origin", view.origin);
    text.Add("locked", view.locked);
});

namespace {

bool (*s_isSuppressed)(Tag object) = nullptr;

const VIEW_base* FindView(Tag view) { return OM::TagToTypedPointer<VIEW_base>(view); }

// A member of the view; its type's start value for a tag that is no view.
template <class Member> auto Ask(Tag view, Member VIEW_base::*member)
{
    const VIEW_base* asked = FindView(view);
    using Value = std::decay_t<decltype((asked->*member).Get())>;
    return asked ? (asked->*member).Get() : Value();
}

}

void VIEW_base::AddToPart(Tag part, const UString& name)
{
    SetUserName(name);
    SetEntityType(RM_view, 0);
    // Must precede the next two steps, which ask for the owning part.
    SetOwningPart(part ? part : CONTEXT_ask_work_part());
    SetFirstZoom(PART_ask_units(GetOwningPart()));
    if (auto* owner = OM::TagToTypedPointer<PART_part>(GetOwningPart()); owner && !owner->workView)
        owner->workView = GetTag();
}

void VIEW_base::SetFirstZoom(PART_units units)
{
    constexpr double inInches = 32;  // A power of two near 25.4: places stay exact on their way through the device
    zoom = units == PART_inches ? inInches : 1;
}

void VIEW_base::cascade_destroy()
{
    // The view can be the work view of its own part and of the root part as well, since
    // UI_VIEW_change_to_work_view may enter it there. Both are released before the base class
    // destroys the object, as this needs its tag, type and sheet. While undo or redo runs, the
    // work views are left alone.
    if (!OM::UndoLog::IsGoingBack())
        for (const Tag part : { GetOwningPart(), Part::Context::GetCoreRootPartTag() })
            StopBeingWorkViewOf(part);
    Base::cascade_destroy();
}

// The user who worked in it goes on in the sheet on which it stood, or else in the part's first view of the same kind.
void VIEW_base::StopBeingWorkViewOf(Tag part)
{
    auto* shown = OM::TagToTypedPointer<PART_part>(part);
    // A part that has another work view keeps it.
    if (!shown || shown->workView != GetTag())
        return;
    std::vector<Tag> others;
    for (const VIEW_base* view : OM::AskObjectsOfPart<VIEW_base>(part))
        if (view != this && !view->sheet)
            others.push_back(view->GetTag());
    // Sheets are one kind and other views the second. The partition is stable, so the order within
    // a kind remains: for a model view, the candidates S1, M1, S2, M2 become M1, M2, S1, S2, and
    // M1 is taken.
    std::ranges::stable_partition(
        others, [this](Tag view) { return (VIEW_ask_type(view) == VIEW_sheet) == (type == VIEW_sheet); });
    // Put in front after the sorting, so that the sheet wins although it is of the other kind.
    if (sheet)
        others.insert(others.begin(), sheet);
    shown->workView = others.empty() ? NULL_TAG : others.front();
}

Tag DSS_VIEW_ask_work_view()
{
    // The root part is asked, not the work part, which may be a component further down.
    const auto* part = OM::TagToTypedPointer<PART_part>(Part::Context::GetCoreRootPartTag());
    return part ? part->workView.Get() : NULL_TAG;
}

void UI_VIEW_change_to_work_view(Tag view)
{
    // A view of the work part is entered in the root part, where DSS_VIEW_ask_work_view looks. A
    // view of another part becomes the work view of that part.
    const Tag owner = PART_ask_part_of_object(view);
    if (auto* part = OM::TagToTypedPointer<PART_part>(
            owner == CONTEXT_ask_work_part() ? Part::Context::GetCoreRootPartTag() : owner))
        part->workView = view;
}

int VIEW_ask_type(Tag view) { return Ask(view, &VIEW_base::type); }

bool VIEW_is_drafting_member(Tag view) { return Ask(view, &VIEW_base::sheet) != NULL_TAG; }

bool VIEW_is_modeling_type(Tag view)
{
    // FindView has to be asked as well: for a tag that is no view VIEW_ask_type gives 0, which is
    // also VIEW_model.
    return FindView(view) && VIEW_ask_type(view) != VIEW_sheet && !VIEW_is_drafting_member(view);
}

bool DSS_VIEW_is_displayed(Tag view) { return Ask(view, &VIEW_base::displayed); }

std::vector<Tag> VIEW_ask_modeling_views_in_part(Tag part)
{
    std::vector<Tag> views;
    for (const VIEW_base* view : OM::AskObjectsOfPart<VIEW_base>(part))
        if (VIEW_is_modeling_type(view->GetTag()))
            views.push_back(view->GetTag());
    return views;
}

bool VIEW_shows_model(Tag view)
{
    // A sheet counts as showing the model until some view of its part names it as its sheet.
    return VIEW_ask_type(view) != VIEW_sheet
        || std::ranges::none_of(OM::AskObjectsOfPart<VIEW_base>(PART_ask_part_of_object(view)),
            [=](const VIEW_base* member) { return member->sheet == view; });
}

bool VIEW_has_object(Tag view, Tag object)
{
    const auto* entity = OM::TagToTypedPointer<RM_displayable_entity>(object);
    const VIEW_base* asked = FindView(view);
    if (!entity || !asked)
        return false;
    // Climbs from the object through its owners to the first PMI display, and the choice decides
    // on that one. An object without such an owner falls through to the rule below, so a choice
    // doesn't affect other geometry.
    if (const auto& chosen = asked->chosenPmi.Get())  // A piece goes with the PMI that it is part of
        for (const auto* shown = entity; shown; shown = OM::Cast<RM_displayable_entity>(shown->GetOwner()))
            if (shown->IsPmiDisplay())
                return chosen->contains(shown->GetTag());
    // Dependence goes first: an object that depends on views is shown in those alone, even if this
    // view is of the same part.
    return ES_VDG_ask_first_view(object) ? entity->views.Find(asked) >= 0
                                         : entity->GetOwningPart() == asked->GetOwningPart() && VIEW_shows_model(view);
}

UString AskViewIcon(Tag view) { return VIEW_ask_dynamic_section(view) ? "section_view" : "model_view"; }

Tag VIEW_ask_tag_of_view_name(Tag part, const UString& name)
{
    // When several views have the name, the first in the part's list is taken.
    for (const VIEW_base* view : OM::AskObjectsOfPart<VIEW_base>(part))
        if (view->GetUserName() == name)
            return view->GetTag();
    return NULL_TAG;
}

void VIEW_set_suppression_test(bool (*isSuppressed)(Tag object)) { s_isSuppressed = isSuppressed; }

bool DSS_IIF_is_displayed_in_a_view(Tag object, Tag view)
{
    // The temporary display adds objects to the work view only, and can't bring back what is
    // hidden or suppressed. Without a suppression test nothing counts as suppressed.
    return (VIEW_has_object(view, object) || (view == DSS_VIEW_ask_work_view() && DSS_TEMP_shows(object)))
        && !RM_is_hidden(object) && !(s_isSuppressed && s_isSuppressed(object));
}

bool ES_SHADOW_is_shadow_for_view(Tag view) { return !Ask(view, &VIEW_base::standIns).empty(); }

std::vector<Tag> ES_SHADOW_ask_displayed_entities(Tag object, Tag view)
{
    if (const VIEW_base* asked = FindView(view))
        if (const auto standIns = asked->standIns->find(object); standIns != asked->standIns->end())
            return standIns->second;
    return { object };
}

void VIEW_ask_matrix(Tag view, Math::Matrix3& matrix) { matrix = Ask(view, &VIEW_base::matrix); }

bool VIEW_ask_perspective(Tag view) { return Ask(view, &VIEW_base::isPerspective); }

bool VIEW_ask_facet_view(Tag view) { return Ask(view, &VIEW_base::isFaceted); }

Tag VIEW_ask_parametric_scale(Tag view) { return Ask(view, &VIEW_base::scaleExpression); }

Tag VIEW_ask_dynamic_section(Tag view) { return Ask(view, &VIEW_base::dynamicSection); }

}

namespace Quor::Headless {

Tag CreateView(const UString& name, const Math::Matrix3& matrix, Tag part)
{
    auto* view = OM::NewObject<VIEW_base>();
    view->AddToPart(part, name);
    view->matrix = matrix;
    return view->GetTag();
}

}
