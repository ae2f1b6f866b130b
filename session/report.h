#pragma once

namespace Quor::Session {

// The controls that the user sees in the open dialog, with titles and values; nothing without one.
void PrintDialog();

void PrintMessages();
void PrintJournal();

// The annotations of the work part, each as a dialog would show it.
void PrintAnnotations();

}
