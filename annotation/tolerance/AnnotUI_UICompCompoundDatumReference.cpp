/*
 * Edits a compound datum reference through a list of datum rows and an extended text, on the
 * builder given to init. A keystroke in a row goes to that row's builder first and is then
 * reported as a change. The update method rewrites the columns, hands the text to the compound
 * builder and decides again whether rows can be added or deleted. On closing, okay refuses illegal
 * letters, and on_okay drops the rows that aren't valid.
 */
#include "annotation/tolerance/AnnotUI_UICompCompoundDatumReference.h"

#include <algorithm>

#include "host/dialog/command.h"
#include "host/dialog/diagnostics.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompCompoundDatumReference",
    "Drafting:Insert->Annotation->Feature Control Frame" };

}

TEXT_lines_s UICompCompoundDatumReference::AskColumnTexts(const UICompDatumReference& row)
{
    // Indexed by the material condition, from 0 to 3; at() throws for a value outside that range.
    // Letter B with condition 2 and free state on gives "B", "(M)", "(F)" and "".
    constexpr std::array conditions { "", "(L)", "(M)", "(S)" };
    // An invalid row still returns four texts, so that UpdateColumns overwrites whatever its
    // columns showed before.
    if (!row.IsValid())
        return { "##42New", "", "", "" };
    return { row.GetDatumLetter(), conditions.at(row.GetMaterialModifierConditionEnum()),
        row.GetFreeStateToggle() ? "(F)" : "", row.GetProjectedToggle() ? "(P)" : "" };
}

Annot::CompoundDatumReferenceBuilder* UICompCompoundDatumReference::GetCompound() const
{
    return OM::Cast<Annot::CompoundDatumReferenceBuilder>(ask_builder());
}

std::vector<UICompDatumReference*> UICompCompoundDatumReference::GetRows() const
{
    return AskRows<UICompDatumReference>(*m_compoundDatumReferenceSetList);
}

UICompDatumReference* UICompCompoundDatumReference::GetCurrentDatumReferenceComponent() const
{
    return OM::Cast<UICompDatumReference>(m_compoundDatumReferenceSetList->ask_selected_comp());
}

// Start

void UICompCompoundDatumReference::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    // The row of the frame goes on using the builder after this dialog is destroyed.
    set_delete_builder_on_destroy(false);
    // Has to come before create_tree, whose argument GetCompound reads the builder set here.
    SetBuilder(OM::Cast<Annot::CompoundDatumReferenceBuilder>(builder));
    create_tree(GetCompound(), builder != nullptr);
    SensitizeCreateSetButton();
}

void UICompCompoundDatumReference::set_default_configuration()
{
    Base::set_default_configuration();
    set_title("Compound Datum Reference");
    if (UIFW_options* options = ask_ui_options())
        options->Set(UIFW_options::hidesApply, true);  // The row takes the result only after OK

    m_datumReferenceGroup->set_members({ m_compoundDatumReferenceSetList });
    m_datumReferenceGroup->set_title("Datum Reference");
    ConfigureList();
    // A compound without datums starts with one row to fill in. The null builder makes that row
    // start a builder of its own.
    if (GetCompound() && GetCompound()->GetNumDatumReferences() == 0) {
        TEXT_lines_s columnTexts;
        UICOMP* first = CreateListItemCb(nullptr, columnTexts);
        m_compoundDatumReferenceSetList->append(first, columnTexts, true);
    }

    m_extendedText->GetDefaultKeyboardFocusComponent()->SetValidator(&keepsInCompartment);
    m_extendedTextGroup->set_members({ m_extendedText });
    m_extendedTextGroup->set_title(Localize("extendedTextGroupTitle", "Text"));
    m_extendedTextGroup->set_group_expanded_state(false);
}

void UICompCompoundDatumReference::ConfigureList()
{
    UICOMP_list& list = *m_compoundDatumReferenceSetList;
    // The seed is created with isSeed true and no builder, so it doesn't start one as a real row
    // would.
    list.set_seed(UICompDatumReferenceFactory::Create(true, this, true, nullptr));
    list.set_create_callback(std::bind_front(&UICompCompoundDatumReference::CreateListItemCb, this));
    list.set_delete_callback(std::bind_front(&UICompCompoundDatumReference::DeleteListItemCb, this));
    list.set_with_group(true);
    SetLogicalProperty(&list, "ListExpanded", true);

    list.set_app_id("CompoundDatumReferenceBuilder::compoundDatumReferenceSetList");
    list.set_columns({ nat110("Datum"), nat110("Material Condition"), nat110("Free State"),
        Localize("projectedTitle", "Projected") });
    list.SetHasColumnTitles(true);
    list.set_default_column_width(80);
    // The count has to agree with the titles and widths set here and with the four texts of
    // AskColumnTexts; a new column needs a change in each.
    SetIntProperty(&list, "Number of columns", 4);
    SetStlVectorProperty(&list, "Column widths", { 50, 90, 80, 70 });
}

