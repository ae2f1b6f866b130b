// The defined margins of the origin in use: their lines and hotspots on the screen, and what the user does to them.

#include <utility>

#include "annotation/dimension/AnnotUI_UICompBaseOrdinateDimension.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/model_update.h"
#include "host/annotation/core/seen_places.h"
#include "host/annotation/dimension/ordinate_margins.h"
#include "host/dialog/command.h"
#include "host/dialog/dialog_launch.h"
#include "host/dialog/framework.h"
#include "host/display/line_displays.h"
#include "host/display/view_dependency.h"
#include "host/drawing/sheets.h"
#include "host/interfaces/ordinate_dimensions.h"
#include "host/system/localisation.h"
#include "host/system/message_log.h"

namespace Quor::AnnotUI {

using Annot::IsHorizontalOrdinate;

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompBaseOrdinateDimension" };

// Given to a line when it is created; moving the line later changes its location and direction but
// not its length.
constexpr double shownLength = 100;
// The font is also read back as state: the menu takes a line with the active font for an active
// margin, so the two values must differ.
constexpr int activeFont = 1, inactiveFont = 5;

// From the units of the part, which the style has, to those of its sheet.
double UnitFactorOf(Tag origin) { return DWG_ask_part_to_drawing_factor(ES_VDG_ask_first_view(origin)); }

DISP_OBJ_line_display& DisplayOf(Tag display) { return *OM::TagToTypedPointer<DISP_OBJ_line_display>(display); }

void Colour(Tag display, bool isActive)
{
    DisplayOf(display).colour = isActive ? DISPLAY_ask_handle_active_color() : DISPLAY_ask_handle_color();
    DisplayOf(display).lineFont = isActive ? activeFont : inactiveFont;
    DISP_OBJ_update_object_geometry({ display });
}

enum class MarginKind { alongLine, throughTwoPoints, acrossBaseline };

// The order of the tests matters: the second associativity is only looked at once a margin across
// the baseline is ruled out.
MarginKind AskKind(Tag margin)
{
    if (ORD_MARGIN_is_perp_to_baseline_margin(margin))
        return MarginKind::acrossBaseline;
    return ORD_MARGIN_ask_associativity(margin, 2).IsSet() ? MarginKind::throughTwoPoints : MarginKind::alongLine;
}

// Margins that agree here share one hotspot. They must be of the same kind and point the same way;
// opposite directions do not agree.
bool AreCoincident(Tag margin, Tag other)
{
    const auto agree = [](const auto& a, const auto& b) {
        // Each axis is compared by itself and z is left out. With a tolerance of 0.01, places
        // 0.008 apart in both x and y agree, although their distance is about 0.011.
        return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y)) <= EQ_ask_length_tolerance();
    };
    const Annot::MarginData one = ORD_MARGIN_ask_margin_data(margin), two = ORD_MARGIN_ask_margin_data(other);
    return AskKind(margin) == AskKind(other) && agree(one.location, two.location)
        && agree(one.direction, two.direction);
}

// Between an offset or a step as the user reads it and as the margin has it.
double AskSign(Tag margin)
{
    const Math::Vector3 direction = ORD_MARGIN_ask_geometry(margin).second;
    // The same factor serves both ways, since it is its own inverse. With -1, a stored offset of
    // 12 is shown as -12, and an entry of -15 is stored as 15.
    return ORD_MARGIN_is_margin_dir_reversed_relative_to_view(direction, ORD_MARGIN_ask_assoc_view(margin)) ? -1 : 1;
}

struct Line {
    Math::Point3 location;
    Math::Vector3 direction;
};

// Where the user sees it.
Line FindLine(Tag margin)
{
    const auto [location, direction] = ORD_MARGIN_ask_geometry(margin);
    const Annot::OrdinateOriginDimension& origin =
        *OM::TagToTypedPointer<Annot::OrdinateMargin>(margin)->GetOrdinateOrigin();
    // Both parts are converted to the work view, and the direction is made a unit vector after
    // that.
    return { Annot::ToWorkView(origin, location), Math::Unit(Annot::ToWorkView(origin, direction)) };
}

void Close(const UICOMP* control)
{
    // A null control or one without a scene dialog is passed over, so callers can hand in whole
    // ranges of buttons.
    if (UI::FW::SceneDialog* dialog = control ? control->AskSceneDialog() : nullptr)
        dialog->SetActiveDialog(false);
}

}

