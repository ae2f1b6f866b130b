/*
 * Builds an instance of a library symbol from a master, a scale, two flips and the texts of its
 * notes. SetMasterSymbol has to come first: it takes over the master and its notes, and until a
 * master has a definition CompleteData adds nothing and AskSize gives a zero size. CompleteData
 * then packs the fields into one SymbolValues for the base builder, while AfterWrite passes on the
 * lock. The note properties share one selected index, so a caller selects a note before reading or
 * writing its value.
 */
#include "host/annotation/symbol/custom_symbol_builder.h"

#include "host/annotation/core/style_builder.h"
#include "host/annotation/symbol/symbol_library.h"
#include "host/annotation/text/text_check.h"
#include "host/automation/interface_registry.h"
#include "host/object_model/schema.h"
#include "host/part/customer_defaults.h"
#include "host/part/lengths.h"
#include "host/part/model_update.h"
#include "host/system/errors.h"
#include "host/system/settings.h"
#include "host/system/text.h"

namespace Quor::Annot {

OM_SCHEMA(BaseCustomSymbolBuilder, OM::ModelClass);

namespace {

using Builder = BaseCustomSymbolBuilder;
using System::SettingKind;

const System::SettingDefault s_defaults[] {
    { SettingKind::CustomerDefault, "Drafting_SymbolAssociation", true },
    { SettingKind::CustomerDefault, "Drafting_symbolInstanceDialogSymbolAnnotColor", 1 },  // Preference plus 1
    { SettingKind::CustomerDefault, "Drafting_symbolInstanceDialogSymbolColor", 1 },
};

constexpr const char* collection = "OrvoOpen.Annotations.CustomSymbolCollection";
const JAM::CreatorRegistrant s_drafting(
    collection, "CreateDraftingCustomSymbolBuilder", &CreateBuilderOfDialog<Builder, false>);
const JAM::CreatorRegistrant s_pmi(collection, "CreatePmiCustomSymbolBuilder", &CreateBuilderOfDialog<Builder, true>);

}

BaseCustomSymbolBuilder::BaseCustomSymbolBuilder()
{
    // validate refuses a scale that isn't above zero, so a new builder starts with one that
    // passes.
    m_Scale = 1;
    SetAngle(0);
    // None of these properties has a field of its own. The angle lives in the style, and the
    // others live in whichever note is selected when the getter or setter runs.
    DeclareProperty<&Builder::GetAngle, &Builder::SetAngle>("Angle");
    DeclareProperty<&Builder::GetArbitraryText, &Builder::SetArbitraryText>("ArbitraryNoteTitle");
    DeclareProperty<&Builder::GetControlledChoice, &Builder::SetControlledChoice>("ControlledNoteTitle");
    DeclareProperty<&Builder::GetPartiallyControlledText, &Builder::SetPartiallyControlledText>(
        "PartiallyControlledNoteTitle");
    DeclareProperty<&Builder::GetInteger, &Builder::SetInteger>("Integer");
    DeclareProperty<&Builder::GetReal, &Builder::SetReal>("Real");
}

double BaseCustomSymbolBuilder::GetAngle() const { return m_Style->GetLetteringAngle(); }
void BaseCustomSymbolBuilder::SetAngle(double angle) { m_Style->SetLetteringAngle(angle); }

void BaseCustomSymbolBuilder::StartEdit()
{
    // AfterWrite writes this field to the instance, so an edit that started without reading it
    // could change the lock.
    m_LockStatus = GetSymbol()->isLocked.Get();
    m_selectedNote = -1;
    m_isLeaderApplicable = true;
}

void BaseCustomSymbolBuilder::SetMasterSymbol(const UString& name, const UString& path)
{
    constexpr int symbolIsUnreadable = Error::Code<1175007, "The custom symbol cannot be opened.">;
    const auto master = Tooling::SymbolLibrary::Find(path, name, ask_owning_part());
    if (!master || !master->isReadable)
        ERROR_raise(symbolIsUnreadable, STR_format("The symbol can't be opened: %s", path.utf8_str()));
    // AskSize multiplies the scale by this factor between millimetres and the units of the part.
    // It is taken once here, together with the master.
    m_master = MasterSymbol::Of(master, Headless::UnitFactor(PART_millimetres, PART_ask_units(ask_owning_part())));
    m_notes = master->notes;
    // An index left from the former master could point past the new notes or at an unrelated one.
    m_selectedNote = -1;

    // An edited instance stays untouched until the commit. What follows concerns the preview
    // alone: the first master creates it, and later ones rewrite the same object.
    if (AskObject())
        return;
    if (!GetSymbol())
        SetPreviewObjectTag(CreateObject(GetGlueBuilderData()));
    else
        EditObjectProtected(GetGlueBuilderData(), GetSymbolTag());
    // Asked again because the preview may have been created just above. The default for
    // association is applied only here, so an edited instance keeps its own setting.
    if (BaseUserSymbol* preview = GetSymbol()) {
        preview->SetNoJournal();
        preview->isAssociative = PMAN_ask_int("Drafting_SymbolAssociation") != 0;
    }
}

// Notes

std::vector<Builder::Note> BaseCustomSymbolBuilder::AskNotes() const
{
    const std::vector<ANNOT_annotation*> pieces =
        GetSymbol() ? GetSymbol()->GetNotePieces() : std::vector<ANNOT_annotation*>();
    std::vector<Note> notes = m_notes;
    // Notes and pieces are matched by position, up to the end of the shorter list. With three
    // notes and two pieces, the third note is returned as the master gave it.
    for (std::size_t i = 0; i < std::min(notes.size(), pieces.size()); i++)
        notes[i].note = pieces[i]->GetTag();
    return notes;
}

bool BaseCustomSymbolBuilder::IsSelected(Note::Kind kind) const
{
    // The range is tested before the access, so -1 or an index past the end counts as no
    // selection. With two notes, index 2 gives false.
    return m_selectedNote >= 0 && m_selectedNote < std::ssize(m_notes.Get())
        && m_notes->at(m_selectedNote).kind == kind;
}

const Builder::Note& BaseCustomSymbolBuilder::GetNote(Note::Kind kind) const
{
    // Stands in when no note is selected or its kind differs, so the getters return the defaults
    // of a note. It is static because a reference to it leaves the method.
    static const Note none;
    return IsSelected(kind) ? m_notes->at(m_selectedNote) : none;
}

Builder::Note* BaseCustomSymbolBuilder::EditNote(Note::Kind kind)
{
    // Write access is asked for only when the kind matches, so a setter for another kind leaves
    // the notes alone.
    return IsSelected(kind) ? &m_notes.Edit()[m_selectedNote] : nullptr;
}

void BaseCustomSymbolBuilder::SetArbitraryText(const TEXT_lines_s& lines)
{
    if (Note* note = EditNote(Note::arbitrary))
        note->texts = lines;
}

void BaseCustomSymbolBuilder::SetControlledChoice(int choice)
{
    if (Note* note = EditNote(Note::controlled))
        note->currentChoice = choice;
}

void BaseCustomSymbolBuilder::SetPartiallyControlledText(const UString& text)
{
    if (Note* note = EditNote(Note::partiallyControlled))
        note->ownText = text;
}

void BaseCustomSymbolBuilder::SetInteger(int value)
{
    if (Note* note = EditNote(Note::integer))
        note->integerNumber.value = value;
}

void BaseCustomSymbolBuilder::SetReal(double value)
{
    if (Note* note = EditNote(Note::real))
        note->realNumber.value = value;
}

// The instance

void BaseCustomSymbolBuilder::validate()
{
    constexpr int scaleIsNotPositive = Error::Code<732260, "Symbol scale must be greater than zero.">;
    // Written as a negation so that NaN is refused too, since every comparison with NaN is false.
    if (!(m_Scale > 0))
        ERROR_raise(scaleIsNotPositive);
    CheckTexts(AskTexts());
}

int BaseCustomSymbolBuilder::Commit()
{
    // Asked before the base commit, while AskObject still tells a new instance from an edited one.
    // An edited instance is not smashed here.
    const bool isToBeSmashed = m_SmashSymbol && !AskObject();
    if (const int code = Base::Commit())
        return code;
    if (!isToBeSmashed)
        return 0;
    GetSymbol()->Smash();
    UPDATE_do_update_no_message();
    return 0;
}

// The text box of the annotation is the box of the master, so that leaders and alignment find the symbol's edges.
void BaseCustomSymbolBuilder::CompleteData(GlueBuilderData& data) const
{
    if (!IsComplete())
        return;
    auto values = std::make_shared<SymbolValues>();
    values->master = m_master;
    values->scale = m_Scale;
    values->isFlippedHorizontally = m_HorizontalFlip;
    values->isFlippedVertically = m_VerticalFlip;
    // Any value other than useDefinition counts as the current preference.
    values->usesAnnotationOfDefinition = m_AnnotationPreference == useDefinition;
    values->usesGeometryOfDefinition = m_GeometryPreference == useDefinition;
    // The anchor depends on the master and both flips, so they are set above. It must also be read
    // before the next line moves the pointer away.
    data.anchor = values->GetAnchor();
    data.details = std::move(values);

    if (!m_isLeaderApplicable)
        data.leaders.GetLeaderList().clear();
}

AnnotationKind BaseCustomSymbolBuilder::AskKind(const GlueBuilderData&) const
{
    return { BaseUserSymbol::ThisClassId, RM_annotation, RM_custom_symbol };
}

std::vector<TEXT_lines_s> BaseCustomSymbolBuilder::AskTexts() const
{
    std::vector<TEXT_lines_s> texts;
    // One entry for each note, in their order. These are the shown texts, so validate checks what
    // the instance will display.
    for (const Note& note : m_notes.Get())
        texts.push_back(note.GetShownText());
    return texts;
}

Math::Point2 BaseCustomSymbolBuilder::AskSize() const
{
    return IsComplete() ? m_master->definition->GetSize(m_Scale * m_master->unit) : Math::Point2();
}

void BaseCustomSymbolBuilder::AfterWrite(ANNOT_annotation& annotation)
{
    // The cast relies on AskKind, which names BaseUserSymbol as the class of the annotation.
    static_cast<BaseUserSymbol&>(annotation).isLocked = m_LockStatus.Get();
}

}
