/*
 * Implements the cell for one datum reference: a letter, a material condition and the free state
 * and projected toggles, side by side. The same class serves as a row of a compound reference,
 * where it starts its own builder if none is given, and outside one, where it may have no builder
 * at all. The factory passes the role to InitCreate, which stores it before init acts on it. Some
 * methods only change what the fields show, while PushDatumLabelToBuilder writes the letter to the
 * builder.
 */
#include "annotation/tolerance/AnnotUI_UICompDatumReference.h"

#include "common/builder_start.h"
#include "common/layout_attachments.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/observers.h"
#include "host/interfaces/builder_collections.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using UI::FW::SetLogicalProperty;

namespace {

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompDatumReference" };
// SetCompoundStatus shows this text in the letter field and UnsetCompoundStatus recognises it
// there, so both must use the same constant.
constexpr const char* compoundMarker = "Compound";
constexpr int cellWidth = 5, indicatorWidth = 12;

}

Annot::DatumReferenceBuilder* StartDatumReferenceBuilder()
{
    return OM::Cast<Annot::DatumReferenceBuilder>(StartBuilder(
        &JA::AnnotationManager::CreateDatumReferenceBuilder, NULL_TAG, "Create DatumReferenceBuilder failed"));
}

UICompDatumReference* UICompDatumReferenceFactory::Create(
    bool isSeed, UICOMP* parent, bool inCompound, OM::MethodicObject* builder)
{
    auto* cell = OM::NewObject<UICompDatumReference>();
    cell->InitCreate(isSeed, parent, inCompound, builder);
    return cell;
}

void UICompDatumReference::InitCreate(bool isSeed, UICOMP* parent, bool inCompound, OM::MethodicObject* builder)
{
    // Both flags have to be set before init, which reads them to decide whether the cell needs a
    // new builder.
    m_isSeed = isSeed;
    m_datumInCompoundDatumReference = inCompound;
    init(builder);
    post_init();
    if (!inCompound)
        return;
    SetKeystrokeObserver(parent);
    // The cast is unchecked, so each child added to this class must be a UICOMP_widget.
    for (UICOMP* field : ask_children())
        static_cast<UICOMP_widget*>(field)->SetReadWrite(false);
}

void UICompDatumReference::init(OM::MethodicObject* builder)
{
    Base::init(builder);
    // Only a real row of a compound starts a builder. A seed is just a pattern for rows, and a
    // cell outside a compound stays without one, which makes IsValid false. The new builder must
    // be set before create_tree, which receives it through GetDatumBuilder.
    if (m_datumInCompoundDatumReference && !m_isSeed && !GetDatumBuilder())
        set_component(StartDatumReferenceBuilder());
    // The second argument tells whether a builder was passed in; it stays false for one started
    // just above.
    create_tree(GetDatumBuilder(), builder != nullptr);
}

void UICompDatumReference::set_default_configuration()
{
    m_letter->set_title("");
    m_letter->set_width(cellWidth);
    m_letter->set_presentation_style(UICOMP_string::withDropDownList);
    m_letter->SetValidator(&keepsInCompartment);
    m_letter->set_options({ "", "A", "B", "C", "D", "E", "F", "G", "H" });
    SetLogicalProperty(m_letter, "IsIti", true);
    m_materialCondition->set_width(cellWidth);
    ConfigureMaterialConditions(*m_materialCondition, "##07None");
    ConfigureModifier(*m_freeState, "Free State", "circle_f_sc");
    ConfigureModifier(*m_projected,
        Localize("projectedTitle", "Projected", "Drafting:Insert->Annotation->Feature Control Frame"), "circle_p_sc");

    // Each field is attached to its neighbours and the outer two to the cell itself, so moving or
    // adding a field means changing the calls for its neighbours too.
    SetDialogLayoutAttachments(m_letter, this, this, m_materialCondition);
    SetDialogLayoutAttachments(m_materialCondition, this, m_letter, m_freeState);
    SetDialogLayoutAttachments(m_freeState, this, m_materialCondition, m_projected);
    SetDialogLayoutAttachments(m_projected, this, m_freeState, this);
}

void UICompDatumReference::InitializeForFcfIndicator(bool isInEdit, bool isSeed)
{
    SetLogicalProperty(m_letter, "TitleVisibility", false);
    m_letter->set_title(Localize("datumLetterIndicator_Title", "Datum", "Datum Reference Label Title"));
    m_letter->set_width(indicatorWidth);
    // Only the seed of a new frame starts with a letter; in edit the value is left alone.
    if (isSeed && !isInEdit)
        m_letter->set_value("A");

    SetDialogLayoutAttachments(m_letter, nullptr, nullptr, this);
    SetDialogLayoutAttachments(m_materialCondition, m_letter, this);
    SetDialogLayoutAttachments(m_freeState, m_letter, m_materialCondition, m_projected);
    SetDialogLayoutAttachments(m_projected, m_letter, m_freeState, this);
    // The indicator shows nothing but the letter. The other fields keep their attachments and are
    // merely hidden.
    for (UICOMP* field : ask_children())
        field->set_visibility(field == m_letter);
}

const char* UICompDatumReference::AskBlockName()
{
    // The test is for this exact class, so a derived class gets the name that Base gives.
    return GetClassId() == ThisClassId ? "DatumReferenceBuilder" : Base::AskBlockName();
}

void UICompDatumReference::SetKeystrokeObserver(UICOMP* parent)
{
    if (parent)
        m_letter->SetKeystrokeObserver(dynamic_cast<UIFWHelper::IKeystrokeObserver*>(parent));
}

Annot::DatumReferenceBuilder* UICompDatumReference::GetDatumBuilder() const
{
    return OM::Cast<Annot::DatumReferenceBuilder>(ask_component());
}

bool UICompDatumReference::IsValid() const { return GetDatumBuilder() && GetDatumBuilder()->IsValid(); }

void UICompDatumReference::SetCompoundStatus()
{
    // The marker and the cleared modifiers are only displayed; the builder keeps its data.
    SetDatumData(compoundMarker, Annot::noMaterialCondition, false, false);
}

void UICompDatumReference::UnsetCompoundStatus()
{
    // A real letter is kept; only the marker is cleared, again without writing to the builder.
    if (m_letter->ask_value() == compoundMarker)
        m_letter->ShowWithoutWriting("");
}

void UICompDatumReference::SetDatumData(const UString& letter, int materialCondition, bool freeState, bool projected)
{
    m_letter->ShowWithoutWriting(letter);
    m_materialCondition->ShowWithoutWriting(materialCondition);
    m_freeState->ShowWithoutWriting(freeState);
    m_projected->ShowWithoutWriting(projected);
}

void UICompDatumReference::PushDatumLabelToBuilder(const UICOMP* changed)
{
    // Changes to other fields are ignored, and so is a letter typed while the cell has no builder.
    // Pushing during typing keeps IsValid, which asks the builder, in step with the field.
    if (changed == m_letter && GetDatumBuilder())
        GetDatumBuilder()->SetLetter(GetDatumLetter());
}

void UICompDatumReference::UpdateComponentFromBuilder()
{
    m_freeState->refresh_dialog();
    m_projected->refresh_dialog();
}

}
