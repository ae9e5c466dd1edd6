#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/device/NativeSdk.h"

// The core of the phone maker's SDK.
class MivoCoreWrapper {
public:
    static std::string GetSDKVersion();
    static void SetGotUserConsentWithUrl(const std::string& url);  // the player has agreed to what stands there

    // The SDK's own question for that, and whether it was asked and answered with yes.
    static void ShowUserConsentPrompt();
    static void ShowUserConsentPromptWithCallback(std::function<void()> onUserAccepted,
                                                  std::function<void(bool)> onPrompted);
    static void ShowInAppReviews();  // nobody learns what comes of it
    static void ShowDebugView();

    // A page of the web above the game. It answers on the SDK's thread with a word and the page, which can be closed
    // then; a page that can't be shown answers nothing.
    class HTMLDialogResult {
    public:
        virtual ~HTMLDialogResult() = default;
        virtual std::string GetKey() const = 0;
        virtual void DismissView() = 0;
    };
    using HTMLDialogActionCallback = std::function<void(const std::string& key, HTMLDialogResult&)>;
    static std::shared_ptr<HTMLDialogResult> ShowHTMLDialogWithBundlePath(const std::string& htmlPath,
                                                                          HTMLDialogActionCallback callback);
};
