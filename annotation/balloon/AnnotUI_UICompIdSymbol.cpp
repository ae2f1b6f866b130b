/*
 * Drives the balloon block of a dialog: its shape, one or two texts, leader, origin, size and
 * style. init starts a builder for a new or an existing balloon and creates the child blocks on
 * it; configuration and customer defaults then fill them. The shape is the state on which most
 * rules hang, as it decides the visible text fields and the leader types on offer. A change of
 * shape rebuilds the preview of a new balloon but converts an existing one in place, and update
 * handles inheriting, size, style and the text editors.
 */
#include "annotation/balloon/AnnotUI_UICompIdSymbol.h"

#include "annotation/foreshortening/AnnotUI_UICompForeshorteningSymbol.h"
#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/builder_start.h"
#include "common/choices.h"
#include "common/inherit_selection.h"
#include "common/layout_attachments.h"
#include "common/text_fields.h"
#include "host/blocks/placement/helplines.h"
#include "host/controls/type_chooser.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/display/highlighting.h"
#include "host/interfaces/welds_and_frame_bars.h"
#include "host/part/customer_defaults.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;
using Annot::SymbolStyleBuilder;

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompIdSymbol" };

constexpr Choice shapes[] = {
    { "Circle", "circle" },
    { "Divided Circle", "circle_divided" },
    { "Triangle Down", "triangledown" },
    { "Triangle Up", "triangleup" },
    { "##02Square", "square_large" },
    { "Divided Square", "square_large_divided" },
    { "Hexagon", "hexagon" },
    { "Divided Hexagon", "hexagon_divided" },
    { "Quadrant Circle", "circle_quadrants" },
    { "Rounded Box", "box_rounded" },
    { "Underline", "underline" },
};

// An underline is the stub of its leaders, and the callouts of a group have no extension lines.
int AskLeaderTypes(int shape, bool isInGroup)
{
    // The result is a bit mask. An underline in a group gets only plain and all-around leaders,
    // while a circle outside a group gets those two, the ones without stub and the extension
    // leaders.
    return plainLeaders | allAroundLeaders | (shape == balloonUnderline ? 0 : leadersWithoutStub)
        | (isInGroup ? 0 : extensionLeaders);
}

}

// Start

void UICompIdSymbol::init(OM::MethodicObject* balloon)
{
    constexpr int noMaximum = -1;
    Base::init(balloon);
    const Tag edited = OM_ask_object_tag(balloon);
    // The builder has to be there before create_tree, which takes it from ask_builder. For a new
    // balloon no object is given, so there is no tag to edit.
    SetBuilder(StartBuilder(&JA::IdSymbolCollection::CreateIdSymbolBuilder, edited, "Create IdSymbolBuilder failed"));
    create_tree(ask_builder(), balloon != nullptr);
    if (Table::PartsList::IsPartsListCallout(edited))
        DSS_HILT_highlight_object(edited);
    m_leader->SetIsAllowPerpendicular(!IsInBalloonGroup());
    // A callout in a balloon group may have one leader; for other balloons -1 lifts the limit.
    m_leader->SetMaxLeadersAllowedSetting(IsInBalloonGroup() ? 1 : noMaximum);
}

void UICompIdSymbol::SetForeshorteningSymbol(UICompForeshorteningSymbol* block) { m_foreshorteningSymbol = block; }

bool UICompIdSymbol::IsInBalloonGroup() const
{
    return Table::PartsList::CalloutGroup::IsInBalloonGroup(OM_ask_object_tag(ask_component()));
}

int UICompIdSymbol::AskShape() { return ask_types_block()->ask_value(); }

int UICompIdSymbol::ask_num_types() { return std::size(shapes); }

int UICompIdSymbol::ask_types(
    int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons)
{
    ListTypes(*this, shapes, components, names, icons);
    // The answer is the next free position: with the 11 shapes listed here, a start of 0 gives 11.
    return start + ask_num_types();
}

void UICompIdSymbol::set_default_configuration()
{
    constexpr int calloutType = 154;
    set_title("Balloon");
    m_style->SetSettingsTitle(
        Localize("BalloonSettingsTitle", "Balloon Settings", "Drafting:Insert->Annotation->Balloon->MB3->Settings"));
    Base::set_default_configuration();
    ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
    ask_types_block()->set_parent_builder(ask_builder(), "balloon_type");
    ConfigureTexts();

    // Each group is given its members first and its title after; the groups only arrange blocks
    // that the tree has already.
    m_originGroup->set_members({ m_origin });
    m_originGroup->set_title("##33Origin");
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredOnDrawing);
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);
    m_leaderGroup->set_members({ m_leader });
    m_leaderGroup->set_title("Leader");
    SetLogicalProperty(m_leader, "TerminateToScreenPosition", true);

    ConfigureInheritSelection(*m_inheritGroup, *m_inherit,
        { "##16Inherit", "Select Balloon to inherit from", "Select Balloon", "Balloon to Inherit from",
            { { RM_annotation, RM_id_symbol, 0 }, { calloutType, RM_any, 0 } } });
    m_inherit->set_icon("inherit_id_symbol");

    m_settingsGroup->set_members({ m_size, m_style });
    m_settingsGroup->set_title("Settings");
    m_size->set_title("Size");
    m_size->set_lower_limit(0);
}

