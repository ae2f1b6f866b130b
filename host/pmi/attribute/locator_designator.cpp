// Where a part is held or located during its manufacture.

#include "host/geometry/shapes.h"
#include "host/interfaces/attributes.h"
#include "host/object_model/schema.h"
#include "host/pmi/attribute/topics.h"
#include "host/system/numbers.h"

namespace Quor {

// Defines the locator designator attribute, the rules that link its fields, and the builder that
// exposes those fields by name. DescribeHotSpot turns the object in the hot spot field into a text
// of coordinates, and both the callback FollowTypeAndHotSpot and Recompute take their text from
// it. The class keeps the last described place in m_place, so that Recompute can tell a text that
// still follows the hot spot from one written by hand. The registrant ties the fields and the
// callback to the class, and the builder finds that class by the same name constant.
class SMSP_ATT_loc_designator : public SMSP_ATT {
    OM_CLASS(SMSP_ATT_loc_designator, SMSP_ATT)
public:
    // Without the digits that a way through an assembly with other units leaves behind.
    static UString DescribeHotSpot(const SMSP::AttributeFields& fields)
    {
        const Tag hotSpot = fields.Get<Tag>(PMI_PMIATTR_hot_spot);
        // A tag without an object behind it gives an empty text, which Recompute takes as a sign
        // to leave everything as it is.
        if (!TAG_ask_pointer_of_tag(hotSpot))
            return "";
        constexpr int decimals = 6;
        const auto write = [](double coordinate) { return STR_write_number(coordinate, decimals); };
        const Math::Point3& place = Headless::ShapeOf(hotSpot).centre;
        return "(" + write(place.x) + ", " + write(place.y) + ", " + write(place.z) + ")";
    }

    void TakeContentOf(const PmiObject& source) override
    {
        // The base call has to come first, because the place is then described from this object's
        // own fields and not from the source.
        Base::TakeContentOf(source);
        m_place = DescribeHotSpot(GetFields());
    }

    // The text follows the hot spot, unless the user has written his own.
    void Recompute() override
    {
        // Suppose m_place and the text are both "(0, 0, 0)" and the hot spot moves: the text takes
        // the new place. Had the text been "Pin A", it would stay, and m_place alone would change.
        // A text that the user has emptied differs from m_place too, so it stays empty.
        if (const UString place = DescribeHotSpot(GetFields()); !place.empty() && place != m_place.Get()) {
            if (GetFields().Get(PMI_PMIATTR_hot_spot_text) == m_place.Get())
                SetField(PMI_PMIATTR_hot_spot_text, place);
            // Set even when the text is the user's own, so that the next comparison is with the
            // latest place.
            m_place = place;
        }
        // Comes last so that the base class works with the text already brought up to date.
        Base::Recompute();
    }

private:
    OM::Field<UString> m_place { this };
};

OM_SCHEMA(SMSP_ATT_loc_designator, OM::ModelClass);

}

namespace Quor::SMSP {

namespace {

// Each with its letters.
const std::vector<Category> s_types {
    { "Hole", { { "H" }, { "h" } } },
    { "Surface", { { "S" }, { "s" }, { "C" } } },
    { "Edge", { { "E" }, { "e" } } },
};

// The text of the hot spot starts as its place; the user may write another one.
void FollowTypeAndHotSpot(AttributeFields& fields, FieldType changed)
{
    // PMI_PMIATTR_none names no field and is treated like a change of the type, so the letters are
    // there before a type is picked. With "Surface" they are S, s and C.
    if (changed == PMI_PMIATTR_none || changed == PMI_PMIATTR_locator_type)
        fields.SetOptions(
            PMI_PMIATTR_locator_letter, NamesOf(ChosenOf(s_types, fields, PMI_PMIATTR_locator_type).topics));
    // The false leaves the text open to editing. Recompute depends on that when it compares the
    // text with m_place.
    if (changed == PMI_PMIATTR_hot_spot)
        fields.Fill(PMI_PMIATTR_hot_spot_text, SMSP_ATT_loc_designator::DescribeHotSpot(fields), false);
}

// The letter is listed without options because the callback supplies them from the chosen type.
const AttributeClassRegistrant s_class({ .name = kz_locator_designator_attribute,
    .objectClass = &SMSP_ATT_loc_designator::ThisClassId,
    .code = SMSP_ATT_CODE_locator_designator,
    .type = PMI_TYPE_locator_designator,
    .fields = AttributeFields(
        {
            { PMI_PMIATTR_title, "Locator Designator" },
            { .type = PMI_PMIATTR_locator_type, .options = NamesOf(s_types) },
            { PMI_PMIATTR_locator_letter },
            { .type = PMI_PMIATTR_coordinate_plane, .options = { "XY", "YZ", "XZ" } },
            { PMI_PMIATTR_text },
            { PMI_PMIATTR_subscript },
            { PMI_PMIATTR_hot_spot_text },
            { PMI_PMIATTR_punch_direction, NULL_TAG },
            { PMI_PMIATTR_pin_direction, NULL_TAG },
            { PMI_PMIATTR_normal_direction, NULL_TAG },
            { PMI_PMIATTR_hot_spot, NULL_TAG },
        },
        FollowTypeAndHotSpot) });

}

}

namespace Quor::PMI {

class LocatorDesignatorBuilder : public PmiAttributeBuilder {
    OM_CLASS(LocatorDesignatorBuilder, PmiAttributeBuilder)
public:
    // The types declared here are the same as those in the registrant's field list. A field added
    // to one belongs in the other as well.
    LocatorDesignatorBuilder()
    {
        DeclareField<PMI_PMIATTR_title>("Title");
        DeclareField<PMI_PMIATTR_locator_type>("LocatorType");
        DeclareField<PMI_PMIATTR_locator_letter>("LocatorLetter");
        DeclareField<PMI_PMIATTR_coordinate_plane>("CoordinatePlane");
        DeclareField<PMI_PMIATTR_text>("NoteText");
        DeclareField<PMI_PMIATTR_subscript>("Subscript");
        DeclareField<PMI_PMIATTR_hot_spot_text>("HotSpotText");
        DeclareField<PMI_PMIATTR_punch_direction, Tag>("PunchDirection");
        DeclareField<PMI_PMIATTR_pin_direction, Tag>("PinDirection");
        DeclareField<PMI_PMIATTR_normal_direction, Tag>("NormalDirection");
        DeclareField<PMI_PMIATTR_hot_spot, Tag>("HotSpot");
    }

private:
    const char* AskSystemClass() const override { return kz_locator_designator_attribute; }
};

OM_SCHEMA(LocatorDesignatorBuilder, OM::ModelClass);

namespace {

const JAM::CreatorRegistrant s_creator(JA::PmiAttributeCollection::interfaceName, "CreateLocatorDesignatorBuilder",
    &CreateAttributeBuilder<LocatorDesignatorBuilder>);

}

}
