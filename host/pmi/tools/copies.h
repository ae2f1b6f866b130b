#pragma once

#include "host/pmi/pmi_object.h"

// Further instances and copies of PMI, and the clipboard through which the user asks for them.

namespace Quor::PMI {

// An annotation shows from now on what another one shows, by a record of that one in which the caller has changed the
// place. It may get another class for that.
void TakeOver(ANNOT_annotation& annotation, const ANNOT_annotation& source, const Annot::GlueBuilderData& data);

// A PMI of a part with the content of another one, and without an instance yet.
PmiObject& CopyWithoutInstances(const PmiObject& source, Tag part);

// A further instance of the source's class, which shows nothing before it takes over.
ANNOT_annotation& AddEmptyInstance(PmiObject& pmi, const ANNOT_annotation& source);

// The other instances of its PMI show what this one shows, each at its own place and in its own views.
void ShowInOtherInstances(const ANNOT_annotation& edited);

}

namespace Quor::PMI::CutCopyPaste {

constexpr const char* clipboardFormat = "Quor_PMI";

void CopyToClipboard(const std::vector<Tag>& objects);

// What was copied in this format and still lives.
std::vector<Tag> ReadFromClipboard(const char* format);

// Into the work view: a PMI is copied, a display instance gives a further one of its PMI, a dimension set a further set
// of instances of its members. Answers what was made; raises for an instance of another part's PMI, and for a
// PMI that another part's geometry defines or that has other units.
std::vector<Tag> ProcessPasteUtil(const std::vector<Tag>& objects);

}
