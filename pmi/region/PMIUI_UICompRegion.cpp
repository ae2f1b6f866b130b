/*
 * Drives the dialog that creates or edits a region: it shows the fields of the chosen type,
 * restricts what can be picked or typed, and keeps a preview region in step with the input. init
 * makes the builder and the components, dialog_post_constructor takes over a request and starts
 * the area list, and from then on update reacts to each change. The type is read from the builder,
 * so the field table, the value checks and the step states all follow that one source. The
 * preview's tag decides whether preview creates a region or updates the one it has. on_apply first
 * settles objects the region has lost, then leaves the commit to the base.
 */
#include "pmi/region/PMIUI_UICompRegion.h"

#include "annotation/origin/AnnotUI_AnchorOptions.h"
#include "common/builder_start.h"
#include "common/choices.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/blocks/style/font_and_color_fields.h"
#include "host/controls/type_chooser.h"
#include "host/dialog/command.h"
#include "host/dialog/framework.h"
#include "host/dialog/named_properties.h"
#include "host/dialog/preview_block.h"
#include "host/display/highlighting.h"
#include "host/display/temporary_display.h"
#include "host/geometry/face_areas.h"
#include "host/geometry/features.h"
#include "host/interfaces/builder_collections.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_state.h"
#include "host/part/parts.h"
#include "host/pmi/editing_services.h"
#include "host/system/localisation.h"
#include "pmi/region/PMIUI_RegionSelections.h"

