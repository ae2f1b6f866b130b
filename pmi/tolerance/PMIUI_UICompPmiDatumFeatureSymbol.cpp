/*
 * Runs the dialog of a PMI datum feature symbol from the builder to the placement. The blocks from
 * GetBlocks do the common work on origin, leader, letter, inheritance and style, while this class
 * adds the associated objects, the proposal and check of the letter, and the advisor. A typed
 * letter goes to the builder at once, and update then checks the builder's letter against the
 * label table of the part. init has to come first, because the later steps dereference the builder
 * it sets.
 */
#include "pmi/tolerance/PMIUI_UICompPmiDatumFeatureSymbol.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/builder_start.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/framework.h"
#include "host/dialog/last_choice.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/datums.h"
#include "host/system/localisation.h"
#include "pmi/tolerance/PMIUI_PmiUtils.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompPmiDatumFeatureSymbol" };

// Pairs each result of the label check with the text to show. A result that is not listed here
// brings no warning.
constexpr std::pair<int, const char*> letterWarnings[] {
    { PMI::datumLetterIsUsed, "The datum letter sequence was previously specified." },
    { PMI::datumLetterIsTooLong, "The datum letter sequence is too long." },
    { PMI::datumLetterIsTooShort, "The datum letter sequence is too short." },
    { PMI::datumLetterIsInvalid, "The datum letter sequence contains an invalid character." },
    { Annot::datumLetterIsEmpty, "The datum letter sequence is empty." },
};

// A reset proposes it again, whatever others have lettered meanwhile.
LastChoice<UString> s_proposedLetter;

}

AnnotUI::UICompLeader* UICompPmiDatumFeatureSymbol::GetLeaderComponent() const { return m_leader; }

PMI::PmiDatumFeatureSymbolBuilder& UICompPmiDatumFeatureSymbol::GetDatumBuilder() const
{
    return *OM::Cast<PMI::PmiDatumFeatureSymbolBuilder>(ask_builder());
}

// Gathers the dialog's own groups and controls for the common steps. Each call makes a new bundle,
// so nothing is remembered in it between two calls.
AnnotUI::DatumFeatureBlocks UICompPmiDatumFeatureSymbol::GetBlocks()
{
    return { *this, *m_originGroup, *m_leaderGroup, *m_letterGroup, *m_inheritGroup, *m_styleGroup, *m_letter,
        *m_inherit };
}

AdvisorSteps UICompPmiDatumFeatureSymbol::GetAdvisor() { return { *this, GetDatumBuilder().advisor }; }

// Start

void UICompPmiDatumFeatureSymbol::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    SetBuilder(StartBuilder(&JA::GdtDatumCollection::CreatePmiDatumFeatureSymbolBuilder, OM_ask_object_tag(annotation),
        "Create DatumFeatureSymbolBuilder failed"));
    create_tree(ask_builder(), annotation != nullptr);
}

void UICompPmiDatumFeatureSymbol::set_default_configuration()
{
    set_title("Datum Feature Symbol");
    m_style->SetSettingsTitle(Localize("PMIDatumFeatureSymbolSettingsTitle", "Datum Feature Symbol Settings",
        "PMI:Datum Feature Symbol->MB3->Settings"));
    Base::set_default_configuration();
    GetBlocks().Configure("##40Origin", DraftingUI::Helpline::offeredInModel, "##83Inherit");
    m_origin->ForceUpdateOfPlaneOnDrag(true);
    m_letter->SetReadWrite(false);

    m_associatedObjectsGroup->set_members({ m_associatedObjects });
    m_associatedObjectsGroup->set_title("Associated Objects");
    UI::FW::SetEnumProperty(m_associatedObjects, "StepStatus", UIFW_STEP_optional);
    // An existing symbol keeps its letter; only a new one gets a proposal.
    if (!IsInEditMode())
        ProposeLetter();
}

void UICompPmiDatumFeatureSymbol::ProposeLetter()
{
    // The stored letter is renewed only outside a reset. If the dialog opened with B and the next
    // label of the part has since become C, a reset still writes B.
    if (!IsInReset())
        s_proposedLetter.Set(*this, PMI_DATUM_ask_next_label());
    m_letter->set_value(*s_proposedLetter);
}

void UICompPmiDatumFeatureSymbol::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    GetBlocks().TakeCustomerDefaults();
}

void UICompPmiDatumFeatureSymbol::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    GetAdvisor().Start();
}

// Reactions

void UICompPmiDatumFeatureSymbol::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // The flag is only ever lowered here, and the base class filters a refused object as well.
    if (GetBlocks().Refuses(client, object))
        *accept = false;
    Base::filter(client, object, accept);
}

// Each key counts as a change of the letter, so that the user is warned while he types.
void UICompPmiDatumFeatureSymbol::OnKeystroke(UICOMP* component)
{
    if (component != m_letter)
        return;
    // The pause comes before the letter is written, so that single keystrokes do not fill the
    // journal.
    JAM::JournalPauser paused;
    paused.Pause();
    m_letter->mark_typed();
    GetDatumBuilder().SetLetter(m_letter->ask_value());
    // Without an annotation the builder alone gets the letter and no change is reported. Otherwise
    // the label follows each key, and the reported change makes the dialog react as it does to a
    // finished entry.
    if (auto* datum = OM::Cast<PMI::Datum>(GetAnnotation())) {
        datum->SetLabel(m_letter->ask_value());
        changed(m_letter, UIFW_EVENT_changed);
    }
}

OM::UpdateResult UICompPmiDatumFeatureSymbol::update()
{
    // The pick to inherit from is looked at only if the letter itself has not changed, so a typed
    // letter goes first within one update.
    if (m_letter->HasChanged() || GetBlocks().InheritFromPick())
        WarnOfWrongLetter();
    // Written on every update and before the base class runs, so the builder knows of a reset in
    // time and the mark falls again afterwards.
    GetDatumBuilder().isInReset = IsInReset();
    return Base::update();
}

void UICompPmiDatumFeatureSymbol::WarnOfWrongLetter()
{
    // The letter comes from the builder and not from the field, so the builder must hold the new
    // letter before this is called.
    const int found = PMI_DATUM_ask_label_table().CheckLabel(GetDatumBuilder().GetLetter(), GetAnnotationObject());
    for (const auto& [code, text] : letterWarnings)
        if (code == found)
            ask_framework()->warning(text);
}

void UICompPmiDatumFeatureSymbol::PostUpdateAnnotation()
{
    Base::PostUpdateAnnotation();
    GetAdvisor().ShowAlerts();
}

AnnotUI::UICompGlue::Validation UICompPmiDatumFeatureSymbol::PrePlacementValidation(bool)
{
    return { .code = GetAdvisor().AskRefusal() };
}

KZUI_CB_RESPONSE UICompPmiDatumFeatureSymbol::on_cancel(bool flag)
{
    // Marked before the base class cancels, so that whatever runs during the cancelling already
    // finds the mark.
    GetDatumBuilder().isCancelled = true;
    return Base::on_cancel(flag);
}

}
