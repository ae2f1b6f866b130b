/*
 * Runs the dialog that creates or edits a drafting note. init makes the builder and settles which
 * text record is edited, the Configure steps lay out the blocks, and update then turns each change
 * of a block into a change of the preview. Whether the text is valid governs much of this: without
 * valid text there is no new preview, no placement and no leader. The record that the user last
 * pointed at outlives the single dialog in session state, which picks, gestures and dialog
 * transfers write and init reads.
 */
#include "annotation/note/AnnotUI_UICompDraftingNote.h"

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "common/builder_start.h"
#include "common/choices.h"
#include "host/annotation/core/annotation_services.h"
#include "host/annotation/text/text_records.h"
#include "host/annotation/text/text_translator.h"
#include "host/blocks/placement/helplines.h"
#include "host/controls/selection.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/annotation_text.h"
#include "host/interfaces/builder_collections.h"
#include "host/interfaces/session.h"
#include "host/object_model/undo_log.h"
#include "host/part/customer_defaults.h"
#include "host/part/fonts.h"
#include "host/part/occurrences.h"
#include "host/part/parts.h"
#include "host/pmi/note/note_builder.h"
#include "host/system/localisation.h"
#include "host/system/reset.h"
#include "host/system/trace.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompDraftingNote" };

// The position in this table is the value of the alignment block, and AskPreferredTextAlignment
// computes such positions. Entries 0 to 2 place the leader beside the text, 3 to 10 are the styles
// with a line below the first or last text line, so a new entry in between would shift the
// preferences.
constexpr Choice textAlignments[] = {
    { "##05Top", "arrow_top_text.bmp" },
    { "Middle", "arrow_mid_text.bmp" },
    { "##05Bottom", "arrow_bot_text.bmp" },
    { "Below Bottom, Extended to maximum", "arrow_bot_ext.bmp" },
    { "Below Bottom, Extended to maximum, Underline", "arrow_bot_under_ext.bmp" },
    { "Below Bottom", "arrow_bot.bmp" },
    { "Below Bottom, Underline", "arrow_bot_under.bmp" },
    { "Below Top, Extended to maximum", "arrow_top_ext.bmp" },
    { "Below Top, Extended to maximum, Underline", "arrow_top_under_ext.bmp" },
    { "Below Top", "arrow_top.bmp" },
    { "Below Top, Underline", "arrow_top_under.bmp" },
};

// The one that customer defaults and preferences ask for.
int AskPreferredTextAlignment()
{
    // Positions in textAlignments, from "Below Bottom, Extended to maximum" to "Below Top,
    // Underline".
    constexpr int firstAboveLeader = 3, lastAboveLeader = 10;
    auto& options = Unjournalled<JA::OptionsManager>();
    if (const int aboveLeader = options.GetIntegerValue("Drafting_textAboveLeader")) {
        // The option counts from 1, with 0 for not set: 1 gives position 3 and 8 gives position
        // 10. A value outside that range, such as 9, falls back to position 3.
        const int alignment = aboveLeader + firstAboveLeader - 1;
        return alignment >= firstAboveLeader && alignment <= lastAboveLeader ? alignment : firstAboveLeader;
    }
    // This preference counts from 1 as well: 1, 2 and 3 become top, middle and bottom, and
    // anything else becomes top.
    const int besideLeader = ANN_GBL_ask_vertical_text_just() - 1;
    return besideLeader >= 0 && besideLeader < firstAboveLeader ? besideLeader : 0;
}

// Where the user last pointed into a note of several records: its dialog opens with that one.
System::SessionState<TextRecord> s_pointedRecord;

// None unless the pick is in a note of several records.
std::optional<TextRecord> FindRecord(const SEL_selected_object_s& pick)
{
    // An object that is no BaseNote gives no record either, so callers may pass in picks of other
    // kinds.
    const auto* note = OM::TagToTypedPointer<Annot::BaseNote>(pick.object);
    if (!note || note->GetTexts().size() <= 1)
        return std::nullopt;
    // The record is the one nearest to the picked point, so the point has to be in the same
    // coordinates as the note.
    return TextRecord { pick.object, ANN_TEXT_find_nearest_text_to_edit(*note, pick.point) };
}

