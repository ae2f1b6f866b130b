/*
 * Sets up the chamfer dimension dialog, keeps the chamfer and its reference compatible, and turns
 * a new linear dimension with the cursor. A change of the chamfer goes through
 * CascadeUpdateFromAssociativity, where an unsuitable reference can give way to a neighbouring
 * edge. Cursor moves go through OriginChanged, which writes an orientation to the dimension and
 * then copies it from there to the builder; placing the preview copies it again. A reference noted
 * as explicitly selected in update stops that turning.
 */
#include "annotation/dimension/AnnotUI_UICompBaseChamferDimension.h"

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "common/model_update.h"
#include "host/annotation/dimension/dimension_figures.h"
#include "host/blocks/style/symbol_settings_blocks.h"
#include "host/interfaces/dimensions.h"
#include "host/interfaces/session.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace ReferenceKinds;

namespace {

// Serves both the chamfer and its reference. Of a subject without ends ChooseOrientation can't ask
// where the cursor lies, so it settles on alongReference.
const Kinds straight { line, spline, linearEdge, sectionEdge, silhouette, sectionLine, planarFace };

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompBaseChamferDimension" };

// The dimension line runs across the way from the chamfer to a cursor beyond its ends. A face has none.
Annot::ChamferOrientation ChooseOrientation(const Annot::Subject& subject, const Math::Point3& cursor)
{
    if (subject.First().hasNoEnds)
        return Annot::alongReference;
    const Math::Point3 &start = subject.First().shape.start, &end = subject.First().shape.end;
    // Both products are non-negative while the cursor lies level with the chamfer, its ends
    // included. For a chamfer from (0, 0) to (10, 10), the cursor (5, 8) gives 130 and 70, so
    // acrossChamfer; (30, 5) gives 350 and -150, so the reference decides below.
    if (Dot(cursor - start, end - start) >= 0 && Dot(cursor - end, start - end) >= 0)
        return Annot::acrossChamfer;
    // Measured from the middle of the chamfer: for the cursor (30, 5) above, the way is (25, 0). A
    // tie between the two amounts goes to acrossReference.
    const Math::Vector3 way = cursor - Annot::Middle(start, end), reference = subject.Second().GetDirection();
    return std::abs(Dot(way, reference)) >= std::abs(Annot::Turn(way, reference)) ? Annot::acrossReference
                                                                                  : Annot::alongReference;
}

}

// Opening

void UICompBaseChamferDimension::set_default_configuration()
{
    Base::set_default_configuration();
    set_title("Chamfer Dimension");
    ConfigureGroup(
        m_referencesGroup, "References", { m_firstAssociativity, m_secondAssociativity, m_asymmetricAssociativity });
    Enable(*m_firstAssociativity, straight);
    ConfigureReference(m_firstAssociativity,
        { AskFirstCue(Localize,
              { "ChamferSelectFirstCueEdit", "ChamferSelectFirstCueCreate", "Select chamfer for chamfer dimension",
                  "Chamfer dimension selection cue" }),
            "reference_chamfer_dim_first", "Select Chamfer Object" });
    Enable(*m_secondAssociativity, straight);
    ConfigureReference(m_secondAssociativity,
        { "Select reference object for chamfer dimension", "reference_chamfer_dim_second", "Select Reference Object" });
    ConfigureAsymmetricReference();
    ConfigureGroup(m_originGroup, "##12Origin", { m_origin });

    m_chamferSettings->mark_scene_item();
    m_prefixSuffix->mark_scene_item();
    ConfigureSettings(m_settingsGroup);
}

// This step is optional as well as hidden, since the user could not fill in a required one that
// isn't shown.
void UICompBaseChamferDimension::ConfigureAsymmetricReference()
{
    m_asymmetricAssociativity->set_scope(SEL_scope_drafting);
    m_asymmetricAssociativity->allow_full_journal(true);
    m_asymmetricAssociativity->set_cue("Select reference object for asymmetric chamfer dimension");
    m_asymmetricAssociativity->SetStepStatus(UIFW_STEP_optional);
    m_asymmetricAssociativity->set_icon("reference_chamfer_dim_asymmetric");
    m_asymmetricAssociativity->set_label_string("Select Asymmetric Reference Object");
    m_asymmetricAssociativity->set_visibility(false);
}

void UICompBaseChamferDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    SetOriginDefaults(false);
}

void UICompBaseChamferDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    // The builder's style is read without a check, so the builder has to exist once the base class
    // has finished its own part.
    for (auto* block : std::initializer_list<DraftingUI::UICompBaseBlock*> { m_chamferSettings, m_prefixSuffix })
        DraftingUI::UICompBaseBlock::HookupToBuilderAndApplyDisablingLogic(block, GetDimensionBuilder()->GetStyle());
    if (GetAnnotationObject())
        UpdateSceneDialogComponents();
    StartOutOfFocusHandle(m_firstAssociativity,
        Localize("ChamferFirstObjectOutOfFocusGwifLabel", "Chamfer Object",
            "Chamfer dimension first selection out of focus gwif label"));
    StartOutOfFocusHandle(m_secondAssociativity,
        Localize("ChamferSecondObjectOutOfFocusGwifLabel", "Reference Object",
            "Chamfer dimension second selection out of focus gwif label"));
}

