/*
 * Copies PMI objects, their display instances and dimension sets, and keeps the clipboard that
 * feeds this. A paste sorts the tags by type into PasteObject, PasteInstance and PasteSet, which
 * meet in AddInstance: it makes an empty instance, joins it to its PMI and lets TakeOver fill it
 * from the source. TakeOver also serves ShowInOtherInstances, which carries an edit over to the
 * sibling instances. The clipboard holds tags and no content, so a paste gives the source as it is
 * at that moment.
 */
#include "host/pmi/copies.h"

#include "host/annotation/core/class_conversion.h"
#include "host/annotation/core/glue_builder.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/annotation/dimension/ordinates.h"
#include "host/annotation/text/text_symbols.h"
#include "host/display/views.h"
#include "host/part/model_update.h"
#include "host/part/occurrences.h"
#include "host/part/part_context.h"
#include "host/pmi/datum.h"
#include "host/system/errors.h"
#include "host/system/reset.h"

namespace Quor::PMI {

using Annot::DimensionSet;
using Annot::GlueBuilderData;
using Annot::MeasurementDimension;

namespace {

constexpr int instanceOfOtherPart =
    Error::Code<3655110, "A display instance can only be pasted into the part that holds its PMI.">;

// Replaced as a whole by the next copy, and not emptied by a paste, so the same objects can be
// pasted repeatedly.
System::SessionState<std::vector<Tag>> s_clipboard;

// What the source measures and says by now. That takes the dimension neither into a set nor out of its own, and only
// one PMI drives a sketch.
std::shared_ptr<Annot::DimensionDefinition> DefineLike(
    const MeasurementDimension& source, const MeasurementDimension& dimension)
{
    auto definition = std::make_shared<Annot::DimensionDefinition>(source.GetDefinition());
    definition->appendedText = source.GetAppendedText();
    const DimensionSet *own = dimension.GetSet(), *model = source.GetSet() ? source.GetSet() : own;
    definition->dimensionOrSet = OM_ask_object_tag(own);
    // Without a set of its own the dimension gets noSet, even if the source is in one. With one,
    // the source's method wins, and if the source is in no set the dimension keeps the method it
    // has.
    definition->setMethod = own ? model->GetMethod() : Annot::noSet;
    // Instances of the same PMI have the same owner and keep the driving data; a copy under a new
    // PMI loses it.
    if (dimension.GetOwner() != source.GetOwner())
        definition->driving = {};
    return definition;
}

Tag PasteObject(const PmiObject& source);

// Ordinates that come from another part bring their origin along, once for all of them.
void GiveOriginAndMargin(Annot::OrdinateDimension& pasted)
{
    using Origin = Annot::OrdinateOriginDimension;
    const Origin* foreign = pasted.GetOrdinateOrigin();
    if (foreign && foreign->GetOwningPart() != pasted.GetOwningPart()) {
        // The part is searched before anything is pasted, so a second ordinate with the same
        // foreign origin finds the one that the first brought along. Inherited PMI doesn't count
        // as the part's own.
        const std::vector<Origin*> own = OM::AskObjectsOfPart<Origin>(pasted.GetOwningPart());
        const auto like = std::ranges::find_if(
            own, [=](const Origin* origin) { return !origin->IsInheritedPMI() && origin->MeasuresLike(*foreign); });
        // Runs just when no fitting origin was found. It copies the whole PMI of the foreign
        // origin, and the first instance of that copy becomes the origin.
        const auto paste = [=] {
            return PmiObject::Find(PasteObject(*PmiObject::Find(foreign->GetTag())))->displayInstances.GetNth(0);
        };
        pasted.SetOrdinateOrigin(like != own.end() ? **like : static_cast<Origin&>(*paste()));
    }
    // Comes after the change of origin, because the margin is inferred from the ordinate in its
    // final state.
    pasted.InferMargin(pasted.GetOrigin());
}

// The instance must belong to its PMI before TakeOver, since DefineLike compares the owners. It is
// created in the source's class, so TakeOver has nothing to convert and the reference stays valid
// up to the return.
ANNOT_annotation& AddInstance(PmiObject& pmi, const ANNOT_annotation& source, Tag view)
{
    ANNOT_annotation& instance = AddEmptyInstance(pmi, source);
    instance.displacement = source.displacement.Get();

    GlueBuilderData data = source.GetData();
    data.view = view;
    // The origin itself is kept as a place, but not the definition that ties it to other objects.
    data.originDefinition = {};
    TakeOver(instance, source, data);
    instance.SetOrientation(source.GetOrientation());
    if (auto* ordinate = OM::Cast<Annot::OrdinateDimension>(&instance))
        GiveOriginAndMargin(*ordinate);
    return instance;
}

void GiveOwnSymbols(ANNOT_annotation& annotation)
{
    JAX_BASE_BUILDER* builder = nullptr;
    Annot::GlueBuilder::Create(
        annotation.GetBuilderClassId(), true, annotation.GetOwningPart(), annotation.GetTag(), &builder);
    // Commits just when CopySymbolInstances reports that it did something; otherwise the builder
    // is dropped and the annotation stays as it was.
    const int code = builder && Annot::CopySymbolInstances(*builder) ? builder->Commit() : 0;
    // Deleted before the error is raised, because ERROR_raise doesn't come back and the builder
    // would be left over.
    OM_delete_object(builder);
    if (code)
        ERROR_raise(code);
}

// It shares nothing that would change or die with its source. The views of another part mean nothing here.
Tag PasteObject(const PmiObject& source)
{
    const Tag part = CONTEXT_ask_work_part();
    PmiObject& copy = CopyWithoutInstances(source, part);
    for (const ANNOT_annotation* instance : source.displayInstances.GetRange()) {
        const Tag view = instance->GetData().view;
        // A view of 0 stays 0, and a copy within the same part keeps the view of its source. An
        // instance that had a view in another part goes to the work view.
        AddInstance(copy, *instance, view && source.GetOwningPart() != part ? DSS_VIEW_ask_work_view() : view);
    }
    if (copy.displayInstances.IsEmpty())
        return copy.GetTag();

    // The label is changed on the first instance and then carried over, so that the instances of
    // the copy agree on it.
    if (auto* datum = OM::Cast<Datum>(copy.displayInstances.GetNth(0))) {
        datum->MakeLabelUnique();
        ShowInOtherInstances(*datum);
    }
    GiveOwnSymbols(*copy.displayInstances.GetNth(0));
    return copy.GetTag();
}

ANNOT_annotation& PasteInstance(Tag object)
{
    PmiObject* pmi = PmiObject::Find(object);
    // An occurrence is read through its prototype, which is where the annotation's data lies. The
    // new instance joins the existing PMI, so that one has to be in the work part.
    const auto* source = OM::TagToTypedPointer<ANNOT_annotation>(OCC_ask_prototype_of_occ(object));
    if (!pmi || !source || pmi->GetOwningPart() != CONTEXT_ask_work_part())
        ERROR_raise(instanceOfOtherPart);
    return AddInstance(*pmi, *source, DSS_VIEW_ask_work_view());
}

Tag PasteSet(const DimensionSet& source)
{
    DimensionSet* set = nullptr;
    for (const Tag member : source.GetMembers()) {
        // PasteSet hands over members of a dimension set, which makes the downcast valid.
        auto& instance = static_cast<MeasurementDimension&>(PasteInstance(member));
        // The offset has to be there before the set is founded, because the first member passes it
        // on to FindOrFound. Later members just join: for A, B and C, A founds the set and B and C
        // are added.
        instance.SetSetOffset(DIM_SET_ask_offset_prefs(member));
        if (set)
            set->Add(instance);
        else
            set = DimensionSet::FindOrFound(instance.GetTag(), source.GetMethod(), instance.GetSetOffset());
    }
    return OM_ask_object_tag(set);
}

}

void TakeOver(ANNOT_annotation& annotation, const ANNOT_annotation& source, const GlueBuilderData& data)
{
    // After a conversion the object to work on is shown, not annotation. A caller that goes on
    // using its own reference must know that the classes were equal.
    ANNOT_annotation& shown = source.GetClassId() == annotation.GetClassId()
        ? annotation
        : *Annot::ConvertClass(&annotation, source.GetClassId());
    GlueBuilderData own = data;
    // Both have the same class by now, so if the target is a dimension, the source is one too and
    // the static cast holds.
    if (const auto* dimension = OM::Cast<MeasurementDimension>(&shown))
        own.details = DefineLike(static_cast<const MeasurementDimension&>(source), *dimension);
    shown.SetData(own);
    shown.TakeContentOf(source);
}

PmiObject& CopyWithoutInstances(const PmiObject& source, Tag part)
{
    // Made by class id, so the copy has the same derived class as the source. It has no display
    // instances yet; callers add them.
    auto& copy = *static_cast<PmiObject*>(OM::ObjectFactory::CreateObject(source.GetClassId(), 1, nullptr));
    copy.AddToPart(part);
    copy.TakeContentOf(source);
    return copy;
}

ANNOT_annotation& AddEmptyInstance(PmiObject& pmi, const ANNOT_annotation& source)
{
    auto& instance = *static_cast<ANNOT_annotation*>(OM::ObjectFactory::CreateObject(source.GetClassId(), 1, nullptr));
    instance.SetOwningPart(pmi.GetOwningPart());
    pmi.AddDisplayInstance(instance);
    return instance;
}

void ShowInOtherInstances(const ANNOT_annotation& edited)
{
    const auto* pmi = OM::Cast<PmiObject>(edited.GetOwner());
    if (!pmi || pmi->displayInstances.GetCount() < 2)
        return;
    for (ANNOT_annotation* other : pmi->displayInstances.GetRange()) {
        // The range can hold empty places, and the edited instance is the model for the others.
        if (!other || other == &edited)
            continue;
        const GlueBuilderData own = other->GetData();
        // Starts from the edited record and puts back what belongs to the instance's place:
        // origin, view and plane. A new field of that sort has to be added here, or an edit would
        // move the siblings.
        GlueBuilderData data = edited.GetData();
        data.origin = own.origin;
        data.originDefinition = own.originDefinition;
        data.view = own.view;
        data.plane = own.plane;
        data.planeMethod = own.planeMethod;
        TakeOver(*other, edited, data);
    }
}

void CutCopyPaste::CopyToClipboard(const std::vector<Tag>& objects) { *s_clipboard = objects; }

std::vector<Tag> CutCopyPaste::ReadFromClipboard(const char* format)
{
    std::vector<Tag> objects;
    // The prototype query serves as the test: a tag for which it answers 0 is left out. With
    // another format the result is empty.
    if (std::string_view(format) == clipboardFormat)
        std::ranges::copy_if(*s_clipboard, std::back_inserter(objects), OCC_ask_prototype_of_occ);
    return objects;
}

std::vector<Tag> CutCopyPaste::ProcessPasteUtil(const std::vector<Tag>& objects)
{
    // Lets a member be recognised whose set is pasted as well. If set S with members A and B is
    // copied together with A, S yields both and A is skipped, so the answer is one tag and A isn't
    // doubled.
    const std::unordered_set<Tag> all(objects.begin(), objects.end());
    std::vector<Tag> pasted;
    for (const Tag object : objects) {
        if (const auto* pmi = OM::TagToTypedPointer<PmiObject>(object))
            pasted.push_back(PasteObject(*pmi));
        else if (const auto* set = OM::TagToTypedPointer<DimensionSet>(object))
            pasted.push_back(PasteSet(*set));
        else if (!all.contains(Annot::AskDimensionSetFromMember(object)))
            pasted.push_back(PasteInstance(object).GetTag());
    }
    return pasted;
}

}