// Whether text and settings can pass from an annotation to a note: not from special kinds of labels and GD&T symbols,
// and custom symbols belong to their text.
bool CanInheritFrom(const ANNOT_annotation& candidate)
{
    // A LabelObject must match by its exact class id, so a class derived from it is refused unless
    // it is also a general label or a PMI label.
    if (ANN_LABEL_is_label(candidate.GetTag()) && candidate.GetClassId() != Annot::LabelObject::ThisClassId
        && !candidate.IsOfClass(Annot::GeneralLabel::ThisClassId) && !candidate.IsOfClass(PMI::Label::ThisClassId))
        return false;
    if (ANN_GDT_is_gdt(candidate.GetTag()) && candidate.GetClassId() != Annot::GdtSymbol::ThisClassId)
        return false;
    // One record with a symbol token is enough to refuse the candidate. The token is removed from
    // a joined local string, so the candidate keeps its text. A candidate without records passes.
    return std::ranges::none_of(candidate.GetTexts(), [](const TEXT_lines_s& record) {
        UString text = TEXT_join_lines(record);
        return Annot::TextWithSymbolsBuilder::RemoveSymbolToken(text);
    });
}

}

// Start

void UICompDraftingNote::SetInitializationData(void* pick)
{
    Base::SetInitializationData(pick);
    // The caller hands over an untyped pointer, which must be null or point to a
    // SEL_selected_object_s.
    const auto* started = static_cast<const SEL_selected_object_s*>(pick);
    // A point at the exact zero position counts as no point given, and the remembered record then
    // stays as it was.
    if (!started || started->point == Math::Point3())
        return;
    // Only a click points at a record.
    if (const std::optional<TextRecord> record = FindRecord(*started))
        *s_pointedRecord = SEL_ask_selected_obj_gesture(started) == SEL_single ? *record : TextRecord();
}

void UICompDraftingNote::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    JAX_BASE_BUILDER* builder = CreateBuilderForUI(OM_ask_object_tag(annotation));
    // Has to come before GetNoteBuilder is used below, since that returns the builder set here.
    SetBuilder(builder);
    const auto* note = OM::Cast<ANNOT_annotation>(annotation);
    // Records count from 1, and a new note starts with its first.
    m_editRecordNum = note ? AskRecordToEdit(*note) : 1;
    // The builder is told only of a record after the first, so the usual case leaves no extra
    // entry in the journal.
    if (m_editRecordNum > 1)
        Journalled<JA::DraftingNoteBuilder>().EditRecord(GetNoteBuilder(), m_editRecordNum);
    if (note && note->GetTexts().size() > 1)
        UNDO_KZ_enable_redo_for_command(false);  // A redo wouldn't know which record the user pointed at
    create_tree(builder, note != nullptr);
    if (note)
        FitFieldToText(note->GetTexts().at(0));
}

// The remembered record counts only if it belongs to this very note and still exists. If record 3
// was remembered and the note now has two records, the dialog opens with record 1.
int UICompDraftingNote::AskRecordToEdit(const ANNOT_annotation& note) const
{
    const auto [pointedAt, record] = *s_pointedRecord;
    return pointedAt == note.GetTag() && record <= std::ssize(note.GetTexts()) ? record : 1;
}

// After an apply the user goes on with the same record, wherever the cursor has been.
void UICompDraftingNote::OnDialogTransferPre(UIFW_dialog_store& store)
{
    Base::OnDialogTransferPre(store);
    if (IsInEditMode())
        *s_pointedRecord = { GetAnnotationObject(), m_editRecordNum };
}

JAX_BASE_BUILDER* UICompDraftingNote::CreateBuilderForUI(Tag annotation)
{
    return StartBuilder(
        &JA::AnnotationManager::CreateDraftingNoteBuilder, annotation, "Create DraftingNoteBuilder failed");
}

