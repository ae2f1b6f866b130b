/*
 * Sets up, checks and watches the blocks that describe a datum target, and works on a builder that
 * a derived class has created. Configuration comes first; once the remembered values are there,
 * dialog_post_constructor fits the visible fields to the builder's type. After that, update and
 * value_changed answer the user, and failed previews come back to be repaired. The index for the
 * next target travels through the dialog store between the two transfer calls. Several entry
 * points stop early when there is no target builder.
 */
#include "annotation/tolerance/AnnotUI_UICompDatumTarget.h"

#include <cctype>
#include <limits>

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/choices.h"
#include "common/inherit_selection.h"
#include "host/annotation/core/seen_places.h"
#include "host/blocks/placement/helplines.h"
#include "host/controls/type_chooser.h"
#include "host/dialog/command.h"
#include "host/dialog/dialog_memory.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/datums.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;

namespace {

// By Annot::DatumTargetType.
constexpr Choice targetTypes[] {
    { "##02Point", "target_to_targetpoint" },
    { "##69Line", "target_to_line" },
    { "##04Rectangular", "target_to_rectarea" },
    { "##04Circular", "target_to_circarea" },
    { "Annular", "target_to_circarea" },
    { "##61Spherical", "target_to_sphericalarea" },
    { "##05Cylindrical", "target_to_cylinder" },
    { "Arbitrary", "target_to_freearea" },
};

constexpr ANN_GBL_arrowhead_and_fill_type_t arrowheadOfTargets { 6 };
// Only the way out of a preview that failed because of its index; otherwise a new target counts on
// from the last one.
constexpr int firstIndex = 1;

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompDatumTarget",
    "Menu->PMI->Datum Target OR Menu->Insert->Annotation->Datum Target" };

}

UICompOrigin* UICompDatumTarget::GetOriginComponent() const { return m_origin; }

// Start and end

void UICompDatumTarget::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    // The default arrowhead is static state of UICompLeaderData, not of this dialog. It has to be
    // reset on leaving, or leaders made elsewhere would go on starting with the arrowhead of
    // targets.
    if (inUse)
        UICompLeaderData::SetDefaultArrowheadType(arrowheadOfTargets);
    else
        UICompLeaderData::ResetDefaultArrowheadType();
}

void UICompDatumTarget::set_default_configuration()
{
    set_title("Datum Target");
    // The blocks come from create_tree, which a derived class calls in its init after setting the
    // builder. Without a builder nothing below may touch them.
    if (!GetTargetBuilder())
        return;
    Base::set_default_configuration();
    ConfigureOriginAndLeader();
    ConfigureTarget();
    // The mask is coarse, as it names only a kind of annotation. The finer test, whether the
    // object is a datum target to inherit from, is made in filter.
    ConfigureInheritSelection(*m_inheritGroup, *m_inherit,
        { "##79Inherit", "Select datum target to inherit from", "Select Datum Target", "Inherit datum target",
            { { RM_annotation, RM_id_symbol, 0 } } });
    ConfigureSettings();
    ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
    PassStandardToBuilder();
}

void UICompDatumTarget::ConfigureOriginAndLeader()
{
    m_originGroup->set_members({ m_origin });
    m_originGroup->set_title("##22Origin");
    SetBitsProperty(m_origin, "VisibleHelplines", DraftingUI::Helpline::offeredOnDrawing);
    SetBitsProperty(m_origin, "EnabledHelplines", DraftingUI::Helpline::usual);

    m_leaderGroup->set_members({ m_leader });
    m_leaderGroup->set_title("Leader");
    m_leaderGroup->set_group_expanded_state(false);
    SetLogicalProperty(m_leader, "TerminateToScreenPosition", true);
    SetEnumProperty(m_leader, "DefaultLeaderType", UICompLeaderData::plain);
    SetBitsProperty(m_leader, "AvailableLeaderTypes", plainLeaders | allAroundLeaders | leadersWithoutStub);
}

