#include "pmi/tools/PMIUI_UICompPasteSpecial.h"

#include "common/guarded_steps.h"
#include "host/annotation/dimension/dimension_sets.h"
#include "host/dialog/named_properties.h"
#include "host/interfaces/session.h"
#include "host/object_model/undo_log.h"
#include "host/pmi/tools/copies.h"
#include "host/system/localisation.h"
#include "host/system/message_boxes.h"

namespace Quor::PMIUI {

using namespace UI::FW;
using namespace PMI::CutCopyPaste;

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompPasteSpecial",
    "Copy PMI display instances and Edit->Paste Special" };

void RefuseAsObject(Tag instance)
{
    constexpr const char* comment = "Error in Edit->Paste Special as PMI object";
    mtErrorDialog(Localize("PMIPasteSpecialErrorTitle", "Paste Special", comment),
        { DIM_SET_is_dimension_set(instance)
                ? Localize("PMIPasteSpecialDimSetErrorMsg",
                    "Some or all of the selected objects are PMI Dimension Set display instances and cannot be pasted "
                    "as PMI Objects.",
                    comment)
                : Localize("PMIPasteSpecialErrorMsg",
                    "Some or all of the selected objects are not able to be pasted as PMI objects.", comment) });
}

// Each once, in the order of their first instances.
std::vector<Tag> AskOwners(const std::vector<Tag>& instances)
{
    std::unordered_set<Tag> known;
    std::vector<Tag> owners;
    for (const Tag instance : instances)
        if (const Tag owner = PMI_ask_owner(instance); known.insert(owner).second)
            owners.push_back(owner);
    return owners;
}

}

void UICompPasteSpecial::init(OM::MethodicObject* object)
{
    Base::init(object);
    create_tree(nullptr, object);
}

void UICompPasteSpecial::set_default_configuration()
{
    set_title(Localize("PMIPasteSpecialTitle", "Paste Special"));
    SetEnumProperty(this, "InterruptLevel", 4);
    m_output->set_members({ m_pasteOptions });
    SetStringProperty(m_output, "Title", Localize("PMIPasteSpecialGroupTitle", "Output"));

    SetLogicalProperty(m_pasteOptions, "BorderVisibility", false);
    SetLogicalProperty(m_pasteOptions, "RetainValue", false);
    SetLogicalProperty(m_pasteOptions, "TitleVisibility", false);
    SetEnumProperty(m_pasteOptions, "BalloonTooltipLayout", 0);
    SetEnumProperty(m_pasteOptions,
        { Localize("PMIObjectTitle", "PMI Object"), Localize("PMIDisplayInstanceTitle", "PMI Display Instance") },
        pmiObject);
    SetStringsProperty(m_pasteOptions, "BalloonTooltipTexts",
        { Localize("PMIObjectTooltip",
              "Pastes the objects from the clipboard as PMI Objects and corresponding PMI Display Instances."),
            Localize("PMIDisplayInstance", "Pastes the objects from the clipboard as PMI Display Instances.") });
}

int UICompPasteSpecial::on_apply()
{
    if (const int code = Base::on_apply())
        return code;
    return RaiseWithPlace([this] { return PerformPasteOperation(); });
}

int UICompPasteSpecial::PerformPasteOperation() const
{
    std::vector<Tag> objects = ReadFromClipboard(clipboardFormat);
    std::erase_if(objects, std::not_fn(PMI_is_pmi_display));
    if (m_pasteOptions->ask_value() == pmiObject) {
        if (const auto stranger = std::ranges::find_if_not(objects, PMI_is_pmi); stranger != objects.end()) {
            RefuseAsObject(*stranger);
            return 1;
        }
        objects = AskOwners(objects);
    }
    if (!objects.empty()) {
        ProcessPasteUtil(objects);
        Journalled<JA::Update>().DoUpdate(Unjournalled<JA::Session>().GetNewestUndoMark(UNDO_any));
    }
    return 0;
}

}
