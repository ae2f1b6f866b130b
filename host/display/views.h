#pragma once

#include <map>
#include <optional>
#include <set>
#include <vector>

#include "host/math/points_and_matrices.h"
#include "host/object_model/tagged_object.h"
#include "host/part/parts.h"

namespace Quor {

// Types run from 0 to 18; only these are told apart.
enum VIEW_type_t : int {
    VIEW_model = 0,
    VIEW_breakout = 6,  // Its generated crosshatch can't be edited by a double click
    VIEW_sheet = 10,
};

// In the view's plane.
struct ViewRectangle {
    Math::Point2 low, high;
};

// A view of a part, or a member view on a drawing sheet. A sheet is a view as well.
class VIEW_base : public OM::TaggedObject {
    OM_CLASS(VIEW_base, OM::TaggedObject)
public:
    OM::Field<int> type { this, VIEW_model };

    // The work part unless a part is given. The first view is the part's work view.
    void AddToPart(Tag part, const UString& name);

    // For the units in which it shows lengths, those of its part or a sheet's own. A user in inches sees about as much
    // as one in millimetres.
    void SetFirstZoom(PART_units units);

    void cascade_destroy() override;

    // The small number under which the view is on the screen, given when somebody asks for it.
    int sequence = 0;

    // Rows x, y and normal; origin: a point of the view plane, absolute.
    OM::Field<Math::Matrix3> matrix { this };
    OM::Field<Math::Point3> origin { this };

    // Drawing, place and scale of a member view.
    OM::TagField sheet { this };
    OM::Field<Math::Point3> placeOnSheet { this };
    OM::Field<double> scale { this, 1.0 };

    // Of a member view: the view from which it was made, the expression that gives its scale, and whether it is an
    // orthographic or auxiliary projection of another one.
    OM::TagField madeFrom { this };
    OM::TagField scaleExpression { this };
    OM::Field<bool> isProjected { this };

    OM::Field<bool> isPerspective { this };
    OM::Field<bool> isFaceted { this };   // A legacy lightweight view
    OM::Field<bool> showsEdits { this };  // Those that hold in this view only

    // How a section view hatches its cut faces.
    struct Hatching {
        bool isRequired = false;        // It makes the hatches anew with each update
        bool isPrescribed = false;      // Pattern and colour are the view's
        bool turnsByComponent = false;  // Assembly crosshatching
        bool restrictsAngle = false;    // To the diagonals
        int representation = 0;
    };
    OM::Field<Hatching> hatching { this };

    // What the screen shows.
    OM::Field<Math::Point3> zoomCentre { this };
    OM::Field<double> zoom { this, 1.0 };
    OM::Field<bool> displayed { this, true };

    // Section of a section view, a Display::DynamicSection.
    OM::TagField dynamicSection { this };

    // The only display instances of PMI that it shows; without a choice it shows all.
    OM::Field<std::optional<std::set<Tag>>> chosenPmi { this };

    // Takes no annotations.
    OM::Field<bool> locked { this };

    // All that a broken view still shows.
    OM::Field<std::vector<ViewRectangle>> shownRectangles { this };

    // A broken view has a slave for each of them. Slaves and decorations, which draw the breaks, know their master.
    OM::Field<std::vector<Tag>> slaves { this };
    OM::TagField master { this };

    // What it shows instead of some objects.
    OM::Field<std::map<Tag, std::vector<Tag>>> standIns { this };

private:
    void StopBeingWorkViewOf(Tag part);
};

// View in which the user works, 0 none.
Tag DSS_VIEW_ask_work_view();

// A view of the work part is shown through its component.
void UI_VIEW_change_to_work_view(Tag view);

int VIEW_ask_type(Tag view);

// Member view on a drawing.
bool VIEW_is_drafting_member(Tag view);

// Neither a sheet nor on one.
bool VIEW_is_modeling_type(Tag view);

// Whether the view is on the screen.
bool DSS_VIEW_is_displayed(Tag view);

// In the order of their creation.
std::vector<Tag> VIEW_ask_modeling_views_in_part(Tag part);

// False for a sheet with member views: these show it.
bool VIEW_shows_model(Tag view);

// Tied to the view, or of its part when it shows the model, and no PMI that the view leaves out.
bool VIEW_has_object(Tag view, Tag object);

// The name of its bitmap in lists.
UString AskViewIcon(Tag view);

// 0 when the part has none of that name.
Tag VIEW_ask_tag_of_view_name(Tag part, const UString& name);

// From the PMI library: which of its objects no view shows.
void VIEW_set_suppression_test(bool (*isSuppressed)(Tag object));

// The view has it, and it is neither hidden nor suppressed.
bool DSS_IIF_is_displayed_in_a_view(Tag object, Tag view);

// Whether a view shows stand-ins.
bool ES_SHADOW_is_shadow_for_view(Tag view);

// The stand-ins of an object, itself when the view has none for it.
std::vector<Tag> ES_SHADOW_ask_displayed_entities(Tag object, Tag view);

// Rows x, y and normal.
void VIEW_ask_matrix(Tag view, Math::Matrix3& matrix);

bool VIEW_ask_perspective(Tag view);
bool VIEW_ask_facet_view(Tag view);

// The expression that gives its scale, 0 none.
Tag VIEW_ask_parametric_scale(Tag view);

// Section of a section view, 0 none.
Tag VIEW_ask_dynamic_section(Tag view);

}

namespace Quor::Headless {

// A view of the work part, unless a part is given.
Tag CreateView(const UString& name = "Top", const Math::Matrix3& matrix = {}, Tag part = NULL_TAG);

}
