/*
 * Draws the border, letters and arrows of a section plane, and keeps the symbol in step with its
 * builder. Start comes first and either reads an existing symbol or proposes letters. PlaceCPS
 * makes or brings back the symbol and writes all values to it; after that the update methods write
 * single values and redraw. CondemnCPS hides a symbol that was there at the start and deletes one
 * that the builder made, and DeleteCondemnedCPS deletes the hidden one.
 */
#include "host/pmi/section/cutting_plane_symbol.h"

#include "host/annotation/text/text_size.h"
#include "host/automation/description.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/section/section_view_builder.h"
#include "host/pmi/tolerance/datum.h"
#include "host/system/settings.h"

namespace Quor::PMI {

OM_SCHEMA(PlanarCPS, OM::ModelClass);
OM_SCHEMA(CuttingPlaneSymbolBuilder, OM::ModelClass);

namespace {

using System::SettingKind;

constexpr int cornerCount = 4;
constexpr int symbolSubtype = 46;

UString FormName(const UString& letters, int format)
{
    // The letter A gives "A" for oneLetter and "A-A" for any other format. Callers must therefore
    // rule out userDefined first, as GetCPSName does through NamesView.
    return format == CuttingPlaneSymbolBuilder::oneLetter ? letters
                                                          : STR_format("%s-%s", letters.utf8_str(), letters.utf8_str());
}

const JAM::InterfaceRegistrant<JA::CuttingPlaneSymbolBuilder> s_interface;
const System::SettingDefault s_standard { SettingKind::Preference, "GetPlanarCPSStandard", 0 };

const Headless::Describer<PlanarCPS> s_describer([](const PlanarCPS& symbol, Headless::Description& text) {
    text.Show("letters", symbol.letters.Get());
    text.Show("arrow at", symbol.GetArrowLocation());
    text.Add("arrows", symbol.arrows->count);
    text.Add("view name format", symbol.viewNameFormat);
    text.Add("border font", symbol.borderFont);
    text.Add("border color", symbol.borderColor);
    text.Add("shaded", symbol.isShaded);
    text.Add("text plane", symbol.textPlane);
});

}

Math::Point3 SectionBorder::GetCorner(int index) const
{
    constexpr Math::Point2 sides[cornerCount] { { -1, -1 }, { 1, -1 }, { 1, 1 }, { -1, 1 } };
    // Index 4 is corner 0 again, which lets GetOutline close the border with corner + 1. With a
    // half size of 20 by 10, corner 1 lies 20 along the first axis and -10 along the second. The
    // index must not be negative, as the remainder would be too.
    const Math::Point2& side = sides[index % cornerCount];
    return centre + Row(axes, 0) * (side.x * halfSize.x) + Row(axes, 1) * (side.y * halfSize.y);
}

// Arrows show the direction of sight, so those that point away stand behind the plane.
Math::Vector3 PlanarCPS::GetArrowDirection() const { return Row(border->axes, 2) * (arrows->pointAway ? -1.0 : 1.0); }

std::vector<Headless::Shape> PlanarCPS::GetOutline() const
{
    std::vector<Headless::Shape> lines;
    const auto add = [&](const Math::Point3& start, const Math::Point3& end) {
        lines.push_back({ .kind = Headless::ShapeKind::Line, .start = start, .end = end });
    };
    for (int corner = 0; corner < cornerCount; corner++)
        add(border->GetCorner(corner), border->GetCorner(corner + 1));
    for (int arrow = 0; arrow < arrows->count; arrow++) {
        // A second arrow stands on the next corner: with placement 3 the two use corners 3 and 0.
        const Math::Point3 anchor = border->GetCorner(arrows->placement + arrow);
        add(anchor, anchor + GetArrowDirection() * arrows->length);
    }
    return lines;
}

void PlanarCPS::LayOut(Math::GrowingBox& box)
{
    const TEXT_lines_s lines { letters.Get() };
    SetShownText(lines, Annot::MeasureText(lines, style->lettering, GetOwningPart()));
    for (const Headless::Shape& line : GetOutline())
        box.Add(Headless::BoxAround(line));
}

int CPSUtils::GetPlanarCPSStandard(Tag)
{
    return System::Settings::GetInt(SettingKind::Preference, "GetPlanarCPSStandard");
}

CuttingPlaneSymbolBuilder::CuttingPlaneSymbolBuilder()
{
    // Agrees with the count of 2 that new arrows have, before anything is written.
    m_UseTwoArrows = true;
    m_Style = OM::NewObject<Annot::StyleBuilder>();
    DeclareProperty<&CuttingPlaneSymbolBuilder::GetArrowDirection, &CuttingPlaneSymbolBuilder::SetArrowDirection>(
        "ArrowDirection");
}

void CuttingPlaneSymbolBuilder::Start(Tag part, PlanarCPS* symbol, Tag ownView)
{
    SetOwningPart(part);
    m_symbol = symbol;
    // This reference stays when m_symbol is cleared, and so tells a symbol that was there before
    // from one that the builder made.
    m_original = symbol;
    m_wasHidden = symbol && symbol->hidden;
    m_DisplayCuttingPlaneSymbol = symbol != nullptr;
    if (symbol)
        ReadFrom(*symbol);
    else
        ProposeLetters(ownView);
}

// A view that has lost its symbol keeps the name that these letters would give.
void CuttingPlaneSymbolBuilder::ProposeLetters(Tag ownView)
{
    std::set<UString> used = AskLettersOfOthers();
    const auto isNameFree = [&](NameFormat format) {
        // Both formats are tried, so that the user can switch between them without meeting a name
        // that is taken.
        return CheckViewName(ask_owning_part(), FormName(m_CuttingPlaneSymbolText, format), ownView) == 0;
    };
    // Rejected letters join the used ones, so that the next round gets others. If they were in the
    // set already, insert reports false and the loop ends instead of going round forever.
    do
        m_CuttingPlaneSymbolText = AskNextLetters(used);
    while (!(isNameFree(oneLetter) && isNameFree(twoLetters)) && used.insert(m_CuttingPlaneSymbolText).second);
}

void CuttingPlaneSymbolBuilder::ReadFrom(const PlanarCPS& symbol)
{
    // Takes the whole record, as placement, direction and length have no other value in the
    // builder.
    m_arrows = symbol.arrows.Get();
    m_UseTwoArrows = symbol.arrows->count == 2;
    m_CuttingPlaneSymbolText = symbol.letters.Get();
    m_ViewNameFormat = symbol.viewNameFormat.Get();
    m_Font = symbol.borderFont.Get();
    m_Color = symbol.borderColor.Get();
    m_ShadedPlane = symbol.isShaded.Get();
    m_TextPlaneRelativeToArrow = symbol.textPlane.Get();
    m_Style->SetAnnotationPreferences(symbol.style);
}

PlanarCPS* CuttingPlaneSymbolBuilder::CreateSymbol() const
{
    auto* symbol = OM::NewObject<PlanarCPS>();
    symbol->SetOwningPart(ask_owning_part());
    symbol->SetEntityType(RM_annotation, symbolSubtype);
    PmiObject::Create(*symbol);
    return symbol;
}

PlanarCPS* CuttingPlaneSymbolBuilder::PlaceCPS(const SectionBorder& border)
{
    if (!GetSymbol()) {
        m_symbol = HadSymbol() ? static_cast<PlanarCPS*>(m_original) : CreateSymbol();
        // CondemnCPS may have hidden the symbol, so it gets back the state that Start found.
        m_symbol->hidden = m_wasHidden.Get();
    }
    // The border goes in before the updates below, because each of them redraws and the outline is
    // built from its corners.
    m_symbol->border = border;
    m_symbol->SetOrientation(border.axes);
    m_symbol->SetOrigin(border.centre);
    m_symbol->viewNameFormat = GetViewNameFormat();
    UpdateCPSLabel();
    UpdateCPSLineFont();
    UpdateCPSColor();
    UpdateCPSShadedPlane();
    UpdateTextPlaneRelativeToArrow();
    // This writes the arrows as well, so they need no call of their own here.
    UpdateCPSStyle();
    return m_symbol;
}

void CuttingPlaneSymbolBuilder::CondemnCPS()
{
    PlanarCPS* symbol = m_symbol;
    // Cleared before the deletion, so that the builder no longer refers to an object that is going
    // away.
    m_symbol = nullptr;
    if (symbol && HadSymbol())
        symbol->hidden = true;
    else if (symbol)
        UPDATE_delete_objects_immediately({ PMI_ask_owner(symbol->GetTag()) });
}

void CuttingPlaneSymbolBuilder::DeleteCondemnedCPS()
{
    // A symbol that was placed again after being condemned is kept.
    if (HadSymbol() && !GetSymbol())
        UPDATE_delete_objects_immediately({ PMI_ask_owner(m_original->GetTag()) });
}

// Letters

std::set<UString> CuttingPlaneSymbolBuilder::AskLettersOfOthers() const
{
    std::set<UString> used;
    for (const PlanarCPS* symbol : OM::AskObjectsOfPart<PlanarCPS>(ask_owning_part()))
        if (symbol != GetSymbol() && symbol != m_original)
            used.insert(symbol->letters.Get());
    return used;
}

int CuttingPlaneSymbolBuilder::IsValidCPSName(const UString& letters) const
{
    return CheckLetters(letters, AskLettersOfOthers());
}

bool CuttingPlaneSymbolBuilder::HasInvalidText() const
{
    // The empty set means that letters used by another symbol don't count as invalid here, unlike
    // in IsValidCPSName.
    return m_DisplayCuttingPlaneSymbol && CheckLetters(GetCuttingPlaneSymbolText(), {}) != 0;
}

UString CuttingPlaneSymbolBuilder::GetCPSName(const UString& viewName) const
{
    return NamesView() ? FormName(m_CuttingPlaneSymbolText, m_ViewNameFormat) : viewName;
}

// Arrows

void CuttingPlaneSymbolBuilder::UpdateCPSArrows()
{
    PlanarCPS::Arrows& arrows = m_arrows.Edit();
    arrows.count = m_UseTwoArrows ? 2 : 1;
    // The head's length comes from the style, which is why UpdateCPSStyle has to end with this
    // method.
    arrows.leastLength = m_Style->GetArrowLength();
    Write(&PlanarCPS::arrows, arrows);
}

void CuttingPlaneSymbolBuilder::UpdateCPSStyle()
{
    Write(&PlanarCPS::style, m_Style->GetAnnotationPreferences());
    UpdateCPSArrows();
}

void CuttingPlaneSymbolBuilder::SetArrowDirection(int direction)
{
    m_arrows.Edit().pointAway = direction == awayFromPlane;
    UpdateCPSArrows();
}

void CuttingPlaneSymbolBuilder::AlternateCPSArrows()
{
    m_arrows.Edit().placement = (m_arrows->placement + 1) % cornerCount;
    UpdateCPSArrows();
}

void CuttingPlaneSymbolBuilder::SetArrowDragLocation(const Math::Point3& location)
{
    // Only the movement along the arrow counts. With the anchor at the origin and the direction
    // (0, 0, -1), a drag to (5, 0, -12) gives a length of 12.
    SetArrowDragValue(Dot(location - GetArrowAnchorLocation(), m_symbol->GetArrowDirection()));
}

void CuttingPlaneSymbolBuilder::SetArrowDragValue(double length)
{
    m_arrows.Edit().length = length;
    UpdateCPSArrows();
}

}
