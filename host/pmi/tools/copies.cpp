/*
 * Pastes PMI objects, dimension sets and single display instances into the work part.
 * ProcessPasteUtil first makes the copies and notes for each source annotation what was made of
 * it; ReferToCopies then turns references between sources into references between copies. This
 * second pass needs the complete map, because a source may refer to one that is pasted after it.
 * TakeOver moves the data from one annotation to another, both for pasting and for
 * ShowInOtherInstances, which spreads an edit over the instances of a PMI.
 */
#include "host/pmi/tools/copies.h"

#include "host/annotation/centerline/centerline_object.h"
#include "host/annotation/centerline/region_queries.h"
#include "host/annotation/core/associativity.h"
#include "host/annotation/core/class_conversion.h"
#include "host/annotation/core/passing_builder.h"
#include "host/annotation/dimension/dimension_figures.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/dimension/linked_definition.h"
#include "host/annotation/dimension/ordinate_margins.h"
#include "host/annotation/text/text_symbols.h"
#include "host/annotation/tolerance/datum_target_builder.h"
#include "host/automation/picks.h"
#include "host/display/views.h"
#include "host/geometry/coordinate_systems.h"
#include "host/geometry/shapes.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/part/parts.h"
#include "host/pmi/attribute/attribute.h"
#include "host/pmi/tolerance/datum.h"
#include "host/system/errors.h"
#include "host/system/reset.h"

