#include "pmi/attribute/PMIUI_UICompBalloonNote.h"

#include "host/interfaces/attributes.h"
#include "host/system/localisation.h"

namespace Quor::PMIUI {

namespace {

constexpr System::L10N::SourceTexts Localize { "PMIUI_UICompBalloonNote" };

const AttributeDialogRegistrant s_registrant(kz_balloon_note_attribute, UICompBalloonNoteFactory::Create);

}

std::optional<UICompPmiAttribute::Kind> UICompBalloonNote::GetKind() const
{
    return Kind { StartAttributeBuilder<&JA::PmiAttributeCollection::CreateBalloonNoteBuilder>,
        Localize("PMIBalloonDialogTitle", "Balloon", "MENU -> PMI -> Balloon"),
        Localize("PMIBalloonSettingsTitle", "Balloon Settings", "PMI:Balloon->MB3->Settings") };
}

std::vector<UICompPmiAttribute::Field> UICompBalloonNote::GetFields() const
{
    return {
        { m_title, PMI_PMIATTR_title, "Title", Field::plain, longTitle },
        { m_category, PMI_PMIATTR_category, "Category", Field::leadingList },
        { m_identifier, PMI_PMIATTR_identifier, "Identifier", Field::leadingList },
        { m_revision, PMI_PMIATTR_revision, "Revision" },
        { m_balloonText, PMI_PMIATTR_balloon_text, "Balloon Text" },
        { m_text, PMI_PMIATTR_text, "Text" },
        { m_scale, PMI_PMIATTR_scale, "##47Scale" },
    };
}

std::vector<UICOMP*> UICompBalloonNote::GetAttributeGroupItems() const
{
    return { m_title, m_category, m_identifier, m_revision, m_balloonText, m_text };
}

void UICompBalloonNote::set_default_configuration()
{
    Base::set_default_configuration();
    m_settingGroup->set_members({ m_style, m_scale });
    m_scale->set_lower_limit(0);
    m_scale->set_min_inclusive(false);
}

// A half-typed scale would make the balloon jump.
void UICompBalloonNote::OnKeystroke(UICOMP* item)
{
    if (item != m_scale)
        Base::OnKeystroke(item);
}

}
