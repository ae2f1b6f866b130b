#pragma once

#include "host/dialog/component.h"

namespace Quor::AnnotUI::DraftingAddOn {

// Names the symbol of the library with which the custom symbol dialog starts.
struct SymbolDialogData {
    UString pathId {};  // Of its file, or of its collection in a part
    UString descriptiveName {};
    UString archivonUid {}, folderArchivonUid {};
    bool isPartSymbol = false;
    bool isArchivonSymbol = false;
};

}

namespace Quor::AnnotUI {

// The dialog for the looks of a symbol's pieces, opened on the symbol's builder. This host has no looks to edit.
class UICompEditSymbolDisplay : public UICOMP {
    OM_CLASS(UICompEditSymbolDisplay, UICOMP)
public:
    void init(OM::MethodicObject* builder) override;
    void set_default_configuration() override { set_title("Edit Symbol Pieces Display"); }
};

// The running command that has made a custom symbol, as the dialog for its leader sees it.
struct CustomSymbolLeader {
    // 0 without such a command.
    static Tag GetPreviewObject();

    // Ends the command.
    static void SetObjectPlaced();

    // Host side.
    static void StartCommand(Tag symbol);
};

}
