/*
 * Adapts the shared surface finish dialog to drawings. The standard comes from the builder and not
 * from a visible field, and customer defaults hide the symbol types and texts that aren't offered.
 * A new symbol gets its type, tolerances and angle from the defaults, while one under edit keeps
 * its own. On a change, update first brings texts and layout into line with the standard and the
 * symbol type and then lets the base react. The hidden field m_standard remembers which standard
 * the texts belong to, so it must be set whenever texts come from elsewhere.
 */
#include "pmi/symbol/AnnotUI_UICompDraftingSurfaceFinish.h"

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "common/builder_start.h"
#include "common/inherit_selection.h"
#include "host/blocks/placement/helplines.h"
#include "host/dialog/command.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/surface_finishes.h"
#include "host/part/customer_defaults.h"
#include "host/part/parts.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;
using namespace SurfaceFinish;

namespace {

// The customer default that offers a text; none for a text that is always offered.
const char* AskDefaultOf(Standard standard, Text text)
{
    // The same text can mean different things in different standards, so the key is chosen by
    // meaning and not by the text itself.
    switch (AskMeaning(standard, text)) {
    case Meaning::roughness: return "Drafting_SFsymbol_Roughness";
    case Meaning::upperText: return "Drafting_SFsymbol_UpperText";
    case Meaning::lowerText: return "Drafting_SFsymbol_LowerText";
    case Meaning::productionProcess: return "Drafting_SFsymbol_ProductionProcess";
    case Meaning::cutoff: return "Drafting_SFsymbol_Cutoff";
    case Meaning::waviness: return "Drafting_SFsymbol_Waviness";
    case Meaning::laySymbol: return "Drafting_SFsymbol_LaySymbol";
    case Meaning::machining: return "Drafting_SFsymbol_Machining";
    case Meaning::tertiaryRoughness: return "Drafting_SFsymbol_TertiaryRoughness";
    // Depends on the group of the standard as well: null for jis, where the text is always
    // offered, and one key each for of2002 and the remaining groups.
    case Meaning::secondaryRoughness:
        return GroupOf(standard) == jis   ? nullptr
            : GroupOf(standard) == of2002 ? "Drafting_SFsymbol_Roughness2"
                                          : "Drafting_SFsymbol_SecondryRoughness";
    default: return nullptr;
    }
}

bool IsOffered(Removal removal)
{
    // Indexed by the enumerator, so the order must be that of Removal: the value 1 reads the
    // default for prohibited removal.
    constexpr const char* defaults[] { "Drafting_SFsymbol_Material_Removal_Basic",
        "Drafting_SFsymbol_Material_Removal_Prohibited", "Drafting_SFsymbol_Material_Removal_Required" };
    return PMAN_ask_int(defaults[removal]);
}

bool IsOffered(Form form)
{
    // Plain is always offered, any other form needs the modifier default, and all around needs
    // both. With the modifier off and all around on, only plain is left.
    return (form == plain || PMAN_ask_int("Drafting_SFsymbol_Modifier"))
        && (form != allAround || PMAN_ask_int("Drafting_SFsymbol_All_Around"));
}

}

JA::BaseSurfaceFinishBuilder& UICompDraftingSurfaceFinish::AskJournalledBuilder() const
{
    // The base sends inheriting, the angle and the inversion through this, so they reach the
    // drafting builder without overrides of their own.
    return Journalled<JA::DraftingSurfaceFinishBuilder>();
}

// Start

void UICompDraftingSurfaceFinish::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    SetBuilder(StartBuilder(&JA::DraftingSurfaceFinishCollection::CreateDraftingSurfaceFinishBuilder,
        OM_ask_object_tag(annotation),
        "JA_DRAFTING_SURFACE_FINISH_COLLECTION_create_drafting_surface_finish_builder failed"));
    create_tree(ask_builder(), annotation != nullptr);
    InitSubComponets(annotation);
}

void UICompDraftingSurfaceFinish::SetForeshorteningSymbol(UICompForeshorteningSymbol* block)
{
    m_foreshorteningSymbol = block;
}

