// General, specific and balloon notes: a category offers identifiers, and each of them stands for a text.

#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"
#include "host/pmi/attribute/topics.h"

namespace Quor {

// Registers general, specific and balloon notes, which share one table of categories, and the
// builders that expose their fields. A chosen category decides which identifiers are offered, and
// the identifier decides the text; FollowCategory carries a change down this chain. Its template
// argument sets whether a prescribed text is locked, as in general and specific notes, or stays
// editable, as in balloons. Balloons add two fields around the common ones, and their position
// matters to ShowBalloon.
class SMSP_ATT_generic_note : public SMSP_ATT {
    OM_CLASS(SMSP_ATT_generic_note, SMSP_ATT)
};
class SMSP_ATT_specific_note : public SMSP_ATT {
    OM_CLASS(SMSP_ATT_specific_note, SMSP_ATT)
};
class SMSP_ATT_balloon_note : public SMSP_ATT {
    OM_CLASS(SMSP_ATT_balloon_note, SMSP_ATT)
};

OM_SCHEMA(SMSP_ATT_generic_note, OM::ModelClass);
OM_SCHEMA(SMSP_ATT_specific_note, OM::ModelClass);
OM_SCHEMA(SMSP_ATT_balloon_note, OM::ModelClass);

}

namespace Quor::SMSP {

namespace {

// "General" stands first, so it is also what ChosenOf falls back to for an unknown category. The
// true at its end marks it as taking free text, and so its topics carry no lines.
const std::vector<Category> s_categories {
    { "General", { { "Note" }, { "Reference" }, { "Caution" } }, true },
    { "Machining",
        { { "Deburr", { "BREAK ALL SHARP EDGES" } }, { "Fillets", { "UNDIMENSIONED FILLETS", "R 0.5 MAX" } } } },
    { "Inspection",
        { { "First Article", { "INSPECT THE FIRST PART IN FULL" } }, { "Cracks", { "CHECK FOR CRACKS" } },
            { "Leaks", { "PRESSURE TEST BEFORE DELIVERY" } } } },
};

// A free text starts empty with its category and stays when the identifier changes.
template <bool locksText> void FollowCategory(AttributeFields& fields, FieldType changed)
{
    // Looked up before anything else, because both the identifiers on offer and the question of
    // free text depend on it.
    const Category& category = ChosenOf(s_categories, fields, PMI_PMIATTR_category);
    // The options must be set before the text is filled, since the text is found through the
    // identifier. After a change from "General" to "Machining" an identifier "Note" matches no
    // topic there, so ChosenOf would take the first, "Deburr", with "BREAK ALL SHARP EDGES". A
    // change of the revision, say, returns early and leaves the text alone.
    if (changed == PMI_PMIATTR_none || changed == PMI_PMIATTR_category)
        fields.SetOptions(PMI_PMIATTR_identifier, NamesOf(category.topics));
    else if (changed != PMI_PMIATTR_identifier || category.takesFreeText)
        return;
    // Locked when both the note and the category ask for it: "Cracks" is locked in a general note
    // but not in a balloon, and a text under "General" is locked in neither. An unlocked balloon
    // text is still replaced when the identifier changes within "Inspection".
    fields.Fill(PMI_PMIATTR_text, ChosenOf(category.topics, fields, PMI_PMIATTR_identifier).text,
        locksText && !category.takesFreeText);
}

// The identifier has no options here, because FollowCategory sets them from the category.
std::vector<AttributeField> ListNoteFields(const char* title)
{
    return { { PMI_PMIATTR_title, title }, { .type = PMI_PMIATTR_category, .options = NamesOf(s_categories) },
        { PMI_PMIATTR_identifier }, { PMI_PMIATTR_revision }, { PMI_PMIATTR_text, TEXT_lines_s() } };
}

AttributeFields MakeBalloonFields()
{
    std::vector<AttributeField> fields = ListNoteFields("Balloon");
    // Put in front of the title, so that the balloon's own text leads the list of fields.
    fields.insert(fields.begin(), { PMI_PMIATTR_balloon_text, "1" });
    // The scale must remain the last field, since ShowBalloon removes the last line to hide it.
    fields.push_back({ PMI_PMIATTR_scale, 1.0 });
    return AttributeFields(fields, FollowCategory<false>);
}

// The scale shows as the size, not as a line.
TEXT_lines_s ShowBalloon(const AttributeFields& fields)
{
    // Relies on the scale giving exactly one line at the end. A field added behind it would be
    // hidden in its place.
    TEXT_lines_s lines = fields.GetLines();
    lines.pop_back();
    return lines;
}

// Stands below s_categories because the field lists read the category names while this array is
// initialised.
const AttributeClassRegistrant s_classes[] {
    AttributeClass { .name = kz_general_note_attribute,
        .objectClass = &SMSP_ATT_generic_note::ThisClassId,
        .code = SMSP_ATT_CODE_general_note,
        .type = PMI_TYPE_general_note,
        .fields = AttributeFields(ListNoteFields("General Note"), FollowCategory<true>) },
    AttributeClass { .name = kz_specific_note_attribute,
        .objectClass = &SMSP_ATT_specific_note::ThisClassId,
        .code = SMSP_ATT_CODE_specific_note,
        .type = PMI_TYPE_specific_note,
        .ownerMask = SMSP_ATT_owner_edge | SMSP_ATT_owner_face,
        .fields = AttributeFields(ListNoteFields("Specific Note"), FollowCategory<true>) },
    AttributeClass { .name = kz_balloon_note_attribute,
        .objectClass = &SMSP_ATT_balloon_note::ThisClassId,
        .code = SMSP_ATT_CODE_balloon_note,
        .type = PMI_TYPE_balloon_note,
        .fields = MakeBalloonFields(),
        .show = ShowBalloon },
};

}

}

