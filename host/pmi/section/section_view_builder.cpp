/*
 * Creates, edits and recomputes section views in the model. A builder starts from the settings
 * stored in a section, or from defaults, and keeps the bodies of the selected objects in a list
 * that the curves, the symbol's border and the cut test all read. A commit checks everything
 * first, then makes or renames the view, refreshes the bodies and the symbol, and writes the
 * result into the section and its view. Writing also stores a copy of the settings and makes the
 * section follow its inputs, so that a later recompute can repeat the work with a temporary
 * builder.
 */
#include "host/pmi/section/section_view_builder.h"

#include "host/annotation/core/glue_builder.h"
#include "host/annotation/dimension/reference_queries.h"
#include "host/automation/description.h"
#include "host/geometry/owned_curves.h"
#include "host/object_model/schema.h"
#include "host/object_model/undo_log.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/pmi/pmi_object.h"
#include "host/pmi/section/section_view.h"
#include "host/system/settings.h"

namespace Quor::PMI {

using Headless::GeometricEntity;
using Shapes = std::vector<Headless::Shape>;

OM_SCHEMA(DynamicSection, OM::ModelClass);
OM_SCHEMA(LightweightSectionViewBuilder, OM::ModelClass);

// The view to which a section belongs. Those that were made from it only show the section.
class LightweightSectionView : public VIEW_base {
    OM_CLASS(LightweightSectionView, VIEW_base)
public:
    OM::OwnedField<DynamicSection> section { this };
};

OM_SCHEMA(LightweightSectionView, OM::ModelClass);

namespace {

const JAM::InterfaceRegistrant<JA::PmiLightweightSectionCollection> s_collection;
const JAM::CreatorRegistrant s_creator(JA::PmiLightweightSectionCollection::interfaceName,
    "CreateLightweightSectionBuilder", &LightweightSectionViewBuilder::Create);
const System::SettingDefault s_curves { System::SettingKind::CustomerDefault, "PMI_LightweightSectionView_Curve", 0 };

const Headless::Describer<DynamicSection> s_describer([](const DynamicSection& section, Headless::Description& text) {
    text.Show("objects", section.objects.Get());
    text.Show("cut bodies", section.cutBodies.Get());
    text.Show("saved curves", section.savedCurves.GetCount());
    text.Add("hatched", section.isHatched);
    text.Add("associative", section.isAssociative);
});

// A point or curve of the model that is no edge, or an occurrence of one.
bool IsWireframe(Tag object)
{
    using enum Headless::ShapeKind;
    // Shape, body, views and the hidden flag are read from the original, so an occurrence is
    // judged as the entity behind it.
    const auto& entity = *OM::TagToTypedPointer<GeometricEntity>(OCC_ask_original_of_occ(object));
    const Headless::ShapeKind kind = entity.GetShape().kind;
    return (kind == Point || kind == Line || kind == Ellipse || kind == Polyline) && !entity.GetBody()
        && entity.views.IsEmpty() && !entity.hidden;
}

// With all whose change or death is also the object's: what it shows, the components on the way, its body.
void FollowInput(DynamicSection& section, Tag input)
{
    // Input without an entity ends the recursion, so callers may pass the tag of a body, a parent
    // or a pick that isn't there.
    auto* entity = OM::TagToTypedPointer<RM_entity>(input);
    if (!entity)
        return;
    // Many inputs share a component or a body, and each recompute comes through here again, so the
    // section joins the followers only if it isn't among them yet.
    if (std::ranges::count(entity->GetFollowers(), section.GetTag()) == 0)
        section.Follow(*entity);
    // An occurrence leads both down to its prototype and up to the component that holds it, and
    // each of these is followed in the same way. For an edge in a component that means the edge,
    // its body, the component and the component's own prototype.
    if (OCC_is_occurrence(input)) {
        FollowInput(section, OCC_ask_prototype_of_occ(input));
        FollowInput(section, OCC_ask_parent_part_occ(input));
    } else if (const auto* geometry = OM::Cast<GeometricEntity>(entity)) {
        FollowInput(section, OM_ask_object_tag(geometry->GetBody()));
    }
}

}

int CheckViewName(Tag part, const UString& name, Tag renamed)
{
    // A name of nothing but spaces is as good as none: the search finds no other character in
    // either case.
    if (std::string_view(name.utf8_str()).find_first_not_of(' ') == std::string_view::npos)
        return viewNameIsEmpty;
    // The view being renamed is skipped, or keeping its name would clash with itself. With
    // NULL_TAG every modeling view of the part is compared.
    for (const Tag view : VIEW_ask_modeling_views_in_part(part))
        if (view != renamed && OM::TagToTypedPointer<VIEW_base>(view)->GetUserName() == name)
            return viewNameIsUsed;
    return 0;
}

// The section

void DynamicSection::Recompute()
{
    // The builder takes its input from the settings stored in this section and writes back to the
    // same section. The checks and the renaming of a commit are passed over, and the builder is
    // deleted here since nothing else holds it.
    auto* builder = OM::NewObject<LightweightSectionViewBuilder>();
    builder->Start(GetOwningPart(), this);
    builder->WriteSection();
    OM_delete_object(builder);
}

void DynamicSection::cascade_destroy()
{
    // The symbol is only referred to, not owned like the curves, so it must be deleted by hand,
    // through the PMI object that is found for it. While the undo log goes back, this step is left
    // out.
    if (const PlanarCPS* shown = symbol; shown && !OM::UndoLog::IsGoingBack())
        OM_delete_object(PmiObject::Find(shown->GetTag()));
    Base::cascade_destroy();
}

// Start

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
    // NULL_TAG asks for a new section. Any other tag must lead to a section of this same part, and
    // on failure the caller is left with a null builder.
    auto* edited = OM::TagToTypedPointer<DynamicSection>(section);
    if (section && (!edited || edited->GetOwningPart() != part))
        return Annot::objectIsForeign;
    auto* created = OM::NewObject<LightweightSectionViewBuilder>();
    created->Start(part, edited);
    *builder = created;
    return 0;
}

