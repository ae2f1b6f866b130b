/*
 * Runs the feature control frame dialog: it sets up the blocks, fills them at the start and keeps
 * them in step with the frame builder. dialog_post_constructor settles text and symbol size, then
 * shapes the list of rows for the frame style. After that, update passes style and characteristic
 * down to the rows, writes the text to the builder, copies from an inherited frame, and ends by
 * refreshing the rows and checking the text. Rows made by CreateListItemCb are each tied to a row
 * builder, and the number of a row decides both its title and its memory token.
 */
#include "annotation/tolerance/AnnotUI_UICompFeatureControlFrame.h"

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/builder_start.h"
#include "common/choices.h"
#include "common/inherit_selection.h"
#include "host/annotation/core/annotation_preferences.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/command.h"
#include "host/dialog/diagnostics.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/annotation_text.h"
#include "host/interfaces/builder_collections.h"
#include "host/interfaces/frames.h"
#include "host/interfaces/session.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;
using Row = UICompFeatureControlFrameData;

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompFeatureControlFrame" };
// How many rows on_apply stores values for. With three rows in the list, rows 1 and 2 are stored
// and row 3 is not, although it has a token too.
constexpr int rememberedRows = 2;

// The value of the chosen entry is handed to each row as its characteristic, where it decides
// whether a unit basis is offered and whether that counts per length or per area.
constexpr Choice characteristics[] {
    { "Straightness", "straightness" },
    { "Flatness", "flatness" },
    { "Circularity", "circularity" },
    { "Cylindricity", "cylindricity" },
    { "Profile of a Line", "tophalfcircle" },
    { "Profile of a Surface", "tophalfmoon" },
    { "Angularity", "angularity" },
    { "Perpendicularity", "perpendicularity" },
    { "Parallelism", "parallelism" },
    { "##03Position", "position" },
    { "Concentricity", "concentricity" },
    { "Symmetry", "symmetry" },
    { "Circular Runout", "runout_circular" },
    { "Total Runout", "runout_total" },
    { "Axis Intersection", "quantity_drafting" },
};

// IsComposite takes whatever is not Annot::singleFrame as composite, so a further style added here
// would get a list of several rows.
constexpr Choice frameStyles[] { { "Single Frame", "frame_single" }, { "Composite Frame", "frame_composite" } };

UString GetRowTitle(int number)
{
    return Numbered(Localize("FCFCompositeFrameName", "Frame %d",
                        "Menu->PMI->Feature Control Frame -> Select Composite Frame Type OR "
                        "Menu->Insert->Annotation->Feature Control Frame -> Select Composite Frame Type"),
        number);
}

// Judges the text as it stands in the block, committed or not. It must hold the placeholder for
// the frame and also pass PreprocessText, which is asked only when the placeholder is there.
bool IsPlaceholderTextValid(const UICompTextWithSymbols& block)
{
    TEXT_lines_s lines = block.GetUncommittedText();
    return Annot::HasFramePlaceholder(lines) && block.PreprocessText(lines);
}

}

// Null while there is no builder or one of another kind. dialog_post_constructor and update
// therefore test it first, while StartText, StartSymbolSize and AppendRowBuilder use it untested.
Annot::FeatureControlFrameBuilder* UICompFeatureControlFrame::GetFrameBuilder() const
{
    return OM::Cast<Annot::FeatureControlFrameBuilder>(ask_builder());
}

UICompOrigin* UICompFeatureControlFrame::GetOriginComponent() const { return m_origin; }

// Empty without a builder, so loops over the rows then do nothing. Callers that take front() need
// at least one row.
std::vector<Row*> UICompFeatureControlFrame::GetRows() const
{
    return GetFrameBuilder() ? AskRows<Row>(*m_featureControlFrameDataList) : std::vector<Row*>();
}

// For row 1 this gives "AnnotUI_UIFeatureControlFrame_1". A derived dialog that overrides
// ask_memory_token gets row tokens of its own.
UString UICompFeatureControlFrame::GetRowToken(int number) { return STR_format("%s_%d", ask_memory_token(), number); }

// Start