void UICompIdSymbol::ConfigureTexts()
{
    m_textGroup->set_members({ m_upperText, m_upperTextEditor, m_lowerText, m_lowerTextEditor });
    m_textGroup->set_title("Text");
    m_lowerText->set_title("Lower Text");
    // Each field is paired with its editor button, so both texts get the same observer, icon and
    // layout. The lower button is then attached to the upper one.
    for (const auto& [field, editor] : { std::pair(m_upperText.Get(), m_upperTextEditor.Get()),
             std::pair(m_lowerText.Get(), m_lowerTextEditor.Get()) }) {
        field->SetKeystrokeObserver(this);
        ConfigureEditorButton(*editor, "annotationeditor");
        SetDialogLayoutAttachments(field, nullptr, nullptr, editor);
    }
    SetDialogLayoutAttachments(m_lowerTextEditor, m_upperTextEditor);
}

void UICompIdSymbol::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetEnumProperty(m_origin, "AutoAlignmentDefault", UICompOrigin::Associative);
    SetTextTitleAndVisibility(AskShape());
    const int leaderType = PMAN_ask_int("Drafting_balloonLeaderType");
    // An underline is not offered leaders without stub, so such a customer default is replaced by
    // plain. A circle keeps the default as it is.
    const bool lacksStub = AskShape() == balloonUnderline && leaderType == UICompLeaderData::withoutStub;
    SetEnumProperty(m_leader, "DefaultLeaderType", lacksStub ? UICompLeaderData::plain : leaderType);
    for (UICOMP_group* group : { m_leaderGroup.Get(), m_inheritGroup.Get(), m_settingsGroup.Get() })
        group->set_group_expanded_state(false);
    SetBitsProperty(m_inherit, "ToolbarToggleMask", SnapToUsualPoints);
    m_size->set_value(ANN_GBL_ask_id_symbol_size());
}

void UICompIdSymbol::dialog_post_constructor(DLG_cb_data_s* data)
{
    // Only a new balloon has symbol tokens taken out of its texts; the texts of an edited one stay
    // as they are.
    if (!IsInEditMode())
        RemoveSymbolToken();
    Base::dialog_post_constructor(data);
    if (CanChangeShape())
        ResetLeaderBlockForUnderLineType(SymbolStyleBuilder::MapFromJaBalloonType(AskShape()));
    // A callout does not offer its texts for editing here, so the whole group is hidden.
    if (CALLOUT_ask_callout_of_annotation(GetAnnotationObject()))
        m_textGroup->set_visibility(false);
    SetTextTitleAndVisibility(AskShape());
}

void UICompIdSymbol::ManageChildSensitivities()
{
    Base::ManageChildSensitivities();
    // The visibility is set only when it differs from what CanChangeShape allows, which spares
    // needless changes at each call.
    if (ask_types_block()->ask_visibility() != CanChangeShape())
        ask_types_block()->set_visibility(CanChangeShape());
}

void UICompIdSymbol::RemoveSymbolToken()
{
    RemoveSymbolTokens(*m_upperText);
    RemoveSymbolTokens(*m_lowerText);
}

// The shape

void UICompIdSymbol::SetTextTitleAndVisibility(int shape)
{
    // A shape with two texts shows the lower field and its button, and the upper field is then
    // called Upper Text. With one text both are hidden and the title is just Text.
    const bool isDivided = Annot::BalloonUtils::HasTwoTexts(shape);
    m_upperText->set_title(isDivided ? "Upper Text" : "Text");
    m_lowerText->set_visibility(isDivided);
    m_lowerTextEditor->set_visibility(isDivided);
    SetBitsProperty(m_leader, "AvailableLeaderTypes", AskLeaderTypes(shape, IsInBalloonGroup()));
}

// One that has lost its object keeps its shape until it is mended.
bool UICompIdSymbol::CanChangeShape() const
{
    return !IsInEditMode() || Annot::BalloonUtils::IsValidBalloonToProcess(GetAnnotationObject());
}

