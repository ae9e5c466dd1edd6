#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/ui/InputField.h"
#include "ui/dialogs/NUIManager.h"

// What the panels for developers have in common. They lie above the stack of dialogs, and are filled by code with
// copies of the two widgets in their templates.
class DebugDialog : public NComponentBase {
    DESCRIBED(DebugDialog, NComponentBase)

protected:
    using OnText = std::function<void(const std::string&)>;

    Ref<Button> buttonTemplate;
    Ref<InputField> iptTemplate;

    template <class T>
    static Ref<T> LoadDialog(const char* path) {
        const auto made = NUIManager::Instance()->LoadTemplateToFront(path);
        return made ? made->GetComponent<T>() : Ref<T>();
    }
    Button& CopyButton(const std::string& text, std::function<void()> callback) const;
    InputField& CopyInputField(OnText callback, const std::string& placeholderText, ContentType type,
                               const std::string& value) const;
};
