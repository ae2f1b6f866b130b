/*
 * Runs the common course of the attribute dialogs, while derived classes supply the builder, the
 * fields and the grouping through hooks. init starts the builder, creates the dialogs of its
 * values, builds the tree of controls and then shows the data of an existing annotation.
 * Configuration arranges and titles the groups, after which the customer defaults are filled in.
 * Later, update and OnKeystroke carry the user's changes on, CreatePreviewObject marks the
 * attribute as a preview and on_apply takes that mark off. A map from system class to factory lets
 * a dialog be found for an annotation class.
 */
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

#include <map>

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/builder_start.h"
#include "common/guarded_steps.h"
#include "host/annotation/core/style_builder.h"
#include "host/annotation/symbol/custom_symbol_object.h"
#include "host/blocks/placement/helplines.h"
#include "host/blocks/text/keystroke_observer.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/attributes.h"
#include "host/part/model_update.h"
#include "host/pmi/editing_services.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"
#include "pmi/attribute/PMIUI_AttributeControls.h"
#include "pmi/attribute/PMIUI_UICompCoordinateNoteTrackPoint.h"
#include "pmi/attribute/PMIUI_UICompPmiAttributeValue.h"

namespace Quor::PMIUI {

using namespace UI::FW;

namespace {

constexpr int longestLine = 65535;

// Lets the model update run while it lives.
class UpdateThaw {
public:
    UpdateThaw()
    {
        if (m_wasFrozen)
            PN_unfreeze_update();
    }
    UpdateThaw(const UpdateThaw&) = delete;
    UpdateThaw& operator=(const UpdateThaw&) = delete;
    ~UpdateThaw()
    {
        // Frozen again only if it was frozen at the start and nothing has done so in between, so
        // the freeze is not applied twice.
        if (m_wasFrozen && !PN_is_update_frozen())
            PN_freeze_update();
    }

private:
    // Initialised before the constructor body runs, so it holds the state from before the thaw.
    const bool m_wasFrozen = PN_is_update_frozen();
};

bool IsDrawnAsSymbol(SMSP_ATT_code_t code)
{
    // The first test relies on the order of the codes: whatever lies between the two named ones
    // counts as a symbol. The locator designator is outside that range and is named separately.
    return (code >= SMSP_ATT_CODE_part_identification && code <= SMSP_ATT_CODE_surface_finish)
        || code == SMSP_ATT_CODE_locator_designator;
}

bool IsMarking(PMI_type_t type)
{
    // AskInferredAssociatedObject accepts these types without looking for an owner.
    return type == PMI_TYPE_proprietary_information || type == PMI_TYPE_government_security
        || type == PMI_TYPE_export_control;
}

// Else what the user enters would be lost without a word.
void RequireProperty(const UICOMP& dialog, UICOMP& control)
{
    constexpr int controlIsUseless = Error::Code<3330090, "A control of the dialog would lose its input.">;
    // A control without a "Value" property has nothing to lose and passes. One that has it must be
    // tied to a property of the builder.
    if (control.ask_property("Value") && !*control.ask_builder_property())
        ERROR_raise(controlIsUseless,
            STR_format("The builder of %s lacks the property of %s", OM_ask_class_name(dialog.GetClassId()),
                AskPlace(control).c_str()));
}

std::map<UString, AttributeDialogRegistrant::Factory>& AskFactories()
{
    // Created at the first call, so registrants in other source files can use it whatever the
    // order in which their static objects are set up.
    static std::map<UString, AttributeDialogRegistrant::Factory> factories;
    return factories;
}

}

AttributeDialogRegistrant::AttributeDialogRegistrant(const char* systemClass, Factory factory)
    : m_systemClass(systemClass)
{
    // A second registration for the same class replaces the factory of the first.
    AskFactories()[m_systemClass] = std::move(factory);
}

// The entry goes with its registrant, so Find does not return a factory that is no longer
// registered.
AttributeDialogRegistrant::~AttributeDialogRegistrant() { AskFactories().erase(m_systemClass); }

AttributeDialogRegistrant::Factory AttributeDialogRegistrant::Find(const UString& systemClass)
{
    const auto found = AskFactories().find(systemClass);
    // An unknown class gives an empty factory, which the caller has to test before calling it.
    return found == AskFactories().end() ? Factory() : found->second;
}

// Start

void UICompPmiAttribute::InitCreate(OM::MethodicObject* annotation, const UString& dfaFileName, bool)
{
    // Stored before init, which passes the name on to the builder and may already need it for the
    // memory token.
    m_dfaFileName = dfaFileName;
    init(annotation);
    post_init();
}

void UICompPmiAttribute::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    // Must exist before StartAttribute, which leads to PreProcessComponent, where it is attached
    // to the controls.
    m_keystrokeObserver = OM::NewObject<AnnotUI::KeystrokeObserver>();
    if (const std::optional<Kind> kind = GetKind())
        StartAttribute(kind->startBuilder, annotation);
}