void UICompDatumTarget::ConfigureTarget()
{
    // The order here is the order in which the group receives its members. A new field needs one
    // entry, which gives it both its place and its title.
    const std::pair<UICOMP*, UString> fields[] {
        { m_label, "Label" },
        { m_index, "Index" },
        { m_width, "Width" },
        { m_height, "Height" },
        { m_outerDiameter, "Outer Diameter" },
        { m_innerDiameter, "Inner Diameter" },
        { m_areaSize, "Area Size" },
        { m_terminatorType, Localize("DatumTargetTerminator", "Terminator") },
        { m_movable, Localize("DatumTargetMovable", "Movable") },
    };
    std::vector<UICOMP*> members;
    // emplace_back returns the element just added, so one statement lists the field and titles it.
    for (const auto& [field, title] : fields)
        members.emplace_back(field)->set_title(title);
    m_propertiesGroup->set_members(members);
    m_propertiesGroup->set_title("##01Target");

    for (UICOMP_string* text : { m_label.Get(), m_areaSize.Get() }) {
        SetLogicalProperty(text, "IsIti", true);
        text->SetKeystrokeObserver(this);
    }
    m_index->SetReadWrite(false);
    // Titles and bitmaps belong together by position, so an entry must be added or moved in both
    // lists.
    m_terminatorType->set_titles({ Localize("DatumTargetArrowOnly", "Arrow Only"), Localize("DatumTargetX", "X"),
        Localize("DatumTargetPlus", "Plus") });
    m_terminatorType->set_bitmaps({ "leader_plain", "target_to_targetpoint", "target_to_targetplus" });
    m_movable->set_icon("movable_datum_target");
}

void UICompDatumTarget::ConfigureSettings()
{
    constexpr double fullTurn = 360;
    m_styleGroup->set_members({ m_style, m_movableModifierAngle, m_reverseMovableModifier });
    m_styleGroup->set_title("Settings");
    m_styleGroup->set_group_expanded_state(false);

    m_movableModifierAngle->set_title(Localize("DatumTargetMovableModifierAngle", "Movable Modifier Angle"));
    m_movableModifierAngle->SetTooltipText(Localize("DatumTargetMovableModifierAngleTooltip",
        "Angle of the \"movable modifier\" relative to the centerline of the Datum Target circle."));
    // In degrees, from 0 to one full turn.
    m_movableModifierAngle->set_upper_limit(fullTurn);
    m_movableModifierAngle->set_lower_limit(0);

    m_reverseMovableModifier->set_title(Localize("DatumTargetReverseMovableModifier", "Reverse Movable Modifier"));
    m_reverseMovableModifier->SetTooltipText(Localize("DatumTargetReverseMovableModifierTooltip",
        "Changes the \"movable modifier\" to the opposite side of the circle."));
    m_reverseMovableModifier->set_icon("reverse_direction");
    // ReactToChange asks only whether this block has changed, not where it points, so the block
    // works like a button and a fixed axis will do.
    m_reverseMovableModifier->set_direction({ 0, 0, 1 });
    m_reverseMovableModifier->set_origin({});
    m_reverseMovableModifier->set_handle_visibility(true, false);
}

// Runs at the end of configuration and again at the end of dialog_post_constructor, so the builder
// has the standard both before and after the remembered values arrive.
void UICompDatumTarget::PassStandardToBuilder()
{
    constexpr int lastStandard = 6, standardForOthers = 3;
    const int standard = PMI_ask_standard();
    // Standards 0 to 6 pass unchanged; another number, such as -1 or 7, becomes 3.
    Journalled<JA::DatumTargetBuilder>().SetStandard(
        GetTargetBuilder(), standard >= 0 && standard <= lastStandard ? standard : standardForOthers);
}

// By now the remembered values are there.
void UICompDatumTarget::dialog_post_constructor(DLG_cb_data_s* data)
{
    if (!GetTargetBuilder())
        return;
    // A new target that would start without a shape becomes a point target, while an existing one
    // stays as it is. This has to precede the update of the fields below, which asks the builder
    // for the type.
    if (!IsInEditMode() && GetTargetBuilder()->GetType() == Annot::targetWithoutShape)
        ask_types_block()->set_value(Annot::targetPoint);
    Base::dialog_post_constructor(data);
    UpdateUIBasedOnType(GetTargetBuilder()->GetType());
    ShowMovableModifier();
    PlaceModifierHandle();
    PassStandardToBuilder();
}

// Numbering

void UICompDatumTarget::OnDialogTransferPre(UIFW_dialog_store& store)
{
    Base::OnDialogTransferPre(store);
    // An edited target keeps its index: nothing goes into the store, so OnDialogTransferPost
    // leaves the field alone.
    if (!GetTargetBuilder() || IsInEditMode())
        return;
    const int index = m_index->ask_value();
    // After index 4 the search for a free one starts at 5. The largest int is passed on as it is,
    // because adding 1 to it would overflow.
    store.Put(*this, GetTargetBuilder()->FindFreeIndex(index < std::numeric_limits<int>::max() ? index + 1 : index));
}

