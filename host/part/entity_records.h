#pragma once

#include <vector>

#include "host/object_model/tagged_object.h"
#include "host/part/spatial_index.h"

namespace Quor {

// Object types, as filters, snap rules and dialogs compare them. Other numbers are passed on as they stand.
enum RM_entity_type_t : int {
    RM_point = 2,
    RM_line = 3,
    RM_arc = 5,  // Arc or circle
    RM_conic = 6,
    RM_spline = 9,  // Spline, also a curve of a drawing view

    RM_annotation = 25,

    RM_dimension = 26,  // Its subtypes are DimensionSubtype

    RM_csys = 45,       // Coordinate system
    RM_view = 60,       // Drawing view
    RM_component = 63,  // Occurrence of a part
    RM_solid = 70,      // Body, face or edge
    RM_pmi = 148,       // A PMI itself, not its display instances
    RM_region = 151,    // PMI region
    RM_datum_axis = 196,
    RM_datum_plane = 197,
};

// In a filter, stands for every subtype or form.
constexpr int RM_any = -1;

// Subtypes of RM_annotation.
enum RM_annotation_subtype_t : int {
    RM_note = 1,
    RM_label = 2,       // Also a weld
    RM_id_symbol = 3,   // Balloon or datum target
    RM_gdt_symbol = 4,  // Frame or datum feature symbol
    RM_custom_symbol = 10,
    RM_area_fill = 11,
    RM_solid_fill = 12,
    RM_center_mark = 13,
    RM_full_bolt_circle = 16,
    RM_partial_bolt_circle = 17,
    RM_axis_centerline = 19,
    RM_facet = 41,
    RM_csys_symbol = 45,
};

// Subtype of RM_conic.
constexpr int RM_ellipse = 2;

// Subtypes of RM_solid.
enum RM_solid_subtype_t : int { RM_body = 0, RM_face = 2, RM_edge = 3 };

// Forms of a solid, as filters compare them.
enum RM_solid_form_t : int {
    RM_any_edge = 1,
    RM_linear_edge = 2,
    RM_circular_edge = 3,  // Up to 9 other forms
    RM_any_face = 20,
    RM_planar_face = 21,
    RM_cylindrical_face = 22,
    RM_conical_face = 23,
    RM_spherical_face = 24,
    RM_toroidal_face = 25,
    RM_any_body = 36,
};

// Base of all model entities. Its flags are plain to read and to set; undo takes every change back.
class RM_entity : public OM::TaggedObject {
    OM_CLASS(RM_entity, OM::TaggedObject)
public:
    // Keeps a preview out of the journal.
    void SetNoJournal(bool off = true) { m_noJournal = off; }
    bool IsJournalled() const { return !m_noJournal; }

    // Brings the entity up to date with what it was made from. The model update calls it once for each logged entity,
    // after those that the entity refers to.
    virtual void Recompute() {}

    // Of a solid, its RM_solid_form_t.
    OM::Field<int> detail { this };

    OM::Field<int> layer { this, 1 };
    OM::Field<bool> hidden { this };

    // Only stands for an entity that isn't loaded.
    OM::Field<bool> isStub { this };

    // A smart object that lost its parents.
    OM::Field<bool> gotDumb { this };

    // Joins each update of the other entity, after it.
    void Follow(RM_entity& entity);
    const std::vector<Tag>& GetFollowers() const { return m_followers; }
    void SetFollowers(std::vector<Tag> followers) { m_followers = std::move(followers); }

private:
    OM::Field<bool> m_noJournal { this };

    // Tags, because following an entity doesn't keep its follower.
    OM::Field<std::vector<Tag>> m_followers { this };
};

// Base of annotations, curves, faces, bodies.
class RM_displayable_entity : public RM_entity {
    OM_CLASS(RM_displayable_entity, RM_entity)
public:
    // The views in which alone it is shown; none for an object that its part's views show.
    OM::ReferenceArrayField<OM::TaggedObject> views { this };

    // By which the cursor and alignment find the entity. Undo puts it back after part and views, in whose index it
    // stands.
    OM::Field<Headless::Extent> extent { this, Headless::Extent::Of(GetTag()) };

    // Rows x, y and z: of an arc or annotation; identity for others.
    virtual Math::Matrix3 GetOrientation() const { return {}; }

    // A display instance of a PMI, which a view can leave out.
    virtual bool IsPmiDisplay() const { return false; }

    void cascade_destroy() override;

    // What the screen shows, which undo leaves alone.
    bool highlighted = false;
    int overrideColour = 0;
    int redraws = 0;
};

// Both numbers, 0 0 for a dead tag.
void RM_ask_entity_type_and_subtype(Tag object, int& type, int& subtype);
int RM_ask_entity_type(Tag object);
int RM_ask_entity_subtype(Tag object);

// The living entities of a class that follow an object: how many they are, and an end to that.
int RM_ask_relationship_count(Tag object, int classId);
void RM_delete_all_relationships(Tag object, int classId);

bool RM_is_hidden(Tag object);
bool OM_is_stub(const OM::Object* object);

// True from the moment the object is logged for deletion.
bool RM_ask_condemned_state(Tag object);

void RM_set_got_dumb_state(Tag object, bool state);

// Next entity of a part after previous (0 starts), 0 at the end; layer 0 means every layer.
Tag ES_cycle_entities_by_layer(Tag part, int layer, Tag previous);

}