// The lists

std::vector<UICompBaseOrdinateDimension::ShownMargin> UICompBaseOrdinateDimension::GetShownMargins() const
{
    std::vector<ShownMargin> shown;
    // Margin, display and hotspot are kept in parallel lists for each direction and belong
    // together by index. Horizontal entries come first in the result.
    const auto read = [&](bool horizontal, std::vector<Tag> margins, const std::vector<Tag>& displays,
                          const std::vector<std::int16_t>& hotspots) {
        // The displays set the length. Missing margins are filled up with null tags, so callers
        // must expect entries that have a line but no margin.
        margins.resize(displays.size());  // They die with their origin
        for (std::size_t i = 0; i < displays.size(); i++)
            shown.push_back({ margins[i], displays[i], hotspots[i], horizontal });
    };
    read(true, m_horizontalMarginTags.Get(), m_horizontalMarginDisplay.Get(), m_horizontalMarginHotspotIndex);
    read(false, m_verticalMarginTags.Get(), m_verticalMarginDisplay.Get(), m_verticalMarginHotspotIndex);
    return shown;
}

void UICompBaseOrdinateDimension::SetShownMargins(const std::vector<ShownMargin>& shown)
{
    // All lists of a direction are rewritten from the same entries, which keeps them equally long
    // and in step. Callers therefore read the entries, change the copy and write it back whole.
    const auto write = [&](bool horizontal, auto& marginList, auto& displayList, auto& lineList, auto& hotspotList) {
        std::vector<Tag> margins, displays;
        std::vector<DISP_OBJ_fixed_line*> lines;
        std::vector<std::int16_t> hotspots;
        for (const ShownMargin& entry : shown)
            if (entry.isHorizontal == horizontal) {
                margins.push_back(entry.margin);
                displays.push_back(entry.display);
                // The line is fetched through its display, so a display must still exist when its
                // entry is written. Code that deletes a display takes out the entry first.
                lines.push_back(DisplayOf(entry.display).GetLine());
                hotspots.push_back(entry.hotspot);
            }
        marginList = margins;
        displayList = displays;
        lineList.SetCount(0);
        for (DISP_OBJ_fixed_line* line : lines)
            lineList.Append(line);
        hotspotList = hotspots;
    };
    write(true, m_horizontalMarginTags, m_horizontalMarginDisplay, m_horizontalMarginDisplayData,
        m_horizontalMarginHotspotIndex);
    write(false, m_verticalMarginTags, m_verticalMarginDisplay, m_verticalMarginDisplayData,
        m_verticalMarginHotspotIndex);
}

std::optional<UICompBaseOrdinateDimension::ShownMargin> UICompBaseOrdinateDimension::FindMargin(Tag margin) const
{
    const std::vector<ShownMargin> shown = GetShownMargins();
    const auto found = std::ranges::find(shown, margin, &ShownMargin::margin);
    // A null tag is never found, even though entries whose margin has died hold one.
    return margin && found != shown.end() ? std::optional(*found) : std::nullopt;
}

Tag UICompBaseOrdinateDimension::GetMargin(Tag display) const
{
    const std::vector<ShownMargin> shown = GetShownMargins();
    const auto found = std::ranges::find(shown, display, &ShownMargin::display);
    // Null means either that the display is no margin line or that its margin is gone.
    return found == shown.end() ? NULL_TAG : found->margin;
}

std::vector<Tag> UICompBaseOrdinateDimension::GetMarginsOfHotspot(int hotspot) const
{
    std::vector<Tag> margins;
    // Coincident margins share a hotspot, so there can be several. Entries without a living margin
    // are left out, and an empty answer means the hotspot is no longer needed.
    for (const ShownMargin& shown : GetShownMargins())
        if (shown.hotspot == hotspot && shown.margin)
            margins.push_back(shown.margin);
    return margins;
}

// Lines