void LightweightSectionViewBuilder::Start(Tag part, DynamicSection* section)
{
    // The stored settings must come first: the selected objects and the box components that they
    // bring back are read further down.
    if (section)
        section->settings.Get()->WriteTo(*this);
    SetOwningPart(part);
    SetObject(section);
    // This replaces the name from the stored settings, as the view may have been renamed since
    // they were written.
    m_ViewName = section ? OM::TagToTypedPointer<VIEW_base>(section->view)->GetUserName() : AskFreeViewName(part);
    m_CuttingPlaneSymbol->Start(
        part, section ? static_cast<PlanarCPS*>(section->symbol) : nullptr, section ? section->view.Get() : NULL_TAG);
    // FindViewName compares with this later, to tell whether the symbol has come to form another
    // name. The symbol must have been started before.
    m_nameFormedAtStart = m_CuttingPlaneSymbol->GetCPSName({});
    m_bodies = AskBodiesOf(m_ObjectsToSection->GetObjects());
    FollowReference();
    UpdateBoundingBoxFromComponents();
}

// What is cut

void LightweightSectionViewBuilder::TakeSelectedObjects()
{
    // The curves, the cut test and the border read this list and not the selection, so a changed
    // selection has no effect on them until this has run.
    m_bodies = AskBodiesOf(m_ObjectsToSection->GetObjects());
    UpdateCurves();
}

bool LightweightSectionViewBuilder::AreEntitiesCut() const
{
    const Display::SectionVolume volume = GetVolume();
    return std::ranges::any_of(m_bodies.Get(), [&](Tag body) { return volume.Cuts(body); });
}

std::vector<Tag> LightweightSectionViewBuilder::FindCutBodies() const
{
    const Display::SectionVolume volume = GetVolume();
    std::vector<Tag> bodies = m_bodies;
    std::erase_if(bodies, [&](Tag body) { return !volume.Cuts(body); });
    return bodies;
}