UICOMP* UICompDraftingNote::create_child_component(const OM::AttributeId& key)
{
    // Without a foreshortening symbol in the builder the block is not made, which is why
    // UpdateFromText tests m_foreshorteningSymbol before it uses it.
    if (key == m_foreshorteningSymbolAttId && !GetNoteBuilder()->GetForeshorteningSymbol())
        return nullptr;
    return Base::create_child_component(key);
}

void UICompDraftingNote::SetForeshorteningSymbol(UICompForeshorteningSymbol* block) { m_foreshorteningSymbol = block; }

void UICompDraftingNote::FitFieldToText(const TEXT_lines_s& lines)
{
    // Widths in characters. A longest line of 20 gives a field of 27, one of 2 gives 9 and is
    // raised to 12, one of 60 gives 67 and is cut to 55.
    constexpr int margin = 7, narrowest = 12, widest = 55;
    ShowAllLines(lines);
    UICOMP_multiline_string* plainField = GetTextBlock()->GetPlainTextField();
    // The number of visible lines is already set here; only the width depends on the plain text
    // field.
    if (!plainField)
        return;
    int longest = 0;
    for (const UString& line : lines)
        longest = std::max(longest, line.length());
    ask_ui_options()->Set(UIFW_options::keepsLayout, false);
    plainField->SetWidth(std::clamp(longest + margin, narrowest, widest));
}

// As far as there is room for them.
void UICompDraftingNote::ShowAllLines(const TEXT_lines_s& lines)
{
    constexpr int mostLines = 19;
    const int count = static_cast<int>(lines.size());
    const int usual = PMAN_ask_int("Drafting_AErows");
    // With a usual height of 6 lines, a text of 4 lines keeps 6, one of 12 gets 12, and one of 30
    // gets 19.
    SetIntProperty(GetTextBlock(), "NumberOfVisibleLines", count > usual ? std::min(count, mostLines) : usual);
}

void UICompDraftingNote::set_default_configuration()
{
    set_title("Note");
    m_style->SetSettingsTitle(
        Localize("NoteSettingsTitle", "Note Settings", "Drafting:Insert->Annotation->Note->MB3->Settings"));
    // The base goes first, so that the steps below have the last word on properties that both set.
    Base::set_default_configuration();
    ConfigureOriginAndLeader();
    ConfigureInherit();
    ConfigureSettings();
    SetLogicalProperty(GetTextBlock(), "EmptyStringsAllowed", false);
    GetTextBlock()->SetShowSymbolAssociativityMenu(true);
    ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
}

void UICompDraftingNote::ConfigureOriginAndLeader()
{
    m_originGroup->set_members({ m_origin });
    SetStringProperty(m_originGroup, "Title", "##28Origin");
    SetLogicalProperty(m_origin, "HasAnchor", true);
    // Helplines have two masks: the first says which ones are shown as a choice, the second which
    // of them start switched on.
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredOnDrawing);
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);

    m_leaderGroup->set_members({ m_leader });
    SetStringProperty(m_leaderGroup, "Title", "Leader");
    // A note may stand without a leader, unlike a label.
    SetLogicalProperty(m_leader, "LeaderRequired", false);
    SetLogicalProperty(m_leader, "ProjectedLeaders", false);
    SetLogicalProperty(m_leader, "TerminateToScreenPosition", true);
    SetBitsProperty(m_leader, "AvailableLeaderTypes",
        plainLeaders | allAroundLeaders | flagLeaders | datumLeaders | dotTerminatedLeaders);
    SetEnumProperty(m_leader, "DefaultLeaderType", UICompLeaderData::plain);
    SetLogicalProperty(m_leaderGroup, "Expanded", false);
}