// The next dimension can share the inferred margin of the last one.
void UICompBaseOrdinateDimension::InitializeMargins(Tag origin)
{
    const Annot::BaseOrdinateDimensionBuilder* builder = GetOrdinateBuilder();
    if (!IsInEditMode())
        for (const bool horizontal : horizontalThenVertical) {
            const Tag last = DIM_ORD_ask_margin(builder->GetLastDimension(horizontal));
            // A margin that is already active is kept, and only an inferred margin is taken over
            // from the last dimension, not a defined one.
            if (!builder->GetActiveMargin(horizontal) && ORD_MARGIN_is_inferred_margin(last))
                JournalActiveMargin(horizontal, last);
            // This follows the takeover above, so that an inferred margin just made active is
            // remembered too.
            SetLastActiveMargin(horizontal, builder->GetActiveMargin(horizontal));
        }
    m_marginGroup->set_sensitivity(true);
    CreateMarginDisplay(origin, true);
    SetMarginVisibility();
    SetAutoPlacementSensitivity();
}

// Answers whether the origin has defined margins.
bool UICompBaseOrdinateDimension::CreateMarginDisplay(Tag origin, bool recreate)
{
    // Lines and hotspots go together, as the entries refer to hotspots by index. Without
    // recreation, existing lines stay and only margins not yet shown get one.
    if (recreate) {
        DeleteMarginDisplay();
        DeleteAllMarginHotspots();
    }
    const std::vector<Tag> margins = DIM_OORIG_ask_defined_margins_of_origin(origin);
    for (const Tag margin : margins) {
        if (FindMargin(margin))
            continue;
        auto* display = OM::NewObject<DISP_OBJ_line_display>();
        display->GetLine()->length = shownLength;
        std::vector<ShownMargin> shown = GetShownMargins();
        // The entry is stored before the line is placed, because both MoveMarginDisplay and
        // CreateMarginHotspot look the margin up in the lists. It starts without a hotspot.
        shown.push_back({ margin, display->GetTag(), noHotspot, IsHorizontalOrdinate(margin) });
        SetShownMargins(shown);
        MoveMarginDisplay(margin);
        // Hotspots offer deleting and redefining, so they appear only when editing or when the
        // origin itself is new.
        if (IsInEditMode() || GetOrdinateBuilder()->GetOrdinateOrigin()->IsNewOrdinateOriginCreated())
            CreateMarginHotspot(margin, false);
    }
    ColourMargins();
    return !margins.empty();
}

void UICompBaseOrdinateDimension::MoveMarginDisplay(Tag margin)
{
    // Margins that are not shown, and null tags, are ignored.
    const std::optional<ShownMargin> shown = FindMargin(margin);
    if (!shown)
        return;
    const auto [location, direction] = FindLine(margin);
    DISP_OBJ_fixed_line* line = DisplayOf(shown->display).GetLine();
    line->location = location;
    line->direction = direction;
    DISP_OBJ_update_object_geometry({ shown->display });
    // A shared hotspot stands at the first of its margins. If margins A and B share it in that
    // order, moving B leaves it where it is.
    if (shown->hotspot != noHotspot && GetMarginsOfHotspot(shown->hotspot).front() == margin)
        m_marginHotspot.GetNth(shown->hotspot)->SetLocation(location);
}

void UICompBaseOrdinateDimension::MoveAllMarginDisplays()
{
    for (const ShownMargin& shown : GetShownMargins())
        MoveMarginDisplay(shown.margin);
}

void UICompBaseOrdinateDimension::DeleteMarginDisplay()
{
    const std::vector<ShownMargin> shown = GetShownMargins();
    if (shown.empty())
        return;
    // The lists are emptied before the displays are deleted, so that they do not refer to deleted
    // objects.
    SetShownMargins({});
    for (const ShownMargin& entry : shown)
        DISP_OBJ_delete_objects({ entry.display });
}

void UICompBaseOrdinateDimension::ColourMargins()
{
    // With many dimensions all lines look active; otherwise a line does so only if its margin is
    // the active one of its own direction.
    for (const ShownMargin& shown : GetShownMargins())
        Colour(shown.display, MakesMany() || shown.margin == GetOrdinateBuilder()->GetActiveMargin(shown.isHorizontal));
}

void UICompBaseOrdinateDimension::SetMarginVisibility(bool isInUse)
{
    for (const ShownMargin& shown : GetShownMargins()) {
        // A line is also hidden while its direction is off, so this has to be called again when
        // new lines have been created.
        DisplayOf(shown.display).hidden = !isInUse || !IsDirectionActive(shown.isHorizontal);
        DISP_OBJ_update_object_geometry({ shown.display });
    }
}

