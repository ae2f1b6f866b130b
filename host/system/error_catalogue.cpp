#include <algorithm>
#include <iterator>

#include "host/system/errors.h"
#include "host/system/text.h"

namespace Quor {

namespace {

struct CatalogueText {
    int code;
    const char* text;
};

// In order of the code.
constexpr CatalogueText catalogue[] = {
    { 1, "An internal error occurred." },
    { 580101, "Index out of range." },
    { 580102, "Value out of range." },
    { 580203, "An abstract operation was called." },
    { 641073, "The part could not be loaded fully." },
    { 690029, "The margin could not be stored." },
    { 731048, "The selection lies in another view than the boundary." },
    { 731064, "The point lies outside the search rectangle." },
    { 731065, "No closed boundary was found." },
    { 731071, "The boundary has loops that intersect themselves." },
    { 731901, "The angle restriction of the view was switched off." },
    { 732018, "An ordinate origin can have at most 32 margins." },
    { 732041, "The dimension set cannot be converted." },
    { 732100, "The selected objects do not give a thickness dimension." },
    { 732201, "More input is needed for the annotation." },
    { 732202, "The text of the annotation is not legal." },
    { 1175005, "The replace-symbol builder is missing." },
    { 1175007, "The custom symbol cannot be opened." },
    { 1175008, "The master symbol cannot be edited." },
    { 1175124, "The stub length must not be negative." },
    { 1175149, "The symbol size is too small for its text." },
    { 1175220, "The selected objects do not give a thickness dimension." },
    { 1175236, "The datum target label is invalid." },
    { 1175237, "The datum target index is invalid." },
    { 1175246, "Custom Symbols may not contain instances of themselves." },
    { 1175248, "Instances of different custom symbols are selected." },
    { 1175308, "The angle is no longer valid for the selected objects." },
    { 1175311, "The centerline does not fit the selected objects." },
    { 1175315, "The centerline does not fit the selected objects." },
    { 1175319, "This object cannot be removed from the centerline." },
    { 1175902, "An All Around leader needs a stub." },
    { 1175903, "An All Over leader needs a stub." },
    { 1720012, "An identical sketch dimension exists." },
    { 1720119, "The dimension cannot be created." },
    { 1720137, "The dimension cannot be placed with this driving value." },
    { 1820000, "No letter is given." },
    { 1820001, "The letter sequence is too short." },
    { 1820002, "The letter sequence is too long." },
    { 1820003, "The letter is used already." },
    { 1820004, "The letter sequence has a character that is not allowed." },
    { 1820022, "The radial dimension could not be updated." },
    { 1820029, "The dialog cannot work on this object." },
    { 1820030, "Invalid selection" },
    { 1820037, "The direction is not valid for the dimension in its view." },
    { 1820038, "The direction is not valid for the dimension in its view." },
    { 1820039, "The direction is not valid for the dimension in its view." },
    { 1820040, "The direction is not valid for the dimension." },
    { 1820049, "The annotation has lost an associated object." },
    { 1820057, "The references do not give a dimension." },
    { 1820061, "The region cannot be updated." },
    { 1825000, "The point no longer exists." },
    { 1825001, "The point depends on the annotation itself." },
    { 3330004, "Invalid Business Modifier" },
    { 3655004, "Invalid format type specified." },
    { 3655022, "The section is empty or open." },
    { 3655024, "The section intersects itself." },
    { 3655071, "The faces are not tangent continuous." },
    { 3655072, "The start and end points coincide on the axis." },
    { 3655073, "The curves cannot bound the area." },
    { 3655074, "Select a face or a curve." },
    { 3655075, "Specify a seed point." },
    { 3655076, "The inner diameter must be smaller than the outer diameter." },
    { 3655078, "A face belongs to a feature that cannot be used." },
    { 3655092, "The view name cannot be used." },
    { 3655097, "No crosshatching was created for the section." },
    { 3656002, "The annotation does not pass the enforced validation." },
    { 3720003, "A Null component object was specified." },
};

static_assert(std::ranges::is_sorted(catalogue, {}, &CatalogueText::code));

}

const char* ERROR_decode(int code)
{
    const auto* found = std::ranges::lower_bound(catalogue, code, {}, &CatalogueText::code);
    const bool known = found != std::end(catalogue) && found->code == code;
    return known ? found->text : STR_intern(STR_format("Error %d", code));
}

const char* ERROR_ask_fail_message(int code) { return ERROR_decode(code); }

}
