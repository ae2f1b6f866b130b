/*
 * Fills, lays out and updates the controls for one side of the reference line. At first the block
 * has the standard from ANN_GBL_ask_weld_symbol_std and lists for an undecided side.
 * SetWeldSymbolIconsAndOptionsPerStandard then settles the side and the standard: it stacks the
 * rows, fills the lists again and limits them to what the standard and the weld's release have.
 * While the dialog is open, update() answers a new weld type, the compound toggle and the editor
 * buttons. These steps share m_weldStandard, which must be set before a list is filled.
 */
#include "annotation/weld/AnnotUI_UICompLineWeldData.h"

#include "annotation/weld/AnnotUI_UICompLineWeld.h"
#include "common/choices.h"
#include "common/layout_attachments.h"
#include "common/text_fields.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"

namespace Quor::AnnotUI {

using namespace UI::FW;
using namespace WeldOptions;

namespace {

using Components = std::initializer_list<UICOMP*>;

void HideTitle(UICOMP* control, const char* title = "")
{
    control->set_title(title);
    SetLogicalProperty(control, "TitleVisibility", false);
}

// Each stands below its upper neighbour.
void LayOutRow(UICOMP* above, Components row)
{
    for (UICOMP* control : row)
        SetDialogLayoutAttachments(control, above);
}

}

void UICompLineWeldData::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    m_weldStandard = AskWeldStandard();
    create_tree(OM::Cast<Annot::LineWeldDataBuilder>(builder), true);
}

ANN_GBL_weld_symbol_standard_t UICompLineWeldData::AskWeldStandard() { return ANN_GBL_ask_weld_symbol_std(); }

const char* UICompLineWeldData::AskBlockName()
{
    return GetClassId() == ThisClassId ? "LineWeldDataBuilder" : Base::AskBlockName();
}

std::vector<UICOMP_string*> UICompLineWeldData::GetTextFields() const
{
    return { m_grooveCountersinkAngle, m_numberRootDepth, m_weldSize, m_compoundWeldSize, m_lengthPitch };
}

// Configuration

void UICompLineWeldData::set_default_configuration()
{
    constexpr int prefixWidth = 3;
    HideTitle(m_finishSymbol);
    m_finishSymbol->set_titles({ "##12None", "Chipping", "Grinding", "Hammering", "Machining", "Rolling", "Peening" });
    HideTitle(m_contourSymbol, "Contour");
    m_weldSymbol->set_title("");
    for (UICOMP* list : Components { m_contourSymbol, m_weldSymbol })
        SetLogicalProperty(list, "IconsOnly", true);
    // The side is not known yet; SetTopDefaultConfiguration or SetBottomDefaultConfiguration fills
    // both lists again for the real one.
    OfferLists(Side::undecided);

    m_weldSizeCode->set_titles(ListSizePrefixes());
    m_compoundWeldSizeCode->set_titles({ "##14None", "a", "c", "d", "s", "z", "p" });
    for (UICOMP_enum* prefix : { m_weldSizeCode.Get(), m_compoundWeldSizeCode.Get() }) {
        HideTitle(prefix);
        prefix->set_width(prefixWidth);
    }
    m_isCompound->set_title("Compound Weld");
    m_isCompound->SetTooltipText("Compound Weld");
    SetLogicalProperty(m_isCompound, "TitleVisibility", true);
    ConfigureFields();
    LayOutColumns();
}

void UICompLineWeldData::ConfigureFields()
{
    const struct {
        UICOMP_string* field;
        const char* tooltip;
        int width;
    } fields[] = {
        { m_grooveCountersinkAngle, "Groove Angle or Countersink Angle", 6 },
        { m_numberRootDepth, "Number of Welds or Root Opening or Depth of Weld", 6 },
        { m_weldSize, "Weld Size", 3 },
        { m_compoundWeldSize, "Compound Weld Size", 3 },
        { m_lengthPitch, "Length and/or Pitch", 0 },
    };
    for (const auto& [field, tooltip, width] : fields) {
        HideTitle(field);
        field->SetTooltipText(tooltip);
        field->set_width(width);
    }
    for (UICOMP* editor :
        Components { m_numberRootDepthEditor, m_weldSizeEditor, m_compoundWeldSizeEditor, m_lengthPitchEditor }) {
        ConfigureEditorButton(*editor, "annotationeditor_sc");
        editor->SetTooltipText("Annotation Editor");
    }
    m_weldAngleIcon->set_icon("weld_angle");
    m_weldNumberIcon->set_icon("weld_number");
}