void UICompBaseOrdinateDimension::SetMarginGroupSensitivity()
{
    if (IsInEditMode())
        m_marginGroup->set_sensitivity(IsDirectionActive(true) || IsDirectionActive(false));
}

// Active margins

Tag UICompBaseOrdinateDimension::GetLastActiveMargin(bool horizontal) const
{
    return horizontal ? GetLastActiveHorizontalMargin() : GetLastActiveVerticalMargin();
}

void UICompBaseOrdinateDimension::SetLastActiveMargin(bool horizontal, Tag margin)
{
    horizontal ? SetLastActiveHorizontalMargin(margin) : SetLastActiveVerticalMargin(margin);
}

// A null margin clears the active one. Horizontal and vertical are set separately, and one does
// not affect the other.
void UICompBaseOrdinateDimension::JournalActiveMargin(bool horizontal, Tag margin)
{
    const auto& builders = Journalled<JA::BaseOrdinateDimensionBuilder>();
    if (horizontal)
        builders.SetActiveHorizontalMargin(GetOrdinateBuilder(), margin);
    else
        builders.SetActiveVerticalMargin(GetOrdinateBuilder(), margin);
}

// The first defined margin, else the only inferred one beside that of the preview.
void UICompBaseOrdinateDimension::InitializeActiveMargin(Tag origin, bool horizontal)
{
    // The builder is left without an active margin here. The choice below is only remembered, and
    // takes effect when SetLastActiveMarginsActive(true) is called.
    JournalActiveMargin(horizontal, NULL_TAG);
    const Tag ofPreview = DIM_ORD_ask_margin(GetOrdinateBuilder()->GetDimensionOfDirection(horizontal));
    std::vector<Tag> defined = DIM_OORIG_ask_defined_margins_of_origin(origin);
    std::vector<Tag> inferred = DIM_OORIG_ask_inferred_margins(origin);
    std::erase_if(defined, [=](Tag margin) { return IsHorizontalOrdinate(margin) != horizontal; });
    std::erase_if(
        inferred, [=](Tag margin) { return IsHorizontalOrdinate(margin) != horizontal || margin == ofPreview; });
    // With no defined margin and two inferred ones, one of them the preview's, the other is taken.
    // If two remain beside the preview's, the choice is unclear and none is.
    SetLastActiveMargin(horizontal,
        !defined.empty()           ? defined.front()
            : inferred.size() == 1 ? inferred.front()
                                   : NULL_TAG);
}

void UICompBaseOrdinateDimension::SetMarginActive(Tag margin, bool active)
{
    JournalActiveMargin(IsHorizontalOrdinate(margin), active ? margin : NULL_TAG);
    // The margin is remembered even when it is being switched off, which lets it be switched on
    // again later.
    SetLastActiveMargin(IsHorizontalOrdinate(margin), margin);
    ColourMargins();
}

// Those that are switched off are remembered for the next time.
void UICompBaseOrdinateDimension::SetLastActiveMarginsActive(bool active)
{
    for (const bool horizontal : horizontalThenVertical)
        if (const Tag margin =
                active ? GetLastActiveMargin(horizontal) : GetOrdinateBuilder()->GetActiveMargin(horizontal))
            SetMarginActive(margin, active);
}

// Hotspots

void UICompBaseOrdinateDimension::CreateMarginHotspot(Tag margin, bool forceNew)
{
    // A margin at the same place as one with a hotspot joins that hotspot instead of getting a
    // second on top of it. With forceNew this search is skipped.
    for (const ShownMargin& other : GetShownMargins())
        if (!forceNew && other.hotspot != noHotspot && AreCoincident(margin, other.margin))
            return SetHotspotOfMargin(margin, other.hotspot);

    // This number is the index of the hotspot and of both its buttons, so the three lists must
    // grow together.
    const int n = m_marginHotspot.GetCount();
    SetDeleteMarginComp(n, UICOMP_buttonFactory::ActionIcon("delete_sc"));
    SetRedefineMarginComp(n, UICOMP_buttonFactory::ActionIcon("margins_sc"));
    GetDeleteMarginComp(n)->SetTooltipText("Delete Margin");
    GetRedefineMarginComp(n)->SetTooltipText("Redefine Margin");
    std::vector<UICOMP*> buttons { GetDeleteMarginComp(n), GetRedefineMarginComp(n) };
    // The wrench is one button shared by the hotspots, unlike the other two. It is visible only if
    // there is an annotation object.
    if (!IsInEditMode()) {
        UICOMP_button* wrench = GetEditWrenchButton();
        if (!GetEditMode())
            wrench->set_title(
                Localize("EditWrenchTitle", "Enter Edit Mode", "Drafting:Ordinate Dimension->Scene Dialog"));
        wrench->set_visibility(GetAnnotationObject() != NULL_TAG);
        buttons.push_back(wrench);
    }
    UI::FW::SceneDialog* dialog = CreateSceneDialog(buttons);
    dialog->EnableHorizontalStackLayout();
    m_marginHotspot.Append(UI::FW::HotspotFactory::Create("Margin", dialog, {}, FindLine(margin).location));
    m_marginHotspot.GetNth(n)->SetVisibility(true);
    SetHotspotOfMargin(margin, n);
}

