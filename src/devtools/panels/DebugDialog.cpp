/*
 * Makes buttons and input fields for a dialog by copying two template objects, then naming the
 * copy, setting its texts and adding the caller's callback.
 */
#include "devtools/panels/DebugDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"

DESCRIBE(DebugDialog) {
    FIELD(buttonTemplate);
    FIELD(iptTemplate);
}

Button& DebugDialog::CopyButton(const std::string& text, std::function<void()> callback) const {
    SceneObject& source = buttonTemplate->sceneObject();
    SceneObject& copy = Template::Copy(source, source.Parent().Get());
    copy.name = "btn_" + text;
    copy.GetComponentInChildren<Text>(true)->SetText(text);
    // The template must carry the Button itself; its Text may sit on a child.
    Button& button = *copy.GetComponent<Button>();
    button.onClick.Add(std::move(callback));
    return button;
}

InputField& DebugDialog::CopyInputField(OnText callback, const std::string& placeholderText, ContentType type,
                                        const std::string& value) const {
    SceneObject& source = iptTemplate->sceneObject();
    SceneObject& copy = Template::Copy(source, source.Parent().Get());
    copy.name = "field_" + placeholderText;
    InputField& field = *copy.GetComponent<InputField>();
    // A filled field hides its placeholder, so the label repeats it: with value "5" and
    // placeholder "Steps" it reads "Steps", and without a value it is blank.
    if (const auto name = copy.Find("name")) name->GetComponent<Text>()->SetText(value.empty() ? "" : placeholderText);
    if (!placeholderText.empty()) field.placeholder->GetComponent<Text>()->SetText(placeholderText);
    // The text is set before the callback is added, so the starting value can't trigger it.
    field.SetText(value);
    field.contentType = type;
    field.onEndEdit.Add(std::move(callback));
    return field;
}
