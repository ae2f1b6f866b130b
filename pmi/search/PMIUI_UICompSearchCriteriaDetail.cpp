/*
 * Gives the criterion pages their common course: start a builder, make the tree, let the toggles
 * govern the rows, and judge whether the page is complete. The Update methods put values into
 * fields passed as plain components, and raise an internal error if a field is of another kind.
 */
#include "pmi/search/PMIUI_UICompSearchCriteriaDetail.h"

#include <algorithm>

#include "common/builder_start.h"
#include "host/dialog/named_properties.h"
#include "host/pmi/search/criteria.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

template <class Field> Field& As(UICOMP* component)
{
    auto* field = OM::Cast<Field>(component);
    if (!field)
        ERROR_raise(Error::internal);
    return *field;
}

}

void UICompSearchCriteriaDetail::StartPage(
    OM::MethodicObject* criterion, JAM::Creator JA::SearchModelViewCollection::*create, const char* failure)
{
    const auto* edited = OM::Cast<PMI::SearchCriteria>(criterion);
    SetBuilder(StartBuilder(create, OM_ask_object_tag(edited), failure));
    // The builder must be set first, as the tree is made from it.
    create_tree(ask_builder(), edited && edited->isEdited);
    LetTogglesFreeTheirRows(*this, AskTables());
}

void UICompSearchCriteriaDetail::LayOutPage(const char* title, const char* cue, CriteriaLook look)
{
    set_title(title);
    // The page's widths replace those in the caller's look; its other settings stay.
    look.textWidth = m_textWidth;
    look.numberWidth = m_doubleWidth;
    LayOutTables(AskTables(), look);
    SetLogicalProperty(this, "HideApply", true);
    set_cue(cue);
}

UIFW_STEP_t UICompSearchCriteriaDetail::step_status(UICOMP* step)
{
    const auto* rows = OM::Cast<PMI::SearchCriteriaBuilder>(ask_builder());
    const bool isComplete = Base::step_status(step) == UIFW_STEP_satisfied || (rows && rows->HasRowSwitchedOn());
    return isComplete ? UIFW_STEP_satisfied : UIFW_STEP_required;
}

void UICompSearchCriteriaDetail::UpdateDialogEnumAttribute(
    UICOMP* field, const std::vector<UString>& texts, int defaultIndex) const
{
    auto& choices = As<UICOMP_string>(field);
    // With no texts there is nothing to show, and the clamp below needs a count of at least 1.
    if (texts.empty())
        return;
    // Read before the options are replaced. With three texts, place 1 keeps the second; place 5
    // with default 9 gives the third.
    const int count = static_cast<int>(texts.size()), current = choices.ask_current_option();
    choices.set_options(texts);
    choices.set_value(texts[current >= 0 && current < count ? current : std::clamp(defaultIndex, 1, count) - 1]);
}

void UICompSearchCriteriaDetail::UpdateDialogIntegerAttribute(UICOMP* field, int value) const
{
    As<UICOMP_integer>(field).set_value(value);
}

void UICompSearchCriteriaDetail::UpdateDialogDoubleAttribute(UICOMP* field, double value) const
{
    As<UICOMP_double>(field).set_value(value);
}

}
