#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/system/errors.h"

namespace Quor::Annot {

// The symbol of the library that an instance shows.
struct MasterSymbol {
    UString path, name;
    int version = 0;  // Of which the instance was made

    using Id = std::pair<UString, UString>;
    Id GetId() const { return { path, name }; }
};

constexpr int symbolInItself = Error::Code<1175246, "Custom Symbols may not contain instances of themselves.">;

// A symbol of the user's, drawn from pieces of its own.
class BaseUserSymbol : public ANNOT_annotation {
    OM_CLASS(BaseUserSymbol, ANNOT_annotation)
public:
    OM::OwnedArrayField<RM_displayable_entity> pieces { this };

    // Leaders of other annotations may end on the pieces.
    OM::Field<bool> takesLeaders { this, true };

    OM::Field<MasterSymbol> master { this };
    OM::Field<bool> isAssociative { this, true };  // Follows its master
    OM::Field<bool> isLocked { this };             // Keeps its master when symbols are replaced

    // A further instance like this one, for another text.
    BaseUserSymbol* CopyForText() const;

    // In whose text it stands, and with which it is deleted.
    void SetCarrier(ANNOT_annotation& annotation);
    void Recompute() override;

    // Whether it can be drawn.
    bool IsMasterReadable() const;

    // In any of these states it can't be replaced.
    bool IsOutOfSync() const;
    bool IsInEdit() const;
    bool IsNestedSymbol() const;

private:
    OM::Field<Tag> m_carrier { this };
};

// Questions about custom symbols and their pieces.
class CustomSymbolUtil {
public:
    // Custom symbol of which the object is a piece, 0 none.
    static Tag IsMemberOfSymbol(Tag object);

    // The pieces of an inherited symbol take no associative snap.
    static bool IsInheritedCustomSymbol(Tag symbol);

    static bool IsAnnotationAssociatedToSymbolPiece(Tag annotation, Tag symbol);

    // False refuses a leader; true for objects that are no piece.
    static bool IsCustomSymbolPieceAndAllowedForLeaderSelection(Tag object);

    // Of "library:symbol"; the library is empty without a colon.
    static void AskSymAndLibOfCompoundString(const std::string& text, std::string& symbol, std::string& library);

    static bool AskSymbolExistsInLibrary(const std::string& symbol, const std::string& library);

    // Whether the text editors show the category "Custom Symbol"; true at first.
    static bool GetAllowInsertCustomSymbolInTextEditor();
    static void AllowInsertCustomSymbolInTextEditor(bool allow);
};

}