// Places the controls from left to right, which is the same for both sides; the rows come from
// SetTopDefaultConfiguration or SetBottomDefaultConfiguration. An entry without a right neighbour
// passes null for it. Controls of different rows may share a left neighbour: the angle icon and
// the number icon both follow m_weldSizeEditor.
void UICompLineWeldData::LayOutColumns()
{
    const struct {
        UICOMP *control, *left, *right = nullptr;
    } columns[] = {
        { m_weldSizeCode, this },
        { m_weldSize, m_weldSizeCode },
        { m_weldSizeEditor, m_weldSize },
        { m_compoundWeldSizeCode, this },
        { m_compoundWeldSize, m_compoundWeldSizeCode },
        { m_compoundWeldSizeEditor, m_compoundWeldSize },
        { m_weldAngleIcon, m_weldSizeEditor },
        { m_grooveCountersinkAngle, m_weldAngleIcon },
        { m_weldNumberIcon, m_weldSizeEditor },
        { m_numberRootDepth, m_weldNumberIcon },
        { m_numberRootDepthEditor, m_numberRootDepth },
        { m_isCompound, m_numberRootDepthEditor },
        { m_finishSymbol, m_weldNumberIcon, m_numberRootDepthEditor },
        { m_contourSymbol, m_weldNumberIcon, m_numberRootDepthEditor },
        { m_weldSymbol, m_weldNumberIcon, m_lengthPitch },
        { m_lengthPitch, m_numberRootDepth },
        { m_lengthPitchEditor, m_lengthPitch },
    };
    for (const auto& [control, left, right] : columns)
        SetDialogLayoutAttachments(control, nullptr, left, right);
}

void UICompLineWeldData::OfferLists(Side side)
{
    SetChoices(*m_weldSymbol, ListTypes(side, m_weldStandard));
    SetChoices(*m_contourSymbol, ListContours(side, m_weldStandard));
}

// Stacks the rows so that size, type and length come last, next to the reference line below the
// block. Each call hangs its row on a control of the row before, so moving a row means changing
// the call after it too.
void UICompLineWeldData::SetTopDefaultConfiguration()
{
    LayOutRow(this, { m_finishSymbol });
    LayOutRow(m_finishSymbol, { m_contourSymbol });
    LayOutRow(m_contourSymbol, { m_weldAngleIcon, m_grooveCountersinkAngle });
    LayOutRow(m_grooveCountersinkAngle,
        { m_compoundWeldSizeCode, m_compoundWeldSize, m_compoundWeldSizeEditor, m_weldNumberIcon, m_numberRootDepth,
            m_numberRootDepthEditor, m_isCompound });
    LayOutRow(m_numberRootDepth,
        { m_weldSizeCode, m_weldSize, m_weldSizeEditor, m_weldSymbol, m_lengthPitch, m_lengthPitchEditor });
    OfferLists(Side::other);
}

// Mirrors the order of the other side: size, type and length stand directly under the line, and
// the finish symbol ends the block.
void UICompLineWeldData::SetBottomDefaultConfiguration()
{
    LayOutRow(this, { m_weldSizeCode, m_weldSize, m_weldSizeEditor, m_weldSymbol, m_lengthPitch, m_lengthPitchEditor });
    LayOutRow(m_weldSymbol,
        { m_compoundWeldSizeCode, m_compoundWeldSize, m_compoundWeldSizeEditor, m_weldNumberIcon, m_numberRootDepth,
            m_numberRootDepthEditor, m_isCompound });
    LayOutRow(m_numberRootDepth, { m_weldAngleIcon, m_grooveCountersinkAngle });
    LayOutRow(m_grooveCountersinkAngle, { m_contourSymbol });
    LayOutRow(m_contourSymbol, { m_finishSymbol });
    OfferLists(Side::arrow);
    // The arrow side does not offer a soldered joint, which is why SetSensitivityOnIdLine looks
    // for one only on the other side.
    m_weldSymbol->set_enum_visibility(solderedJoint, false);
}