void UICompDatumTarget::OnDialogTransferPost(UIFW_dialog_store& store)
{
    Base::OnDialogTransferPost(store);
    // An empty result means that OnDialogTransferPre stored nothing. The cast needs exactly the
    // type that was stored there; another one would throw std::bad_any_cast.
    if (const std::any nextIndex = store.Take(*this); nextIndex.has_value()) {
        m_index->set_value(std::any_cast<int>(nextIndex));
        UpdateAnnotation();
    }
}

// Types

int UICompDatumTarget::ask_num_types() { return std::ssize(targetTypes); }

int UICompDatumTarget::ask_types(
    int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons)
{
    ListTypes(*this, targetTypes, components, names, icons);
    // The first number after these types, which is 8 when start is 0.
    return start + ask_num_types();
}

void UICompDatumTarget::type_changed(int type) { UpdateUIBasedOnType(type); }

// Gets the type that the user picks, and that of the builder after opening and after inheriting.
// Points, lines and cylinders show no size at all. The outer diameter serves two purposes: a
// circular or spherical target shows it alone as "Diameter", an annular one beside the inner
// diameter as "Outer Diameter".
void UICompDatumTarget::UpdateUIBasedOnType(int type)
{
    const bool hasOneDiameter = type == Annot::targetCircular || type == Annot::targetSpherical;
    m_width->set_visibility(type == Annot::targetRectangular);
    m_height->set_visibility(type == Annot::targetRectangular);
    m_outerDiameter->set_visibility(hasOneDiameter || type == Annot::targetAnnular);
    m_outerDiameter->set_title(hasOneDiameter ? "Diameter" : "Outer Diameter");
    m_innerDiameter->set_visibility(type == Annot::targetAnnular);
    m_areaSize->set_visibility(type == Annot::targetArbitrary || type == Annot::targetWithoutShape);
}

// What the user may enter

void UICompDatumTarget::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // Only picks for the inherit block are judged here. The verdict is only ever lowered, so other
    // picks are left to the base class.
    if (client == m_inherit.Get() && !CanInheritFrom<Annot::DraftDatumTarget>(object))
        *accept = false;
    Base::filter(client, object, accept);
}

bool UICompDatumTarget::value_changed(UIFW_observer* observer, double* values, int count, UIFW_EVENT_t event)
{
    const bool isAccepted = Base::value_changed(observer, values, count, event);
    // A copy, in which the new size is tried out together with the others; the check itself writes
    // nothing to the builder. If the inner diameter goes from 5 to 12 beside an outer diameter of
    // 10, Check sees 10 and 12.
    Annot::TargetSizes sizes = GetTargetBuilder()->GetSizes();
    const std::pair<UICOMP_linear_dim*, double*> fields[] { { m_width, &sizes.width }, { m_height, &sizes.height },
        { m_outerDiameter, &sizes.outerDiameter }, { m_innerDiameter, &sizes.innerDiameter } };
    // The event names its source by observer, so that is what is compared; the pair found then
    // leads to the matching member of sizes.
    const auto* changed =
        std::ranges::find(fields, observer, [](const auto& field) { return field.first->ask_observer(); });
    if (changed == std::end(fields))
        return isAccepted;
    *changed->second = values[0];
    // Zero means that the sizes suit the type. Another code is shown to the user and refuses the
    // value, even if the base class accepted it.
    const int code = sizes.Check(GetTargetBuilder()->GetType());
    if (!code)
        return isAccepted;
    ask_framework()->error(this, -1, ERROR_decode(code));
    return false;
}

// Puts a usable value into the field that the code blames and builds the preview again at once.
// Codes that have no repair here go to the base class.
UICompGlue::PreviewFailure UICompDatumTarget::OnCreatePreviewObjectFailed(int code)
{
    const Annot::TargetSizes usualSizes = Annot::TargetSizes::Usual();
    switch (code) {
    case Annot::illegalTargetIndex: m_index->set_value(firstIndex); break;
    case Annot::illegalTargetLabel: m_label->set_value(defaultLabel); break;
    // Both diameters go back together, since one reset alone could still be out of order with the
    // other.
    case Annot::diametersOutOfOrder:
        m_outerDiameter->set_value(usualSizes.outerDiameter);
        m_innerDiameter->set_value(usualSizes.innerDiameter);
        break;
    default: return Base::OnCreatePreviewObjectFailed(code);
    }
    return { .carryOn = true, .preview = CreatePreviewObject(GetGlueBuilder()->GetGlueBuilderData()) };
}

