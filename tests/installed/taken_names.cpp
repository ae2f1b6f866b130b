// A library whose names and numbers are taken.

#include "host/controls/text_field.h"
#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"

namespace Quor::PMIUI {

class UICompPmiNote : public UICOMP {
    OM_CLASS(UICompPmiNote, UICOMP)
private:
    OM_CHILD(UICOMP_string, m_first);
    OM_CHILD(UICOMP_string, m_second);
};
OM_SCHEMA(UICompPmiNote, OM::Dialog, OM_ATTRIBUTE(0, m_first), OM_ATTRIBUTE(0, m_second));

struct Collection : JAM::Interface {
    static constexpr const char* interfaceName = JA::PmiAttributeCollection::interfaceName;
};
const JAM::InterfaceRegistrant<Collection> s_collection;

}
