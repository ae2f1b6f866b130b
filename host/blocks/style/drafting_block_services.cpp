#include "host/blocks/style/drafting_block_services.h"

#include "host/annotation/core/annotation_preferences.h"
#include "host/annotation/core/style_builder.h"
#include "host/dialog/component.h"

namespace Quor::DraftingUI {

bool IBlockServices::IsPropertyOfName(const Property::Value& property, const char* name) const
{
    return std::string_view(property.GetPrivateName()) == name;
}

UString UICompUtils::GetOwningCommandDialogName(const UICOMP* component)
{
    UICOMP* dialog = const_cast<UICOMP*>(component);
    while (UICOMP* owner = dialog->ask_parent())
        dialog = owner;
    return dialog->ask_title();
}

}

void Quor::AnnotUI::JournalStyleChanges(Annot::StyleBuilder* builder, const ANN_GBL_all_annotation_prefs_t& preferences)
{
    Property::List wanted = preferences.values;
    wanted.Set("LetteringAngle", preferences.angle);
    for (const Property::List::Entry& entry : wanted) {
        const BuilderProperty setting = builder->FindSetting(entry.value.GetPrivateName());
        if (setting && !(setting.Get() == entry.value))
            setting.Set(entry.value, true);
    }
}

void Quor::AnnotUI::JournalTextAngle(Annot::StyleBuilder* builder, const std::optional<double>& lent)
{
    const double own = builder->GetOwnAngle(), shown = lent.value_or(own);
    if (shown == builder->GetLetteringAngle())
        return;
    ANN_GBL_all_annotation_prefs_t preferences = builder->GetAnnotationPreferences();
    preferences.angle = shown;
    JournalStyleChanges(builder, preferences);
    builder->SetOwnAngle(own);
}
