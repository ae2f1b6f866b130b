#pragma once

#include <optional>
#include <span>
#include <vector>

#include "host/automation/builder_base.h"
#include "host/drawing/sheets.h"
#include "host/part/parts.h"

namespace Quor::Drawing::Sheet {

struct Size {
    double height, length;
};
Size Convert(const Size& size, int fromUnits, int toUnits);

// The standard sizes of millimetres or inches, the largest first.
std::vector<UString> GetSheetOptions(int units);
Size GetStandardHeightAndLength(int units, int index);

// None for a size that is none of them.
std::optional<int> FindStandardSize(int units, const Size& size);

struct Scale {
    double numerator, denominator;
};

// The standard scales of millimetres or inches. The number behind the last one stands for a custom scale.
std::span<const Scale> GetStandardScales(int units);
int FindStandardScale(int units, const Scale& scale);

// Location and picture are only passed on.
struct Template {
    UString name, location, picture;
    Size size;
};

// Those that the site offers for millimetres or inches.
const std::vector<Template>& GetTemplates(int units);

// Host side
void SetTemplates(int units, std::vector<Template> templates);

}

namespace Quor::Drawing {

// A new sheet, from a template or of a given size, or an edited one.
class DraftingDrawingSheetBuilder : public JAX_BASE_BUILDER {
    OM_CLASS(DraftingDrawingSheetBuilder, JAX_BASE_BUILDER)
public:
    enum SizeOption { useTemplate = 0, standardSize = 1, customSize = 2 };

    // With the values of the sheet; for none with the next free name and number of the part.
    void Start(Tag part, DrawingSheet* edited);

    VALUE(int, Option);
    VALUE(UString, MetricTemplateLocation);
    VALUE(UString, EnglishTemplateLocation);
    VALUE(double, Height);
    VALUE(double, Length);
    VALUE(int, StandardMetricScale);
    VALUE(int, StandardEnglishScale);
    VALUE(double, ScaleNumerator);
    VALUE(double, ScaleDenominator);
    VALUE(int, Units);
    VALUE(int, ProjectionAngle);
    VALUE(UString, Name);
    VALUE(UString, Number);
    VALUE(UString, SecondaryNumber);
    VALUE(UString, Revision);

    // It was started on a sheet.
    bool IsEditing() const { return m_isEditing; }

    // Takes the name; answers a code when it is empty, or that of another sheet.
    int SetSheetName(const UString& name);

    // A code unless it is above 0.
    static int CheckReal(double value);

    // A new scale reaches the member views, except those that an expression scales.
    int Commit() override;

private:
    void ProposeNextSheet();
    void TakeNextName();
    void ReadFormat(const DrawingSheet& sheet);
    void Read(const DrawingSheet& sheet);
    int CheckName() const;
    std::optional<Sheet::Size> FindSize() const;
    Sheet::Scale GetScale() const;

    OM::Field<bool> m_isEditing { this };
};

// How the sheets of a part are numbered.
struct SheetNumberManager {
    UString delimiter;  // Between number and secondary number
};

// None for a part without drawings.
std::optional<SheetNumberManager> GetSheetNumberManager(Tag part);

}

namespace Quor::Drawing::Overlay {

// Drops what was read of templates for a commit. Here nothing is kept of them.
inline void CleanUpData() {}

}

namespace Quor {

// Which command follows a new sheet; a preference.
enum DWG_workflow_t : int {
    DWG_master_model_workflow = 1,  // The wizard or the base view command; the default
    DWG_standalone_workflow = 2,    // The drawing view command
};
int DWGAskDrawingWorkflow();

bool UI_DRAFT_prefs_ask_auto_start_view_creation();
void UI_DRAFT_prefs_set_auto_start_view_creation(bool on);

// 0 wizard, 1 base view.
int UI_DRAFT_prefs_ask_base_view_or_wizard();
void UI_DRAFT_prefs_set_base_view_or_wizard(int choice);

// The same preference of the standalone workflow.
bool UI_DRAFT_prefs_ask_standalone_auto_start_view_creation();
void UI_DRAFT_prefs_set_auto_start_drawing_view_creation(bool on);

}