void UICompFeatureControlFrame::set_default_configuration()
{
    set_title("Feature Control Frame");
    m_style->SetSettingsTitle(Localize("FeatureControlFrameSettingsTitle", "Feature Control Frame Settings",
        "Drafting:Insert->Annotation->Feature Control Frame->MB3->Settings"));
    if (ANN_GBL_ask_drf_datum_display() != 1)
        m_leader->SetDatumCombinedWithPlainAllowed(true);
    Base::set_default_configuration();

    ConfigureOriginAndLeader();
    ConfigureFrame();
    ConfigureList();
    m_textGroup->set_members({ m_text });
    m_textGroup->set_title("Text");
    m_textGroup->set_group_expanded_state(false);
    // Lets the text block ask for the lines of the frame when it validates, since the frame is
    // built from the rows and not from this block.
    m_text->SetValidationStringQueryCb(&QueryFrameValidationText);
    ConfigureInheritSelection(*m_inheritGroup, *m_inherit,
        { "##81Inherit", "Select feature control frame to inherit from", "Select Feature Control Frame",
            "Inherit feature control frame", { { RM_annotation, RM_gdt_symbol, 0 } } });
    m_styleGroup->set_members({ m_style });
    m_styleGroup->set_title("Settings");
    m_styleGroup->set_group_expanded_state(false);

    ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
    // Makes this dialog the one whose OnReset answers a reset.
    set_reset_resetter(this);
}

void UICompFeatureControlFrame::ConfigureOriginAndLeader()
{
    m_originGroup->set_members({ m_origin });
    m_originGroup->set_title("##32Origin");
    SetLogicalProperty(m_origin, "HasAnchor", true);
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredOnDrawing);
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);

    m_leaderGroup->set_members({ m_leader });
    m_leaderGroup->set_title("Leader");
    m_leaderGroup->set_group_expanded_state(false);
    SetBitsProperty(m_leader, "AvailableLeaderTypes",
        plainLeaders | allAroundLeaders | flagLeaders | datumLeaders | dotTerminatedLeaders | allOverLeaders);
    SetLogicalProperty(m_leader, "TerminateToScreenPosition", true);
    SetLogicalProperty(m_leader, "ShowVerticalAttachment", true);
}

void UICompFeatureControlFrame::ConfigureFrame()
{
    m_featureControlFrameGroup->set_members({ m_characteristic, m_frameStyle, m_featureControlFrameDataList });
    m_featureControlFrameGroup->set_title("##02Frame");
    m_characteristic->set_title("Characteristic");
    SetChoices(*m_characteristic, characteristics);
    m_frameStyle->set_title("Frame Style");
    SetChoices(*m_frameStyle, frameStyles);
}

// The list starts without add and delete buttons. SetFeatureControlFrameDialog offers them once
// the frame style is known.
void UICompFeatureControlFrame::ConfigureList()
{
    UICOMP_list& list = *m_featureControlFrameDataList;
    list.set_columns({ "##01Frame" });
    list.SetHasColumnTitles(false);
    list.set_app_id("DraftingFeatureControlFrameBuilder::featureControlFrameDataList");
    list.set_with_group(false);
    // The seed is made directly and not through CreateListItemCb, so no row builder is appended to
    // the frame for it.
    list.set_seed(UICompFeatureControlFrameDataFactory::Create(true, this, nullptr, nullptr));
    list.set_create_callback(std::bind_front(&UICompFeatureControlFrame::CreateListItemCb, this));
    list.set_delete_callback(std::bind_front(&UICompFeatureControlFrame::DeleteListItemCb, this));
    list.SetAddButtonVisible(false);
    list.delete_available(false);
    SetStringProperty(&list, "AddButtonTitle",
        Localize("FCFCompositeAddNewFrame", "Add New Frame",
            "Menu->PMI->Feature Control Frame OR Menu->Insert->Annotation->Feature Control Frame"));
}

void UICompFeatureControlFrame::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    // Again, since a dialog that stands on this one may have configured its origin in another way.
    SetLogicalProperty(m_origin, "HasAnchor", true);
    SetEnumProperty(m_origin, "AutoAlignmentDefault", UICompOrigin::Associative);
    m_text->set_data_from_customer_default(units);
}

