#pragma once

#include <vector>

#include "host/annotation/core/annotation_object.h"
#include "host/part/expressions.h"

namespace Quor::PMI {

// A PMI. What the user sees are its display instances, which are annotations.
class PmiObject : public RM_entity {
    OM_CLASS(PmiObject, RM_entity)
public:
    // Makes the PMI of a new annotation.
    static PmiObject* Create(ANNOT_annotation& annotation);

    // One that nothing shows yet; it stands alone.
    static PmiObject* Create(Tag part, PMI_type_t type);

    // Of the PMI itself, a display instance or an occurrence.
    static PmiObject* Find(Tag object);

    // Makes it a PMI of the part, with the part's next requirement number.
    void AddToPart(Tag part);

    // The view in which the user works shows it too.
    void AddDisplayInstance(ANNOT_annotation& annotation);

    // That of its display instances, as long as it has one.
    virtual PMI_type_t GetType() const;

    // For a copy: takes what a PMI of the same class holds beside its instances.
    virtual void TakeContentOf(const PmiObject&) {}

    // While it is 0 the PMI is suppressed; none leaves that to the user.
    EXP_expression* GetSuppressingExpression() const { return m_suppressingExpression; }
    void SetSuppressingExpression(EXP_expression* expression);

    void Recompute() override;
    void cascade_destroy() override;

    // Else it dies with its last display instance.
    OM::Field<bool> standsAlone { this };

    OM::Field<int> requirementNumber { this };
    OM::OwnedArrayField<ANNOT_annotation> displayInstances { this };
    OM::Field<bool> suppressed { this };

    // The older command for suppressing drafting objects has tied it to an expression.
    OM::Field<bool> hasLegacyExpression { this };

    // From another part.
    OM::Field<bool> inherited { this };

private:
    // In a stack, the others close up when it is suppressed.
    void UpdateInstances() const;

    OM::Field<PMI_type_t> m_type { this, PMI_TYPE_note };
    OM::ReferenceField<EXP_expression> m_suppressingExpression { this };
};

}

namespace Quor {

struct PMI_associated_objects_s {
    std::vector<Tag> objects;
};

// Whether the object is a PMI or one of its display instances.
bool PMI_is_pmi(Tag object);

// Whether it is a display instance, or an occurrence of one.
bool PMI_is_pmi_display(Tag object);

// The PMI behind a display instance or an occurrence, 0 for anything else.
Tag PMI_ask_owner(Tag object);

// Whether the user can change an annotation or a PMI where he works. One of another part changes there only, and so
// does one that is inherited from there.
bool PMI_can_be_changed(Tag object);

// Raises for an object that is no PMI.
PMI_type_t PMI_ask_type(Tag pmi);

// In the order of their creation; answers their number, which may be 0.
int PMI_ask_display_instances(Tag pmi, std::vector<Tag>& instances);

// Whether it is inherited from another part; two names of one question.
bool PMI_is_inherited(Tag pmi);
inline bool PMI_INHERIT__is_inherited_pmi(Tag pmi) { return PMI_is_inherited(pmi); }

// Objects that a PMI, or the PMI of an annotation, is associated with, in their order.
void PMI_ask_associated_objects(Tag pmi, PMI_associated_objects_s& record);

// Empties the record.
void PMI_free_associated_objects(PMI_associated_objects_s& record);

}