bool LightweightSectionViewBuilder::HasCrossHatchObjects() const { return GetSection() && GetSection()->isHatched; }

// Facet bodies have none.
Shapes LightweightSectionViewBuilder::FindCurves() const
{
    const Display::SectionVolume volume = GetVolume();
    Shapes curves;
    for (const Tag body : m_bodies.Get()) {
        if (Annot::PSMUtility::IsObjectAssociatedToPSMBody(body))
            continue;
        std::ranges::move(volume.FindCurves(body), std::back_inserter(curves));
        // Borders of faces that lie in the plane are added only if the plane alone is shown, the
        // section is no box and the toggle is on.
        if (CanClipCoplanarObjects() && m_ClipCoplanarObjects)
            std::ranges::move(volume.FindCoplanarBorders(body), std::back_inserter(curves));
    }
    return curves;
}

void LightweightSectionViewBuilder::UpdateCurves() { m_curves = m_ShowSectionCurves ? FindCurves() : Shapes(); }

// That of the part itself, and of the components that are sectioned.
std::vector<Tag> LightweightSectionViewBuilder::FindWireframeToClip() const
{
    std::vector<Tag> wires;
    if (!m_ClipWireframeObjects || m_bodies->empty())
        return wires;
    // Everything in the part is gathered here, solids included; the filter at the end keeps only
    // the wireframe.
    for (const GeometricEntity* entity : OM::AskObjectsOfPart<GeometricEntity>(ask_owning_part()))
        wires.push_back(entity->GetTag());
    for (const Tag object : m_ObjectsToSection->GetObjects())
        if (OCC_is_part_occurrence(object))
            for (const int type : { RM_point, RM_line, RM_arc, RM_conic, RM_spline })
                ExtractEntitiesOfTypeFromPartOcc(object, type, wires);
    std::erase_if(wires, std::not_fn(IsWireframe));
    return wires;
}

LightweightSectionViewBuilder::ClippedWireframe LightweightSectionViewBuilder::ClipWireframe() const
{
    const Display::SectionVolume volume = GetVolume();
    ClippedWireframe clipped;
    // A wire that lies wholly within the sides gets no entry, so nothing stands in for it. One of
    // which the trimming leaves nothing does get an entry, with an empty list, and so gives way to
    // nothing.
    for (const Tag wire : FindWireframeToClip())
        if (const Headless::Shape shape = Headless::ShownShapeOf(wire); !LiesWithin(shape, volume.GetSides()))
            clipped[wire] = Headless::Trim({ shape }, volume.GetSides());
    return clipped;
}

// The box

int LightweightSectionViewBuilder::UpdateBoundingBoxFromComponents()
{
    std::vector<Tag> components = m_BoundingBoxComponents->GetObjects();
    // Components without bodies neither shape the box nor count: of three, one of them empty, the
    // answer is 2. If none is left, the box stays as it is and stops following.
    std::erase_if(components, [](Tag component) { return AskBodiesOf(component).empty(); });
    m_followsComponents = !components.empty();
    if (m_followsComponents)
        m_Box->Set(Headless::BoxAround(AskBodiesOf(components)));
    return static_cast<int>(components.size());
}

void LightweightSectionViewBuilder::Detach()
{
    Base::Detach();
    // Clearing the flag alone wouldn't last, because the next start would set it again from the
    // components still listed.
    m_BoundingBoxComponents->Clear();
    m_followsComponents = false;
}

// The symbol

SectionBorder LightweightSectionViewBuilder::FindBorder() const
{
    constexpr double scale = 1.1;  // The border stands clear of the bodies
    const Math::Matrix3 axes = GetAxes();
    const Reach x = AskReach(m_bodies, axes, 0), y = AskReach(m_bodies, axes, 1);
    const Math::Point3 centre =
        GetOrigin() + Row(axes, 0) * ((x.low + x.high) / 2) + Row(axes, 1) * ((y.low + y.high) / 2);
    // The extents are half sizes. A reach from 10 to 30 gives 10 * 1.1 = 11, so the border is 22
    // wide around bodies of 20.
    return { axes, centre, { (x.high - x.low) / 2 * scale, (y.high - y.low) / 2 * scale } };
}

