// What other libraries rely on, although nobody calls it here. An error in this file means that an operation was
// renamed, deleted or hidden which they call: put it back.

#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjects.h"
#include "annotation/associated_objects/AnnotUI_UICompAssociatedObjectsSets.h"
#include "annotation/associated_objects/UICOMP_PMI_assoc_objects.h"
#include "annotation/associated_objects/UICOMP_PMI_selection.h"
#include "annotation/balloon/AnnotUI_UICompIdSymbol.h"
#include "annotation/core/AnnotUI_UICompGlue.h"
#include "annotation/custom_symbol/AnnotUI_UICompBaseCustomSymbol.h"
#include "annotation/custom_symbol/AnnotUI_UICompCustomSymbol.h"
#include "annotation/custom_symbol/AnnotUI_UICompCustomSymbolLeader.h"
#include "annotation/custom_symbol/AnnotUI_UICompSmashCustomSymbol.h"
#include "annotation/dimension/AnnotUI_UICompBaseAngularDimension.h"
#include "annotation/dimension/AnnotUI_UICompBaseChamferDimension.h"
#include "annotation/dimension/AnnotUI_UICompBaseCurveLengthDimension.h"
#include "annotation/dimension/AnnotUI_UICompBaseLinearDimension.h"
#include "annotation/dimension/AnnotUI_UICompBaseOrdinateDimension.h"
#include "annotation/dimension/AnnotUI_UICompBaseRadialDimension.h"
#include "annotation/dimension/AnnotUI_UICompBaseRapidDimension.h"
#include "annotation/dimension/AnnotUI_UICompBaseThicknessDimension.h"
#include "annotation/dimension/AnnotUI_UICompDimensionGlue.h"
#include "annotation/frame_bar/AnnotUI_AddTicTreeNode.h"
#include "annotation/frame_bar/AnnotUI_UICompBaseFrameBar.h"
#include "annotation/hatch/AnnotUI_HatchDialog.h"
#include "annotation/hatch/AnnotUI_UICompBoundary.h"
#include "annotation/hatch/AnnotUI_UICompHatch.h"
#include "annotation/hatch/AnnotUI_UICompHatchHandle.h"
#include "annotation/leader/AnnotUI_UICompLeader.h"
#include "annotation/leader/AnnotUI_UICompLeaderData.h"
#include "annotation/note/AnnotUI_UICompDraftingNote.h"
#include "annotation/origin/AnnotUI_UICompOrigin.h"
#include "annotation/origin/AnnotUI_UICompOriginSelection.h"
#include "annotation/plane/AnnotUI_UICompPMIPlane.h"
#include "annotation/text/AnnotUI_UICompTextWithEditControls.h"
#include "annotation/text/AnnotUI_UICompTextWithSymbols.h"
#include "annotation/tolerance/AnnotUI_UICompCompoundDatumReference.h"
#include "annotation/tolerance/AnnotUI_UICompDatumTarget.h"
#include "annotation/tolerance/AnnotUI_UICompDraftingDatumFeatureSymbol.h"
#include "annotation/tolerance/AnnotUI_UICompDraftingDatumTarget.h"
#include "annotation/tolerance/AnnotUI_UICompDraftingFeatureControlFrame.h"
#include "annotation/tolerance/AnnotUI_UICompFcfIndicator.h"
#include "annotation/tolerance/AnnotUI_UICompFeatureControlFrame.h"
#include "annotation/tolerance/AnnotUI_UICompFeatureControlFrameData.h"
#include "annotation/weld/AnnotUI_UICompLineWeld.h"
#include "annotation/weld/AnnotUI_UICompLineWeldData.h"
#include "pmi/attribute/PMIUI_UICompBusinessModifier.h"
#include "pmi/attribute/PMIUI_UICompCoordinateNote.h"
#include "pmi/attribute/PMIUI_UICompCoordinateNoteTrackPoint.h"
#include "pmi/attribute/PMIUI_UICompMaterialSpecification.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"
#include "pmi/attribute/PMIUI_UICompPmiAttributeValue.h"
#include "pmi/attribute/PMIUI_UICompPmiTrackingProperties.h"
#include "pmi/attribute/PMIUI_UICompUserDefinedAttribute.h"
#include "pmi/centerline/PMIUI_UICompBoltCircleCenterline.h"
#include "pmi/navigator/PMIUI_MBDGadget.h"
#include "pmi/navigator/PMIUI_MBDGadgetNode.h"
#include "pmi/navigator/PMIUI_TreeListCustomizer.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaDetail.h"
#include "pmi/search/PMIUI_UICompSearchCriteriaDimension.h"
#include "pmi/search/PMIUI_UICompSearchModelView.h"
#include "pmi/section/PMIUI_UICompLightweightSectionView.h"
#include "pmi/symbol/AnnotUI_UICompDraftingSurfaceFinish.h"
#include "pmi/tolerance/PMIUI_PmiUtils.h"
#include "pmi/tolerance/PMIUI_UICompPmiDatumFeatureSymbol.h"

