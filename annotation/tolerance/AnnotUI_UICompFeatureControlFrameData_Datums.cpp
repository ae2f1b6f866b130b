/*
 * Ties each of a frame row's three datum compartments to a compound datum builder, and runs the
 * row's list of indicators. A single datum lives in the compartment's cell; it goes into the
 * compound's list while the sub-dialog runs and comes back out when the result is no compound.
 * Changes to a compound's list of datums go through journalled interfaces, while mere queries ask
 * the row's builder directly. The seed of a list has no row builder, so many methods test for one
 * first. Extended texts follow the keystrokes into the builder, and compounds are handed on and
 * remembered as properties of the row.
 */
#include "annotation/tolerance/AnnotUI_UICompFcfIndicator.h"
#include "annotation/tolerance/AnnotUI_UICompFeatureControlFrameData.h"
#include "host/dialog/command.h"
#include "host/dialog/dialog_launch.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/frames.h"
#include "host/interfaces/session.h"
#include "host/part/customer_defaults.h"
#include "host/system/localisation.h"
#include "host/system/message_log.h"

namespace Quor::AnnotUI {

using namespace UI::FW;
using Row = UICompFeatureControlFrameData;

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompFeatureControlFrameData" };

// Asks a row's builder, or an interface for that of a row.
template <class Asked, class... Row>
Annot::CompoundDatumReferenceBuilder& AskCompound(const Asked& asked, int rank, Row*... row)
{
    // The pack is empty when a row's builder is asked, and holds the row when a journalled
    // interface is asked. A rank other than 0 or 1 gives the tertiary compound.
    switch (rank) {
    case 0: return *asked.GetPrimaryCompoundDatumReference(row...);
    case 1: return *asked.GetSecondaryCompoundDatumReference(row...);
    default: return *asked.GetTertiaryCompoundDatumReference(row...);
    }
}

// Fetched through the journal, which so can name it in what the sub-dialog records.
Annot::CompoundDatumReferenceBuilder& FetchCompound(Annot::FeatureControlFrameDataBuilder* row, int rank)
{
    return AskCompound(Journalled<JA::FeatureControlFrameDataBuilder>(), rank, row);
}

// Acts on a list of exactly one datum. An empty list and one of two or more stay as they are, so a
// real compound can't lose a datum here.
void RemoveOnlyDatum(Annot::CompoundDatumReferenceBuilder& compound)
{
    if (compound.GetNumDatumReferences() == 1)
        Journalled<JA::ObjectList>().Remove(compound.GetCompoundDatumReferenceSetList(), 0, true);
}

void AppendDatum(Annot::CompoundDatumReferenceBuilder& compound, const Annot::FcfDatum& datum)
{
    // The new reference gets all its values before it joins the list, so the list doesn't receive
    // a half-filled one.
    Annot::DatumReferenceBuilder* added = StartDatumReferenceBuilder();
    const auto& journalled = Journalled<JA::DatumReferenceBuilder>();
    journalled.SetLetter(added, datum.letter);
    journalled.SetMaterialCondition(added, datum.materialCondition);
    journalled.SetFreeState(added, datum.freeState);
    journalled.SetProjected(added, datum.projected);
    Journalled<JA::ObjectList>().Append(compound.GetCompoundDatumReferenceSetList(), added);
}

// The datums that the next frame takes over, by the rank of their compartment.
constexpr std::array compoundProperties { "PrimaryCompound", "SecondaryCompound", "TertiaryCompound" };

}

// Compartments

std::array<Row::Compartment, 3> Row::GetCompartments() const
{
    // The position in the array must equal the rank, because set_property picks a compartment by
    // its rank as index. The entries refer to the row's own controls, so changes made through them
    // reach the dialog.
    return { {
        { 0, *m_primaryDatumReferenceGroup, *m_primaryDatumExtendedTextGroup, *m_primaryDatumReference,
            *m_primaryDatumExtendedText, *m_primaryCompoundDatumReferenceButton },
        { 1, *m_secondaryDatumReferenceGroup, *m_secondaryDatumExtendedTextGroup, *m_secondaryDatumReference,
            *m_secondaryDatumExtendedText, *m_secondaryCompoundDatumReferenceButton },
        { 2, *m_tertiaryDatumReferenceGroup, *m_tertiaryDatumExtendedTextGroup, *m_tertiaryDatumReference,
            *m_tertiaryDatumExtendedText, *m_tertiaryCompoundDatumReferenceButton },
    } };
}

