/*
 * Keeps the values of surface finish symbols and answers questions about symbols by tag. A PMI
 * symbol passes reads and writes on to its attribute, which logs itself for update when a value
 * changes. The utilities accept the tag of any object and answer false or nothing if it is no
 * symbol.
 */
#include "host/pmi/symbol/surface_finish.h"

#include <cmath>

#include "host/annotation/core/annotation_preferences.h"
#include "host/automation/description.h"
#include "host/math/angles.h"
#include "host/object_model/schema.h"
#include "host/part/model_update.h"
#include "host/pmi/tools/part_link.h"

namespace Quor {

OM_SCHEMA(SMSP_ATT_surface_finish, OM::ModelClass);
OM_SCHEMA(SMSP_INST_combined_base, OM::ModelClass);

namespace {

constexpr const char* definingSymbol = "/symbols/surface_finish.prt:Surface Finish";

const SMSP::AttributeClassRegistrant s_class(SMSP::AttributeClass { .name = kz_surface_finish_attribute,
    .objectClass = &SMSP_ATT_surface_finish::ThisClassId,
    .code = SMSP_ATT_CODE_surface_finish,
    .type = PMI_TYPE_surface_finish,
    .ownerMask = SMSP_ATT_owner_face,
    .fields = SMSP::AttributeFields({ { PMI_PMIATTR_title, "Surface Finish" } }),
    .definingSymbol = definingSymbol });

const Headless::Describer<SMSP_INST_combined_base> s_describer(
    [](const SMSP_INST_combined_base& symbol, Headless::Description& text) { text.Add("values", symbol.GetValues()); });

}

void SMSP_ATT_surface_finish::SetValues(const Annot::SurfaceFinishData& data)
{
    // Equal values return early, so that no update is logged for nothing.
    if (data == GetValues())
        return;
    m_values = data;
    UPDATE_log_entity_to_update(GetTag());
}

void SMSP_ATT_surface_finish::TakeContentOf(const PmiObject& source)
{
    Base::TakeContentOf(source);
    // The cast relies on a source of this same class. The values are stored directly, so this step
    // logs no update itself.
    m_values = static_cast<const SMSP_ATT_surface_finish&>(source).GetValues();
}

void SMSP_ATT_surface_finish::SetStandard(SurfaceFinish::Standard standard)
{
    Annot::SurfaceFinishData data = GetValues();
    // The exchange stores the new standard and gives back the former, so the texts are emptied
    // only on a real change. The same place can mean something else in another standard; symbol
    // type, tolerance and flags stay.
    if (std::exchange(data.standard, standard) != standard)
        std::ranges::fill(data.texts, UString());
    SetValues(data);
}

const Annot::SurfaceFinishData& SMSP_INST_combined_base::GetValues() const
{
    return AskAttributeOf<SMSP_ATT_surface_finish>(GetTag())->GetValues();
}

void SMSP_INST_combined_base::SetValues(const Annot::SurfaceFinishData& values)
{
    auto& attribute = *AskAttributeOf<SMSP_ATT_surface_finish>(GetTag());
    // Compared before the check below, so that writing back equal values passes even for an
    // attribute that may not change.
    if (values == attribute.GetValues())
        return;
    PMI::KOVA::CheckMayChange(attribute);
    attribute.SetValues(values);
}

}

namespace Quor::SMSP {

OM_SCHEMA(DraftingCombinedInstance, OM::ModelClass);

UString DraftingCombinedInstance::AskMasterSymbolName() const { return definingSymbol; }

}

namespace Quor::SMSP::SurfaceFinishUtils {

namespace {

constexpr double quarterTurn = 90, fullTurn = 360;

const SMSP_INST_combined_base* Find(Tag symbol) { return OM::TagToTypedPointer<SMSP_INST_combined_base>(symbol); }

}

bool IsSurfaceFinishSymbol(Tag object) { return Find(object); }
bool IsPreOrvo9EskdSurfin(Tag symbol) { return Find(symbol) && Find(symbol)->GetValues().IsLegacyEskd(); }
bool IsOrvo9EskdSurfin(Tag symbol) { return Find(symbol) && Find(symbol)->GetValues().IsCurrentEskd(); }

std::optional<SymbolInformation> AskSymbolInformation(Tag symbol)
{
    const SMSP_INST_combined_base* drawn = Find(symbol);
    if (!drawn)
        return std::nullopt;
    const Math::Point2 size = drawn->GetData().size;
    // The length is the diagonal of the symbol at its scale: a size of 3 by 4 at scale 2 gives 10.
    return SymbolInformation { drawn->GetOrigin(), std::hypot(size.x, size.y) * drawn->GetScale(),
        drawn->GetLetteringAngle() };
}

bool IsUpsideDown(double angle)
{
    // Brings any angle into one turn from 0 up to 360; the floor also handles negative ones, so
    // -90 becomes 270.
    const double turned = angle - fullTurn * std::floor(angle / fullTurn);
    // The limits differ: 90 still stands upright, but 270 counts as upside down, and so does -90.
    return turned > quarterTurn && turned <= fullTurn - quarterTurn;
}

bool GetInvertSymbol(Tag symbol) { return Find(symbol) && IsUpsideDown(Math::ToDegrees(Find(symbol)->GetAngle())); }

SurfaceFinish::SymbolType AdjustSymbolTypeForESKD(SurfaceFinish::SymbolType type)
{
    constexpr int oneForm = SMSP_ATT_SURFACE_FINISH_MODIFIER_ALL_AROUND - SMSP_ATT_SURFACE_FINISH_MODIFIER;
    // The all around types lie at a fixed distance from those with a modifier only, so one
    // subtraction gives the counterpart. This holds as long as both groups are numbered in the
    // same order.
    return SurfaceFinish::FormOf(type) == SurfaceFinish::allAround ? SurfaceFinish::SymbolType { type - oneForm }
                                                                   : type;
}

UString AdjustESKDLayFromControlCharacterToText(const UString& text, bool convert)
{
    // Only a text that is exactly this code is replaced; one with anything before or after it
    // passes unchanged.
    return convert && text == "<&8>" ? UString("⊥") : text;
}

}
