/*
 * Opens and closes an annotation dialog and finds its blocks. init() sets the options for creating
 * or editing, and dialog_post_constructor() then links the blocks, obtains the live annotation and
 * starts the blocks, in that order, because later steps ask for the annotation. set_in_use() takes
 * the selection scope and the conversion callbacks on opening and gives them back on closing.
 * Blocks are looked up by class on each request and may be missing, which is why the results are
 * tested before use.
 */
#include "annotation/core/AnnotUI_UICompGlue.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPlane.h"
#include "annotation/text/AnnotUI_UICompTextWithEditControls.h"
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "host/annotation/core/annotation_object.h"
#include "host/annotation/core/associated_objects_builder.h"
#include "host/annotation/core/class_conversion.h"
#include "host/annotation/leader/leader_builder.h"
#include "host/controls/group.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/dialog/preview_block.h"
#include "host/display/highlighting.h"
#include "host/pmi/editing_services.h"
#include "host/system/errors.h"
#include "host/system/host_callbacks.h"
#include "host/system/reset.h"
#include "host/system/trace.h"

namespace Quor::AnnotUI {

namespace {

constexpr const char* traceFlag = "AnnotUI Glue";

// The object that is about to become one of another class; conversions are announced one at a time.
System::SessionState<const OM::Object*> s_objectInConversion;

void RememberObjectBeforeConversion(OM::Object* object, void*)
{
    if (object)
        *s_objectInConversion = object;
}

// Only an object other than the remembered one counts as a replacement; if the same object comes
// back, the edited object is still valid. The memory is cleared in both cases, so that it cannot
// match in a later conversion.
void ReactToConversion(OM::Object* object, void* glue)
{
    if (object && glue && object != *s_objectInConversion)
        static_cast<UICompGlue*>(glue)->ask_framework()->SetEditedObjectReplaced(true);
    *s_objectInConversion = nullptr;
}

// With the group around it, which would stand empty.
void HideBlock(UICOMP* block) { (block->GetParentGroup() ? block->GetParentGroup() : block)->set_visibility(false); }

}

// Set-up

void UICompGlue::init(OM::MethodicObject* object)
{
    Base::init(object);
    ConfigureUIFW(this, OM::Cast<ANNOT_annotation>(object));
    UIFW_ask_uifw()->SetMode(UIFW::annotationMode);

    if (UIFW_options* options = ask_ui_options()) {  // Not for what a factory makes outside a dialog
        options->Set(UIFW_options::annotationDialog, true);
        // A given object means that the dialog edits, and only then may a double click move on to
        // another annotation.
        if (object)
            RegisterDoubleClickEditMethod();
        else
            options->Set(UIFW_options::createsObject, true);
    }
    if (UIFW_preview_block* preview = ask_preview_block())
        preview->SetDynamicPreviewAllowed(true);
}

void UICompGlue::RegisterDoubleClickEditMethod()
{
    SEL::FilterList objects;
    PMIUI::GetEditEditFilter(objects);
    ask_ui_options()->SetEditObjectList({ objects, PMIUI::LaunchEditAnnotationCommand, PMIUI::EditEditFilterCB });
}

void UICompGlue::set_default_configuration()
{
    m_epicEditModeButton->set_visibility(false);

    // The index tells dialogs of the same type apart: arrow and extension lines have 1 and 2 each,
    // so with the agile dialog five refreshes run.
    constexpr std::pair<UICompStyle::OnScreenControlType, int> onScreenControls[] = {
        { UICompStyle::AgileSceneDialog, 0 },
        { UICompStyle::ArrowLine, 1 },
        { UICompStyle::ArrowLine, 2 },
        { UICompStyle::ExtensionLine, 1 },
        { UICompStyle::ExtensionLine, 2 },
    };
    for (const auto& [type, index] : onScreenControls)
        RefreshStyleSceneDialogComponents(type, index);
}

void UICompGlue::set_data_from_customer_default(PART_units units)
{
    for (UICOMP* block :
        std::initializer_list<UICOMP*> { GetOrigin(), GetLeader(), GetStyle(), GetAssociatedObjects() })
        if (block)
            block->set_data_from_customer_default(units);
}

void UICompGlue::dialog_post_constructor(DLG_cb_data_s*)
{
    // The tokens are registered before the first Trace, which asks for the flag of this class.
    for (const char* token : { traceFlag, "AnnotUI Preview" })
        RDEBUG_register_token(token);
    Trace({ "==================", "  Dialog Entered", "==================" });

    LinkBlocks();
    // When editing, the live annotation is the user's own object; when creating, it is a preview,
    // or NULL_TAG while none can be made.
    if (IsInEditMode())
        SetAnnotationObject(OM_ask_object_tag(ask_component()));
    else
        CreateFirstPreview();
    // Comes after the annotation is set, since StartBlocks lets the plane block choose its method
    // only if there is one.
    StartBlocks();
    ManageChildSensitivities();
    if (IsRetainedAndLocked())
        ask_framework()->message(
            "Disassociated leader or origin data must be corrected before full modifications are permitted.");
    ConfigureAssociatedObjects();
    ConfigureLeader();
    StartOnScreenControls();
    // The text block gets the annotation separately because it lies inside another block, not
    // directly under the dialog.
    if (UICompTextWithSymbols* text = GetTextWithSymbols())
        text->SetAnnotationObject(GetAnnotationObject());
    UpdatePlanePreview();
}

// Ties origin and leader block to each other and to the dialog.
void UICompGlue::LinkBlocks()
{
    UICompLeader* leader = GetLeader();
    UICompOrigin* origin = GetOrigin();
    if (origin) {
        origin->SetUICompLeader(leader);
        // One pick places and applies only if the options ask for it and the dialog creates. With
        // commitOnPlacement set in an edit dialog the result is still false, so moving an existing
        // annotation does not apply at once.
        m_isReallyAutoCommit = ask_ui_options()->Is(UIFW_options::commitOnPlacement) && !IsInEditMode();
        ask_command()->SetPlacementStep(origin->GetOriginSelection());
        origin->GetOriginSelection()->SetAutoCommit(m_isReallyAutoCommit);
        origin->SetNotifyOnOriginChange(OriginChangedCb, this, true);
        // Press and drag needs a leader block and a dialog that creates.
        origin->AllowPressDrag(!IsInEditMode() && leader);
    }
    if (leader)
        leader->SetUICompOrigin(origin);
}

// The pointer arrives as void*, so it must have been passed as a UICompGlue*. The class has
// several bases, and the cast back would not adjust a pointer to one of them.
void UICompGlue::OriginChangedCb(const Math::Point3& point, void* dialog)
{
    auto* glue = static_cast<UICompGlue*>(dialog);
    glue->OriginChanged(point);
    UICompLeader* leader = glue->GetLeader();
    // The origin needs no test here, because LinkBlocks registers this callback only on an
    // existing origin block. While the origin tool is open, the leader block is left alone.
    if (leader && !glue->GetOrigin()->GetOriginSelection()->IsInOriginTool())
        leader->ManageNewItemAvailability();
}

void UICompGlue::OriginChanged(const Math::Point3&) {}

void UICompGlue::CreateFirstPreview()
{
    // The plane block deals with the last user-defined plane before the preview is made, not after
    // it.
    if (UICompOrigin* origin = GetOrigin())
        origin->GetPlaneComponent()->ManageLastUserDefinedOnInit();
    Tag annotation = NULL_TAG;
    if (CanCreatePreviewObject()) {
        // A second preview would overwrite the tag of the first one, and nobody would delete that.
        ERROR_check(GetAnnotationObject() == NULL_TAG, "this->GetAnnotationObject() == NULL_TAG");
        annotation = CreatePreviewObjectProtected();
    }
    // Also called with NULL_TAG, so that the blocks learn that there is no preview yet.
    SetAnnotationObject(annotation);
}

void UICompGlue::StartBlocks()
{
    UICompOrigin* origin = GetOrigin();
    if (origin && GetAnnotationObject())
        origin->GetPlaneComponent()->ManagePlaneMethod();
    // The leader is started before the origin, and press and drag is configured once both have
    // run.
    if (UICompLeader* leader = GetLeader())
        leader->CommandPostConstructor();
    if (origin)
        origin->CommandPostConstructor();
    ConfigurePressDrag();
}

void UICompGlue::StartOnScreenControls()
{
    UICompStyle* style = GetStyle();
    if (style)
        style->SetCreateMode(!IsInEditMode());
    // A dialog that creates starts outside edit-wrench mode, but the toggle is touched only if
    // some block has registered a button.
    if (IsInEditMode())
        UpdateOnScreenControls();
    else if (!m_editWrenchButtons.IsEmpty())
        SetEpicEditModeToggleValue(false);
    if (style && GetForeshorteningSymbol())
        style->SetHandleVisibilityChangeFn(UICompForeshorteningSymbol::HandleVisibilityChangeFn);
}

void UICompGlue::ConfigureAssociatedObjects()
{
    UICompAssociatedObjects* associatedObjects = GetAssociatedObjects();
    if (!associatedObjects || !associatedObjects->IsActive())
        return;
    const auto* builder = OM::Cast<Annot::AssociatedObjectsBuilder>(associatedObjects->ask_component());
    if (builder && !builder->GetInUse())
        HideBlock(associatedObjects);
    // Remembers that objects were still required when a creating dialog opened.
    // CanAutoCommitHWOnPlacement then answers false, so that a placement does not apply the dialog
    // of its own accord.
    if (!IsInEditMode() && step_status(associatedObjects->GetObjects()) == UIFW_STEP_required)
        m_assocObjectsInitiallyRequired = true;
}

void UICompGlue::ConfigureLeader()
{
    UICompLeader* leader = GetLeader();
    const auto* builder = leader ? OM::Cast<Annot::LeaderBuilder>(leader->ask_component()) : nullptr;
    if (builder && !builder->GetVisible())
        HideBlock(leader);
}

// Push and pop of the selection scope have to balance, so each call with true needs one with false
// after it.
void UICompGlue::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    m_pmiContextSelectionScopePushed = inUse;
    if (inUse) {
        UI_PMI_push_context_selection_scope();
        // Only a dialog with an existing object listens to conversions.
        if (ask_component())
            ListenToConversions();
        return;
    }
    UI_PMI_pop_context_selection_scope();
    // The callback after a conversion holds a pointer to this dialog; if it stayed registered, it
    // would be called for a dialog that is gone.
    CALLBACK_remove_function(m_preClassConversionCbId);
    CALLBACK_remove_function(m_postClassConversionCbId);
    DSS_HILT_unhighlight_object(GetAnnotationObject());
    if (UIFW* framework = ask_framework())
        framework->SetView(this, NULL_TAG);
}