namespace Quor::PMIUI {

using namespace UI::FW;
using enum PMI::RegionBuilder::Type;

namespace {

constexpr Choice regionTypes[] {
    { "##12Rectangular", "target_to_rectarea" },
    { "##25Circular", "target_to_circarea" },
    { "Annular", "target_to_circarea" },
    { "##35Cylindrical", "target_to_cylinder" },
    { "Arbitrary", "target_to_freearea" },
};

// The lower limit for widths, heights and diameters, itself still accepted. It keeps out zero and
// negative sizes.
constexpr double smallestSize = 1e-10;

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompRegion", "PMI:PMI->Region" };

void ConfigureFaces(UICOMP_selection& faces, const char* label, const char* cue)
{
    ConfigureRegionSelection(faces, label, cue);
    SEL_enable_all_faces(faces.ask_filter(), false);
    faces.SetStepStatus(UIFW_STEP_optional);
    SetEnumProperty(&faces, "Scope", SEL_offered_scopes);
    SetBitsProperty(&faces, "ToolbarToggleMask", SnapToUsualPoints);
}

void ConfigurePoint(UICOMP_point& point, const char* label, int snapMask)
{
    ConfigureRegionPoint(point);
    point.set_label_string(label);
    point.set_snap_mask(snapMask);
}

// Such features only draw tolerances. A part that is loaded in part doesn't tell its features.
bool IsOfToleranceFeature(Tag object)
{
    // An occurrence from a part that is not fully loaded counts as no tolerance feature, so this
    // test does not keep it from being selected.
    if (OCC_is_occurrence(object)
        && !PART_is_part_fully_loaded(PART_ask_part_of_object(OCC_ask_original_of_occ(object))))
        return false;
    const FEAT_feature* feature = MOD_UI_ask_frec_of_disp_entity(object);
    return feature && std::string_view(feature->GetUserName().utf8_str()).starts_with("GDT");
}

bool IsCylindricalOrConical(Tag object)
{
    const auto* face = OM::TagToTypedPointer<RM_entity>(object);
    return face && (face->detail == RM_cylindrical_face || face->detail == RM_conical_face);
}

UIFW_STEP_t SatisfiedIf(bool isComplete) { return isComplete ? UIFW_STEP_satisfied : UIFW_STEP_required; }

}

// Start

void UICompRegion::init(OM::MethodicObject* input)
{
    Base::init(input);
    const auto* region = OM::Cast<PMI::Region>(input);
    // The region is null for a new region and also when the input is something else, such as a
    // datum target. The tests below tell these two apart by looking at the input as well.
    SetBuilder(StartBuilder(
        &JA::PmiRegionCollection::CreateRegionBuilder, OM_ask_object_tag(region), "Create RegionBuilder failed"));
    if (input && !region)
        ask_ui_options()->Set(UIFW_options::annotationDialog, false);
    // A retained region gets no preview; a new or requested one does.
    OfferPreview(!region || !region->IsRetained());
    create_tree(ask_builder(), region != nullptr);

    // A double click edits nothing else, and a datum target waits for one region only.
    if (input)
        ask_ui_options()->SetEditObjectList(
            { {}, LaunchEditAnnotationCommand, [](KZUI_selection_s*, Tag) { return false; } });
    ask_ui_options()->Set(UIFW_options::hidesApply, input && !region);
}

void UICompRegion::OfferPreview(bool isOffered)
{
    // The three switches belong together: preview asks for the dynamic preview and update asks for
    // the result, so one left on would still do its part for a retained region.
    ask_preview_block()->set_visibility(isOffered);
    ask_preview_block()->SetDynamicPreviewAllowed(isOffered);
    ask_preview_block()->SetShowResultAllowed(isOffered);
}

// The builder's "Origin" is that of annotations.
const char* UICompRegion::ask_property_name_by_attribute(const OM::AttributeId& key)
{
    return key == m_originAttId ? "OriginPoint" : Base::ask_property_name_by_attribute(key);
}

void UICompRegion::set_default_configuration()
{
    ask_ui_options()->Set(UIFW_options::keepsLayout, false);
    set_title("PMI Region");
    Base::set_default_configuration();
    ConfigureOrigin();
    ConfigureShape();
    ConfigureAreaList();
    ConfigureAppearance();
    // In edit mode the type is fixed, for a request as well as for an existing region.
    ask_types_block()->set_sensitivity(!IsInEditMode());
}

void UICompRegion::ConfigureOrigin()
{
    m_originGroup->set_members({ m_origin, m_anchor, m_plane });
    m_originGroup->set_title("##41Origin");
    ConfigurePoint(*m_origin, "Specify Point", SnapToAnything);
    m_anchor->set_title("Anchor");
    SetChoices(*m_anchor, AnnotUI::anchors);
}

void UICompRegion::ConfigureShape()
{
    m_propertiesGroup->set_members(
        { m_conformToSurface, m_selectFace, m_selectCylindricalFace, m_outerDiameter, m_innerDiameter, m_width,
            m_height, m_startPoint, m_endPoint, m_arbitraryAreaList, m_crosshatchGroup, m_boundaryCurveGroup });
    m_propertiesGroup->set_title("Settings");
    m_propertiesGroup->set_group_expanded_state(false);

    m_conformToSurface->set_title("Conform to Face");
    ConfigureFaces(*m_selectFace, "Select Face", "Select face for region orientation or face to conform to");
    AllowFacets(*m_selectFace);
    ConfigureFaces(*m_selectCylindricalFace, "Select Cylindrical Face", "Select face for cylindrical region");
    m_innerDiameter->set_title("Inner Diameter");
    m_width->set_title("Width");
    m_height->set_title("Height");
    ConfigurePoint(*m_startPoint, "Specify Start Point", SnapToAnything & ~SnapToCentre);
    ConfigurePoint(*m_endPoint, "##05Specify End Point", SnapToAnything & ~SnapToCentre);
}

void UICompRegion::ConfigureAppearance()
{
    m_crosshatchGroup->set_members({ m_displayCrosshatch, m_crosshatchSettings });
    m_crosshatchGroup->set_title("Crosshatch");
    m_displayCrosshatch->set_title("Display Crosshatch");
    m_crosshatchSettings->set_title("Crosshatch Settings");
    m_crosshatchSettings->SetAllowFillKinds(false);

    m_boundaryCurveGroup->set_members({ m_boundaryColorFontWidth });
    m_boundaryCurveGroup->set_title(Localize("PMIRegionBoundaryCurveGroup", "Boundary Curve"));
    m_boundaryColorFontWidth->set_title(Localize("PMIRegionBoundaryColorFontWidth", "Boundary Curve Settings"));
    SetEnumProperty(m_boundaryColorFontWidth, "Layout", 0);
    SetBitsProperty(m_boundaryColorFontWidth, "Available Options", Part::GetLineStyleOptions_5(true));
    for (const char* option :
        { "AllowDefaultWidth", "ShowDefaultAsOriginal", "AllowNoChangeWidth", "Show Option Labels" })
        SetLogicalProperty(m_boundaryColorFontWidth, option, false);
}

void UICompRegion::set_data_from_customer_default(PART_units units)
{
    Base::set_data_from_customer_default(units);
    m_plane->set_data_from_customer_default(units);
    m_width->set_value(PMI::GetPmiRegionWidthPreference());
    m_height->set_value(PMI::GetPmiRegionHeightPreference());
    m_outerDiameter->set_value(PMI::GetPmiRegionOuterDiameterPreference());
    m_innerDiameter->set_value(PMI::GetPmiRegionInnerDiameterPreference());
    // The preference is one higher than the value of the choice: 1 selects the choice with value
    // 0.
    m_anchor->set_value(ANN_GBL_ask_align_position() - 1);
    m_boundaryColorFontWidth->SetLineWidthValue(PMI::GetPmiRegionBoundaryWidthPreference());
    m_boundaryColorFontWidth->SetLineFontValue(PMI::GetPmiRegionBoundaryFontPreference());
    SetStlVectorProperty(m_boundaryColorFontWidth, "Color Value", { PMI::GetPmiRegionBoundaryColorPreference() });
}

// The base's would start a preview annotation.
void UICompRegion::dialog_post_constructor(DLG_cb_data_s*)
{
    // The request comes first because the later steps read the builder, the type among other
    // things. The last row of the area list must exist before the fields are shown and the first
    // preview is made.
    TakeRequest();
    if (!IsInEditMode())
        m_plane->ManageLastUserDefinedOnInit();
    StartAreaList();
    if (m_crosshatchGroup->ask_group_expanded_state())
        m_crosshatchSettings->OnGroupExpanded();
    ShowFieldsOfType();
    preview();
    // preview returns early when it is switched off or the input is not complete, and then leaves
    // the planes alone. In edit mode they are brought up to date regardless.
    if (IsInEditMode())
        ShowPlanesOfPreview();
}

// What a datum target asks for counts for more than defaults and remembered values.
void UICompRegion::TakeRequest()
{
    // Goes on only in edit mode without a region, which is the case of a request. A new region and
    // an edited one have nothing to take over.
    if (!IsInEditMode() || EditingRegion())
        return;
    // A code other than 0 is told to the user, but the dialog opens all the same and shows what
    // the builder holds.
    if (const int code = GetRegionBuilder().TakeInputObject(ask_component()))
        ask_framework()->error(this, code, ERROR_decode(code));
    refresh_dialog();
}

// After a refusal the framework has the preview made again, which would tell the same.
int UICompRegion::on_apply()
{
    // If the lost objects are not settled, the base is not called at all and nothing is committed
    // here.
    const int code = SettleLostObjects() ? Base::on_apply() : PMI::regionIsInvalid;
    // Kept for the next call of preview, which then leaves out its message about a failed creation
    // and clears the flag. A successful apply sets it to false.
    m_isRefusalShown = code != 0;
    return code;
}

void UICompRegion::set_in_use(bool inUse)
{
    Base::set_in_use(inUse);
    // Clears what was drawn temporarily as soon as the dialog is no longer in use.
    if (!inUse)
        DSS_TEMP_erase_temp_display(NULL_TAG);
}

// Types

int UICompRegion::ask_num_types() { return std::ssize(regionTypes); }

int UICompRegion::ask_types(
    int start, std::vector<UICOMP*>& components, std::vector<UString>& names, std::vector<UString>& icons)
{
    ListTypes(*this, regionTypes, components, names, icons);
    return start + ask_num_types();
}

void UICompRegion::type_changed(int)
{
    // Deleting the preview also clears its tag, so the next preview creates a region of the new
    // type instead of updating one of the old type.
    ShowFieldsOfType();
    delete_preview();
}

void UICompRegion::ShowFieldsOfType()
{
    const int type = GetType();
    // Fields missing from this table, such as the crosshatch and boundary groups, are left visible
    // or hidden as they are whatever the type. A new type needs its fields entered here, else they
    // stay hidden.
    const std::pair<UICOMP*, bool> fields[] {
        { m_originGroup, IsFlat() },
        { m_selectFace, IsFlat() },
        { m_conformToSurface, IsFlat() },
        { m_selectCylindricalFace, type == cylindrical },
        { m_startPoint, type == cylindrical },
        { m_endPoint, type == cylindrical },
        { m_outerDiameter, type == circular || type == annular },
        { m_innerDiameter, type == annular },
        { m_width, type == rectangular },
        { m_height, type == rectangular },
        { m_arbitraryAreaList, type == arbitrary },
    };
    for (const auto& [field, isShown] : fields)
        field->set_visibility(isShown);
    m_outerDiameter->set_title(type == circular ? "Diameter" : "Outer Diameter");
    // A circle may be made smaller than the hidden inner diameter, since value_changed compares
    // the two for rings only. A circle of 4 with an inner diameter of 6 becomes a ring of 4 and 2.
    // The lower limit keeps the half from falling to zero.
    if (type == annular && m_innerDiameter->ask_value() >= m_outerDiameter->ask_value())
        m_innerDiameter->set_value(std::max(m_outerDiameter->ask_value() / 2, smallestSize));
    SetConformToSurfaceSensitivity();
    SetCrosshatchSensitivity();
}

void UICompRegion::SetConformToSurfaceSensitivity()
{
    m_conformToSurface->set_sensitivity(IsFlat() && FacesSelected(*m_selectFace));
    // Without usable faces there is nothing to conform to, so the toggle is also switched off;
    // otherwise a hidden or insensitive toggle would still count in ConformsToKinkedFaces and in
    // the builder's input.
    if (!m_conformToSurface->ask_sensitivity())
        m_conformToSurface->set_value(false);
}

void UICompRegion::SetCrosshatchSensitivity()
{
    m_crosshatchSettings->set_visibility(m_displayCrosshatch->ask_value());
}

bool UICompRegion::FacesSelected(const UICOMP_selection& selection) const
{
    const std::vector<Tag> faces = selection.flatten();
    // True only for at least one face and none of a PSM body; a single such face among good ones
    // makes the whole selection count as not made.
    return !faces.empty() && std::ranges::none_of(faces, Annot::PSMUtility::IsObjectAssociatedToPSMBody);
}

// What the user may enter

void UICompRegion::filter(UIFW_git_client* client, Tag object, bool* accept)
{
    // Only refusals are written here, so an object that passes keeps whatever the caller put into
    // accept, and the base may still refuse it. The wall test applies to the cylindrical step
    // alone; the other tests hold for every client.
    if (IsOfToleranceFeature(object) || (client == m_selectCylindricalFace.Get() && !ContinuesWall(object))
        || Annot::BaseRegion::IsBoundaryGeometry(object) || Annot::BaseRegion::IsRegion(object)
        || Annot::PSMUtility::IsObjectAssociatedToPSMBody(object))
        *accept = false;
    Base::filter(client, object, accept);
}

bool UICompRegion::ContinuesWall(Tag face) const
{
    const std::vector<Tag> wall = m_selectCylindricalFace->flatten();
    // The first face sets the wall and must be cylindrical or conical. Later faces are compared
    // with that first one, not with the last one picked.
    return wall.empty() ? IsCylindricalOrConical(face) : CONSTRAINT_faces_are_cyl_wall(wall.front(), face);
}

bool UICompRegion::value_changed(UIFW_observer* observer, double* values, int count, UIFW_EVENT_t event)
{
    // The base is asked first and its refusal stands; the tests below can only narrow its answer.
    const bool isAccepted = Base::value_changed(observer, values, count, event);
    const double size = values[0];
    // Equal diameters are refused: with an outer diameter of 10, an inner one of 9.9 passes and 10
    // does not.
    if (observer == m_innerDiameter->ask_observer())
        return isAccepted && size >= smallestSize && size < m_outerDiameter->ask_value();
    // The inner diameter matters for a ring only. For a circle its field is hidden, and a
    // comparison would refuse sizes for a reason the user can't see.
    if (observer == m_outerDiameter->ask_observer())
        return isAccepted && size >= smallestSize && (GetType() != annular || size > m_innerDiameter->ask_value());
    if (observer == m_width->ask_observer() || observer == m_height->ask_observer())
        return isAccepted && size >= smallestSize;
    return isAccepted;
}

UIFW_STEP_t UICompRegion::step_status(UICOMP* child)
{
    // The cases are tried in order, and what none of them claims goes to the base. The areas are
    // judged here whatever the type is.
    if (child == m_arbitraryAreaList)
        return SatisfiedIf(AreAreasComplete());
    // Only when the region is to conform do the faces have to join smoothly; faces used just for
    // orientation fall through to the base.
    if (child == m_selectFace && m_conformToSurface->ask_value() && FacesSelected(*m_selectFace))
        return SatisfiedIf(!ConformsToKinkedFaces());
    // Coinciding points make the wall and both point steps required, since a change to any of the
    // three can resolve it.
    if (GetType() == cylindrical && child == m_selectCylindricalFace)
        return SatisfiedIf(FacesSelected(*m_selectCylindricalFace) && !DoPointsCoincide());
    if (GetType() == cylindrical && (child == m_startPoint || child == m_endPoint))
        return SatisfiedIf(static_cast<UICOMP_point*>(child)->ask_point_tag() && !DoPointsCoincide());
    if (GetType() == annular && (child == m_outerDiameter || child == m_innerDiameter))
        return SatisfiedIf(m_outerDiameter->ask_value() > m_innerDiameter->ask_value());
    return Base::step_status(child);
}

bool UICompRegion::ConformsToKinkedFaces() const
{
    return IsFlat() && m_conformToSurface->ask_value()
        && !Annot::Geometry::AreFacesG1Continuous(m_selectFace->flatten());
}

bool UICompRegion::DoPointsCoincide() const
{
    // False until the wall and both points are there, so unfinished input is not taken for a
    // coincidence.
    const Tag start = m_startPoint->ask_point_tag(), end = m_endPoint->ask_point_tag();
    return FacesSelected(*m_selectCylindricalFace) && start && end
        && Annot::Geometry::ArePointsCoincidentOnAxis(m_selectCylindricalFace->flatten(), start, end);
}

// Reactions; the framework then has the preview made or deleted.

OM::UpdateResult UICompRegion::update()
{
    // Remembered for SettleLostObjects, where it decides whether an apply goes on after the user
    // has said no.
    m_isTouched = true;
    const OM::UpdateResult result = Base::update();
    // Comes before the checks because it may switch the conform toggle off, and
    // ConformsToKinkedFaces reads that toggle.
    ShowFieldsOfType();
    if (m_arbitraryAreaList->HasChanged())
        UpdateFromAreaList();
    if ((m_selectFace->HasChanged() || m_conformToSurface->HasChanged()) && ConformsToKinkedFaces())
        ask_framework()->error(this, -1, ERROR_decode(PMI::facesAreNotSmooth));
    // Faces of another wall have to go before the points are compared, as the comparison uses the
    // selected faces.
    if (m_selectCylindricalFace->HasChanged())
        KeepOneWall();
    if (GetType() == cylindrical && DoPointsCoincide())
        RefuseCoincidingPoints();
    // okay is asked last, after faces or points may have been removed above, so the result is
    // shown only for input that is still complete.
    if (ask_preview_block()->IsShowResultAllowed() && okay())
        ask_preview_block()->SetShowResult(true);
    return result;
}

// The faces in a rectangle pass the filter before the first of them is selected.
void UICompRegion::KeepOneWall()
{
    std::vector<Tag> strangers = m_selectCylindricalFace->flatten();
    if (strangers.size() < 2)
        return;
    // Despite its name the list starts with all faces; erasing the first and those on its wall
    // leaves the strangers. The first is copied into the lambda because erase_if moves elements
    // about while it runs. With faces A and B on one wall and C on another, only C is removed.
    std::erase_if(strangers, [&, first = strangers.front()](Tag face) { return face == first || ContinuesWall(face); });
    m_selectCylindricalFace->remove_multi(strangers);
}

void UICompRegion::RefuseCoincidingPoints()
{
    for (UICOMP_selection* step :
        std::initializer_list<UICOMP_selection*> { m_selectCylindricalFace, m_startPoint, m_endPoint })
        if (step->HasChanged()) {
            // Takes back the last object of the first step that changed, in the order wall, start,
            // end. The return keeps a single update from undoing several steps and repeating the
            // message.
            step->remove(step->flatten().back());
            ask_framework()->error(this, -1, ERROR_decode(PMI::pointsCoincideOnAxis), false, step);
            return;
        }
}

void UICompRegion::focus_notify(OM::Object* object, bool gained)
{
    if (gained) {
        // The list's buttons depend on which row is selected, so they are renewed whenever focus
        // is gained.
        SetAddAvailability();
        SetDeleteAvailability();
    }
    Base::focus_notify(object, gained);
}

// Preview

void UICompRegion::preview()
{
    // Cleared before the early return, so the silence lasts for one call even when no preview is
    // made.
    const bool isFailureKnown = std::exchange(m_isRefusalShown, false);
    if (!ask_preview_block()->IsDynamicPreviewAllowed() || !ask_preview_block()->IsPreviewOn() || !okay())
        return;
    const Annot::GlueBuilderData data = GetRegionBuilder().GetGlueBuilderData();
    if (GetPreviewRegionTag())
        UpdatePreviewRegion(data);
    else
        SetPreviewRegionTag(GetRegionBuilder().CreatePreviewRegion(data));
    // A failed update has told its own error and leaves the tag set, so this message is for a
    // failed creation only.
    if (!GetPreviewRegionTag() && !isFailureKnown)
        ask_framework()->error(this, 0, "Unable to create preview due to one or more invalid inputs.");
    DSS_HILT_unhighlight_object(GetRegionBuilder().GetObjectToUnhighlight());
    ShowPlanesOfPreview();
}

void UICompRegion::UpdatePreviewRegion(const Annot::GlueBuilderData& data)
{
    // Nothing thrown leaves this method. preview therefore goes on to the highlighting and the
    // planes, and the old tag stays for the next attempt.
    try {
        GetRegionBuilder().UpdatePreviewRegion(data, GetPreviewRegionTag());
        UPDATE_do_update_no_message();
    } catch (...) {
        const int code = Error::Severe::Convert().askCode();
        ask_framework()->error(this, code,
            code == PMI::regionIsInvalid ? ERROR_decode(code)
                                         : "Unable to update preview due to one or more invalid inputs.");
    }
}

void UICompRegion::delete_preview()
{
    if (!GetPreviewRegionTag())
        return;
    UPDATE_delete_objects_immediately({ GetPreviewRegionTag() });
    // The tag is cleared before the planes are shown, because ShowPlanesOfPreview would otherwise
    // hand on the tag of a deleted region.
    SetPreviewRegionTag(NULL_TAG);
    ShowPlanesOfPreview();
}

void UICompRegion::ShowPlanesOfPreview()
{
    // An inactive plane gets no region, whatever preview exists.
    m_plane->UpdatePlanePreview(m_plane->IsActive() ? GetPreviewRegionTag() : NULL_TAG);
}

}
