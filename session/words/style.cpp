// The settings of an annotation.

#include "host/annotation/core/style_builder.h"
#include "host/blocks/style/style_block.h"
#include "host/system/near_words.h"
#include "session/vocabulary.h"

namespace Quor::Session {

namespace {

// Changes one setting of a style block from a typed name and value. ChangeSetting finds the
// setting in the block's StyleBuilder, TakeValueLike reads the value in the kind that the setting
// holds at present, and the block then makes the change itself.
Property::Value TakeValueLike(const Property::Value& present, Line& line)
{
    switch (present.GetKind()) {
    case Property::Value::Logical: return line.TakeOnOrOff();
    case Property::Value::Real: return line.TakeNumber("a number");
    case Property::Value::String: return UString(line.TakeRest("a text"));
    case Property::Value::Strings: return TEXT_split_lines(line.TakeRest("a text"));
    // The remaining kinds are read as whole numbers. The cast cuts off a fraction, so 2.7 becomes
    // 2.
    default: return static_cast<int>(line.TakeNumber("a whole number"));
    }
}

bool ChangeSetting(Player&, AnnotUI::UICompStyle& block, Line& line)
{
    // A block that works on something else has no such settings, and the word fails before reading
    // anything.
    const auto* style = OM::Cast<Annot::StyleBuilder>(block.ask_component());
    if (!style)
        return false;
    const std::string name = line.TakeWord("a setting");
    const BuilderProperty setting = style->FindSetting(name.c_str());
    // A setting that is itself a group of others can't take a value and is refused like an unknown
    // name. The names of all preferences are gathered only then, to suggest the nearest ones.
    if (!setting || setting.IsPart()) {
        std::vector<std::string> names;
        const ANN_GBL_all_annotation_prefs_t preferences = style->GetAnnotationPreferences();
        for (const Property::List::Entry& entry : preferences.values)
            names.push_back(entry.value.GetPrivateName());
        Refuse("a setting", name, System::FindNearest(name, names));
    }
    // The change goes through the block and not straight into the builder, as it does when a user
    // makes it.
    return block.UserChangeSetting(name.c_str(), TakeValueLike(setting.Get(), line));
}

const ControlWord<AnnotUI::UICompStyle> s_style(
    { "style", "STYLE SETTING VALUE", "changes a setting: style m_style LetteringSize 5" }, ChangeSetting);

}

}
