/*
 * Builds the surface finish dialog that PMI and drawings share and keeps its fields, its builder
 * and the angle handle in step. The fields are configured once, laid out when the remembered
 * values are there, and laid out again after a change of settings or an inherited symbol. Builder
 * calls go through AskJournalledBuilder, which a derived class replaces to use its own kind of
 * builder. The handle is created from the symbol as drawn, follows its origin, and can be seen
 * only when the symbol isn't on a flag.
 */
#include "pmi/symbol/PMIUI_UICompBaseSurfaceFinish.h"

#include "annotation/leader/AnnotUI_LeaderOptions.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "common/choices.h"
#include "common/inherit_selection.h"
#include "host/annotation/core/seen_places.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/surface_finishes.h"
#include "host/part/occurrences.h"

namespace Quor::PMIUI {

using namespace UI::FW;
using namespace SMSP::SurfaceFinishUtils;

namespace {

// Three groups of three: open, required and prohibited, each as plain, with modifier and all
// around. Counted from 0, row 4 is 3 * 1 + 1, the required type with modifier. The field's value
// goes through MapFinishType, so the order here and that mapping belong together.
constexpr Choice finishOptions[] {
    { "##39Open", "surfinsym" },
    { "Open, Modifier", "surfinsym_wmodifier" },
    { "Modifier, All Around", "surfinsym_allaround" },
    { "Material Removal Required", "surfinsym_matrem" },
    { "Modifier, Material Removal Required", "surfinsym_matrem_wmodifier" },
    { "Modifier, Material Removal Required, All Around", "surfinsym_matrem_allaround" },
    { "Material Removal Prohibited", "surfinsym_nomatrem" },
    { "Modifier, Material Removal Prohibited", "surfinsym_nomatrem_wmodifier" },
    { "Modifier, Material Removal Prohibited, All Around", "surfinsym_nomatrem_allaround" },
};

constexpr Choice toleranceOptions[] {
    { "##571None", "notolerance" },
    { "Equal Bilateral", "absolutetol" },
    { "Bilateral", "plusminustol" },
    { "Unilateral +", "postolerance" },
    { "Unilateral -", "negtolerance" },
    { "+ Limit 2 Line", "poslimit" },
    { "- Limit 2 Lines", "neglimit" },
    { "+ Limit 1 Line", "posneglimit" },
    { "- Limit 1 Line", "negposlimit" },
};

// Until a standard gives them its own.
constexpr const char* textTitles[] { "Upper Text (a)", "Lower Text (a2)", "Waviness (b)", "Cutoff 1 (c)",
    "Lay Symbol (d)", "Machining (e)", "Cutoff 2 (f1)", "Roughness (f2)" };

}

PMI::BaseSurfaceFinishBuilder* UICompBaseSurfaceFinish::GetFinishBuilder() const
{
    // May give null, which the configuration, the start of the dialog and update test for before
    // they go on.
    return OM::Cast<PMI::BaseSurfaceFinishBuilder>(ask_builder());
}

JA::BaseSurfaceFinishBuilder& UICompBaseSurfaceFinish::AskJournalledBuilder() const
{
    return Journalled<JA::SurfaceFinishBuilder>();
}

UICOMP_string& UICompBaseSurfaceFinish::GetTextField(SurfaceFinish::Text text) const
{
    // Indexed by the enumerator without a check, so the order must be that of Text and agree with
    // textTitles: the value 1 gives m_a2, titled "Lower Text (a2)".
    UICOMP_string* const fields[] { m_a1, m_a2, m_b, m_c, m_d, m_e, m_f1, m_f2 };
    return *fields[text];
}

// Configuration

void UICompBaseSurfaceFinish::set_default_configuration()
{
    set_title("Surface Finish");
    // Without a builder the dialog gets its title and nothing else.
    if (!GetFinishBuilder())
        return;
    Base::set_default_configuration();
    RequireAssociatedObjects();
    ConfigureAttributes();
    ConfigureInheritSelection(*m_inheritGroup, *m_inherit,
        { "##82Inherit", "Select surface finish to inherit from", "Select Surface Finish", "Inherit surface finish",
            { { RM_surface_finish, RM_drafting_surface_finish, 0 },
                { RM_surface_finish, RM_pmi_surface_finish, 0 } } });
    // Provisional; dialog_post_constructor hides the group again for a symbol that can't inherit.
    ShowInherit(true);
    ConfigureSettings();
    ConfigureLeaders();
}

void UICompBaseSurfaceFinish::ConfigureAttributes()
{
    m_attributeGroup->set_members({ m_title, m_standard, m_finish, m_finishBitmapGroup, m_singleRoughnessValue, m_a1,
        m_a2, m_b, m_c, m_d, m_e, m_f1, m_f2, m_toleranceType, m_tolerance, m_lowerTolerance });

    m_title->set_title("Title");
    m_title->set_max_text_length(longTitle);
    m_standard->set_title("##10Standard");
    // The field is set from a Standard and compared with one, so the titles must stand in the
    // order of its values.
    m_standard->set_titles({ "ANSI", "ISO 1992", "JIS", "DIN 1992", "ISO 2002", "DIN 2002", "GB", "ESKD" });
    m_finish->set_title("Material Removal");
    SetChoices(*m_finish, finishOptions);
    SetLogicalProperty(m_finish, "DisplayFlag", true);
    m_finish->SetShowShortcutsAllowed(true);

    m_finishBitmapGroup->set_members({ m_finishBitmap });
    m_finishBitmapGroup->set_title("Legend");
    SetLogicalProperty(m_finishBitmap, "HQBitmap", false);
    m_finishBitmap->set_icon("surfin_ansi_basic");
    m_finishBitmap->set_title("");

    m_singleRoughnessValue->set_title("Single Roughness Value");
    // Hidden until a layout shows it.
    m_singleRoughnessValue->set_visibility(false);
    for (const SurfaceFinish::Text text : SurfaceFinish::allTexts) {
        GetTextField(text).set_title(textTitles[text]);
        GetTextField(text).set_presentation_style(UICOMP_string::withDropDownList);
    }

    m_toleranceType->set_title("Machining Tolerance");
    SetChoices(*m_toleranceType, toleranceOptions);
    SetLogicalProperty(m_toleranceType, "DisplayFlag", true);
    m_toleranceType->SetShowShortcutsAllowed(false);
    m_tolerance->set_title("Upper Tolerance");
    m_lowerTolerance->set_title("Lower Tolerance");
}

void UICompBaseSurfaceFinish::ConfigureSettings()
{
    m_settingGroup->set_members({ m_style, m_angle, m_parentheses, m_invertText });
    m_angle->set_title("Angle");
    m_invertText->set_title("Invert text");
    m_parentheses->set_title("Parentheses");
    m_parentheses->set_titles({ "##572None", "##25Left", "##26Right", "##19Both" });
}

void UICompBaseSurfaceFinish::ConfigureLeaders()
{
    // The drafting dialog switches this off after calling the base's configuration.
    SetLogicalProperty(m_leader, "ProjectedLeaders", true);
    SetBitsProperty(
        m_leader, "AvailableLeaderTypes", AnnotUI::plainLeaders | AnnotUI::allAroundLeaders | AnnotUI::flagLeaders);
    SetEnumProperty(m_leader, "DefaultLeaderType", AnnotUI::UICompLeaderData::plain);
    SetLogicalProperty(m_leader, "TerminateToScreenPosition", true);
    m_origin->AllowScreenPositionLeaders(true);
}

void UICompBaseSurfaceFinish::ShowInherit(bool show)
{
    m_inheritGroup->set_visibility(show);
    m_inherit->set_visibility(show);
}

void UICompBaseSurfaceFinish::OfferTexts(SurfaceFinish::Text text, Standard standard, bool isCurrentEskd)
{
    std::vector<UString> options = SurfaceFinish::AskOfferedTexts(standard, text);
    // Only the lay symbols, text d, are adjusted for the current ESKD. For the other texts the
    // flag passed on is false, whatever the standard.
    for (UString& option : options)
        option = AdjustESKDLayFromControlCharacterToText(option, isCurrentEskd && text == SurfaceFinish::d);
    GetTextField(text).set_options(options);
}

// By now the remembered values are there, and the first preview is to show what the layout leaves of them.
void UICompBaseSurfaceFinish::dialog_post_constructor(DLG_cb_data_s* data)
{
    if (!GetFinishBuilder())
        return;
    // Must precede the base's call, which brings up the first preview.
    LayoutDialog();
    Base::dialog_post_constructor(data);
    // Such old symbols can neither inherit nor, as filter sees to, be inherited from.
    ShowInherit(!IsPreOrvo9EskdSurfin(GetAnnotationObject()));
    // The handle is placed from a drawn symbol, so only an edit can start with one.
    // ChangeHandleVisibility comes last because it does nothing while there is no handle.
    if (IsInEditMode())
        CreateAngularHandle(GetAnnotationObject());
    ChangeHandleVisibility();
}

// Picks

void UICompBaseSurfaceFinish::GetSupportedFilter(SEL::FilterList& filters) { filters.AddFilter("Orvo_FE_FACET_FACE"); }

void UICompBaseSurfaceFinish::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // Limits only picks for the inherit field: the object must be a surface finish symbol, not an
    // occurrence and not of the old ESKD kind. The base is asked in any case.
    if (client == m_inherit.Get()
        && (OCC_is_occurrence(object) || !IsSurfaceFinishSymbol(object) || IsPreOrvo9EskdSurfin(object)))
        *accept = false;
    Base::filter(client, object, accept);
}

