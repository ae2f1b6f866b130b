/*
 * Connects the shared surface finish dialog to a PMI attribute. A table of fields pairs each block
 * with an attribute value type, and values travel back from the attribute to the blocks one type
 * at a time. After a refresh the layout is computed anew from the builder. On an update, the
 * reaction to the changed block comes first, then the base's update, then the handle and the check
 * of the defining symbol.
 */
#include "pmi/symbol/PMIUI_UICompSurfaceFinish.h"

#include "common/inherit_selection.h"
#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

using AnnotUI::UICompOrigin;
using namespace SMSP::SurfaceFinishUtils;

namespace {

const AttributeDialogRegistrant s_registrant(kz_surface_finish_attribute, UICompSurfaceFinishFactory::Create);

// By SurfaceFinish::Text.
constexpr PMI_PMIATTR__value_type_t typesOfTexts[] { PMI_PMIATTR_finish_a1, PMI_PMIATTR_finish_a2, PMI_PMIATTR_finish_b,
    PMI_PMIATTR_finish_c, PMI_PMIATTR_finish_d, PMI_PMIATTR_finish_e, PMI_PMIATTR_finish_f1, PMI_PMIATTR_finish_f2 };

}

// Start

void UICompSurfaceFinish::init(OM::MethodicObject* annotation)
{
    Base::init(annotation);
    StartAttribute(StartAttributeBuilder<&JA::PmiAttributeCollection::CreateSurfaceFinishBuilder>, annotation);
    m_invertText->set_visibility(!PMI_ask_reading_direction_preference());
    // The standard is locked for an existing symbol that IsPreOrvo9EskdSurfin recognises.
    m_standard->set_sensitivity(!IsPreOrvo9EskdSurfin(OM_ask_object_tag(annotation)));
    // A new symbol has no angle of its own yet, so the builder takes the one in the dialog.
    if (!annotation)
        PassAngleToBuilder();
    SetSettingsTitle(System::L10N::Localize("PMIUI_UICompSurfaceFinish", "PMISurfaceFinishSettingsTitle",
        "Surface Finish Settings", "PMI:Surface Finish->MB3->Settings"));
}

void UICompSurfaceFinish::dialog_post_constructor(DLG_cb_data_s* data)
{
    // Mends symbols of hosts in which the attribute may name another standard than the builder.
    auto* attribute = OM::Cast<SMSP_ATT_surface_finish>(GetFinishBuilder()->AskAttribute());
    // Comes before the base's work so that the base already meets an attribute whose standard
    // agrees with the builder. Another kind of attribute gives null and is skipped.
    if (attribute && GetFinishBuilder()->GetStandard() == SMSP_ATT_SURFACE_FINISH_ESKD)
        attribute->SetStandard(SMSP_ATT_SURFACE_FINISH_ESKD);
    Base::dialog_post_constructor(data);
}

std::vector<UICompPmiAttribute::Field> UICompSurfaceFinish::GetFields() const
{
    std::vector<Field> fields {
        { m_standard, PMI_PMIATTR_finish_standard, nullptr, Field::leading },
        { m_title, PMI_PMIATTR_title },
        { m_finish, PMI_PMIATTR_finish_symbol_type, nullptr, Field::leading },
        { m_toleranceType, PMI_PMIATTR_finish_tolerance_type, nullptr, Field::leading },
        { m_tolerance, PMI_PMIATTR_finish_upper_tolerance },
        { m_lowerTolerance, PMI_PMIATTR_finish_lower_tolerance },
        { m_angle, PMI_PMIATTR_finish_angle },
        { m_singleRoughnessValue, PMI_PMIATTR_finish_single_roughness, nullptr, Field::leading },
    };
    for (const SurfaceFinish::Text text : SurfaceFinish::allTexts) {
        // The two roughness texts are leading like the standard and the symbol type, for the
        // layout of other fields depends on them: under JIS they decide whether b and f2 are
        // usable.
        const bool isRoughness = text == SurfaceFinish::a1 || text == SurfaceFinish::a2;
        fields.push_back(
            { &GetTextField(text), typesOfTexts[text], nullptr, isRoughness ? Field::leading : Field::plain });
    }
    return fields;
}

// From the attribute to the dialog

void UICompSurfaceFinish::ConfigDialogAttributes(Tag annotation)
{
    Base::ConfigDialogAttributes(annotation);
    // Must follow the base, because the layout reads the chosen option of m_finish.
    LayoutDialog();
}

