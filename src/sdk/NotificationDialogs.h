#pragma once

#include "sdk/RequestNotificationType.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// Tells what notifications would be good for now.
class NMainNotificationDialog : public NGameDialogBase {
    DESCRIBED(NMainNotificationDialog, NGameDialogBase)

public:
    void Init(RequestNotificationType type, std::function<void()> onClose);
    void OnClose() override;

private:
    Ref<Text> text;
    Ref<Image> icon;
    RequestNotificationType type{};
    std::function<void()> onClose;

    void OnClickRequest();
};

// The device has refused before: the way into its settings.
class NMainNotificationGuideDialog : public NGameDialogBase {
    DESCRIBED(NMainNotificationGuideDialog, NGameDialogBase)

public:
    void Init(RequestNotificationType type);

private:
    RequestNotificationType type{};

    void OnClickJump();
};
