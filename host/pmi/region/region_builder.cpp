/*
 * Gathers the user's picks and sizes for a region, checks them and turns them into the region's
 * definition. AskDefinition is the centre: FindBoundary, CompleteData and the highlighting work
 * from its result, and Check, Commit and the preview go through FindBoundary. Picks are shown as
 * the assembly has them but stored as the work part has them, so StartEdit maps them one way and
 * Commit the other. When an edited region has lost objects, m_formerObjects remembers the former
 * picks, and the definition keeps using them until something new is picked. A request from a datum
 * target can fill in the sizes and type, and receives the region after the commit.
 */
#include "host/pmi/region/region_builder.h"

#include "host/annotation/tolerance/datum_target_builder.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/face_areas.h"
#include "host/interfaces/builder_collections.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/design_in_context.h"

namespace Quor::PMI {

using System::SettingKind;

OM_SCHEMA(ArbitraryAreaSeedBuilder, OM::ModelClass);
OM_SCHEMA(RegionBuilder, OM::ModelClass);

namespace {

constexpr int targetTakesNoRegion = Error::Code<3655079, "A datum target of this type has no region.">;

// By RegionBuilder::Type.
constexpr struct TypeNumbers {
    // The row number is the value of m_Type. AskDefinition indexes the table with it and
    // TakeInputObject gets it back from a row's position, so the rows must keep the order of that
    // enumeration.
    Annot::RegionType ofRegion;
    Annot::DatumTargetType ofTarget;
} types[] {
    { Annot::RegionType::rectangular, Annot::targetRectangular },
    { Annot::RegionType::circular, Annot::targetCircular },
    { Annot::RegionType::annular, Annot::targetAnnular },
    { Annot::RegionType::cylindrical, Annot::targetCylindrical },
    { Annot::RegionType::arbitrary, Annot::targetArbitrary },
};

const JAM::CreatorRegistrant s_creators[] {
    { JA::PmiRegionCollection::interfaceName, "CreateRegionBuilder", &Annot::CreateBuilder<RegionBuilder, true> },
    { JA::PmiManager::interfaceName, "CreateArbitraryAreaSeedBuilder", &CreateInPart<ArbitraryAreaSeedBuilder> },
};

// These names must match those of the functions below, which look their settings up by their own
// names.
const System::SettingDefault s_defaults[] {
    { SettingKind::Preference, "GetPmiRegionBoundaryColorPreference", 0 },
    { SettingKind::Preference, "GetPmiRegionBoundaryFontPreference", 0 },
    { SettingKind::Preference, "GetPmiRegionBoundaryWidthPreference", 0 },
};

const Headless::LengthSetting s_width(SettingKind::Preference, "GetPmiRegionWidthPreference", 20, 0.8);
const Headless::LengthSetting s_height(SettingKind::Preference, "GetPmiRegionHeightPreference", 10, 0.4);
const Headless::LengthSetting s_outerDiameter(SettingKind::Preference, "GetPmiRegionOuterDiameterPreference", 10, 0.4);
const Headless::LengthSetting s_innerDiameter(SettingKind::Preference, "GetPmiRegionInnerDiameterPreference", 5, 0.2);

// What the assembly shows of the work part counts as the part's own, so that the region doesn't need the assembly.
Tag AsWorkPartHasIt(Tag picked)
{
    Tag own = NULL_TAG;
    IPMIDesignInContextManager::MapObjectToWorkPart(picked, own);
    // An object that has no counterpart in the work part is kept as it was picked.
    return own ? own : picked;
}

// The way back; 0 for an occurrence of what has died.
Tag AsUserSeesIt(Tag object)
{
    Tag shown = NULL_TAG;
    IPMIDesignInContextManager::MapObjectToAssembly(object, shown);
    return OCC_ask_original_of_occ(shown) ? shown : NULL_TAG;
}

// Keeps the order of the picks, but leaves out objects that map to nothing and repeated ones. Two
// picks that map to the same object therefore become one.
std::vector<Tag> MapObjects(const SELECT_OBJECT_LIST& picks, Tag (*map)(Tag))
{
    std::vector<Tag> objects;
    for (const Tag picked : picks.GetObjects())
        if (const Tag object = map(picked); object && std::ranges::count(objects, object) == 0)
            objects.push_back(object);
    return objects;
}

// The plane in which a rectangle, a circle or a ring lies; 0 for one that is bent.
Tag CreatePlaneOf(const Region& region)
{
    const std::vector<Headless::Shape> outline = region.GetOutline();
    if (outline.empty() || outline.front().kind == Headless::ShapeKind::Polyline)
        return NULL_TAG;
    // For a rectangle the first two sides give the axes, so the order of the outline matters. A
    // round outline has no sides and uses the rows of its own matrix.
    const auto along = [&](std::size_t side) { return Unit(outline[side].end - outline[side].start); };
    const bool isRound = outline.front().kind == Headless::ShapeKind::Ellipse;
    return Headless::CreateXform(region.GetOrigin(), isRound ? Row(outline.front().matrix, 0) : along(0),
        isRound ? Row(outline.front().matrix, 1) : along(1), region.GetOwningPart());
}

int AskInt(const char* name) { return System::Settings::GetInt(SettingKind::Preference, name); }

}

double GetPmiRegionWidthPreference() { return s_width.Get(); }
double GetPmiRegionHeightPreference() { return s_height.Get(); }
double GetPmiRegionOuterDiameterPreference() { return s_outerDiameter.Get(); }
double GetPmiRegionInnerDiameterPreference() { return s_innerDiameter.Get(); }
// The function's name is the key of the setting, so renaming the function would change which
// setting is read.
int GetPmiRegionBoundaryColorPreference() { return AskInt(__func__); }
int GetPmiRegionBoundaryFontPreference() { return AskInt(__func__); }
int GetPmiRegionBoundaryWidthPreference() { return AskInt(__func__); }

// One area

ArbitraryAreaSeedBuilder::ArbitraryAreaSeedBuilder()
{
    m_SelectFace = OM::NewObject<SELECT_OBJECT_LIST>();
    m_SpecifyCurves = OM::NewObject<SELECT_OBJECT_LIST>();
}

// Curves will do once they form at least one loop, which is also what FindBoundaryOfArea demands
// of them.
bool ArbitraryAreaSeedBuilder::CurvesAreAcceptable(const std::vector<Tag>& curves) const
{
    return !Headless::FindLoops(Headless::ShapesInWorkPart(curves)).empty();
}

// Null while the area isn't under a builder, or when that builder's object isn't a region.
const Region* ArbitraryAreaSeedBuilder::GetRegion() const
{
    const Annot::GlueBuilder* builder = Annot::GlueBuilder::FindAbove(*this);
    return builder ? OM::Cast<Region>(builder->AskObject()) : nullptr;
}

RegionArea ArbitraryAreaSeedBuilder::AskArea() const
{
    // Faces and curves are mapped to the work part; the point is taken as it is.
    return { MapObjects(*m_SelectFace, AsWorkPartHasIt), MapObjects(*m_SpecifyCurves, AsWorkPartHasIt),
        m_SpecifyPoint };
}

bool ArbitraryAreaSeedBuilder::IsEmpty() const
{
    const RegionArea area = AskArea();
    return area.faces.empty() && area.curves.empty() && !area.point;
}

// The region

RegionBuilder::RegionBuilder()
{
    m_Plane = OM::NewObject<Annot::PlaneBuilder>();
    m_SelectFace = OM::NewObject<SELECT_OBJECT_LIST>();
    m_SelectCylindricalFace = OM::NewObject<SELECT_OBJECT_LIST>();
    m_ArbitraryAreaList = OM::NewObject<OBJECT_LIST>();
    m_CrosshatchSettings = OM::NewObject<Annot::HatchFillSettingsBuilder>();
    m_BoundaryColorFontWidth = OM::NewObject<UI::Comp::LineStyleBuilder>();
}

void RegionBuilder::StartEdit()
{
    auto& region = static_cast<Region&>(*AskObject());
    // An edit must not report to a request that an earlier use of the builder left behind.
    m_request = nullptr;
    // AskDefinition starts from these entries, so objects that were seen through a component keep
    // that component during an edit.
    m_seenFrom = region.GetDefinition().seenFrom;
    m_Plane->StartEdit(region);
    RememberLostObjects();
    MapPicks(AsUserSeesIt);
}

void RegionBuilder::RememberLostObjects()
{
    const auto& region = static_cast<const Region&>(*AskObject());
    const RegionDefinition& definition = region.GetDefinition();
    // Built in the order of GetPicksOfType, because the two are matched by index below: the faces
    // alone, or faces and then curves for each area.
    std::vector<std::vector<Tag>> former;
    if (m_Type != arbitrary)
        former = { definition.faces };
    for (const RegionArea& area : definition.areas)
        former.insert(former.end(), { area.faces, area.curves });

    // The loop ends with the shorter of the two lists.
    const std::vector<SELECT_OBJECT_LIST*> lists = GetPicksOfType();
    for (std::size_t i = 0; i < lists.size() && i < former.size(); i++) {
        if (std::ranges::all_of(former[i], OCC_ask_original_of_occ))
            continue;
        // Faces that have only turned the region leave their plane behind.
        const Tag plane = m_Type <= annular && !m_ConformToSurface ? CreatePlaneOf(region) : NULL_TAG;
        // With a plane in place of the lost faces the region can go on without them, so nothing is
        // remembered. Otherwise the former objects are kept under the tag of their pick list.
        if (plane)
            m_Plane->SetCsysTag(plane);
        else
            m_formerObjects.Edit()[lists[i]->GetTag()] = former[i];
    }
}

std::vector<SELECT_OBJECT_LIST*> RegionBuilder::GetPicksOfType() const
{
    if (m_Type != arbitrary)
        return { m_Type == cylindrical ? m_SelectCylindricalFace : m_SelectFace };
    std::vector<SELECT_OBJECT_LIST*> lists;
    for (int i = 0; i < m_ArbitraryAreaList->GetCount(); i++)
        lists.insert(lists.end(), { GetArea(i).GetSelectFace(), GetArea(i).GetSpecifyCurves() });
    return lists;
}

void RegionBuilder::MapPicks(Tag (*map)(Tag))
{
    // A list is set only if the mapping changes it, so picks that are already right are left
    // alone.
    for (SELECT_OBJECT_LIST* picks : GetPicksOfType())
        if (const std::vector<Tag> objects = MapObjects(*picks, map); objects != picks->GetObjects())
            picks->SetObjects(objects);
}

// What is left without a lost object would be another region.
bool RegionBuilder::WaitsForNewObjects(const SELECT_OBJECT_LIST* picks) const
{
    const auto former = m_formerObjects->find(picks->GetTag());
    // True as long as the list holds nothing but former objects. If A and B were picked and B has
    // died, A alone still waits, while A with a new C doesn't. An empty list waits too.
    return former != m_formerObjects->end()
        && std::ranges::all_of(MapObjects(*picks, AsWorkPartHasIt),
            [&](Tag object) { return std::ranges::count(former->second, object) > 0; });
}

// Looks only at the lists that the current type uses, so losses under another type don't count.
bool RegionBuilder::LacksObject() const
{
    return std::ranges::any_of(GetPicksOfType(), std::bind_front(&RegionBuilder::WaitsForNewObjects, this));
}

bool RegionBuilder::LacksObject(const ArbitraryAreaSeedBuilder& area) const
{
    return WaitsForNewObjects(area.GetSelectFace()) || WaitsForNewObjects(area.GetSpecifyCurves());
}

// With the lost ones while nothing has taken their place.
std::vector<Tag> RegionBuilder::AskObjects(const SELECT_OBJECT_LIST* picks) const
{
    // Handing the lost objects on makes HasLostObject true for the definition, which then gives no
    // boundary instead of a different one.
    return WaitsForNewObjects(picks) ? m_formerObjects->at(picks->GetTag()) : MapObjects(*picks, AsWorkPartHasIt);
}

int RegionBuilder::TakeInputObject(OM::MethodicObject* input)
{
    m_request = OM::Cast<TargetRegionData>(input);
    if (!m_request)
        return Annot::objectIsForeign;
    // The sizes of the request are copied whatever its type is; AskDefinition passes them all on,
    // and the type decides which ones count.
    m_Width = m_request->GetWidth();
    m_Height = m_request->GetHeight();
    m_OuterDiameter = m_request->GetDiameter();
    m_InnerDiameter = m_request->GetInnerDiameter();

    // A target without a shape is treated as an arbitrary one. Types that the table doesn't hold
    // are turned down with targetTakesNoRegion.
    const int wanted =
        m_request->GetType() == Annot::targetWithoutShape ? Annot::targetArbitrary : m_request->GetType();
    const auto* type = std::ranges::find(types, wanted, &TypeNumbers::ofTarget);
    if (type == std::end(types))
        return targetTakesNoRegion;
    // The distance from the start of the table is the type: the annular row is the third, so it
    // gives 2.
    m_Type = static_cast<int>(type - types);
    return 0;
}

ArbitraryAreaSeedBuilder& RegionBuilder::GetArea(int index) const
{
    return *static_cast<ArbitraryAreaSeedBuilder*>(m_ArbitraryAreaList->GetNth(index));
}

RegionDefinition RegionBuilder::AskDefinition() const
{
    RegionDefinition region;
    // Clamping keeps the index within the table even if m_Type is out of range.
    region.type = types[std::clamp<int>(m_Type, rectangular, arbitrary)].ofRegion;
    region.width = m_Width;
    region.height = m_Height;
    region.outerDiameter = m_OuterDiameter;
    region.innerDiameter = m_InnerDiameter;
    // Only the inputs of the current type go into the definition. A leftover pick of another type
    // would otherwise count in AskObjects and could make the region seem lost.
    if (m_Type == arbitrary) {
        // An area that looks empty stays if it waits for new objects, because dropping it would
        // silently give a region with fewer areas.
        for (int i = 0; i < m_ArbitraryAreaList->GetCount(); i++)
            if (const ArbitraryAreaSeedBuilder& area = GetArea(i); !area.IsEmpty() || LacksObject(area))
                region.areas.push_back(
                    { AskObjects(area.GetSelectFace()), AskObjects(area.GetSpecifyCurves()), area.GetSpecifyPoint() });
    } else if (m_Type == cylindrical) {
        region.faces = AskObjects(m_SelectCylindricalFace);
        region.startPoint = m_StartPoint;
        region.endPoint = m_EndPoint;
    } else {
        region.origin = m_OriginPoint;
        region.anchor = m_Anchor;
        region.faces = AskObjects(m_SelectFace);
        region.conformsToFaces = m_ConformToSurface;
    }
    region.seenFrom = m_seenFrom;
    if (GetDisplacement())  // It was linked from another part, in whose space it is defined
        return region;
    const std::vector<Tag> objects = region.AskObjects();
    // Entries for objects that are no longer used must go, since a component that dies would make
    // HasLostObject true for their sake.
    std::erase_if(region.seenFrom, [&](const auto& seen) { return std::ranges::count(objects, seen.first) == 0; });
    const auto isAround = [&](Tag part) { return part != GetPartOfAnnotation() && part != CONTEXT_ask_work_part(); };
    // While a component is being worked in, objects from neither the annotation's part nor the
    // work part are noted with it. An entry that is already there isn't replaced, so an edit in
    // another component keeps the former one.
    if (const Tag component = CONTEXT_ask_work_occ())
        for (const Tag object : objects)
            if (isAround(PART_ask_part_of_object(object)))
                region.seenFrom.emplace(object, component);
    return region;
}

std::vector<Headless::Shape> RegionBuilder::FindBoundary() const
{
    const auto* plane = OM::TagToTypedPointer<XFORM_xform>(m_Plane->GetCsysTag());
    const Math::Matrix3 axes = plane ? plane->matrix.Get() : Math::Matrix3();
    // The definition is in undisplaced space, so the axes of the plane are first taken back by the
    // inverse displacement. The curves found are then moved forward again, as the region itself
    // does.
    std::vector<Headless::Shape> curves = AskDefinition().FindBoundary(GetDisplacement().GetInverse()(axes));
    for (Headless::Shape& curve : curves)
        curve = Moved(curve, GetDisplacement());
    return curves;
}

void RegionBuilder::CompleteData(Annot::GlueBuilderData& data) const
{
    data.plane = m_Plane->GetCsysTag();
    data.planeMethod = m_Plane->GetMethodType();
    data.details = std::make_shared<RegionDefinition>(AskDefinition());
    // The same starting point that Region::Recompute chooses. With no boundary an edited region
    // keeps its origin, and for a new one the origin in the data is left as it came.
    if (const std::vector<Headless::Shape> boundary = FindBoundary(); !boundary.empty())
        data.origin = Headless::SampleCurve(boundary.front()).front();
    else if (const auto* edited = OM::Cast<Region>(AskObject()))
        data.origin = edited->GetOrigin();
}

Annot::AnnotationKind RegionBuilder::AskKind(const Annot::GlueBuilderData&) const
{
    return { Region::ThisClassId, RM_region, 0 };
}

void RegionBuilder::Check(bool) const
{
    // While objects are lacking the boundary is empty by design, so that case passes and the
    // region keeps its former curves.
    if (!LacksObject() && FindBoundary().empty())
        ERROR_raise(regionIsInvalid);
}

int RegionBuilder::Commit()
{
    // The same test as in Check, but it returns the code instead of raising it.
    if (!LacksObject() && FindBoundary().empty())
        return regionIsInvalid;
    // Runs backwards so that removing an area doesn't shift those still to be looked at. Areas
    // that wait for new objects stay.
    for (int i = m_ArbitraryAreaList->GetCount() - 1; i >= 0; i--)
        if (GetArea(i).IsEmpty() && !LacksObject(GetArea(i)))
            m_ArbitraryAreaList->Remove(i, true);
    // Must come before the base commit, so that the picks are in the work part's terms by then.
    MapPicks(AsWorkPartHasIt);
    if (const int code = Base::Commit())
        return code;
    // Only after a successful commit is there a finished region to hand to the datum target that
    // asked for it.
    if (m_request && m_request->GetSelectObject())
        m_request->GetSelectObject()->SetPickedObject(AskObject()->GetTag());
    return 0;
}

// Its preview

Tag RegionBuilder::CreatePreviewRegion(const Annot::GlueBuilderData& data) const
{
    // Incomplete input simply shows no preview; raising an error is left to the update of one that
    // exists.
    if (FindBoundary().empty())
        return NULL_TAG;
    auto* preview = OM::NewObject<Region>();
    preview->SetOwningPart(ask_owning_part());
    // Keeps the preview out of the journal, set before it receives its data.
    preview->SetNoJournal();
    preview->SetData(data);
    return preview->GetTag();
}

void RegionBuilder::UpdatePreviewRegion(const Annot::GlueBuilderData& data, Tag region) const
{
    if (FindBoundary().empty())
        ERROR_raise(regionIsInvalid);
    OM::TagToTypedPointer<Region>(region)->SetData(data);
}

Tag RegionBuilder::GetObjectToUnhighlight() const
{
    const RegionDefinition region = AskDefinition();
    // For an arbitrary region this is the last pick of the last area, with curves going before
    // faces; otherwise it is the last face. The list may be empty, which gives NULL_TAG.
    const std::vector<Tag>& objects = region.areas.empty() ? region.faces
        : region.areas.back().curves.empty()               ? region.areas.back().faces
                                                           : region.areas.back().curves;
    return objects.empty() ? NULL_TAG : AsUserSeesIt(objects.back());
}

}
