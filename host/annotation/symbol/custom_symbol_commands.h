#pragma once

#include <set>

#include "host/annotation/core/glue_builder.h"
#include "host/automation/picks.h"
#include "host/system/errors.h"
#include "host/system/ustring.h"

namespace Quor::Annot {

class BaseUserSymbol;

// An instance of the work part, also as an assembly shows it; none for anything else.
BaseUserSymbol* FindOwnInstance(Tag picked);

// Gives instances of custom symbols another master; locked ones keep theirs.
class ReplaceSymbolBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(ReplaceSymbolBuilder, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT_LIST, Symbol);
    VALUE(bool, ReplaceAll);  // Also the other instances of their masters

    // The new master.
    VALUE(int, SourceKind);  // 0 file, 1 part
    VALUE(UString, PathId);
    VALUE(UString, DescriptiveName);

    ReplaceSymbolBuilder() { m_Symbol = OM::NewObject<SELECT_OBJECT_LIST>(); }

    static constexpr int differentSymbols = Error::Code<1175248, "Instances of different custom symbols are selected.">;

    // That code for instances of different symbols, else 0.
    int AskState() const;

    // Symbols of which instances would stay as they are.
    std::set<UString> GetAllLockedCustomSymbolInstancesNames() const;

    int Commit() override;

private:
    std::vector<BaseUserSymbol*> AskInstances() const;
};

// Leaves plain curves and notes in place of instances of custom symbols.
class SmashCustomSymbolBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(SmashCustomSymbolBuilder, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT_LIST, Symbol);

    SmashCustomSymbolBuilder() { m_Symbol = OM::NewObject<SELECT_OBJECT_LIST>(); }

    int Commit() override;
};

// Changes the origin and the leaders of an instance, and nothing else of it.
class CustomSymbolLeaderBuilder : public GlueBuilder {
    OM_CLASS(CustomSymbolLeaderBuilder, GlueBuilder)
protected:
    bool CanTakeOver(const ANNOT_annotation& annotation) const override;
    void StartEdit() override;
    void CompleteData(GlueBuilderData& data) const override;
    AnnotationKind AskKind(const GlueBuilderData& data) const override { return data.kind; }
    std::vector<TEXT_lines_s> AskTexts() const override;
    Math::Point2 AskSize() const override { return m_symbol->size; }
    bool IsComplete() const override { return m_symbol->details != nullptr; }

private:
    OM::Field<GlueBuilderData> m_symbol { this };  // Of which all but its place and its leaders stays
};

struct CustomSymbolLeaderBuilderFactory {
    // The symbol may be 0. One that is still a preview is placed, not edited. Raises for any other object.
    static CustomSymbolLeaderBuilder* Create(Tag part, Tag symbol, bool isPreview);
};

// Which symbol of the library the user wants to edit.
class MasterSymbolItem : public OM::TaggedObject {
    OM_CLASS(MasterSymbolItem, OM::TaggedObject)
public:
    VALUE(UString, DescriptiveName);
    VALUE(UString, PathId);
    VALUE(bool, IsPartSymbol);
};

}
