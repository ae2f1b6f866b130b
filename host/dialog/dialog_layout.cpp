#include "host/dialog/dialog_layout.h"

#include "host/dialog/component.h"

namespace Quor {

void UIFW_dialog_layout::Attach(Edge edge, UICOMP* neighbour, int offset)
{
    m_attachments[edge] = { OM_ask_object_tag(neighbour), offset };
}

UICOMP* UIFW_dialog_layout::AskAttachment(Edge edge) const
{
    return OM::TagToTypedPointer<UICOMP>(m_attachments[edge].neighbour);
}

UIFW_dialog_layout* UICOMP::ask_dialog_layout()
{
    if (!m_layout)
        m_layout = std::make_unique<UIFW_dialog_layout>();
    return m_layout.get();
}

}