void UICompSurfaceFinish::UpdateDialogAttributeOfType(
    Tag annotation, SMSP_ATT_data_s* record, PMI_PMIATTR__value_type_t type)
{
    const auto* attribute = AskAttributeOf<SMSP_ATT_surface_finish>(annotation);
    if (!attribute)
        return;
    const Annot::SurfaceFinishData& symbol = attribute->GetValues();
    // The position in typesOfTexts is used as the position in allTexts, so both must keep the same
    // order. PMI_PMIATTR_finish_b, at index 2, leads to allTexts[2].
    if (const auto* text = std::ranges::find(typesOfTexts, type); text != std::end(typesOfTexts))
        return ShowText(SurfaceFinish::allTexts[text - typesOfTexts], symbol);

    switch (type) {
    case PMI_PMIATTR_title: Base::UpdateDialogAttributeOfType(annotation, record, type); break;
    case PMI_PMIATTR_finish_standard: m_standard->set_value(symbol.standard); break;
    case PMI_PMIATTR_finish_symbol_type: m_finish->set_value(SurfaceFinish::AskOptionOfType(symbol.symbolType)); break;
    case PMI_PMIATTR_finish_tolerance_type:
        m_toleranceType->set_value(PMI::BaseSurfaceFinishBuilder::MapToleranceTypeToDialog(symbol.toleranceType));
        break;
    case PMI_PMIATTR_finish_upper_tolerance:
        // The field is left untouched while the builder already holds the same upper tolerance.
        if (symbol.upperTolerance != GetFinishBuilder()->AskSymbolValues().upperTolerance)
            m_tolerance->set_value(symbol.upperTolerance);
        break;
    case PMI_PMIATTR_finish_lower_tolerance: m_lowerTolerance->set_value(symbol.lowerTolerance); break;
    case PMI_PMIATTR_finish_angle: m_angle->refresh_dialog(); break;
    case PMI_PMIATTR_finish_single_roughness: m_singleRoughnessValue->set_value(symbol.singleRoughnessValue); break;
    case PMI_PMIATTR_finish_invert_symbol: UpdateInvertSymbol(); break;
    default: break;
    }
}

void UICompSurfaceFinish::ShowText(SurfaceFinish::Text text, const Annot::SurfaceFinishData& symbol)
{
    // In the current ESKD, d holds the lay as a control character, which is turned into readable
    // text for the field. The other texts pass with a false flag.
    GetTextField(text).set_value(AdjustESKDLayFromControlCharacterToText(
        symbol.texts[text], symbol.IsCurrentEskd() && text == SurfaceFinish::d));
}

// Reactions

OM::UpdateResult UICompSurfaceFinish::update()
{
    // Texts that no longer fit have to be emptied before the base handles the change.
    ReactToChange();
    if (HasOriginChanged({ UICompOrigin::OBJECT_PLACED, UICompOrigin::ORIGIN_CHANGED }))
        UpdateInvertSymbol();
    Base::update();
    // Placing the symbol or changing its plane calls for a new handle, made after the base's
    // update and just when an existing symbol is edited.
    if (IsInEditMode() && HasOriginChanged({ UICompOrigin::OBJECT_PLACED, UICompOrigin::PLANE_CHANGED }))
        CreateAngularHandle(GetAnnotationObject());
    if (m_standard->HasChanged() || m_finish->HasChanged() || m_singleRoughnessValue->HasChanged())
        ShowErrorOnMissingSymbol();
    return OM::UpdateResult::tellOwner;
}

// The base then writes a changed field into the attribute, and shows that again.
void UICompSurfaceFinish::ReactToChange()
{
    // One reaction per update: the first match wins, so a settings change takes precedence over a
    // change of standard, type or angle.
    if (m_style->HasChanged())
        UpdateFromSettings();
    else if (m_standard->HasChanged())
        SetAttributesToBlank();
    else if (m_finish->HasChanged())
        SetAttributesToBlankDependingOnFinish(GetFinishBuilder()->GetStandard(), MapFinishType(m_finish->ask_value()));
    else if (m_angle->ask_event() == UIFW_EVENT_changed)
        PassAngleToBuilder();
    else if (const Tag symbol = AskObjectToInherit(*m_inherit))
        InheritFrom(symbol);

    // Without an annotation object the layout is done here; ConfigDialogAttributes does it when an
    // annotation is shown.
    if (!GetAnnotationObject())
        LayoutDialog();
}

void UICompSurfaceFinish::ShowErrorOnMissingSymbol()
{
    // Nothing is checked while the annotation has no attribute.
    if (const SMSP_ATT* attribute = AskAttributeOf(GetAnnotationObject()))
        ValidateMasterSymbol(attribute->AskData().definingSymbol);
}

}
