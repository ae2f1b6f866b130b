/*
 * Opens the builder for a new or existing datum feature symbol and looks after its letter. Layout,
 * customer defaults, filtering and inheritance are left to DatumFeatureBlocks, which GetBlocks
 * puts together anew for each call. The letter is put right at three points: when the remembered
 * values arrive, when the user clears it in a new symbol, and when a preview fails because it is
 * empty.
 */
#include "annotation/tolerance/AnnotUI_UICompDraftingDatumFeatureSymbol.h"

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "common/builder_start.h"
#include "host/annotation/text/text_check.h"
#include "host/blocks/placement/helplines.h"
#include "host/interfaces/datums.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompDraftingDatumFeatureSymbol" };
constexpr const char* defaultLetter = "A";

}

UICompLeader* UICompDraftingDatumFeatureSymbol::GetLeaderComponent() const { return m_leader; }

DatumFeatureBlocks UICompDraftingDatumFeatureSymbol::GetBlocks()
{
    // Dereferences the blocks, so these must exist before the first call.
    return { *this, *m_originGroup, *m_leaderGroup, *m_letterGroup, *m_inheritGroup, *m_styleGroup, *m_letter,
        *m_inherit };
}

void UICompDraftingDatumFeatureSymbol::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    SetBuilder(StartBuilder(&JA::GdtDatumCollection::CreateDraftingDatumFeatureSymbolBuilder,
        OM_ask_object_tag(annotation), "Create DraftingDatumFeatureSymbolBuilder failed"));
    // The tree is made from the builder, so SetBuilder has to come first. The flag is true for an
    // existing symbol.
    create_tree(ask_builder(), annotation != nullptr);
}

void UICompDraftingDatumFeatureSymbol::SetForeshorteningSymbol(UICompForeshorteningSymbol* block)
{
    m_foreshorteningSymbol = block;
}

void UICompDraftingDatumFeatureSymbol::set_default_configuration()
{
    set_title("Datum Feature Symbol");
    m_style->SetSettingsTitle(Localize("DatumFeatureSymbolSettingsTitle", "Datum Feature Symbol Settings",
        "Drafting:Insert->Annotation->Datum Feature Symbol->MB3->Settings"));
    Base::set_default_configuration();
    GetBlocks().Configure("##23Origin", DraftingUI::Helpline::offeredOnDrawing, "##80Inherit");
    m_letter->SetReadWrite(true);
}

void UICompDraftingDatumFeatureSymbol::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    GetBlocks().TakeCustomerDefaults();
}

void UICompDraftingDatumFeatureSymbol::dialog_post_constructor(DLG_cb_data_s* data)
{
    TEXT_lines_s remembered { m_letter->ask_value() };
    // A new symbol starts with the default if the remembered letter does not pass the text check.
    // An existing symbol keeps its text.
    if (!IsInEditMode() && !ANN_TEXT_preprocess_text(remembered, CONTEXT_ask_work_part(), textAlgorithmVersion))
        m_letter->set_value(defaultLetter);
    Base::dialog_post_constructor(data);
}

UICompGlue::PreviewFailure UICompDraftingDatumFeatureSymbol::OnCreatePreviewObjectFailed(int code)
{
    // Unlike the test in update, this repair also applies to an existing symbol.
    if (code != Annot::datumLetterIsEmpty)
        return Base::OnCreatePreviewObjectFailed(code);
    m_letter->set_value(defaultLetter);
    return { .carryOn = true, .preview = CreatePreviewObject(GetGlueBuilder()->GetGlueBuilderData()) };
}

void UICompDraftingDatumFeatureSymbol::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (GetBlocks().Refuses(client, object))
        *accept = false;
    Base::filter(client, object, accept);
}

OM::UpdateResult UICompDraftingDatumFeatureSymbol::update()
{
    // Inheriting comes first, so that the test for an empty letter below sees the letter taken
    // over.
    GetBlocks().InheritFromPick();
    if (!IsInEditMode() && m_letter->HasChanged() && m_letter->ask_value().empty())
        m_letter->set_value(defaultLetter);
    return Base::update();
}

}