void UICompBaseOrdinateDimension::SetHotspotOfMargin(Tag margin, int hotspot)
{
    // The margin must already be among the shown ones, as the search result is used directly.
    std::vector<ShownMargin> shown = GetShownMargins();
    std::ranges::find(shown, margin, &ShownMargin::margin)->hotspot = static_cast<std::int16_t>(hotspot);
    SetShownMargins(shown);
}

// Its buttons may be in the middle of their press, so they are only hidden.
void UICompBaseOrdinateDimension::DeleteMarginHotspot(int hotspot)
{
    Close(GetDeleteMarginComp(hotspot));
    GetDeleteMarginComp(hotspot)->set_visibility(false);
    GetRedefineMarginComp(hotspot)->set_visibility(false);
    // The slot is emptied but stays, so the other indices remain valid. After hotspot 1 of 0, 1
    // and 2 is deleted, hotspot 2 keeps its number and the next one gets 3.
    m_marginHotspot.SetNth(hotspot, nullptr);
}

void UICompBaseOrdinateDimension::DeleteAllMarginHotspots()
{
    // The dialogs are reached through the delete buttons, so they are closed before those are
    // dropped. Then all three lists go to zero together, and numbering starts again at 0.
    std::ranges::for_each(GetDeleteMarginRange(), Close);
    m_marginHotspot.SetCount(0);
    m_deleteMargin.SetCount(0);
    m_redefineMargin.SetCount(0);
}

// Undo brings back margins and their lines, but no controls.
void UICompBaseOrdinateDimension::RestoreMarginHotspots()
{
    const std::vector<ShownMargin> shown = GetShownMargins();
    const auto hasHotspot = [](const ShownMargin& entry) { return entry.hotspot != noHotspot; };
    // The sign of an undo is an entry that names a hotspot whose slot is empty. If there is none,
    // everything stays as it is.
    if (std::ranges::none_of(shown,
            [&](const ShownMargin& entry) { return hasHotspot(entry) && !m_marginHotspot.GetNth(entry.hotspot); }))
        return;
    DeleteAllMarginHotspots();
    // All old numbers are cleared before the first hotspot is created; otherwise
    // CreateMarginHotspot could match a coincident margin that still has a number from before.
    for (const ShownMargin& entry : shown)
        SetHotspotOfMargin(entry.margin, noHotspot);
    for (const ShownMargin& entry : shown)
        CreateMarginHotspot(entry.margin, false);
}

void UICompBaseOrdinateDimension::UpdateFromMarginButtons()
{
    for (int hotspot = 0; hotspot < m_deleteMargin.GetCount(); hotspot++) {
        if (GetDeleteMarginComp(hotspot)->HasChanged())
            DeleteMargins(hotspot);
        else if (GetRedefineMarginComp(hotspot)->HasChanged())
            RedefineMargins(hotspot);
        else
            continue;
        // One press is handled per update, and the loop ends there. The button still exists after
        // a deletion, since DeleteMarginHotspot only hides it.
        return Close(GetDeleteMarginComp(hotspot));
    }
}

// Defining and deleting

bool UICompBaseOrdinateDimension::LaunchMarginDialog()
{
    // Anything but okay, such as a cancelled dialog, counts as false.
    return UIFW_create_command("Quor::AnnotUI::UICompOrdinateMargin",
               GetOrdinateBuilder()->GetBaseline()->GetOriginInUse(), nullptr, GetOrdinateBuilder())
        == UIFW_RESULT_okay;
}

