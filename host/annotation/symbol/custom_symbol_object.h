#pragma once

#include "host/annotation/core/annotation_object.h"
#include "host/system/errors.h"

namespace Quor::Headless {
struct Shape;
}

namespace Quor::Tooling {
struct LibraryMember;
}

namespace Quor::Annot {

// The symbol of the library that an instance shows.
struct MasterSymbol {
    UString path, name;
    int version = 0;                                              // Of which the instance was made
    std::shared_ptr<const Tooling::LibraryMember> definition {};  // In that version
    double unit = 1;  // How long a millimetre of the library is in the instance's part

    static MasterSymbol Of(std::shared_ptr<const Tooling::LibraryMember> definition, double unit);

    using Id = std::pair<UString, UString>;
    Id GetId() const { return { path, name }; }
};

// How an instance shows its master. Its angle is that of its lettering.
struct SymbolValues : AnnotationDetails {
    MasterSymbol master;
    double scale = 1;
    bool isFlippedHorizontally = false, isFlippedVertically = false;
    bool usesAnnotationOfDefinition = false, usesGeometryOfDefinition = false;  // Its preferences, not the current ones

    // From the master's lengths to those of the instance.
    double GetFactor() const { return scale * master.unit; }

    // That of the master, as the flips have moved it in the instance's box.
    int GetAnchor() const;

    void VisitObjects(const std::function<void(Tag)>&) const override {}
};

constexpr int symbolInItself = Error::Code<1175246, "Custom Symbols may not contain instances of themselves.">;

// A symbol of the user's, drawn from pieces of its own.
class BaseUserSymbol : public ANNOT_annotation {
    OM_CLASS(BaseUserSymbol, ANNOT_annotation)
public:
    // The curves of its master, then the notes, then the nested symbols. They follow the instance at the next update.
    OM::OwnedArrayField<RM_displayable_entity> pieces { this };

    // Leaders of other annotations may end on the pieces.
    OM::Field<bool> takesLeaders { this, true };

    OM::Field<MasterSymbol> master { this };
    OM::Field<bool> isAssociative { this, true };  // Follows its master
    OM::Field<bool> isLocked { this };             // Keeps its master when symbols are replaced

    // On the screen its pieces stand for themselves, so that their looks can be edited.
    OM::Field<bool> showsPieces { this };

    void SetData(const GlueBuilderData& data) override;
    void TakeContentOf(const ANNOT_annotation& source) override;
    const SymbolValues& GetValues() const;
    std::vector<ANNOT_annotation*> GetNotePieces() const;
    std::vector<BaseUserSymbol*> GetNestedSymbols() const;

    // Whether its master has a place for a leader of its own, on either side.
    bool HasLeaderAttachment() const;

    // Lowest and highest coordinates along the first two rows of the matrix; 1e10 and -1e10 without any piece.
    std::pair<Math::Point2, Math::Point2> AskBox(const Math::Matrix3& matrix) const;

    // Leaves plain curves and notes where its pieces, those of nested symbols and its leaders are, and deletes the
    // instance.
    void Smash();

    // With its pieces, for an instance that only a text shows.
    void Hide();

    // A further instance like this one, for another text of this part or of the given one.
    BaseUserSymbol* CopyForText(Tag part = NULL_TAG) const;

    // In whose text it stands, and with which it is deleted; in that of a PMI it stays for the other display instances.
    void SetCarrier(ANNOT_annotation& annotation);

    // That annotation, or the first one of the PMI; none for an instance with a place of its own.
    ANNOT_annotation* FindCarrier() const;
    void Recompute() override;

    // Whether it can be drawn.
    bool IsMasterReadable() const;

    // In any of these states it can't be replaced.
    bool IsOutOfSync() const;
    bool IsInEdit() const;
    bool IsNestedSymbol() const;

    // The library has another version of a symbol that its master holds.
    bool HasOutOfDateNestedSymbol() const;

protected:
    void LayOut(Math::GrowingBox& box) override;

private:
    // All from which the pieces follow.
    struct Layout {
        std::shared_ptr<const Tooling::LibraryMember> definition {};
        Math::Point3 zero {};  // The master's zero point and unit vectors
        Math::Vector3 x {}, y {};
        Tag view = NULL_TAG;
        int layer = 0;
        double letteringSize = 0;
        std::shared_ptr<const ANN_GBL_all_annotation_prefs_t> style {};
        std::vector<TEXT_lines_s> texts {};
        bool isHidden = false;  // From the cursor, as those of a preview are, which lag behind it

        bool operator==(const Layout&) const = default;
        Math::Point3 Place(const Math::Point2& point) const { return zero + x * point.x + y * point.y; }
        Headless::Shape Place(Headless::Shape curve) const;
    };

    Layout FindLayout() const;
    void MakePieces();
    void PlaceCurves();
    void PlaceNotes();
    void PlaceNestedSymbols();
    void PlacePiece(ANNOT_annotation& piece, GlueBuilderData data) const;
    void LeavePieces(const BaseUserSymbol& smashed);

    OM::Field<Layout> m_layout { this };
    OM::Field<Tag> m_carrier { this };
};

// Questions about custom symbols and their pieces.
class CustomSymbolUtil {
public:
    // The outermost custom symbol of which the object is a piece, 0 none.
    static Tag IsMemberOfSymbol(Tag object);

    // The pieces of an inherited symbol take no associative snap.
    static bool IsInheritedCustomSymbol(Tag symbol);

    static bool IsAnnotationAssociatedToSymbolPiece(Tag annotation, Tag symbol);

    static std::set<Tag> GetAnnotationsAssociatedToSymbolPieces(Tag symbol);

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
