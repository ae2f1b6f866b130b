#include "host/controls/choice_field.h"

#include "host/object_model/schema.h"
#include "host/system/localisation.h"

namespace Quor {

void UICOMP_enum::set_titles(const std::vector<UString>& titles)
{
    std::vector<Item>& items = m_items.Edit();
    if (titles.size() != items.size())
        items = std::vector<Item>(titles.size());
    for (std::size_t i = 0; i < titles.size(); i++)
        items[i].title = titles[i];
}

void UICOMP_enum::set_translated_titles(const std::vector<UString>& titles)
{
    set_titles(titles);
    keep_property("Translated", false);
}

void UICOMP_enum::set_bitmaps(const std::vector<UString>& bitmaps)
{
    std::vector<Item>& items = m_items.Edit();
    items.resize(std::max(items.size(), bitmaps.size()));
    for (std::size_t i = 0; i < bitmaps.size(); i++)
        items[i].bitmap = bitmaps[i];
}

const UICOMP_enum::Item* UICOMP_enum::FindItem(int index) const
{
    return index >= 0 && index < ask_num_items() ? &m_items.Get()[index] : nullptr;
}

UString UICOMP_enum::ask_item_title(int index) const
{
    const Item* item = FindItem(index);
    return item ? item->title : UString();
}

UString UICOMP_enum::ask_item_bitmap(int index) const
{
    const Item* item = FindItem(index);
    return item ? item->bitmap : UString();
}

void UICOMP_enum::set_enum_visibility(int index, bool visible)
{
    if (const Item* item = FindItem(index); item && item->isVisible != visible)
        m_items.Edit()[index].isVisible = visible;
}

bool UICOMP_enum::ask_enum_visibility(int index) const
{
    const Item* item = FindItem(index);
    return item && item->isVisible;
}

void UICOMP_enum::set_enum_sensitivity(int index, bool sensitive)
{
    if (const Item* item = FindItem(index); item && item->isSensitive != sensitive)
        m_items.Edit()[index].isSensitive = sensitive;
}

bool UICOMP_enum::ask_enum_sensitivity(int index) const
{
    const Item* item = FindItem(index);
    return item && item->isSensitive;
}

std::vector<UICOMP_enum::Offer> UICOMP_enum::ask_offers() const
{
    std::vector<Offer> offers;
    for (int i = 0; i < ask_num_items(); i++)
        if (ask_enum_visibility(i) && ask_enum_sensitivity(i))
            offers.push_back({ i, System::L10N::WithoutPrefix(ask_item_title(i)).utf8_str() });
    return offers;
}

bool UICOMP_enum::user_choose(int index)
{
    return ask_enum_visibility(index) && ask_enum_sensitivity(index) && TakeEntry(Property::EnumItem { index });
}

void UICOMP_enum::set_property(const Property::Value* value)
{
    if (value->IsNamed("Titles"))
        set_titles(value->GetStrings());
    else if (value->IsNamed("Icons"))
        set_bitmaps(value->GetStrings());
    else if (!keep_if_named(*value,
                 { "IconsOnly", "DisplayFlag", "AllowShortcuts", "Layout", "RadioOrientation", "BorderVisibility",
                     "BalloonTooltipTexts", "BalloonTooltipImages", "BalloonTooltipLayout" }))
        Base::set_property(value);
}

OM_SCHEMA(UICOMP_enum, OM::Component, OM_ATTRIBUTE(0, m_items), OM_ATTRIBUTE(1, m_value));

}
