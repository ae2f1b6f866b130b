#pragma once

#include <string>
#include <vector>

#include "host/object_model/tagged_object.h"

namespace Quor {

// Length units of a part.
enum PART_units : int {
    PART_millimetres = 0,
    PART_inches = 1,
    PART_other_units = 2,
};

// A part owns its objects: they die with it.
class PART_part : public OM::TaggedObject {
    OM_CLASS(PART_part, OM::TaggedObject)
public:
    void cascade_destroy() override;

    OM::Field<std::string> filespec { this };
    OM::Field<PART_units> units { this };
    OM::Field<std::vector<int>> applicationTypes { this };

    // 0.35 times it is the snap distance of a dragged stub.
    OM::Field<double> lengthScale { this, 10.0 };

    // View in which the user works while the part is displayed.
    OM::TagField workView { this };
};

// Millimetres also for part 0.
PART_units PART_ask_units(Tag part);

// Where it is stored; empty for anything else.
std::string PART_ask_filename_of_part(Tag part);

// Owning part, also of a view; a part owns itself.
Tag PART_ask_part_of_object(Tag object);

double PART_ask_MEC(Tag part);

// Application types of a part (3, 4, 6).
bool AP_is_type(Tag part, int type);

}

namespace Quor::OM {

// The one object of its class in which a part keeps settings; made on first use. None for anything that is no part.
template <class T> T* AskRootOfPart(Tag part)
{
    if (!TagToTypedPointer<PART_part>(part))
        return nullptr;
    if (const Tag root = AskNextObjectOfPart(part, T::ThisClassId, NULL_TAG))
        return TagToTypedPointer<T>(root);
    T* root = NewObject<T>();
    root->SetOwningPart(part);
    return root;
}

}

namespace Quor::Headless {

// Makes a part, stored as "/parts/<name>.prt". It is displayed when no other part is.
Tag CreatePart(const UString& name, PART_units units = PART_millimetres);

// Other libraries hear of it before the part and its objects die. While a dialog's code runs, the part waits for it.
void ClosePart(Tag part);

}
