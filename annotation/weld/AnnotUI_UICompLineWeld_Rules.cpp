// What the choices in a weld symbol allow of each other.

#include <algorithm>
#include <charconv>

#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/weld/AnnotUI_UICompLineWeld.h"
#include "host/dialog/named_properties.h"
#include "host/display/views.h"

namespace Quor::AnnotUI {

using namespace WeldOptions;

namespace {

void SetSensitivity(std::initializer_list<UICOMP*> controls, bool sensitive)
{
    for (UICOMP* control : controls)
        control->set_sensitivity(sensitive);
}

// As far as its text is a number: "5 mm" is.
bool IsPositive(const UICOMP_string& field)
{
    const std::string text = field.ask_value().utf8_str();
    // from_chars accepts neither leading spaces nor a plus sign, so both are skipped. An empty
    // text, or one that starts with no number, leaves 0, and whatever follows the number is
    // ignored: " +5 mm" gives 5, "mm 5" gives 0. An insensitive field counts as not positive
    // whatever it holds.
    const std::size_t start = std::min(text.find_first_not_of(" +"), text.size());
    double number = 0;
    std::from_chars(text.data() + start, text.data() + text.size(), number);
    return field.ask_sensitivity() && number > 0;
}

void ApplyCompoundRule(UICompLineWeldData& side, bool allowsDetail)
{
    UICOMP_toggle& isCompound = *side.GetIsCompound();
    const bool canBeCompound = IsOneOf(side.GetWeldSymbolComponent()->ask_value(),
        { squareButt, bevelGroove, broadBevelGroove, jGroove, flaredBevelGroove });
    isCompound.set_sensitivity(canBeCompound && allowsDetail);
    if (canBeCompound && !allowsDetail)
        isCompound.set_value(false);
    // The prefix is left out here because it depends on the standard and the contour as well; it
    // keeps the state it has. When the weld is not compound, the whole row goes insensitive.
    if (canBeCompound && isCompound.ask_value())
        SetSensitivity({ side.GetCompoundWeldSizeComponent(), side.GetCompoundWeldSizeEditorComponent() }, true);
    else
        side.SetCompoundRowSensitivity(false);
}

void SetSizeAndLengthSensitivity(const UICompLineWeldData& side, bool sensitive)
{
    SetSensitivity({ side.GetWeldSizeComponent(), side.GetWeldSizeEditorComponent(), side.GetLengthPitchComponent(),
                       side.GetLengthPitchEditorComponent() },
        sensitive);
}

}

int UICompLineWeld::GetEnumerationValue(UICOMP_enum* list) { return list->ask_sensitivity() ? list->ask_value() : 0; }

void UICompLineWeld::SetSensitivityAll()
{
    SetSensitivityOnOtherSide();
    SetSensitivityOnArrowSide();
    SetSensitivityOnIdLine();
    SetSensitivityOnStaggered();
    SetSensitivityOnProcess();
    SetSensitivityOnSeam();
}

void UICompLineWeld::SetSensitivityOnOtherSide() { ApplySideRules(*m_otherSideWeldData, *m_arrowSideWeldData); }

void UICompLineWeld::SetSensitivityOnArrowSide()
{
    m_arrowSideWeldData->GetWeldSymbolComponent()->set_enum_visibility(solderedJoint, false);
    ApplySideRules(*m_arrowSideWeldData, *m_otherSideWeldData);
}

// The general rules come first and the exceptions last, since a later call overrides an earlier
// one. A side with noWeld, or without room for a weld, loses its details, but room for
// melt-through still leaves it size and length.
void UICompLineWeld::ApplySideRules(UICompLineWeldData& side, UICompLineWeldData& opposite)
{
    const int standard = AskShownStandard();
    UICOMP_enum& types = *side.GetWeldSymbolComponent();
    using enum Annot::LineWeldBuilder::Room;
    const auto room = GetWeldBuilder()->AskRoomFor(*OM::Cast<Annot::LineWeldDataBuilder>(side.ask_component()));
    const bool allowsDetail = room == forWeld && types.ask_value() != noWeld;

    // Keeps a fold joint to one side: once the opposite side has it, this list hides it.
    if (IsIsoFamily(standard) && GetEnumerationValue(m_idLine) < centeredSpot)
        types.set_enum_visibility(foldJoint, opposite.GetWeldSymbolComponent()->ask_value() != foldJoint);
    types.set_sensitivity(room == forWeld);
    SetSensitivity(
        { side.GetFinishSymbolComponent(), side.GetContourSymbolComponent(), side.GetGrooveCountersinkAngleComponent(),
            side.GetNumberRootDepthComponent(), side.GetNumberRootDepthEditorComponent() },
        allowsDetail);
    ApplyCompoundRule(side, allowsDetail);
    side.GetWeldSizeCodeComponent()->set_sensitivity(allowsDetail && IsIsoFamily(standard));
    SetSizeAndLengthSensitivity(side, allowsDetail || room == forMeltThrough);

    if (IsOneOf(types.ask_value(), { edge, edge2 }))
        side.GetContourSymbolComponent()->set_sensitivity(false);
    // Asked after the contour's sensitivity is settled, so the contour of an edge weld counts as 0
    // here. Otherwise melt-through brings the size prefix back even outside the ISO family.
    if (GetEnumerationValue(side.GetContourSymbolComponent()) == meltThrough && HasMeltThrough(standard)) {
        side.GetWeldSizeCodeComponent()->set_sensitivity(true);
        side.SetCompoundRowSensitivity(side.GetIsCompound()->ask_value());
    }
}

void UICompLineWeld::SetSensitivityOnIdLine()
{
    const int other = GetEnumerationValue(m_otherSideWeldData->GetWeldSymbolComponent());
    const int arrow = GetEnumerationValue(m_arrowSideWeldData->GetWeldSymbolComponent());
    const auto eitherIs = [=](std::initializer_list<int> types) {
        return IsOneOf(other, types) || IsOneOf(arrow, types);
    };
    const bool isSoldered = other == solderedJoint, isSpot = eitherIs({ spot, spot2 }),
               isSeam = eitherIs({ seam, seam2 }), canBeCentered = isSoldered || isSpot || isSeam;
    const bool mustBePlain = (other == noWeld && arrow == noWeld) || eitherIs({ surfaceJoint, foldJoint, kGroove });

    // A soldered joint rules out the plain line and both id lines, so centered is what remains,
    // and the last branch below selects it.
    m_idLine->set_enum_sensitivity(plainLine, !isSoldered);
    for (const int line : { idLineAbove, idLineBelow })
        m_idLine->set_enum_sensitivity(line, IsIsoFamily(AskShownStandard()) && !isSoldered && !mustBePlain);
    m_idLine->set_enum_visibility(centeredSpot, false);
    m_idLine->set_enum_visibility(centeredSeam, false);
    m_idLine->set_enum_sensitivity(centered, canBeCentered);

    // A spot weld whose line is centeredSpot gets centered. If the spot then becomes a bevelGroove
    // and no other type allows centering, centered is no longer possible and the line falls back
    // to plainLine. The plain case is tested first and so wins over a soldered joint.
    const int line = GetEnumerationValue(m_idLine);
    if (mustBePlain || (line == centered && !canBeCentered))
        m_idLine->set_value(plainLine);
    else if (isSoldered || (isSpot ? line == centeredSpot : isSeam && line == centeredSeam))
        m_idLine->set_value(centered);
}

void UICompLineWeld::SetSensitivityOnStaggered()
{
    const auto canBeStaggered = [this](const UICompLineWeldData& side) {
        const int type = GetEnumerationValue(side.GetWeldSymbolComponent());
        // This relies on the order of the enumeration: a type placed between raisedEdges and stake
        // can be staggered without being named here.
        return (type >= raisedEdges && type <= stake)
            || IsOneOf(type, { steepVGroove, steepBevelGroove, intermittent, notSpecified });
    };
    m_staggeredWeld->set_sensitivity(canBeStaggered(*m_otherSideWeldData) || canBeStaggered(*m_arrowSideWeldData));
}

void UICompLineWeld::SetSensitivityOnProcess()
{
    SetSensitivity({ m_reference, m_referenceEditor }, GetEnumerationValue(m_tail) != 0);
}

void UICompLineWeld::SetSensitivityOnSeam()
{
    if (!OffersSeams() || (GetEditedWeld() && GetEditedWeld()->IsInheritedPMI())) {
        m_seamGroup->set_visibility(false);
        return;
    }
    // Seams and an annotation view exclude each other: a view disables the group, and a pick in
    // either seam selection disables the view.
    m_seamGroup->set_sensitivity(!m_origin->GetAnnotationView());
    UI::FW::SetLogicalProperty(m_origin, "AnnotationViewSensitivity",
        m_topSeamObject->ask_picks().empty() && m_sideSeamObjects->ask_picks().empty());
    m_seamGroup->set_visibility(VIEW_ask_type(DSS_VIEW_ask_work_view()) == VIEW_sheet);
    if (!m_seamGroup->ask_visibility())
        return;

    const int line = GetEnumerationValue(m_idLine);
    // The id line decides which side can carry the top seam: plainLine allows either, idLineBelow
    // only the other side, idLineAbove only the arrow side, and centered neither. With
    // idLineBelow, a bevelGroove of size 5 on the arrow side alone leaves the selection
    // insensitive.
    SetSensitivity({ m_topSeamObject, m_flipDirection },
        (IsOneOf(line, { plainLine, idLineBelow }) && CanHaveSeam(*m_otherSideWeldData, m_topSeamObject))
            || (IsOneOf(line, { plainLine, idLineAbove }) && CanHaveSeam(*m_arrowSideWeldData, m_topSeamObject)));
    // Side seams do not depend on the id line; one suitable side is enough.
    SetSensitivity({ m_sideSeamObjects, m_flipVertical, m_flipHorizontal },
        CanHaveSeam(*m_otherSideWeldData, m_sideSeamObjects) || CanHaveSeam(*m_arrowSideWeldData, m_sideSeamObjects));
}

// The top seam needs a positive weld size, a side seam also a positive value in the number or root
// depth field. A size of 5 with that field empty therefore serves the top seam only.
bool UICompLineWeld::CanHaveSeam(const UICompLineWeldData& side, UICOMP_selection* seamSelection)
{
    return IsPositive(*side.GetWeldSizeComponent())
        && (seamSelection == m_topSeamObject || IsPositive(*side.GetNumberRootDepthComponent()))
        && IsWeldTypeValidForSeam(side.GetWeldSymbolComponent(), seamSelection);
}

bool UICompLineWeld::IsWeldTypeValidForSeam(UICOMP_enum* weldType, UICOMP_selection* selection)
{
    const int type = GetEnumerationValue(weldType);
    if (type == edge)
        return selection != m_sideSeamObjects;
    return !IsOneOf(type,
        { flaredVGroove, flaredBevelGroove, steepVGroove, steepBevelGroove, backing, surfaceJoint, inclinedJoint,
            foldJoint, stud, surfacing });
}

}
