/*
 * Registers the annotation_dialogs message library through a namespace-scope object.
 */
#include "host/system/localisation.h"

namespace Quor {

const System::L10N::LibraryRegistrant messageCatalogue("annotation_dialogs");

}