// Reactions

OM::UpdateResult UICompDatumTarget::update()
{
    if (!GetTargetBuilder())
        return Base::update();
    // Corrected and inherited values have to be in place before the base class deals with the
    // change. The handle comes last, because it is measured from the annotation.
    ReactToChange();
    const OM::UpdateResult result = Base::update();
    PlaceModifierHandle();
    return result;
}

// The branches exclude one another, so one update has at most one reaction, and a changed label
// goes first. A change of the leader counts only for a movable target, whose leader rows must have
// their stub side hidden.
void UICompDatumTarget::ReactToChange()
{
    if (m_label->HasChanged())
        RefuseIllegalLabel();
    else if (const Tag target = AskObjectToInherit(*m_inherit))
        InheritFrom(target);
    else if (m_movable->HasChanged() || (m_leader->HasChanged() && m_movable->ask_value()))
        ShowMovableModifier();
    else if (m_reverseMovableModifier->HasChanged())
        ReverseMovableModifier();
}

void UICompDatumTarget::RefuseIllegalLabel()
{
    const UString label = m_label->ask_value();
    // Only the first byte counts: "A1" is accepted, "1A" is not. The test for empty text must come
    // first, as there is no such byte then. The cast is needed because std::isdigit is undefined
    // for negative values, which bytes of non-ASCII letters can have as plain char.
    if (!label.empty() && !std::isdigit(static_cast<unsigned char>(label.utf8_str()[0])))
        return;
    ask_framework()->error(
        this, 0, label.empty() ? "Invalid label.  Cannot be blank" : "Invalid label.  Cannot be a number");
    // Goes back to the label that the target itself carries, or to the default while there is no
    // target.
    m_label->set_value(GetTarget() ? GetTarget()->GetDatumLabel() : defaultLabel);
}

// Inheriting changes the builder, not the blocks, so these are refreshed from it first. Only then
// can the visibility be worked out, since ShowMovableModifier reads the toggle.
void UICompDatumTarget::InheritFrom(Tag target)
{
    Journalled<JA::DatumTargetBuilder>().Inherit(GetTargetBuilder(), target);
    refresh_dialog();
    UpdateUIBasedOnType(GetTargetBuilder()->GetType());
    ShowMovableModifier();
}

void UICompDatumTarget::ShowMovableModifier()
{
    m_movableModifierAngle->set_visibility(m_movable->ask_value());
    m_reverseMovableModifier->set_visibility(m_movable->ask_value());
    m_movableModifierAngle->set_handle_visibility(true, m_movable->ask_value());
    // The stub side and the movable modifier take turns: a movable target shows the modifier's
    // fields and hides the stub side.
    ShowHideStubSide(m_movable->ask_value());
}

// On the circle, once that has its place.
void UICompDatumTarget::PlaceModifierHandle()
{
    const Annot::DraftDatumTarget* target = m_origin->okay() ? GetTarget() : nullptr;
    if (!target)
        return;
    const Math::Matrix3 own = target->GetOrientation(), seen = Annot::AxesInWorkView(*target);
    // Half the width of the box, scaled: a width of 20 at scale 2 gives a radius of 20.
    const double radius = target->GetBoxWidth() / 2 * target->GetScale();
    // The center lies one radius along the target's own x axis and one against its y axis. With
    // unrotated axes, a corner at (0, 0) and a radius of 20 give (20, -20), so the corner is the
    // upper left one.
    const Math::Point3 center = target->GetBoxCorner() + (Row(own, 0) - Row(own, 1)) * radius;
    // The radius is converted as a vector and measured afterwards, so the handle gets the length
    // that is seen in the work view.
    m_movableModifierAngle->CreateHandle(Length(Annot::ToWorkView(*target, Row(own, 0) * radius)),
        Annot::ToWorkView(*target, center), Row(seen, 2), Row(seen, 0));
}

void UICompDatumTarget::ShowHideStubSide(bool hide)
{
    for (UICompLeaderData* leader : m_leader->GetRows())
        leader->ManageStubSideVisibilty(hide);
}

void UICompDatumTarget::ReverseMovableModifier()
{
    Journalled<JA::DatumTargetBuilder>().ReverseMovableModifier(GetTargetBuilder());
    // The reversal is done in the builder, so the angle has to be read again.
    m_movableModifierAngle->refresh_dialog();
}

}