// Meant for queries: it bypasses the journal, unlike FetchCompound. It needs a row builder and
// doesn't test for one.
Annot::CompoundDatumReferenceBuilder& Row::GetCompound(const Compartment& compartment) const
{
    return AskCompound(*GetRowBuilder(), compartment.rank);
}

void Row::ConfigureCompartments()
{
    constexpr const char* titles[] { "Primary Datum Reference", "Secondary Datum Reference",
        "Tertiary Datum Reference" };
    // The names are bound by position, so they must keep the order of the members of Compartment.
    for (const auto& [rank, group, textGroup, cell, extendedText, compoundButton] : GetCompartments()) {
        group.set_members({ &cell, &textGroup, &compoundButton });
        group.set_title(titles[rank]);
        // Only the primary compartment starts open.
        group.set_group_expanded_state(rank == 0);
        textGroup.set_members({ &extendedText });
        textGroup.set_title(
            Localize("extendedTextGroupTitle", "Text", "Drafting:Insert->Annotation->Feature Control Frame"));
        extendedText.set_title("");
        extendedText.SetValidator(&keepsInCompartment);
        SetEnumProperty(&extendedText, "PresentationStyle", 1);
        compoundButton.set_title("Compound Datum Reference");
    }
}

void Row::SetDatumReferenceStatus()
{
    // Without a builder there is no compound to ask, and the cells stay as they are.
    if (!GetRowBuilder())
        return;
    for (const Compartment& compartment : GetCompartments()) {
        const bool isCompound = GetCompound(compartment).IsCompound();
        if (isCompound)
            compartment.cell.SetCompoundStatus();
        else
            compartment.cell.UnsetCompoundStatus();
        compartment.cell.set_sensitivity(!isCompound);
    }
}

void Row::UpdateCompartmentFromBuilder(const Compartment& compartment)
{
    // A compound only marks and locks the cell, and its list stays untouched. Otherwise the cell
    // reads its own datum from its builder and takes input again.
    if (Annot::CompoundDatumReferenceBuilder& compound = GetCompound(compartment); compound.IsCompound()) {
        SetDatumReferenceState(compound, compartment.cell);
    } else {
        compartment.cell.UpdateComponentFromBuilder();
        compartment.cell.set_sensitivity(true);
    }
    // Runs in both cases, since the extended text belongs to the compartment whether or not it
    // holds a compound.
    UpdateExtendedTextFromBuilder(compartment.extendedText);
}

// Compounds

void Row::EditCompound(const Compartment& compartment)
{
    if (!GetRowBuilder())
        return;
    Annot::CompoundDatumReferenceBuilder& compound = FetchCompound(GetRowBuilder(), compartment.rank);
    // Has to come before the command, which receives this very builder: the cell's datum and the
    // text must be in it by then. With datum A in the cell and an empty list, the sub-dialog
    // starts with A.
    SetCompoundDatumReferenceState(compound, compartment.cell, compartment.extendedText.GetText());
    // Any result but okay leaves cell and text as they were. The datum put in for the sub-dialog
    // then stays in the list until the next call takes it out.
    if (UIFW_create_command("Quor::AnnotUI::UICompCompoundDatumReference", &compound) != UIFW_RESULT_okay)
        return;
    // If A came back alone, it returns to the cell and the list is emptied. If B was added to make
    // a compound, the list keeps both and the cell is locked.
    SetDatumReferenceState(compound, compartment.cell);
    compartment.extendedText.SetText(compound.GetExtendedText());
}

// The sub-dialog starts with the cell's datum; the one that a cancelled sub-dialog has left may be out of date.
void Row::SetCompoundDatumReferenceState(
    Annot::CompoundDatumReferenceBuilder& compound, const UICompDatumReference& cell, const UString& extendedText)
{
    // Comes first so that a leftover datum is neither taken for the current one nor doubled by the
    // append below. A compound passes through both steps unchanged.
    RemoveOnlyDatum(compound);
    if (!compound.IsCompound() && cell.IsValid())
        AppendDatum(compound, cell.GetDatumBuilder()->GetDatum());
    compound.SetExtendedText(extendedText);
}