void UICompBaseOrdinateDimension::UpdateFromDefineMargin()
{
    const Tag origin = GetOriginInUse();
    // Read before the dialog opens, to tell later which directions already had a defined margin.
    const std::vector<Tag> before = DIM_OORIG_ask_defined_margins_of_origin(origin);
    if (!origin || !LaunchMarginDialog())
        return;
    const Annot::BaseOrdinateDimensionBuilder* builder = GetOrdinateBuilder();
    // A direction keeps its active margin only if it had a defined margin before and one is active
    // now. Otherwise, as with the first margin of a direction, the choice is made afresh.
    for (const bool horizontal : horizontalThenVertical)
        if (!IsInEditMode()
            && !(std::ranges::count(before, horizontal, IsHorizontalOrdinate) && builder->GetActiveMargin(horizontal)))
            InitializeActiveMargin(origin, horizontal);
    CreateMarginDisplay(origin, false);
    SetMarginVisibility();

    UICOMP_toggle* automatic = m_origin->GetAutoPlacement();
    // This must be read before the next call, which sets the sensitivity anew.
    const bool wasPossible = automatic->ask_sensitivity();
    if (!SetAutoPlacementSensitivity())
        return;
    // Without a preview the remembered margins are made active directly. With one, the toggle's
    // own change handling runs, but only if automatic placement has just become possible.
    if (!GetPreviewObject())
        SetLastActiveMarginsActive(true);
    else if (!wasPossible)
        automatic->changed_after_update(automatic);
}

void UICompBaseOrdinateDimension::RedefineMargins(int hotspot)
{
    Annot::BaseOrdinateDimensionBuilder* builder = GetOrdinateBuilder();
    const std::vector<Tag> margins = GetMarginsOfHotspot(hotspot);
    // The builder carries the margins to the dialog and the redefined ones back. Both lists are
    // cleared afterwards, whether or not the dialog was accepted.
    builder->SetMarginsToRedefine(margins);
    const std::vector<Tag> redefined =
        !margins.empty() && LaunchMarginDialog() ? builder->GetRedefinedMargins() : std::vector<Tag>();
    builder->SetMarginsToRedefine({});
    builder->SetRedefinedMargins({});

    for (const Tag margin : redefined) {
        // If all margins of the hotspot were redefined, they keep it. If two of three were, the
        // first gets a new hotspot and the second joins it. It must be forced, because the first
        // margin still has its old hotspot and would match itself.
        if (redefined.size() != margins.size() && margin == redefined.front())
            CreateMarginHotspot(margin, true);
        else
            SetHotspotOfMargin(margin, FindMargin(redefined.front())->hotspot);
        // Moved only now, so that the hotspot just assigned can follow its first margin.
        MoveMarginDisplay(margin);
    }
}

void UICompBaseOrdinateDimension::DeleteMargins(int hotspot)
{
    const std::vector<Tag> margins = GetMarginsOfHotspot(hotspot);
    // The tags are a copy, so DeleteMargin can rewrite the lists during the loop.
    std::for_each(margins.rbegin(), margins.rend(), [this](Tag margin) { DeleteMargin(margin); });
}

void UICompBaseOrdinateDimension::DeleteMargin(Tag margin)
{
    // The margin must be shown, or value() throws. The copy is needed because the display, hotspot
    // and direction are used after the entry is gone.
    const ShownMargin deleted = FindMargin(margin).value();
    std::vector<ShownMargin> shown = GetShownMargins();
    std::erase_if(shown, [=](const ShownMargin& other) { return other.margin == margin; });
    SetShownMargins(shown);
    DISP_OBJ_delete_objects({ deleted.display });

    // Both questions about activity are settled before the margin is deleted. The choice of a
    // successor waits until after the update, because it asks the origin which margins it has.
    const bool wasLastActive = margin == GetLastActiveMargin(deleted.isHorizontal);
    if (margin == GetOrdinateBuilder()->GetActiveMargin(deleted.isHorizontal))
        JournalActiveMargin(deleted.isHorizontal, NULL_TAG);
    Journalled<JA::OrdinateMargin>().Delete(margin, GetOriginInUse());
    UpdateAtOnce(GetOriginInUse());
    if (wasLastActive)
        InitializeActiveMargin(GetOriginInUse(), deleted.isHorizontal);

    // A hotspot goes only with the last margin that shares it.
    if (deleted.hotspot != noHotspot && GetMarginsOfHotspot(deleted.hotspot).empty())
        DeleteMarginHotspot(deleted.hotspot);
    // Either field may be open on the margin just deleted.
    Close(m_marginNumber);
    Close(m_marginOffset);
    SetAutoPlacementSensitivity();
}

