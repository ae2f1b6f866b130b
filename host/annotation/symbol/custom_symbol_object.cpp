#include "host/annotation/symbol/custom_symbol_object.h"

#include "host/annotation/symbol/symbol_library.h"
#include "host/automation/description.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/system/reset.h"

namespace Quor::Annot {

OM_SCHEMA(BaseUserSymbol, OM::ModelClass);

static const Headless::Describer<BaseUserSymbol> s_describer(
    [](const BaseUserSymbol& symbol, Headless::Description& text) {
        text.Show("master", symbol.master->GetId());
        text.Add("version", symbol.master->version);
        text.Add("associative", symbol.isAssociative);
        text.Add("locked", symbol.isLocked);
    });

namespace {

System::SessionState<bool> s_isBannedFromTexts;

const BaseUserSymbol* FindSymbol(Tag symbol) { return OM::TagToTypedPointer<BaseUserSymbol>(symbol); }

const Tooling::LibraryMember* FindMaster(const BaseUserSymbol& symbol)
{
    return Tooling::SymbolLibrary::Find(symbol.master->path, symbol.master->name);
}

}

BaseUserSymbol* BaseUserSymbol::CopyForText() const
{
    auto* copy = static_cast<BaseUserSymbol*>(OM::ObjectFactory::CreateObject(GetClassId(), 1, nullptr));
    copy->SetOwningPart(GetOwningPart());
    copy->SetData(GetData());
    copy->hidden = true;
    copy->master = master.Get();
    copy->isAssociative = isAssociative.Get();
    copy->isLocked = isLocked.Get();
    return copy;
}

void BaseUserSymbol::SetCarrier(ANNOT_annotation& annotation)
{
    if (m_carrier == annotation.GetTag())
        return;
    m_carrier = annotation.GetTag();
    Follow(annotation);
}

void BaseUserSymbol::Recompute()
{
    if (m_carrier && !TAG_ask_pointer_of_tag(m_carrier))
        UPDATE_log_entity_to_delete(GetTag());
    else
        Base::Recompute();
}

bool BaseUserSymbol::IsMasterReadable() const
{
    const Tooling::LibraryMember* member = FindMaster(*this);
    return member && member->isReadable;
}

bool BaseUserSymbol::IsOutOfSync() const
{
    const Tooling::LibraryMember* member = FindMaster(*this);
    return member && member->version != master->version;
}

bool BaseUserSymbol::IsInEdit() const
{
    const Tooling::LibraryMember* member = FindMaster(*this);
    return member && member->isInEdit;
}

bool BaseUserSymbol::IsNestedSymbol() const { return CustomSymbolUtil::IsMemberOfSymbol(GetTag()); }

Tag CustomSymbolUtil::IsMemberOfSymbol(Tag object)
{
    const auto* piece = OM::TagToTypedPointer<RM_displayable_entity>(object);
    return piece ? OM_ask_object_tag(OM::Cast<BaseUserSymbol>(piece->GetOwner())) : NULL_TAG;
}

bool CustomSymbolUtil::IsInheritedCustomSymbol(Tag symbol)
{
    return FindSymbol(symbol) && FindSymbol(symbol)->IsInheritedPMI();
}

bool CustomSymbolUtil::IsAnnotationAssociatedToSymbolPiece(Tag annotation, Tag symbol)
{
    const auto* asked = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    return asked && FindSymbol(symbol)
        && std::ranges::any_of(FindSymbol(symbol)->pieces.GetRange(),
            [=](const RM_displayable_entity* piece) { return asked->IsAssociatedTo(piece->GetTag()); });
}

bool CustomSymbolUtil::IsCustomSymbolPieceAndAllowedForLeaderSelection(Tag object)
{
    const BaseUserSymbol* symbol = FindSymbol(IsMemberOfSymbol(object));
    return !symbol || symbol->takesLeaders;
}

void CustomSymbolUtil::AskSymAndLibOfCompoundString(const std::string& text, std::string& symbol, std::string& library)
{
    const std::size_t colon = text.rfind(':');
    library = colon == text.npos ? "" : text.substr(0, colon);
    symbol = colon == text.npos ? text : text.substr(colon + 1);
}

bool CustomSymbolUtil::AskSymbolExistsInLibrary(const std::string& symbol, const std::string& library)
{
    const Tooling::LibraryMember* member = Tooling::SymbolLibrary::Find(library, symbol);
    return member && member->kind != Tooling::LibraryMember::folder;
}

bool CustomSymbolUtil::GetAllowInsertCustomSymbolInTextEditor() { return !*s_isBannedFromTexts; }
void CustomSymbolUtil::AllowInsertCustomSymbolInTextEditor(bool allow) { *s_isBannedFromTexts = !allow; }

}
