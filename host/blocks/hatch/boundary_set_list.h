#pragma once

#include "host/controls/component_list.h"
#include "host/controls/curve_set.h"
#include "host/controls/number_fields.h"

namespace Quor {

// The distance within which curves count as joined.
class UICOMP_modl_tolerance : public UICOMP_double {
    OM_CLASS(UICOMP_modl_tolerance, UICOMP_double)
};

}

namespace Quor::UI::Comp {

// A place in a view, whatever lies there.
class CursorLocation : public UICOMP_selection {
    OM_CLASS(CursorLocation, UICOMP_selection)
public:
    // With its view; none while the place is undefined.
    const std::optional<SEL_selected_object_s>& GetSelectionPoint() const { return m_location; }

    // Without an event.
    void SetLocation(const Math::Point3& location) { m_location = SEL_selected_object_s { .point = location }; }
    void ResetCursorLocation() { m_location = std::nullopt; }

protected:
    bool TakesFreePoints() override { return true; }
    bool take_pick(const SEL_selected_object_s& pick, KZUI_SELECTION_GESTURE gesture) override;

private:
    OM_MEMBER(std::optional<SEL_selected_object_s>, m_location);
};

// Sets of curves, bound to a list of sections. At most one of them is empty: the new one.
class SectionList : public UICOMP_list {
    OM_CLASS(SectionList, UICOMP_list)
public:
    void init(OM::MethodicObject* sections) override;

    // It starts with a set, which a middle click completes.
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void OnMouseActivate() override;

    std::vector<UICOMP_section*> GetSets() const;
    UICOMP_section* GetSelectedSet() const { return OM::Cast<UICOMP_section>(ask_selected_comp()); }
    UICOMP_section* GetLastSet() const;
    UICOMP_section* FindEmptyNew() const;

    // The one that has the present event.
    UICOMP_section* GetChangedSet() const;

    // Some set holds curves.
    bool HasDefinedSets() const;

    // Selects a new empty set, or the one that exists; without an event.
    UICOMP_section* CreateNewItem();

    // The same for the user to select.
    UICOMP_section* OfferNewItem();

    void SetApparentMode(bool on);

    // Of the sets that hold curves of other parts.
    void SetScopeOnEachExistingSection(bool on);

    // Kept as properties: what a set is called, and what the screen offers for picking more than one curve at a time.
    void SetItemName(const UString& name) { keep_property("ItemName", name); }
    void SetCurveRule(int rule) { keep_property("CurveRule", rule); }
    void SetAllowInferredCurveSelection(bool allow) { keep_property("InferredCurveSelection", allow); }

    OM::UpdateResult update() override;
    void focus_notify(OM::Object* object, bool gained) override;

protected:
    bool holds_input() override { return HasDefinedSets(); }

private:
    UICOMP_section* MakeSet(OM::MethodicObject* section) const;

    OM_MEMBER(bool, m_isApparent) = false;
};

}