// Text and symbol size are settled before the rows are shaped and before the base class runs. The
// builder must have brought at least one row by now, as the first one is shown at once.
void UICompFeatureControlFrame::dialog_post_constructor(DLG_cb_data_s* data)
{
    if (!GetFrameBuilder())
        return;
    StartText();
    StartSymbolSize();
    ShowRow(*m_featureControlFrameDataList, GetRows().front());
    SetFeatureControlFrameDialog();  // The remembered style may have brought a second row
    Base::dialog_post_constructor(data);
    m_text->SetAnnotationObject(GetAnnotationObject());
}

// The text of an existing frame is never thrown away: the check reports what is wrong with it.
void UICompFeatureControlFrame::StartText()
{
    if (IsInEditMode()) {
        // Only a missing placeholder is added, and the result goes back into the block. It marks
        // the place of the frame within the text around it.
        if (!Annot::HasFramePlaceholder(m_text->GetUncommittedText()))
            m_text->SetText(Annot::WithFramePlaceholder(m_text->GetUncommittedText()));
        CheckTextWarning();
    } else if (IsPlaceholderTextValid(*m_text)) {
        GetFrameBuilder()->GetText()->SetText(m_text->GetText());  // Without the custom symbols of the last frame
    } else {
        // The text in the block cannot be used, so the builder sets up its own anew. Without the
        // refresh the block would go on showing the rejected one.
        GetFrameBuilder()->InitTextWithSymbols();
        m_text->refresh_dialog();
    }
}

// An edited frame shows its stored length and height beside scale and aspect ratio. For a new
// frame only the two factors are shown, and length and height are set to zero in the builder, so
// it holds no absolute size.
void UICompFeatureControlFrame::StartSymbolSize()
{
    Annot::TextWithSymbolsBuilder* text = GetFrameBuilder()->GetText();
    const auto& journalled = Journalled<JA::TextWithSymbolsBuilder>();
    const double scale = journalled.GetSymbolScale(text), aspectRatio = journalled.GetSymbolAspectRatio(text);
    if (IsInEditMode()) {
        m_text->ShowSymbolSize({ scale, aspectRatio, text->GetSymbolLength(), text->GetSymbolHeight() });
        return;
    }
    m_text->ShowSymbolSize({ scale, aspectRatio });
    journalled.SetSymbolLength(text, 0.0);
    journalled.SetSymbolHeight(text, 0.0);
}

// Rows

UICOMP* UICompFeatureControlFrame::CreateListItemCb(OM::MethodicObject* rowBuilder, TEXT_lines_s& columnTexts)
{
    auto* builder = OM::Cast<Annot::FeatureControlFrameDataBuilder>(rowBuilder);
    if (!builder) {
        builder = AppendRowBuilder();

        // Fetched through the journal, which so can name them in what follows.
        const auto& journalled = Journalled<JA::FeatureControlFrameDataBuilder>();
        journalled.GetPrimaryDatumReference(builder);
        journalled.GetSecondaryDatumReference(builder);
        journalled.GetTertiaryDatumReference(builder);
    }
    // Find counts from zero, and the builder is in the list by now. One that was just appended as
    // the second is found at 1 and so becomes row 2.
    const int number = GetFrameBuilder()->GetFeatureControlFrameDataList()->Find(builder) + 1;
    columnTexts = { GetRowTitle(number) };

    // The remembered values are for a new row, not for one that comes back by an undo or to a composite frame.
    const UString token = GetRowToken(number);
    // Reads the flag and sets it in one step. At the first visit it was false, so isNew is true
    // and Create gets the token; when the same builder comes again it is true, and the row is made
    // without one.
    const bool isNew = !std::exchange(builder->isFilled.Edit(), true);
    Row* row = UICompFeatureControlFrameDataFactory::Create(false, this, isNew ? token.utf8_str() : nullptr, builder);
    // A row made without the token gets it here all the same, since on_apply stores the values of
    // the row later.
    row->SetMemoryToken(token);
    row->SetUnitBasis(m_characteristic->ask_value());
    row->SetIndicatorVisibility(!IsComposite());
    return row;
}