// Unlike the usual step, ConfigureInheritSelection, it offers no choice of scopes.
void UICompDraftingNote::ConfigureInherit()
{
    m_inheritGroup->set_members({ m_inherit });
    SetStringProperty(m_inheritGroup, "Title", "##13Inherit");
    // Optional, so that the lack of a pick here does not hold back the dialog.
    m_inherit->SetStepStatus(UIFW_STEP_optional);
    m_inherit->set_cue("Select note to inherit");
    m_inherit->set_label_string("Select Note");
    m_inherit->SetTooltipText("Inherit note");
    m_inherit->set_icon("inherit_parameter");
    m_inherit->set_snap_mask(SnapToAnyGeometry);
    // This is the coarse filter by object type. The finer choice among labels and GD&T symbols is
    // made in filter, candidate by candidate.
    SEL_enable_filter_triples(m_inherit->ask_filter(),
        { { RM_annotation, RM_note, 0 }, { RM_annotation, RM_label, 0 }, { RM_annotation, RM_gdt_symbol, 0 } }, true);
    m_inherit->set_scope(SEL_scope_drafting);
}

void UICompDraftingNote::ConfigureSettings()
{
    m_settingsGroup->set_members({ m_style, m_verticalText, m_slantAngle, m_boldThickness, m_textAlignment });
    SetStringProperty(m_settingsGroup, "Title", "Settings");
    SetLogicalProperty(m_settingsGroup, "Expanded", false);
    m_verticalText->set_title("Vertical Text");
    m_slantAngle->set_title("Italic Angle");
    m_boldThickness->set_title("Bold Thickness");
    // Two titles mean the values 0 and 1, the range to which StartLetteringFromDefaults clamps the
    // customer default.
    m_boldThickness->set_titles({ "##01Medium", "##03Thick" });
    m_textAlignment->set_title("Text Alignment");
    SetChoices(*m_textAlignment, textAlignments);
    SetLogicalProperty(m_textAlignment, "IconsOnly", true);
    m_textAlignment->SetShowShortcutsAllowed(false);
}

void UICompDraftingNote::AllowMultipleLeaders(bool allow)
{
    // The list knows only the opposite flag, hence the negation. The add button goes with it, so
    // that no button is offered for a leader that the list would refuse.
    m_leader->GetLeaders()->SetAllowOnlyOneItem(!allow);
    m_leader->GetLeaders()->SetAddButtonVisible(allow);
}

void UICompDraftingNote::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    // Again, since a dialog that stands on this one may have configured its origin in another way.
    SetLogicalProperty(m_origin, "HasAnchor", true);
    SetEnumProperty(m_origin, "AutoAlignmentDefault", UICompOrigin::Associative);
    SetLogicalProperty(m_inheritGroup, "Expanded", false);
    StartLetteringFromDefaults();
    // The start value stands if the default isn't written into it. Only 1 means vertical text.
    int isVertical = 1;
    cdUIgetDefault("Drafting_AEverticalText", isVertical);
    m_verticalText->set_value(isVertical == 1);
    m_textAlignment->set_value(AskPreferredTextAlignment());
    // Both calls read the blocks, so they must follow the lines that set slant angle, bold
    // thickness and vertical text.
    HandStyleToText();
    HandleSymbolAlignmentVisibility();
    m_text->set_data_from_customer_default(units);
}

void UICompDraftingNote::StartLetteringFromDefaults()
{
    double slantAngle = 30;
    cdUIgetDefault("Drafting_AEitalic", slantAngle);
    m_slantAngle->set_value(slantAngle);
    int boldThickness = 1;
    cdUIgetDefault("Drafting_AEbold", boldThickness);
    // The default counts from 1 and the choice from 0: 1 selects medium, 2 selects thick, and a
    // stray value such as 5 is held at thick.
    m_boldThickness->set_value(std::clamp(boldThickness - 1, 0, 1));
}

