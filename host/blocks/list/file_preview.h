#pragma once

#include "host/dialog/component.h"

namespace Quor::PorticoUI {

// Shows the picture in a file, which this host never opens.
class FilePreview : public UICOMP {
    OM_CLASS(FilePreview, UICOMP)
public:
    const UString& GetFile() const { return m_file; }
    void SetFile(const UString& file) { m_file = file; }

    // The file comes on the screen.
    void UpdatePreview() { m_shownFile = m_file; }
    const UString& GetShownFile() const { return m_shownFile; }

private:
    OM_MEMBER(UString, m_file);
    OM_MEMBER(UString, m_shownFile);
};

}