void UICompPmiAttribute::StartAttribute(BuilderStart* startBuilder, OM::MethodicObject* annotation)
{
    // The order matters: the value dialogs are made from the builder and have to exist before the
    // tree is created, and only then are there children to prepare. A null annotation stands for a
    // new note.
    SetBuilder(startBuilder(OM_ask_object_tag(annotation)));
    PreCreateTreeProcess();
    create_tree(ask_builder(), annotation != nullptr);
    InitSubComponets(annotation);
}

void UICompPmiAttribute::PreCreateTreeProcess()
{
    if (!GetAttributeBuilder())
        return;
    // Covers both the file name and the values, and freezes the update again when the scope is
    // left, by an error too.
    const UpdateThaw thaw;
    RaiseWithPlace([this] {
        // Handed over before the values are asked for, so the builder knows the file by then.
        if (!GetDfaFileName().empty())
            Journalled<JA::PmiAttributeBuilder>().SetDfaFileName(GetAttributeBuilder(), GetDfaFileName());
        AddAttributeValueDialogs();
    });
}

void UICompPmiAttribute::AddAttributeValueDialogs()
{
    PMI::PmiAttributeBuilder* builder = GetAttributeBuilder();
    if (!builder)
        return;
    // Starting from zero keeps a repeated call from adding the same dialogs twice.
    m_values.SetCount(0);
    for (int i = 0; i < builder->GetNumValues(); i++) {
        SMSP_VAL& value = *Journalled<JA::PmiAttributeBuilder>().GetValue(builder, i);
        // A value may get no dialog, so the index of a dialog can differ from that of its value:
        // if value 1 of 0, 1 and 2 gets none, the dialog of value 2 stands at index 1.
        if (UICompPmiAttributeValue* dialog = CreateValueDialog(value, IsInEditMode()))
            m_values.Append(dialog);
    }
}

void UICompPmiAttribute::InitSubComponets(OM::MethodicObject* annotation)
{
    m_postProcessFlag = false;
    PreProcessChildren();
    // Without an attribute to read, as for a new note, the controls keep what they have.
    if (const SMSP_ATT* attribute = AskAttributeOf(OM_ask_object_tag(annotation))) {
        SetEditObjectFlag(attribute->AskEditObject());
        ConfigDialogAttributes(annotation->GetTag());
    }
}

void UICompPmiAttribute::PreProcessChildren()
{
    for (UICOMP* child : ask_children())
        PreProcessComponent(child);
}

void UICompPmiAttribute::PreProcessComponent(UICOMP* child)
{
    ObserveKeys(child, m_keystrokeObserver.Get());
    if (auto* line = OM::Cast<UICOMP_string>(child))
        line->set_max_text_length(longestLine);
    else if (auto* value = OM::Cast<UICompPmiAttributeValue>(child))
        value->InitSubComponets(nullptr);
}

void UICompPmiAttribute::SetEditObjectFlag(bool on)
{
    // The flag is held both here and in the builder, so change it through this method to keep them
    // equal.
    m_editObjectFlag = on;
    if (GetAttributeBuilder())
        GetAttributeBuilder()->editObjectFlag = on;
}