namespace Quor::PMI {

using Annot::DimensionSet;
using Annot::GlueBuilderData;
using Annot::MeasurementDimension;

namespace {

constexpr int instanceOfOtherPart =
    Error::Code<3655110, "A display instance can only be pasted into the part that holds its PMI.">;
constexpr int geometryOfOtherPart =
    Error::Code<3655111, "A PMI that is defined by the geometry of another part can be linked, but not pasted.">;
constexpr int partHasOtherUnits = Error::Code<3655113, "A PMI cannot be pasted into a part with other units.">;
constexpr int dimensionMeasuresNothing =
    Error::Code<3655112, "A dimension that has lost what it measures cannot be pasted.">;

// Holds tags, not copies, so a paste takes the objects as they are by then, and some may be gone.
System::SessionState<std::vector<Tag>> s_clipboard;

// What the source measures and says by now. That takes the dimension neither into a set nor out of its own, and only
// one PMI drives a sketch.
std::shared_ptr<Annot::DimensionDefinition> DefineLike(
    const MeasurementDimension& source, const MeasurementDimension& dimension)
{
    auto definition = std::make_shared<Annot::DimensionDefinition>(source.GetDefinition());
    definition->appendedText = source.GetAppendedText();
    // The set is the one that the dimension is in already; the source's set only lends its method.
    // A dimension in no set gets noSet even when its source is in one.
    const DimensionSet *own = dimension.GetSet(), *model = source.GetSet() ? source.GetSet() : own;
    definition->dimensionOrSet = OM_ask_object_tag(own);
    definition->setMethod = own ? model->GetMethod() : Annot::noSet;
    // Instances of the same PMI have the same owner and keep what they drive; a dimension of
    // another PMI gives it up.
    if (dimension.GetOwner() != source.GetOwner())
        definition->driving = {};
    // An inherited dimension also gets a copy of the source's subject. Where the source has none,
    // the plain definition has to do.
    if (!dimension.IsInheritedPMI() || !source.GetSubject())
        return definition;
    return std::make_shared<Annot::LinkedDefinition>(
        *definition, std::make_shared<Annot::Subject>(*source.GetSubject()));
}

bool IsOfOtherPart(Tag object)
{
    const auto* entity = OM::TagToTypedPointer<OM::TaggedObject>(object);
    // A tag without an object is not foreign, so 0 passes the filters that use this and is never
    // let go or refused.
    return entity && entity->GetOwningPart() != CONTEXT_ask_work_part();
}

// Without the objects that it measures or marks, nothing would be left of it.
bool IsMadeFromOtherPart(const PmiObject& pmi)
{
    std::vector<Tag> objects;
    if (const auto* attribute = OM::Cast<SMSP_ATT>(&pmi))
        objects = attribute->GetFields().GetObjects();
    // The details of each instance name their own objects; an ordinate origin also has one in its
    // first associativity, which is added here.
    for (const ANNOT_annotation* instance : pmi.displayInstances.GetRange()) {
        if (const auto* origin = OM::Cast<Annot::OrdinateOriginDimension>(instance))
            objects.push_back(origin->GetAssociativity(1).assoc_object_1);
        if (const auto details = instance->GetData().details)
            details->VisitObjects([&](Tag object) { objects.push_back(object); });
    }
    return std::ranges::any_of(objects, IsOfOtherPart);
}

// Leaders keep their places, and the plane is made once more.
void LetGoOfOtherParts(GlueBuilderData& data, const Math::Matrix3& axes)
{
    for (Annot::LeaderDefinition& leader : data.leaders.GetLeaderList())
        if (IsOfOtherPart(leader.GetTerminatorObject())) {
            // The point is read before the call replaces the terminator, so the leader ends where
            // it did but no longer follows the object.
            leader.SetTerminator({ .point = leader.GetTerminatorPoint() });
            leader.annotationView = NULL_TAG;
        }
    std::erase_if(data.associatedObjects, IsOfOtherPart);
    // The new plane belongs to the work part and takes its directions from the first two rows of
    // the source's orientation.
    data.plane = Headless::CreateXform(data.origin, Row(axes, 0), Row(axes, 1), CONTEXT_ask_work_part());
}

// Whether the builder or one of its parts had picks there.
bool LetGoOfOtherParts(JAX_BASE_BUILDER& builder)
{
    if (auto* pick = OM::Cast<SELECT_OBJECT>(&builder); pick && IsOfOtherPart(pick->GetPick().object)) {
        pick->SetPickedObject(NULL_TAG);
        return true;
    }
    if (auto* list = OM::Cast<SELECT_OBJECT_LIST>(&builder)) {
        // Keeps just the foreign objects in this list, so that the user's picks in the work part
        // survive the removal.
        std::vector<Tag> foreign = list->GetObjects();
        std::erase_if(foreign, std::not_fn(IsOfOtherPart));
        return list->RemoveObjects(foreign);
    }
    bool hadPicks = false;
    // Searches the parts of the builder to any depth. The call is made for each part, even after
    // an earlier one had picks.
    for (const BuilderProperty& property : builder.GetProperties())
        if (auto* part = property.IsPart() ? OM::Cast<JAX_BASE_BUILDER>(property.Get().GetObject()) : nullptr)
            hadPicks |= LetGoOfOtherParts(*part);
    return hadPicks;
}

// What is pasted stands in the view where the user works, or in all of its part's when that is another one's or a
// sheet.
Tag AskViewOfPart()
{
    const Tag view = DSS_VIEW_ask_work_view();
    return VIEW_is_modeling_type(view) && !IsOfOtherPart(view) ? view : NULL_TAG;
}

// Geometry holds a copy as it holds the source. Beside another annotation the source stands already.
bool IsHeldByOwnGeometry(const Annot::OriginDefinition& origin)
{
    // The prototype tells whether the holder is geometry, but the part is asked of the holder
    // itself: an occurrence in the work part counts as its own.
    const Tag holder = origin.GetObject();
    return OM::TagToTypedPointer<Headless::GeometricEntity>(OCC_ask_prototype_of_occ(holder)) && !IsOfOtherPart(holder);
}

// What was made of each annotation by one paste.
using Copies = std::unordered_map<Tag, Tag>;

ANNOT_annotation& AddInstance(PmiObject& pmi, const ANNOT_annotation& source, GlueBuilderData data, Copies& copies)
{
    ANNOT_annotation& instance = AddEmptyInstance(pmi, source);
    // Drops an origin held by anything else, such as another annotation. ReferToCopies puts it
    // back when that annotation was copied too.
    if (!IsHeldByOwnGeometry(data.originDefinition))
        data.originDefinition = {};
    // The instance was made in the class of its source, so TakeOver converts nothing here and the
    // reference stays the one to use.
    TakeOver(instance, source, data);
    instance.SetOrientation(source.GetOrientation());
    // Can be asked only after TakeOver, which brings the definition from which the subject comes.
    if (const auto* dimension = OM::Cast<MeasurementDimension>(&instance); dimension && !dimension->GetSubject())
        ERROR_raise(dimensionMeasuresNothing);
    // A first choice of margin; MeasureCopies chooses again if the dimension turns out to measure
    // a copy.
    if (auto* ordinate = OM::Cast<Annot::OrdinateDimension>(&instance))
        ordinate->InferMargin(ordinate->GetOrigin());
    copies[source.GetTag()] = instance.GetTag();
    return instance;
}

// In what its builder holds: the symbols of its texts become its own, picks in other parts go, and a datum target gets
// a free number.
void MakeIndependent(ANNOT_annotation& annotation, bool comesFromOtherPart)
{
    const auto builder = Annot::StartPassingBuilder(annotation);
    if (!builder)
        return;
    bool isChanged = comesFromOtherPart && LetGoOfOtherParts(*builder);
    // Has to run even if picks were let go before, so the call must not be skipped by a short
    // circuit.
    isChanged |= Annot::CopySymbolInstances(*builder);
    if (auto* target = OM::Cast<Annot::DatumTargetBuilder>(builder.get())) {
        const int index = target->FindFreeIndex(target->GetIndex());
        isChanged |= index != target->GetIndex();
        target->SetIndex(index);
    }
    // Commits only a real change; any code other than 0 ends the paste with that error.
    if (const int code = isChanged ? builder->Commit() : 0)
        ERROR_raise(code);
}

// It shares nothing that would change or die with its source, or with the part from which that comes.
Tag PasteObject(const PmiObject& source, Copies& copies)
{
    // Nothing below converts lengths, so a text 10 mm high would come out 10 inches high.
    if (PART_ask_units(source.GetOwningPart()) != PART_ask_units(CONTEXT_ask_work_part()))
        ERROR_raise(partHasOtherUnits);
    // An inherited PMI counts as foreign even when it is in the work part itself.
    const bool comesFromOtherPart = source.inherited || IsOfOtherPart(source.GetTag());
    // Checked before anything is created, so that a refused PMI leaves no half-made copy in the
    // part.
    if (comesFromOtherPart && IsMadeFromOtherPart(source))
        ERROR_raise(geometryOfOtherPart);

    PmiObject& copy = CopyWithoutInstances(source, CONTEXT_ask_work_part());
    for (const ANNOT_annotation* instance : source.displayInstances.GetRange()) {
        GlueBuilderData data = instance->GetData();
        // A view of the work part is kept; only a foreign one is exchanged.
        if (IsOfOtherPart(data.view))
            data.view = AskViewOfPart();
        if (comesFromOtherPart)
            LetGoOfOtherParts(data, instance->GetOrientation());
        AddInstance(copy, *instance, data, copies);
    }
    // A PMI that is shown nowhere has no label, leader or text to settle.
    if (copy.displayInstances.IsEmpty())
        return copy.GetTag();

    // The copy comes with its source's label. In a part with datums A and B, a copy of A becomes
    // C, and the other instances then have to show C as well.
    if (auto* datum = OM::Cast<Datum>(copy.displayInstances.GetNth(0))) {
        datum->MakeLabelUnique();
        ShowInOtherInstances(*datum);
    }
    MakeIndependent(*copy.displayInstances.GetNth(0), comesFromOtherPart);
    return copy.GetTag();
}

ANNOT_annotation& PasteInstance(Tag object, Copies& copies)
{
    // The object may be an occurrence, while the data comes from its prototype. The new instance
    // joins the same PMI instead of a new one, which is why that PMI must belong to the work part.
    PmiObject* pmi = PmiObject::Find(object);
    const auto* source = OM::TagToTypedPointer<ANNOT_annotation>(OCC_ask_prototype_of_occ(object));
    if (!pmi || !source || pmi->GetOwningPart() != CONTEXT_ask_work_part())
        ERROR_raise(instanceOfOtherPart);
    GlueBuilderData data = source->GetData();
    // Unlike in PasteObject, the source's view is never kept: one more instance is wanted where
    // the user works.
    data.view = AskViewOfPart();
    return AddInstance(*pmi, *source, data, copies);
}

Tag PasteSet(const DimensionSet& source, Copies& copies)
{
    DimensionSet* set = nullptr;
    for (const Tag member : source.GetMembers()) {
        auto& instance = static_cast<MeasurementDimension&>(PasteInstance(member, copies));
        // Must precede the founding of the set, which reads the offset back from the instance. The
        // copy is in no set until then, as DefineLike gave it none.
        instance.SetSetOffset(DIM_SET_ask_offset_prefs(member));
        // The first copy founds the new set with the source's method, and the others join it in
        // the order of the source's members.
        if (set)
            set->Add(instance);
        else
            set = DimensionSet::FindOrFound(instance.GetTag(), source.GetMethod(), instance.GetSetOffset());
    }
    return OM_ask_object_tag(set);
}

// Puts the copy in the place of its source; false for any other object.
bool ReplaceByCopy(Tag& object, const Copies& copies)
{
    const auto copy = copies.find(object);
    if (copy == copies.end())
        return false;
    object = copy->second;
    return true;
}

// The copy on which that of a stacked annotation stands. What isn't copied along leaves no gap, and without the base
// the first member becomes the base of the others.
Tag FindCopyOfStackBase(const ANNOT_annotation& stacked, const Copies& copies)
{
    const ANNOT_annotation* lowest = &stacked;
    // Goes from base to base until one was copied. In a stack of A, B on A and C on B, of which
    // only A and C are copied, C lands on the copy of A.
    while (const ANNOT_annotation* base = lowest->FindStackBase()) {
        if (const auto copy = copies.find(base->GetTag()); copy != copies.end())
            return copy->second;
        lowest = base;
    }
    // No base was copied. An annotation that doesn't stand above its base then looks from the
    // lowest base through the members on the other side; the first copied one serves as its base.
    // One that stands above gets none.
    if (!stacked.StandsAboveBase())
        for (const ANNOT_annotation* upper = lowest; (upper = upper->FindNextInStack(true));)
            if (const auto copy = copies.find(upper->GetTag()); copy != copies.end())
                return copy->second;
    return NULL_TAG;
}

void LeadToCopies(ANNOT_annotation& copy, const ANNOT_annotation& source, const Copies& copies)
{
    for (int i = 0; i < copy.GetNumLeaders(); i++) {
        // Asked of the source, because the copy may have lost this object in LetGoOfOtherParts.
        Tag object = source.GetLeaderDefinition(i).GetTerminatorObject();
        if (!ReplaceByCopy(object, copies))
            continue;
        // Starts from the copy's own leader, so that only the object at its end changes.
        Annot::LeaderDefinition leader = copy.GetData().leaders.GetLeaderList()[i];
        leader.SetTerminatorObject(object);
        copy.SetLeaderDefinition(i, leader);
    }
}

// A new origin has the margins of its source, without the inferred ones that no pasted dimension needs.
Copies CopyMargins(const Copies& copies)
{
    // An explicit margin always goes along; an inferred one only when a dimension on it is among
    // the sources pasted.
    const auto isNeeded = [&](Tag margin) {
        return !ORD_MARGIN_is_inferred_margin(margin)
            || std::ranges::any_of(
                DIM_ORD_ask_dims_on_margin(margin), [&](Tag dimension) { return copies.contains(dimension); });
    };
    Copies margins;
    for (const auto& [sourceTag, copyTag] : copies) {
        const auto* source = OM::TagToTypedPointer<Annot::OrdinateOriginDimension>(sourceTag);
        auto* copy = OM::TagToTypedPointer<Annot::OrdinateOriginDimension>(copyTag);
        // With the same owner the copy is a further instance of the same origin, whose margins
        // serve it already.
        if (!source || copy->GetOwner() == source->GetOwner())
            continue;
        for (const bool inferred : { false, true })
            for (const Tag margin : source->GetMargins(inferred))
                if (isNeeded(margin))
                    margins[margin] = OM::TagToTypedPointer<Annot::OrdinateMargin>(margin)->CopyTo(*copy)->GetTag();
    }
    return margins;
}

void MeasureCopies(MeasurementDimension& dimension, Tag source, const Copies& copies, const Copies& margins)
{
    Annot::Measurand measurand = dimension.GetDefinition().measurand;
    bool isChanged = ReplaceByCopy(measurand.ordinateOrigin, copies);
    // Both objects of a reference can be sources, and each is exchanged on its own: a distance
    // between a pasted and another annotation keeps the second as it is.
    for (ANNOT_associativity_s& reference : measurand.references)
        for (Tag* object : { &reference.assoc_object_1, &reference.assoc_object_2 })
            isChanged |= ReplaceByCopy(*object, copies);
    // A dimension that measures nothing pasted along goes on measuring what its source does, with
    // the margin from AddInstance.
    if (!isChanged)
        return;
    dimension.Remeasure(measurand);
    // Follows Remeasure, since the margin has to belong to the new ordinate origin. If the
    // source's margin wasn't copied, one is inferred from the place of the dimension.
    Tag margin = DIM_ORD_ask_margin(source);
    if (ReplaceByCopy(margin, margins))
        DIM_ORD_set_margin(dimension.GetTag(), margin);
    else if (auto* ordinate = OM::Cast<Annot::OrdinateDimension>(&dimension))
        ordinate->InferMargin(ordinate->GetOrigin());
}

// In what is pasted together, copies refer to each other as their sources do. All instances of a PMI share its leaders
// and what it measures, so that for a further instance only its place counts.
void ReferToCopies(const Copies& copies)
{
    // Made before the loop, because the map gives its pairs in no fixed order and any dimension
    // may need a copied margin.
    const Copies margins = CopyMargins(copies);
    for (const auto& [sourceTag, copyTag] : copies) {
        const auto& source = *OM::TagToTypedPointer<ANNOT_annotation>(sourceTag);
        auto& copy = *OM::TagToTypedPointer<ANNOT_annotation>(copyTag);
        Annot::OriginDefinition origin = source.GetOriginDefinition();
        // A stack may skip members that weren't copied, so it needs its own search; any other
        // holder counts only if it was copied itself.
        if (source.FindStackBase())
            origin.associatedObject = FindCopyOfStackBase(source, copies);
        // If no object is found, the copy keeps the origin that AddInstance gave it. Otherwise
        // only type and object are set, and all else in the definition starts from its defaults.
        if (source.FindStackBase() ? origin.associatedObject : ReplaceByCopy(origin.associatedObject, copies))
            copy.SetOriginDefinition({ .type = origin.type, .associatedObject = origin.associatedObject });
        Annot::AssociativityUtils::KeepAngle(copy, source.GetLentAngle());
        if (copy.GetOwner() == source.GetOwner())
            continue;
        LeadToCopies(copy, source, copies);
        if (auto* dimension = OM::Cast<MeasurementDimension>(&copy))
            MeasureCopies(*dimension, sourceTag, copies, margins);
    }
}

}

void TakeOver(ANNOT_annotation& annotation, const ANNOT_annotation& source, const GlueBuilderData& data)
{
    // Where the classes differ, all that follows works on the object that the conversion answers,
    // not on the one passed in.
    ANNOT_annotation& shown = source.GetClassId() == annotation.GetClassId()
        ? annotation
        : *Annot::ConvertClass(&annotation, source.GetClassId());
    GlueBuilderData own = data;
    // A dimension can't share the details of its source, as they name the source's set and what it
    // drives. The classes agree by now, so the source is a dimension too.
    if (const auto* dimension = OM::Cast<MeasurementDimension>(&shown))
        own.details = DefineLike(static_cast<const MeasurementDimension&>(source), *dimension);
    shown.SetData(own);
    shown.TakeContentOf(source);
    UPDATE_log_entity_to_update(shown.GetTag());
}

PmiObject& CopyWithoutInstances(const PmiObject& source, Tag part)
{
    auto& copy = *static_cast<PmiObject*>(OM::ObjectFactory::CreateObject(source.GetClassId(), 1, nullptr));
    copy.AddToPart(part);
    copy.TakeContentOf(source);
    return copy;
}

ANNOT_annotation& AddEmptyInstance(PmiObject& pmi, const ANNOT_annotation& source)
{
    auto& instance = *static_cast<ANNOT_annotation*>(OM::ObjectFactory::CreateObject(source.GetClassId(), 1, nullptr));
    // Has to be set before TakeOver: Datum::TakeContentOf enters the datum in the label table of
    // its owning part.
    instance.SetOwningPart(pmi.GetOwningPart());
    pmi.AddDisplayInstance(instance);
    return instance;
}

void ShowInOtherInstances(const ANNOT_annotation& edited)
{
    const auto* pmi = OM::Cast<PmiObject>(edited.GetOwner());
    if (!pmi || pmi->displayInstances.GetCount() < 2)
        return;
    // These two take the plane of the edited instance along with the rest; any other annotation
    // keeps the plane in which it stands.
    const bool isShapedByPlane =
        Annot::BaseRegion::IsRegion(edited.GetTag()) || ANN_CLINE_is_centerline(edited.GetTag());
    for (ANNOT_annotation* other : pmi->displayInstances.GetRange()) {
        if (!other || other == &edited)
            continue;
        // Place and view belong to each instance and are put back over the edited data, which is
        // fetched anew for each of them.
        const GlueBuilderData own = other->GetData();
        GlueBuilderData data = edited.GetData();
        data.origin = own.origin;
        data.originDefinition = own.originDefinition;
        data.view = own.view;
        if (!isShapedByPlane) {
            data.plane = own.plane;
            data.planeMethod = own.planeMethod;
        }
        TakeOver(*other, edited, data);
    }
}

void CutCopyPaste::CopyToClipboard(const std::vector<Tag>& objects) { *s_clipboard = objects; }

std::vector<Tag> CutCopyPaste::ReadFromClipboard(const char* format)
{
    std::vector<Tag> objects;
    // Another format yields an empty list. Tags for which no prototype is found are left out, so
    // that the paste doesn't meet them.
    if (std::string_view(format) == clipboardFormat)
        std::ranges::copy_if(*s_clipboard, std::back_inserter(objects), OCC_ask_prototype_of_occ);
    return objects;
}

std::vector<Tag> CutCopyPaste::ProcessPasteUtil(const std::vector<Tag>& objects)
{
    // Finds members whose set is pasted as well. PasteSet copies those, so a set of three given
    // together with its members yields three new dimensions and not six.
    const std::unordered_set<Tag> all(objects.begin(), objects.end());
    std::vector<Tag> pasted;
    Copies copies;
    for (const Tag object : objects) {
        // A PMI is copied as a new one and a set with all its members; anything else is taken for
        // a display instance and raises an error if it is none. Skipped members add nothing to the
        // answer, which may be shorter than the input.
        if (const auto* pmi = OM::TagToTypedPointer<PmiObject>(object))
            pasted.push_back(PasteObject(*pmi, copies));
        else if (const auto* set = OM::TagToTypedPointer<DimensionSet>(object))
            pasted.push_back(PasteSet(*set, copies));
        else if (!all.contains(Annot::AskDimensionSetFromMember(object)))
            pasted.push_back(PasteInstance(object, copies).GetTag());
    }
    ReferToCopies(copies);
    return pasted;
}

}