// The fields on the screen

// False when it is refused.
bool UICompBaseOrdinateDimension::AddMargins()
{
    const Tag margin = m_marginOfFields, origin = GetOriginInUse();
    // No margin was chosen for the fields, so there is nothing to add and nothing to refuse.
    if (!margin)
        return true;
    const int count = m_marginNumber->ask_value();
    // The whole count is checked before anything is created. With room for 3 more margins, 3 are
    // accepted, while 4 are refused with none added.
    if (count > Annot::mostDefinedMargins - DIM_OORIG_ask_number_of_defined_margins(origin)) {
        ask_framework()->error(this, Annot::tooManyMargins, ERROR_decode(Annot::tooManyMargins), true);
        return false;
    }
    Annot::BaseOrdinateDimensionBuilder* builder = GetOrdinateBuilder();
    const double spacing = m_marginSpacing->ask_value();
    // Offsets are counted from the chosen margin. From 10 with a spacing of 5 and a count of 3,
    // the new margins are at 15, 20 and 25, or at 5, 0 and -5 if the direction is reversed.
    for (int n = 1; n <= count; n++)
        Journalled<JA::OrdinateMarginCollection>().CreateOffsetMargin(builder->ask_owning_part(), origin, margin,
            ORD_MARGIN_ask_offset_distance(margin) + n * spacing * AskSign(margin));
    CreateMarginDisplay(origin, false);
    SetMarginVisibility();
    // The style keeps the spacing in units of the part: 10 on the sheet with a factor of 2 is
    // saved as 5. This happens even with a count of 0.
    builder->GetOrdinateStyle()->SetMarginSpacing(spacing / UnitFactorOf(origin));
    builder->GetOrdinateStyle()->SetMarginCount(count);
    return true;
}

void UICompBaseOrdinateDimension::MoveMargin()
{
    const Tag margin = m_marginOfFields;
    const double offset = m_marginOffset->ask_value() * AskSign(margin);
    // A change within the tolerance is dropped, so it causes neither a journal entry nor an
    // update.
    if (!margin || std::abs(offset - ORD_MARGIN_ask_offset_distance(margin)) <= EQ_ask_length_tolerance())
        return;
    Journalled<JA::OrdinateMargin>().SetOffset(margin, offset);
    MoveMarginDisplay(margin);
    UpdateAtOnce(GetOriginInUse());
}

// The menu

void UICompBaseOrdinateDimension::ask_popup_cand(std::vector<Tag>& candidates)
{
    Base::ask_popup_cand(candidates);
    // While a dimension is being created with a preview, the lines are not offered for the menu.
    if (IsInEditMode() || !GetPreviewObject())
        for (const ShownMargin& shown : GetShownMargins())
            candidates.push_back(shown.display);
}

int UICompBaseOrdinateDimension::ask_popup_items(GIT_popup_event_s* event, DYN_POP_item_s** items)
{
    // The menu actions run later and without the event, so they find their margin through this
    // object. If its line is gone by then, they do nothing.
    m_popupObject = event->object;
    return Base::ask_popup_items(event, items);
}

UICompDimensionGlue::MenuItems UICompBaseOrdinateDimension::ListMenuItems(GIT_popup_event_s& event)
{
    MenuItems items = Base::ListMenuItems(event);
    if (!event.object)
        AppendMenuItems(items, m_baseline, event);
    // Only margin lines get the items below.
    if (!GetMargin(event.object))
        return items;

    // With many dimensions there is no single active margin to choose, and when editing the toggle
    // is not offered either.
    if (const bool isActive = DisplayOf(event.object).lineFont == activeFont; !IsInEditMode() && !MakesMany())
        items.push_back({ .type = DYN_POP_item_s::toggle,
            .state = isActive ? DYN_POP_item_s::on : DYN_POP_item_s::off,
            .label = "Activate Margin",
            .action = [this, isActive] { ProcessActivateMarginPopup(!isActive); } });
    // Changing existing margins takes edit mode or an origin that is being created; adding new
    // ones is offered in either case.
    const bool canChange = IsInEditMode() || m_creatingNewOrdinateOrigin;
    if (canChange)
        items.push_back({ .label = "Delete Margin", .action = [this] { ProcessDeleteMarginPopup(); } });
    items.push_back({ .label = "Add Margins", .action = [this] { ProcessAddMarginsPopup(); } });
    if (canChange)
        items.push_back({ .label = "Move Margin", .action = [this] { ProcessMoveMarginPopup(); } });
    return items;
}