PlanarCPS* LightweightSectionViewBuilder::RecreateCPS(bool hasTypeChanged)
{
    // The symbol is only condemned here; the commit deletes it for good once its checks have
    // passed.
    if (!m_CuttingPlaneSymbol->GetDisplayCuttingPlaneSymbol() || m_bodies->empty()) {
        DeleteCPS();
        return nullptr;
    }
    if (hasTypeChanged)
        m_CuttingPlaneSymbol->ResetArrowPlacement();
    return m_CuttingPlaneSymbol->PlaceCPS(FindBorder());
}

void LightweightSectionViewBuilder::SyncCPSWithLWSV()
{
    // Moves a symbol that exists but makes none, so a section without a symbol stays without one.
    if (m_CuttingPlaneSymbol->GetSymbol())
        m_CuttingPlaneSymbol->PlaceCPS(FindBorder());
}

// The view

UString LightweightSectionViewBuilder::FindViewName() const
{
    // As long as the symbol forms the name that it formed at the start, the view keeps its own,
    // even if it was renamed. Once the letter or the format changes the formed name, that one
    // wins.
    const UString formed = m_CuttingPlaneSymbol->GetCPSName(GetViewName());
    return formed == m_nameFormedAtStart.Get() ? GetViewName() : formed;
}

int LightweightSectionViewBuilder::CheckViewName(const UString& name) const
{
    return PMI::CheckViewName(ask_owning_part(), name, GetSection() ? GetSection()->view.Get() : NULL_TAG);
}

int LightweightSectionViewBuilder::Check() const
{
    const BOX3_box box = m_Box->Get();
    // The box holds low and high in turn for each axis, so Y is box[2] and box[3]. Equal values
    // fail too: from 5 to 5 encloses nothing. The loop doesn't run for a plane.
    for (int axis = 0; IsBox() && axis < 3; axis++)
        if (box[2 * axis] >= box[2 * axis + 1])
            return boxIsInsideOut[axis];
    if (m_ObjectsToSection->GetObjects().empty() || !HasShape())
        return sectionIsIncomplete;
    if (m_CuttingPlaneSymbol->HasInvalidText())
        return m_CuttingPlaneSymbol->IsValidCPSName(m_CuttingPlaneSymbol->GetCuttingPlaneSymbolText());
    // Tests the name that the commit is about to take over, which may differ from the one in the
    // builder.
    return CheckViewName(FindViewName());
}

int LightweightSectionViewBuilder::Commit()
{
    // Nothing in the model has been touched when a check fails, so the caller can correct the
    // input and commit again.
    if (const int code = Check())
        return code;
    UpdateInheritViewNameState();
    if (GetSection())
        OM::TagToTypedPointer<VIEW_base>(GetSection()->view)->SetUserName(GetViewName());
    else
        CreateView(GetViewName());
    // The order matters from here on: the border of the symbol is laid around the refreshed
    // bodies, and the section records the symbol, so it is written last. By now it exists even for
    // a new view.
    TakeSelectedObjects();
    RecreateCPS(false);
    m_CuttingPlaneSymbol->DeleteCondemnedCPS();
    WriteSection();
    return UPDATE_do_update_no_message();
}

// The user goes on in the new view.
void LightweightSectionViewBuilder::CreateView(const UString& name)
{
    auto* view = OM::NewObject<LightweightSectionView>();
    view->AddToPart(ask_owning_part(), name);
    auto* section = OM::NewObject<DynamicSection>();
    section->SetOwningPart(ask_owning_part());
    section->view = view->GetTag();
    // The view owns the section, which refers back by tag only. SetObject then turns the builder
    // to editing, so that GetSection answers the new section for the rest of the commit.
    view->section = section;
    view->dynamicSection = section->GetTag();
    SetObject(section);
    UI_VIEW_change_to_work_view(view->GetTag());
}