// What is no compound goes back into the cell.
void Row::SetDatumReferenceState(Annot::CompoundDatumReferenceBuilder& compound, UICompDatumReference& cell)
{
    cell.set_sensitivity(!compound.IsCompound());
    if (compound.IsCompound()) {
        cell.SetCompoundStatus();
        return;
    }
    const Annot::DatumReferenceBuilder* only = compound.GetDatumReference(0);
    // A list that came back empty clears the cell, which then gets a default datum.
    cell.GetDatumBuilder()->SetDatum(only ? only->GetDatum() : Annot::FcfDatum());
    cell.refresh_dialog();
    // Comes last, since the pointer above refers to an element of this list. Afterwards the datum
    // is held by the cell alone.
    RemoveOnlyDatum(compound);
}

// Beside a compound, the cell says nothing that is worth remembering.
bool Row::SaveChildMemory(UICOMP* child)
{
    const auto isReplaced = [&](const Compartment& compartment) {
        return child == &compartment.cell && GetRowBuilder() && GetCompound(compartment).IsCompound();
    };
    // The seed remembers nothing, and a cell beside a compound is skipped, so its earlier memory
    // isn't overwritten.
    return !m_isSeed && std::ranges::none_of(GetCompartments(), isReplaced) && Base::SaveChildMemory(child);
}

void Row::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    if (!GetRowBuilder())
        return;
    for (const Compartment& compartment : GetCompartments()) {
        const auto& compound = GetCompound(compartment);
        // A compartment without a compound hands on an empty list instead of leaving the property
        // out, so that the receiver knows to clear its own compound.
        list->Set(compoundProperties[compartment.rank],
            compound.IsCompound() ? compound.GetDatums() : std::vector<Annot::FcfDatum>(),
            Property::TakenOver | Property::Remembered);
    }
}

void Row::set_property(const Property::Value* value)
{
    const auto name = std::ranges::find_if(compoundProperties, [=](const char* own) { return value->IsNamed(own); });
    // Names other than the three compounds belong to the base class.
    if (name == compoundProperties.end())
        return Base::set_property(value);
    const auto rank = static_cast<int>(name - compoundProperties.begin());
    const auto& datums = value->Get<std::vector<Annot::FcfDatum>>();
    // With nothing to add and nothing to remove, it leaves before the journalled fetch.
    if (datums.empty() && !GetCompound(GetCompartments()[rank]).GetNumDatumReferences())
        return;
    auto& compound = FetchCompound(GetRowBuilder(), rank);
    // Index 0 is removed until none is left, since the list moves up each time. With C present and
    // A and B handed on, C goes and then A and B are appended in that order.
    while (compound.GetNumDatumReferences())
        Journalled<JA::ObjectList>().Remove(compound.GetCompoundDatumReferenceSetList(), 0, true);
    for (const Annot::FcfDatum& datum : datums)
        AppendDatum(compound, datum);
}

// Extended texts. The entry itself writes and journals what the user commits.

BuilderProperty Row::FindExtendedText(const UICompTextEntry& entry) const
{
    // Without a builder the result is an empty property, which the callers test before using it.
    return GetRowBuilder() ? GetRowBuilder()->FindProperty(entry.ask_builder_property()) : BuilderProperty();
}

void Row::OnKeystrokeForExtendedText(UICOMP_string* field)
{
    for (const Compartment& compartment : GetCompartments())
        if (field->ask_parent() == &compartment.extendedText) {
            SetExtendedText(compartment.extendedText);
            // The change is reported as that of the row, not of the field that was typed in.
            changed(this, UIFW_EVENT_changed);
        }
}

void Row::SetExtendedText(const UICompTextEntry& entry)
{
    // Takes the uncommitted text, so that the builder keeps up with each key before the user
    // commits.
    if (const BuilderProperty text = FindExtendedText(entry))
        text.Set(entry.GetUncomittedText());
}

void Row::UpdateExtendedTextFromBuilder(UICompTextEntry& entry)
{
    // Refreshes only on a difference. While the user types, SetExtendedText has already put the
    // same text into the builder, so the entry is left alone.
    if (const BuilderProperty text = FindExtendedText(entry);
        text && text.Get().GetString() != entry.GetUncomittedText())
        entry.refresh_dialog();
}

