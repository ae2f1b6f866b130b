#pragma once

#include "host/annotation/core/glue_builder.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/annotation/symbol/symbol_note.h"

namespace Quor::Annot {

// An instance of a custom symbol of the library.
class BaseCustomSymbolBuilder : public GlueBuilder {
    OM_CLASS(BaseCustomSymbolBuilder, GlueBuilder)
public:
    using Note = ANN_SYMBOL_option_text_s;
    enum Preference { useCurrent, useDefinition };

    VALUE(double, Scale);
    VALUE(bool, HorizontalFlip);
    VALUE(bool, VerticalFlip);
    VALUE(bool, LockStatus);
    VALUE(bool, SmashSymbol);  // The commit of a new instance leaves only its pieces
    VALUE(int, AnnotationPreference);
    VALUE(int, GeometryPreference);

    BaseCustomSymbolBuilder();

    // Degrees, those of the text in its style.
    double GetAngle() const;
    void SetAngle(double angle);

    // The symbol of a file has no name. Raises when it can't be opened. A new instance is there at once, as the
    // preview. The notes are those of the new master, and none is selected.
    void SetMasterSymbol(const UString& name, const UString& path);
    const UString& GetMasterSymbolPath() const { return m_master->path; }
    const UString& GetMasterSymbolName() const { return m_master->name; }

    // The edited instance or the preview; none before a master is set.
    Tag GetSymbolTag() const { return AskObject() ? AskObject()->GetTag() : GetPreviewObjectTag(); }
    BaseUserSymbol* GetSymbol() const { return OM::TagToTypedPointer<BaseUserSymbol>(GetSymbolTag()); }

    // While false, the instance gets no leaders.
    void SetIsLeaderApplicable(bool isApplicable) { m_isLeaderApplicable = isApplicable; }

    // Notes

    // Without their annotations while there is no instance.
    std::vector<Note> AskNotes() const;

    // From 0. Each value below is that of the selected note, and is ignored by a note of another kind.
    void SetSelectedNoteIndex(int index) { m_selectedNote = index; }

    TEXT_lines_s GetArbitraryText() const { return GetNote(Note::arbitrary).texts; }
    void SetArbitraryText(const TEXT_lines_s& lines);
    int GetControlledChoice() const { return GetNote(Note::controlled).currentChoice; }
    void SetControlledChoice(int choice);
    UString GetPartiallyControlledText() const { return GetNote(Note::partiallyControlled).ownText; }
    void SetPartiallyControlledText(const UString& text);
    int GetInteger() const { return GetNote(Note::integer).integerNumber.value; }
    void SetInteger(int value);
    double GetReal() const { return GetNote(Note::real).realNumber.value; }
    void SetReal(double value);

    // The instance shows the present notes.
    void UpdateSymbolText(Tag symbol) { EditObjectProtected(GetGlueBuilderData(), symbol); }

    // Raises the code of a scale that isn't positive, or of an illegal text.
    void validate() override;
    int Commit() override;

protected:
    void StartEdit() override;
    void CompleteData(GlueBuilderData& data) const override;
    AnnotationKind AskKind(const GlueBuilderData& data) const override;
    std::vector<TEXT_lines_s> AskTexts() const override;
    Math::Point2 AskSize() const override;
    bool IsComplete() const override { return m_master->definition != nullptr; }
    void AfterWrite(ANNOT_annotation& annotation) override;

private:
    bool IsSelected(Note::Kind kind) const;
    const Note& GetNote(Note::Kind kind) const;
    Note* EditNote(Note::Kind kind);

    OM::Field<MasterSymbol> m_master { this };
    OM::Field<std::vector<Note>> m_notes { this };
    OM::Field<int> m_selectedNote { this, -1 };
    OM::Field<bool> m_isLeaderApplicable { this, true };
};

}