// What a standard offers

void UICompLineWeldData::SetWeldSymbolIconsAndOptionsPerStandard(bool isTop, ANN_GBL_weld_symbol_standard_t standard)
{
    // This is a range test, so a standard whose value lies outside these two ends is refused.
    ERROR_check(standard >= ANN_GBL_ANSI && standard <= ANN_GBL_GB,
        "weldStandard >= ANN_GBL_ANSI && weldStandard <= ANN_GBL_GB");
    // Must come before the calls below, which read the standard from the member and not from the
    // parameter.
    m_weldStandard = standard;
    if (isTop)
        SetTopDefaultConfiguration();
    else
        SetBottomDefaultConfiguration();
    const auto* weld = OM::Cast<Annot::LineWeldBuilder>(ask_builder());
    // The weld's own release counts, so an old weld is not offered a type that came later. Without
    // a line weld builder the current version is used.
    SetVisibilityPerStandard(weld ? weld->AskRelease() : Annot::currentDraftingVersion);
}

// Size prefixes exist in the ISO family and, elsewhere, only with a melt-through contour. The
// contours are offered first because that test reads the contour left after them. Without prefixes
// both lists go to 0, so that no earlier choice stays behind in an insensitive list.
void UICompLineWeldData::SetVisibilityPerStandard(int version)
{
    OfferContoursOfStandard();
    const bool hasPrefixes = IsIsoFamily(m_weldStandard) || m_contourSymbol->ask_value() == meltThrough;
    // Can only narrow: a list that is already insensitive stays so, and turning it on is left to
    // UpdateFromWeldType and ApplySideRules.
    m_weldSizeCode->set_sensitivity(hasPrefixes && m_weldSizeCode->ask_sensitivity());
    m_compoundWeldSizeCode->set_sensitivity(hasPrefixes && m_isCompound->ask_value());
    if (!hasPrefixes) {
        m_weldSizeCode->set_value(0);
        m_compoundWeldSizeCode->set_value(0);
    }
    OfferTypesOfStandard(version);
}

void UICompLineWeldData::OfferContoursOfStandard()
{
    Offer(*m_contourSymbol, { blendedToes, permanentBacking, removableBacking }, IsIsoFamily(m_weldStandard));
    Offer(*m_contourSymbol, { flush, gradedJunction }, m_weldStandard == ANN_GBL_ESKD);
    Offer(*m_contourSymbol, { meltThrough }, HasMeltThrough(m_weldStandard));
}

// The groups overlap between standards. DIN gets stake and edge2 but not spot2; JIS gets stake,
// spot2 and seam2, and singleFlange as well once the version reaches withSpaceFactor.
void UICompLineWeldData::OfferTypesOfStandard(int version)
{
    UICOMP_enum& types = *m_weldSymbol;
    Offer(types, { broadVGroove, broadBevelGroove, steepVGroove, steepBevelGroove, surfaceJoint, foldJoint },
        IsIsoFamily(m_weldStandard));
    Offer(types, { stake }, IsOneOf(m_weldStandard, { ANN_GBL_ISO, ANN_GBL_DIN, ANN_GBL_JIS }));
    Offer(types, { edge2 }, IsOneOf(m_weldStandard, { ANN_GBL_ISO, ANN_GBL_DIN }));
    Offer(types, { spot2, seam2 }, m_weldStandard == ANN_GBL_JIS);
    Offer(types, { intermittent }, m_weldStandard == ANN_GBL_ESKD);
    Offer(types, { backingPlate }, m_weldStandard == ANN_GBL_GB);
    Offer(types, { singleFlange }, m_weldStandard == ANN_GBL_JIS && version >= Annot::withSpaceFactor);
}

