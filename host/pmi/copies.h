#pragma once

#include "host/pmi/pmi_object.h"

// Further instances and copies of PMI, and the clipboard through which the user asks for them.

namespace Quor::PMI {

// An annotation shows this record from now on. It may get another class for that, and is answered as it is then.
ANNOT_annotation& TakeOver(ANNOT_annotation& annotation, const Annot::GlueBuilderData& data);

// An independent PMI of a part, with copies of these instances of the source.
PmiObject* CopyPmi(const PmiObject& source, Tag part, const std::vector<ANNOT_annotation*>& instances);

// The other instances of its PMI show what this one shows, each at its own place and in its own views.
void ShowInOtherInstances(const ANNOT_annotation& edited);

}

namespace Quor::PMI::CutCopyPaste {

constexpr const char* clipboardFormat = "Quor_PMI";

void CopyToClipboard(const std::vector<Tag>& objects);

// What was copied in this format and still lives.
std::vector<Tag> ReadFromClipboard(const char* format);

// Into the work view: a PMI is copied, a display instance gives a further one of its PMI, a dimension set one of each
// member. Answers what was made; raises for an instance of another part's PMI.
std::vector<Tag> ProcessPasteUtil(const std::vector<Tag>& objects);

}
