/*
 * Registers the defaults that new annotations start from and asks the settings again on each call,
 * so a changed setting takes effect at once. Most getters use their own function name as the key
 * into the table of defaults. The rest is about sharing: equal preference records in succession
 * become one object, and a part's AnnotationRoot hands out one xform for each point and axes.
 */
#include "host/annotation/core/annotation_preferences.h"

#include "host/geometry/coordinate_systems.h"
#include "host/object_model/schema.h"
#include "host/part/lengths.h"
#include "host/part/parts.h"
#include "host/system/reset.h"
#include "host/system/settings.h"

namespace Quor {

using System::SettingKind;

namespace {

// Each has the name of the function that asks for it.
const System::SettingDefault s_defaults[] {
    { SettingKind::Preference, "ANN_GBL_ask_align_position", 5 },
    { SettingKind::Preference, "ANN_GBL_ask_arrowhead1_type", 0 },
    { SettingKind::Preference, "ANN_GBL_ask_filled_arrowhead", 1 },
    { SettingKind::Preference, "ANN_GBL_ask_drafting_aid_angle", 0.0 },
    { SettingKind::Preference, "ANN_GBL_ask_drafting_filled_datum_terminator_default", 1 },
    { SettingKind::Preference, "ANN_GBL_ask_drf_datum_display", 1 },
    { SettingKind::Preference, "ANN_GBL_ask_vertical_text_just", 2 },
    { SettingKind::Preference, "ANN_GBL_ask_dual_linear_units", static_cast<int>(ANN_GBL_inches) },
    { SettingKind::Preference, "GetGdtStandard", 0 },
    { SettingKind::Preference, "GetAllowProjectedToSplarc", 0 },
    { SettingKind::Preference, "ANNOT_ask_stop_motion", 1 },
    { SettingKind::Preference, "ANNOT_ask_associative_alignment", true },

    { SettingKind::Preference, "ANN_GBL_lettering_font", 1 },
    { SettingKind::Preference, "ANN_GBL_lettering_aspect", 1.0 },
    { SettingKind::Preference, "ANN_GBL_lettering_spacing", 1.0 },
    { SettingKind::Preference, "ANN_GBL_lettering_angle", 0.0 },
};

const Headless::LengthSetting s_stubSize(SettingKind::Preference, "ANN_GBL_ask_stub_size", 5.0, 0.2);
const Headless::LengthSetting s_letteringSize(SettingKind::Preference, "ANN_GBL_lettering_size", 3.5, 0.125);

// The name has to match its entry in s_defaults letter for letter. __func__ gives it without class
// or namespace, so renaming such a getter means renaming its entry too.
int AskInt(const char* name) { return System::Settings::GetInt(SettingKind::Preference, name); }
double AskDouble(const char* name) { return System::Settings::GetDouble(SettingKind::Preference, name); }

struct FilledType {
    int open, filled;
};
constexpr FilledType s_filledTypes[] { { openArrowHead, filledArrowHead }, { dotHead, filledDotHead },
    { datumHead, filledDatumHead }, { openDoubleArrowHead, filledDoubleArrowHead }, { squareHead, filledSquareHead },
    { topOpenArrowHead, topFilledArrowHead }, { bottomOpenArrowHead, bottomFilledArrowHead } };

// The last record, which the next annotation is likely to need again.
System::SessionState<std::weak_ptr<const ANN_GBL_all_annotation_prefs_t>> s_lastPreferences;

// Entries are compared pairwise, by name and value. The same entries in another order count as
// different, which only costs a second record.
bool AreEqual(const ANN_GBL_all_annotation_prefs_t& a, const ANN_GBL_all_annotation_prefs_t& b)
{
    const auto haveEqualValues = [](const Property::List::Entry& one, const Property::List::Entry& other) {
        return one.value.GetPrivateName() == other.value.GetPrivateName() && one.value == other.value;
    };
    return a.lettering == b.lettering && a.angle == b.angle && std::ranges::equal(a.values, b.values, haveEqualValues);
}

}

// Remembers one record, and weakly, so it lives only while some caller holds it. Asked for A, A,
// B, A in turn, it makes three records, as B displaces the first A. Holders share the object,
// hence the const.
std::shared_ptr<const ANN_GBL_all_annotation_prefs_t> ANN_GBL_share(ANN_GBL_all_annotation_prefs_t preferences)
{
    auto shared = s_lastPreferences->lock();
    if (!shared || !AreEqual(*shared, preferences))
        *s_lastPreferences = shared = std::make_shared<ANN_GBL_all_annotation_prefs_t>(std::move(preferences));
    return shared;
}

int ANN_GBL_ask_align_position() { return AskInt(__func__); }
int ANN_GBL_ask_arrowhead1_type() { return AskInt(__func__); }
int ANN_GBL_ask_filled_arrowhead() { return AskInt(__func__); }
double ANN_GBL_ask_stub_size() { return s_stubSize.Get(); }
double ANN_GBL_ask_drafting_aid_angle() { return AskDouble(__func__); }
int ANN_GBL_ask_drafting_filled_datum_terminator_default() { return AskInt(__func__); }
int ANN_GBL_ask_drf_datum_display() { return AskInt(__func__); }
int ANN_GBL_ask_vertical_text_just() { return AskInt(__func__); }
ANN_GBL_linear_units_t ANN_GBL_ask_dual_linear_units() { return ANN_GBL_linear_units_t { AskInt(__func__) }; }
int ANNOT_ask_stop_motion() { return AskInt(__func__); }
bool ANNOT_ask_associative_alignment() { return AskInt(__func__); }

// Searches the open heads only. With filled 1, openArrowHead becomes filledArrowHead; with 0 it
// stays open. A type without an entry passes unchanged, and found is read only when it isn't the
// end.
ANN_GBL_arrowhead_and_fill_type_t ANN_GBL_map_arrow_type_to_ann(int type, int filled)
{
    const auto* found = std::ranges::find(s_filledTypes, type, &FilledType::open);
    const bool becomesFilled = filled && found != std::end(s_filledTypes);
    return static_cast<ANN_GBL_arrowhead_and_fill_type_t>(becomesFilled ? found->filled : type);
}

// Italic, bold and vertical have no setting here and keep what the caller put in, so the record
// must be initialized before the call.
void ANN_GBL_ask_lettering_preferences(ANN_GBL_lettering_s* lettering)
{
    lettering->font = AskInt("ANN_GBL_lettering_font");
    lettering->size = s_letteringSize.Get();
    lettering->aspect = AskDouble("ANN_GBL_lettering_aspect");
    lettering->spacing = AskDouble("ANN_GBL_lettering_spacing");
    lettering->angle = AskDouble("ANN_GBL_lettering_angle");
}

}

namespace Quor::Annot {

OM_SCHEMA(AnnotationRoot, OM::ModelClass);

int GlobalPreference::GetAllowProjectedToSplarc() { return AskInt(__func__); }
int GlobalPreference::GetGdtStandard() { return AskInt(__func__); }

// A stored xform is reused only while its tag still resolves; otherwise a new one is made and
// appended. Parallel planes through different points get separate xforms, since the point is
// compared too.
Tag AnnotationRoot::GetPlane(const Math::Point3& point, const Math::Matrix3& axes)
{
    for (const SharedPlane& plane : m_planes.Get())
        if (plane.axes == axes && plane.point == point && TAG_ask_pointer_of_tag(plane.xform))
            return plane.xform;
    const Tag xform = Headless::CreateXform(point, Row(axes, 0), Row(axes, 1), GetOwningPart());
    m_planes.Edit().push_back({ point, axes, xform });
    return xform;
}

// Goes by tag, not by position: another xform with the same point and axes isn't offered.
bool AnnotationRoot::Offers(Tag plane) const { return std::ranges::count(m_planes.Get(), plane, &SharedPlane::xform); }

AnnotationRoot* GetRoot(Tag part) { return OM::AskRootOfPart<AnnotationRoot>(part); }

}