// The two blocks tied to the builder's style in dialog_post_constructor are refused before the
// base class is asked; it decides about the other children.
bool UICompBaseChamferDimension::SaveChildMemory(UICOMP* child)
{
    return child != m_chamferSettings && child != m_prefixSuffix && Base::SaveChildMemory(child);
}

// Reactions

OM::UpdateResult UICompBaseChamferDimension::update()
{
    if (m_inherit->HasChanged())
        UpdateFromInherit(m_inherit);
    // Emptying the selection clears the flag again, which lets the cursor turn the dimension once
    // more.
    if (m_secondAssociativity->HasChanged())
        SetSecondAssociativityExplicitlySelected(GetPick(1)->GetPick().object != NULL_TAG);

    // The base update can leave the dialog with another annotation. Comparing the tags from before
    // and after catches that, and the blocks are refreshed only when the update is done.
    const Tag former = GetAnnotationObject();
    const OM::UpdateResult result = Base::update();
    if (m_inherit->HasChanged() || m_style->HasChanged() || GetAnnotationObject() != former)
        UpdateSceneDialogComponents();
    return result;
}

void UICompBaseChamferDimension::CascadeUpdateFromAssociativity(int index)
{
    // Only a new chamfer calls for this check, and it comes first so that the base class meets the
    // pair as corrected.
    if (index == 0)
        ReplaceUnsuitableReference();
    Base::CascadeUpdateFromAssociativity(index);
}

void UICompBaseChamferDimension::ReplaceUnsuitableReference()
{
    // With either pick empty there is no pair to judge, and a pair that passes the validation
    // stays as it is.
    const SELECT_OBJECT_pick_s chamfer = GetPick(0)->GetPick(), reference = GetPick(1)->GetPick();
    if (!chamfer.object || !reference.object
        || DIM_CHAM_validate_assocs(chamfer.view, reference.view, chamfer.object, reference.object))
        return;
    if (const Tag neighbour = DIM_CHAM_find_best_adjacent_edge(chamfer.object, chamfer.view)) {
        // The neighbour takes over the view and the pick point of the chamfer, as nobody has
        // clicked on it. When none is found, the old reference stays.
        Journalled<JA::SelectObject>().SetValue(GetPick(1), neighbour, chamfer.view, chamfer.point);
        m_secondAssociativity->refresh_dialog();
    }
}

void UICompBaseChamferDimension::OriginChanged(const Math::Point3& cursor)
{
    Base::OriginChanged(cursor);
    const auto* chamfer = GetDimension<Annot::BaseChamferDimension>();
    if (!chamfer || IsInEditMode() || m_secondAssociativityExplicitlySelected
        || chamfer->GetKind() != Annot::BaseChamferDimension::linear)
        return;
    const Annot::ChamferOrientation orientation = ChooseOrientation(*chamfer->GetSubject(), chamfer->ToPlane(cursor));
    // Most cursor moves don't change the orientation; leaving here spares the dimension an update
    // for each of them.
    if (orientation == Annot::Dimension::GetLinearChamferOrientation(chamfer->GetTag()))
        return;
    // The order matters: PassOrientationToBuilder reads the orientation back from the dimension,
    // so it would pass on the old one if called first.
    Annot::Dimension::SetLinearChamferOrientation(chamfer->GetTag(), orientation);
    PassOrientationToBuilder(chamfer->GetTag());
    UpdateAtOnce(chamfer->GetTag());
}

// The journal pauses while the cursor moves, so it learns here what the cursor has decided.
void UICompBaseChamferDimension::CascadeUpdateFromOrigin()
{
    if (m_origin->GetUpdateReason() == UICompOrigin::OBJECT_PLACED && !IsInEditMode() && GetPreviewObject())
        PassOrientationToBuilder(GetPreviewObject());
    Base::CascadeUpdateFromOrigin();
}

void UICompBaseChamferDimension::PassOrientationToBuilder(Tag chamfer)
{
    auto* builder = OM::Cast<Annot::BaseChamferDimensionBuilder>(ask_builder());
    if (!ERROR_check(builder != nullptr, "builder != NULL"))
        return;
    const int orientation = Annot::Dimension::GetLinearChamferOrientation(chamfer);
    // The test relies on alongReference being the lowest and acrossChamfer the highest
    // orientation. A value outside that range is reported, and the builder gets 0 instead.
    const bool isKnown = ERROR_check(
        Annot::alongReference <= orientation && orientation <= Annot::acrossChamfer, "false Wrong orientation type");
    Journalled<JA::BaseChamferDimensionBuilder>().SetOrientation(builder, isKnown ? orientation : 0);
}

// On the screen

void UICompBaseChamferDimension::UpdateSceneDialogComponents()
{
    for (UICOMP* block : std::initializer_list<UICOMP*> { m_style, m_chamferSettings, m_prefixSuffix })
        block->refresh_dialog();
}

void UICompBaseChamferDimension::GetTextSceneDialogCommandSpecificComponents(
    std::vector<UICOMP*>& components, std::vector<bool>& flags) const
{
    Base::GetTextSceneDialogCommandSpecificComponents(components, flags);
    components.insert(components.end(), { m_prefixSuffix->GetChamferPlacement(), m_chamferSettings->GetFormField() });
    // The flags run parallel to the components. If the base class leaves three of each, the
    // insertion makes five components and this adds two flags, both false.
    flags.resize(components.size(), false);
}

}
