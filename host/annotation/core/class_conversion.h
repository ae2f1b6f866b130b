#pragma once

#include "host/object_model/objects.h"

namespace Quor {
class ANNOT_annotation;
}

namespace Quor::Annot {

// Turns an annotation into one of another class. It keeps its tag, so that only pointers to it become invalid.
ANNOT_annotation* ConvertClass(ANNOT_annotation* annotation, int classId);

// Callbacks around a change of class.
class ClassConversionCb {
public:
    using Callback = void (*)(OM::Object* annotation, void* clientData);

    // Each answers a handle for CALLBACK_remove_function. The second gets the converted object.
    static void* AddPreClassConversionCb(Callback callback, void* clientData);
    static void* AddPostClassConversionCb(Callback callback, void* clientData);
};

}

namespace Quor {

// Called last when a conversion has replaced the data of an object; the callback may convert it again. Answers a handle
// for CALLBACK_remove_function.
using RM_replace_data_cb = void (*)(Tag oldObject, Tag newObject, void* client);
void* RM_add_replace_data_cb(RM_replace_data_cb callback, void* client);

}