// Reactions

OM::UpdateResult UICompBaseSurfaceFinish::update()
{
    if (!GetFinishBuilder())
        return Base::update();
    const OM::UpdateResult result = Base::update();
    // After the base's update, in which the leaders may have changed.
    ChangeHandleVisibility();
    return result;
}

bool UICompBaseSurfaceFinish::HasOriginChanged(std::initializer_list<AnnotUI::UICompOrigin::UpdateReason> reasons) const
{
    // True only if the origin has changed for one of the given reasons; an empty list always gives
    // false.
    return m_origin->HasChanged() && std::ranges::count(reasons, m_origin->GetUpdateReason()) > 0;
}

void UICompBaseSurfaceFinish::UpdateFromSettings()
{
    // The fields must be refreshed before the angle is passed on. Otherwise PassAngleToBuilder
    // would read the old angle from the field and write it over the one that the new style has
    // brought.
    for (UICOMP* setting : std::initializer_list<UICOMP*> { m_toleranceType, m_tolerance, m_lowerTolerance, m_angle })
        setting->refresh_dialog();
    PassAngleToBuilder();
    LayoutDialog();
}

void UICompBaseSurfaceFinish::InheritFrom(Tag symbol)
{
    // The builder takes over the symbol's data first, then the fields are refreshed from it, and
    // last the layout follows the new values.
    AskJournalledBuilder().Inherit(GetFinishBuilder(), symbol);
    refresh_dialog();
    LayoutDialog();
}

