#include "host/annotation/core/style_builder.h"

#include <strings.h>

#include "host/annotation/core/annotation_object.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"

namespace Quor::Annot {

OM_SCHEMA(DisplayStyleBuilder, OM::ModelClass);
OM_SCHEMA(StyleBuilder, OM::ModelClass);

namespace {

const Headless::LengthProperties s_lengths(
    &StyleBuilder::ThisClassId, { "LetteringSize", "ArrowLength", "DotSize", "ForeshorteningWidth" });

// Visits the values of a builder and of its parts.
template <class Visitor> void ForEachValue(const JAX_BASE_BUILDER& builder, const Visitor& visit)
{
    if (const auto* list = OM::Cast<OBJECT_LIST>(&builder))
        for (int i = 0; i < list->GetCount(); i++)
            if (const auto* element = OM::Cast<JAX_BASE_BUILDER>(list->GetNth(i)))
                ForEachValue(*element, visit);
    for (const BuilderProperty& property : builder.GetProperties()) {
        if (!property.IsPart())
            visit(property);
        else if (const auto* part = OM::Cast<JAX_BASE_BUILDER>(property.Get().GetObject()))
            ForEachValue(*part, visit);
    }
}

}

DisplayStyleBuilder::DisplayStyleBuilder()
{
    DeclareProperty<&DisplayStyleBuilder::GetParallelToScreen, &DisplayStyleBuilder::SetParallelToScreen>(
        "ParallelToScreen");
    DeclareProperty<&DisplayStyleBuilder::GetLockPanZoom, &DisplayStyleBuilder::SetLockPanZoom>("LockPanZoom");
}

void DisplayStyleBuilder::SetParallelToScreen(bool on)
{
    m_parallelToScreen = on;
    SetUpdateReason(AnnRender::parallelChanged);
}

void DisplayStyleBuilder::SetLockPanZoom(bool on)
{
    m_lockPanZoom = on;
    SetUpdateReason(AnnRender::panZoomChanged);
}

AnnRender::UPDATE_reason_type_e DisplayStyleBuilder::TakeUpdateReason()
{
    const AnnRender::UPDATE_reason_type_e reason = m_updateReason;
    SetUpdateReason(AnnRender::noReason);
    return reason;
}

StyleBuilder::StyleBuilder()
{
    DeclareProperty<&StyleBuilder::GetLetteringSize, &StyleBuilder::SetLetteringSize>("LetteringSize");
    m_DisplayStyle = OM::NewObject<DisplayStyleBuilder>();
    m_Families = OM::NewObject<OBJECT_LIST>();

    ANN_GBL_lettering_s lettering;
    ANN_GBL_ask_lettering_preferences(&lettering);
    m_letteringSize = lettering.size;
    m_LetteringFont = lettering.font;
    m_LetteringAspect = lettering.aspect;
    m_LetteringSpacing = lettering.spacing;
    m_LetteringAngle = lettering.angle;

    m_ArrowLength = Headless::ByWorkUnits(3.5, 0.125);
    m_DotSize = Headless::ByWorkUnits(1.5, 0.0625);
    m_ForeshorteningWidth = Headless::ByWorkUnits(5, 0.2);
}

void StyleBuilder::SetLetteringSize(double size) { m_letteringSize = size; }

double StyleBuilder::GetOwnAngle() const
{
    const std::optional<LentAngle>& angle = m_lentAngle;
    return angle && angle->lent == m_LetteringAngle ? angle->own : m_LetteringAngle;
}

void StyleBuilder::SetOwnAngle(double angle) { m_lentAngle = LentAngle { m_LetteringAngle, angle }; }

std::vector<BuilderProperty> StyleBuilder::GetSettings() const
{
    std::vector<BuilderProperty> settings;
    ForEachValue(*this, [&](const BuilderProperty& value) { settings.push_back(value); });
    return settings;
}

BuilderProperty StyleBuilder::FindSetting(const char* name) const
{
    BuilderProperty found;
    ForEachValue(*this, [&](const BuilderProperty& value) {
        if (strcasecmp(value.GetName(), name) == 0)
            found = value;
    });
    return found;
}

ANN_GBL_all_annotation_prefs_t StyleBuilder::GetAnnotationPreferences() const
{
    ANN_GBL_all_annotation_prefs_t preferences;
    preferences.lettering = { m_LetteringFont, m_letteringSize, m_LetteringAspect, m_LetteringSpacing, GetOwnAngle(),
        m_LetteringItalic, m_LetteringBold, m_LetteringVertical };
    preferences.angle = GetOwnAngle();
    ForEachValue(*this, [&](const BuilderProperty& value) { preferences.values.Set(value.GetName(), value.Get()); });
    preferences.values.Set("LetteringAngle", GetOwnAngle());
    return preferences;
}

void StyleBuilder::SetAnnotationPreferences(const ANN_GBL_all_annotation_prefs_t& preferences)
{
    m_LetteringAngle = GetOwnAngle();
    m_lentAngle = std::nullopt;
    ForEachValue(*this, [&](const BuilderProperty& value) {
        if (const Property::Value* preferred = preferences.values.Find(value.GetName()))
            value.Set(*preferred);
    });
    m_DisplayStyle->TakeUpdateReason();
}

void StyleBuilder::InheritSettingsFromObject(Tag annotation)
{
    const auto* source = OM::TagToTypedPointer<ANNOT_annotation>(annotation);
    const auto style = source ? source->GetData().style : nullptr;
    if (!style)
        return;
    SetAnnotationPreferences(*style);
    const double factor = Headless::FactorToWorkUnits(annotation);
    if (factor == 1)
        return;
    for (const BuilderProperty& setting : GetSettings())
        if (Headless::IsLength(setting) && style->values.Find(setting.GetName()))
            setting.Set(Headless::ScaleLength(setting.Get(), factor));
    for (int i = 0; i < m_Families->GetCount(); i++)
        if (auto* family = dynamic_cast<IConvertedSettings*>(m_Families->GetNth(i)))
            family->AfterConversion();
}

}
