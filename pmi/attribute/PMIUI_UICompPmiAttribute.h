#pragma once

#include <optional>
#include <vector>

#include "annotation/core/AnnotUI_UICompGlue.h"
#include "common/builder_start.h"
#include "host/automation/interface_registry.h"
#include "host/controls/direction_fields.h"
#include "host/controls/group.h"
#include "host/controls/multiline_text_field.h"
#include "host/controls/number_fields.h"
#include "host/controls/point_field.h"
#include "host/controls/text_field.h"
#include "host/pmi/attribute/attribute_builder.h"

namespace Quor::AnnotUI {
class KeystrokeObserver;
}

namespace Quor::PMIUI {

class UICompCoordinateNoteTrackPoint;
class UICompPmiAttributeValue;

// The base of every dialog that creates or edits a PMI attribute: placement, leaders and associated objects, a small
// dialog for each of the attribute's typed values, and business modifiers in the context menu.
//
// A dialog derives from it, says in GetKind what it makes, and lists its own controls in GetFields; this class then
// shows the attribute in them and writes back what the user changes. For whatever a table can't say, the dialog
// overrides UpdateDialogAttributeOfType and update.
class UICompPmiAttribute : public AnnotUI::UICompGlue {
    OM_CLASS(UICompPmiAttribute, AnnotUI::UICompGlue)
public:
    // Life of the dialog

    // For factories: starts the dialog for an attribute of this class. The flag has no meaning.
    void InitCreate(OM::MethodicObject* annotation, const UString& dfaFileName, bool flag);

    void init(OM::MethodicObject* annotation) override;

    // Between the builder and the tree: tells the builder the attribute class and makes the dialogs of the values.
    void PreCreateTreeProcess();

    // Once the tree stands: prepares the controls and shows an edited attribute.
    virtual void InitSubComponets(OM::MethodicObject* annotation);

    void set_default_configuration() override;
    void set_data_from_customer_default(PART_units units) override;
    void dialog_post_constructor(DLG_cb_data_s* data) override;
    const char* ask_memory_token() override;
    OM::UpdateResult update() override;
    int on_apply() override;

    // What the user may do in it

    void OnKeystroke(UICOMP* item) override;
    int ask_num_popup_items(GIT_popup_event_s* event) override;
    int ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items) override;

    // The kinds of facet objects that it can be associated with, beside those that its class allows.
    virtual void GetSupportedFilter(SEL::FilterList& filters);

    // The attribute

    // Empty when the dialog was opened by its own name.
    const UString& GetDfaFileName() const { return m_dfaFileName; }
    void SetDfaFileName(const UString& name) { m_dfaFileName = name; }

    // Fills the record from the builder; answers the annotation, 0 while there is none.
    Tag GetPmiAttributeData(SMSP_ATT_data_s* record) const;

    // Warns when the library lacks the custom symbol, "library:symbol".
    void ValidateMasterSymbol(const UString& definingSymbol);

    void SetSettingsTitle(const UString& title) { m_style->SetSettingsTitle(title); }

    // While set, placement, leaders and style are locked.
    bool GetEditObjectFlag() const { return m_editObjectFlag; }
    void SetEditObjectFlag(bool on);

    // The dialogs of its values. An index equal to the count appends one; the range is without empty entries.
    int GetValuesCount() const { return m_values.GetCount(); }
    UICompPmiAttributeValue* GetValues(int index) const;
    std::vector<UICompPmiAttributeValue*> GetValuesRange() const;
    void SetValues(int index, UICompPmiAttributeValue* dialog);
    void SetValuesCount(int count) { m_values.SetCount(count); }

    // How it takes keys

    // The control whose key is being committed, or none.
    UICOMP* GetKeystrokeObservedItem() const { return m_keystrokeObservedItem; }
    void SetKeystrokeObservedItem(UICOMP* item) { m_keystrokeObservedItem = item; }

    // To be set before InitSubComponets, which has the controls tell it of their keys.
    void SetKeystrokeObserver(AnnotUI::KeystrokeObserver* observer);

    // True: single lines are committed key by key too. Else their keys reach only the builder.
    bool GetIsEnumFieldFlag() const { return m_isEnumFieldFlag; }
    void SetIsEnumFieldFlag(bool on) { m_isEnumFieldFlag = on; }

    // How far it has been built

    // Its controls stand.
    bool GetPostprocessFlag() const { return m_postProcessFlag; }
    void SetPostprocessFlag(bool on) { m_postProcessFlag = on; }

