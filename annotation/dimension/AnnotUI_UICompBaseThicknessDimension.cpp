#include "annotation/dimension/AnnotUI_UICompBaseThicknessDimension.h"

#include "annotation/dimension/AnnotUI_ReferenceKinds.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/geometry/target_areas.h"
#include "host/interfaces/session.h"
#include "host/part/model_update.h"
#include "host/selection/snapping.h"
#include "host/system/localisation.h"

namespace Quor::AnnotUI {

using namespace ReferenceKinds;

namespace {

constexpr int thicknessRefused = Error::Code<732100, "The selected objects do not give a thickness dimension.">;

const Kinds walls { line, arc, conic, spline, linearEdge, Edge(RM_circular_edge), Edge(4), Edge(5), Edge(6), Edge(7),
    Edge(8), Edge(9), circleCenterline, partialCircleCenterline, Centerline(RM_full_bolt_circle),
    Centerline(RM_partial_bolt_circle), targetArea, sectionEdge, sectionLine, silhouette, cylindricalFace };

constexpr System::L10N::SourceTexts Localize { "AnnotUI_UICompBaseThicknessDimension" };

}

// Opening

void UICompBaseThicknessDimension::set_default_configuration()
{
    set_title("Thickness Dimension");
    Base::set_default_configuration();
    ConfigureGroup(m_referencesGroup, "References", { m_firstAssociativity, m_secondAssociativity });
    Enable(*m_firstAssociativity, walls);
    constexpr const char* firstCue = "Select first object for thickness dimension";
    ConfigureReference(m_firstAssociativity,
        { IsInEditMode() ? UString(firstCue)
                         : AskFirstCue(Localize,
                             { "", "ThicknessSelectFirstCueEdit", firstCue, "Thickness dimension UI selection cue" }),
            "reference_thickness_dim_first", "Select First Object", SnapToEnd | SnapToMiddle | SnapToCurve });
    Enable(*m_secondAssociativity, walls);
    ConfigureReference(m_secondAssociativity,
        { "Select second object for thickness dimension", "reference_thickness_dim_second", "Select Second Object" });
    ConfigureGroup(m_originGroup, "##20Origin", { m_origin });
    ConfigureSettings(m_settingsGroup);
}

void UICompBaseThicknessDimension::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    UI::FW::SetBitsProperty(m_firstAssociativity, "ToolbarToggleMask", SnapToControlPoint | SnapToCurve);
    SetOriginDefaults(false);
}

void UICompBaseThicknessDimension::dialog_post_constructor(DLG_cb_data_s* data)
{
    Base::dialog_post_constructor(data);
    StartOutOfFocusHandle(m_firstAssociativity,
        Localize("ThicknessFirstObjectOutOfFocusGwifLabel", "First Object",
            "Thickness dimension first selection out of focus gwif label"));
    StartOutOfFocusHandle(m_secondAssociativity,
        Localize("ThicknessSecondObjectOutOfFocusGwifLabel", "Second Object",
            "Thickness dimension second selection out of focus gwif label"));
}

// Picks

void UICompBaseThicknessDimension::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    if (client == m_firstAssociativity && RM_ask_entity_type(object) == targetArea.type)
        *accept = *accept && !GetDimensionBuilder()->GetAssociativity(1).IsSet() && TOL_FEAT_is_annular_target(object)
            && TOL_FEAT_is_planar_target(object) && !TOL_FEAT_is_target_an_x(object);
    Base::filter(client, object, accept);
}

OM::UpdateResult UICompBaseThicknessDimension::update()
{
    if (m_inherit->HasChanged() && !m_firstAssociativity->HasChanged() && !m_secondAssociativity->HasChanged())
        UpdateFromInherit(m_inherit);

    try {
        return Base::update();
    } catch (const Error::Exception& error) {
        if (error.askCode() != Annot::noThickness)
            throw;
        if (IsInEditMode())
            WarnOfNoThickness();
        return OM::UpdateResult::tellOwner;
    }
}

void UICompBaseThicknessDimension::CascadeUpdateFromAssociativity(int index)
{
    if (index == 0)
        SplitPickedArea();
    Base::CascadeUpdateFromAssociativity(index);
}

void UICompBaseThicknessDimension::SplitPickedArea()
{
    const SELECT_OBJECT_pick_s area = GetPick(0)->GetPick();
    const std::vector<Tag> curves = TOL_FEAT_ask_area_curves(area.object);
    if (curves.size() != 2)
        return;
    for (const int n : { 0, 1 }) {
        Journalled<JA::SelectObject>().SetValue(GetPick(n), curves[n], area.view, area.point);
        GetNthAssociativity(n)->refresh_dialog();
    }
}

Tag UICompBaseThicknessDimension::CreatePreviewObject(const Annot::GlueBuilderData& data)
{
    try {
        const Tag preview = Base::CreatePreviewObject(data);
        const auto* made = OM::TagToTypedPointer<ANNOT_annotation>(preview);
        if (!made || !made->IsRetained())
            return preview;
        UPDATE_log_entity_to_delete(preview);
        UPDATE_do_update_no_message();
    } catch (const Error::Exception& error) {
        if (error.askCode() != Annot::noThickness)
            throw;
    }
    GiveUpReferences();
    return NULL_TAG;
}

void UICompBaseThicknessDimension::GiveUpReferences()
{
    for (const int n : { 0, 1 }) {
        Journalled<JA::SelectObject>().SetPickedObject(GetPick(n), NULL_TAG);
        GetNthAssociativity(n)->refresh_dialog();
    }
    FocusOnReference(0);
    WarnOfNoThickness();
}

void UICompBaseThicknessDimension::WarnOfNoThickness()
{
    ask_framework()->warning(ERROR_decode(thicknessRefused), false, this);
}

}
