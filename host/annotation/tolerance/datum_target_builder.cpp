/*
 * Builds datum targets: a circle with the target area's size, if it has one, above the label and
 * index. The builder's properties are gathered by AskValues into a DatumTargetValues, which is
 * handed on as the annotation's details and also yields the lines that are measured for the
 * circle. Inherit and StartEdit go the other way and fill the builder from an existing target.
 * Sizes are checked only as far as the chosen type uses them.
 */
#include "host/annotation/tolerance/datum_target_builder.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <limits>
#include <set>

#include "host/annotation/core/style_builder.h"
#include "host/annotation/text/text_check.h"
#include "host/annotation/text/text_size.h"
#include "host/interfaces/builder_collections.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/system/numbers.h"
#include "host/system/settings.h"

namespace Quor::Annot {

OM_SCHEMA(DraftDatumTarget, OM::ModelClass);
OM_SCHEMA(DatumTargetBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(
    JA::AnnotationManager::interfaceName, "CreateDraftingDatumTargetBuilder", &CreateBuilder<DatumTargetBuilder>);

const Headless::LengthProperties s_lengths(&DatumTargetBuilder::ThisClassId, { "AreaSize" });

const System::SettingDefault s_defaults[] {
    { System::SettingKind::Preference, "PMI_ask_standard", 0 },
    { System::SettingKind::Preference, "ANN_GBL_ask_pmi_datum_label_default", std::string("A") },
};

UString DescribeArea(const DatumTargetValues& target)
{
    constexpr int decimals = 6;  // A size that was inherited in other units may have any number
    const auto write = [](double size) { return STR_write_number(size, decimals); };
    const auto diameter = [&](double size) { return "<O>" + write(size); };
    const TargetSizes& sizes = target.sizes;
    switch (target.type) {
    // A rectangle of 20 by 10 reads "20 X 10". A ring shows the outer diameter before the inner
    // one.
    case targetRectangular: return write(sizes.width) + " X " + write(sizes.height);
    case targetCircular: return diameter(sizes.outerDiameter);
    case targetAnnular: return diameter(sizes.outerDiameter) + " / " + diameter(sizes.innerDiameter);
    case targetSpherical: return "S" + diameter(sizes.outerDiameter);
    case targetArbitrary:
    // These have no measurable size, so the text entered for the area is shown as it stands.
    case targetWithoutShape: return target.areaSize;
    default: return {};
    }
}

}

TargetSizes TargetSizes::Usual()
{
    const double large = Headless::ByWorkUnits(10, 0.4), small = Headless::ByWorkUnits(1, 0.04);
    // In the order width, height, outer and inner diameter. The inner one is a tenth of the outer,
    // so a new ring passes Check.
    return { large, large, large, small };
}

int TargetSizes::Check(int type) const
{
    // A ring counts as round too, so its outer diameter is checked with those of circles and
    // spheres. Sizes the type does not use may be 0 or less.
    const bool isRing = type == targetAnnular, isRound = isRing || type == targetCircular || type == targetSpherical;
    if ((type == targetRectangular && std::min(width, height) <= 0) || (isRound && outerDiameter <= 0)
        || (isRing && innerDiameter <= 0))
        return sizeIsNotPositive;
    // Equal diameters are refused as well, since the ring would have no area. 0 means that the
    // sizes are good.
    return isRing && innerDiameter >= outerDiameter ? diametersOutOfOrder : 0;
}

TEXT_lines_s DatumTargetValues::AskLines() const
{
    TEXT_lines_s lines { DescribeArea(*this), label + UString(std::to_string(index)) };
    // Drops the area line when there is nothing to show: label "A" and index 2 then give the
    // single line "A2". The label line stays, as it has at least the index.
    std::erase(lines, UString());
    return lines;
}

void DatumTargetValues::VisitObjects(const std::function<void(Tag)>& visit) const { visit(region); }

Math::Point2 AskTargetCircle(const Math::Point2& text)
{
    // The diagonal of the text's box is the diameter of the smallest circle around it: 3 by 4
    // needs 5.
    const double diameter = std::hypot(text.x, text.y);
    return { diameter, diameter };
}

DatumTargetBuilder::DatumTargetBuilder()
{
    DeclareSize<&TargetSizes::width>("Width");
    DeclareSize<&TargetSizes::height>("Height");
    DeclareSize<&TargetSizes::outerDiameter>("OuterDiameter");
    DeclareSize<&TargetSizes::innerDiameter>("InnerDiameter");
    m_sizes = TargetSizes::Usual();
    m_Index = 1;
}

void DatumTargetBuilder::validate()
{
    // The cast is needed because isdigit is undefined for negative values, which the first byte of
    // a non-ASCII label may have.
    if (GetLabel().empty() || std::isdigit(static_cast<unsigned char>(GetLabel().utf8_str()[0])))
        ERROR_raise(illegalTargetLabel);
    if (m_Index < 1)
        ERROR_raise(illegalTargetIndex);
    if (const int code = GetSizes().Check(m_Type))
        ERROR_raise(code);
    CheckTexts(AskTexts());
}

void DatumTargetBuilder::ReverseMovableModifier()
{
    constexpr double halfTurn = 180;
    // The remainder keeps the angle below a full turn: 270 becomes 450 and then 90. Reversing
    // twice gives the first angle back.
    m_MovableModifierAngle = std::fmod(m_MovableModifierAngle + halfTurn, 2 * halfTurn);
}

void DatumTargetBuilder::Inherit(Tag target)
{
    const auto* source = OM::TagToTypedPointer<DraftDatumTarget>(target);
    if (!source)
        return;
    const DatumTargetValues& values = source->GetValues();
    m_Label = values.label;
    // The label must be set before this, because FindFreeIndex compares with the builder's present
    // label. The search starts from the builder's own index, not from that of the source.
    m_Index = FindFreeIndex(m_Index);
    m_Type = values.type;
    // The source may be in other units than the work part. Its lengths are converted, including
    // the one written in the area's text, but not its angle.
    const double factor = Headless::FactorToWorkUnits(target);
    m_sizes = { values.sizes.width * factor, values.sizes.height * factor, values.sizes.outerDiameter * factor,
        values.sizes.innerDiameter * factor };
    m_AreaSize = Headless::ScaleLength(values.areaSize, factor).GetString();
    m_TerminatorType = values.terminatorType;
    m_Movable = values.isMovable;
    m_MovableModifierAngle = values.movableModifierAngle;
    m_Style->InheritSettingsFromObject(target);
}

int DatumTargetBuilder::FindFreeIndex(int index) const
{
    // The annotation being edited, or the preview for a new one. Its index must not count as
    // taken, or the builder would move away from its own number.
    const auto* own =
        OM::TagToTypedPointer<ANNOT_annotation>(AskObject() ? AskObject()->GetTag() : GetPreviewObjectTag());
    std::set<int> taken;
    for (const DraftDatumTarget* target : OM::AskObjectsOfPart<DraftDatumTarget>(GetPartOfAnnotation())) {
        // For PMI, targets with the same owner count as its own too.
        const bool isOwn = own && (target == own || (IsPmi() && target->GetOwner() == own->GetOwner()));
        // Indices are unique only among targets with the same label, and apart for PMI and
        // drawings.
        if (!isOwn && target->IsMadeForPmi() == IsPmi() && target->GetDatumLabel() == GetLabel())
            taken.insert(target->GetValues().index);
    }
    // Takes the next gap upwards: from 1 with 1, 2 and 4 taken, the result is 3. The limit
    // prevents an overflow, so the largest int is returned even if taken.
    while (taken.contains(index) && index < std::numeric_limits<int>::max())
        index++;
    return index;
}

DatumTargetValues DatumTargetBuilder::AskValues() const
{
    DatumTargetValues values;
    values.label = m_Label;
    values.index = m_Index;
    values.type = static_cast<DatumTargetType>(GetType());
    values.sizes = GetSizes();
    values.areaSize = m_AreaSize;
    values.terminatorType = m_TerminatorType;
    values.isMovable = m_Movable;
    values.movableModifierAngle = m_MovableModifierAngle;
    return values;
}

void DatumTargetBuilder::CompleteData(GlueBuilderData& data) const
{
    // A new object on each call, so later changes to the builder do not reach data already handed
    // out.
    data.details = std::make_shared<DatumTargetValues>(AskValues());
}

AnnotationKind DatumTargetBuilder::AskKind(const GlueBuilderData&) const
{
    return { DraftDatumTarget::ThisClassId, RM_annotation, RM_id_symbol };
}

Math::Point2 DatumTargetBuilder::AskSize() const
{
    // Measures the same lines that the values yield for display, so area and label both fit the
    // circle.
    return AskTargetCircle(MeasureText(AskValues().AskLines(), *m_Style));
}

// Type and sizes may have followed a region since.
void DatumTargetBuilder::StartEdit()
{
    // The cast requires that AskObject returns a DraftDatumTarget.
    const DatumTargetValues& values = static_cast<const DraftDatumTarget*>(AskObject())->GetValues();
    m_Type = values.type;
    m_sizes = values.sizes;
}

}

namespace Quor {

// The function's own name is the name of the setting, here and below. Renaming a function would
// part it from its default in s_defaults and from stored settings.
int PMI_ask_standard() { return System::Settings::GetInt(System::SettingKind::Preference, __func__); }

UString ANN_GBL_ask_pmi_datum_label_default()
{
    return System::Settings::GetString(System::SettingKind::Preference, __func__);
}

}
