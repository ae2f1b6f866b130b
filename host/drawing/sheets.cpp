/*
 * Makes drawing sheets and their member views and answers how the two belong together. A member
 * view points to its sheet through its sheet field, and the sheet keeps no list, so its views are
 * found by walking all views of the part. Which drawing is active isn't stored either but follows
 * from the work view of the part. Most queries take any tag and give a neutral answer when it is
 * no sheet.
 */
#include "host/drawing/sheets.h"

#include "host/automation/description.h"
#include "host/display/view_dependency.h"
#include "host/drawing/member_views.h"
#include "host/geometry/curve_sections.h"
#include "host/object_model/schema.h"
#include "host/object_model/undo_log.h"
#include "host/part/lengths.h"
#include "host/part/model_update.h"
#include "host/part/part_context.h"
#include "host/system/host_callbacks.h"
#include "host/system/settings.h"

namespace Quor::Drafting::ContextUtils {

Tag GetActiveDrawing(Tag rootPart)
{
    const auto* part = OM::TagToTypedPointer<PART_part>(rootPart);
    const auto* view = part ? OM::TagToTypedPointer<VIEW_base>(part->workView) : nullptr;
    if (!view)
        return NULL_TAG;
    // A sheet as work view is the answer itself. An expanded member view leads back to its sheet,
    // and a model view, which stands on none, gives 0.
    return view->type == VIEW_sheet ? view->GetTag() : view->sheet.Get();
}

Tag GetActiveDrawingQuiet() { return GetActiveDrawing(Part::Context::GetCoreRootPartTag()); }

bool IsInViewExpandState(Tag rootPart)
{
    const auto* sheet = OM::TagToTypedPointer<Drawing::DrawingSheet>(GetActiveDrawing(rootPart));
    return sheet && sheet->expandedView;
}

void SetViewExpandState(Tag rootPart, Tag memberView)
{
    auto* sheet = OM::TagToTypedPointer<Drawing::DrawingSheet>(GetActiveDrawing(rootPart));
    if (!sheet)
        return;
    // With a member view as work view GetActiveDrawing still finds this sheet, so a later call
    // with 0 can clear the field and make the sheet the work view again.
    sheet->expandedView = memberView;
    UI_VIEW_change_to_work_view(memberView ? memberView : sheet->GetTag());
    CALLBACK_fire(KZ_REASON_ask_reason_number(0), nullptr);
}

}

