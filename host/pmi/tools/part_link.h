#pragma once

#include "host/automation/picks.h"
#include "host/pmi/pmi_object.h"

// PMI of one part that stand in another one too. Where a part is asked for, a component stands for its part.

namespace Quor::PMI {

// Keeps a copy like its source. It stands where the assembly showed the source when they were linked.
class KovaLink : public RM_entity {
    OM_CLASS(KovaLink, RM_entity)
public:
    enum GeometryType { body = 0, topology = 1, other = 2 };

    static KovaLink* Create(PmiObject& source, Tag targetPart, const Math::Displacement& placement, int geometryType);

    // It ends with its source or its copy.
    void Recompute() override;

    // The copy belongs to its part from now on, and stays suppressed when its source was.
    void cascade_destroy() override;

    OM::ReferenceField<PmiObject> source { this }, copy { this };
    OM::Field<int> geometryType { this };

private:
    void ShowSource();

    OM::Field<Math::Displacement> m_placement { this };
    OM::Field<Tag> m_followedInstance { this };
};

class KovaLinkBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(KovaLinkBuilder, JAX_BASE_BUILDER)
public:
    PART(SELECT_OBJECT_LIST, SelectedPMI);

    // Made while the user's own view is the work view.
    KovaLinkBuilder();

    // 0 clears.
    void SetTargetPart(Tag part) { m_target = part; }
    void SetSourcePart(Tag part) { m_source = part; }
    void SetGeometryType(int type) { m_geometryType = type; }

    static bool IsPairToBeChecked(Tag source, Tag target) { return source && target; }
    static bool ArePartsDifferent(Tag source, Tag target);
    static bool DoUnitsAgree(Tag source, Tag target);

    // Between the parts that it has.
    bool CanLink(Tag pmi) const;

    int Commit() override;

private:
    OM::TagField m_target { this }, m_source { this }, m_usersView { this };
    OM::Field<int> m_geometryType { this };
};

}

namespace Quor::PMI::KOVA {

// The part itself, or that of a component.
Tag AskPart(Tag partOrComponent);

// It is a linked copy, or has one.
bool IsKOVALinked(Tag pmi);

// The PMI that a linked copy follows; any other one is its own source.
const PmiObject& AskSource(const PmiObject& pmi);

// Raises followsSource for a linked copy: the next update would take its change back.
void CheckMayChange(const PmiObject& pmi);

// For a PMI that is being deleted.
void ReleaseCopiesOf(const PmiObject& source);

// A shown PMI of the source's own, for another part with the same units.
bool ValidateForKOVALinking(Tag source, Tag pmi, Tag target);

}
