#include "tests/annotation_base/dialog_test.h"

#include "host/dialog/command.h"
#include "host/object_model/schema.h"

namespace Quor::Tests {

void OneClickDialog::init(OM::MethodicObject* object)
{
    Base::init(object);
    ask_ui_options()->Set(UIFW_options::commitOnPlacement, true);
}

OM_SCHEMA(OneClickDialog, OM::Component);

TEXT_lines_s TextOf(const ANNOT_annotation& annotation)
{
    Annot::TextBuilder* builder = Headless::OpenText(annotation.GetTag());
    const TEXT_lines_s text = builder->GetText();
    OM_delete_object(builder);
    return text;
}

bool AnnotationDialog::Type(const char* text)
{
    auto* field = user.Find<UICOMP_multiline_string>("m_text");
    field->SetSelection(0, 1000);
    return field->user_type(text) && field->user_enter();
}

bool AnnotationDialog::Place(const Math::Point3& point)
{
    return user.Find<UICOMP_selection>("m_origin/m_origin")->user_pick({ .point = point });
}

std::string AnnotationDialog::LastMessage()
{
    const std::vector<ShownMessage>& shown = MessageLog::Get().AskShown();
    return shown.empty() ? "" : shown.back().text.utf8_str();
}

}
