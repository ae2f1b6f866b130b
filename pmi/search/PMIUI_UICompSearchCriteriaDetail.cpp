#include "pmi/search/PMIUI_UICompSearchCriteriaDetail.h"

#include <algorithm>

#include "common/builder_start.h"
#include "host/dialog/dialog_states.h"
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
    create_tree(ask_builder(), edited && edited->isEdited);
    LetTogglesFreeTheirRows();
}

// Each toggle has two states, off before on.
void UICompSearchCriteriaDetail::LetTogglesFreeTheirRows()
{
    constexpr int firstState = 500;
    UIFW_dialog_states* states = ask_dialog_states();
    std::vector<UIFW_state_effect_s> effects;
    int off = firstState;
    for (const Row& row : AskRows()) {
        states->DefineState(off, row.toggle, false);
        states->DefineState(off + 1, row.toggle, true);
        for (UICOMP* field : std::initializer_list<UICOMP*> { row.choice, row.text, row.number })
            if (field)
                effects.push_back({ field, off, UIFW_state_effect_s::makesInsensitive });
        off += 2;
    }
    states->AttachEffects(effects);
}

void UICompSearchCriteriaDetail::ConfigurePage(const char* title, const char* cue)
{
    set_title(title);
    for (const Row& row : AskRows())
        ConfigureRow(row);
    SetLogicalProperty(this, "HideApply", true);
    set_cue(cue);
}

void UICompSearchCriteriaDetail::ConfigureRow(const Row& row) const
{
    SetStringProperty(row.toggle, "Title", row.title);
    if (row.choice)
        SetStringProperty(row.choice, "Title", " ");
    if (row.text) {
        if (row.choice)
            row.choice->set_titles({ "Equals", "Contains" });
        SetStringProperty(row.text, "Title", "");
        SetLogicalProperty(row.text, "IsIti", true);
        row.text->set_width(m_textWidth);
    }
    if (row.number) {
        row.choice->set_titles({ "<", "<=", "=", ">=", ">" });
        SetStringProperty(row.number, "Title", "");
        row.number->set_width(m_doubleWidth);
    }
}

void UICompSearchCriteriaDetail::ConfigureGroup(
    UICOMP_group* group, const char* title, const std::vector<UICOMP*>& tables)
{
    group->set_members(tables);
    SetStringProperty(group, "Title", title);
}

void UICompSearchCriteriaDetail::ConfigureTable(
    UI::Comp::TableLayout* table, int columns, const std::vector<UICOMP*>& members)
{
    table->set_members(members);
    SetStringProperty(table, "Title", " ");
    SetIntProperty(table, "NumberOfColumns", columns);
    SetLogicalProperty(table, "HasColumnLabels", false);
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
    if (texts.empty())
        return;
    const int count = static_cast<int>(texts.size()), current = choices.ask_current_option();
    choices.set_value(texts[current >= 0 && current < count ? current : std::clamp(defaultIndex, 1, count) - 1]);
    choices.set_options(texts);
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