namespace Quor::Drawing {

OM_SCHEMA(DrawingSheet, OM::ModelClass);

// Exists for its side effect during static initialisation: it hands the section code the function
// for the sheet factor. The comma expression only supplies a value for the constant.
[[maybe_unused]] static const bool s_sectionsAsk = (SC_set_sheet_scale(&DWG_ask_part_to_drawing_factor), true);

static const Headless::Describer<DrawingSheet> s_describer([](const DrawingSheet& sheet, Headless::Description& text) {
    text.Show("length", sheet.length);
    text.Show("height", sheet.height);
    text.Add("scale", std::array { sheet.scaleNumerator.Get(), sheet.scaleDenominator.Get() });
    text.Add("units", sheet.units);
    text.Add("projection", sheet.projectionAngle);
    text.Add("number", std::array { sheet.number.Get(), sheet.secondaryNumber.Get() });
    text.Add("revision", sheet.revision);
});

void DrawingSheet::cascade_destroy()
{
    // Views and contents are deleted here only in a forward deletion, not while the undo log goes
    // back. They go before the base call because finding them needs the sheet still in its part.
    if (!OM::UndoLog::IsGoingBack()) {
        UPDATE_delete_objects_immediately(DWG_ask_views_of_drawing(GetTag()));
        ViewMember::DeleteContents(*this);
    }
    Base::cascade_destroy();
}

bool ExistsInLayout(Tag part) { return OM::AskNextObjectOfPart(part, DrawingSheet::ThisClassId, NULL_TAG) != NULL_TAG; }

std::vector<Tag> GetDrawingsInPart(Tag part)
{
    std::vector<Tag> drawings;
    for (const DrawingSheet* sheet : OM::AskObjectsOfPart<DrawingSheet>(part))
        drawings.push_back(sheet->GetTag());
    return drawings;
}

bool GetDelayDrawingUpdate(Tag part)
{
    // A part without drawings answers false whatever the preference says.
    return ExistsInLayout(part) && System::Settings::GetLogical(System::SettingKind::Preference, "DelayDrawingUpdate");
}

Tag AddSheet(Tag part, const UString& name, int units, double height, double length)
{
    auto* sheet = OM::NewObject<DrawingSheet>();
    sheet->AddToPart(part, name);
    sheet->type = VIEW_sheet;
    sheet->units = units;
    sheet->SetFirstZoom(PART_units(units));
    sheet->height = height;
    sheet->length = length;
    // Comes last, when units, zoom and size are set, since from here on the sheet is the one on
    // display.
    UI_VIEW_change_to_work_view(sheet->GetTag());
    return sheet->GetTag();
}

Tag AddMemberView(Tag sheet, Tag modelView, double scale, const Math::Point3& place)
{
    const auto* model = OM::TagToTypedPointer<VIEW_base>(modelView);
    if (!model || !OM::TagToTypedPointer<DrawingSheet>(sheet))
        return NULL_TAG;
    auto* member = ViewMember::NewView();
    // The member joins the part of the sheet, which need not be the part of the model view.
    member->AddToPart(PART_ask_part_of_object(sheet), model->GetUserName());
    member->type = model->type;
    member->matrix = model->matrix;
    member->origin = model->origin;
    member->dynamicSection = model->dynamicSection;
    member->madeFrom = modelView;
    // This link is what DWG_ask_views_of_drawing searches for; without it the view would belong to
    // no sheet.
    member->sheet = sheet;
    member->scale = scale;
    member->placeOnSheet = place;
    return member->GetTag();
}

}

namespace Quor {

Tag DWG_ask_own_view(Tag drawing) { return OM::TagToTypedPointer<Drawing::DrawingSheet>(drawing) ? drawing : NULL_TAG; }

int DWG_ask_units(Tag drawing)
{
    const auto* sheet = OM::TagToTypedPointer<Drawing::DrawingSheet>(drawing);
    return sheet ? sheet->units.Get() : PART_millimetres;
}

std::vector<Tag> DWG_ask_views_of_drawing(Tag drawing)
{
    std::vector<Tag> views;
    // Model views have a null sheet, so without the test of the drawing a null tag would match all
    // of them.
    for (const VIEW_base* view : OM::AskObjectsOfPart<VIEW_base>(PART_ask_part_of_object(drawing)))
        if (drawing && view->sheet == drawing)
            views.push_back(view->GetTag());
    return views;
}

Tag DWG_ask_drawing_of_object(Tag object)
{
    const auto* view = OM::TagToTypedPointer<VIEW_base>(ES_VDG_ask_first_view(object));
    if (!view)
        return NULL_TAG;
    // An object that depends on a model view also ends with 0, because that view has no sheet.
    return OM::Cast<const Drawing::DrawingSheet>(view) ? view->GetTag() : view->sheet.Get();
}

bool JAUTL_DRAWING_SHEET_current_dwg_has_ortho_or_aux_view(Tag drawing)
{
    return std::ranges::any_of(DWG_ask_views_of_drawing(drawing),
        [](Tag view) { return OM::TagToTypedPointer<VIEW_base>(view)->isProjected.Get(); });
}

double DWG_ask_part_to_drawing_factor(Tag drawing)
{
    const auto* sheet = OM::TagToTypedPointer<Drawing::DrawingSheet>(drawing);
    // A part in inches on a sheet in millimetres gives 25.4. A tag that is no sheet gives 1, so
    // callers can multiply without asking first.
    return sheet ? Headless::UnitFactor(PART_ask_units(sheet->GetOwningPart()), PART_units(sheet->units.Get())) : 1;
}

}