void UICompGlue::ListenToConversions()
{
    // The first callback needs no dialog, as it only writes the session state; the second gets
    // this one to reach its framework.
    m_preClassConversionCbId =
        Annot::ClassConversionCb::AddPreClassConversionCb(RememberObjectBeforeConversion, nullptr);
    m_postClassConversionCbId = Annot::ClassConversionCb::AddPostClassConversionCb(ReactToConversion, this);
}

// Blocks

UICOMP* UICompGlue::FindComponentOfClass(const UICOMP* parentComponent, int classId)
{
    if (!ERROR_check(parentComponent != nullptr, "parentComponent != nullptr"))
        return nullptr;
    // Only direct children are looked at, and if several match, the first in child order wins.
    for (UICOMP* child : parentComponent->ask_children())
        if (child->IsOfClass(classId))
            return child;
    return nullptr;
}

UICompOrigin* UICompGlue::GetOrigin() const { return FindComponent<UICompOrigin>(this); }
UICompLeader* UICompGlue::GetLeader() const { return FindComponent<UICompLeader>(this); }
UICompStyle* UICompGlue::GetStyle() const { return FindComponent<UICompStyle>(this); }

UICompForeshorteningSymbol* UICompGlue::GetForeshorteningSymbol() const
{
    return FindComponent<UICompForeshorteningSymbol>(this);
}