UICompPmiAttributeValue* UICompPmiAttribute::GetValues(int index) const { return m_values.GetNth(index); }

std::vector<UICompPmiAttributeValue*> UICompPmiAttribute::GetValuesRange() const
{
    std::vector<UICompPmiAttributeValue*> dialogs = m_values.GetRange();
    // Empty slots are dropped, so callers can use each pointer without a test.
    std::erase(dialogs, nullptr);
    return dialogs;
}

void UICompPmiAttribute::SetValues(int index, UICompPmiAttributeValue* dialog) { m_values.SetNth(index, dialog); }

void UICompPmiAttribute::SetKeystrokeObserver(AnnotUI::KeystrokeObserver* observer) { m_keystrokeObserver = observer; }

// What the user entered for one class of attributes is nothing to start another one with.
const char* UICompPmiAttribute::ask_memory_token()
{
    const char* token = Base::ask_memory_token();
    // The file name is added to keep the memories apart: token "Note" with file "Weld" gives "Note
    // Weld". Interning keeps the text alive after the formatted string is gone.
    return GetDfaFileName().empty() ? token : STR_intern(STR_format("%s %s", token, GetDfaFileName().utf8_str()));
}

// Configuration

void UICompPmiAttribute::set_default_configuration()
{
    if (!HasBlocks())
        return;
    Base::set_default_configuration();
    // The common groups come first, because derived dialogs show some of the hidden ones again
    // after this method returns.
    ArrangeGroups();
    ConfigurePlacement();
    m_inherit->set_visibility(false);
    m_trackingPoint->set_scope(SEL_scope_work_part_only);
    m_hotSpot->set_scope(SEL_scope_work_part_only);
    SetEnumProperty(m_associatedObjects, "StepStatus", UIFW_STEP_optional);

    const std::optional<Kind> kind = GetKind();
    // A dialog without a kind gets the common arrangement only, with no fields or titles from
    // here.
    if (!kind)
        return;
    set_title(kind->title);
    SetSettingsTitle(kind->settingsTitle);
    ConfigureFields();
    AddAttributeGroupItems(GetAttributeGroupItems());
    if (kind->association == Kind::needsObjects)
        RequireAssociatedObjects();
}

void UICompPmiAttribute::ArrangeGroups()
{
    const struct {
        UICOMP_group* group;
        UICOMP* block;
        const char* title;
        bool isExpanded;
    } shownGroups[] {
        { m_originGroup, m_origin, "##39Origin", true },
        { m_leaderGroup, m_leader, "Leader", false },
        { m_associatedObjectsGroup, m_associatedObjects, "Associated Objects", true },
        { m_settingGroup, m_style, "Settings", false },
    };
    for (const auto& [group, block, title, isExpanded] : shownGroups) {
        group->set_members({ block });
        group->set_title(title);
        group->set_group_expanded_state(isExpanded);
    }
    m_attributeGroup->set_title("Attributes");

    const std::pair<UICOMP_group*, UICOMP*> hiddenGroups[] {
        { m_trackingPointGroup, m_trackingPoint },
        { m_trackingCsysGroup, m_trackingCsys },
        { m_punchDirGroup, m_punchDirection },
        { m_pinDirGroup, m_pinDirection },
        { m_normalDirGroup, m_normalDirection },
        { m_hotSpotGroup, m_hotSpot },
        { m_inheritGroup, m_inherit },
    };
    // These blocks are placed in their groups even though most dialogs do not show them, so a
    // derived dialog only has to make the group visible.
    for (const auto& [group, block] : hiddenGroups) {
        group->set_members({ block });
        group->set_visibility(false);
    }
}

void UICompPmiAttribute::ConfigurePlacement()
{
    SetLogicalProperty(m_origin, "HasAnchor", false);
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredInModel);
    // The helplines switched on must be among those offered, hence the common bits of both masks:
    // 0110 and 0011 would give 0010.
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual & DraftingUI::Helpline::offeredInModel);
    SetLogicalProperty(m_leader, "TerminateToScreenPosition", false);
    SetBitsProperty(m_leader, "AvailableLeaderTypes", AnnotUI::plainLeaders | AnnotUI::allAroundLeaders);
}

