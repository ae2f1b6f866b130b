#pragma once

#include "host/blocks/centerline/centerline_dialog_base.h"

// The bases of the three kinds of centerline dialogs, which call the hooks of the derived ones.

namespace Quor::AnnotUI {

// A circle through three objects or more, or around its first object.
class UICompCircleCenterline : public UICompCenterline {
    OM_CLASS(UICompCircleCenterline, UICompCenterline)
public:
    void set_default_configuration() override;
    int ask_num_types() override { return 2; }
    int ask_types(
        int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons) override;

    Annot::CircleCenterlineBuilder* GetCircleBuilder() const;

    // Takes the object of a record out of the selection, also a lost one.
    void RemoveObject(const ANN_ASSOC_object_s& record);

    // Of the current handle: false when an edited centerline would be left with too few objects by a living one.
    bool IsValidAssociativityHandleToRemove() const;

    // Takes the last pick out again when it lies on another one, and so can't be the center; then the answer is
    // objectIsIndispensable, else 0.
    int RemoveLastObjectIfCenterlineIsRetained(UICOMP_selection* selection);

    // The picks whose objects are gone leave the builder, but for a center that waits for its successor.
    void RemoveMissingParents();

protected:
    Tag AskObjectWithoutHandle() const override;
    bool IsCenterLost() const;
};

class UICompBaseBoltCircleCenterline : public UICompCircleCenterline {
    OM_CLASS(UICompBaseBoltCircleCenterline, UICompCircleCenterline)
public:
    void set_default_configuration() override;
    OM::UpdateResult update() override;

    UICOMP_toggle* GetOptionControl() const { return m_fullCircle; }

    // The defining objects changed.
    virtual void UpdateSelectionEvent() = 0;

    // The type changed: objects and handles are forgotten.
    virtual void UpdateTypeBlockChangeEvent() = 0;

    // The center was deselected, and the other objects go with it; or it is lost, and the user has picked an object.
    virtual void UpdateCenterPointObjectDeselection();

private:
    void TakeSelection();
    bool WasCenterDeselected() const;

    OM_CHILD(UICOMP_toggle, m_fullCircle);
};

// A cross on each object.
class UICompBaseCenterMark : public UICompCenterline {
    OM_CLASS(UICompBaseCenterMark, UICompCenterline)
public:
    void set_default_configuration() override;
    OM::UpdateResult update() override;

    UICOMP_toggle* GetMultipleCenterMarksToggle() const { return m_multipleCenterMarks; }

    // The defining objects changed.
    virtual void UpdateCenterline() = 0;

    // After a pick; not 0 when objects with the same center were dropped.
    virtual int RemoveCoincidentObjects() = 0;

    // The object was deselected.
    virtual void RemoveAssociatedObject(Tag object) = 0;

    // The previews follow the toggle.
    void UpdateMultipleCenterMarkToggleEvent() { UpdateCenterline(); }

    // A new line waits for its evaluation; one that the user looks along gives no angle, and is dropped.
    void ValidateAssociativeAngleSelection();

private:
    OM_CHILD(UICOMP_toggle, m_multipleCenterMarks);
};

// The axis of each picked cylinder.
class UICompBaseCenterline3d : public UICompCenterline {
    OM_CLASS(UICompBaseCenterline3d, UICompCenterline)
public:
    void set_default_configuration() override;

    // While it is on, the current handle stays when objects are added.
    UICOMP_toggle* GetKeepCurrentHandleToggle() const { return m_keepCurrentHandle; }

    Annot::BaseCenterline3dBuilder* GetAxisBuilder() const;

    // The defining objects changed.
    virtual void UpdateSelectionEvent() = 0;

    // Its selection takes cylinders, by their type.
    void ValidateForCircularElipticalOrIntesectionArc(UIFW_git_client*, Tag, bool*) override {}

protected:
    // A new pick also takes the place of a lost object.
    bool UpdateUICompEvents();

    std::vector<Exit> AskExits(const ANN_ASSOC_object_s& record) override;
    int AskExtensionHandleCount() const override { return 3; }

private:
    OM_CHILD(UICOMP_toggle, m_keepCurrentHandle);
};

}
