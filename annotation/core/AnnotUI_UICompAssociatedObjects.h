#pragma once

#include <vector>

#include "host/controls/selection.h"
#include "host/dialog/component.h"

namespace Quor::AnnotUI {

// The block with the objects that a PMI annotation is associated with.
class UICompAssociatedObjects : public UICOMP {
    OM_CLASS(UICompAssociatedObjects, UICOMP)
public:
    UICOMP_selection* GetSelection() const { return m_orvoobjects; }

    // The user chose the objects himself: the dialog no longer infers them.
    bool IsExplicitlySelected() const { return m_explicitlySelected; }

    void SetAnnotation(Tag annotation);

    std::vector<Tag> GetSelectedObjects() const;
    bool Contains(Tag object) const;
    void AddObject(Tag object);
    void RemoveObject(Tag object);
    void RemoveAll();

private:
    OM_CHILD(UICOMP_selection, m_orvoobjects);
    OM_MEMBER(bool, m_explicitlySelected);
    OM_TAG(m_annotation);
};

}
