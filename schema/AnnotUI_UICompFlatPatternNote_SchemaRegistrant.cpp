/*
 * Registers the flat pattern note dialog with no attributes listed.
 */
#include "annotation/note/AnnotUI_UICompFlatPatternNote.h"
#include "host/object_model/schema.h"

namespace Quor::AnnotUI {

OM_SCHEMA(UICompFlatPatternNote, OM::Dialog);

}