void UICompDraftingSurfaceFinish::set_default_configuration()
{
    Base::set_default_configuration();
    SetSettingsTitle(System::L10N::Localize("AnnotUI_UICompDraftingSurfaceFinish", "SurfaceFinishSettingsTitle",
        "Surface Finish Settings", "Drafting:Insert->Annotation->Surface Finish Symbol->MB3->Settings"));
    m_associatedObjectsGroup->set_visibility(false);
    m_title->set_visibility(false);
    // Hidden but still in use: MatchTextsToStandard compares it with the builder's standard.
    m_standard->set_visibility(false);
    if (UIFW_options* options = ask_ui_options())
        options->Set(UIFW_options::commitOnPlacement, true);
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredOnDrawing);
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);
    // The base has just switched this on, so the call must come after the base's configuration.
    SetLogicalProperty(m_leader, "ProjectedLeaders", false);
}

void UICompDraftingSurfaceFinish::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    // A symbol under edit keeps its own type, tolerances and angle.
    if (IsInEditMode())
        return;
    CheckDefaultFinishTypeFromCustomerDefault();
    m_toleranceType->set_value(PMI::BaseSurfaceFinishBuilder::MapToleranceTypeToDialog(ANN_GBL_ask_tolerance_type()));
    m_tolerance->set_value(units == PART_inches ? ANN_GBL_ask_upper_english_tol() : ANN_GBL_ask_upper_metric_tol());
    m_lowerTolerance->set_value(
        units == PART_inches ? ANN_GBL_ask_lower_english_tol() : ANN_GBL_ask_lower_metric_tol());

    ANN_GBL_lettering_s lettering;
    ANN_GBL_ask_lettering_preferences(&lettering);
    m_angle->set_value(lettering.angle);
    // Reads the angle back from the field, so the field must be filled first.
    PassAngleToBuilder();
}

void UICompDraftingSurfaceFinish::CheckDefaultFinishTypeFromCustomerDefault()
{
    // The first offered type wins, in the order open, required, prohibited; the last is taken
    // without asking its default. With open switched off and required on, the dialog starts with
    // required.
    const SymbolType type = IsOffered(SurfaceFinish::open) ? SMSP_ATT_SURFACE_FINISH_OPEN
        : IsOffered(required)                              ? SMSP_ATT_SURFACE_FINISH_REQUIRED
                                                           : SMSP_ATT_SURFACE_FINISH_PROHIBITED;
    m_finish->set_value(AskOptionOfType(type));
    SetAttributesToBlankDependingOnFinish(GetFinishBuilder()->GetStandard(), type);
}

// By now the remembered texts are there.
void UICompDraftingSurfaceFinish::dialog_post_constructor(DLG_cb_data_s* data)
{
    // The texts of a symbol under edit belong to its own standard and must not be blanked. For a
    // new symbol, remembered texts go if they were entered for another standard. Both happen
    // before the base lays out the dialog and shows the first preview.
    if (IsInEditMode())
        m_standard->set_value(GetFinishBuilder()->GetStandard());
    else
        MatchTextsToStandard();
    Base::dialog_post_constructor(data);
}

// Layout

void UICompDraftingSurfaceFinish::LayoutDialogOfStandard(Standard standard, SymbolType type, bool isCurrentEskd)
{
    // The base decides first what the standard shows. In the other order it could bring back what
    // the customer defaults have hidden.
    Base::LayoutDialogOfStandard(standard, type, isCurrentEskd);
    LayoutDialogFromCustomerDefault(standard);
}

// Only hides.
void UICompDraftingSurfaceFinish::LayoutDialogFromCustomerDefault(Standard standard)
{
    // An option needs both its removal and its form to be offered. "Modifier, Material Removal
    // Required" disappears if either the default for required removal or the one for modifiers is
    // off.
    for (int option = 0; option < symbolTypeCount; option++)
        if (const SymbolType type = MapFinishType(option); !IsOffered(RemovalOf(type)) || !IsOffered(FormOf(type)))
            m_finish->set_enum_visibility(option, false);
    // A text without a key is left as the base has laid it out.
    for (const Text text : allTexts)
        if (const char* key = AskDefaultOf(standard, text); key && !PMAN_ask_int(key))
            GetTextField(text).set_visibility(false);
}