namespace Quor::AnnotUI {

struct PromisedOfAddTicTreeNode : AddTicTreeNode {
    using AddTicTreeNode::GetAddTicNode;
};

struct PromisedOfHatchDialog : HatchDialog {
    using HatchDialog::GetGwifDlg;
};

struct PromisedOfUICompAssociatedObjects : UICompAssociatedObjects {
    using UICompAssociatedObjects::AddMultipleObjects;
    using UICompAssociatedObjects::GetLastSelectedObject;
};

struct PromisedOfUICompAssociatedObjectsSets : UICompAssociatedObjectsSets {
    using UICompAssociatedObjectsSets::SetAssociatedObjectsSets;
};

struct PromisedOfUICompBaseAngularDimension : UICompBaseAngularDimension {
    using UICompBaseAngularDimension::GetOriginComponent;
    using UICompBaseAngularDimension::GetSpecifyVectorsEnum;
};

struct PromisedOfUICompBaseChamferDimension : UICompBaseChamferDimension {
    using UICompBaseChamferDimension::GetOriginComponent;
    using UICompBaseChamferDimension::IsSecondAssociativityExplicitlySelected;
};

struct PromisedOfUICompBaseCurveLengthDimension : UICompBaseCurveLengthDimension {
    using UICompBaseCurveLengthDimension::GetOriginComponent;
};

struct PromisedOfUICompBaseCustomSymbol : UICompBaseCustomSymbol {
    using UICompBaseCustomSymbol::GetLeaderComponent;
    using UICompBaseCustomSymbol::GetOriginComponent;
    using UICompBaseCustomSymbol::GetSymbolDisplay;
    using UICompBaseCustomSymbol::SetSymbolDisplay;
};

struct PromisedOfUICompBaseFrameBar : UICompBaseFrameBar {
    using UICompBaseFrameBar::GetExpandDisabled;
    using UICompBaseFrameBar::GetOriginComponent;
    using UICompBaseFrameBar::IsFrameBarCreated;
    using UICompBaseFrameBar::SetFrameBarCreated;
};

struct PromisedOfUICompBaseLinearDimension : UICompBaseLinearDimension {
    using UICompBaseLinearDimension::UpdateFromSecondAssociativity;
};

struct PromisedOfUICompBaseOrdinateDimension : UICompBaseOrdinateDimension {
    using UICompBaseOrdinateDimension::GetDefineMarginComp;
    using UICompBaseOrdinateDimension::GetMarginNumberComp;
    using UICompBaseOrdinateDimension::GetMarginOffsetComp;
    using UICompBaseOrdinateDimension::GetOrdinateBaselineComp;
    using UICompBaseOrdinateDimension::GetOrdinateOriginComp;
    using UICompBaseOrdinateDimension::GetRedefineMarginRange;
    using UICompBaseOrdinateDimension::GetStyleComponent;
};

struct PromisedOfUICompBaseRadialDimension : UICompBaseRadialDimension {
    using UICompBaseRadialDimension::GetFirstAssociativityComponent;
    using UICompBaseRadialDimension::GetFoldedRadiusComponent;
    using UICompBaseRadialDimension::GetFoldedRadiusToggle;
    using UICompBaseRadialDimension::GetInheritComponent;
    using UICompBaseRadialDimension::GetMeasurementComponent;
    using UICompBaseRadialDimension::GetOriginComponent;
    using UICompBaseRadialDimension::GetPrefixSuffixComponent;
};

struct PromisedOfUICompBaseRapidDimension : UICompBaseRapidDimension {
    using UICompBaseRapidDimension::GetSecondAssociativityComponent;
};

struct PromisedOfUICompBaseThicknessDimension : UICompBaseThicknessDimension {
    using UICompBaseThicknessDimension::GetOriginComponent;
};

struct PromisedOfUICompBoundary : UICompBoundary {
    using UICompBoundary::DrawDisplayRectangle;
    using UICompBoundary::GetBoundaryPoint1;
    using UICompBoundary::GetBoundaryPoint2;
    using UICompBoundary::GetBoundaryPreview;
    using UICompBoundary::GetNthTerminatorGwif;
    using UICompBoundary::GetNumTerminatorGwif;
};

struct PromisedOfUICompCompoundDatumReference : UICompCompoundDatumReference {
    using UICompCompoundDatumReference::GetCurrentDatumReferenceComponent;
};

struct PromisedOfUICompCustomSymbol : UICompCustomSymbol {
    using UICompCustomSymbol::GetExpandDisabled;
    using UICompCustomSymbol::SetForeshorteningSymbol;
};

struct PromisedOfUICompCustomSymbolLeader : UICompCustomSymbolLeader {
    using UICompCustomSymbolLeader::GetLeaderComponent;
    using UICompCustomSymbolLeader::GetOriginComponent;
};

struct PromisedOfUICompDatumTarget : UICompDatumTarget {
    using UICompDatumTarget::GetOriginComponent;
};

struct PromisedOfUICompDimensionGlue : UICompDimensionGlue {
    using UICompDimensionGlue::CanInferAssociativities;
    using UICompDimensionGlue::GetTextSceneDialogCommonExtraGroup;
    using UICompDimensionGlue::implement_ask_properties;
    using UICompDimensionGlue::implement_delete_filter;
    using UICompDimensionGlue::implement_drag_filter;
    using UICompDimensionGlue::implement_filter;
    using UICompDimensionGlue::implement_focus_notify;
    using UICompDimensionGlue::implement_set_property;
    using UICompDimensionGlue::implement_snap_filter;
    using UICompDimensionGlue::ImplementUpdateFromAssociativity;
    using UICompDimensionGlue::ImplementUpdateFromDimensionSet;
    using UICompDimensionGlue::ImplementUpdateFromOrigin;
};

struct PromisedOfUICompDraftingDatumFeatureSymbol : UICompDraftingDatumFeatureSymbol {
    using UICompDraftingDatumFeatureSymbol::GetLeaderComponent;
    using UICompDraftingDatumFeatureSymbol::SetForeshorteningSymbol;
};

struct PromisedOfUICompDraftingDatumTarget : UICompDraftingDatumTarget {
    using UICompDraftingDatumTarget::SetForeshorteningSymbol;
};

struct PromisedOfUICompDraftingFeatureControlFrame : UICompDraftingFeatureControlFrame {
    using UICompDraftingFeatureControlFrame::SetForeshorteningSymbol;
};

struct PromisedOfUICompDraftingNote : UICompDraftingNote {
    using UICompDraftingNote::GetEditRecordNum;
    using UICompDraftingNote::GetSlantAngle;
    using UICompDraftingNote::SetEditRecordNum;
    using UICompDraftingNote::SetForeshorteningSymbol;
};

struct PromisedOfUICompDraftingSurfaceFinish : UICompDraftingSurfaceFinish {
    using UICompDraftingSurfaceFinish::SetForeshorteningSymbol;
};

struct PromisedOfUICompFcfIndicator : UICompFcfIndicator {
    using UICompFcfIndicator::GetIsInEdit;
    using UICompFcfIndicator::SetIsInEdit;
};

struct PromisedOfUICompFeatureControlFrame : UICompFeatureControlFrame {
    using UICompFeatureControlFrame::AddFrame;
    using UICompFeatureControlFrame::GetOriginComponent;
};

struct PromisedOfUICompFeatureControlFrameData : UICompFeatureControlFrameData {
    using UICompFeatureControlFrameData::GetIndicatorList;
    using UICompFeatureControlFrameData::PushToleranceValueToBuilder;
};

struct PromisedOfUICompGlue : UICompGlue {
    using UICompGlue::GetAutoApplyOnEdit;
    using UICompGlue::IsReallyAutoCommit;
    using UICompGlue::SetAllowAgileSceneDialog;
    using UICompGlue::SetIsReallyAutoCommit;
    using UICompGlue::SetPerformApplyFlag;
};

struct PromisedOfUICompHatch : UICompHatch {
    using UICompHatch::GetFocusHandleRange;
    using UICompHatch::SetFocusHandle;
    using UICompHatch::SetFocusHandleLength;
};

struct PromisedOfUICompHatchHandle : UICompHatchHandle {
    using UICompHatchHandle::GetGwifDlg;
    using UICompHatchHandle::GetIgnoreClickEvent;
};

struct PromisedOfUICompIdSymbol : UICompIdSymbol {
    using UICompIdSymbol::GetLeaderComponent;
    using UICompIdSymbol::GetLowerTextEditorComponent;
    using UICompIdSymbol::GetOriginComponent;
    using UICompIdSymbol::GetUpperTextEditorComponent;
    using UICompIdSymbol::SetForeshorteningSymbol;
};

struct PromisedOfUICompLeader : UICompLeader {
    using UICompLeader::GetBlockAvailability;
    using UICompLeader::SetLeaderRemoveCallback;
};

struct PromisedOfUICompLeaderData : UICompLeaderData {
    using UICompLeaderData::GetJogHandles;
    using UICompLeaderData::GetJogSelection;
    using UICompLeaderData::GetStubGwif;
    using UICompLeaderData::GetStubHandle;
    using UICompLeaderData::GetTerminatorGwif;
    using UICompLeaderData::GetTerminatorHandle;
    using UICompLeaderData::IsActiveLeader;
};

struct PromisedOfUICompLineWeld : UICompLineWeld {
    using UICompLineWeld::GetIdLine;
    using UICompLineWeld::GetLeaderComponent;
    using UICompLineWeld::GetOriginComponent;
    using UICompLineWeld::SetForeshorteningSymbol;
};

struct PromisedOfUICompLineWeldData : UICompLineWeldData {
    using UICompLineWeldData::GetCompoundWeldSizeCodeComponent;
    using UICompLineWeldData::GetWeldAngleIconComponent;
    using UICompLineWeldData::GetWeldNumberIconComponent;
};

struct PromisedOfUICompOrigin : UICompOrigin {
    using UICompOrigin::GetAlignmentSensitivity;
    using UICompOrigin::GetRelativeToGeomAlignment;
    using UICompOrigin::HasAnchor;
    using UICompOrigin::HasAutoPlacement;
    using UICompOrigin::HideAutoAlignment;
    using UICompOrigin::HidePreview;
    using UICompOrigin::IsShowSelectionOnly;
    using UICompOrigin::SetAnchorSensitivity;
    using UICompOrigin::SetAutoDragInEdit;
    using UICompOrigin::SetPreviewObjectNoRubberband;
};

struct PromisedOfUICompOriginSelection : UICompOriginSelection {
    using UICompOriginSelection::DisableFollowCursorView;
    using UICompOriginSelection::IsPlacementAllowed;
    using UICompOriginSelection::SetSelectionShiftFocusWithFilter;
};

struct PromisedOfUICompPMIPlane : UICompPMIPlane {
    using UICompPMIPlane::GetLockPlane;
    using UICompPMIPlane::GetSectionPlane;
};

struct PromisedOfUICompSmashCustomSymbol : UICompSmashCustomSymbol {
    using UICompSmashCustomSymbol::GetExpandDisabled;
};

struct PromisedOfUICompTextWithEditControls : UICompTextWithEditControls {
    using UICompTextWithEditControls::SetFormattingGroupVisibility;
    using UICompTextWithEditControls::SetImportExportGroupVisibility;
    using UICompTextWithEditControls::SetOuterGroupVisibility;
};

struct PromisedOfUICompTextWithSymbols : UICompTextWithSymbols {
    using UICompTextWithSymbols::GetBoldThickness;
    using UICompTextWithSymbols::GetSlantAngle;
    using UICompTextWithSymbols::HideDraftingAndGDTSymbols;
    using UICompTextWithSymbols::SetAlgorithmVersion;
    using UICompTextWithSymbols::SetComponentVisibilityForTDP;
};

}

