/*
 * Handles the template choice of the sheet dialog: it turns a list selection into a template
 * location in the builder and a preview picture, and remembers the choice. The last indices live
 * in a session state shared by all instances of the dialog, while the registry keeps names,
 * because an index may mean another template later. The registry must be read before the
 * remembered entries are selected, and a successful apply writes both stores.
 */
#include "drawing/DrawingUI_UICompDrawingSheet.h"
#include "host/interfaces/hatches_and_sheets.h"
#include "host/system/reset.h"
#include "host/system/settings.h"
#include "host/system/trace.h"

namespace Quor::DrawingUI {

using Drawing::Sheet::GetTemplates;
using Drawing::Sheet::Template;

namespace {

constexpr const char* registryKey =
    "HKEY_CURRENT_USER\\Software\\Quor Labs\\###\\@@@@\\General\\DRAWINGSHEET_SHEET_TEMPLATE";

// Each unit system has its own value under the one key, so storing a choice for inches leaves that
// for millimetres alone.
const char* RegistryValueOf(int units)
{
    return units == PART_inches ? "English Template Name" : "Metric Template Name";
}

// The templates that are offered first.
struct LastTemplates {
    int metric = 0, english = 0;
    bool isRegistryRead = false;

    // Returns a reference, so the same call reads the remembered index and overwrites it.
    int& Of(int units) { return units == PART_inches ? english : metric; }
};
System::SessionState<LastTemplates> s_last;

int FindTemplate(int units, const char* name)
{
    // The name arrives in the locale encoding in which CacheSelectedTemplateInRegistry() stored it
    // and must be converted before the comparison. An unknown name gives 0, the same answer as for
    // the first template.
    const std::vector<Template>& templates = GetTemplates(units);
    const auto found = std::ranges::find(templates, UString::from_locale(name), &Template::name);
    return found == templates.end() ? 0 : static_cast<int>(found - templates.begin());
}

}

void UICompDrawingSheet::ShowMetricPreview(int index)
{
    // at() throws for an index outside the list, so callers pass only indices that the list box
    // reported.
    const Template& chosen = GetTemplates(PART_millimetres).at(index);
    Journalled<JA::DrawingSheetBuilder>().SetMetricTemplateLocation(GetTypedBuilder(), chosen.location);
    ShowPicture(chosen.picture);
}

void UICompDrawingSheet::ShowEnglishPreview(int index)
{
    const Template& chosen = GetTemplates(PART_inches).at(index);
    Journalled<JA::DrawingSheetBuilder>().SetEnglishTemplateLocation(GetTypedBuilder(), chosen.location);
    ShowPicture(chosen.picture);
}

void UICompDrawingSheet::ShowPicture(const UString& file)
{
    // The dialog is reconfigured often with the same template; an unchanged file needs no new
    // preview.
    if (file == m_previewTemplate->GetFile())
        return;
    m_previewTemplate->SetFile(file);
    m_previewTemplate->UpdatePreview();
}

void UICompDrawingSheet::ShowSelectedTemplate(int units)
{
    const std::vector<int> selected = GetControls(units).templates->ask_selected_indices();
    // Without a selection both the builder and the picture stay as they are.
    if (selected.empty())
        return;
    if (units == PART_inches)
        ShowEnglishPreview(selected.front());
    else
        ShowMetricPreview(selected.front());
}

int UICompDrawingSheet::GetMetricSheetTemplateIndex(const char* name) { return FindTemplate(PART_millimetres, name); }

int UICompDrawingSheet::GetEnglishSheetTemplateIndex(const char* name) { return FindTemplate(PART_inches, name); }

void UICompDrawingSheet::RestoreSelectedTemplatesFromRegistry()
{
    // The flag is set and tested in one step, so the registry is read once per session. Later
    // dialogs use the indices in memory, which each apply keeps current.
    if (std::exchange(s_last->isRegistryRead, true))
        return;
    if (std::string name; REG_ask_string(registryKey, RegistryValueOf(PART_millimetres), &name) == 0)
        s_last->metric = GetMetricSheetTemplateIndex(name.c_str());
    if (std::string name; REG_ask_string(registryKey, RegistryValueOf(PART_inches), &name) == 0)
        s_last->english = GetEnglishSheetTemplateIndex(name.c_str());
}

// The site may offer fewer templates than it did.
void UICompDrawingSheet::SelectRememberedTemplates()
{
    for (const int units : { PART_millimetres, PART_inches }) {
        UICOMP_list_box& templates = *GetControls(units).templates;
        // With 5 remembered and only 3 items in the list, entry 0 is selected. The remembered
        // index itself isn't changed.
        templates.select(s_last->Of(units) < templates.ask_num_items() ? s_last->Of(units) : 0);
    }
}

void UICompDrawingSheet::CacheSelectedTemplateInRegistry()
{
    const UICOMP_list_box& templates = *GetControls(GetUnits()).templates;
    if (!UsesTemplate() || templates.ask_selected_indices().empty())
        return;
    // Memory is updated before the registry, so a failed write is only traced and the choice still
    // holds for this session.
    s_last->Of(GetUnits()) = templates.ask_selected_indices().front();
    const std::string name = templates.ask_selected_items().front().to_locale();
    if (REG_store_string(registryKey, RegistryValueOf(GetUnits()), name.c_str()) != 0)
        ERROR_lprintf("Registry writing failed writing out Insert Sheet %s\n", RegistryValueOf(GetUnits()));
}

}
