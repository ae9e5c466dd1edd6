#pragma once

#include "events/rewards/profile/NProfileHelper.h"
#include "ui/dialogs/NGameDialogBase.h"

class Button;
class InputField;
class Text;

// The player names himself, or his pet. His first name is free, later ones cost gems.
class NMainNameChangeDialog : public NGameDialogBase {
    DESCRIBED(NMainNameChangeDialog, NGameDialogBase)

public:
    void Init(ChangeNameMode mode);
    void InitForFTE(const std::string& storyId) override;  // a story asks for his name and waits for it
    void OnClose() override;

    // Wide characters, such as Chinese ones, count twice.
    static std::string LimitStringLen(std::string_view text, int length);

private:
    Ref<InputField> input;
    Ref<Text> currentName, price, title, hint;
    Ref<SceneObject> okButton, buyButton, closeButton, randomButton;
    std::vector<Ref<SceneObject>> fteObjects;  // shown in a story

    ChangeNameMode _mode = ChangeNameMode::UserNmae;
    bool _isFTE = false;

    void OnWake() override;
    void OnBackKey() override;
    void OnSubmit();
    void RandomName();
    std::string CurrentName() const;
    bool IsFree() const;
    void Rename(const std::string& name);
    void Buy(const std::string& name);
};
