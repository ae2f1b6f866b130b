#pragma once

namespace Quor::Session {

// The controls that the user sees in the open dialog, with titles and values; nothing without one.
void PrintDialog();

void PrintMessages();
void PrintJournal();

// The annotations of the work part, with their texts and where their leaders end.
void PrintAnnotations();

}
