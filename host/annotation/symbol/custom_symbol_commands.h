#pragma once

#include <set>

#include "host/automation/picks.h"
#include "host/system/errors.h"
#include "host/system/ustring.h"

namespace Quor::Annot {

class BaseUserSymbol;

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

}