void UICompBaseOrdinateDimension::ProcessActivateMarginPopup(bool checked)
{
    const Tag margin = GetMargin(m_popupObject);
    if (!margin)
        return;
    SetMarginActive(margin, checked);
    SetAutoPlacementSensitivity();
}

void UICompBaseOrdinateDimension::ProcessDeleteMarginPopup()
{
    const Tag margin = GetMargin(m_popupObject);
    if (!margin)
        return;
    DeleteMargin(margin);
    // Only an edit has to be marked as changed here.
    if (IsInEditMode())
        ask_command()->SetChanged(true);
}

void UICompBaseOrdinateDimension::ProcessAddMarginsPopup()
{
    if (const Tag margin = GetMargin(m_popupObject)) {
        m_marginSpacing->set_value(
            GetOrdinateBuilder()->GetOrdinateStyle()->GetMarginSpacing() * UnitFactorOf(GetOriginInUse()));
        // The count starts at zero rather than at the one in the style, so nothing is added until
        // the user enters a number.
        m_marginNumber->set_value(0);
        OpenOnMargin(m_marginSpacing, margin);
    }
}

void UICompBaseOrdinateDimension::ProcessMoveMarginPopup()
{
    if (const Tag margin = GetMargin(m_popupObject)) {
        m_marginOffset->set_value(ORD_MARGIN_ask_offset_distance(margin) * AskSign(margin));
        OpenOnMargin(m_marginOffset, margin);
    }
}

void UICompBaseOrdinateDimension::OpenOnMargin(UICOMP* field, Tag margin)
{
    // AddMargins and MoveMargin act on this margin, not on the object of the menu, so it is set
    // before the dialog opens.
    m_marginOfFields = margin;
    field->AskSceneDialog()->SetLocation(FindLine(margin).location);
    field->AskSceneDialog()->SetActiveDialog(true);
    ask_framework()->SetFocus(field);
}

// Many dimensions need defined margins

bool UICompBaseOrdinateDimension::okay()
{
    // Margins are checked last, so there is no complaint about them while nothing has been picked.
    return Base::okay()
        && (!MakesMany() || (!m_autoAssociativities->ask_picks().empty() && AreProperMarginsDefinedForMultiple()));
}

bool UICompBaseOrdinateDimension::AreProperMarginsDefinedForMultiple()
{
    const bool needsHorizontal = IsDirectionActive(true), needsVertical = IsDirectionActive(false);
    if (!GetOriginInUse() || (!needsHorizontal && !needsVertical))
        return false;
    // Inferred margins do not count here. A direction that is switched off needs none.
    const std::vector<Tag> margins = DIM_OORIG_ask_defined_margins_of_origin(GetOriginInUse());
    if (std::ranges::all_of(horizontalThenVertical, [&](bool horizontal) {
            return !IsDirectionActive(horizontal) || std::ranges::count(margins, horizontal, IsHorizontalOrdinate);
        }))
        return true;

    // With both directions on, the last text is used even if only one of them lacks a margin.
    const char* text = !needsHorizontal ? "Vertical margins must be defined before dimensions can be created."
        : !needsVertical                ? "Horizontal margins must be defined before dimensions can be created."
                         : "Defined margins must exist in both the horizontal and vertical direction before dimensions "
                           "can be created.";
    const bool isAfterPickOrAtOkay = m_autoAssociativities->HasChanged() || ask_framework()->GetEventObjects().empty();
    // The action is recorded only when a complaint is due, so the same action does not bring up
    // the message twice. The answer is false either way.
    if (const int action = ask_command()->AskLastAction();
        isAfterPickOrAtOkay && std::exchange(m_actionOfLastComplaint, action) != action)
        ask_framework()->error(this, 0, text);
    return false;
}

}