// A remembered text comes without its custom symbols.
void Row::RemoveSymbolsFromExtendedTexts()
{
    // An existing frame keeps the symbols in its texts.
    if (IsInEditMode())
        return;
    // The text is written back only if a symbol was taken out of it.
    for (const Compartment& compartment : GetCompartments())
        if (UString text = compartment.extendedText.GetText(); Annot::TextWithSymbolsBuilder::RemoveSymbolToken(text))
            compartment.extendedText.SetText(text);
}

// Indicators

void Row::ConfigureIndicators()
{
    UICOMP_list& list = *m_indicators;
    list.set_seed(UICompFcfIndicatorFactory::Create(true, nullptr, nullptr));
    list.set_create_callback(std::bind_front(&Row::CreateIndicatorListItemCb, this));
    list.ShowMoveUpDownButtons(true);
    SetStringProperty(&list, "AddButtonTitle",
        Localize("addIndicatorButton_Title", "Add New Indicator", "FCF Indicator Add New Button Title"));

    list.set_with_group(true);
    list.set_title(Localize("group_Title", "Indicator", "FCF Indicator Group Title"));
    SetLogicalProperty(&list, "ListExpanded", true);
    list.SetHasColumnTitles(false);
    SetIntProperty(&list, "Number of columns", 1);
    list.set_columns({ Localize("indicator_ColumnName", "Indicator", "FCF Indicator Column Name"), "" });
}

UICOMP* Row::CreateIndicatorListItemCb(OM::MethodicObject* builder, TEXT_lines_s& columnTexts)
{
    columnTexts = GetIndiciatorColumnStrings();
    // The parent handed on is the one two levels above this row, or null if the row has no parent.
    return UICompFcfIndicatorFactory::Create(false, builder, ask_parent() ? ask_parent()->ask_parent() : nullptr);
}

TEXT_lines_s Row::GetIndiciatorColumnStrings() const
{
    const UIFW_options* options = ask_ui_options();
    // Playback counts from 0 whatever the list holds, so the label is that of the first indicator.
    // Otherwise a list of two gives the number 3.
    const int count = options && options->Is(UIFW_options::playback) ? 0 : CountListItems(*m_indicators);
    return { Numbered(Localize("FcfIndicatorListLabel", "Indicator %d", "FcfIndicatorListUI"), count + 1) };
}

void Row::NumberIndicators()
{
    const UString format = Localize("FcfIndicatorListIndex", "Indicator %d", "FcfIndicatorListUI");
    // Numbers follow the present order of the rows, so after the first of three is gone the others
    // become 1 and 2.
    for (int number = 1; UICOMP * indicator : AskRows<UICOMP>(*m_indicators))
        m_indicators->set_column(indicator, 0, Numbered(format, number++));
}

void Row::UpdateIndicatorUI()
{
    if (auto* seed = OM::Cast<UICompFcfIndicator>(m_indicators->ask_seed()))
        seed->UpdateItemVisibility();
    for (UICompFcfIndicator* indicator : AskRows<UICompFcfIndicator>(*m_indicators))
        indicator->UpdateItemVisibility();
}

void Row::SetIndicatorVisibility(bool show)
{
    // Without a builder the list doesn't count as empty, and the caller's wish alone decides.
    const bool isEmpty = GetRowBuilder() && GetRowBuilder()->GetIndicators()->GetCount() == 0;
    m_indicators->set_visibility(show && (!isEmpty || PMAN_ask_logical("Drafting_DisplayIndicatorGroup")));
}

void Row::SetSelectedIndicator(int index)
{
    // An index of -1, or one equal to the number of indicators, is ignored.
    if (const std::vector<UICOMP*> indicators = AskRows<UICOMP>(*m_indicators);
        index >= 0 && index < std::ssize(indicators))
        ShowRow(*m_indicators, indicators[index]);
}

void Row::FixupIndicatorList()
{
    // Both builder and list must be without indicators, so that the reset doesn't hit a list in
    // use.
    if (GetRowBuilder() && GetRowBuilder()->GetIndicators()->GetCount() == 0 && CountListItems(*m_indicators) == 0)
        m_indicators->reset_list_with_tree_clear();
}

}