// Texts and leader types follow the shape at once, even if there is no balloon yet or it has this
// type already. Beyond that, a new balloon gets a new preview and an edited one is converted.
void UICompIdSymbol::type_changed(int shape)
{
    SetTextTitleAndVisibility(shape);
    const auto* balloon = OM::Cast<Annot::IdSymbol>(GetAnnotation());
    const ANN_IDSYM_type_t type = SymbolStyleBuilder::MapFromJaBalloonType(shape);
    if (!balloon || balloon->GetType() == type)
        return;

    if (!IsInEditMode()) {
        // The default must be plain before the preview is made again, since an underline takes no
        // leader without stub.
        if (shape == balloonUnderline)
            SetEnumProperty(m_leader, "DefaultLeaderType", UICompLeaderData::plain);
        RecreatePreviewObject();
    } else if (!ConvertEditedBalloon(shape)) {
        // The conversion failed, so the chooser and the texts go back to the type that the balloon
        // still has.
        ask_types_block()->set_value(SymbolStyleBuilder::MapToJaBalloonType(balloon->GetType()));
        SetTextTitleAndVisibility(AskShape());
        return;
    }
    ResetLeaderBlockForUnderLineType(type);
}

// Changes the type of the existing object, passing on the texts the builder holds now. False means
// that the conversion was refused, and then neither the component nor the style is touched.
bool UICompIdSymbol::ConvertEditedBalloon(int shape)
{
    const Annot::IdSymbolBuilder& builder = *GetBalloonBuilder();
    const ANN_IDSYM_type_t type = SymbolStyleBuilder::MapFromJaBalloonType(shape);
    if (!Annot::ClassTypeConversion::EditBalloonType(
            GetAnnotationObject(), type, builder.GetUpperText(), builder.GetLowerText()))
        return false;
    set_component(GetAnnotation());
    // Attaching to a vertex is switched off for a type that does not allow it, so the style does
    // not keep a setting from the former shape.
    if (!Annot::BalloonUtils::IsValidBalloonTypeForAttachToVertex(type))
        Journalled<JA::SymbolStyleBuilder>().SetAttachToVertex(builder.GetSymbolStyle(), false);
    return true;
}

void UICompIdSymbol::ResetLeaderBlockForUnderLineType(ANN_IDSYM_type_t type)
{
    // Only leaders without stub are replaced, and only for an underline; other shapes keep their
    // leaders.
    if (type == ANN_IDSYM_underline)
        m_leader->ReplaceLeaderType(leaderWithoutStub, leaderPlain);
}

// Reactions

OM::UpdateResult UICompIdSymbol::update()
{
    // One reaction runs per update, in this order, so a pick to inherit from wins over a changed
    // size or text. The base class is updated in each case.
    if (m_inherit->HasChanged())
        UpdateFromInherit();
    else if (m_style->HasChanged() || m_size->HasChanged())
        UpdateFromSize();
    else if (m_upperTextEditor->HasChanged())
        EditInNoteEditor(*m_upperText, "Enter text", AskEditorContext(*m_upperText, GetAnnotationObject()));
    else if (m_lowerTextEditor->HasChanged())
        EditInNoteEditor(*m_lowerText, "Enter text", AskEditorContext(*m_lowerText, GetAnnotationObject()));
    return Base::update();
}

// The builder has inherited when it got the pick.
void UICompIdSymbol::UpdateFromInherit()
{
    // The picked balloon has served its purpose, so its highlight is taken away.
    if (const std::optional<SEL_selected_object_s> pick = m_inherit->ask_last())
        SEL_unhighlight_single(&*pick);
    for (UICOMP* control :
        std::initializer_list<UICOMP*> { ask_types_block(), m_upperText, m_lowerText, m_size, m_inherit })
        control->refresh_dialog();
    // The inherited shape may differ from the former one, so texts and leader types are set again
    // after the chooser is refreshed.
    SetTextTitleAndVisibility(AskShape());
    ResetLeaderBlockForUnderLineType(SymbolStyleBuilder::MapFromJaBalloonType(AskShape()));
}

// Field and style have the same size.
void UICompIdSymbol::UpdateFromSize()
{
    m_size->refresh_dialog();
    // An invalid size brings a warning and puts the field back to the global symbol size, the same
    // value that a new dialog starts with. Other codes are not reported here.
    if (const int code = GetBalloonBuilder()->CheckSettings(); code == Annot::balloonSizeIsInvalid) {
        ask_framework()->warning(ERROR_decode(code), false, this);
        m_size->set_value(ANN_GBL_ask_id_symbol_size());
    }
}

}