void UICompDraftingNote::dialog_post_constructor(DLG_cb_data_s* data)
{
    // The values that the last dialog left don't count.
    if (!IsInEditMode() && ask_framework()->BeforeInitialTransaction(this))
        StartLetteringFromDefaults();
    // Needed in both cases: the blocks hold either the defaults just read or the values they came
    // with, and the text block has to write with the same ones.
    HandStyleToText();
    Annot::TextWithSymbolsBuilder& text = *GetTextBlock()->GetTextBuilder();
    GetTextBlock()->ShowSymbolSize({ text.GetSymbolScale(), text.GetSymbolAspectRatio() });
    // The text that the last note left comes without its custom symbols.
    if (!IsInEditMode())
        text.SetText(GetTextFromTextWithSymbolsObject());
    Base::dialog_post_constructor(data);
    // For a feature dimension the blocks for text, inheriting and leaders are hidden and alignment
    // is refused, which leaves origin and settings.
    if (ModlFeature::IsFeatureDimension(GetAnnotationObject())) {
        for (UICOMP* block : std::initializer_list<UICOMP*> { m_text, m_inheritGroup, m_leaderGroup })
            block->set_visibility(false);
        m_origin->SetAllowAlignment(false);
    }
    // These read the state of the blocks and of the annotation, so they come after the base has
    // finished its own construction.
    HandleSymbolAlignmentVisibility();
    UpdateLetteringValues();
    m_text->ShowFormattingAtCursor();
    UpdateSensitivities();
    SetGestureObserverOnAllSelectionComps();
}

// Reactions

OM::UpdateResult UICompDraftingNote::update()
{
    // Must be read before the reactions below, because they may create the annotation. The
    // comparison further down detects the very update in which it first appears.
    const bool hadAnnotation = GetAnnotationObject() != NULL_TAG;
    // Kept for the whole method, since it decides about the reaction, the early return and the
    // base update.
    const bool isTextChanged = m_text->HasChanged();
    // One reaction for each update, in this order of precedence: a change of text hides a change
    // of style or leader reported at the same time.
    if (isTextChanged)
        UpdateFromText();
    else if (m_style->HasChanged())
        UpdateFromStyle();
    else if (m_verticalText->HasChanged())
        UpdateFromVerticalText();
    else if (m_slantAngle->HasChanged() || m_boldThickness->HasChanged())
        HandStyleToText();
    else if (m_leader->HasChanged())
        UpdateFromLeader();
    // UpdateFromText has already blocked placement and leaders, and with invalid text there is
    // nothing to draw, so the base is not asked to update.
    if (isTextChanged && !IsNoteTextValid())
        return OM::UpdateResult::handled;

    // Stands outside the chain above, so inheriting is handled in addition to any other change.
    if (m_inherit->HasChanged())
        UpdateFromInherit();
    // A key needs nothing but its text in the annotation, once the first one has made the preview.
    if (!isTextChanged || !hadAnnotation)
        Base::update();
    // The annotation has just come into being. Leaders picked earlier are applied first, and then
    // placement is opened if the text permits it.
    if (!hadAnnotation && GetAnnotationObject()) {
        if (GetAnnotation()->GetNumLeaders() > 0)
            CatchUpWithLeaders();
        AllowPlacementAndLeaders(IsNoteTextValid());
    }
    UpdateSensitivities();
    KeepPreviewInSight();
    return OM::UpdateResult::tellOwner;
}

void UICompDraftingNote::UpdateFromText()
{
    // Tells on_apply to journal the complete text.
    m_eventOnText = true;
    // Before the update, because a change of kind replaces the preview that is updated next.
    FollowKind();
    // For a new note the first valid text finds no annotation yet; the base update in update()
    // takes care of that case.
    if (IsNoteTextValid() && GetAnnotationObject()) {
        UpdateAnnotation();
        PostUpdateAnnotation();
        if (m_foreshorteningSymbol)
            m_foreshorteningSymbol->CreateHandles();
    }
    AllowPlacementAndLeaders(IsNoteTextValid());
}

void UICompDraftingNote::UpdateFromStyle()
{
    UpdateLetteringValues();
    m_text->ShowFormattingAtCursor();
}

void UICompDraftingNote::UpdateFromVerticalText()
{
    // The symbol alignment and the format of the text field both depend on the vertical setting.
    HandleSymbolAlignmentVisibility();
    UpdateLetteringValues();
}

