#pragma once

#include "host/annotation/centerline/centerline_builder.h"
#include "host/blocks/centerline/centerline_handles.h"
#include "host/blocks/centerline/centerline_settings_block.h"

namespace Quor::AnnotUI {

// Base of the dialogs of symbols that the host brings.
class UICompBaseSymbol : public UICOMP {
    OM_CLASS(UICompBaseSymbol, UICOMP)
};

// Base of the dialogs of centerlines: the defining objects with a handle each, the sizes, and the preview. A derived
// dialog makes the builder, and keeps handles and extensions in step with the picks.
class UICompCenterline : public UICompBaseSymbol {
    OM_CLASS(UICompCenterline, UICompBaseSymbol)
public:
    using Records = Annot::AssociationRecords;

    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    void filter(UIFW_git_client* client, Tag object, bool* accept) override;
    void focus_notify(OM::Object* object, bool gained) override;
    UIFW_observer_owner* ask_default_focus() override { return m_objects; }
    UIFW_STEP_t step_status(UICOMP* child) override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;
    int on_apply() override;

    // Controls and data

    UICOMP_selection* GetObjectSelection() const { return m_objects; }
    UICompCenterlineSettings* GetSettings() const { return m_settings; }
    std::vector<ExtensionHandle*> GetExtensionHandles() const { return m_extensionHandles.GetRange(); }

    Annot::CenterlineBuilder* GetCenterlineBuilder() const;

    // None while creating.
    Annot::CenterlineObject* GetEditedCenterline() const;
    bool IsEditingRetained() const { return GetEditedCenterline() && GetEditedCenterline()->IsRetained(); }

    // The user had hidden the edited centerline, and it stays so.
    void SetHiddenAtStart(bool hidden) { m_isHiddenAtStart = hidden; }

    // Associativity handles

    void on_undo() override;

    int GetAssociativityHandleCount() const { return m_handles.GetCount(); }
    AssociativityHandle* GetAssociativityHandle(int i) const { return m_handles.GetNth(i); }

    // Removes those beyond the count.
    void SetAssociativityHandleCount(int count);

    // -1 for none.
    int GetCurrentHandleIndex() const { return m_currentHandle; }
    void SetCurrentHandleIndex(int i);
    AssociativityHandle* GetCurrentHandle() const;

    // For an edited centerline, whose objects become the last selected ones.
    void CreateHandles(const Records& records);

    void AddAssociativityHandle(const ANN_ASSOC_object_s& record);
    void UpdateAssociativityHandle(int i, const ANN_ASSOC_object_s& record) { m_handles.GetNth(i)->Show(record); }

    // Number, order and places follow the records.
    void UpdateAllAssociativityHandles(const Records& records);

    // Lost objects

    bool HasRetainedAssociativityHandle() const;

    // The living objects alone give a centerline.
    bool IsRetainedOKAY() const;

    static bool IsAnyAssocObjectStillRetained(const Records& records, const std::vector<Tag>& retained);

    // The objects of the last change of the selection

    const Records& GetLastSelectedObjects() const { return m_lastSelected; }
    void UpdateLastSelectedObjects(const Records& records) { m_lastSelected = records; }
    void SetLastSelectedObjectCount(int count) { m_lastSelected.Edit().resize(count); }

    // Individual extensions: one entry for each handle while the settings ask for them, else none. Journalled.
    void MatchIndividualExtensions();

    // Preview; an edited centerline is none of these entities.

    void SetPreviewCenterlineCount(int count) { m_previews.Edit().resize(count); }
    void SetNthPreviewCenterlineEntity(int n, Tag entity) { m_previews.Edit().at(n) = entity; }
    Tag GetPreviewCenterline() const { return m_previews->empty() ? NULL_TAG : m_previews->front(); }

    // Deletes them, and gives their requirement numbers back.
    void DiscardPreviews();

    // As the assembly shows it, too. Harmless while creating.
    void ShowEditedCenterline(bool show);

    // The view for which the dialog was configured last.
    Tag GetWorkView() const { return m_workView; }
    void SetWorkView(Tag view) { m_workView = view; }

    // Refuses inherited PMI.
    static void SetInheritFilter(Tag object, bool* accept);

    // What derived dialogs refine

    // With complete input it makes the previews or brings the edited centerline up to date; else it shows neither.
    virtual void DoPreview();

    // The edited centerline, else the first preview.
    virtual Tag GetPreviewObject();

    virtual void SetPreviewCenterlineEntity(int n, Tag entity) { SetNthPreviewCenterlineEntity(n, entity); }

    // True when the dialog was not yet configured for the work view.
    virtual bool UpdateViewDependency(OM::Object* object) = 0;

    // From the menu of a handle: takes the object of the current one away, and reacts to all that are gone.
    virtual void Remove() = 0;

    // Its first half: from selection and builder.
    virtual void TakeObjectAway(int handle) = 0;

    // Shows the extension handles at the current object, or hides them.
    virtual void ActivateExtensionHandle(bool on);

    // 0 when the objects give a centerline, else the reason.
    virtual int ValidateInputSelections();

    virtual void ValidateForCircularElipticalOrIntesectionArc(UIFW_git_client* client, Tag object, bool* accept);

protected:
    // Reacts to the settings, the extension handles and the pick to inherit from; true when one of them changed.
    bool UpdateUICompEvents();

    // What the user has picked in the assembly around the work part becomes that part's own objects.
    void MapPicksToWorkPart();

    void CreatePreviews();
    void TakeCirclesAndIntersections();

    // The ways in which the lines of an object leave it, with the places where they do.
    struct Exit {
        Math::Point3 place;
        Math::Vector3 direction;
    };
    virtual std::vector<Exit> AskExits(const ANN_ASSOC_object_s& record);
    virtual int AskExtensionHandleCount() const { return 4; }

    // The object whose own menu offers to remove it, although it has no handle; 0 for none.
    virtual Tag AskObjectWithoutHandle() const { return NULL_TAG; }

    OM_CHILD(UICOMP_group, m_objectGroup);
    OM_CHILD(UICOMP_selection, m_objects);
    OM_CHILD(UICompCenterlineSettings, m_settings);
    OM_CHILD(UICOMP_group, m_inheritGroup);
    OM_CHILD(UICOMP_selection, m_inherit);

private:
    void MakeExtensionHandles();
    void SetCurrentExtension(double distance);
    int FindHandle(Tag id) const;
    std::vector<DYN_POP_item_s> ListRemovals(const GIT_popup_event_s& event);
    void RemoveRetainedObjects();

    OM_CHILDREN(AssociativityHandle, m_handles);
    OM_CHILDREN(ExtensionHandle, m_extensionHandles);
    OM_CHILD(UIFW_double_observer, m_extensionDrag);
    OM_MEMBER(int, m_currentHandle) = -1;
    OM_MEMBER(Records, m_lastSelected);
    OM_MEMBER(std::vector<Tag>, m_previews);
    OM_MEMBER(bool, m_isHiddenAtStart) = false;
    OM_TAG(m_workView);
};

}
