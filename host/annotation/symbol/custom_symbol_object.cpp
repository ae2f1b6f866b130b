/*
 * Holds the behaviour of a placed custom symbol and the questions asked about it. An instance
 * keeps a copy of its master from the last time its data were set, and compares that with a fresh
 * lookup in the library to tell whether it is out of date. Symbols can hold other symbols, so
 * several functions climb through owners or descend through pieces. An instance used inside a text
 * also follows a carrier, and Recompute removes it once that carrier is gone.
 */
#include "host/annotation/symbol/custom_symbol_object.h"

#include "host/annotation/core/glue_builder.h"
#include "host/annotation/symbol/symbol_library.h"
#include "host/annotation/text/text_with_symbols_builder.h"
#include "host/automation/description.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/system/reset.h"

namespace Quor::Annot {

OM_SCHEMA(BaseUserSymbol, OM::ModelClass);

static const Headless::Describer<BaseUserSymbol> s_describer(
    [](const BaseUserSymbol& symbol, Headless::Description& text) {
        text.Show("master", symbol.master->GetId());
        text.Show("scale", symbol.GetValues().scale);
        text.Add("version", symbol.master->version);
        text.Add("associative", symbol.isAssociative);
        text.Add("locked", symbol.isLocked);
    });

namespace {

System::SessionState<bool> s_isBannedFromTexts;

const BaseUserSymbol* FindSymbol(Tag symbol) { return OM::TagToTypedPointer<BaseUserSymbol>(symbol); }

// An open dialog makes an annotation again that others have deleted. Its builder is the latest one.
bool IsInEditedText(const BaseUserSymbol& symbol)
{
    const std::vector<GlueBuilder*> builders = GlueBuilder::AskAll();
    const auto texts =
        OM::AskObjectsOfPart<TextWithSymbolsBuilder>(builders.empty() ? NULL_TAG : builders.back()->ask_owning_part());
    // texts.back() is read only inside the predicate, which doesn't run for an empty list. Only
    // text builders under the same top builder as the latest one count.
    return std::ranges::any_of(texts, [&](const TextWithSymbolsBuilder* text) {
        return GlueBuilder::FindAbove(*text) == GlueBuilder::FindAbove(*texts.back())
            && std::ranges::count(text->GetSymbols(), symbol.GetTag(), &TextSymbol::instance) > 0;
    });
}

auto FindMaster(const BaseUserSymbol& symbol)
{
    // The member as the library has it now, which can differ from the copy in the instance. It may
    // be null, so callers test it first.
    return Tooling::SymbolLibrary::Find(symbol.master->path, symbol.master->name, symbol.GetOwningPart());
}

}

MasterSymbol MasterSymbol::Of(std::shared_ptr<const Tooling::LibraryMember> definition, double unit)
{
    return { definition->path, definition->name, definition->version, definition, unit };
}

int SymbolValues::GetAnchor() const
{
    // Anchors are numbered 3 * row + column, and a flip mirrors its index as 2 - index. Anchor row
    // 0, column 0 becomes 2 when flipped horizontally and 8 when flipped both ways, while the
    // middle, 4, stays.
    const int column = ColumnOfAnchor(master.definition->anchor), row = RowOfAnchor(master.definition->anchor);
    return 3 * (isFlippedVertically ? 2 - row : row) + (isFlippedHorizontally ? 2 - column : column);
}

void BaseUserSymbol::SetData(const GlueBuilderData& data)
{
    Base::SetData(data);
    // The base has to store the details first, since GetValues reads them. Without details the
    // master becomes an empty one.
    master = GetValues().master;
}

void BaseUserSymbol::TakeContentOf(const ANNOT_annotation& source)
{
    const auto& other = static_cast<const BaseUserSymbol&>(source);
    // Association and lock are fields of the instance and not part of its GlueBuilderData, so a
    // copy needs this step besides SetData.
    isAssociative = other.isAssociative.Get();
    isLocked = other.isLocked.Get();
}

const SymbolValues& BaseUserSymbol::GetValues() const
{
    static const SymbolValues none;
    return GetDetails() ? static_cast<const SymbolValues&>(*GetDetails()) : none;
}

bool BaseUserSymbol::HasLeaderAttachment() const
{
    return master->definition && (master->definition->takesLeftLeader || master->definition->takesRightLeader);
}

std::pair<Math::Point2, Math::Point2> BaseUserSymbol::AskBox(const Math::Matrix3& matrix) const
{
    // The limits start inverted so that the first corner replaces both. Without pieces they are
    // returned like that, with low above high, which marks an empty box.
    Math::Point2 low { 1e10, 1e10 }, high { -1e10, -1e10 };
    if (pieces.IsEmpty())
        return { low, high };
    // All four corners are needed because after a rotation any of them can be the extreme one. A
    // box 4 wide and 2 high gives the offsets (0, 0), (0, -2), (4, 0) and (4, -2).
    for (const double right : { 0.0, GetBoxWidth() })
        for (const double down : { 0.0, GetBoxHeight() }) {
            Math::Point3 corner = GetBoxCorner();
            ANNOT_translate_point(corner, right, -down, 0, GetOrientation(), GetScale());
            const Math::Vector3 seen = matrix * ToVector(corner);
            low = { std::min(low.x, seen.x), std::min(low.y, seen.y) };
            high = { std::max(high.x, seen.x), std::max(high.y, seen.y) };
        }
    return { low, high };
}

void BaseUserSymbol::Hide()
{
    hidden = true;
    UpdateExtent();
}

BaseUserSymbol* BaseUserSymbol::CopyForText(Tag part) const
{
    auto* copy = static_cast<BaseUserSymbol*>(OM::ObjectFactory::CreateObject(GetClassId(), 1, nullptr));
    copy->SetOwningPart(part ? part : GetOwningPart());
    // Set ahead of the data, so that the copy is already hidden when they arrive.
    copy->hidden = true;
    copy->SetData(GetData());
    copy->TakeContentOf(*this);
    return copy;
}

void BaseUserSymbol::SetCarrier(ANNOT_annotation& annotation)
{
    // When an RM_entity owns the annotation, that owner becomes the carrier; otherwise the
    // annotation itself does. FindCarrier undoes this step.
    auto* pmi = OM::Cast<RM_entity>(annotation.GetOwner());
    RM_entity& carrier = pmi ? *pmi : annotation;
    const bool isLinkedCopy = carrier.GetOwningPart() != GetOwningPart();  // It leaves the symbols of its source alone
    // Calling again with the same carrier has no effect, so the symbol doesn't start to follow it
    // twice.
    if (isLinkedCopy || m_carrier == carrier.GetTag())
        return;
    m_carrier = carrier.GetTag();
    Follow(carrier);
}

ANNOT_annotation* BaseUserSymbol::FindCarrier() const
{
    OM::Object* carrier = TAG_ask_pointer_of_tag(m_carrier);
    auto* found = OM::Cast<ANNOT_annotation>(carrier);
    // Ends here if the carrier is itself an annotation, or if it no longer exists, which gives
    // null.
    if (found || !carrier)
        return found;
    // The carrier is an owner, so the annotation it owns is sought among the objects it
    // references. Returning 1 ends the search at the first match.
    OM_for_all_referenced_objects(carrier, [&](OM::Object* referenced) {
        if (auto* annotation = OM::Cast<ANNOT_annotation>(referenced); annotation && annotation->GetOwner() == carrier)
            found = annotation;
        return found ? 1 : 0;
    });
    return found;
}

void BaseUserSymbol::Recompute()
{
    // An instance without a carrier is recomputed like any annotation. One whose carrier is lost
    // is deleted, unless a text in the open dialog still uses it; then it is neither recomputed
    // nor deleted.
    if (!m_carrier || FindCarrier())
        Base::Recompute();
    else if (!IsInEditedText(*this))
        UPDATE_log_entity_to_delete(GetTag());
}

bool BaseUserSymbol::IsMasterReadable() const
{
    const auto member = FindMaster(*this);
    return member && member->isReadable;
}

bool BaseUserSymbol::IsOutOfSync() const
{
    const auto member = FindMaster(*this);
    // Any difference counts, also an older version in the library. A master that can't be found
    // gives false, so IsMasterReadable has to be asked to notice that case.
    return member && member->version != master->version;
}

bool BaseUserSymbol::IsInEdit() const
{
    const auto member = FindMaster(*this);
    return member && member->isInEdit;
}

bool BaseUserSymbol::IsNestedSymbol() const { return CustomSymbolUtil::IsMemberOfSymbol(GetTag()); }

bool BaseUserSymbol::HasOutOfDateNestedSymbol() const
{
    // Looks at every depth below this instance but not at the instance itself, for which
    // IsOutOfSync is the question.
    return std::ranges::any_of(GetNestedSymbols(),
        [](const BaseUserSymbol* nested) { return nested->IsOutOfSync() || nested->HasOutOfDateNestedSymbol(); });
}

Tag CustomSymbolUtil::IsMemberOfSymbol(Tag object)
{
    const auto* piece = OM::TagToTypedPointer<RM_displayable_entity>(object);
    const BaseUserSymbol* holder = piece ? OM::Cast<BaseUserSymbol>(piece->GetOwner()) : nullptr;
    if (!holder)
        return NULL_TAG;
    // Climbs until a holder has no holder of its own. For a curve in symbol B, which is nested in
    // symbol A, the holder is B, the call for B gives A, and A is returned. Asked for A itself,
    // the result is 0.
    const Tag outermost = IsMemberOfSymbol(holder->GetTag());
    return outermost ? outermost : holder->GetTag();
}

bool CustomSymbolUtil::IsInheritedCustomSymbol(Tag symbol)
{
    return FindSymbol(symbol) && FindSymbol(symbol)->IsInheritedPMI();
}

bool CustomSymbolUtil::IsAnnotationAssociatedToSymbolPiece(Tag annotation, Tag symbol)
{
    const auto* asked = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    // The recursion passes each piece as a symbol. It ends at pieces that are no symbols, for
    // which FindSymbol gives null.
    return asked && FindSymbol(symbol)
        && std::ranges::any_of(FindSymbol(symbol)->pieces.GetRange(), [=](const RM_displayable_entity* piece) {
               return asked->IsAssociatedTo(piece->GetTag())
                   || IsAnnotationAssociatedToSymbolPiece(annotation, piece->GetTag());
           });
}

std::set<Tag> CustomSymbolUtil::GetAnnotationsAssociatedToSymbolPieces(Tag symbol)
{
    std::set<Tag> annotations;
    if (!FindSymbol(symbol))
        return annotations;
    for (const RM_displayable_entity* piece : FindSymbol(symbol)->pieces.GetRange())
        for (const Tag follower : piece->GetFollowers())
            if (const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(follower))
                if (annotation->IsAssociatedTo(piece->GetTag()))
                    annotations.insert(follower);
    for (const BaseUserSymbol* nested : FindSymbol(symbol)->GetNestedSymbols())
        annotations.merge(GetAnnotationsAssociatedToSymbolPieces(nested->GetTag()));
    return annotations;
}

bool CustomSymbolUtil::IsCustomSymbolPieceAndAllowedForLeaderSelection(Tag object)
{
    // The outermost symbol decides, also for a piece of a nested one. An object outside any symbol
    // is allowed.
    const BaseUserSymbol* symbol = FindSymbol(IsMemberOfSymbol(object));
    return !symbol || symbol->takesLeaders;
}

void CustomSymbolUtil::AskSymAndLibOfCompoundString(const std::string& text, std::string& symbol, std::string& library)
{
    // The last colon separates the two, so a library may contain colons itself: "C:/lib:Bolt"
    // gives the library "C:/lib" and the symbol "Bolt". Without a colon the whole text is the
    // symbol.
    const std::size_t colon = text.rfind(':');
    library = colon == text.npos ? "" : text.substr(0, colon);
    symbol = colon == text.npos ? text : text.substr(colon + 1);
}

bool CustomSymbolUtil::AskSymbolExistsInLibrary(const std::string& symbol, const std::string& library)
{
    const auto member = Tooling::SymbolLibrary::Find(library, symbol);
    // Find also returns folders, which don't count as symbols.
    return member && member->kind != Tooling::LibraryMember::folder;
}

// The state is held as a ban, so getter and setter both negate it.
bool CustomSymbolUtil::GetAllowInsertCustomSymbolInTextEditor() { return !*s_isBannedFromTexts; }
void CustomSymbolUtil::AllowInsertCustomSymbolInTextEditor(bool allow) { *s_isBannedFromTexts = !allow; }

}
