#include "host/interfaces/dimensions.h"

#include "host/annotation/dimension/dimension_text.h"

namespace Quor::JA {

namespace {

const JAM::InterfaceRegistrant<Dimension> s_dimension;
const JAM::InterfaceRegistrant<Annotation> s_annotation;
const JAM::InterfaceRegistrant<StyleBuilder> s_style;
const JAM::InterfaceRegistrant<DimensionStyleBuilder> s_dimensionStyle;
const JAM::InterfaceRegistrant<LineArrowStyleBuilder> s_lineArrowStyle;
const JAM::InterfaceRegistrant<HoleCalloutSettingsBuilder> s_calloutSettings;
const JAM::InterfaceRegistrant<BaseLinearDimensionBuilder> s_linear;
const JAM::InterfaceRegistrant<RadialDimensionBuilder> s_draftingRadial;
const JAM::InterfaceRegistrant<BaseRadialDimensionBuilder> s_radial;
const JAM::InterfaceRegistrant<BaseAngularDimensionBuilder> s_angular;
const JAM::InterfaceRegistrant<BaseRapidDimensionBuilder> s_rapid;
const JAM::InterfaceRegistrant<BaseChamferDimensionBuilder> s_chamfer;

template <class T> T AskSetting(Tag dimension, const char* name)
{
    const auto* asked = OM::TagToTypedPointer<ANNOT_annotation>(dimension);
    return asked ? Annot::AskSetting<T>(*asked, name) : T();
}

void SetAssociativity(Tag dimension, int n, const ANNOT_associativity_s& associativity)
{
    if (auto* changed = OM::TagToTypedPointer<Annot::MeasurementDimension>(dimension))
        changed->SetAssociativity(n, associativity);
}

}

void Dimension::SetReferenceEdited(Tag dimension, int index) const
{
    const auto report = [=] {
        if (auto* edited = OM::TagToTypedPointer<Annot::BaseDimension>(dimension))
            edited->SetReferenceEdited(index);
    };
    Call(__func__, report, dimension, index);
}

int Dimension::GetNarrowDisplay(Tag dimension) const { return AskSetting<int>(dimension, "NarrowDisplay"); }
int Dimension::GetNarrowLeader(Tag dimension) const { return AskSetting<int>(dimension, "NarrowLeader"); }
double Dimension::GetNarrowOffset(Tag dimension) const { return AskSetting<double>(dimension, "NarrowOffset"); }
double Dimension::GetNarrowAngle(Tag dimension) const { return AskSetting<double>(dimension, "NarrowAngle"); }

void Dimension::SetFirstAssociativity(Tag dimension, const ANNOT_associativity_s& associativity) const
{
    const auto set = [&] { SetAssociativity(dimension, 1, associativity); };
    Call(__func__, set, dimension, associativity);
}

void Dimension::SetSecondAssociativity(Tag dimension, const ANNOT_associativity_s& associativity) const
{
    const auto set = [&] { SetAssociativity(dimension, 2, associativity); };
    Call(__func__, set, dimension, associativity);
}

void Annotation::SetAnnotationPlane(Tag annotation, Tag plane) const
{
    const auto move = [=] {
        if (auto* set = OM::TagToTypedPointer<Annot::DimensionSet>(annotation))
            set->MoveToPlane(plane);
        else if (auto* moved = OM::TagToTypedPointer<ANNOT_annotation>(annotation); moved && moved->AcceptsPlane(plane))
            moved->SetPlane(plane);
    };
    Call(__func__, move, annotation, plane);
}

}