// The builder goes to the end of the frame's list, which lets CreateListItemCb work out its
// number. It must be appended before that search.
Annot::FeatureControlFrameDataBuilder* UICompFeatureControlFrame::AppendRowBuilder()
{
    JAX_BASE_BUILDER* added = StartBuilder(&JA::AnnotationManager::CreateFeatureControlFrameDataBuilder, NULL_TAG,
        "Create FeatureControlFrameDataBuilder failed");
    Journalled<JA::ObjectList>().Append(GetFrameBuilder()->GetFeatureControlFrameDataList(), added);
    return OM::Cast<Annot::FeatureControlFrameDataBuilder>(added);
}

// The callback itself destroys the row, so a pointer to it from an earlier GetRows must not be
// used afterwards. NumberRows closes the gap in the numbers when update sees the changed list.
bool UICompFeatureControlFrame::DeleteListItemCb(UICOMP* row, int)
{
    if (const std::vector<Row*> rows = GetRows(); rows.size() > 1)
        ShowRow(*m_featureControlFrameDataList, rows.back());
    OM_delete_object(row);
    return true;
}

void UICompFeatureControlFrame::AddFrame(const UString& title, Row* row)
{
    m_featureControlFrameDataList->append(row, { title }, true);
}

// Titles and tokens follow the present order. If row 1 of three is deleted, the former rows 2 and
// 3 become "Frame 1" and "Frame 2" and take over the tokens that end in _1 and _2.
void UICompFeatureControlFrame::NumberRows()
{
    for (int number = 1; Row * row : GetRows()) {
        m_featureControlFrameDataList->set_column(row, 0, GetRowTitle(number));
        row->SetMemoryToken(GetRowToken(number++));
    }
}

// A row can be deleted only while there are more than the fewest a composite frame may have; at
// exactly that number the button goes away. Moving needs two rows.
void UICompFeatureControlFrame::OfferRowButtons()
{
    const int rows = CountListItems(*m_featureControlFrameDataList);
    m_featureControlFrameDataList->delete_available(rows > Annot::FeatureControlFrameBuilder::fewestCompositeRows);
    m_featureControlFrameDataList->ShowMoveUpDownButtons(rows > 1);
}

void UICompFeatureControlFrame::SetFeatureControlFrameDialog()
{
    UICOMP_list& list = *m_featureControlFrameDataList;
    list.SetAllowOnlyOneItem(!IsComposite());
    list.SetAddButtonVisible(IsComposite());
    if (IsComposite()) {
        list.refresh_dialog();
    } else {
        Row* drawn = GetRows().front();
        list.set_items({ drawn }, {});  // The others wait in the builder until the frame is composite again
        ShowRow(list, drawn);
        drawn->SetSelectedIndicator(0);
        drawn->FixupIndicatorList();
    }
    // These calls go by the rows that the list holds now, so they must follow both branches above.
    OfferRowButtons();
    SetUnitBasisOnFeatureControlFrameData();
    SetIndicatorVisibilityOnFCFData();
}

void UICompFeatureControlFrame::SetUnitBasisOnFeatureControlFrameData()
{
    for (Row* row : GetRows())
        row->SetUnitBasis(m_characteristic->ask_value());
}

// Indicators show for a single frame only. A row made later has to be told as well, so
// CreateListItemCb does it for its row and update repeats it after a change of the list.
void UICompFeatureControlFrame::SetIndicatorVisibilityOnFCFData()
{
    for (Row* row : GetRows())
        row->SetIndicatorVisibility(!IsComposite());
}

void UICompFeatureControlFrame::UpdateComponentFromBuilder()
{
    for (Row* row : GetRows())
        row->UpdateComponentFromBuilder();
}

// Reactions

void UICompFeatureControlFrame::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // This can only turn an object down. An earlier refusal stands, and the base class is asked in
    // either case.
    if (client == m_inherit.Get() && !CanInheritFrom<Annot::BaseFcf>(object))
        *accept = false;
    Base::filter(client, object, accept);
}

