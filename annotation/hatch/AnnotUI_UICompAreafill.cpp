/*
 * Gives the shared hatch dialog its area fill flavour and keeps the edited object of the kind that
 * the settings ask for. When the fill settings change, UpdateLook has the object converted between
 * solid and patterned, and the builder and the dialog are then pointed at the result. BeforeCommit
 * hands the builder's object to the dialog once more.
 */
#include "annotation/hatch/AnnotUI_UICompAreafill.h"

#include "host/dialog/framework.h"
#include "host/display/highlighting.h"
#include "host/math/angles.h"
#include "host/pmi/editing_services.h"

namespace Quor::AnnotUI {

const HatchDialog::Flavour& UICompAreafill::GetFlavour() const
{
    static constexpr Flavour flavour { Annot::HatchBuilder::areaFill, "Area Fill",
        "Automatically creates annotation islands in the area fill.", "ANNOTUI_UICOMP_AREAFILL_GWIF_LABEL",
        "ANNOTUI_UICOMP_AREAFILL_GWIF_REAL_DATA", "ANNOTUI_UICOMP_AREAFILL_GWIF_SYMBOL", &PMIUI::EditEditFilterCB };
    return flavour;
}

void UICompAreafill::init(OM::MethodicObject* fill)
{
    HatchDialog::init(fill);
    CreateTree();
}

void UICompAreafill::UpdateLook()
{
    if (m_hatchFillSettings->HasChanged())
        ChangeFillObjectIfRequired();
}

void UICompAreafill::ChangeFillObjectIfRequired()
{
    const Tag fill = GetEditedHatch();
    int type = 0, subtype = 0;
    RM_ask_entity_type_and_subtype(fill, type, subtype);
    const Annot::HatchFillSettingsBuilder& settings = *GetHatchBuilder()->GetHatchFillSettings();
    const bool shallBeSolid = settings.GetFillKind() == Annot::HatchFillSettingsBuilder::solidFill;
    // Goes on just for an object of the opposite kind: with solid wanted, an area fill is
    // converted and a solid fill stays as it is.
    if (type != RM_annotation || subtype != (shallBeSolid ? RM_area_fill : RM_solid_fill))
        return;

    const ANN_hatch_fill_preferences_s look = settings.GetPreferences();
    ANN_FILL_set_parameters(fill, look.material, look.distance, Math::ToRadians(look.angle));
    DSS_REGEN_regen_object(fill);
    // Fetched by tag after the conversion, so that builder and dialog don't keep a pointer from
    // before it.
    auto* converted = OM::TagToTypedPointer<OM::TaggedObject>(fill);
    GetHatchBuilder()->SetObject(converted);
    set_edit_object(converted);
}

// The dialog goes on with the fill as it is after a conversion.
void UICompAreafill::BeforeCommit()
{
    if (OM::TaggedObject* fill = GetHatchBuilder()->AskObject()) {
        set_edit_object(fill);
        UIFW_ask_uifw()->SetEditedObjectReplaced(true);
    }
}

}
