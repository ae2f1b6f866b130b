#include "session/player.h"

#include <cstdio>

#include "host/annotation/core/annotation_object.h"
#include "host/automation/builder_base.h"
#include "host/dialog/command.h"
#include "host/dialog/component_tree.h"
#include "host/dialog/framework.h"
#include "host/display/views.h"
#include "host/part/parts.h"
#include "host/system/message_log.h"
#include "session/advice.h"
#include "session/vocabulary.h"

namespace Quor::Session {

Player::Player(bool isQuiet) : m_isQuiet(isQuiet)
{
    m_names.Lend("part", Headless::CreatePart("part"));
    m_names.Lend("top", Headless::CreateView());
    AwaitSubDialog();
}

void Player::Play(Source source)
{
    m_source = std::move(source);
    while (PlayNext()) {}
}

bool Player::PlayNext()
{
    const std::optional<std::string> text = m_source();
    if (!text)
        return false;
    NoteDialog();
    const std::size_t messages = MessageLog::Get().AskShown().size();
    try {
        if (Line line(*text); line.HasMore())
            Play(line);
    } catch (const Refusal& refusal) {
        if (!m_refusalInSubDialog) {
            const std::string reason = refusal.what() + MessageLog::Get().Describe(messages, m_messagesBefore);
            throw Refusal(reason + Advise(refusal));  // To find its advice it tries things, which adds messages
        }
    }
    if (m_refusalInSubDialog)
        std::rethrow_exception(std::exchange(m_refusalInSubDialog, nullptr));
    return true;
}

void Player::NoteDialog()
{
    const Tag dialog = OM_ask_object_tag(m_user.AskDialog());
    NoteMaker(dialog);
    if (std::exchange(m_dialog, dialog) != dialog)
        m_messagesBefore = MessageLog::Get().AskShown().size();
}

// What the last line has made is the work of the dialog that is open now, else of the one that this line has closed. It
// may stand inside another one, and has a builder of the annotation's class; for a copy, that of its source had one. A
// hatch keeps no builder, and is the work of the whole dialog.
void Player::NoteMaker(Tag dialog)
{
    if (dialog || !m_dialog)
        m_openDialogs.clear();
    if (dialog) {
        for (const UICOMP* component : AskTree(*m_user.AskDialog()))
            if (const JAX_BASE_BUILDER* builder = component->ask_builder();
                builder && IsDialogClass(component->GetClassId()))
                m_openDialogs[builder->GetClassId()] = component->GetClassId();
        m_openDialogs[0] = m_user.AskDialog()->GetClassId();
    }
    for (; m_endOfNoted < OM::g_tags.count; m_endOfNoted++)
        if (const auto* annotation = OM::TagToTypedPointer<ANNOT_annotation>(m_endOfNoted)) {
            const int builder = annotation->GetBuilderClassId();
            if (const auto maker = m_openDialogs.find(builder); maker != m_openDialogs.end())
                m_makers[builder] = maker->second;
            if (const auto maker = m_makers.find(builder); maker != m_makers.end())
                m_editors[m_endOfNoted] = maker->second;
        }
}

std::string Player::AskEditor(Tag annotation) const
{
    const auto editor = m_editors.find(annotation);
    return editor == m_editors.end() ? std::string() : OM_ask_class_name(editor->second);
}

std::string Player::Advise(const Refusal& refusal)
{
    if (m_isQuiet)
        return {};
    m_source = [] { return std::nullopt; };  // No line may follow in a sub-dialog that opens meanwhile
    if (const auto* foreign = dynamic_cast<const ForeignObject*>(&refusal))
        return DescribeEditors(foreign->object, m_user);
    const auto* barred = dynamic_cast<const BarredControl*>(&refusal);
    if (!barred)
        return {};
    const std::string key = DescribeKey(barred->path, *this);
    return key.empty() ? DescribeMissingSteps(GetDialog()) : key;
}

void Player::Play(Line& line)
{
    const std::string action = line.TakeWord("an action");
    const Word& word = Word::Find(action, line.HasName());
    if (word.GetKind() == Word::report && m_isQuiet)
        return;
    Expect(word.GetKind() != Word::scene || !m_user.AskDialog(), "okay or cancel first: a dialog is open");
    word.Play(*this, line);
    line.End();
}

UICOMP& Player::GetDialog() const
{
    Expect(m_user.AskDialog(), "an open dialog");
    return *m_user.AskDialog();
}

void Player::RefuseAsIncomplete() const
{
    const std::string missing = DescribeMissingSteps(GetDialog(), "input first for");
    throw Refusal((missing.empty() ? "input with which the dialog can be applied" : missing)
        + "\nTo close it and keep what it has applied, cancel");
}

void Player::Print(const char* text) const
{
    if (!m_isQuiet)
        std::printf("%s\n", text);
}

void Player::AwaitSubDialog()
{
    MessageLog::Get().Queue([this](ScriptedUser&) { PlaySubDialog(); });
}

// Others may open beside it meanwhile. A refusal must not reach the action that has opened the sub-dialog, which would
// show it as its own error.
void Player::PlaySubDialog()
{
    AwaitSubDialog();
    const Tag subDialog = UIFW_ask_uifw()->AskCurrentCommand()->GetTag();
    try {
        while (TAG_ask_pointer_of_tag(subDialog) && PlayNext()) {}
    } catch (const Refusal&) {
        m_refusalInSubDialog = std::current_exception();
    }
}

}