    // It takes the customer defaults just now.
    bool IsInSetDataFromCustomerDefault() const { return m_inSetDataFromCustomerDefault; }
    void SetInSetDataFromCustomerDefault(bool on) { m_inSetDataFromCustomerDefault = on; }

protected:
    // What a dialog is

    // Makes the builder for an annotation to edit, or for a new one.
    using BuilderStart = JAX_BASE_BUILDER*(Tag edited);

    // Has an operation of a collection do so, which may be that of another library.
    template <auto create> static JAX_BASE_BUILDER* StartAttributeBuilder(Tag edited)
    {
        return StartBuilder(create, edited, "Create PmiAttributeBuilder failed");
    }

    struct Kind {
        BuilderStart* startBuilder;
        UString title;
        UString settingsTitle;
        enum { takesObjects, needsObjects } association = takesObjects;
    };

    // Base: none, for a dialog that starts and arranges itself.
    virtual std::optional<Kind> GetKind() const { return std::nullopt; }

    struct Field {
        enum Role {
            plain,
            list,         // Offers options
            leadingList,  // Offers options, and other fields follow the choice
            leading,      // Other fields follow it
        };

        UICOMP* control;
        PMI_PMIATTR__value_type_t type;  // None for a label
        const char* title = nullptr;     // None keeps the control's own
        Role role = plain;
        int maxTextLength = 0;
    };

    // Limits of a title.
    static constexpr int shortTitle = 128, longTitle = 384;

    // In the order in which they are shown; base: none.
    virtual std::vector<Field> GetFields() const { return {}; }

    // Those in the group "Attributes"; base: the controls of all fields.
    virtual std::vector<UICOMP*> GetAttributeGroupItems() const;

    // The group shows these, then the dialogs of the values.
    void AddAttributeGroupItems(std::vector<UICOMP*> blocks) const;

    void RequireAssociatedObjects();

    // All that init has to do in most dialogs.
    void StartAttribute(BuilderStart* startBuilder, OM::MethodicObject* annotation);

    // From the attribute to the dialog

    // Shows the attribute of an annotation, and lets the user associate what it allows; 0 for the builder's own.
    virtual void ConfigDialogAttributes(Tag annotation);
    virtual void UpdateDialogAttributes() { ConfigDialogAttributes(GetPreProcessInstance()); }

    // Shows one field of it; base: in the controls of GetFields that have this type.
    virtual void UpdateDialogAttributeOfType(Tag annotation, SMSP_ATT_data_s* record, PMI_PMIATTR__value_type_t type);

    // Whether those controls are drawn again although their text stays.
    virtual bool ForcesUpdates() const { return false; }

    // Each leaves a control of another class alone.
    void UpdateDialogStringAttribute(UICOMP* block, const UString& text, bool force = false) const;
    void ForceUpdateDialogStringAttribute(UICOMP* block, const UString& text) const;
    void UpdateDialogMultiStrAttribute(UICOMP* block, const TEXT_lines_s& lines) const;
    void UpdateDialogDoubleAttribute(UICOMP* block, double value) const;

    // Offers texts; only an empty field takes one of them. A length of 0 leaves the field's limit as it is.
    void UpdateDialogComboStrAttribute(UICOMP* block, const std::vector<UString>& options, int maxLength) const;

    // Offers texts and shows that of the field's index; without one, that of the position, which counts from 1.
    void UpdateDialogEnumAttribute(
        UICOMP* block, const std::vector<UString>& options, int defaultPosition, bool force = false) const;

    // From the dialog to the attribute

    // Writes what the builder holds for one field; answers the annotation, 0 while there is none.
    Tag UpdateAttrValueOfType(PMI_PMIATTR__value_type_t type);

    // The annotation that the dialog works on.
    virtual Tag GetPreProcessInstance() const { return GetAnnotationObject(); }

    // Steps that a dialog may extend

    virtual void AddAttributeValueDialogs();
    virtual void PreProcessComponent(UICOMP* child);

    Tag CreatePreviewObject(const Annot::GlueBuilderData& data) override;
    bool AskInferredAssociatedObject(Tag object, Tag& inferred) override;
    void CascadeUpdateFromOrigin() override;

    // None without a builder.
    PMI::PmiAttributeBuilder* GetAttributeBuilder() const { return OM::Cast<PMI::PmiAttributeBuilder>(ask_builder()); }