void UICompDraftingNote::UpdateFromLeader()
{
    FollowKind();
    m_leader->SetLeaderAllowed(IsNoteTextValid());
    // Repeated after each leader change, because the observer is set only on the selection blocks
    // that exist at the time of the call.
    SetGestureObserverOnAllSelectionComps();
}

// After a change of text or leaders. An edited note changes its kind in place, and waits for the user's apply.
void UICompDraftingNote::FollowKind()
{
    // An edited note isn't recreated; switching off the automatic apply leaves the change pending.
    if (IsInEditMode())
        SetAutoApplyOnEdit(false);
    else if (PreviewNeedsRecreating())
        RecreateNotePreviewObject();
}

bool UICompDraftingNote::PreviewNeedsRecreating()
{
    // The builder names the class that fits its present content, and the preview is out of date if
    // its own class differs. Without a preview the answer is false, as there is nothing to
    // replace.
    const OM::Object* preview = TAG_ask_pointer_of_tag(GetPreviewObject());
    const bool isOtherKind = preview && preview->GetClassId() != GetNoteBuilder()->AskAnnotationClassId();
    // Trace output for the debug flag only; the result doesn't depend on it.
    if (preview && RDEBUG_ask_flag("AnnotUI Preview")) {
        Draft::DebugUtil::PrintObjectStr(GetPreviewObject(), "PreviewNeedsRecreating: preview");
        devlog(isOtherKind ? "PreviewNeedsRecreating: true" : "PreviewNeedsRecreating: false");
    }
    return isOtherKind;
}

// With those that the user picked before he wrote anything, when there was no annotation to follow them.
void UICompDraftingNote::CatchUpWithLeaders()
{
    // The builder has to know the leaders before the annotation is updated from it, and the rows
    // and handles follow the finished annotation.
    CascadeUpdateFromLeader();
    UpdateAnnotation();
    PostUpdateAnnotation();
}

void UICompDraftingNote::AllowPlacementAndLeaders(bool allow)
{
    // The edit-wrench mode holds the placement back until it ends. A dialog that stands on this one may refuse it, too.
    m_origin->GetOriginSelection()->SetPlacementAllowed(
        allow && !GetEditMode() && PrePlacementValidation(m_origin->GetAutoPlacementOption()).code == 0);
    // Leaders depend on the text alone. With valid text in the edit-wrench mode a leader may be
    // added although the note can't be placed yet.
    m_leader->SetLeaderAllowed(allow);
}

// A note that the user has put somewhere stays there.
void UICompDraftingNote::KeepPreviewInSight()
{
    // A change in the origin block also counts as the user's placing, so the preview isn't moved
    // away from under it.
    if (IsInEditMode() || !GetPreviewObject() || m_origin->HasChanged())
        return;
    m_origin->RedrawPreview();
    m_origin->RelocatePreviewToVisibleLocation();
}

bool UICompDraftingNote::IsNoteTextValid() const { return GetTextBlock()->GetTextBuilder()->GetTextValid(); }

void UICompDraftingNote::RecreateNotePreviewObject()
{
    UICompTextWithSymbols& text = *GetTextBlock();
    // Read before SetText and restored after it, so that the cursor stays where the user is
    // typing.
    const auto [start, end] = text.GetSelectedText();
    // Takes the text as it stands in the field, with keys that were not committed yet, so that the
    // new preview doesn't fall behind the typing.
    text.SetText(text.GetUncommittedText());
    text.SelectText(start, end);
    RecreatePreviewObject();
}

// This condition delays the first preview until the text is valid, which is the moment that
// update() watches for with hadAnnotation.
bool UICompDraftingNote::CanCreatePreviewObject() { return IsNoteTextValid() && Base::CanCreatePreviewObject(); }

UICompGlue::Validation UICompDraftingNote::PrePlacementValidation(bool isAutoPlacement)
{
    // The text block has told the user.
    if (!IsNoteTextValid())
        return { Annot::illegalText, false };
    return Base::PrePlacementValidation(isAutoPlacement);
}

