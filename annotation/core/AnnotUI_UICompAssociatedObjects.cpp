#include "annotation/core/AnnotUI_UICompAssociatedObjects.h"

namespace Quor::AnnotUI {

void UICompAssociatedObjects::SetAnnotation(Tag) {}
std::vector<Tag> UICompAssociatedObjects::GetSelectedObjects() const { return {}; }
bool UICompAssociatedObjects::Contains(Tag) const { return false; }
void UICompAssociatedObjects::AddObject(Tag) {}
void UICompAssociatedObjects::RemoveObject(Tag) {}
void UICompAssociatedObjects::RemoveAll() {}

}
