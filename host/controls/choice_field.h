#pragma once

#include "host/controls/entry_field.h"

namespace Quor {

// One choice out of a list of titled items; the value is the position, from 0.
class UICOMP_enum : public UICOMP_widget {
    OM_CLASS(UICOMP_enum, UICOMP_widget)
public:
    // Code may set any number, -1 for none; the user can only choose a shown, sensitive item.
    int ask_value() const { return m_value; }
    void set_value(int index) { SetByCode(index); }

    // Dialog labels, translated when shown. Item states survive a new list of the same length.
    void set_titles(const std::vector<UString>& titles);

    // Texts that are shown as they are.
    void set_translated_titles(const std::vector<UString>& titles);

    // One for each item; also "BalloonTooltipTexts".
    void set_item_tooltips(const std::vector<UString>& texts) { keep_property("BalloonTooltipTexts", texts); }

    // Bitmap names, one per item; also "Icons".
    void set_bitmaps(const std::vector<UString>& bitmaps);

    int ask_num_items() const { return static_cast<int>(m_items->size()); }

    // As set, "##" prefix included.
    UString ask_item_title(int index) const;

    UString ask_item_bitmap(int index) const;

    // Empty without a valid value.
    UString ask_current_item_title() const { return ask_item_title(m_value); }

    // Hides or greys single items; neither changes the value, the caller resets a hidden current item.
    void set_enum_visibility(int index, bool visible);
    bool ask_enum_visibility(int index) const;
    void set_enum_sensitivity(int index, bool sensitive);
    bool ask_enum_sensitivity(int index) const;

    // Also "AllowShortcuts".
    void SetShowShortcutsAllowed(bool allowed) { keep_property("AllowShortcuts", allowed); }

    // The form that an on-screen copy has.
    void set_compact_scene_presentation() { keep_property("Compact", true); }

    // What the user can choose now, as he reads it.
    struct Offer {
        int index;
        std::string title;
    };
    std::vector<Offer> ask_offers() const;

    virtual bool user_choose(int index);

    void set_property(const Property::Value* value) override;

protected:
    Property::Value ask_bound_value() const override { return Property::EnumItem { m_value }; }
    void show_bound_value(const Property::Value& value) override { m_value = value.GetInteger(); }

private:
    struct Item {
        UString title, bitmap;
        bool isVisible = true;
        bool isSensitive = true;
    };

    // None outside.
    const Item* FindItem(int index) const;

    OM_MEMBER(std::vector<Item>, m_items);
    OM_MEMBER(int, m_value) = 0;
};

}