// The journal knows typed text only; this entry has all that became of it.
int UICompDraftingNote::on_apply()
{
    // Written before the base applies, so the journal has the full text ahead of the commit.
    // Without a change of text no entry is made.
    if (m_eventOnText)
        GetTextBlock()->GetTextInterface()->SetText(
            GetTextBlock()->GetTextBuilder(), GetTextFromTextWithSymbolsObject());
    return Base::on_apply();
}

// What the editor is told

// How it writes italic and bold text from now on.
void UICompDraftingNote::HandStyleToText()
{
    // The values come straight from the blocks. Whoever sets slant angle or bold thickness in code
    // has to call this afterwards, or the text block goes on with the old ones.
    m_text->SetSlantAngle(m_slantAngle->ask_value());
    m_text->SetBoldThickness(m_boldThickness->ask_value());
}

void UICompDraftingNote::HandleSymbolAlignmentVisibility()
{
    // Symbol alignment is offered for horizontal text only.
    GetTextBlock()->SetSymbolAlignmentVisibility(!m_verticalText->ask_value());
}

void UICompDraftingNote::UpdateLetteringValues()
{
    // Lettering comes from the style block, while the vertical setting has its own block; the text
    // field needs both.
    const ANN_GBL_lettering_s lettering = m_style->GetAllAnnotationPreferences().lettering;
    m_text->SetLettering(lettering.font, lettering.bold, lettering.italic);

    // Indexed by the units of the part, at 96 pixels to the inch. Lettering of 3.5 mm becomes
    // about 13.2 pixels, and 0.125 inches becomes 12.
    constexpr double pixelsPerUnit[] = { 3.779528, 96, 0 };  // Millimetres, inches, others
    const Tag part = ask_builder()->ask_owning_part(), fonts = KZFONT_ask_fte_tag_of_part(part);
    TextFormatOptions options;
    // For other fonts the option keeps its initial value, and no name is looked up.
    if (Annot::Font::IsStandardFont(lettering.font))
        options.font = KZFONT_ask_font_name(fonts, lettering.font);
    // Bold is worth 1 and italic 2, so 0 is plain and 3 is both.
    options.style = lettering.bold + 2 * lettering.italic;
    options.characterSize = lettering.size * pixelsPerUnit[PART_ask_units(part)];
    // The text field takes the angle with the opposite sign: 30 becomes -30.
    options.angle = -lettering.angle;
    options.vertical = m_verticalText->ask_value();
    GetTextBlock()->SetTextFormatOptions(options);
}

void UICompDraftingNote::UpdateSensitivities()
{
    const Tag annotation = GetAnnotationObject();
    const auto* object = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    // The sensitivities of a retained annotation are left as they are.
    if (object && object->IsRetained())
        return;
    // Before there is an annotation, vertical text can be chosen in advance; after that only a
    // note has it, not a label.
    m_verticalText->set_sensitivity(!object || ANN_NOTE_is_note(annotation));
    // In contrast to vertical text, alignment has to wait until a note or a label exists.
    m_textAlignment->set_sensitivity(ANN_NOTE_is_note(annotation) || ANN_LABEL_is_label(annotation));
}

// Inheriting

void UICompDraftingNote::UpdateFromInherit()
{
    ProcessInheritFromObject();
    // The inherited text replaces the present one, so whether placement and leaders are allowed
    // has to be decided anew.
    AllowPlacementAndLeaders(IsNoteTextValid());
}

