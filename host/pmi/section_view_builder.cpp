/*
 * Builds and edits views that show bodies cut by one plane, two planes or a box. Create hands out
 * a builder, which Start fills from the settings kept with an existing section, or with a free
 * view name for a new one. Commit checks the input before it writes, makes the view if there is
 * none, and has WriteSection store the axes, objects, cut bodies, symbol and a copy of the builder
 * in the section. That copy is what the next edit starts from.
 */
#include "host/pmi/section_view_builder.h"

#include "host/annotation/core/glue_builder.h"
#include "host/automation/description.h"
#include "host/display/views.h"
#include "host/object_model/schema.h"
#include "host/pmi/section_view.h"
#include "host/system/settings.h"

namespace Quor::PMI {

OM_SCHEMA(DynamicSection, OM::ModelClass);
OM_SCHEMA(LightweightSectionViewBuilder, OM::ModelClass);

namespace {

constexpr double borderScale = 1.1;  // The border stands clear of the bodies

const JAM::InterfaceRegistrant<JA::PmiLightweightSectionCollection> s_collection;
const JAM::CreatorRegistrant s_creator(JA::PmiLightweightSectionCollection::interfaceName,
    "CreateLightweightSectionBuilder", &LightweightSectionViewBuilder::Create);
const System::SettingDefault s_curves { System::SettingKind::CustomerDefault, "PMI_LightweightSectionView_Curve", 0 };

const Headless::Describer<DynamicSection> s_describer([](const DynamicSection& section, Headless::Description& text) {
    text.Show("objects", section.objects.Get());
    text.Add("hatched bodies", section.hatchedBodies.Get());
});

}

LightweightSectionViewBuilder::LightweightSectionViewBuilder()
{
    m_ObjectsToSection = OM::NewObject<SELECT_OBJECT_LIST>();
    m_BoundingBoxComponents = OM::NewObject<SELECT_OBJECT_LIST>();
    m_CrosshatchSettings = OM::NewObject<Annot::HatchFillSettingsBuilder>();
    m_CuttingPlaneSymbol = OM::NewObject<CuttingPlaneSymbolBuilder>();
}

int LightweightSectionViewBuilder::Create(Tag part, Tag section, JAX_BASE_BUILDER** builder)
{
    *builder = nullptr;
    auto* edited = OM::TagToTypedPointer<DynamicSection>(section);
    // A null tag asks for a new section, while a tag of something else also gives a null pointer;
    // only both tests together tell the two apart.
    if (section && !edited)
        return Annot::objectIsForeign;
    auto* created = OM::NewObject<LightweightSectionViewBuilder>();
    created->Start(part, edited);
    *builder = created;
    return 0;
}

void LightweightSectionViewBuilder::Start(Tag part, DynamicSection* section)
{
    // The stored settings go in first, so that the part, object, name and symbol set below win
    // over whatever the copy brings.
    if (section)
        section->settings.Get()->WriteTo(*this);
    SetOwningPart(part);
    SetObject(section);
    const auto* view = section ? OM::TagToTypedPointer<VIEW_base>(section->view) : nullptr;
    m_ViewName = view ? view->GetUserName() : AskFreeViewName(part);
    m_CuttingPlaneSymbol->Start(part, section ? static_cast<PlanarCPS*>(section->symbol) : nullptr);
}

// What is cut

std::vector<Tag> LightweightSectionViewBuilder::AskBodies() const
{
    return AskBodiesOf(m_ObjectsToSection->GetObjects());
}

// Works on the present input, so it can answer before a commit. A plane is compared along the
// third axis of the section, a box side by side along the axes of the default matrix.
bool LightweightSectionViewBuilder::Cuts(Tag body) const
{
    if (!IsBox()) {
        const Reach reach = AskReach({ body }, GetAxes(), 2);
        // The second plane lies one thickness below the first. Offset 50 and thickness 20 give
        // planes at 50 and 30, so a body from 25 to 35 is cut by the second alone.
        return reach.Spans(GetOffset()) || (GetType() == twoPlanes && reach.Spans(GetOffset() - GetThickness()));
    }
    const Reach sides[] { { GetBoxLowX(), GetBoxHighX() }, { GetBoxLowY(), GetBoxHighY() },
        { GetBoxLowZ(), GetBoxHighZ() } };
    bool crossesSide = false;
    for (int axis = 0; const Reach& side : sides) {
        const Reach reach = AskReach({ body }, {}, axis++);
        // Touching counts as outside: a body from 0 to 10 misses a box side from 10 to 20. One
        // axis without overlap settles it, so a side crossed on an earlier axis doesn't count
        // until all three have passed.
        if (reach.high <= side.low || reach.low >= side.high)
            return false;
        // A body wholly inside crosses no side and is not cut, such as one from 2 to 8 on every
        // axis in a box from 0 to 10.
        crossesSide |= reach.Spans(side.low) || reach.Spans(side.high);
    }
    return crossesSide;
}

std::vector<Tag> LightweightSectionViewBuilder::AskCutBodies() const
{
    std::vector<Tag> bodies = AskBodies();
    // Without a shape all bodies are dropped before Cuts asks for planes or sides.
    std::erase_if(bodies, [&](Tag body) { return !HasShape() || !Cuts(body); });
    return bodies;
}

bool LightweightSectionViewBuilder::HasCrossHatchObjects() const
{
    // Reads the section as last committed, not the present input, so a new view has none before
    // Commit.
    return GetSection() && !GetSection()->hatchedBodies->empty();
}

int LightweightSectionViewBuilder::UpdateBoundingBoxFromComponents()
{
    const std::vector<Tag> bodies = AskBodiesOf(m_BoundingBoxComponents->GetObjects());
    // Without bodies the box stays as it was.
    if (bodies.empty())
        return 0;
    const Reach x = AskReach(bodies, {}, 0), y = AskReach(bodies, {}, 1), z = AskReach(bodies, {}, 2);
    SetBox({ x.low, y.low, z.low }, { x.high, y.high, z.high });
    // Counts the picks, not the bodies found in them.
    return static_cast<int>(m_BoundingBoxComponents->GetObjects().size());
}

// The symbol

SectionBorder LightweightSectionViewBuilder::AskBorder() const
{
    const Math::Matrix3 axes = GetAxes();
    const std::vector<Tag> bodies = AskBodies();
    const Reach x = AskReach(bodies, axes, 0), y = AskReach(bodies, axes, 1);
    // Each coordinate is measured along a row of the axes, so the rows weighted by them add up to
    // the point. The third is the height instead of a middle, which keeps the border at the
    // section and not amid the bodies.
    const Math::Point3 centre = Math::Point3 {} + Row(axes, 0) * ((x.low + x.high) / 2)
        + Row(axes, 1) * ((y.low + y.high) / 2) + Row(axes, 2) * GetHeight();
    // Half sizes about the centre: a reach from 10 to 30 has its centre at 20 and gives 11, so the
    // border runs from 9 to 31.
    return { axes, centre, { (x.high - x.low) / 2 * borderScale, (y.high - y.low) / 2 * borderScale } };
}

PlanarCPS* LightweightSectionViewBuilder::RecreateCPS()
{
    // AskBorder takes its size from the bodies, so without them there is nothing to place.
    if (m_CuttingPlaneSymbol->GetDisplayCuttingPlaneSymbol() && !AskBodies().empty())
        return m_CuttingPlaneSymbol->PlaceCPS(AskBorder());
    m_CuttingPlaneSymbol->CondemnCPS();
    return nullptr;
}

// The view

int LightweightSectionViewBuilder::CheckViewName(const UString& name) const
{
    if (name.empty())
        return viewNameIsEmpty;
    const Tag namesake = VIEW_ask_tag_of_view_name(ask_owning_part(), name);
    // The view being edited may keep its own name; a namesake counts only if it is another view.
    return namesake && !(GetSection() && namesake == GetSection()->view) ? viewNameIsUsed : 0;
}

int LightweightSectionViewBuilder::Commit()
{
    if (m_ObjectsToSection->GetObjects().empty() || !HasShape())
        return sectionIsIncomplete;
    if (m_CuttingPlaneSymbol->HasInvalidText())
        return m_CuttingPlaneSymbol->IsValidCPSName(m_CuttingPlaneSymbol->GetCuttingPlaneSymbolText());
    // The name comes from the symbol builder, which gets the entered one, so the check below
    // applies to its answer and not to the entry.
    const UString name = m_CuttingPlaneSymbol->GetCPSName(GetViewName());
    if (const int code = CheckViewName(name))
        return code;
    // CreateView sets the object, so GetSection is not null from here on.
    if (!GetSection())
        CreateView(name);
    // Has to come before the view is written, as the hatching below depends on the hatched bodies
    // found here.
    WriteSection(*GetSection());

    auto& view = *OM::TagToTypedPointer<VIEW_base>(GetSection()->view);
    view.SetUserName(name);
    view.matrix = GetAxes();
    view.hatching = VIEW_base::Hatching { .isRequired = !GetSection()->hatchedBodies->empty(),
        .turnsByComponent = GetAssemblyCrosshatching(),
        .restrictsAngle = GetRestrictCrosshatch() };
    return 0;
}

void LightweightSectionViewBuilder::CreateView(const UString& name)
{
    auto* section = OM::NewObject<DynamicSection>();
    section->SetOwningPart(ask_owning_part());
    section->view = Headless::CreateView(name, GetAxes(), ask_owning_part());
    // View and section refer to each other by tag, so both links must be set together.
    OM::TagToTypedPointer<VIEW_base>(section->view)->dynamicSection = section->GetTag();
    SetObject(section);
}

void LightweightSectionViewBuilder::WriteSection(DynamicSection& section)
{
    section.orientation = GetAxes();
    section.origin = Math::Point3 {} + Row(GetAxes(), 2) * GetHeight();
    section.hasPlane = !IsBox();
    section.objects = m_ObjectsToSection->GetObjects();
    // Two planes and a box get no hatching, even if it is switched on.
    section.hatchedBodies = GetDisplayCrosshatch() && GetType() == onePlane ? AskCutBodies() : std::vector<Tag> {};
    section.symbol = RecreateCPS();
    section.settings =
        std::make_shared<const BuilderCopy>(*this, std::initializer_list<const OM::Object*> { m_CuttingPlaneSymbol });
}

}