UICompAssociatedObjects* UICompGlue::GetAssociatedObjects() const
{
    return FindComponent<UICompAssociatedObjects>(this);
}

UICompTextWithSymbols* UICompGlue::GetTextWithSymbols() const
{
    // Two steps are needed because the search does not go below direct children.
    const auto* editControls = FindComponent<UICompTextWithEditControls>(this);
    return editControls ? FindComponent<UICompTextWithSymbols>(editControls) : nullptr;
}

bool UICompGlue::HasChanged(UICOMP* child) const
{
    if (!child || !child->HasChanged())
        return false;
    // A positive answer has an effect: the event of the child is recorded with the framework, so
    // don't call this just to look.
    ask_framework()->RecordEvent(child, child->ask_event());
    return true;
}

void UICompGlue::Trace(std::initializer_list<const char*> lines)
{
    if (!RDEBUG_ask_flag(traceFlag))
        return;
    LISTUI_manage();
    for (const char* line : lines)
        listUIprintf("%s\n", line);
}

void UICompGlue::TraceUpdate(const char* source, const char* change)
{
    // Trace tests the flag too; asking here first saves formatting the line when tracing is off.
    if (RDEBUG_ask_flag(traceFlag))
        Trace({ STR_format("  UPDATE from %s (%s)", source, change).c_str() });
}

}