void UICompDraftingNote::ProcessInheritFromObject()
{
    // The selection also changes when its last pick is taken away, and then there is nothing to
    // inherit.
    if (m_inherit->ask_picks().empty())
        return;
    const SEL_selected_object_s pick = m_inherit->ask_picks().back();
    // An occurrence is traced back to its original, and the point is mapped along with it, because
    // FindRecord compares the point with the texts of the original.
    const Tag source = OCC_ask_original_of_occ(pick.object);
    const std::optional<TextRecord> record =
        FindRecord({ .object = source, .point = OCC_map_to_prototype(pick.object, pick.point) });
    // As in init, a redo couldn't repeat which record was pointed at.
    if (record)
        UNDO_KZ_enable_redo_for_command(false);
    // Where the source hasn't several records, the number of a default TextRecord is passed.
    Journalled<JA::DraftingNoteBuilder>().InheritSettings(
        GetNoteBuilder(), source, record.value_or(TextRecord()).number);
    // The order matters: the blocks are refreshed from the changed builder first, since the calls
    // below read their values from the blocks.
    refresh_dialog();
    // The text goes by hand from the builder to the text block.
    GetTextBlock()->SetText(GetTextBlock()->GetTextBuilder()->GetText());
    HandStyleToText();
    HandleSymbolAlignmentVisibility();
    UpdateLetteringValues();
    m_text->ShowFormattingAtCursor();
    SEL_unhighlight_single(&pick);
}

void UICompDraftingNote::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // Candidates may be occurrences, while the class tests in CanInheritFrom need the original.
    const auto* candidate = OM::TagToTypedPointer<ANNOT_annotation>(OCC_ask_original_of_occ(object));
    if (client == m_inherit && candidate) {
        const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(GetAnnotationObject());
        // An annotation whose context has inheriting rules decides by these, and CanInheritFrom is
        // the fallback. The rules get the object as picked, not its original.
        auto* rules =
            annotation ? dynamic_cast<Annot::ILabelInheritHelperService*>(annotation->context.Get()) : nullptr;
        *accept = *accept && (rules ? rules->Accepts(object) : CanInheritFrom(*candidate));
    }
    // The base runs for each client and gets the verdict so far, which the lines above can turn
    // from true to false but not back.
    Base::filter(client, object, accept);
}

// Window and keyboard

void UICompDraftingNote::ask_properties(Property::List* list)
{
    Base::ask_properties(list);
    list->Set("DialogWidth", ask_ui_options()->AskDialogWidth(), Property::TakenOver | Property::Remembered);
}

void UICompDraftingNote::set_property(const Property::Value* value)
{
    // A width set from outside can take effect only if the dialog gives up its kept layout, so
    // this comes before the base takes the value. FitFieldToText does the same.
    if (value->IsNamed("DialogWidth"))
        ask_ui_options()->Set(UIFW_options::keepsLayout, false);
    Base::set_property(value);
}

void UICompDraftingNote::SetGestureObserverOnAllSelectionComps()
{
    // Selections can sit deep inside other blocks, such as the leader rows, so the framework is
    // asked for them by class.
    for (UICOMP* selection : ask_framework()->AskComponentsOfClass(this, UICOMP_selection::ThisClassId))
        selection->ask_git()->SetGestureObserver(this);
}

void UICompDraftingNote::OnGesture(UIFW_git* git, UIFW_git_client* client, KZUI_SELECTION_GESTURE gesture)
{
    Base::OnGesture(git, client, gesture);
    // Only hovering counts, and only while editing. The finished picks are dealt with in
    // SetInitializationData.
    if (!IsInEditMode() || !git || (gesture != KZUI_preselect && gesture != KZUI_preselect_next))
        return;
    // In a note of several records the one under the cursor is highlighted and remembered, so that
    // a dialog opened on this note starts with it. Over other objects the remembered record stays.
    if (const std::optional<TextRecord> record = FindRecord(git->ask_context()->candidate)) {
        ANN_TEXT_highlight_text_for_edit(*record);
        *s_pointedRecord = *record;
    }
}

UIFW_observer_owner* UICompDraftingNote::ask_default_keyboard_focus()
{
    return GetTextBlock()->GetDefaultKeyboardFocusComponent();
}

// The cast is unchecked and relies on CreateBuilderForUI. A dialog that stands on this one and
// makes its own builder must make one derived from DraftingNoteBuilder.
Annot::DraftingNoteBuilder* UICompDraftingNote::GetNoteBuilder() const
{
    return static_cast<Annot::DraftingNoteBuilder*>(ask_builder());
}

}