void LightweightSectionViewBuilder::WriteSection()
{
    // Needs a section: the commit has made one by now, and a recompute starts with its own.
    DynamicSection& section = *GetSection();
    if (!m_bodies->empty())
        SyncCPSWithLWSV();
    section.orientation = GetAxes();
    section.origin = GetOrigin();
    section.hasPlane = !IsBox();
    section.volume = GetVolume();
    section.objects = m_ObjectsToSection->GetObjects();
    section.cutBodies = FindCutBodies();
    // Reads the cut bodies written just above, so a section that passes beside all its bodies
    // isn't hatched.
    section.isHatched = m_DisplayCrosshatch && CanBeHatched() && !section.cutBodies->empty();
    section.isAssociative = IsAssociative();
    section.symbol = m_CuttingPlaneSymbol->GetSymbol();
    // The next start, whether for an edit or for a recompute, fills its builder from this copy.
    section.settings =
        std::make_shared<const BuilderCopy>(*this, std::initializer_list<const OM::Object*> { m_CuttingPlaneSymbol });

    VIEW_base& view = *OM::TagToTypedPointer<VIEW_base>(section.view);
    view.matrix = GetAxes();
    view.origin = GetOrigin();
    view.hatching = VIEW_base::Hatching { .isRequired = section.isHatched,
        .turnsByComponent = GetAssemblyCrosshatching() && !ASSY_is_piece_part(ask_owning_part()),
        .restrictsAngle = GetRestrictCrosshatch() };
    WriteCurves(section, view);
    // Comes after the objects are written, since it reads them back from the section.
    FollowInputs(section);
}

void LightweightSectionViewBuilder::WriteCurves(DynamicSection& section, VIEW_base& view) const
{
    // When curves aren't to be saved an empty list is passed, instead of leaving the call out, so
    // that the setting reaches the curves of an earlier write too.
    SetOwnedCurves(
        section.savedCurves, m_SaveAssociativeCurves ? FindCurves() : Shapes(), ask_owning_part(), view.GetTag());
    for (GeometricEntity* curve : section.savedCurves.GetRange())
        curve->layer = GetCurveLayer();

    const ClippedWireframe clipped = ClipWireframe();
    Shapes pieces;
    for (const auto& [wire, ofWire] : clipped)
        pieces.insert(pieces.end(), ofWire.begin(), ofWire.end());
    SetOwnedCurves(section.clippedCurves, pieces, ask_owning_part(), view.GetTag());

    // The pieces were laid end to end in the order of the map, and the same order hands the new
    // curves back out. With wires of 2, 0 and 1 pieces, the first gets curves 0 and 1, the second
    // none and the third curve 2. This needs one curve for each piece, in the same order.
    std::map<Tag, std::vector<Tag>> standIns;
    for (int next = 0; const auto& [wire, ofWire] : clipped)
        std::ranges::generate(standIns[wire] = std::vector<Tag>(ofWire.size()),
            [&] { return section.clippedCurves.GetNth(next++)->GetTag(); });
    if (m_DisplayMethod == planeOnly)
        for (const Tag body : m_bodies.Get())
            standIns[body] = {};
    view.standIns = std::move(standIns);
}

void LightweightSectionViewBuilder::FollowInputs(DynamicSection& section) const
{
    FollowInput(section, m_Reference->GetPick().object);
    // The wireframe is looked up anew and includes wires that aren't clipped now, since a change
    // may bring them across the section.
    for (const std::vector<Tag>& inputs : { section.objects.Get(), m_bodies.Get(),
             AskBodiesOf(m_BoundingBoxComponents->GetObjects()), FindWireframeToClip() })
        for (const Tag input : inputs)
            FollowInput(section, input);
}

}