OM::UpdateResult UICompFeatureControlFrame::update()
{
    if (!GetFrameBuilder())
        return Base::update();
    if (m_frameStyle->HasChanged())
        SetFeatureControlFrameDialog();
    if (m_characteristic->HasChanged())
        SetUnitBasisOnFeatureControlFrameData();
    // The text must reach the builder before CheckTextWarning below, since ValidateTextInput
    // judges what the builder holds.
    if (m_text->HasChanged())
        Unjournalled<JA::TextWithSymbolsBuilder>().SetText(GetFrameBuilder()->GetText(), m_text->GetText());
    if (const Tag frame = AskObjectToInherit(*m_inherit))
        Inherit(frame);
    // Adding, deleting or moving a row can shift the numbers, so titles, tokens and buttons are
    // all worked out again.
    if (m_featureControlFrameDataList->HasChanged()) {
        NumberRows();
        OfferRowButtons();
        SetIndicatorVisibilityOnFCFData();
    }
    UpdateComponentFromBuilder();
    CheckTextWarning();
    Base::update();
    return OM::UpdateResult::tellOwner;
}

// The builder takes over the other frame first, and only then can the blocks read the new values.
// The list is shaped last, because the inherited frame may have another style or another number of
// rows.
void UICompFeatureControlFrame::Inherit(Tag frame)
{
    Journalled<JA::FeatureControlFrameBuilder>().Inherit(GetFrameBuilder(), frame);
    refresh_dialog();
    for (Row* row : GetRows())
        row->UpdateIndicatorUI();
    SetFeatureControlFrameDialog();
}

// The field is offered to each row in turn, whichever it belongs to. Once the text is legal again,
// the warning shown earlier is taken away.
void UICompFeatureControlFrame::OnKeystroke(UICOMP* component)
{
    if (auto* field = OM::Cast<UICOMP_string>(component))
        for (Row* row : GetRows())
            row->OnKeystrokeForExtendedText(field);
    Base::OnKeystroke(component);
    if (!CheckTextWarning())
        DiagnosticUI::RemoveDiagnosticsFromDisplay(component, { InvalidTextString() });
}

bool UICompFeatureControlFrame::CheckTextWarning()
{
    if (!GetFrameBuilder() || GetFrameBuilder()->ValidateTextInput())
        return false;
    UIFW_ask_uifw()->warning(InvalidTextString());
    return true;
}

// Serves as message and as key: CheckTextWarning shows this text and OnKeystroke removes the
// diagnostic that carries it. An override has to return the same text both times.
UString UICompFeatureControlFrame::InvalidTextString() { return nat110("Invalid text input!"); }

// The lines stay empty if the parent of the block is no such dialog or has no builder. Otherwise
// they come from a temporary FcfData filled from the builder.
void UICompFeatureControlFrame::QueryFrameValidationText(UICompTextWithSymbols& block, TEXT_lines_s& lines)
{
    lines.clear();
    const auto* dialog = OM::Cast<UICompFeatureControlFrame>(block.ask_parent());
    if (!dialog || !dialog->GetFrameBuilder())
        return;
    Annot::FcfData frame;
    dialog->GetFrameBuilder()->CreateFcfDataObject(frame);
    lines = frame.GetTextLines();
}

bool UICompFeatureControlFrame::OnReset(Reset* reset)
{
    // The request may be null; the reset is performed all the same.
    if (reset)
        reset->SetHandled(true);
    UIFW_ask_uifw()->PerformReset(this);
    return true;
}

// End

int UICompFeatureControlFrame::on_apply()
{
    // Values are remembered only after the base class has returned 0, so a failed apply leaves the
    // earlier ones in place.
    const std::vector<Row*> rows = GetRows();
    const int result = Base::on_apply();
    for (std::size_t i = 0; result == 0 && i < rows.size() && i < rememberedRows; i++)
        rows[i]->update_memory_properties();
    return result;
}

KZUI_CB_RESPONSE UICompFeatureControlFrame::on_cancel(bool flag)
{
    // Set before the base class handles the cancel, so that the builder can already tell during
    // that step.
    if (Annot::FeatureControlFrameBuilder* builder = GetFrameBuilder())
        builder->isCancelled = true;
    return Base::on_cancel(flag);
}

}