void UICompBaseSurfaceFinish::PassAngleToBuilder()
{
    AskJournalledBuilder().SetAngle(GetFinishBuilder(), m_angle->ask_value());
}

void UICompBaseSurfaceFinish::UpdateInvertSymbol()
{
    // Before there is an annotation, there is no inversion to read.
    if (GetAnnotationObject())
        AskJournalledBuilder().SetInvertSymbol(GetFinishBuilder(), GetInvertSymbol(GetAnnotationObject()));
}

// The handle

void UICompBaseSurfaceFinish::CreateAngularHandle(Tag symbol)
{
    const std::optional<SymbolInformation> drawn = AskSymbolInformation(symbol);
    // Nothing is created for a symbol without drawn information or before its origin is complete.
    if (!drawn || !m_origin->okay())
        return;
    const auto& annotation = *OM::TagToTypedPointer<ANNOT_annotation>(symbol);
    const Math::Matrix3 axes = Annot::AxesInWorkView(annotation);
    // How much the work view stretches the symbol, taken from the annotation's first axis. If that
    // axis comes out with length 2, a symbol length of 5 gives a handle of 5 * 2 = 10.
    const double scale = Length(Annot::ToWorkView(annotation, Row(annotation.GetOrientation(), 0)));
    m_angle->ShowWithoutWriting(drawn->angle);
    m_angle->CreateHandle(
        drawn->length * scale, Annot::ToWorkView(annotation, drawn->origin), Row(axes, 2), Row(axes, 0));
}

void UICompBaseSurfaceFinish::OriginChanged(const Math::Point3& origin)
{
    Base::OriginChanged(origin);
    // After the base has dealt with the new origin. Only the centre of the handle moves; its
    // length and axes stay as CreateAngularHandle set them.
    UpdateAngularHandleOrigin();
}

void UICompBaseSurfaceFinish::UpdateAngularHandleOrigin()
{
    if (!m_angle->HasHandle() || !m_origin->okay())
        return;
    if (const std::optional<SymbolInformation> drawn = AskSymbolInformation(GetAnnotationObject()))
        m_angle->SetHandleCenter(Annot::ToWorkView(*GetAnnotation(), drawn->origin));
}

// A symbol on a flag lies along it.
void UICompBaseSurfaceFinish::ChangeHandleVisibility()
{
    if (!m_angle->HasHandle() || !IsInEditMode() || !GetAnnotation())
        return;
    // The selected leader type counts only if the annotation has a leader. With none, the handle
    // stays in use even if the list stands on the flag type.
    const bool isOnFlag = GetAnnotation()->GetNumLeaders() > 0
        && m_leader->GetLeaderTypeFromSelectedItem() == AnnotUI::UICompLeaderData::flag;
    m_angle->set_handle_visibility(true, !isOnFlag);
}

}
