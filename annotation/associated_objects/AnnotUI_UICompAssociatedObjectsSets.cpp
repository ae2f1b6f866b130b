/*
 * Joins two associated objects blocks into one block with a first and a second set. Each child
 * block keeps its own picks and its own note that the user chose them; update gathers these notes
 * into one flag here and in the sets builder. Setting and reading the sets is passed on to the
 * children, and the order of GetBlocks decides which texts, icon and menu place a set gets.
 */
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"

#include "common/menu_items.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/dialog/framework.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

namespace {

struct SetTexts {
    const char* icon;
    const char* labelKey;
    const char* cueKey;
    const char* text;
};

// Entry i belongs to block i of GetBlocks, so both arrays must keep the same order and length.
constexpr std::array<SetTexts, 2> texts = { {
    { "associated_objects_flip", "AssociatedObjectsSetsComp1", "AssociatedObjectsSetsCue1", "Select Set1 Objects" },
    { "associated_objects", "AssociatedObjectsSetsComp2", "AssociatedObjectsSetsCue2", "Select Set2 Objects" },
} };

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompAssociatedObjectsSets", "Associated Objects Sets Block" };

}

void UICompAssociatedObjectsSets::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    auto* setsBuilder = OM::Cast<Annot::AssociatedObjectsSetsBuilder>(builder);
    // A builder of another class is cast to none, and the tree is then created without one.
    create_tree(setsBuilder, setsBuilder != nullptr);
    m_explicitlySelected = setsBuilder && setsBuilder->GetExplicitlySelected();
}

void UICompAssociatedObjectsSets::set_default_configuration()
{
    for (std::size_t i = 0; i < texts.size(); i++) {
        UICOMP_selection* selection = GetBlocks()[i]->GetObjects();
        selection->set_icon(texts[i].icon);
        const UString label = Localize(texts[i].labelKey, texts[i].text);
        selection->set_title(label);
        selection->set_label_string(label);
        selection->SetTooltipText("Objects");
        selection->set_cue(Localize(texts[i].cueKey, texts[i].text));
    }
}

OM::UpdateResult UICompAssociatedObjectsSets::update()
{
    // One set chosen by the user is enough to mark the whole block as explicit.
    if (m_objectsSet1->HasExplicitlySelected() || m_objectsSet2->HasExplicitlySelected()) {
        m_explicitlySelected = true;
        auto* builder = OM::Cast<Annot::AssociatedObjectsSetsBuilder>(ask_component());
        if (builder && !builder->GetExplicitlySelected())
            builder->SetProperty("ExplicitlySelected", true, true);
    }
    return OM::UpdateResult::tellOwner;
}

int UICompAssociatedObjectsSets::ask_popup_items(GIT_popup_event_s*, DYN_POP_item_s** items)
{
    std::vector<DYN_POP_item_s> menu;
    for (const UICompAssociatedObjects* block : GetBlocks()) {
        UICOMP_selection* selection = block->GetObjects();
        // The index is taken before the item is added, so the sizes 0 and 1 give the indices 1 and
        // 2. Label and icon are those that set_default_configuration gave the selection.
        menu.push_back({ .label = selection->ask_title(),
            .icon = selection->ask_icon(),
            .index = static_cast<int>(menu.size()) + 1,
            .action = [=, this] { ask_framework()->SetFocus(selection); } });
    }
    return WriteMenuItems(std::move(menu), items);
}

UICompAssociatedObjectsSets::Sets UICompAssociatedObjectsSets::GetAssociatedObjectsSets() const
{
    return { m_objectsSet1->GetSelectedObjects(), m_objectsSet2->GetSelectedObjects() };
}

void UICompAssociatedObjectsSets::SetAssociatedObjectsSets(const Sets& sets)
{
    SetObjectsSet1(sets[0]);
    SetObjectsSet2(sets[1]);
}

std::vector<Tag> UICompAssociatedObjectsSets::GetSelectedObjects() const
{
    auto [objects, second] = GetAssociatedObjectsSets();
    // Nothing is sorted or merged: sets of A, B and B, C give A, B, B, C.
    objects.insert(objects.end(), second.begin(), second.end());
    return objects;
}

void UICompAssociatedObjectsSets::RemoveAll()
{
    for (UICompAssociatedObjects* block : GetBlocks())
        block->RemoveAll();
}

}
