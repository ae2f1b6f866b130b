/*
 * Runs one row of a feature control frame: its tolerance with unit basis and modifiers, its datum
 * compartments and its indicators. InitCreate starts a row in a fixed order: seed flag and token,
 * then init, which ties the blocks to the row builder, then the keystroke observers. Later, update
 * and UpdateComponentFromBuilder both go through ApplyModifierRules, which derives what is shown
 * from the present values. The characteristic belongs to the frame, which hands it in through
 * SetUnitBasis; the row keeps a copy for its own updates.
 */
#include "annotation/tolerance/AnnotUI_UICompFeatureControlFrameData.h"

#include <algorithm>

#include "annotation/tolerance/Toggles_MBD_EnableTolModFCF.h"
#include "common/choices.h"
#include "common/layout_attachments.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace UI::FW;
using Row = UICompFeatureControlFrameData;

namespace {

constexpr Choice zoneShapes[] {
    { "##09None", "blank_sc" },
    { "Diameter", "phi_sc" },
    { "Spherical Diameter", "phi_s_sc" },
    { "##01Square", "square_sc" },
};

// SetUnitBasis compares the chosen value with Annot::rectangularArea: that area has two sizes, the
// others have one.
constexpr Choice areaSymbols[] {
    { "Rectangular Area", "rectangle_2" },
    { "Circular Area", "phi_sc" },
    { "Spherical Area", "phi_s_sc" },
    { "Square Area", "square_sc" },
};

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompFeatureControlFrameData", "FCF->Frame->Tolerance" };

}

// Null when the row has no builder, as with a seed, so callers test it before they use it.
Annot::FeatureControlFrameDataBuilder* Row::GetRowBuilder() const
{
    return OM::Cast<Annot::FeatureControlFrameDataBuilder>(ask_component());
}

bool Row::IsInEditMode() const { return GetRowBuilder() && GetRowBuilder()->IsEdited(); }

// Keystroke observers, validators, the push to the builder and the check of the texts all go
// through this list. A new number field must be added here, and the array size raised with it.
std::array<UICOMP_string*, 6> Row::GetNumberTexts() const
{
    return { m_toleranceValue, m_unitBasisValue1, m_unitBasisValue2, m_projectedValue, m_circleUValue,
        m_maximumToleranceValue };
}

// An object of a derived class has another class id and so falls back to the name from the base
// class.
const char* Row::AskBlockName()
{
    return GetClassId() == ThisClassId ? "FeatureControlFrameDataBuilder" : Base::AskBlockName();
}

// Start

Row* UICompFeatureControlFrameDataFactory::Create(
    bool isSeed, UICOMP* parent, const char* memoryToken, OM::MethodicObject* builder)
{
    auto* row = OM::NewObject<Row>();
    row->InitCreate(isSeed, parent, memoryToken, builder);
    return row;
}

void Row::InitCreate(bool isSeed, UICOMP* parent, const char* memoryToken, OM::MethodicObject* builder)
{
    // init reads this flag, so it has to be set first.
    m_isSeed = isSeed;
    // The token is in place before init and post_init run. A seed gets none, even if the caller
    // passes one.
    if (!isSeed && memoryToken)
        SetMemoryToken(memoryToken);
    init(builder);
    post_init();
    if (!parent)
        return;
    HandKeystrokesTo(parent);
    // During playback the extended texts keep their symbols. A parent without options is treated
    // the same way.
    if (const UIFW_options* options = parent->ask_ui_options(); options && !options->Is(UIFW_options::playback))
        RemoveSymbolsFromExtendedTexts();
}

// A seed is started without a builder, whatever was passed. The base class comes first because
// GetRowBuilder asks for the component it has taken over, and the blocks must be tied to the
// builder before their values decide what is shown.
void Row::init(OM::MethodicObject* builder)
{
    Base::init(m_isSeed ? nullptr : builder);
    create_tree(GetRowBuilder(), IsInEditMode());
    SetFeatureControlFrameData();
    SetDatumReferenceStatus();
}

void Row::HandKeystrokesTo(UICOMP* parent)
{
    // Null if the parent does not observe keystrokes; the fields then get no observer. The cells
    // take the parent itself instead.
    auto* observer = dynamic_cast<UIFWHelper::IKeystrokeObserver*>(parent);
    for (UICOMP_string* field : GetNumberTexts())
        field->SetKeystrokeObserver(observer);
    for (const Compartment& compartment : GetCompartments()) {
        compartment.cell.SetKeystrokeObserver(parent);
        compartment.extendedText.SetClientSpecificKeyStrokeObserver(observer);
    }
}