void UICompCompoundDatumReference::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    // Brings the builder's extended text into the field at the start. The delete button is set
    // here as well, since it would otherwise wait for the first update.
    UpdateComponentFromBuilder();
    SetDeleteAvailability();
}

UICOMP* UICompCompoundDatumReference::CreateListItemCb(OM::MethodicObject* builder, TEXT_lines_s& columnTexts)
{
    UICompDatumReference* row = UICompDatumReferenceFactory::Create(false, this, true, builder);
    columnTexts = AskColumnTexts(*row);
    return row;
}

// The item alone identifies the row, so the index isn't needed.
bool UICompCompoundDatumReference::DeleteListItemCb(UICOMP* item, int)
{
    OM_delete_object(item);
    return true;
}

// Reactions

void UICompCompoundDatumReference::OnKeystroke(UICOMP* component)
{
    // Only a field whose parent is a datum row has a letter to push. The push precedes changed()
    // because validity and column texts depend on the row's builder, and reactions to the change
    // should find the new letter there.
    if (auto* row = OM::Cast<UICompDatumReference>(component->ask_parent()))
        row->PushDatumLabelToBuilder(component);
    changed(component, UIFW_EVENT_changed);
}

OM::UpdateResult UICompCompoundDatumReference::update()
{
    if (m_compoundDatumReferenceSetList->HasChanged())
        UpdateColumns();
    if (m_extendedText->HasChanged())
        UpdateFromExtendedText();
    SensitizeCreateSetButton();
    SetDeleteAvailability();
    return OM::UpdateResult::tellOwner;
}

void UICompCompoundDatumReference::UpdateColumns()
{
    // All rows are rewritten, not just the changed one; column starts again at 0 for each.
    for (UICompDatumReference* row : GetRows())
        for (int column = 0; const UString& text : AskColumnTexts(*row))
            m_compoundDatumReferenceSetList->set_column(row, column++, text);
}

// Only its first line counts. Others go when the text is entered, not under the user's fingers.
void UICompCompoundDatumReference::UpdateFromExtendedText()
{
    // GetText also removes foreign symbols and preprocesses the lines. Lines "X" and "Y" store
    // "X"; the check for no lines is needed because front() on an empty vector is undefined.
    const TEXT_lines_s lines = m_extendedText->GetText();
    if (GetCompound())
        GetCompound()->SetExtendedText(lines.empty() ? UString() : lines.front());
    const UICOMP_multiline_string* field = m_extendedText->GetDefaultKeyboardFocusComponent();
    // The two values differ while the user is typing. Once they agree the text has been entered,
    // and the field can be cut down to what the builder holds.
    if (field->GetValue() == field->GetUncommittedValue())
        UpdateComponentFromBuilder();
}

void UICompCompoundDatumReference::UpdateComponentFromBuilder()
{
    // SetText replaces the whole value, so it is called only when the texts differ. A field that
    // already agrees is left alone.
    if (GetCompound() && TEXT_join_lines(m_extendedText->GetUncommittedText()) != GetCompound()->GetExtendedText())
        m_extendedText->SetText({ GetCompound()->GetExtendedText() });
}

void UICompCompoundDatumReference::SensitizeCreateSetButton()
{
    // With no rows at all this is true, so a first row can still be added.
    m_compoundDatumReferenceSetList->set_add_button_sensitivity(
        std::ranges::all_of(GetRows(), &UICompDatumReference::IsValid));
}

void UICompCompoundDatumReference::SetDeleteAvailability()
{
    // CountListItems skips empty slots, so one left by a deleted row doesn't pass for a second
    // row.
    m_compoundDatumReferenceSetList->delete_available(CountListItems(*m_compoundDatumReferenceSetList) > 1);
}

// End

bool UICompCompoundDatumReference::okay()
{
    // Rows that aren't valid pass this test, because on_okay removes them.
    const auto isIllegal = [](const UICompDatumReference* row) {
        return row->IsValid() && !Annot::IsLegalInFrame(row->GetDatumLetter());
    };
    if (std::ranges::any_of(GetRows(), isIllegal)) {
        UIFW_ask_uifw()->warning(nat110("Invalid text input!"));
        return false;
    }
    DiagnosticUI::ClearDiagnosticsDisplayImmediately(this);
    return true;
}

int UICompCompoundDatumReference::on_okay()
{
    // GetRows returns a separate vector, so deleting from the list doesn't disturb the loop. The
    // index is looked up just before each deletion, as earlier ones may have moved the rows.
    for (const UICompDatumReference* row : GetRows())
        if (!row->IsValid())
            m_compoundDatumReferenceSetList->delete_index(m_compoundDatumReferenceSetList->find_index(row), true);
    return 0;
}

}