namespace Quor {

struct PromisedOfUICOMP_PMI_assoc_objects : UICOMP_PMI_assoc_objects {
    using UICOMP_PMI_assoc_objects::ask_associated_objects;
    using UICOMP_PMI_assoc_objects::ask_undo_mark_id;
    using UICOMP_PMI_assoc_objects::InitFromTypesObject;
    using UICOMP_PMI_assoc_objects::set_associated_objs_from_tag;
    using UICOMP_PMI_assoc_objects::SetTypesObject;
};

struct PromisedOfUICOMP_PMI_selection : UICOMP_PMI_selection {
    using UICOMP_PMI_selection::add_leader_to_object;
    using UICOMP_PMI_selection::ask_client_data;
    using UICOMP_PMI_selection::can_journal;
    using UICOMP_PMI_selection::LeaderTypeChanged;
};

}

namespace Quor::PMIUI {

struct PromisedOfMBDGadget : MBDGadget {
    using MBDGadget::GetGadgetDialog;
};

struct PromisedOfMBDGadgetNode : MBDGadgetNode {
    using MBDGadgetNode::GetGadget;
    using MBDGadgetNode::SetGadget;
};

struct PromisedOfMBDGadgetNodeFactory : MBDGadgetNodeFactory {
    using MBDGadgetNodeFactory::NewWithGeometry;
    using MBDGadgetNodeFactory::NewWithGeometryAndAssocObjs;
};

struct PromisedOfNodeDisplayState : NodeDisplayState {
    using NodeDisplayState::GetTextColor;
    using NodeDisplayState::SetIsBold;
    using NodeDisplayState::SetIsDropHighlighted;
    using NodeDisplayState::SetTextColor;
};

struct PromisedOfPmiUtils : PmiUtils {
    using PmiUtils::IsObjectVisible;
};

struct PromisedOfUICompBoltCircleCenterline : UICompBoltCircleCenterline {
    using UICompBoltCircleCenterline::GetCanEdit;
    using UICompBoltCircleCenterline::GetHideStatusOnCenterline;
    using UICompBoltCircleCenterline::SetCanEdit;
};

struct PromisedOfUICompBusinessModifier : UICompBusinessModifier {
    using UICompBusinessModifier::GetBusinessModifierObject;
    using UICompBusinessModifier::GetKeystrokeObservedItem;
    using UICompBusinessModifier::GetUIData;
    using UICompBusinessModifier::SetAttrBuilder;
    using UICompBusinessModifier::SetKeystrokeObservedItem;
    using UICompBusinessModifier::SetUIData;
};

struct PromisedOfUICompCoordinateNote : UICompCoordinateNote {
    using UICompCoordinateNote::GetAskWarningBox;
    using UICompCoordinateNote::SetAskWarningBox;
};

struct PromisedOfUICompCoordinateNoteTrackPoint : UICompCoordinateNoteTrackPoint {
    using UICompCoordinateNoteTrackPoint::GetTrackingGeometry;
    using UICompCoordinateNoteTrackPoint::SetTrackingGeometry;
};

struct PromisedOfUICompLightweightSectionView : UICompLightweightSectionView {
    using UICompLightweightSectionView::GetBoundingBoxComponents;
    using UICompLightweightSectionView::GetObjectsToSection;
    using UICompLightweightSectionView::GetObjectsToSectionGroup;
    using UICompLightweightSectionView::GetSaveAssociativeCurvesOption;
};

struct PromisedOfUICompMaterialSpecification : UICompMaterialSpecification {
    using UICompMaterialSpecification::GetAskWarningBox;
    using UICompMaterialSpecification::GetSelectMaterialFlag;
    using UICompMaterialSpecification::SetAskWarningBox;
    using UICompMaterialSpecification::SetSelectMaterialFlag;
};

struct PromisedOfUICompPmiAttribute : UICompPmiAttribute {
    using UICompPmiAttribute::GetEditObjectFlag;
    using UICompPmiAttribute::GetIsEnumFieldFlag;
    using UICompPmiAttribute::GetKeystrokeObservedItem;
    using UICompPmiAttribute::GetPostprocessFlag;
    using UICompPmiAttribute::GetValuesCount;
    using UICompPmiAttribute::GetValuesRange;
    using UICompPmiAttribute::SetInSetDataFromCustomerDefault;
    using UICompPmiAttribute::SetIsEnumFieldFlag;
    using UICompPmiAttribute::SetKeystrokeObservedItem;
    using UICompPmiAttribute::SetPostprocessFlag;
    using UICompPmiAttribute::SetValuesCount;
    using UICompPmiAttribute::UpdateDialogComboStrAttribute;
};

struct PromisedOfUICompPmiAttributeValue : UICompPmiAttributeValue {
    using UICompPmiAttributeValue::FreeDialogData;
    using UICompPmiAttributeValue::GetTitle;
};

struct PromisedOfUICompPmiDatumFeatureSymbol : UICompPmiDatumFeatureSymbol {
    using UICompPmiDatumFeatureSymbol::GetLeaderComponent;
};

struct PromisedOfUICompPmiTrackingProperties : UICompPmiTrackingProperties {
    using UICompPmiTrackingProperties::ListActivateCallback;
};

struct PromisedOfUICompSearchCriteriaDetail : UICompSearchCriteriaDetail {
    using UICompSearchCriteriaDetail::SetDoubleWidth;
    using UICompSearchCriteriaDetail::SetEnumWidth;
    using UICompSearchCriteriaDetail::SetTextWidth;
    using UICompSearchCriteriaDetail::UpdateDialogIntegerAttribute;
};

struct PromisedOfUICompSearchCriteriaDimension : UICompSearchCriteriaDimension {
    using UICompSearchCriteriaDimension::SetCalloutComponent;
};

struct PromisedOfUICompSearchModelView : UICompSearchModelView {
    using UICompSearchModelView::GetHighLightPmiListRange;
    using UICompSearchModelView::GetIsInEditMode;
    using UICompSearchModelView::GetNthHighLightPmi;
    using UICompSearchModelView::SetIsInEditMode;
    using UICompSearchModelView::SetNthHighLightPmi;
};

struct PromisedOfUICompUserDefinedAttribute : UICompUserDefinedAttribute {
    using UICompUserDefinedAttribute::GetPostprocessFlag;
    using UICompUserDefinedAttribute::SetAttributeDialog;
    using UICompUserDefinedAttribute::SetPostprocessFlag;
};

}
