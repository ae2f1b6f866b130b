// A dialog for notes that number themselves: "INSPECTION 1" is followed by "INSPECTION 2", also when that is a copy.

#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"
#include "pmi/attribute/PMIUI_UICompPmiAttribute.h"

namespace Sibling {

using namespace Quor;

// A number of 0 means that none has been given yet. Numbers are stored when the note is added or
// copied, not when its text is asked for.
class Inspection : public SMSP_ATT {
    OM_CLASS(Inspection, SMSP_ATT)
public:
    // Puts the number above the lines of the base. Without a stored number it shows the one that
    // would come next, but leaves the object unchanged.
    TEXT_lines_s AskLines() const override
    {
        TEXT_lines_s lines = Base::AskLines();
        lines.insert(lines.begin(), STR_format("INSPECTION %d", m_number ? m_number.Get() : FindNextNumber()));
        return lines;
    }

    // A number once given stays, so calling this again does not renumber the note.
    void KeepNumber() { m_number = m_number ? m_number.Get() : FindNextNumber(); }

    void TakeContentOf(const PmiObject& source) override
    {
        Base::TakeContentOf(source);
        // Within one part a copy gets a number of its own: beside 1 and 2 it becomes 3. In another
        // part it takes the number of its source. The cast requires the source to be an
        // `Inspection` too.
        if (source.GetOwningPart() == GetOwningPart())
            KeepNumber();
        else
            m_number = static_cast<const Inspection&>(source).m_number.Get();
    }

private:
    // Adds one to the highest number in the part, so 1 and 3 lead to 4 and the gap stays. Notes
    // still without a number count as 0, and the first one gets 1.
    int FindNextNumber() const
    {
        int last = 0;
        for (const auto* other : OM::AskObjectsOfPart<Inspection>(GetOwningPart()))
            last = std::max(last, other->m_number.Get());
        return last + 1;
    }

    OM::Field<int> m_number { this };  // None before its note is there
};

OM_SCHEMA(Inspection, OM::ModelClass);

// For all others, it is a note.
const SMSP::AttributeClassRegistrant s_inspection { { .name = "inspection_attribute",
    .objectClass = &Inspection::ThisClassId,
    .code = SMSP_ATT_code_t { 1002 },
    .type = PMI_TYPE_note,
    .fields = SMSP::AttributeFields(std::vector<SMSP::AttributeField> { { PMI_PMIATTR_string } }) } };

class InspectionBuilder : public PMI::PmiAttributeBuilder {
    OM_CLASS(InspectionBuilder, PMI::PmiAttributeBuilder)
    const char* AskSystemClass() const override { return "inspection_attribute"; }

    void AddToPmi(ANNOT_annotation& annotation) override
    {
        Base::AddToPmi(annotation);
        // The cast holds because `AskSystemClass` names the class registered with `Inspection` as
        // its object class. From here on the number is fixed, whatever notes follow.
        static_cast<Inspection*>(AskAttribute())->KeepNumber();
    }

public:
    InspectionBuilder() { DeclareField<PMI_PMIATTR_string>("Task"); }
};

OM_SCHEMA(InspectionBuilder, OM::ModelClass);

struct InspectionCollection : JAM::Interface {
    static constexpr const char* interfaceName = "Sibling.InspectionCollection";

    CREATOR(CreateInspectionBuilder);
};

const JAM::InterfaceRegistrant<InspectionCollection> s_inspections;
// Both strings must match the interface above, since `GetKind` starts the builder through that
// collection.
const JAM::CreatorRegistrant s_inspectionCreator { InspectionCollection::interfaceName, "CreateInspectionBuilder",
    &PMI::CreateAttributeBuilder<InspectionBuilder> };

class InspectionNote : public PMIUI::UICompPmiAttribute {
    OM_CLASS(InspectionNote, PMIUI::UICompPmiAttribute)
protected:
    std::optional<Kind> GetKind() const override
    {
        return Kind { StartAttributeBuilder<&InspectionCollection::CreateInspectionBuilder>, "Inspection",
            "Inspection Settings" };
    }

    // The task is the only input. The number is not offered here, as the object finds it by
    // itself.
    std::vector<Field> GetFields() const override { return { { m_task, PMI_PMIATTR_string, "Task" } }; }

private:
    OM_CHILD(UICOMP_string, m_task);
};

OM_SCHEMA(InspectionNote, OM::Dialog, OM_ATTRIBUTE(0, m_task));

}