namespace Quor::PMI {

// Declares the fields that ListNoteFields gives to the three kinds of note. It has no system class
// and is therefore registered as abstract.
class TextNoteBuilder : public PmiAttributeBuilder {
    OM_CLASS(TextNoteBuilder, PmiAttributeBuilder)
public:
    TextNoteBuilder()
    {
        DeclareField<PMI_PMIATTR_title>("Title");
        DeclareField<PMI_PMIATTR_category>("Category");
        DeclareField<PMI_PMIATTR_identifier>("Identifier");
        DeclareField<PMI_PMIATTR_revision>("Revision");
        DeclareField<PMI_PMIATTR_text, TEXT_lines_s>("Text");
    }
};

class GeneralNoteBuilder : public TextNoteBuilder {
    OM_CLASS(GeneralNoteBuilder, TextNoteBuilder)
    const char* AskSystemClass() const override { return kz_general_note_attribute; }
};

class SpecificNoteBuilder : public TextNoteBuilder {
    OM_CLASS(SpecificNoteBuilder, TextNoteBuilder)
    const char* AskSystemClass() const override { return kz_specific_note_attribute; }
};

class BalloonNoteBuilder : public TextNoteBuilder {
    OM_CLASS(BalloonNoteBuilder, TextNoteBuilder)
public:
    // The base constructor has already declared the common fields. These two match what
    // MakeBalloonFields adds, and the scale is a double like its initial 1.0.
    BalloonNoteBuilder()
    {
        DeclareField<PMI_PMIATTR_balloon_text>("BalloonText");
        DeclareField<PMI_PMIATTR_scale, double>("Scale");
    }

private:
    const char* AskSystemClass() const override { return kz_balloon_note_attribute; }
};

OM_SCHEMA(TextNoteBuilder, OM::AbstractModelClass);
OM_SCHEMA(GeneralNoteBuilder, OM::ModelClass);
OM_SCHEMA(SpecificNoteBuilder, OM::ModelClass);
OM_SCHEMA(BalloonNoteBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creators[] {
    { JA::PmiAttributeCollection::interfaceName, "CreateGeneralNoteBuilder",
        &CreateAttributeBuilder<GeneralNoteBuilder> },
    { JA::PmiAttributeCollection::interfaceName, "CreateSpecificNoteBuilder",
        &CreateAttributeBuilder<SpecificNoteBuilder> },
    { JA::PmiAttributeCollection::interfaceName, "CreateBalloonNoteBuilder",
        &CreateAttributeBuilder<BalloonNoteBuilder> },
};

}

}