// Preview

Tag UICompDraftingSurfaceFinish::CreatePreviewObject(const Annot::GlueBuilderData& data)
{
    const Tag preview = Base::CreatePreviewObject(data);
    ShowErrorOnMissingSymbol(preview);
    return preview;
}

void UICompDraftingSurfaceFinish::ShowErrorOnMissingSymbol(Tag annotation)
{
    // A tag that gives no such symbol, such as that of a preview which failed, is passed over.
    if (const auto* symbol = OM::TagToTypedPointer<SMSP::DraftingCombinedInstance>(annotation))
        ValidateMasterSymbol(symbol->AskMasterSymbolName());
}

bool UICompDraftingSurfaceFinish::AskInferredAssociatedObject(Tag, Tag& inferred)
{
    // Nothing is inferred on drawings: the tag is cleared and the caller told so.
    inferred = NULL_TAG;
    return false;
}

// Without the business modifiers of PMI.
int UICompDraftingSurfaceFinish::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    // Calls UICompGlue directly and thereby passes over the items that the classes between would
    // add. Without an instance it reports no items and leaves the pointer untouched.
    return GetPreProcessInstance() ? UICompGlue::ask_popup_items(event, items) : 0;
}

// Reactions

OM::UpdateResult UICompDraftingSurfaceFinish::update()
{
    // Goes before the base's update, which is to work with texts and a layout that already fit the
    // standard.
    UpdateDialogAttribute();
    if (HasOriginChanged({ UICompOrigin::OBJECT_PLACED, UICompOrigin::ORIGIN_CHANGED }))
        UpdateInvertSymbol();
    if (m_angle->ask_event() == UIFW_EVENT_changed)
        PassAngleToBuilder();
    else if (const Tag symbol = AskObjectToInherit(*m_inherit)) {
        InheritFrom(symbol);
        // The inherited texts belong to the builder's present standard. Without this line, the
        // next change of style would take them for texts of another standard and blank them.
        m_standard->set_value(GetFinishBuilder()->GetStandard());
    }
    Base::update();
    // Only after the base has reacted, because the handle is placed from the symbol as drawn.
    if (IsInEditMode() && HasOriginChanged({ UICompOrigin::OBJECT_PLACED, UICompOrigin::ANNOTATION_VIEW_CHANGED }))
        CreateAngularHandle(GetAnnotationObject());
    return OM::UpdateResult::tellOwner;
}

void UICompDraftingSurfaceFinish::UpdateDialogAttribute()
{
    if (m_style->HasChanged()) {
        // Blanks texts of another standard before UpdateFromSettings lays out the dialog for the
        // new one.
        MatchTextsToStandard();
        UpdateFromSettings();
        ShowErrorOnMissingSymbol(GetAnnotationObject());
    } else if (m_finish->HasChanged()) {
        SetAttributesToBlankDependingOnFinish(GetFinishBuilder()->GetStandard(), MapFinishType(m_finish->ask_value()));
        LayoutDialogOfChosenType();
        ShowErrorOnMissingSymbol(GetAnnotationObject());
    } else if (m_singleRoughnessValue->HasChanged() || m_toleranceType->HasChanged() || m_a1->HasChanged()
        || m_a2->HasChanged()) {
        LayoutDialogOfChosenType();
    }
}

// The field "Standard", which the user doesn't see, knows the one for which he has entered the texts. In another
// standard they would mean something else.
void UICompDraftingSurfaceFinish::MatchTextsToStandard()
{
    const Standard standard = GetFinishBuilder()->GetStandard();
    // If the texts were entered for ANSI and the style now says ISO 2002, they are blanked and the
    // field moves on to ISO 2002. The next call finds both equal and returns, so texts entered
    // since then stay.
    if (m_standard->ask_value() == standard)
        return;
    SetAttributesToBlank();
    m_standard->set_value(standard);
}

}
