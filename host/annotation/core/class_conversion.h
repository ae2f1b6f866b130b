#pragma once

namespace Quor::OM {
class Object;
}

namespace Quor::Annot {

// Callbacks around a change of an annotation's class.
class ClassConversionCb {
public:
    using Callback = void (*)(OM::Object* annotation, void* clientData);

    // Each answers a handle for CALLBACK_remove_function. The second gets the converted object, which has the same tag.
    static void* AddPreClassConversionCb(Callback callback, void* clientData);
    static void* AddPostClassConversionCb(Callback callback, void* clientData);
};

}
