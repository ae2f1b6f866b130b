#pragma once

#include <vector>

#include "host/controls/text_field.h"

// What the dialogs of attributes, of their values and of their business modifiers do alike with their controls.

namespace Quor::PMIUI {

// Lets the observer hear the keys of a text or number field; any other control stays as it is.
void ObserveKeys(UICOMP* control, UIFWHelper::IKeystrokeObserver* observer);

// Makes what is being typed the value of a text or number field, while the user types on. False for other controls,
// and for a list in which what is typed so far is no option.
bool CommitTypedValue(UICOMP* control);

// The same as a change of the field, to which its dialog reacts. The dialog's member names the field meanwhile.
template <class Member> void CommitKey(UICOMP* field, Member& observedItem)
{
    observedItem = field;
    const bool isCommitted = CommitTypedValue(field);
    observedItem = nullptr;
    if (isCommitted)
        field->changed(field, UIFW_EVENT_changed);
}

// The option that a field shows among new ones: it keeps its index if there are enough, else it takes the default
// position, which counts from 1, or else the first. There is at least one option.
const UString& ChooseOption(const UICOMP_string& field, const std::vector<UString>& options, int defaultPosition);

// A text from the model, marked so that the dialog doesn't translate it.
UString Untranslated(const UString& text);

// Offers texts from the model in a drop-down list.
void OfferUntranslated(UICOMP_string& field, std::vector<UString> options);

}