void UICompPmiAttribute::ConfigureFields() const
{
    for (const Field& field : GetFields()) {
        // A label shows text only and has no builder property to check.
        if (const bool isLabel = field.type == PMI_PMIATTR_none; !isLabel)
            RequireProperty(*this, *field.control);
        if (field.title)
            field.control->set_title(field.title);
        // Zero means that the field sets no limit of its own.
        if (field.maxTextLength)
            SetIntProperty(field.control, "MaxTextLength", field.maxTextLength);
        if (field.role == Field::list || field.role == Field::leadingList)
            SetEnumProperty(field.control, "PresentationStyle", UICOMP_string::withDropDownList);
    }
}

std::vector<UICOMP*> UICompPmiAttribute::GetAttributeGroupItems() const
{
    // By default all fields go into the group, in the order of GetFields. A dialog that keeps some
    // of them in other groups overrides this.
    std::vector<UICOMP*> controls;
    for (const Field& field : GetFields())
        controls.push_back(field.control);
    return controls;
}

void UICompPmiAttribute::AddAttributeGroupItems(std::vector<UICOMP*> blocks) const
{
    // The value dialogs follow the fields. The list is taken by value, so adding to it does not
    // touch the caller's.
    std::ranges::copy(GetValuesRange(), std::back_inserter(blocks));
    m_attributeGroup->set_members(blocks);
}

void UICompPmiAttribute::RequireAssociatedObjects()
{
    SetEnumProperty(m_associatedObjects, "StepStatus", UIFW_STEP_required);
}

void UICompPmiAttribute::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    // Raised only while the controls are filled below, so that code reached from there can tell
    // defaults from the user's input.
    const FlagSetWhile takingDefaults(m_inSetDataFromCustomerDefault);
    RaiseWithPlace([this] {
        PreProcessChildren();
        // The null tag says that there is no annotation to read from.
        ConfigDialogAttributes(NULL_TAG);
    });
}

void UICompPmiAttribute::dialog_post_constructor(DLG_cb_data_s* data)
{
    if (!HasBlocks())
        return;
    Base::dialog_post_constructor(data);
    // Runs after the base call, when the dialog has been constructed.
    for (UICOMP* child : ask_children())
        PostProcessComponent(child);
    ManageConfigurationForVisualEffects();
    EnableSupportedFilter();
}

void UICompPmiAttribute::PostProcessComponent(UICOMP* child)
{
    if (auto* lines = OM::Cast<UICOMP_multiline_string>(child))
        lines->SetCursorPosition(0);
    m_postProcessFlag = true;
}

void UICompPmiAttribute::GetSupportedFilter(SEL::FilterList& filters)
{
    // A derived dialog that accepts fewer kinds of objects overrides the method without calling
    // this one.
    for (const char* name : { "Orvo_FE_FACET_FACE", "Orvo_FE_FACET_EDGE", "Orvo_FE_FACET_SOLID_BODY" })
        filters.AddFilter(name);
}

void UICompPmiAttribute::EnableSupportedFilter()
{
    SEL::FilterList filters;
    GetSupportedFilter(filters);
    SEL::FilterManager::EnableInFilter(filters, m_associatedObjects->GetObjects()->ask_filter());
}

// Preview

Tag UICompPmiAttribute::CreatePreviewObject(const Annot::GlueBuilderData& data)
{
    if (!GetAttributeBuilder())
        return NULL_TAG;
    const Tag preview = Base::CreatePreviewObject(data);
    if (SMSP_ATT* attribute = AskAttributeOf(preview)) {
        // Marks the attribute as provisional until on_apply succeeds.
        attribute->isPreview = true;
        // Only attributes drawn as symbols need a defining symbol, so the others are spared the
        // search and its warning.
        if (const SMSP_ATT_data_s record = attribute->AskData(); IsDrawnAsSymbol(record.code))
            ValidateMasterSymbol(record.definingSymbol);
    }
    ConfigDialogAttributes(preview);
    return preview;
}