// Only hides. A later call with a newer version returns early and does not bring the controls
// back.
void UICompLineWeldData::SetVisibilityPerAlgorithmVersion(int version)
{
    if (Annot::AskBaseRelease(version) >= Annot::withCompoundWelds)
        return;
    for (UICOMP* control :
        Components { m_compoundWeldSizeCode, m_compoundWeldSize, m_compoundWeldSizeEditor, m_isCompound })
        control->set_visibility(false);
}

void UICompLineWeldData::dialog_post_constructor(DLG_cb_data_s* data)
{
    // The texts of an existing weld keep their tokens; they are removed only when the block has no
    // parent or the parent has no weld.
    if (!ask_parent() || !OM::Cast<Annot::Weld>(ask_parent()->ask_component()))
        RemoveSymbolToken();
    Base::dialog_post_constructor(data);
}

void UICompLineWeldData::RemoveSymbolToken()
{
    for (UICOMP_string* field : GetTextFields())
        if (field != m_compoundWeldSize)
            RemoveSymbolTokens(*field);
}

// Reactions

OM::UpdateResult UICompLineWeldData::update()
{
    // Comes first because a new type can clear the compound toggle, on which the row below
    // depends.
    if (m_weldSymbol->HasChanged())
        UpdateFromWeldType();

    // Turning on the whole row would also enable the prefix, which outside the ISO family depends
    // on the contour. There its earlier state is put back: an insensitive prefix stays
    // insensitive, and one enabled for melt-through stays enabled.
    const bool wasPrefixSensitive = m_compoundWeldSizeCode->ask_sensitivity();
    SetCompoundRowSensitivity(m_isCompound->ask_value());
    if (m_isCompound->ask_value() && !IsIsoFamily(m_weldStandard))
        m_compoundWeldSizeCode->set_sensitivity(wasPrefixSensitive);

    if (m_numberRootDepthEditor->HasChanged())
        EditWithAnnotationEditor(m_numberRootDepth, this);
    else if (m_weldSizeEditor->HasChanged())
        EditWithAnnotationEditor(m_weldSize, this);
    else if (m_lengthPitchEditor->HasChanged())
        EditWithAnnotationEditor(m_lengthPitch, this);
    else if (m_compoundWeldSizeEditor->HasChanged())
        EditWithAnnotationEditor(m_compoundWeldSize, this);
    return OM::UpdateResult::tellOwner;
}

void UICompLineWeldData::UpdateFromWeldType()
{
    const int type = m_weldSymbol->ask_value();
    for (UICOMP* detail : Components { m_finishSymbol, m_contourSymbol, m_weldAngleIcon, m_grooveCountersinkAngle,
             m_weldNumberIcon, m_numberRootDepth, m_numberRootDepthEditor, m_weldSizeCode, m_weldSize, m_weldSizeEditor,
             m_lengthPitch, m_lengthPitchEditor })
        detail->set_sensitivity(type != noWeld);

    const bool canBeCompound = IsOneOf(type, { squareButt, bevelGroove, jGroove, flaredBevelGroove });
    m_isCompound->set_sensitivity(canBeCompound);
    if (!canBeCompound)
        m_isCompound->set_value(false);
}

void UICompLineWeldData::SetCompoundRowSensitivity(bool sensitive)
{
    for (UICOMP* control : Components { m_compoundWeldSizeCode, m_compoundWeldSize, m_compoundWeldSizeEditor })
        control->set_sensitivity(sensitive);
}

// The second argument may be the weld dialog or a block directly inside it, and must not be null,
// since its parent is asked. For another owner the lettering is dropped from the context before
// the editor opens.
void UICompLineWeldData::EditWithAnnotationEditor(UICOMP* field, UICOMP* dialog)
{
    NoteEditorContext context = AskEditorContext(*field);
    if (!OM::Cast<UICompLineWeld>(dialog) && !OM::Cast<UICompLineWeld>(dialog->ask_parent()))
        context.lettering.reset();
    EditInNoteEditor(*field, "Enter Text or Select Text for Editing", context);
}

}