    OM_CHILD(UICOMP_group, m_trackingPointGroup);
    OM_CHILD(UICompCoordinateNoteTrackPoint, m_trackingPoint);
    OM_CHILD(UICOMP_group, m_originGroup);
    OM_CHILD(UICOMP_group, m_leaderGroup);
    OM_CHILD(AnnotUI::UICompOrigin, m_origin);
    OM_CHILD(AnnotUI::UICompLeader, m_leader);
    OM_CHILD(UICOMP_group, m_trackingCsysGroup);
    OM_CHILD(UICOMP_coord_system, m_trackingCsys);
    OM_CHILD(UICOMP_group, m_punchDirGroup);
    OM_CHILD(UICOMP_vector, m_punchDirection);
    OM_CHILD(UICOMP_group, m_pinDirGroup);
    OM_CHILD(UICOMP_vector, m_pinDirection);
    OM_CHILD(UICOMP_group, m_normalDirGroup);
    OM_CHILD(UICOMP_vector, m_normalDirection);
    OM_CHILD(UICOMP_group, m_hotSpotGroup);
    OM_CHILD(UICOMP_point, m_hotSpot);
    OM_CHILD(UICOMP_group, m_associatedObjectsGroup);
    OM_CHILD(AnnotUI::UICompAssociatedObjects, m_associatedObjects);
    OM_CHILD(UICOMP_group, m_attributeGroup);
    OM_CHILD(UICOMP_group, m_inheritGroup);
    OM_CHILD(UICOMP_selection, m_inherit);
    OM_CHILD(UICOMP_group, m_settingGroup);
    OM_CHILD(AnnotUI::UICompStyle, m_style);
    OM_CHILDREN(UICompPmiAttributeValue, m_values);

private:
    friend class UICompPmiAttributeValue;

    // Opened by its own name, this class has neither builder nor blocks.
    bool HasBlocks() const { return m_origin; }

    void ArrangeGroups();
    void ConfigureFields() const;
    void ConfigurePlacement();
    void PreProcessChildren();
    virtual void PostProcessComponent(UICOMP* child);
    void EnableSupportedFilter();

    void RestrictAssociatedObjects(const SMSP_ATT& attribute);
    void LockPlacement();
    void ShowField(UICOMP* control, const SMSP::AttributeField& field) const;
    void WriteChangedField();
    void AssociateInferredObject();

    bool HasOwnMenuItems(const GIT_popup_event_s& event) const;
    DYN_POP_item_s AddBusinessModifierPopupItem();
    DYN_POP_item_s AddUrlPopupItem();
    void CreateBusinessModifierDialog(const UString& modifierName);

    OM_REFERENCE(UICOMP, m_keystrokeObservedItem);
    OM_MEMBER(UString, m_dfaFileName);
    OM_CHILD(AnnotUI::KeystrokeObserver, m_keystrokeObserver);
    OM_MEMBER(bool, m_postProcessFlag) = false;
    OM_MEMBER(bool, m_editObjectFlag) = false;
    OM_MEMBER(bool, m_isEnumFieldFlag) = false;
    OM_MEMBER(bool, m_inSetDataFromCustomerDefault) = false;
};

// Makes the dialog for an annotation, or for a new attribute of the named class.
template <class Dialog> struct AttributeDialogFactory {
    static Dialog* Create(OM::MethodicObject* annotation, const UString& dfaFileName, bool flag)
    {
        auto* dialog = OM::NewObject<Dialog>();
        dialog->InitCreate(annotation, dfaFileName, flag);
        return dialog;
    }
};

using UICompPmiAttributeFactory = AttributeDialogFactory<UICompPmiAttribute>;

// Static beside a dialog: "User Defined" opens it for a system class and for the classes that extend that.
//
//     const AttributeDialogRegistrant s_registrant(kz_general_note_attribute, UICompGeneralNoteFactory::Create);
class AttributeDialogRegistrant {
public:
    using Factory = std::function<UICompPmiAttribute*(OM::MethodicObject*, const UString&, bool)>;

    AttributeDialogRegistrant(const char* systemClass, Factory factory);
    AttributeDialogRegistrant(const AttributeDialogRegistrant&) = delete;
    AttributeDialogRegistrant& operator=(const AttributeDialogRegistrant&) = delete;
    ~AttributeDialogRegistrant();

    // Empty when no dialog has registered for the class.
    static Factory Find(const UString& systemClass);

private:
    UString m_systemClass;
};

}