void Row::set_default_configuration()
{
    // Read once and handed on, so that the tolerance group and the modifier table agree on which
    // toggles exist.
    const bool hasNewModifiers = Toggles::MBD_EnableTolModFCF::IsEnabled();
    ConfigureTolerance(hasNewModifiers);
    ConfigureModifiers();
    ArrangeModifiers(hasNewModifiers);
    ConfigureCompartments();
    ConfigureIndicators();
    ManageReciprocityRequirementVisibility();
}

void Row::ConfigureTolerance(bool hasNewModifiers)
{
    std::vector<UICOMP*> value { m_zoneShape, m_toleranceValue, m_materialModifier };
    // This toggle stands beside the tolerance value and not in the modifier table, and shows only
    // for some material modifiers.
    if (hasNewModifiers)
        value.push_back(m_reciprocityRequirement);
    m_toleranceValueGroup->set_members(value);
    m_toleranceValueGroup->set_with_group(false);
    m_toleranceGroup->set_members({ m_unitBasis, m_areaSymbol, m_toleranceValueGroup, m_unitBasisValue1,
        m_unitBasisValue2, m_toleranceModifierGroup });
    m_toleranceGroup->set_title("Tolerance");

    m_unitBasis->set_title("Unit Basis Value");
    m_areaSymbol->set_title("");
    SetLogicalProperty(m_areaSymbol, "TitleVisibility", false);
    SetChoices(*m_areaSymbol, areaSymbols);
    m_areaSymbol->SetShowShortcutsAllowed(true);
    ShowOnlyIcons(*m_zoneShape);
    SetChoices(*m_zoneShape, zoneShapes);
    m_zoneShape->SetShowShortcutsAllowed(false);
    ConfigureMaterialConditions(*m_materialModifier, "##10None");
    m_materialModifier->SetShowShortcutsAllowed(false);
    m_toleranceValue->set_title("");
    m_unitBasisValue1->set_title("Size 1");
    m_unitBasisValue2->set_title("Size 2");
    for (UICOMP_string* field : GetNumberTexts()) {
        field->SetValidator(&keepsInCompartment);
        SetLogicalProperty(field, "IsIti", true);
    }

    SetDialogLayoutAttachments(m_areaSymbol, this, m_unitBasis, this);
    SetDialogLayoutAttachments(m_reciprocityRequirement, m_unitBasis, m_materialModifier);
    m_reciprocityRequirement->ask_dialog_layout()->set_right_attachment(nullptr);
    SetDialogLayoutAttachments(m_zoneShape, this, this);
    SetDialogLayoutAttachments(m_toleranceValue, this, m_zoneShape);
    SetDialogLayoutAttachments(m_materialModifier, this, m_toleranceValue, this);
}

void Row::ConfigureModifiers()
{
    // Gives titles and icons only. ArrangeModifiers decides which toggles are offered and in what
    // order.
    const struct {
        UICOMP_toggle* toggle;
        UString title;
        const char* icon;
    } modifiers[] {
        { m_reciprocityRequirement, Localize("RRToggle", "Reciprocity Requirement"), "circle_r_sc" },
        { m_freeState, "Free State", "circle_f" },
        { m_tangentPlane, "Tangent Plane", "circle_t" },
        { m_projected, "Projected", "circle_p" },
        { m_circleU, Localize("CircleUTitle", "Circle U", "Drafting->Insert->Annotation->Feature Control Frame"),
            "circle_u" },
        { m_uz, Localize("UZTitle", "Unequally Disposed", "UZGroupProperty"), "fcf_uz" },
        { m_statisticalTolerance, "Statistical", "statistical_tol" },
        { m_commonZone, "Common Zone", "fcf_cz" },
        { m_maximumTolerance, Localize("MaxToleModifierTitle", "Maximum"), "fcf_max" },
        { m_dynamicProfile, Localize("DynamicProfileTitle", "Dynamic Profile"), "fcf_triangle_up" },
        { m_derivedFeature, Localize("DerivedFeatureTitle", "Derived Feature"), "circle_a" },
        { m_minimaxFeature, Localize("MinimaxFeatureTitle", "Minimax Feature"), "circle_c" },
        { m_leastSquaresFeature, Localize("LeastSquaresFeatureTitle", "Least Squares Feature"), "circle_g" },
        { m_minCircumscribedFeature, Localize("MinimumCircumscribedFeatureTitle", "Minimum Circumscribed Feature"),
            "circle_n" },
        { m_maxInscribedFeature, Localize("MaximumInscribedFeatureTitle", "Maximum Inscribed Feature"), "circle_x" },
    };
    for (const auto& modifier : modifiers)
        ConfigureModifier(*modifier.toggle, modifier.title, modifier.icon);
    m_projectedValue->set_title(Localize("ProjectedValueNewTitle", "Projected Text"));
    // One text serves both toggles, hence the title that names U and UZ.
    m_circleUValue->set_title(Localize("CircleUValueTitle", "U or UZ Text"));
    m_maximumToleranceValue->set_title(Localize("MaximumValueTitle", "Maximum Text"));
}