void UICompPmiAttribute::ValidateMasterSymbol(const UString& definingSymbol)
{
    // No symbol has been named, so there is none to miss.
    if (definingSymbol.empty())
        return;
    std::string symbol, library;
    Annot::CustomSymbolUtil::AskSymAndLibOfCompoundString(definingSymbol.to_locale(), symbol, library);
    // The compound text names both symbol and library, and the symbol has to exist in that very
    // library. If it does not, the user is warned, but the preview goes on.
    if (Annot::CustomSymbolUtil::AskSymbolExistsInLibrary(symbol, library))
        return;
    constexpr int warningBox = 2;
    const UString text = UString::format(nat110("The defining symbol for %s cannot be found.\n"
                                                "A symbol containing only the text attributes will be created.\n"),
        UStringFormatter().Add(ask_title()));
    MT_user_controlled_message("PMIAttribute_NoMasterSymbolWarning", warningBox, ask_title(), text, false, "&OK");
}

// Reactions

OM::UpdateResult UICompPmiAttribute::update()
{
    // The changed field is written first, so the reactions below and in the base work with the new
    // value.
    WriteChangedField();
    // Only placing the note on an object says what it belongs to. Other changes of the origin do
    // not.
    if (m_origin->HasChanged() && m_origin->GetUpdateReason() == AnnotUI::UICompOrigin::OBJECT_PLACED)
        AssociateInferredObject();
    if (m_style->HasChanged())
        ManageConfigurationForVisualEffects();
    return Base::update();
}

void UICompPmiAttribute::AssociateInferredObject()
{
    // Objects that are already associated take precedence, so a later move does not add another
    // one.
    if (!GetAnnotation() || GetAnnotation()->GetNumAssociatedObjects() > 0)
        return;
    Tag inferred = NULL_TAG;
    AskInferredAssociatedObject(NULL_TAG, inferred);
    m_associatedObjects->AddObject(inferred);
}

bool UICompPmiAttribute::AskInferredAssociatedObject(Tag object, Tag& inferred)
{
    inferred = object;
    const SMSP_ATT* attribute = AskAttributeOf(GetAnnotationObject());
    // With no attribute, or with a marking, the object is accepted as it is, even if it is null.
    // For other types the attribute names the owner, and the result is false if there is none.
    if (!attribute || IsMarking(attribute->GetType()))
        return true;
    inferred = attribute->AskOwnerFor(object);
    return inferred != NULL_TAG;
}

void UICompPmiAttribute::CascadeUpdateFromOrigin()
{
    // The display style is checked against the preview before the base passes the new origin on.
    if (const auto* style = OM::Cast<Annot::StyleBuilder>(m_style->ask_component()))
        VisualEffect::CheckForInvalidLockPanZoom(style->GetDisplayStyle(), GetPreviewObject());
    Base::CascadeUpdateFromOrigin();
}

void UICompPmiAttribute::OnKeystroke(UICOMP* item)
{
    // Typed text takes the usual way of the base. Other controls, and text lines while
    // m_isEnumFieldFlag is set, have their key committed at once.
    if (OM::Cast<UICOMP_string>(item) && !m_isEnumFieldFlag)
        Base::OnKeystroke(item);
    else
        CommitKey(item, m_keystrokeObservedItem);
}

int UICompPmiAttribute::on_apply()
{
    // The values are applied before the note itself, and the first code other than zero ends the
    // apply, so the base does not run with a value that failed.
    for (UICompPmiAttributeValue* value : GetValuesRange())
        if (const int code = value->on_apply())
            return code;
    if (const int code = Base::on_apply())
        return code;
    const PMI::PmiAttributeBuilder* builder = GetAttributeBuilder();
    // Reached only when everything has been applied. After a failure the attribute is still marked
    // as a preview.
    if (SMSP_ATT* attribute = builder ? builder->AskAttribute() : nullptr)
        attribute->isPreview = false;
    return 0;
}

}