void Row::ArrangeModifiers(bool hasNewModifiers)
{
    // All 14 toggles fill two lines of seven. Without the six newer ones 8 are left: a full line
    // and one toggle below it.
    constexpr int columns = 7;
    std::vector<UICOMP*> offered { m_minimaxFeature, m_leastSquaresFeature, m_minCircumscribedFeature,
        m_maxInscribedFeature, m_freeState, m_tangentPlane, m_projected, m_circleU, m_uz, m_statisticalTolerance,
        m_commonZone, m_derivedFeature, m_dynamicProfile, m_maximumTolerance };
    for (UICOMP* newer : std::initializer_list<UICOMP*> { m_minimaxFeature, m_leastSquaresFeature,
             m_minCircumscribedFeature, m_maxInscribedFeature, m_derivedFeature, m_dynamicProfile }) {
        // The newer toggles are hidden as well as taken out of the table; the rest keep their
        // order.
        newer->set_visibility(hasNewModifiers);
        if (!hasNewModifiers)
            std::erase(offered, newer);
    }
    m_toleranceModifierTable->set_members(offered);
    SetIntProperty(m_toleranceModifierTable, "NumberOfColumns", columns);
    SetLogicalProperty(m_toleranceModifierTable, "HasColumnLabels", false);
    m_toleranceModifierTable->SetAttachmentsWithOffset(1, 1, 1);

    m_toleranceModifierGroup->set_members(
        { m_toleranceModifierTable, m_projectedValue, m_circleUValue, m_maximumToleranceValue });
    m_toleranceModifierGroup->set_title("Tolerance Modifiers");
    m_toleranceModifierGroup->set_group_expanded_state(false);
}

void Row::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    // Applied again because the base class may have brought other values into the blocks since
    // init.
    ApplyModifierRules();
    SetDatumReferenceStatus();
    SetSelectedIndicator(0);
}

// Reactions

OM::UpdateResult Row::update()
{
    // The row does not own the characteristic, so it uses the one that the frame handed in last.
    if (m_unitBasis->HasChanged() || m_areaSymbol->HasChanged())
        SetUnitBasis(m_characteristicValue);
    // Runs at every update, whatever has changed. It only sets visibility and sensitivity from
    // present values, so repeating it does no harm.
    ApplyModifierRules();
    for (const Compartment& compartment : GetCompartments())
        if (compartment.compoundButton.HasChanged())
            EditCompound(compartment);
    if (m_indicators->HasChanged()) {
        UpdateIndicatorUI();
        NumberIndicators();
    }
    return OM::UpdateResult::tellOwner;
}

// The cell of a compound would show the datum that the compound has replaced.
void Row::refresh_dialog()
{
    Base::refresh_dialog();
    SetDatumReferenceStatus();
}

// The texts are left alone: the user may be typing in one.
void Row::UpdateComponentFromBuilder()
{
    if (!GetRowBuilder())
        return;
    // Only toggles and menus are read again. The rules below must follow, since they go by these
    // values.
    for (UICOMP* child : ask_children())
        if (OM::Cast<UICOMP_toggle>(child) || OM::Cast<UICOMP_enum>(child))
            child->refresh_dialog();
    ApplyModifierRules();
    for (const Compartment& compartment : GetCompartments())
        UpdateCompartmentFromBuilder(compartment);
}

// Takes the uncommitted value, so the builder follows while the user types. The field is found by
// its address, and a component that is none of the number fields changes nothing.
void Row::PushToleranceValueToBuilder(const UICOMP* changed)
{
    for (const UICOMP_string* field : GetNumberTexts())
        if (field == changed && GetRowBuilder())
            GetRowBuilder()->SetProperty(field->ask_builder_property(), field->GetUncommittedValue());
}

// What is shown

void Row::SetFeatureControlFrameData()
{
    ApplyModifierRules();
    SetUnitBasis(m_characteristicValue);
    UpdateIndicatorUI();
}

// Per area with a rectangle, both sizes show as length and width; with another area symbol only
// the first shows, titled as an area. Per length there is one size, titled as a length. For other
// characteristics all four blocks are hidden, but the toggle keeps its value for when the
// characteristic changes back.
void Row::SetUnitBasis(int characteristic)
{
    m_characteristicValue = characteristic;
    const bool isPerArea = Annot::IsPerArea(characteristic);
    const bool isOffered = isPerArea || Annot::IsPerLength(characteristic);
    const bool isOn = isOffered && m_unitBasis->ask_value();
    const bool isRectangle = isPerArea && m_areaSymbol->ask_value() == Annot::rectangularArea;

    m_unitBasis->set_visibility(isOffered);
    m_areaSymbol->set_visibility(isOn && isPerArea);
    m_unitBasisValue1->set_visibility(isOn);
    m_unitBasisValue2->set_visibility(isOn && isRectangle);
    if (isOffered)
        m_unitBasisValue1->set_title(isPerArea && !isRectangle ? nat110("##01Area") : nat110("Length"));
    if (isRectangle)
        m_unitBasisValue2->set_title(nat110("Width"));
    // This call can also change texts: in a row that is not being edited, illegal ones are
    // replaced.
    ValidateTexts();
}

void Row::ApplyModifierRules()
{
    SetProjectedValueVisibility();
    SetCircleUValueVisibility();
    SetCircleUSensitivity();
    SetUZSensitivity();
    SetMaxToleranceValueVisibility();
    ManageReciprocityRequirementVisibility();
}

void Row::SetProjectedValueVisibility() { m_projectedValue->set_visibility(m_projected->ask_value()); }

void Row::SetMaxToleranceValueVisibility() { m_maximumToleranceValue->set_visibility(m_maximumTolerance->ask_value()); }

// The text is shared, so it stays visible as long as either of the two toggles is on.
void Row::SetCircleUValueVisibility() { m_circleUValue->set_visibility(m_circleU->ask_value() || m_uz->ask_value()); }

// Each greys the other out; one that is on can always be switched off.
void Row::SetCircleUSensitivity() { m_circleU->set_sensitivity(m_circleU->ask_value() || !m_uz->ask_value()); }

// With U on and UZ off, UZ is grey and U is not. If a frame comes with both on, both stay usable,
// so the user can switch off either one.
void Row::SetUZSensitivity() { m_uz->set_sensitivity(m_uz->ask_value() || !m_circleU->ask_value()); }

// Depends on two things: the chosen material modifier must allow reciprocity, and the newer
// modifiers must be enabled. A change of the modifier therefore needs ApplyModifierRules.
void Row::ManageReciprocityRequirementVisibility()
{
    m_reciprocityRequirement->set_visibility(
        Annot::AllowsReciprocity(m_materialModifier->ask_value()) && Toggles::MBD_EnableTolModFCF::IsEnabled());
}

// Texts

void Row::ValidateTexts()
{
    // The results are joined with &=, which does not stop at the first illegal text, so each field
    // is checked and, where allowed, replaced. The user gets at most one warning for the numbers
    // and one for the letters.
    bool areNumbersLegal = true, areLettersLegal = true;
    for (UICOMP_string* field : GetNumberTexts())
        areNumbersLegal &= ValidateString(field);
    for (const Compartment& compartment : GetCompartments())
        for (UICOMP* field : compartment.cell.ask_children())
            areLettersLegal &= ValidateString(OM::Cast<UICOMP_string>(field));
    if (!areNumbersLegal)
        UIFW_ask_uifw()->warning(nat110("Invalid text input for frame data!"));
    if (!areLettersLegal)
        UIFW_ask_uifw()->warning(nat110("Invalid text input for a Datum reference!"));
}

// False means an illegal text that was left in place, which happens only in edit mode. Otherwise
// the text is replaced and counts as legal, so no warning follows. A null field, from a child that
// is no string block, is legal too.
bool Row::ValidateString(UICOMP_string* field)
{
    if (!field || Annot::IsLegalInFrame(field->ask_value()))
        return true;
    if (IsInEditMode())
        return false;
    // A number falls back to zero, a datum letter to an empty text.
    const bool isNumber = std::ranges::count(GetNumberTexts(), field) > 0;
    field->set_value(isNumber ? Annot::FeatureControlFrameDataBuilder::zero : "");
    return true;
}

}
